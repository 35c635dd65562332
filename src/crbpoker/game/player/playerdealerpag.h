// The dealer's seat, at the top of the Caribbean stud table. Any user may hold it, the own one too; while
// nobody does, it shows an empty seat. Of the dealer's five cards the last one lies open from the deal on.
#pragma once

#include "crbpoker/game/player/playercardnode.h"

namespace tableclient::crb {

class playerdealerpag : public playercardnode {
 public:
  // Five seats are dealt to before the dealer's. Given: his cards wait 0.1 seconds for each, others' 0.5.
  explicit playerdealerpag(gamedeskbase& aiDesk) : playercardnode(aiDesk, {.miDealStep = 0.1f}) {}
  void Init() override { CreateLayouts("PLAYERDEALER_NODE", "PLAYERDEALER_OPERATE_NODE"); }
  const stage::Layout& GetLayout() const { return miPagObj; }  // for the captions of the empty seat

  void SetDealerStatus(int aiState);  // a LOCAL_DEALER_NODE_STATE: taken, empty, or offered to the own user
  void UpdateGameState() override;    // draws everything anew from the room model
  void OnFoldCardFlyAction(const EventData& aiData) override;

 protected:
  virtual void UpdateScore();  // at the result; the cowboy game's dormant dealer has another room
  void BeginAnew() override;   // the seat has another user, or none
  void OnHeadIconButton() override;
  bool IsOwnUser() const { return miUuid == miGameRoom.GetUuid(); }
  bool IsBuyinWaitShown() const override { return !IsOwnUser(); }  // given: the own stack stays in sight
  std::optional<std::string> ForcedBuyinText(int aiSeconds) const override;
  // What playercardnode asks, which plays the flights of the cards.
  bool IsDealtTo() const override;  // the dealer gets cards in this hand
  bool HasOpenCard() const override { return true; }
  bool IsHandShown() const override { return true; }  // at the result
  std::vector<int> GetHand() const override { return StudRoom().GetDealerCards(); }
  void OnFlipped(const FlipCards& aiFlip) override;  // the result has turned the cards up
};

}  // namespace tableclient::crb
