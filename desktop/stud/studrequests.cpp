// What the stud dealer answers to the requests that change its room.
#include <algorithm>

#include "desktop/stud/studdealer.h"
#include "proto/TavorinCmd.pb.h"

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace Tavorin_pb;

void StudDealer::Listen() {
  miClub.On(Cmd_CSEnterCrbGameRoom, this, &StudDealer::OnEnter);
  miClub.On(Cmd_CSGetCrbGameRoomInfoByRoomId, this, &StudDealer::OnRoomInfo);
  miClub.On(Cmd_CSSitDownCrbGameRoom, this, &StudDealer::OnSitDown);
  miClub.On(Cmd_CSCrbGameAction, this, &StudDealer::OnAction);
  miClub.On(Cmd_CSUseDelayItem, this, &StudDealer::OnDelay);
  miClub.On(Cmd_CSPauseCrbGame, this, &StudDealer::OnPause);
  miClub.On(Cmd_CSSetCrbBuyinControlState, this, &StudDealer::OnBuyInControl);
}

Dealer::Request StudDealer::GetEnterRequest() const {
  CSEnterCrbGameRoom tRequest;
  tRequest.set_uuid(miClub.GetUuid());
  tRequest.set_lcrbgameroomid(Club::ROOM_ID);
  tRequest.set_lclubid(Club::CLUB_ID);
  return {Cmd_CSEnterCrbGameRoom, tRequest.SerializeAsString()};
}

void StudDealer::OnEnter(const CSEnterCrbGameRoom&) {
  miClub.SetUserInside(true);
  const auto tFree = GetFreeSeats();
  if (miClub.GetOptions().miStakesUser && GetPos(miClub.GetUuid()) < 0 && !tFree.empty()) {
    SitDown(tFree.front(), *miClub.GetUser(miClub.GetUuid()));
  }
  auto tRsp = OfRoom<SCEnterCrbGameRoomRsp>();
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  miClub.Reply(Cmd_SCEnterCrbGameRoomRsp, tRsp);
}

void StudDealer::OnRoomInfo(const CSGetCrbGameRoomInfoByRoomId&) {
  auto tRsp = OfRoom<SCGetCrbGameRoomInfoByRoomIdRsp>();
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  miClub.Reply(Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, tRsp);
}

void StudDealer::OnSitDown(const CSSitDownCrbGameRoom& aiRequest) {
  const int tPos = aiRequest.iseat();
  const bool tIsFree = std::ranges::count(GetFreeSeats(), tPos) > 0 && GetPos(miClub.GetUuid()) < 0;
  if (tIsFree) SitDown(tPos, *miClub.GetUser(miClub.GetUuid()));
  auto tRsp = OfRoom<SCSitDownCrbGameRoomRsp>(tIsFree ? 0 : ERROR_CODE_TYPE_ROOM_NO_ENTRY);
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  miClub.Reply(Cmd_SCSitDownCrbGameRoomRsp, tRsp);
}

void StudDealer::OnAction(const CSCrbGameAction& aiRequest) {
  const int tPos = GetPos(miClub.GetUuid());
  int tError = ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;
  if (tPos >= 0 && aiRequest.lbettingid() == GetSeat(tPos).lbettingid()) {
    Seat& tSeat = GetSeat(tPos);
    switch (aiRequest.egameacttype()) {
      case CRB_GAME_ACT_TYPE_BET: tError = Bet(tSeat, aiRequest.lstacks(), aiRequest.lpotante()); break;
      case CRB_GAME_ACT_TYPE_FOLD: tError = Fold(tSeat); break;
      case CRB_GAME_ACT_TYPE_RAISE:
        tError =
            aiRequest.lstacks() == 3 * tSeat.lbetstacks() ? Raise(tSeat) : ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
        break;
      default: break;
    }
  }
  auto tRsp = OfRoom<SCCrbGameActionRsp>(tError);
  tRsp.set_egameacttype(aiRequest.egameacttype());
  tRsp.set_lstacks(aiRequest.lstacks());
  tRsp.set_lpotante(aiRequest.lpotante());
  tRsp.set_lremainstacks(tPos < 0 ? 0 : GetSeat(tPos).lremainstacks());
  tRsp.set_lbettingid(aiRequest.lbettingid());
  miClub.Reply(Cmd_SCCrbGameActionRsp, tRsp);
  if (tError == 0) PushState({miClub.GetUuid()}, false);
}

void StudDealer::OnDelay(const CSUseDelayItem& aiRequest) {
  auto tRsp = OfRoom<SCUseDelayItemRsp>();
  const int tPos = GetPos(miClub.GetUuid());
  if (tPos < 0 || !IsDeciding(GetSeat(tPos)) || aiRequest.lbettingid() != GetSeat(tPos).lbettingid()) {
    tRsp.set_eerrcode(ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  } else if (!miClub.GetWallets().PayDiamonds(GetSeat(tPos).idelaycost())) {
    tRsp.set_eerrcode(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
  } else {
    Seat& tSeat = GetSeat(tPos);
    tSeat.set_idelaytotaltimes(tSeat.idelaytotaltimes() + 1);
    tSeat.set_idelayduration(tSeat.idelayduration() + tSeat.idelaytimeunit());
    *tRsp.mutable_stuserbaseinfonet() = tSeat.stuserinfo();
    tRsp.set_lacttime(tSeat.lacttime());
    tRsp.set_idelaytotaltimes(tSeat.idelaytotaltimes());
    tRsp.set_idelaylong(tSeat.idelayduration());
    tRsp.set_idelaycost(tSeat.idelaycost());
    tRsp.set_idelaysingletime(tSeat.idelaytimeunit());
  }
  miClub.Reply(Cmd_SCUseDelayItemRsp, tRsp);
}

void StudDealer::OnPause(const CSPauseCrbGame& aiRequest) {
  miClub.Reply(Cmd_SCPauseCrbGameRsp, OfRoom<SCPauseCrbGameRsp>());
  Pause(aiRequest.bpausegame() > 0);
}

void StudDealer::OnBuyInControl(const CSSetCrbBuyinControlState& aiRequest) {
  miClub.Reply(Cmd_SCSetCrbBuyinControlStateRsp, OfRoom<SCSetCrbBuyinControlStateRsp>());
  const bool tIsOn = aiRequest.bbuyincontrol() > 0;
  miRoom.mutable_stcrbgameroombaseinfo()->set_bbuyincontrol(tIsOn);
  SCBuyinControlMsg tPush;
  auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
  tMsg.set_ebuyincontrolmessagetypedeny(tIsOn ? BUYIN_CONTROL_MESSAGE_TYPE_ENABLE
                                              : BUYIN_CONTROL_MESSAGE_TYPE_DISABLE);
  *tMsg.mutable_stcrbgameroombaseinfo() = miRoom.stcrbgameroombaseinfo();
  miClub.Push(Cmd_SCBuyinControlMsg, tPush);
}
