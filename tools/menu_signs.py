#!/usr/bin/env python3
"""Draws the signs of the menus into content/UI/. Change this script, run it, and commit all three files.

A shape is a function from a point of a 100 x 100 square (y down) to its distance from the shape's edge, negative inside.
"""
import json
import math
import pathlib
import struct
import zlib

WHITE, GOLD, NAVY, NIGHT = (247, 244, 235), (255, 212, 121), (40, 56, 98), (13, 19, 38)
RED, GREEN, BLUE, AMBER = (240, 104, 96), (126, 217, 140), (120, 200, 255), (212, 134, 31)


def disc(cx, cy, r):
    return lambda x, y: math.hypot(x - cx, y - cy) - r


def box(left, top, right, bottom, r=3):
    def distance(x, y):
        dx, dy = max(left + r - x, x - right + r), max(top + r - y, y - bottom + r)
        return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - r
    return distance


def stroke(r, *xy):
    points = list(zip(xy[::2], xy[1::2]))

    def to_segment(x, y, a, b):
        ux, uy = b[0] - a[0], b[1] - a[1]
        t = min(max(((x - a[0]) * ux + (y - a[1]) * uy) / (ux * ux + uy * uy), 0), 1)
        return math.hypot(x - a[0] - t * ux, y - a[1] - t * uy)
    return lambda x, y: min(to_segment(x, y, a, b) for a, b in zip(points, points[1:])) - r


def polygon(*xy):
    edge, points = stroke(0, *xy, *xy[:2]), list(zip(xy[::2], xy[1::2]))

    def distance(x, y):
        crossings = sum((a[1] > y) != (b[1] > y) and x < a[0] + (y - a[1]) * (b[0] - a[0]) / (b[1] - a[1])
                        for a, b in zip(points, points[1:] + points[:1]))
        return edge(x, y) * (-1 if crossings % 2 else 1) - 1
    return distance


def ring(cx, cy, r, width):
    return lambda x, y: abs(math.hypot(x - cx, y - cy) - r) - width / 2


def union(*shapes):
    return lambda x, y: min(shape(x, y) for shape in shapes)


def cut(shape, *holes):
    return lambda x, y: max(shape(x, y), -min(hole(x, y) for hole in holes))


def moved(shape, dx=0, dy=0, scale=1):
    return lambda x, y: shape((x - 50 - dx) / scale + 50, (y - 50 - dy) / scale + 50) * scale


def mirrored(shape):
    return lambda x, y: shape(100 - x, y)


def star(points, outer, inner):
    return polygon(*(50 + (inner if i % 2 else outer) * f(math.pi * (i / points - 0.5))
                     for i in range(2 * points) for f in (math.cos, math.sin)))


person = union(disc(50, 31, 17), cut(disc(50, 88, 35), box(0, 86, 100, 130)))
sword = union(polygon(86, 14, 84, 27, 38, 70, 30, 62, 73, 16), stroke(4, 22, 56, 44, 78), stroke(4.5, 32, 68, 17, 83))
swords = union(sword, mirrored(sword))
house = cut(union(polygon(50, 12, 90, 48, 10, 48), box(22, 44, 78, 86)), box(42, 60, 58, 95))
camera = cut(union(box(10, 28, 90, 82, 9), box(34, 17, 66, 34, 5)), ring(50, 55, 16, 7))
eye = cut(lambda x, y: max(disc(50, 76, 52)(x, y), disc(50, 24, 52)(x, y)), ring(50, 50, 14, 7))
bars = union(*(stroke(6, 20, y, 80, y) for y in (26, 50, 74)))
walker = union(moved(house, dy=-12, scale=0.8), stroke(4, 38, 66, 28, 79, 35, 92, 25, 92), stroke(4, 62, 66, 72, 79, 65, 92, 75, 92))
thumb = union(box(12, 44, 28, 86), box(34, 42, 86, 86, 10), stroke(8, 42, 48, 56, 18))
chevron = stroke(7, 62, 22, 34, 50, 62, 78)

SIGNS = {
    "hero": (person, WHITE),
    "party": (union(moved(person, -19, 4, 0.72), moved(person, 19, 4, 0.72)), WHITE),
    "guild": (cut(polygon(50, 10, 84, 22, 80, 60, 50, 91, 20, 60, 16, 22), moved(star(5, 40, 17), dy=-3, scale=0.5)), WHITE),
    "colosseum": (swords, WHITE),
    "bag": (cut(union(box(15, 32, 85, 88, 13), ring(50, 32, 17, 7)), stroke(2, 10, 56, 90, 56), ring(50, 58, 8, 4)), WHITE),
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
    "gem": (cut(polygon(28, 18, 72, 18, 90, 41, 50, 88, 10, 41), stroke(1.6, 0, 41, 100, 41)), GOLD),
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
}


def outlined(shape, color):
    return [(lambda x, y: shape(x, y) - 3, NIGHT, 0.6), (shape, color, 1)]


def medallion(sign, ground, crest=None):
    """The game-menu button. It stands in the lower part of a tall picture; a crest may rise above it."""
    layers = outlined(moved(crest, dy=-20, scale=0.56), GOLD) if crest else []
    return layers + [(disc(50, 104, 50), NIGHT, 0.45), (disc(50, 102, 47), GOLD, 1), (disc(50, 102, 42.5), ground, 1),
                     (cut(disc(50, 102, 39), disc(50, 135, 52)), WHITE, 0.14), (moved(sign, dy=52, scale=0.56), WHITE, 1)]


BUTTONS = {"menu_home": medallion(house, AMBER)}
for name, sign, crest in (("plain", bars, None), ("facility", bars, walker), ("exterior", walker, None)):
    BUTTONS["menu_" + name] = medallion(sign, NAVY, crest)
    BUTTONS["menu_" + name + "_touched"] = medallion(sign, (70, 101, 159), crest)

SIDE = 1024
rows = [bytearray(SIDE * 4) for _ in range(SIDE)]
sprites = {}


def draw(name, layers, left, top, width, height):
    sprites[name] = {"at": [left, top, width, height]}
    unit = 100 / width
    for py in range(height):
        for px in range(width):
            color, alpha = layers[0][1], 0
            for shape, tint, opacity in layers:
                cover = opacity * min(max(0.5 - shape((px + 0.5) * unit, (py + 0.5) * unit) / unit, 0), 1)
                if cover > 0:
                    alpha = cover + alpha * (1 - cover)
                    color = [old + (new - old) * cover / alpha for old, new in zip(color, tint)]
            at = (left + px) * 4
            rows[top + py][at:at + 4] = bytes([*map(round, color), round(alpha * 255)])


for i, (name, layers) in enumerate(BUTTONS.items()):
    draw(name, layers, 2 + i * 144, 2, 140, 220)
for i, (name, sign) in enumerate(SIGNS.items()):
    draw(name, outlined(*sign), 2 + i % 10 * 100, 228 + i // 10 * 100, 96, 96)


def chunk(kind, data):
    return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))


folder = "UI/"
content = pathlib.Path(__file__).resolve().parent.parent / "content"
(content / folder / "Signs.png").write_bytes(
    b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", SIDE, SIDE, 8, 6, 0, 0, 0)) +
    chunk(b"IDAT", zlib.compress(b"".join(b"\0" + row for row in rows), 9)) + chunk(b"IEND", b""))
(content / folder / "Signs.asset").write_text(json.dumps({"texture": {"asset": folder + "Signs.png"}, "sprites": sprites}) + "\n")
