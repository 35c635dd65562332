// A seat of the Caribbean stud table. The first one always shows the dealer's node, whoever sits there.
#pragma once

#include "comm/table/seatcontainer.h"

namespace tableclient::crb {

class playerdealerpag;
class playerselfpag;

// The states of the dealer's seat. It has these in place of a plain seat's, which seatcontainer.h lists.
enum LOCAL_DEALER_NODE_STATE : int {
  LOCAL_PAG_NODE_VACANCY_DEALER = 5,  // empty, and the own user sits elsewhere
  LOCAL_PAG_NODE_SITDOWN_DEALER = 6,  // empty, and the own user may sit down
  LOCAL_PAG_NODE_DELAER = 7,          // taken, by whomever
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

 private:
  // Hands each event of a type to the own user's node while that is on show.
  void RouteToSelf(EventType aiType, void (playerselfpag::*aiHandler)(const EventData&));
};

}  // namespace tableclient::crb
