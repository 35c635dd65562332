// The transition layer lies at the bottom, the desks above it.
#include "hallscene/game.h"

#include <string>

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "gameglobal.h"
#include "globaldefine.h"
#include "hallscene/multideskscenepag.h"
#include "hub.h"
#include "stage/stage.h"

namespace {
// IPHONE_6S has no case of its own and takes the plain layout through the default.
std::string TransitionLayout(DESIGNSIZE_PHONE_NAME aiDeviceClass) {
  switch (aiDeviceClass) {
    case DESIGNSIZE_PHONE_NAME::IPHONE_4: return "uiscrp.hallscene.transitionnode_i4";
    case DESIGNSIZE_PHONE_NAME::SUMSUNG_S8: return "uiscrp.hallscene.transitionnode_s8";
    case DESIGNSIZE_PHONE_NAME::IPAD: return "uiscrp.hallscene.transitionnode_ipad";
    default: return "uiscrp.hallscene.transitionnode";
  }
}

// Gives the bare file name; SetTransitionLanguage puts the folder before it. Simplified Chinese
// and unknown numbers share the default.
std::string TransitionLogo(int aiLanguage) {
  switch (aiLanguage) {
    case G_LANGUAGE_CHINESE_CNS: return "transition_logo_fanti.png";
    case G_LANGUAGE_ENGLISH:
    case G_LANGUAGE_JAPANESE:
    case G_LANGUAGE_PORTUGUES: return "transition_logo_e.png";
    default: return "transition_logo.png";
  }
}
}  // namespace

GameMain::GameMain() : miSceneRoom(stage::Node::create()) {
  if (CClientPlatform::sharedClientPlatform().GetPlatform() == CClientPlatform::Platform::Android) {
    miTransitionPag = stage::loadLayout(TransitionLayout(G_Hub->GamegLobal->GetPhonePlatform()));
    // The root is null if the layout couldn't be loaded; the room then goes without a transition
    // layer.
    if (miTransitionPag.root) miSceneRoom->addChild(miTransitionPag.root);
    SetTransitionLanguage(G_LANGUAGE_CHINESE_CN);
  }
  miMultiDeskScenePag = std::make_unique<multideskscenepag>(*miSceneRoom);
  G_Hub->GetHubEvent().Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG, this, &GameMain::OnOpenDesk);
}

// Defined here because the header only declares multideskscenepag, and the unique_ptr needs the
// complete type to delete it.
GameMain::~GameMain() = default;

stage::NodePtr GameMain::GetScene() {
  // The room node has to leave the old scene before it can join the new one. miSceneRoom keeps
  // hold of it in between, and with it all that hangs below.
  if (miScene) miScene->removeAllChildren();
  miScene = stage::Node::create();
  miScene->addChild(miSceneRoom);
  return miScene;
}

void GameMain::OnOpenDesk(const EventData& aiData) {
  const auto* tOpened = aiData.as<OpenedDesk>();
  // The event goes to the opened desk's own manager, not to the hub's, so other desks don't get
  // it. Data of another type gives null and is passed over.
  if (tOpened) tOpened->miGameDesk->GetEventMgr().Dispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_PAG});
}

void GameMain::SetTransitionLanguage(int aiLanguage) {
  auto* tLogo = miTransitionPag.find<stage::Image>("logoimage");
  // There is no logo where the transition layer wasn't loaded, so a call on other platforms does
  // nothing.
  if (!tLogo) return;
  const bool tIsNostalgic = G_Hub->GamegLobal->GetThemeKey() == "theme_nostalgic_era";
  // The theme changes the folder alone: English gives transition1/transition_logo_e.png in place
  // of transition/transition_logo_e.png.
  const std::string tFolder = tIsNostalgic ? "transition1/" : "transition/";
  tLogo->setFile("game/game_layer/common/" + tFolder + TransitionLogo(aiLanguage));
}

void GameMain::UpdateUIByRotation() {
  // Read afresh from the stage, so the stage must have its new size before this is called. A size
  // of 640 by 1136 puts the centre at 320, 568.
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  const stage::Vec2 tCentre{tVisible.width / 2, tVisible.height / 2};
  if (auto* tBack = miTransitionPag.find("backimage")) {
    tBack->setSize(tVisible);
    tBack->setPosition(tCentre);
  }
  if (auto* tLogo = miTransitionPag.find("logoimage")) tLogo->setPosition(tCentre);
  miMultiDeskScenePag->UpdateUIByRotation();
}
