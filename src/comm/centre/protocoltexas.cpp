// The way from the other games to hold'em: notices of its tables, and the answers to entering one. The
// handlers are declared in protocolcenterbase.h. The cowboy game's centre hears only those about tournaments.
// CreateGameDesk closes the open table and opens a desk of hold'em, whose own protocol centre hears the next
// packets. A desk of the same room stays, with its old record. In an app without hold'em it closes nothing
// and gives no desk: the player stays.
#include <algorithm>

#include "comm/centre/protocolcenterbase.h"
#include "comm/requests/roomrequests.h"
#include "comm/requests/texasrequests.h"
#include "net/protocolcenter.h"

namespace tableclient {
namespace {
// The desk shows the record at once, and drops what its hand state machine plays or keeps waiting.
void ShowRoom(gamedeskbase& aiDesk, const std::shared_ptr<Tavorin_pb::GameRoomInfo>& aiRoomInfo) {
  roomstatemgrbase* tStates = aiDesk.GetRoomStateMgr();
  if (!tStates) return;
  tStates->ReconnectUpdate(aiRoomInfo);
  tStates->SetOldGameRoomGameState(aiRoomInfo->egamestate());
}

// A new desk for the tournament's table, or the open desk of the table from which it has moved the player.
gamedeskbase* OpenTournamentTable(std::int64_t aiTournament, std::int64_t aiRoomId,
                                  const std::shared_ptr<Tavorin_pb::GameRoomInfo>& aiRoomInfo) {
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (!tDesks.GetGameDeskFromMTTGameRoomId(aiTournament))
    return tDesks.CreateGameDesk(GAME_TYPE_TEXAS, {aiRoomId, aiRoomInfo, aiTournament});
  gamedeskbase* tMoved = tDesks.ChangeMTTGameRoomIDSocietyGameRoomId(aiTournament, aiRoomId, aiRoomInfo);
  if (tMoved) ShowRoom(*tMoved, aiRoomInfo);
  return tMoved;
}

// Given, for who comes from pineapple: he leaves the tournament's table at once, and sees none then. All else
// goes on as if he had stayed.
void LeaveTournamentTable(std::int64_t aiUuid, std::int64_t aiRoomId) {
  LeaveGameRoom(aiUuid, aiRoomId);
  G_Hub->miNetMgr->StopGame(aiRoomId);
}

std::int64_t RoomIdOf(const Tavorin_pb::GameRoomInfo& aiRoomInfo) {
  return aiRoomInfo.egameroomtype() == TavorinCommon_pb::GAME_ROOM_SNG  // a tournament at one table
             ? aiRoomInfo.stsnggameroombaseinfo().lgameroomid()
             : aiRoomInfo.stgameroombaseinfo().lgameroomid();
}

// The own player sits there without chips, and neither plays nor waits for the creator's consent.
bool MustBuyin(const Tavorin_pb::GameRoomInfo& aiRoomInfo, std::int64_t aiUuid) {
  if (aiRoomInfo.egameroomtype() == TavorinCommon_pb::GAME_ROOM_SNG) return false;
  const auto& tSeats = aiRoomInfo.vusergameinfos();
  const auto tSeat = std::ranges::find(tSeats, aiUuid, [](const auto& s) { return s.stuserinfo().uuid(); });
  if (tSeat == tSeats.end() || tSeat->lremainstacks() > 0 || tSeat->bwaitingbuyinconfirmation() > 0)
    return false;
  const int tState = tSeat->egamestate();  // who plays is in one from the blind to the all-in
  return tState < Tavorin_pb::USER_GAME_STATE_BLIND || tState > Tavorin_pb::USER_GAME_STATE_ALLIN;
}

void OpenTexasBuyin(gamedeskbase& aiDesk, int aiGameRoomType) {  // one of hold'em's four dialogs
  gameroombase& tRoom = *aiDesk.GetGameRoom();
  const bool tIsShortDeck = aiGameRoomType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK ||
                            aiGameRoomType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE;
  const std::string tPag = std::string("sitdownbuy") + (tRoom.GetIsLeagueID() ? "union" : "") +
                           (tIsShortDeck ? "shortduck" : "") + "pag";
  tRoom.SetBuywayPag(tPag);
  aiDesk.GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, tPag});
}
}  // namespace

void protocolcenterbase::SCSystemGameRoomMsg(const Received<Tavorin_pb::SCSystemGameRoomMsg>& aiPush) {
  for (const auto& tMsg : aiPush->vmsgs()) SystemGameRoomMsgDispose({aiPush, &tMsg});
}

void protocolcenterbase::SystemGameRoomMsgDispose(
    const Received<const Tavorin_pb::GameRoomMsg>& aiMsg) const {
  if (aiMsg->egamemessagetype() != Tavorin_pb::GAME_ROOM_MESSAGE_FULL_TABLE) return;
  // Given: mttstartpushpag shows every notice from hold'em, gamefullpushpag the full tables of the own game.
  SendToAllDesks(GAME_MSG_POPUP_PAG, "mttstartpushpag", RoomNotice{LOCAL_POP_TYPE_GAME_FULL, aiMsg});
}

