"""Three fish, a fishing rod, and the effects on the water."""
from files import Model, png, write, write_json, write_lines
from people_motions import FISHING
from rigs import BODY, MATERIAL_CONTROL
from shapes import ball, lathe, mix, rgb

FISH = {1: ("5d8f4a", "e9edc8"), 2: ("5b86b8", "f3d9dc"), 3: ("e8892b", "ffe9a8")}  # colours of back and belly


def save_fish(number, back, belly):
    fin = ball(0.02, 0.2, 0.1)
    trunk = ball(0.13, 0.25, 0.6, 14, 10).shade(-0.15, belly, 0.12, back)
    tail = fin.turn(-45, 0, 0).at(0, 0.1, -0.66) + fin.turn(45, 0, 0).at(0, -0.1, -0.66)
    fins = tail + ball(0.02, 0.12, 0.24).at(0, 0.23, -0.03) + ball(0.02, 0.1, 0.06).turn(40, 0, 25).at(0.13, -0.14, 0.18).both_sides()
    eyes = ball(0.035).at(0.07, 0.05, 0.42).paint("1a1f2b").both_sides()
    Model().mesh("fish", [(BODY, (trunk + fins.paint(back) + eyes).at(0, 0.55, 0))]).save_template(
        f"Chara/400/063{number}", f"CP_400_063{number}_00", MATERIAL_CONTROL
    )

    def picture(u, v):
        x, y = u - 0.58, v - 0.5
        if (x - 0.22) ** 2 + (y - 0.04) ** 2 < 0.0012:
            return (*rgb("1a1f2b"), 1)
        if (x / 0.36) ** 2 + (y / 0.21) ** 2 < 1:
            return (*mix(rgb(belly), rgb(back), y / 0.42 + 0.5), 1)
        return (*rgb(back), int(-0.52 < x < -0.28 and abs(y) < -0.28 - x))

    write(f"UI/Icon_Texture/63/63_{number}.png", png(100, picture))


def save_tackle_pictures():
    def rod(color):
        def picture(u, v):
            if abs(u - v) < 0.06 - 0.04 * u and 0.1 < u < 0.86 or (u - 0.34) ** 2 + (v - 0.22) ** 2 < 0.006:
                return (*rgb(color), 1)
            if (u - 0.85) ** 2 + (v - 0.34) ** 2 < 0.005:
                return (*rgb("e5484d"), 1)
            return (1, 1, 1, int(abs(u - 0.85) < 0.008 and 0.34 < v < 0.85))

        return picture

    def worm(u, v):
        return (*rgb("e58f8f"), int(0.14 < u < 0.86 and abs(v - 0.5 - 9 * (u - 0.2) * (u - 0.5) * (u - 0.8)) < 0.08))

    for number, picture in ((11, rod("c9a063")), (12, rod("8fd0ff")), (13, worm)):
        write(f"UI/Icon_Texture/63/63_{number}.png", png(100, picture))


def save_effect(kind, group, name, effect, shape=None):
    folder = f"Fx/Glimra/{group}"
    template = {"components": [{"type": "GlimraInstance", "effect": f"{folder}/{name}"}]}
    if shape:
        Model().mesh("float", [(BODY, shape)]).save(f"{folder}/{name}.glb")
        template["use"] = f"{folder}/{name}.glb"
    write_json(f"{folder}/{name}.bytes", effect)
    write_json(f"Fx/{kind}/{group}/prefab/{name}.prefab", template)


def splash(drops):
    drop = {"burst": drops, "life": [0.4, 0.7], "size": [0.2, 0.45], "offset": [0, 0.2, 0], "outward": [0.8, 1.8]}
    return {"length": 0.4, "emitters": [{**drop, "color": "#ffffffe0", "endColor": "#c8f3f0a0", "fade": [0, 0.8]}]}


def save():
    for number, colors in FISH.items():
        save_fish(number, *colors)
    save_tackle_pictures()
    rod = lathe([(0, -0.15), (0.022, -0.15), (0.02, 0.15), (0.007, 1.9), (0, 1.9)], 6).shade(0.1, "6b4a2b", 0.3, "c9a063")
    Model().mesh("rod", [(BODY, rod.turn(100, 0, 0))]).save_template("Item/01", "CP_01_0063_00")
    bob = ball(0.13).at(0, 0.05, 0).shade(0.03, "ffffff", 0.07, "e5484d") + ball(0.025, 0.2, 0.025).at(0, 0.25, 0).paint("ffe066")
    save_effect("TzemvoFX", "38/0001", "EP_38_0001_03_1", {"length": 1, "emitters": []}, bob)
    save_effect("Glimra", "08/0001", "EP_08_0001_31_1", splash(8))
    save_effect("Glimra", "08/0001", "EP_08_0001_31_2", splash(14))
    write_lines("Action/ACT_FIELD_CHARA_FISHING_COMMON.txt", [f"b,{n},{n},{int(m[1])},,1,-1" for n, m in FISHING.items()])
