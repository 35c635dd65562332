// The commands of Caribbean stud, and what their answers and pushes do to the table.
#include "crbpoker/game/net/protocolcentercrb.h"

#include <algorithm>

#include "crbpoker/crbeventdata.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"

namespace {
CClientPlatform& Host() { return CClientPlatform::sharedClientPlatform(); }

bool IsOperationStatus(const gameroomcrb& aiRoom) {  // the own countdown runs
  const auto tState = aiRoom.GetUserGameStateByUuid();
  return tState == TavorinCRB_pb::CRB_USER_GAME_STATE_BETTING ||
         tState == TavorinCRB_pb::CRB_USER_GAME_STATE_CHECK;
}
}  // namespace

protocolcentercrb::protocolcentercrb()
    : protocolcenterof("protocolcentercrb", GAME_TYPE_CRB, MSG_TYPE_BASE_CRB) {
  using namespace TavorinCmd_pb;
  using namespace TavorinCRB_pb;
  using namespace TavorinHttp_pb;
  using namespace TavorinHttpBillCRB_pb;
  using namespace TavorinHttpUser_pb;
  using namespace Tavorin_pb;
  using Centre = protocolcentercrb;

  // The room and its hands.
  On(Cmd_SCEnterCrbGameRoomRsp, &Centre::SCEnterCrbGameRoomRsp);
  On(Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, &Centre::SCGetCrbGameRoomInfoByRoomIdRsp);
  On(Cmd_SCCrbGameRoomStateChange, &Centre::SCCrbGameRoomStateChange);
  On(Cmd_SCSystemCrbGameRoomMsg, &Centre::SCSystemCrbGameRoomMsg);
  On(Cmd_SCReconnectRsp, &Centre::ReconnectRsp, Key::Fixed);

  // The own seat.
  On(Cmd_SCSitDownCrbGameRoomRsp, &Centre::SCSitDownCrbGameRoomRsp);
  On(Cmd_SCCrbBuyBuyInRsp, &Centre::SCCrbBuyBuyInRsp);
  OnAnswer(Cmd_SCStandUpRsp, &SCStandUpRsp::lgameroomid);
  OnAnswer(Cmd_SCCrbGameActionRsp, &SCCrbGameActionRsp::lroomid, &Centre::SCCrbGameActionRsp);
  OnAnswer(Cmd_SCUseDelayItemRsp, &SCUseDelayItemRsp::lgameroomid,
           &Centre::UseDelayItemRsp<SCUseDelayItemRsp>);

  // What the room's creator controls.
  OnAnswer(Cmd_SCStartGameRsp, &SCStartGameRsp::lroomid, &Centre::SCStartGameRsp);
  OnAnswer(Cmd_SCPauseCrbGameRsp, &SCPauseCrbGameRsp::lgameroomid);
  OnAnswer(Cmd_SCCancelGameRsp, &SCCancelGameRsp::lgameroomid);
  OnAnswer(Cmd_SCSetCrbBuyinControlStateRsp, &SCSetCrbBuyinControlStateRsp::lgameroomid);
  OnLogged<SCForceStandupRsp>(Cmd_SCForceStandupRsp);
  OnLogged<SCKickUserInGameRsp>(Cmd_SCKickUserInGameRsp);
  OnLogged<SCCrbBuyinActionRsp>(Cmd_SCCrbBuyinActionRsp);
  On(Cmd_SCBuyinControlMsg, &Centre::BuyinControlPushMsg);

  // Records.
  On(Cmd_SCGetCrbBillInfoByBillIDRsp, &Centre::SCGetCrbBillInfoByBillIDRsp);
  OnAnswer(Cmd_SCGetCrbBillInfoByRoomIDRsp, &SCGetCrbBillInfoByRoomIDRsp::lgameroomid,
           &Centre::SCGetCrbBillInfoByRoomIDRsp);
  OnAnswer(Cmd_SCGetCrbStandByListRsp, &SCGetCrbStandByListRsp::lroomid, &Centre::SCGetCrbStandByInfoListRsp);
  OnAnswer(Cmd_SCGetPokerCrbHandResultByHandIDRsp, &SCGetPokerCrbHandResultByHandIDRsp::lgameroomid,
           &Centre::SCGetPokerCrbHandResultByHandIDRsp);
  On(Cmd_SCSaveCrbFavoriteRsp, &Centre::SCSaveCrbFavoriteRsp);
  On(Cmd_SCRemoveCrbFavoriteRsp, &Centre::SCRemoveCrbFavoriteRsp);

  // Other players, chat and items.
  OnAnswer(Cmd_SCGetUserInfoV4Rsp, &SCGetUserInfoV4Rsp::lgameroomid, &Centre::GetUserInfoV4Rsp);
  OnAnswer(Cmd_SCRemarkUserNickNameRsp, &SCRemarkUserNickNameRsp::lgameroomid,
           &Centre::RemarkUserNickNameRsp);
  On(Cmd_SCPushMsg, &Centre::PushMsg);
  On(Cmd_SCSendMsgRsp, &Centre::SCSendMsgRsp);
  On(Cmd_SCUseItemRsp, &Centre::UseItemRsp);
  On(Cmd_SCUseItemPushMsg, &Centre::UseItemPushMsg);

  // The own settings and balances.
  On(Cmd_SCSetChattingMuteRsp, &Centre::SCSetChattingMuteRsp);
  On(Cmd_SCSetTableThemeRsp, &Centre::SCSetTableThemeRsp);
  On(Cmd_SCSystemUserMsg, &Centre::SystemUserMsg);
  OnAnswer(Cmd_SCGetCrbGameRoomLeagueClubsRsp, &SCGetCrbGameRoomLeagueClubsRsp::lgameroomid,
           &Centre::GetGameRoomLeagueClubsRsp<SCGetCrbGameRoomLeagueClubsRsp>);
  On(Cmd_SCUserApplyLeagueCreditCoinRsp, &Centre::SCUserApplyLeagueCreditCoinRsp);
  On(Cmd_SCGetUserLeagueCreditInfoRsp, &Centre::SCGetUserLeagueCreditInfoRsp);

  // Other tables.
  On(Cmd_SCSystemGameRoomMsg, &Centre::SCSystemGameRoomMsg);
  On(Cmd_SCSystemMTTGameRoomMsg, &Centre::SCSystemMTTGameRoomMsg);
  On(Cmd_SCEnterGameRoomRsp, &Centre::SCEnterGameRoomRsp);
  On(Cmd_SCEnterMTTGameRoomRsp, &Centre::SCEnterMTTGameRoomRsp);
}

