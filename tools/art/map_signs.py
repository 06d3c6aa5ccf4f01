#!/usr/bin/env python3
"""Draws the markers of the maps into content/UI/. Change this script, run it, and commit all three files."""
from sign_sheet import *

GREY, PINK, VIOLET, MIST = (150, 158, 176), (242, 127, 165), (200, 140, 255), (214, 222, 236)

dot = disc(50, 50, 30)
diamond = polygon(50, 10, 86, 50, 50, 90, 14, 50)
post = union(polygon(50, 6, 74, 34, 50, 62, 26, 34), stroke(5, 50, 62, 50, 84), stroke(5, 32, 88, 68, 88))
pin = union(disc(50, 36, 26), polygon(29, 50, 71, 50, 50, 92))
exclaim = union(stroke(7, 50, 28, 50, 53), disc(50, 72, 7.5))
dots = union(*(disc(x, 50, 7.5) for x in (29, 50, 71)))
check = stroke(7, 30, 52, 44, 66, 70, 34)
blade = union(stroke(5, 24, 76, 78, 22), stroke(4, 20, 62, 38, 80))
blades = union(blade, mirrored(blade))
leaf = lambda x, y: max(disc(34, 34, 46)(x, y), disc(66, 66, 46)(x, y))
skull = cut(union(disc(50, 44, 26), box(36, 58, 64, 80)), disc(39, 46, 7), disc(61, 46, 7))
bar = box(3, 14, 97, 86, 8)
turning = union(cut(ring(50, 50, 36, 9), box(52, -10, 110, 40)), polygon(46, 2, 70, 15, 46, 28))
# The seven segments of a digit: clockwise from the top, then the middle one. DIGITS lists the segments of 0 to 9.
SEGMENTS = ((0, 0, 1, 0), (1, 0, 1, 1), (1, 1, 1, 2), (0, 2, 1, 2), (0, 1, 0, 2), (0, 0, 0, 1), (0, 1, 1, 1))
DIGITS = ("012345", "12", "01643", "01623", "5612", "05623", "056234", "012", "0123456", "012356")


def number(value):
    digits = str(value)
    return union(*(stroke(4, left + a * 17, 30 + b * 20, left + c * 17, 30 + d * 20)
                   for place, digit in enumerate(digits) for left in [56 - 14.5 * len(digits) + place * 29]
                   for a, b, c, d in (SEGMENTS[int(i)] for i in DIGITS[int(digit)])))


def plain(shape, color):
    return [(lambda x, y: shape(x, y) - 6, NIGHT, 0.9), (shape, color, 1)]


def badge(sign, ground, color=WHITE):
    return plain(disc(50, 50, 42), ground) + [(sign, color, 1)]


def pilot(color, sign):
    return [(turning, color, 1), (moved(sign, scale=0.55), color, 1)]


SIGNS = {
    "player": plain(polygon(50, 10, 80, 84, 50, 68, 20, 84), WHITE),
    "view": [(lambda x, y, reach=reach: max(disc(50, 50, reach)(x, y), (abs(x - 50) * 1.3 + y - 50) * 0.6), WHITE, 0.13)
             for reach in (49, 42, 35, 28, 21)],
    "north": badge(stroke(5, 35, 70, 35, 30, 65, 70, 65, 30), NAVY, GOLD),
    "enemy": plain(dot, RED),
    "npc": plain(dot, GREEN),
    "other_player": plain(dot, BLUE),
    "party_member": plain(dot, PINK),
    "party_recruit": badge(union(stroke(6, 30, 50, 70, 50), stroke(6, 50, 30, 50, 70)), PINK),
    "auto_move": plain(pin, WHITE),
    "npc_ques1": badge(exclaim, GOLD, NIGHT),
    "npc_ques2": badge(dots, GREY),
    "npc_ques3": badge(check, GREEN, NIGHT),
    "npc_colosseum": badge(moved(blades, scale=0.7), AMBER),
    "post_active": plain(post, BLUE),
    "post_sleep": plain(post, GREY),
    "material": plain(leaf, GREEN),
    "raid": badge(skull, VIOLET),
    "boss": badge(skull, RED),
    "medium_boss": badge(skull, AMBER),
    "order_target": badge(union(ring(50, 50, 22, 8), disc(50, 50, 8)), RED),
    "active_quest": plain(pin, GOLD),
    "active_mission": plain(pin, BLUE),
    "active_daily": plain(pin, GREEN),
    "start_point": plain(diamond, BLUE),
    "effect": plain(diamond, VIOLET),
    "battle": plain(blades, WHITE),
    "portal_on": [(bar, BLUE, 1)],
    "portal_off": [(bar, GREY, 1)],
    "wall": [(bar, RED, 1)],
    "solid_wall": [(bar, NAVY, 1)],
    "search_circle": [(disc(50, 50, 48), GOLD, 0.25), (ring(50, 50, 47, 2.5), GOLD, 1)],
    "fog": [(box(inset, inset, 100 - inset, 100 - inset, 4), (92, 108, 140), 0.27) for inset in range(1, 8)],
    "fav_star": plain(star(5, 42, 19), GOLD),
    "notfav_star": [(lambda x, y: abs(star(5, 42, 19)(x, y)) - 3, MIST, 1)],
    "warp": [(post, WHITE, 1)],
    "autopilot_off": pilot(WHITE, polygon(34, 22, 82, 50, 34, 78)),
    "autopilot_battle": pilot(GOLD, blades),
    "autopilot_material": pilot(GOLD, leaf),
    "autopilot_both": pilot(GOLD, star(5, 44, 20)),
    **{f"gvg_enemy{value:02}": badge(number(value), RED) for value in range(1, 21)},
}

if __name__ == "__main__":
    sheet = Sheet(1024)
    for i, (name, layers) in enumerate(SIGNS.items()):
        sheet.draw(name, layers, 2 + i % 10 * 100, 2 + i // 10 * 100, 96, 96)
    sheet.save("UI/MapSigns")
