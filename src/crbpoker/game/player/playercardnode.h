// A seat that shows its player's cards to the table: the dealer's and every other player's.
#pragma once

#include <vector>

#include "crbpoker/game/player/cardrow.h"
#include "crbpoker/game/player/playernode.h"

namespace tableclient::crb {

class playercardnode : public playernode {
 public:
  // The deal, the turn and the fold name a user. The fold takes everybody's cards once a hand is over.
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnGameFlipCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;
  void OnGameResultAction(const EventData&) override { Show({"operatingtimeeffectnode"}, false); }
  void OnReconnectUpdate(const EventData&) override;

 protected:
  playercardnode(gamedeskbase& aiDesk, cardrow::Look aiLook) : playernode(aiDesk), miCards(aiDesk, aiLook) {}
  void CreateLayouts(std::string_view aiNode, std::string_view aiOperateNode);
  void BeginAnew() override;                  // another user has the seat, or nobody
  void ForgetHand() override { ClearRow(); }  // by BeginAnew, and where states that clear it were missed

  // For UpdateGameState: lays the row out from the room model where the cards' deal or turn was missed.
  // Only the dormant cowboy dealer's seat overrides it, IsCard, Flip and LayCards, and calls ForgetRow.
  virtual void UpdateCards();
  void SetTotalScoreUI(std::string_view aiScoreWidget, std::string_view aiTypeWidget);

  virtual bool IsCard(int aiValue) const { return playercrb::Card(aiValue) >= 0; }
  virtual std::vector<int> GetDealtCards(int aiOpenCard) const = 0;  // before the result
  virtual std::vector<int> GetHand() const = 0;                      // at the result, as far as it is known
  virtual bool IsDealtTo() const = 0;                                // gets cards in this hand
  virtual bool IsHandShown() const = 0;                              // at the result
  virtual int GetHiddenCards() const { return cardrow::Cards; }      // how many the result turns over
  virtual void Flip(const FlipCards& aiFlip);
  virtual void OnFlipped(const FlipCards& aiFlip) = 0;

  // Open: as the result shows them. Discarded: taken away, and laid no more, though the model has them still.
  enum class Row { Empty, Dealt, Open, Discarded };
  // Shows backs for what is no card, and for a list of other than five.
  virtual void LayCards(const std::vector<int>& aiCards, Row aiRow);
  void ClearRow();
  void ForgetRow() { miRow = Row::Empty; }  // its cards stay in sight, and hold up no deal or turn any more

 private:
  void CreateAllCards();
  template <class Cards>
  const Cards* ForThisSeat(const char* aiHandler, const EventData& aiData) const;  // null: another seat's

  cardrow miCards;  // the five places, and the flights to and from them
  Row miRow = Row::Empty;
  stage::Layout miOperatePag;  // in which the places lie
  std::vector<stage::Layout> miCardNodeList;
};

}  // namespace tableclient::crb
