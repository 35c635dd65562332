// Dormant: the dealer at a cowboy table where one of the users deals. A seat, playerpag.h beside this file,
// shows this node while its user is the dealer, and hands it the events of the hand. The node is built once,
// and ended with the seat by OnExit. Given: it may open again after that, but hears no reconnection any more.
//
// Its base, Caribbean stud's dealer, draws the seat, and plays those events with a row of five cards:
//   a deal   the cards fly in, and lie there as Row::Dealt: four backs, and an open card
//   a flip   the backs turn over, and all five lie there as Row::Open
//   a fold   the cards fly away
// LayCards lays them without a flight, where a deal or a flip was missed, and ForgetHand takes them away at
// once. Given: stud lays missed cards in any redraw, this dealer only after a reconnection. By
// SetDealerStatus the seat says whether it is taken or free: the node shows head and cards, or looks empty.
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
  void OnClose() override;  // dormant: the seat calls OnExit alone

  std::int64_t GetPlayerUuid() const { return miUuid; }
  int GetSignPos() const { return miSignPos; }
  void UpdateGameState() override;  // the redraw: lays no cards, but takes away those of a hand that is over
  void OnReconnectUpdate(const EventData&) override;                  // lays the cards as the room has them
  void OnGameStartDealCardsAction(const EventData& aiData) override;  // a deal
  // Given: a pause doesn't redraw the ring of a turn's seconds here, but anybody may call for that.
  using seatnode::UpdateCountdownEffect;
  void OnUpdatePauseAndResume(const EventData&) override {}
  // Given, though nobody calls these two.
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  // The bases ask these. As they draw the head: has it an ornament, and do the seconds of a turn run?
  bool HasHeadFrame() const override { return false; }
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  // At a tap on the head: of which game the server is to tell the user's record. Given: of stud.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  // For each card that they lay: any other number shows a back.
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<stage::Vec2> GetTurningPoints() const override;  // as a flip begins: where the backs turn over
  // At the result: the hand's name shows if this list has five cards. Jokers are -1 in it.
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
};

}  // namespace tableclient::cowboy
