// Goes down the scene with the area that the screen and the clipping panels leave.
#include "gallery/walk/textfaults.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <regex>

#include <fmt/format.h>

#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient::gallery {
namespace {

constexpr float LEAST_FONT_SIZE = 18;  // in design units: six points on a phone
constexpr float SLACK = 2;

struct Area {
  float miLeft, miBottom, miRight, miTop;
  bool operator==(const Area&) const = default;

  bool Holds(const Area& aiOther) const {
    return aiOther.miLeft >= miLeft - SLACK && aiOther.miRight <= miRight + SLACK &&
           aiOther.miBottom >= miBottom - SLACK && aiOther.miTop <= miTop + SLACK;
  }
  Area Within(const Area& aiOther) const {
    return {std::max(miLeft, aiOther.miLeft), std::max(miBottom, aiOther.miBottom),
            std::min(miRight, aiOther.miRight), std::min(miTop, aiOther.miTop)};
  }
  bool IsEmpty() const { return miLeft >= miRight || miBottom >= miTop; }
};

Area OnScreen(const stage::Node& aiNode, stage::Rect aiRect) {
  Area tArea{INFINITY, INFINITY, -INFINITY, -INFINITY};
  for (const float tX : {0.0f, aiRect.size.width}) {
    for (const float tY : {0.0f, aiRect.size.height}) {
      const stage::Vec2 tAt = aiNode.toScreen({aiRect.origin.x + tX, aiRect.origin.y + tY});
      tArea = {std::min(tArea.miLeft, tAt.x), std::min(tArea.miBottom, tAt.y), std::max(tArea.miRight, tAt.x),
               std::max(tArea.miTop, tAt.y)};
    }
  }
  return tArea;
}

// Without the air that a line has above and below its letters.
Area Letters(const stage::Text& aiText) {
  stage::Rect tWords = aiText.wordBounds();
  const float tAir =
      (tWords.size.height / static_cast<float>(aiText.lines()) - 0.8f * aiText.shownFontSize()) / 2;
  tWords.origin.y += tAir;
  tWords.size.height -= 2 * tAir;
  return OnScreen(aiText, tWords);
}

struct Shown {
  std::shared_ptr<const stage::Text> miText;
  std::string miName;
  Area miLetters;
  Area miRoom;  // where it has to stay
};

class Collector {
 public:
  explicit Collector(const Area& aiScreen) : miScreen(aiScreen) {}

  // What lies wholly outside the window of a panel smaller than the screen is put away on purpose.
  void Collect(const stage::Node& aiNode, Area aiRoom, Area aiWindow, const std::string& aiParent) {
    if (!aiNode.visible() || aiNode.opacity() == 0) return;
    const std::string tName = aiNode.name().empty() ? aiParent : aiNode.name();
    if (dynamic_cast<const stage::TextField*>(&aiNode)) return;  // it moves its text along by itself
    if (const auto* tText = dynamic_cast<const stage::Text*>(&aiNode); tText && !tText->text().empty()) {
      const Area tLetters = Letters(*tText);
      const bool tIsPutAway = !tLetters.IsEmpty() && tLetters.Within(aiWindow).IsEmpty();
      miTexts.push_back({std::static_pointer_cast<const stage::Text>(tText->shared_from_this()), tName,
                         tLetters, tIsPutAway ? tLetters : aiRoom});
    }
    if (const auto* tPanel = dynamic_cast<const stage::Panel*>(&aiNode); tPanel && tPanel->clipping()) {
      const Area tClip = OnScreen(aiNode, {{}, aiNode.size()});
      aiRoom = aiRoom.Within(tClip);
      if (!tClip.Holds(miScreen)) aiWindow = aiWindow.Within(tClip);
    }
    if (const auto* tView = dynamic_cast<const stage::ScrollView*>(&aiNode)) LetScroll(*tView, aiRoom);
    for (const stage::NodePtr& tChild : aiNode.children()) Collect(*tChild, aiRoom, aiWindow, tName);
  }

  std::vector<Shown> miTexts;

