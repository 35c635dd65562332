#include "pofcpoker/game/board/paidarrangement.h"

#include <algorithm>

#include "comm/screen/lodingpag.h"
#include "log.h"
#include "pofcpoker/game/data/playerdata.h"
#include "pofcpoker/game/net/pofcrequests.h"

namespace tableclient::pofc {

void paidarrangement::OnMaxTypeButton(const gameroompofc& aiRoom) {
  miStep = Step::Asked;
  miTapTime = Hub::GetSteadyMilliTime();
  miHasTakenRows = false;
  miOnLocks();
  SendCheckAutoPlaceFee(aiRoom);
}

void paidarrangement::UpdateWidgetClickInterval() {
  constexpr std::int64_t Local_Delay_Click_Time = 1000;
  constexpr std::int64_t Local_Proto_Anim_Time = 5000;
  const std::int64_t tLongest = LocksOk() ? Local_Proto_Anim_Time : Local_Delay_Click_Time;
  if (LocksMaxTypeButton() && GetAge() > tLongest) RestoreAllWidgetClickInterval();
}

void paidarrangement::RestoreAllWidgetClickInterval() {
  miStep = Step::None;
  miOnLocks();
}

void paidarrangement::UpdateDelayShowInterval() {
  constexpr std::int64_t Local_Proto_Delay_Anim_Time = 500;
  if (miStep != Step::Asked || GetAge() <= Local_Proto_Delay_Anim_Time) return;
  miStep = Step::Late;
  ShowAnswerWait(true);  // the protocol centre hides the page when the answer comes
}

void paidarrangement::OnReceiveProtoRsp() {
  if (miStep == Step::None) return;  // the locks have ended already
  miStep = Step::Answered;
  miOnLocks();
}

std::optional<paidarrangement::Rows> paidarrangement::TakeRows(const AutoPlace& aiAnswer,
                                                               const std::vector<int>& aiDeal) {
  Rows tRows;
  std::ptrdiff_t tOwn = 0;
  for (const POFC_ROW_ENUM tRow : ROWS) {
    std::vector<int>& tCards = tRows[tRow - TOP_ROW];
    tCards = GetRowCards(aiAnswer.vOfcRowCardInfo, GetServRowType(tRow));
    for (const int tCard : tCards) tOwn += std::ranges::count(aiDeal, tCard);
  }
  // The answer names no hand, but the player has most of its 13 cards only if it is for this one. Given: he
  // may lack a few, which the board skips.
  constexpr std::ptrdiff_t LEAST_OWN = 10;
  const bool tIsWhole = tRows[0].size() == 3 && tRows[1].size() == 5 && tRows[2].size() == 5;
  const bool tIsTaken = tIsWhole && tOwn >= LEAST_OWN && !miHasTakenRows;
  logging::Line(" file=[paidarrangement] fun=[TakeRows]; top {}, middle {}, bottom {}, own {}{}",
                tRows[0].size(), tRows[1].size(), tRows[2].size(), tOwn, tIsTaken ? "" : ": dropped");
  if (!tIsTaken) return {};
  miHasTakenRows = true;
  return tRows;
}

}  // namespace tableclient::pofc
