"""Meshes in the engine's coordinates: x right, y up, z forward. Front faces are clockwise."""
import math
from dataclasses import dataclass, field, replace


def add(a, b):
    return tuple(x + y for x, y in zip(a, b))


def sub(a, b):
    return tuple(x - y for x, y in zip(a, b))


def mul(a, factor):
    return tuple(x * factor for x in a)


def dot(a, b):
    return sum(x * y for x, y in zip(a, b))


def cross(a, b):
    return (a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0])


def unit(a):
    return mul(a, 1 / (math.hypot(*a) or 1))


def mix(a, b, share):
    return tuple(x + (y - x) * share for x, y in zip(a, b))


def rgb(text):
    return tuple(int(text[i : i + 2], 16) / 255 for i in (0, 2, 4))


def sin(degrees):
    return math.sin(math.radians(degrees))


def cos(degrees):
    return math.cos(math.radians(degrees))


def ease(low, high, value):
    share = min(max((value - low) / (high - low), 0), 1)
    return share * share * (3 - 2 * share)


def turned(point, angles):
    """Rotates the point about z, then x, then y, like the engine."""
    x, y, z = point
    x, y = x * cos(angles[2]) - y * sin(angles[2]), x * sin(angles[2]) + y * cos(angles[2])
    y, z = y * cos(angles[0]) - z * sin(angles[0]), y * sin(angles[0]) + z * cos(angles[0])
    return (x * cos(angles[1]) + z * sin(angles[1]), y, z * cos(angles[1]) - x * sin(angles[1]))


@dataclass(frozen=True)
class Point:
    place: tuple
    color: tuple = (1, 1, 1)
    uv: tuple = None
    normal: tuple = None  # none: computed from the triangles
    bones: tuple = ()  # (name, weight)
    shaped: dict = field(default_factory=dict)  # the point's position in each blend shape


class Shape:
    """An immutable mesh: each operation returns a new one. `+` joins two."""

    def __init__(self, points=(), triangles=()):
        self.points, self.triangles = list(points), list(triangles)

    def __add__(self, other):
        first = len(self.points)
        return Shape(self.points + other.points, self.triangles + [add(t, (first,) * 3) for t in other.triangles])

    def each(self, **changes):
        """Sets members of all points, each with a function of the point's position."""
        return Shape(
            [replace(p, **{name: how(p.place) for name, how in changes.items()}) for p in self.points], self.triangles
        )

    def bent(self, how):
        return Shape(
            [
                replace(p, place=how(p.place), shaped={name: how(at) for name, at in p.shaped.items()})
                for p in self.points
            ],
            self.triangles,
        )

    def at(self, x, y, z):
        return self.bent(lambda p: add(p, (x, y, z)))

    def turn(self, x, y, z):
        return self.bent(lambda p: turned(p, (x, y, z)))

    def size(self, x, y, z):
        return self.bent(lambda p: (p[0] * x, p[1] * y, p[2] * z))

    def paint(self, color):
        return self.each(color=color if callable(color) else lambda _: rgb(color))

    def on(self, bone):
        return self.each(bones=lambda _: ((bone, 1),))

    def inside_out(self):
        return Shape(self.points, [(a, c, b) for a, b, c in self.triangles])

    def mirrored(self):
        return self.size(-1, 1, 1).inside_out()

    def both_sides(self):
        return self + self.mirrored()

    def shade(self, low, low_color, high, high_color):
        return self.paint(lambda p: mix(rgb(low_color), rgb(high_color), ease(low, high, p[1])))

    def between(self, low, low_bone, high, high_bone):
        """Binds the points to one bone below a height, and to another above it."""
        return self.each(bones=lambda p: ((low_bone, 1 - ease(low, high, p[1])), (high_bone, ease(low, high, p[1]))))

    def blend(self, name, how):
        return Shape([replace(p, shaped={**p.shaped, name: how(p.place)}) for p in self.points], self.triangles)

    def faceted(self):
        points = [self.points[i] for triangle in self.triangles for i in triangle]
        return Shape(points, [(i, i + 1, i + 2) for i in range(0, len(points), 3)])

    def rough(self, random, amount):
        moves = {}

        def moved(place):
            key = tuple(round(x, 4) for x in place)
            return add(place, moves.setdefault(key, [random.uniform(-amount, amount) for _ in range(3)]))

        return self.bent(moved)

    def normals(self):
        sums = [(0, 0, 0)] * len(self.points)
        for triangle in self.triangles:
            a, b, c = (self.points[i].place for i in triangle)
            normal = cross(sub(b, a), sub(c, a))
            for i in triangle:
                sums[i] = add(sums[i], normal)
        return [p.normal or unit(s if any(s) else (0, 1, 0)) for p, s in zip(self.points, sums)]


