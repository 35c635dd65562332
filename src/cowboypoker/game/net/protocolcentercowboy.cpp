// The commands of the cowboy game, its error tips, and the answers that bring the whole room.
#include "cowboypoker/game/net/protocolcentercowboy.h"

#include "comm/tips/errorpag.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "gameglobal.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpBillCowBoy.pb.h"

namespace tableclient {

using namespace TavorinCommon_pb;

namespace {
// Whether aiOne is of an earlier moment. It may still be the newer one: a restarted server begins at hand 1.
bool IsBehind(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiOne,
              const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiOther) {
  const auto tOne = cowboy::MomentOf(aiOne), tOther = cowboy::MomentOf(aiOther);
  return aiOne.ihandid() < aiOther.ihandid() || (tOne && tOther && *tOne < *tOther);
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
  KeepNewest({Cmd_SCGetUserBaseInfoRsp, Cmd_SCGetCowBoyGameRoomLeagueClubsRsp});

  TakeRecordAnswers();
  OnLogged<TavorinHttpBillCowBoy_pb::SCGetCowBoyBillInfoByRoomIDRsp>(Cmd_SCGetCowBoyBillInfoByRoomIDRsp);
}

void protocolcentercowboy::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiCallback) {
  auto* tDesk = dynamic_cast<Desk*>(aiDesk);
  if (!tDesk) return protocolcenterbase::ErrorTips(aiErrCode, aiDesk, aiCallback);
  switch (aiErrCode) {
    case ERROR_CODE_TYPE_NO_GAME_ROOM: return tDesk->ShowRoomClosed();
    case ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY:
      return PopupPag(*tDesk, "cowboygotoshoppag", ShopPrompt{SHOP_NEED_COINS});
    case ERROR_CODE_TYPE_BEYOND_THE_LIMIT:
    case ERROR_CODE_TYPE_THE_ILLEGAL_BUYING:
    case ERROR_CODE_TYPE_NO_COWBOY_ALLOWED:
      return NextPopupPag(*tDesk, "cowboyweaktipspag", WeakTips{ErrorText(CowboyThemeTables, aiErrCode)});
    default: return protocolcenterbase::ErrorTips(aiErrCode, tDesk, aiCallback);
  }
}

void protocolcentercowboy::ShowTip(tabledesk& aiDesk, const char* aiTextKey) {
  NextPopupPag(aiDesk, aiDesk.PagName("weaktipspag"), WeakTips{CowboyThemeTables.Text(aiTextKey)});
}

const protocolcentercowboy::User* protocolcentercowboy::GeUserGameInfoNetFromRsp(std::int64_t aiUuid,
                                                                                 RoomInfo aiRoomInfo) {
  return GetPosIdAndUserGameInfoNet(aiUuid, playercowboy(std::move(aiRoomInfo))).second;
}

bool protocolcentercowboy::TakeUser(Desk& aiDesk, const RoomInfo& aiRoomInfo, std::int64_t aiUuid) {
  const User* tUser = GeUserGameInfoNetFromRsp(aiUuid, aiRoomInfo);
  if (!tUser) return false;
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) {
    // No bet is taken back: a record that lacks one is older.
    const User* tListed = aiUsers.GetUserGameInfoByUuid(aiUuid);
    const auto tBets = [](const User& aiUser) { return playercowboy::GetSum(aiUser.stcowboybetinfos()); };
    if (!tListed || tBets(*tListed) <= tBets(*tUser)) aiUsers.UpdateUserInfoByUuidWithAppend(aiUuid, *tUser);
  });
  return true;
}

void protocolcentercowboy::RemoveUser(Desk& aiDesk, std::int64_t aiUuid) {
  aiDesk.UpdateSeats([=](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(aiUuid); });
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG});
  if (aiUuid != aiDesk.GetGameRoom()->GetUuid()) return;
  aiDesk.NextOpenBuyin(BUY_TYPE_CLOSE_ALL);
  aiDesk.GetEventMgr().NextDispatch({MSG_TYPE_ENUM_COWBOY_CLEAR_OPERATION_FLAG_MSG});  // nobody hears it
}

// aiAskedAt dates a whole room, miShownAt what the table shows. An older room only tells of the own user.
bool protocolcentercowboy::IsOlderRoom(const Desk& aiDesk, const RoomInfo& aiRoomInfo,
                                       openrequests::Order aiAskedAt) {
  if (aiAskedAt >= aiDesk.miShownAt) return false;  // nothing newer is shown, whatever its hand's number
  // A room from between two hands has no moment: since it was asked for, the next hand may have begun.
  return !cowboy::MomentOf(*aiRoomInfo) ||
         IsBehind(*aiRoomInfo, *aiDesk.GetRoomStateMgr()->GetNewestRoomInfo());
}

