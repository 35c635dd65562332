"""The head pictures of the practice club's players: a face, a haircut and a colour of their own for each."""
from art.shapes import BLACK, INK, WHITE, box, disc, line, mix, path, picture, ring

WOMEN, MEN = 16, 17
SKINS = "#f3cfae", "#c68b5e", "#e9b98f", "#8a5a3b", "#f7dcc4"
HAIRS = "#2a211d", "#6b3f22", "#d9ac55", "#171a22", "#a8452a", "#3d2b22", "#c9ccd2"
BACKS = "#3f7fc4", "#d98a3d", "#3d9c78", "#8c62c0", "#d0606e", "#35a0ad", "#b9a23f", "#667a99"
SHIRTS = "#f2f0ea", "#23304a", "#b23243", "#1f5d4b", "#e9bc5a", "#3a3f4a"

PARTED = "M49 74C44 26 116 26 111 74C104 66 92 58 88 48C80 60 62 64 49 74z"
FRINGE = "M49 76C42 24 118 24 111 76L107 60Q80 54 53 60z"
# What lies behind the head, and what lies over it.
WOMENS_CUTS = (("M44 72C40 16 120 16 116 72L121 126H39z", PARTED),
               ("M43 74C38 18 122 18 117 74Q122 106 102 106H58Q38 106 43 74z", FRINGE),
               ("M65 30a15 15 0 1 1 30 0a15 15 0 1 1 -30 0z", PARTED))
MENS_CUTS = ("M50 70C42 22 118 22 110 70L104 52Q80 46 56 52z",
             "M50 70C38 30 84 16 104 38C114 44 113 58 110 70L103 52Q76 60 57 52z",
             "M50 68L46 44L57 42L60 29L72 33L81 24L90 33L102 30L104 42L114 45L110 68L103 53H57z")
BEARD = "M51 78C52 118 108 118 109 78C104 90 96 86 80 85C64 86 56 90 51 78z"


def head(name, number, is_man):
    skin, hair = SKINS[number % len(SKINS)], HAIRS[(number + 3 * is_man) % len(HAIRS)]
    back = BACKS[(number * 3 + number // len(BACKS) * 5 + is_man * 4) % len(BACKS)]
    behind, over = ("", MENS_CUTS[number % 3]) if is_man else WOMENS_CUTS[number % 3]
    shapes = [disc(80, 80, 78, back)]
    if behind:
        shapes.append(path(behind, hair))
    shapes += [path("M32 141C38 120 58 114 80 114C102 114 122 120 128 141A78 78 0 0 1 32 141z",
                    SHIRTS[(number + is_man) % len(SHIRTS)]),
               path("M68 96H92V115Q80 130 68 115z", mix(skin, BLACK, 0.12)),
               disc(50, 76, 6, skin), disc(110, 76, 6, skin), box(51, 38, 58, 69, 29, skin), path(over, hair)]
    if is_man and number % 4 == 1:
        shapes.append(path(BEARD, hair))
    shapes += [disc(68, 73, 3.2, INK), disc(92, 73, 3.2, INK), line("M80 76L78 84H82", mix(skin, BLACK, 0.25), 2),
               line("M71 92Q80 99 89 92", "#a8404a", 3)]
    if number % 4 == 2:
        shapes += [ring(67, 73, 9.5, INK, 2.2), ring(93, 73, 9.5, INK, 2.2), line("M77 72H83", INK, 2.2)]
    picture(name, 160, 160, *shapes, ring(80, 80, 78, mix(back, WHITE, 0.45), 3))


def draw_heads():
    for number in range(WOMEN):
        head(f"practice/heads/woman{number}", number, False)
    for number in range(MEN):
        head(f"practice/heads/man{number}", number, True)
