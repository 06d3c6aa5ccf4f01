"""The parts of avatars, the villagers, and the placeholder that is shown while a model loads."""
import math
from dataclasses import replace

import icons
from files import Material, Model, png, write
from people_motions import FISHING, MOTIONS
from rigs import BODY, CHARA, FOOT_GROUNDER, HAIR, HEAD_LOOK, MATERIAL_CONTROL, model_setting, save_clips, shadow
from shapes import Shape, add, ball, box, cos, disc, ease, join, lathe, mix, rgb, sin, skin_over, sub, tube, unit

SKIN, LEATHER, GOLD, LASH = "ffdcc0", "7d5233", "f2c14e", "3a2620"
HEAD, HEAD_SIZE = (0, 1.35, 0.01), (0.2, 0.19, 0.185)
EYE_COLORS = {1: "8a5a2b", 2: "2f7fd6", 3: "35a467", 4: "a04fd0"}

SKELETON = {
    "Root": (None, (0, 0, 0)),
    "Hips": ("Root", (0, 0.74, 0)),
    "Spine": ("Hips", (0, 0.86, 0)),
    "Neck": ("Spine", (0, 1.13, 0)),
    "Head": ("Neck", (0, 1.19, 0)),
    "HairTail": ("Head", (0, 1.42, -0.18)),
}
for side, x in (("Left", -1), ("Right", 1)):
    SKELETON.update(
        {
            side + "Arm": ("Spine", (0.15 * x, 1.08, 0)),
            side + "ForeArm": (side + "Arm", (0.2 * x, 0.89, 0)),
            side + "Hand": (side + "ForeArm", (0.235 * x, 0.73, 0)),
            side + "UpLeg": ("Hips", (0.072 * x, 0.7, 0)),
            side + "Leg": (side + "UpLeg", (0.072 * x, 0.39, 0)),
            side + "Foot": (side + "Leg", (0.072 * x, 0.09, 0)),
            side + "ToeBase": (side + "Foot", (0.072 * x, 0.01, 0.08)),
        }
    )
SKELETON.update(
    {
        "ES_chest": ("Spine", (0, 1, 0)),
        "S00": ("Hips", (0, 0.74, 0)),
        "S01": ("RightHand", (0.245, 0.68, 0)),
        "S02": ("LeftHand", (-0.245, 0.68, 0)),
        "S03": ("Spine", (0, 1, -0.12)),
        "S04": ("Head", (0, 1.56, 0)),
    }
)


def limbs(side, x, sleeve, legs):
    def arm(heights, radii):
        return tube([((0.15 + (1.08 - y) * 0.25) * x, y, 0) for y in heights], radii)

    def leg(profile):
        return lathe(profile, 10).at(0.072 * x, 0, 0)

    arms = (
        arm([1.125, 1.1, 1.03, 0.96, 0.955], [0, 0.05, 0.062, 0.054, 0]).paint(sleeve)
        + arm([0.98, 0.92, 0.86, 0.74], [0.037, 0.036, 0.035, 0.028]).paint(SKIN)
        + arm([0.815, 0.81, 0.735, 0.73], [0, 0.045, 0.038, 0]).paint(LEATHER)
    )
    hand = ball(0.036, 0.05, 0.042).at(0.247 * x, 0.69, 0).paint(SKIN)
    boot = leg([(0.046, 0.07), (0.047, 0.15), (0.056, 0.27)]).paint(LEATHER) + leg(
        [(0.055, 0.26), (0.068, 0.265), (0.07, 0.32), (0, 0.325)]
    ).paint("c99a62")
    thigh = leg([(0.045, 0.3), (0.05, 0.36), (0.053, 0.43), (0.068, 0.62), (0.06, 0.74)]).paint(legs)
    foot = ball(0.056, 0.062, 0.105).bent(lambda p: (p[0], max(p[1], -0.045), p[2])).at(0.072 * x, 0.045, 0.035)
    return (
        arms.between(0.85, side + "ForeArm", 0.93, side + "Arm")
        + hand.on(side + "Hand")
        + (boot + thigh).between(0.34, side + "Leg", 0.45, side + "UpLeg")
        + foot.paint(LEATHER).on(side + "Foot")
    )


