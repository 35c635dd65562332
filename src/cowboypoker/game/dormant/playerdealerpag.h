// Dormant: what the playerpag beside it shows for the dealer. It is Caribbean stud's node: five cards are
// dealt to a row, turned up at the result and swept away. Two flags keep a deal or a turn from playing twice.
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
  // What stud's node asks. It plays no deal once IsDealt() is true, and turns no cards once IsTurnedUp() is.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }
  bool IsDealt() const override { return bReconShowCard; }
  bool IsTurnedUp() const override { return bFlipCard; }

  // What it does with the cards.
  void Flip(const crb::FlipCards& aiFlip) override;                    // begins a turn
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;  // ends a deal or a turn
  void UpdateCards() override;  // at each redraw; unlike stud's, it lays none
  void ForgetHand() override;   // for another dealer, too

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  bool bReconShowCard = false;  // the hand was dealt, or its row laid after a reconnection
  bool bFlipCard = false;       // the hand was turned up, or laid open after a reconnection
};

}  // namespace tableclient::cowboy
