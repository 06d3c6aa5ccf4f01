#!/usr/bin/env python3
"""Draws the icons of the menus into content/UI/. Change this script, run it, and commit all three files."""
import math

from sign_sheet import *

person = union(disc(50, 31, 17), cut(disc(50, 88, 35), box(0, 86, 100, 130)))
sword = union(polygon(86, 14, 84, 27, 38, 70, 30, 62, 73, 16), stroke(4, 22, 56, 44, 78), stroke(4.5, 32, 68, 17, 83))
swords = union(sword, mirrored(sword))
house = cut(union(polygon(50, 12, 90, 48, 10, 48), box(22, 44, 78, 86)), box(42, 60, 58, 95))
camera = cut(union(box(10, 28, 90, 82, 9), box(34, 17, 66, 34, 5)), ring(50, 55, 16, 7))
eye = cut(lambda x, y: max(disc(50, 76, 52)(x, y), disc(50, 24, 52)(x, y)), ring(50, 50, 14, 7))
bars = union(*(stroke(6, 20, y, 80, y) for y in (26, 50, 74)))
walker = union(moved(house, dy=-12, scale=0.8), stroke(4, 38, 66, 28, 79, 35, 92, 25, 92), stroke(4, 62, 66, 72, 79, 65, 92, 75, 92))
thumb = union(box(12, 44, 28, 86), box(34, 42, 86, 86, 10), stroke(8, 42, 48, 56, 18))
finger = union(stroke(8.5, 40, 14, 40, 60), stroke(8.5, 57, 46, 57, 60), stroke(8, 73, 50, 73, 62), stroke(8.5, 24, 56, 40, 74), box(32, 50, 81, 92, 14))
chevron = stroke(7, 62, 22, 34, 50, 62, 78)

