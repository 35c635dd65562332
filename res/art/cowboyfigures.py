"""The cowboy and the cowgirl: at rest, fiery as they walk in, grey when they have lost, and cheering.

Each is drawn round its own middle line, the head round the tip of its nose. The cards lie before their chests,
so all that tells a story is in the upper half.
"""
import math
import re

from art.shapes import BLACK, GOLD, WHITE, disc, group, line, mix, num, path, picture, star

FOLDER = "cowboypoker/common"
CHEERS = "cowboypoker/animations/anim_person_win"
DARK = "#2a160f"
PEN = DARK, 3.5
STEEL, LEATHER = "#c5ced9", "#7a4526"


def mirrored(half):
    """The closed outline of which the right half is given, from the middle line back to it, in M, L and C."""
    steps = [(kind, re.findall(r"(-?[\d.]+) (-?[\d.]+)", rest))
             for kind, rest in re.findall(r"([MLC])([^MLC]+)", half)]
    back = ""
    for (_, before), (kind, points) in reversed(list(zip(steps, steps[1:]))):
        back += kind + " ".join(f"{num(-float(x))} {y}" for x, y in [*reversed(points[:-1]), before[-1]])
    return half + back + "z"


def both(*shapes):
    return "".join(shapes) + group("scale(-1 1)", *shapes)


def part(d, fill):
    return path(d, fill, edge=PEN)


def shadow(d, opacity=0.2):
    return path(d, "#40140a", opacity=opacity)


def oval(x, y, rx, ry, fill, **more):
    return path(f"M{x - rx} {y}a{rx} {ry} 0 1 1 {2 * rx} 0a{rx} {ry} 0 1 1 {-2 * rx} 0z", fill, **more)


def sparkle(x, y, r, fill="#fff3c4"):
    return path("M0 -10Q1.5 -1.5 10 0Q1.5 1.5 0 10Q-1.5 1.5 -10 0Q-1.5 -1.5 0 -10z", fill,
                transform=f"translate({num(x)} {num(y)}) scale({r / 10:.2f})")


def hat(felt, band, jewel):
    """What lies behind the head, and what lies before it."""
    under = part(mirrored("M0 -20C60 -18 120 -40 146 -92L0 -90"), mix(felt, BLACK, 0.5))
    crown = mirrored("M0 -166C14 -166 22 -186 40 -184C60 -182 70 -130 77 -80L0 -60")
    brim = mirrored("M0 -44C40 -44 82 -52 114 -66C142 -79 158 -102 153 -124C147 -130 139 -122 131 -112"
                    "C118 -96 100 -90 77 -88C52 -76 26 -72 0 -72")
    return under, "".join((
        part(crown, felt), shadow("M40 -183C60 -181 69 -130 76 -86L44 -76C52 -110 50 -150 40 -183z"),
        shadow("M0 -164C8 -150 8 -130 2 -116C-8 -132 -12 -152 -12 -170z", 0.28),
        line("M-44 -170C-54 -156 -58 -138 -61 -122", mix(felt, WHITE, 0.45), 6, 0.8),
        part(mirrored("M0 -94C26 -94 52 -98 73 -109L77 -84L0 -66"), band),
        *(disc(x, -84 - x * x / 400, 3.4, STEEL) for x in (-58, -40, -23, 23, 40, 58)),
        part(brim, mix(felt, WHITE, 0.1)),
        both(line("M4 -53C42 -53 80 -61 110 -74C130 -84 143 -98 146 -114", mix(felt, BLACK, 0.35), 2, 0.8)),
        jewel))


def eye(side, iris, height, shut):
    """Both eyes glance at the table."""
    if shut:
        return group(f"scale({side} 1)", line("M14 -5C22 -15 36 -16 47 -6", DARK, 5))
    top, low = -7 - height, -7 + height * 0.7
    x = side * 30 + 3
    return "".join((
        group(f"scale({side} 1)", path(f"M14 -4C18 {top} 38 {top} 47 -8C41 {low} 23 {low} 14 -4z", WHITE)),
        oval(x, -8, 8, height * 0.6, iris), disc(x, -8, 4.3, "#120a08"), disc(x - 2.6, -10.5, 2.3, WHITE),
        group(f"scale({side} 1)", line(f"M13 -4C18 {top} 38 {top} 48 -8", DARK, 4.5),
              line(f"M45 -6C39 {low + 0.5} 25 {low + 0.5} 18 -2", DARK, 1.4, 0.55))))


