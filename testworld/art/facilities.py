"""Inside the yondel: its floors, the core and the guide, some facilities, and the markers of floor blocks."""
from files import Model, write_json, write_lines
from rigs import BODY, MATERIAL_CONTROL
from shapes import ball, box, gable, join, lathe

BLOCKS, EDGE = 6, 5.2
PLACES = {
    "Center": (0, 0),
    "Core": (-4.1, -1.5),
    "Pos": (-0.5, -4.1),
    "Listing": (-4, 1.5),
    "Point1": (4, 0),
    "Point2": (0, 4),
    "Point3": (2, -4),
    "Point4": (-3.5, 4),
    "Point5": (3.8, 3.8),
}
PASTURE = {**PLACES, "Point1": (-1.5, 0), "Point2": (2, -2), "Point3": (-1, 3), "Point4": (2.5, 1.5), "Point5": (0, -2.5)}


def slab(width, height, color, y=0):
    return box(width, height, width).at(0, y + height / 2, 0).paint(color)


def ground(boards, tiles):
    floor = slab(2 * EDGE, 0.3, boards, -0.32) + slab(2 * EDGE + 0.4, 0.4, "6a4a35", -0.6)
    for x in (-EDGE, EDGE):
        for z in (-EDGE, EDGE):
            floor += (slab(0.3, 0.9, "6a4a35", -0.2) + ball(0.2).at(0, 0.85, 0).paint("ffe9a3")).at(x, 0, z)
    middles = [index + 0.5 - BLOCKS / 2 for index in range(BLOCKS)]
    return floor + join(
        slab(0.96, 0.04, tiles[(i + j) % 2], -0.04).at(x, 0, z) for i, x in enumerate(middles) for j, z in enumerate(middles)
    )


def core():
    foot = lathe([(0, 0), (0.8, 0), (0.7, 0.25), (0.35, 0.4), (0.45, 0.7), (0, 0.7)], 8).paint("8794a3")
    return (foot + lathe([(0, 0.75), (0.5, 1.35), (0, 2.2)], 6).paint("5fd4f0")).faceted()


def guide():
    eye = ball(0.06).at(0.13, 1.02, 0.29).paint("2b2b3a").both_sides()
    body = lathe([(0, 0), (0.36, 0), (0.2, 0.75), (0, 0.75)]).paint("5a6fc4") + ball(0.33).at(0, 1, 0).paint("ffe0bd")
    return body + eye + lathe([(0, 1.2), (0.45, 1.2), (0.22, 1.3), (0, 1.75)]).paint("3d4c93")


def digging(color):
    tower = lathe([(0.34, 0.15), (0.2, 0.85), (0.28, 0.9), (0, 1.1)], 6).paint("a5612f").faceted()
    heap = join(ball(0.15).at(x, 0.25, z) for x, z in ((0.3, 0.3), (-0.3, 0.3), (0.3, -0.3), (-0.3, -0.3)))
    return slab(0.88, 0.15, "8794a3") + tower + heap.paint(color)


def hut(roof):
    door = box(0.45, 0.6, 0.05).at(0, 0.42, 0.72).paint("6a4a35")
    return slab(1.85, 0.12, "8794a3") + slab(1.4, 0.85, "f3e3c3", 0.12) + gable(1.7, 0.65, 1.7).at(0, 0.97, 0).paint(roof) + door


def globe():
    return lathe([(0, 0), (0.4, 0), (0.1, 0.2), (0.08, 0.5)], 8).paint("a5612f") + ball(0.36).at(0, 0.8, 0).paint("4aa8d8")


def anvil():
    block = lathe([(0, 0), (0.3, 0), (0.26, 0.35), (0, 0.35)], 8).paint("a5612f")
    iron = slab(0.24, 0.18, "4d5666", 0.35) + box(0.75, 0.2, 0.28).at(0, 0.62, 0).paint("6b7688")
    return slab(0.88, 0.1, "8794a3") + (block + iron).at(0, 0.1, 0.12) + slab(0.34, 0.5, "ec7a3c", 0.1).at(-0.24, 0, -0.26)


def cauldron(brew):
    pot = lathe([(0.16, 0.16), (0.38, 0.4), (0.36, 0.72), (0.42, 0.78), (0.34, 0.78)], 10).paint("4d5666")
    return slab(0.88, 0.1, "8794a3") + pot + lathe([(0.35, 0.7), (0, 0.74)], 10).paint(brew) + slab(0.3, 0.1, "ec7a3c", 0.1)


def stall(awning):
    posts = join(box(0.06, 0.95, 0.06).at(x, 0.5, z) for x in (-0.38, 0.38) for z in (-0.34, 0.34))
    counter = box(0.82, 0.38, 0.3).at(0, 0.29, 0.26).paint("dcc392")
    return slab(0.88, 0.1, "8794a3") + posts.paint("6a4a35") + counter + gable(0.98, 0.32, 0.94).at(0, 0.97, 0).paint(awning)


