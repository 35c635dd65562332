"""The cowboy table: its two landscapes, the cells, coins and gears, dots and digits."""
import math
import random

from art.shapes import (BLACK, BLUE, GOLD, GREEN, RED, WHITE, box, disc, group, letters, line, mix, num, path,
                        picture, relief, ring, shade, star)

COMMON, LANDSCAPE = "cowboypoker/common", "cowboypoker/landscape"
WOOD, BARK, CREAM = "#8a5228", "#2a160f", "#fff0c8"


def fall(name, *colors):
    """A second gradient in one picture."""
    return shade(*((color, 1) for color in colors), name=name)


def glow(name, x, y, r, color, opacity=1):
    return (f'<radialGradient id="{name}" gradientUnits="userSpaceOnUse" cx="{num(x)}" cy="{num(y)}" r="{num(r)}">'
            f'<stop offset="0" stop-color="{color}" stop-opacity="{opacity}"/>'
            f'<stop offset="1" stop-color="{color}" stop-opacity="0"/></radialGradient>')


def mesas(width, ground, height, seed, fill):
    chance, x, d = random.Random(seed), -40, f"M0 {ground}"
    while x < width:
        top, flat, foot = ground - height * chance.uniform(0.45, 1), chance.uniform(50, 150), chance.uniform(50, 90)
        knee = (top + ground) / 2
        points = ((0, ground - 8), (foot, knee), (foot + 8, top), (foot + flat, top + 4),
                  (foot + flat + 10, knee))
        d += "".join(f"L{num(x + right)} {num(y)}" for right, y in points)
        x += 2 * foot + flat
        d += f"L{num(x)} {ground - 8}"
        x += chance.uniform(20, 120)
    return path(f"{d}L{num(x)} {ground}z", fill)


def cactus(x, y, size, fill):
    return group(f"translate({num(x)} {num(y)}) scale({size:.2f})",
                 line("M0 0V-110M0 -38C-30 -38 -30 -48 -30 -78M0 -54C28 -54 28 -64 28 -92", fill, 17))


def scenery(name, width, height, horizon, sky, light, rock, felt):
    """The prairie reaches down to the table's rail, at the upper panel's lower edge."""
    chance, sun = random.Random(3), horizon * 0.66
    stars = (disc(chance.uniform(0, width), chance.uniform(0, horizon * 0.45), chance.uniform(1, 2.6), WHITE,
                  opacity=chance.uniform(0.2, 0.8)) for _ in range(60))
    picture(name, width, height, fall("sky", *sky),
            fall("rail", mix(WOOD, WHITE, 0.2), WOOD, mix(WOOD, BLACK, 0.55)),
            fall("felt", mix(felt, BLACK, 0.25), felt, mix(felt, BLACK, 0.15), mix(felt, BLACK, 0.55)),
            glow("sun", width / 2, sun, horizon * 0.7, light, 0.6),
            box(0, 0, width, horizon, 0, "url(#sky)"), *stars, disc(width / 2, sun, horizon * 0.7, "url(#sun)"),
            disc(width / 2, sun, horizon * 0.2, light, opacity=0.9),
            mesas(width, round(horizon * 0.8), horizon * 0.3, 5, mix(rock, sky[-1], 0.45)),
            mesas(width, round(horizon * 0.8), horizon * 0.16, 8, rock),
            box(0, horizon * 0.79, width, horizon * 0.21, 0, mix(rock, BLACK, 0.3)),
            *(cactus(width * x, horizon * 0.86, horizon / 700 * size, mix(rock, BLACK, 0.55))
              for x, size in ((0.04, 2), (0.345, 1.1), (0.66, 0.9), (0.965, 1.7))),
            box(0, horizon, width, height - horizon, 0, "url(#felt)"),
            box(0, horizon, width, 14, 0, "url(#rail)"))


def draw_backgrounds():
    night = ("#0b1633", "#1b3f6b", "#3d8a99", "#9fd0b8"), "#eaf6e4", "#1c3550", "#176343"
    sunset = ("#2b1240", "#8c2f4e", "#ee7d3b", "#ffd277"), "#fff0b8", "#57222c", "#7d2028"
    for upright, wide, bar, colors in (("bg_green", "bg", "controlbg", night),
                                       ("bg_below", "bg_red", "controlbg_red", sunset)):
        scenery(f"{COMMON}/{upright}", 1242, 2208, round(2208 * 0.32), *colors)
        scenery(f"{LANDSCAPE}/{wide}", 2208, 1242, round(1242 * 0.24), *colors)
        picture(f"{LANDSCAPE}/{bar}", 64, 208, relief(mix(colors[-1], BLACK, 0.7)),
                box(-2, 16, 68, 194, 0, "url(#shade)"),
                box(-2, 12, 68, 6, 0, WOOD))


