// A seat of the Caribbean stud table. The first one always shows the dealer's node, whoever sits there.
#pragma once

#include "comm/table/seatcontainer.h"

namespace tableclient::crb {

class playerdealerpag;

// What the dealer's seat is instead of a plain seat's states.
enum LOCAL_DEALER_NODE_STATE : int {
  LOCAL_PAG_NODE_VACANCY_DEALER = 5,
  LOCAL_PAG_NODE_SITDOWN_DEALER = 6,
  LOCAL_PAG_NODE_DELAER = 7,  // taken
};

class playerpag : public seatcontainer {
 public:
  using seatcontainer::seatcontainer;
  virtual bool IsDealer() const { return GetRelativePos() == 0; }  // virtual for a dormant cowboy seat

 protected:
  void CreateNodes() override;
  int FindNodeState() const override;                // which state fits now
  stage::NodePtr ChooseTree(int aiState) override;   // what the seat shows from then on
  seatnode* GetShownNode() const override;           // null while the seat is empty
  bool IsMeant(std::int64_t aiUuid) const override;  // by news of that user

  playerdealerpag* miPlayerDealerObj = nullptr;
};

}  // namespace tableclient::crb