void protocolcentercowboy::TakeWholeRoom(Desk& aiDesk, const RoomInfo& aiRoomInfo,
                                         openrequests::Order aiAskedAt) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  tRoom.SetMyUserInfo(aiRoomInfo->stselfcowboyusergameinfonet());
  if (IsOlderRoom(aiDesk, aiRoomInfo, aiAskedAt)) {
    aiDesk.miOwnRecord.TakeOlderRoom(aiRoomInfo, aiAskedAt);  // it may still tell whether he is in
    tRoom.miOwnChips.TrustRecord(*aiRoomInfo);
    aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
    // The table is up to date, but an open review or road may have missed its answer.
    aiDesk.GetEventMgr().NextDispatch({GAME_MSG_RECONNECT_UPDATE_MSG});
    return aiDesk.GetEventMgr().NextDispatch({MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG});
  }
  aiDesk.miShownAt = std::max(aiDesk.miShownAt, aiAskedAt);
  // News that came since it was asked for may differ on whether the own user is in: the next room decides.
  if (!aiDesk.miOwnRecord.TakeRoom(aiRoomInfo, aiAskedAt)) aiDesk.GetRequests().AskForRoom();
  aiDesk.GetRoomStateMgr()->ReconnectUpdate(aiRoomInfo);  // drops the pushes that wait, and redraws
  tRoom.miOwnChips.TrustRecord(*aiRoomInfo);              // may drop bets that it lacks
}

void protocolcentercowboy::AskForMore(const Desk& aiDesk) {
  const gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (tRoom.GetIsLeagueID()) cowboy::SendCSGetCowBoyGameRoomLeagueClubs(tRoom);
  cowboy::SendCSGetCowboyLastNHandResult(tRoom);
}

void protocolcentercowboy::AskForFirstChips(Desk& aiDesk) {
  if (aiDesk.GetGameRoom()->GetMyRemainChip() < 1) aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);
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
  GetOpenRequests().SettleByRoom(aiRsp.miRequest);  // it shows what came of open requests
  if (!G_Hub->GetGameDesk(tRoomId))
    G_Hub->GetGameDeskMgr().CreateGameDesk(GAME_TYPE_COWBOY, {tRoomId, tRoomInfo});
  Desk* tDesk = FindDesk<Desk>(tRoomId);
  if (!tDesk) return;
  G_Hub->OnTableEntered(tRoomId);
  if (tRoomInfo->stcowboygameroombaseinfo().eroomstate() == ROOM_STATE_OVER) return tDesk->ShowRoomClosed();
  TakeWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest.miOrder);
  const auto tEarly = std::exchange(miEarlyPush, {});
  if (tEarly && GetOpenRequests().IsSinceEntry(miEarlyPushAt)) SCCowboyGameRoomStateChange(tEarly);
  AskForMore(*tDesk);
}

// Opens or turns a table, or brings what one missed. An open table takes its room even with an error.
void protocolcentercowboy::SCGetCowBoyGameRoomInfoByRoomIDRsp(
    const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>& aiRsp) {
  if (aiRsp->type() == cowboy::ROOM_INFO_ALL_USERS) return TakeUserList(aiRsp);
  if (IsAwaited(aiRsp, aiRsp->lgameroomid())) return EnterCowboyGameRoom(aiRsp);  // not open yet
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  const RoomInfo tRoomInfo = RoomOf(aiRsp);
  const bool tHasRoom = RoomIdOf(*tRoomInfo) > 0;
  const bool tIsOver = tRoomInfo->stcowboygameroombaseinfo().eroomstate() == ROOM_STATE_OVER;
  // If it settles a join or a purchase whose answer was lost, it opens the first buy-in, as that would have.
  const auto tIsAsking = [] { return IsUnsettled(Asked::Seat) || IsUnsettled(Asked::Purchase); };
  const bool tWasAsking = tIsAsking();
  if (tHasRoom) GetOpenRequests().SettleByRoom(aiRsp.miRequest);

  // A table that is about to close only plays its last results.
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  if (tRoom.miDelayMessageOverPag || (tIsOver && tDesk->DeferEnd())) return;
  const bool tIsToTurn = tRoom.TakeRotationRequest(aiRsp.miRequest.miSeqNo);
  // A table that has closed isn't turned: it keeps the dialog that says so.
  if (tIsToTurn && tHasRoom && !G_Hub->GamegLobal->GetIsOverGmaeState())
    tDesk = TurnTable(*tDesk, tRoomInfo, aiRsp.miRequest.miOrder);
  if (tIsOver) {
    tDesk->GetGameRoom()->SetGameRoomInfo(tRoomInfo);
    return tDesk->ShowRoomClosed();
  }

  if (tHasRoom) TakeWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest.miOrder);
  if (aiRsp->eerrcode() != 0) return RefuseRoom(*tDesk, aiRsp->eerrcode());
  if (tWasAsking && !tIsAsking()) AskForFirstChips(*tDesk);
  if (tHasRoom) AskForMore(*tDesk);
}

