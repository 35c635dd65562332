// A line scrolls at reading speed, so the time that it takes comes from its length in characters.
#include "crbpoker/game/mainscene/jackpotbanner.h"

#include "comm/table/actionutil.h"
#include "comm/theme/tabletexts.h"
#include "crbpoker/crbtheme.h"
#include "stage/font.h"

namespace tableclient::crb {

constexpr float LOCAL_MOVE_JACKPOT_WINNER_TIME = 0.4f;  // for each character

void jackpotbanner::InitPageAni() {
  constexpr int tPictures = 9;
  miTable.get("topwinjackpotnode").setVisible(false);
  miTable.get("topjackpotactnode")
      .run(stage::forever(stage::animate(
          NumberedPictures(CrbThemeTables.Text("STR_TEXT_TOP_JACKPOT_PATH"), tPictures, 1.0f / tPictures))));
}

void jackpotbanner::UpdateJackpotPoolData(bool aiIsOpen, const std::string& aiTotal) {
  miTable.get("posnodejackpot").setVisible(aiIsOpen);
  miTable.get<stage::Text>("jackpottotaltxt").setText(aiTotal);
}

void jackpotbanner::AddWinners(const WinJackpot& aiWinners) {
  std::string tLine;
  for (const auto& tWinner : aiWinners.miWinnerList) {
    tLine += FormatText(CrbThemeTables.Text("MAINSCENE_JACKPOT_WINNER_TEXT"), tWinner.snickname(),
                        ConvertTypeToString(CrbThemeTables, tWinner.epokerpatterntype()),
                        std::to_string(tWinner.lwinnum()));  // whole chips, in a credit room too
  }
  if (!tLine.empty()) LOCAL_JACKPOT_TEXT.push_back(std::move(tLine));
}

void jackpotbanner::OnUpdate() {
  if (LOCAL_JACKPOT_TEXT.empty() || miTable.get("topwinjackpotnode").visible()) return;
  const std::string tText = std::move(LOCAL_JACKPOT_TEXT.front());
  LOCAL_JACKPOT_TEXT.pop_front();
  PlayJackpotWinner(tText);
}

void jackpotbanner::PlayJackpotWinner(const std::string& aiText) {
  const auto tBanner = miTable.get("topwinjackpotnode").shared_from_this();
  auto& tLine = miTable.get<stage::Text>("jackpotwinnertext");
  tBanner->setVisible(true);
  tLine.setText(aiText);
  const stage::Vec2 tStart = tLine.position();
  // Given: not to 0, the panel's left edge, but to the panel's x. So the last letters vanish while in sight.
  const stage::Vec2 tEnd{miTable.get("winnerpanel").position().x - tLine.size().width, tStart.y};
  tLine.run(stage::sequence(
      stage::show(), stage::moveTo(stage::countCharacters(aiText) * LOCAL_MOVE_JACKPOT_WINNER_TIME, tEnd),
      stage::hide(), stage::moveTo(0.1f, tStart), stage::on(tBanner, stage::hide())));
}

}  // namespace tableclient::crb
