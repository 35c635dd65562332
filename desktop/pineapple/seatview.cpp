// A card is known by its picture.
#include "desktop/pineapple/seatview.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include <fmt/format.h>

#include "stage/stage.h"
#include "stage/touches.h"

namespace tableclient {
namespace {
// While a player's emoji (a face) shows, the head is hidden. Its name and totals are read all the same.
bool IsBehindAFace(const stage::Node& aiNode) {
  // The face is looked for among the head's siblings, so a hidden head counts as shown only while
  // such a sibling is visible. Other nodes fail the name test first, and their parent is never
  // asked for.
  return aiNode.name() == "headnode" &&
         std::ranges::any_of(aiNode.parent()->children(), [](const stage::NodePtr& aiBeside) {
           return aiBeside->visible() && aiBeside->name().ends_with("facesprite");
         });
}

// Visits a parent before its children, and a hidden node cuts off everything below it. A null node
// is simply nothing to visit, so the result of a failed search can be passed in.
void ForEachShown(stage::Node* aiNode, const std::function<void(stage::Node&)>& aiWork) {
  if (!aiNode || (!aiNode->visible() && !IsBehindAFace(*aiNode))) return;
  aiWork(*aiNode);
  for (const stage::NodePtr& tChild : aiNode->children()) ForEachShown(tChild.get(), aiWork);
}

// Compares textures, not names: 0 to 53 for a face, BACK for a back. An empty slot and an unknown
// picture both give nothing, so callers leave them out.
std::optional<int> ValueOf(const stage::Image& aiImage) {
  const auto Shows = [&](const auto& aiName) {
    const auto tFile = fmt::format("game/game_layer/ingame_poker/fourcolor/poker_{}.png", aiName);
    return aiImage.frame().texture == stage::loadFrame(tFile).texture;
  };
  const auto tEmptySlot = stage::loadFrame("pineapplepoker/common/poker_opacity_image.png");
  if (aiImage.frame().texture == tEmptySlot.texture) return {};
  for (int tCard = 0; tCard < 54; ++tCard) {
    if (Shows(tCard)) return tCard;
  }
  return Shows("back_1") ? std::optional(SeatView::BACK) : std::nullopt;
}

stage::Vec2 MiddleOf(const stage::Node& aiNode) {
  return aiNode.toScreen({aiNode.size().width / 2, aiNode.size().height / 2});
}
}  // namespace

// The head's parent becomes the root of all later searches. If several shown heads bear the name,
// the last one visited wins.
SeatView::SeatView(std::string_view aiName) {
  ForEachShown(stage::Stage::current().scene(), [&](stage::Node& aiNode) {
    if (aiNode.name() != "headnode") return;
    const auto* tName = aiNode.find<stage::Text>("nametext");
    if (tName && tName->text() == aiName) miRoot = aiNode.parent();
  });
}

stage::Node* SeatView::Find(std::string_view aiWidget) const {
  stage::Node* tFound = nullptr;
  ForEachShown(miRoot, [&](stage::Node& aiNode) {
    // The walk can't be stopped early, so this test keeps the first match.
    if (!tFound && aiNode.name() == aiWidget) tFound = &aiNode;
  });
  return tFound;
}

// Empty also if the widget is hidden, missing or not a text.
std::string SeatView::GetText(std::string_view aiWidget) const {
  const auto* tText = dynamic_cast<stage::Text*>(Find(aiWidget));
  return tText ? tText->text() : "";
}

std::vector<SeatView::Card> SeatView::GetCardsBelow(stage::Node* aiNode) {
  std::vector<Card> tCards;
  ForEachShown(aiNode, [&](stage::Node& aiShown) {
    if (aiShown.name().find("cardimage") == std::string::npos) return;
    // The cast is to a reference: a node named like a card that is no image throws std::bad_cast.
    const auto& tImage = dynamic_cast<stage::Image&>(aiShown);
    if (const auto tValue = ValueOf(tImage))
      tCards.push_back({*tValue, MiddleOf(tImage), tImage.touchable()});
  });
  return tCards;
}

std::vector<int> SeatView::GetCards(const std::string& aiArea) const {
  std::vector<Card> tCards;
  if (const stage::Node* tArea = Find(aiArea + "rectimage")) {  // only the own board has these
    tCards = GetCardsBelow(miRoot);  // a dragged card isn't a child of the area that it lies in
    std::erase_if(tCards,
                  [&](const Card& aiCard) { return !tArea->screenBounds().contains(aiCard.miPlace); });
  } else {
    // If the node isn't shown, this is an empty list.
    tCards = GetCardsBelow(Find(aiArea == "fold" ? "foldcardnode" : aiArea + "node"));
  }
  // A selected card is raised, but by less than lines are apart.
  std::ranges::sort(tCards, [](const Card& aiOne, const Card& aiOther) {
    // The greater y comes first, then the smaller x. Cards at y 300 and 200 are on two lines, so
    // the one at 300 leads; at 300 and 320 they share a line, and x decides.
    const stage::Vec2 tWay = aiOther.miPlace - aiOne.miPlace;
    return std::abs(tWay.y) > 75 ? tWay.y < 0 : tWay.x > 0;
  });
  std::vector<int> tValues;
  for (const Card& tCard : tCards) tValues.push_back(tCard.miValue);
  return tValues;
}

std::vector<int> SeatView::GetMovableCards() const {
  std::vector<int> tValues;
  for (const Card& tCard : GetCardsBelow(miRoot)) {
    if (tCard.miIsMovable) tValues.push_back(tCard.miValue);
  }
  return tValues;
}

// Nothing if the card isn't shown or can't be touched at the moment.
std::optional<stage::Vec2> SeatView::GetPlace(int aiMovableCard) const {
  for (const Card& tCard : GetCardsBelow(miRoot)) {
    if (tCard.miIsMovable && tCard.miValue == aiMovableCard) return tCard.miPlace;
  }
  return {};
}

std::optional<stage::Vec2> SeatView::GetMiddle(std::string_view aiWidget) const {
  const stage::Node* tWidget = Find(aiWidget);
  return tWidget ? std::optional(MiddleOf(*tWidget)) : std::nullopt;
}

bool SeatView::Drag(int aiCard, const std::string& aiArea) const {
  const auto tFrom = GetPlace(aiCard);
  const auto tTo = GetMiddle(aiArea + "rectimage");
  // Beside the middle, where the card may lie already: a finger that doesn't move taps.
  if (tFrom && tTo) stage::Touches::instance().drag(*tFrom, *tTo + stage::Vec2{40, 0});
  // True means that both ends were found and the drag was made, not that the card has landed in
  // the area.
  return tFrom && tTo;
}

}  // namespace tableclient
