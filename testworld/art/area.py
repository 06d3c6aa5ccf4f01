"""The sample area: a meadow with a hill, a pond, a wall and a hamlet."""
import math
import random

import props
import terrain
from files import Material, Model, png, write, write_json, write_lines
from shapes import box, join, lathe, mix, rgb, skin_over
from terrain import HILL, POND, POND_RADIUS, WALKABLE, height, to_road, to_segment

FOLDER, MAP_ID = "world/field/sample", 2000101
FULL = "Assets/ExternalResources/" + FOLDER  # the path as a map's files write it
WATER, MAP_HIT, MAP_HIT_AND_RAY, RAY = 4, 12, 16, 18  # layers
SOLID = Material("solid", "Zumbrel/Yondel/Map/VertexColor")
SUN = (48, 35, 0)
WALL = ((-6, 14), (6, 14))
LAMPS = ((4, 4), (-12, -10.5))
CAMPFIRE = (-3.2, 4.4)
RUINS = (14, -34)

# Collision boxes as (centre, size). The field's camera comes close to a player who stands before a high one, so only
# buildings are high.
TRUNK = [((0, 0.4, 0), (0.6, 1, 0.6))]
HOUSE = [((0, 2, 0), (4.8, 5, 5.2))]
ENDS = [
    box
    for side in (-WALKABLE - 1, WALKABLE + 1)
    for box in (((side, 10, 0), (1, 40, 92)), ((0, 10, side), (92, 40, 1)))
]
# name: (shape, layer, collision boxes, radius of the shadow)
KINDS = {
    "oak": (lambda: props.leafy_tree("3f9147", "9ad35c"), MAP_HIT, TRUNK, 2.2),
    "cherry": (lambda: props.leafy_tree("e583a8", "ffd3e0"), MAP_HIT, TRUNK, 2.2),
    "maple": (lambda: props.leafy_tree("d9772f", "ffce54"), MAP_HIT, TRUNK, 2.2),
    "pine": (props.pine, MAP_HIT, TRUNK, 1.8),
    "bush": (props.bush, MAP_HIT, [((0, 0.3, 0.1), (1.3, 0.9, 0.8))], 0.8),
    "rock": (props.rock, MAP_HIT, [((0, 0.2, 0), (1.4, 1, 1.2))], 1),
    "wall": (props.wall, MAP_HIT_AND_RAY, [((0, 0.3, 0), (13, 0.9, 1))], 0),
    "arch": (props.arch, MAP_HIT_AND_RAY, [((x, 2, 0), (1.1, 5, 1.1)) for x in (-2.8, 2.8)], 0),
    "red_cottage": (lambda: props.cottage(("d9644c", "c4533f")), MAP_HIT_AND_RAY, HOUSE, 3.8),
    "blue_cottage": (lambda: props.cottage(("4f86c0", "4273ab")), MAP_HIT_AND_RAY, HOUSE, 3.8),
    "fence": (props.fence, MAP_HIT, [((0, 0.5, 0), (3.4, 1.2, 0.2))], 0),
    "lamp": (props.lamp_post, MAP_HIT, [((0, 0.4, 0), (0.25, 1, 0.25))], 0.4),
}
CROWN = {"type": "SphereCollider", "center": (0, 3.5, 0), "radius": 2.8}
# Objects that fade while the camera looks through these colliders, which stop nobody.
FADING = {
    **dict.fromkeys(("oak", "cherry", "maple", "pine"), CROWN),
    # high, so that a lamp fades near the camera rather than near the player
    "lamp": {"type": "SphereCollider", "center": (0, 4.5, 0), "radius": 2},
}


def is_free(x, z, things, room):
    return (
        to_road(x, z) > 1.2 + room / 2
        and math.dist((x, z), POND) > POND_RADIUS + 1
        and to_segment((x, z), *WALL) > room
        and all(math.dist((x, z), (a, b)) > room + KINDS[kind][3] * 0.8 for kind, a, b, *_ in things)
    )


