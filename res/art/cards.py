"""The decks."""
from art.shapes import CRB, INK, PAPER, POKER, RIM, WHITE, box, letters, line, picture, relief, suit

CARD = 138, 186
RANKS = "A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"
TWO_COLORS = (INK, "#cf2336") * 2
FOUR_COLORS = INK, "#cf2336", "#16803f", "#1f5fcb"


def card(*shapes):
    return box(1, 1, 136, 184, 11, PAPER, edge=(RIM, 1.5)), *shapes


def face(value, colors=FOUR_COLORS):
    """Cards in a hand overlap by half: the left half alone tells the card."""
    index, rank = divmod(value, 13)
    color = colors[index]
    return card(letters(RANKS[rank], 37, 38, 55, color, width=56, spacing=-40),
                suit(index, 37, 106, 46, color), suit(index, 102, 143, 58, color))


def draw_cards():
    for deck, colors in (("fourcolor", FOUR_COLORS), ("normal", TWO_COLORS)):
        for value in range(52):
            picture(f"{POKER}/{deck}/poker_{value}", *CARD, *face(value, colors))
        lattice = "".join(f"M{x} {y}l9 12l-9 12l-9 -12z"
                          for y in range(21, 160, 24) for x in range(24, 120, 18))
        picture(f"{POKER}/{deck}/poker_back_1", *CARD, relief("#35507f"), *card(
            box(8, 8, 122, 170, 6, "url(#shade)"), line(lattice, "#8ba3cc", 1.5, 0.6)))
    for name in (f"{CRB}/poker_mask", f"{POKER}/fourcolor/poker_gray_mask"):
        picture(name, *CARD, box(2, 2, 134, 182, 11, WHITE, opacity=0.07, edge=(WHITE, 2, 0.22)))