def neck():
    return lathe([(0.045, 1.1), (0.04, 1.22)], 8).paint(SKIN).between(1.13, "Spine", 1.2, "Head")


def body(coat, trim, scarf, legs, hem):
    """`hem` is the height of the coat's lower edge."""

    def round_body(profile):
        return lathe(profile, 14).size(1, 1, 0.8)

    flare = 0.135 + (0.8 - hem) * 0.36
    chest = round_body([(0.118, 0.8), (0.112, 0.88), (0.135, 1), (0.138, 1.07), (0.09, 1.125), (0, 1.135)]).paint(coat)
    skirt = round_body([(flare - 0.012, hem + 0.04), (0.15, 0.74), (0.115, 0.83)]).paint(coat) + round_body(
        [(0, hem + 0.1), (flare, hem), (flare + 0.002, hem + 0.008), (flare - 0.012, hem + 0.04)]
    ).paint(trim)
    belt = (
        round_body([(0.12, 0.79), (0.136, 0.795), (0.128, 0.845), (0.11, 0.85)]).paint(LEATHER)
        + box(0.06, 0.055, 0.02).at(0, 0.82, 0.106).paint(GOLD)
        + ball(0.04, 0.055, 0.05).at(-0.14, 0.76, -0.05).paint("c99a62")
    )
    buttons = join(ball(0.012, sides=6, rings=4).at(0, y, z) for y, z in ((0.91, 0.096), (0.97, 0.105))).paint(GOLD)
    neckwear = (
        lathe([(0.06, 1.085), (0.105, 1.11), (0.098, 1.15), (0.04, 1.175)])
        + ball(0.05, 0.06, 0.022).at(0, 1.075, 0.098)
        + ball(0.045, 0.13, 0.018).turn(18, 0, 14).at(0.04, 1.02, -0.14)
    ).paint(scarf)

    def with_legs(p):
        share = ease(0.78, hem - 0.1, p[1]) * ease(0, 0.07, abs(p[0])) * 0.85
        return ("Hips", 1 - share), ("RightUpLeg" if p[0] > 0 else "LeftUpLeg", share)

    return (
        (chest + belt + buttons + neckwear).between(0.8, "Hips", 0.95, "Spine")
        + skirt.each(bones=with_legs)
        + limbs("Left", -1, trim, legs)
        + limbs("Right", 1, trim, legs)
    )


def on_face(shape, lift):
    """Projects a flat shape around the middle of the head onto the face."""

    def laid(p):
        depth = math.sqrt(max(1 - (p[0] / HEAD_SIZE[0]) ** 2 - (p[1] / HEAD_SIZE[1]) ** 2, 0))
        return add(HEAD, (p[0], p[1], depth * HEAD_SIZE[2] + lift + p[2]))

    return shape.bent(laid)


def eye_picture(color):
    def color_at(u, v):
        x, y = u * 2 - 1, v * 2 - 1
        iris = mix(mix(rgb(color), (1, 1, 0.9), 0.35), mix(rgb(color), (0, 0, 0.05), 0.7), ease(-0.8, 0.6, y))
        iris = mix(iris, (0.08, 0.05, 0.08), ease(0.42, 0.34, math.hypot(x, y * 0.8)))
        seen = mix(iris, (1, 1, 1), ease(0.76, 0.84, math.hypot(x, y * 0.82)))
        return mix(seen, (1, 1, 1), ease(0.27, 0.2, math.hypot(x + 0.28, y - 0.36)))

    return png(64, color_at)


def stroke(width, arch, thickness, slant):
    shares = (-1, -0.6, 0, 0.6, 1)
    return tube(
        [(width * s, arch * (1 - s * s) + slant * s, 0) for s in shares],
        [0, thickness * 0.85, thickness, thickness, 0],
        4,
    ).size(1, 1, 0.3)


