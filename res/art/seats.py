"""What a seat shows."""
import math

from art.shapes import (BLACK, COMMON, CRB, GOLD, NIGHT, SLATE, WHITE, box, disc, group, line, mix, num, path,
                        picture, ring, star)

SPEAKER = "M6 17H13L23 8V36L13 27H6z"


def draw_seats():
    for name, color in (("blue", "#2a5ca8"), ("red", "#a93241"), ("gray", "#4a515c")):
        picture(f"{CRB}/{name}", 127, 57, box(1, 1, 125, 55, 17, color, edge=(mix(color, WHITE, 0.3), 1.5)))
    picture(f"{COMMON}/ic_game_defaulthead_man-i6p", 160, 160,
            disc(80, 80, 78, "#4b5768", edge=("#8b96a6", 3)),
            disc(80, 62, 27, "#b6c0ce"),
            path("M31 130C34 105 54 96 80 96C106 96 126 105 129 130A70 70 0 0 1 31 130z", "#b6c0ce"))
    picture(f"{COMMON}/ic_empty-i6p", 150, 150, disc(75, 75, 72, BLACK, opacity=0.25, edge=(WHITE, 3, 0.3)))
    picture(f"{COMMON}/countdown_mask-i6p", 176, 176, disc(88, 88, 80, BLACK, opacity=0.5))
    picture(f"{COMMON}/countdown_ring-i6p", 176, 176, ring(88, 88, 80, "#f4c95d", 9))
    picture(f"{COMMON}/ic_heand_cover-i6p", 80, 80, disc(40, 40, 39, BLACK, opacity=0.5))
    picture(f"{COMMON}/ic_voicepao-i6p", 140, 50, box(1, 1, 138, 42, 18, NIGHT),
            path("M62 42H78L70 50z", NIGHT))
    picture(f"{COMMON}/ic_action_blue", 130, 50, box(1, 1, 128, 48, 16, "#2a5ca8"))
    picture(f"{COMMON}/ic_action_yellow", 100, 60, box(1, 1, 98, 58, 16, "#b5791c"))
    # Stamps: a slanted band over the darkened head, for a line of text or for two.
    for name, color, width, height in (("ic_delegate_image", "#dfe3e8", 156, 46),
                                       ("ic_delegate_big_image", GOLD, 144, 76)):
        picture(f"{COMMON}/{name}", 160, 160, disc(80, 80, 78, BLACK, opacity=0.45),
                group("translate(80 80) rotate(-30)", box(-width // 2, -height // 2, width, height, 8, color)))
    waves = "M28 17Q31 22 28 27", "M32 12Q38 22 32 32", "M36 7Q45 22 36 37"
    for count in range(1, 4):
        picture(f"{COMMON}/sound_others_{count}@2x", 44, 44, path(SPEAKER, WHITE),
                line("".join(waves[:count]), WHITE, 3))
    picture(f"{COMMON}/remark/icon_mute", 58, 58, disc(29, 29, 28, NIGHT, opacity=0.85),
            group("translate(7 7)", path(SPEAKER, WHITE), line("M29 17L39 27M39 17L29 27", WHITE, 3.5)))


def draw_win():
    """A star rises, and stays in a ring. Half as large as it is shown."""
    rays = line("".join(f"M{num(32 + 24 * math.sin(a))} {num(32 - 24 * math.cos(a))}"
                        f"L{num(32 + 30 * math.sin(a))} {num(32 - 30 * math.cos(a))}"
                        for a in (math.pi / 5 * i for i in range(1, 10, 2))), "#f7dc96", 2.5)
    medal = disc(32, 32, 28, SLATE, opacity=0.75, edge=(GOLD, 2.5))
    frames = [], [], [rays], [rays], [medal], [medal]
    for number, (size, behind) in enumerate(zip((7, 14, 18, 21, 21, 19), frames), 1):
        picture(f"{COMMON}/win/win_{number}", 64, 64, *behind, star(32, 33, size, GOLD))