bool protocolcentercrb::HasErrorCallback(int aiErrCode) const {
  switch (aiErrCode) {
    case TavorinCommon_pb::ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH_BUYIN:
    case TavorinCommon_pb::ERROR_CODE_TYPE_CLUB_HAS_BEAN_FROZEN:
    case TavorinCommon_pb::ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN:
    case TavorinCommon_pb::ERROR_CODE_TYPE_ROOM_NO_ENTRY: return true;
    default: return false;
  }
}

void protocolcentercrb::AskForBuyin(gamedeskcrb& aiDesk) {
  const gameroomcrb& tRoom = *aiDesk.GetGameRoom();
  if (!tRoom.GetStateStandby() || tRoom.GetIsWaitingBuyinConfirmation()) return;
  if (tRoom.GetUserbInForcedBuyIn()) return NextOpenBuyin(aiDesk, BUY_TYPE_FORCED);
  if (IsOperationStatus(tRoom) || tRoom.GetUserIsDeal()) return;
  if (tRoom.GetRemainStackByUuid() < tRoom.GetlMinCoinToContinue()) NextOpenBuyin(aiDesk, BUY_TYPE_SITDOWN);
}

void protocolcentercrb::LeaveAsKicked(const gamedeskcrb& aiDesk) {
  const std::string tRoomName = aiDesk.GetGameRoom()->GetGameRoomName();
  G_Hub->miNetMgr->StopGame(aiDesk.GetGameRoomId());
  G_Hub->GetHubEvent().NextDispatch(
      {SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, {}, LeaveStage{1, tRoomName}});
}