def face(height, slant, blush):
    """Returns skin, eyes and eyebrows, with the blend shapes "eye" (shut) and "mouth" (open)."""
    level, apart = -0.03, 0.078

    def shut(p):
        return p[0], level - height * 0.4 + (p[1] - level) * 0.02, p[2] - 0.002

    def lid_down(p):
        return p[0], level - height * 0.4 + (level + height * 0.8 - p[1]) * 0.5, p[2]

    def cheeks(p):
        return mix(
            rgb(SKIN), rgb("ff9f96"), blush * ease(0.07, 0, math.dist((abs(p[0]), p[1], p[2]), (0.125, 1.265, 0.13)))
        )

    eye = disc(0.037, height)
    eyes = join(eye.at(x, level, 0) for x in (-apart, apart)).blend("eye", shut)
    lashes = stroke(0.046, height * 0.55, 0.008, slant).at(apart, level + height * 0.47, 0).both_sides()
    mouth = disc(0.022, 0.005).bent(lambda p: (p[0], p[1] + p[0] ** 2 * 16, p[2])).at(0, -0.108, 0)
    mouth = mouth.blend("mouth", lambda p: (p[0] * 0.9, -0.112 + (p[1] + 0.108 - p[0] ** 2 * 16) * 4, p[2]))
    skin = (
        ball(*HEAD_SIZE, sides=20, rings=14).at(*HEAD).paint(cheeks)
        + (
            ball(0.018, 0.036, 0.026, 6, 4).at(0.198, 1.32, 0).both_sides()
            + ball(0.011, sides=6, rings=4).at(0, 1.283, 0.181)
        ).paint(SKIN)
        + on_face(lashes.blend("eye", lid_down), 0.004).paint(LASH)
        + on_face(mouth, 0.002).paint("b8484a")
    )
    brows = stroke(0.034, 0.007, 0.006, slant).at(apart, level + height + 0.03, 0).both_sides()
    # Normals of a flatter face, so that the chin isn't shaded.
    skin = skin.each(normal=lambda p: unit(add(sub(p, HEAD), (0, 0.08, 0.08))))
    return [
        (Material("face_skin", CHARA), skin.on("Head")),
        (Material("face_eye", CHARA, eye_picture(EYE_COLORS[1])), on_face(eyes, 0.002).on("Head")),
        (Material("face_eyebrows", HAIR.shader), on_face(brows, 0.003).on("Head")),
    ]


def around_head(yaw, down, out=1.1):
    """A point on the hair. `down` is the angle from the crown in degrees; below the ears hair hangs straight."""
    radius, height = (sin(down), cos(down)) if down < 100 else (sin(100), cos(100) - (down - 100) / 60)
    return add(
        HEAD,
        (radius * sin(yaw) * HEAD_SIZE[0] * out, height * HEAD_SIZE[1] * out, radius * cos(yaw) * HEAD_SIZE[2] * out),
    )


def lock(yaw, end, width=0.045, sweep=0):
    steps = ((0.15, 0.95, 0), (0.35, 1.02, 0.8), (0.6, 1.04, 1), (0.82, 1.07, 0.7), (1, 1.09, 0))
    return tube(
        [around_head(yaw + sweep * share, end * share, out) for share, out, _ in steps],
        [width * thick for *_, thick in steps],
        6,
    )


def spike(yaw, down, length):
    return tube(
        [
            around_head(yaw, down, 0.9),
            around_head(yaw, down, 1.15),
            add(around_head(yaw, down, 1.15 + length), (0, 0.02, -0.03)),
        ],
        [0.07, 0.052, 0],
        5,
    )


def tail(x, z, length, width):
    path = [
        (x * 0.8, 1.45, z * 0.8),
        (x * 1.15, 1.48, z * 1.2),
        (x * 1.35, 1.38, z * 1.5),
        (x * 1.35, 1.42 - length * 0.65, z * 1.45),
        (x * 1.2, 1.42 - length, z * 1.25),
    ]
    return tube(path, [0.03, width * 0.75, width, width * 0.7, 0]).between(1.25, "HairTail", 1.5, "Head")


