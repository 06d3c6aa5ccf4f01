"""Flat pictures: portraits of people, food and scrolls. A picture is 100 wide and high, y grows downwards, and a
shape is a function that returns the distance of a point from it (negative inside)."""
import json
import math

from files import CONTENT, png, write
from shapes import cos, mix, rgb, sin

LINE, LINE_WIDTH = "1c2030", 2.6
SKIN, TAN, GREEN, TEAL, BLUE, PALE = "f4d3b1", "e6b692", "90b56c", "6db49c", "a0c6f0", "e6dff2"
BLACK, BROWN, BLOND, RED, WHITE = "3d3a4d", "8b5a33", "f2cd6c", "d95f3b", "f2f2f7"


def circle(x, y, radius):
    return lambda p: math.dist(p, (x, y)) - radius


def polygon(*corners, round=0):
    edges = list(zip(corners, corners[1:] + corners[:1]))

    def distance(p):
        nearest, inside = math.inf, False
        for a, b in edges:
            way, to = (b[0] - a[0], b[1] - a[1]), (p[0] - a[0], p[1] - a[1])
            share = min(max((to[0] * way[0] + to[1] * way[1]) / (way[0] ** 2 + way[1] ** 2), 0), 1)
            nearest = min(nearest, math.hypot(to[0] - way[0] * share, to[1] - way[1] * share))
            if (a[1] > p[1]) != (b[1] > p[1]) and to[0] < way[0] * to[1] / way[1]:
                inside = not inside
        return (-nearest if inside else nearest) - round

    return distance


def line(*places, width=2):
    """A line through these points."""
    return polygon(*places, *places[-2:0:-1], round=width / 2)


def both(*shapes):
    return lambda p: min(shape(p) for shape in shapes)


def within(shape, other):
    return lambda p: max(shape(p), other(p))


def mirrored(shape):
    return lambda p: shape((50 - abs(p[0] - 50), p[1]))


def picture(*layers):
    """Layers from back to front: (shape, colour) with a dark outline, or (shape, colour, False) without one."""
    layers = [(shape, rgb(color), *(outlined or (True,))) for shape, color, *outlined in layers]

    def color_at(u, v):
        place, color, alpha = (u * 100, (1 - v) * 100), rgb(LINE), 0
        for shape, fill, outlined in layers:
            out = shape(place)
            for share, paint in (((0.5 + LINE_WIDTH - out) * outlined, rgb(LINE)), (0.5 - out, fill)):
                share = min(max(share, 0), 1)
                color, alpha = mix(color, paint, share), alpha + (1 - alpha) * share
        return (*color, alpha)

    return png(100, color_at)


FRINGES = {
    "parted": ((15, 70), (24, 64), (37, 43), (50, 48), (63, 43), (76, 64), (85, 70)),
    "swept": ((15, 64), (24, 54), (47, 50), (69, 36), (77, 64), (85, 70)),
    "straight": ((15, 70), (23, 64), (29, 43), (71, 43), (77, 64), (85, 70)),
}
SPIKES = polygon(
    *((50 + far * sin(turn), 51 - far * cos(turn)) for turn, far in (
        (-112, 30), (-84, 41), (-66, 31), (-46, 43), (-24, 31), (2, 43), (24, 31), (46, 43), (66, 31), (84, 41), (112, 30)
    )),
    round=0.5,
)
BACKS = {
    "bob": polygon((26, 40), (74, 40), (78, 79), (22, 79), round=5),
    "long": polygon((22, 50), (78, 50), (85, 110), (15, 110)),
    "mane": mirrored(polygon((30, 50), (13, 62), (21, 66), (14, 80), (24, 80), (23, 93), (50, 84))),
    "pigtails": mirrored(polygon((24, 48), (16, 51), (13, 64), (16, 82), (23, 72), round=6)),
    "ponytail": polygon((74, 45), (83, 49), (87, 64), (84, 82), (77, 70), round=6),
    "short tail": polygon((74, 52), (83, 56), (85, 68), (76, 64), round=6),
    "bun": circle(50, 19, 9),
}
EARS = {
    "long": mirrored(polygon((30, 52), (6, 41), (28, 66), round=1)),
    "pointed": mirrored(polygon((30, 54), (12, 48), (28, 66), round=1)),
    "round": mirrored(circle(20, 58, 10)),
}