void protocolcentercrb::SendCSGetCrbGameRoomLeagueClubs(const gameroomcrb& aiRoom) {
  if (!aiRoom.GetIsLeagueID()) return;
  TavorinCRB_pb::CSGetCrbGameRoomLeagueClubs tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgameroomid(aiRoom.GetGameRoomId());
  SendPacket(TavorinCmd_pb::Cmd_CSGetCrbGameRoomLeagueClubs, tRequest);
}

void protocolcentercrb::SCEnterCrbGameRoomRsp(const Received<TavorinCRB_pb::SCEnterCrbGameRoomRsp>& aiRsp) {
  if (aiRsp->eerrcode() != 0) return;
  const std::int64_t tRoomId = aiRsp->stcrbgameroominfo().stcrbgameroombaseinfo().lcrbgameroomid();
  if (tRoomId < 1) {
    My_Scrp_log(" file=[protocolcentercrb] fun=[scentercrbgameroomrsp]; no room", tRoomId);
    return;
  }
  const RoomInfo tRoomInfo = RoomOf(aiRsp);
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (!tDesks.GetGameDesk(tRoomId)) tDesks.CreateGameDesk(GAME_TYPE_CRB, {tRoomId, tRoomInfo});
  auto* tDesk = FindDesk<gamedeskcrb>(tRoomId);
  if (!tDesk) return;
  tDesk->GetRoomStateMgr()->ReconnectUpdate(tRoomInfo);
  G_Hub->GamegLobal->SetGlobalCurData(tRoomId);
  Host().ChangeGameRoomId(tRoomId, G_Hub->GamegLobal->GetCurClubId());
  SendCSGetCrbGameRoomLeagueClubs(*tDesk->GetGameRoom());
  AskForBuyin(*tDesk);
}

// Brings the table up to date after it missed something.
void protocolcentercrb::SCGetCrbGameRoomInfoByRoomIdRsp(
    const Received<TavorinCRB_pb::SCGetCrbGameRoomInfoByRoomIdRsp>& aiRsp) {
  auto* tDesk = FindDesk<gamedeskcrb>(aiRsp->lgameroomid());
  if (!tDesk) return;
  gameroomcrb& tRoom = *tDesk->GetGameRoom();
  const RoomInfo tRoomInfo = RoomOf(aiRsp);
  const bool tIsError = aiRsp->eerrcode() != 0;
  if (aiRsp->stcrbgameroominfo().stcrbgameroombaseinfo().bclosedgame() > 0) {
    if (!tIsError) tRoom.SetGameRoomInfo(tRoomInfo);
    return tDesk->EndGame();
  }
  if (tIsError) return ErrorTips(aiRsp->eerrcode(), tDesk);
  if (!tRoomInfo) {
    My_Scrp_log(" file=[protocolcentercrb] fun=[scgetcrbgameroominfobyroomidrsp]; no room");
    return;
  }
  tDesk->GetRoomStateMgr()->ReconnectUpdate(tRoomInfo);
  const auto& tKicked = tRoomInfo->vkickeduserids();
  if (std::ranges::find(tKicked, tRoom.GetUuid()) != tKicked.end()) return LeaveAsKicked(*tDesk);
  tRoom.ClearEmptyUseItem();
  tRoom.SetKickOutIDList({tKicked.begin(), tKicked.end()});
  SendCSGetCrbGameRoomLeagueClubs(tRoom);
  AskForBuyin(*tDesk);
  RedrawRoom(*tDesk);
  ClosePag(*tDesk, "waitingotherpag");
}

