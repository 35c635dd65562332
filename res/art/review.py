"""The hand review and the card tracker."""
from art.cards import CARD, RANKS, face
from art.kit import EDGE, OFF, PANEL, RAISED, WELL
from art.shapes import (COMMON, CRB, GOLD, INK, PAPER, RIM, WHITE, box, disc, letters, line, mix, path,
                        picture, star, suit)

SIGN = "#d5dae3"
STATES = ("", SIGN), ("_pressed", GOLD), ("_pressed-disable", OFF)


def fill(name, color):
    picture(name, 16, 16, box(-2, -2, 20, 20, 0, color))


def draw_panels():
    fill(f"{COMMON}/ic_smallpic_black", PANEL)
    fill(f"{COMMON}/ic_smallpic_black_title", WELL)
    fill(f"{COMMON}/pic_titlebg-i6p_new", mix(PANEL, RAISED, 0.6))
    picture(f"{COMMON}/pic_small_03", 93, 16,
            '<linearGradient id="shade" x2="100%" y2="0%"><stop offset="0" stop-opacity="0"/>'
            '<stop offset="1" stop-opacity="0.55"/></linearGradient>',
            box(0, -2, 93, 20, 0, "url(#shade)"), box(90, -2, 5, 20, 0, EDGE))
    for number, color in enumerate((PANEL, mix(PANEL, RAISED, 0.6), WELL), 1):
        fill(f"cowboypoker/common/review/bg_{number}", color)


def draw_buttons():
    for ending, color in STATES:
        picture(f"{COMMON}/left_previous{ending}", 150, 150, line("M87 47L59 75L87 103", color, 9))
        picture(f"{COMMON}/right_next{ending}", 150, 150, line("M63 47L91 75L63 103", color, 9))
        picture(f"{COMMON}/share{ending}", 100, 100, line("M69 27L30 50L69 73", color, 6),
                *(disc(x, y, 11, color) for x, y in ((69, 27), (30, 50), (69, 73))))
        picture(f"{COMMON}/collect{ending or '_normal'}", 100, 100, star(50, 52, 33, color), star(50, 52, 20, WELL))
    picture(f"{COMMON}/collect", 100, 100, star(50, 52, 34, GOLD))
    for ending, color in (("normal", GOLD), ("pressed", mix(GOLD, WHITE, 0.6))):
        picture(f"cowboypoker/common/btn_turn_page_{ending}", 130, 100, line("M62 31L81 50L62 69", color, 7))


def draw_marks():
    picture(f"{COMMON}/ic_me-i6p", 40, 28, path("M12 3L32 14L12 25z", "#6bb5ee", edge=("#6bb5ee", 4)))
    picture(f"{COMMON}/pokertextinfo/poker_0", *CARD, *face(0))
    picture(f"{CRB}/Bank_small", 44, 44, disc(22, 22, 20.5, PAPER, edge=(RIM, 1.5)), letters("D", 22.5, 22, 20, INK))
    picture(f"{CRB}/poker_opacity_image", *CARD, box(4, 4, 130, 178, 9, GOLD, opacity=0.3, edge=(GOLD, 8)))


def draw_tracker():
    folder = f"{CRB}/pokermarker"
    picture(f"{folder}/im_listbg", 140, 140, box(20, 20, 100, 100, 30, PANEL, edge=(EDGE, 2.5)))
    for name, sign in (("show", "M51 28L34 45L51 62"), ("hide", "M33 28L50 45L33 62")):
        for ending, color in (("", SIGN), ("_pressed", GOLD)):
            picture(f"{folder}/bt_{name}{ending}", 90, 90, line(sign, color, 7))
    # The deck's colours, light enough for the dark drawer.
    for index, (name, color) in enumerate((("black", SIGN), ("red", "#ef5565"), ("club", "#45b874"),
                                           ("square", "#5c9bf5"))):
        picture(f"{folder}/ic_{name}", 52, 52, suit(index, 26, 26, 50, color))
    for number, rank in enumerate((*RANKS[1:], RANKS[0]), 2):
        picture(f"{folder}/pokervalue_{number}", 70, 50, box(4, 0, 62, 50, 9, PAPER),
                letters(rank, 35, 25, 29, INK, width=46))
