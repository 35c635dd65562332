// What every screen does alike.
#include "comm/screen/uibase.h"

#include <algorithm>
#include <utility>

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "stage/action.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient {

namespace {
// One slide a node: a new one takes the old one's place, so a panel that opens on its way out stays.
constexpr int Local_SlideTag = 700001;

// From the design's edge, where MoveActionByPositionType begins, to the screen's.
float GetSideMargin() {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  if (tGlobal.GetViewRotate() != VIEW_ROTATE_PORTRAIT) return 0;
  return std::max(0.0f, stage::Stage::current().visibleSize().width - tGlobal.GetPhoneDesignSize().width) / 2;
}
}  // namespace

uibase::uibase(gamedeskbase& aiDesk) : miGameDesk(aiDesk), miEventMgr(aiDesk.GetEventMgr()) {}
uibase::~uibase() { miEventMgr.RemoveListenFromObj(this); }

std::int64_t uibase::GetExistTime() const {
  return miPagQuitTime ? Hub::GetSteadyMilliTime() / 1000 - *miPagQuitTime : 0;
}

void uibase::OnOpen(const EventData&) { miPagQuitTime.reset(); }
void uibase::OnClose() {
  miPagQuitTime = Hub::GetSteadyMilliTime() / 1000;
  miIsSlidIn = false;
  Slide(true, SLIDE_SECONDS, [this] {
    if (miPagObj.root) miPagObj.root->removeFromParent();
    logging::Line(" file=[{}] fun=[OnClose]; remove   ok", miPagName);
  });
}
void uibase::OnExit() {
  miEventMgr.RemoveListenFromObj(this);
  if (miPagObj.root) miPagObj.root->removeFromParent();
}

std::shared_ptr<stage::Button> uibase::GetCreateBackButton(bool aiIsMask) {
  My_Scrp_log(" file=[uibase] fun=[GetCreateBackButton];");
  const std::string& tImage = G_Hub->GamegLobal->miThemeTables.Text(
      aiIsMask ? "COMMON_BACKIMAGE_BUTTON_MASK_IMAGE" : "COMMON_BACKIMAGE_BUTTON_NORMAL_IMAGE");
  miBackButton = stage::Button::create(tImage, tImage);
  miBackButton->setSize({1688, 2208});
  miBackButton->setScale(1000);  // covers any screen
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
  // A root stands in the middle of the view (uimgrbase::Build), unless it slides.
  miPagObj.root->setY(stage::Stage::current().visibleSize().height / 2);
  if (GetSlide()) SlideIn(0);  // to its new place, at once
  return true;
}

void uibase::TakeOver(uibase& aiFormer) {
  miIsSlidIn = aiFormer.miIsSlidIn;
  OnOpen({});
  KeepScrolled(aiFormer);
}

void uibase::KeepScrolled(const stage::Node& aiFormer, const stage::Node& aiNode) {
  for (const auto& tChild : aiNode.children()) {
    auto* tView = dynamic_cast<stage::ScrollView*>(tChild.get());
    const auto* tFormer = tView ? aiFormer.find<stage::ScrollView>(tView->name()) : nullptr;
    if (tFormer) tView->scrollTo(tFormer->scrolled().x, tFormer->scrolled().y);
    KeepScrolled(aiFormer, *tChild);
  }
}

void uibase::SlideIn(float aiSeconds) {
  Slide(false, aiSeconds, [this] {
    if (!std::exchange(miIsSlidIn, true)) OnSlidIn();
  });
}

void uibase::Slide(bool aiIsOut, float aiSeconds, std::function<void()> aiThen) {
  const std::optional<SlideWay> tWay = GetSlide();
  if (!tWay) return aiThen();
  // Ways lead to the design's side edges, this goes on to the screen's. It holds for the four ways in use.
  const float tToEdge = tWay->miWay == RIGHT_TOP_TO_LEFT      ? GetSideMargin()
                        : tWay->miWay == BOTTOM_MIDDLE_TO_TOP ? 0
                                                              : -GetSideMargin();
  const stage::Vec2 tShift{tToEdge + tWay->miShift, 0};
  MoveActionByPositionType(GetRootNode(), tWay->miWay, tWay->miDistance, aiSeconds, aiIsOut,
                           std::move(aiThen), {tShift, tShift});
}

