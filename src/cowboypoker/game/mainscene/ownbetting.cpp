#include "cowboypoker/game/mainscene/ownbetting.h"

#include "comm/centre/openrequests.h"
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

bool OwnBetting::CheckCanBet() const {
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  const bool tIsLeaving = IsUnsettled(Asked::StandUp);  // he would leave the bet behind
  const bool tIsCreator = tRoom.GetIsCreateUser();      // he holds the bank, against which the others bet
  return miTable.IsBetting() && tRoom.GetStateStandby() && !tIsCreator && !tIsLeaving;
}

void OwnBetting::OnBetButton(const BetCell& aiCell) {
  if (!CheckCanBet()) return;
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  const Exact tHasBet = tRoom.miSentBets.GetBetOn(aiCell.Position());  // in this hand, accepted or on its way
  const std::int64_t tMost = Amount(aiCell.UpperLimit() - tHasBet);
  if (tMost <= 0) return miTable.ShowWeakTip("STR_TEXT_LIMITS_REACHED");
  const std::int64_t tAmount = std::min(miSelfOperatePagObj.GetBetGearCurrentSelectNode().miAmount, tMost);
  if (tAmount > tRoom.GetFreeChips()) return miTable.ShowWeakTip("STR_TEXT_NOT_ENOUGH_CHIP");
  miTempBetInfo = {aiCell.Position(), tAmount};
  OnDoMyBet();
  miSelfOperatePagObj.OnBetSomething();  // hides the button to repeat
}

void OwnBetting::OnDoMyBet() {
  if (!miTempBetInfo) return;
  miTable.PlaySound("COWBOY_AUDIO_SINGLE_BET");
  Send({*miTempBetInfo});
}

// Called only before a hand's first bet, if the chips suffice. The last hand's bets keep the cells' limits.
void OwnBetting::OnDoRepeatBet() {
  if (!CheckCanBet()) return;
  std::vector<Bets::Chip> tChips;
  for (const BetCell& tCell : miCells) {
    for (const std::int64_t tAmount : miMyHistoryBets[tCell.Index()])
      tChips.push_back({tCell.Position(), tAmount});
  }
  if (tChips.empty()) return;
  Send(std::move(tChips));
  miTable.PlaySound("COWBOY_AUDIO_REPEAT_BET");
}

void OwnBetting::Send(std::vector<Bets::Chip> aiChips) {
  const Bets tBets{.miHandId = miTable.Room().ihandid(),
                   .miIsFromBettingStart = miIsFromBettingStart,
                   .miMilliseconds = Hub::GetSteadyMilliTime() - miTimingStart,
                   .miChips = std::move(aiChips)};
  const std::int64_t tSeqNo = SendCSBetInCowBoyGameRoom(miTable.miGameRoom, tBets);
  miBetHandId = tBets.miHandId;

  const stage::Node& tButton = *miSelfOperatePagObj.GetBetGearCurrentSelectNode().miButton;
  const stage::Vec2 tGear = miCoins.FromScreen(tButton.parent()->toScreen(tButton.position()));
  for (const auto& [tPosition, tAmount] : tBets.miChips) {
    miTable.miGameRoom.miSentBets.Add(tPosition, tAmount);
    miCoins.PlayMyBetFlyInAnimation(*miCells.Find(tPosition), tAmount, tGear, tSeqNo);
  }
  OfferGears();
}

void OwnBetting::OnDoMyBetResponse(const BetAnswer& aiAnswer) {
  if (aiAnswer.miErrCode == 0) {
    miCoins.Confirm(aiAnswer.miSeqNo);
    miCells.UpdateAllBetNum();
    UpdateMyBetNum();
    miSelfOperatePagObj.OnRefreshAfterBetSuccess();  // for its dormant buttons alone, as OnBetRefused
  } else {  // the protocol centre has taken the bet out of miSentBets already
    miCoins.TakeBack(aiAnswer.miSeqNo);
    OfferGears();
    miSelfOperatePagObj.OnBetRefused();
  }
}

// Takes back the coins of bets that the server never got. A coin may lie there without its bet's answer:
//   the answer is lost, so the client asks for the whole room, which settles the bet's request
//   the table has newer pushes already, so that room doesn't redraw it, and the coin stays
void OwnBetting::Update() {
  const bool tAreAnswersLost = miCoins.HasUnanswered() && !IsUnsettled(Asked::Bet);
  if (!tAreAnswersLost || !miTable.miGameRoom.GetIsCanBet()) return;  // after the betting the payout does it
  miCoins.TakeBackUnanswered();  // a bet that the room's record has keeps its coin
  UpdateMyBetNum();              // the panel sees by itself that the free chips have grown
}

void OwnBetting::UpdateMyBetNum() {
  const gameroomcowboy& tRoom = miTable.miGameRoom;
  if (tRoom.GetMyBetInfos().empty()) return;  // no bet in this hand: the last one's can still be repeated
  for (BetCell& tCell : miCells) {
    const auto& tBet = tRoom.GetMyBetOn(tCell.Position());
    std::vector<std::int64_t>& tToRepeat = miMyHistoryBets[tCell.Index()];
    if (tBet.lbet() <= 0) {
      // Given: also where an older record lacks a bet that the cell shows. The cell's sum stays, but a repeat
      // leaves that bet out until a newer record has it.
      tToRepeat.clear();
    } else if (tBet.lbet() >= tCell.MyAmount()) {  // else the record is older: no bet is ever taken back
      tCell.ShowMyAmount(tBet.lbet());
      tToRepeat.assign(tBet.vbets().begin(), tBet.vbets().end());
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

// A hand's coins are unanswered until the answers come, or the payout sweeps them away: by then the record
// has all bets. If the next hand begins earlier, nobody knows what to repeat.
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