def portrait(skin, hair, fringe, coat, back=None, spikes=False, ears=None, beard=False, tusks=False, scales=False, band=False, hat=False):
    """`back` is the shape of the hair that is visible behind the head."""
    head, crown = circle(50, 57, 25), circle(50, 51, 29)
    above = polygon(*FRINGES[fringe], (110, 70), (110, -20), (-10, -20), (-10, 70))
    layers = [(BACKS[back], hair)] if back else []
    layers += [(within(circle(50, 125, 46), polygon((-9, 70), (109, 70), (109, 120), (-9, 120))), coat)]
    layers += [(EARS[ears], skin)] if ears else []
    layers += [(head, skin)]
    if beard:
        chin = polygon((20, 62), (36, 68), (50, 65), (64, 68), (80, 62), (80, 99), (20, 99))
        layers += [(within(both(circle(50, 58, 26), circle(50, 74, 20)), chin), hair)]
    else:
        mouth = [(50 + 8 * sin(turn), 65 + 6 * cos(turn)) for turn in range(-60, 61, 20)]
        layers += [(line(*mouth, width=2), LINE, False)]
    if tusks:
        layers += [(mirrored(polygon((42, 72), (44, 63), (47, 72))), WHITE)]
    if scales:
        layers += [(mirrored(both(line((31, 66), (35, 70)), line((35, 73), (40, 76)))), "41836b", False)]
    if skin == BLUE:
        layers += [(mirrored(circle(34, 66, 4)), "f0a3b8", False)]
    layers += [(mirrored(circle(41, 59, 3.4)), LINE, False), (within(both(crown, SPIKES) if spikes else crown, above), hair)]
    if band:
        layers += [
            (line(*((50 + 50 * sin(turn), 88 - 50 * cos(turn)) for turn in range(-30, 31, 6)), width=3), "f1bd4d", False),
            (circle(50, 38, 4), "8fd6ff"),
        ]
    if hat:
        layers += [
            (polygon((27, 41), (33, 16), (67, 16), (73, 41), round=3), "e6c478"),
            (polygon((30, 28), (70, 28), (73, 40), (27, 40)), "b5483a", False),
            (polygon((9, 40), (91, 40), (91, 44), (9, 44), round=3), "e6c478"),
        ]
    return picture(*layers)


# The heroes. people.py gives their models the same hair, ears and skin.
PORTRAITS = {
    301: (SKIN, BLACK, "parted", "b8403c", "bob"),
    302: (SKIN, RED, "swept", "3f7fc4"),
    303: (SKIN, RED, "swept", "c9803a", "long"),
    304: (SKIN, BROWN, "parted", "8a6a33", "mane", True),
    305: (SKIN, BROWN, "parted", "7e4fb0", "ponytail"),
    306: (SKIN, BLOND, "straight", "2a7f86"),
    307: (SKIN, BLOND, "parted", "cf4580", "pigtails"),
    308: (SKIN, BLACK, "parted", "5b71b5", "short tail"),
    309: (SKIN, "9180c2", "parted", "5b71b5", "long"),
    310: (SKIN, BROWN, "swept", "4f8a5b", "bun"),
    312: (SKIN, BROWN, "parted", "2a3350", None, True),
    351: (SKIN, BLOND, "swept", "4f8a5b", "long", False, "long"),
    352: (SKIN, BROWN, "swept", "5e9138", None, False, "long"),
    353: (SKIN, RED, "parted", "c9803a", "pigtails", False, "long"),
    354: (SKIN, WHITE, "parted", "2a3350", "short tail", False, "long"),
    355: (TAN, RED, "straight", "8a5a33", None, False, None, True),
    356: (TAN, BLOND, "parted", "b8403c", "pigtails", False, None, True),
    357: (TAN, WHITE, "swept", "4f8a72", None, False, None, True),
    358: (GREEN, BLACK, "parted", "805030", None, True, "pointed", False, True),
    359: (GREEN, BLACK, "parted", "a24fd0", "ponytail", False, "pointed", False, True),
    360: (GREEN, BROWN, "straight", "8a6a33", None, False, "pointed", False, True),
    361: (TEAL, "4f9a58", "parted", "c9803a", None, True, None, False, False, True),
    362: (TEAL, RED, "parted", "2a7f86", "ponytail", False, None, False, False, True),
    363: (BLUE, "4c80d4", "parted", "f1bd4d", None, True, "round"),
    364: (BLUE, "4c80d4", "swept", "e26690", "bun", False, "round"),
    365: (PALE, WHITE, "parted", "b88a2c", "short tail", False, None, False, False, False, True),
    366: (PALE, "9180c2", "swept", "6a58a0", "long", False, None, False, False, False, True),
    367: (SKIN, BLOND, "straight", "8a4a38"),
    368: (SKIN, BLACK, "swept", "3f9f5f", "bun"),
}
# The player's own traveller, a woman or a man: the character with the first hairstyle and colour, the coat, and the
# hairstyles that the player can choose, in the order of AVATARS in people.py.
TRAVELLERS = {
    313: (
        60102000203,
        "e2574f",
        (("parted", "ponytail"), ("parted", "bob"), ("parted", "pigtails"), ("swept", "long"), ("swept", "bun")),
    ),
    314: (
        60101000203,
        "3f7fc4",
        (("parted", None, True), ("straight", None), ("swept", None), ("parted", "short tail"), ("parted", "mane", True)),
    ),
}
HAIR_COLORS = {1: BROWN, 2: BLOND, 3: BLACK, 4: RED, 5: "7fb0e6", 6: "f09ab8"}


