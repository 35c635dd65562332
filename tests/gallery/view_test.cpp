// Every screen in views of all shapes: as it opens there, and when the view changes under it.
#include <set>

#include <SDL.h>
#include <gtest/gtest.h>

#include "gallery/walk/walk.h"
#include "gallery/walk/workers.h"
#include "line/scenetext.h"
#include "stage/files.h"
#include "stage/touches.h"

namespace tableclient::gallery {
namespace {

using Platform = CClientPlatform::Platform;

struct Change {
  const char* miName;
  DeviceKind miFrom;
  stage::Size miTo;
  std::string miGame = {};  // none: all
};
const std::vector<Change> Local_Changes{
    {"longer", {Platform::Android, {1080, 1920}}, {1080, 2160}},
    {"bars", {Platform::Iphone, {1125, 2436}}, {1125, 2300}},
    {"unfolded", {Platform::Android, {1080, 2400}}, {1600, 1600}},
    {"turned", {Platform::Android, {1080, 1920}}, {1920, 1080}, "cowboy"},
    {"upright", {Platform::Android, {1920, 1080}}, {1080, 1920}, "cowboy"},
};
const std::vector<stage::Size> Local_Shapes{{540, 960}, {432, 960}, {412, 960}, {720, 960}, {720, 720}, {960, 540}};

// Goes to the exhibit's screens on a device.
void Go(const Exhibit& aiExhibit, const DeviceKind& aiDevice, bool aiHasWindow, const Visit::OnShow& aiOnShow) {
  stage::setWritablePath({});
  if (aiDevice.miFrame.width > aiDevice.miFrame.height) stage::setPreference("cowboyrotation", "landscape");
  TableOptions tTable = HardTable(aiExhibit.miGame);
  if (aiExhibit.miEntry.miTable) aiExhibit.miEntry.miTable(tTable);
  bool tIsShown = false;
  const auto tOnShow = [&](Visit& aiVisit, const std::string& aiState) {
    tIsShown = true;
    aiOnShow(aiVisit, aiState);
  };
  Visit tVisit(aiDevice, tTable, G_LANGUAGE_ENGLISH, {}, tOnShow, aiHasWindow);
  if (aiExhibit.miEntry.miWay) aiExhibit.miEntry.miWay(tVisit);
  if (!tIsShown) tVisit.Show();
}

template <class Case>
void TryAll(const std::vector<std::pair<const Exhibit*, const Case*>>& aiJobs,
            const std::function<SceneText(const Exhibit&, const Case&)>& aiTry) {
  const auto tResults = RunOnAllCores(aiJobs.size(), [&](std::size_t aiJob) -> nlohmann::json {
    try {
      return aiTry(*aiJobs[aiJob].first, *aiJobs[aiJob].second);
    } catch (const std::exception& tError) {
      return SceneText{tError.what()};
    }
  });
  for (std::size_t tAt = 0; tAt < aiJobs.size(); ++tAt) {
    if (tResults[tAt] == nlohmann::json::array()) continue;
    const auto& [tExhibit, tCase] = aiJobs[tAt];
    ADD_FAILURE() << tExhibit->miGame << " " << tExhibit->miEntry.miScreen << ", "
                  << testing::PrintToString(*tCase) << ": " << tResults[tAt].dump(1);
  }
}

void PrintTo(const Change& aiChange, std::ostream* aiTo) { *aiTo << aiChange.miName; }

// In landscape a player has other chips to bet with.
const WhatCounts Local_WhatCounts{.miLeftOutNames = {"allbetnum", "mybetnum", "stacktext", "numtext"}};

// What the exhibit's screens show in that view, each with the moments after it.
std::vector<std::vector<SceneText>> See(const Exhibit& aiExhibit, const DeviceKind& aiOpened, stage::Size aiView) {
  std::vector<std::vector<SceneText>> tSeen;
  Go(aiExhibit, aiOpened, false, [&](Visit& aiVisit, const std::string&) {
    aiVisit.miTable.miStage.setFrameSize(aiView);
    auto& tMoments = tSeen.emplace_back();
    for (int tMoment = 0; tMoment < 4; ++tMoment) {
      aiVisit.Wait(200);
      tMoments.push_back(DescribeScene(*aiVisit.miTable.miStage.scene(), Local_WhatCounts));
    }
  });
  return tSeen;
}

TEST(View, AChangedOneShowsWhatAnOpenedOneShows) {
  std::vector<std::pair<const Exhibit*, const Change*>> tJobs;
  for (const Exhibit& tExhibit : Screens::All()) {
    for (const Change& tChange : Local_Changes) {
      if (!tExhibit.miEntry.miDevices.empty()) continue;
      if (const char* e = getenv("ONLY"); e && (tExhibit.miGame + tExhibit.miEntry.miScreen + tChange.miName).find(e) == std::string::npos) continue;
      if (tChange.miGame.empty() || tChange.miGame == tExhibit.miGame) tJobs.emplace_back(&tExhibit, &tChange);
    }
  }
  TryAll<Change>(tJobs, [](const Exhibit& aiExhibit, const Change& aiChange) {
    const auto tExpected = See(aiExhibit, {aiChange.miFrom.miPlatform, aiChange.miTo}, aiChange.miTo);
    const auto tFound = See(aiExhibit, aiChange.miFrom, aiChange.miTo);
    if (tExpected.size() != tFound.size()) return SceneText{"another number of screens"};
    SceneText tAll;
    for (std::size_t tAt = 0; tAt < tFound.size(); ++tAt) {
      const SceneText tDifferences = Compare(tExpected[tAt], tFound[tAt]);
      tAll.insert(tAll.end(), tDifferences.begin(), tDifferences.end());
    }
    return tAll;
  });
}

void CollectButtons(const stage::Node& aiBelow, std::vector<const stage::Button*>& aiButtons) {
  for (const stage::NodePtr& tChild : aiBelow.children()) {
    if (!tChild->visible()) continue;
    const auto* tButton = dynamic_cast<const stage::Button*>(tChild.get());
    if (tButton && tButton->touchable() && tButton->enabled()) aiButtons.push_back(tButton);
    CollectButtons(*tChild, aiButtons);
  }
}

// A finger comes down in the window, where the picture has that place, and goes to sleep there.
void Press(const stage::Stage& aiStage, stage::Vec2 aiPlace) {
  int tWidth, tHeight;
  SDL_GetWindowSize(aiStage.window(), &tWidth, &tHeight);
  const stage::Size tView = aiStage.visibleSize();
  SDL_Event tDown{.type = SDL_MOUSEBUTTONDOWN};
  tDown.button.button = SDL_BUTTON_LEFT;
  tDown.button.x = static_cast<int>(aiPlace.x / tView.width * static_cast<float>(tWidth));
  tDown.button.y = static_cast<int>((1 - aiPlace.y / tView.height) * static_cast<float>(tHeight));
  SDL_PushEvent(&tDown);
  SDL_Event tAway{.type = SDL_WINDOWEVENT};
  tAway.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  SDL_PushEvent(&tAway);
}

// Presses every button in its middle and near its edges. Gives those that are missed, and notes those that can
// be pressed.
SceneText FindMisses(stage::Stage& aiStage, std::set<std::string>& aiReached) {
  std::vector<stage::Vec2> tPressed;
  const auto tProbe = stage::Panel::create({100'000, 100'000});
  tProbe->setTouchable(true);
  tProbe->setSwallow(false);
  tProbe->onTouch([&](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiScreen) {
    if (aiPhase == stage::Touch::Began) tPressed.push_back(aiScreen);
  });
  aiStage.scene()->addChild(tProbe, 1'000'000);

  std::vector<const stage::Button*> tButtons;
  CollectButtons(*aiStage.scene(), tButtons);
  std::vector<std::pair<const stage::Button*, stage::Vec2>> tPlaces;
  for (const stage::Button* tButton : tButtons) {
    for (const stage::Vec2 tShare : {stage::Vec2{0.5f, 0.5f}, {0.1f, 0.5f}, {0.9f, 0.5f}, {0.5f, 0.1f}, {0.5f, 0.9f}}) {
      const stage::Vec2 tPlace =
          tButton->toScreen({tShare.x * tButton->size().width, tShare.y * tButton->size().height});
      if (!stage::Touches::instance().reaches(*tButton, tPlace)) continue;
      if (tShare == stage::Vec2{0.5f, 0.5f}) aiReached.insert(tButton->name());
      tPlaces.emplace_back(tButton, tPlace);
      Press(aiStage, tPlace);
    }
  }
  aiStage.pollWindow();
  tProbe->removeFromParent();

  if (tPressed.size() != tPlaces.size()) return {fmt::format("{} of {} heard", tPressed.size(), tPlaces.size())};
  SceneText tMisses;
  for (std::size_t tAt = 0; tAt < tPlaces.size(); ++tAt) {
    const auto& [tButton, tPlace] = tPlaces[tAt];
    if (!stage::Touches::instance().reaches(*tButton, tPressed[tAt]))
      tMisses.push_back(fmt::format("{} at {:.0f} {:.0f}, pressed at {:.0f} {:.0f}", tButton->name(), tPlace.x,
                                    tPlace.y, tPressed[tAt].x, tPressed[tAt].y));
  }
  return tMisses;
}

TEST(View, AFingerReachesEveryButtonInEveryWindow) {
  SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
  std::vector<std::pair<const Exhibit*, const stage::Size*>> tJobs;
  for (const Exhibit& tExhibit : Screens::All()) {
    if (tExhibit.miEntry.miDevices.empty()) tJobs.emplace_back(&tExhibit, &Local_Shapes.front());
  }
  TryAll<stage::Size>(tJobs, [](const Exhibit& aiExhibit, stage::Size aiFrame) {
    SceneText tFaults;
    const DeviceKind tPhone{Platform::Android, aiFrame};
    Go(aiExhibit, tPhone, true, [&](Visit& aiVisit, const std::string& aiState) {
      stage::Stage& tStage = aiVisit.miTable.miStage;
      std::set<std::string> tFirst;
      for (const stage::Size tShape : Local_Shapes) {
        SDL_SetWindowSize(tStage.window(), static_cast<int>(tShape.width), static_cast<int>(tShape.height));
        tStage.pollWindow();
        aiVisit.Wait(100);
        std::set<std::string> tReached;
        for (const std::string& tMiss : FindMisses(tStage, tReached))
          tFaults.push_back(fmt::format("{} {:.0f} x {:.0f}: {}", aiState, tShape.width, tShape.height, tMiss));
        if (tFirst.empty()) tFirst = tReached;
        if (tShape.width > tShape.height && aiExhibit.miGame == "cowboy") continue;  // with a layout of its own
        for (const std::string& tName : tFirst) {
          if (!tReached.contains(tName))
            tFaults.push_back(fmt::format("{} {:.0f} x {:.0f}: {} is out of reach", aiState, tShape.width,
                                          tShape.height, tName));
        }
      }
      const stage::Size tShape = Local_Shapes.front();
      SDL_SetWindowSize(tStage.window(), static_cast<int>(tShape.width), static_cast<int>(tShape.height));
      tStage.pollWindow();
    });
    return tFaults;
  });
}

}  // namespace
}  // namespace tableclient::gallery
