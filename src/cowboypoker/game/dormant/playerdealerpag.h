// Dormant: what a seat, playerpag.h beside this file, shows while its user is the dealer. The base, Caribbean
// stud's dealer, has a row of five cards, and plays the events of a hand (playercardnode.h):
//   a deal   five cards fly in; then LayCards, with Row::Dealt, lays four backs and an open card into the row
//   a flip   Flip turns the four backs over; then LayCards, with Row::Open, lays all five faces there
//   a fold   the cards fly away
// At stud a second deal or flip is ignored while the row lies there. Here two flags decide, whose names are
// given: see UpdateCards.
#pragma once

#include "comm/cards/cards.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "crbpoker/game/player/playerdealerpag.h"

namespace tableclient::cowboy {

class playerdealerpag final : public crb::playerdealerpag {
 public:
  explicit playerdealerpag(gamedeskbase& aiDesk) : crb::playerdealerpag(aiDesk) {
    miPagName = "playerdealerpag";
  }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;

  std::int64_t GetPlayerUuid() const { return miUuid; }
  int GetSignPos() const { return miSignPos; }
  void UpdateGameState() override;                    // draws a taken seat anew
  void OnReconnectUpdate(const EventData&) override;  // lays the cards as the room has them, without a flight
  // Given: at stud a pause redraws the ring of a turn's seconds. Here only a caller can have it redrawn.
  using seatnode::UpdateCountdownEffect;
  void OnUpdatePauseAndResume(const EventData&) override {}
  void OnResetUI();  // given, as GetPokerType: nobody calls them
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  // What the base asks.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }  // given: stud's
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }
  bool IsDealt() const override { return bReconShowCard; }
  bool IsTurnedUp() const override { return bFlipCard; }

  // What the base calls.
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;
  void Flip(const crb::FlipCards& aiFlip) override;
  void UpdateCards() override;  // at each redraw: takes the row away in the states that show no cards
  void ForgetHand() override;   // for another user, or a redraw of all cards: clears both flags, too

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  bool bReconShowCard = false;  // a deal was played: the base then ignores another
  bool bFlipCard = false;       // a flip was played: the base then ignores another
};

}  // namespace tableclient::cowboy