def place_things():
    """Returns a tuple (kind, x, z, yaw, scale) for each object of the area."""
    things = [
        ("wall", 0, 14, 0, 1),
        ("arch", 0, 38, 0, 1),
        ("red_cottage", -20, -10, 80, 1),
        ("blue_cottage", -14, -18, 10, 1),
        *(("lamp", x, z, 0, 1) for x, z in LAMPS),
        ("oak", 12.5, 11.5, 0, 1),
        ("cherry", -11, 9, 0, 1.1),
        ("cherry", 15, 6, 70, 1),
        ("maple", -24, 22, 0, 1.5),
        ("oak", -3, 19, 40, 1.2),
        ("rock", 14, -11, 20, 1.2),
        ("rock", 27, 2, 100, 1.5),
        ("bush", 3, 13, 160, 0.9),
        ("fence", -8, -14, 60, 1),
        ("fence", -6.3, -17, 60, 1),
        ("fence", -19, -3.5, 0, 1),
        ("fence", -15.5, -3.5, 0, 1),
    ]
    dice = random.Random(8)
    for kinds, count, nearest, room in (
        (("pine", "pine", "oak"), 110, 40, 2),
        (("oak", "oak", "pine", "maple", "cherry"), 34, 21, 4),
        (("bush", "bush", "rock"), 55, 15, 1.5),
    ):
        wanted = len(things) + count
        while len(things) < wanted:
            x, z = dice.uniform(-58, 58), dice.uniform(-58, 58)
            if nearest < max(abs(x), abs(z)) < nearest + 20 and is_free(x, z, things, room):
                things.append(
                    (
                        dice.choice(kinds),
                        round(x, 1),
                        round(z, 1),
                        dice.randrange(360),
                        round(dice.uniform(0.85, 1.35), 2),
                    )
                )
    # An automatic walk may lead through a gap that is too narrow for the player, and from the hill over low things. So
    # no bushes stand on the hill or close together.
    bushes = [thing for thing in things if thing[0] == "bush"]
    in_the_way = {
        b
        for i, b in enumerate(bushes)
        if math.dist(b[1:3], HILL) < 14 or any(math.dist(a[1:3], b[1:3]) < 3.2 for a in bushes[:i])
    }
    return [thing for thing in things if thing not in in_the_way]


def colliders(boxes):
    return [{"type": "BoxCollider", "center": center, "size": size} for center, size in boxes]


def save_kinds():
    for name, (shape, layer, boxes, _) in KINDS.items():
        pieces = [(SOLID, shape())]
        if name == "lamp":
            pieces.append(
                (Material("glass", SOLID.shader, values={"_Emission": [0.7, 0.7, 0.7, 0]}), props.lamp_glass())
            )
        if name in FADING:
            model, solids = Model().mesh(name, pieces, components=[FADING[name]]), colliders(boxes)
        else:
            model, solids = Model().mesh(name, pieces, layer=layer, components=colliders(boxes)), []
        model.save_template(FOLDER, "OP_" + name, *solids, layer=layer)


def shades(things):
    """Returns the shadows of the objects as (x, z, radius), on the side away from the sun. Lamps have none, since
    battles show the same ground without them."""
    x, z = math.sin(math.radians(SUN[1])), math.cos(math.radians(SUN[1]))
    round_ones = [
        (a, b, KINDS[kind][3] * scale) for kind, a, b, _, scale in things if KINDS[kind][3] and kind != "lamp"
    ]
    return [(a + x * r * 0.45, b + z * r * 0.45, r) for a, b, r in round_ones] + [
        (i / 2 + 0.4, 14.6, 1.1) for i in range(-12, 13)
    ]


