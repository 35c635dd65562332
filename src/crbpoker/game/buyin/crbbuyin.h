// Buying in at Caribbean stud.
#pragma once

class uimgrbase;

namespace crb {
void RegisterBuyPags(uimgrbase& aiScreens);
}
