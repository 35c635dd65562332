"""The boards of Pineapple: jokers, slots, buttons, and the marks of a foul and of fantasy."""
import math

from art.cards import CARD, card
from art.kit import EDGE, RAISED, WELL
from art.shapes import (BLACK, COMMON, GOLD, GREEN, INK, NIGHT, POKER, RED, WHITE, box, disc, group,
                        letters, line, mix, num, path, picture, relief, ring, sheet, star)

BOARD = "pineapplepoker/common"
VIOLET, LIGHT_GOLD = "#6a3fc4", "#ffe9a8"
WORDS = {"cn": ("爆牌", "范特西"), "eng": ("FOUL", "FANTASY"), "jp": ("バースト", "ファンタジー")}

# A mark lies over the 690 by 558 of the rows. It lands on their middle, then moves to their lower edge, where it
# hides no card.
MARK = 740, 740
REST = 308


def draw_jokers():
    for value, color, trim in ((52, INK, "#66728a"), (53, "#cf2336", "#e9a23b")):
        cap = (path("M-30 22C-30 0 -36 -8 -46 -2C-42 -26 -14 -24 -6 22z", color),
               path("M30 22C30 0 36 -8 46 -2C42 -26 14 -24 6 22z", color),
               path("M-17 22C-17 -6 -10 -26 0 -38C10 -26 17 -6 17 22z", trim),
               box(-33, 20, 66, 12, 5, color),
               *(disc(x, y, 6.5, GOLD, edge=(color, 2)) for x, y in ((-46, 4), (46, 4), (0, -41))))
        for deck in "fourcolor", "normal":
            picture(f"{POKER}/{deck}/poker_{value}", *CARD, *card(
                group("translate(69 66) scale(1.1)", *cap), letters("JOKER", 69, 142, 32, color, width=116)))


def draw_slots():
    picture(f"{BOARD}/poker_opacity_image", *CARD, box(4, 4, 130, 178, 11, BLACK, opacity=0.24, edge=(WHITE, 2, 0.2)))
    picture(f"{POKER}/normal/poker_card_selected", *CARD, box(4, 4, 130, 178, 11, GOLD, opacity=0.2, edge=(GOLD, 5)))
    picture(f"{BOARD}/ic_type_backimage", 380, 56, box(1, 1, 378, 54, 27, NIGHT, edge=(GOLD, 1.5, 0.55)))
    picture(f"{BOARD}/ic_score_back_1", 96, 54, box(1.5, 1.5, 93, 51, 25, WHITE, edge=(BLACK, 3, 0.6)))  # to be tinted
    picture(f"{BOARD}/discard_area", 310, 170, box(2, 2, 306, 166, 16, BLACK, opacity=0.18, edge=(WHITE, 2, 0.12)))
    picture(f"{BOARD}/ic_delegate_mask_image", 706, 574, box(0, 0, 706, 574, 18, BLACK, opacity=0.6))
    picture(f"{COMMON}/ic_d-i6p", 66, 66, disc(33, 35, 30, BLACK, opacity=0.3), disc(33, 33, 30, "#f4f2ec"),
            ring(33, 33, 25, GOLD, 2), letters("D", 34, 33, 27, INK))


def round_button(name, side, radius, color, *sign):
    middle = side / 2
    picture(f"{BOARD}/{name}", side, side, relief(color), disc(middle, middle + 3, radius + 1, BLACK, opacity=0.3),
            disc(middle, middle, radius, "url(#shade)", edge=(mix(color, WHITE, 0.3), 2)), *sign)


def draw_buttons():
    # The countdown runs round OK, so its picture is as large as the ring.
    for ending, color, ink in (("", GREEN, WHITE), ("_pressed", mix(GREEN, BLACK, 0.3), "#d5dae3"),
                               ("_disabled", "#39414e", "#727b89")):
        round_button(f"ic_sure_button{ending}", 176, 70, color, line("M56 90L79 113L121 66", ink, 14))
    for name, color in (("normal", GOLD), ("pressed", mix(GOLD, BLACK, 0.35))):
        round_button(f"btn_goldcircle_{name}", 150, 68, color)
    for ending, color, ink in (("", RAISED, GOLD), ("_pressed", WELL, GOLD), ("_disable", "#39414e", "#727b89")):
        round_button(f"ic_continue{ending}", 120, 54, color, ring(56, 58, 29, ink, 6),
                     line("M56 42V59L67 66", ink, 6), disc(84, 82, 19, ink, edge=(color, 4)),
                     line("M84 73V91M75 82H93", color, 5))
    # Beside a row: put the selected cards into it, or take its cards back.
    round_button("ic_ensure_image", 110, 45, GREEN, line("M76 55H35M52 37L34 55L52 73", WHITE, 9))
    round_button("ic_cancel_image", 110, 45, RAISED, line("M40 40L70 70M70 40L40 70", "#ff8d8d", 8))
    picture(f"{BOARD}/ic_disable_image", 110, 110, disc(55, 55, 44, BLACK, opacity=0.2, edge=(WHITE, 2, 0.14)),
            line("M72 55H39M53 41L38 55L53 69", WHITE, 6, 0.14))
    picture(f"{BOARD}/ic_typebg_image", 136, 105, box(3, 2, 130, 101, 16, mix(WELL, BLACK, 0.45), edge=(EDGE, 2)))
    half = path("M180 2H44A41 41 0 0 0 44 84H180z", mix(WELL, BLACK, 0.45), edge=(EDGE, 2))
    picture(f"{BOARD}/ic_left_image", 180, 86, half)
    picture(f"{BOARD}/ic_right_image", 180, 86, group("translate(180 0) scale(-1 1)", half))