def fist(skin):
    return part("M-22 22C-32 4 -30 -20 -16 -28L18 -28C30 -18 30 8 20 24z", skin) + line(
        "M2 -15H24M1 -2H26M2 11H23", DARK, 2.4) + part("M-24 -6C-28 -30 -12 -44 2 -38C8 -32 -2 -26 -6 -8", skin)


def forearm(cloth, cuff):
    """Raised, from the elbow at the origin."""
    return (part("M-36 20C-44 -20 -32 -80 -26 -118L26 -118C34 -80 44 -20 34 22C20 44 -22 44 -36 20z", cloth)
            + shadow("M12 -116H25C33 -80 42 -20 33 21C28 30 18 35 8 37C22 -10 18 -70 12 -116z")
            + part("M-30 -104L-27 -134H27L30 -104C10 -98 -10 -98 -30 -104z", cuff) + disc(-14, -117, 4, GOLD))


def revolver(flash):
    """Pointing up, its grip at the origin."""
    flame = "M0 0L-14 -20L-34 -24L-18 -38L-26 -66L-6 -52L2 -92L10 -52L30 -64L20 -38L36 -22L14 -18z"
    burst = "".join(path(flame, fill, transform=f"translate(-8 -166) scale({size * flash:.2f})")
                    for fill, size in (("#ff8a1f", 1), ("#ffe680", 0.62))) if flash else ""
    return "".join((
        burst, line("M10 -52C34 -56 36 -28 14 -26", DARK, 8), line("M10 -52C34 -56 36 -28 14 -26", STEEL, 3),
        part("M-16 -154L-23 -156L-22 -166H0V-80H-16z", STEEL), part("M0 -132H9V-80H0z", "#8793a3"),
        line("M-11 -158V-90", WHITE, 3, 0.9),
        part("M-20 -30L-34 -24L-32 -36L-21 -44V-88H14V-20H-14z", "#8793a3"),
        part("M-25 -78Q-25 -83 -19 -83H12Q18 -83 18 -78V-50Q18 -45 12 -45H-19Q-25 -45 -25 -50z", STEEL),
        line("M-14 -80V-58M-3 -80V-58M8 -80V-58", "#5c6878", 4)))


def lasso(turn):
    """Its loop stands over the hand at the origin, and wobbles as it turns."""
    lean, width = 6 * math.sin(turn), 36 + 9 * math.cos(turn)
    loop = f"M0 -22C-4 -40 2 -56 0 -74C{num(-width * 1.5)} -110 {num(-width)} -196 0 -196" \
           f"C{num(width)} -196 {num(width * 1.5)} -110 0 -74"
    tail = "M0 20C-30 60 -44 120 -30 190"
    rope = (line(d, DARK, 12) + line(d, "#e2b876", 6.5) + line(d, "#96683a", 6.5, dash="3 8")
            for d in (tail, loop))
    return group(f"rotate({num(lean + 1)})", *rope, oval(0, -74, 9, 7, "#e2b876", edge=PEN))


def bandana(cloth, y):
    dots = (-38, 16), (-16, 28), (8, 24), (32, 18), (-24, 50), (2, 50), (24, 42), (-4, 74)
    return group(f"translate(0 {y})",
                 part("M-54 -8C-24 14 24 14 54 -8C68 10 62 26 48 40C34 60 14 82 -4 98C-24 78 -40 56 -52 38"
                      "C-64 22 -64 6 -54 -8z", cloth),
                 shadow("M-56 14C-28 42 26 42 58 12C40 50 -30 56 -56 14z", 0.3),
                 *(disc(x, y, 3.2, "#fff2dc", opacity=0.9) for x, y in dots))


def pose(cheer):
    """From the share of the cheering that has passed: how high the hat is thrown, and how the body bobs."""
    return max(0.0, math.sin(cheer * math.pi)), math.sin(cheer * 4 * math.pi)


def confetti(cheer):
    places = (372, 60), (118, 46), (404, 210), (110, 258), (352, 300), (300, 22)
    return [sparkle(x, y, 24 * glow) for i, (x, y) in enumerate(places)
            if 0 < cheer < 1 and (glow := math.sin(cheer * 11 + i * 1.9)) > 0.2]


