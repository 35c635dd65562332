#!/usr/bin/env python3
"""Draws every picture of the tables as a small SVG file beside this script. Run it after changing a picture.

The stage's SVG reader knows shapes, paths, gradients and transforms, but no text and no clipping, so letters
are outlines of Noto Sans CJK Bold (SIL Open Font License). Needs the Debian packages python3-fonttools and
fonts-noto-cjk; building the client does not run this.
"""
import json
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

WHITE, BLACK, INK, PAPER, RIM = "#ffffff", "#000000", "#1b2130", "#fbfaf6", "#a9a69c"
BLUE, RED, GREEN, GOLD = "#2f6fd0", "#c23a4b", "#2f9159", "#e9bc5a"
NIGHT, SLATE, GREY = "#11151c", "#2b313b", "#7a818c"


# --- Shapes. Each takes its fill, and may take an opacity and an edge: colour, width, opacity. --------------

def num(value):
    return f"{value:.1f}".removesuffix(".0")


def mix(color, other, share):
    """The colour moved towards the other by a share of the way."""
    parts = [(int(color[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(a + (b - a) * share):02x}" for a, b in parts)


def paint(fill, opacity=1, edge=None, transform=None):
    result = f' fill="{fill}"' + f' fill-opacity="{opacity:.2f}"' * (opacity < 1)
    if edge:
        color, width, opacity = (*edge, 1)[:3]
        result += f' stroke="{color}" stroke-width="{num(width)}"'
        result += ' stroke-linecap="round" stroke-linejoin="round"'
        result += f' stroke-opacity="{opacity:.2f}"' * (opacity < 1)
    return result + f' transform="{transform}"' * bool(transform)


def path(d, fill, **more):
    return f'<path d="{d}"{paint(fill, **more)}/>'


def line(d, color, width, opacity=1):
    return path(d, "none", edge=(color, width, opacity))


def disc(x, y, r, fill, **more):
    return f'<circle cx="{num(x)}" cy="{num(y)}" r="{num(r)}"{paint(fill, **more)}/>'


def ring(x, y, r, color, width):
    return disc(x, y, r, "none", edge=(color, width))


def box(x, y, width, height, radius, fill, **more):
    return (f'<rect x="{num(x)}" y="{num(y)}" width="{num(width)}" height="{num(height)}" rx="{num(radius)}"'
            f'{paint(fill, **more)}/>')


def group(transform, *shapes):
    return f'<g transform="{transform}">{"".join(shapes)}</g>'


def shade(*stops):
    """A gradient to fill with url(#shade), from top to bottom: the light falls from above."""
    stops = "".join(f'<stop offset="{i / (len(stops) - 1):g}" stop-color="{color}" stop-opacity="{opacity}"/>'
                    for i, (color, opacity) in enumerate(stops))
    # The reader wants the ends in percent.
    return f'<linearGradient id="shade" x2="0%" y2="100%">{stops}</linearGradient>'


def relief(color):
    return shade((mix(color, WHITE, 0.12), 1), (mix(color, BLACK, 0.12), 1))


def picture(name, width, height, *shapes, view=None):
    """A file. With a view, the shapes are drawn in that many units a side."""
    view = f' viewBox="0 0 {view} {view}"' if view else ""
    file = HERE / f"{name}.svg"
    file.parent.mkdir(parents=True, exist_ok=True)
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}"{view}>'
    file.write_text("\n".join([head, *shapes, "</svg>\n"]))


@cache
def font(face):
    found = TTCollection("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc").fonts[face]
    return found.getGlyphSet(), found.getBestCmap()


SIMPLIFIED, TRADITIONAL = 2, 3  # the font's faces


def letters(text, x, y, height, fill, width=math.inf, spacing=0, face=SIMPLIFIED, **more):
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
    wide = min(tall, width / (x1 - x0))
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


def star(x, y, r, fill):
    points = [(x + s * math.sin(i * math.pi / 5), y - s * math.cos(i * math.pi / 5))
              for i in range(10) for s in [r if i % 2 == 0 else r * 0.48]]
    return path("M" + "L".join(f"{num(a)} {num(b)}" for a, b in points) + "z", fill, edge=(fill, r / 8))


def arc(x, y, inner, outer, start, end):
    """The outline of a piece of a ring, between two angles in degrees, clockwise from the top."""
    def at(r, degrees):
        angle = math.radians(degrees)
        return f"{num(x + r * math.sin(angle))} {num(y - r * math.cos(angle))}"
    return (f"M{at(outer, start)}A{outer} {outer} 0 0 1 {at(outer, end)}"
            f"L{at(inner, end)}A{inner} {inner} 0 0 0 {at(inner, start)}z")


# --- Cards --------------------------------------------------------------------------------------------------

CARD = 138, 186
RANKS = "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"
TWO_COLORS = (INK, "#cf2336") * 2
FOUR_COLORS = INK, "#cf2336", "#16803f", "#1f5fcb"


def card(*shapes):
    return box(1, 1, 136, 184, 11, PAPER, edge=(RIM, 1.5)), *shapes


def face(value, colors=FOUR_COLORS):
    """Cards in a hand overlap by half: the left half alone tells the card."""
    index, rank = divmod(value, 13)
    color = colors[index]
    return card(letters(RANKS[rank], 37, 38, 55, color, width=56, spacing=-40),
                suit(index, 37, 106, 46, color), suit(index, 102, 143, 58, color))


def draw_cards():
    for deck, colors in (("fourcolor", FOUR_COLORS), ("normal", TWO_COLORS)):
        for value in range(52):
            picture(f"{POKER}/{deck}/poker_{value}", *CARD, *face(value, colors))
        lattice = "".join(f"M{x} {y}l9 12l-9 12l-9 -12z"
                          for y in range(21, 160, 24) for x in range(24, 120, 18))
        picture(f"{POKER}/{deck}/poker_back_1", *CARD, relief("#35507f"), *card(
            box(8, 8, 122, 170, 6, "url(#shade)"), line(lattice, "#8ba3cc", 1.5, 0.6)))
    picture(f"{CRB}/poker_mask", *CARD, box(2, 2, 134, 182, 11, WHITE, opacity=0.07, edge=(WHITE, 2, 0.22)))


# --- Chips --------------------------------------------------------------------------------------------------

CHIPS = {1: "#dfe3e8", 2: "#6fb7e0", 5: "#c8384a", 10: "#2f6bc4", 20: "#737d8b", 25: "#2b8a54", 50: "#dd7a2c",
         100: "#272b35", 200: "#86583a", 500: "#7648ad", 1000: "#dfae35", 2000: "#d9779c", 5000: "#74202f",
         10000: "#0f7d84"}


def chip(color, mark, sign):
    spots = "".join(arc(32, 31, 23, 29.5, at - 14, at + 14) for at in range(0, 360, 60))
    return (disc(32, 32, 31, mix(color, BLACK, 0.45)), disc(32, 31, 29.5, color), path(spots, mark),
            disc(32, 31, 21.5, mix(color, BLACK, 0.1), edge=(mark, 1)), sign)


def draw_chips():
    for value, color in CHIPS.items():
        pale = value in (1, 1000)
        text = f"{value // 1000}K" if value >= 1000 else str(value)
        # Half as large as it is shown: the table doubles it.
        picture(f"{CRB}/chip/chip_{value}", 32, 32, *chip(
            color, mix(color, INK, 0.65) if pale else PAPER,
            letters(text, 32, 31, 21, INK if pale else WHITE, width=35)), view=64)
    picture(f"{CRB}/chip/chip", 64, 64, *chip(GOLD, PAPER, suit(0, 32, 31, 26, PAPER)))


# --- The cloth ----------------------------------------------------------------------------------------------

def draw_cloth():
    themes = ("#552b34", "#341a21"), ("#2c3036", "#15171b"), ("#1d4a74", "#102c4a"), ("#1d5a43", "#0f3628")
    for number, (middle, edge) in enumerate(themes, 1):
        picture(f"{COMMON}/desktop_background_{number}", 1242, 2208,
                '<radialGradient id="light" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="1" '
                'gradientTransform="translate(621 1050) scale(1000 1500)">',
                f'<stop offset="0" stop-color="{middle}"/>', f'<stop offset="1" stop-color="{edge}"/>',
                "</radialGradient>",
                box(-5, -5, 1252, 2218, 0, "url(#light)"))

    # Prints. The chips lie in the middle and below, so the sign stands in a gap of the upper edge.
    def field(name, width, height, gap, sign):
        middle = width / 2
        outline = (f"M{middle + gap} 15H{width - 42}a38 38 0 0 1 38 38V{height - 42}a38 38 0 0 1 -38 38"
                   f"H42a38 38 0 0 1 -38 -38V53a38 38 0 0 1 38 -38H{middle - gap}")
        picture(f"crbpoker/{name}", width, height,
                path(outline, BLACK, opacity=0.14, edge=(WHITE, 3, 0.38)), sign)
    field("cn/table/jackpotwjh", 311, 165, 22, star(155.5, 15, 12, mix(GOLD, BLACK, 0.15)))
    for folder, ante, bet, name, height in (("cn", "下注", "加注", "加勒比扑克", 25),
                                            ("eng", "ANTE", "RAISE", "CARIBBEAN STUD", 20)):
        for file, width, word in (("xiazhu", 281, ante), ("jiazhu", 282, bet)):
            field(f"{folder}/table/{file}", width, 189, 52,
                  letters(word, width / 2, 15, height, WHITE, spacing=100, opacity=0.7))
        # The room's details are written over the upper part.
        picture(f"crbpoker/{folder}/table/logo", 347, 205,
                letters(name, 173.5, 192, height, WHITE, width=340, spacing=150, opacity=0.45))


# --- Buttons ------------------------------------------------------------------------------------------------

def draw_buttons():
    folder = f"{CRB}/button"
    for name, color in (("blue", BLUE), ("blue_pressed", mix(BLUE, BLACK, 0.3)), ("red", RED),
                        ("red_pressed", mix(RED, BLACK, 0.3)), ("disabled", "#4a515c")):
        picture(f"{folder}/{name}", 159, 159, relief(color),
                disc(79.5, 79.5, 77, "url(#shade)", edge=(mix(color, WHITE, 0.35), 2.5)))
    picture(f"{folder}/fold", 159, 159,
            group("translate(92 76) rotate(18)", box(-21, -31, 42, 62, 6, "none", edge=(WHITE, 7, 0.55))),
            group("translate(68 80) rotate(-14)", box(-21, -31, 42, 62, 6, RED, edge=(WHITE, 7)),
                  line("M-9 -9L9 9M9 -9L-9 9", WHITE, 7)))
    picture(f"{folder}/raise", 159, 159, line("M50 80L79.5 50L109 80M50 110L79.5 80L109 110", WHITE, 13))

    # The delay item: a clock that gives more time.
    for ending, color, back in (("", GOLD, SLATE), ("_pressed", mix(GOLD, BLACK, 0.3), "#1d2128"),
                                ("_disabled", GREY, "#3a4049")):
        picture(f"{folder}/delay{ending}", 120, 120, disc(60, 60, 55, back, edge=(color, 5)),
                line("M60 32V60L78 70", color, 7), line("M60 92V100M28 60H20M92 60H100", color, 5, 0.6),
                disc(93, 93, 21, color), line("M93 83V103M83 93H103", back, 6))

    # The slider of the ante. Its bar lies flat here and is turned upright; the number plates hide its ends.
    picture(f"{folder}/slider_back", 100, 100,
            box(1.5, 1.5, 97, 97, 28, NIGHT, opacity=0.96, edge=(WHITE, 2, 0.25)))
    picture(f"{folder}/slider_bar", 450, 20, box(-5, -5, 460, 30, 0, "#5b6470"))
    picture(f"{folder}/slider_progress", 450, 20, box(-5, -5, 460, 30, 0, "#3fae6d"))
    picture(f"{folder}/number_dark", 198, 83, box(2, 2, 194, 79, 16, SLATE, edge=(GREY, 2)))
    picture(f"{folder}/number_white", 197, 83, box(2, 2, 193, 79, 16, PAPER, edge=(RIM, 2)))

    for ending, color in (("", GOLD), ("_pressed", mix(GOLD, BLACK, 0.2)), ("_disable", "#8b919b")):
        picture(f"{COMMON}/ready_btn{ending}-i6p", 309, 109, relief(color),
                box(1, 1, 307, 107, 33, "url(#shade)"))


def draw_menu():
    bubble = "M34 28H62Q70 28 70 36V53Q70 61 62 61H48L36 71V61H34Q26 61 26 53V36Q26 28 34 28z"
    icons = {
        "ic_note{}-i6p": [line("M32 64V50M48 64V34M64 64V42", WHITE, 8)],
        "ic_rightmenu{}-i6p": [line("M31 40A20 20 0 1 1 30 56M31 28V41H44M48 38V49L56 54", WHITE, 6)],
        "btn_voice{}-i6p": [box(39, 25, 18, 30, 9, WHITE),
                            line("M31 46A17 17 0 0 0 65 46M48 64V72M39 72H57", WHITE, 5)],
        "bulletscreen/ic_danmu_btn{}": [path(bubble, WHITE), line("M37 40H59M37 50H51", SLATE, 4.5)],
    }
    for ending, opacity in (("", 0.5), ("_pressed", 0.85)):
        for name, icon in icons.items():
            picture(f"{COMMON}/{name.format(ending)}", 96, 96,
                    disc(48, 48, 45, BLACK, opacity=opacity), *icon)
        picture(f"{COMMON}/ic_menu{ending}-i6p", 176, 176, disc(88, 88, 48, BLACK, opacity=opacity),
                line("M68 72H108M68 88H108M68 104H108", WHITE, 7))
    # The button lies at its lower edge, under a finger, so the waves rise above it.
    picture(f"{COMMON}/record_pressed_image", 180, 180, ring(90, 132, 46, GOLD, 4),
            line("M37 79A75 75 0 0 1 143 79", GOLD, 8), line("M17 59A103 103 0 0 1 163 59", GOLD, 8, opacity=0.5))


# --- Jackpot ------------------------------------------------------------------------------------------------

def draw_jackpot():
    picture(f"{CRB}/table/dahao", 35, 35, disc(17.5, 17.5, 16.5, SLATE, edge=(GOLD, 1.5)),
            star(17.5, 18, 10, GOLD))
    for frame in range(1, 11):  # the first is the side bet switched off; the others glow and fade
        light = 0 if frame == 1 else 0.55 + 0.45 * math.sin((frame - 1) / 10 * math.pi)
        color = mix(GREY, GOLD, light)
        picture(f"{CRB}/jackpotbtn/jackpot{frame}", 160, 160,
                disc(80, 80, 76, mix(SLATE, "#6b4d16", light * 0.7), edge=(color, 5)),
                star(80, 82, 40, color))
    for frame in range(1, 10):  # the first is shown until a side bet comes: nothing to see
        light = math.sin((frame - 1) / 8 * math.pi)
        picture(f"{CRB}/jackpot/jpjb{frame}", 310, 166,
                box(4, 15, 302, 147, 38, GOLD, opacity=light * 0.16, edge=(GOLD, 5, light)))
    for frame in range(1, 10):  # a soft light passes over the letters
        picture(f"{CRB}/jackpotpool/jpsg{frame}", 320, 96, *(
            letters(letter, 46 + i * 33, 61, 33, mix(GOLD, "#fff3cf", max(0, 1 - abs(i + 1 - frame) / 2)))
            for i, letter in enumerate("JACKPOT")))
    picture(f"{CRB}/table/jackpotdiwen", 762, 80,
            box(1.5, 1.5, 759, 77, 38, NIGHT, opacity=0.6, edge=(GOLD, 2, 0.5)))


# --- Around the table ---------------------------------------------------------------------------------------

def draw_furniture():
    wood, dark, light, back = "#2a2422", "#191514", "#5d514b", "#33497a"
    # The shade under the menu. Cloth may show above and below it, so it fades on both sides.
    picture(f"{CRB}/table/zhuobian", 1280, 128, shade((BLACK, 0), (BLACK, 0.35), (BLACK, 0)),
            box(-5, 0, 1290, 128, 0, "url(#shade)"))
    picture(f"{CRB}/table/paihe", 209, 243, group(
        "translate(104 124) rotate(24)",
        box(-62, -88, 124, 176, 16, dark), box(-62, -92, 124, 176, 16, wood, edge=(light, 2)),
        box(-42, -74, 84, 96, 8, dark),
        *(box(-38, -68 + i * 5, 76, 96, 6, (PAPER, "#d9d6cd")[i % 2]) for i in range(6)),
        box(-31, -36, 62, 82, 4, back), suit(0, 0, 4, 34, "#8ba3cc"),
        box(-62, 38, 124, 46, 16, wood, edge=(light, 2))))
    picture(f"{CRB}/table/jiazi", 153, 190, group(
        "translate(76 95) rotate(-12)",
        box(-52, -72, 104, 150, 14, dark), box(-52, -76, 104, 150, 14, wood, edge=(light, 2)),
        box(-39, -62, 78, 122, 8, dark), box(-33, -44, 66, 98, 5, back, edge=(PAPER, 4)),
        suit(0, 0, 5, 32, "#8ba3cc")))
    # The dealer's chips, seen from their edges; the screen's edge cuts the upper half off.
    chips = [box(47 + i * 65, 52 + j * 8, 54, 7, 3, mix(CHIPS[value], BLACK, (0.1, 0.25)[j % 2]))
             for i, value in enumerate((1, 5, 10, 25, 2000, 500, 1000)) for j in range(6)]
    picture(f"{CRB}/table/hezi", 538, 120, box(4, -20, 530, 136, 20, dark),
            box(4, -20, 530, 132, 20, wood, edge=(light, 2)), *chips)
    picture(f"{CRB}/Bank", 65, 65, disc(32.5, 34, 30, BLACK, opacity=0.3),
            disc(32.5, 32, 30, PAPER, edge=(RIM, 1.5)), letters("D", 33, 32, 27, INK))


# --- Seats --------------------------------------------------------------------------------------------------

SPEAKER = "M6 17H13L23 8V36L13 27H6z"


def draw_seats():
    for name, color in (("blue", "#2a5ca8"), ("red", "#a93241"), ("gray", "#4a515c")):
        picture(f"{CRB}/{name}", 127, 57, box(1, 1, 125, 55, 17, color, edge=(mix(color, WHITE, 0.3), 1.5)))
    picture(f"{COMMON}/ic_game_defaulthead_man-i6p", 160, 160,
            disc(80, 80, 78, "#4b5768", edge=("#8b96a6", 3)),
            disc(80, 62, 27, "#b6c0ce"),
            path("M31 130C34 105 54 96 80 96C106 96 126 105 129 130A70 70 0 0 1 31 130z", "#b6c0ce"))
    picture(f"{COMMON}/ic_empty-i6p", 150, 150, disc(75, 75, 72, BLACK, opacity=0.25, edge=(WHITE, 3, 0.3)))
    picture(f"{COMMON}/countdown_mask-i6p", 176, 176, disc(88, 88, 80, BLACK, opacity=0.5))
    picture(f"{COMMON}/countdown_ring-i6p", 176, 176, ring(88, 88, 80, "#f4c95d", 9))
    picture(f"{COMMON}/ic_heand_cover-i6p", 80, 80, disc(40, 40, 39, BLACK, opacity=0.5))
    picture(f"{COMMON}/ic_voicepao-i6p", 140, 50, box(1, 1, 138, 42, 18, NIGHT),
            path("M62 42H78L70 50z", NIGHT))
    picture(f"{COMMON}/ic_action_yellow", 100, 60, box(1, 1, 98, 58, 16, "#b5791c"))
    # Stamps: a slanted band over the darkened head, for a line of text or for two.
    for name, color, width, height in (("ic_delegate_image", "#dfe3e8", 156, 46),
                                       ("ic_delegate_big_image", GOLD, 144, 76)):
        picture(f"{COMMON}/{name}", 160, 160, disc(80, 80, 78, BLACK, opacity=0.45),
                group("translate(80 80) rotate(-30)", box(-width // 2, -height // 2, width, height, 8, color)))
    waves = "M28 17Q31 22 28 27", "M32 12Q38 22 32 32", "M36 7Q45 22 36 37"
    for count in range(1, 4):
        picture(f"{COMMON}/sound_others_{count}@2x", 44, 44, path(SPEAKER, WHITE),
                line("".join(waves[:count]), WHITE, 3))
    picture(f"{COMMON}/remark/icon_mute", 58, 58, disc(29, 29, 28, NIGHT, opacity=0.85),
            group("translate(7 7)", path(SPEAKER, WHITE), line("M29 17L39 27M39 17L29 27", WHITE, 3.5)))


def draw_win():
    """A star rises, and stays in a ring. Half as large as it is shown."""
    rays = line("".join(f"M{num(32 + 24 * math.sin(a))} {num(32 - 24 * math.cos(a))}"
                        f"L{num(32 + 30 * math.sin(a))} {num(32 - 30 * math.cos(a))}"
                        for a in (math.pi / 5 * i for i in range(1, 10, 2))), "#f7dc96", 2.5)
    medal = disc(32, 32, 28, SLATE, opacity=0.75, edge=(GOLD, 2.5))
    frames = [], [], [rays], [rays], [medal], [medal]
    for number, (size, behind) in enumerate(zip((7, 14, 18, 21, 21, 19), frames), 1):
        picture(f"{COMMON}/win/win_{number}", 64, 64, *behind, star(32, 33, size, GOLD))


# --- Signs --------------------------------------------------------------------------------------------------

def draw_signs():
    for strength, lit in enumerate((0, 1, 3, 4)):
        bars = [box(2 + i * 17, 24 - i * 7, 11, 6 + i * 7, 2, WHITE, opacity=0.7 if i < lit else 0.2)
                for i in range(4)]
        if strength == 0:
            bars[3] = line("M56 3L66 13M66 3L56 13", "#ff6b57", 4)
        picture(f"{COMMON}/signal/ic_singal_{strength}-i6p", 72, 31, *bars)
    picture(f"{COMMON}/signal/bettery-i6p", 89, 35, box(1.5, 1.5, 78, 32, 7, "none", edge=(WHITE, 3, 0.55)),
            box(83, 11, 5, 13, 2, WHITE, opacity=0.55))
    picture(f"{COMMON}/signal/betteryin-i6p", 89, 35, box(5, 5, 71, 25, 4, WHITE))
    picture(f"{COMMON}/signal/ic_singal_charge", 25, 38,
            path("M15 1L3 21H11L9 37L22 15H14z", WHITE, opacity=0.7))

    for name, color, sign in (("confirm", GREEN, "M52 84L74 106L114 62"),
                              ("wrong", RED, "M58 58L106 106M106 58L58 106"),
                              ("warning", "#d08a22", "M82 46V92M82 116V117")):
        picture(f"{COMMON}/ic_weaktips_{name}", 164, 164, disc(82, 82, 78, color), line(sign, WHITE, 14))

    for name, opacity in ((f"{CRB}/blank", 0), (f"{COMMON}/btn_blank-i6p", 0), (f"{COMMON}/dark", 0.5)):
        picture(name, 16, 16, box(-1, -1, 18, 18, 0, BLACK, opacity=opacity))

    for ending, coin, gem in (("", GOLD, "#58b7ea"), ("_disable", "#8b919b", "#8b919b")):
        dark = mix(coin, BLACK, 0.3)
        picture(f"{COMMON}/ic_coin{ending}-i6p", 40, 40, disc(20, 20, 18, coin), ring(20, 20, 13, dark, 2),
                suit(0, 20, 20, 16, dark))
        picture(f"{COMMON}/ic_da_icon{ending}-i6p", 40, 40, path("M11 6H29L38 16L20 36L2 16z", gem),
                path("M11 6H29L38 16H2z", mix(gem, WHITE, 0.35)),
                path("M13 16H27L20 36z", mix(gem, BLACK, 0.15)))
    picture(f"{COMMON}/common_check_blank", 64, 64, box(6, 6, 52, 52, 12, "none", edge=("#8b96a6", 4)))
    picture(f"{COMMON}/common_check_select", 64, 64, box(4, 4, 56, 56, 13, BLUE),
            line("M18 33L28 43L46 22", WHITE, 7))


# --- Dialogs and loading ------------------------------------------------------------------------------------

# The hand types, best first; a minus marks the cards that don't count.
HANDS = ("10S JS QS KS AS", "5H 6H 7H 8H 9H", "9S 9H 9C 9D KS-", "QS QH QD 7C 7D", "2D 6D 9D JD KD",
         "5S 6H 7C 8D 9S", "8S 8H 8D KC- 4S-", "KS KD 6H 6C AS-", "JH JC AS- 8D- 3C-", "AS KD- 9H- 7C- 4S-")


def draw_dialogs():
    for number, hand in enumerate(HANDS, 1):
        cards = []
        for place, name in enumerate(hand.split()):
            shown = name.removesuffix("-")
            value = "SHCD".index(shown[-1]) * 13 + RANKS.index(shown[:-1])
            dim = [box(0, 0, 138, 186, 11, BLACK, opacity=0.5)] if shown != name else []
            cards.append(group(f"translate({place * 90} 5) scale(0.609)", *face(value), *dim))
        picture(f"{COMMON}/prompt/ic_prompt_image{number}", 444, 124, *cards)

    boy, girl = "#58a6ea", "#e57ba3"
    picture(f"{COMMON}/remark/male", 56, 42, ring(24, 25, 11, boy, 4.5),
            line("M32 17L42 7M32 7H42V17", boy, 4.5))
    picture(f"{COMMON}/remark/female", 56, 42, ring(28, 14, 10, girl, 4.5),
            line("M28 24V39M21 32H35", girl, 4.5))
    for ending, color in (("", "#b6c0ce"), ("_pressed", GREY)):
        picture(f"{COMMON}/remark/edit{ending}", 54, 44, path("M13 37L16 27L35 8L42 15L23 34z", color),
                line("M28 39H42", color, 3.5))
    for name, color, sign in (("normal", BLUE, "M28 16Q33 22 28 28M33 11Q41 22 33 33"),
                              ("mute", "#4a515c", "M29 17L39 27M39 17L29 27")):
        picture(f"{COMMON}/remark/play_voice_{name}", 84, 84, disc(42, 42, 40, color),
                group("translate(14 11) scale(1.4)", path(SPEAKER, WHITE), line(sign, WHITE, 3)))

    for level in range(1, 5):
        bars = [box(365 + side * (90 + i * 38), 90 - high / 2, 14, high, 7, WHITE if i < level * 2 else GREY)
                for i, high in enumerate((46, 78, 58, 96, 70, 50, 34, 24)) for side in (-1, 1)]
        picture(f"{COMMON}/microphone/record_voice_{level}", 745, 180, *bars, box(349, 34, 46, 76, 23, WHITE),
                line("M332 86A40 40 0 0 0 412 86M372 128V150M350 150H394", WHITE, 9))
    for name, color in (("normal", NIGHT), ("middle", "#1d3f74"), ("cool", "#6b4d16")):
        picture(f"{COMMON}/bulletscreen/ic_{name}_bgimage", 400, 132,
                box(2, 2, 396, 128, 60, color, opacity=0.8, edge=(mix(color, WHITE, 0.4), 2)))
    for folder, color in (("transition", WHITE), ("transition1", GOLD)):
        for ending, name, height in (("", "扑克俱乐部", 50), ("_fanti", "撲克俱樂部", 50), ("_e", "POKER CLUB", 42)):
            picture(f"{COMMON}/{folder}/transition_logo{ending}", 480, 240,
                    *(suit(i, 132 + i * 72, 80, 54, color) for i in range(4)),
                    letters(name, 240, 180, height, color, spacing=120,
                            face=TRADITIONAL if ending else SIMPLIFIED))


# --- Sprite sheets ------------------------------------------------------------------------------------------

def sheet(animation, steps, order, width=80, height=80):
    """The sheet of an animation in the client's tables: its steps in a row, and the step of each frame."""
    picture(animation["plistpng"].removesuffix(".png"), width * len(steps), height,
            *(group(f"translate({width * place} 0)", *shapes) for place, shapes in enumerate(steps)))
    frames = (f"<key>{animation['plistimage'] % number}</key><dict><key>frame</key>"
              f"<string>{{{{{width * step},0}},{{{width},{height}}}}}</string></dict>"
              for number, step in enumerate(order, 1))
    (HERE / animation["plist"]).write_text("\n".join([
        '<?xml version="1.0" encoding="UTF-8"?>', '<plist version="1.0">', "<dict>", "<key>frames</key>",
        "<dict>", *frames, "</dict>", "</dict>", "</plist>\n"]))


def table(name):
    return json.loads((HERE.parent / f"src/configdata/{name}.json").read_text())


# --- Faces that players show --------------------------------------------------------------------------------

FACE_STEPS = 6  # a face repeats them for as many frames as its table asks for


def moods(step):
    """What the twelve faces show on their discs at a step of their movement."""
    swing = math.sin(2 * math.pi * step / FACE_STEPS)
    rise = step / FACE_STEPS

    def eye(x, kind):
        shapes = {"open": "M0 -2V2", "shut": "M-4 0H4", "glad": "M-5 2Q0 -5 5 2", "sad": "M-5 -1Q0 5 5 -1"}
        return group(f"translate({x} 36)", line(shapes[kind], INK, 4))

    def eyes(kind):
        return eye(29, kind) + eye(51, kind)

    def drop(x, y):
        return path("M0 0C5 7 5 12 0 12C-5 12 -5 7 0 0z", "#58b7ea", transform=f"translate({x} {num(y)})")

    smile, frown = line("M26 51Q40 64 54 51", INK, 4), line("M28 58Q40 46 52 58", INK, 4)
    hearts = [suit(1, x, 36, 18 + 3 * swing, RED) for x in (28, 52)]
    glasses = [box(x, 29 + 2 * swing, width, height, radius, INK)
               for x, width, height, radius in ((18, 20, 14, 5), (42, 20, 14, 5), (13, 54, 4, 2))]
    stare = [disc(x, 35, r, color) for x in (28, 52) for r, color in ((7, WHITE), (3, INK))]
    sleep = group(f"translate(0 {num(6 - 10 * rise)})", line("M56 14H66L56 24H66", WHITE, 3))
    return (
        [eyes("shut" if step == 3 else "open"), smile],
        [eyes("glad"), path("M24 48H56C55 68 25 68 24 48z", INK), drop(13, 38 + 4 * swing),
         drop(67, 38 + 4 * swing)],
        [*hearts, smile],
        [*glasses, smile],
        [eye(29, "open"), eye(51, "shut" if step < 3 else "open"), smile],
        [eyes("glad"), box(34, 52, 13, 12 + 3 * swing, 6, "#e0566b"), line("M26 51Q40 58 54 51", INK, 4)],
        [eyes("shut"), disc(40, 55, 4 + swing, INK), suit(1, 58, 54 - 34 * rise, 14, RED)],
        [*stare, disc(40, 56, 7 + 2 * swing, INK)],
        [eyes("sad"), frown, drop(27, 40 + 22 * rise)],
        [eyes("open"), line("M21 26L34 31M59 26L46 31", INK, 4), frown],
        [eyes("shut"), disc(40, 55, 4, INK), sleep],
        [eyes("open"), line("M30 55H50", INK, 4), drop(62, 18 + 8 * rise)],
    )


def draw_face(face, number, is_magic):
    """The still picture and the sheet of a row in the tables of faces. A magic face stands among stars."""
    skin = "#e2574c" if number == 9 else "#f4c64f"
    steps = []
    for step in range(FACE_STEPS):
        swing = math.sin(2 * math.pi * step / FACE_STEPS)
        tilt = f"rotate({num(5 * swing)} 40 42)"
        stars = [star(x, y, 5 + 2 * swing * side, "#bfa4f2")
                 for x, y, side in ((9, 14, 1), (71, 12, -1), (8, 70, -1), (72, 70, 1))] if is_magic else []
        steps.append([*stars, group(tilt, disc(40, 42, 32, skin, edge=(mix(skin, BLACK, 0.25), 2)),
                                    *moods(step)[number])])
    picture(face["icon"].removesuffix(".png"), 80, 80, *steps[0])
    sheet(face, steps, [frame % FACE_STEPS for frame in range(face["num"])])


def draw_faces():
    for name in "gamefacedata", "gamemagicfacedata_cn", "gamemagicfacedata_eng":
        for number, face in enumerate(table(name)):
            draw_face(face, number, "magic" in name)


# --- Items that players throw at each other -----------------------------------------------------------------

ITEM_STEPS = 6


def things():
    """The items by the folders of their pictures, with the colour of what flies about where they land."""
    wood, steel = "#8a5a33", "#7f8c9b"
    mug = [ring(20, 50, 9, GOLD, 5), box(22, 32, 34, 38, 6, GOLD),
           *(disc(x, 31, 9, PAPER) for x in (28, 39, 50)),
           line("M32 46V60M46 46V60", mix(GOLD, BLACK, 0.25), 4)]
    fish = [path("M62 40L76 28V52z", "#e08a3c"), path("M8 40Q34 14 64 40Q34 66 8 40z", "#f0a04b"),
            disc(24, 37, 3, INK), line("M38 30Q44 40 38 50", "#b96a26", 3)]
    return {
        "machinegun": ([path("M48 38H76V54H62L56 46H48z", wood), box(26, 32, 32, 14, 3, steel),
                        box(4, 36, 26, 5, 2, INK), path("M36 46H46L43 64H33z", INK)], "#ffb648"),
        "chicken": ([disc(26, 14, 5, RED), disc(34, 14, 5, RED), path("M18 28L6 33L18 37z", GOLD),
                     disc(46, 48, 24, PAPER), disc(29, 29, 14, PAPER), disc(25, 27, 2.5, INK),
                     line("M42 46Q52 60 62 44", RIM, 4), line("M40 70V77M52 70V77", GOLD, 4)], PAPER),
        "dung": ([box(30, 12, 20, 22, 10, wood), box(20, 28, 40, 22, 11, wood), box(10, 46, 60, 24, 12, wood),
                  *(disc(x, 40, r, color) for x in (32, 48) for r, color in ((6, WHITE), (3, INK))),
                  line("M30 56Q40 64 50 56", INK, 4)], wood),
        "cheers": (mug, PAPER),
        "kiss": ([path("M8 40C20 20 33 25 40 32C47 25 60 20 72 40C58 64 22 64 8 40z", "#d8344f"),
                  line("M14 40Q40 48 66 40", "#7d1528", 4)], "#f06a85"),
        "bomb": ([line("M50 26Q58 12 68 18", wood, 4), star(69, 18, 7, "#ffb648"), disc(36, 46, 25, INK),
                  line("M22 40Q25 30 34 28", GREY, 4)], "#ff7a3c"),
        "comfort": ([line("M30 24Q24 16 30 8M44 24Q38 16 44 8", WHITE, 4, opacity=0.6),
                     ring(60, 46, 9, PAPER, 5), path("M16 32H60V50Q60 66 44 66H32Q16 66 16 50z", PAPER),
                     suit(1, 38, 48, 18, RED)], "#f06a85"),
        "thumbsup": ([box(8, 36, 14, 34, 4, BLUE),
                      path("M24 38L38 10Q50 8 46 32H66Q74 34 70 44L64 66H24z", "#f4c64f"),
                      line("M52 44H68M50 55H65", "#b98d24", 3)], GOLD),
        "shark": ([path("M34 28L44 6L56 30z", steel), path("M4 28L20 42L4 58Q2 44 4 28z", steel),
                   path("M12 42Q44 12 78 42Q46 66 12 42z", steel),
                   path("M78 42Q62 44 52 56Q70 54 78 42z", PAPER),
                   disc(62, 36, 3, INK)], "#58b7ea"),
        "fishing": (fish, "#58b7ea"),
    }


def draw_item(item):
    """An item swells where it is thrown from, and sends its sparks out where it lands."""
    folder = item["from"].removesuffix("/from.png")
    name = folder.split("/")[-1]
    thing, color = things()[name]

    def sized(size, tilt=0):
        rest = num(40 - 40 * size)
        return group(f"translate({rest} {rest}) scale({size:.2f})", group(f"rotate({tilt} 40 40)", *thing))

    def sparks(step):
        way = 18 + 3.5 * step
        return [disc(40 + way * math.sin(angle), 40 - way * math.cos(angle), 5 - step * 0.6, color)
                for angle in (math.pi / 4 * i for i in range(8))]

    parts = {"from": [[sized(min(1, 0.5 + 0.15 * step), 6 * (-1) ** step)] for step in range(ITEM_STEPS)],
             "fly": [[sized(0.9, tilt)] for tilt in (-8, 8)],
             "to": [[*sparks(step), sized(0.7 + 0.1 * (step % 2))] for step in range(ITEM_STEPS)]}
    sizes = {}
    if name == "machinegun":  # stays at the sender's head; its shots are stretched over the whole way
        parts["from"] = [thing, [star(6, 38, 5, color), *thing]]
        parts["fly"] = [[box(x, 8, 14, 4, 2, color) for x in places] for places in ((4, 44), (24, 64))]
        parts["to"] = [[star(x, y, 9, color)] for x, y in ((30, 28), (52, 44), (34, 54), (50, 26))]
        sizes["fly"] = 80, 20
    elif name == "fishing":  # the line leaves from the rod's tip, high above the head
        parts["from"] = [[line(f"M{x} 100Q{x + 4} 40 40 6", "#8a5a33", 4), disc(x + 1, 92, 5, INK)]
                         for x in (30, 32)]
        sizes["from"] = 80, 140

    for key, cover in ("icon", []), ("disableicon", [disc(40, 40, 40, NIGHT, opacity=0.6)]):
        picture(item[key].removesuffix(".png"), 80, 80, *thing, *cover)
    for part, steps in parts.items():
        if part + "sheet" not in item:
            continue
        animation, size = item[part + "sheet"], sizes.get(part, (80, 80))
        count = animation["num"]
        order = [frame * len(steps) // count if len(steps) == ITEM_STEPS else frame % len(steps)
                 for frame in range(count)]
        sheet(animation, steps, order, *size)
        picture(f"{folder}/{part}", *size, *steps[0])
    if name == "machinegun":
        picture(f"{folder}/fly", 160, 20, *parts["fly"][0])  # a frame is shown at twice its share
    elif name == "fishing":
        picture(f"{folder}/fly", 160, 4, box(0, 1, 160, 2, 0, PAPER))


def draw_items():
    for item in table("gameitemdata"):
        draw_item(item)


# --- The sparks of the countdown ----------------------------------------------------------------------------

def sparks(name, **values):
    settings = {"emitterType": 0, "duration": -1, "blendFuncSource": 770, "blendFuncDestination": 1,
                "angle": 90, "angleVariance": 180, "finishParticleSize": 2,
                "startColorRed": 1, "startColorGreen": 0.82, "startColorBlue": 0.45,
                "finishColorRed": 0.95, "finishColorGreen": 0.6, "finishColorBlue": 0.2,
                "finishColorAlpha": 0, **values}
    (HERE / f"{COMMON}/particle/{name}.plist").write_text("\n".join([
        '<?xml version="1.0" encoding="UTF-8"?>', '<plist version="1.0">', "<dict>",
        "<key>textureFileName</key><string>spark.png</string>",
        *(f"<key>{key}</key><real>{value}</real>" for key, value in settings.items()),
        "</dict>", "</plist>\n"]))


def draw_sparks():
    picture(f"{COMMON}/particle/spark", 32, 32, *(
        disc(16, 16, r, WHITE, opacity=opacity) for r, opacity in ((15, 0.12), (11, 0.25), (7, 0.5), (4, 1))))
    sparks("countdown_trail", maxParticles=8, particleLifespan=0.9, particleLifespanVariance=0.2, speed=6,
           speedVariance=4, startParticleSize=12, startParticleSizeVariance=3, startColorAlpha=0.5)
    sparks("countdown_head", maxParticles=30, particleLifespan=0.3, particleLifespanVariance=0.1, speed=35,
           speedVariance=20, startParticleSize=14, startParticleSizeVariance=4, startColorAlpha=0.7)


if __name__ == "__main__":
    for draw in (draw_cards, draw_chips, draw_cloth, draw_buttons, draw_menu, draw_jackpot, draw_furniture,
                 draw_seats, draw_win, draw_signs, draw_dialogs, draw_faces, draw_items, draw_sparks):
        draw()
