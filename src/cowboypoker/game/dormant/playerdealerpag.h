// Dormant: the dealer at a cowboy table where one of the users deals. A seat, playerpag.h beside this file,
// shows this node while its user is the dealer, and hands it the events of the hand.
//
// Its base, Caribbean stud's dealer, draws the seat, and plays those events with a row of five cards
// (crbpoker/game/player/playercardnode.h):
//   a deal   five cards fly in, and lie there as Row::Dealt: four backs, and an open card
//   a flip   the backs turn over, and all five lie there as Row::Open
//   a fold   the cards fly away
// Where a deal or a flip was missed, OnReconnectUpdate lays the cards. (At stud any redraw does.)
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
  void UpdateGameState() override;                    // draws a taken seat anew, but for its cards
  void OnReconnectUpdate(const EventData&) override;  // lays the cards as the room has them, without a flight
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  // Given: a pause doesn't redraw the ring of a turn's seconds here, but anybody may call for that.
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
  std::vector<stage::Vec2> GetTurningPoints() const override;

  bool IsResult() const { return miCowboyRoom.GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_RESULT; }

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
};

}  // namespace tableclient::cowboy