void protocolcentercrb::SCCrbGameRoomStateChange(
    const Received<TavorinCRB_pb::SCCrbGameRoomStateChange>& aiPush) {
  const std::int64_t tRoomId = aiPush->stcrbgameroominfo().stcrbgameroombaseinfo().lcrbgameroomid();
  if (auto* tDesk = FindDesk<gamedeskcrb>(tRoomId)) tDesk->GetRoomStateMgr()->AddGameRoomStateChange(aiPush);
}

void protocolcentercrb::SCSitDownCrbGameRoomRsp(
    const Received<TavorinCRB_pb::SCSitDownCrbGameRoomRsp>& aiRsp) {
  // An error comes without a room.
  const std::int64_t tRoomId = aiRsp->stcrbgameroominfo().stcrbgameroombaseinfo().lcrbgameroomid();
  auto* tDesk = FindDesk<gamedeskcrb>(tRoomId != 0 ? tRoomId : G_Hub->GamegLobal->GetCurGameRoomId());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  if (!TakeOwnSeat(*tDesk, RoomOf(aiRsp))) return;
  EventMgr& tEventMgr = tDesk->GetEventMgr();
  tEventMgr.Dispatch({MSG_TYPE_ENUM_CRB_UPDATE_USER_STATE_MSG});
  tEventMgr.Dispatch({MSG_TYPE_ENUM_CRB_SITDOWN_NOTIFY_MSG});
  tEventMgr.NextDispatch({MSG_TYPE_ENUM_CRB_UPDATE_WAIT_PAG_PAUSE_PAG_MSG});
  // Whoever sits down is asked for chips only when there are none; the dealer too.
  const gameroomcrb& tRoom = *tDesk->GetGameRoom();
  const bool tIsForced = tRoom.GetUserbInForcedBuyIn();
  if ((tIsForced || tRoom.GetRemainStackByUuid() < 1) && !tRoom.GetIsWaitingBuyinConfirmation()) {
    NextOpenBuyin(*tDesk, tIsForced ? BUY_TYPE_FORCED : BUY_TYPE_SITDOWN);
  }
  NextClosePag(*tDesk, "leavedeskpag");
}

void protocolcentercrb::SCCrbBuyBuyInRsp(const Received<TavorinCRB_pb::SCCrbBuyBuyInRsp>& aiRsp) {
  auto* tDesk = FindDesk<gamedeskcrb>(aiRsp->lgameroomid());
  if (!tDesk) return;
  const gameroomcrb& tRoom = *tDesk->GetGameRoom();
  const std::int64_t tUuid = tRoom.GetUuid();
  if (aiRsp->eerrcode() != 0) {
    // Who can't buy in, and does not go to the shop for it, gives the seat up.
    return ErrorTips(aiRsp->eerrcode(), tDesk, [tUuid, tRoomId = tRoom.GetGameRoomId()] {
      Tavorin_pb::CSStandUp tRequest;
      tRequest.set_uuid(tUuid);
      tRequest.set_lroomid(tRoomId);
      SendPacket(TavorinCmd_pb::Cmd_CSStandUp, tRequest);
    });
  }
  if (!TakeOwnSeat(*tDesk, RoomOf(aiRsp))) return;
  TellOfUser(*tDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tUuid);
  TellOfUser(*tDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tUuid);
  if (tRoom.GetIsWaitingBuyinConfirmation()) {
    PopupPag(*tDesk, "crbwaitpag", WaitMode{LOCAL_CONTROL_ENABLE_WAITTING_TYPE});
  }
}

void protocolcentercrb::SCCrbGameActionRsp(gamedeskcrb& aiDesk,
                                           const Received<TavorinCRB_pb::SCCrbGameActionRsp>& aiRsp) {
  aiDesk.GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG,
       {},
       crb::OwnAction{aiRsp->egameacttype(), aiRsp->lstacks(), aiRsp->lremainstacks(), aiRsp->lpotante()}});
}

