// The panel's slides, and the way to the rules document.
#include "comm/prompt/promptbasepag.h"

#include "comm/screen/sidemargin.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "stage/files.h"

namespace tableclient {

namespace {
constexpr float Local_SlideTime = 0.15f;
constexpr float Local_CoversAnyScreen = 1000;
}  // namespace

// The blank button lies around the panel, scaled up so far that a tap beside the panel closes the
// page. Its callback has to join the page's own before Provide takes them, as the layout is loaded
// with that set.
void promptbasepag::Build(std::string_view aiLayout, Callbacks aiCallbacks) {
  aiCallbacks.push_back({"OnBlankButton", [this] { CloseSelf(); }});
  miPagObj = stage::loadLayout(miGame.LayoutModule(aiLayout), Provide(std::move(aiCallbacks)));
  miPagObj.get("blankbutton").setScale(Local_CoversAnyScreen);
  // Pages without this term don't listen, and so stay visible when the event hides the others.
  if (miTerms.miMakesWay)
    miEventMgr.Listen(miGame.GameEvent(GAME_MSG_SHOW_HIDE_PART_PAG), this, &promptbasepag::OnHideVisible);
}

// An update can replace the table that names the document, so the name only ever leads to one of our files.
std::shared_ptr<stage::WebView> promptbasepag::CreateWebView(stage::Size aiSize) const {
  auto tView = stage::WebView::create(aiSize);
  tView->setName("webview");
  tView->setTouchable(true);
  const std::string& tName = miGame.miThemeTables.Text("STR_PROMPT_BASERULE_URL");
  // If no file is found, the caller still gets a view, only an empty one, and the log names the
  // document.
  if (const auto tFile = stage::findFile(tName)) {
    tView->load(std::filesystem::absolute(*tFile).string());
  } else {
    My_Scrp_log(" file=[promptpag] fun=[CreateWebView]; no such document:", tName);
  }
  return tView;
}

void promptbasepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  // OnHideVisible may have left the root hidden, and the panel would then slide in unseen.
  GetRootNode()->setVisible(true);
  Slide(false, {});
}

// The base class detaches only when the slide has ended, or the panel would vanish at once.
// OnSlidOut comes before that, so a page clears its contents while it is still attached.
void promptbasepag::Detach() {
  Slide(true, [this] {
    OnSlidOut();
    tablepag::Detach();
  });
}

void promptbasepag::Slide(bool aiIsOut, std::function<void()> aiCallback) {
  const float tOfDevice = G_Hub->GamegLobal->GetIsAndroidHuawei_P20Platform() ? miTerms.miShiftOnP20 : 0;
  // Both ends of the slide get the same shift, so the panel moves straight. With a shift of 40 for
  // the P20 and a side margin of 30 it stands 10 to the right; on other phones, 30 to the left.
  const stage::Vec2 tShift{tOfDevice - GetSideMargin(), 0};
  MoveActionByPositionType(GetRootNode(), LEFT_TOP_TO_BOTTOM, miPagObj.get("bgimage").size().height,
                           Local_SlideTime, aiIsOut, std::move(aiCallback), {tShift, tShift});
}

void promptbasepag::OnHideVisible(const ShowOrHide& aiShow) { GetRootNode()->setVisible(aiShow.miIsShow); }

}  // namespace tableclient
