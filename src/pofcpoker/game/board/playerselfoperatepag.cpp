// The cards that the server has are pictures in their slots, drawn by UpdatePlacedCard. Those still to place
// can be dragged: miPlacement knows in which row each one lies, and miMoveCards draws it there.
#include "pofcpoker/game/board/playerselfoperatepag.h"

#include "comm/cards/playingcard.h"
#include "comm/table/delayitem.h"
#include "comm/table/sounds.h"
#include "log.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

constexpr std::size_t Local_FirstCards = 5;
constexpr std::size_t Local_LaterCards = 3;
constexpr std::size_t Local_Discards = 4;
constexpr float Local_CardScale = 1;

static std::string FoldImage(std::size_t aiDiscard) {
  return "foldcardimage" + std::to_string(aiDiscard + 1);
}

void playerselfoperatepag::Init() {
  CreateOwnBoard(
      {.miLayout = "PLAYERSELF_OPERATE_NODE",
       .miHolder = "choosecardnode",
       .miChooseSlotLayout = "PLAYER_SELFBACKCARD_NODE",
       .miChooseSlots = Local_LaterCards,  // the first five start in the bottom row instead
       .miMostCards = Local_FirstCards},
      {{"OnContinueButton", [this] { miGameDesk.GetRequests().UseDelayItem(miSeat.GetBettingId()); }}});
  SetCaptions(
      miPagObj, miThemeTables,
      {{"choosetiptext", "STR_PLAYER_SELF_PLEASE_FOLD_TEXT"}, {"foldcardtext", "STR_PLAYER_FLOD_TEXT"}});
}

void playerselfoperatepag::OnResetUi() {
  ownboard::OnResetUi();
  auto& tRows = miPagObj.get("cardnode");
  tRows.stopActions();
  tRows.setScale(1);
  ShowBelowRows(true);
  Show("choosetipimage", false);
  for (std::size_t i = 0; i < Local_Discards; ++i) Show(FoldImage(i), false);
  Show("foldcardtext");
}

void playerselfoperatepag::ShowBelowRows(bool aiIsShown) {
  for (const char* tGroup : {"foldcardnode", "buttonnode", "choosecardnode"}) Show(tGroup, aiIsShown);
}

void playerselfoperatepag::UpdatePlacedCard() {
  ownboard::UpdatePlacedCard();
  const std::vector<int>& tDiscards = miPlayerData.GetFoldCards();
  Show("foldcardtext", tDiscards.empty());  // the field's name: a card would hide only part of it
  for (std::size_t i = 0; i < tDiscards.size() && i < Local_Discards; ++i)
    SetCardFace(miPagObj.get<stage::Image>(FoldImage(i)), tDiscards[i]);
}

void playerselfoperatepag::GameRoomStateRoundOneToFive(int aiRoomState) {
  UpdatePlacedCard();
  if (!miSeat.HasCardsToPlace()) return;
  miMoveCards.BeginDeal(aiRoomState == OFC_ROOM_GAME_STATE_ROUND_ONE ? placement::Deal::FIRST
                                                                     : placement::Deal::LATER);
  Show("okbutton");
}

void playerselfoperatepag::RedrawCards(bool aiIsAnimated) {
  UpdateChooseTipsUI();
  miMoveCards.UpdateChooseCardsPosition(aiIsAnimated);
  UpdateButtons();
}

void playerselfoperatepag::UpdateChooseTipsUI() {
  Show("choosetipimage",
       miPlacement.GetDeal() == placement::Deal::LATER && miPlacement.GetCardsIn(CHOOSE_ROW).empty());
}

// Besides OK there is "continuebutton": it buys more time in the own turn, until the cards are confirmed.
void playerselfoperatepag::UpdateButtons() {
  UpdateOKButtonEnable();
  UpdateDelayButton(miPagObj, miGameRoom.GetUserDelayPrice(miSeat.GetPlayerUuid()), miThemeTables);
  Show("continuebutton", miPagObj.get("okbutton").visible() && miSeat.IsPlacing() && !miSeat.IsDelegated() &&
                             !miSender.HasSent());
}

void playerselfoperatepag::EnterAnimation() {
  ShowBelowRows(false);
  auto& tRows = miPagObj.get("cardnode");
  tRows.setScale(0.8f);
  tRows.run(stage::sequence(stage::scaleTo(0.25f, 1), stage::call([this] { ShowBelowRows(true); })));
}

// The cards turn up where they will lie to be dragged: the first five in the bottom row, later ones below it.
void playerselfoperatepag::OnGameStartDealCardsAction(const DealCards& aiDeal) {
  miMoveCards.ResetChooseCardsUI();  // the last deal's cards go
  const bool tIsFirst = aiDeal.miRoomStateType == OFC_ROOM_GAME_STATE_ROUND_ONE;
  const std::string tSlot = tIsFirst ? "endnode" : "choosecardnode";
  const std::size_t tMost = tIsFirst ? Local_FirstCards : Local_LaterCards;
  std::vector<Flip> tFlips;
  for (std::size_t i = 0; i < aiDeal.miPlayingCardList.size() && i < tMost; ++i)
    tFlips.push_back({tSlot + std::to_string(i + 1), aiDeal.miPlayingCardList[i]});

  const Done tEnd = BeginAnimation("OnGameStartDealCardsAction", aiDeal.miAnimateData);
  FlyInCard(Local_CardScale, [=, this] {
    if (!tFlips.empty()) stage::playEffect(POFC_SOUND_FILE_KEY_FLIP_CARD);
    TurnUpCards(tFlips, Local_CardScale, tEnd);  // as pictures: the redraw after it brings cards to drag
  });
}

void playerselfoperatepag::OnGameResultAction(const GameResult& aiResult) {
  Show("choosetipimage", false);
  RevealOwnResult(aiResult);  // without a record of the own seat nothing plays, and the hand goes on
}

// The server has this round's cards: placing ends, and the discard flies to its place beside earlier ones.
void playerselfoperatepag::OnFoldCardFlyAction(const FoldCard& aiFold) {
  const std::size_t tEarlier = miPlayerData.GetFoldCards().size();
  const std::string tPlace = FoldImage(tEarlier);
  logging::Line(" file=[{}] fun=[OnFoldCardFlyAction]; {} discards, flies to {}", miModule, tEarlier, tPlace);
  if (tEarlier >= Local_Discards) return;  // there is no such place
  const Done tEnd = BeginAnimation("OnFoldCardFlyAction", aiFold.miAnimateData);
  miMoveCards.CancelDrag();
  miMoveCards.HideIn(CHOOSE_ROW);  // the discard, which flies instead
  miPagObj.get<stage::Button>("okbutton").setEnabled(false);
  Show("choosetipimage", false);
  Show("foldcardtext", false);

  auto& tLayer = miPagObj.get("actionnode");
  tLayer.removeAllChildren();
  const auto tCard = CreatePokerCardSprite(true, aiFold.miFoldCardValue);
  tCard->setPosition(GetPlace("choosecardnode1"));  // where the last card that waits lies
  tLayer.addChild(tCard);
  tCard->run(
      stage::sequence(stage::together(stage::moveTo(0.14f, GetPlace(tPlace)), stage::scaleTo(0.14f, 0.8f)),
                      stage::delay(0.16f), stage::call(tEnd)));
}

}  // namespace tableclient::pofc
