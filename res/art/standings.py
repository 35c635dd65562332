"""The standings, the final statistics and the rush for banker."""
from art.shapes import (BLACK, COMMON, CRB, GOLD, GREY, INK, RED, WHITE, box, disc, letters, line, mix, path,
                        picture, ring, star, suit)


def draw_rows():
    picture(f"{COMMON}/light_bg", 16, 16, box(-2, -2, 20, 20, 0, GOLD, opacity=0.1))
    picture(f"{COMMON}/data_view_title_bg-i6p", 16, 16, box(-2, -2, 20, 20, 0, WHITE, opacity=0.05))
    picture(f"{COMMON}/line4", 16, 2, box(-2, -2, 20, 6, 0, WHITE))
    picture(f"{CRB}/xiaojackpot", 62, 68, path("M19 4H43L37 19H25z", mix(GOLD, BLACK, 0.2)),
            path("M24 17H38C52 26 59 40 59 50C59 62 48 66 31 66S3 62 3 50C3 40 10 26 24 17z", GOLD),
            line("M23 18H39", RED, 5), star(31, 45, 14, mix(GOLD, BLACK, 0.5)))
    for rank, metal in enumerate((GOLD, "#c5ccd8", "#c98a58"), 1):
        picture(f"cowboypoker/common/rank{rank}", 56, 56, disc(28, 28, 27, metal),
                ring(28, 28, 22.5, mix(metal, BLACK, 0.3), 2), letters(str(rank), 28, 28, 26, INK))


def draw_statistics():
    for name, color, sign in (("i6p", GOLD, lambda dark: suit(0, 29, 28, 24, dark)),
                              ("lianmeng", "#8fb8e8", lambda dark: star(29, 30, 13, dark))):
        dark = mix(color, BLACK, 0.45)
        picture(f"{COMMON}/ic_silvercoin-{name}", 78, 58, disc(48, 29, 28, mix(color, BLACK, 0.25)),
                disc(29, 29, 28, color), ring(29, 29, 22, dark, 2.5), sign(dark))
    # The head lies in the ring.
    picture(f"{COMMON}/matchstatistics/ic_crown_new-i6p", 310, 261, ring(155, 160.5, 83, GOLD, 8),
            path("M108 76L96 22L128 46L155 10L182 46L214 22L202 76Q155 60 108 76z", GOLD),
            *(disc(x, y, 7, mix(GOLD, WHITE, 0.4)) for x, y in ((96, 22), (155, 10), (214, 22))),
            disc(155, 48, 8, RED))
    for number, color in ((1, GOLD), (2, GREY)):
        picture(f"{COMMON}/remark/ic_mvpbg{number}", 60, 60,
                box(1.5, 1.5, 57, 57, 16, color, opacity=0.12, edge=(color, 2.5)))
    picture("game/game_layer/cn/insurance/insurance_baoxianju", 140, 56, box(2, 2, 136, 52, 14, GOLD),
            letters("保险局", 70, 28, 26, INK))


def draw_banker():
    picture("cowboypoker/common/trendmap/arrow", 60, 27, path("M20 2L42 13.5L20 25z", GOLD))