void uibase::MoveActionByPositionType(stage::Node* aiTarget, int aiType, float aiDistance, float aiSeconds,
                                      bool aiReverse, std::function<void()> aiCallback,
                                      PositionChange aiChange) {
  if (!aiTarget) return;
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  float tWidth = tVisible.width;
  if (G_Hub->GamegLobal->GetViewRotate() == VIEW_ROTATE_PORTRAIT) {
    tWidth = std::min(tWidth, G_Hub->GamegLobal->GetPhoneDesignSize().width);
  }
  const float tRight = tWidth / 2;
  const float tLeft = -tRight;
  const float tTop = tVisible.height;
  const float tMiddle = tVisible.height / 2;
  const float d = aiDistance;
  stage::Vec2 tBegin;
  stage::Vec2 tEnd;
  // Given, from the middle of the screen's lower edge. Most ways come from beyond an edge and end on it.
  // Three begin on it and end inside: two from the right to the left, and from the bottom to the top.
  switch (aiType) {
    case LEFT_TOP_TO_RIGHT: tBegin = {tLeft - d, tTop}, tEnd = {tLeft, tTop}; break;
    case LEFT_TOP_TO_BOTTOM: tBegin = {tLeft, tTop + d}, tEnd = {tLeft, tTop}; break;
    case LEFT_BOTTOM_TO_RIGHT: tBegin = {tLeft - d, 0}, tEnd = {tLeft, 0}; break;
    case LEFT_BOTTOM_TO_TOP: tBegin = {tLeft, -d}, tEnd = {tLeft, 0}; break;
    case RIGHT_TOP_TO_LEFT: tBegin = {tRight, tTop}, tEnd = {tRight - d, tTop}; break;
    case RIGHT_TOP_TO_BOTTOM: tBegin = {tRight, tTop + d}, tEnd = {tRight, tTop}; break;
    case RIGHT_BOTTOM_TO_LEFT: tBegin = {tRight, 0}, tEnd = {tRight - d, 0}; break;
    case RIGHT_BOTTOM_TO_TOP: tBegin = {tRight, -d}, tEnd = {tRight, 0}; break;
    case LEFT_MIDDLE_TO_RIGHT: tBegin = {tLeft - d, tMiddle}, tEnd = {tLeft, tMiddle}; break;
    case RIGHT_MIDDLE_TO_LEFT: tBegin = {tRight + d, tMiddle}, tEnd = {tRight, tMiddle}; break;
    case TOP_MIDDLE_TO_BOTTOM: tBegin = {0, tTop + d}, tEnd = {0, tTop}; break;
    case BOTTOM_MIDDLE_TO_TOP: tBegin = {0, 0}, tEnd = {0, d}; break;
    default: My_Scrp_log(" file=[uibase] fun=[RunactionByPositionType]; error type"); return;
  }
  logging::Line(" file=[uibase] fun=[RunactionByPositionType]; begin=[{},{}] end=[{},{}]", tBegin.x, tBegin.y,
                tEnd.x, tEnd.y);
  MoveActionByPosition(aiTarget, tBegin + aiChange.miBegin, tEnd + aiChange.miEnd, aiSeconds, aiReverse,
                       std::move(aiCallback));
}

void uibase::MoveActionByPosition(stage::Node* aiTarget, stage::Vec2 aiBegin, stage::Vec2 aiEnd,
                                  float aiSeconds, bool aiReverse, std::function<void()> aiCallback) {
  if (!aiTarget) return;
  if (aiReverse) std::swap(aiBegin, aiEnd);
  aiTarget->stopAction(Local_SlideTag);
  aiTarget->setPosition(aiSeconds > 0 ? aiBegin : aiEnd);
  stage::ActionPtr tSlide = stage::moveTo(aiSeconds, aiEnd);
  if (aiCallback) {  // after a pause, in which the last place is drawn
    tSlide = stage::sequence(std::move(tSlide), stage::delay(0.02f), stage::call(std::move(aiCallback)));
  }
  aiTarget->run(std::move(tSlide), Local_SlideTag);
}

}  // namespace tableclient
