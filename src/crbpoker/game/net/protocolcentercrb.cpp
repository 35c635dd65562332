#include "crbpoker/game/net/protocolcentercrb.h"

#include <algorithm>

#include "crbpoker/crbeventdata.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {
namespace {
using namespace TavorinCRB_pb;

// What a decision makes of the own state. In BETTING the ante is due; in CHECK he has seen his cards.
constexpr struct {
  int miAction;
  int miBefore;
  int miAfter;
} Local_Decisions[] = {
    {CRB_GAME_ACT_TYPE_BET, CRB_USER_GAME_STATE_BETTING, CRB_USER_GAME_STATE_BETED},
    {CRB_GAME_ACT_TYPE_RAISE, CRB_USER_GAME_STATE_CHECK, CRB_USER_GAME_STATE_RAISE},
    {CRB_GAME_ACT_TYPE_FOLD, CRB_USER_GAME_STATE_BETTING, CRB_USER_GAME_STATE_FOLD},
    {CRB_GAME_ACT_TYPE_FOLD, CRB_USER_GAME_STATE_CHECK, CRB_USER_GAME_STATE_FOLD},
};

// The server has accepted the own decision: gives the own seat the state and the chips after it.
void TakeDecision(const SCCrbGameActionRsp& aiRsp, CrbRecords::Seat& aiOwn) {
  if (aiRsp.has_lbettingid() && aiRsp.lbettingid() != aiOwn.lbettingid()) return;  // it was another turn's
  // If the answer doesn't name the decision, the chips tell: only a fold is free.
  const bool tIsFree =
      aiRsp.has_lremainstacks() ? aiRsp.lremainstacks() == aiOwn.lremainstacks() : aiRsp.lstacks() == 0;
  const auto* tDecision = std::ranges::find_if(Local_Decisions, [&](const auto& aiDecision) {
    if (aiDecision.miBefore != aiOwn.ecrbusergamestate()) return false;
    if (aiRsp.has_egameacttype()) return aiDecision.miAction == aiRsp.egameacttype();
    return (aiDecision.miAction == CRB_GAME_ACT_TYPE_FOLD) == tIsFree;
  });
  if (tDecision == std::end(Local_Decisions)) return;  // a push has brought the new state already
  aiOwn.set_ecrbusergamestate(tDecision->miAfter);
  if (tDecision->miAction == CRB_GAME_ACT_TYPE_FOLD) return;
  if (tDecision->miAction == CRB_GAME_ACT_TYPE_BET) {
    aiOwn.set_lbetstacks(aiRsp.lstacks());
    aiOwn.set_lpotantenum(aiRsp.lpotante());
  } else {
    aiOwn.set_lraisestacks(aiRsp.lstacks());
  }
  if (aiRsp.has_lremainstacks()) aiOwn.set_lremainstacks(aiRsp.lremainstacks());
}
}  // namespace

