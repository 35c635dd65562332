// The scene root: everything that is drawn hangs below its one node, which survives every change of scene.
#pragma once

#include "comm/event/eventdata.h"
#include "stage/layout.h"

namespace tableclient {

class multideskscenepag;

class GameMain {
 public:
  GameMain();
  ~GameMain();
  stage::NodePtr GetScene();  // for a table that starts: the running scene, or else a fresh one
  void UpdateUIByRotation();  // when the table has turned, or the window has another size
  void SetTransitionLanguage(int aiLanguage);   // the logo shown until the first desk covers it, on Android
  void SetTransitionVisible(bool aiIsVisible);  // dormant
  void CreateScrpErrorNode(std::string_view aiText);  // dormant: over everything, for good

  // Dormant: they call back later, but not if a table has started meanwhile.
  void RunDelayFunc(std::function<void()> aiCallback);  // after a tenth of a second
  void RunDelayFunc2(std::function<void()> aiFirst, std::function<void()> aiSecond);  // a second before each

 private:
  void CreateTrasitionNode();
  void OnOpenDesk(const OpenedDesk& aiOpened);

  stage::NodePtr miSceneRoom;     // the transition layer and the desks' pages; it moves from scene to scene
  stage::NodePtr miScene;         // what the stage runs; made anew once it has stopped
  stage::Layout miTransitionPag;  // on Android only: the logo, seen below a new desk until that draws
  std::unique_ptr<multideskscenepag> miMultiDeskScenePag;  // shows each open desk as a page
};

}  // namespace tableclient
