// The own hand: five cards, face up from the deal on, and the name of what they make.
#pragma once

#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "crbpoker/game/player/cardrow.h"

namespace tableclient::crb {

class playerselfcards {
 public:
  playerselfcards(gamedeskcrb& aiDesk, const stage::Layout& aiPanel)
      : miGameDesk(aiDesk), miPagObj(aiPanel) {}
  void CreateAllBackCards();  // once aiPanel, the own decision panel's layout, is loaded

  void Update();  // as the room model has them, unless they are on their way
  void Clear();   // also those on their way
  void Deal(const DealCards& aiDeal);
  void Fold(const FoldCards& aiFold);  // at the hand's end, also after a raise

 private:
  void Show(const std::vector<int>& aiCards, int aiType);
  void Hide();

  gamedeskcrb& miGameDesk;
  const stage::Layout& miPagObj;
  cardrow miRow{miGameDesk, {}};  // the cards' places, and their flights
  // Other seats wait for their turn in the deal. The own cards come at once, to be seen before the raise.
  static constexpr int Local_NoTurn = -1;
  bool miIsDiscarded = false;  // the hand is over, though the room model still has its cards
};

}  // namespace tableclient::crb