 private:
  static void LetScroll(const stage::ScrollView& aiView, Area& aiRoom) {
    using enum stage::Direction;
    if (aiView.direction() == Vertical || aiView.direction() == Both)
      aiRoom.miBottom = -INFINITY, aiRoom.miTop = INFINITY;
    if (aiView.direction() == Horizontal || aiView.direction() == Both)
      aiRoom.miLeft = -INFINITY, aiRoom.miRight = INFINITY;
  }

  Area miScreen;
};

// An ellipsis stands for the rest of a free text, and for nothing else: the "+200" after a name must not be
// lost.
bool LosesOnlyFreeText(const stage::Text& aiText, const std::vector<std::string>& aiFreeTexts) {
  std::string_view tWhole = aiText.text();
  for (const std::string_view tDots : {"...", "…"}) {
    if (tWhole.ends_with(tDots)) tWhole.remove_suffix(tDots.size());  // a screen may have cut the name before
  }
  const std::size_t tShown = aiText.shownText().size();
  for (std::size_t tFrom = 0; tFrom < tShown && tFrom < tWhole.size(); ++tFrom) {
    const std::string_view tRest = tWhole.substr(tFrom);  // all that is lost, and some of what is shown
    if (std::ranges::any_of(aiFreeTexts,
                            [&](const std::string& aiFree) { return aiFree.starts_with(tRest); }))
      return true;
  }
  return false;
}

bool HasFreeText(const stage::Text& aiText, const std::vector<std::string>& aiFreeTexts) {
  return std::ranges::any_of(aiFreeTexts, [&](const std::string& aiFree) {
    return !aiFree.empty() && aiText.text().find(aiFree) != std::string::npos;
  });
}

// A sign such as "/" or "+" is the same in every language, and may stay as the layout gives it. Chinese and
// Japanese letters begin with a byte from E3 on.
bool HasWords(const std::string& aiText) {
  return std::ranges::any_of(aiText,
                             [](unsigned char aiByte) { return std::isalnum(aiByte) || aiByte >= 0xE3; });
}

bool HasPlaceholder(const std::string& aiText) {
  static const std::regex tPlaceholder(R"(%[0-9.]*[sdf])");
  return aiText.find('%') != std::string::npos && std::regex_search(aiText, tPlaceholder);
}

float SizeOnScreen(const stage::Text& aiText) {
  const stage::Affine& tMap = aiText.worldTransform();
  return aiText.shownFontSize() * std::min(std::hypot(tMap.a, tMap.b), std::hypot(tMap.c, tMap.d));
}

}  // namespace

std::vector<std::string> FindTextFaults(const std::vector<std::string>& aiFreeTexts,
                                        const std::function<void()>& aiNextFrame) {
  const stage::Stage& tStage = stage::Stage::current();
  const Area tScreen{0, 0, tStage.visibleSize().width, tStage.visibleSize().height};
  Collector tCollector(tScreen);
  tCollector.Collect(*tStage.scene(), tScreen, {-INFINITY, -INFINITY, INFINITY, INFINITY}, "");
  aiNextFrame();

  std::vector<std::string> tFaults;
  for (const auto& [tText, tName, tLetters, tRoom] : tCollector.miTexts) {
    const auto tFault = [&, &tName = tName, &tText = tText](std::string_view aiWhat) {
      tFaults.push_back(fmt::format("{} {}: \"{}\"", tName, aiWhat, tText->text()));
    };
    if (tText->sample() && HasWords(tText->text())) tFault("shows its layout's sample");
    if (HasPlaceholder(tText->text())) tFault("shows a placeholder");
    if (tText->cut() && !(tText->fit() && LosesOnlyFreeText(*tText, aiFreeTexts))) tFault("leaves its box");
    if (tText->splitsWord() && !HasFreeText(*tText, aiFreeTexts)) tFault("is wrapped within a word");
    if (!tText->running() || Letters(*tText) != tLetters) continue;
    if (!tRoom.Holds(tLetters)) tFault(tScreen.Holds(tLetters) ? "leaves its panel" : "leaves the screen");
    // At 0 it is turned edge-on or scaled away, which hides it.
    const float tSize = SizeOnScreen(*tText);
    if (tSize > 1 && tSize < LEAST_FONT_SIZE - 0.01f)
      tFault(fmt::format("is too small to read ({:.0f})", tSize));
  }
  return tFaults;
}

}  // namespace tableclient::gallery
