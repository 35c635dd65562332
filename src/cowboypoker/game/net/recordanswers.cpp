// The answers about other users, played hands and the bank. Most are only handed on to the screen that asked.
// The player hears of a failure where OnAnswer names the handler, and not where that asks for a QuietDesk.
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

// A list that was asked for before the user joined the queue for the bank, or left it, doesn't know of that.
template <class Answer>
void ShowBankers(gamedeskcowboy& aiDesk, const Answer& aiRsp) {
  if (GetOpenRequests().HasLater(Asked::Queue, aiRsp.miRequest)) return;
  aiDesk.GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG,
       {},
       cowboy::Bankers{aiRsp->stcowboygameroombankinfos(), aiRsp->stselfcowboyusergameinfonet()}});
}

}  // namespace

void protocolcentercowboy::TakeRecordAnswers() {
  using namespace TavorinCmd_pb;
  using Centre = protocolcentercowboy;
  OnAnswer(Cmd_SCGetUserInfoV4Rsp, &TavorinHttpUser_pb::SCGetUserInfoV4Rsp::lgameroomid,
           &Centre::GetUserInfoV4Rsp);
  OnAnswer(Cmd_SCGetCowBoyStandByListRsp, &pb::SCGetCowBoyStandByListRsp::lroomid,
           &Centre::SCGetCowBoyStandByInfoListRsp);
  // Of these, what a newer one has overtaken is dropped. The second is the room's answer with users alone.
  KeepNewest({Cmd_SCGetCowBoyStandByListRsp, USER_LIST_ANSWER, Cmd_SCGetCowBoyRoadMapRsp});

  OnAnswer(Cmd_SCGetAllCowBoyGameRoomHandHistoryRsp, &pb::SCGetAllCowBoyGameRoomHandHistoryRsp::lgameroomid,
           &Centre::SCGetAllCowBoyGameRoomHandHistoryRsp);
  On(Cmd_SCGetCowBoyLastNHandResultRsp, &Centre::SCGetCowBoyLastNHandResultRsp);
  // Each goes to its screen as it came: by that event, as that struct.
  On(Cmd_SCGetCowBoyRoadMapRsp, &Centre::HandOn<MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG,
                                                cowboy::RoadMap, pb::SCGetCowBoyRoadMapRsp>);
  On(Cmd_SCGetCowBoyUpperBoardReviewRsp,
     &Centre::HandOn<MSG_TYPE_ENUM_COWBOY_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, cowboy::Review,
                     pb::SCGetCowBoyUpperBoardReviewRsp>);

  OnAnswer(Cmd_SCGetBankInfosByRoomIdRsp, &pb::SCGetBankInfosByRoomIdRsp::lgameroomid,
           &Centre::SCGetBankInfosByRoomIdRsp);
  On(Cmd_SCCallBankRsp, &Centre::BankQueueRsp<pb::SCCallBankRsp>);
  On(Cmd_SCCancelCallBankRsp, &Centre::BankQueueRsp<pb::SCCancelCallBankRsp>);
}

void protocolcentercowboy::GetUserInfoV4Rsp(Desk& aiDesk,
                                            const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp) {
  if (!aiRsp->stuserbaseinfonetnetv4().has_stbaseinfo()) return;
  const auto& tUser = aiRsp->stuserbaseinfonetnetv4().stbaseinfo();
  aiDesk.GetGameRoom()->SetOtherUserBaseInfo({aiRsp, &tUser});
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) { aiUsers.UpdateUserBaseInfoByUuid(tUser.uuid(), tUser); });
  // The info cards of this table listen to Caribbean stud's event.
  aiDesk.GetEventMgr().NextDispatch(
      {MSG_TYPE_ENUM_CRB_NOTYFY_UPDATE_INFOPAG_MSG, {}, InfoPagUser{tUser.uuid(), aiRsp->ldistance()}});
}

void protocolcentercowboy::SCGetCowBoyStandByInfoListRsp(
    Desk& aiDesk, const Received<pb::SCGetCowBoyStandByListRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
  ShowStandings(aiDesk, 1);  // the spectators
}

// Dormant: the client asks for the road map instead, and nobody hears the event with these hands.
void protocolcentercowboy::SCGetAllCowBoyGameRoomHandHistoryRsp(
    Desk& aiDesk, const Received<pb::SCGetAllCowBoyGameRoomHandHistoryRsp>& aiRsp) {
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG, {}, HistoryOf(*aiRsp)});
}

// The desk of an answer whose failure the player isn't told of: the screens keep what they show.
template <class Message>
protocolcentercowboy::Desk* protocolcentercowboy::QuietDesk(const Received<Message>& aiRsp) {
  if (aiRsp->eerrcode() == 0) return FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  My_Scrp_log(" file=[protocolcentercowboy] fun=[quietdesk];", Message::descriptor()->name(),
              aiRsp->eerrcode());
  return nullptr;
}

void protocolcentercowboy::SCGetCowBoyLastNHandResultRsp(
    const Received<pb::SCGetCowBoyLastNHandResultRsp>& aiRsp) {
  Desk* tDesk = QuietDesk(aiRsp);
  if (!tDesk) return;
  tDesk->GetGameRoom()->SetNHandResult(HistoryOf(*aiRsp));
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_N_HAND_HISTORY_MSG, {}, HistoryOf(*aiRsp)});
}

template <int Event, class Data, class Message>
void protocolcentercowboy::HandOn(const Received<Message>& aiRsp) {
  if (Desk* tDesk = QuietDesk(aiRsp)) tDesk->GetEventMgr().Dispatch({Event, {}, Data{aiRsp}});
}

// Takes the own record that a banker answer brings; a spectator doesn't join by it. Given: who has bought in
// through a club keeps the one that the table has. False: the answer brings another user's.
bool protocolcentercowboy::TakeBankersRecord(Desk& aiDesk, const User& aiOwn, openrequests::Order aiAskedAt) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (tRoom.GetBuyinClubID() >= 1) return true;
  if (aiOwn.stuserbaseinfonet().uuid() != tRoom.GetUuid()) {
    My_Scrp_log(" file=[protocolcentercowboy] fun=[takeownrecord]; of", aiOwn.stuserbaseinfonet().uuid());
    return false;
  }
  tRoom.miOwnChips.NoteOtherChips();  // it may bring some
  aiDesk.miOwnRecord.TakeBankers(aiOwn, aiAskedAt);
  return true;
}

void protocolcentercowboy::SCGetBankInfosByRoomIdRsp(Desk& aiDesk,
                                                     const Received<pb::SCGetBankInfosByRoomIdRsp>& aiRsp) {
  if (TakeBankersRecord(aiDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    ShowBankers(aiDesk, aiRsp);
}

// The own user has joined the queue for the bank, or left it.
template <class Message>
void protocolcentercowboy::BankQueueRsp(const Received<Message>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  if (aiRsp->eerrcode() != 0) {
    ErrorTips(aiRsp->eerrcode(), tDesk);
    return tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG});
  }
  constexpr bool tHasJoined = std::is_same_v<Message, pb::SCCallBankRsp>;
  if (tHasJoined &&  // given: leaving doesn't take the own record
      !TakeBankersRecord(*tDesk, aiRsp->stselfcowboyusergameinfonet(), aiRsp.miRequest.miOrder))
    return GetOpenRequests().Reopen(aiRsp.miRequest);  // whether he has joined is still unknown
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*tDesk->GetGameRoom());  // given: for the clubs' coins
  ShowBankers(*tDesk, aiRsp);
}

}  // namespace tableclient
