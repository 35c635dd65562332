// The five cards of a seat: the row in which they lie, and their flights from the shoe and to the discard
// pile. The hand's state, which an AnimateData names, hears of each flight and may wait for it.
#pragma once

#include <array>
#include <functional>
#include <span>
#include <vector>

#include "comm/event/eventdata.h"
#include "stage/layout.h"
#include "stage/widget.h"

namespace tableclient {

class gamedeskbase;

namespace crb {

class cardrow {
 public:
  static constexpr int Cards = 5;
  struct Look {
    float miDealStep = 0.5f;  // seconds to wait for each step in the order of the deal
    float miFlightScale = 1;  // of the cards at the shoe and at the discard pile
  };
  cardrow(gamedeskbase& aiDesk, Look aiLook) : miGameDesk(aiDesk), miLook(aiLook) {}
  // Into the places of a layout, opnode1 to opnode5.
  void CreateAllCards(const stage::Layout& aiLayout, const std::string& aiCardLayout);

  void Show(bool aiIsShown);
  stage::Image& Picture(int aiCard) const {  // from 0, left to right
    return miCardNodeList.at(aiCard).get<stage::Image>("cardimage");
  }
  bool IsShown() const { return miOpNode->visible(); }
  bool IsMoving() const { return !miActionNode->children().empty(); }
  bool IsEmpty() const { return !IsShown() && !IsMoving(); }
  void Stop() { miActionNode->removeAllChildren(); }  // what moves vanishes, and nobody is called back

  // The callback of Deal or Flip lays the row out and shows it. A deal needs a hidden row.
  void Deal(const AnimateData& aiAnimateData, int aiSignPos, std::function<void()> aiCallback);
  void Fold(const AnimateData& aiAnimateData, int aiSignPos);  // the row hides as its cards leave
  // Turns the row's first cards over, one after the other. The dealer's last one lies open already.
  void Flip(const AnimateData& aiAnimateData, std::span<const int> aiCards, std::function<void()> aiCallback);

 private:
  float ComputerDelayDealTime(int aiSignPos) const;
  std::vector<stage::Vec2> Places() const;
  // The hand's state waits until the returned function is called, or, after a Stop, for its full time.
  std::function<void()> Begin(const AnimateData& aiAnimateData, std::function<void()> aiCallback);

  gamedeskbase& miGameDesk;
  const Look miLook;
  stage::Node* miOpNode = nullptr;
  stage::Node* miActionNode = nullptr;
  std::array<stage::Node*, Cards> miSlots{};
  std::vector<stage::Layout> miCardNodeList;
};

}  // namespace crb

}  // namespace tableclient