def draw_times():
    for name, text in (("x", "×"), *((digit, str(digit)) for digit in range(10))):
        height = 60 if name == "x" else 100
        picture(f"{BOARD}/fantasy/ic_times_{name}", 90, 130,
                letters(text, 45, 65, height, NIGHT, width=70, edge=(NIGHT, 16)),
                letters(text, 45, 65, height, LIGHT_GOLD, width=70))


def ribbon(word, color, trim, ink, width):
    """Round the origin, 80 high."""
    half = width / 2
    tail = path(f"M{half - 20} -26H{half + 44}L{half + 22} 8L{half + 44} 42H{half - 20}z", mix(color, BLACK, 0.35),
                edge=(trim, 2.5))
    return (tail, group("scale(-1 1)", tail), box(-half, -40, width, 76, 10, color, edge=(trim, 4)),
            box(-half + 6, -34, width - 12, 30, 6, WHITE, opacity=0.12),
            letters(word, 0, -2, 46 if word.isascii() else 54, ink, width=width - 50, spacing=60))


def sparkle(x, y, r, color=LIGHT_GOLD):
    return path(f"M0 {num(-r)}Q0 0 {num(r)} 0Q0 0 0 {num(r)}Q0 0 {num(-r)} 0Q0 0 0 {num(-r)}z", color,
                transform=f"translate({num(x)} {num(y)})")


def outline(color, width, opacity=1, veil=0):
    """Round the rows, of which the top one is the narrowest."""
    d = "M-211 -283H211V-97H349V283H-349V-97H-211z"
    return path(d, color if veil else "none", opacity=veil or 1, edge=(color, width, opacity))


CRACKS = ("M0 0L-52 -44L-70 -118L-138 -170L-160 -262", "M0 0L64 -30L104 -112L170 -150L188 -236",
          "M0 0L-96 14L-168 -22L-250 20L-338 -4", "M0 0L88 40L176 12L248 66L338 52",
          "M0 0L-40 78L-122 128L-150 206L-246 268", "M0 0L36 92L18 160L96 214L120 274")


def foul_step(word, size, y, cracks):
    lines = [line("".join(CRACKS), color, width, opacity * cracks)
             for color, width, opacity in ((NIGHT, 9, 0.7), (WHITE, 3, 1))] if cracks else []
    return (outline(RED, 7, veil=0.14), *lines,
            group(f"translate(0 {y}) rotate({-7 if y == 0 else 0}) scale({size})",
                  *ribbon(word, RED, "#ffd0d0", WHITE, 280)))


def fantasy_step(word, size, y, burst):
    shapes = [outline(VIOLET, 16, 0.55), outline(GOLD, 6)]
    if burst:
        for i in range(18):
            angle, far = math.radians(20 * i + 25 * burst), (110 + 210 * burst) * (1 - 0.22 * (i % 3))
            x, y_ = far * math.sin(angle), -far * math.cos(angle)
            shapes.append(star(x, y_, 24 - 8 * burst, GOLD) if i % 2 else sparkle(x, y_, 36 - 10 * burst, "#a67cf5"))
    else:
        # On the right only: left of the top row stand the own totals.
        shapes += [sparkle(x, y_, r) for x, y_, r in ((300, -222, 20), (322, -140, 13), (262, -146, 26))]
    return (*shapes, group(f"translate(0 {y}) scale({size})", *ribbon(word, VIOLET, GOLD, LIGHT_GOLD, 340)))


def mark(language, name, still, frame_name, steps, order):
    """The sheet of a mark, three steps a row, and its last step as the picture that stays."""
    file, middle = f"pineapplepoker/{language}/{name}/{name}", (MARK[0] // 2, MARK[1] // 2)
    sheet({"plistpng": f"{file}.png", "plist": f"{file}.plist", "plistimage": f"{frame_name}_{language}_%d.png"},
          steps, order, *MARK, columns=3, origin=middle)
    picture(f"pineapplepoker/{language}/{still}", *MARK,
            group(f"translate({middle[0]} {middle[1]})", *steps[-1]))


def draw_marks():
    for language, (foul, fantasy) in WORDS.items():
        mark(language, "broken_anim", "image_broken_state", "card_broken_anim",
             [foul_step(foul, *step) for step in ((1.9, 0, 0), (1.45, 0, 1), (1.55, 0, 1), (1.3, 110, 0.6),
                                                  (1.1, 240, 0.25), (1, REST, 0))],
             (0, 1, 2, 2, 3, 4, 5))
        mark(language, "fantasy_anim", "image_fantasy_state", "fantasy_anim",
             [fantasy_step(fantasy, *step) for step in ((0.6, 0, 0.05), (1.25, 0, 0.25), (1.65, 0, 0.45),
                                                        (1.55, 0, 0.62), (1.55, 0, 0.78), (1.55, 0, 0.9),
                                                        (1.35, 110, 1), (1.15, 240, 0), (1, REST, 0))],
             (0, 1, 2, 3, 4, 5, 4, 5, 6, 7, 8, 8, 8))
        folder = f"pineapplepoker/{language}"
        picture(f"{folder}/ic_brokenlogo_image", 380, 96,
                group("translate(190 46)", *ribbon(foul, RED, "#ffd0d0", WHITE, 280)))
        picture(f"{folder}/fantasy_logo_image", 600, 117,
                group("translate(300 56) scale(1.3)", *ribbon(fantasy, VIOLET, GOLD, LIGHT_GOLD, 340)))
