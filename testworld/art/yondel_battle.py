"""Yondels for battles: three bases that carry weapons, a second body, and parts that can be mounted."""
import houses
from files import Model
from rigs import BODY, MATERIAL_CONTROL, model_setting, save_clips, shadow, through
from shapes import ball, box, gable, join, lathe, tube
from yondel import FALLING, FLOOR, POSE, SKELETON, STAND, TUCKED, base, bent, idle, save_part, trot

MOUNTS = {
    "X_S_Weapon_D_R": (1.2, 1.4, 0),
    "X_F_Weapon_U_F": (0, 3.35, 0.35),
    "X_S_Weapon_D_L": (-1.2, 1.4, 0),
    "X_F_Weapon_D_L": (-0.75, FLOOR, 1.15),
    "X_B_Weapon_D_L": (-0.75, FLOOR, -1.15),
    "X_F_Weapon_D_R": (0.75, FLOOR, 1.15),
    "X_B_Weapon_D_R": (0.75, FLOOR, -1.15),
    "X_F_Weapon_U_L": (-0.6, 2.85, 0.8),
    "X_S_Weapon_U_L": (-0.85, 2.65, 0),
    "X_B_Weapon_U_L": (-0.6, 2.85, -0.8),
    "X_F_Weapon_U_R": (0.6, 2.85, 0.8),
    "X_S_Weapon_U_R": (0.85, 2.65, 0),
    "X_B_Weapon_U_R": (0.6, 2.85, -0.8),
}
BATTLE_SKELETON = {**SKELETON, **{name: ("Hips", place) for name, place in MOUNTS.items()}}
ROOFS = [("3f8f86", "34786f"), ("c4553f", "ab4535"), ("5a6fb0", "4b5d97")]  # colours for middle, short and long range


def deck():
    """The platforms for the weapons at the sides."""
    plank = box(0.5, 0.06, 0.8).at(1.2, 1.32, 0).paint(houses.TIMBER)
    strut = tube([(0.8, 0.95, 0), (1.25, 1.3, 0)], [0.06, 0.06], 6).paint("6a7686")
    return (plank + strut).both_sides().on("Hips")


def mill():
    """The second body: a windmill's sails in front of the chimney."""
    axle = tube([(0, 3.05, 0.7), (0, 3.05, 1.6)], [0.05, 0.05], 6).paint(houses.TIMBER)
    hub = ball(0.14).at(0, 3.05, 1.6).paint("e0ab48") + axle
    arm = tube([(0, 3.05, 1.52), (0, 3.82, 1.52)], [0.03, 0.02], 6).paint(houses.TIMBER)
    cloth = box(0.24, 0.54, 0.02).at(0.14, 3.5, 1.52).paint("e0604a")
    sail = (arm + cloth).at(0, -3.05, 0)
    sails = join(sail.turn(0, 0, 90 * i) for i in range(4)).at(0, 3.05, 0)
    flag = gable(0.3, 0.5, 0.02).turn(0, 0, 90).turn(0, -90, 0).at(0, 3.96, 0.8).paint("7fc4e8")
    return (hub + sails + houses.chimney(0.6).at(-0.48, 2.85, -0.5)).on("Hips") + flag.on("Flag")


def mortar():
    barrel = tube([(0, 0.18, -0.1), (0, 0.6, 0.22), (0, 0.68, 0.28)], [0.26, 0.26, 0.31], 10).paint("4b5563")
    return barrel + lathe([(0, -0.1), (0.32, -0.1), (0.28, 0.18), (0, 0.22)], 10).paint("a5612f")


def rifle():
    barrel = tube([(0, 0.3, -0.4), (0, 0.3, 1.2), (0, 0.3, 1.26)], [0.09, 0.06, 0.09], 8).paint("4b5563")
    stock = box(0.14, 0.22, 0.5).at(0, 0.2, -0.35).paint("a5612f")
    lens = tube([(0, 0.48, -0.1), (0, 0.48, 0.2)], [0.06, 0.08], 8).paint("e0ab48")
    return barrel + stock + lens + lathe([(0, -0.1), (0.2, -0.1), (0.14, 0.16), (0, 0.2)], 8).paint("8794a3")


def weathercock():
    pole = tube([(0, -0.05, 0), (0, 0.7, 0)], [0.03, 0.02], 6).paint("4b5563")
    bird = ball(0.07, 0.12, 0.18).at(0, 0.78, 0).paint("e0ab48") + ball(0.05).at(0, 0.93, 0.14).paint("e0604a")
    return pole + bird


HIT = {**bent(34), "Hips": (-9, 0, 5)}
RECOIL = {**bent(24), "Hips": (-5, 0, 0)}
MOTIONS = {
    20: (0.8, True, trot(14, 24)),
    30: (0.8, True, trot(14, 24)),
    40: (0.8, True, trot(-22, 28)),
    90: (0.6, False, through((0, STAND), (0.4, bent(46)), (1, TUCKED))),
    500: (2, True, idle),
    550: (0.7, True, trot(30, 36)),
    560: (0.5, False, through((0, STAND), (0.3, HIT), (1, STAND))),
    **FALLING,
    620: (1, False, through((0, TUCKED), (0.5, bent(48)), (1, STAND))),
    700: (0.5, False, through((0, STAND), (0.2, RECOIL), (1, STAND))),
    710: (0.4, False, through((0, STAND), (0.2, RECOIL), (1, STAND))),
    711: (0.5, False, through((0, STAND), (1, bent(40)))),
    712: (1, True, through((0, bent(40)), (1, bent(40)))),
    713: (0.4, False, through((0, bent(40)), (0.2, {**bent(50), "Hips": (-5, 0, 0)}), (1, bent(40)))),
}


def save():
    folder = "Chara/300/20/001"
    for i, roof in enumerate(ROOFS, 1):
        Model(BATTLE_SKELETON).mesh("base", [(BODY, join([*base(roof), deck()]))]).save_template(
            folder, f"CP_300_20_001_{i:02}", MATERIAL_CONTROL, model_setting("eye"), shadow(1.9), POSE
        )
    Model(SKELETON).mesh("fittings", [(BODY, mill())]).save_template("Chara/300/02/001", "CP_300_02_001_02")
    save_clips(f"{folder}/anim/CA_300_20_001_{{:05}}.anim", SKELETON, MOTIONS)
    save_part(60, 2, mortar())
    save_part(60, 3, rifle())
    save_part(30, 3, weathercock())