def hair(back, fringe=80, sweep=0, spikes=0, tails=(), bun=False):
    """`back` and `fringe` are the angles from the crown down to which the hair reaches, in degrees."""

    def hairline(yaw):
        return 52 + (min(back, 135) - 52) * ease(45, 105, abs((yaw + 180) % 360 - 180))

    rings = [
        [around_head(yaw, hairline(yaw) * share, out) for yaw in range(0, 360, 20)]
        for share, out in ((1, 0.7), (1, 1.08), (0.8, 1.1), (0.6, 1.1), (0.4, 1.1), (0.2, 1.1))
    ]
    pieces = [skin_over(rings + [[around_head(0, 0)]])]
    pieces += [
        lock(yaw, fringe + extra, sweep=sweep) for yaw, extra in ((-48, 8), (-25, -2), (0, 4), (25, -2), (48, 8))
    ]
    pieces += [lock(yaw, min(back, 150) - 4, 0.04) for yaw in (-72, 72)]
    pieces += [lock(yaw, back + 8 * (i % 2), 0.06) for i, yaw in enumerate(range(105, 256, 25))]
    if spikes:
        pieces += [
            spike(yaw, down, spikes)
            for yaw, down in ((0, 22), (70, 38), (-70, 38), (180, 25), (130, 58), (-130, 58), (180, 72))
        ]
    if bun:
        pieces.append(ball(0.095).at(0, 1.57, -0.1))
    return join(pieces).on("Head") + join(tail(*where) for where in tails)


AVATARS = {
    1: dict(
        clothes=("3f7fc4", "f4ead2", "e2573f", "4a4f63", 0.62),
        faces=((0.04, 0.006, 0.2), (0.031, 0.011, 0.1), (0.046, -0.003, 0.4)),
        hairs=(
            dict(back=118, fringe=74, spikes=0.4),
            dict(back=128),
            dict(back=120, sweep=26),
            dict(back=116, fringe=68, sweep=-18, tails=[(-0.17, -0.13, 0.3, 0.055)]),
            dict(back=150, spikes=0.6),
        ),
    ),
    2: dict(
        clothes=("e2574f", "fff4de", "ffd166", "54435e", 0.53),
        faces=((0.049, 0.003, 0.8), (0.038, 0.01, 0.5), (0.045, -0.006, 1)),
        hairs=(
            dict(back=122, tails=[(-0.2, -0.1, 0.5, 0.085)]),
            dict(back=148),
            dict(back=122, tails=[(0.21, -0.06, 0.5, 0.07), (-0.21, -0.06, 0.5, 0.07)]),
            dict(back=205, sweep=16),
            dict(back=120, sweep=-20, bun=True),
        ),
    ),
}


HERO_HAIR = {
    None: dict(back=120),
    "bob": dict(back=150),
    "long": dict(back=205),
    "mane": dict(back=165),
    "pigtails": AVATARS[2]["hairs"][2],
    "ponytail": dict(back=122, tails=[(-0.2, -0.1, 0.5, 0.085)]),
    "short tail": dict(back=116, tails=[(-0.17, -0.13, 0.3, 0.055)]),
    "bun": dict(back=120, bun=True),
}
HERO_FRINGES = {"parted": {}, "swept": dict(sweep=22), "straight": dict(fringe=66)}
EARS = {
    "long": tube([(0.17, 1.34, 0), (0.27, 1.38, -0.02), (0.37, 1.44, -0.05)], [0.045, 0.035, 0], 6).both_sides(),
    "pointed": tube([(0.17, 1.34, 0), (0.25, 1.37, -0.02), (0.3, 1.42, -0.03)], [0.045, 0.03, 0], 6).both_sides(),
    "round": ball(0.065, 0.07, 0.03).at(0.22, 1.35, 0).both_sides(),
}
WOMEN = {301, 303, 305, 307, 309, 310, 351, 353, 356, 359, 362, 364, 366, 368}  # among the heroes' portraits
SKINS = {4: icons.GREEN, 5: icons.TEAL, 6: icons.BLUE, 7: icons.PALE}  # by the number of face and body


