#!/usr/bin/env python3
"""Draws every picture of the tables as a small SVG file beside this script. Run it after changing a picture.

The stage's SVG reader knows shapes, paths, gradients and transforms, but no text and no clipping, so letters are
outlines of Noto Sans CJK Bold (SIL Open Font License). Needs the Debian packages python3-fonttools and
fonts-noto-cjk; building the client does not run this.
"""
import math
from functools import cache
from pathlib import Path

from fontTools.misc.transform import Transform
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTCollection

HERE = Path(__file__).parent
COMMON = "game/game_layer/common"
POKER = "game/game_layer/ingame_poker"
CRB = "crbpoker/common"

WHITE, INK, GOLD, PAPER = "#ffffff", "#1b2130", "#e9bc5a", "#fbfaf6"
BLUE, RED, GREEN, GREY = "#2f6fd0", "#c23a4b", "#2f9159", "#6b7482"


# --- Shapes -----------------------------------------------------------------------------------------------------

def num(value):
    return f"{value:.1f}".removesuffix(".0")


def attributes(**values):
    return "".join(f' {key.replace("_", "-")}="{value if isinstance(value, str) else num(value)}"'
                   for key, value in values.items())


def path(d, fill, **more):
    return f'<path d="{d}"{attributes(fill=fill, **more)}/>'


def line(d, stroke, width, **more):
    return path(d, "none", stroke=stroke, stroke_width=width, stroke_linecap="round", stroke_linejoin="round", **more)


def disc(x, y, r, fill, **more):
    return f"<circle{attributes(cx=x, cy=y, r=r, fill=fill, **more)}/>"


def ring(x, y, r, stroke, width, **more):
    return disc(x, y, r, "none", stroke=stroke, stroke_width=width, **more)


def box(x, y, width, height, radius, fill, **more):
    return f"<rect{attributes(x=x, y=y, width=width, height=height, rx=radius, fill=fill, **more)}/>"


def group(shapes, transform):
    return f'<g transform="{transform}">{"".join(shapes)}</g>'


def down(name, top, bottom):
    """A gradient from top to bottom, to fill with url(#name): the light falls from above."""
    return (f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{top}"/>'
            f'<stop offset="1" stop-color="{bottom}"/></linearGradient>')


