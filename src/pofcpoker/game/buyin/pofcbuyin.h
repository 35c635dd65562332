// Buying in at pineapple.
#pragma once

namespace tableclient {

class uimgrbase;

namespace pofc {
void RegisterBuyPags(uimgrbase& aiScreens);
}

}  // namespace tableclient
