#!/usr/bin/env python3
"""Draws the icons for characters into content/UI/: elements, roles, species, movement and resistances, and the marks
above heads and beside heroes. Change this script, run it, and commit what it writes."""
from menu_signs import SIGNS, person, sword, swords
from sign_sheet import *

EARTH, WIND, DARK, PINK, GREY = (176, 122, 69), (84, 186, 140), (124, 92, 184), (232, 120, 170), (120, 132, 152)

drop = union(disc(50, 61, 24), polygon(50, 10, 71, 50, 29, 50))
flame = cut(union(disc(50, 62, 26), polygon(56, 8, 74, 54, 26, 56, 34, 30, 44, 40)), disc(50, 72, 11))
mountains = union(polygon(8, 78, 38, 26, 68, 78), polygon(46, 78, 68, 42, 92, 78))
gusts = union(stroke(5, 14, 34, 66, 34, 76, 24), stroke(5, 22, 52, 86, 52), stroke(5, 14, 70, 60, 70, 70, 80))
sun = union(disc(50, 50, 17), *(stroke(4, 50 + 27 * math.cos(a), 50 + 27 * math.sin(a), 50 + 38 * math.cos(a), 50 + 38 * math.sin(a))
                               for a in (i * math.pi / 4 for i in range(8))))
moon = cut(disc(48, 50, 33), disc(64, 42, 27))
spark = star(4, 40, 12)
shield = polygon(50, 12, 84, 24, 80, 60, 50, 90, 20, 60, 16, 24)
bow = union(cut(ring(36, 50, 36, 9), box(-10, 0, 34, 100)), stroke(2, 34, 14, 34, 86), stroke(4, 20, 50, 84, 50), polygon(80, 40, 96, 50, 80, 60))
wand = union(stroke(5, 18, 84, 56, 46), moved(star(5, 40, 17), 18, -18, 0.75))
cross = union(box(40, 14, 60, 86), box(14, 40, 86, 60))
arrow_up = polygon(50, 10, 86, 48, 64, 48, 64, 88, 36, 88, 36, 48, 14, 48)
arrow_down = lambda x, y: arrow_up(x, 100 - y)
mask = cut(box(12, 26, 88, 72, 22), disc(34, 48, 9), disc(66, 48, 9))
claws = union(*(stroke(5, x, 18, x - 14, 82) for x in (36, 58, 80)))
hammer = union(box(18, 18, 82, 48, 6), stroke(6, 50, 50, 50, 88))
spear = union(stroke(5, 18, 84, 58, 42), polygon(90, 10, 74, 56, 46, 28))
tusks = union(polygon(14, 30, 34, 24, 44, 82), polygon(86, 30, 66, 24, 56, 82))
scales = union(*(moved(disc(50, 50, 26), dx, dy, 0.6) for dx, dy in ((-22, -12), (22, -12), (0, 20))))
cloud = union(disc(32, 56, 18), disc(54, 44, 23), disc(72, 58, 16), box(28, 54, 74, 74, 8))
paw = union(disc(50, 66, 20), *(disc(x, y, 9) for x, y in ((22, 46), (40, 28), (62, 28), (80, 46))))
floor = stroke(5, 14, 82, 86, 82)
waves = stroke(5, 10, 78, 26, 70, 42, 78, 58, 70, 74, 78, 90, 70)
step = polygon(36, 20, 58, 20, 58, 50, 82, 56, 82, 68, 36, 68)
wing = union(polygon(10, 62, 50, 22, 90, 18, 60, 44), polygon(24, 72, 56, 46, 82, 46, 52, 68))

KINDS = {
    "none": (ring(50, 50, 26, 9), GREY), "earth": (mountains, EARTH), "water": (drop, (70, 140, 235)), "fire": (flame, (226, 82, 66)),
    "wind": (gusts, WIND), "light": (sun, (226, 170, 50)), "dark": (moon, DARK), "origin": (spark, PINK),
    "melee": (sword, RED), "m_melee": (swords, DARK), "bow": (bow, WIND), "mage": (wand, DARK), "tank": (shield, (70, 140, 235)),
    "heal": (cross, WIND), "buff": (arrow_up, AMBER), "jammer": (arrow_down, GREY), "trick": (mask, PINK),
    "races_icon01": (person, (70, 140, 235)), "races_icon02": (spark, WIND), "races_icon05": (hammer, AMBER), "races_icon04": (tusks, RED),
    "races_icon06": (scales, WIND), "races_icon03": (cloud, GREY), "races_icon07": (paw, EARTH),
    "ground": (union(step, floor), EARTH), "ground_2": (union(step, waves), (70, 140, 235)), "fly": (wing, GREY),
}
for name, shape in (("slash", claws), ("blow", hammer), ("stab", spear), ("magic", wand)):
    KINDS[name + "_resist"], KINDS[name + "_weak"] = (shape, (52, 110, 190)), (shape, (190, 62, 54))

body, shackle = box(20, 46, 80, 92, 8), union(cut(ring(50, 30, 19, 10), box(0, 30, 100, 100, 0)), box(26, 30, 36, 48, 0), box(64, 30, 74, 48, 0))
cap = union(cut(disc(46, 60, 32), box(0, 60, 100, 100, 0)), box(12, 58, 94, 70, 5))
glasses = union(ring(26, 52, 19, 9), ring(74, 52, 19, 9), stroke(4, 43, 47, 57, 47))
crossed = lambda shape: union(cut(shape, stroke(9, 14, 14, 86, 86)), stroke(4, 14, 14, 86, 86))
call = union(stroke(8, 50, 18, 50, 56), disc(50, 80, 9))
dots = union(*(disc(x, 50, 9) for x in (20, 50, 80)))
tick = stroke(8, 18, 54, 42, 76, 82, 26)
monster = SIGNS["monster"][0]

MARKS = {
    "icon_lock1": (union(body, shackle), AMBER), "icon_lock2": (moved(union(body, moved(shackle, 38)), -16, scale=0.8), GREY),
    "icon_cap_invisible1": (crossed(cap), GREY), "icon_cap_invisible2": (cap, (70, 140, 235)),
    "icon_common_accessory1": (crossed(glasses), GREY), "icon_common_accessory2": (glasses, (70, 140, 235)),
    "monster_safe": (monster, GREY), "monster_unsafe": (monster, (206, 62, 54)), "npc_icon01": (person, WIND),
    "quest_btn01": (call, AMBER), "quest_btn02": (dots, GREY), "quest_btn03": (tick, WIND), "quest_colosseum": (swords, (206, 62, 54)),
    "water_env_1": (drop, (70, 140, 235)),
}


def draw(name, signs, side, size):
    sheet, cell = Sheet(side), size + 4
    for i, (sign, (shape, color)) in enumerate(signs.items()):
        sheet.draw(sign, [(box(4, 4, 96, 96, 24), NIGHT, 1), (box(9, 9, 91, 91, 20), color, 1), (moved(shape, scale=0.72), WHITE, 1)],
                   2 + i % (side // cell) * cell, 2 + i // (side // cell) * cell, size, size)
    sheet.save("UI/" + name)


if __name__ == "__main__":
    draw("KindSigns", KINDS, 512, 80)
    draw("MarkSigns", MARKS, 256, 60)
