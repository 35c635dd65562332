// Each screen is one line, but for the buy-in dialogs and the tips. Given: some names lack the game's prefix.
#include "pofcpoker/game/uimgrpofc.h"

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
#include "comm/tips/seatedtips.h"
#include "pofcpoker/game/mainscene/pofcmainscenepag.h"
#include "pofcpoker/game/operation/pofcoperationpag.h"
#include "pofcpoker/game/pokermarker/pofcpokermarkerpag.h"
#include "pofcpoker/game/records/pofcbill.h"
#include "pofcpoker/game/review/pofcreviewmainpag.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {
namespace {
constexpr RecordRest Local_RecordRest = 501;  // given: milliseconds that a record's button rests after a tap
constexpr SettingTerms Local_SettingTerms{.miInvites = false};  // the creator calls no friends to the seats
constexpr PromptTerms Local_PromptTerms{.miShiftOnP20 = -30};   // given: to the left, on a Huawei P20
// Without miHonoursKickRight: the layout has no button for a kick. miUnsavedTagEvent is dormant.
constexpr InfoCardTerms Local_InfoCardTerms{.miOtherHoldTime = 1000,  // milliseconds, to copy the ID
                                            .miOwnHoldTime = 1000,
                                            .miFaceItemTime = 0,      // no wait between two throws
                                            .miStandUpWaits = false,  // it looks enabled before the data come
                                            .miUnsavedTagEvent = MSG_TYPE_ENUM_POFC_GET_INPUT_LOCAL_TEXT_MSG};

struct FullTableTerms {  // where a push of this game names the table that is full
  using Push = TavorinOFC_pb::OfcGameRoomMsg;
  static const auto& Table(const Push& aiPush) { return aiPush.stofcgameroominfo().stofcgameroombaseinfo(); }
  static constexpr auto GetRoomId = &TavorinOFC_pb::OfcGameRoomBaseInfo::lofcgameroomid;
};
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
  Register<gamefullpushpag<FullTableTerms>>("gamefullpushpag");
  Register<mttstartpushpag>("mttstartpushpag");

  RegisterBuyPags();

  // Records.
  Register<pofcreviewmainpag>("pofcreviewmainpag");
  Register<pofcpokermarkerpag>("pofcpokermarkerpag");
  Register<realtimesituationmainpag>("pofcrealtimesituationmainpag", PofcBillTerms);
  Register<matchstatisticsmainpag>("pofcmatchstatisticsmainpag", PofcBillTerms);

  // Info cards and settings.
  Register<otherinfopag>("pofcotherinfopag", Local_InfoCardTerms);
  Register<otherinfoselfpag>("pofcotherinfoselfpag", Local_InfoCardTerms);
  Register<commoninputpag>("pofccommoninputpag", Local_InfoCardTerms);
  Register<settingpag>("pofcsettingpag", Local_SettingTerms);

  RegisterSeatedTips(*this, "pofc");
}

}  // namespace tableclient