def cowboy(cheer=0.0):
    skin, hair, shirt = "#e3a674", "#4b2a17", "#2f6fd0"
    lift, bob = pose(cheer)
    glad = 0 < cheer < 1
    under, over = hat("#a5672f", "#3a2114", star(0, -84, 13, GOLD))
    thrown = f"translate(0 {num(-24 * lift)}) rotate({num(-9 * lift)})"
    mouth = (part("M-24 54C-10 58 12 58 26 52C22 80 -18 82 -24 54z", "#6b1c1c")
             + path("M-21 56C-8 60 12 59 23 55L21 63C8 67 -8 67 -19 64z", WHITE)) if glad else (
        line("M-16 64C-2 69 14 67 25 59", DARK, 3.5) + line("M-8 76C0 79 8 78 14 75", DARK, 2.2, 0.45)
        + line("M18 63C50 58 78 62 104 78", "#f0cf7a", 3.5)
        + line("M88 69l12 -4M94 72l13 -2M100 76l13 1M88 69l5 11M95 73l5 11", "#f0cf7a", 3.5))
    head = group(
        f"translate(230 {num(236 + 3 * bob)}) rotate({num(4 + 3 * bob)})", group(thrown, under),
        # hair behind the head, and the ears
        part(mirrored("M0 -98C50 -98 80 -76 78 -30C78 10 84 36 72 54L0 50"), hair),
        both(oval(69, 8, 11, 19, skin, edge=PEN), line("M70 -1C76 2 75 14 70 17", DARK, 2, 0.5)),
        # the face, its shaded side, the stubble and the shadow of the brim
        part(mirrored("M0 -72L60 -66C67 -40 69 -10 66 22C64 52 54 72 36 89C26 97 12 100 0 100"), skin),
        shadow("M50 -60L61 -62C67 -40 68 -10 65 22C63 52 53 71 35 88C46 62 52 44 46 26C56 10 54 -30 50 -60z",
               0.16),
        path(mirrored("M0 38C20 32 36 44 46 40C56 36 60 26 65 20C63 52 53 71 35 88C25 96 12 99 0 99"), hair,
             opacity=0.24),
        shadow(mirrored("M0 -70L60 -66L65 -32C44 -26 20 -28 0 -28"), 0.24 * (1 - lift)),
        # the hair at the temples, the eyes and brows
        part(mirrored("M0 -56C20 -66 40 -58 52 -50C56 -30 59 -6 57 20L65 16C70 -20 74 -50 62 -76L0 -84"), hair),
        eye(-1, "#3f8fd6", 12, False), eye(1, "#3f8fd6", 12, glad and lift > 0.4),
        path("M-9 -19C-20 -30 -40 -35 -53 -25C-40 -26 -24 -22 -11 -13z", hair, edge=(DARK, 2)),
        path("M9 -21C18 -35 40 -42 54 -29C40 -32 24 -27 11 -15z", hair, edge=(DARK, 2)),
        # the nose: its shadow, outline and light
        shadow("M7 -10C9 6 18 18 17 27C14 34 4 35 -6 33C8 28 6 12 7 -10z", 0.26),
        line("M-13 24C-15 31 -9 33 -6 32C-2 36 6 36 9 32C14 33 18 29 15 23", DARK, 2.8),
        line("M-3 2L-4 20", WHITE, 4, 0.3), mouth, line("M1 87V95", DARK, 2, 0.4),
        # the moustache
        path(mirrored("M0 42C8 35 22 36 32 43C40 49 50 48 56 37C60 54 42 63 27 58C16 55 6 54 0 50"), hair,
             edge=(DARK, 2.5)),
        both(line("M9 43C18 42 24 48 36 52", "#8a5632", 2)), group(thrown, over))
    body = group(
        "translate(228 0)",
        # the shirt with its folds and buttons
        part(mirrored("M0 340L52 340C80 362 122 366 146 386C176 414 182 500 188 600L0 600"), shirt),
        shadow("M146 388C175 414 181 500 187 600H140C146 520 152 450 146 388z", 0.28),
        both(line("M128 470C130 520 128 560 126 600", DARK, 3),
             line("M140 500L166 488M142 522L170 516", DARK, 2, 0.4)),
        line("M0 430V600", DARK, 2.5), *(disc(9, y, 5, "#f4ead8", edge=(DARK, 1.5)) for y in (462, 508, 554)),
        # the waistcoat
        both(part("M50 348C70 362 96 366 116 373C104 420 112 460 126 484L124 600H26C34 520 60 440 50 348z",
                  LEATHER),
             line("M62 372C66 450 44 520 37 598", "#d9a566", 2, dash="7 6"),
             line("M66 520H110", DARK, 3)),
        # the neck, the bandana and the star
        part("M-38 300H38L42 352C20 372 -20 372 -42 352z", mix(skin, "#7a3516", 0.3)), bandana("#c9322f", 346),
        *(disc(86 + 25 * math.sin(a), 424 - 25 * math.cos(a), 4, GOLD)
          for a in (i * math.tau / 5 for i in range(5))),
        star(86, 424, 23, GOLD), disc(86, 424, 7, mix(GOLD, BLACK, 0.25)))
    flash = (0, 0, 1, 0.55)[round(cheer * 12) % 4]
    arm = group(f"translate(74 548) rotate({num(-2 - 2 * flash)})", forearm(shirt, LEATHER),
                group("translate(0 -156)", revolver(flash), fist(skin)))
    return body, head, arm, *confetti(cheer)


