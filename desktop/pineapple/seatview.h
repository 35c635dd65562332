// A seat of the pineapple table as a player sees it: read from the pictures and texts on the stage, and never
// from what the client knows.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "stage/widget.h"

namespace tableclient {

class SeatView {
 public:
  static constexpr int BACK = -2;  // a card that lies face down

  // The seat that shows this name; one without anything while none does.
  explicit SeatView(std::string_view aiName);

  stage::Node* Find(std::string_view aiWidget) const;  // null unless it is on show
  std::string GetText(std::string_view aiWidget) const;

  // From the left, and line by line. An area is "top", "mid", "end", "fold", or "choose" for the dealt cards.
  std::vector<int> GetCards(const std::string& aiArea) const;
  std::vector<int> GetMovableCards() const;  // wherever they are, in no order

  // On the screen.
  std::optional<stage::Vec2> GetPlace(int aiMovableCard) const;
  std::optional<stage::Vec2> GetMiddle(std::string_view aiWidget) const;
  bool Drag(int aiCard, const std::string& aiArea) const;  // false when one of them is not there

 private:
  struct Card {
    int miValue;
    stage::Vec2 miPlace;
    bool miIsMovable;
  };
  static std::vector<Card> GetCardsBelow(stage::Node* aiNode);

  stage::Node* miRoot = nullptr;
};

}  // namespace tableclient
