"""The items that players throw at each other."""
import math

from art.shapes import (BLACK, BLUE, GOLD, GREY, INK, NIGHT, PAPER, RED, RIM, WHITE, box, disc, group, line,
                        mix, num, path, picture, ring, sheet, star, suit, table)

ITEM_STEPS = 6


def things():
    """The items by the folders of their pictures, with the colour of what flies about where they land."""
    wood, steel = "#8a5a33", "#7f8c9b"
    mug = [ring(20, 50, 9, GOLD, 5), box(22, 32, 34, 38, 6, GOLD),
           *(disc(x, 31, 9, PAPER) for x in (28, 39, 50)),
           line("M32 46V60M46 46V60", mix(GOLD, BLACK, 0.25), 4)]
    fish = [path("M62 40L76 28V52z", "#e08a3c"), path("M8 40Q34 14 64 40Q34 66 8 40z", "#f0a04b"),
            disc(24, 37, 3, INK), line("M38 30Q44 40 38 50", "#b96a26", 3)]
    return {
        "machinegun": ([path("M48 38H76V54H62L56 46H48z", wood), box(26, 32, 32, 14, 3, steel),
                        box(4, 36, 26, 5, 2, INK), path("M36 46H46L43 64H33z", INK)], "#ffb648"),
        "chicken": ([disc(26, 14, 5, RED), disc(34, 14, 5, RED), path("M18 28L6 33L18 37z", GOLD),
                     disc(46, 48, 24, PAPER), disc(29, 29, 14, PAPER), disc(25, 27, 2.5, INK),
                     line("M42 46Q52 60 62 44", RIM, 4), line("M40 70V77M52 70V77", GOLD, 4)], PAPER),
        "dung": ([box(30, 12, 20, 22, 10, wood), box(20, 28, 40, 22, 11, wood), box(10, 46, 60, 24, 12, wood),
                  *(disc(x, 40, r, color) for x in (32, 48) for r, color in ((6, WHITE), (3, INK))),
                  line("M30 56Q40 64 50 56", INK, 4)], wood),
        "cheers": (mug, PAPER),
        "kiss": ([path("M8 40C20 20 33 25 40 32C47 25 60 20 72 40C58 64 22 64 8 40z", "#d8344f"),
                  line("M14 40Q40 48 66 40", "#7d1528", 4)], "#f06a85"),
        "bomb": ([line("M50 26Q58 12 68 18", wood, 4), star(69, 18, 7, "#ffb648"), disc(36, 46, 25, INK),
                  line("M22 40Q25 30 34 28", GREY, 4)], "#ff7a3c"),
        "comfort": ([line("M30 24Q24 16 30 8M44 24Q38 16 44 8", WHITE, 4, opacity=0.6),
                     ring(60, 46, 9, PAPER, 5), path("M16 32H60V50Q60 66 44 66H32Q16 66 16 50z", PAPER),
                     suit(1, 38, 48, 18, RED)], "#f06a85"),
        "thumbsup": ([box(8, 36, 14, 34, 4, BLUE),
                      path("M24 38L38 10Q50 8 46 32H66Q74 34 70 44L64 66H24z", "#f4c64f"),
                      line("M52 44H68M50 55H65", "#b98d24", 3)], GOLD),
        "shark": ([path("M34 28L44 6L56 30z", steel), path("M4 28L20 42L4 58Q2 44 4 28z", steel),
                   path("M12 42Q44 12 78 42Q46 66 12 42z", steel),
                   path("M78 42Q62 44 52 56Q70 54 78 42z", PAPER),
                   disc(62, 36, 3, INK)], "#58b7ea"),
        "fishing": (fish, "#58b7ea"),
    }


def item_files(item):
    """An item swells where it is thrown from, and sends its sparks out where it lands."""
    folder = item["from"].removesuffix("/from.png")
    name = folder.split("/")[-1]
    thing, color = things()[name]

    def sized(size, tilt=0):
        rest = num(40 - 40 * size)
        return group(f"translate({rest} {rest}) scale({size:.2f})", group(f"rotate({tilt} 40 40)", *thing))

    def sparks(step):
        way = 18 + 3.5 * step
        return [disc(40 + way * math.sin(angle), 40 - way * math.cos(angle), 5 - step * 0.6, color)
                for angle in (math.pi / 4 * i for i in range(8))]

    parts = {"from": [[sized(min(1, 0.5 + 0.15 * step), 6 * (-1) ** step)] for step in range(ITEM_STEPS)],
             "fly": [[sized(0.9, tilt)] for tilt in (-8, 8)],
             "to": [[*sparks(step), sized(0.7 + 0.1 * (step % 2))] for step in range(ITEM_STEPS)]}
    sizes = {}
    if name == "machinegun":  # stays at the sender's head; its shots are stretched over the whole way
        parts["from"] = [thing, [star(6, 38, 5, color), *thing]]
        parts["fly"] = [[box(x, 8, 14, 4, 2, color) for x in places] for places in ((4, 44), (24, 64))]
        parts["to"] = [[star(x, y, 9, color)] for x, y in ((30, 28), (52, 44), (34, 54), (50, 26))]
        sizes["fly"] = 80, 20
    elif name == "fishing":  # the line leaves from the rod's tip, high above the head
        parts["from"] = [[line(f"M{x} 100Q{x + 4} 40 40 6", "#8a5a33", 4), disc(x + 1, 92, 5, INK)]
                         for x in (30, 32)]
        sizes["from"] = 80, 140

    for key, cover in ("icon", []), ("disableicon", [disc(40, 40, 40, NIGHT, opacity=0.6)]):
        picture(item[key].removesuffix(".png"), 80, 80, *thing, *cover)
    for part, steps in parts.items():
        if part + "plist" not in item:
            continue
        animation = {key: item[part + key] for key in ("plist", "plistpng", "plistimage")}
        size, count = sizes.get(part, (80, 80)), item[part + "pnum"]
        order = [frame * len(steps) // count if len(steps) == ITEM_STEPS else frame % len(steps)
                 for frame in range(count)]
        sheet(animation, steps, order, *size)
        picture(f"{folder}/{part}", *size, *steps[0])
    if name == "machinegun":
        picture(f"{folder}/fly", 160, 20, *parts["fly"][0])  # a frame is shown at twice its share
    elif name == "fishing":
        picture(f"{folder}/fly", 160, 4, box(0, 1, 160, 2, 0, PAPER))


def draw_items():
    for item in table("gameitemdata"):
        item_files(item)