def cowgirl(cheer=0.0):
    """Drawn as he is, and then turned to face him."""
    skin, hair, shirt, lips = "#f6c7a0", "#e8a63a", "#c23a4b", "#cf2f45"
    strand = mix(hair, "#7a3508", 0.5)
    lift, bob = pose(cheer)
    glad = 0 < cheer < 1
    under, over = hat("#f1e2c4", "#a02638", disc(0, -84, 11, "#35c2bd", edge=(DARK, 2.5))
                      + disc(-3, -87, 3, WHITE))
    thrown = f"translate(0 {num(-2 - 20 * lift)}) rotate({num(-5 + 14 * lift)}) scale(0.93)"
    place = f"translate(222 {num(218 + 3 * bob)}) rotate({num(-4 - 3 * bob)})"
    mane = group(place, group(thrown, under), part(mirrored(
        "M0 -100C60 -100 84 -60 86 -10C88 30 112 48 106 82C102 104 122 116 116 142"
        "C110 168 80 176 60 168L0 150"), hair),
        path(mirrored("M0 0L62 0C70 50 72 100 56 160L0 150"), strand),
        both(line("M76 10C80 44 98 58 92 86C88 108 106 122 98 148", strand, 3)))
    mouth = (path("M-23 49C-8 51 8 51 23 48C19 76 -17 77 -23 49z", "#6b1c1c", edge=(lips, 5))
             + path("M-19 52C-6 54 8 54 19 51L17 58C6 61 -6 61 -17 59z", WHITE)) if glad else (
        path("M-22 51C-12 49 -7 44 0 48C7 44 13 48 23 49C16 70 -14 71 -22 51z", lips)
        + path("M-17 53C-6 55 7 54 18 51C11 61 -10 62 -17 53z", WHITE)
        + line("M-25 49L-21 52M26 47L22 50", DARK, 2, 0.6) + line("M-4 64H5", WHITE, 2, 0.5))
    head = group(
        place, both(oval(62, 8, 8, 14, skin, edge=PEN), disc(65, 36, 13, "none", edge=(DARK, 6.5)),
                    disc(65, 36, 13, "none", edge=(GOLD, 3.5))),
        # the face, and the freckles on its cheeks
        part(mirrored("M0 -72L56 -66C64 -40 64 -10 61 14C57 46 38 72 18 84C11 88 6 89 0 89"), skin),
        shadow("M52 -40L62 -36C63 -20 62 -2 60 14C56 46 37 71 17 83C42 56 56 10 52 -40z", 0.1),
        both(oval(38, 27, 15, 9, "#f0707a", opacity=0.35),
             *(disc(x, y, 1.3, "#b5693c") for x, y in ((24, 20), (32, 23), (39, 19), (29, 16)))),
        eye(-1, "#2c9c6a", 17, glad and lift > 0.4), eye(1, "#2c9c6a", 17, False),
        both(line("M45 -9L55 -15M42 -14L50 -22", DARK, 3), line("M14 -29C24 -37 40 -38 50 -29", strand, 4)),
        # the nose
        line("M5 8C7 16 11 22 9 27C6 31 0 31 -4 29", "#a85c34", 2.6), mouth,
        # the hair over the forehead
        part("M22 -70C8 -44 -26 -44 -50 -34C-58 -18 -58 0 -62 16C-80 -20 -78 -60 -50 -84L22 -90z", hair),
        part("M18 -70C30 -48 46 -44 54 -30C58 -16 58 0 62 16C80 -20 76 -62 50 -84L18 -90z", hair),
        line("M-4 -56C-22 -48 -44 -50 -60 -34", "#ffe29a", 3), group(thrown, over))
    plaid = "".join(f"M{x} {368 + abs(x) // 9}L{x * 1.2:.0f} 580" for x in (-112, -84, 84, 112))
    plaid += "".join(f"M{-w} {y}H{w}" for y, w in ((400, 130), (440, 141), (480, 147), (520, 151), (560, 154)))
    braid = [group(f"translate({num(78 + 9 * math.sin(i * 0.7) + bob * i * 0.6)} {318 + 25 * i}) "
                   f"scale({min(1, 1 - i * 0.07) * (-1) ** i:.2f} 1)",
                   part("M-20 -16C-4 -24 20 -12 21 6C20 20 2 26 -8 18C-20 10 -24 -6 -20 -16z", hair),
                   line("M-10 -8C0 -8 10 0 10 10", "#ffe29a", 2.5)) for i in range(5, -3, -1)]
    body = group(
        "translate(220 0)",
        # the checked shirt
        part(mirrored("M0 330L40 330C64 350 100 350 120 370C148 398 152 490 160 580L0 580"), shirt),
        line(plaid, "#5a0f1c", 9, 0.3), line(plaid, "#ffd9c2", 1.5, 0.5),
        shadow("M120 372C147 398 151 490 159 580H114C122 510 128 430 120 372z", 0.25),
        # the fringed waistcoat
        both(part("M44 338C60 350 78 352 96 358C90 400 110 430 110 462"
                  "C108 500 100 540 102 580H30C34 520 62 440 44 338z",
                  "#c98d52"),
             line("M56 428C72 440 90 440 104 434", DARK, 2.5),
             line("".join(f"M{x} {437 - abs(x - 84) // 5}v26" for x in range(60, 106, 7)), "#f3dcae", 3.5)),
        # the neck, the collar and the scarf
        part("M-25 286H25C25 316 28 328 42 336C30 366 12 392 0 408"
             "C-12 392 -30 366 -42 336C-28 328 -25 316 -25 286z", skin),
        shadow("M-24 290H24V304C10 322 -10 322 -24 306z", 0.22),
        both(part("M36 326L64 350L46 382L36 368L2 408C18 380 32 352 36 326z", "#f7ecd8")),
        part("M-28 322C-10 334 10 334 28 322L33 334C12 350 -12 350 -33 334z", "#27a9a6"),
        part("M-8 344C-24 352 -30 368 -26 382C-12 374 -4 362 -4 346C0 360 8 370 20 374C22 360 12 348 -2 342z",
             "#27a9a6"),
        oval(-5, 342, 8, 7, "#35c2bd", edge=PEN),
        *(disc(0, y, 4.5, "#f4ead8", edge=(DARK, 1.5)) for y in (440, 486, 532)),
        # the braid
        part("M64 452C60 474 70 490 82 496C82 484 92 474 84 452z", hair), *braid,
        oval(75, 456, 12, 6, "#27a9a6", edge=PEN))
    arm = group(f"translate(84 524) rotate({num(-5 + bob)}) scale(0.88)", forearm(shirt, "#f7ecd8"),
                group("translate(0 -154)", lasso(cheer * 6 * math.pi), group("scale(0.88)", fist(skin))))
    return group("translate(428 0) scale(-1 1)", mane, body, head, arm, *confetti(cheer)),


def recoloured(shapes, dark, light, share):
    """Every colour moves towards the one between two others that is as bright."""
    def change(found):
        red, green, blue = (int(found[0][i:i + 2], 16) for i in (1, 3, 5))
        return mix(found[0], mix(dark, light, (0.3 * red + 0.59 * green + 0.11 * blue) / 255), share)
    return [re.sub(r"#[0-9a-f]{6}", change, shape) for shape in shapes]


def draw_figures():
    for name, frames, figure, size in (("cowboy", "man", cowboy, (439, 591)),
                                       ("cowgirl", "woman", cowgirl, (428, 570))):
        picture(f"{FOLDER}/{name}", *size, *figure())
        picture(f"{FOLDER}/{name}_red", *size, *recoloured(figure(), "#8a0000", "#ffb060", 0.55))
        picture(f"{FOLDER}/{name}_gray", *size, *recoloured(figure(), "#0c0d10", "#a9adb6", 1))
        for number in range(1, 14):
            picture(f"{CHEERS}/{frames}{number}", *size, *figure((number - 1) / 12))
