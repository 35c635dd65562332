// Caribbean stud's dealer seat, with its looks, screens and events, on a cowboy desk. playerpag makes it.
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
  void SetDealerStatus(int aiState) override;  // the container tells: free, or taken
  void UpdateGameState() override;             // of a taken seat only

  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnGameFlipCardsAction(const EventData& aiData) override;
  void OnReconnectUpdate(const EventData&) override;
  void OnUpdatePauseAndResume(const EventData&) override {}
  using seatnode::UpdateCountdownEffect;  // the ring shows only when the seat's holder asks for it
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  void ForgetHand() override;
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  bool IsCountdownStatus() const override;
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= 53; }  // with the jokers
  bool HasHeadFrame() const override { return false; }
  void UpdateCards() override;
  std::vector<int> GetHand() const override;
  void Flip(const crb::FlipCards& aiFlip) override;
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;

  const gameroomcowboy& miGameRoom = dynamic_cast<gameroomcowboy&>(tablepag::miGameRoom);
  int miNodeStatus = 0;
  // What lies there already: its animation doesn't run again until UpdateCards or ForgetHand allows it.
  bool bReconShowCard = false;  // the dealt row
  bool bFlipCard = false;       // the five faces
};

}  // namespace tableclient::cowboy