def draw_cells():
    """They stretch round corners of 30."""
    for number in range(13):
        tint = {0: BLUE, 1: GREEN, 2: RED}.get(number)
        if tint:
            face = relief(mix(tint, BLACK, 0.3)), box(4, 4, 344, 240, 22, "url(#shade)", edge=(GOLD, 3))
        elif number in (3, 7):
            face = relief(mix(WOOD, BLACK, 0.35)), box(4, 4, 344, 240, 22, "url(#shade)", edge=(BARK, 3)), *(
                disc(x, y, 4.5, GOLD) for x in (22, 330) for y in (22, 226))
        else:
            face = box(4, 4, 344, 240, 22, BLACK, opacity=0.3, edge=(GOLD, 2.5, 0.55)),
        picture(f"{COMMON}/betarea/betarea_bg_{number}", 352, 248, *face)
    picture(f"{COMMON}/betarea/win_frame", 120, 120, box(6, 6, 108, 108, 22, "#ffd75e", opacity=0.08),
            *(box(inset, inset, 120 - 2 * inset, 120 - 2 * inset, 28 - inset, "none", edge=edge)
              for inset, edge in ((15, ("#ffb62e", 26, 0.16)), (10, ("#ffb62e", 16, 0.4)), (6, ("#fff3b0", 9)))))
    picture(f"{COMMON}/betarea/mybetnum_bg", 214, 56, relief("#1673a8"),
            box(2, 2, 210, 52, 26, "url(#shade)", edge=(WHITE, 3.5)))
    picture(f"{COMMON}/shadow", 150, 90, box(2, 2, 146, 86, 43, "#12100e", edge=(GOLD, 2.5, 0.7)))
    picture(f"{COMMON}/addSym", 40, 68, line("M20 22V46M8 34H32", BARK, 13),
            line("M20 22V46M8 34H32", "#ffd75e", 8))
    picture(f"{COMMON}/reduce", 40, 58, line("M9 30H27", "#929593", 6))


def coin(x, y, r, color, *sign):
    return (disc(x, y + r * 0.09, r, mix(color, BLACK, 0.6)),
            disc(x, y, r - 0.5, color, edge=(mix(color, BLACK, 0.5), 1)),
            disc(x, y, r * 0.8, mix(color, WHITE, 0.28), edge=(mix(color, BLACK, 0.22), r / 18)),
            line(f"M{num(x - r * 0.8)} {num(y - r * 0.42)}"
                 f"A{r * 0.9:.1f} {r * 0.9:.1f} 0 0 1 {num(x + r * 0.1)} {num(y - r * 0.9)}",
                 WHITE, r / 14, 0.7), *sign)


def ingot(x, y, width, height, color, *sign):
    edge = height * 0.14
    return (box(x + 1, y + 5, width - 2, height - 7, edge, mix(color, BLACK, 0.6)),
            box(x + 1, y + 2, width - 2, height - 9, edge, color, edge=(mix(color, BLACK, 0.5), 1)),
            box(x + edge, y + edge, width - 2 * edge, height - 2 * edge - 5, edge / 2, mix(color, WHITE, 0.28),
                edge=(mix(color, BLACK, 0.22), 2)), *sign)


def draw_coins():
    """The sheet's places are those that the table cuts its coins from."""
    copper, silver, rose = "#d08a55", "#b9c3cf", "#e9946b"
    coins = {1: (102, 284, copper), 5: (2, 142, copper), 10: (102, 214, silver), 20: (2, 72, silver),
             25: (2, 2, silver),
             50: (169, 284, "#8fc4d6"), 100: (169, 214, GOLD), 200: (69, 142, GOLD), 250: (69, 72, GOLD),
             500: (69, 2, rose)}
    ingots = {1: (2, 425, GOLD), 2: (2, 354, GOLD), 5: (102, 425, rose), 10: (2, 283, "#b9a0e6"),
              20: (102, 354, "#7fd0b0"), 50: (2, 212, "#ee8f9f")}
    shapes = list(coin(136 + 32.5, 144 + 32, 31, GOLD, star(136 + 32.5, 144 + 33, 17, mix(GOLD, BLACK, 0.45))))
    for value, (x, y, color) in coins.items():
        shapes += coin(x + 32.5, y + 32, 31, color,
                       letters(str(value), x + 32.5, y + 32, 22, mix(color, BLACK, 0.7), width=40))
    for value, (x, y, color) in ingots.items():
        shapes += ingot(x, y, 98, 69, color,
                        letters(f"{value}k", x + 49, y + 33, 26, mix(color, BLACK, 0.7), width=66))
    picture(f"{COMMON}/flycoin", 236, 496, *shapes)
    picture(f"{COMMON}/coin", 44, 46, *coin(22, 22, 21, GOLD, star(22, 23, 11, mix(GOLD, BLACK, 0.4))))


