// Buying in at Caribbean stud.
#pragma once

namespace tableclient {

class uimgrbase;

namespace crb {
void RegisterBuyPags(uimgrbase& aiScreens);
}

}  // namespace tableclient
