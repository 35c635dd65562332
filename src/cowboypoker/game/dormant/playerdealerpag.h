// Dormant: the dealer's seat of the playerpag beside it, which makes it, draws it and hands it the events. It
// is Caribbean stud's seat of the dealer, with its layouts and events: crbpoker/game/player/playercardnode.h
// tells how its five cards are dealt, turned over and folded. Here is what differs: they come from the cowboy
// room, and two flags say whether a deal or a turn may still play.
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
  // What stud's seat asks, answered for this table.
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  bool IsCountdownStatus() const override { return miCowboyRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }
  bool IsCard(int aiValue) const override {
    return aiValue >= 0 && aiValue <= RED_JOKER_VALUE;
  }  // with the jokers
  std::vector<int> GetHand() const override { return miCowboyRoom.GetDealerCards(); }
  bool IsDealt() const override { return bReconShowCard; }
  bool IsTurnedUp() const override { return bFlipCard; }

  void LayCards(const std::vector<int>& aiCards,
                Row aiRow) override;  // after a deal, a turn or a reconnection
  void ForgetHand() override;
  void UpdateCards() override;                       // a redraw takes cards away, and lays none
  void Flip(const crb::FlipCards& aiFlip) override;  // turns the cards over

  const gameroomcowboy& miCowboyRoom = dynamic_cast<gameroomcowboy&>(miGameRoom);
  bool bReconShowCard = false;  // no deal plays now: its row was laid
  bool bFlipCard = false;       // no turn plays now: the open row was laid
};

}  // namespace tableclient::cowboy
