// Caribbean stud's dealer seat, with that game's looks, screens and events, on a cowboy desk. Only the seat
// container beside it makes one.
#pragma once

#include "comm/cards/cards.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "crbpoker/game/player/playerdealerpag.h"

namespace cowboy {

class playerdealerpag final : public crb::playerdealerpag {
 public:
  playerdealerpag(gamedeskbase& aiDesk, const gameroomcowboy& aiRoom);
  void Init() override;
  void UpdateGameState() override;
  void OnReconnectUpdate(const EventData&) override;
  void OnUpdatePauseAndResume(const EventData&) override {}
  using seatnode::UpdateCountdownEffect;  // the ring shows only when the seat's holder asks for it
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  bool IsCountdownStatus() const override;
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= 53; }  // with the jokers
  void UpdateCards() override;

  const gameroomcowboy& miGameRoom;
  // The dealer's count of hands as last seen, and before that.
  std::optional<int> tTotalHandNumNew = -1;
  std::optional<int> tTotalHandNumOld = -1;
};

}  // namespace cowboy
