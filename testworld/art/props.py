"""The objects of the sample area, such as trees and walls. Each stands on y = 0."""
import random

import houses
from shapes import Point, Shape, ball, box, cos, join, lathe, mix, mul, rgb, sin, skin_over


def mottled(shape, dice, amount=0.05):
    """Makes the shape faceted, with slightly different brightness for each facet."""
    shape = shape.faceted()
    factors = [1 + dice.uniform(-amount, amount) for _ in shape.triangles]
    return Shape([Point(p.place, mul(p.color, factors[i // 3])) for i, p in enumerate(shape.points)], shape.triangles)


def trunk(height):
    return lathe([(0.42, -0.4), (0.26, 0.35), (0.18, height)], 6).paint("8a5d3b")


def leafy_tree(low, high):
    dice = random.Random(2)
    crowns = (
        (1.65, 0, 3.7, 0),
        (1.15, 1.15, 3, 0.3),
        (1.2, -1, 3.1, 0.55),
        (1.1, -0.1, 2.95, -1.15),
        (1, 0.25, 4.8, 0.1),
    )
    crown = join(ball(r, r * 0.85, r, 7, 5).rough(dice, 0.13).at(x, y, z) for r, x, y, z in crowns)
    return mottled(trunk(2.8) + crown.shade(2, low, 5.2, high), dice)


def pine():
    dice = random.Random(3)
    tiers = join(
        lathe([(0, y + 0.25), (r, y), (0, y + r * 1.35)], 7).turn(0, y * 40, 0)
        for r, y in ((1.8, 1.2), (1.45, 2.4), (1.1, 3.5), (0.75, 4.5))
    )
    return mottled(trunk(1.6) + tiers.rough(dice, 0.08).shade(1, "2f7a55", 5.5, "5fb070"), dice)


def bush():
    dice = random.Random(4)
    leaves = join(
        ball(r, r * 0.8, r, 6, 4).rough(dice, 0.06).at(x, r * 0.45, z)
        for r, x, z in ((0.65, 0, 0), (0.48, 0.6, 0.15), (0.42, -0.5, 0.3))
    )
    berries = join(
        ball(0.055, sides=4, rings=2).at(0.5 * sin(a), 0.5 + 0.05 * cos(a * 3 / 2), 0.5 * cos(a))
        for a in range(30, 360, 60)  # in the middle of the leaves' sides
    )
    return mottled(leaves.shade(0, "3f8c48", 0.8, "74bd58") + berries.paint("ff6b6b"), dice)


def rock():
    dice = random.Random(5)
    stones = ball(0.9, 0.7, 0.75, 6, 4).at(0, 0.25, 0) + ball(0.42, 0.32, 0.4, 5, 3).at(0.85, 0.1, 0.35)
    return mottled(stones.rough(dice, 0.1).shade(0, "8a8f98", 0.9, "c2c3c0"), dice)


def wall():
    """A wall 12 long, 0.7 high and 0.9 thick, with a low pillar at each end. The camera can look over it."""
    dice, stones = random.Random(6), []
    for row in range(2):
        edges = [-6, *(x + row % 2 * 0.5 - 0.25 for x in range(-5, 6)), 6]
        for left, right in zip(edges, edges[1:]):
            stone = box(right - left - 0.04, 0.33, dice.uniform(0.8, 0.92)).at((left + right) / 2, 0.18 + row * 0.36, 0)
            color = mix(
                mix(rgb("b3aca2"), rgb("d8d0c0"), dice.random()), rgb("86a862"), dice.random() * 0.5 * (row == 0)
            )
            stones.append(stone.paint(lambda _, color=color: color))
    mortar = box(11.9, 0.65, 0.7).at(0, 0.33, 0).paint("7d776f")
    return join(stones) + mortar + pillar(0.6, 0.2).at(6, 0, 0).both_sides()


def pillar(height, roof=0.6):
    cap = lathe([(0, 0), (0.95, 0), (0.95, 0.16), (0, roof)], 4).turn(0, 45, 0).faceted().at(0, height, 0)
    return box(1.1, height + 1, 1.1).at(0, height / 2 - 0.5, 0).paint("c9c1b2") + cap.paint("9d968c")


def arch():
    stones = join(
        box(0.85, 0.95 - i % 2 * 0.1, 1 - i % 2 * 0.1)
        .at(0, 2.8, 0)
        .turn(0, 0, angle)
        .paint(("d8d0c0", "bdb5a8")[i % 2])
        for i, angle in enumerate(range(-75, 76, 15))
    )
    return pillar(2.9).at(2.8, 0, 0).both_sides() + stones.at(0, 2.7, 0)


def ruins():
    """The rest of a bridge along x, which one can walk under. A ramp of 45 degrees leads up to it, stairs lead down."""
    dice, high, wide = random.Random(10), 2.8, 3
    ramp = skin_over(
        [[(-5, 1, -wide / 2)], *([(-8, -1, z), (-4.2, -1, z), (-4.2, high, z)] for z in (-wide / 2, wide / 2))]
        + [[(-5, 1, wide / 2)]]
    ).faceted()
    stairs = join(
        box(0.4, high - i * 0.28 + 1, wide).at(3.2 + i * 0.4, (high - i * 0.28 - 1) / 2, 0) for i in range(10)
    )
    deck = box(7.6, 0.35, wide).at(-0.4, high - 0.175, 0)
    return mottled((ramp + stairs + deck).shade(-0.5, "93a082", high, "cfc6b6"), dice)


def cottage(tiles):
    size = (4.6, 2.7, 5, 2)
    windows = (
        houses.window(0.8).at(1.45, 1.5, 2.52)
        + join(houses.window(0.8).turn(0, 90, 0).at(2.32, 1.5, z) for z in (-1.1, 1.1))
    ).both_sides()
    return (
        houses.walls(*size)
        + houses.roof(*size, tiles)
        + windows
        + houses.door(1.1, 2).at(0, 0.1, 2.52)
        + houses.round_window(0.35).at(0, 3.4, 2.5)
        + houses.chimney(0.9).size(1.8, 1.8, 1.8).at(1.2, 3.4, -1)
        + box(4.9, 1, 5.3).at(0, -0.42, 0).paint("a9a399")
    )


def fence():
    posts = join(lathe([(0.09, -0.3), (0.09, 0.9), (0, 1.02)], 4).at(x, 0, 0) for x in (-1.5, 0, 1.5)).faceted()
    return posts.paint("a87a4e") + join(box(3.4, 0.11, 0.05).at(0, y, 0) for y in (0.35, 0.72)).paint("c2955f")


def lamp_post():
    return (
        (
            lathe([(0.2, -0.2), (0.16, 0.25), (0.06, 0.4), (0.05, 2.2), (0.17, 2.3), (0, 2.3)], 6)
            + lathe([(0, 2.68), (0.32, 2.68), (0, 2.95)], 6)
        )
        .paint("454b5c")
        .faceted()
    )


def lamp_glass():
    return lathe([(0.14, 2.3), (0.22, 2.68)], 6).paint("ffe9a3").faceted()


def campfire():
    """Logs that lean on each other in a ring of stones."""
    dice = random.Random(7)
    logs = join(
        lathe([(0, 0), (0.08, 0), (0.065, 0.75), (0, 0.75)], 6)
        .shade(0.1, "7a4f30", 0.65, "2b1f1c")
        .turn(58, 0, 0)
        .at(0, 0.02, -0.55)
        .turn(0, yaw, 0)
        for yaw in range(20, 360, 72)
    )
    stones = join(
        ball(dice.uniform(0.11, 0.16), 0.1, 0.12, 6, 4).rough(dice, 0.02).at(0, 0.05, 0.62).turn(0, yaw, 0)
        for yaw in range(0, 360, 36)
    )
    return mottled(logs + stones.shade(0, "7d8189", 0.15, "b4b4b0"), dice)


def tuft(dice, color, blossom=None):
    """A tuft of grass, with the normals of the ground, so that both are lit alike."""

    def blade():
        yaw, tall = dice.uniform(0, 360), dice.uniform(0.2, 0.4)
        points = [
            Point((-0.045, -0.03, 0.04), color),
            Point((0.045, -0.03, 0.04), color),
            Point((0, tall, 0.17), mix(color, rgb("d3ec7d"), 0.6)),
        ]
        return Shape(points, [(0, 1, 2), (0, 2, 1)]).turn(0, yaw, 0)

    plant = join(blade() for _ in range(4))
    if blossom:
        head = lathe([(0.085, 0.03), (0, 0)], 5).paint(lambda p: rgb(blossom if p[1] else "ffc93c"))
        plant += head.turn(dice.uniform(0, 35), dice.uniform(0, 360), 0).at(0, 0.3, 0)
    return plant.each(normal=lambda _: (0, 1, 0))


def pebble(dice):
    size = dice.uniform(0.05, 0.13)
    return (
        lathe([(size, 0), (size * 0.6, size * 0.4), (0, size * 0.5)], 5)
        .size(1, 1, 0.75)
        .turn(0, dice.uniform(0, 360), 0)
        .paint(dice.choice(("c4b08c", "e8dcc0", "b5aca0")))
    )


def mountains():
    dice, peaks = random.Random(7), []
    for angle in range(0, 360, 18):
        tall, away = dice.uniform(16, 37), dice.uniform(125, 150)
        peak = lathe([(44, -3), (27, tall * 0.38), (11, tall * 0.76), (0, tall)], 7).rough(dice, 3)
        peak = peak.paint(lambda p: rgb("f4f7fb" if p[1] > 27 else "8795ad" if p[1] > 11 else "5f9a68"))
        peaks.append(peak.at(away * sin(angle), 0, away * cos(angle)))
    return mottled(join(peaks) + lathe([(170, -1.5), (0, -1.5)]).paint("6aa852"), dice, 0.03)
