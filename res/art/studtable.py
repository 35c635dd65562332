"""The Caribbean stud table: the cloth and its prints, the buttons, the jackpot and what stands around."""
import math

from art.chips import CHIPS
from art.shapes import (BLACK, BLUE, COMMON, CRB, GOLD, GREY, INK, NIGHT, PAPER, RED, RIM, SLATE, TRADITIONAL, WHITE,
                        box, disc, group, letters, line, mix, path, picture, relief, shade, star, suit)

# The middle and the edge of each cloth.
CLOTHS = ("#1d4a74", "#102c4a"), ("#2c3036", "#15171b"), ("#1d5a43", "#0f3628"), ("#552b34", "#341a21")


def draw_cloth():
    for number, (middle, edge) in enumerate(CLOTHS, 1):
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
    picture("crbpoker/cns/table/logo", 347, 205,
            letters("加勒比撲克", 173.5, 192, 25, WHITE, width=340, spacing=150, opacity=0.45, face=TRADITIONAL))


def round_button(name, color):
    picture(name, 159, 159, relief(color), disc(79.5, 79.5, 77, "url(#shade)", edge=(mix(color, WHITE, 0.35), 2.5)))


def draw_buttons():
    folder = f"{CRB}/button"
    # Each has a second name, by which the layouts in the cowboy game's folder know it.
    for name, color in (("blue", BLUE), ("red", RED)):
        for normal, pressed in ((f"{folder}/{name}", "_pressed"), (f"{COMMON}/ic_operate_{name}_big", "_press")):
            round_button(normal, color)
            round_button(normal + pressed, mix(color, BLACK, 0.3))
    for name in (f"{folder}/disabled", f"{CRB}/bt_disable"):
        round_button(name, "#4a515c")
    for start in (f"{folder}/", f"{COMMON}/ic_operate_img_"):
        picture(f"{start}fold", 159, 159,
                group("translate(92 76) rotate(18)", box(-21, -31, 42, 62, 6, "none", edge=(WHITE, 7, 0.55))),
                group("translate(68 80) rotate(-14)", box(-21, -31, 42, 62, 6, RED, edge=(WHITE, 7)),
                      line("M-9 -9L9 9M9 -9L-9 9", WHITE, 7)))
        picture(f"{start}raise", 159, 159, line("M50 80L79.5 50L109 80M50 110L79.5 80L109 110", WHITE, 13))

    # The delay item: a clock that gives more time.
    for ending, color, back in (("", GOLD, SLATE), ("_pressed", mix(GOLD, BLACK, 0.3), "#1d2128"),
                                ("_disabled", GREY, "#3a4049")):
        picture(f"{folder}/delay{ending}", 120, 120, disc(60, 60, 55, back, edge=(color, 5)),
                line("M60 32V60L78 70", color, 7), line("M60 92V100M28 60H20M92 60H100", color, 5, 0.6),
                disc(93, 93, 21, color), line("M93 83V103M83 93H103", back, 6))

    # The slider of the ante. Its bar lies flat here and is turned upright; the number plates hide its ends.
    picture(f"{folder}/slider_back", 100, 100,
            box(1.5, 1.5, 97, 97, 28, NIGHT, opacity=0.96, edge=(WHITE, 2, 0.25)))
    for name in (f"{folder}/slider_bar", f"{COMMON}/ic_operate_img_pole_gray"):
        picture(name, 450, 20, box(-5, -5, 460, 30, 0, "#5b6470"))
    for name in (f"{folder}/slider_progress", f"{CRB}/ic_operate_img_pole_green"):
        picture(name, 450, 20, box(-5, -5, 460, 30, 0, "#3fae6d"))
    for name in (f"{folder}/number_dark", f"{CRB}/black"):
        picture(name, 198, 83, box(2, 2, 194, 79, 16, SLATE, edge=(GREY, 2)))
    for name in (f"{folder}/number_white", f"{CRB}/white"):
        picture(name, 197, 83, box(2, 2, 193, 79, 16, PAPER, edge=(RIM, 2)))

    for ending, color in (("", GOLD), ("_pressed", mix(GOLD, BLACK, 0.2)), ("_disable", "#8b919b")):
        picture(f"{COMMON}/ready_btn{ending}-i6p", 309, 109, relief(color),
                box(1, 1, 307, 107, 33, "url(#shade)"))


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
