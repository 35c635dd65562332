// The commands of pineapple, and what their answers and pushes do to the table. On names a handler that hears
// every message of a command. OnAnswer names one that hears successes alone, and shows errors itself. Where
// it names none, and after OnLogged, an answer changes nothing: a push brings what the player has asked for.
#include "pofcpoker/game/net/protocolcenterpofc.h"

#include "comm/screen/lodingpag.h"
#include "pofcpoker/game/roomstate/roomstates.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient {

protocolcenterpofc::protocolcenterpofc()
    : protocolcenterrooms("protocolcenterpofc", GAME_TYPE_POFC, MSG_TYPE_BASE_POFC) {
  using namespace TavorinCmd_pb;
  using namespace TavorinHttp_pb;
  using namespace TavorinHttpBillOFC_pb;
  using namespace TavorinOFC_pb;
  using Centre = protocolcenterpofc;

  // The room and its hands.
  On(Cmd_SCEnterOfcGameRoomRsp, &Centre::EnterOfcGameRoom<SCEnterOfcGameRoomRsp>);
  On(Cmd_SCGetOfcGameRoomInfoByRoomIdRsp, &Centre::SCGetOfcGameRoomInfoByRoomIdRsp);
  On(Cmd_SCOfcGameRoomStateChange, &Centre::SCOfcGameRoomStateChange);
  On(Cmd_SCSystemOfcGameRoomMsg, &Centre::SCSystemOfcGameRoomMsg);

  // The own seat.
  On(Cmd_SCSitDownOfcGameRoomRsp, &Centre::SCSitDownOfcGameRoomRsp);
  On(Cmd_SCOfcBuyBuyInRsp, &Centre::SCOfcBuyBuyInRsp);
  On(Cmd_SCPlaceCardsRsp, &Centre::SCPlaceCardsRsp);
  OnLogged<SCAutoPlaceCardsRsp>(Cmd_SCAutoPlaceCardsRsp);
  OnLogged<SCClientAutoPlaceCardsRsp>(Cmd_SCClientAutoPlaceCardsRsp);
  On(Cmd_SCCheckClientAutoPlaceFeeRsp, &Centre::SCCheckClientAutoPlaceFeeRsp);
  OnAnswer(Cmd_SCOfcUseDelayItemRsp, &SCOfcUseDelayItemRsp::lgameroomid,
           &Centre::UseDelayItemRsp<SCOfcUseDelayItemRsp>);
  OnAnswer(Cmd_SCCancelDelegateOfcGameRoomRsp, &SCCancelDelegateOfcGameRoomRsp::lofcgameroomid);

  // What the room's creator controls.
  On(Cmd_SCPauseOfcGameRsp, &Centre::PauseGameRsp<SCPauseOfcGameRsp>);
  OnAnswer(Cmd_SCCancelOfcGame, &SCCancelOfcGameRsp::lgameroomid);
  OnAnswer(Cmd_SCSetOfcBuyinControlStateRsp, &SCSetOfcBuyinControlStateRsp::lgameroomid);
  OnLogged<SCOfcForceStandupRsp>(Cmd_SCOfcForceStandupRsp);

  // Records.
  On(Cmd_SCGetOfcBillInfoByBillIDRsp, &Centre::SCGetOfcBillInfoByBillIDRsp);
  OnAnswer(Cmd_SCGetOfcBillInfoByRoomIDRsp, &SCGetOfcBillInfoByRoomIDRsp::lgameroomid,
           &Centre::SCGetOfcBillInfoByRoomIDRsp);
  OnAnswer(Cmd_SCGetOfcStandByInfoListRsp, &SCGetOfcStandByListRsp::lroomid,
           &Centre::GetStandByInfoListRsp<SCGetOfcStandByListRsp>);
  OnAnswer(Cmd_SCGetPokerOfcHandResultByHandIDRsp, &SCGetPokerOfcHandResultByHandIDRsp::lgameroomid,
           &Centre::SCGetPokerOfcHandResultByHandIDRsp);
  On(Cmd_SCSaveOfcFavoriteRsp, &Centre::SaveFavoriteRsp<SCSaveOfcFavoriteRsp>);
  On(Cmd_SCRemoveOfcFavoriteRsp, &Centre::RemoveFavoriteRsp<SCRemoveOfcFavoriteRsp>);

  // The own balances.
  OnAnswer(Cmd_SCGetOfcGameRoomLeagueClubsRsp, &SCGetOfcGameRoomLeagueClubsRsp::lgameroomid,
           &Centre::SCGetOfcGameRoomLeagueClubsRsp);
  On(Cmd_SCGetUserLeagueCreditInfoRsp,
     &Centre::SCGetUserLeagueCreditInfoRsp<MSG_TYPE_ENUM_NOTYFY_CLUB_COIN_REFRESH_MSG>);

  KeepNewest({Cmd_SCGetOfcBillInfoByRoomIDRsp, Cmd_SCGetUserLeagueCreditInfoRsp});
}

