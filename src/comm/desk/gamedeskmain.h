// The frame of a desk: the node that holds all that its table shows, and the switchboard that turns the
// desk's events into screens. Whoever wants a screen names it in an event; only the frame shows it.
#pragma once

#include "comm/event/eventdata.h"
#include "comm/event/eventmgr.h"
#include "comm/screen/lodingpag.h"
#include "stage/layout.h"

namespace tableclient {

class tabledesk;

class gamedeskmain {
 public:
  explicit gamedeskmain(tabledesk& aiDesk);  // its root joins the view of all desks, in hallscene/
  void FitView();

  // Dormant: an error dialog opens like any other screen. This one only tells the log.
  static void PopupErrorPag(const Event& aiEvent);

 private:
  void SwitchMainPag(Event& aiEvent) { OpenAlone(miCurPopupPag, aiEvent, "mainnode"); }
  void OnStartBullteScreenPag(Event& aiEvent);
  void CloseSwitchMainPag(const EventData& aiData);  // dormant
  void PopupPag(Event& aiEvent);
  void ClosePag(Event& aiEvent);
  void CloseExitAllPag(const EventData& aiData);  // the desk goes, and takes all its screens with it
  void OnLoadingPagVisible(const ShowOrHide& aiShow);
  void OnLoadingProtoPagVisible(const ShowOrHide& aiShow);
  void OnSetZorder(const DeskZOrder& aiOrder) { miMainFrameObj.root->setZOrder(aiOrder.miZOrder); }
  void OnSetduozuo(const DeskScale& aiScale);  // dormant

  bool OpenPag(const Event& aiEvent, const char* aiContainer);  // false: it is not open after that
  void OpenAlone(std::string& aiCurrent, const Event& aiEvent, const char* aiContainer);  // closes aiCurrent
  void Arrange();

  tabledesk& miGameDesk;
  stage::Layout miMainFrameObj;
  std::string miCurPopupPag;      // the table itself, in spite of its name
  std::string miBulletScreenPag;  // the comment lanes
  lodingpag miLoadingPag;         // the wait for the whole room
  lodingpag miLoadingProtoPag;    // for one answer; it gives way to the other
};

}  // namespace tableclient
