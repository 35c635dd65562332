/*
 * Builds the node tree that holds the transition logo and the pages of the open desks, and hands
 * it to the stage. The constructor adds the transition layer before it makes the pages, and then
 * listens for opened desks. GetScene either keeps the scene that is running or moves the room node
 * into a new one. The delayed calls run as actions on that same node, so their life is tied to
 * GetScene too.
 */
#include "hallscene/gamemain.h"

#include <algorithm>

#include "comm/desk/gamedeskbase.h"
#include "comm/event/events.h"
#include "globaldefine.h"
#include "hallscene/multideskscenepag.h"
#include "hub.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr int Local_ErrorZOrder = 10000;
// Each of these paths must contain "transition/": SetTransitionLanguage searches for it, and the
// replacement throws if it isn't there.
constexpr const char* LOADING_GAME_LOGO_ICON_CN = "game/game_layer/common/transition/transition_logo.png";
constexpr const char* LOADING_GAME_LOGO_ICON_CNS =
    "game/game_layer/common/transition/transition_logo_fanti.png";
constexpr const char* LOADING_GAME_LOGO_ICON_EN = "game/game_layer/common/transition/transition_logo_e.png";

std::string TransitionLayout(DESIGNSIZE_PHONE_NAME aiDeviceClass) {
  switch (aiDeviceClass) {
    case DESIGNSIZE_PHONE_NAME::IPHONE_4: return "uiscrp.hallscene.transitionnode_i4";
    case DESIGNSIZE_PHONE_NAME::SUMSUNG_S8: return "uiscrp.hallscene.transitionnode_s8";
    case DESIGNSIZE_PHONE_NAME::IPAD: return "uiscrp.hallscene.transitionnode_ipad";
    default: return "uiscrp.hallscene.transitionnode";
  }
}

std::string TransitionLogo(int aiLanguage) {
  switch (aiLanguage) {
    case G_LANGUAGE_CHINESE_CNS: return LOADING_GAME_LOGO_ICON_CNS;
    case G_LANGUAGE_ENGLISH:
    case G_LANGUAGE_JAPANESE:
    case G_LANGUAGE_PORTUGUES: return LOADING_GAME_LOGO_ICON_EN;
    default: return LOADING_GAME_LOGO_ICON_CN;
  }
}
}  // namespace

GameMain::GameMain() : miSceneRoom(stage::Node::create()) {
  // Elsewhere miTransitionPag stays empty, which is why the methods that use it check for its root
  // or its images first.
  if (Host().GetPlatform() == CClientPlatform::Platform::Android) CreateTrasitionNode();
  miMultiDeskScenePag = std::make_unique<multideskscenepag>(*miSceneRoom);
  G_Hub->GetHubEvent().Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG, this, &GameMain::OnOpenDesk);
}

// Takes down only a scene that this object made and the stage still runs. If GetScene was never
// called, the stage is left alone.
GameMain::~GameMain() {
  // A touch or an action would reach screens that have gone.
  if (miScene && miScene->running()) stage::Stage::current().runScene(nullptr);
}

void GameMain::CreateTrasitionNode() {
  miTransitionPag = stage::loadLayout(TransitionLayout(G_Hub->GamegLobal->GetPhonePlatform()));
  if (miTransitionPag.root) miSceneRoom->addChild(miTransitionPag.root);
  // The logo needs a language before the host has named one, so it starts with the default
  // constant.
  SetTransitionLanguage(G_GCurrentLanguage);
}

stage::NodePtr GameMain::GetScene() {
  // Stands before the early return, so that waiting calls are dropped even when the running scene
  // is kept.
  miSceneRoom->stopActions();  // what RunDelayFunc had still to run
  // An open table goes on: taken out of the running scene, all that moves there would stop.
  if (miScene && miScene->running()) return miScene;
  // Frees the room node from the stopped scene, so that it can be added to the new one.
  if (miScene) miScene->removeAllChildren();
  miScene = stage::Node::create();
  miScene->addChild(miSceneRoom);
  return miScene;
}

// A desk was made: it builds its frame, which the page view takes in, and opens its first screens.
void GameMain::OnOpenDesk(const OpenedDesk& aiOpened) {
  aiOpened.miGameDesk->GetEventMgr().Dispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_PAG});
}

void GameMain::SetTransitionLanguage(int aiLanguage) {
  auto* tLogo = miTransitionPag.find<stage::Image>("logoimage");
  if (!tLogo) return;
  std::string tFile = TransitionLogo(aiLanguage);
  if (G_Hub->GamegLobal->GetThemeKey() == "theme_nostalgic_era") {
    constexpr std::string_view tFolder = "transition/";
    // The slash in the pattern makes it match the folder and not the start of the file name:
    // transition/transition_logo.png becomes transition1/transition_logo.png.
    tFile.replace(tFile.find(tFolder), tFolder.size(), "transition1/");
  }
  tLogo->setFile(tFile);
}

void GameMain::SetTransitionVisible(bool aiIsVisible) {
  if (miTransitionPag.root) miTransitionPag.root->setVisible(aiIsVisible);
}

void GameMain::CreateScrpErrorNode(std::string_view aiText) {
  const stage::Layout tOverlay = stage::loadLayout("uiscrp.hallscene.scrperrornode");
  tOverlay.get<stage::Text>("tipsstr").setText(aiText);
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const stage::Size tDesign = G_Hub->GamegLobal->GetPhoneDesignSize();
  // With a visible width of 800 and a design width of 640, x is 320 and not 400; with a visible
  // width of 600 it is 300. The height is treated alike, on its own.
  tOverlay.root->setPosition(  // given: never beyond the middle of the design
      {std::min(tVisible.width, tDesign.width) / 2, std::min(tVisible.height, tDesign.height) / 2});
  // Each call adds one more overlay, and no member keeps it for a later removal.
  miSceneRoom->addChild(tOverlay.root, Local_ErrorZOrder);
}

void GameMain::RunDelayFunc(std::function<void()> aiCallback) {
  // The wait hangs on the room node as an action, which is how stopActions in GetScene can cancel
  // it.
  miSceneRoom->run(stage::sequence(stage::delay(0.1f), stage::call(std::move(aiCallback))));
}

void GameMain::RunDelayFunc2(std::function<void()> aiFirst, std::function<void()> aiSecond) {
  // The steps run one after another, so aiSecond comes about two seconds after the call and only
  // once aiFirst has been called.
  miSceneRoom->run(stage::sequence(stage::delay(1), stage::call(std::move(aiFirst)), stage::delay(1),
                                   stage::call(std::move(aiSecond))));
}

void GameMain::UpdateUIByRotation() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const stage::Vec2 tCentre{tVisible.width / 2, tVisible.height / 2};
  if (auto* tBack = miTransitionPag.find("backimage")) {
    // The background is stretched over the whole visible area, while the logo below keeps its size
    // and is only moved to the centre.
    tBack->setSize(tVisible);
    tBack->setPosition(tCentre);
  }
  if (auto* tLogo = miTransitionPag.find("logoimage")) tLogo->setPosition(tCentre);
  miMultiDeskScenePag->UpdateUIByRotation();
}

}  // namespace tableclient
