"""What the buy-in dialogs show beside the kit: the three kinds of coin, two round buttons and a slider's bar."""
from art.kit import EDGE, OFF, RAISED
from art.shapes import BLACK, GOLD, GREEN, WHITE, box, disc, line, mix, picture, ring, star, suit

BUYIN = "common/buyin"


def draw_coins():
    for name, color, sign in (("coin", GOLD, lambda dark: suit(0, 32, 31, 26, dark)),
                              ("league_coin", "#8fb8e8", lambda dark: star(32, 33, 14, dark)),
                              ("lucky_coin", mix(GREEN, WHITE, 0.35), lambda dark: suit(2, 32, 31, 28, dark))):
        dark = mix(color, BLACK, 0.45)
        picture(f"{BUYIN}/{name}", 64, 64, disc(32, 32, 30, color), ring(32, 32, 23.5, dark, 2.5), sign(dark))


def draw_buttons():
    signs = {"add": "M32 48H64M48 32V64", "refresh": "M63 40A17 17 0 1 0 65 50M64 28V41H51"}
    for name, sign in signs.items():
        for ending, fill, color in (("", RAISED, GOLD), ("_pressed", EDGE, WHITE), ("_disabled", RAISED, OFF)):
            if (name, ending) != ("refresh", "_disabled"):
                picture(f"{BUYIN}/{name}{ending}", 96, 96, disc(48, 48, 38, fill), line(sign, color, 6))


def draw_slider():
    """As high as a finger, though little of it shows."""
    for name, color in (("bar", OFF), ("progress", GOLD)):
        picture(f"{BUYIN}/slider_{name}", 760, 100, box(0, 42, 760, 16, 8, color))
