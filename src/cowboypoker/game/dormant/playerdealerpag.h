// Dormant: the dealer at a cowboy table where one of the users deals. A seat (playerpag.h, beside this file)
// shows this node while its user is the dealer, and hands it the events of the hand.
//
// It is Caribbean stud's dealer. What that has from playercardnode.h, beside it, is needed here: a row of
// five cards. A deal leaves there four backs and an open card, a flip the open hand, a fold nothing; LayCards
// and ForgetHand do the same without a flight. This dealer reads the cowboy game's room, and differs in three
// things more, all given:
//   - a deal or a flip that the hand has shown isn't played again, whatever lies in the row now
//   - cards that were missed are laid only when it opens, and after a reconnection, not by any redraw
//   - when the seat has ended it by OnExit, it may open again, but hears of no reconnection any more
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
  void UpdateGameState() override;                                    // the redraw: only if the seat is taken
  void OnReconnectUpdate(const EventData&) override;                  // lays the cards as the room has them
  void OnGameStartDealCardsAction(const EventData& aiData) override;  // a deal
  // Given: a pause doesn't redraw the ring of a turn's seconds here, but anybody may call for that.
  using seatnode::UpdateCountdownEffect;
  void OnUpdatePauseAndResume(const EventData&) override {}
  // Given, though nobody calls these two.
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  void ForgetHand() override;
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;
  void UpdateCards() override;  // in a redraw: takes away those of a hand that is over, but lays none
  void UpdateScore() override;
  // The bases ask these. As they draw the head: has it an ornament, and do the seconds of a turn run?
  bool HasHeadFrame() const override { return false; }
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  // At a tap on the head: of which game the server is to tell the user's record. Given: of stud.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  // For each card that they lay: any other number shows a back.
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }
  std::vector<stage::Vec2> GetTurningPoints() const override;  // as a flip begins: where the backs turn over
  // For a flip: may it play?
  bool IsHandShown() const override { return !bFlipCard; }
  // At the result: the hand's name shows if this list has five cards. Jokers are -1 in it.
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  bool bReconShowCard = false;  // this hand has shown its deal
  bool bFlipCard = false;       // and its flip
};

}  // namespace tableclient::cowboy
