/*
 * Builds, fills and moves the panel that the rules pages share. Build loads the layout into
 * miPagObj, which GetSlide reads for the panel's height, so it has to run first. CreateWebView
 * only makes the view; the calling page puts it into its own layout.
 */
#include "comm/rules/promptbasepag.h"

#include "hub.h"
#include "log.h"
#include "stage/files.h"

namespace tableclient {

constexpr float Local_CoversAnyScreen = 1000;

void promptbasepag::Build(std::string_view aiLayout, Callbacks aiCallbacks) {
  // Stands after the page's own entries: Provide takes the first match, so a page can pass another
  // "OnBlankButton".
  aiCallbacks.push_back({"OnBlankButton", [this] { CloseSelf(); }});
  miPagObj = stage::loadLayout(miGame.LayoutModule(aiLayout), Provide(std::move(aiCallbacks)));
  miPagObj.get("blankbutton").setScale(Local_CoversAnyScreen);
  if (miTerms.miMakesWay)
    miEventMgr.Listen(miGame.GameEvent(GAME_MSG_SHOW_HIDE_PART_PAG), this, &promptbasepag::OnHideVisible);
}

// A hot update may replace the text that names the document. findFile finds only the client's own files.
std::shared_ptr<stage::WebView> promptbasepag::CreateWebView(stage::Size aiSize) const {
  auto tView = stage::WebView::create(aiSize);
  tView->setName("webview");
  tView->setTouchable(true);
  const std::string& tName = miGame.miThemeTables.Text("STR_PROMPT_BASERULE_URL");
  if (const auto tFile = stage::findFile(tName)) {
    tView->load(std::filesystem::absolute(*tFile).string());
  } else {
    My_Scrp_log(" file=[promptpag] fun=[CreateWebView]; no such document:", tName);
  }
  return tView;
}

void promptbasepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  GetRootNode()->setVisible(true);  // OnHideVisible may have hidden it before
  SlideIn();
}

std::optional<uibase::SlideWay> promptbasepag::GetSlide() const {
  // The panel's own height is the distance: by FindEnds, 800 on a screen 2000 high brings the root
  // from y 2800 down to 2000.
  return SlideWay{LEFT_TOP_TO_BOTTOM, miPagObj.get("bgimage").size().height,
                  G_Hub->GamegLobal->GetIsAndroidHuawei_P20Platform() ? miTerms.miShiftOnP20 : 0};
}

void promptbasepag::OnHideVisible(const ShowOrHide& aiShow) { GetRootNode()->setVisible(aiShow.miIsShow); }

}  // namespace tableclient
