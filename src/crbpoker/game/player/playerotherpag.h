// The seat of another player: the bets stand beside the head, on the side that faces the table's middle.
#pragma once

#include "crbpoker/game/player/playercardnode.h"

namespace tableclient::crb {

class playerotherpag final : public playercardnode {
 public:
  explicit playerotherpag(gamedeskbase& aiDesk) : playercardnode(aiDesk, {.miFlightScale = 2}) {}
  void Init() override;
  void SetSignPos(int aiPos) override;
  void UpdateGameState() override;
  stage::Vec2 GetHeadPositionForBetChip() const override;

 private:
  // Whether the seat is at the table's right edge. Its bets stand left of the head, in the widgets with "_r".
  bool IsBetInfoInRight() const { return miSignPos == 3 || miSignPos == 5; }
  std::string OnSide(std::string_view aiWidget) const;  // the one of its two that is used
  void UpdateBesideHead();
  void UpdateBetInfoNode();
  bool IsCountdownStatus() const override;                         // the ring round the head runs
  std::optional<std::string> ForcedBuyinText(int) const override;  // the mark for a demanded buy-in
  // The cards, for playercardnode.
  bool IsDealtTo() const override;  // gets some in this hand
  bool HasOpenCard() const override { return false; }
  bool IsHandShown() const override;  // at the result
  std::vector<int> GetHand() const override { return miGameRoom.GetUserCardsByUuid(miUuid); }
  void OnFlipped(const FlipCards&) override;  // the result has turned them up

  const gameroomcrb& miGameRoom = StudRoom();
};

}  // namespace tableclient::crb
