"""The yondel: a base with a skeleton and the three materials that a cover replaces, a body, eyes and exterior parts."""
from random import Random

import houses
from files import Material, Model, write_json
from rigs import BODY, CHARA, MATERIAL_CONTROL, model_setting, save_clips, shadow, through
from shapes import ball, box, cos, gable, join, lathe, sin, tube

FLOOR, SIZE = 1.25, (1.7, 1.25, 1.9, 0.85)  # width, height, depth, peak
POSE = {"type": "YondelPoseController"}
LEGS = {"L_F": (-1, 1), "R_F": (1, 1), "L_B": (-1, -1), "R_B": (1, -1)}
SKELETON = {
    "Root": (None, (0, 0, 0)),
    "Hips": ("Root", (0, 1.05, 0)),
    "Flag": ("Hips", (0, 3.9, 0.8)),
    "Ruin": ("Hips", (0, FLOOR, 0)),
    "ES_chest": ("Hips", (0, 1.8, 0)),
    "S00": ("Hips", (0, 1.8, 0)),
    "S01": ("Hips", (0, 3.5, 0)),
}
for leg, (x, z) in LEGS.items():
    SKELETON.update(
        {
            leg + "_UpLeg": ("Hips", (0.72 * x, 1, 0.66 * z)),
            leg + "_Leg": (leg + "_UpLeg", (0.8 * x, 0.58, 0.66 * z)),
            leg + "_Foot": (leg + "_Leg", (0.8 * x, 0.15, 0.66 * z)),
        }
    )


def legs():
    def one(name, x, z):
        thigh = tube([(0.7 * x, 1.1, 0), (0.8 * x, 0.58, 0)], [0.2, 0.13]).paint("8794a3")
        shin = lathe([(0.19, 0.15), (0.12, 0.58)], 8).at(0.8 * x, 0, 0).paint("8794a3") + ball(0.17).at(
            0.8 * x, 0.58, 0
        ).paint("e0ab48")
        foot = (
            lathe([(0, 0), (0.27, 0), (0.27, 0.1), (0.18, 0.24), (0, 0.26)], 10)
            .size(1, 1, 1.25)
            .at(0.8 * x, 0, 0.06)
            .paint("6a4a35")
        )
        return (thigh.on(name + "_UpLeg") + shin.on(name + "_Leg") + foot.on(name + "_Foot")).at(0, 0, 0.66 * z)

    hull = lathe([(0, 0.78), (0.75, 0.86), (1.2, 1.1)], 10).paint("6a7686") + lathe(
        [(1.2, 1.1), (1.36, 1.12), (1.36, FLOOR), (0, FLOOR)], 10
    ).paint("b98650")
    return hull.size(1, 1, 1.1).faceted().on("Hips") + join(one(name, *place) for name, place in LEGS.items())


def ruin():
    """What remains of the house when it falls. Until then the walls hide it."""
    random = Random(4)
    heap = lathe([(0.8, 0), (0.72, 0.1), (0.5, 0.24), (0.25, 0.34), (0, 0.38)], 10).size(1, 1, 1.12)
    stones = join(
        box(*(random.uniform(0.12, 0.24) for _ in range(3)))
        .turn(*(random.uniform(0, 90) for _ in range(3)))
        .at(random.uniform(-0.65, 0.65), random.uniform(0.12, 0.3), random.uniform(-0.75, 0.75))
        .paint(random.choice(["a39c94", "8b857f", "6f6a66", "8c4f45"]))
        for _ in range(26)
    )
    corner = join(
        box(width, height, depth).at(x, height / 2, z)
        for width, height, depth, x, z in (
            (0.3, 1, 0.1, -0.62, -0.78),
            (0.3, 0.72, 0.1, -0.32, -0.78),
            (0.3, 0.45, 0.1, -0.02, -0.78),
            (0.1, 0.8, 0.3, -0.72, -0.6),
            (0.1, 0.5, 0.3, -0.72, -0.3),
        )
    ).paint("b5aca0")
    beams = join(
        tube([start, end], [0.05, 0.04], 5).faceted()
        for start, end in (
            ((0.6, 0.1, -0.6), (0.15, 1.1, 0.1)),
            ((-0.3, 0.2, 0.7), (0.25, 0.95, -0.3)),
            ((0.7, 0.15, 0.6), (-0.45, 0.5, 0.2)),
        )
    ).paint("3b322d")
    return (heap.faceted().paint("77716b") + stones + corner + beams).at(0, FLOOR, 0).on("Ruin")


def base(roof=("e0604a", "c94d3d")):
    windows = houses.window(0.45).turn(0, 90, 0).at(0.86, 0.68, 0).both_sides() + houses.window(0.5).turn(0, 180, 0).at(
        0, 0.68, -0.96
    )
    front = houses.door(0.42, 0.56).at(0, 0.05, 0.97) + houses.round_window(0.14).at(0, 1.58, 0.95)
    house = [houses.walls(*SIZE) + windows + front, houses.roof(*SIZE, roof)]
    return [shape.at(0, FLOOR, 0).on("Hips") for shape in house] + [legs() + ruin()]


def fittings():
    pole = tube([(0, 3.4, 0.8), (0, 4.15, 0.8), (0, 4.2, 0.8)], [0.025, 0.025, 0], 6).paint(houses.TIMBER)
    flag = gable(0.32, 0.6, 0.02).turn(0, 0, 90).turn(0, -90, 0).at(0, 3.96, 0.8).paint("ffd166")
    barrel = lathe([(0, 0), (0.14, 0), (0.18, 0.2), (0.14, 0.4), (0, 0.4)], 8).at(1.08, FLOOR, -0.45).paint("a5612f")
    lantern = box(0.03, 0.03, 0.4).at(-0.85, 2.3, 1.1).paint(houses.TIMBER) + ball(0.1, 0.13, 0.1, 6, 4).at(
        -0.85, 2.15, 1.27
    ).paint("ffe9a3")
    return (houses.chimney(0.85).at(0.48, 2.8, -0.45) + pole + barrel + lantern).on("Hips") + flag.on("Flag")


