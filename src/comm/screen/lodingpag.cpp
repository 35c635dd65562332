// A mark of fading dots turns as long as the page lives.
#include "comm/screen/lodingpag.h"

#include "comm/event/eventdata.h"
#include "hub.h"
#include "stage/action.h"

namespace tableclient {

void lodingpag::Init() {
  miPagObj = stage::loadLayout("uiscrp.loading.lodingnode");
  miPagObj.get("mark").run(stage::forever(stage::rotateBy(1, 360)));
}

void ShowLoading(bool aiIsShown) {
  G_Hub->SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG, "lodingpag", ShowOrHide{aiIsShown}});
}

void ShowAnswerWait(bool aiIsShown) {
  G_Hub->SendEventToAllGameDesk(
      {PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG, "lodingprotopag", ShowOrHide{aiIsShown}});
}

}  // namespace tableclient