bool protocolcenterpofc::CostsSeat(int aiErrCode) const {
  return aiErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_CLUB_LOSE_LIMIT_BUYIN ||
         protocolcenterseated::CostsSeat(aiErrCode);
}

// Given: an empty list changes nothing.
void protocolcenterpofc::SCGetOfcGameRoomLeagueClubsRsp(
    gamedeskpofc& aiDesk, const Received<TavorinOFC_pb::SCGetOfcGameRoomLeagueClubsRsp>& aiRsp) {
  if (!aiRsp->vclubbaseinfos().empty()) GetGameRoomLeagueClubsRsp(aiDesk, aiRsp);
}

void protocolcenterpofc::AskForBuyin(gamedeskpofc& aiDesk) {
  const gameroompofc& tRoom = *aiDesk.GetGameRoom();
  if (!tRoom.GetStateStandby() || tRoom.GetIsWaitingBuyinConfirmation()) return;
  if (tRoom.GetUserbInForcedBuyIn()) return aiDesk.NextOpenBuyin(BUY_TYPE_FORCED);
  if (tRoom.GetRemainStackByUuid() < tRoom.GetlMinCoinToContinue()) aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);
}

void protocolcenterpofc::PrepareTable(gamedeskpofc& aiDesk, const BaseInfo& aiBaseInfo) {
  gameroompofc& tRoom = *aiDesk.GetGameRoom();
  tRoom.AddPauseDataList(aiBaseInfo);  // dormant: nothing reads the pauses
  aiDesk.GetRequests().AskForClubs();
  AskForBuyin(aiDesk);
  aiDesk.ShowPokerMarkerPag(tRoom.GetUserShowPokerMarker() && tRoom.GetIsGameStart());  // the card tracker
  aiDesk.UpdateDeskLogo();
}

template <class Message>
void protocolcenterpofc::EnterOfcGameRoom(const Received<Message>& aiRsp) {
  const bool tWasOpen = G_Hub->GetGameDesk(RoomIdOf(aiRsp));
  gamedeskpofc* tDesk = miTableEntry.EnterRoom(GAME_TYPE_POFC, aiRsp);
  if (!tDesk) return;  // the player was refused, or the room has closed
  if (!tWasOpen) return PrepareTable(*tDesk, aiRsp->stofcgameroominfo().stofcgameroombaseinfo());
  // A table that was open already may have missed pushes while another game was played.
  if (!IsUnsettled(Asked::Room)) tDesk->GetRequests().AskForRoom();  // the answer leads to PrepareTable
}

// Brings a table up to date that has missed something; or opens it, if the answer to entering was missed.
void protocolcenterpofc::SCGetOfcGameRoomInfoByRoomIdRsp(
    const Received<TavorinOFC_pb::SCGetOfcGameRoomInfoByRoomIdRsp>& aiRsp) {
  if (IsOfAwaitedTable(aiRsp, aiRsp->lgameroomid())) return EnterOfcGameRoom(aiRsp);
  gamedeskpofc* tDesk = BeginAnewFrom(aiRsp);
  if (!tDesk) return;
  // The card tracker starts over, with the cards in sight.
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_POFC_POKER_DATA_RESET_MSG});
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG});
  PrepareTable(*tDesk, aiRsp->stofcgameroominfo().stofcgameroombaseinfo());
  const gameroompofc& tRoom = *tDesk->GetGameRoom();
  if (tRoom.GetLeaveTableUserNums() <= 0) return ClosePag(*tDesk, "waitingotherpag");  // nobody is away
  if (tRoom.GetIsGameStart()) tDesk->WaitForOthers(tabledesk::When::Now);
}

void protocolcenterpofc::SCOfcGameRoomStateChange(
    const Received<TavorinOFC_pb::SCOfcGameRoomStateChange>& aiPush) {
  const std::int64_t tRoomId = RoomIdOf(aiPush);
  miTableEntry.NoteState(tRoomId);  // also for a table that is about to open
  auto* tDesk = FindDesk<gamedeskpofc>(aiPush, tRoomId);
  if (!tDesk) return;
  const RoomInfo tRoomInfo = Deciphered(*tDesk, aiPush);  // changes aiPush, which the state gets below
  if (!tRoomInfo) return;
  auto tState = pofc::CreateGameStateObj(*tDesk, aiPush);
  if (!tState)
    return My_Scrp_log(" file=[protocolcenterpofc] fun=[scofcgameroomstatechange]; in no state of the game");
  tDesk->GetRoomStateMgr()->AddGameRoomState(std::move(tState));
  AskIfSeatIsLost(*tDesk, tRoomInfo);  // if the push lacks the own new seat, asks for the whole room
}

void protocolcenterpofc::ShowOwnSeat(gamedeskpofc& aiDesk) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_SITDOWN_NOTIFY_MSG});
}

