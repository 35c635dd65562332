// Buying in at the cowboy table.
#pragma once

namespace tableclient {

class uimgrbase;

namespace cowboy {
void RegisterBuyPags(uimgrbase& aiScreens);
}

}  // namespace tableclient
