#!/usr/bin/env python3
"""Draws the pictures of the tables as small SVG files beside this script. Run it after changing a picture.

Each module of art/ is one family of pictures, and each of its functions draw_... draws some. Name families to
draw those alone: ./draw.py cards chips

The stage's SVG reader knows shapes, paths, gradients and transforms, but no text and no clipping, so letters
are outlines of Noto Sans and Serif CJK Bold (SIL Open Font License). Needs the Debian packages python3-fonttools,
fonts-noto-cjk and librsvg2-bin; building the client does not run this.
"""
import importlib
import sys
from pathlib import Path

sys.dont_write_bytecode = True

if __name__ == "__main__":
    for family in sys.argv[1:] or sorted(file.stem for file in (Path(__file__).parent / "art").glob("*.py")):
        module = importlib.import_module(f"art.{family}")
        for name, draw in vars(module).items():
            if name.startswith("draw_") and draw.__module__ == module.__name__:
                draw()
