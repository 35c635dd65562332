"""Small signs."""
from art.kit import checks
from art.shapes import (BLACK, COMMON, CRB, GOLD, GREEN, RED, WHITE, box, disc, line, mix, path,
                        picture, ring, suit)


def draw_signs():
    for strength, lit in enumerate((0, 1, 3, 4)):
        bars = [box(2 + i * 17, 24 - i * 7, 11, 6 + i * 7, 2, WHITE, opacity=0.7 if i < lit else 0.2)
                for i in range(4)]
        if strength == 0:
            bars[3] = line("M56 3L66 13M66 3L56 13", "#ff6b57", 4)
        picture(f"{COMMON}/signal/ic_singal_{strength}-i6p", 72, 31, *bars)
    picture(f"{COMMON}/signal/bettery-i6p", 89, 35, box(1.5, 1.5, 78, 32, 7, "none", edge=(WHITE, 3, 0.55)),
            box(83, 11, 5, 13, 2, WHITE, opacity=0.55))
    picture(f"{COMMON}/signal/betteryin-i6p", 89, 35, box(5, 5, 71, 25, 4, WHITE))
    picture(f"{COMMON}/signal/ic_singal_charge", 25, 38,
            path("M15 1L3 21H11L9 37L22 15H14z", WHITE, opacity=0.7))

    for name, color, sign in (("confirm", GREEN, "M52 84L74 106L114 62"),
                              ("wrong", RED, "M58 58L106 106M106 58L58 106"),
                              ("warning", "#d08a22", "M82 46V92M82 116V117")):
        picture(f"{COMMON}/ic_weaktips_{name}", 164, 164, disc(82, 82, 78, color), line(sign, WHITE, 14))

    for name, opacity in ((f"{CRB}/blank", 0), (f"{COMMON}/btn_blank-i6p", 0), (f"{COMMON}/dark", 0.5)):
        picture(name, 16, 16, box(-1, -1, 18, 18, 0, BLACK, opacity=opacity))

    for ending, coin, gem in (("", GOLD, "#58b7ea"), ("_disable", "#8b919b", "#8b919b")):
        dark = mix(coin, BLACK, 0.3)
        picture(f"{COMMON}/ic_coin{ending}-i6p", 40, 40, disc(20, 20, 18, coin), ring(20, 20, 13, dark, 2),
                suit(0, 20, 20, 16, dark))
        picture(f"{COMMON}/ic_da_icon{ending}-i6p", 40, 40, path("M11 6H29L38 16L20 36L2 16z", gem),
                path("M11 6H29L38 16H2z", mix(gem, WHITE, 0.35)),
                path("M13 16H27L20 36z", mix(gem, BLACK, 0.15)))
    checks(f"{COMMON}/common_check_blank", f"{COMMON}/common_check_select")
