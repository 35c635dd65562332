// Each screen is one line, but for the buy-in dialogs and the tips, which are registered together.
#include "crbpoker/game/uimgrcrb.h"

#include "comm/chat/bulletscreenbuttonpag.h"
#include "comm/chat/bulletscreenpag.h"
#include "comm/chat/microimagepag.h"
#include "comm/infocard/commoninputpag.h"
#include "comm/infocard/otherinfopag.h"
#include "comm/infocard/otherinfoselfpag.h"
#include "comm/menu/seatedmenupag.h"
#include "comm/notices/gamefullpushpag.h"
#include "comm/notices/mttstartpushpag.h"
#include "comm/records/matchstatisticsmainpag.h"
#include "comm/records/realtimesituationmainpag.h"
#include "comm/rules/promptpagnew.h"
#include "comm/settings/settingpag.h"
#include "comm/tips/kickouttipspag.h"
#include "comm/tips/seatedtips.h"
#include "crbpoker/game/mainscene/crbmainscenepag.h"
#include "crbpoker/game/operation/crboperationpag.h"
#include "crbpoker/game/records/crbbill.h"
#include "crbpoker/game/review/crbreviewmainpag.h"
#include "proto/TavorinCRB.pb.h"

namespace tableclient {
namespace {
constexpr SettingTerms Local_SettingTerms{.miTitleBytes = 28};  // both tabs' titles: if longer, one shrinks
constexpr PromptTerms Local_PromptTerms{.miMakesWay = true};    // dormant events may hide it
// An ID held for so many milliseconds is copied. Whom the host lets kick has the creator's buttons too.
constexpr InfoCardTerms Local_InfoCardTerms{
    .miOtherHoldTime = 1000, .miOwnHoldTime = 1500, .miHonoursKickRight = true};

struct FullTableTerms {  // where this game's push names the room
  using Push = TavorinCRB_pb::CrbGameRoomMsg;
  static const auto& Table(const Push& aiPush) { return aiPush.stcrbgameroominfo().stcrbgameroombaseinfo(); }
  static constexpr auto GetRoomId = &TavorinCRB_pb::CrbGameRoomBaseInfo::lcrbgameroomid;
};
}  // namespace

uimgrcrb::uimgrcrb(gamedeskbase& aiDesk) : uimgrbase(aiDesk, "uimgrcrb") {
  // The table and its menus.
  Register<crbmainscenepag>("crbmainscenepag");
  Register<seatedmenupag<resettablebulletbuttonpag>>("crbmainmenupag");
  Register<crboperationpag>("crboperationpag");

  // Comments, voice, the rules, and news of other games.
  Register<bulletscreenpag>("bulletscreenpag");
  Register<microimagepag>("crbmicroimagepag");
  Register<promptpagnew>("crbpromptpagnew", Local_PromptTerms);  // dormant: here the app shows the rules
  Register<gamefullpushpag<FullTableTerms>>("gamefullpushpag");
  Register<mttstartpushpag>("mttstartpushpag");

  // Buying in, and records.
  RegisterBuyPags();
  Register<crbreviewmainpag>("crbreviewmainpag");
  Register<realtimesituationmainpag>("crbrealtimesituationmainpag", CrbBillTerms);
  Register<matchstatisticsmainpag>("crbmatchstatisticsmainpag", CrbBillTerms);

  // Info cards and settings.
  Register<otherinfopag>("crbotherinfopag", Local_InfoCardTerms);
  Register<otherinfoselfpag>("crbotherinfoselfpag", Local_InfoCardTerms);
  Register<commoninputpag>("crbcommoninputpag", Local_InfoCardTerms);
  Register<settingpag>("crbsettingpag", Local_SettingTerms);

  // Tips and notices.
  RegisterSeatedTips(*this, "crb");
  Register<kickouttipspag>("kickouttipspag");
}

}  // namespace tableclient
