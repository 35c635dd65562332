// The scene root: everything that is drawn hangs below its one node, which survives every change of scene.
#pragma once

#include <functional>
#include <memory>

#include "comm/event/eventmgr.h"
#include "stage/layout.h"

class multideskscenepag;

class GameMain {
 public:
  GameMain();
  ~GameMain();
  stage::NodePtr GetScene();  // a fresh scene that holds the room node
  void UpdateUIByRotation();
  void SetTransitionLanguage(int aiLanguage);  // the logo shown until the first desk covers it, on Android

 private:
  void OnOpenDesk(const EventData& aiData);

  stage::NodePtr miSceneRoom;
  stage::NodePtr miScene;
  stage::Layout miTransitionPag;  // on Android only
  std::unique_ptr<multideskscenepag> miMultiDeskScenePag;
};
