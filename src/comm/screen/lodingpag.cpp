// A mark of fading dots turns as long as the page lives.
#include "comm/screen/lodingpag.h"

#include "stage/action.h"

namespace tableclient {

void lodingpag::Init() {
  miPagObj = stage::loadLayout("uiscrp.loading.lodingnode");
  miPagObj.get("mark").run(stage::forever(stage::rotateBy(1, 360)));
}

}  // namespace tableclient
