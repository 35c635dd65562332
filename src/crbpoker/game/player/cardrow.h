// The five cards of a Caribbean stud seat, and how they fly in from the shoe, turn over, and fly away to the
// discard pile. The seat decides what the cards show: playercardnode for the dealer and other players, and
// playerselfcards for the own hand. An AnimateData names the state of the hand that may wait for a flight.
#pragma once

#include <array>
#include <span>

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
    float miDealStep = 0.5f;  // seconds from one seat's turn in the deal to the next
    float miFlightScale = 1;  // of the cards at the shoe and at the discard pile
  };
  cardrow(gamedeskbase& aiDesk, Look aiLook) : miGameDesk(aiDesk), miLook(aiLook) {}
  // Puts a card, made from the layout aiCardLayout, into each of aiLayout's places, opnode1 to opnode5.
  void CreateAllCards(const stage::Layout& aiLayout, const std::string& aiCardLayout);

  void Show(bool aiIsShown);
  stage::Image& Picture(int aiCard) const {  // the card's face or back; aiCard is 0 for the leftmost
    return miCardNodeList.at(aiCard).get<stage::Image>("cardimage");
  }
  bool IsShown() const { return miLying->visible(); }
  bool IsMoving() const { return !miFlying->children().empty(); }
  bool IsEmpty() const { return !IsShown() && !IsMoving(); }
  void Stop() { miFlying->removeAllChildren(); }  // what moves vanishes, and nobody is called back

  // aiSignPos, the seat's place on the table, tells when its turn comes; at -1 the cards fly at once. The row
  // has to be hidden at a deal. When the cards have landed, or at Flip turned over, the copies that moved
  // vanish, and aiCallback sets the row's pictures and calls Show(true).
  void Deal(const AnimateData& aiAnimateData, int aiSignPos, std::function<void()> aiCallback);
  void Fold(const AnimateData& aiAnimateData, int aiSignPos);  // the row hides as its cards leave
  // Turns over a card for each value, from the left. The dealer's last one lies open: his seat leaves it out.
  // aiPoints, on the screen, say where, if not in the cards' places.
  void Flip(const AnimateData& aiAnimateData, std::span<const int> aiCards,
            const std::vector<stage::Vec2>& aiPoints, std::function<void()> aiCallback);

 private:
  float ComputerDelayDealTime(int aiSignPos) const;  // the seconds until it is the seat's turn
  std::vector<stage::Vec2> Places() const;           // of the five cards on the screen
  // The hand's state waits until the returned function runs; if Stop prevents that, for its full time.
  std::function<void()> Begin(const AnimateData& aiAnimateData, std::function<void()> aiCallback);

  gamedeskbase& miGameDesk;
  const Look miLook;
  stage::Node* miLying = nullptr;   // the row
  stage::Node* miFlying = nullptr;  // copies of the cards while they fly or turn over; else empty
  std::array<stage::Node*, Cards> miSlots{};
  std::vector<stage::Layout> miCardNodeList;
};

}  // namespace crb
}  // namespace tableclient
