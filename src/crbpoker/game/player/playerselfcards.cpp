// The faces are loaded from the cards' values, which are therefore checked here once more.
#include "crbpoker/game/player/playerselfcards.h"

#include <algorithm>

#include "comm/cards/playingcard.h"
#include "comm/table/sounds.h"
#include "comm/theme/tabletexts.h"
#include "stage/audio.h"

namespace tableclient::crb {

void playerselfcards::CreateAllBackCards() {
  miRow.CreateAllCards(miPagObj, miGameDesk.LayoutModule("PLAYER_SELFBACKCARD_NODE"));
  Hide();
}

void playerselfcards::Show(const std::vector<int>& aiCards, int aiType) {
  for (int tCard = 0; tCard < cardrow::Cards; ++tCard) {
    const int tValue = tCard < std::ssize(aiCards) ? playercrb::Card(aiCards[tCard]) : -1;
    stage::Image& tFace = miRow.Picture(tCard);
    if (tValue >= 0) tFace.setFile(GetCardFace(tValue));
    tFace.setVisible(tValue >= 0);  // else the layout's "maskimage" is seen
  }
  miRow.Show(true);
  miPagObj.get<stage::Text>("cardtypetxt").setText(ConvertTypeToString(miGameDesk.GetThemeTables(), aiType));
  miPagObj.get("cardtypeimgbg").setVisible(true);
}

void playerselfcards::Hide() {
  miRow.Show(false);
  miPagObj.get("cardtypeimgbg").setVisible(false);
}

void playerselfcards::Clear() {
  miRow.Stop();
  miIsDiscarded = false;
  Hide();
}

void playerselfcards::Update() {
  const gameroomcrb& tRoom = *miGameDesk.GetGameRoom();
  const int tState = tRoom.GetGameRoomState().value_or(0);
  const bool tIsDealt = tState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_CHECK ||
                        tState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_RESULT;
  if (!tIsDealt) miIsDiscarded = false;
  if (!tIsDealt || miIsDiscarded) return Hide();
  const std::vector<int> tCards = tRoom.GetUserCardsByUuid();
  // A record that doesn't tell the cards leaves what the deal has brought.
  const bool tIsKnown = std::ranges::any_of(tCards, [](int aiCard) { return aiCard >= 0; });
  if (tIsKnown && !miRow.IsMoving()) Show(tCards, tRoom.GetUserResultType());
}

void playerselfcards::Deal(const DealCards& aiDeal) {
  if (miRow.IsShown()) return;  // Update has laid the cards already
  miIsDiscarded = false;
  stage::playEffect(POFC_SOUND_FILE_KEY_DEAL_CARD);  // the games share it
  miRow.Deal(aiDeal.miAnimateData, Local_NoTurn, [this, aiDeal] {
    Show(aiDeal.miPlayingCardList, aiDeal.miCardType);
    stage::playEffect(SOUND_FILE_KEY_CARD_TURNING);
  });
}

// Given: unlike at the other seats, five backs fly away even if the player was dealt no cards.
void playerselfcards::Fold(const FoldCards& aiFold) {
  miPagObj.get("cardtypeimgbg").setVisible(false);
  miIsDiscarded = true;
  miRow.Fold(aiFold.miAnimateData, Local_NoTurn);
}

}  // namespace tableclient::crb
