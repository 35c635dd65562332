"""The chips."""
from art.shapes import BLACK, COMMON, CRB, GOLD, INK, PAPER, WHITE, arc, disc, letters, mix, path, picture, suit

CHIPS = {1: "#dfe3e8", 2: "#6fb7e0", 5: "#c8384a", 10: "#2f6bc4", 20: "#737d8b", 25: "#2b8a54", 50: "#dd7a2c",
         100: "#272b35", 200: "#86583a", 500: "#7648ad", 1000: "#dfae35", 2000: "#d9779c", 5000: "#74202f",
         10000: "#0f7d84"}


def chip(color, mark, sign):
    spots = "".join(arc(32, 31, 23, 29.5, at - 14, at + 14) for at in range(0, 360, 60))
    return (disc(32, 32, 31, mix(color, BLACK, 0.45)), disc(32, 31, 29.5, color), path(spots, mark),
            disc(32, 31, 21.5, mix(color, BLACK, 0.1), edge=(mark, 1)), sign)


def draw_chips():
    for value, color in CHIPS.items():
        pale = value in (1, 1000)
        text = f"{value // 1000}K" if value >= 1000 else str(value)
        # Half as large as it is shown: the table doubles it.
        picture(f"{CRB}/chip/chip_{value}", 32, 32, *chip(
            color, mix(color, INK, 0.65) if pale else PAPER,
            letters(text, 32, 31, 21, INK if pale else WHITE, width=35)), view=64)
    for name in (f"{CRB}/chip/chip", f"{COMMON}/ic_chouma-i6p"):
        picture(name, 64, 64, *chip(GOLD, PAPER, suit(0, 32, 31, 26, PAPER)))
