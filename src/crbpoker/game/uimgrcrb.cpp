// Each screen is one line.
#include "crbpoker/game/uimgrcrb.h"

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
#include "comm/tips/kickouttipspag.h"
#include "comm/tips/seatedtips.h"
#include "crbpoker/game/buyin/crbbuyin.h"
#include "crbpoker/game/mainscene/crbmainscenepag.h"
#include "crbpoker/game/notices/crbgamefullpushpag.h"
#include "crbpoker/game/operation/crboperationpag.h"
#include "crbpoker/game/otherinfo/crbinfocards.h"
#include "crbpoker/game/records/crbbill.h"
#include "crbpoker/game/review/crbreviewmainpag.h"

namespace tableclient {

namespace {
constexpr SettingTerms Local_SettingTerms{.miTitleBytes = 28};
constexpr PromptTerms Local_PromptTerms{.miMakesWay = true};
}  // namespace

uimgrcrb::uimgrcrb(gamedeskbase& aiDesk) : uimgrbase(aiDesk, "uimgrcrb") {
  // The table and its menus.
  Register<crbmainscenepag>("crbmainscenepag");
  Register<seatedmenupag<resettablebulletbuttonpag>>("crbmainmenupag");
  Register<crboperationpag>("crboperationpag");

  // Comments, voice, the rules, and news of other games.
  Register<bulletscreenpag>("bulletscreenpag");
  Register<microimagepag>("crbmicroimagepag");
  Register<promptpagnew>("crbpromptpagnew", Local_PromptTerms);
  Register<crbgamefullpushpag>("gamefullpushpag");
  Register<mttstartpushpag>("mttstartpushpag");

  // Buying in.
  crb::RegisterBuyPags(*this);

  // Records.
  Register<crbreviewmainpag>("crbreviewmainpag");
  Register<realtimesituationmainpag>("crbrealtimesituationmainpag", CrbBillTerms);
  Register<matchstatisticsmainpag>("crbmatchstatisticsmainpag", CrbBillTerms);

  // Info cards and settings.
  Register<otherinfopag>("crbotherinfopag", CrbInfoCardTerms);
  Register<otherinfoselfpag>("crbotherinfoselfpag", CrbInfoCardTerms);
  Register<commoninputpag>("crbcommoninputpag", CrbInfoCardTerms);
  Register<settingpag>("crbsettingpag", Local_SettingTerms);

  // Tips and notices.
  RegisterSeatedTips(*this, "crb");
  Register<kickouttipspag>("kickouttipspag");
}

}  // namespace tableclient
