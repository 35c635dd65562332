"""What all pictures are made of. A shape takes its fill, and may take an opacity and an edge: colour, width,
opacity.
"""
import json
import math
import subprocess
from functools import cache
from pathlib import Path

from fontTools.misc.transform import Transform
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTCollection

HERE = Path(__file__).parent.parent
COMMON = "game/game_layer/common"
POKER = "game/game_layer/ingame_poker"
CRB = "crbpoker/common"

WHITE, BLACK, INK, PAPER, RIM = "#ffffff", "#000000", "#1b2130", "#fbfaf6", "#a9a69c"
BLUE, RED, GREEN, GOLD = "#2f6fd0", "#c23a4b", "#2f9159", "#e9bc5a"
NIGHT, SLATE, GREY = "#11151c", "#2b313b", "#7a818c"


def num(value):
    return f"{value:.1f}".removesuffix(".0")


def mix(color, other, share):
    """The colour moved towards the other by a share of the way."""
    parts = [(int(color[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(a + (b - a) * share):02x}" for a, b in parts)


def paint(fill, opacity=1, edge=None, transform=None, dash=None, strength=None):
    """The opacity is the fill's, the strength that of all."""
    result = f' fill="{fill}"' + f' fill-opacity="{opacity:.2f}"' * (opacity < 1)
    if edge:
        color, width, opacity = (*edge, 1)[:3]
        result += f' stroke="{color}" stroke-width="{num(width)}"'
        result += f' stroke-dasharray="{dash}"' if dash else ' stroke-linecap="round"'
        result += ' stroke-linejoin="round"'
        result += f' stroke-opacity="{opacity:.2f}"' * (opacity < 1)
    return result + f' transform="{transform}"' * bool(transform) + f' opacity="{strength}"' * bool(strength)


def path(d, fill, **more):
    return f'<path d="{d}"{paint(fill, **more)}/>'


def line(d, color, width, opacity=1, **more):
    return path(d, "none", edge=(color, width, opacity), **more)


def disc(x, y, r, fill, **more):
    return f'<circle cx="{num(x)}" cy="{num(y)}" r="{num(r)}"{paint(fill, **more)}/>'


def ring(x, y, r, color, width):
    return disc(x, y, r, "none", edge=(color, width))


def box(x, y, width, height, radius, fill, **more):
    return (f'<rect x="{num(x)}" y="{num(y)}" width="{num(width)}" height="{num(height)}" rx="{num(radius)}"'
            f'{paint(fill, **more)}/>')


def group(transform, *shapes):
    return f'<g transform="{transform}">{"".join(shapes)}</g>'


def shade(*stops, name="shade"):
    """A gradient to fill with url(#shade), from top to bottom: the light falls from above."""
    stops = "".join(f'<stop offset="{i / (len(stops) - 1):g}" stop-color="{color}" stop-opacity="{opacity}"/>'
                    for i, (color, opacity) in enumerate(stops))
    # The reader wants the ends in percent.
    return f'<linearGradient id="{name}" x2="0%" y2="100%">{stops}</linearGradient>'


def relief(color):
    return shade((mix(color, WHITE, 0.12), 1), (mix(color, BLACK, 0.12), 1))


def picture(name, width, height, *shapes, view=None):
    """A file. With a view, the shapes are drawn in that many units a side."""
    view = f' viewBox="0 0 {view} {view}"' if view else ""
    file = HERE / f"{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}"{view}>'
    file.write_text("\n".join([head, *shapes, "</svg>\n"]))


def photograph(name):
    """Makes pixels of a drawing: the app's own views, which show it too, read no drawings."""
    drawing = HERE / f"{name}.svg"
    subprocess.run(["rsvg-convert", "--output", drawing.with_suffix(".png"), drawing], check=True)
    drawing.unlink()


@cache
def font(face, style="Sans"):
    found = TTCollection(f"/usr/share/fonts/opentype/noto/Noto{style}CJK-Bold.ttc").fonts[face]
    return found.getGlyphSet(), found.getBestCmap()


SIMPLIFIED, TRADITIONAL = 2, 3  # the font's faces


def set_type(text, spacing, face, style):
    """The font's glyphs with their places side by side, and the corners of what they cover."""
    glyphs, names = font(face, style)
    places, at = [], 0
    for character in text:
        glyph = glyphs[names[ord(character)]]
        places.append((glyph, at))
        at += glyph.width + spacing
    bounds = BoundsPen(glyphs)
    for glyph, left in places:
        glyph.draw(TransformPen(bounds, (1, 0, 0, 1, left, 0)))
    x0, y0, x1, y1 = bounds.bounds
    if max(text) <= "ÿ":
        y0, y1 = 0, 733  # a Q's tail hangs below, an accent stands above
    return places, (x0, y0, x1, y1)


def width_of(text, height, spacing=0, face=SIMPLIFIED, style="Sans"):
    _, (x0, y0, x1, y1) = set_type(text, spacing, face, style)
    return (x1 - x0) * height / (y1 - y0)


def letters(text, x, y, height, fill, width=math.inf, spacing=0, face=SIMPLIFIED, style="Sans", **more):
    """Text centred on x, y, its capitals as high as given; wider than the width, it is squeezed to it."""
    places, (x0, y0, x1, y1) = set_type(text, spacing, face, style)
    tall = height / (y1 - y0)
    wide = min(tall, width / (x1 - x0))
    glyphs, _ = font(face, style)
    pen = SVGPathPen(glyphs, ntos=num)
    move = Transform().translate(x, y).scale(wide, -tall).translate(-(x0 + x1) / 2, -(y0 + y1) / 2)
    for glyph, left in places:
        glyph.draw(TransformPen(pen, move.translate(left, 0)))
    return path(pen.getCommands(), fill, **more)


def round_path(x, y, r):
    return f"M{x - r} {y}a{r} {r} 0 1 1 {2 * r} 0a{r} {r} 0 1 1 {-2 * r} 0z"


STEM = "M44 60L56 60C57 80 62 91 70 96L30 96C38 91 43 80 44 60z"
SUITS = (  # in a square of 100: spade, heart, club, diamond, in the order of the card values
    "M50 3C56 20 95 40 95 63C95 88 62 88 50 68C38 88 5 88 5 63C5 40 44 20 50 3z" + STEM,
    "M50 95C20 68 4 50 4 30C4 2 42 -2 50 22C58 -2 96 2 96 30C96 50 80 68 50 95z",
    round_path(50, 26, 22) + round_path(26, 60, 22) + round_path(74, 60, 22) + round_path(50, 50, 14) + STEM,
    "M50 1C59 18 73 35 90 50C73 65 59 82 50 99C41 82 27 65 10 50C27 35 41 18 50 1z",
)


def suit(index, x, y, size, fill):
    """A suit centred on x, y."""
    return path(SUITS[index], fill,
                transform=f"translate({num(x - size / 2)} {num(y - size / 2)}) scale({size / 100:g})")


def star(x, y, r, fill, **more):
    points = [(x + s * math.sin(i * math.pi / 5), y - s * math.cos(i * math.pi / 5))
              for i in range(10) for s in [r if i % 2 == 0 else r * 0.48]]
    return path("M" + "L".join(f"{num(a)} {num(b)}" for a, b in points) + "z", fill, edge=(fill, r / 8), **more)


def arc(x, y, inner, outer, start, end):
    """The outline of a piece of a ring, between two angles in degrees, clockwise from the top."""
    def at(r, degrees):
        angle = math.radians(degrees)
        return f"{num(x + r * math.sin(angle))} {num(y - r * math.cos(angle))}"
    return (f"M{at(outer, start)}A{outer} {outer} 0 0 1 {at(outer, end)}"
            f"L{at(inner, end)}A{inner} {inner} 0 0 0 {at(inner, start)}z")


def plist(file, *entries):
    (HERE / file).write_text("\n".join([
        '<?xml version="1.0" encoding="UTF-8"?>', '<plist version="1.0">', "<dict>", *entries, "</dict>",
        "</plist>\n"]))


def sheet(animation, steps, order, width=80, height=80, columns=100, origin=(0, 0)):
    """The sheet of an animation, named as in the client's tables: its steps in rows, and the step of each frame."""
    corners = [(width * (place % columns), height * (place // columns)) for place in range(len(steps))]
    picture(animation["plistpng"].removesuffix(".png"), width * min(columns, len(steps)), corners[-1][1] + height,
            *(group(f"translate({x + origin[0]} {y + origin[1]})", *shapes)
              for (x, y), shapes in zip(corners, steps)))
    frames = (f"<key>{animation['plistimage'] % number}</key><dict><key>frame</key>"
              f"<string>{{{{{corners[step][0]},{corners[step][1]}}},{{{width},{height}}}}}</string></dict>"
              for number, step in enumerate(order, 1))
    plist(animation["plist"], "<key>frames</key>", "<dict>", *frames, "</dict>")


def table(name):
    return json.loads((HERE.parent / f"src/configdata/{name}.json").read_text())
