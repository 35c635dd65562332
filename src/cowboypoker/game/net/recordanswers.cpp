// The answers about past hands, other users and the bank. Most only go on to the screen that asked.
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {
namespace pb = TavorinCowBoy_pb;

namespace {
template <class Message>
cowboy::HandHistory HistoryOf(const Message& aiRsp) {
  return {{aiRsp.vcowboyhandresultinfo().begin(), aiRsp.vcowboyhandresultinfo().end()}};
}

// The desk of an answer about past hands. After a failure null: the screen that asked keeps what it shows.
template <class Message>
gamedeskcowboy* QuietDesk(const Received<Message>& aiRsp) {
  if (aiRsp->eerrcode() == 0) return FindDesk<gamedeskcowboy>(aiRsp, aiRsp->lgameroomid());
  My_Scrp_log(" file=[protocolcentercowboy] fun=[quietdesk];", Message::descriptor()->name(),
              aiRsp->eerrcode());
  return nullptr;
}

void SCGetCowBoyRoadMapRsp(const Received<pb::SCGetCowBoyRoadMapRsp>& aiRsp) {
  if (gamedeskcowboy* tDesk = QuietDesk(aiRsp))
    tDesk->GetEventMgr().Dispatch(
        {MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG, {}, cowboy::RoadMap{aiRsp}});
}

void SCGetCowBoyUpperBoardReviewRsp(const Received<pb::SCGetCowBoyUpperBoardReviewRsp>& aiRsp) {
  if (gamedeskcowboy* tDesk = QuietDesk(aiRsp))
    tDesk->GetEventMgr().Dispatch(
        {MSG_TYPE_ENUM_COWBOY_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, {}, cowboy::Review{aiRsp}});
}

void SCGetCowBoyLastNHandResultRsp(const Received<pb::SCGetCowBoyLastNHandResultRsp>& aiRsp) {
  gamedeskcowboy* tDesk = QuietDesk(aiRsp);
  if (!tDesk) return;
  const cowboy::HandHistory tHands = HistoryOf(*aiRsp);
  tDesk->GetGameRoom()->SetNHandResult(tHands);
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_N_HAND_HISTORY_MSG, {}, tHands});
}
}  // namespace

void protocolcentercowboy::TakeRecordAnswers() {
  using namespace TavorinCmd_pb;
  using Centre = protocolcentercowboy;
  KeepNewest({Cmd_SCGetCowBoyStandByListRsp, Cmd_SCGetCowBoyRoadMapRsp});
  // After a failure OnAnswer shows the player a tip, and calls no handler. What On names is called then, too.
  OnAnswer(Cmd_SCGetUserInfoV4Rsp, &TavorinHttpUser_pb::SCGetUserInfoV4Rsp::lgameroomid,
           &Centre::GetUserInfoV4Rsp);
  OnAnswer(Cmd_SCGetCowBoyStandByListRsp, &pb::SCGetCowBoyStandByListRsp::lroomid,
           &Centre::SCGetCowBoyStandByInfoListRsp);
  OnAnswer(Cmd_SCGetAllCowBoyGameRoomHandHistoryRsp, &pb::SCGetAllCowBoyGameRoomHandHistoryRsp::lgameroomid,
           &Centre::SCGetAllCowBoyGameRoomHandHistoryRsp);

  On<pb::SCGetCowBoyLastNHandResultRsp>(Cmd_SCGetCowBoyLastNHandResultRsp, &SCGetCowBoyLastNHandResultRsp);
  On<pb::SCGetCowBoyRoadMapRsp>(Cmd_SCGetCowBoyRoadMapRsp, &SCGetCowBoyRoadMapRsp);
  On<pb::SCGetCowBoyUpperBoardReviewRsp>(Cmd_SCGetCowBoyUpperBoardReviewRsp, &SCGetCowBoyUpperBoardReviewRsp);

  OnAnswer(Cmd_SCGetBankInfosByRoomIdRsp, &pb::SCGetBankInfosByRoomIdRsp::lgameroomid,
           &Centre::SCGetBankInfosByRoomIdRsp);
  On(Cmd_SCCallBankRsp, &Centre::SCCallBankRsp);
  On(Cmd_SCCancelCallBankRsp, &Centre::SCCancelCallBankRsp);
}

