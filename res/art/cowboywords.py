"""The cowboy table's pictures that carry words, in a folder for each language. Japanese reads the English ones."""
from art.cowboyfigures import sparkle
from art.cowboytable import BARK, CREAM, WOOD, again
from art.shapes import (BLACK, GOLD, SIMPLIFIED, TRADITIONAL, WHITE, box, disc, group, letters, line, mix, path,
                        picture, relief, star, width_of)

# A caption's lines are parted by "/".
WORDS = {
    "cn": dict(
        cells="牛仔胜|平局|女郎胜|任一方/手牌|同花、连牌、同花连牌|对子|对A|获胜/牌型|高牌、一对|两对|三条、顺子、同花|葫芦|金刚、同花顺/皇家同花顺",
        hands="高牌|一对|两对|三条|顺子|同花|葫芦|金刚|同花顺|皇家同花顺",
        start="开始下注", stop="停止下注", bust="爆庄", streak="连胜", rich="大富豪", seer="神算子", again="续投"),
    "cns": dict(
        cells="牛仔勝|平局|女郎勝|任一方/手牌|同花、連牌、同花連牌|對子|對A|獲勝/牌型|高牌、一對|兩對|三條、順子、同花|葫蘆|金剛、同花順/皇家同花順",
        hands="高牌|一對|兩對|三條|順子|同花|葫蘆|金剛|同花順|皇家同花順",
        start="開始下注", stop="停止下注", bust="爆莊", streak="連勝", rich="大富豪", seer="神算子", again="續投"),
    "eng": dict(
        cells="Cowboy|Tie|Cowgirl|Either/Hand|Suited or Connected|Pocket Pair|Pocket Aces|"
              "Winning/Hand|High Card/or One Pair|"
              "Two Pair|Trips, Straight/or Flush|Full House|Quads, Str. Flush/or Royal Flush",
        hands="High Card|One Pair|Two Pair|Trips|Straight|Flush|Full House|Quads|Straight Flush|Royal Flush",
        start="PLACE YOUR BETS", stop="NO MORE BETS", bust="BANK BUST", streak="in a row", rich="Tycoon",
        seer="Oracle",
        again="Rebet"),
    "pt": dict(
        cells="Caubói|Empate|Vaqueira|Qualquer/Mão|Mesmo Naipe/ou Conectadas|Par na Mão|Par de Ases|Mão/Vencedora|"
              "Carta Alta/ou Um Par|Dois Pares|Trinca, Sequência/ou Flush|"
              "Full House|Quadra, Str. Flush/ou Royal Flush",
        hands="Carta Alta|Um Par|Dois Pares|Trinca|Sequência|Flush|Full House|Quadra|Straight Flush|Royal Flush",
        start="FAÇAM AS APOSTAS", stop="APOSTAS ENCERRADAS", bust="BANCA/QUEBRADA", streak="seguidas", rich="Magnata",
        seer="Oráculo", again="Repetir"),
}
HANDS = "highcard pair twopair santiao shunzi tonghua hulu jingang tonghuashun huangjia".split()
CAPTION_WIDTHS = 360, 280, 360, 240, 520, 440, 320, 180, 310, 270, 280, 240, 290  # what the narrowest cell leaves


class Pen:
    """Writes in one language. Ideographs stand taller than capitals, to look as large."""

    def __init__(self, language):
        self.folder = f"cowboypoker/{language}"
        self.face = TRADITIONAL if language == "cns" else SIMPLIFIED
        self.tall = 1.25 if language.startswith("cn") else 1

    def width_of(self, text, height, style):
        return width_of(text, height * self.tall, face=self.face, style=style)

    def __call__(self, text, x, y, height, fill, width, rim=0, **more):
        def drawn(color, edge=None):
            return letters(text, x, y, height * self.tall, color, width=width, face=self.face, edge=edge,
                           **more)
        return drawn(BARK, (BARK, rim)) * (rim > 0) + drawn(fill)


