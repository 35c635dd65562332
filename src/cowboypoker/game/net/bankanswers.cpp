// The answers about the bank, against which all others bet. Who wants to hold a share of it joins a queue,
// and puts up a stake. Only a dormant dialog asks for the bankers, to join the queue, or to leave it.
//
// The stake may leave his chips as he joins, and come back as he leaves the queue or the bank. That is
// neither lost nor won, so each answer here calls NoteOtherChips: by that the win which the table shows at
// the hand's end is worked out from the odds, and not from how his chips have changed.
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"

namespace tableclient {
namespace {
// Takes the own user's record, with the chips that the stake has left him. False: the answer lacks it.
bool TakeOwnRecord(gamedeskcowboy& aiDesk, const playercowboy::Seat& aiOwn, openrequests::Order aiAskedAt) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  tRoom.miOwnWin.NoteOtherChips();
  if (tRoom.GetBuyinClubID() >= 1) return true;  // given: who has bought in by a club keeps his old record
  if (aiOwn.stuserbaseinfonet().uuid() != tRoom.GetUuid()) {
    My_Scrp_log(" file=[protocolcentercowboy] fun=[takeownrecord]; of", aiOwn.stuserbaseinfonet().uuid());
    return false;
  }
  aiDesk.miOwnRecord.TakeBankAnswer(aiOwn, aiAskedAt);
  return true;
}

// Lists that were asked for before he joined the queue, or left it, don't know of that, and aren't shown.
template <class Answer>
void ShowBankers(gamedeskcowboy& aiDesk, const Answer& aiRsp) {
  if (GetOpenRequests().HasLater(Asked::Queue, aiRsp.miRequest)) return;
  const cowboy::Bankers tBankers{aiRsp->stcowboygameroombankinfos(), aiRsp->stselfcowboyusergameinfonet()};
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG, {}, tBankers});
}
}  // namespace

void protocolcentercowboy::SCGetBankInfosByRoomIdRsp(Desk& aiDesk,
                                                     const Received<pb::SCGetBankInfosByRoomIdRsp>& aiRsp) {
  if (TakeOwnRecord(aiDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    ShowBankers(aiDesk, aiRsp);
}

void protocolcentercowboy::SCCallBankRsp(const Received<pb::SCCallBankRsp>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return RefuseQueue(*tDesk, aiRsp->eerrcode());
  if (!TakeOwnRecord(*tDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    return GetOpenRequests().Reopen(aiRsp.miRequest);  // whether he has joined the queue is still unknown
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*tDesk->GetGameRoom());  // given: asks for the clubs' coins
  ShowBankers(*tDesk, aiRsp);
}

void protocolcentercowboy::SCCancelCallBankRsp(const Received<pb::SCCancelCallBankRsp>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) return RefuseQueue(*tDesk, aiRsp->eerrcode());
  tDesk->GetGameRoom()->miOwnWin.NoteOtherChips();
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*tDesk->GetGameRoom());  // given, as above
  ShowBankers(*tDesk, aiRsp);  // given: this answer's own record isn't taken
}

void protocolcentercowboy::RefuseQueue(Desk& aiDesk, int aiErrCode) {
  ErrorTips(aiErrCode, &aiDesk);
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG});
}

}  // namespace tableclient
