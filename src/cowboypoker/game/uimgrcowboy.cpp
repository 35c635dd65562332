// Each screen is one line.
#include "cowboypoker/game/uimgrcowboy.h"

#include "comm/tips/commontippag.h"
#include "comm/tips/errorpag.h"
#include "cowboypoker/game/buyin/cowboybuyin.h"
#include "cowboypoker/game/mainscene/cowboymainscenepag.h"
#include "cowboypoker/game/tips/cowboyweaktipspag.h"

uimgrcowboy::uimgrcowboy(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table.
  Register<cowboy::cowboymainscenepag>("cowboymainscenepag");

  // Its menus.

  // Buying in.
  cowboy::RegisterBuyPags(*this);

  // Records.

  // Trends and the marquee.

  // Tips and notices.
  Register<commontippag>("commontippag");
  Register<errorpag>("errorpag");
  Register<cowboyweaktipspag>("cowboyweaktipspag");
}
