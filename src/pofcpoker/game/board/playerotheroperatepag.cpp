// Nobody knows yet where the cards will go that are still to be placed: they lie face down in the first free
// slots, from the bottom row up. A fantasy board lies face down as a whole until the result.
#include "pofcpoker/game/board/playerotheroperatepag.h"

#include "pofcpoker/game/player/playernode.h"
#include "pofcpoker/game/pokercompare/pokecompare.h"
#include "stage/sprite.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

constexpr float Local_CardScale = 0.8f;

void playerotheroperatepag::Init() {
  CreateBoard("PLAYEROTHER_OPERATE_NODE", "PLAYER_OTHERBACKCARD_NODE");
  miPagObj.get<stage::Sprite>("fantasyimage").setFile(miThemeTables.Text("REVIEW_POFC_FANTASTY_PATH"));
}

void playerotheroperatepag::OnResetUi() {
  boardpag::OnResetUi();
  Show("fantasyimage", false);
}

void playerotheroperatepag::GameRoomStateRoundOneToFive(int aiRoomState) {
  if (miSeat.IsFantasy()) return UpdateFantasyBackCardsUI(aiRoomState);
  UpdatePlacedCard();
  if (IsDealtTo()) UpdatePlacingBackCardUI(aiRoomState);
}

bool playerotheroperatepag::IsDealtTo() const {
  switch (miGameRoom.GetGameRoomDealCardsType().value_or(0)) {
    case TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_IN_SYNC:  // to all who play this hand, at once
      return miSeat.GetUserState() != OFC_USER_GAME_STATE_WAIT;
    case TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN: return miSeat.IsPlacing();
    default: return false;
  }
}

void playerotheroperatepag::ResetSingleCardBack(const stage::Layout& aiSlot) {
  aiSlot.get<stage::Image>("cardimage").setFile(miThemeTables.Text("PLAYER_CARD_BACK_IMAGE"));
}

void playerotheroperatepag::ResetAllCardsBack() {
  for (const POFC_ROW_ENUM tRow : ROWS) {
    for (const stage::Layout& tSlot : miSlots[tRow]) ResetSingleCardBack(tSlot);
  }
}

void playerotheroperatepag::UpdatePlacingBackCardUI(int aiRoomState) {
  for (const auto [tRow, tIndex] : miPlayerData.GetEmptyIndexDataList(aiRoomState))
    ResetSingleCardBack(miSlots[tRow][tIndex - 1]);
}

void playerotheroperatepag::UpdateFantasyBackCardsUI(int aiRoomState) {
  // A fantasy hand is dealt in round four, or in round one if all players have one.
  const bool tIsDealt = aiRoomState >= OFC_ROOM_GAME_STATE_ROUND_FOUR ||
                        (aiRoomState == OFC_ROOM_GAME_STATE_ROUND_ONE && miGameRoom.GetIsAllUserIsFantasy());
  if (!tIsDealt) return;
  ResetAllCardsBack();
  Show("fantasyimage");
}

void playerotheroperatepag::UpdateRowCardType() {
  for (const POFC_ROW_ENUM tRow : ROWS) {
    ShowRowCardType(tRow, miPlayerData.GetIsRowDataFull(tRow)
                              ? GetCardType(SortCardList(miPlayerData.GetCards(tRow)))
                              : std::nullopt);
  }
}

void playerotheroperatepag::OnGameStartDealCardsAction(const DealCards& aiDeal) {
  const Done tEnd = BeginAnimation("OnGameStartDealCardsAction", aiDeal.miAnimateData);
  FlyInCard(Local_CardScale, [this, tEnd, tRound = aiDeal.miRoomStateType] {
    // A fantasy board is laid face down as a whole, by the redraw when the deal's state has ended.
    if (!miSeat.IsFantasy()) UpdatePlacingBackCardUI(tRound);
    tEnd();
  });
}

void playerotheroperatepag::OnGameFlipCardsAction(const FlipCards& aiFlip) {
  if (miSeat.IsFantasy()) return;
  miPagObj.get("actionnode").removeAllChildren();  // ends what still flies or turns
  UpdatePlacedCard();  // the backs go: until the state ends, miPlayerData has the earlier rounds' cards alone
  if (aiFlip.miCardData.empty()) return;

  std::vector<Flip> tFlips;
  for (const auto& tCard : aiFlip.miCardData)
    tFlips.push_back({Named(tCard.miRowType, "node") + std::to_string(tCard.miRowIndex), tCard.miCardValue});
  TurnUpCards(tFlips, Local_CardScale, BeginAnimation("OnGameFlipCardsAction", aiFlip.miAnimateData));
}

void playerotheroperatepag::OnGameResultAction(const GameResult& aiResult) {
  const auto tShowTotal = [this](std::int64_t aiTotal) { miSeat.SetTotalScoreUI(aiTotal); };
  if (RevealResult(aiResult, tShowTotal)) {  // plays the rows, their scores, then the total
    Show("fantasyimage", false);
    miSeat.SetTotalScoreUI({});  // hidden until then
  } else {  // no record of this seat; given: the state waits in vain for an animation, until its time limit
    miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiResult.miAnimateData);
  }
}

}  // namespace tableclient::pofc
