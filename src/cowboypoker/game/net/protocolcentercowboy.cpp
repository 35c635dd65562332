// The commands of the cowboy game, its error tips, and the records of its room. A record comes in three ways:
//
//   the answer to entering the room      opens the table
//   the answer to asking for the room    likewise, if the former was missed; or shows the open table anew,
//                                        and turned if the player wants that
//   a push                               is played after those that wait
//
// Both answers bring the whole room. If pushes have taken the table past that, only what the answer tells of
// the own user counts. Once the room is over, the table "plays out": it shows the result and the pushes that
// are left, and then closes. HasToPlayOut asks whether any are left, CloseOncePlayedOut starts to play out,
// and IsPlayingOut tells that the table does so now.
#include "cowboypoker/game/net/protocolcentercowboy.h"

#include <utility>

#include "comm/tips/errorpag.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "gameglobal.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpBillCowBoy.pb.h"

namespace tableclient {

using namespace TavorinCommon_pb;

namespace {
using RoomInfo = cowboy::ownrecord::RoomInfo;

constexpr int Local_UserList = -1;  // for KeepNewest, as the list comes by the whole room's command

// The next three functions let the table take a record of the room, by the same steps in the same order:
//
//   miOwnRecord        compares what the record and the table tell of the own user, and corrects the older
//                      (ownrecord.h). This comes first: the record may be from before he joined, and if the
//                      table had taken it already, nothing would tell any more that he is in.
//   GetRoomStateMgr()  shows a whole room at once, and lets a push wait for its turn.
//   miSentBets         forgets the own bets on their way, once the record surely has them (sentbets.h).

// For a whole room that isn't shown, as pushes have led the table further.
void TakePassedRoom(gamedeskcowboy& aiDesk, const RoomInfo& aiRoom, openrequests::Order aiAskedAt) {
  aiDesk.miOwnRecord.TakePassedRoom(aiRoom, aiAskedAt);
  aiDesk.GetGameRoom()->miSentBets.Settle(*aiRoom);
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  // An open review or trend map asks anew: the answer to it may have been lost.
  aiDesk.GetEventMgr().NextDispatch({GAME_MSG_RECONNECT_UPDATE_MSG});
  aiDesk.GetEventMgr().NextDispatch({MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG});
}

void TakeWholeRoom(gamedeskcowboy& aiDesk, const RoomInfo& aiRoom, openrequests::Order aiAskedAt) {
  aiDesk.GetGameRoom()->SetMyUserInfo(aiRoom->stselfcowboyusergameinfonet());  // given; nobody reads it
  const bool tIsPassed = aiDesk.GetRoomStateMgr()->IsPassedRoom(*aiRoom, aiAskedAt);
  if (tIsPassed) return TakePassedRoom(aiDesk, aiRoom, aiAskedAt);
  aiDesk.miOwnRecord.TakeRoom(aiRoom, aiAskedAt);
  aiDesk.GetRoomStateMgr()->ShowRoom(aiRoom, aiAskedAt);
  aiDesk.GetGameRoom()->miSentBets.Settle(*aiRoom);
}

// A push plays after those that wait. But the own seat shows at once what the push tells of it: the push may
// have come before the answer to joining or to buying chips.
void TakePush(gamedeskcowboy& aiDesk, const cowboy::StateChange& aiPush, const RoomInfo& aiRecord) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  const bool tWasIn = tRoom.GetStateStandby();
  const std::int64_t tChips = tRoom.GetMyRemainChip();
  const bool tHasOwnNews = aiDesk.miOwnRecord.TakePush(aiRecord);  // false: an answer has told more of him
  aiDesk.GetRoomStateMgr()->AddGameRoomStateChange(aiPush);
  if (tHasOwnNews) tRoom.miSentBets.Settle(*aiRecord);  // an outdated push settles no bets
  const bool tIsSeatChanged = tRoom.GetStateStandby() != tWasIn || tRoom.GetMyRemainChip() != tChips;
  if (tIsSeatChanged) aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

// The clubs and the past hands, which a whole room lacks.
void AskForMore(const gamedeskcowboy& aiDesk) {
  const gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (tRoom.GetIsLeagueID()) cowboy::SendCSGetCowBoyGameRoomLeagueClubs(tRoom);
  cowboy::SendCSGetCowboyLastNHandResult(tRoom);
}

// The user has asked to join, or for chips, and nothing has told yet what came of it.
bool IsGettingIn() { return IsUnsettled(Asked::Seat) || IsUnsettled(Asked::Purchase); }

// A whole room has come, and tells what came of older requests. True: only this room tells whether the user
// has got in, as the answer to joining, or to buying chips, was lost.
bool SettleGettingIn(const openrequests::Answered& aiRoom) {
  const bool tWasGettingIn = IsGettingIn();
  GetOpenRequests().SettleByRoom(aiRoom);
  return tWasGettingIn && !IsGettingIn();
}

// Turns the table to landscape, or back: a new desk shows the same room, from the newest record of the old
// one, as pushes may have led it past the answer. Returns the new desk.
gamedeskcowboy& TurnTable(const gamedeskcowboy& aiDesk) {
  const std::int64_t tRoomId = aiDesk.GetGameRoomId();
  const auto tNewest = aiDesk.GetRoomStateMgr()->GetNewestRoomInfo();
  const bool tToLandscape = !cowboy::GetCowBoyIsLandscape();
  G_Hub->GetGameDeskMgr().RemoveALLGameDesk();  // the old one lives on until the frame ends
  cowboy::SetCowBoyIsLandscape(tToLandscape);
  G_Hub->TurnView(tToLandscape ? VIEW_ROTATE_LANDSCAPE : VIEW_ROTATE_PORTRAIT);
  auto& tDesk = static_cast<gamedeskcowboy&>(
      *G_Hub->GetGameDeskMgr().CreateGameDesk(GAME_TYPE_COWBOY, {tRoomId, tNewest}));
  tDesk.GoOnFrom(aiDesk);
  return tDesk;
}

bool IsOver(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo) {
  return aiRoomInfo.stcowboygameroombaseinfo().eroomstate() == ROOM_STATE_OVER;
}

// Closes an open table, as its room is over. To turn it or to show aiRoom would cut off what has to play out.
void EndOverRoom(gamedeskcowboy& aiDesk, const RoomInfo& aiRoom, bool aiIsToTurn) {
  if (aiDesk.GetRoomStateMgr()->HasToPlayOut()) return aiDesk.CloseOncePlayedOut();
  // Given: who has asked to turn the table reads on the turned one that the room is over.
  gamedeskcowboy& tDesk = aiIsToTurn ? TurnTable(aiDesk) : aiDesk;
  tDesk.GetGameRoom()->SetGameRoomInfo(aiRoom);
  tDesk.CloseOncePlayedOut();
}
}  // namespace

protocolcentercowboy::protocolcentercowboy()
    : protocolcenterbase("protocolcentercowboy", GAME_TYPE_COWBOY, MSG_TYPE_BASE_COWBOY) {
  using namespace TavorinCmd_pb;
  namespace pb = TavorinCowBoy_pb;
  using Centre = protocolcentercowboy;

  On(Cmd_SCEnterCowBoyGameRoomRsp, &Centre::EnterCowboyGameRoom<pb::SCEnterCowBoyGameRoomRsp>);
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
  KeepNewest({Cmd_SCGetUserBaseInfoRsp, Cmd_SCGetCowBoyGameRoomLeagueClubsRsp, Local_UserList});

  TakeRecordAnswers();
  OnLogged<TavorinHttpBillCowBoy_pb::SCGetCowBoyBillInfoByRoomIDRsp>(Cmd_SCGetCowBoyBillInfoByRoomIDRsp);
}

void protocolcentercowboy::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack) {
  auto* tDesk = dynamic_cast<Desk*>(aiDesk);
  if (!tDesk) return protocolcenterbase::ErrorTips(aiErrCode, aiDesk, aiGiveBack);
  // Given: the errors named here cost nobody his seat. Only the base calls aiGiveBack, which gives it up.
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_NO_GAME_ROOM: return tDesk->CloseOncePlayedOut();
    case ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY:
      return PopupPag(*tDesk, "cowboygotoshoppag", ShopPrompt{SHOP_NEED_COINS});
    case ERROR_CODE_TYPE_BEYOND_THE_LIMIT:
    case ERROR_CODE_TYPE_THE_ILLEGAL_BUYING:
    case ERROR_CODE_TYPE_NO_COWBOY_ALLOWED:
      return NextPopupPag(*tDesk, "cowboyweaktipspag", WeakTips{ErrorText(CowboyThemeTables, aiErrCode)});
    default: return protocolcenterbase::ErrorTips(aiErrCode, tDesk, aiGiveBack);
  }
}

