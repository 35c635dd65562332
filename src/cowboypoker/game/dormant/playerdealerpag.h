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

  void OnReconnectUpdate(const EventData&) override;
  void OnUpdatePauseAndResume(const EventData&) override {}
  using seatnode::UpdateCountdownEffect;  // the ring shows only when the seat's holder asks for it
  void OnResetUI();
  static std::optional<CARD_TYPE_ENUM> GetPokerType(std::span<const int> aiCards);

 private:
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  bool IsCountdownStatus() const override { return miGameRoom.GetIsCanBet(); }
  bool HasHeadFrame() const override { return false; }

  // The row of cards. Stud's seat lays it out when a deal or a turn has ended, and before the next one asks
  // whether that has been laid already. Here each state of the room says what may be laid again.
  void LayCards(const std::vector<int>& aiCards, Row aiRow) override;
  bool IsDealt() const override { return bReconShowCard; }
  bool IsTurnedUp() const override { return bFlipCard; }
  void UpdateCards() override;
  void ForgetHand() override;
  bool IsCard(int aiValue) const override { return aiValue >= 0 && aiValue <= 53; }  // with the jokers
  std::vector<int> GetHand() const override;
  void Flip(const crb::FlipCards& aiFlip) override;

  const gameroomcowboy::Seat* FindDealer() const;  // the seat's record; null if it isn't the dealer's

  const gameroomcowboy& miGameRoom = dynamic_cast<gameroomcowboy&>(tablepag::miGameRoom);
  int miNodeStatus = 0;         // that SetDealerStatus was told
  bool bReconShowCard = false;  // the dealt row, with one card open
  bool bFlipCard = false;       // the five faces
};

}  // namespace tableclient::cowboy