void protocolcentercrb::SCGetCrbBillInfoByBillIDRsp(
    const Received<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByBillIDRsp>& aiRsp) {
  const auto& tBill = aiRsp->stcrbbillbaseinfonet();
  auto* tDesk = FindDesk<gamedeskcrb>(tBill.stcrbbillinfonet().lbillid());  // it goes by the room's id
  if (!tDesk) return;
  if (aiRsp->eerrcode() == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM) {
    // To ask again would bring the same answer.
    return PopupPag(*tDesk, "errorpag", ErrorTip{aiRsp->eerrcode()});
  }
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  tDesk->GetGameRoom()->SetGetBillInfoByRoom({aiRsp, &tBill});
  ShowStatistics(*tDesk);
}

void protocolcentercrb::SCGetCrbBillInfoByRoomIDRsp(
    gamedeskcrb& aiDesk, const Received<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByRoomIDRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetGetBillInfoByRoom({aiRsp, &aiRsp->stcrbbillbaseinfonet()});
  ShowStandings(aiDesk, 0);
}

void protocolcentercrb::SCGetCrbStandByInfoListRsp(
    gamedeskcrb& aiDesk, const Received<TavorinCRB_pb::SCGetCrbStandByListRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
  ShowStandings(aiDesk, 1);
}

void protocolcentercrb::SCGetPokerCrbHandResultByHandIDRsp(
    gamedeskcrb& aiDesk, const Received<TavorinHttp_pb::SCGetPokerCrbHandResultByHandIDRsp>& aiRsp) {
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_CRB_UPDATE_POKER_HANDRESULT_BY_HAND_MSG,
                                 {},
                                 crb::HandResult{{aiRsp, &aiRsp->stpokercrbhandresult()}}});
}

void protocolcentercrb::SCSaveCrbFavoriteRsp(const Received<TavorinHttp_pb::SCSaveCrbFavoriteRsp>& aiRsp) {
  tabledesk* tDesk = FindDesk(aiRsp->lgameroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0)
    return ShowWeakTips(*tDesk, "WEAK_TIPS_WRONG_ICON", "STR_TEXT_COLLECTION_FAULT_TIPS");
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_COLLECTION_SUCCESS_PAG});
  ShowWeakTips(*tDesk, "WEAK_TIPS_CONFORM_ICON", "STR_TEXT_COLLECTION_TIPS");
}

void protocolcentercrb::SCRemoveCrbFavoriteRsp(
    const Received<TavorinHttp_pb::SCRemoveCrbFavoriteRsp>& aiRsp) {
  tabledesk* tDesk = FindDesk(aiRsp->lroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) {
    return ShowWeakTips(*tDesk, "WEAK_TIPS_WRONG_ICON", "STR_TEXT_REMOVE_COLLECTION_FAULT_TIPS");
  }
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_REMOVE_COLLECTION_SUCCESS_PAG});
  ShowWeakTips(*tDesk, "WEAK_TIPS_CONFORM_ICON", "STR_TEXT_REMOVE_COLLECTION_TIPS");
}

void protocolcentercrb::SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush) {
  tabledesk* tDesk = aiPush->has_stuserpushmsg() ? CurDesk() : nullptr;
  if (tDesk) tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_NOTYFY_PUSH_USER_REFRESH_MSG});
}

void protocolcentercrb::SCGetUserLeagueCreditInfoRsp(
    const Received<TavorinHttpClub_pb::SCGetUserLeagueCreditInfoRsp>& aiRsp) {
  tabledesk* tDesk = CurDesk();
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  if (!aiRsp->stclubusercrditinfo().has_lcreditbalance()) return;
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_CRB_NOTYFY_CLUB_COIN_REFRESH_MSG,
                                     {},
                                     LeagueCredit{aiRsp->stclubusercrditinfo().lcreditbalance()}});
}
