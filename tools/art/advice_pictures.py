#!/usr/bin/env python3
"""Draws the small world's pictures for the advice after a lost battle. Change this script, run it, and commit them."""
from menu_signs import SIGNS
from sign_sheet import *

FIRST_ID, SIDE = 45, 200
ADVICE = [("hero", (52, 120, 84)), ("lottery", (112, 72, 160)), ("house", AMBER), ("yondel", (60, 104, 170)),
          ("bag", (140, 96, 60)), ("fighting", (84, 96, 120)), ("monster", (160, 60, 60)), ("party", (40, 128, 140))]

for i, (sign, ground) in enumerate(ADVICE):
    sheet = Sheet(SIDE)
    plate = [(box(1, 1, 99, 99, 12), ground, 1), (disc(50, 50, 42), WHITE, 0.14)]
    sheet.draw(sign, plate + outlined(moved(SIGNS[sign][0], scale=0.7), WHITE), 0, 0, SIDE, SIDE)
    sheet.save(f"../testworld/content/UI/Description/Texture/{FIRST_ID + i:08}", as_atlas=False)
