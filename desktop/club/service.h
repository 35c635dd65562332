// A family of requests that the club answers, in a file of its own:
//
//   class Items : public Service {
//    public:
//     Items(Club& aiClub, Dealer&) : Service(aiClub) { aiClub.On(Cmd_CSUseItem, this, &Items::Use); }
//     void Use(const CSUseItem& aiRequest) { miClub.Reply(Cmd_SCUseItemRsp, OfRoom<SCUseItemRsp>()); }
//   };
//   const Offer<Items> Local_Offer("items");
//
// The club makes one of each as it opens, but an Offer<StudRecords, StudDealer> only for that dealer's table.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "desktop/club/dealer.h"

namespace tableclient {

class Club;

class Service {
 public:
  using Maker = std::function<std::unique_ptr<Service>(Club&, Dealer&)>;  // null at another game's table
  static std::map<std::string, Maker>& GetOffers();  // by name, so that the linker's order doesn't matter

  explicit Service(Club& aiClub) : miClub(aiClub) {}
  virtual ~Service() = default;
  virtual void Update() {}  // after the dealer's, whenever time has passed

 protected:
  Club& miClub;
};

template <class Offered, class AtDealer = Dealer>
struct Offer {
  explicit Offer(const char* aiName) {
    Service::GetOffers()[aiName] = [](Club& aiClub, Dealer& aiDealer) -> std::unique_ptr<Service> {
      auto* tDealer = dynamic_cast<AtDealer*>(&aiDealer);
      return tDealer ? std::make_unique<Offered>(aiClub, *tDealer) : nullptr;
    };
  }
};

}  // namespace tableclient
