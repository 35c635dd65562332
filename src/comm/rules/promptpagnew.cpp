#include "comm/rules/promptpagnew.h"

#include <algorithm>

#include "hub.h"
#include "stage/stage.h"

namespace tableclient {

// Upright, this height leaves notch and home bar free. In landscape the screen is lower: the view fills it.
constexpr float Local_WebView_IphoneX_Height = 2390;

void promptpagnew::Init() {
  Build("PROMPTMAINNODE_NEW");
  miPagObj.get("webviewnode").addChild(CreateWebView(/*aiSize=*/{}));  // the "webview" that is sized below
  FitWebView();
  if (miTerms.miMakesWay)  // for hold'em's insurance: dormant
    miEventMgr.Listen(miGame.GameEvent(GAME_MSG_INSURANCE_CLOSE_PAG), this, &promptpagnew::OnCloseSelfPag);
}

bool promptpagnew::FitView() {
  FitWebView();
  return promptbasepag::FitView();
}

void promptpagnew::FitWebView() {
  const float tWidth = miPagObj.get("bgimage").size().width;
  const float tHeight = stage::Stage::current().visibleSize().height;
  const bool tIsNotched = G_Hub->GamegLobal->GetIsIphoneXPlatform();
  // The middle of the screen: the layout hangs from the upper left corner, and y counts upwards.
  miPagObj.get("webviewnode").setPosition({tWidth / 2, -tHeight / 2});
  miPagObj.get("webview").setSize(
      {tWidth, tIsNotched ? std::min(Local_WebView_IphoneX_Height, tHeight) : tHeight});
}

void promptpagnew::OnCloseSelfPag(const EventData&) {
  GetRootNode()->setVisible(false);
  miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()});
}

}  // namespace tableclient
