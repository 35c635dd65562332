// The coins and the free chips follow each tap at once, the cells' sums only what the server has accepted.
#include "cowboypoker/game/mainscene/ownbetting.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "hub.h"

namespace tableclient::cowboy {

OwnBetting::OwnBetting(const Table& aiTable, BetCells& aiCells, Coins& aiCoins, playerselfoperatepag& aiPanel)
    : miTable(aiTable), miCells(aiCells), miCoins(aiCoins), miSelfOperatePagObj(aiPanel) {
  miSelfOperatePagObj.SetActions({.OnDoRepeatBet = [this] { OnDoRepeatBet(); },
                                  .OnDoMyBet = [this] { OnDoMyBet(); },
                                  .OnCancelMyBet = [this] { UpdateMyBetNum(); }});
}

void OwnBetting::TakeOver(const OwnBetting& aiFormer) {
  miMyHistoryBets = aiFormer.miMyHistoryBets;
  OfferRepeat();
  miBetHandId = aiFormer.miBetHandId;
  miTimingStart = aiFormer.miTimingStart;
  miIsFromBettingStart = aiFormer.miIsFromBettingStart;
  miSelfOperatePagObj.ChooseGear(aiFormer.miSelfOperatePagObj.GetBetGearCurrentSelectNode().miAmount);
}

// Who has asked to stand up no longer bets: he would leave the bet behind.
bool OwnBetting::CheckCanBet() const {
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  return !tRoom.GetIsCreateUser() && tRoom.GetStateStandby() && miTable.miCanDoBet && tRoom.GetIsCanBet() &&
         !IsUnsettled(Asked::StandUp);
}

void OwnBetting::OnBetButton(const BetCell& aiCell) {
  if (!CheckCanBet()) return;
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  const std::int64_t tMost =
      Amount(Exact{aiCell.UpperLimit()} - tRoom.miSentBets.GetBetOn(aiCell.Position()));
  if (tMost <= 0) return miTable.ShowWeakTip("STR_TEXT_LIMITS_REACHED");
  const std::int64_t tAmount = std::min(miSelfOperatePagObj.GetBetGearCurrentSelectNode().miAmount, tMost);
  if (tAmount > tRoom.GetFreeChips()) return miTable.ShowWeakTip("STR_TEXT_NOT_ENOUGH_CHIP");
  miTempBetInfo = {&aiCell, tAmount};
  OnDoMyBet();
  miSelfOperatePagObj.OnBetSomething();
}

void OwnBetting::OnDoMyBet() {
  if (!miTempBetInfo) return;
  miTable.PlaySound("COWBOY_AUDIO_SINGLE_BET");
  Send({&*miTempBetInfo, 1});  // that one alone
}

void OwnBetting::OnDoRepeatBet() {
  if (!CheckCanBet()) return;
  std::vector<Bet> tBets;
  for (const BetCell& tCell : miCells) {
    for (const std::int64_t tAmount : miMyHistoryBets[tCell.Index()]) tBets.push_back({&tCell, tAmount});
  }
  if (tBets.empty()) return;
  Send(tBets);
  miTable.PlaySound("COWBOY_AUDIO_REPEAT_BET");
}

void OwnBetting::Send(std::span<const Bet> aiBets) {
  Bets tBets{.miHandId = miTable.Room().ihandid(),
             .miIsFromBettingStart = miIsFromBettingStart,
             .miMilliseconds = Hub::GetSteadyMilliTime() - miTimingStart};
  for (const auto& [tCell, tAmount] : aiBets) {
    tBets.miChips.push_back({tCell->Position(), tAmount});
    miTable.miGameRoom.miSentBets.Add(tCell->Position(), tAmount);
  }
  miBetHandId = tBets.miHandId;
  const std::int64_t tSeqNo = SendCSBetInCowBoyGameRoom(miTable.miGameRoom, tBets);
  FlyIn(aiBets, tSeqNo);
  ShowAffordableGears();
}

void OwnBetting::FlyIn(std::span<const Bet> aiBets, std::int64_t aiSeqNo) {
  const stage::Node& tButton = *miSelfOperatePagObj.GetBetGearCurrentSelectNode().miButton;
  const stage::Vec2 tGear = miCoins.FromScreen(tButton.parent()->toScreen(tButton.position()));
  for (const auto& [tCell, tAmount] : aiBets)
    miCoins.PlayMyBetFlyInAnimation(*tCell, tAmount, tGear, aiSeqNo);
}

void OwnBetting::OnDoMyBetResponse(const BetAnswer& aiAnswer) {
  if (aiAnswer.miErrCode == 0) {
    miCoins.Confirm(aiAnswer.miSeqNo);
    miCells.UpdateAllBetNum();
    UpdateMyBetNum();
    miSelfOperatePagObj.OnRefreshAfterBetSuccess();
  } else {
    miCoins.TakeBack(aiAnswer.miSeqNo);
    ShowAffordableGears();
    miSelfOperatePagObj.OnBetRefused();
  }
}

void OwnBetting::Update() {
  const bool tAreSomeLost = miCoins.HasUnanswered() && !IsUnsettled(Asked::Bet);  // or only their answers
  if (!tAreSomeLost || !miTable.miGameRoom.GetIsCanBet()) return;
  miCoins.TakeBackUnanswered();  // what the room has keeps its coin
  UpdateMyBetNum();
}

void OwnBetting::UpdateMyBetNum() {
  const auto& tOwn = miTable.miGameRoom.GetMyBetInfos();
  if (tOwn.empty()) return;  // the last hand's can still be repeated
  for (BetCell& tCell : miCells) {
    std::vector<std::int64_t>& tToRepeat = miMyHistoryBets[tCell.Index()];
    const auto* tBet = BetOn(tOwn, tCell);
    if (!tBet) {
      tToRepeat.clear();
    } else if (tBet->lbet() >= tCell.MyAmount()) {  // a lower sum is older: nobody takes back bets
      tCell.ShowMyAmount(tBet->lbet());
      tToRepeat.assign(tBet->vbets().begin(), tBet->vbets().end());
    }
  }
  OfferRepeat();
}

void OwnBetting::OfferRepeat() {
  Exact tCost = 0;
  for (const auto& tAmounts : miMyHistoryBets) {
    for (const std::int64_t tAmount : tAmounts) tCost += tAmount;
  }
  miSelfOperatePagObj.OfferRepeat(Amount(tCost));
}

// When the last bets' hand has ended unseen, without their answers, nobody knows what to repeat.
void OwnBetting::DropUnsureRepeat() {
  const bool tHasHandEnded = miBetHandId != miTable.Room().ihandid();
  if (!tHasHandEnded || !miCoins.HasUnanswered()) return;
  miMyHistoryBets = {};
  OfferRepeat();
}

void OwnBetting::StartTiming(bool aiIsFromBettingStart) {
  miTimingStart = Hub::GetSteadyMilliTime();
  miIsFromBettingStart = aiIsFromBettingStart;
}

}  // namespace tableclient::cowboy
