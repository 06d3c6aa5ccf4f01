#!/usr/bin/env python3
"""Draws the textures of the lines between way points into content/Editor/WayPoint/Textures/, one for each line mode.
Change this script, run it, and commit all its files."""
from sign_sheet import *

edge, band = box(-20, 6, 120, 94, 0), box(-20, 20, 120, 80, 0)
arrow = stroke(9, 34, 26, 66, 50, 34, 74)
TILES = {
    "Both": [(edge, NIGHT, 0.8), (band, WHITE, 1)],
    "StartToEnd": [(edge, NIGHT, 0.8), (band, WHITE, 1), (arrow, NIGHT, 1)],
    "EndToStart": [(edge, NIGHT, 0.8), (band, WHITE, 1), (mirrored(arrow), NIGHT, 1)],
    "Delete": [(box(20, 6, 80, 94, 0), WHITE, 0.9)],
}
for name, layers in TILES.items():
    tile = Sheet(64)
    tile.draw(name, layers, 0, 0, 64, 64)
    tile.save("Editor/WayPoint/Textures/" + name, as_atlas=False)
