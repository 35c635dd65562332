"""The tiles of the table themes in the settings, and the pin of the info cards."""
from art.kit import EDGE, MUTED
from art.shapes import (BLACK, COMMON, GOLD, INK, PAPER, RED, WHITE, box, group, mix, path, picture, round_path,
                        shade, suit)
from art.studtable import CLOTHS


def draw_themes():
    picture(f"{COMMON}/setting/ic_theme_bg", 164, 202, box(3, 3, 158, 196, 24, "none", edge=(GOLD, 5)))
    cards = [group(f"rotate({turn} 82 190)", box(58, 68, 48, 66, 6, PAPER, edge=(BLACK, 1.5, 0.3)),
                   suit(index, 82, 101, 26, color)) for index, turn, color in ((0, -14, INK), (1, 14, RED))]
    blue, black, green, classic = CLOTHS
    for number, (middle, edge) in enumerate((classic, black, blue, green), 1):
        picture(f"{COMMON}/setting/ic_theme_{number}", 164, 202, shade((mix(middle, WHITE, 0.08), 1), (edge, 1)),
                box(12, 12, 140, 178, 16, "url(#shade)", edge=(EDGE, 2)), *cards)


def draw_pin():
    picture(f"{COMMON}/gps_icon", 36, 36, path("M18 35C10 25 6 20 6 14a12 12 0 0 1 24 0C30 20 26 25 18 35z"
                                               + round_path(18, 14, 4.5), MUTED).replace("/>", ' fill-rule="evenodd"/>'))
