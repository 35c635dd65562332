// Where lines may end, in Latin and in East Asian texts.
#include "stage/wrap.h"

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
      U"、。，．：；！？）］｝」』】》〉〕％・ー…ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.:;!?)]}%";
  return signs.find(c) != signs.npos;
}
bool staysWithNext(char32_t c) {
  constexpr std::u32string_view signs = U"（［｛「『【《〈〔￥([{";
  return signs.find(c) != signs.npos;
}

bool mayBreakBetween(char32_t before, char32_t after) {
  if (before == ' ') return after != ' ';
  return (ideographic(before) || ideographic(after)) && !staysWithPrevious(after) && !staysWithNext(before);
}

}  // namespace

void wrapText(const Font& font, std::string_view text, float width, float used, int most,
              std::vector<TextLine>& lines) {
  lines.clear();
  struct Extent {
    std::size_t end = 0;  // in the text's bytes
    float all = 0;        // its width, with what is used of the first line
    float words = 0;      // the same, but for the spaces at its end
  };
  std::size_t begin = 0;
  Extent line{0, used, used};  // so far
  Extent part = line;          // up to the last place where the line may end
  char32_t before = 0;
  std::string_view rest = text;
  while (!rest.empty() && static_cast<int>(lines.size()) < most) {
    line.end = text.size() - rest.size();
    const char32_t character = takeCharacter(rest);
    if (character == '\n') {
      lines.push_back({begin, line.end - begin, line.all - used});
      begin = line.end + 1;
      line = part = {begin, 0, 0};
      used = 0;
      before = 0;
      continue;
    }
    const float advance = font.advance(character);
    if (width > 0 && character != ' ') {
      if (mayBreakBetween(before, character)) part = line;
      while (line.all + advance > width && (line.end > begin || used > 0)) {
        // The line ends where it last may. Two are filled up to here instead: the last one allowed, and one
        // that holds a single word. But a first word with something before it (`used`) moves down whole.
        const bool last = static_cast<int>(lines.size()) + 1 == most;
        if (last || (part.end == begin && used == 0)) part = line;
        lines.push_back({begin, part.end - begin, part.words - used});
        if (last) return;
        begin = part.end;
        line.all -= part.all;
        line.words = line.all;
        part = {begin, 0, 0};
        used = 0;
      }
    }
    line.all += advance;
    if (character != ' ') line.words = line.all;
    before = character;
  }
  if (static_cast<int>(lines.size()) < most) lines.push_back({begin, text.size() - begin, line.all - used});
}

}  // namespace tableclient::stage
