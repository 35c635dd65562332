/*
 * Keeps a seat's five cards in step with the hand, by events while the client follows it and by
 * redraws when it has missed something. miRow records what lies there and decides which event or
 * redraw still has an effect. A deal or flip changes it only when the movement ends, through
 * LayCards, while a fold changes it at the start. UpdateCards leaves moving cards alone, and
 * otherwise lays what the room model says or clears the seat.
 */
#include "crbpoker/game/player/playercardnode.h"

#include "comm/cards/playingcard.h"
#include "log.h"

namespace tableclient::crb {

using namespace TavorinCRB_pb;

void playercardnode::CreateLayouts(std::string_view aiNode, std::string_view aiOperateNode) {
  CreateLayout(aiNode);
  miOperatePag = stage::loadLayout(miGame.LayoutModule(aiOperateNode));
  miPagObj.get("cardoperatenode").addChild(miOperatePag.root);
  miCards.CreateAllCards(miOperatePag, miGame.LayoutModule("PLAYER_OTHERBACKCARD_NODE"));
  // Given, without effect: the row is hidden until LayCards has put cards in place of these masks.
  for (int tCard = 0; tCard < cardrow::Cards; ++tCard)
    miCards.Picture(tCard).setFile(miThemeTables.Text("PLAYER_CARD_GRAY_MASK_IMAGE"));
  miCards.Show(false);
  miPagObj.get<stage::Text>("leavetext").setText(miThemeTables.Text("STR_PLAYER_LEAVE_DESK_TEXT"));
  miPagObj.get<stage::Text>("delaytext").setText(miThemeTables.Text("STR_PLAYER_OTHER_DELAY_TIME_TEXT"));
  Show({"betinfonode", "settlementtext", "typetiptext"}, false);
}

void playercardnode::BeginAnew() {
  playernode::BeginAnew();
  StopFaceAndVoice();
}

void playercardnode::ForgetHand() {
  // Stopping also drops the movement's callback, which would otherwise lay the old cards again
  // after the seat was cleared.
  miCards.Stop();
  miCards.Show(false);
  miRow = Row::Empty;
}

void playercardnode::LayCards(const std::vector<int>& aiCards, Row aiRow) {
  const bool tAreFive = aiCards.size() == cardrow::Cards;
  for (int tCard = 0; tCard < cardrow::Cards; ++tCard) ShowCard(tCard, tAreFive ? aiCards[tCard] : -1);
  miCards.Show(true);
  miRow = aiRow;
}

void playercardnode::ShowCard(int aiCard, int aiValue) const {
  // A value of -1 asks for a back and is no error; another value that is no card is logged and
  // shown as a back too.
  if (aiValue != -1 && !IsCard(aiValue))
    My_Scrp_log(" file=[playercardnode] fun=[LayCards]; no card:", aiValue);
  miCards.Picture(aiCard).setFile(IsCard(aiValue) ? GetCardFace(aiValue)
                                                  : miThemeTables.Text("PLAYER_CARD_BACK_IMAGE"));
}

void playercardnode::UpdateCards() {
  if (miCards.IsMoving()) return;  // what moves them also lays them, or takes them away
  switch (miGameRoom.GetGameRoomState().value_or(0)) {
    case CRB_ROOM_GAME_STATE_GAME_CHECK:  // the players raise or fold
      if (miRow == Row::Empty && IsDealtTo())
        LayCards(GetDealtCards(StudRoom().GetDealerShowCardByUuid()), Row::Dealt);
      break;
    case CRB_ROOM_GAME_STATE_GAME_RESULT: {
      // A discarded row matches neither case, so redraws during the result don't bring back cards
      // that have flown away.
      const bool tHasMissedFlip = miRow == Row::Dealt;
      const bool tHasMissedDealAndFlip = miRow == Row::Empty && !GetHand().empty();
      if (IsHandShown() && (tHasMissedFlip || tHasMissedDealAndFlip)) LayCards(GetHand(), Row::Open);
      break;
    }
    default: ForgetHand();  // no cards are on the table
  }
}

void playercardnode::OnReconnectUpdate(const EventData&) {
  // Clearing comes first: UpdateCards would return early while cards move, and would keep a row
  // that is already marked as dealt or open.
  ForgetHand();
  UpdateGameState();
}

template <class Cards>
const Cards* playercardnode::ForThisSeat(const char* aiHandler, const EventData& aiData) const {
  const auto* tCards = aiData.as<Cards>();
  // The test for a positive id keeps an empty seat from answering an event whose id is 0 as well.
  if (tCards && miUuid > 0 && tCards->miUuid == miUuid) return tCards;
  logging::Line(" file=[playercardnode] fun=[{}]; not for the seat of user {}", aiHandler, miUuid);
  return nullptr;
}

void playercardnode::OnGameStartDealCardsAction(const EventData& aiData) {
  const auto* tDeal = ForThisSeat<DealCards>("OnGameStartDealCardsAction", aiData);
  // While a deal still flies miRow isn't Dealt yet, so a repeated push gets through and starts the
  // flight anew.
  const bool tIsDealt = miRow == Row::Dealt || miRow == Row::Open;
  if (!tDeal || tIsDealt) return;  // the dealer's cards may be dealt again by later pushes
  miCards.Deal(tDeal->miAnimateData, miSignPos, [this, tOpenCard = tDeal->miShowDealCard.value_or(-1)] {
    LayCards(GetDealtCards(tOpenCard), Row::Dealt);
  });
}

void playercardnode::OnGameFlipCardsAction(const EventData& aiData) {
  const auto* tFlip = ForThisSeat<FlipCards>("OnGameFlipCardsAction", aiData);
  if (!tFlip || miRow == Row::Open || !IsHandShown()) return;
  // Flip takes the first four or five values without a check of its own, so a shorter list must
  // not reach it.
  if (tFlip->miPlayingCardList.size() != cardrow::Cards)
    return My_Scrp_log(" file=[playercardnode] fun=[OnGameFlipCardsAction]; no five cards");
  Flip(*tFlip);
}

void playercardnode::Flip(const FlipCards& aiFlip) {
  const std::span<const int> tCards(aiFlip.miPlayingCardList);
  const int tBacks = HasOpenCard() ? cardrow::Cards - 1 : cardrow::Cards;  // the open card is the last
  // The event is copied because the callback runs later. All five values are laid, including the
  // open card that didn't turn, and miRow is Open before OnFlipped tells others.
  miCards.Flip(aiFlip.miAnimateData, tCards.first(tBacks), GetTurningPoints(), [this, aiFlip] {
    LayCards(aiFlip.miPlayingCardList, Row::Open);
    OnFlipped(aiFlip);
  });
}

void playercardnode::OnFoldCardFlyAction(const EventData& aiData) {
  const auto* tFold = ForThisSeat<FoldCards>("OnFoldCardFlyAction", aiData);
  // A row that is hidden while its deal still flies doesn't count as empty: Fold then stops that
  // deal, and its LayCards never runs.
  if (!tFold || miCards.IsEmpty()) return;  // who folded at the ante was dealt none
  miRow = Row::Discarded;
  miCards.Fold(tFold->miAnimateData, miSignPos);  // the seats' cards leave one after the other, by place
}

}  // namespace tableclient::crb