protocolcentercrb::protocolcentercrb()
    : protocolcenterrooms("protocolcentercrb", GAME_TYPE_CRB, MSG_TYPE_BASE_CRB) {
  using namespace TavorinCmd_pb;
  using namespace TavorinHttp_pb;
  using namespace TavorinHttpBillCRB_pb;
  using namespace Tavorin_pb;
  using Centre = protocolcentercrb;

  // The room and its hands. A handler named by On hears refusals, too; one named by OnAnswer only successes.
  On(Cmd_SCEnterCrbGameRoomRsp, &Centre::EnterCrbGameRoom<SCEnterCrbGameRoomRsp>);
  On(Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, &Centre::SCGetCrbGameRoomInfoByRoomIdRsp);
  On(Cmd_SCCrbGameRoomStateChange, &Centre::SCCrbGameRoomStateChange);
  On(Cmd_SCSystemCrbGameRoomMsg, &Centre::SCSystemCrbGameRoomMsg);

  // The own seat.
  On(Cmd_SCSitDownCrbGameRoomRsp, &Centre::SCSitDownCrbGameRoomRsp);
  On(Cmd_SCCrbBuyBuyInRsp, &Centre::SCCrbBuyBuyInRsp);
  On(Cmd_SCCrbGameActionRsp, &Centre::SCCrbGameActionRsp);
  OnAnswer(Cmd_SCUseDelayItemRsp, &SCUseDelayItemRsp::lgameroomid,
           &Centre::UseDelayItemRsp<SCUseDelayItemRsp>);

  // What the room's creator controls. A push shows each success. Given: he reads why a pause, an end or a
  // change of the approval is refused, but not the other three.
  On(Cmd_SCPauseCrbGameRsp, &Centre::PauseGameRsp<SCPauseCrbGameRsp>);
  OnAnswer(Cmd_SCCancelGameRsp, &SCCancelGameRsp::lgameroomid);
  OnAnswer(Cmd_SCSetCrbBuyinControlStateRsp, &SCSetCrbBuyinControlStateRsp::lgameroomid);
  OnLogged<SCForceStandupRsp>(Cmd_SCForceStandupRsp);
  OnLogged<SCKickUserInGameRsp>(Cmd_SCKickUserInGameRsp);
  OnLogged<SCCrbBuyinActionRsp>(Cmd_SCCrbBuyinActionRsp);

  // Records.
  On(Cmd_SCGetCrbBillInfoByBillIDRsp, &Centre::SCGetCrbBillInfoByBillIDRsp);
  OnAnswer(Cmd_SCGetCrbBillInfoByRoomIDRsp, &SCGetCrbBillInfoByRoomIDRsp::lgameroomid,
           &Centre::SCGetCrbBillInfoByRoomIDRsp);
  OnAnswer(Cmd_SCGetCrbStandByListRsp, &SCGetCrbStandByListRsp::lroomid,
           &Centre::GetStandByInfoListRsp<SCGetCrbStandByListRsp>);
  OnAnswer(Cmd_SCGetPokerCrbHandResultByHandIDRsp, &SCGetPokerCrbHandResultByHandIDRsp::lgameroomid,
           &Centre::SCGetPokerCrbHandResultByHandIDRsp);
  On(Cmd_SCSaveCrbFavoriteRsp, &Centre::SaveFavoriteRsp<SCSaveCrbFavoriteRsp>);
  On(Cmd_SCRemoveCrbFavoriteRsp, &Centre::RemoveFavoriteRsp<SCRemoveCrbFavoriteRsp>);
  KeepNewest({Cmd_SCGetCrbBillInfoByRoomIDRsp});  // drops a success that a newer one has overtaken

  // The own balances.
  On(Cmd_SCSystemUserMsg, &Centre::SystemUserMsg);
  OnAnswer(Cmd_SCGetCrbGameRoomLeagueClubsRsp, &SCGetCrbGameRoomLeagueClubsRsp::lgameroomid,
           &Centre::GetGameRoomLeagueClubsRsp<SCGetCrbGameRoomLeagueClubsRsp>);
  On(Cmd_SCGetUserLeagueCreditInfoRsp,
     &Centre::SCGetUserLeagueCreditInfoRsp<MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG>);
  KeepNewest({Cmd_SCGetUserLeagueCreditInfoRsp});
}

void protocolcentercrb::AskForBuyin(gamedeskcrb& aiDesk, bool aiIsShort) {
  const gameroomcrb& tRoom = *aiDesk.GetGameRoom();
  if (!tRoom.GetStateStandby() || tRoom.GetIsWaitingBuyinConfirmation()) return;
  if (tRoom.GetUserbInForcedBuyIn()) return aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
  if (aiIsShort) aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);
}

void protocolcentercrb::AskForBuyinAfterRoom(gamedeskcrb& aiDesk) {
  const gameroomcrb& tRoom = *aiDesk.GetGameRoom();
  const bool tIsPlaying = tRoom.IsOperationStatus() || tRoom.GetUserIsDeal();  // given: the dealer counts too
  AskForBuyin(aiDesk, !tIsPlaying && tRoom.LacksChips());
}

