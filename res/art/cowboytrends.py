"""What lies round the cowboy table: its menu buttons, the marquee's banner, and the grids and marks of the trends."""
import json

from art.kit import EDGE, WELL
from art.shapes import (BLACK, BLUE, GOLD, GREEN, HERE, RED, SLATE, WHITE, box, disc, letters, line, mix, path, picture,
                        relief, ring, star)

COMMON = "cowboypoker/common"
TRENDS = f"{COMMON}/trendmap"
PLATFORM = "cowboypoker/platformcowboy"


def draw_buttons():
    bubble = "M34 28H62Q70 28 70 36V53Q70 61 62 61H48L36 71V61H34Q26 61 26 53V36Q26 28 34 28z"
    icons = {
        "operation": [line("M30 34H66M30 48H66M30 62H66", WHITE, 6)],
        "review": [line("M31 40A20 20 0 1 1 30 56M31 28V41H44M48 38V49L56 54", WHITE, 6)],
        "playerinfo": [disc(48, 37, 11, WHITE), path("M27 69Q27 51 48 51Q69 51 69 69z", WHITE)],
        "qushi": [line("M28 62L42 44L53 55L68 34", WHITE, 6)],
    }
    for name in ("operation", "playerinfo"):  # in landscape they lie on the scenery, and need a darker ground
        for ending, opacity in (("normal", 0.7), ("pressed", 0.95)):
            picture(f"cowboypoker/landscape/btn_{name}_{ending}", 114, 114,
                    disc(48, 48, 42, BLACK, opacity=opacity, edge=(GOLD, 1.5, 0.6)), *icons[name], view=96)
    for ending, opacity in (("normal", 0.5), ("pressed", 0.85)):
        for name, icon in icons.items():
            picture(f"{COMMON}/btn_{name}_{ending}", 114, 114,
                    disc(48, 48, 44, BLACK, opacity=opacity, edge=(GOLD, 1.5, 0.6)), *icon, view=96)
    for name, opacity in (("danmu", 0.5), ("danmu_pre", 0.85)):
        picture(f"{COMMON}/{name}", 96, 96, disc(48, 48, 47, BLACK, opacity=opacity, edge=(GOLD, 1.5, 0.6)),
                path(bubble, WHITE), line("M37 40H59M37 50H51", SLATE, 4.5))


def draw_grids():
    for name, width, height, pitch in (("road", 56, 331, 54), ("bead", 84, 498, 82)):
        rules = "".join(f"M0 {height - 4 - row * pitch}H{width}" for row in range(1, 6))
        picture(f"{TRENDS}/{name}_list", width, height, box(-2, -2, width + 4, height + 4, 0, WELL),
                line(f"{rules}M{width - 1} 0V{height}", EDGE, 2, opacity=0.6))


def draw_marks():
    for side, color in (("boy", BLUE), ("girl", RED)):
        bright = mix(color, WHITE, 0.15)
        picture(f"{TRENDS}/road_{side}", 52, 52, ring(26, 26, 21, bright, 6))
        picture(f"{TRENDS}/path_{side}", 52, 52, disc(26, 26, 17, bright))
    for side, color in (("boy", BLUE), ("girl", RED), ("deuce", GREEN)):
        picture(f"{TRENDS}/bead_{side}", 80, 80, relief(color), disc(40, 40, 38, "url(#shade)"))
    for name, color in (("blue", "#68a0f5"), ("green", "#54c882"), ("red", "#f06878")):  # as the statistics' figures
        picture(f"{COMMON}/dot_{name}", 80, 80, disc(40, 40, 39, color))
    picture("game/game_layer/common/ic_operate_green_big", 159, 159, disc(79.5, 79.5, 78, GREEN))
    picture(f"{TRENDS}/line", 90, 8, box(0, 0, 90, 8, 4, "#eca201"))
    picture(f"{TRENDS}/red line", 8, 100, box(0, 0, 8, 100, 2, "#e96c6c"))


def draw_marquee():
    picture(f"{PLATFORM}/youxibi", 60, 60, relief(GOLD), disc(30, 30, 27, "url(#shade)", edge=(mix(GOLD, BLACK, 0.4), 3)),
            star(30, 31, 16, mix(GOLD, BLACK, 0.4)))
    folder = f"{PLATFORM}/animations"
    picture(f"{folder}/pmd_band", 880, 100, box(3, 3, 874, 94, 47, "#2a1408", opacity=0.92, edge=(GOLD, 4)),
            star(38, 51, 20, GOLD), star(842, 51, 20, GOLD))
    animations = {}
    for name, words in (("a1", "恭喜"), ("a2", "BIG WIN")):
        picture(f"{folder}/pmd_{name}", 360, 76, relief(RED), box(3, 3, 354, 70, 24, "url(#shade)", edge=(GOLD, 4)),
                letters(words, 180, 38, 36, mix(GOLD, WHITE, 0.5), width=280, spacing=4))
        animations[name] = [{"bone": "band", "scale": [[0, 0.1, 1], [0.25, 1, 1]]},
                            {"bone": "title", "scale": [[0, 0, 0], [0.2, 0, 0], [0.4, 1.25, 1.25], [0.55, 1, 1]]},
                            {"slot": "title", "picture": [[0, f"pmd_{name}.png"]]}]
    skeleton = {"bones": [{"name": "band", "pos": [0, -40]}, {"name": "title", "pos": [0, 40]}],
                "slots": [{"name": "band", "bone": "band", "picture": "pmd_band.png"}, {"name": "title", "bone": "title"}],
                "animations": animations}
    (HERE / folder / "pmd.json").write_text(json.dumps(skeleton) + "\n")