void protocolcenterbase::SCSystemMTTGameRoomMsg(
    const Received<TavorinMTT_pb::SCSystemMTTGameRoomMsg>& aiPush) {
  for (const auto& tMsg : aiPush->vmsgs()) SystemMTTGameRoomMsgDispose({aiPush, &tMsg});
}

void protocolcenterbase::SystemMTTGameRoomMsgDispose(
    const Received<const TavorinMTT_pb::MTTGameRoomMsg>& aiMsg) const {
  const int tType = aiMsg->emttgamemessagetype();
  if (tType == TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_READYTOPLAY ||
      tType == TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_CANCEL) {
    SendToAllDesks(GAME_MSG_POPUP_PAG, "mttstartpushpag", RoomNotice{LOCAL_POP_TYPE_MTT, aiMsg});
  }
}

void protocolcenterbase::SCEnterMTTGameRoomRsp(const Received<TavorinMTT_pb::SCEnterMTTGameRoomRsp>& aiRsp) {
  const std::int64_t tTournament = aiRsp->lmttgameroomid();
  if (aiRsp->eerrcode() != 0) {  // given: the player is told of it only if the tournament's desk is open
    gamedeskbase* tOpen = G_Hub->GetGameDeskMgr().GetGameDeskFromMTTGameRoomId(tTournament);
    return ErrorTips(aiRsp->eerrcode(), dynamic_cast<tabledesk*>(tOpen));
  }
  const Received<Tavorin_pb::GameRoomInfo> tRoomInfo(aiRsp, aiRsp->mutable_stgameroominfo());
  const std::int64_t tRoomId = tRoomInfo->stgameroombaseinfo().lgameroomid();
  if (tRoomId < 1 || tTournament < 1)
    return My_Scrp_log(" file=[protocolcenter] fun=[scentermttgameroomrsp]; no table", tRoomId, tTournament);
  gamedeskbase* tDesk = OpenTournamentTable(tTournament, tRoomId, tRoomInfo);
  if (!tDesk) return;
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_NOTIFY_MTT_UPDATE_DESK_POS_MSG});  // dormant: nobody listens
  G_Hub->GamegLobal->SetIsStopSendPake(false);                                    // dormant: nobody reads it
  const std::int64_t tUuid = tDesk->GetGameRoom()->GetUuid();
  if (LeavesTournaments()) LeaveTournamentTable(tUuid, tRoomId);
  G_Hub->SetPokerTypeFromOtherGame(GAME_TYPE_TEXAS);  // its centre hears the packets from now on
  AskForTournament(tUuid, tRoomId, tTournament);
}

void protocolcenterbase::SCEnterGameRoomRsp(const Received<Tavorin_pb::SCEnterGameRoomRsp>& aiRsp) {
  // Given: the player is told of an error only if that room's desk is open.
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), FindDesk(aiRsp, aiRsp->lgameroomid()));
  const Received<Tavorin_pb::GameRoomInfo> tRoomInfo(aiRsp, aiRsp->mutable_stgameroominfo());
  const std::int64_t tRoomId = RoomIdOf(*tRoomInfo);
  if (tRoomId < 1) return My_Scrp_log(" file=[protocolcenter] fun=[scentergameroomrsp]; no room", tRoomId);
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  auto* tDesk = dynamic_cast<tabledesk*>(tDesks.CreateGameDesk(GAME_TYPE_TEXAS, {tRoomId, tRoomInfo}));
  if (!tDesk) return;
  tableroombase& tRoom = *tDesk->GetGameRoom();
  gameglobal& tGlobal = *G_Hub->GamegLobal;
  // Given: the host still hears the former table's club. A tournament's answer makes neither call.
  Host().ChangeGameRoomId(tRoomId, tGlobal.GetCurClubId());
  tGlobal.SetGlobalCurData(tRoomId);  // notes the room, its club, and whether it shows comments
  if (tRoom.GetIsLeagueID()) AskForTexasClubs(tRoom);
  const Tavorin_pb::GameRoomBaseInfo& tBase = tRoomInfo->stgameroombaseinfo();
  // A record tells of one pause. The room model lists each, for the countdowns of the app's hold'em screens.
  if (tBase.bgamepause() > 0) tRoom.AddPause(tBase.lgamepausetime());
  ShowRoom(*tDesk, tRoomInfo);                        // a desk that has stayed open shows an older one
  G_Hub->SetPokerTypeFromOtherGame(GAME_TYPE_TEXAS);  // its centre hears the packets from now on
  AskForTexasSetting(tRoom);
  if (MustBuyin(*tRoomInfo, tRoom.GetUuid())) OpenTexasBuyin(*tDesk, tRoomInfo->egameroomtype());
}

}  // namespace tableclient