def again(x, y, color):
    return group(f"translate({x} {y})", line("M27 -12A30 30 0 1 0 29 10", color, 10),
                 path("M40 -32L38 -2L10 -12z", color))


def draw_gears():
    for coin_name, ingot_name, color in (("1", "2", "#f2c24d"), ("disable", "2_disable", "#8d8a88")):
        picture(f"{LANDSCAPE}/btn_betgear_{coin_name}", 146, 149, *coin(73, 72, 70, color))
        picture(f"{LANDSCAPE}/btn_betgear_{ingot_name}", 180, 130, *ingot(0, 0, 180, 130, color))
    picture(f"{COMMON}/betgear_arrow", 56, 36, path("M28 4L52 32H4z", "#8ff03a", edge=(BARK, 3)))
    for ending, color in (("normal", "#2c8fc9"), ("pressed", "#1d6190")):
        picture(f"{COMMON}/btn_repeatbet_{ending}", 142, 142, relief(color),
                disc(71, 71, 64, "url(#shade)", edge=(CREAM, 4)),
                again(69, 72, WHITE))


def draw_dots():
    picture(f"{COMMON}/dot_win", 24, 24, disc(12, 12, 9.5, "#ffd04a"))
    picture(f"{COMMON}/dot_lose", 24, 24, disc(12, 12, 8, BLACK, opacity=0.35, edge=(WHITE, 1.5, 0.3)))
    for name, color in (("gray", "#59606b"), ("boy", "#3f8bff"), ("girl", "#f0475c"), ("deuce", "#3cc474")):
        for folder, size in ((COMMON, (27, 27)), (LANDSCAPE, (37, 36))):
            picture(f"{folder}/dot_{name}", *size, disc(20, 20, 18, color, edge=(mix(color, WHITE, 0.5), 2.5)),
                    view=40)
    chart = line("M-16 10L-5 -3L4 5L17 -11M8 -11H17V-2", GOLD, 4.5)
    for name, width, height, opacity in ((f"{COMMON}/btn_qushi1_normal", 480, 60, 0.6),
                                         (f"{COMMON}/btn_qushi1_pressed", 480, 60, 0.9),
                                         (f"{LANDSCAPE}/recodbg", 800, 76, 0.6)):
        picture(name, width, height,
                box(2, 2, width - 4, height - 4, height / 2 - 2, BLACK, opacity=opacity, edge=(GOLD, 2, 0.6)),
                group(f"translate({num(height * 0.75)} {height / 2}) scale({height / 60:.2f})", chart))


def draw_countdown():
    ticks = "".join(f"M{num(132 + 82 * math.sin(a))} {num(132 - 82 * math.cos(a))}L{num(132 + 90 * math.sin(a))} "
                    f"{num(132 - 90 * math.cos(a))}" for a in (math.tau * i / 15 for i in range(15)))
    picture(f"{COMMON}/bettimer_bg", 264, 264, relief("#d9a441"),
            disc(132, 132, 126, "url(#shade)", edge=(BARK, 4)),
            disc(132, 132, 116, "#161a1f", edge=(BARK, 3)), ring(132, 132, 104, "#2c333b", 14),
            line(ticks, GOLD, 3, 0.6))
    picture(f"{COMMON}/bettimer_progress", 224, 224, ring(112, 112, 104, "#88d717", 14))


def draw_seats():
    picture(f"{LANDSCAPE}/seat", 161, 193, box(3, 3, 155, 187, 22, BLACK, opacity=0.32, edge=(GOLD, 2, 0.4)))
    picture(f"{LANDSCAPE}/seat_empty", 100, 100, star(50, 53, 44, WHITE, strength=0.12))
    picture(f"{COMMON}/pill", 100, 44, box(1, 1, 98, 42, 21, "#0d1210", opacity=0.94, edge=(GOLD, 1.5, 0.5)))


def draw_digits():
    for name, characters, width, height in (("aninumber", "./0123456789", 40, 68),
                                            ("winnumber", "0123456789", 88, 144)):
        shapes = []
        for place, character in enumerate(characters):
            at = character, width * (place + 0.5), height / 2, height * 0.72
            shapes += (letters(*at, BARK, width=width * 0.8, edge=(BARK, width / 7)),
                       letters(*at, "#ffd75e", width=width * 0.8))
        picture(f"cowboypoker/fonts/{name}", width * len(characters), height, *shapes)
    picture("cowboypoker/common/bg_shadow", 1536, 643, shade((BLACK, 0), (BLACK, 0.6), (BLACK, 0.8)),
            box(-5, 0, 1546, 648, 0, "url(#shade)"))
    picture("cowboypoker/common/poker_gray_mask", 138, 186, box(0, 0, 138, 186, 12, BLACK, opacity=0.55))