def mix(color, other, share):
    """The colour moved towards the other by a share of the way."""
    parts = [(int(color[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(a + (b - a) * share):02x}" for a, b in parts)


def picture(name, width, height, *shapes, view=None):
    view = f' viewBox="0 0 {num(view[0])} {num(view[1])}"' if view else ""
    file = HERE / f"{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{num(width)}" height="{num(height)}"{view}>\n'
                    + "\n".join(shapes) + "\n</svg>\n")


@cache
def font(face):
    faces = TTCollection("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc").fonts
    found = faces[{"jp": 0, "cn": 2, "cns": 3}[face]]
    return found.getGlyphSet(), found.getBestCmap()


def letters(text, x, y, height, fill, width=None, spacing=0, face="cn", **more):
    """Text centred on x, y, its capitals as high as given; wider than the width, it is squeezed to it."""
    glyphs, names = font(face)
    places, at = [], 0
    for character in text:
        glyph = glyphs[names[ord(character)]]
        places.append((glyph, at))
        at += glyph.width + spacing
    bounds = BoundsPen(glyphs)
    for glyph, left in places:
        glyph.draw(TransformPen(bounds, (1, 0, 0, 1, left, 0)))
    x0, y0, x1, y1 = bounds.bounds
    if text.isascii():
        y0, y1 = 0, 733  # a Q's tail hangs below
    tall = height / (y1 - y0)
    wide = min(tall, width / (x1 - x0)) if width else tall
    pen = SVGPathPen(glyphs, ntos=num)
    move = Transform().translate(x, y).scale(wide, -tall).translate(-(x0 + x1) / 2, -(y0 + y1) / 2)
    for glyph, left in places:
        glyph.draw(TransformPen(pen, move.translate(left, 0)))
    return path(pen.getCommands(), fill, **more)


def round_path(x, y, r):
    return f"M{num(x - r)} {num(y)}a{num(r)} {num(r)} 0 1 1 {num(2 * r)} 0a{num(r)} {num(r)} 0 1 1 {num(-2 * r)} 0z"


STEM = "M44 60L56 60C57 80 62 91 70 96L30 96C38 91 43 80 44 60z"
SUITS = (  # in a square of 100: spade, heart, club, diamond, in the order of the card values
    "M50 3C56 20 95 40 95 63C95 88 62 88 50 68C38 88 5 88 5 63C5 40 44 20 50 3z" + STEM,
    "M50 95C20 68 4 50 4 30C4 2 42 -2 50 22C58 -2 96 2 96 30C96 50 80 68 50 95z",
    round_path(50, 26, 22) + round_path(26, 60, 22) + round_path(74, 60, 22) + round_path(50, 50, 14) + STEM,
    "M50 1C59 18 73 35 90 50C73 65 59 82 50 99C41 82 27 65 10 50C27 35 41 18 50 1z",
)


def suit(index, x, y, size, fill, **more):
    """A suit centred on x, y."""
    scale = size / 100
    return path(SUITS[index], fill, transform=f"translate({num(x - size / 2)} {num(y - size / 2)}) scale({scale:.3f})",
                **more)


def star(x, y, r, fill, **more):
    points = [(x + s * math.sin(i * math.pi / 5), y - s * math.cos(i * math.pi / 5))
              for i in range(10) for s in [r if i % 2 == 0 else r * 0.48]]
    return path("M" + "L".join(f"{num(a)} {num(b)}" for a, b in points) + "z", fill, stroke=fill,
                stroke_width=r / 8, stroke_linejoin="round", **more)


# --- Cards ------------------------------------------------------------------------------------------------------

CARD = 138, 186
RANKS = "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"


def card(*shapes):
    return box(1, 1, 136, 184, 11, PAPER, stroke="#a9a69c", stroke_width=1.5), *shapes


def draw_cards():
    # Cards in a hand overlap by half: the left half alone must tell the card.
    for deck, colors in {"fourcolor": (INK, "#cf2336", "#16803f", "#1f5fcb"), "normal": (INK, "#cf2336") * 2}.items():
        for value in range(52):
            index, rank = divmod(value, 13)
            color = colors[index]
            picture(f"{POKER}/{deck}/poker_{value}", *CARD, *card(
                letters(RANKS[rank], 37, 38, 55, color, width=56, spacing=-40),
                suit(index, 37, 106, 46, color),
                suit(index, 98, 140, 66, color)))
        back = "M" + "M".join(f"{x} {y}l9 12l-9 12l-9 -12z" for y in range(21, 160, 24) for x in range(24, 120, 18))
        picture(f"{POKER}/{deck}/poker_back_1", *CARD, *card(
            down("b", "#3d5a8c", "#2c4470"), box(8, 8, 122, 170, 6, "url(#b)"),
            path(back, "none", stroke="#8ba3cc", stroke_width=1.5, stroke_opacity="0.6")))
    picture(f"{CRB}/poker_mask", *CARD, box(2, 2, 134, 182, 11, WHITE, fill_opacity="0.07", stroke=WHITE,
                                            stroke_width=2, stroke_opacity="0.22"))


# --- Chips ------------------------------------------------------------------------------------------------------

CHIPS = {1: "#dfe3e8", 2: "#6fb7e0", 5: "#c8384a", 10: "#2f6bc4", 20: "#737d8b", 25: "#2b8a54", 50: "#dd7a2c",
         100: "#272b35", 200: "#86583a", 500: "#7648ad", 1000: "#dfae35", 2000: "#d9779c", 5000: "#74202f",
         10000: "#0f7d84"}


def arc(x, y, inner, outer, start, end):
    """A piece of a ring, between two angles in degrees, clockwise from the top."""
    def at(r, degrees):
        return f"{num(x + r * math.sin(math.radians(degrees)))} {num(y - r * math.cos(math.radians(degrees)))}"
    large = int(end - start > 180)
    return (f"M{at(outer, start)}A{num(outer)} {num(outer)} 0 {large} 1 {at(outer, end)}"
            f"L{at(inner, end)}A{num(inner)} {num(inner)} 0 {large} 0 {at(inner, start)}z")


def draw_chips():
    spots = "".join(arc(32, 31, 23, 29.5, at - 14, at + 14) for at in range(0, 360, 60))
    for value, color in CHIPS.items():
        dark = value in (1, 1000)
        mark, ink = (mix(color, INK, 0.65), INK) if dark else (PAPER, WHITE)
        # Drawn at 64, shown at twice the picture's size.
        picture(f"{CRB}/chip/chip_{value}", 32, 32,
                disc(32, 32, 31, mix(color, "#000000", 0.45)), disc(32, 31, 29.5, color),
                path(spots, mark),
                disc(32, 31, 21.5, mix(color, "#000000", 0.12 if not dark else 0), stroke=mark, stroke_width=1),
                letters(f"{value // 1000}K" if value >= 1000 else str(value), 32, 31, 21, ink, width=35),
                view=(64, 64))


# --- The table --------------------------------------------------------------------------------------------------

def draw_table():
    for number, (middle, edge) in enumerate((("#552b34", "#341a21"), ("#2c3036", "#15171b"), ("#1d4a74", "#102c4a"),
                                             ("#1d5a43", "#0f3628")), 1):
        picture(f"{COMMON}/desktop_background_{number}", 1242, 2208,
                '<radialGradient id="g" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="1" '
                'gradientTransform="translate(621 1050) scale(1000 1500)">'
                f'<stop offset="0" stop-color="{middle}"/><stop offset="1" stop-color="{edge}"/></radialGradient>',
                box(0, 0, 1242, 2208, 0, "url(#g)"))

    # Prints on the cloth. The chips lie in the middle, so the words stand at the lower edge.
    def place(width, height, *shapes):
        return (box(4, 4, width - 8, height - 8, 40, "#000000", fill_opacity="0.14", stroke=WHITE, stroke_width=3,
                    stroke_opacity="0.38"), *shapes)
    soft = {"fill_opacity": "0.6"}
    for folder, ante, bet, name in (("cn", "下注", "加注", "加勒比扑克"),
                                    ("eng", "ANTE", "RAISE", "CARIBBEAN STUD")):
        high = 34 if folder == "cn" else 26
        picture(f"crbpoker/{folder}/table/xiazhu", 281, 189, *place(281, 189, letters(ante, 140, 157, high, WHITE,
                                                                                     spacing=80, **soft)))
        picture(f"crbpoker/{folder}/table/jiazhu", 282, 189, *place(282, 189, letters(bet, 141, 157, high, WHITE,
                                                                                     spacing=80, **soft)))
        # The room's details are written over the upper part.
        picture(f"crbpoker/{folder}/table/logo", 347, 205, letters(
            name, 173, 188, 28 if folder == "cn" else 22, WHITE, width=340, spacing=150, fill_opacity="0.45"))
    picture("crbpoker/cn/table/jackpotwjh", 311, 165, *place(311, 165, star(155, 136, 14, GOLD, fill_opacity="0.8",
                                                                            stroke_opacity="0.8")))


# --- Buttons ----------------------------------------------------------------------------------------------------

def round_button(name, color, size=159, *shapes):
    half = size / 2
    picture(name, size, size, down("f", mix(color, WHITE, 0.12), mix(color, "#000000", 0.12)),
            disc(half, half, half - 2, "url(#f)", stroke=mix(color, WHITE, 0.35), stroke_width=2.5), *shapes)


def draw_buttons():
    for name, color in (("blue", BLUE), ("red", RED)):
        round_button(f"{CRB}/button/{name}", color)
        round_button(f"{CRB}/button/{name}_pressed", mix(color, "#000000", 0.3))
    round_button(f"{CRB}/button/disable", "#4a515c")


if __name__ == "__main__":
    draw_cards()
    draw_chips()
    draw_table()
    draw_buttons()
