"""The motions of people. A positive rotation about x swings a hanging limb back, and leans an upright one forward."""
from rigs import through
from shapes import cos, sin


def arms(swing, out, bend):
    return {
        "LeftArm": (swing, 0, -out),
        "RightArm": (swing, 0, out),
        "LeftForeArm": (-bend, 0, 0),
        "RightForeArm": (-bend, 0, 0),
    }


def crouch(angle):
    legs = {
        side + bone: (angle * factor, 0, 0)
        for side in ("Left", "Right")
        for bone, factor in (("UpLeg", -1), ("Leg", 2), ("Foot", -1))
    }
    return {**legs, "move": (0, -0.61 * (1 - cos(angle)), 0)}


def idle(moment):
    breath = sin(360 * moment)
    return {
        **crouch(5 + 3 * breath),
        **arms(2, 3 + 1.5 * breath, 12),
        "Spine": (breath, 0, 0),
        "Head": (-breath, 0, 1.5 * cos(360 * moment)),
        "HairTail": (2 * breath, 0, 3 * cos(360 * moment)),
    }


def stride(reach, knee, lean, bounce, elbow):
    def motion(moment):
        turn = 360 * moment
        pose = {
            "move": (0, bounce * -cos(2 * turn) - max(bounce, 0.01) * 0.6, 0),
            "Hips": (lean * 0.4, 7 * sin(turn), 0),
            "Spine": (lean * 0.6, -15 * sin(turn), 0),
            "Head": (-lean * 0.7, 8 * sin(turn), 0),
            "HairTail": (lean * 1.8 + 8 * sin(2 * turn), 0, 10 * sin(turn)),
        }
        for side, x, phase in (("Left", -1, turn), ("Right", 1, turn + 180)):
            pose[side + "UpLeg"] = (-reach * sin(phase) - knee * 0.2, 0, 0)
            pose[side + "Leg"] = (6 + knee * max(cos(phase + 35), 0) ** 1.3, 0, 0)
            pose[side + "Foot"] = (-10 * sin(phase), 0, 0)
            pose[side + "Arm"] = (reach * sin(phase), 0, 5 * x)
            pose[side + "ForeArm"] = (-elbow + 10 * sin(phase), 0, 0)
        return pose

    return motion


def guard(moment):
    breath = sin(360 * moment)
    return {**crouch(13 + 4 * breath), **arms(-14, 9, 62 + 5 * breath), "Spine": (6, -12, 0), "Head": (-4, 12, 0)}


def falling(moment):
    return {
        **arms(0, 70 + 12 * sin(360 * moment), 20),
        "LeftUpLeg": (-35, 0, 0),
        "LeftLeg": (60, 0, 0),
        "RightLeg": (25, 0, 0),
        "HairTail": (60, 0, 0),
    }


REST, GUARD = idle(0), guard(0)
RUN = stride(42, 85, 14, 0.03, 75)
CHEER = {**arms(-10, 140, 15), "Head": (-12, 0, 0), "move": (0, 0.18, 0), "LeftLeg": (40, 0, 0), "RightLeg": (40, 0, 0)}
PROUD = {**REST, "RightArm": (-15, 0, 140), "LeftArm": (15, 0, -30), "LeftForeArm": (-20, 0, 75), "Head": (-8, 0, 5)}
BOWED = {**arms(-8, 0, 10), "Spine": (16, 0, 0), "Head": (24, 0, 0)}
STAMP = {**arms(14, 22, 50), "Spine": (10, 0, 0), "RightUpLeg": (-50, 0, 0), "RightLeg": (70, 0, 0)}
WOUND_UP = {**GUARD, "Spine": (-8, 35, 0), "RightArm": (-150, 0, 25), "RightForeArm": (-50, 0, 0)}
STRUCK = {
    **GUARD,
    **crouch(24),
    "Spine": (22, -35, 0),
    "Head": (-14, 25, 0),
    "RightArm": (-55, 0, 0),
    "RightForeArm": (-5, 0, 0),
}
HURT = {**crouch(18), **arms(-35, 25, 30), "Spine": (-20, 0, 0), "Head": (-16, 0, 0)}
LYING = {**arms(0, 35, 10), "Hips": (-88, 0, 0), "move": (0, -0.6, -0.2), "Head": (12, 25, 0)}
STRIKE = through((0, GUARD), (0.3, WOUND_UP), (0.45, STRUCK), (0.65, STRUCK), (1, GUARD))

MOTIONS = {
    0: (2.6, True, idle),
    2: (
        3,
        False,
        through((0, REST), (0.3, {**REST, "Head": (0, 40, 0)}), (0.7, {**REST, "Head": (0, -40, 0)}), (1, REST)),
    ),
    10: (0.95, True, stride(24, 42, 3, -0.012, 18)),
    50: (0.6, True, RUN),
    91: (0.6, True, falling),
    200: (1.6, True, guard),
    201: (0.7, False, STRIKE),
    300: (1, False, through((0, REST), (0.2, crouch(28)), (0.5, CHEER), (0.8, crouch(20)), (1, REST))),
    301: (1, False, through((0, REST), (0.3, STAMP), (0.45, {**arms(14, 22, 50), **crouch(12)}), (1, REST))),
    302: (2, False, through((0, REST), (0.3, BOWED), (0.75, BOWED), (1, REST))),
    500: (1.6, True, guard),
    550: (0.6, True, RUN),
    560: (0.45, False, through((0, GUARD), (0.25, HURT), (1, GUARD))),
    590: (0.9, False, through((0, GUARD), (0.3, HURT), (0.85, LYING))),
    591: (1, True, lambda _: LYING),
    700: (0.7, False, STRIKE),
    800: (0.9, False, through((0, GUARD), (0.25, crouch(28)), (0.6, CHEER), (1, PROUD))),
    801: (2, True, lambda moment: {**PROUD, **crouch(5 + 3 * sin(360 * moment))}),
}

HOLDING = {**REST, **arms(-22, 0, 38), "LeftArm": (-25, 0, 18)}
SWUNG_BACK = {**HOLDING, "Spine": (-10, 15, 0), "RightArm": (-130, 0, 10)}
WATCHING = {**HOLDING, **crouch(9), "Spine": (10, 0, 0)}
PULLING = {**HOLDING, **crouch(22), "Spine": (-16, 0, 0), "RightForeArm": (-60, 0, 0)}
FISHING = {
    130: (2.6, True, lambda moment: {**HOLDING, **crouch(5 + 3 * sin(360 * moment))}),
    131: (2, False, through((0, HOLDING), (0.45, SWUNG_BACK), (0.65, WATCHING), (1, WATCHING))),
    132: (3, True, lambda moment: {**WATCHING, "Head": (3 * sin(360 * moment), 0, 0)}),
    133: (0.8, False, through((0, WATCHING), (0.5, PULLING), (1, HOLDING))),
    135: (0.5, False, through((0, WATCHING), (1, PULLING))),
    136: (0.6, True, lambda moment: {**PULLING, "Spine": (-16, 9 * sin(360 * moment), 0)}),
    137: (1, False, through((0, PULLING), (0.5, SWUNG_BACK), (1, HOLDING))),
}
