"""The heights of the sample area's terrain, and the textures of its ground and clouds."""
import math
import random

from files import png
from shapes import Point, Shape, ease, mix, mul, rgb

HALF, WALKABLE = 64, 44
HILL, POND, POND_RADIUS, WATER_LEVEL = (-24, 22), (22, -6), 8, -0.35
ROADS = [
    [(1, -46), (-2, -28), (1, -12), (0, 0), (1.5, 7), (8.5, 11.5), (9, 17), (2, 25), (0, 34), (0, 50)],
    [(0, 0), (-7, -2), (-13, -8), (-15, -12)],
    [(0, 0), (7, -2), (13, -4)],
]
_lattice = random.Random(1).choices([i / 255 for i in range(256)], k=64 * 64)


def noise(x, y, period=64):
    """Smooth noise from 0 to 1, with about one hill for each unit."""
    column, row = math.floor(x), math.floor(y)
    across, up = ease(0, 1, x - column), ease(0, 1, y - row)
    a, b, c, d = (_lattice[(row + j) % period * 64 + (column + i) % period] for j in (0, 1) for i in (0, 1))
    return (a + (b - a) * across) * (1 - up) + (c + (d - c) * across) * up


def to_segment(point, a, b):
    x, z = b[0] - a[0], b[1] - a[1]
    share = min(max(((point[0] - a[0]) * x + (point[1] - a[1]) * z) / (x * x + z * z), 0), 1)
    return math.dist(point, (a[0] + x * share, a[1] + z * share))


def to_road(x, z):
    """Returns the distance from the middle of the nearest road. The square at the origin counts as road."""
    return min(math.hypot(x, z) - 2.4, *(to_segment((x, z), a, b) for road in ROADS for a, b in zip(road, road[1:])))


def height(x, z):
    to_pond = math.dist((x, z), POND)
    rolling = (noise(x / 11, z / 11) - 0.3) * 1.6 * ease(20, 34, math.hypot(x, z)) * ease(11, 18, to_pond)
    rim = ease(WALKABLE + 1, 62, max(abs(x), abs(z))) * (5 + 7 * noise(x / 9 + 7, z / 9)) * ease(2, 14, abs(x))
    return (
        rolling
        + rim
        + 4.5 * ease(16, 2, math.dist((x, z), HILL))
        - 0.9 * ease(POND_RADIUS + 1, POND_RADIUS - 4, to_pond)
    )


def ground(half=HALF, step=1.6):
    count = round(2 * half / step) + 1
    places = [(-half + column * step, -half + row * step) for row in range(count) for column in range(count)]
    points = [Point((x, height(x, z), z), uv=(0.5 + x / HALF / 2, 0.5 + z / HALF / 2)) for x, z in places]
    cells = [row * count + column for row in range(count - 1) for column in range(count - 1)]
    return Shape(points, [t for i in cells for t in ((i, i + count, i + count + 1), (i, i + count + 1, i + 1))])


GRASS, LIGHT_GRASS, DARK_GRASS, EARTH, SAND = map(rgb, ("79b84f", "9acb5a", "5ea349", "d9bd88", "e6d6a2"))


def grass_color(x, z):
    patches = noise(x / 7, z / 7) * 0.65 + noise(x / 2.1, z / 2.1) * 0.35
    return mix(mix(DARK_GRASS, GRASS, ease(0.3, 0.4, patches)), LIGHT_GRASS, ease(0.56, 0.68, patches))


def ground_picture(shadows):
    """`shadows` are (x, z, radius). They are painted on the ground, since its objects never move."""
    near = {}
    for x, z, radius in shadows:
        for cell in {((x + i * radius) // 8, (z + j * radius) // 8) for i in (-1.3, 0, 1.3) for j in (-1.3, 0, 1.3)}:
            near.setdefault(cell, []).append((x, z, radius))

    def color_at(u, v):
        x, z = (u * 2 - 1) * HALF, (v * 2 - 1) * HALF
        ragged = noise(x * 1.1, z * 1.1) - 0.5
        color = grass_color(x, z)
        if -18 < x < 16:
            earth = mul(EARTH, 1 - 0.05 * ease(0.55, 0.7, noise(x * 0.9 + 9, z * 0.9)))
            color = mix(color, earth, ease(1.5, 1.25, to_road(x, z) + ragged * 0.6))
        to_pond = math.dist((x, z), POND) + ragged * 0.7
        color = mix(mix(color, SAND, ease(9, 8.6, to_pond)), rgb("3f8f9b"), ease(6.6, 3, to_pond))
        shade = max(
            (
                ease(r * 1.1, r * 0.75, math.dist((x, z), (a, b)) + ragged * 0.5)
                for a, b, r in near.get((x // 8, z // 8), ())
            ),
            default=0,
        )
        return mix(color, (color[0] * 0.62, color[1] * 0.72, color[2] * 0.82), shade)

    return png(768, color_at)


def cloud_picture():
    def color_at(u, v):
        thick = sum(
            noise(u * period + period, v * period, period) * share
            for period, share in ((6, 0.56), (12, 0.26), (24, 0.12), (48, 0.06))
        )
        return (*mix((1, 1, 1), (0.86, 0.9, 0.97), ease(0.62, 0.8, thick)), ease(0.52, 0.57, thick))

    return png(256, color_at)