void protocolcentercrb::LeaveAsKicked(const gamedeskcrb& aiDesk) {
  // The host takes type 1 for "kicked out", and tells the player.
  CloseTable(aiDesk.GetGameRoomId(), {.miType = 1, .miRoomName = aiDesk.GetGameRoom()->GetGameRoomName()});
}

template <class Message>
void protocolcentercrb::EnterCrbGameRoom(const Received<Message>& aiRsp) {
  gamedeskcrb* tDesk = miTableEntry.EnterRoom(GAME_TYPE_CRB, aiRsp);  // opens the table if it isn't open yet
  if (!tDesk) return;  // refused, or the room has closed: EnterRoom has seen to that
  GetOpenRequests().SettleByRoom(aiRsp.miRequest);           // the room shows what came of earlier requests
  tDesk->GetRoomStateMgr()->ReconnectUpdate(RoomOf(aiRsp));  // in place of all that plays or waits
  tDesk->GetRequests().AskForClubs();
  AskForBuyinAfterRoom(*tDesk);
}

// Brings the table up to date after it missed something; or opens it, if the answer to entering was missed.
void protocolcentercrb::SCGetCrbGameRoomInfoByRoomIdRsp(
    const Received<TavorinCRB_pb::SCGetCrbGameRoomInfoByRoomIdRsp>& aiRsp) {
  if (IsOfAwaitedTable(aiRsp, aiRsp->lgameroomid())) return EnterCrbGameRoom(aiRsp);
  gamedeskcrb* tDesk = BeginAnewFrom(aiRsp);
  if (!tDesk) return;  // the table goes on as it was, has closed, or awaits a newer room
  gameroomcrb& tRoom = *tDesk->GetGameRoom();
  const auto& tKicked = aiRsp->stcrbgameroominfo().vkickeduserids();
  if (std::ranges::find(tKicked, tRoom.GetUuid()) != tKicked.end()) return LeaveAsKicked(*tDesk);
  tRoom.ClearEmptyUseItem();                                 // thrown items that the table hasn't played yet
  tRoom.SetKickOutIDList({tKicked.begin(), tKicked.end()});  // what reads it is dormant
  tDesk->GetRequests().AskForClubs();
  AskForBuyinAfterRoom(*tDesk);
  RedrawRoom(*tDesk);
  ClosePag(*tDesk, "waitingotherpag");  // given, though nothing opens it at this game
}

void protocolcentercrb::SCCrbGameRoomStateChange(
    const Received<TavorinCRB_pb::SCCrbGameRoomStateChange>& aiPush) {
  miTableEntry.NoteState(RoomIdOf(aiPush));  // a table that is yet to open will ask for the room again
  auto* tDesk = FindDesk<gamedeskcrb>(RoomIdOf(aiPush));
  if (!tDesk) return;
  tDesk->GetRoomStateMgr()->AddGameRoomStateChange(aiPush);
  AskIfSeatIsLost(*tDesk, RoomOf(aiPush));  // asks for the whole room if the push lacks the own seat
}

void protocolcentercrb::SCSitDownCrbGameRoomRsp(
    const Received<TavorinCRB_pb::SCSitDownCrbGameRoomRsp>& aiRsp) {
  // This answer may come unasked, as news of the open table. One from a former visit finds no desk.
  auto* tDesk = FindDeskOfSeat<gamedeskcrb>(aiRsp, RoomIdOf(aiRsp));
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  const bool tIsSeatUpdated = TakeNewSeat(*tDesk, RoomOf(aiRsp), aiRsp.miRequest);
  if (!tIsSeatUpdated) return;  // the answer is out of date, or lacks the seat: then the room is asked for
  EventMgr& tEventMgr = tDesk->GetEventMgr();
  tEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  tEventMgr.Dispatch({GAME_MSG_SITDOWN_NOTIFY_MSG});
  tEventMgr.NextDispatch({GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG});
  // Given: who still has chips, but too few for an ante, isn't asked here.
  const bool tHasNone = tDesk->GetGameRoom()->GetRemainStackByUuid() < 1;
  AskForBuyin(*tDesk, tHasNone);
  NextClosePag(*tDesk, "leavedeskpag");  // given, though nothing opens it at this game
}

