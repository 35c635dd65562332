// Every screen in views of all shapes: felt where it is drawn, and laid out anew when the view changes.
#include <limits>
#include <set>

#include <SDL.h>
#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include "desktop/checkout.h"
#include "gallery/walk/walk.h"
#include "gallery/walk/workers.h"
#include "line/scenetext.h"
#include "stage/controls.h"
#include "stage/files.h"
#include "stage/touches.h"

namespace tableclient::gallery {
namespace {

using Platform = CClientPlatform::Platform;
using stage::Size;
using stage::Vec2;

struct Job {
  std::string miName;
  std::function<SceneText()> miFindFaults;
};

void FindFaults(const std::vector<Job>& aiJobs) {
  const auto tResults = RunOnAllCores(aiJobs.size(), [&](std::size_t aiJob) -> nlohmann::json {
    try {
      return aiJobs[aiJob].miFindFaults();
    } catch (const std::exception& tError) {
      return SceneText{tError.what()};
    }
  });
  for (std::size_t tAt = 0; tAt < aiJobs.size(); ++tAt) {
    if (tResults[tAt] != nlohmann::json::array())
      ADD_FAILURE() << aiJobs[tAt].miName << ": " << tResults[tAt].dump(1);
  }
}

// Goes to the exhibit's screens on that device.
void Go(const Exhibit& aiExhibit, const DeviceKind& aiDevice, bool aiHasWindow, Visit::OnShow aiOnShow) {
  stage::setWritablePath({});
  if (aiDevice.miFrame.width > aiDevice.miFrame.height) stage::setPreference("cowboyrotation", "landscape");
  const Entry& tEntry = aiExhibit.miEntry;
  TableOptions tTable = HardTable(aiExhibit.miGame);
  if (tEntry.miTable) tEntry.miTable(tTable);
  bool tIsShown = false;
  const auto tOnShow = [&](Visit& aiVisit, const std::string& aiState) {
    tIsShown = true;
    aiOnShow(aiVisit, aiState);
  };
  Visit tVisit(aiDevice, tTable, G_LANGUAGE_ENGLISH, {}, tOnShow, aiHasWindow);
  if (tEntry.miWay) tEntry.miWay(tVisit);
  if (!tIsShown) tVisit.Show();
}

// --- When the view changes

struct Change {
  std::string miName;
  DeviceKind miFrom;
  Size miTo;
  std::string miGame = {};  // none: all
};
const std::vector<Change> Local_Changes{
    {"to a long phone", {Platform::Android, {1080, 1920}}, {1080, 2160}},
    {"beside a notch", {Platform::Iphone, {1125, 2436}}, {1125, 2300}},
    {"unfolded", {Platform::Android, {1080, 2400}}, {1600, 1600}},
    {"turned", {Platform::Android, {1080, 1920}}, {1920, 1080}, "cowboy"},
    {"turned back", {Platform::Android, {1920, 1080}}, {1080, 1920}, "cowboy"},
};

// The deal and the celebration of a result end with their view. A dialog that was open since the last hand
// names the next one once it is laid out anew. And the rules are a page of the host.
const LeftOut Local_LeftOut{.miNames = {"winnode", "leaguehandidtext", "webview"}};
// In landscape a player has had other chips to bet with, and who has bet most sits first.
const LeftOut Local_LeftOutAtCowboys{
    .miNames = {"winnode",        "cowboy",         "cowboy_anim_win", "cowgirl",          "cowgirl_anim_win",
                "anim_doubleace", "anim_bigwin248", "bankruptblast",   "bankruptstamp",    "publiccard_node",
                "allbetnum",      "mybetnum",       "stacktext",       "numtext",          "betnumstr",
                "betwinstr",      "totalbetstr",    "totalwinstr",     "leaguehandidtext", "webview",
                "headiconimage"}};

// One is held open by a finger, which a change takes off. No table opens the others.
const std::set<std::string> Local_Others{"*microimagepag", "cowboyrushbankerpag", "crbpromptpag",
                                         "pofcpromptpag"};

struct Seen {
  std::vector<SceneText> miMoments;
  std::vector<int> miRequests;  // that went out meanwhile
};

// What the screens show and ask for once they have that view.
std::vector<Seen> See(const Exhibit& aiExhibit, const DeviceKind& aiOpened, Size aiView) {
  std::vector<Seen> tAll;
  Go(aiExhibit, aiOpened, /*aiHasWindow=*/false, [&](Visit& aiVisit, const std::string&) {
    Seen& tSeen = tAll.emplace_back();
    aiVisit.miTable.miHost.miOnRequest = [&](const PracticeHost::Request& aiRequest) {
      tSeen.miRequests.push_back(aiRequest.miCommand);
    };
    aiVisit.miTable.miStage.cancelTouches();  // a change takes off the fingers
    aiVisit.miTable.miStage.setFrameSize(aiView);
    for (int tMoment = 0; tMoment < 4; ++tMoment) {
      aiVisit.Wait(200);
      const LeftOut& tLeftOut = aiExhibit.miGame == "cowboy" ? Local_LeftOutAtCowboys : Local_LeftOut;
      tSeen.miMoments.push_back(DescribeScene(*aiVisit.miTable.miStage.scene(), tLeftOut));
    }
    aiVisit.miTable.miHost.miOnRequest = {};
    aiVisit.miTable.miStage.setFrameSize(aiOpened.miFrame);
    aiVisit.Wait(200);
  });
  return tAll;
}

SceneText FindDifferences(const Exhibit& aiExhibit, const Change& aiChange) {
  const auto tExpected = See(aiExhibit, {aiChange.miFrom.miPlatform, aiChange.miTo}, aiChange.miTo);
  const auto tFound = See(aiExhibit, aiChange.miFrom, aiChange.miTo);
  if (tExpected.size() != tFound.size()) return {"shows another number of screens"};
  SceneText tAll;
  for (std::size_t tAt = 0; tAt < tFound.size(); ++tAt) {
    const SceneText tDifferences = Compare(tExpected[tAt].miMoments, tFound[tAt].miMoments);
    tAll.insert(tAll.end(), tDifferences.begin(), tDifferences.end());
    if (tExpected[tAt].miRequests != tFound[tAt].miRequests) {
      tAll.push_back(fmt::format("asks for [{}], not [{}]", fmt::join(tFound[tAt].miRequests, " "),
                                 fmt::join(tExpected[tAt].miRequests, " ")));
    }
  }
  return tAll;
}

TEST(View, AChangedOneShowsWhatAnOpenedOneShows) {
  stage::setSearchPaths({InCheckout("/res")});
  LearnPictures();
  std::vector<Job> tJobs;
  for (const Exhibit& tExhibit : Screens::All()) {
    const auto& [tGame, tEntry] = tExhibit;
    if (tEntry.miIsOfGallery || Local_Others.contains(tEntry.miScreen) || !tEntry.miDevices.empty()) continue;
    for (const Change& tChange : Local_Changes) {
      if (tChange.miGame.empty() || tChange.miGame == tGame)
        tJobs.push_back({fmt::format("{} {}, {}", tGame, tEntry.miScreen, tChange.miName),
                         [&] { return FindDifferences(tExhibit, tChange); }});
    }
  }
  FindFaults(tJobs);
}

// --- Where a finger comes down

void CollectButtons(const stage::Node& aiBelow, std::vector<const stage::Button*>& aiButtons) {
  for (const stage::NodePtr& tChild : aiBelow.children()) {
    const auto* tButton = dynamic_cast<const stage::Button*>(tChild.get());
    if (tButton && tButton->shown() && tButton->touchable() && tButton->enabled())
      aiButtons.push_back(tButton);
    CollectButtons(*tChild, aiButtons);
  }
}

// A click where the window's picture has that place.
void Click(const stage::Stage& aiStage, Vec2 aiPlace) {
  int tWidth, tHeight;
  SDL_GetWindowSize(aiStage.window(), &tWidth, &tHeight);
  const Size tView = aiStage.visibleSize();
  for (const Uint32 tType : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
    SDL_Event tEvent{.type = tType};
    tEvent.button.button = SDL_BUTTON_LEFT;
    tEvent.button.x = static_cast<int>(aiPlace.x / tView.width * static_cast<float>(tWidth));
    tEvent.button.y = static_cast<int>((1 - aiPlace.y / tView.height) * static_cast<float>(tHeight));
    SDL_PushEvent(&tEvent);
  }
}

bool IsInList(const stage::Node& aiNode) {
  return aiNode.parent() &&
         (dynamic_cast<const stage::ListView*>(aiNode.parent()) || IsInList(*aiNode.parent()));
}

// Clicks on every button in its middle and near its edges, on a pane that keeps the clicks from them.
SceneText FindMisses(stage::Stage& aiStage, std::multiset<std::string>& aiReached) {
  std::vector<const stage::Button*> tButtons;
  CollectButtons(*aiStage.scene(), tButtons);
  std::vector<std::pair<std::string, Vec2>> tPlaces;
  for (const stage::Button* tButton : tButtons) {
    for (const Vec2 tShare : {Vec2{0.5f, 0.5f}, {0.05f, 0.5f}, {0.95f, 0.5f}, {0.5f, 0.05f}, {0.5f, 0.95f}}) {
      const Vec2 tPlace =
          tButton->toScreen({tShare.x * tButton->size().width, tShare.y * tButton->size().height});
      if (!stage::Touches::instance().reaches(*tButton, tPlace)) continue;
      // All heads have one path, so each counts. But of a list a low window shows fewer rows.
      if (const std::string tPath = GetPath(*tButton);
          tShare == Vec2{0.5f, 0.5f} && !(aiReached.contains(tPath) && IsInList(*tButton)))
        aiReached.insert(tPath);
      tPlaces.emplace_back(tButton->name(), tPlace);
    }
  }

  aiStage.cancelTouches();  // or the pane would be too new for who has just tapped there
  std::vector<Vec2> tFelt;
  const auto tPane = stage::Panel::create({100'000, 100'000});
  tPane->setTouchable(true);
  tPane->onTouch([&](stage::Widget&, stage::Touch aiPhase, Vec2 aiScreen) {
    if (aiPhase == stage::Touch::Began) tFelt.push_back(aiScreen);
  });
  aiStage.scene()->addChild(tPane, std::numeric_limits<int>::max());
  for (const auto& [tName, tPlace] : tPlaces) Click(aiStage, tPlace);
  aiStage.pollWindow();
  tPane->removeFromParent();

  if (tFelt.size() != tPlaces.size()) return {fmt::format("{} of {} felt", tFelt.size(), tPlaces.size())};
  SceneText tMisses;
  const float tPixel = aiStage.visibleSize().width / aiStage.frameSize().width;
  for (std::size_t tAt = 0; tAt < tPlaces.size(); ++tAt) {
    const auto& [tName, tPlace] = tPlaces[tAt];
    const Vec2 tOff = tFelt[tAt] - tPlace;
    if (std::max(std::abs(tOff.x), std::abs(tOff.y)) > 1.1f * tPixel)
      tMisses.push_back(fmt::format("{} is missed by {:.0f} {:.0f}", tName, tOff.x, tOff.y));
  }
  return tMisses;
}

SceneText FindMissesInWindows(const Exhibit& aiExhibit) {
  constexpr Size tShapes[] = {{540, 960}, {432, 960}, {412, 960}, {720, 960},
                              {720, 720}, {960, 540}, {540, 960}};
  const DeviceKind tPhone{Platform::Android, {1080, 1920}};
  SceneText tFaults;
  Go(aiExhibit, tPhone, /*aiHasWindow=*/true, [&](Visit& aiVisit, const std::string& aiState) {
    stage::Stage& tStage = aiVisit.miTable.miStage;
    aiVisit.miTable.miHost.miDealersClock = aiVisit.miTable.miClock;
    std::multiset<std::string> tFirst;
    for (const Size tShape : tShapes) {
      const auto tFault = [&](const std::string& aiWhat) {
        tFaults.push_back(fmt::format("{} {} x {}: {}", aiState, tShape.width, tShape.height, aiWhat));
      };
      SDL_SetWindowSize(tStage.window(), static_cast<int>(tShape.width), static_cast<int>(tShape.height));
      tStage.pollWindow();
      aiVisit.Wait(100);
      std::multiset<std::string> tReached;
      for (const std::string& tMiss : FindMisses(tStage, tReached)) tFault(tMiss);
      if (tFirst.empty()) tFirst = tReached;
      if (aiExhibit.miGame == "cowboy" && tShape.width > tShape.height) continue;  // it has other buttons
      SceneText tMissing;
      std::ranges::set_difference(tFirst, tReached, std::back_inserter(tMissing));
      for (const std::string& tName : tMissing) tFault(tName + " is out of reach");
    }
    aiVisit.miTable.miHost.miDealersClock.reset();
  });
  return tFaults;
}

TEST(View, AFingerReachesEveryButtonInEveryWindow) {
  SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
  std::vector<Job> tJobs;
  for (const Exhibit& tExhibit : Screens::All()) {
    const auto& [tGame, tEntry] = tExhibit;
    if (tEntry.miDevices.empty() && tEntry.miScreen != "*microimagepag")
      tJobs.push_back({tGame + " " + tEntry.miScreen, [&] { return FindMissesInWindows(tExhibit); }});
  }
  FindFaults(tJobs);
}

}  // namespace
}  // namespace tableclient::gallery