def chin_hair(color):
    chin = ball(0.12, 0.1, 0.07).at(0, 1.17, 0.12)
    return (chin + ball(0.05, 0.02, 0.025).turn(0, 0, -18).at(0.042, 1.262, 0.175).both_sides()).on("Head").paint(color)


def hero_hair(skin, color, fringe, _, back=None, spikes=False, ears=None, beard=False, tusks=False, scales=False, band=False):
    """The hair of a portrait in icons.py, and what else is to be seen of the head."""
    pieces = [hair(**HERO_HAIR[back], **HERO_FRINGES[fringe], spikes=0.4 if spikes else 0).paint(color)]
    if ears:
        pieces.append(EARS[ears].paint(skin if skin in SKINS.values() else SKIN).on("Head"))
    if beard:
        pieces.append(chin_hair(color))
    if tusks:
        tusk = tube([(0.04, 1.23, 0.165), (0.046, 1.285, 0.19)], [0.014, 0], 5)
        pieces.append(tusk.both_sides().paint("ffffff").on("Head"))
    if scales:
        spots = join(ball(0.013, 0.02, 0.01, 6, 4).at(x, y, z) for x, y, z in ((0.13, 1.3, 0.135), (0.105, 1.27, 0.145)))
        pieces.append(spots.both_sides().paint("41836b").on("Head"))
    if band:
        gem = ball(0.025).at(0, 1.462, 0.215).paint("8fd6ff")
        pieces.append((headgear("circlet") + gem).on("Head"))
    return join(pieces)


def with_skin(shape, color):
    """Gives all skin another colour, also that of red cheeks."""

    def changed(old):
        is_skin = old[0] == 1 and old[1] < 0.9 and old[2] > 0.55
        return tuple(a * b / c for a, b, c in zip(old, rgb(color), rgb(SKIN))) if is_skin else old

    return Shape([replace(p, color=changed(p.color)) for p in shape.points], shape.triangles)


def save_avatar(gender, clothes, faces, hairs):
    folder, name = f"Chara/000/{gender:03}/0000", f"{gender:03}_0000"

    def part(category, number, pieces, *components):
        model = Model(SKELETON).mesh("part", pieces)
        model.save_template(f"{folder}/{category:02}", f"CP_{name}_{category:02}_{number:03}_00", *components)

    Model(SKELETON).mesh("base", [(BODY, neck())]).save_template(
        folder,
        "CP_" + name,
        MATERIAL_CONTROL,
        model_setting("eye", "mouth", useEyeSetting=True, useFaceModelForHero=True, useHairModelForHero=True),
        HEAD_LOOK,
        FOOT_GROUNDER,
        shadow(0.45),
    )
    part(1, 1, [(BODY, body(*clothes))])
    for number, look in enumerate(faces, 1):
        part(10, number, face(*look), {"type": "CharacterEyeSetting", "faceSkinMeshRenderer": "#part"})
    for number, style in enumerate(hairs, 1):
        part(11, number, [(HAIR, hair(**style))])
    for number, look in icons.PORTRAITS.items():
        if (gender == 2) == (number in WOMEN):
            skin, _, _, coat, *_ = look
            part(1, number, [(BODY, with_skin(body(coat, *clothes[1:]), skin if skin in SKINS.values() else SKIN))])
            part(11, number, [(BODY, hero_hair(*look))])
    for number, color in SKINS.items():
        skin, *others = face(*faces[0])
        part(10, number, [(skin[0], with_skin(skin[1], color)), *others])
    for number, color in EYE_COLORS.items():
        write(f"{folder}/10/tex/CT_{name}_10_001_{number:02}_eye.tga", eye_picture(color))
    save_clips(f"{folder}/anim/CA_{name}_{{:05}}.anim", SKELETON, MOTIONS | FISHING)


