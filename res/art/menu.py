"""The menu bar, and the rows of the in-table menu."""
from art.kit import EDGE, MUTED, PANEL, RAISED
from art.shapes import BLACK, COMMON, GOLD, SLATE, WHITE, box, disc, line, path, picture, ring


def draw_menu():
    bubble = "M34 28H62Q70 28 70 36V53Q70 61 62 61H48L36 71V61H34Q26 61 26 53V36Q26 28 34 28z"
    icons = {
        "ic_note{}-i6p": [line("M32 64V50M48 64V34M64 64V42", WHITE, 8)],
        "ic_rightmenu{}-i6p": [line("M31 40A20 20 0 1 1 30 56M31 28V41H44M48 38V49L56 54", WHITE, 6)],
        "btn_voice{}-i6p": [box(39, 25, 18, 30, 9, WHITE),
                            line("M31 46A17 17 0 0 0 65 46M48 64V72M39 72H57", WHITE, 5)],
        "bulletscreen/ic_danmu_btn{}": [path(bubble, WHITE), line("M37 40H59M37 50H51", SLATE, 4.5)],
    }
    for ending, opacity in (("", 0.5), ("_pressed", 0.85)):
        for name, icon in icons.items():
            picture(f"{COMMON}/{name.format(ending)}", 96, 96,
                    disc(48, 48, 45, BLACK, opacity=opacity), *icon)
        picture(f"{COMMON}/ic_menu{ending}-i6p", 176, 176, disc(88, 88, 48, BLACK, opacity=opacity),
                line("M68 72H108M68 88H108M68 104H108", WHITE, 7))
    # The button lies at its lower edge, under a finger, so the waves rise above it.
    picture(f"{COMMON}/record_pressed_image", 180, 180, ring(90, 132, 46, GOLD, 4),
            line("M37 79A75 75 0 0 1 143 79", GOLD, 8), line("M17 59A103 103 0 0 1 163 59", GOLD, 8, opacity=0.5))


def draw_rows():
    for ending, fill in (("", PANEL), ("_pressed", RAISED)):
        picture(f"{COMMON}/ic_menu_button{ending}", 587, 169, box(-2, -2, 591, 173, 0, fill),
                box(0, 167, 587, 2, 0, EDGE), box(585, 0, 2, 169, 0, EDGE))
    picture(f"{COMMON}/ic_menu_arrow", 32, 54, line("M7 8L25 27L7 46", MUTED, 5.5))
