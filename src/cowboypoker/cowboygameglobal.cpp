/*
 * Holds the lookups and small conversions that the cowboy game's parts share. The hub tells how
 * the table lies now, and both the layout and the backdrop's picture follow that. The player's
 * choices of rotation and colour are stored as preferences. The score and countdown functions
 * adapt the shared ones to hundredths and fractions of a second.
 */
#include "cowboypoker/cowboygameglobal.h"

#include <algorithm>

#include "comm/theme/tabletexts.h"
#include "hub.h"
#include "stage/files.h"
#include "stage/font.h"

namespace tableclient::cowboy {

bool GetCowBoyIsLandscape() { return G_Hub->GamegLobal->GetViewRotate() != VIEW_ROTATE_PORTRAIT; }

void SetCowBoyIsLandscape(bool aiIsLandscape) {
  stage::setPreference("cowboyrotation", aiIsLandscape ? "landscape" : "portrait");
}

stage::Layout LoadTurnedLayout(const std::string& aiPortraitModule, const std::string& aiLandscapeName,
                               const stage::CallbackProvider& aiProvider) {
  return stage::loadLayout(
      GetCowBoyIsLandscape() ? "cowboypoker.uiscrp.chinese." + aiLandscapeName : aiPortraitModule,
      aiProvider);
}

// Whatever isn't "red" gives green, also when nothing has been stored yet.
Backdrop GetBackdrop() { return stage::preference("cowboybg") == "red" ? Backdrop::Red : Backdrop::Green; }

void SetBackdrop(Backdrop aiBackdrop) {
  stage::setPreference("cowboybg", aiBackdrop == Backdrop::Red ? "red" : "green");
}

std::string GetBackdropFile(Backdrop aiBackdrop) {
  const bool tIsRed = aiBackdrop == Backdrop::Red;
  if (GetCowBoyIsLandscape())
    return tIsRed ? "cowboypoker/landscape/bg_red.png" : "cowboypoker/landscape/bg.png";
  return tIsRed ? "cowboypoker/common/bg_below.png" : "cowboypoker/common/bg_green.png";
}

bool IsChinese() {
  const int tLanguage = G_Hub->GamegLobal->GetCurrentLanguage();
  return tLanguage == G_LANGUAGE_CHINESE_CN || tLanguage == G_LANGUAGE_CHINESE_CNS;
}

std::string ConvertSocreToString(std::optional<std::int64_t> aiHundredths) {
  // 250 is passed on as 2.5. Without the qualifier the call would find this very function, as a
  // double converts to the optional, and would never end.
  return tableclient::ConvertSocreToString(static_cast<double>(aiHundredths.value_or(0)) / 100);
}

CountdownTime GetSurplusAndAllTime(const TurnTime& aiTurn) {
  return tableclient::GetSurplusAndAllTime(aiTurn, CountdownStep::Fractions);
}

std::size_t utf8_len(std::string_view aiText) { return stage::countCharacters(aiText); }

std::string_view utf8_sub(std::string_view aiText, std::size_t aiCharacters) {
  return stage::firstCharacters(aiText, aiCharacters);
}

void setLabelTextLimit(stage::Text& aiLabel, std::string_view aiText, std::size_t aiMostCharacters,
                       std::optional<float> aiMostWidth) {
  const std::size_t tLength = utf8_len(aiText);
  // Ten characters with a limit of six are first tried as six and "...". While that is too wide,
  // one more goes. At 0 the loop has to stop, even if the dots alone don't fit, as the unsigned
  // count would wrap.
  for (std::size_t tShown = std::min(tLength, aiMostCharacters);; --tShown) {
    aiLabel.setText(std::string(utf8_sub(aiText, tShown)) + (tShown < tLength ? "..." : ""));
    if (tShown == 0 || !aiMostWidth || aiLabel.size().width <= *aiMostWidth) return;
  }
}

}  // namespace tableclient::cowboy
