// The commands of the cowboy game, and its error tips.
#include "cowboypoker/game/net/protocolcentercowboy.h"

#include "comm/tips/errorpag.h"
#include "cowboypoker/cowboygameglobal.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpBillCowBoy.pb.h"

namespace tableclient {

using namespace TavorinCommon_pb;

// Binds the server's commands for the cowboy table to the member functions that handle them, and
// picks what the player reads after an error. Handlers bound by OnAnswer are given the table, so
// each comes with the message field that holds the room's id; those bound by On get the bare
// message and look for the table themselves. ErrorTips settles a few errors in the cowboy game's
// own way and leaves the rest to the base class.
protocolcentercowboy::protocolcentercowboy()
    : protocolcenterbase("protocolcentercowboy", GAME_TYPE_COWBOY, MSG_TYPE_BASE_COWBOY) {
  using namespace TavorinCmd_pb;
  using Centre = protocolcentercowboy;

  // A handler that On names hears every answer. One that OnAnswer names hears successes alone: after a
  // failure the player reads why. What OnLogged names is only logged.
  On(Cmd_SCEnterCowBoyGameRoomRsp, &Centre::SCEnterCowBoyGameRoomRsp);
  On(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, &Centre::SCGetCowBoyGameRoomInfoByRoomIDRsp);
  On(Cmd_SCCowBoyGameRoomStateChange, &Centre::SCCowboyGameRoomStateChange);
  On(Cmd_SCSystemCowBoyGameRoomMsg, &Centre::SCSystemCowBoyGameRoomMsg);
  OnAnswer(Cmd_SCCancelCowBoyGameRsp, &pb::SCCancelCowBoyGameRsp::lgameroomid,
           &Centre::SCCancelCowBoyGameRsp);
  OnLogged<pb::SCCowboyHorizontalScreenLogRsp>(Cmd_SCCowboyHorizontalScreenLogRsp);

  On(Cmd_SCJoinCowBoyGameRsp, &Centre::SCJoinCowBoyGameRsp);
  On(Cmd_SCStandUpCowBoyGameRoomRsp, &Centre::SCStandUpCowBoyGameRoomRsp);
  OnAnswer(Cmd_SCStandUpRsp, &Tavorin_pb::SCStandUpRsp::lgameroomid, &Centre::SCStandUpRsp);
  On(Cmd_SCBuyChipsInCowBoyGameRoomRsp, &Centre::SCBuyChipsInCowBoyGameRoomRsp);
  On(Cmd_SCBetInCowBoyGameRoomRsp, &Centre::SCBetInCowBoyGameRoomRsp);
  On(Cmd_SCSystemUserMsg, &Centre::SystemUserMsg);
  On(Cmd_SCGetUserBaseInfoRsp, &Centre::SCGetUserBaseInfoRsp);
  OnAnswer(Cmd_SCGetCowBoyGameRoomLeagueClubsRsp, &pb::SCGetCowBoyGameRoomLeagueClubsRsp::lgameroomid,
           &Centre::SCGetCowBoyGameRoomLeagueClubsRsp);
  On(Cmd_SCUserApplyLeagueCreditCoinRsp, &Centre::SCUserApplyLeagueCreditCoinRsp);

  // This handler and the next two hear failures as well, because QuietDesk only logs them; under
  // OnAnswer the player would read a tip for an answer that merely fills a screen.
  On(Cmd_SCGetCowBoyRoadMapRsp, &Centre::SCGetCowBoyRoadMapRsp);
  On(Cmd_SCGetCowBoyUpperBoardReviewRsp, &Centre::SCGetCowBoyUpperBoardReviewRsp);
  On(Cmd_SCGetCowBoyLastNHandResultRsp, &Centre::SCGetCowBoyLastNHandResultRsp);
  OnAnswer(Cmd_SCGetAllCowBoyGameRoomHandHistoryRsp, &pb::SCGetAllCowBoyGameRoomHandHistoryRsp::lgameroomid,
           &Centre::SCGetAllCowBoyGameRoomHandHistoryRsp);
  // The room's id is called lroomid here and not lgameroomid, which is why the field is passed
  // with each command.
  OnAnswer(Cmd_SCGetCowBoyStandByListRsp, &pb::SCGetCowBoyStandByListRsp::lroomid,
           &Centre::SCGetCowBoyStandByInfoListRsp);
  OnAnswer(Cmd_SCGetUserInfoV4Rsp, &TavorinHttpUser_pb::SCGetUserInfoV4Rsp::lgameroomid,
           &Centre::GetUserInfoV4Rsp);
  OnLogged<TavorinHttpBillCowBoy_pb::SCGetCowBoyBillInfoByRoomIDRsp>(Cmd_SCGetCowBoyBillInfoByRoomIDRsp);

  OnAnswer(Cmd_SCGetBankInfosByRoomIdRsp, &pb::SCGetBankInfosByRoomIdRsp::lgameroomid,
           &Centre::SCGetBankInfosByRoomIdRsp);
  On(Cmd_SCCallBankRsp, &Centre::SCCallBankRsp);
  On(Cmd_SCCancelCallBankRsp, &Centre::SCCancelCallBankRsp);

  // USER_LIST is -1 and no command: the list of users arrives under the command of the whole room,
  // and needs a key of its own so that the two aren't taken for answers of one kind.
  KeepNewest({Cmd_SCGetUserBaseInfoRsp, Cmd_SCGetCowBoyGameRoomLeagueClubsRsp, USER_LIST,
              Cmd_SCGetCowBoyStandByListRsp, Cmd_SCGetCowBoyRoadMapRsp});
}

// Who is refused his first chips reads why, and then gives his seat back, by aiGiveBack. Given: the errors
// that are named here cost nobody his seat, so aiGiveBack isn't called after them.
void protocolcentercowboy::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack) {
  // A null desk, or one of another game, gives null here, and the base class then gets the desk as
  // it came.
  auto* tDesk = dynamic_cast<Desk*>(aiDesk);
  if (!tDesk) return protocolcenterbase::ErrorTips(aiErrCode, aiDesk, aiGiveBack);
  // CostsSeat says true for every code, so a case in this switch is all that spares the seat. Add
  // one only for an error after which the player may stay seated.
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_NO_GAME_ROOM: return tDesk->TellEnd();
    case ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY:
      return PopupPag(*tDesk, "cowboygotoshoppag", ShopPrompt{SHOP_NEED_COINS});
    case ERROR_CODE_TYPE_BEYOND_THE_LIMIT:
    case ERROR_CODE_TYPE_THE_ILLEGAL_BUYING:
    case ERROR_CODE_TYPE_NO_COWBOY_ALLOWED:
      return NextPopupPag(*tDesk, "cowboyweaktipspag", WeakTips{ErrorText(CowboyThemeTables, aiErrCode)});
    default: return protocolcenterbase::ErrorTips(aiErrCode, tDesk, aiGiveBack);
  }
}

// Only the user who closed the game gets this answer's tip; the others read theirs from
// SystemGameRoomMsgGameCancel, which skips the creator.
void protocolcentercowboy::SCCancelCowBoyGameRsp(Desk& aiDesk, const Received<pb::SCCancelCowBoyGameRsp>&) {
  aiDesk.ShowTip("STR_TEXT_CREATOR_SELF_HAS_CLOSED_GAME");
}

}  // namespace tableclient
