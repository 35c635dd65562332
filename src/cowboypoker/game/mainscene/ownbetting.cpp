// The labels follow only the server; the coins and the free chips run ahead of it.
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
      Amount(Exact{aiCell.UpperLimit()} - tRoom.miOwnChips.GetBetOn(aiCell.Position()));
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
    miTable.miGameRoom.miOwnChips.AddBet(tCell->Position(), tAmount);  // these are no longer free
  }
  const std::int64_t tSeqNo = SendCSBetInCowBoyGameRoom(miTable.miGameRoom, tBets);
  miBetHandId = tBets.miHandId;

  const stage::Node& tButton = *miSelfOperatePagObj.GetBetGearCurrentSelectNode().miButton;
  const stage::Vec2 tGear = miCoins.FromScreen(tButton.parent()->toScreen(tButton.position()));
  for (const auto& [tCell, tAmount] : aiBets) miCoins.PlayMyBetFlyInAnimation(*tCell, tAmount, tGear, tSeqNo);
  ShowAffordableGears();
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
  if (!miCoins.HasUnanswered() || IsUnsettled(Asked::Bet) || !miTable.miGameRoom.GetIsCanBet()) return;
  miCoins.TakeBackUnanswered();
  UpdateMyBetNum(LowerSum::Counts);
}

void OwnBetting::UpdateMyBetNum(LowerSum aiLowerSum) {
  const auto& tOwn = miTable.miGameRoom.GetMyBetInfos();
  if (tOwn.empty()) return;  // the last hand's can still be repeated
  for (BetCell& tCell : miCells) {
    std::vector<std::int64_t>& tToRepeat = miMyHistoryBets[tCell.Index()];
    const auto* tBet = BetOn(tOwn, tCell);
    if (!tBet) {
      tToRepeat.clear();
    } else if (tBet->lbet() >= tCell.MyAmount() || aiLowerSum == LowerSum::Counts) {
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

void OwnBetting::DropUnsureRepeat() {
  // That hand has ended unseen: the list may lack its unanswered bets, or be from the hand before.
  if (miBetHandId == miTable.Room().ihandid() || !miCoins.HasUnanswered()) return;
  miMyHistoryBets = {};
  OfferRepeat();
}

void OwnBetting::StartTiming(bool aiIsFromBettingStart) {
  miTimingStart = Hub::GetSteadyMilliTime();
  miIsFromBettingStart = aiIsFromBettingStart;
}

}  // namespace tableclient::cowboy