def meadow(things):
    dice, tufts = random.Random(9), []
    while len(tufts) < 1100:
        x, z, blossom = (
            dice.gauss(0, 17),
            dice.gauss(0, 17),
            dice.choice((None, None, None, "ffffff", "ff9ec4", "fff07a", "a9b8ff")),
        )
        for _ in range(dice.randint(2, 6)):
            a, b = x + dice.gauss(0, 0.55), z + dice.gauss(0, 0.55)
            if max(abs(a), abs(b)) < WALKABLE and is_free(a, b, things, 0.6):
                tufts.append(props.tuft(dice, terrain.grass_color(a, b), blossom).at(a, height(a, b), b))
    spots = [(dice.uniform(-16, 14), dice.uniform(-30, 36)) for _ in range(1100)]
    return join(tufts + [props.pebble(dice).at(x, height(x, z), z) for x, z in spots if to_road(x, z) < 1.4])


def save_waves():
    """Writes the water's wave texture, and returns the component that moves it."""

    def waves(u, v, a, b):
        return 0.5 + 0.5 * math.sin(math.tau * (a * u + b * v) + 1.5 * math.sin(math.tau * (b * u - a * v)))

    write(f"{FOLDER}/water/waves.png", png(64, lambda u, v: (waves(u, v, 2, 1), waves(u, v, 1, -3), waves(u, v, 4, 1))))
    write_json(f"{FOLDER}/water/normals.mat", {"shader": "Zumbrel/Yondel/Map/OceanNormals"})
    return {
        "type": "OceanController",
        "HeightHeightTexture": {"asset": f"{FOLDER}/water/waves.png"},
        "NormalMakeMaterial": {"asset": f"{FOLDER}/water/normals.mat"},
        "NormalMapScale": 0.35,
    }


def save_lamp_lights():
    """The lamps burn from 18 to 6 o'clock. The first one also lights characters. They have no halos, since a halo
    before the camera wouldn't fade with its lamp."""
    lamps = [
        {
            "name": "Lamplight",
            "position": (x, height(x, z) + 2.5, z),
            "components": [
                {"type": "DisplayTimeTargetController"},
                {"type": "PointLight", "Radius": 9, "Color": "#e09050"},
            ],
        }
        for x, z in LAMPS
    ]
    lamps[0]["components"].append({"type": "CutsceneFakePointLight", "Distance": 9, "Color": [1.6, 1, 0.5, 1]})
    components = [{"type": "PointLightManager"}, {"type": "DisplayTimeController"}]
    write_json(f"{FOLDER}/prefab/lamps_PL.prefab", {"components": components, "children": lamps})


def save_campfire():
    """Writes the effect that burns beside the watchman, and its light, which belongs to the second block. There it
    lights characters instead of the first lamp, since only the last light of this kind counts."""
    folder, name = "Fx/Glimra/10/0390", "EP_10_0390_02_0"
    flames = {"type": "GlimraInstance", "effect": f"{folder}/{name}"}
    Model().mesh("campfire", [(SOLID, props.campfire())]).save_template(folder, name, flames, layer=1)
    light = {
        "name": "Firelight",
        "position": (0, 0.9, 0),
        "components": [
            {"type": "DisplayTimeTargetController"},
            {"type": "CutsceneFakePointLight", "Distance": 8, "Color": [2, 1, 0.35, 1]},
        ],
    }
    components = [{"type": "DisplayTimeController"}]
    write_json(f"{FOLDER}/prefab/OP_firelight.prefab", {"components": components, "children": [light]})


def save_ruins():
    """Writes the ruins of the second block. An invisible railing stops the player on one side of the bridge."""
    railing = {"layer": RAY, "components": colliders([((-0.4, 3.8, 1.45), (7.6, 2, 0.1))])}
    Model().mesh(
        "ruins", [(SOLID, props.ruins())], layer=MAP_HIT_AND_RAY, components=[{"type": "MeshCollider"}]
    ).save_template(FOLDER, "ruins", children=[railing])