// Dormant: this answers an info card, and the cowboy table opens none. Nobody hears the event here.
void protocolcentercowboy::GetUserInfoV4Rsp(Desk& aiDesk,
                                            const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp) {
  if (!aiRsp->stuserbaseinfonetnetv4().has_stbaseinfo()) return;
  const auto& tUser = aiRsp->stuserbaseinfonetnetv4().stbaseinfo();
  aiDesk.GetGameRoom()->SetOtherUserBaseInfo({aiRsp, &tUser});
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) { aiUsers.UpdateUserBaseInfoByUuid(tUser.uuid(), tUser); });
  aiDesk.GetEventMgr().NextDispatch(
      {MSG_TYPE_ENUM_CRB_NOTYFY_UPDATE_INFOPAG_MSG, {}, InfoPagUser{tUser.uuid(), aiRsp->ldistance()}});
}

void protocolcentercowboy::SCGetCowBoyStandByInfoListRsp(
    Desk& aiDesk, const Received<pb::SCGetCowBoyStandByListRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
  ShowStandings(aiDesk, StandingsUpdate::SPECTATORS);
}

// Dormant: the client asks for the road map instead, and nobody hears the event with these hands.
void protocolcentercowboy::SCGetAllCowBoyGameRoomHandHistoryRsp(
    Desk& aiDesk, const Received<pb::SCGetAllCowBoyGameRoomHandHistoryRsp>& aiRsp) {
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG, {}, HistoryOf(*aiRsp)});
}

// From here on: the bank, against which the others bet. Who wants to hold a share of it puts up a stake, and
// joins a queue. Only a dormant dialog asks for the bankers and the queue.
namespace {
// Takes the own user's record from an answer, as his stake may have changed his chips. False: it lacks one.
bool TakeOwnRecord(gamedeskcowboy& aiDesk, const playercowboy::Seat& aiOwn, openrequests::Order aiAskedAt) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (tRoom.GetBuyinClubID() >= 1) return true;  // given: who has bought in by a club keeps his old record
  if (aiOwn.stuserbaseinfonet().uuid() != tRoom.GetUuid()) {
    My_Scrp_log(" file=[protocolcentercowboy] fun=[takeownrecord]; of", aiOwn.stuserbaseinfonet().uuid());
    return false;
  }
  tRoom.miOwnWin.NoteOtherChips();  // his stake may have come or gone: that is no win
  aiDesk.miOwnRecord.TakeBankers(aiOwn, aiAskedAt);
  return true;
}

// Lists that were asked for before he joined the queue, or left it, don't know of that, and aren't shown.
template <class Answer>
void ShowBankers(gamedeskcowboy& aiDesk, const Answer& aiRsp) {
  if (GetOpenRequests().HasLater(Asked::Queue, aiRsp.miRequest)) return;
  aiDesk.GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG,
       {},
       cowboy::Bankers{aiRsp->stcowboygameroombankinfos(), aiRsp->stselfcowboyusergameinfonet()}});
}
}  // namespace

void protocolcentercowboy::SCGetBankInfosByRoomIdRsp(Desk& aiDesk,
                                                     const Received<pb::SCGetBankInfosByRoomIdRsp>& aiRsp) {
  if (TakeOwnRecord(aiDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    ShowBankers(aiDesk, aiRsp);
}

// For the answer to joining the queue, or to leaving it. Null also after a refusal, which the player is told.
template <class Message>
protocolcentercowboy::Desk* protocolcentercowboy::DeskOfQueue(const Received<Message>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk || aiRsp->eerrcode() == 0) return tDesk;
  ErrorTips(aiRsp->eerrcode(), tDesk);
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG});  // given; unheard
  return nullptr;
}

void protocolcentercowboy::SCCallBankRsp(const Received<pb::SCCallBankRsp>& aiRsp) {
  Desk* tDesk = DeskOfQueue(aiRsp);
  if (!tDesk) return;
  if (!TakeOwnRecord(*tDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    return GetOpenRequests().Reopen(aiRsp.miRequest);  // whether he has joined the queue is still unknown
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*tDesk->GetGameRoom());  // given: asks for the clubs' coins
  ShowBankers(*tDesk, aiRsp);
}

void protocolcentercowboy::SCCancelCallBankRsp(const Received<pb::SCCancelCallBankRsp>& aiRsp) {
  Desk* tDesk = DeskOfQueue(aiRsp);
  if (!tDesk) return;
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*tDesk->GetGameRoom());  // given, as above
  ShowBankers(*tDesk, aiRsp);  // given: this answer's own record isn't taken
}

}  // namespace tableclient
