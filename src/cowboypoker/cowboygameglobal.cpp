// The orientation is the view's; amounts arrive in hundredths.
#include "cowboypoker/cowboygameglobal.h"

#include "comm/theme/tabletexts.h"
#include "gameglobal.h"
#include "hub.h"
#include "stage/files.h"

namespace cowboy {

bool GetCowBoyIsLandscape() {
  const bool tIsLandscape = G_Hub->GamegLobal->GetViewRotate() != VIEW_ROTATE_PORTRAIT;
  SetCowBoyIsLandscape(tIsLandscape);
  return tIsLandscape;
}

void SetCowBoyIsLandscape(bool aiIsLandscape) {
  stage::setPreference("cowboyrotation", aiIsLandscape ? "landscape" : "portrait");
}

const std::string& GetCardPath() {
  return G_Hub->GamegLobal->miThemeTables.Text("STR_TEXT_POKER_FACE_FOURCOLOR");
}

std::string ConvertSocreToString(std::optional<std::int64_t> aiHundredths) {
  return ::ConvertSocreToString(static_cast<double>(aiHundredths.value_or(0)) / 100);
}

CountdownTime GetSurplusAndAllTime(const TurnTime& aiTurn) {
  return ::GetSurplusAndAllTime(aiTurn, CountdownStep::Fractions);
}

}  // namespace cowboy
