// A screen is a dialog unless it is named here as a part of the table, so that no new one is overlooked.
#include "desktop/dialogs.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "desktop/club/club.h"
#include "hub.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "stage/touches.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

// These stay, or go by the clock or by what the room does. Whatever they cover, they leave the menu free.
constexpr std::string_view PARTS_OF_THE_TABLE[] = {
    "mainscenepag", "mainmenupag", "controlbuyinmsgpag", "bulletscreenpag", "paomadengpag",
    "weaktipspag",  "waitpag",     "graytipspag",        "waitingotherpag", "pokermarkerpag"};
// GetDialogs knows a page of the host by this order alone.
constexpr int HOST_PAGE_ORDER = std::numeric_limits<int>::max();
// Counted by dialog name over the life of one DialogCloser: the 200th tap still goes through, the
// 201st throws.
constexpr int MOST_TAPS = 200;
// The wait after each closing tap, after each tap on the way to a dialog, and after the last of
// these. The longest way has two taps, so it takes 240 + 60 = 300 ms.
constexpr int SLIDE_TIME = 400, MENU_TIME = 240, OPENING_TIME = 60;  // milliseconds

// Parents come before their children. An invisible node hides all beneath it, while a disabled or
// untouchable one is only left out itself and its children are still visited.
void Collect(stage::Node& aiNode, Widgets& aiWidgets) {
  if (!aiNode.visible()) return;
  auto* tWidget = dynamic_cast<stage::Widget*>(&aiNode);
  if (tWidget && tWidget->touchable() && tWidget->enabled())
    aiWidgets.emplace_back(aiNode.shared_from_this(), tWidget);
  // The node itself may have been taken above; only what lies within scenery is passed over.
  if (aiNode.scenery()) return;
  for (const stage::NodePtr& tChild : aiNode.children()) Collect(*tChild, aiWidgets);
}

// A dialog's backdrop has no name.
bool LooksLikeTheWayOut(const stage::Widget& aiWidget) {
  const auto tSays = [&](const char* aiWord) { return aiWidget.name().find(aiWord) != std::string::npos; };
  return aiWidget.name().empty() || tSays("close") || tSays("cancel");
}

// Pairs compare by z-order first and by place among the siblings second, so {5, 0} is above {3,
// 7}. The screen's root needs a parent.
std::pair<int, std::ptrdiff_t> GetHeight(const uibase& aiScreen) {
  const stage::Node& tRoot = *aiScreen.GetRootNode();
  const auto& tAll = tRoot.parent()->children();
  return {tRoot.zOrder(), std::ranges::find(tAll, &tRoot, &stage::NodePtr::get) - tAll.begin()};
}

}  // namespace

// The result refers to the table, which has to outlive it.
Wait WaitAt(PracticeTable& aiTable) {
  return [&aiTable](int aiMilliseconds) { aiTable.Wait(aiMilliseconds); };
}

tabledesk* GetPracticeDesk() { return dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(Club::ROOM_ID)); }

// Needs an open practice desk, since the pointer isn't checked here.
OpenScreen GetScreen(std::string_view aiName) {
  return {*GetPracticeDesk(), GetPracticeDesk()->PagName(aiName)};
}

std::vector<Dialog> GetDialogs() {
  std::vector<const uibase*> tScreens;
  if (const tabledesk* tDesk = GetPracticeDesk()) {
    for (const auto& [tName, tMake] : tDesk->GetUiMgr()->GetRegistered()) {
      const uibase* tScreen = tDesk->GetUiMgr()->GetUiObj(tName);
      // A registered screen may not have been made yet, or may be out of the running scene;
      // neither is a dialog to the player.
      if (!tScreen || !tScreen->GetRootNode() || !tScreen->GetRootNode()->running()) continue;
      const auto tIsIt = [tScreen](std::string_view aiPart) {
        // Screen names carry the game's prefix, as in "crboperationpag", so only their ends are
        // compared.
        return tScreen->GetPagName().ends_with(aiPart);
      };
      if (std::ranges::none_of(PARTS_OF_THE_TABLE, tIsIt)) tScreens.push_back(tScreen);
    }
  }
  std::ranges::sort(tScreens, {}, [](const uibase* aiScreen) { return GetHeight(*aiScreen); });
  std::vector<Dialog> tDialogs;
  for (const uibase* tScreen : tScreens)
    tDialogs.push_back({tScreen->GetPagName(), tScreen->GetRootNode()->shared_from_this()});
  // Only the scene's last child is looked at, so at most one page of the host is listed, and as
  // the uppermost. The scene must not be empty.
  const stage::NodePtr& tUppermost = stage::Stage::current().scene()->children().back();
  if (tUppermost->zOrder() == HOST_PAGE_ORDER) tDialogs.push_back({tUppermost->name(), tUppermost});
  return tDialogs;
}

std::optional<Dialog> GetTopDialog() {
  const std::vector<Dialog> tDialogs = GetDialogs();
  return tDialogs.empty() ? std::nullopt : std::optional(tDialogs.back());
}

Widgets GetWidgets(stage::Node& aiRoot) {
  Widgets tWidgets;
  if (aiRoot.shown()) Collect(aiRoot, tWidgets);
  return tWidgets;
}

std::string GetLabel(const stage::Node& aiWidget) {
  return (aiWidget.parent() ? aiWidget.parent()->name() : "") + "/" + aiWidget.name();
}

