"""The kit that every dialog, menu and list of the three games is built from, so that all look like one product.

In a layout, at the design width of 1242:
  pictures   common/kit/NAME.png. Those that stretch are 120 a side and take nine="50 50 20 20"; keep them at
             least 100 wide and high. row and rule are for lower things; row takes nine="20 20 20 20", rule none.
  texts      titles 54, white; body and buttons 44 to 48, 236 239 244; captions 38 to 40, 154 164 180; never
             below 32. Amounts and links in gold, 233 188 90. On the gold button, 27 33 48.
  buttons    110 high; button (gold) for what the dialog is for, button_plain beside it, button_red for what
             can't be undone.
  spacing    50 inside a panel's edge, 30 between things. Behind a dialog, black at 150.
"""
from art.shapes import BLACK, GOLD, GREEN, INK, RED, WHITE, box, disc, line, mix, picture, relief

KIT = "common/kit"
PANEL, WELL, RAISED, EDGE, MUTED, OFF = "#1e2530", "#141922", "#2c3542", "#465162", "#9aa4b4", "#3f4652"


def plate(name, fill, radius, *before, side=120, **more):
    picture(f"{KIT}/{name}", side, side, *before, box(1.5, 1.5, side - 3, side - 3, radius, fill, **more))


def draw_plates():
    plate("panel", PANEL, 34, edge=(EDGE, 2.5))  # a dialog
    plate("well", WELL, 20)  # what lies deeper in it: a list, a block of figures
    plate("field", WELL, 20, edge=(EDGE, 2.5))  # a text field
    plate("toast", BLACK, 34, opacity=0.94, edge=(WHITE, 2, 0.3))  # a short word over the table
    plate("row", RAISED, 14, side=60)
    picture(f"{KIT}/sheet", 16, 16, box(-2, -2, 20, 20, 0, PANEL))  # a page or drawer that meets the edges
    picture(f"{KIT}/rule", 16, 2, box(-2, -2, 20, 6, 0, EDGE))


def draw_buttons():
    for name, color in (("button", GOLD), ("button_plain", "#414c5d"), ("button_red", RED)):
        for ending, fill in (("", color), ("_pressed", mix(color, BLACK, 0.25))):
            plate(name + ending, fill, 28)
    plate("button_disabled", "#5b626e", 28)


def draw_signs():
    cross, plus, right = "M32 32L64 64M64 32L32 64", "M28 48H68M48 28V68", "M40 28L60 48L40 68"
    for name, sign, color in (("close", cross, "#d5dae3"), ("close_pressed", cross, GOLD), ("plus", plus, "#d5dae3"),
                              ("plus_pressed", plus, GOLD), ("right_pressed", right, GOLD)):
        picture(f"{KIT}/{name}", 96, 96, line(sign, color, 7))


def checks(blank, marked):
    picture(blank, 64, 64, disc(32, 32, 27, WELL, edge=(MUTED, 3.5)))
    picture(marked, 64, 64, disc(32, 32, 30, GOLD), line("M19 33L28 42L45 23", INK, 6))


def draw_controls():
    checks(f"{KIT}/check", f"{KIT}/check_mark")
    for name, color, x in (("off", OFF, 40), ("on", GREEN, 100)):
        picture(f"{KIT}/switch_{name}", 140, 80, box(1, 1, 138, 78, 39, color), disc(x, 40, 33, WHITE))
    picture(f"{KIT}/switch_disabled", 140, 80, box(1, 1, 138, 78, 39, RAISED), disc(40, 40, 33, EDGE))
    for ending, color in (("", GOLD), ("_pressed", mix(GOLD, WHITE, 0.4))):
        picture(f"{KIT}/slider_ball{ending}", 84, 84, relief(color), disc(42, 44, 39, BLACK, opacity=0.35),
                disc(42, 42, 36, "url(#shade)"))
