// A screen: the controller of one view of a table. Its desk's screen manager (uimgrbase.h) creates it, opens
// it, closes it into a cache, and opens it again or destroys it; the desk's frame puts its root on the table.
#pragma once

#include <cstdint>

#include "comm/event/eventmgr.h"
#include "comm/screen/slides.h"
#include "stage/layout.h"

namespace tableclient {

class gamedeskbase;

class uibase : protected slides {
 public:
  explicit uibase(gamedeskbase& aiDesk);
  virtual ~uibase();
  virtual void Init() {}  // builds the layout and listens

  stage::Node* GetRootNode() const { return miPagObj.root.get(); }
  void ChangePos(stage::Vec2 aiPos) { GetRootNode()->setPosition(aiPos); }
  const std::string& GetPagName() const { return miPagName; }
  int GetZOrder() const { return miZOrder; }
  // Whole seconds since it was closed. Always 0 keeps it cached until the view changes or the table closes.
  virtual std::int64_t GetExistTime() const;
  virtual bool IsCacheUi() const { return true; }
  // A screen that stands for a state of the table is open only as long as that lasts. Asked every frame.
  virtual bool IsDue() const { return true; }
  // What an open screen keeps the player from. The menu bar lies over a screen that blocks the table. With
  // TableAndMenuBar only the bar's button for the in-table menu works.
  enum class Blocking { Nothing, Table, TableAndMenuBar };
  virtual Blocking GetBlocking() const { return Blocking::Nothing; }
  // The seconds that a player needs to read it: an earlier tap was meant for what lay there before, and isn't
  // heard. Only one on which nothing is at stake, and which players know by heart, may be quicker.
  virtual float GetReadingTime() const { return 0.4f; }
  int GetOpening() const { return miOpening; }  // its number: CloseSelf closes no later opening

  // Whoever overrides OnOpen, OnClose or OnExit runs the base's too.
  virtual void OnOpen(const EventData&) { miPagQuitTime.reset(); }
  virtual void OnClose();
  virtual void OnExit();
  virtual void OnUpdate(float /*aiSeconds*/) {}
  virtual void AdaptResolution() {}  // after Init, if GetIsIphoneXPlatform(); some screens call it too
  // The view has changed under the open screen. It finds its places anew, with all that it has begun. False
  // where it can't: then a new one is built, and takes over from it.
  virtual bool FitView();
  virtual void TakeOver(uibase& aiFormer);  // opens in that one's place

 protected:
  // A full-screen button behind the screen's content; a tap on it calls OnBackButton.
  std::shared_ptr<stage::Button> GetCreateBackButton(bool aiIsMask = false);
  void RemoveBackButton();  // dormant
  virtual void OnBackButton();
  void CloseSelf();  // by a queued event, which does nothing if the screen has been opened anew by then

  // A screen with a way (slides.h) slides out by itself when it closes, and in when its OnOpen calls SlideIn.
  // That also stops a slide out that still runs, which would take the reopened panel away.
  virtual std::optional<SlideWay> GetSlide() const { return std::nullopt; }
  void SlideIn(float aiSeconds = SLIDE_SECONDS);
  virtual void OnSlidIn() {}  // without a way, SlideIn calls it at once
  bool IsSlidIn() const { return miIsSlidIn; }
  // Scrolls the lists to where the former screen's were.
  void KeepScrolled(const uibase& aiFormer) const { KeepScrolled(*aiFormer.GetRootNode(), *GetRootNode()); }

  gamedeskbase& miGameDesk;
  EventMgr& miEventMgr;
  std::string miPagName;  // the name it is registered under; a part of another screen names itself
  stage::Layout miPagObj;
  int miZOrder = 50;  // among the desk's pop-up screens; blocking.h has the menu bar's

 private:
  friend class uimgrbase;
  // Once a screen is to close, it hears no finger until it opens again: so one opening sends only once.
  void HearNothing();
  void HearOnceRead();
  static void KeepScrolled(const stage::Node& aiFormer, const stage::Node& aiNode);

  bool miIsSlidIn = false;
  int miOpening = 0;                          // none for a part of another screen
  std::optional<std::int64_t> miPagQuitTime;  // whole seconds of the steady clock; none while open
  std::shared_ptr<stage::Button> miBackButton;
};

}  // namespace tableclient