stage::Vec2 GetPlace(const stage::Node& aiWidget, stage::Vec2 aiShares) {
  const auto [tCorner, tSize] = aiWidget.screenBounds();
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  // Cuts the widget to the screen before taking the share. One that starts at -100 and is 300 long
  // shows 0 to 200, so a share of 0.5 gives 100.
  const auto tAlong = [](float aiFrom, float aiLength, float aiScreen, float aiShare) {
    return std::lerp(std::max(aiFrom, 0.0f), std::min(aiFrom + aiLength, aiScreen), aiShare);
  };
  return {tAlong(tCorner.x, tSize.width, tVisible.width, aiShares.x),
          tAlong(tCorner.y, tSize.height, tVisible.height, aiShares.y)};
}

// Tries the middle first, then places 3 % from the edges, nine in all, because a widget that is
// covered in the middle may still be free at a side.
std::optional<stage::Vec2> FindUncoveredPlace(const stage::Widget& aiWidget) {
  for (const float tAcross : {0.5f, 0.03f, 0.97f}) {
    for (const float tUp : {0.5f, 0.03f, 0.97f}) {
      const stage::Vec2 tPlace = GetPlace(aiWidget, {tAcross, tUp});
      if (stage::Touches::instance().reaches(aiWidget, tPlace)) return tPlace;
    }
  }
  return {};
}

// Several widgets can share a name, such as the blankbutton of each menu row. Covered ones are
// passed over until a finger reaches one.
std::optional<stage::Vec2> FindPlace(std::string_view aiWidget) {
  for (const auto& tWidget : GetWidgets(*stage::Stage::current().scene())) {
    const auto tPlace = tWidget->name() == aiWidget ? FindUncoveredPlace(*tWidget) : std::nullopt;
    if (tPlace) return tPlace;
  }
  return {};
}

bool CanReachMenu() { return FindPlace("operationbutton").has_value(); }

void DialogCloser::Tap(const Dialog& aiDialog) {
  const std::string& tDialog = aiDialog.miName;
  if (++miTaps[tDialog] > MOST_TAPS) throw std::runtime_error("no tap closes " + tDialog);
  // Returns a reference, so that the count can be raised through it; a widget not seen before
  // starts at 0. Widgets with the same label in a dialog share one count.
  const auto tTaps = [&](const auto& aiWidget) -> int& { return miTaps[tDialog + GetLabel(*aiWidget)]; };
  Widgets tWidgets = GetWidgets(*aiDialog.miRoot);
  // The fewest taps go first, and among equals what looks like the way out, as false sorts before
  // true. A close button tapped once, (1, false), thus comes after an untapped other widget, (0,
  // true), and no useless button is tapped forever.
  std::ranges::stable_sort(tWidgets, {}, [&](const auto& aiWidget) {
    return std::pair(tTaps(aiWidget), !LooksLikeTheWayOut(*aiWidget));
  });
  for (const auto& tWidget : tWidgets) {
    const auto tPlace = FindUncoveredPlace(*tWidget);
    if (!tPlace) continue;
    ++tTaps(tWidget);
    // A drag that ends where it began is a tap, and one is enough for a call. If nothing can be
    // reached the call does nothing, but it has been counted above, so CloseAll still comes to an
    // end.
    return stage::Touches::instance().drag(*tPlace, *tPlace);
  }
}

void DialogCloser::CloseAll(const Wait& aiWait) {
  // The top dialog is looked up anew after every tap, since a tap may have closed it, opened
  // another or changed nothing.
  while (const auto tDialog = GetTopDialog()) {
    Tap(*tDialog);
    aiWait(SLIDE_TIME);
  }
}

void WayToDialog::Go(const Wait& aiWait) const {
  for (const std::string& tTap : miTaps) {
    if (!stage::Stage::current().tap(tTap)) throw std::runtime_error("the table takes no tap on " + tTap);
    // Compares addresses, not names, so a name that occurs twice on a way is not mistaken for its
    // last tap.
    aiWait(&tTap == &miTaps.back() ? OPENING_TIME : MENU_TIME);
  }
  const auto tDialog = GetTopDialog();
  if (!tDialog || !tDialog->miName.ends_with(miScreen)) throw std::runtime_error(miScreen + " did not open");
}

const std::vector<WayToDialog>& GetWaysToDialogs(const std::string& aiGame) {
  static const WayToDialog MENU{"operationpag", {"operationbutton"}};
  static const WayToDialog REVIEW{"reviewmainpag", {"reviewbutton"}};
  static const WayToDialog STANDINGS{"realtimesituationmainpag", {"notebutton"}};
  static const WayToDialog CARD{"pag", {"headbutton"}};  // the user's own, or another's
  static const WayToDialog SETTINGS{"settingpag", {"operationbutton", "settingrow/blankbutton"}};
  static const WayToDialog TOP_UP{"buypag", {"operationbutton", "supplementrow/blankbutton"}};
  static const std::map<std::string, std::vector<WayToDialog>> WAYS = {
      {"stud", {MENU, REVIEW, STANDINGS, CARD, SETTINGS, TOP_UP}},
      {"pineapple", {MENU, REVIEW, STANDINGS, CARD, SETTINGS}},
      {"cowboy", {MENU, REVIEW, STANDINGS, TOP_UP, {"trendstatisticspag", {"btn_trendmap"}}}},
  };
  // Throws std::out_of_range for a game without an entry.
  return WAYS.at(aiGame);
}

// Reset at both ends, so that a test neither starts with a path that an earlier one has left nor
// passes on its own.
OwnPreferences::OwnPreferences() { stage::setWritablePath({}); }
OwnPreferences::~OwnPreferences() { stage::setWritablePath({}); }

}  // namespace tableclient
