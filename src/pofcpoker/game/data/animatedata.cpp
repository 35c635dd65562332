// Given: simplified Chinese and Japanese have sheets of their own; the others share the English ones.
#include "pofcpoker/game/data/animatedata.h"

#include <fmt/format.h>

#include "globaldefine.h"
#include "log.h"

namespace tableclient::pofc {

// Builds both file paths and the frame pattern from one language folder: for Japanese and
// fantasy_anim, pineapplepoker/jp/fantasy_anim/fantasy_anim.plist and .png, with frames
// fantasy_anim_jp_%d.png. fmt fills only the braces, so %d is left for the frame number.
static std::optional<SheetAnimation> Sheet(int aiLanguage, const char* aiName, const char* aiFrames,
                                           int aiCount, float aiSecondsPerFrame) {
  // The two constants must stay the lowest and the highest language: one added beyond them gets no
  // animation, not even the English one.
  if (aiLanguage < G_LANGUAGE_CHINESE_CN || aiLanguage > G_LANGUAGE_PORTUGUES) return {};
  const char* tFolder = aiLanguage == G_LANGUAGE_CHINESE_CN ? "cn"
                        : aiLanguage == G_LANGUAGE_JAPANESE ? "jp"
                                                            : "eng";
  const std::string tSheet = fmt::format("pineapplepoker/{0}/{1}/{1}", tFolder, aiName);
  return SheetAnimation{tSheet + ".plist", tSheet + ".png", fmt::format("{}_{}_%d.png", aiFrames, tFolder),
                        aiCount, aiSecondsPerFrame};
}

std::optional<SheetAnimation> GetCardBrokenData(int aiLanguage) {
  logging::Line(" file=[animatedata] fun=[GetCardBrokenData]; language {}", aiLanguage);
  // The frames' prefix differs from the sheet's name here. Seven frames run for 0.98 seconds.
  return Sheet(aiLanguage, "broken_anim", "card_broken_anim", 7, 0.14f);
}

std::optional<SheetAnimation> GetFantasyData(int aiLanguage) {
  logging::Line(" file=[animatedata] fun=[GetFantasyData]; language {}", aiLanguage);
  return Sheet(aiLanguage, "fantasy_anim", "fantasy_anim", 13, 0.15f);
}

}  // namespace tableclient::pofc
