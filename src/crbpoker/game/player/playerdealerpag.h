// The dealer's seat at the top of the table, whoever holds it. The last card lies open from the deal on.
#pragma once

#include "crbpoker/game/player/playercardnode.h"

namespace tableclient::crb {

class playerdealerpag : public playercardnode {
 public:
  // In the order of the deal the dealer's cards wait five steps: with steps this short, half a second.
  explicit playerdealerpag(gamedeskbase& aiDesk) : playercardnode(aiDesk, {.miDealStep = 0.1f}) {}
  void Init() override { CreateLayouts("PLAYERDEALER_NODE", "PLAYERDEALER_OPERATE_NODE"); }
  const stage::Layout& GetLayout() const { return miPagObj; }  // playerpag writes an empty seat's captions

  void SetDealerStatus(int aiState);  // vacant, free for the own user, or taken: see playerpag.h
  void UpdateGameState() override;    // draws everything anew from the room model
  void OnFoldCardFlyAction(const EventData& aiData) override;

 protected:
  void BeginAnew() override;  // the seat has another user, or none
  void OnHeadIconButton() override;
  bool IsOwnUser() const { return miUuid == miGameRoom.GetUuid(); }
  bool IsBuyinWaitShown() const override { return !IsOwnUser(); }  // given: the own stack stays
  std::optional<std::string> ForcedBuyinText(int aiSeconds) const override;
  // What playercardnode, which plays the deal, the turn and the fold, asks of the cards.
  bool IsDealtTo() const override;  // the dealer gets some in this hand
  bool HasOpenCard() const override { return true; }
  bool IsHandShown() const override { return true; }  // at the result
  std::vector<int> GetHand() const override { return StudRoom().GetDealerCards(); }
  void OnFlipped(const FlipCards& aiFlip) override;  // the result has turned them up
};

}  // namespace tableclient::crb
