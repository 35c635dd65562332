// Each screen is one line.
#include "pofcpoker/game/uimgrpofc.h"

#include "comm/chat/bulletscreenbuttonpag.h"
#include "comm/chat/bulletscreenpag.h"
#include "comm/chat/microimagepag.h"
#include "comm/infocard/commoninputpag.h"
#include "comm/infocard/otherinfopag.h"
#include "comm/infocard/otherinfoselfpag.h"
#include "comm/menu/seatedmenupag.h"
#include "comm/notices/mttstartpushpag.h"
#include "comm/records/matchstatisticsmainpag.h"
#include "comm/records/realtimesituationmainpag.h"
#include "comm/rules/promptpagnew.h"
#include "comm/settings/settingpag.h"
#include "comm/tips/seatedtips.h"
#include "pofcpoker/game/buyin/pofcbuyin.h"
#include "pofcpoker/game/mainscene/pofcmainscenepag.h"
#include "pofcpoker/game/notices/pofcgamefullpushpag.h"
#include "pofcpoker/game/operation/pofcoperationpag.h"
#include "pofcpoker/game/otherinfo/pofcinfocards.h"
#include "pofcpoker/game/pokermarker/pofcpokermarkerpag.h"
#include "pofcpoker/game/records/pofcbill.h"
#include "pofcpoker/game/review/pofcreviewmainpag.h"

namespace tableclient {

namespace {
constexpr RecordRest Local_RecordRest = 501;  // more than half a second
constexpr SettingTerms Local_SettingTerms{.miInvites = false};
constexpr PromptTerms Local_PromptTerms{.miShiftOnP20 = -30};
}  // namespace

uimgrpofc::uimgrpofc(gamedeskbase& aiDesk) : uimgrbase(aiDesk, "uimgrpofc") {
  // The table and its menus.
  Register<pofcmainscenepag>("pofcmainscenepag");
  Register<seatedmenupag<bulletscreenbuttonpag>>("pofcmainmenupag", Local_RecordRest);
  Register<pofcoperationpag>("pofcoperationpag");

  // Comments, voice, the rules, and news of other games.
  Register<bulletscreenpag>("bulletscreenpag");
  Register<microimagepag>("pofcmicroimagepag");
  Register<promptpagnew>("pofcpromptpagnew", Local_PromptTerms);
  Register<pofcgamefullpushpag>("gamefullpushpag");
  Register<mttstartpushpag>("mttstartpushpag");

  // Buying in.
  pofc::RegisterBuyPags(*this);

  // Records.
  Register<pofcreviewmainpag>("pofcreviewmainpag");
  Register<pofcpokermarkerpag>("pofcpokermarkerpag");
  Register<realtimesituationmainpag>("pofcrealtimesituationmainpag", PofcBillTerms);
  Register<matchstatisticsmainpag>("pofcmatchstatisticsmainpag", PofcBillTerms);

  // Info cards and settings.
  Register<otherinfopag>("pofcotherinfopag", PofcInfoCardTerms);
  Register<otherinfoselfpag>("pofcotherinfoselfpag", PofcInfoCardTerms);
  Register<commoninputpag>("pofccommoninputpag", PofcInfoCardTerms);
  Register<settingpag>("pofcsettingpag", Local_SettingTerms);

  // Tips and notices.
  RegisterSeatedTips(*this, "pofc");
}

}  // namespace tableclient
