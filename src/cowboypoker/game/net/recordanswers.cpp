// The answers about past hands and other users. Most only go on to the screen that asked.
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"

namespace tableclient {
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
}  // namespace

void protocolcentercowboy::SCGetCowBoyRoadMapRsp(const Received<pb::SCGetCowBoyRoadMapRsp>& aiRsp) {
  if (Desk* tDesk = QuietDesk(aiRsp))
    tDesk->GetEventMgr().Dispatch(
        {MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG, {}, cowboy::RoadMap{aiRsp}});
}

void protocolcentercowboy::SCGetCowBoyUpperBoardReviewRsp(
    const Received<pb::SCGetCowBoyUpperBoardReviewRsp>& aiRsp) {
  if (Desk* tDesk = QuietDesk(aiRsp))
    tDesk->GetEventMgr().Dispatch(
        {MSG_TYPE_ENUM_COWBOY_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, {}, cowboy::Review{aiRsp}});
}

void protocolcentercowboy::SCGetCowBoyLastNHandResultRsp(
    const Received<pb::SCGetCowBoyLastNHandResultRsp>& aiRsp) {
  Desk* tDesk = QuietDesk(aiRsp);
  if (!tDesk) return;
  const cowboy::HandHistory tHands = HistoryOf(*aiRsp);
  tDesk->GetGameRoom()->SetNHandResult(tHands);
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_N_HAND_HISTORY_MSG, {}, tHands});
}

// Dormant: the client asks for the road map instead, and nobody hears the event with these hands.
void protocolcentercowboy::SCGetAllCowBoyGameRoomHandHistoryRsp(
    Desk& aiDesk, const Received<pb::SCGetAllCowBoyGameRoomHandHistoryRsp>& aiRsp) {
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG, {}, HistoryOf(*aiRsp)});
}

void protocolcentercowboy::SCGetCowBoyStandByInfoListRsp(
    Desk& aiDesk, const Received<pb::SCGetCowBoyStandByListRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetGetStandbyInfos(aiRsp);
  ShowStandings(aiDesk, StandingsUpdate::SPECTATORS);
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

}  // namespace tableclient