void protocolcenterpofc::SCSitDownOfcGameRoomRsp(
    const Received<TavorinOFC_pb::SCSitDownOfcGameRoomRsp>& aiRsp) {
  auto* tDesk = FindDeskOfSeat<gamedeskpofc>(aiRsp, RoomIdOf(aiRsp));  // none if asked at a former visit
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  if (!TakeNewSeat(*tDesk, Deciphered(*tDesk, aiRsp), aiRsp.miRequest)) return;  // late, or no seat in it
  ShowOwnSeat(*tDesk);
  tDesk->GetEventMgr().NextDispatch({GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG});  // opens one that is due
  // Given: who sits down is asked for chips only if he has none. AskForBuyin asks also who has too few.
  const gameroompofc& tRoom = *tDesk->GetGameRoom();
  if (tRoom.GetRemainStackByUuid() < 1 && !tRoom.GetIsWaitingBuyinConfirmation())
    tDesk->NextOpenBuyin(BUY_TYPE_SITDOWN);
  if (!tRoom.GetUserIsLeaveDeskByUuid()) NextClosePag(*tDesk, "leavedeskpag");
  if (tRoom.GetIsGameStart()) tDesk->WaitForOthers(tabledesk::When::Now);
}

void protocolcenterpofc::SCOfcBuyBuyInRsp(const Received<TavorinOFC_pb::SCOfcBuyBuyInRsp>& aiRsp) {
  auto* tDesk = FindDesk<gamedeskpofc>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return RefuseBuyin(*tDesk, aiRsp->eerrcode(), aiRsp.miRequest);
  // The answer may be for a former seat, or lack the own one: then a whole room or a push brings the chips.
  if (!TakeSeatWithChips(*tDesk, Deciphered(*tDesk, aiRsp), aiRsp.miRequest)) return;
  const gameroompofc& tRoom = *tDesk->GetGameRoom();
  TellOfUser(*tDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tRoom.GetUuid());
  ShowOwnSeat(*tDesk);  // the answer to the sit-down may have been lost
  if (tRoom.GetIsWaitingBuyinConfirmation())
    PopupPag(*tDesk, "pofcwaitpag", WaitMode{LOCAL_CONTROL_ENABLE_WAITTING_TYPE});
}

// The player isn't told of a refusal. The whole room is asked for: it says what is still to be placed.
void protocolcenterpofc::SCPlaceCardsRsp(const Received<TavorinOFC_pb::SCPlaceCardsRsp>& aiRsp) {
  LogAnswer(aiRsp);
  if (aiRsp->eerrcode() == 0) return;  // the next state of the hand shows the cards
  tabledesk* tDesk = FindDesk(aiRsp, aiRsp->lroomid());
  if (!tDesk) return;
  GetOpenRequests().Reopen(aiRsp.miRequest);  // while it is open, the client goes on asking for the room
  tDesk->GetRequests().AskForRoom();
}

void protocolcenterpofc::CloseLoadingProtoPag() {
  ShowAnswerWait(false);
  G_Hub->SendEventToAllGameDesk({MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_PROTO_MSG});
}

void protocolcenterpofc::SCCheckClientAutoPlaceFeeRsp(
    const Received<TavorinOFC_pb::SCCheckClientAutoPlaceFeeRsp>& aiRsp) {
  CloseLoadingProtoPag();  // whatever the answer says
  tabledesk* tDesk = FindDesk(aiRsp, aiRsp->lroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  const auto& tRows = aiRsp->vofcrowcardinfo();
  tDesk->GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_MSG, {}, pofc::AutoPlace{{tRows.begin(), tRows.end()}}});
}

void protocolcenterpofc::SCGetOfcBillInfoByBillIDRsp(
    const Received<TavorinHttpBillOFC_pb::SCGetOfcBillInfoByBillIDRsp>& aiRsp) {
  const auto& tBill = aiRsp->stofcbillbaseinfonet();
  TakeFinalBill(aiRsp, tBill.stofcbillinfonet().lbillid(), {aiRsp, &tBill});  // keeps aiRsp alive
}

void protocolcenterpofc::SCGetOfcBillInfoByRoomIDRsp(
    gamedeskpofc& aiDesk, const Received<TavorinHttpBillOFC_pb::SCGetOfcBillInfoByRoomIDRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetRunningBill({aiRsp, &aiRsp->stofcbillbaseinfonet()});
  ShowStandings(aiDesk, StandingsUpdate::PLAYERS);
}

void protocolcenterpofc::SCGetPokerOfcHandResultByHandIDRsp(
    gamedeskpofc& aiDesk, const Received<TavorinHttp_pb::SCGetPokerOfcHandResultByHandIDRsp>& aiRsp) {
  const pofc::HandResult tHand{{aiRsp, &aiRsp->stpokerofchandresult()}};
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_POFC_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, {}, tHand});
}

}  // namespace tableclient
