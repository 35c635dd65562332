// The dealer's seat at the top of the table, whoever holds it. The last card lies open from the deal on.
#pragma once

#include "crbpoker/game/player/playercardnode.h"

namespace tableclient::crb {

class playerdealerpag : public playercardnode {
 public:
  playerdealerpag(gamedeskbase& aiDesk, HandReader aiReader, std::span<const float> aiFlipOffsets = {})
      : playercardnode(aiDesk, std::move(aiReader), {.miDealStep = 0.1f, .miFlipOffsets = aiFlipOffsets}) {}
  void Init() override { CreateLayouts("PLAYERDEALER_NODE", "PLAYERDEALER_OPERATE_NODE"); }
  const stage::Layout& GetLayout() const { return miPagObj; }  // with the looks of an empty seat

  virtual void SetDealerStatus(int aiState);  // a LOCAL_DEALER_NODE_STATE
  void UpdateGameState() override;
  void OnFoldCardFlyAction(const EventData& aiData) override;

 protected:
  void BeginAnew() override;
  void OnHeadIconButton() override;
  bool IsOwnUser() const { return miUuid == miGameRoom.GetUuid(); }
  bool IsBuyinWaitShown() const override { return !IsOwnUser(); }
  std::optional<std::string> ForcedBuyinText(int aiSeconds) const override;

  std::vector<int> GetDealtCards(int aiOpenCard) const override { return {-1, -1, -1, -1, aiOpenCard}; }
  std::vector<int> GetHand() const override { return GetFacts().miDealerCards; }
  bool IsDealtTo() const override { return GetFacts().miHasCards; }
  bool IsHandShown() const override { return true; }
  int GetHiddenCards() const override { return cardrow::Cards - 1; }
  void OnFlipped(const FlipCards& aiFlip) override;
};

}  // namespace tableclient::crb