def edge():
    """Returns an invisible wall around the walkable ground. The camera can look over it."""
    end = WALKABLE + 0.5
    corners = [(-end, -end), (end, -end), (end, end), (-end, end)]
    places = [mix(a, b, i / 56) for a, b in zip(corners, corners[1:] + corners[:1]) for i in range(56)]
    return skin_over([[(x, height(x, z) + rise, z) for x, z in places] for rise in (-1, 1)])


def save_land(things):
    """Writes the templates of the terrain, which are placed at the origin, and returns their names."""
    grass = Material("ground", SOLID.shader, terrain.ground_picture(shades(things)))
    Model().mesh("edge", [(SOLID, edge())]).save(f"{FOLDER}/model/edge.mesh")
    Model().mesh(
        "ground", [(grass, terrain.ground())], layer=MAP_HIT_AND_RAY, components=[{"type": "MeshCollider"}]
    ).save_template(
        FOLDER, "ground", {"type": "MeshCollider", "mesh": {"asset": f"{FOLDER}/model/edge.mesh"}}, layer=MAP_HIT
    )
    # A tap on the ground beyond the edge leads the player to the edge.
    write_json(f"{FOLDER}/prefab/ends.prefab", {"layer": RAY, "components": colliders(ENDS)})
    Model().mesh("meadow", [(SOLID, meadow(things))]).save_template(FOLDER, "meadow")
    Model().mesh("mountains", [(SOLID, props.mountains())]).save_template(FOLDER, "mountains")
    water = lathe([(POND_RADIUS, 0), (6.3, 0), (5.2, 0), (0, 0)], 24).paint(
        lambda p: mix(rgb("3fa9dc"), rgb("c8f3f0"), max(math.hypot(*p) - 5, 0) / 3)
    )
    pads = join(
        lathe([(r, 0), (0, 0)], 7).at(x, 0.03, z)
        for r, x, z in ((0.5, -3, 2), (0.35, -3.9, 1.2), (0.45, 2, -3), (0.3, 1.1, -3.5), (0.4, 3, 3))
    )
    # The water is drawn after the shadows of wading characters (queue 2501), which lie on the pond's bed.
    pond = [
        (Material("water", "Zumbrel/Yondel/Map/Ocean", alpha=0.72, queue=2502), water),
        (SOLID, pads.paint("5cb85c")),
    ]
    Model().mesh(
        "pond", [(material, shape.at(POND[0], terrain.WATER_LEVEL, POND[1])) for material, shape in pond], layer=WATER
    ).save_template(FOLDER, "pond", save_waves())
    save_lamp_lights()
    save_campfire()
    light = {"type": "Light", "color": "#fff2d6", "intensity": 0.6}
    sun = {"name": "Sun", "rotation": SUN, "components": [light, {"type": "LightController"}]}
    write_json(f"{FOLDER}/prefab/sun.prefab", {"components": [{"type": "MapCamFadeBegin"}], "children": [sun]})
    write(f"{FOLDER}/sky/clouds.png", terrain.cloud_picture())
    write_json(
        f"{FOLDER}/sky/sky.mat",
        {
            "shader": "Sky",
            "repeat": ["_Clouds"],
            "values": {"_Clouds": {"asset": f"{FOLDER}/sky/clouds.png"}, "_CloudCover": 0.95},
        },
    )
    return ["ground", "ends", "meadow", "mountains", "pond", "sun", "lamps_PL"]


def save_yondel_battle_solids(things):
    """Writes high collision boxes at the edge, trunks and lamps, since yondels jump and shoot over low ones."""
    posts = [
        ((x, round(height(x, z) + 1.5 * scale, 2), z), [round(size * scale, 2) for size in (wide, 3, wide)])
        for kind, x, z, _, scale in things
        if kind in FADING
        for _, (wide, *_) in KINDS[kind][2]
    ]
    solids = {"layer": MAP_HIT, "components": colliders(ENDS + posts)}
    write_json(f"{FOLDER}/prefab/yondel_battle_solids.prefab", solids)