def join(shapes):
    whole = Shape()
    for shape in shapes:
        first = len(whole.points)
        whole.points += shape.points
        whole.triangles += [add(t, (first,) * 3) for t in shape.triangles]
    return whole


def skin_over(rings):
    """Returns a surface that connects closed rings, from bottom to top. A ring with one point makes a tip."""
    shape, starts = Shape(), []
    for ring in rings:
        starts.append(len(shape.points))
        shape.points += [Point(place) for place in ring]
    sides = max(map(len, rings))
    for row in range(len(rings) - 1):
        for side in range(sides):
            a, b, c, d = (
                starts[r] + s % len(rings[r])
                for r, s in ((row, side), (row, side + 1), (row + 1, side + 1), (row + 1, side))
            )
            shape.triangles += [t for t in ((a, b, c), (a, c, d)) if len(set(t)) == 3]
    return shape


def lathe(profile, sides=12):
    """Rotates a profile of (radius, height) points, from bottom to top, about the y axis."""
    return skin_over(
        [
            [(r * sin(360 * i / sides), y, r * cos(360 * i / sides)) for i in range(sides if r else 1)]
            for r, y in profile
        ]
    )


def ball(x, y=None, z=None, sides=10, rings=6):
    profile = [(round(sin(180 * i / rings), 6), -cos(180 * i / rings)) for i in range(rings + 1)]
    return lathe(profile, sides).size(x, y or x, z or x)


def box(x, y, z):
    half = math.sqrt(0.5)
    return lathe([(0, -0.5), (half, -0.5), (half, 0.5), (0, 0.5)], 4).turn(0, 45, 0).size(x, y, z).faceted()


def tube(path, radii, sides=8):
    """Returns a round tube along a path. A radius of 0 closes its end."""
    rings, across = [], (0.02, 0.01, 1)
    for i, (middle, radius) in enumerate(zip(path, radii)):
        along = unit(sub(path[min(i + 1, len(path) - 1)], path[max(i - 1, 0)]))
        across = unit(sub(across, mul(along, dot(across, along))))
        side = cross(along, across)
        rings.append(
            [
                add(middle, add(mul(across, radius * cos(360 * k / sides)), mul(side, radius * sin(360 * k / sides))))
                for k in range(sides if radius else 1)
            ]
        )
    return skin_over(rings)


def disc(x, y, sides=12):
    """An upright disc that faces +z, with texture coordinates."""
    flat = lathe([(1, 0), (0.55, 0), (0, 0)], sides).turn(90, 0, 0)
    return flat.each(uv=lambda p: (0.5 - p[0] / 2, 0.5 + p[1] / 2)).size(x, y, 1)


def gable(x, y, z):
    """A prism that stands on y = 0, with its ridge along z."""
    ends = [[(-x / 2, 0, end), (x / 2, 0, end), (0, y, end)] for end in (-z / 2, z / 2)]
    return skin_over([[(0, y / 3, -z / 2)], *ends, [(0, y / 3, z / 2)]]).faceted()
