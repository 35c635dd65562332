"""What the tips about a table's state show."""
from art.shapes import BLACK, COMMON, GOLD, INK, box, disc, mix, path, picture


def draw_tips():
    for ending, color in (("", GOLD), ("_pressed", mix(GOLD, BLACK, 0.25))):
        picture(f"{COMMON}/ic_pause_play{ending}", 164, 164, disc(82, 82, 80, color),
                path("M64 46L120 82L64 118z", INK))
    picture(f"{COMMON}/sng/sng_info_bg", 1072, 96, box(0, 4, 1072, 88, 44, BLACK, opacity=0.78))
