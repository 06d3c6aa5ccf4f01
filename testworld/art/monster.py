"""A round imp with horns, fangs and small wings."""
from files import Model, write_json
from rigs import BODY, MATERIAL_CONTROL, save_clips, shadow, through
from shapes import ball, cos, ease, join, mix, rgb, sin, tube

BONE = "fff1cf"
# Light and dark fur by the model's variation: as in the portraits 140 to 145, and of the common imp, which is purple.
FURS = {
    0: ("8d5bd0", "5d3a9b"),
    10: ("b4bac8", "717888"),
    11: ("5fbf6c", "2f7d46"),
    12: ("4f9be6", "2a5f9f"),
    13: ("e05a48", "973028"),
    15: ("efb93c", "a9761c"),
}
SKELETON = {
    "Root": (None, (0, 0, 0)),
    "Hips": ("Root", (0, 0.3, 0)),
    "Tail": ("Hips", (0, 0.35, -0.4)),
    "ES_chest": ("Hips", (0, 0.6, 0)),
    "S00": ("Hips", (0, 0.6, 0)),
}
for side, x in (("Left", -1), ("Right", 1)):
    SKELETON.update(
        {
            side + "Arm": ("Hips", (0.44 * x, 0.55, 0.08)),
            side + "Wing": ("Hips", (0.2 * x, 0.8, -0.35)),
            side + "Leg": ("Hips", (0.22 * x, 0.28, 0)),
            side + "ToeBase": (side + "Leg", (0.22 * x, 0.01, 0.15)),
        }
    )


def figure(light, dark):
    def fur(p):
        belly = mix(rgb(light), (1, 1, 1), 0.65)
        return mix(
            mix(rgb(dark), rgb(light), ease(0.1, 0.7, p[1])), belly, ease(0.3, 0.42, p[2]) * ease(0.55, 0.4, p[1])
        )

    eye = (
        (
            ball(0.105, 0.11, 0.05).paint("ffe45e")
            + ball(0.032, 0.07, 0.03).at(-0.012, -0.005, 0.035).paint("24142e")
            + ball(0.135, 0.04, 0.06).turn(0, 0, 24).at(0, 0.095, 0.012).paint(dark)
        )
        .turn(-14, 22, 0)
        .at(0.18, 0.74, 0.395)
    )
    horn = tube(
        [(0.22, 0.92, 0.05), (0.33, 1.08, 0.06), (0.34, 1.22, 0.08), (0.26, 1.34, 0.1)], [0.1, 0.075, 0.045, 0]
    ).paint(BONE)
    fang = tube([(0.12, 0.555, 0.462), (0.12, 0.5, 0.48), (0.115, 0.44, 0.475)], [0.036, 0.028, 0], 6).paint(BONE)
    mouth = (
        ball(0.22, 0.075, 0.08).bent(lambda p: (p[0], p[1] + p[0] ** 2 * 1.2, p[2] - p[0] ** 2 * 0.7)).at(0, 0.5, 0.395)
    )
    trunk = (
        ball(0.5, 0.45, 0.46, 18, 12).at(0, 0.58, 0).paint(fur)
        + (eye + horn + fang).both_sides()
        + mouth.paint("3a1430")
    )
    tail = tube(
        [(0, 0.35, -0.38), (0, 0.3, -0.6), (0, 0.42, -0.78), (0, 0.58, -0.82)], [0.08, 0.05, 0.035, 0.02]
    ).paint(dark) + ball(0.08, 0.12, 0.04, 4, 2).at(0, 0.64, -0.82).paint("ff7a59")
    limbs = {
        "Arm": tube(
            [(0.4, 0.58, 0.08), (0.56, 0.48, 0.14), (0.6, 0.37, 0.2), (0.6, 0.3, 0.22)], [0.09, 0.08, 0.09, 0]
        ).paint(light),
        "Wing": join(
            ball(length, 0.075, 0.02).at(length, 0, 0).turn(0, 25, angle)
            for length, angle in ((0.3, 42), (0.26, 20), (0.2, -2))
        )
        .at(0.2, 0.78, -0.35)
        .paint("ff7a59"),
        "Leg": (ball(0.11, 0.16, 0.11).at(0.22, 0.2, 0) + ball(0.13, 0.075, 0.19).at(0.22, 0.07, 0.07)).paint(dark)
        + join(ball(0.028, 0.028, 0.055, 6, 4).at(0.22 + x, 0.05, 0.24) for x in (-0.06, 0, 0.06)).paint(BONE),
    }
    return (
        trunk.on("Hips")
        + tail.on("Tail")
        + join(limb.on("Right" + name) + limb.mirrored().on("Left" + name) for name, limb in limbs.items())
    )


