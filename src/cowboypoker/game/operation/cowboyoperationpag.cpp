// Turning the table and leaving a seat only ask here: the answers carry them out.
#include "cowboypoker/game/operation/cowboyoperationpag.h"

#include "comm/desk/roomrequests.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/requests.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"

namespace {
constexpr const char* Local_RulesAddress = "https://static.tavorin.example";  // unless the preference says

const char* PageLanguage() {
  switch (G_Hub->GamegLobal->GetCurrentLanguage()) {
    case G_LANGUAGE_ENGLISH:
    case G_LANGUAGE_PORTUGUES: return "en";
    case G_LANGUAGE_CHINESE_CNS: return "tw";
    case G_LANGUAGE_JAPANESE: return "jp";
    default: return "cn";
  }
}

int DeviceType() {
  using enum CClientPlatform::Platform;
  const auto tPlatform = CClientPlatform::sharedClientPlatform().GetPlatform();
  return tPlatform == Android ? 2 : tPlatform == Other ? 0 : 1;
}
}  // namespace

cowboyoperationpag::cowboyoperationpag(gamedeskbase& aiDesk)
    : operationpag(aiDesk), miGameRoom(static_cast<gameroomcowboy&>(tablepag::miGameRoom)) {
  miNotchIndent = 35;
  totalChilders[POKER_HANDS_HINTS] = {"STR_OPERATION_TEXT_GAME_RULE", LEADS_ON, [this] { OnPromptButton(); },
                                      [this] { return RefreshPokerHandsHints(); }};
  totalChilders[BUY_IN] = {"STR_OPERATION_TEXT_BUY_IN_CHIPS", LEADS_ON, [this] { OnSupplementButton(); },
                           [this] { return !miGameRoom.GetIsCreateUser() && miGameRoom.GetStateStandby(); }};
  totalChilders[CANCEL_GAME] = {"STR_OPERATION_TEXT_CANCEL_GAME", ACTS, [this] { OnCancelButton(); },
                                [this] { return miGameRoom.GetIsCreateUser(); }};
  totalChilders[BACK_HALL] = {"STR_OPERATION_TEXT_QUIT_GAME", ACTS, [this] { OnBackHallButton(); }};
  totalChilders[REVIEW_HAND] = {"STR_OPERATION_TEXT_REVICE_HAND", LEADS_ON,
                                [this] { PopupPag("cowboyreviewmainpag"); }};
  totalChilders[SWITCH_BG] = {"STR_OPERATION_TEXT_SWITCH_BG", ACTS,
                              [this] { miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_SWITCH_BG_MSG}); }};
  if (GAME_COWBOY_ENABLE_LANDSCAPE)
    totalChilders[ROTATE_SCREEN] = {"STR_OPERATION_TEXT_ROTATE_SCREEN", ACTS,
                                    [this] { OnRotateScreenButton(); }};
}

operationpag::List cowboyoperationpag::GetList() const {
  if (miGameRoom.GetIsCreateUser())
    return {POKER_HANDS_HINTS, SWITCH_BG, ROTATE_SCREEN, CANCEL_GAME, BACK_HALL};
  return {POKER_HANDS_HINTS, BUY_IN, SWITCH_BG, ROTATE_SCREEN, BACK_HALL};
}

void cowboyoperationpag::OnPromptButton() {
  const bool tIsPlatform = miGameRoom.IsPlatformRoom();
  const double tLimit = static_cast<double>(miGameRoom.GetLimitRed()) / (tIsPlatform ? 200 : 100);
  CClientPlatform::sharedClientPlatform().GotoRemoteUrlWithString(
      fmt::format("{}/web/cowboy/v{}/cowboy_{}.html?limitred={:.14g}",
                  stage::preference("cowboyrulesaddress", Local_RulesAddress), tIsPlatform ? 4 : 3,
                  PageLanguage(), tLimit));
}

void cowboyoperationpag::OnRotateScreenButton() {
  cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(miGameRoom);
  miGameRoom.SetIsChangingRotation(true);
  TavorinCowBoy_pb::CSCowboyHorizontalScreenLog tLog;
  tLog.set_uuid(miGameRoom.GetUuid());
  tLog.set_edevicetype(DeviceType());
  tLog.set_ilanguagetype(G_Hub->GamegLobal->GetCurrentLanguage());
  tLog.set_ishorizontal(cowboy::GetCowBoyIsLandscape());
  SendHttpPacket(TavorinCmd_pb::Cmd_CSCowboyHorizontalScreenLog, tLog);
}

void cowboyoperationpag::OnCancelButton() {
  const auto tRequest = RequestOfRoom<TavorinCowBoy_pb::CSCancelCowBoyGame>(miGameRoom);
  NextPopupPag("commontippag", Question{2, miThemeTables.Text("STR_DISMISSTIPSPAG_TIPSTEXT"), [tRequest] {
                                          SendHttpPacket(TavorinCmd_pb::Cmd_CSCancelCowBoyGame, tRequest);
                                        }});
}

void cowboyoperationpag::OnBackHallButton() {
  if (miGameRoom.HaveIBetInThisHand())
    return NextPopupPag("cowboyweaktipspag", WeakTips{miThemeTables.Text("STR_HAVE_BET_DONT_LEAVE")});
  if (!miGameRoom.GetStateStandby()) return cowboy::LeaveCowBoyRoom(miGameRoom);
  cowboy::SendCSStandUpCowBoyGameRoom(miGameRoom);
  miGameRoom.SetIsExit(true);
}
