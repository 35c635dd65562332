// Buying in at the cowboy table.
#pragma once

class uimgrbase;

namespace cowboy {
void RegisterBuyPags(uimgrbase& aiScreens);
}