def headgear(name):
    if name == "straw hat":
        brim = lathe([(0, 1.46), (0.36, 1.43), (0.36, 1.445), (0.21, 1.5), (0.18, 1.61), (0, 1.64)], 16).paint("e8c877")
        hat = brim + lathe([(0.216, 1.495), (0.204, 1.54)], 16).paint("b5483a")
        return hat.bent(lambda p: (p[0], p[1] + p[2] * 0.16, p[2]))
    if name == "helmet":
        bowl = lathe([(0.2, 1.42), (0.235, 1.415), (0.235, 1.46), (0.215, 1.53), (0.13, 1.6), (0, 1.625)], 16).paint("a9b4c4")
        return bowl + ball(0.022, 0.07, 0.022).at(0, 1.65, 0).paint("c8402f")
    if name == "woollen cap":
        cap = lathe([(0.2, 1.42), (0.234, 1.42), (0.23, 1.48), (0.21, 1.55), (0.13, 1.61), (0, 1.63)], 16).paint("3f6f8f")
        return cap + ball(0.045).at(0, 1.65, 0).paint("f4ead2")
    if name == "scholar's cap":
        rim = lathe([(0.2, 1.43), (0.222, 1.43), (0.215, 1.5), (0, 1.52)], 16).paint("2f3b66")
        board = box(0.44, 0.018, 0.44).turn(0, 45, 0).at(0, 1.545, 0).paint("2f3b66")
        tassel = ball(0.014, 0.055, 0.014).at(0.2, 1.5, 0.2).paint(GOLD)
        return rim + board + tassel
    return lathe([(0.215, 1.44), (0.228, 1.455), (0.22, 1.475)], 16).paint(GOLD)  # a circlet


# In the order of the last number in the models' codes: Old Tamsin, the storyteller, the gatekeeper, Master Quill and
# the watchman of Misty Meadow.
VILLAGERS = (
    dict(clothes=("5c9a55", "efe3c2", "b5483a", "6b5a48", 0.64), hat="straw hat", color="e9e6e0", beard=True),
    dict(clothes=("7a55a8", "f4ead2", "f2c14e", "54435e", 0.45), hat="circlet", color="5a3350", back=205),
    dict(clothes=("5b6678", "c8402f", "8a93a3", "3f4653", 0.66), hat="helmet", color="6b4226", beard=True),
    dict(clothes=("34508a", "dfe6f2", "c8402f", "2f3b50", 0.4), hat="scholar's cap", color="b9b4ad", back=140),
    dict(clothes=("8a5a3a", "d9c9a5", "3f6f8f", "4a4038", 0.42), hat="woollen cap", color="a8a29a", beard=True),
)


def save_villager(variation, clothes, hat, color, back=128, beard=False):
    own = hair(back=back, fringe=60).paint(color)
    if beard:
        own += chin_hair(color)
    skin, eyes, (_, brows) = face(0.03, -0.006, 0.6)
    figure = neck() + body(*clothes) + headgear(hat).on("Head") + own + brows.paint(color)
    Model(SKELETON).mesh("villager", [(BODY, figure), skin, eyes]).save_template(
        "Chara/400/0001", f"CP_400_0001_{variation:02}", MATERIAL_CONTROL, HEAD_LOOK, shadow(0.45)
    )


def save():
    for gender, looks in AVATARS.items():
        save_avatar(gender, **looks)
    for variation, look in enumerate(VILLAGERS):
        save_villager(variation, **look)
    save_clips("Chara/400/0001/anim/CA_400_0001_{:05}.anim", SKELETON, MOTIONS)
    figure = neck() + body(*[SKIN] * 4, 0.62) + ball(*HEAD_SIZE, 14, 10).at(*HEAD).on("Head")
    Model(SKELETON).mesh("figure", [(BODY, figure.shade(0, "56627a", 1.5, "93a1bd"))]).save_template(
        "Chara/shadow/100", "KP_100", MATERIAL_CONTROL, shadow(0.45)
    )
