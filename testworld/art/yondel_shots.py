"""The shots and explosions of yondel battles, and the marks of their areas."""
from files import Model, write_json
from fishing import save_effect
from rigs import BODY
from shapes import ball, lathe, tube

STAR = {"look": "Star", "spin": 120}


def save_shot(number, *emitters, length=1, shape=None):
    digits = f"{number:09}"
    group, name = f"{digits[:2]}/{digits[2:6]}", f"EP_{digits[:2]}_{digits[2:6]}_{digits[6:8]}_{digits[8]}"
    save_effect("Glimra", group, name, {"length": length, "emitters": list(emitters)}, shape)


def trail(rate, life, size, color, end, **more):
    return {"rate": rate, "life": [life * 0.7, life], "size": [size, size * 0.2], "color": color, "endColor": end,
            "fade": [0, 0.7], "staysBehind": True, **more}


def burst(count, speed, size, color, end, life=0.5, **more):
    return {"burst": count, "life": [life * 0.5, life], "outward": [speed * 0.5, speed], "size": [size, size * 0.2],
            "color": color, "endColor": end, "fade": [0, 0.6], "drag": 2, **more}


def save_shots():
    acorn = ball(0.17, 0.17, 0.24).paint("a5612f") + ball(0.19, 0.19, 0.1).at(0, 0, -0.14).paint("6b4a2b")
    pumpkin = ball(0.55, 0.45, 0.55).paint("e8892b") + tube([(0, 0.4, 0), (0, 0.65, 0.05)], [0.08, 0.05], 6).paint("5d8f4a")
    needle = tube([(0, 0, -0.7), (0, 0, 0.6), (0, 0, 0.9)], [0.05, 0.05, 0.01], 6).paint("dfe8f2")
    save_shot(34913011, trail(70, 0.25, 0.4, "#ffd070c0", "#e0702080", glow=0.6), shape=acorn)
    save_shot(34913012, trail(30, 0.7, 0.9, "#ffe0b090", "#a0806060", glow=0), shape=pumpkin)
    save_shot(34913013, trail(160, 0.3, 0.3, "#e0f4ff", "#60b0ff80"), shape=needle)
    spark = burst(12, 8, 0.5, "#ffffff", "#ffb040", 0.35, **STAR)
    flare = {"burst": 1, "life": [0.2, 0.2], "size": [0.8, 2], "color": "#fff4d0", "endColor": "#ffa040", "fade": [0, 0.8]}
    dust = burst(9, 3, 1.4, "#d8c8a8b0", "#b0a08060", 0.8, glow=0, velocity=[0, 1.5, 0])
    save_shot(34913014, flare, spark, length=0.3)
    save_shot(34913015, dust, length=0.3)
    ring = {"burst": 1, "life": [0.45, 0.45], "look": "Ring", "facing": "Ground", "offset": [0, 0.3, 0], "size": [2, 12],
            "color": "#ffe0a0", "endColor": "#ff8030", "fade": [0, 0.7]}
    blast = {**flare, "life": [0.35, 0.35], "size": [3, 7]}
    save_shot(34913016, blast, ring, burst(24, 12, 0.9, "#ffe9a0", "#ff6020", 0.7, gravity=[0, -9, 0], **STAR), dust, length=0.4)
    # A monster's shot.
    orb = {"rate": 8, "life": [0.4, 0.4], "size": [1.2, 1], "color": "#d890ff", "endColor": "#8040e0", "fade": [0.3, 0.3]}
    save_shot(34913017, orb, trail(50, 0.5, 0.6, "#e0b0ff", "#6030c0"))
    save_shot(33501067, flare, burst(14, 7, 0.5, "#ffffff", "#80e060", 0.5, gravity=[0, -6, 0], **STAR), length=0.3)
    save_shot(33002025, orb | {"color": "#ffd070", "endColor": "#ff6020"}, trail(90, 0.6, 0.9, "#ffb060", "#803010"))


def save_areas():
    """Writes the rings around areas, which fit a radius of 15, and the symbols that stand in areas."""
    rings = {60002213: ("#e8e8ffa0", 80101062), 60002211: ("#3090ffd0", 80101032), 60002212: ("#ff4040d0", 80101042)}
    for number, (color, symbol) in rings.items():
        edge = {"look": "Ring", "facing": "Ground", "offset": [0, 0.2, 0], "endColor": color, "color": color}
        save_shot(number,
            {**edge, "rate": 1.5, "life": [1.6, 1.6], "size": [30, 30], "fade": [0.4, 0.4], "glow": 0.4},
            {**edge, "rate": 0.5, "life": [2, 2], "size": [6, 30], "fade": [0.3, 0.5], "glow": 0.6},
            {**STAR, "rate": 24, "life": [0.8, 1.4], "shape": "Circle", "radius": 14.8, "velocity": [0, 1.6, 0],
             "size": [0.8, 0.2], "color": "#ffffff", "endColor": color, "glow": 0.7})
        save_shot(symbol,
            {"rate": 2, "life": [0.9, 0.9], "size": [1.8, 2.2], "offset": [0, 5, 0], "color": color[:7] + "70", "endColor": color[:7] + "70",
             "fade": [0.4, 0.4]},
            {**STAR, "rate": 10, "life": [0.8, 1.5], "shape": "Ball", "radius": 0.8, "offset": [0, 4.6, 0], "velocity": [0, 1, 0],
             "size": [0.6, 0.1], "color": "#ffffff", "endColor": color})
    stone = lathe([(0, 0), (0.9, 0), (0.9, 0.25), (0.4, 0.45), (0.22, 3.4), (0.4, 3.7), (0, 3.7)], 8).shade(0, "8794a3", 3.7, "d8dee8")
    gem = lathe([(0, 4.2), (0.55, 5), (0, 5.9)], 6).paint("f4fbff")
    path = "UI/Parts_YondelBattle/Prefab/YondelBattle_Area_Symbol"
    Model().mesh("symbol", [(BODY, stone + gem)]).save(f"{path}.glb")
    write_json(f"{path}.prefab", {"use": f"{path}.glb"})


def save():
    save_shots()
    save_areas()
