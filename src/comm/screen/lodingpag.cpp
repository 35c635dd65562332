#include "comm/screen/lodingpag.h"

#include "comm/event/eventdata.h"
#include "hub.h"
#include "stage/action.h"

namespace tableclient {

void lodingpag::Init() {
  miPagObj = stage::loadLayout("uiscrp.loading.lodingnode");
  miPagObj.get("mark").run(stage::forever(stage::rotateBy(1, 360)));
  SetVisible(false);
}

// It takes every touch, and the answer may be lost with the connection: so it also goes by itself.
void lodingpag::SetVisible(bool aiIsVisible) {
  constexpr float LONGEST_WAIT = 5;  // seconds
  stage::Node& tRoot = *miPagObj.root;
  tRoot.setVisible(aiIsVisible);
  tRoot.stopActions();
  if (aiIsVisible) tRoot.run(stage::sequence(stage::delay(LONGEST_WAIT), stage::hide()));
}

void ShowLoading(bool aiIsShown) {
  G_Hub->SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG, "lodingpag", ShowOrHide{aiIsShown}});
}

void ShowAnswerWait(bool aiIsShown) {
  G_Hub->SendEventToAllGameDesk(
      {PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG, "lodingprotopag", ShowOrHide{aiIsShown}});
}

}  // namespace tableclient