def shrine():
    steps = slab(0.88, 0.12, "8794a3") + slab(0.6, 0.12, "b7c3d0", 0.12)
    posts = join(box(0.12, 0.75, 0.12).at(x, 0.6, 0) for x in (-0.3, 0.3)) + box(0.84, 0.12, 0.2).at(0, 1.02, 0)
    return steps + posts.paint("b7c3d0") + lathe([(0, 0.4), (0.15, 0.6), (0, 0.86)], 6).faceted().paint("b48cf0")


def desk():
    legs = join(box(0.07, 0.45, 0.07).at(x, 0.3, z) for x in (-0.36, 0.36) for z in (-0.2, 0.2)).paint("6a4a35")
    books = box(0.2, 0.14, 0.26).at(-0.2, 0.65, 0).paint("e0604a") + box(0.18, 0.08, 0.24).at(-0.19, 0.76, 0).paint("4a7fe0")
    return slab(0.88, 0.1, "8794a3") + legs + box(0.86, 0.07, 0.54).at(0, 0.55, 0).paint("a5612f") + books + ball(0.08).at(
        0.22, 0.68, 0
    ).paint("ffe9a3")


def frame(color, width):
    bar = box(0.96, 0.02, width).at(0, -0.07, 0.48 - width / 2)
    return join(bar.turn(0, angle, 0) for angle in (0, 90, 180, 270)).paint(color)


def save_model(category, number, variation, shape, places, size=None):
    model = Model().mesh("body", [(BODY, shape)])
    for name, (x, y, z) in places.items():
        model.node(name, translation=[-x, y, z])
    collider = [{"type": "BoxCollider", "center": [0, size[1] / 2, 0], "size": size}] if size else []
    model.save_template(
        f"Chara/310/{category:02}/{number:03}", f"CP_310_{category:02}_{number:03}_{variation:02}", MATERIAL_CONTROL, *collider
    )


def save_mark(number, shape):
    folder, name = "Fx/Glimra/06/0003", f"EP_06_0003_{number // 10:02}_{number % 10}"
    Model().mesh("mark", [(BODY, shape)]).save(f"{folder}/{name}.glb")
    write_json(f"{folder}/{name}.bytes", {"length": 1, "emitters": []})
    write_json(
        f"{folder}/prefab/{name}.prefab",
        {"use": f"{folder}/{name}.glb", "components": [{"type": "GlimraInstance", "effect": f"{folder}/{name}"}]},
    )


def save():
    for floor, boards, tiles, places in (
        (1, "b98650", ("e6d2a8", "dcc392"), PLACES),
        (2, "8f6f5a", ("c9d3dd", "b7c3d0"), PLACES),
        (10, "6fae55", ("74b35a", "6fae55"), PASTURE),
    ):
        save_model(1, 1, floor, ground(boards, tiles), {name: (x, 0, z) for name, (x, z) in places.items()})
    save_model(2, 1, 1, digging("ffd166"), {}, [0.9, 1.1, 0.9])
    save_model(2, 2, 1, hut("e0604a"), {}, [1.8, 1.5, 1.8])
    save_model(2, 3, 1, hut("4a7fe0"), {}, [1.8, 1.5, 1.8])
    save_model(2, 4, 1, globe(), {}, [0.8, 1.2, 0.8])
    for number, shape in enumerate((anvil(), cauldron("7fd87f"), stall("e0604a"), shrine(), desk()), 5):
        save_model(2, number, 1, shape, {}, [0.85, 1.1, 0.85])
    save_model(3, 2, 1, guide(), {}, [0.7, 1.7, 0.7])
    save_model(4, 1, 1, core(), {"Pos": (1.3, 0, 2.4)}, [1.4, 2.2, 1.4])

    arrow = gable(0.22, 0.12, 0.02).turn(90, 0, 0).at(0, -0.02, 0.62)
    save_mark(11, frame("ffffff", 0.03))
    save_mark(12, slab(1.14, 0.04, "5fd068", -0.045))
    save_mark(13, slab(1.14, 0.04, "ec4a45", -0.045))
    save_mark(14, slab(0.8, 0.3, "7d7468", -0.1) + slab(0.5, 0.2, "8f867a", 0.2))
    save_mark(21, join(arrow.turn(0, angle, 0) for angle in (0, 90, 180, 270)).paint("ffd166"))
    for name in ("COMMON", "GROUND_COMMON"):
        write_lines(f"Action/ACT_YONDEL_FACILITY_{name}.txt", [])
    write_lines("Action/ACT_YONDEL_FACILITY_CHARA_COMMON.txt", [f"b,{number},{number},1,,1,-1" for number in (0, 10)])
