#!/usr/bin/env python3
"""Draws the banners of the war and the arena's icons for the strength of opponents into content/UI/. Change this
script, run it, and commit what it writes."""
from menu_signs import house, sword, swords
from sign_sheet import *

cloth = polygon(18, 6, 82, 6, 82, 92, 50, 76, 18, 92)
gem = polygon(50, 8, 88, 50, 50, 92, 12, 50)
BANNERS = {"none": (ring(50, 50, 26, 8), NAVY), "human": (house, BLUE), "elf": (star(4, 46, 16), GREEN),
           "dwarf": (gem, AMBER), "ork": (swords, RED)}
SIGNS = {"banner_" + name: outlined(cloth, color) + outlined(moved(sign, 0, -8, 0.55), WHITE)
         for name, (sign, color) in BANNERS.items()}
SIGNS.update(arena_weak=outlined(sword, GREEN), arena_even=outlined(swords, GOLD), arena_strong=outlined(swords, RED))

sheet = Sheet(512)
for i, (name, layers) in enumerate(SIGNS.items()):
    sheet.draw(name, layers, 2 + i % 5 * 100, 2 + i // 5 * 100, 96, 96)
sheet.save("UI/WarSigns")