void protocolcentercrb::SCCrbBuyBuyInRsp(const Received<TavorinCRB_pb::SCCrbBuyBuyInRsp>& aiRsp) {
  auto* tDesk = FindDesk<gamedeskcrb>(aiRsp, aiRsp->lgameroomid());  // or by the request's room
  if (!tDesk) return;
  gameroomcrb& tRoom = *tDesk->GetGameRoom();
  if (aiRsp->eerrcode() != 0) return RefuseBuyin(*tDesk, aiRsp->eerrcode(), aiRsp.miRequest);
  if (!TakeSeatWithChips(*tDesk, RoomOf(aiRsp), aiRsp.miRequest)) return;  // a push or a room brings them
  TellOfUser(*tDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tRoom.GetUuid());
  TellOfUser(*tDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tRoom.GetUuid());
  if (tRoom.GetIsWaitingBuyinConfirmation())  // the room's creator has to approve the purchase
    PopupPag(*tDesk, "crbwaitpag", WaitMode{LOCAL_CONTROL_ENABLE_WAITTING_TYPE});
}

void protocolcentercrb::SCCrbGameActionRsp(const Received<TavorinCRB_pb::SCCrbGameActionRsp>& aiRsp) {
  // Only one decision is open at a time: a refusal is of that one, whichever request it was matched with.
  if (aiRsp->eerrcode() != 0) GetOpenRequests().Settle(Asked::Decision);
  auto* tDesk = FindDesk<gamedeskcrb>(aiRsp, aiRsp->lroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  logging::Line(" file=[protocolcentercrb] fun=[SCCrbGameActionRsp]; lBettingID=[{}]", aiRsp->lbettingid());
  // The push that tells everybody waits until earlier ones have played. The own controls and stack don't.
  tDesk->UpdateSeats([&](playercrb& aiSeats) {
    if (auto* tOwn = aiSeats.GetUserGameInfoByUuid()) TakeDecision(*aiRsp, *tOwn);
  });
  tDesk->GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG,
       {},
       crb::OwnAction{aiRsp->egameacttype(), aiRsp->lstacks(), aiRsp->lremainstacks(), aiRsp->lpotante()}});
}

void protocolcentercrb::SCGetCrbBillInfoByBillIDRsp(
    const Received<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByBillIDRsp>& aiRsp) {
  const auto& tBill = aiRsp->stcrbbillbaseinfonet();
  TakeFinalBill(aiRsp, tBill.stcrbbillinfonet().lbillid(), {aiRsp, &tBill});
}

void protocolcentercrb::SCGetCrbBillInfoByRoomIDRsp(
    gamedeskcrb& aiDesk, const Received<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByRoomIDRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetRunningBill({aiRsp, &aiRsp->stcrbbillbaseinfonet()});
  ShowStandings(aiDesk, StandingsUpdate::PLAYERS);
}

void protocolcentercrb::SCGetPokerCrbHandResultByHandIDRsp(
    gamedeskcrb& aiDesk, const Received<TavorinHttp_pb::SCGetPokerCrbHandResultByHandIDRsp>& aiRsp) {
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG,
                                 {},
                                 crb::HandResult{{aiRsp, &aiRsp->stpokercrbhandresult()}}});
}

void protocolcentercrb::SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush) {
  tabledesk* tDesk = aiPush->has_stuserpushmsg() ? CurDesk() : nullptr;
  if (!tDesk) return;
  miCoinsMovedAt = NextOrder();  // a balance that was asked for before may be out of date
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG});
}

}  // namespace tableclient
