// The requests that the stud dealer answers itself; services answer the others. What begins with Serve is
// answered alike at every table with seats: seateddealer.h.
#include "desktop/stud/studdealer.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace Tavorin_pb;

void StudDealer::Listen() {
  ServeEnter<CSEnterCrbGameRoom, SCEnterCrbGameRoomRsp>(Cmd_CSEnterCrbGameRoom);
  ServeRoomInfo<CSGetCrbGameRoomInfoByRoomId, SCGetCrbGameRoomInfoByRoomIdRsp>(
      Cmd_CSGetCrbGameRoomInfoByRoomId);
  ServeSitDown<CSSitDownCrbGameRoom, SCSitDownCrbGameRoomRsp>(Cmd_CSSitDownCrbGameRoom);
  ServeDelay<CSUseDelayItem, SCUseDelayItemRsp>(Cmd_CSUseDelayItem);
  ServePause<CSPauseCrbGame, SCPauseCrbGameRsp>(Cmd_CSPauseCrbGame);
  ServeBuyInControl<CSSetCrbBuyinControlState, SCSetCrbBuyinControlStateRsp>(Cmd_CSSetCrbBuyinControlState);
  miClub.On(Cmd_CSCrbGameAction, this, &StudDealer::OnAction);
}

Dealer::Request StudDealer::GetEnterRequest() const {
  CSEnterCrbGameRoom tRequest;
  tRequest.set_uuid(miClub.GetUuid());
  tRequest.set_lcrbgameroomid(Club::ROOM_ID);
  tRequest.set_lclubid(Club::CLUB_ID);
  return {Cmd_CSEnterCrbGameRoom, tRequest.SerializeAsString()};
}

void StudDealer::OnAction(const CSCrbGameAction& aiRequest) {
  const int tPos = GetPos(miClub.GetUuid());
  int tError = ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;  // also for the betting id of an earlier hand
  if (tPos >= 0 && aiRequest.lbettingid() == GetSeat(tPos).lbettingid()) {
    Seat& tSeat = GetSeat(tPos);
    switch (aiRequest.egameacttype()) {  // lpotante is the jackpot bet
      case CRB_GAME_ACT_TYPE_BET: tError = Bet(tSeat, aiRequest.lstacks(), aiRequest.lpotante()); break;
      case CRB_GAME_ACT_TYPE_FOLD: tError = Fold(tSeat); break;
      case CRB_GAME_ACT_TYPE_RAISE:  // it names the whole stake, ante included
        tError = aiRequest.lstacks() == (1 + stud::RAISE_ANTES) * tSeat.lbetstacks()
                     ? Raise(tSeat)
                     : ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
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
  if (tError == 0) PushState({miClub.GetUuid()}, /*aiIsStateChange=*/false);
}

}  // namespace tableclient
