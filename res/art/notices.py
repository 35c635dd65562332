"""The notices of other games, the system notice, and the signs of a voice message."""
from art.shapes import BLACK, COMMON, GOLD, GREEN, RED, WHITE, box, disc, line, mix, picture


def draw_notices():
    picture(f"{COMMON}/mtt/pic_small_bg_black", 16, 16, box(-2, -2, 20, 20, 0, BLACK))
    for ending, cross, fill in (("normal", "#d5dae3", GOLD), ("pressed", GOLD, mix(GOLD, BLACK, 0.25))):
        picture(f"{COMMON}/mtt/bt_close_{ending}", 130, 130, line("M49 49L81 81M81 49L49 81", cross, 7))
        picture(f"{COMMON}/mtt/bt2_{ending}", 234, 76, box(1.5, 1.5, 231, 73, 22, fill))
    picture(f"{COMMON}/massage_bg", 16, 300,
            '<linearGradient id="shade" x2="0%" y2="100%"><stop offset="0" stop-opacity="0"/>'
            '<stop offset="1"/></linearGradient>', box(-2, 0, 20, 300, 0, "url(#shade)"))


def draw_voice():
    picture(f"{COMMON}/ic_point_red", 25, 25, disc(12.5, 12.5, 11.5, RED))
    picture(f"{COMMON}/microphone/record_microphone", 100, 140, box(27, 10, 46, 76, 23, WHITE),
            line("M10 62A40 40 0 0 0 90 62M50 104V126M28 126H72", WHITE, 9))
    picture(f"{COMMON}/microphone/record_success_image", 140, 94, line("M14 48L50 82L126 12", GREEN, 14))
