// The answers about other users, played hands and, for a dormant dialog, the bank. Most are only handed on to
// the screen that asked. The player is told of a failure by OnAnswer, which calls no handler then, or by
// DeskOfQueue. QuietDesk only logs it, under the name of the protocol centre, which this file is a part of.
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

// The desk of an answer whose failure the player isn't told of: the screens keep what they show.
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

// Takes the own user's record from an answer about the bank. False: the answer brings another user's.
bool TakeBankersRecord(gamedeskcowboy& aiDesk, const playercowboy::Seat& aiOwn,
                       openrequests::Order aiAskedAt) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  const bool tHasPaidByClub = tRoom.GetBuyinClubID() >= 1;
  if (tHasPaidByClub) return true;  // given: the record is neither checked nor taken
  if (aiOwn.stuserbaseinfonet().uuid() != tRoom.GetUuid()) {
    My_Scrp_log(" file=[protocolcentercowboy] fun=[takeownrecord]; of", aiOwn.stuserbaseinfonet().uuid());
    return false;
  }
  tRoom.miOwnWin.NoteOtherChips();  // his stake for the bank may have come or gone: that is no win
  aiDesk.miOwnRecord.TakeBankers(aiOwn, aiAskedAt);
  return true;
}

// A list that was asked for before the user joined the queue for the bank, or left it, doesn't know of that.
template <class Answer>
void ShowBankers(gamedeskcowboy& aiDesk, const Answer& aiRsp) {
  if (GetOpenRequests().HasLater(Asked::Queue, aiRsp.miRequest)) return;
  aiDesk.GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG,
       {},
       cowboy::Bankers{aiRsp->stcowboygameroombankinfos(), aiRsp->stselfcowboyusergameinfonet()}});
}

template <class Answer>
void ShowQueue(gamedeskcowboy& aiDesk, const Answer& aiRsp) {
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*aiDesk.GetGameRoom());  // given: asks for the clubs' coins
  ShowBankers(aiDesk, aiRsp);
}
}  // namespace

void protocolcentercowboy::TakeRecordAnswers() {
  using namespace TavorinCmd_pb;
  using Centre = protocolcentercowboy;
  OnAnswer(Cmd_SCGetUserInfoV4Rsp, &TavorinHttpUser_pb::SCGetUserInfoV4Rsp::lgameroomid,
           &Centre::GetUserInfoV4Rsp);
  OnAnswer(Cmd_SCGetCowBoyStandByListRsp, &pb::SCGetCowBoyStandByListRsp::lroomid,
           &Centre::SCGetCowBoyStandByInfoListRsp);
  KeepNewest({Cmd_SCGetCowBoyStandByListRsp, Cmd_SCGetCowBoyRoadMapRsp});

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

void protocolcentercowboy::GetUserInfoV4Rsp(Desk& aiDesk,
                                            const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp) {
  if (!aiRsp->stuserbaseinfonetnetv4().has_stbaseinfo()) return;
  const auto& tUser = aiRsp->stuserbaseinfonetnetv4().stbaseinfo();
  aiDesk.GetGameRoom()->SetOtherUserBaseInfo({aiRsp, &tUser});
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) { aiUsers.UpdateUserBaseInfoByUuid(tUser.uuid(), tUser); });
  // Dormant: nobody hears Caribbean stud's event here, as this table opens no info cards.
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

void protocolcentercowboy::SCGetBankInfosByRoomIdRsp(Desk& aiDesk,
                                                     const Received<pb::SCGetBankInfosByRoomIdRsp>& aiRsp) {
  if (TakeBankersRecord(aiDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    ShowBankers(aiDesk, aiRsp);
}

// The desk of an answer to joining the queue for the bank, or leaving it. Null after a failure, too.
template <class Message>
protocolcentercowboy::Desk* protocolcentercowboy::DeskOfQueue(const Received<Message>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk || aiRsp->eerrcode() == 0) return tDesk;
  ErrorTips(aiRsp->eerrcode(), tDesk);
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG});
  return nullptr;
}

void protocolcentercowboy::SCCallBankRsp(const Received<pb::SCCallBankRsp>& aiRsp) {
  Desk* tDesk = DeskOfQueue(aiRsp);
  if (!tDesk) return;
  const bool tIsOwn =
      TakeBankersRecord(*tDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder);
  if (!tIsOwn) return GetOpenRequests().Reopen(aiRsp.miRequest);  // whether he has joined is still unknown
  ShowQueue(*tDesk, aiRsp);
}

void protocolcentercowboy::SCCancelCallBankRsp(const Received<pb::SCCancelCallBankRsp>& aiRsp) {
  if (Desk* tDesk = DeskOfQueue(aiRsp)) ShowQueue(*tDesk, aiRsp);  // given: doesn't take the own record
}

}  // namespace tableclient
