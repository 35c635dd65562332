// Cuts a text into the lines that fit a width.
#pragma once

#include <vector>

#include "stage/font.h"

namespace tableclient::stage {

struct TextLine {
  std::size_t begin;  // in the text's bytes
  std::size_t length;
  float width;  // a line that was wrapped does not count the spaces at its end
};

// Lines end between words, or between characters of a script without spaces, where its punctuation allows; a
// word too long for a line is split. Width 0 wraps nothing. Of the first line, `used` is taken by what stands
// before the text; that line may stay empty. After `most` lines the rest is cut, even within a word.
void wrapText(const Font& font, std::string_view text, float width, float used, int most,
              std::vector<TextLine>& lines);

}  // namespace tableclient::stage
