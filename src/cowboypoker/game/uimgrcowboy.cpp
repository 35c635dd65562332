// Each screen is one line, but for the buy-in dialogs.
#include "cowboypoker/game/uimgrcowboy.h"

#include "comm/chat/bulletscreenpag.h"
#include "comm/notices/mttstartpushpag.h"
#include "comm/rules/promptpagnew.h"
#include "comm/tips/commontippag.h"
#include "comm/tips/errorpag.h"
#include "cowboypoker/game/mainmenu/cowboymainmenupag.h"
#include "cowboypoker/game/mainscene/cowboymainscenepag.h"
#include "cowboypoker/game/marquee/cowboypaomadengpag.h"
#include "cowboypoker/game/operation/cowboyoperationpag.h"
#include "cowboypoker/game/realtimesituation/cowboyrealtimesituationmainpag.h"
#include "cowboypoker/game/review/cowboyreviewmainpag.h"
#include "cowboypoker/game/rushbanker/cowboyrushbankerpag.h"
#include "cowboypoker/game/tips/cowboyweaktipspag.h"
#include "cowboypoker/game/trendmap/cowboytrendstatisticspag.h"

namespace tableclient {
namespace {
// Given: the notice of a hold'em tournament and the rules page have Caribbean stud's layouts and texts here.
// No button opens that rules page: the menu's shows the cowboy game's own rules, on the web.
const ThemeTables Local_StudTables("crbpoker/theme", "crb_");
const TableGame Local_Stud{MSG_TYPE_BASE_CRB, "crb", Local_StudTables};
const PromptTerms Local_PromptTerms{.miGame = &Local_Stud, .miMakesWay = true};  // dormant events may hide it
}  // namespace

uimgrcowboy::uimgrcowboy(gamedeskbase& aiDesk) : uimgrbase(aiDesk, "uimgrcowboy") {
  Register<cowboy::cowboymainscenepag>("cowboymainscenepag");

  Register<cowboy::cowboymainmenupag>("cowboymainmenupag");
  Register<cowboyoperationpag>("cowboyoperationpag");

  // Comments, the rules, and news of other games.
  Register<bulletscreenpag>("bulletscreenpag");
  Register<promptpagnew>("cowboypromptpagnew", Local_PromptTerms);
  Register<mttstartpushpag>("mttstartpushpag", Local_Stud);

  RegisterBuyPags();

  Register<cowboyreviewmainpag>("cowboyreviewmainpag");
  Register<cowboy::cowboyrealtimesituationmainpag>("cowboyrealtimesituationmainpag");
  Register<cowboy::cowboyrushbankerpag>("cowboyrushbankerpag");

  Register<cowboy::cowboytrendstatisticspag>("cowboytrendstatisticspag");
  Register<cowboy::cowboypaomadengpag>("cowboypaomadengpag");

  Register<commontippag>("commontippag");
  Register<errorpag>("errorpag");
  Register<cowboyweaktipspag>("cowboyweaktipspag");
}

}  // namespace tableclient
