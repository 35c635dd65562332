/*
 * Carries a screen through its life on behalf of uimgrbase, which opens, closes, caches and
 * finally exits it. OnClose stamps the time and slides the root out of the tree, GetExistTime
 * turns that stamp into an age for the cache, and OnExit detaches what is left and drops the
 * listeners. SlideIn, OnClose and TakeOver share miIsSlidIn, so that OnSlidIn runs at most once
 * for an opening.
 */
#include "comm/screen/uibase.h"

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"
#include "hub.h"
#include "log.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient {

uibase::uibase(gamedeskbase& aiDesk) : miGameDesk(aiDesk), miEventMgr(aiDesk.GetEventMgr()) {}
uibase::~uibase() { miEventMgr.RemoveListenFromObj(this); }

// Both times are cut to whole seconds before subtracting. Closed at 10.9 s and asked at 12.0 s,
// this gives 12 - 10 = 2 after only 1.1 s, and CleanCache drops the screen.
std::int64_t uibase::GetExistTime() const {
  return miPagQuitTime ? Hub::GetSteadyMilliTime() / 1000 - *miPagQuitTime : 0;
}

void uibase::OnClose() {
  miPagQuitTime = Hub::GetSteadyMilliTime() / 1000;
  miIsSlidIn = false;
  // The root stays in the tree until the slide has ended; a screen without a way loses it within
  // this call.
  Slide(GetRootNode(), GetSlide(), Direction::Out, SLIDE_SECONDS, [this] {
    if (miPagObj.root) miPagObj.root->removeFromParent();
    logging::Line(" file=[{}] fun=[OnClose]; remove   ok", miPagName);
  });
}
void uibase::OnExit() {
  // The destructor would be too late: a retired screen lives on until the frame ends and could
  // still be called.
  miEventMgr.RemoveListenFromObj(this);
  if (miPagObj.root) miPagObj.root->removeFromParent();
}

std::shared_ptr<stage::Button> uibase::GetCreateBackButton(bool aiIsMask) {
  My_Scrp_log(" file=[uibase] fun=[GetCreateBackButton];");
  const std::string& tImage = G_Hub->GamegLobal->miThemeTables.Text(
      aiIsMask ? "COMMON_BACKIMAGE_BUTTON_MASK_IMAGE" : "COMMON_BACKIMAGE_BUTTON_NORMAL_IMAGE");
  miBackButton = stage::Button::create(tImage, tImage);
  miBackButton->setSize({1688, 2208});
  miBackButton->setScale(1000);  // given: far larger than any screen
  miBackButton->setZOrder(-1);
  miBackButton->setTouchable(true);
  miBackButton->onClick([this](stage::Widget&) { OnBackButton(); });
  return miBackButton;
}

void uibase::RemoveBackButton() {
  if (!miBackButton) return;
  My_Scrp_log(" file=[uibase] fun=[DelBackButton];");
  miBackButton->removeFromParent();
  miBackButton.reset();
}

void uibase::OnBackButton() { My_Scrp_log(" file=[uibase] fun=[OnBackButton]; ]"); }

void uibase::HearNothing() {
  if (miPagObj.root) miPagObj.root->hearNothing();
}

void uibase::HearOnceRead() {
  if (miPagObj.root) miPagObj.root->hearAfter(GetReadingTime());
}

void uibase::CloseSelf() {
  HearNothing();
  miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, miPagName, OwnClosing{miOpening}});
}

bool uibase::FitView() {
  if (!miPagObj.root) return true;
  // A root stands in the middle of the view, unless it slides. Its container centres x (uimgrbase::Build).
  miPagObj.root->setY(stage::Stage::current().visibleSize().height / 2);
  if (GetSlide()) SlideIn(0);  // to its new place, at once
  return true;
}

void uibase::TakeOver(uibase& aiFormer) {
  miIsSlidIn = aiFormer.miIsSlidIn;  // if so, the slide that OnOpen begins doesn't call OnSlidIn again
  OnOpen({});
  KeepScrolled(aiFormer);
}

// Walks the new tree and looks up each scroll view's name in the former one. A list without a
// namesake there stays where it is.
void uibase::KeepScrolled(const stage::Node& aiFormer, const stage::Node& aiNode) {
  for (const auto& tChild : aiNode.children()) {
    auto* tView = dynamic_cast<stage::ScrollView*>(tChild.get());
    const auto* tFormer = tView ? aiFormer.find<stage::ScrollView>(tView->name()) : nullptr;
    if (tFormer) tView->scrollTo(tFormer->scrolled().x, tFormer->scrolled().y);
    KeepScrolled(aiFormer, *tChild);
  }
}

void uibase::SlideIn(float aiSeconds) {
  Slide(GetRootNode(), GetSlide(), Direction::In, aiSeconds, [this] {
    // The exchange sets the flag and tells its old value, so a second slide in the same opening
    // stays silent.
    if (!std::exchange(miIsSlidIn, true)) OnSlidIn();
  });
}

}  // namespace tableclient