// All who are in the room, for the live standings. The table itself learns nothing from it.
void protocolcentercowboy::TakeUserList(
    const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk || !aiRsp->has_stcowboygameroominfo() || IsOvertaken(USER_LIST_ANSWER, aiRsp.miRequest)) return;
  tDesk->GetGameRoom()->SetAllUsernfoList(aiRsp->stcowboygameroominfo().vcowboyusergameinfonet());
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_REALTIMESITUATIONMAIN_DATA_UERLIST_PAG});
}

protocolcentercowboy::Desk* protocolcentercowboy::TurnTable(Desk& aiDesk, const RoomInfo& aiRoomInfo,
                                                            openrequests::Order aiAskedAt) {
  const std::int64_t tRoomId = aiDesk.GetGameRoomId();
  const bool tIsOlder = IsOlderRoom(aiDesk, aiRoomInfo, aiAskedAt);
  const RoomInfo tShown = tIsOlder ? aiDesk.GetRoomStateMgr()->GetNewestRoomInfo() : aiRoomInfo;
  // The new desk is built from this record, so what is known of the own user goes into it first.
  const bool tIsSure = tIsOlder || aiDesk.miOwnRecord.TakeRoom(aiRoomInfo, aiAskedAt);
  const bool tToLandscape = !cowboy::GetCowBoyIsLandscape();
  G_Hub->GetGameDeskMgr().RemoveALLGameDesk();  // the old one lives on until the frame ends
  cowboy::SetCowBoyIsLandscape(tToLandscape);
  G_Hub->TurnView(tToLandscape ? VIEW_ROTATE_LANDSCAPE : VIEW_ROTATE_PORTRAIT);
  auto* tDesk =
      static_cast<Desk*>(G_Hub->GetGameDeskMgr().CreateGameDesk(GAME_TYPE_COWBOY, {tRoomId, tShown}));
  tDesk->GoOnFrom(aiDesk);  // with what the room's record doesn't hold, as bets on their way
  if (!tIsSure) tDesk->GetRequests().AskForRoom();  // whether he is in: by now the record agrees with itself
  return tDesk;
}

void protocolcentercowboy::SCCowboyGameRoomStateChange(
    const Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>& aiPush) {
  const std::int64_t tRoomId = RoomIdOf(aiPush->stcowboygameroominfo());
  if (IsAwaited(aiPush, tRoomId)) miEarlyPush = aiPush, miEarlyPushAt = NextOrder();  // for the entry
  Desk* tDesk = FindDesk<Desk>(tRoomId);
  if (!tDesk || tDesk->GetGameRoom()->GetForceStop()) return;  // the latter is dormant
  if (aiPush->stcowboygameroominfo().has_ihandid() &&
      IsBehind(aiPush->stcowboygameroominfo(), *tDesk->GetRoomStateMgr()->GetNewestRoomInfo())) {
    // Where no whole room has overtaken it, the server has begun anew.
    if (!roomstatemgrbase::IsRoomUnderWay()) tDesk->GetRequests().AskForRoom();
    return;
  }
  tDesk->miShownAt = NextOrder();
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  const auto tShown = [&] { return std::pair(tRoom.GetStateStandby(), tRoom.GetMyRemainChip()); };
  const auto tBefore = tShown();
  if (tDesk->miOwnRecord.TakePush(RoomOf(aiPush)))  // false: what it tells of the own user is older
    tRoom.miOwnChips.TrustRecord(aiPush->stcowboygameroominfo());
  tDesk->GetRoomStateMgr()->AddGameRoomStateChange(aiPush);  // if it is news, it plays after those that wait
  // The push has changed the own record before the answer that should have, or in its place.
  if (tShown() != tBefore) tDesk->GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

void protocolcentercowboy::SCCancelCowBoyGameRsp(Desk& aiDesk,
                                                 const Received<TavorinCowBoy_pb::SCCancelCowBoyGameRsp>&) {
  ShowTip(aiDesk, "STR_TEXT_CREATOR_SELF_HAS_CLOSED_GAME");
}

}  // namespace tableclient
