// Dormant: the dealer at a cowboy table where one of the users deals. A seat, playerpag.h beside this file,
// shows this node while its user is the dealer, and hands it the events of the hand.
//
// Read crbpoker/game/player/playercardnode.h first. It moves the dealer's five cards: a deal flies them in, a
// flip turns them up at the result, and a fold takes them away. Caribbean stud's dealer, the base, derives
// from it and draws the seat. Where those two read stud's room model, this class reads the cowboy table's. At
// stud a redraw also lays cards whose deal or flip was missed. Here OnReconnectUpdate does that.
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
  void OnClose() override;  // given, though nobody calls this: the seat ends its nodes by OnExit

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
  // What the bases ask.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }  // given: stud's
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }
  bool IgnoresDeal() const override { return bReconShowCard; }  // asked when a deal is to begin
  bool IgnoresFlip() const override { return bFlipCard; }       // asked when a flip is to begin

  // What the bases call.
  void Flip(const crb::FlipCards& aiFlip) override;  // begins to turn the cards up
  // Shows the cards in their places: as a deal leaves them (Row::Dealt), or as a flip does (Row::Open).
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;
  void ForgetHand() override;  // another user has the seat, or a new hand has begun

  void ForgetWhatIsOver();                                // at each redraw
  stage::Vec2 GetTurningPoint(std::size_t aiCard) const;  // on the screen; 0: the leftmost card's
  stage::Node& MovingCards() const { return miPagObj.get("actionnode"); }  // empty while the cards lie still

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  // Given names. LayCards sets the flags, so that nothing is played twice in a hand.
  bool bReconShowCard = false;  // the cards have been dealt: another deal is ignored
  bool bFlipCard = false;       // the cards have been turned up: another flip is ignored
};

}  // namespace tableclient::cowboy
