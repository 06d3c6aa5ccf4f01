"""The maps of the small world with their markers, the warp post, and the pictures of its two events."""
import math

import area
import terrain
from files import Model, png, write, write_json
from shapes import ease, lathe, mix, mul, rgb
from terrain import POND, POND_RADIUS, WALKABLE, noise

WIDTH, HEIGHT = 1080, 640  # of the travel maps, without zoom
SEA, SHALLOWS, SAND = map(rgb, ("3d7fb0", "6fb9d6", "e6d6a2"))
CROWNS = {"oak": "3f8a47", "pine": "2f6e48", "cherry": "e99ab8", "maple": "df8c3a", "bush": "559c48", "rock": "9a9fa8"}
ROOFS = {"red_cottage": "c9573f", "blue_cottage": "4a7db8"}


def plan(centre, tint):
    """Draws the meadow from above, 140 metres wide."""
    near = {}
    for kind, x, z, _, scale in area.place_things():
        color, radius = CROWNS.get(kind) or ROOFS.get(kind), area.KINDS[kind][3] * scale * 0.8
        for cell in {((x + i) // 8, (z + j) // 8) for i in (-4, 0, 4) for j in (-4, 0, 4)} if color else ():
            near.setdefault(cell, []).append((x, z, radius, kind in ROOFS, rgb(color)))

    def color_at(u, v):
        x, z = centre + (u - 0.5) * 140, centre + (v - 0.5) * 140
        slope = terrain.height(x + 0.5, z - 0.5) - terrain.height(x - 0.5, z + 0.5)
        color = mul(mix(rgb("8fc466"), tint, 0.3), 1 + min(max(slope * 0.2, -0.2), 0.15))
        color = mix(color, terrain.EARTH, ease(1.6, 1.3, terrain.to_road(x, z)))
        to_pond = math.dist((x, z), POND) - POND_RADIUS
        color = mix(mix(color, SAND, ease(0.9, 0.6, to_pond)), SHALLOWS, ease(-1.2, -1.5, to_pond))
        color = mix(color, rgb("7c8088"), ease(0.8, 0.5, terrain.to_segment((x, z), *area.WALL)))
        for a, b, radius, is_square, crown in near.get((x // 8, z // 8), ()):
            away = max(abs(x - a), abs(z - b)) + 0.6 if is_square else math.dist((x, z), (a, b))
            color = mix(color, mul(crown, 1 + (z - b) * 0.04), ease(radius + 0.15, radius - 0.15, away))
        beyond = max(abs(x), abs(z)) - WALKABLE
        to_edge = min(u, 1 - u, v, 1 - v) * 140  # the land ends before the picture does
        return mix(color, SEA, max(0.35 * ease(0.6, 1, beyond) + 0.65 * ease(2, 22, beyond), ease(6, 0.5, to_edge)))

    return png(560, color_at)


def land(isles, low, high, seed):
    """Draws islands, which are given as (x, y, radius) in the map's units."""

    def color_at(u, v):
        x, y = (u - 0.5) * WIDTH, (v - 0.5) * HEIGHT
        rough = sum(noise(x / size + seed, y / size + seed) * size for size in (90, 34, 13)) * 0.8 - 55
        inland = max(radius - math.dist((x, y), (a, b)) for a, b, radius in isles) + rough
        hills = noise(x / 60 + seed * 2, y / 60) * 0.7 + noise(x / 22, y / 22 + seed) * 0.3
        ground = mix(rgb(low), rgb(high), 0.5 * ease(0.5, 0.52, hills) + 0.5 * ease(0.64, 0.66, hills))
        shore = mix(mix(SEA, SHALLOWS, ease(-40, 0, inland)), SAND, ease(-1, 1, inland))
        return mix(shore, ground, ease(9, 12, inland))

    return png(WIDTH * 2 // 3, color_at, HEIGHT * 2 // 3)


def label(name, y, size, text="", color="#ffffff"):
    values = {"width": 260, "height": size + 12, "fontSize": size, "effect": "Outline", "effectDistance": [2, 2]}
    return {"id": name, "position": [0, y, 0], "components": [{"type": "UILabel", "text": text, "color": color, **values}]}


def plate(width, height, fill, **more):
    return {"type": "UIPlate", "width": width, "height": height, "fill": fill, "radius": 26, **more}


def button(target=None, call=None):
    calls = [{"target": "#" + target, "call": call}] if call else []
    return [{"type": "BoxCollider"}, {"type": "UIDragForwarder"}, {"type": "UIButton", "onClick": calls}]


def marker(name, x, y, fill, call, component, *labels):
    """Returns a marker of the map. A tap on its name counts as well."""
    reach = {"type": "UIWidget", "width": 130, "height": 120, "fitsCollider": True}
    dot = {"id": name + ".dot", "components": [plate(44, 44, fill, rim="#ffffff", raised=True)]}
    touch = button(name, call)
    touch[-1]["target"] = f"#{name}.dot"
    return {"id": name, "position": [x, y, 0], "components": [reach, *touch, *component], "children": [dot, *labels]}


def warp_point(code, x, y, kind="UIWarpPoint", *labels, **fields):
    name = f"point{code}"
    component = {"type": kind, "warpPointCode": code, "nameLabel": f"#{name}.name", **fields}
    return marker(name, x, y, "#277ba8", "OnClick", [component], label(name + ".name", -42, 24), *labels)


def region(code, x, y):
    name = f"region{code}"
    component = {"type": "UIWorldMapRegion", "code": code, "label": f"#{name}.name"}
    return marker(name, x, y, "#c4761a", "OnClickPoint", [component], label(name + ".name", -44, 28))


def save_map(path, picture, component, markers):
    write(path + ".png", picture)
    texture = {"type": "UITexture", "texture": {"asset": path + ".png"}, "width": WIDTH, "height": HEIGHT}
    write_json(
        path + ".prefab",
        {
            "name": path.split("/")[-1],
            "components": [{"type": "UIWidget"}, {"rootWidget": "#root", "mapTexture": "#picture", **component}],
            "children": [{"id": "picture", "components": [texture], "children": markers}],
        },
    )


def save_travel_maps():
    folder = "UI/Parts_Field/Prefab/"
    save_map(
        folder + "UIAreaMap/UIAreaMap_1",
        land([(-120, -30, 250), (150, 60, 220)], "8fc466", "4f9450", 11),
        {"type": "UIAreaMap", "regionCode": 1},
        [warp_point(1, -170, -20), warp_point(2, -20, 130), warp_point(4302, 70, -40)],
    )
    save_map(
        folder + "UIAreaMap/UIAreaMap_43",
        land([(120, 0, 260), (-170, -90, 130)], "dcb562", "c07f3c", 23),
        {"type": "UIAreaMap", "regionCode": 43},
        [warp_point(4301, 60, 40), warp_point(4303, -170, -70)],
    )
    limit = label("limit", -74, 20, color="#ffd479")
    save_map(
        folder + "UIEventMap/UIEventMap_43",
        land([(0, 0, 240)], "c98a6a", "96588a", 31),
        {"type": "UIEventMap"},
        [warp_point(4303, 0, 20, "UIEventMapWarpPoint", limit, limitLabel="#limit", button="#point4303")],
    )
    fair = marker("fair", 290, -180, "#96588a", None, [], label("fair.name", -44, 28, "Lantern Fair"))
    buttons = [{"eventCode": 43, "eventMapButtonRoot": "#fair", "eventMapButton": "#fair"}]
    save_map(
        folder + "UIWorldMap",
        land([(-220, 40, 190), (-60, -20, 110), (140, 90, 150), (290, -180, 80)], "a9c46a", "6a9450", 40),
        {"type": "UIWorldMap", "YondelIconScale": 1.2, "eventMapButtonList": buttons},
        [region(1, -90, 0), region(43, 150, 90), fair],
    )
    write(folder + "UIEliteDungeonMap.png", land([(-190, 40, 230), (190, -30, 210)], "8a7aa8", "54457a", 52))
    walls = {"position": [0, 40, 0], "components": [plate(36, 28, "#f5ecd2", radius=4, rim="#5a3f2a")]}
    roof = {"position": [0, 60, 0], "components": [plate(48, 20, "#d9644c", radius=10, rim="#5a3f2a")]}
    write_json("UI/Minimap/Prefab/YondelIcon_00101.prefab", {"name": "YondelIcon", "children": [walls, roof]})


def save_events():
    def banner(width, height, fill, text):
        title = label("title", 0, 44, text)
        title["components"][0]["width"] = width - 40
        return {"components": [plate(width, height, fill, radius=14, raised=True)], "children": [title]}

    write_json("UI/Banner/Prefab/EventMapBanner_04303.prefab", banner(760, 160, "#96588a", "Lantern Fair"))
    write_json("UI/Banner/Prefab/GpsBanner_00001.prefab", banner(560, 130, "#37965f", "Out and about"))

    write("UI/Parts_Gps/Prefab/GpsMap_00001.png", land([(-80, 40, 480)], "cfd8b8", "9fc48a", 50))
    picture = {"type": "UITexture", "texture": {"asset": "UI/Parts_Gps/Prefab/GpsMap_00001.png"}, "pivot": "TopLeft"}
    write_json("UI/Parts_Gps/Prefab/GpsMap_00001.prefab", {"components": [{**picture, "width": 840, "height": 520}]})

    def choice(x, call, text, fill):
        face = plate(280, 88, fill, radius=16, raised=True, fitsCollider=True)
        parts = [face, *button("root", call)]
        return {"id": call, "position": [x, -200, 0], "components": parts, "children": [label(call + ".text", 0, 32, text)]}

    story = label("story", -30, 32, "A present waits at each place that the hints tell of.")
    story["components"][0].update(width=900, height=110)
    choices = (
        choice(-310, "OnClickURL", "Read more", "#46659f"),
        choice(0, "OnClickHint", "Hints", "#46659f"),
        choice(310, "OnClickGPS", "I am there", "#c4761a"),
    )
    head = {"position": [0, 150, 0], **banner(900, 200, "#37965f", "Out and about")}
    write_json(
        "UI/Parts_Gps/Prefab/GpsDetailInfo_00001.prefab",
        {"components": [{"type": "UIGpsDetailInfo"}], "children": [head, story, *choices]},
    )


def save():
    write("UI/Minimap/Texture/2000101.png", plan(20, rgb("8fc466")))
    write("UI/Minimap/Texture/2000102.png", plan(0, rgb("7fa8b0")))
    save_travel_maps()
    save_events()
    stone = lathe([(0.55, -0.2), (0.45, 0.25), (0.2, 0.4), (0.15, 1.5), (0.3, 1.65), (0, 1.65)], 6).paint("8d93a3")
    crystal = lathe([(0, 1.7), (0.3, 2.1), (0, 2.65)], 4).paint("78c8ff")
    Model().mesh("post", [(area.SOLID, (stone + crystal).faceted())]).save_template("Chara/400/0043", "CP_400_0043_00")