def squash(amount):
    return {"stretch": (1 + amount, 1 - amount, 1 + amount), "move": (0, -0.3 * amount, 0)}


def flutter(turn, wings):
    return {
        "LeftWing": (0, -wings * sin(2 * turn), 0),
        "RightWing": (0, wings * sin(2 * turn), 0),
        "Tail": (0, 25 * sin(turn), 0),
    }


def idle(moment):
    return {**squash(0.035 * sin(360 * moment)), **flutter(360 * moment, 14)}


def waddle(reach, hop):
    def motion(moment):
        turn = 360 * moment
        swing = reach * sin(turn)
        return {
            **flutter(turn, 30),
            "move": (0, hop * abs(sin(turn)), 0),
            "Hips": (reach * 0.2, 0, 7 * cos(turn)),
            "LeftLeg": (-swing, 0, 0),
            "RightLeg": (swing, 0, 0),
            "LeftArm": (swing, 0, 0),
            "RightArm": (-swing, 0, 0),
        }

    return motion


RAISED = {"LeftArm": (-40, 0, -70), "RightArm": (-40, 0, 70)}
GONE = {"stretch": (0.01, 0.01, 0.01), "move": (0, -0.3, 0)}
FLAT = {**squash(0.45), "LeftArm": (0, 0, -60), "RightArm": (0, 0, 60)}
ADVENT = (
    0.8,
    False,
    through(
        (0, GONE), (0.45, {**RAISED, "stretch": (0.9, 1.2, 0.9), "move": (0, 0.6, 0)}), (0.75, squash(0.2)), (1, {})
    ),
)
POUNCE = (
    0.8,
    False,
    through(
        (0, {}),
        (0.3, {**squash(0.2), "Hips": (-15, 0, 0)}),
        (0.5, {**RAISED, "Hips": (30, 0, 0), "move": (0, 0.25, 0.6)}),
        (1, {}),
    ),
)
MOTIONS = {
    0: (1.5, True, idle),
    10: (0.8, True, waddle(28, 0.03)),
    50: (0.45, True, waddle(48, 0.1)),
    120: ADVENT,
    125: (0.5, False, through((0, {}), (0.3, squash(-0.2)), (1, GONE))),
    126: (0.7, False, through((0, {}), (0.3, squash(-0.2)), (0.8, FLAT))),
    200: (0.9, True, idle),
    201: POUNCE,
    500: (0.9, True, idle),
    550: (0.45, True, waddle(48, 0.1)),
    560: (0.4, False, through((0, {}), (0.25, {**squash(0.15), **RAISED, "Hips": (-22, 0, 0)}), (1, {}))),
    590: (0.7, False, through((0, {}), (0.3, squash(-0.2)), (0.8, FLAT))),
    591: (1, True, lambda _: FLAT),
    620: ADVENT,
    700: POUNCE,
}


def save():
    for variation, fur in FURS.items():
        Model(SKELETON).mesh("imp", [(BODY, figure(*fur))]).save_template(
            "Chara/200/0001", f"CP_200_0001_{variation:02}", MATERIAL_CONTROL, shadow(0.7)
        )
    # A monster that belongs to the player is assembled like a hero: the base has the bones, and the body is a part.
    inside = ball(0.1, 0.1, 0.1, 4, 2).at(0, 0.6, 0).on("Hips")
    Model(SKELETON).mesh("base", [(BODY, inside)]).save_template(
        "Chara/200/200/0001", "CP_200_0001", MATERIAL_CONTROL, shadow(0.7)
    )
    for variation in FURS:
        write_json(
            f"Chara/200/200/0001/01/prefab/CP_200_0001_01_000_{variation:02}.prefab",
            {"use": f"Chara/200/0001/model/CM_200_0001_{variation:02}.glb"},
        )
    # The model for large distances: a dark body with eyes.
    eyes = ball(0.12, 0.12, 0.06, 6, 4).at(0.18, 0.74, 0.4).paint("ffe45e").both_sides()
    shade = (ball(0.52, 0.5, 0.48, 8, 6).at(0, 0.55, 0).paint(FURS[0][1]) + eyes).on("Hips")
    Model(SKELETON).mesh("shade", [(BODY, shade)]).save_template("Chara/200/0001", "CP_200_0001_01", MATERIAL_CONTROL)
    # Only the actions say which of these motions loop.
    clips = {number: (seconds, None, motion) for number, (seconds, _, motion) in MOTIONS.items()}
    save_clips("Chara/200/0001/anim/CA_200_0001_{:05}.anim", SKELETON, clips)
