"""The print on the cloth of the pineapple table."""
from art.shapes import SIMPLIFIED, TRADITIONAL, WHITE, group, letters, line, path, picture


def fruit():
    leaves = "M0 -34C-4 -50 -8 -62 0 -82C8 -62 4 -50 0 -34M-5 -33C-20 -42 -26 -54 -27 -68C-13 -60 -6 -48 -5 -33" \
             "M5 -33C20 -42 26 -54 27 -68C13 -60 6 -48 5 -33"
    scales = "M-25 -14L21 32M-10 -28L28 10M-28 12L2 41M25 -14L-21 32M10 -28L-28 10M28 12L-2 41"
    return (path(leaves, WHITE, opacity=0.3), line(scales, WHITE, 2, 0.3),
            path("M-29 6a29 36 0 1 1 58 0a29 36 0 1 1 -58 0z", WHITE, opacity=0.08, edge=(WHITE, 3, 0.3)))


def draw_logo():
    for language, name, height, face in (("cn", "大菠萝", 36, SIMPLIFIED), ("cns", "大菠蘿", 36, TRADITIONAL),
                                         ("eng", "PINEAPPLE", 26, SIMPLIFIED), ("pt", "PINEAPPLE", 26, SIMPLIFIED),
                                         ("jp", "パイナップル", 32, SIMPLIFIED)):
        picture(f"pineapplepoker/{language}/gamelogo_{language}", 350, 166,
                group("translate(175 76) scale(0.9)", *fruit()),
                letters(name, 175, 144, height, WHITE, width=340, spacing=150, face=face, opacity=0.3))
