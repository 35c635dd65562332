// A node is asked to draw itself, on a canvas that only takes notes.
#include "line/scenetext.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include <fmt/format.h>

#include "desktop/checkout.h"
#include "desktop/dialogs.h"
#include "desktop/hands.h"
#include "stage/atlas.h"
#include "stage/canvas.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient {

namespace {

std::map<const stage::Texture*, std::pair<std::string, stage::Frame>>& Pictures() {
  static std::map<const stage::Texture*, std::pair<std::string, stage::Frame>> tPictures;
  return tPictures;
}

std::string NameOf(const stage::Texture& aiTexture) {
  const auto tAt = Pictures().find(&aiTexture);
  if (tAt != Pictures().end()) return tAt->second.first;
  return fmt::format("picture of {:.0f} x {:.0f}", aiTexture.size().width, aiTexture.size().height);
}

class Notes : public stage::Canvas {
 public:
  float scale() const override { return 1; }
  void enter(const stage::Affine&, float) override {}
  void frame(const stage::Frame& aiFrame, stage::Rect, stage::Color aiColor) override {
    if (!aiFrame.texture) return;
    Add(*aiFrame.texture, aiFrame.part, aiColor);
  }
  void part(const stage::Texture& aiTexture, stage::Rect aiPart, stage::Rect, stage::Color aiColor) override {
    Add(aiTexture, aiPart, aiColor);
  }
  void fill(stage::Rect, stage::Color, std::uint8_t) override {}
  void shapes(const stage::Texture*, std::span<const Corner>, std::size_t, bool) override {}
  void pushClip(stage::Rect) override {}
  void popClip() override {}

  std::string miText;

