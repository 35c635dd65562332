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


def down(top, bottom, top_opacity=1, bottom_opacity=1):
    """A gradient to fill with url(#down): the light falls from above. The reader wants its ends in percent."""
    def stop(offset, color, opacity):
        return f'<stop offset="{offset}" stop-color="{color}"' + f' stop-opacity="{opacity}"' * (opacity < 1) + "/>"
    return (f'<linearGradient id="down" x2="0%" y2="100%">{stop(0, top, top_opacity)}'
            f'{stop(1, bottom, bottom_opacity)}</linearGradient>')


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
FOUR_COLORS = INK, "#cf2336", "#16803f", "#1f5fcb"
RANKS = "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"


def card(*shapes):
    return box(1, 1, 136, 184, 11, PAPER, stroke="#a9a69c", stroke_width=1.5), *shapes


def face(value, colors=FOUR_COLORS):
    """Cards in a hand overlap by half: the left half alone tells the card."""
    index, rank = divmod(value, 13)
    color = colors[index]
    return card(letters(RANKS[rank], 37, 38, 55, color, width=56, spacing=-40), suit(index, 37, 106, 46, color),
                suit(index, 98, 140, 66, color))


def draw_cards():
    for deck, colors in (("fourcolor", FOUR_COLORS), ("normal", (INK, FOUR_COLORS[1]) * 2)):
        for value in range(52):
            picture(f"{POKER}/{deck}/poker_{value}", *CARD, *face(value, colors))
        back = "M" + "M".join(f"{x} {y}l9 12l-9 12l-9 -12z" for y in range(21, 160, 24) for x in range(24, 120, 18))
        picture(f"{POKER}/{deck}/poker_back_1", *CARD, *card(
            down("#3d5a8c", "#2c4470"), box(8, 8, 122, 170, 6, "url(#down)"),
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


def chip_spots():
    return "".join(arc(32, 31, 23, 29.5, at - 14, at + 14) for at in range(0, 360, 60))


def draw_chips():
    for value, color in CHIPS.items():
        dark = value in (1, 1000)
        mark, ink = (mix(color, INK, 0.65), INK) if dark else (PAPER, WHITE)
        # Drawn at 64, shown at twice the picture's size.
        picture(f"{CRB}/chip/chip_{value}", 32, 32,
                disc(32, 32, 31, mix(color, "#000000", 0.45)), disc(32, 31, 29.5, color),
                path(chip_spots(), mark),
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
                box(-5, -5, 1252, 2218, 0, "url(#g)"))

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

def round_button(name, color):
    picture(name, 159, 159, down(mix(color, WHITE, 0.12), mix(color, "#000000", 0.12)),
            disc(79.5, 79.5, 77, "url(#down)", stroke=mix(color, WHITE, 0.35), stroke_width=2.5))


def draw_buttons():
    for name, color in (("blue", BLUE), ("red", RED)):
        round_button(f"{CRB}/button/{name}", color)
        round_button(f"{CRB}/button/{name}_pressed", mix(color, "#000000", 0.3))
    round_button(f"{CRB}/button/disabled", "#4a515c")

    pen = {"stroke_width": 7, "stroke_linejoin": "round"}
    picture(f"{CRB}/button/fold", 159, 159,
            group([box(-21, -31, 42, 62, 6, "none", stroke=WHITE, stroke_opacity="0.55", **pen)],
                  "translate(92 76) rotate(18)"),
            group([box(-21, -31, 42, 62, 6, RED, stroke=WHITE, **pen), line("M-9 -9L9 9M9 -9L-9 9", WHITE, 7)],
                  "translate(68 80) rotate(-14)"))
    picture(f"{CRB}/button/raise", 159, 159, line("M50 80L79.5 50L109 80M50 110L79.5 80L109 110", WHITE, 13))

    # The delay item: a clock that gives more time.
    for ending, rim, face in (("", GOLD, "#2b313b"), ("_pressed", mix(GOLD, "#000000", 0.3), "#1d2128"),
                              ("_disabled", "#7a818c", "#3a4049")):
        picture(f"{CRB}/button/delay{ending}", 120, 120, disc(60, 60, 55, face, stroke=rim, stroke_width=5),
                line("M60 32V60L78 70", rim, 7), line("M60 92V100M28 60H20M92 60H100", rim, 5, stroke_opacity="0.6"),
                disc(93, 93, 21, rim), line("M93 83V103M83 93H103", face, 6))

    # The slider of the ante. Its bar lies flat here and is turned upright.
    picture(f"{CRB}/button/slider_back", 100, 100, box(1.5, 1.5, 97, 97, 28, "#12161d", fill_opacity="0.88",
                                                       stroke=WHITE, stroke_width=2, stroke_opacity="0.25"))
    picture(f"{CRB}/button/slider_bar", 450, 20, box(0, 4, 450, 12, 6, "#5b6470"))
    picture(f"{CRB}/button/slider_progress", 450, 20, box(0, 4, 450, 12, 6, "#3fae6d"))
    picture(f"{CRB}/button/number_dark", 198, 83, box(2, 2, 194, 79, 16, "#2b313b", stroke="#6b7482", stroke_width=2))
    picture(f"{CRB}/button/number_white", 197, 83, box(2, 2, 193, 79, 16, PAPER, stroke="#a9a69c", stroke_width=2))

    for ending, color in (("", GOLD), ("_pressed", mix(GOLD, "#000000", 0.2)), ("_disable", "#8b919b")):
        picture(f"{COMMON}/ready_btn{ending}-i6p", 309, 109, down(mix(color, WHITE, 0.2), color),
                box(1, 1, 307, 107, 33, "url(#down)"))

    # The menu's buttons, on a dark disc that stands off from every cloth.
    icons = {
        "ic_note{}-i6p": line("M32 64V50M48 64V34M64 64V42", WHITE, 8),
        "ic_rightmenu{}-i6p": line("M31 40A20 20 0 1 1 30 56M31 28V41H44M48 38V49L56 54", WHITE, 6),
        "btn_voice{}-i6p": box(39, 25, 18, 30, 9, WHITE) + line("M31 46A17 17 0 0 0 65 46M48 64V72M39 72H57", WHITE, 5),
        "bulletscreen/ic_danmu_btn{}": path("M34 28H62Q70 28 70 36V53Q70 61 62 61H48L36 71V61H34Q26 61 26 53V36Q26 28 34 28z",
                                            WHITE) + line("M37 40H59M37 50H51", "#262c36", 4.5),
    }
    for name, icon in icons.items():
        for ending, opacity in (("", "0.5"), ("_pressed", "0.85")):
            picture(f"{COMMON}/{name.format(ending)}", 96, 96, disc(48, 48, 45, "#0b0e13", fill_opacity=opacity), icon)
    for ending, opacity in (("", "0.5"), ("_pressed", "0.85")):
        picture(f"{COMMON}/ic_menu{ending}-i6p", 176, 176, disc(88, 88, 48, "#0b0e13", fill_opacity=opacity),
                line("M68 72H108M68 88H108M68 104H108", WHITE, 7))


# --- Jackpot ----------------------------------------------------------------------------------------------------

def draw_jackpot():
    picture(f"{CRB}/table/dahao", 35, 35, disc(17.5, 17.5, 16.5, "#2b313b", stroke=GOLD, stroke_width=1.5),
            star(17.5, 18, 10, GOLD))
    for frame in range(1, 11):  # the first is the side bet switched off; the others glow and fade
        light = 0 if frame == 1 else 0.55 + 0.45 * math.sin((frame - 1) / 10 * math.pi)
        color = mix("#7a818c", GOLD, light)
        picture(f"{CRB}/jackpotbtn/jackpot{frame}", 160, 160,
                disc(80, 80, 76, mix("#2b313b", "#6b4d16", light * 0.7), stroke=color, stroke_width=5),
                star(80, 82, 40, color))
    for frame in range(1, 10):  # the first is shown until a side bet comes: nothing to see
        light = math.sin((frame - 1) / 8 * math.pi)
        picture(f"{CRB}/jackpot/jpjb{frame}", 310, 166, *[] if light < 0.01 else [
            box(4, 4, 302, 158, 40, GOLD, fill_opacity=f"{light * 0.16:.2f}", stroke=GOLD, stroke_width=5,
                stroke_opacity=f"{light:.2f}")])
    for frame in range(1, 10):  # a soft light that passes over the letters
        word = [letters(letter, 56 + i * 36, 61, 36, mix(GOLD, "#fff3cf", max(0, 1 - abs(i + 1 - frame) / 2)))
                for i, letter in enumerate("JACKPOT")]
        picture(f"{CRB}/jackpotpool/jpsg{frame}", 320, 96, *word)
    picture(f"{CRB}/table/jackpotdiwen", 762, 80, box(1.5, 1.5, 759, 77, 38, "#0b0e13", fill_opacity="0.55",
                                                      stroke=GOLD, stroke_width=2, stroke_opacity="0.5"))


# --- Around the table -------------------------------------------------------------------------------------------

def draw_furniture():
    wood, dark, light = "#2a2422", "#191514", "#5d514b"
    # Lies on the cloth with nothing below it, so it fades out.
    picture(f"{CRB}/table/zhuobian", 1280, 128,
            down("#000000", "#000000", 0.4, 0),
            box(0, 2, 1280, 126, 0, "url(#down)"), box(0, 0, 1280, 2, 0, WHITE, fill_opacity="0.2"))
    picture(f"{CRB}/table/paihe", 209, 243, group([
        box(-62, -88, 124, 176, 16, dark), box(-62, -92, 124, 176, 16, wood, stroke=light, stroke_width=2),
        box(-42, -74, 84, 96, 8, dark),
        *(box(-38, -68 + i * 5, 76, 96, 6, "#d9d6cd" if i % 2 else PAPER) for i in range(6)),
        box(-31, -36, 62, 82, 4, "#33497a"), suit(0, 0, 4, 34, "#8ba3cc"),
        box(-62, 38, 124, 46, 16, wood, stroke=light, stroke_width=2)], "translate(104 124) rotate(24)"))
    picture(f"{CRB}/table/jiazi", 153, 190, group([
        box(-52, -72, 104, 150, 14, dark), box(-52, -76, 104, 150, 14, wood, stroke=light, stroke_width=2),
        box(-39, -62, 78, 122, 8, dark), box(-33, -44, 66, 98, 5, "#33497a", stroke=PAPER, stroke_width=4),
        suit(0, 0, 5, 32, "#8ba3cc")], "translate(76 95) rotate(-12)"))
    # The dealer's chips, seen from their edges; the screen's edge cuts the upper half off.
    colors = [CHIPS[value] for value in (1, 5, 10, 25, 100, 500, 1000)]
    rows = [box(47 + i * 65, 52 + j * 8, 54, 7, 3, mix(color, "#000000", 0.25 if j % 2 else 0.1))
            for i, color in enumerate(colors) for j in range(6)]
    picture(f"{CRB}/table/hezi", 538, 120, box(4, -20, 530, 136, 20, dark), box(4, -20, 530, 132, 20, wood, stroke=light,
                                                                           stroke_width=2), *rows)
    picture(f"{CRB}/Bank", 65, 65, disc(32.5, 34, 30, "#000000", fill_opacity="0.3"),
            disc(32.5, 32, 30, PAPER, stroke="#a9a69c", stroke_width=1.5), letters("D", 33, 32, 27, INK))


# --- Seats ------------------------------------------------------------------------------------------------------

def draw_seats():
    for name, color in (("blue", "#2a5ca8"), ("red", "#a93241"), ("gray", "#4a515c")):
        picture(f"{CRB}/{name}", 127, 57, box(1, 1, 125, 55, 17, color, stroke=mix(color, WHITE, 0.3), stroke_width=1.5))
    picture(f"{CRB}/chip/chip", 64, 64, disc(32, 32, 31, "#77591f"), disc(32, 31, 29.5, GOLD),
            path(chip_spots(), PAPER), disc(32, 31, 20, mix(GOLD, "#000000", 0.12), stroke=PAPER, stroke_width=1),
            suit(0, 32, 31, 24, PAPER))
    picture(f"{COMMON}/ic_game_defaulthead_man-i6p", 160, 160, disc(80, 80, 78, "#4b5768", stroke="#8b96a6", stroke_width=3),
            disc(80, 62, 27, "#b6c0ce"), path("M31 130C34 105 54 96 80 96C106 96 126 105 129 130A70 70 0 0 1 31 130z",
                                              "#b6c0ce"))
    picture(f"{COMMON}/ic_empty-i6p", 150, 150, disc(75, 75, 72, "#000000", fill_opacity="0.25", stroke=WHITE,
                                                     stroke_width=3, stroke_opacity="0.3"))
    picture(f"{COMMON}/countdown_mask-i6p", 176, 176, disc(88, 88, 80, "#000000", fill_opacity="0.5"))
    picture(f"{COMMON}/countdown_ring-i6p", 176, 176, ring(88, 88, 80, "#f4c95d", 9))
    picture(f"{COMMON}/ic_heand_cover-i6p", 80, 80, disc(40, 40, 39, "#000000", fill_opacity="0.5"))
    picture(f"{COMMON}/ic_voicepao-i6p", 140, 50, box(1, 1, 138, 42, 18, "#11151c", fill_opacity="0.85"),
            path("M62 42H78L70 50z", "#11151c", fill_opacity="0.85"))
    picture(f"{COMMON}/ic_action_yellow", 100, 60, box(1, 1, 98, 58, 16, "#b5791c"))
    # Stamps: a slanted band for the text over the darkened head.
    for name, color in (("ic_delegate_image", "#dfe3e8"), ("ic_delegate_big_image", GOLD)):
        picture(f"{COMMON}/{name}", 160, 160, disc(80, 80, 78, "#000000", fill_opacity="0.45"),
                group([box(-80, -23, 160, 46, 8, color)], "translate(80 80) rotate(-30)"))
    speaker = "M6 17H13L23 8V36L13 27H6z"
    waves = ("M28 17Q31 22 28 27", "M32 12Q38 22 32 32", "M36 7Q45 22 36 37")
    for count in range(1, 4):
        picture(f"{COMMON}/sound_others_{count}@2x", 44, 44, path(speaker, WHITE), line("".join(waves[:count]), WHITE, 3))
    picture(f"{COMMON}/remark/icon_mute", 58, 58, disc(29, 29, 28, "#11151c", fill_opacity="0.85"),
            group([path(speaker, WHITE), line("M29 17L39 27M39 17L29 27", WHITE, 3.5)], "translate(7 7)"))
    # Winning: a star rises and stays in a ring.
    for frame, (size, rim, rays) in enumerate(((7, 0, 0), (14, 0, 0), (19, 0, 1), (22, 0, 1), (20, 25, 1), (20, 28, 0)), 1):
        beams = "".join(f"M{num(32 + 24 * math.sin(a))} {num(32 - 24 * math.cos(a))}"
                        f"L{num(32 + 30 * math.sin(a))} {num(32 - 30 * math.cos(a))}"
                        for a in (math.pi / 5 * (2 * i + 1) for i in range(5)))
        picture(f"{COMMON}/win/win_{frame}", 64, 64, *[disc(32, 32, rim, "#2b313b", fill_opacity="0.75", stroke=GOLD,
                                                            stroke_width=2.5)] * (rim > 0),
                *[line(beams, "#f7dc96", 2.5)] * rays, star(32, 33, size, GOLD))


# --- Status bar, tips and small marks ---------------------------------------------------------------------------

def draw_signs():
    for strength in range(4):
        bars = [box(2 + i * 17, 24 - i * 7, 11, 6 + i * 7, 2, WHITE, fill_opacity="0.7" if lit else "0.2")
                for i, lit in enumerate([strength > 0, strength > 1, strength > 1, strength > 2])]
        cross = [line("M58 3L68 13M68 3L58 13", "#ff6b57", 4)] * (strength == 0)
        picture(f"{COMMON}/signal/ic_singal_{strength}-i6p", 72, 31, *bars[:3 if strength == 0 else 4], *cross)
    picture(f"{COMMON}/signal/bettery-i6p", 89, 35, box(1.5, 1.5, 78, 32, 7, "none", stroke=WHITE, stroke_width=3,
                                                        stroke_opacity="0.55"),
            box(83, 11, 5, 13, 2, WHITE, fill_opacity="0.55"))
    picture(f"{COMMON}/signal/betteryin-i6p", 89, 35, box(5, 5, 71, 25, 4, WHITE))
    picture(f"{COMMON}/signal/ic_singal_charge", 25, 38, path("M15 1L3 21H11L9 37L22 15H14z", WHITE, fill_opacity="0.7"))

    for name, color, sign in (("confirm", GREEN, "M52 84L74 106L114 62"), ("warning", "#d08a22", "M82 46V92M82 116V117"),
                              ("wrong", RED, "M58 58L106 106M106 58L58 106")):
        picture(f"{COMMON}/ic_weaktips_{name}", 164, 164, disc(82, 82, 78, color), line(sign, WHITE, 14))

    for name, opacity in ((f"{CRB}/blank", 0), (f"{COMMON}/btn_blank-i6p", 0), (f"{COMMON}/dark", 0.5)):
        picture(name, 16, 16, *[box(0, 0, 16, 16, 0, "#000000", fill_opacity=str(opacity))] * (opacity > 0))

    for ending, coin, gem in (("", GOLD, "#58b7ea"), ("_disable", "#8b919b", "#8b919b")):
        picture(f"{COMMON}/ic_coin{ending}-i6p", 40, 40, disc(20, 20, 18, coin),
                ring(20, 20, 13, mix(coin, "#000000", 0.3), 2), suit(0, 20, 20, 16, mix(coin, "#000000", 0.3)))
        picture(f"{COMMON}/ic_da_icon{ending}-i6p", 40, 40, path("M11 6H29L38 16L20 36L2 16z", gem),
                path("M11 6H29L38 16H2z", mix(gem, WHITE, 0.35)), path("M13 16H27L20 36z", mix(gem, "#000000", 0.15)))
    picture(f"{COMMON}/common_check_blank", 64, 64, box(6, 6, 52, 52, 12, "none", stroke="#8b96a6", stroke_width=4))
    picture(f"{COMMON}/common_check_select", 64, 64, box(4, 4, 56, 56, 13, BLUE), line("M18 33L28 43L46 22", WHITE, 7))


# --- Dialogs and loading ----------------------------------------------------------------------------------------

def draw_dialogs():
    # The hand types, best first; the cards that don't count are dimmed.
    hands = ("10S JS QS KS AS", "5H 6H 7H 8H 9H", "9S 9H 9C 9D KS-", "QS QH QD 7C 7D", "2D 6D 9D JD KD", "5S 6H 7C 8D 9S",
             "8S 8H 8D KC- 4S-", "KS KD 6H 6C AS-", "JH JC AS- 8D- 3C-", "AS KD- 9H- 7C- 4S-")
    for number, hand in enumerate(hands, 1):
        cards = []
        for place, name in enumerate(hand.split()):
            shown = name.removesuffix("-")
            value = "SHCD".index(shown[-1]) * 13 + RANKS.index(shown[:-1])
            dim = [box(0, 0, 138, 186, 11, "#000000", fill_opacity="0.5")] * (shown != name)
            cards.append(group([*face(value), *dim], f"translate({place * 90} 5) scale(0.609)"))
        picture(f"{COMMON}/prompt/ic_prompt_image{number}", 444, 124, *cards)

    picture(f"{COMMON}/remark/male", 56, 42, ring(24, 25, 11, "#58a6ea", 4.5),
            line("M32 17L42 7M32 7H42V17", "#58a6ea", 4.5))
    picture(f"{COMMON}/remark/female", 56, 42, ring(28, 14, 10, "#e57ba3", 4.5), line("M28 24V39M21 32H35", "#e57ba3", 4.5))
    for ending, color in (("", "#b6c0ce"), ("_pressed", "#6b7482")):
        picture(f"{COMMON}/remark/edit{ending}", 54, 44, path("M13 37L16 27L35 8L42 15L23 34z", color),
                line("M28 39H42", color, 3.5))
    speaker = path("M24 35H34L47 24V60L34 49H24z", WHITE)
    for name, sign in (("normal", "M54 34Q59 42 54 50M60 28Q69 42 60 56"), ("mute", "M54 35L66 49M66 35L54 49")):
        picture(f"{COMMON}/remark/play_voice_{name}", 84, 84, disc(42, 42, 40, BLUE if name == "normal" else "#4a515c"),
                speaker, line(sign, WHITE, 4.5))
    for level in range(1, 5):
        bars = [box(372 + side * (90 + i * 38) - 7, 90 - h / 2, 14, h, 7, WHITE if i < level * 2 else "#6b7482")
                for i, h in enumerate((46, 78, 58, 96, 70, 50, 34, 24)) for side in (-1, 1)]
        picture(f"{COMMON}/microphone/record_voice_{level}", 745, 180, *bars, box(349, 34, 46, 76, 23, WHITE),
                line("M332 86A40 40 0 0 0 412 86M372 128V150M350 150H394", WHITE, 9))
    for name, color in (("normal", "#11151c"), ("middle", "#1d3f74"), ("cool", "#6b4d16")):
        picture(f"{COMMON}/bulletscreen/ic_{name}_bgimage", 400, 132, box(2, 2, 396, 128, 60, color, fill_opacity="0.8",
                                                                         stroke=mix(color, WHITE, 0.4), stroke_width=2))
    for folder, color in (("transition", WHITE), ("transition1", GOLD)):
        for ending, name in (("", "扑克俱乐部"), ("_fanti", "撲克俱樂部"), ("_e", "POKER CLUB")):
            picture(f"{COMMON}/{folder}/transition_logo{ending}", 480, 240,
                    *(suit(i, 132 + i * 72, 80, 54, color) for i in range(4)),
                    letters(name, 240, 180, 50 if ending != "_e" else 42, color, width=440, spacing=120, face="cns"))


def particles(name, **values):
    """A particle system: sparks that are born at the emitter and fade as they fly off."""
    settings = {"emitterType": 0, "duration": -1, "textureFileName": "spark.png", "blendFuncSource": 770,
                "blendFuncDestination": 1, "angle": 90, "angleVariance": 180, "finishParticleSize": 2,
                "startColorRed": 1, "startColorGreen": 0.82, "startColorBlue": 0.45, "finishColorRed": 0.95,
                "finishColorGreen": 0.6, "finishColorBlue": 0.2, "finishColorAlpha": 0, **values}
    lines = [f"<key>{key}</key>" + (f"<string>{value}</string>" if isinstance(value, str) else f"<real>{value}</real>")
             for key, value in settings.items()]
    (HERE / f"{COMMON}/particle/{name}.plist").write_text(
        '<?xml version="1.0" encoding="UTF-8"?>\n<plist version="1.0">\n<dict>\n' + "\n".join(lines)
        + "\n</dict>\n</plist>\n")


def draw_particles():
    picture(f"{COMMON}/particle/spark", 32, 32, *(disc(16, 16, r, WHITE, fill_opacity=o)
                                                  for r, o in ((15, "0.12"), (11, "0.25"), (7, "0.5"), (4, "1"))))
    # They follow the free end of the countdown ring, whose line is 9 thick.
    particles("countdown_trail", maxParticles=8, particleLifespan=0.9, particleLifespanVariance=0.2, speed=6,
              speedVariance=4, startParticleSize=12, startParticleSizeVariance=3, startColorAlpha=0.5)
    particles("countdown_head", maxParticles=30, particleLifespan=0.3, particleLifespanVariance=0.1, speed=35,
              speedVariance=20, startParticleSize=14, startParticleSizeVariance=4, startColorAlpha=0.7)


if __name__ == "__main__":
    draw_cards()
    draw_chips()
    draw_table()
    draw_buttons()
    draw_jackpot()
    draw_furniture()
    draw_seats()
    draw_signs()
    draw_dialogs()
    draw_particles()
