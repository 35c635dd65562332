"""The faces that players show."""
import math

from art.shapes import (BLACK, INK, RED, WHITE, box, disc, group, line, mix, num, path, photograph, picture,
                        sheet, star, suit, table)

FACE_STEPS = 6  # a face repeats them for as many frames as its table asks for


def moods(step):
    """What the twelve faces show on their discs at a step of their movement."""
    swing = math.sin(2 * math.pi * step / FACE_STEPS)
    rise = step / FACE_STEPS

    def eye(x, kind):
        shapes = {"open": "M0 -2V2", "shut": "M-4 0H4", "glad": "M-5 2Q0 -5 5 2", "sad": "M-5 -1Q0 5 5 -1"}
        return group(f"translate({x} 36)", line(shapes[kind], INK, 4))

    def eyes(kind):
        return eye(29, kind) + eye(51, kind)

    def drop(x, y):
        return path("M0 0C5 7 5 12 0 12C-5 12 -5 7 0 0z", "#58b7ea", transform=f"translate({x} {num(y)})")

    smile, frown = line("M26 51Q40 64 54 51", INK, 4), line("M28 58Q40 46 52 58", INK, 4)
    hearts = [suit(1, x, 36, 18 + 3 * swing, RED) for x in (28, 52)]
    glasses = [box(x, 29 + 2 * swing, width, height, radius, INK)
               for x, width, height, radius in ((18, 20, 14, 5), (42, 20, 14, 5), (13, 54, 4, 2))]
    stare = [disc(x, 35, r, color) for x in (28, 52) for r, color in ((7, WHITE), (3, INK))]
    sleep = group(f"translate(0 {num(6 - 10 * rise)})", line("M56 14H66L56 24H66", WHITE, 3))
    return (
        [eyes("shut" if step == 3 else "open"), smile],
        [eyes("glad"), path("M24 48H56C55 68 25 68 24 48z", INK), drop(13, 38 + 4 * swing),
         drop(67, 38 + 4 * swing)],
        [*hearts, smile],
        [*glasses, smile],
        [eye(29, "open"), eye(51, "shut" if step < 3 else "open"), smile],
        [eyes("glad"), box(34, 52, 13, 12 + 3 * swing, 6, "#e0566b"), line("M26 51Q40 58 54 51", INK, 4)],
        [eyes("shut"), disc(40, 55, 4 + swing, INK), suit(1, 58, 54 - 34 * rise, 14, RED)],
        [*stare, disc(40, 56, 7 + 2 * swing, INK)],
        [eyes("sad"), frown, drop(27, 40 + 22 * rise)],
        [eyes("open"), line("M21 26L34 31M59 26L46 31", INK, 4), frown],
        [eyes("shut"), disc(40, 55, 4, INK), sleep],
        [eyes("open"), line("M30 55H50", INK, 4), drop(62, 18 + 8 * rise)],
    )


def face_files(face, number, is_magic):
    """The still picture and the sheet of a row in the tables of faces. A magic face stands among stars."""
    skin = "#e2574c" if number == 9 else "#f4c64f"
    steps = []
    for step in range(FACE_STEPS):
        swing = math.sin(2 * math.pi * step / FACE_STEPS)
        tilt = f"rotate({num(5 * swing)} 40 42)"
        stars = [star(x, y, 5 + 2 * swing * side, "#bfa4f2")
                 for x, y, side in ((9, 14, 1), (71, 12, -1), (8, 70, -1), (72, 70, 1))] if is_magic else []
        steps.append([*stars, group(tilt, disc(40, 42, 32, skin, edge=(mix(skin, BLACK, 0.25), 2)),
                                    *moods(step)[number])])
    picture(face["icon"].removesuffix(".png"), 80, 80, *steps[0])
    photograph(face["icon"].removesuffix(".png"))  # for the app's comment box
    sheet(face, steps, [frame % FACE_STEPS for frame in range(face["num"])])


def draw_faces():
    for name in "gamefacedata", "gamemagicfacedata_cn", "gamemagicfacedata_eng":
        for number, face in enumerate(table(name)):
            face_files(face, number, "magic" in name)
