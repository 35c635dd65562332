// The records of a cowboy room. They come in three ways:
//
//   the answer to entering the room      opens the table
//   the answer to asking for the room    likewise, if the former was missed; or shows the open table anew,
//                                        and turned if the player wants that
//   a push                               is played after those that wait
#include <utility>

#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "gameglobal.h"

namespace tableclient {
namespace {
// The clubs and the past hands, which a whole room lacks.
void AskForMore(const gamedeskcowboy& aiDesk) {
  const gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (tRoom.GetIsLeagueID()) cowboy::SendCSGetCowBoyGameRoomLeagueClubs(tRoom);
  cowboy::SendCSGetCowboyLastNHandResult(tRoom);
}

// The user has asked to join, or for chips, and nothing has told yet what came of it.
bool IsGettingIn() { return IsUnsettled(Asked::Seat) || IsUnsettled(Asked::Purchase); }

// A whole room has come, and settles older requests. Returns whether that has settled the last one to join or
// to buy chips: then its own answer was lost.
bool SettleGettingIn(const openrequests::Answered& aiRoom) {
  const bool tWasGettingIn = IsGettingIn();
  GetOpenRequests().SettleByRoom(aiRoom);
  return tWasGettingIn && !IsGettingIn();
}

bool IsOver(const pb::CowBoyGameRoomInfo& aiRoomInfo) {
  return aiRoomInfo.stcowboygameroombaseinfo().eroomstate() == TavorinCommon_pb::ROOM_STATE_OVER;
}

// aiRoom says that the room is over, and TellEnd tells the player. While a result plays, or pushes wait,
// TellEnd puts that off until they have played. To take aiRoom, or to turn the table, would cut them off.
void EndOverRoom(gamedeskcowboy& aiDesk, const gamedeskcowboy::RoomInfo& aiRoom, bool aiIsToTurn = false) {
  if (aiDesk.GetRoomStateMgr()->HasToPlayOut()) return aiDesk.TellEnd();
  // Given: who has asked to turn the table reads on the turned one that the room is over.
  gamedeskcowboy& tDesk = aiIsToTurn ? aiDesk.Turn() : aiDesk;
  tDesk.GetGameRoom()->SetGameRoomInfo(aiRoom);
  tDesk.TellEnd();
}
}  // namespace

void protocolcentercowboy::SCEnterCowBoyGameRoomRsp(const Received<pb::SCEnterCowBoyGameRoomRsp>& aiRsp) {
  EnterCowboyGameRoom(aiRsp);
}

// The server has let the player in. His table may be open already, if the host has started it once more.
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
  G_Hub->miArrivals.OnEntered(tRoomId);
  if (IsOver(*tRoomInfo)) return EndOverRoom(*tDesk, tRoomInfo);
  tDesk->TakeWholeRoom(tRoomInfo, aiRsp.miRequest.miOrder);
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
  if (aiDesk.IsPlayingOut()) return;  // the room is over; the player is told after the last pushes
  const RoomInfo tRoomInfo = RoomOf(aiRsp);
  if (IsOver(*tRoomInfo)) return EndOverRoom(aiDesk, tRoomInfo, aiIsToTurn);
  Desk& tDesk = aiIsToTurn ? aiDesk.Turn() : aiDesk;
  tDesk.TakeWholeRoom(tRoomInfo, aiRsp.miRequest.miOrder);
  if (aiRsp->eerrcode() != 0) return RefuseRoom(tDesk, aiRsp->eerrcode());
  if (tIsAnswerLost) tDesk.AskForFirstChips();  // as that answer would have
  AskForMore(tDesk);
}

// All who are in the room, for the live standings. The table itself learns nothing from it.
void protocolcentercowboy::TakeUserList(const RoomAnswer& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk || !aiRsp->has_stcowboygameroominfo() || !TakeNewest(USER_LIST, aiRsp.miRequest)) return;
  tDesk->GetGameRoom()->SetAllUsernfoList(aiRsp->stcowboygameroominfo().vcowboyusergameinfonet());
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_REALTIMESITUATIONMAIN_DATA_UERLIST_PAG});
}

void protocolcentercowboy::SCCowboyGameRoomStateChange(
    const Received<pb::SCCowBoyGameRoomStateChange>& aiPush) {
  const RoomInfo tRoomInfo = RoomOf(aiPush);
  if (IsOfAwaitedTable(aiPush, RoomIdOf(*tRoomInfo))) {  // it has no desk yet
    miEarlyPush = aiPush;
    miEarlyPush.miRequest.miOrder = NextOrder();  // when it came
    return;
  }
  Desk* tDesk = FindDesk<Desk>(RoomIdOf(*tRoomInfo));
  if (!tDesk || tDesk->GetGameRoom()->GetForceStop()) return;  // GetForceStop is dormant: never true
  if (!tDesk->GetRoomStateMgr()->IsAheadOf(*tRoomInfo)) return tDesk->TakePush(aiPush);
  // The table is ahead of this push: a whole room has overtaken it, or the server was restarted, and counts
  // hands from 1 again. Only the next whole room tells which, and one may be under way already.
  if (!roomstatemgrbase::IsRoomUnderWay()) tDesk->GetRequests().AskForRoom();
}

}  // namespace tableclient