def obstacles(things):
    """Returns the collision boxes of all objects at their positions."""
    return [
        box(*size).at(*center).size(scale, scale, scale).turn(0, yaw, 0).at(x, height(x, z), z)
        for kind, x, z, yaw, scale in things
        for center, size in KINDS[kind][2]
    ]


def save_way_points(name, solids):
    # wider than the player's body needs, since walks cut corners
    outlines = [
        [(min(axis) - 1.3, max(axis) + 1.3) for axis in list(zip(*(p.place for p in shape.points)))[::2]]
        for shape in solids
    ]

    def is_open(place):
        return math.dist(place, POND) > POND_RADIUS and not any(
            all(low < at < high for at, (low, high) in zip(place, outline)) for outline in outlines
        )

    points = [(x, z) for z in range(-40, 41, 5) for x in range(-40, 41, 5) if is_open((x, z))]
    links = [
        [
            j
            for j, b in enumerate(points)
            if 0 < math.dist(a, b) < 7.5 and all(is_open(mix(a, b, i / 16)) for i in range(16))
        ]
        for a in points
    ]
    write_lines(
        f"{FOLDER}/{name}.txt",
        [f"<Way.PointCount={len(points)}>"]
        + [
            f"<Way.Point{i}={','.join(map(str, (i, x, round(height(x, z), 2) + 0.0, z, *links[i])))}>"
            for i, (x, z) in enumerate(points)
        ],
    )


def save_navigation(things):
    inside = [thing for thing in things if max(abs(thing[1]), abs(thing[2])) < WALKABLE]
    solids = terrain.ground(WALKABLE, 2) + join(obstacles(inside))
    Model().mesh("collision", [(SOLID, solids)]).save(f"{FOLDER}/model/collision.mesh")
    write_json(f"NavMesh/{MAP_ID}.asset", {"mesh": {"asset": f"{FOLDER}/model/collision.mesh"}, "agentRadius": 1})


def art_lines(things, lit={}):
    return [
        f"{FULL}/prefab/OP_{kind}.prefab,{x},{height(x, z):.2f},{z},0,{yaw},0,{scale},{scale},{scale},,"
        + lit.get(kind, "")
        for kind, x, z, yaw, scale in things
    ]


def grove():
    """Returns tall pines around the walkable ground, for the second block."""
    sides = [((at, -47), (47, at), (-at, 47), (-47, -at)) for at in range(-48, 48, 5)]
    return [("pine", x, z, x * z % 360, 1.5 + x * z % 5 / 10) for side in sides for x, z in side]


def save():
    things = place_things()
    save_kinds()
    lit = {name: ",,0,1,-1,-1" for name in ("ground", "meadow", "lamp")}  # lit by both lamps
    lines = [f"{FULL}/prefab/{name}.prefab,0,0,0,0,0,0,1,1,1,,{lit.get(name, '')}" for name in save_land(things)]
    write_lines(f"{FOLDER}/art.txt", lines + art_lines(things, lit))
    save_ruins()
    x, z = RUINS
    write_lines(
        f"{FOLDER}/grove.txt",
        [
            *art_lines([*grove(), ("firelight", *CAMPFIRE, 0, 1)]),
            f"{FULL}/prefab/ruins.prefab,{x},{height(x, z):.2f},{z},0,0,0,1,1,1,,",
        ],
    )
    write_lines(
        f"{FOLDER}/camera.txt",
        [
            "<ControlType=Field>",
            "<Camera.Depth=8>",
            "<Camera.VerticalAngle=20>",
            "<Camera.VerticalAngleMin=20>",
            "<Camera.VerticalAngleMax=50>",
            "<Camera.VerticalAngleEnigma=20>",
            f"<Light.SkyBoxPath={FULL}/sky/sky.mat>",
            "<Light.AmbientMode=Flat>",
        ],
    )
    save_yondel_battle_solids(things)
    save_way_points("way", obstacles(things))
    save_way_points("grove_way", [*obstacles(things), props.ruins().at(x, 0, z)])
    save_navigation(things)
