"""What single dialogs and the loading screen show."""
from art.cards import RANKS, face
from art.seats import SPEAKER
from art.shapes import (BLACK, BLUE, COMMON, GOLD, GREY, SIMPLIFIED, TRADITIONAL, WHITE, box, disc,
                        group, letters, line, mix, path, picture, ring, suit)

# The hand types, best first; a minus marks the cards that don't count.
HANDS = ("10S JS QS KS AS", "5H 6H 7H 8H 9H", "9S 9H 9C 9D KS-", "QS QH QD 7C 7D", "2D 6D 9D JD KD",
         "5S 6H 7C 8D 9S", "8S 8H 8D KC- 4S-", "KS KD 6H 6C AS-", "JH JC AS- 8D- 3C-", "AS KD- 9H- 7C- 4S-")


def draw_dialogs():
    for number, hand in enumerate(HANDS, 1):
        cards = []
        for place, name in enumerate(hand.split()):
            shown = name.removesuffix("-")
            value = "SHCD".index(shown[-1]) * 13 + RANKS.index(shown[:-1])
            dim = [box(0, 0, 138, 186, 11, BLACK, opacity=0.5)] if shown != name else []
            cards.append(group(f"translate({place * 90} 5) scale(0.609)", *face(value), *dim))
        picture(f"{COMMON}/prompt/ic_prompt_image{number}", 444, 124, *cards)

    boy, girl = "#58a6ea", "#e57ba3"
    picture(f"{COMMON}/remark/male", 56, 42, ring(24, 25, 11, boy, 4.5),
            line("M32 17L42 7M32 7H42V17", boy, 4.5))
    picture(f"{COMMON}/remark/female", 56, 42, ring(28, 14, 10, girl, 4.5),
            line("M28 24V39M21 32H35", girl, 4.5))
    for ending, color in (("", "#b6c0ce"), ("_pressed", GREY)):
        picture(f"{COMMON}/remark/edit{ending}", 54, 44, path("M13 37L16 27L35 8L42 15L23 34z", color),
                line("M28 39H42", color, 3.5))
    for name, color, sign in (("normal", BLUE, "M28 16Q33 22 28 28M33 11Q41 22 33 33"),
                              ("mute", "#4a515c", "M29 17L39 27M39 17L29 27")):
        picture(f"{COMMON}/remark/play_voice_{name}", 84, 84, disc(42, 42, 40, color),
                group("translate(14 11) scale(1.4)", path(SPEAKER, WHITE), line(sign, WHITE, 3)))

    for level in range(1, 5):
        bars = [box(365 + side * (90 + i * 38), 90 - high / 2, 14, high, 7, WHITE if i < level * 2 else GREY)
                for i, high in enumerate((46, 78, 58, 96, 70, 50, 34, 24)) for side in (-1, 1)]
        picture(f"{COMMON}/microphone/record_voice_{level}", 745, 180, *bars, box(349, 34, 46, 76, 23, WHITE),
                line("M332 86A40 40 0 0 0 412 86M372 128V150M350 150H394", WHITE, 9))
    for name, color in (("normal", "#6b7280"), ("middle", "#3f7fe0"), ("cool", "#f09a2a")):
        picture(f"{COMMON}/bulletscreen/ic_{name}_bgimage", 400, 132,
                box(2, 2, 396, 128, 60, mix(color, BLACK, 0.88), opacity=0.92, edge=(color, 3)))
    for folder, color in (("transition", WHITE), ("transition1", GOLD)):
        for ending, name, height in (("", "扑克俱乐部", 50), ("_fanti", "撲克俱樂部", 50), ("_e", "POKER CLUB", 42)):
            picture(f"{COMMON}/{folder}/transition_logo{ending}", 480, 240,
                    *(suit(i, 132 + i * 72, 80, 54, color) for i in range(4)),
                    letters(name, 240, 180, height, color, spacing=120,
                            face=TRADITIONAL if ending else SIMPLIFIED))
