// Dormant: what a seat, playerpag.h beside this file, shows while its user is the dealer. The base, Caribbean
// stud's dealer, plays how five cards fly to a row, are turned up at the result and swept away. Two flags
// here remember what was played in the hand, as the events for that may come twice.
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
  void OnReconnectUpdate(const EventData&) override;  // lays the cards out as the room has them
  // Given: the ring of a turn's seconds is drawn for who asks for it, and not after a pause, as at stud.
  using seatnode::UpdateCountdownEffect;
  void OnUpdatePauseAndResume(const EventData&) override {}
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  // What the base asks. It plays no deal once IsDealt() is true, and turns no cards up once IsTurnedUp() is.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }
  bool IsDealt() const override { return bReconShowCard; }
  bool IsTurnedUp() const override { return bFlipCard; }

  // What the base does with the cards, and this class in another way.
  void Flip(const crb::FlipCards& aiFlip) override;                    // lets the cards turn over
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;  // into the row, as their flight ends
  void UpdateCards() override;  // at each redraw: may take the row away, but unlike stud's never lays one
  void ForgetHand() override;   // takes the row away, and forgets what was played

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  bool bReconShowCard = false;  // the hand was dealt, or its row laid after a reconnection
  bool bFlipCard = false;       // the hand was turned up, or laid open after a reconnection
};

}  // namespace tableclient::cowboy
