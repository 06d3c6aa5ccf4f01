"""Three faces for the window of emotions."""
from math import hypot

from files import png, write

INK = (0.25, 0.15, 0.08)
# Colour, curvature of the mouth, slope of the eyebrows.
FACES = {1: ((1, 0.82, 0.3), 1, None), 2: ((0.96, 0.47, 0.33), -0.5, 0.5), 3: ((0.55, 0.75, 0.96), -1, -0.45)}


def face(color, smile, slant):
    def color_at(u, v):
        x, y = abs(u - 0.5), v - 0.5
        to_ink = min(hypot(x - 0.15, y - 0.07) - 0.05, max(abs(y + 0.17 - smile * (3 * x * x - 0.05)) - 0.024, x - 0.19))
        if slant:
            to_ink = min(to_ink, max(abs(y - 0.19 - slant * (x - 0.15)) - 0.018, abs(x - 0.15) - 0.085))
        ink = min(max(0.5 - to_ink * 100, 0), 1)
        return (*(own + (dark - own) * ink for own, dark in zip(color, INK)), (0.45 - hypot(x, y)) * 100)

    return color_at


def save():
    for code, look in FACES.items():
        write(f"UI/Icon_Texture/39/39_{code}.png", png(100, face(*look)))
