// The seat of another player at Caribbean stud. The bets stand beside the head, on the side that faces the
// table's middle. The base, playercardnode, moves the cards, and asks this class what they are.
#pragma once

#include "crbpoker/game/player/playercardnode.h"

namespace tableclient::crb {

class playerotherpag final : public playercardnode {
 public:
  // The cards at this seat are small: at the shoe and at the discard pile they are drawn twice as large.
  explicit playerotherpag(gamedeskbase& aiDesk) : playercardnode(aiDesk, {.miFlightScale = 2}) {}
  void Init() override;
  void SetSignPos(int aiPos) override;
  void UpdateGameState() override;
  stage::Vec2 GetHeadPositionForBetChip() const override;

 private:
  // The values of miSignPos; 0 is the dealer's. Others sit at the bottom while the own user watches or deals.
  enum Place { Bottom = 1, UpperLeft, UpperRight, LowerLeft, LowerRight };
  // At the right edge the bets stand left of the head, in widgets of their own, whose names end with "_r".
  bool IsBetInfoInRight() const { return miSignPos == UpperRight || miSignPos == LowerRight; }
  std::string OnSide(std::string_view aiWidget) const;  // the widget's name, with "_r" at the right edge
  void UpdateBesideHead();
  void UpdateBetInfoNode();
  bool IsCountdownStatus() const override;  // the player has to act: a countdown runs
  // The mark on a head whose player has to buy chips. Given: without the seconds that are left for that.
  std::optional<std::string> ForcedBuyinText(int) const override;
  // What playercardnode asks.
  bool IsDealtTo() const override;  // the player gets cards in this hand
  bool HasOpenCard() const override { return false; }
  bool IsHandShown() const override;  // at the result: only who has raised
  std::vector<int> GetHand() const override { return miGameRoom.GetUserCardsByUuid(miUuid); }
  void OnFlipped(const FlipCards&) override;  // the result has turned the cards up

  const gameroomcrb& miGameRoom = StudRoom();  // the base's, as this game's own type
};

}  // namespace tableclient::crb
