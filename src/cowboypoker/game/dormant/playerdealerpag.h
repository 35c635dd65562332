// Dormant: the dealer at a cowboy table where one of the users deals. A seat, playerpag.h beside this file,
// shows this node while its user is the dealer, and hands it the events of the hand.
//
// The base, Caribbean stud's dealer, draws the seat and moves the dealer's five cards: a deal flies them in,
// a flip turns them up at the result, and a fold takes them away. This class reads the cowboy table's room
// model, where the base would read stud's. At stud a redraw also lays cards whose deal or flip was missed;
// here it only takes old ones away, and OnReconnectUpdate lays the missed ones.
#pragma once

#include "comm/cards/cards.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "crbpoker/game/player/playerdealerpag.h"

namespace tableclient::cowboy {

class playerdealerpag final : public crb::playerdealerpag {
  using studdealer = crb::playerdealerpag;

 public:
  explicit playerdealerpag(gamedeskbase& aiDesk) : studdealer(aiDesk) { miPagName = "playerdealerpag"; }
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
  // Given, though nobody calls these two.
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  // What the base asks.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }  // given: stud's
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }
  bool IgnoresDeal() const override { return bReconShowCard; }
  bool IgnoresFlip() const override { return bFlipCard; }

  // What the base calls.
  void Flip(const crb::FlipCards& aiFlip) override;                    // begins to turn the cards up
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;  // as a deal or a flip ends
  void ForgetHand() override;  // another user has the seat, or a new hand has begun

  void ClearOldCards();  // at each redraw, by the state of the hand
  // Holds the cards while they fly or turn over; else empty.
  stage::Node& MovingCards() const { return miPagObj.get("actionnode"); }

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  // Given names. LayCards sets the flags, and ClearOldCards says when another deal or flip may play.
  bool bReconShowCard = false;  // a deal has been played: the base ignores another
  bool bFlipCard = false;       // a flip has been played: the base ignores another
};

}  // namespace tableclient::cowboy
