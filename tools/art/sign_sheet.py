"""Functions for drawing the icons of the interface.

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


def outlined(shape, color):
    return [(lambda x, y: shape(x, y) - 3, NIGHT, 0.6), (shape, color, 1)]


class Sheet:
    def __init__(self, side):
        self.side, self.rows, self.sprites = side, [bytearray(side * 4) for _ in range(side)], {}

    def draw(self, name, layers, left, top, width, height):
        """Draws a sprite. Each layer consists of a shape, its colour and its opacity."""
        self.sprites[name] = {"at": [left, top, width, height]}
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
                self.rows[top + py][at:at + 4] = bytes([*map(round, color), round(alpha * 255)])

    def save(self, name, as_atlas=True):
        """Writes the picture into content/, and unless `as_atlas` is false also its atlas."""
        def chunk(kind, data):
            return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

        content = pathlib.Path(__file__).resolve().parents[2] / "content"
        (content / (name + ".png")).write_bytes(
            b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", self.side, self.side, 8, 6, 0, 0, 0)) +
            chunk(b"IDAT", zlib.compress(b"".join(b"\0" + row for row in self.rows), 9)) + chunk(b"IEND", b""))
        if as_atlas:
            (content / (name + ".asset")).write_text(json.dumps({"texture": {"asset": name + ".png"}, "sprites": self.sprites}) + "\n")
