"""The parts of a timbered cottage, which stands on y = 0 and faces +z."""
from shapes import box, disc, gable, join, lathe

TIMBER, GLASS = "7a4f30", "ffe9a3"


def walls(width, height, depth, peak, plaster="fbefd3"):
    posts = join(box(0.14, height, 0.14).at(x * width / 2, height / 2, z * depth / 2) for x in (-1, 1) for z in (-1, 1))
    beams = join(box(width + 0.1, 0.13, depth + 0.1).at(0, y, 0) for y in (0.06, height - 0.04))
    return (box(width, height, depth).at(0, height / 2, 0) + gable(width, peak, depth).at(0, height, 0)).paint(
        plaster
    ) + (posts + beams).paint(TIMBER)


def roof(width, height, depth, peak, colors):
    """Rows of tiles, each of which overlaps the one below."""
    rows, slope = 5, peak / (width / 2)

    def row(i):
        tiles = box(width * 0.62 / rows + 0.05, 0.11, depth + 0.5).bent(
            lambda p: (p[0], p[1] - p[0] * slope * 0.82, p[2])
        )
        x = width * 0.62 * (i + 0.5) / rows
        return tiles.at(x, height + peak + 0.1 - x * slope, 0).paint(colors[i % 2])

    return join(map(row, range(rows))).both_sides() + box(0.2, 0.16, depth + 0.6).at(0, height + peak + 0.13, 0).paint(
        TIMBER
    )


def window(size):
    bars = box(size + 0.14, size + 0.14, 0.06) + box(0.04, size, 0.12) + box(size, 0.04, 0.12)
    flowers = box(size + 0.1, 0.1, 0.16).at(0, -size / 2 - 0.04, 0.1).paint("e8698a")
    return bars.paint(TIMBER) + box(size, size, 0.09).paint(GLASS) + flowers


def round_window(radius):
    return disc(radius + 0.06, radius + 0.06).at(0, 0, 0.02).paint(TIMBER) + disc(radius, radius).at(0, 0, 0.04).paint(
        GLASS
    )


def door(width, height):
    leaf = box(width, height - width / 2, 0.1).at(0, height / 2 - width / 4, 0) + disc(width / 2, width / 2).at(
        0, height - width / 2, 0.05
    )
    return leaf.paint("a5612f") + box(0.06, 0.06, 0.08).at(width * 0.3, height * 0.42, 0.07).paint("f2c14e")


def chimney(height):
    return (
        (
            lathe([(0.24, 0), (0.2, height)], 4).paint("b9a79a")
            + lathe([(0, height), (0.29, height), (0.29, height + 0.14), (0, height + 0.1)], 4).paint("7d7069")
        )
        .turn(0, 45, 0)
        .faceted()
    )
