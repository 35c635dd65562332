"""What flashes at the cowboy table: the duel's opening, the winning cells, the big wins and the banker's end."""
import json
import math
import random

from art.cards import face
from art.cowboyfigures import PEN, sparkle
from art.cowboytable import BARK, coin, glow
from art.shapes import (BLACK, GOLD, HERE, INK, RED, WHITE, disc, group, letters, line, mix, num, path, picture,
                        relief, star, suit)

FOLDER = "cowboypoker/animations"
BRIGHT = "#ffd75e"


def rays(x, y, r, count, turn=0, opacity=0.9):
    def at(degrees):
        return f"{num(x + r * math.sin(math.radians(degrees)))} {num(y - r * math.cos(math.radians(degrees)))}"
    step = 360 / count
    beams = "".join(f"M{x} {y}L{at(turn + step * i)}L{at(turn + step * (i + 0.5))}z" for i in range(count))
    return glow("rays", x, y, r, BRIGHT, opacity) + path(beams, "url(#rays)")


def draw_opening():
    sizes = 0.3, 0.8, 1.25, 1.1, 1, 1, 1.02, 1.04, 1.05, 1.04, 1.02, 1, 1, 1, 0.95, 0.75, 0.45, 0.15
    for number, size in enumerate(sizes, 4):
        word = [letters(letter, x, y, 170, fill, style="Serif", edge=edge)
                for letter, x, y, color in (("V", -62, -14, "#4d9bff"), ("S", 68, 14, "#ff5468"))
                for fill, edge in ((BARK, (BARK, 30)), (WHITE, (WHITE, 15)), (color, (color, 5)))]
        picture(f"{FOLDER}/anim_vs/out{number:02}", 480, 480,
                rays(240, 240, min(240, 230 * size), 12, number * 3),
                group(f"translate(240 240) scale({size}) skewX(-8)", *word))
    for number, (length, width) in enumerate(((0.2, 10), (0.55, 22), (1, 34), (1, 24), (1, 13), (1, 6)), 1):
        blades = (path(f"M{-440 * length:g} 0Q0 {-width * thick:g} {440 * length:g} 0"
                       f"Q0 {width * thick:g} {-440 * length:g} 0z",
                       fill, opacity=opacity)
                  for thick, fill, opacity in ((2.2, "#ffb62e", 0.45), (1, WHITE, 1)))
        picture(f"{FOLDER}/anim_vs/daoguang_{number}", 880, 320,
                group("translate(440 160) rotate(-18)", *blades))


def draw_special_win():
    for number in range(18):
        turn = math.tau * number / 18
        sparks = (sparkle(180 + 140 * math.sin(a), 130 - 88 * math.cos(a), 20 + 10 * math.sin(3 * turn + i * 2))
                  for i in range(6) for a in [(turn + math.tau * i) / 6])
        picture(f"{FOLDER}/anim_special_win/winsp_{number:02}", 360, 260,
                group("translate(180 130) scale(1.35 1)", rays(0, 0, 130, 12, number * 30 / 18, 0.6)), *sparks)


def skeleton(name, *slots, scale=1):
    """Each slot is its picture and its timelines, and hangs on one bone."""
    rig = {"bones": [{"name": "root", "scale": [scale, scale]}],
           "slots": [{"name": str(i), "bone": "root", "picture": file} for i, (file, _) in enumerate(slots)],
           "animations": {"animation": [{"slot": str(i), **keys} for i, (_, keys) in enumerate(slots)]}}
    (HERE / f"{FOLDER}/{name}.json").write_text(json.dumps(rig).replace('{"slot"', '\n{"slot"') + "\n")


def seen(*keys):
    return [[time, 255, 255, 255, opacity] for time, opacity in keys]


def sized(*keys):
    return [[time, size, size] for time, size in keys]


def burst(count, wide, high, start, end):
    """Sparks that fly outwards and die."""
    return [("spark.png", {
        "pos": [[start, 0, 0], [end, round(wide * math.sin(a)), round(high * math.cos(a))]],
        "rotation": [[start, 0], [end, 180]],
        "color": seen((start, 0), (start + 0.1, 255), (end - 0.3, 255), (end, 0))})
        for a in (math.tau * i / count for i in range(count))]


# What both big wins stand on, for three seconds.
HALO = [("rays.png", {"scale": sized((0, 0), (0.3, 2.6)), "rotation": [[0, 0], [3, 70]],
                      "color": seen((2.6, 255), (3, 0))}), *burst(14, 520, 520, 0.25, 1.5)]


