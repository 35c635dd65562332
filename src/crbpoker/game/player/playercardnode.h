// The dealer's seat (playerdealerpag) or another player's (playerotherpag), with its row of five cards. Three
// events move the cards: a deal flies them in, a flip turns them up at the result, and when the hand ends a
// "fold" takes them away, whether the player has folded or not. A redraw lays out what the client has missed.
#pragma once

#include "comm/theme/tabletexts.h"
#include "crbpoker/game/player/cardrow.h"
#include "crbpoker/game/player/playernode.h"

namespace tableclient::crb {

class playercardnode : public playernode {
 public:
  // All seats hear these three events. Each acts only on those that name its user.
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnGameFlipCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;
  // The dealer's cards lie open: no countdown runs any more.
  void OnGameResultAction(const EventData&) override { Show({"operatingtimeeffectnode"}, false); }
  void OnReconnectUpdate(const EventData&) override;

 protected:
  playercardnode(gamedeskbase& aiDesk, cardrow::Look aiLook) : playernode(aiDesk), miCards(aiDesk, aiLook) {}
  void CreateLayouts(std::string_view aiNode, std::string_view aiOperateNode);  // the seat's, and its cards'
  void BeginAnew() override;   // another user has the seat, or nobody
  void ForgetHand() override;  // removes all five cards at once, also while they fly or turn over
  // Shows what the user has won or lost, and the name of his hand if its five cards are known. The cowboy
  // game's dormant dealer passes its own kind of room.
  void SetTotalScoreUI(const auto& aiRoom, std::string_view aiScoreWidget, std::string_view aiTypeWidget) {
    SetText(miPagObj, aiScoreWidget, ScoreText(aiRoom.GetUserResultScore(miUuid)));
    SetText(miPagObj, aiTypeWidget, ConvertTypeToString(miThemeTables, aiRoom.GetUserResultType(miUuid)));
    Show({aiScoreWidget});
    Show({aiTypeWidget}, GetHand().size() >= cardrow::Cards);
  }

  enum class Row {
    Empty,      // no cards, or the deal still flies
    Dealt,      // backs, but the dealer's last card is open
    Open,       // the result has turned them up
    Discarded,  // the "fold" has taken them away, though the room model still has the result
  };

  // What the dealer's seat and another player's answer differently.
  virtual bool IsDealtTo() const = 0;                   // gets cards in this hand
  virtual bool HasOpenCard() const = 0;                 // the last card lies face up from the deal on
  virtual bool IsHandShown() const = 0;                 // the result turns the cards up
  virtual std::vector<int> GetHand() const = 0;         // at the result, as far as it is known
  virtual void OnFlipped(const FlipCards& aiFlip) = 0;  // the result has turned the hand up

  std::vector<int> GetDealtCards(int aiOpenCard) const {  // the row after a deal; -1 is a back
    return {-1, -1, -1, -1, HasOpenCard() ? aiOpenCard : -1};
  }

  bool AreCardsMoving() const { return miCards.IsMoving(); }
  virtual void UpdateCards();  // at each redraw: lays the cards if their deal or flip was missed

  // Virtual only for the cowboy game's dormant dealer: no seat of this game overrides them.
  virtual void LayCards(const std::vector<int>& aiCards, Row aiRow);  // not five: shows backs alone
  virtual bool IsCard(int aiValue) const { return playercrb::Card(aiValue) >= 0; }
  // Where the cards turn over in a flip, on the screen. Empty: in their places.
  virtual std::vector<stage::Vec2> GetTurningPoints() const { return {}; }

  Row miRow = Row::Empty;  // what lies in the seat's row of cards

 private:
  void Flip(const FlipCards& aiFlip);
  void ShowCard(int aiCard, int aiValue) const;
  template <class Cards>
  const Cards* ForThisSeat(const char* aiHandler, const EventData& aiData) const;  // null: another seat's

  cardrow miCards;  // draws the cards, lying or flying; when a deal or a flip has ended, LayCards is called
  stage::Layout miOperatePag;  // the layout with the cards' places
};

}  // namespace tableclient::crb