def bread():
    loaf = polygon((16, 44), (32, 33), (68, 33), (84, 44), (82, 70), (18, 70), round=7)
    cuts = both(*(line((x, 34), (x - 9, 50), width=4) for x in (34, 54, 74)))
    return picture((loaf, "d99a4e"), (cuts, "f6d79b", False))


def cheese():
    side = polygon((12, 52), (88, 46), (88, 74), (12, 80), round=3)
    top = polygon((12, 52), (56, 24), (88, 46), round=3)
    holes = both(circle(30, 66, 5), circle(56, 62, 7), circle(76, 67, 4))
    return picture((side, "f2b93b"), (top, "ffdd7a"), (holes, "c98a1f", False))


def dumplings():
    stick = line((20, 86), (80, 14), width=4)
    balls = [(circle(x, y, 14), color) for x, y, color in ((34, 69, "f0a3b8"), (50, 50, "fbf3df"), (66, 31, "9ccc78"))]
    return picture((stick, "b98a52"), *balls)


def scroll():
    sheet = polygon((26, 22), (74, 22), (74, 78), (26, 78))
    text = both(*(line((35, y), (65, y), width=3) for y in (38, 50, 62)))
    rolls = both(line((22, 22), (78, 22), width=12), line((22, 78), (78, 78), width=12))
    return picture((sheet, "f6e7c4"), (text, "b08d5a", False), (rolls, "d9b877"))


def save_travellers():
    """Writes the portraits of the player's traveller, and a character for each of them but the first, whose character
    is in a table that is written by hand."""
    tables = "Masters/YondelData.bytes/"
    by_hand = json.loads((CONTENT / tables / "CharacterTable.json").read_text())
    characters, people = {}, {}
    for number, (first, coat, styles) in TRAVELLERS.items():
        for style, (fringe, *others) in enumerate(styles):
            for color, hair in HAIR_COLORS.items():
                look = style * 10 + color
                icon = number if look == 1 else int(f"{number}{look}")
                write(f"UI/Icon_Texture/20/20_{icon}.png", portrait(SKIN, hair, fringe, coat, *others))
                if look > 1:
                    row, picture = by_hand[str(first)], {"type": 20, "code": icon}
                    code, person = first + (look - 1) * 1000, row["personCode"] + (look - 1) * 10
                    own = {"code": person, "characterCode": code, "icon": picture, "battleIcon": picture}
                    people[person] = {**row["personData"], **own}
                    characters[code] = {**row, "code": code, "personCode": person, "personData": people[person]}
    for name, rows in (("CharacterTable", characters), ("PersonTable", people)):
        lines = ",\n".join(f'  "{code}": {json.dumps(row)}' for code, row in rows.items())
        write(f"{tables}travellers/{name}.json", f"{{\n{lines}\n}}\n")


def save():
    for number, look in PORTRAITS.items():
        write(f"UI/Icon_Texture/20/20_{number}.png", portrait(*look))
    old_tamsin = portrait(SKIN, "e9e6e0", "parted", "5c9a55", beard=True, hat=True)
    write("UI/Icon_Texture/20/20_345.png", old_tamsin)
    save_travellers()
    for number, draw in ((56, bread), (57, cheese), (58, dumplings), (59, scroll)):
        write(f"UI/Icon_Texture/20/20_{number}.png", draw())