bag = cut(union(box(15, 32, 85, 88, 13), ring(50, 32, 17, 7)), stroke(2, 10, 56, 90, 56), ring(50, 58, 8, 4))
SIGNS = {
    "hero": (person, WHITE),
    "party": (union(moved(person, -19, 4, 0.72), moved(person, 19, 4, 0.72)), WHITE),
    "guild": (cut(polygon(50, 10, 84, 22, 80, 60, 50, 91, 20, 60, 16, 22), moved(star(5, 40, 17), dy=-3, scale=0.5)), WHITE),
    "colosseum": (swords, WHITE),
    "bag": (bag, WHITE),
    "shop": (cut(union(polygon(20, 16, 80, 16, 91, 42, 9, 42), box(17, 49, 83, 86)), box(26, 58, 46, 95), box(55, 58, 75, 73)), WHITE),
    "trophy": (union(cut(disc(50, 32, 26), box(0, 0, 100, 14)), ring(22, 32, 11, 5), ring(78, 32, 11, 5),
                     stroke(5, 50, 55, 50, 78), box(29, 77, 71, 89)), WHITE),
    "lottery": (star(5, 43, 19), WHITE),
    "others": (union(*(box(x, y, x + 31, y + 31, 7) for x in (15, 54) for y in (15, 54))), WHITE),
    "exit": (union(stroke(4, 48, 16, 18, 16, 18, 84, 48, 84), stroke(5, 40, 50, 72, 50), polygon(66, 31, 90, 50, 66, 69)), WHITE),
    "chat": (cut(union(box(10, 16, 90, 70, 16), polygon(28, 64, 50, 64, 24, 88)), *(disc(x, 43, 5.5) for x in (31, 50, 69))), WHITE),
    "emotion": (cut(disc(50, 50, 40), disc(36, 40, 6), disc(64, 40, 6), cut(disc(50, 54, 22), box(0, 0, 100, 58))), WHITE),
    "camera": (camera, WHITE),
    "follow_off": (eye, WHITE),
    "follow_on": (eye, GOLD),
    "turn_back": (union(cut(ring(50, 53, 30, 11), polygon(50, 53, 0, 46, 20, 0)), polygon(18, 14, 20, 44, 48, 36)), WHITE),
    "moon": (cut(disc(50, 50, 38), disc(69, 36, 31)), WHITE),
    "stop": (box(22, 22, 78, 78, 9), WHITE),
    "gear": (cut(union(disc(50, 50, 30), *(stroke(7.5, 50, 50, 50 + 35 * math.cos(i * math.pi / 4), 50 + 35 * math.sin(i * math.pi / 4))
                                          for i in range(8))), disc(50, 50, 14)), WHITE),
    "mail": (cut(box(9, 22, 91, 78, 7), stroke(3, 8, 25, 50, 58, 92, 25)), WHITE),
    "present": (cut(union(box(12, 32, 88, 49), box(18, 54, 82, 89), ring(37, 22, 9, 6), ring(63, 22, 9, 6)), box(47, 34, 53, 95, 0)), WHITE),
    "news": (union(disc(50, 41, 25), polygon(25, 42, 75, 42, 78, 63, 87, 74, 13, 74, 22, 63), disc(50, 82, 9), disc(50, 14, 5)), WHITE),
    "house": (house, WHITE),
    "yondel": (walker, WHITE),
    "leaf": (cut(lambda x, y: max(disc(30, 30, 56)(x, y), disc(70, 70, 56)(x, y)), stroke(2, 10, 90, 62, 38)), GREEN),
    "gem": (cut(polygon(28, 18, 72, 18, 90, 41, 50, 88, 10, 41), stroke(1.6, 0, 41, 100, 41)), (186, 142, 246)),
    "mana": (union(disc(50, 62, 28), polygon(50, 9, 73, 48, 27, 48)), BLUE),
    "clock": (cut(disc(50, 50, 40), stroke(4, 50, 25, 50, 52, 68, 62)), GOLD),
    "fish": (cut(union(moved(lambda x, y: max(disc(50, 72, 44)(x, y), disc(50, 28, 44)(x, y)), -8), polygon(68, 50, 92, 30, 92, 70)),
                 disc(22, 46, 4)), BLUE),
    "monster": (cut(union(disc(50, 55, 33), polygon(20, 42, 14, 10, 42, 26), polygon(80, 42, 86, 10, 58, 26)), disc(37, 52, 7), disc(63, 52, 7)), WHITE),
    "fighting": (sword, GREEN),
    "in_combat": (swords, RED),
    "watching": (eye, BLUE),
    "help": (cut(disc(50, 50, 42), cut(ring(50, 39, 13, 8), box(20, 39, 50, 60, 0)), stroke(4, 50, 52, 50, 58), disc(50, 73, 5)), GOLD),
    "feed_btn01": (chevron, WHITE),
    "feed_btn03": (mirrored(chevron), WHITE),
    "Review_GoodBtn": (thumb, WHITE),
    "Review_GoodBtnPushed": (thumb, GOLD),
    "icon_iteminventory": (bag, WHITE),
    "icon_equipinventory": (sword, WHITE),
    "finger": (cut(finger, stroke(1.5, 48.5, 56, 48.5, 68), stroke(1.5, 65, 58, 65, 68)), WHITE),
}


def medallion(sign, ground, crest=None):
    """The button of the game menu, in the lower part of a tall picture. An emblem can stand above it."""
    layers = outlined(moved(crest, dy=-20, scale=0.56), GOLD) if crest else []
    return layers + [(disc(50, 104, 50), NIGHT, 0.45), (disc(50, 102, 47), GOLD, 1), (disc(50, 102, 42.5), ground, 1),
                     (cut(disc(50, 102, 39), disc(50, 135, 52)), WHITE, 0.14), (moved(sign, dy=52, scale=0.56), WHITE, 1)]


BUTTONS = {"menu_home": medallion(house, AMBER)}
for name, sign, crest in (("plain", bars, None), ("facility", bars, walker), ("exterior", walker, None)):
    BUTTONS["menu_" + name] = medallion(sign, NAVY, crest)
    BUTTONS["menu_" + name + "_touched"] = medallion(sign, (70, 101, 159), crest)

if __name__ == "__main__":
    sheet = Sheet(1024)
    for i, (name, layers) in enumerate(BUTTONS.items()):
        sheet.draw(name, layers, 2 + i * 144, 2, 140, 220)
    for i, (name, sign) in enumerate(SIGNS.items()):
        sheet.draw(name, outlined(*sign), 2 + i % 10 * 100, 228 + i // 10 * 100, 96, 96)
    # The backgrounds of the result of a replay's winner and loser.
    for i, (name, color) in enumerate({"replay_win_bg": AMBER, "replay_lose_bg": (70, 101, 159)}.items()):
        sheet.draw(name, [(box(0, 0, 100, 10, 2), color, 0.6)], 2 + i * 304, 728, 300, 30)
    sheet.save("UI/Signs")