def draw_wins():
    for folder in ("doubleace", "bigwin248"):
        picture(f"{FOLDER}/{folder}/rays", 450, 450, rays(225, 225, 225, 14))
        picture(f"{FOLDER}/{folder}/spark", 80, 80, sparkle(40, 40, 38))

    picture(f"{FOLDER}/anim_normal_win_spine/spark", 44, 44, sparkle(22, 22, 21))
    skeleton("anim_normal_win_spine/win_normal", *burst(12, 170, 105, 0, 0.9))

    leaving = seen((2.6, 255), (3, 0))
    for name, value in (("spade", 0), ("heart", 13)):
        picture(f"{FOLDER}/doubleace/{name}", 276, 372, group("scale(2)", *face(value)))
    skeleton("doubleace/doubleace", *HALO, *(
        (f"{name}.png", {"pos": [[0, 900 * side, 300], [0.3, 80 * side, 0]], "color": leaving,
                         "rotation": [[0, 200 * side], [0.3, 12 * side]],
                         "scale": sized((0.3, 1), (0.45, 1.25), (0.6, 1.1))})
        for name, side in (("spade", -1), ("heart", 1))))

    points = [(250 + 215 * math.sin(a), 262 - 215 * math.cos(a)) for a in (math.tau * i / 5 for i in range(5))]
    picture(f"{FOLDER}/bigwin248/star", 500, 500, relief("#f5c54e"), star(250, 268, 208, BARK),
            *(disc(x, y, 25, BRIGHT, edge=(BARK, 6)) for x, y in points), star(250, 262, 196, "#f5c54e"),
            disc(250, 262, 104, "#fff6dc", edge=(BARK, 6)),
            *(suit(index, 250 + x, 262 + y, 66, color)
              for index, (x, y, color) in enumerate(((0, -54, INK), (54, 0, RED), (0, 54, INK), (-54, 0, RED)))))
    for name, scale in (("bigwin248", 1), ("bigwin248_landscape", 0.8)):
        skeleton(f"bigwin248/{name}", *HALO, ("star.png", {
            "scale": sized((0, 0), (0.35, 1.25), (0.55, 1)), "rotation": [[0, -240], [0.45, 0]],
            "color": leaving}), scale=scale)

    picture(f"{FOLDER}/mybigwin/coin", 110, 114,
            *coin(55, 54, 53, "#f5c54e", star(55, 56, 28, mix(GOLD, BLACK, 0.35))))
    for name, left, right, top, count in (("mybigwin", -620, 620, 1450, 44),
                                          ("mybigwin_landscape", -1300, 1900, 720, 70)):
        chance = random.Random(2)
        skeleton(f"mybigwin/{name}", *(
            ("coin.png", {"pos": [[start, x, top], [round(start + 0.6, 2), x + chance.randint(-90, 90), -top]],
                          "rotation": [[0, 0], [1.04, chance.randint(-500, 500)]]})
            for i in range(count) for x, start in [(chance.randint(left, right), round(0.44 * i / count, 2))]))


def draw_bust():
    """A fuse burns down to the banker's money bag."""
    bag = (path("M-46 -92C-70 -130 -40 -140 -20 -128C-6 -146 14 -146 24 -128C50 -142 70 -124 46 -92"
                "C120 -40 150 60 112 108"
                "C80 140 -80 140 -112 108C-150 60 -120 -40 -46 -92z", "#c99a5b", edge=PEN),
           line("M-48 -90Q0 -76 48 -90", "#6b3d1c", 13), letters("$", 0, 30, 110, "#5a3417", style="Serif"))
    for number in range(11):
        if number < 4:
            end = 130 - 32 * number
            shapes = (group(f"rotate({(-1) ** number * 3}) scale({1 + number * 0.05})", *bag),
                      line(f"M40 -92Q{num(40 + end / 2)} -90 {40 + end} {num(-92 - end / 2)}", BARK, 7),
                      sparkle(40 + end, -92 - end / 2, 36, "#ffb62e"))
        else:
            age, chance = (number - 4) / 6, random.Random(4)
            ways = [(math.tau * i / 11, chance.uniform(0.7, 1)) for i in range(11)]
            shapes = [disc(0, 0, 60, "#4c4c55")]
            shapes += [disc(math.sin(a) * far * (70 + 110 * age) * size,
                            math.cos(a) * far * (50 + 60 * age) * size,
                           (70 + 22 * age) * far * size, mix(fire, smoke, min(1, age * 1.3)))
                      for size, fire, smoke in ((1.15, "#d6361f", "#26262b"), (0.8, "#ff9a24", "#3b3b42"),
                                                (0.42, "#fff0a0", "#4c4c55"))
                      for a, far in ways]
            if age < 1:
                for a, far in ways:
                    shapes += coin(math.sin(a + 0.3) * far * (150 + 140 * age),
                                   math.cos(a + 0.3) * far * (110 + 120 * age), 22, GOLD)
        picture(f"{FOLDER}/anim_dealer_dead/dead_{number}", 640, 520, group("translate(320 260)", *shapes))