 private:
  void Add(const stage::Texture& aiTexture, stage::Rect aiPart, stage::Color aiColor) {
    if (!miText.empty()) return;  // nine patches are one picture
    miText = NameOf(aiTexture);
    if (aiPart.size != aiTexture.size())
      miText += fmt::format(" ({:.0f} {:.0f})", aiPart.origin.x, aiPart.origin.y);
    if (aiColor != stage::Color{})
      miText += fmt::format(" #{:02x}{:02x}{:02x}", aiColor.r, aiColor.g, aiColor.b);
  }
};

// Any node's own picture. It is protected, and within reach through a class that derives from it.
struct Drawer : stage::Node {
  static void Draw(const stage::Node& aiNode, stage::Canvas& aiCanvas) { (aiNode.*&Drawer::draw)(aiCanvas); }
};

std::string WhatIsShown(const stage::Node& aiNode) {
  if (const auto* tText = dynamic_cast<const stage::Text*>(&aiNode)) {
    return tText->text().empty() ? "" : fmt::format("\"{}\"", tText->text());
  }
  if (const auto* tField = dynamic_cast<const stage::TextField*>(&aiNode))
    return fmt::format("field \"{}\"", tField->text());
  Notes tNotes;
  Drawer::Draw(aiNode, tNotes);
  if (const auto* tSlider = dynamic_cast<const stage::Slider*>(&aiNode))
    tNotes.miText += fmt::format(" at {:.0f} %", tSlider->percent());
  if (const auto* tBar = dynamic_cast<const stage::LoadingBar*>(&aiNode))
    tNotes.miText += fmt::format(" at {:.0f} %", tBar->percent());
  return tNotes.miText;
}

std::string TouchOf(const stage::Node& aiNode) {
  const auto* tWidget = dynamic_cast<const stage::Widget*>(&aiNode);
  if (!tWidget || !tWidget->touchable()) return "";
  return tWidget->enabled() ? ", takes touches" : ", disabled";
}

// These run without end, from the moment at which the table opened.
bool IsEndlessLight(const stage::Node& aiNode) {
  static const std::set<std::string> LIGHTS = {"jackpotchipeffectnode", "topjackpotactnode"};
  return LIGHTS.contains(aiNode.name());
}

// Chosen on this device, or known only to a table that has been open for some hands.
bool IsOwnPast(const stage::Node& aiNode) {
  static const std::set<std::string> PAST = {"btnrebet", "btn_repeatbet", "betgearnum_text",
                                             "continouswinnode", "topwinjackpotnode"};
  return PAST.contains(aiNode.name());
}

// Of the seats of a table, or null. They hang there in the order of the room's list.
const stage::Node* GetSeatsOf(const stage::Node& aiNode) {
  const stage::Node* tParent = aiNode.parent();
  const bool tIsSeat = tParent && tParent->name().starts_with("posnode") && !aiNode.children().empty() &&
                       aiNode.children().front()->name() == "rootnode";
  return tIsSeat ? tParent : nullptr;
}

// While the own user has a seat, it is at the bottom. The seats don't turn back when the user leaves it, so
// each may stand in another's place then: which place is taken, and what a seat shows, is told apart.
bool CanSeatsBeTurned() { return GetPracticeDesk() && !GetPracticeDesk()->GetGameRoom()->GetStateStandby(); }

// Which of the dealt cards lies where is for the player to choose, until they are placed.
bool IsCardToPlace(const stage::Node& aiNode, const std::string& aiPath) {
  return aiNode.name() == "cardimage" && aiPath.ends_with("/operatenode/choosecardnode/cardimage");
}

struct Surroundings {
  std::string miPath;
  std::optional<stage::Vec2> miTurnedSeat;  // the place of the one that the node belongs to
};

void Describe(const stage::Node& aiNode, Surroundings aiIn, const LeftOut& aiLeftOut, SceneText& aiLines) {
  if (!aiNode.visible() || aiNode.opacity() == 0) return;
  if (IsLeftToChance(aiNode) || IsEndlessLight(aiNode) || IsOwnPast(aiNode)) return;
  if (std::ranges::count(aiLeftOut.miNodes, &aiNode) > 0 || aiLeftOut.miNames.contains(aiNode.name())) return;
  if (!aiNode.name().empty() && aiNode.name() != "Node") aiIn.miPath += "/" + aiNode.name();
  if (const stage::Node* tSeats = GetSeatsOf(aiNode); tSeats && CanSeatsBeTurned()) {
    aiIn.miTurnedSeat = aiNode.toScreen({});
    aiLines.push_back(
        fmt::format("{}: a seat at {:.0f} {:.0f}", aiIn.miPath, aiIn.miTurnedSeat->x, aiIn.miTurnedSeat->y));
    const auto& tAll = tSeats->children();
    aiIn.miPath += fmt::format("/{}", std::ranges::find(tAll, &aiNode, &stage::NodePtr::get) - tAll.begin());
  }
  // Beside a head all is there once for each side.
  if (aiIn.miTurnedSeat && aiIn.miPath.ends_with("_r")) aiIn.miPath.resize(aiIn.miPath.size() - 2);
  const std::string& tPath = aiIn.miPath;
  if (IsPileOfChips(aiNode)) {
    if (!aiNode.children().empty())
      aiLines.push_back(fmt::format("{}: {} chips", tPath, aiNode.children().size()));
    return;
  }
  const auto [tCorner, tSize] = aiNode.screenBounds();
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const bool tIsOnScreen = tCorner.x < tVisible.width && tCorner.x + tSize.width > 0 &&
                           tCorner.y < tVisible.height && tCorner.y + tSize.height > 0;
  std::string tShown = WhatIsShown(aiNode);
  std::ranges::replace(tShown, '\n', ' ');
  const std::string tTouch = TouchOf(aiNode);
  if (tIsOnScreen && !(tShown.empty() && tTouch.empty())) {
    stage::Vec2 tMiddle = tCorner + stage::Vec2{tSize.width / 2, tSize.height / 2};
    if (aiIn.miTurnedSeat) {
      tMiddle = tMiddle - *aiIn.miTurnedSeat;
      tMiddle.x = std::abs(tMiddle.x);  // on either side
    }
    // Not on the half: there the smallest error would show.
    const auto tRound = [](float aiAt) { return std::floor(aiAt + 0.3f); };
    const std::string tPlace = fmt::format(" at {:.0f} {:.0f}", tRound(tMiddle.x), tRound(tMiddle.y));
    const bool tIsToPlace = IsCardToPlace(aiNode, tPath);
    if (tIsToPlace) aiLines.push_back(tPath + ": a card" + tPlace);
    aiLines.push_back(fmt::format("{}: {}{}{}", tPath, tShown, tTouch, tIsToPlace ? "" : tPlace));
  }
  if (aiNode.scenery()) return;
  for (const auto& tChild : aiNode.children()) Describe(*tChild, aiIn, aiLeftOut, aiLines);
}

std::string_view PathOf(const std::string& aiLine) {
  return std::string_view(aiLine).substr(0, aiLine.find(':'));
}

// The lines of the first that the other lacks.
SceneText Without(const SceneText& aiFrom, SceneText aiOther) {
  SceneText tLeft;
  for (const std::string& tLine : aiFrom) {
    if (const auto tAt = std::ranges::find(aiOther, tLine); tAt != aiOther.end()) {
      aiOther.erase(tAt);
    } else {
      tLeft.push_back(tLine);
    }
  }
  return tLeft;
}

void AddMoving(const std::vector<SceneText>& aiTexts, std::set<std::string>& aiPaths) {
  for (const SceneText& tText : aiTexts) {
    for (const SceneText& tMoved : {Without(tText, aiTexts.back()), Without(aiTexts.back(), tText)}) {
      for (const std::string& tLine : tMoved) aiPaths.emplace(PathOf(tLine));
    }
  }
}

}  // namespace

SceneText DescribeScene(const stage::Node& aiScene, const LeftOut& aiLeftOut) {
  SceneText tLines;
  Describe(aiScene, {}, aiLeftOut, tLines);
  return tLines;
}

void LearnPictures() {
  const std::filesystem::path tRoot = InCheckout("/res");
  for (const auto& tFile : std::filesystem::recursive_directory_iterator(tRoot)) {
    if (tFile.path().extension() != ".svg") continue;
    const std::string tName = tFile.path().lexically_relative(tRoot).replace_extension(".png").string();
    const stage::Frame tFrame = stage::loadFrame(tName);
    Pictures().try_emplace(tFrame.texture.get(), tName, tFrame);
  }
}

SceneText Compare(const std::vector<SceneText>& aiExpected, const std::vector<SceneText>& aiFound) {
  std::set<std::string> tMoving;
  AddMoving(aiExpected, tMoving);
  AddMoving(aiFound, tMoving);
  SceneText tDifferences;
  const auto tList = [&](const SceneText& aiLines, char aiSign) {
    for (const std::string& tLine : aiLines) {
      if (!tMoving.contains(std::string(PathOf(tLine))))
        tDifferences.push_back(fmt::format("{} {}", aiSign, tLine));
    }
  };
  tList(Without(aiExpected.back(), aiFound.back()), '-');
  tList(Without(aiFound.back(), aiExpected.back()), '+');
  return tDifferences;
}

}  // namespace tableclient