def captions(write, texts):
    for number, (text, width) in enumerate(zip(texts, CAPTION_WIDTHS)):
        lines = text.split("/")
        large, header = number < 3, number in (3, 7)
        height, step = (46, 76) if large else (36, 58) if header else (30, 52) if len(lines) == 1 else (24, 37)
        if write.tall > 1 and height == 30:
            height = 36  # a few ideographs have room to be larger
        style = "Serif" if large or header else "Sans"
        widths = [write.width_of(words, height, style) for words in lines]
        share = min(1, (width - 18) / max(widths))  # one for all lines, or they look like two fonts
        picture(f"{write.folder}/cell_{number}", width, step * len(lines) + 16, *(
            write(words, width / 2, step * (i + 0.5) + 6, height, GOLD if header else CREAM, widths[i] * share,
                  rim=7 if header else 16, style=style) for i, words in enumerate(lines)))


def hands(write, texts):
    for name, text in zip(HANDS, texts):
        for ending, plate, ink in (("", "#f5c54e", BARK), ("_gray", "#5b616b", "#d5d9e0")):
            picture(f"{write.folder}/ct_{name}{ending}", 232, 78, relief(plate),
                    path("M3 8H229L217 39L229 70H3L15 39z", "url(#shade)", edge=(BARK, 4)),
                    write(text, 116, 39, 30, ink, 186))


def banner(write, name, text, wood):
    """A sign that swings in and comes to rest."""
    for number, (size, lean) in enumerate(((0.35, -9), (0.8, 6), (1.08, -3), (1, 2), (1, -1), (1, 0.4),
                                           (1, 0))):
        picture(f"{write.folder}/{name}_{number}", 1000, 260, relief(wood), group(
            f"translate(500 130) rotate({lean}) scale({size})",
            box(-440, -72, 884, 164, 26, BLACK, opacity=0.45),
            box(-444, -82, 888, 164, 26, "url(#shade)", edge=(BARK, 6)),
            line("M-440 -28H440M-440 28H440", BLACK, 2, 0.2),
            box(-428, -66, 856, 132, 16, "none", edge=(GOLD, 3)), star(-384, 2, 22, GOLD),
            star(384, 2, 22, GOLD),
            write(text, 0, 0, 62, CREAM, 680, rim=10, style="Serif")))


def badges(write, words):
    crown = path("M10 30L7 11L16 19L22 7L28 19L37 11L34 30z", "#ffe27a", edge=(BARK, 1.5))
    ball = disc(22, 20, 12, "#bfe9ff", edge=(BARK, 1.5)) + sparkle(22, 20, 10, "#7648ad")
    for name, text, color, sign in (("dafuhao", words["rich"], "#b5651d", crown),
                                    ("shensuanzi", words["seer"], "#7648ad", ball)):
        picture(f"{write.folder}/{name}", 150, 42,
                box(1, 1, 148, 39, 19, color, edge=(mix(color, WHITE, 0.6), 2)), sign,
                write(text, 91, 20, 20, WHITE, 98))
    width = 150 if write.tall == 1 else 96  # no wider than its words, so that they follow the number
    picture(f"{write.folder}/liansheng", width, 52,
            write(words["streak"], width / 2, 26, 30, "#ffd75e", width - 12, rim=8))
    for ending, color in (("normal", "#2c8fc9"), ("pressed", "#1d6190")):
        picture(f"{write.folder}/btn_repeatbet_{ending}", 280, 116, relief(color),
                box(3, 3, 274, 110, 55, "url(#shade)", edge=(CREAM, 4)),
                group("translate(58 59) scale(0.8)", again(0, 0, WHITE)),
                write(words["again"], 176, 58, 36, WHITE, 144))
    lines = words["bust"].split("/")
    height, step = (88, 0) if len(lines) == 1 else (48, 66)
    picture(f"{write.folder}/bankrupt", 600, 320, group(
        "translate(300 160) rotate(-12)", box(-270, -86, 540, 172, 22, CREAM, edge=("#c21d25", 14)),
        *(write(text, 0, step * (i - 0.5), height, "#c21d25", 470, style="Serif") for i, text in enumerate(lines))))


def draw_words():
    for language, words in WORDS.items():
        write = Pen(language)
        captions(write, words["cells"].split("|"))
        hands(write, words["hands"].split("|"))
        banner(write, "start_betting", words["start"], WOOD)
        banner(write, "stop_betting", words["stop"], "#8f2424")
        badges(write, words)
    picture("cowboypoker/cn/betting", 170, 48, Pen("cn")("下注中", 85, 24, 28, CREAM, 160, rim=6))
