// Fonts: how wide characters are, and drawing them. Each character is drawn once for a size, as a
// small picture (a glyph), which the atlas keeps. So a countdown that changes only shows other glyphs.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "stage/canvas.h"
#include "stage/types.h"

namespace tableclient::stage {

// A font at a size: a small value, cheap to make and copy. All lengths are in the units of the layouts.
class Font {
 public:
  // "" is the stage's own font and "number" the one for amounts. Any other name is a file, found through the
  // search paths; "name.ttc#2" is the third face of a collection. A missing one is the stage's own.
  explicit Font(std::string_view name = {}, float size = 20);

  bool canDraw() const;  // false: neither its file nor the stage's own could be opened
  float size() const { return size_; }
  float lineHeight() const;  // from one baseline to the next
  float ascent() const;      // from the line's top down to its baseline
  float advance(char32_t character) const;
  float width(std::string_view line) const;

  // Draws a line of UTF-8 that starts on the baseline at `at`. With an outline, the characters are thicker by
  // that much on every side: draw these first, the plain ones over them.
  void draw(Canvas& canvas, std::string_view line, Vec2 at, Color color, float outline = 0) const;

 private:
  struct Face;  // an opened font file, and its glyphs; fonts of all sizes share it
  friend void purgeGlyphs();
  static Face& face(std::string_view name);
  static std::map<std::string, Face, std::less<>>& faces();
  Face* face_;
  float size_;
};

// What "" and "number" mean from now on; the stage sets it.
void setFonts(std::string_view font, std::string_view numberFont);

// Forgets the drawn glyphs; those still shown are drawn anew.
void purgeGlyphs();

// Takes the first character off a UTF-8 text that is not empty. A byte that begins none counts as U+FFFD.
char32_t takeCharacter(std::string_view& text);
std::size_t countCharacters(std::string_view text);
std::string_view firstCharacters(std::string_view text, std::size_t count);  // never ends inside one

}  // namespace tableclient::stage
