// Buying in at pineapple.
#pragma once

class uimgrbase;

namespace pofc {
void RegisterBuyPags(uimgrbase& aiScreens);
}