template <class Message>
void protocolcentercowboy::EnterCowboyGameRoom(const Received<Message>& aiRsp) {
  PrintRsp(*aiRsp);
  const RoomInfo tRoomInfo = RoomOf(aiRsp);
  const std::int64_t tRoomId = RoomIdOf(*tRoomInfo);
  if (aiRsp->eerrcode() != 0 || tRoomId < 1) {
    My_Scrp_log(" file=[protocolcentercowboy] fun=[scentercowboygameroomrsp]; no room", aiRsp->eerrcode());
    return RefuseTable(aiRsp);
  }
  GetOpenRequests().SettleByRoom(aiRsp.miRequest);  // the room shows what came of open requests
  if (!G_Hub->GetGameDesk(tRoomId))
    G_Hub->GetGameDeskMgr().CreateGameDesk(GAME_TYPE_COWBOY, {tRoomId, tRoomInfo});
  Desk* tDesk = FindDesk<Desk>(tRoomId);
  if (!tDesk) return;
  G_Hub->OnTableEntered(tRoomId);
  if (IsOver(*tRoomInfo)) return tDesk->CloseOncePlayedOut();
  TakeWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest.miOrder);
  const auto tEarly = std::exchange(miEarlyPush, {});  // came before this room, and may be newer
  const bool tIsOfThisVisit = tEarly && GetOpenRequests().IsSinceEntry(tEarly.miRequest.miOrder);
  if (tIsOfThisVisit) SCCowboyGameRoomStateChange(tEarly);
  AskForMore(*tDesk);
}