def eyes():
    eye = (
        ball(0.22, 0.25, 0.08, 14, 8).paint("ffffff")
        + ball(0.135, 0.17, 0.06, 12, 6).at(-0.02, -0.02, 0.045).paint("2b4a6f")
        + ball(0.045, 0.045, 0.02).at(0.02, 0.05, 0.1).paint("ffffff")
        + ball(0.25, 0.28, 0.05, 14, 8).paint(houses.TIMBER)
    )
    return (
        eye.blend("eye", lambda p: (p[0], p[1] * 0.1 - 0.05, p[2])).at(0.42, FLOOR + 0.82, 0.96).both_sides().on("Hips")
    )


def cannon():
    barrel = tube([(0, 0.34, -0.35), (0, 0.38, 0.1), (0, 0.44, 0.6), (0, 0.45, 0.68)], [0.2, 0.2, 0.14, 0.19], 10)
    mount = lathe([(0, -0.1), (0.3, -0.1), (0.26, 0.16), (0, 0.2)], 10).paint("a5612f")
    return mount + barrel.paint("4b5563") + ball(0.21).at(0, 0.34, -0.35).paint("e0ab48")


def plate(color):
    return lathe([(0, -0.03), (0.42, -0.03), (0.38, 0.07), (0, 0.12)], 8).faceted().paint(color) + ball(0.1).at(
        0, 0.11, 0
    ).paint("e0ab48")


def gearbox():
    return box(0.4, 0.3, 0.3).at(0, 0.12, 0).paint("e0ab48") + ball(0.12).at(0, 0.3, 0).paint("8794a3")


def save_part(category, variation, shape):
    Model({"Part": (None, (0, 0, 0))}).mesh("part", [(BODY, shape.on("Part"))]).save_template(
        f"Chara/300/{category}/001", f"CP_300_{category}_001_{variation:02}", MATERIAL_CONTROL
    )


def bent(angle):
    pose = {
        leg + bone: (angle * factor, 0, 0)
        for leg in LEGS
        for bone, factor in (("_UpLeg", -1), ("_Leg", 2), ("_Foot", -1))
    }
    return {**pose, "move": (0, -0.85 * (1 - cos(angle)), 0)}


def idle(moment):
    return {**bent(13 + 5 * sin(360 * moment)), "Flag": (0, 22 * sin(720 * moment), 0)}


def trot(reach, lift):
    def motion(moment):
        turn = 360 * moment
        pose = {
            "move": (0, -0.05 + 0.03 * cos(2 * turn), 0),
            "Hips": (1.5 * sin(2 * turn), 0, 2.5 * sin(turn)),
            "Flag": (0, 18 * sin(2 * turn), 0),
        }
        for leg, (x, z) in LEGS.items():
            phase = turn + (180 if x * z > 0 else 0)
            raised = 8 + lift * max(cos(phase), 0)
            pose.update(
                {
                    leg + "_UpLeg": (-reach * sin(phase) - raised, 0, 0),
                    leg + "_Leg": (2 * raised, 0, 0),
                    leg + "_Foot": (reach * sin(phase) - raised, 0, 0),
                }
            )
        return pose

    return motion


TUCKED = {**bent(55), "move": (0, 0, 0), "Hips": (-6, 0, 0)}
# The house sinks into the ground, and its ruin, which sinks less, becomes visible.
STAND, LEANING = bent(13), {**bent(68), "Hips": (10, 0, 9)}
FALLEN = {**LEANING, "Hips": (0, 0, 0), "move": (0, -6, 0), "stretch": (1.5, 1.5, 1.5), "ruin": (0, 3.1, 0)}
FALLING = {
    590: (1.2, False, through((0, STAND), (0.4, LEANING), (1, FALLEN))),
    591: (1, True, through((0, FALLEN), (1, FALLEN))),
}
MOTIONS = {
    0: (2.8, True, idle),
    10: (1.2, True, trot(17, 22)),
    50: (0.7, True, trot(30, 36)),
    250: (0.7, False, through((0, STAND), (0.25, bent(42)), (0.5, bent(0)), (1, TUCKED))),
    500: (2, True, idle),
    550: (0.7, True, trot(30, 36)),
    **FALLING,
}


def save():
    folder, covers = "Chara/300/01/001", [f"CH_300_01_001_01{letter}" for letter in "ABC"]
    Model(SKELETON).mesh(
        "CM_300_01_001_01", [(Material(name, CHARA), shape) for name, shape in zip(covers, base())]
    ).save_template(folder, "CP_300_01_001_01", MATERIAL_CONTROL, model_setting("eye"), shadow(1.9), POSE)
    for name in covers:
        write_json(f"{folder}/model/Materials/{name}.mat", {"shader": CHARA})
    Model(SKELETON).mesh("fittings", [(BODY, fittings())]).save_template("Chara/300/02/001", "CP_300_02_001_01")
    Model(SKELETON).mesh("eyes", [(BODY, eyes())]).save_template("Chara/300/10/001", "CP_300_10_001_01")
    save_clips(f"{folder}/anim/CA_300_01_001_{{:05}}.anim", SKELETON, MOTIONS)
    save_part(60, 1, cannon())
    save_part(30, 1, plate("b98650"))
    save_part(30, 2, plate("8794a3"))
    save_part(50, 1, gearbox())
