#!/usr/bin/env python3
"""Draws the icons of the lobby for yondel battles into content/UI/. Change this script, run it, and commit all
three files."""
from menu_signs import swords
from sign_sheet import *

VIOLET = (190, 130, 240)

shield = polygon(50, 6, 88, 18, 84, 58, 50, 94, 16, 58, 12, 18)
lock = union(cut(box(20, 44, 80, 90, 8), disc(50, 64, 8)), cut(ring(50, 42, 20, 9), box(10, 44, 90, 100, 0)))
globe = union(ring(50, 50, 38, 7), stroke(3, 12, 50, 88, 50), stroke(3, 50, 12, 50, 88),
              cut(ring(50, 50, 22, 6), box(31, 0, 69, 100, 0)))
beast = cut(union(disc(50, 56, 30), polygon(22, 46, 14, 8, 44, 30), polygon(78, 46, 86, 8, 56, 30)),
            disc(38, 52, 6), disc(62, 52, 6), stroke(3, 38, 72, 62, 72))
wheel = cut(union(disc(50, 50, 34), box(44, 8, 56, 92, 2), box(8, 44, 92, 56, 2)), disc(50, 50, 13))
near, middle, far = (union(*(stroke(5, 18, y, 18 + reach, y) for y in (30, 50, 70)),
                           polygon(18 + reach, 14, 18 + reach + 24, 50, 18 + reach, 86)) for reach in (12, 30, 48))
plate = box(4, 4, 96, 96, 20)


def picture(sign, color):
    return [(box(2, 2, 98, 98, 8), color, 1)] + outlined(moved(sign, 0, 0, 0.72), WHITE)


SIGNS = {
    "qvx_pvp_img": picture(swords, (150, 56, 64)), "qvx_pve_img": picture(beast, (46, 110, 74)),
    "qvx_room_public": outlined(globe, GREEN), "qvx_room_private": outlined(lock, AMBER),
    "domination_none": outlined(cut(shield, moved(shield, scale=0.7)), WHITE),
    "domination_blue": outlined(shield, BLUE), "domination_red": outlined(shield, RED),
    "tank": outlined(wheel, WHITE),
    "role_ShortRange": outlined(near, RED), "role_MediumRange": outlined(middle, GOLD), "role_LoneRange": outlined(far, BLUE),
}
for name, color in {"green": (58, 130, 84), "blue": (54, 96, 160), "red": (160, 62, 62), "gold": (186, 134, 42)}.items():
    SIGNS["qvx_badge_" + name] = outlined(plate, color)

sheet = Sheet(512)
for i, (name, layers) in enumerate(SIGNS.items()):
    sheet.draw(name, layers, 2 + i % 5 * 100, 2 + i // 5 * 100, 96, 96)
for i, color in enumerate([(46, 125, 70), (43, 95, 158), (168, 67, 47), VIOLET]):
    sheet.draw(f"qvx_difficulty_{i}", [(box(2, 2, 98, 32, 12), color, 0.9)], 2 + i * 126, 402, 124, 42)
sheet.save("UI/LobbySigns")