// Answers the live standings, the client that awaits a table, or an open table, perhaps one that is to turn.
void protocolcentercowboy::SCGetCowBoyGameRoomInfoByRoomIDRsp(const RoomAnswer& aiRsp) {
  if (aiRsp->type() == cowboy::ROOM_INFO_ALL_USERS) return TakeUserList(aiRsp);
  if (IsOfAwaitedTable(aiRsp, aiRsp->lgameroomid())) return EnterCowboyGameRoom(aiRsp);
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  // A table that has closed isn't turned: it keeps the dialog that says so.
  const bool tIsToTurn = tDesk->GetGameRoom()->TakeRotationRequest(aiRsp.miRequest.miSeqNo) &&
                         !G_Hub->GamegLobal->GetIsOverGmaeState();
  if (RoomIdOf(aiRsp->stcowboygameroominfo()) > 0) return RefreshTable(*tDesk, aiRsp, tIsToTurn);
  if (aiRsp->eerrcode() != 0 && !tDesk->IsPlayingOut()) RefuseRoom(*tDesk, aiRsp->eerrcode());
}

// The room of an open table. If the answer brings an error too, the table takes the room first.
void protocolcentercowboy::RefreshTable(Desk& aiDesk, const RoomAnswer& aiRsp, bool aiIsToTurn) {
  const bool tIsAnswerLost = SettleGettingIn(aiRsp.miRequest);  // also if the table doesn't take the room
  if (aiDesk.IsPlayingOut()) return;  // an earlier record has told that the room is over
  const RoomInfo tRoomInfo = RoomOf(aiRsp);
  if (IsOver(*tRoomInfo)) return EndOverRoom(aiDesk, tRoomInfo, aiIsToTurn);
  Desk& tDesk = aiIsToTurn ? TurnTable(aiDesk) : aiDesk;
  TakeWholeRoom(tDesk, tRoomInfo, aiRsp.miRequest.miOrder);
  if (aiRsp->eerrcode() != 0) return RefuseRoom(tDesk, aiRsp->eerrcode());
  if (tIsAnswerLost) tDesk.AskForFirstChips();  // as that answer would have
  AskForMore(tDesk);
}

// All who are in the room, for the live standings. The table itself learns nothing from it.
void protocolcentercowboy::TakeUserList(const RoomAnswer& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk || !aiRsp->has_stcowboygameroominfo() || !TakeNewest(Local_UserList, aiRsp.miRequest)) return;
  tDesk->GetGameRoom()->SetAllUsernfoList(aiRsp->stcowboygameroominfo().vcowboyusergameinfonet());
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_REALTIMESITUATIONMAIN_DATA_UERLIST_PAG});
}

void protocolcentercowboy::SCCowboyGameRoomStateChange(
    const Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>& aiPush) {
  const RoomInfo tRoomInfo = RoomOf(aiPush);
  if (IsOfAwaitedTable(aiPush, RoomIdOf(*tRoomInfo))) {  // it has no desk yet
    miEarlyPush = aiPush;
    miEarlyPush.miRequest.miOrder = NextOrder();  // when it came
    return;
  }
  Desk* tDesk = FindDesk<Desk>(RoomIdOf(*tRoomInfo));
  if (!tDesk || tDesk->GetGameRoom()->GetForceStop()) return;  // GetForceStop is dormant: never true
  if (!tDesk->GetRoomStateMgr()->IsAheadOf(*tRoomInfo)) return TakePush(*tDesk, aiPush, tRoomInfo);
  // The table is ahead of this push: a whole room has overtaken it, or the server was restarted, and counts
  // hands from 1 again. Only the next whole room tells which, and one may be under way already.
  if (!roomstatemgrbase::IsRoomUnderWay()) tDesk->GetRequests().AskForRoom();
}

void protocolcentercowboy::SCCancelCowBoyGameRsp(Desk& aiDesk,
                                                 const Received<TavorinCowBoy_pb::SCCancelCowBoyGameRsp>&) {
  aiDesk.ShowTip("STR_TEXT_CREATOR_SELF_HAS_CLOSED_GAME");
}

}  // namespace tableclient
