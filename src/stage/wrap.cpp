// Where lines may end, in Latin and in East Asian texts.
#include "stage/wrap.h"

#include <cmath>

namespace tableclient::stage {
namespace {
// Characters that a line may end before and after, as most of their scripts have no spaces.
bool ideographic(char32_t c) {
  return (c >= 0x2E80 && c <= 0xA4CF) || (c >= 0xAC00 && c <= 0xD7AF) || (c >= 0xF900 && c <= 0xFAFF) ||
         (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x20000 && c <= 0x3FFFF);
}

// Punctuation and small letters that no line may begin with, and brackets that none may end with.
bool staysWithPrevious(char32_t c) {
  constexpr std::u32string_view signs =
      U"、。，．：；！？”’）］｝」』】》〉〕％・ー…ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.:;!?)]}%";
  return signs.find(c) != signs.npos;
}
bool staysWithNext(char32_t c) {
  constexpr std::u32string_view signs = U"“‘（［｛「『【《〈〔￥([{";
  return signs.find(c) != signs.npos;
}

bool mayBreakBetween(char32_t before, char32_t after) {
  if (before == ' ') return after != ' ';
  return (ideographic(before) || ideographic(after)) && !staysWithPrevious(after) && !staysWithNext(before);
}

// The line that the paragraph's next bytes fill, behind something as wide as `used`.
TextLine fillLine(const Font& font, std::string_view paragraph, float width, float used, bool isLast) {
  float end = used;    // of what has been read
  float inked = used;  // the same, but for the spaces at its end
  TextLine toBreak{};  // up to the last place where the line may end
  char32_t before = 0;
  for (std::string_view rest = paragraph; !rest.empty();) {
    const TextLine toHere{0, paragraph.size() - rest.size(), inked - used};
    const char32_t character = takeCharacter(rest);
    const float advance = font.advance(character);
    if (character != ' ') {
      if (mayBreakBetween(before, character)) toBreak = toHere;
      const bool isStarted = toHere.length > 0 || used > 0;  // else the character goes in anyway
      if (end + advance > width && isStarted) {
        // A word is cut in the last line allowed, and where it is too long for a line of its own. Behind
        // something as wide as `used`, the first word moves down whole instead.
        const bool isWordCut = isLast || (toBreak.length == 0 && used == 0);
        return isWordCut ? toHere : toBreak;
      }
      inked = end + advance;
    }
    end += advance;
    before = character;
  }
  return {0, paragraph.size(), end - used};
}
}  // namespace

void wrapText(const Font& font, std::string_view text, float width, float used, int most,
              std::vector<TextLine>& lines) {
  lines.clear();
  if (width <= 0) width = INFINITY;
  for (std::size_t begin = 0; static_cast<int>(lines.size()) < most; used = 0) {
    const std::string_view paragraph = text.substr(begin, text.find('\n', begin) - begin);
    const bool isLast = static_cast<int>(lines.size()) + 1 == most;
    const TextLine line = fillLine(font, paragraph, width, used, isLast);
    lines.push_back({begin, line.length, line.width});
    begin += line.length;
    if (line.length < paragraph.size()) continue;
    if (begin == text.size()) break;
    ++begin;  // the newline
  }
}

}  // namespace tableclient::stage
