// What a table with seats does when a push tells everybody in its room that somebody has sat down, has bought
// chips, and the like. A game's net/roommessages.cpp calls the function for each kind of news. A push brings
// a record of the whole room, but the table may show more already: so mostly it takes only the seat at ipos.
#pragma once

#include "comm/centre/messagedesk.h"
#include "comm/centre/wholeroom.h"
#include "comm/room/seatlist.h"

namespace tableclient {

// The room's record in a message, which it keeps alive; null: there is none. Below, each message has one.
template <class Room, class Message>
std::shared_ptr<typename Room::RoomInfo> RoomOf(const Received<Message>& aiMessage) {
  return {aiMessage, Room::Records::RoomOf(*aiMessage)};
}

// The table takes the seat that a message is about. Gives that seat; null: the message's record lacks it.
template <class Room, class Message>
const typename Room::Seat* TakeSeat(tabledeskof<Room>& aiDesk, const Received<Message>& aiMsg) {
  const typename Room::Seats tSeats(RoomOf<Room>(aiMsg));
  const auto* tSeat = tSeats.GetUserGameInfoByPos(aiMsg->ipos());
  if (tSeat) aiDesk.UpdateSeats([&](auto& aiSeats) { aiSeats.UpdateUserInfoByPos(aiMsg->ipos(), *tSeat); });
  return tSeat;
}

// As TakeSeat, for who has sat down. If that is the own user, the answer to his request may have come first,
// and he may have cards by now. A record from before that would take them away: the table drops it.
template <class Room, class Message>
const typename Room::Seat* TakeNewcomer(tabledeskof<Room>& aiDesk, const Received<Message>& aiMsg) {
  const Room& tRoom = *aiDesk.GetGameRoom();
  const typename Room::Seats tSeats(RoomOf<Room>(aiMsg));
  const bool tIsOwn = tSeats.GetUserUuidByPos(aiMsg->ipos()) == tRoom.GetUuid();
  if (tIsOwn && tRoom.GetStateStandby() && IsOutdated(aiDesk, RoomOf<Room>(aiMsg))) return nullptr;
  return TakeSeat(aiDesk, aiMsg);
}

template <class Room, class Message>
void SystemGameRoomMsgBuyin(tabledeskof<Room>& aiDesk, const Received<Message>& aiMsg) {
  const std::int64_t tUuid = aiMsg->stfromuser().stuserinfo().uuid();
  if (tUuid == aiDesk.GetGameRoom()->GetUuid()) return;  // the answer to the own purchase tells that
  if (TakeSeat(aiDesk, aiMsg)) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tUuid);
}

// The game has started. aiNews tells when: the base info of a push, or the answer to the room's creator.
template <class Room, class News>
void ShowStarted(tabledeskof<Room>& aiDesk, const News& aiNews) {
  typename Room::BaseInfo tStarted;
  tStarted.set_bstartedgame(1);
  if (aiNews.has_lstarttime()) tStarted.set_lstarttime(aiNews.lstarttime());
  aiDesk.UpdateGameRoomBaseInfo(tStarted);
  RedrawRoom(aiDesk);
}

template <class Room, class Message>
void SystemGameRoomMsgStart(tabledeskof<Room>& aiDesk, const Received<Message>& aiMsg) {
  const auto tRoomInfo = RoomOf<Room>(aiMsg);
  if (!IsOutdated(aiDesk, tRoomInfo)) {  // nothing on the table is ahead of the record, so it takes all
    AskIfSeatIsLost(aiDesk, tRoomInfo);
    aiDesk.GetGameRoom()->SetGameRoomInfo(tRoomInfo);
  }
  ShowStarted(aiDesk, Room::Records::Base(*tRoomInfo));  // an outdated record tells that, too
}

// A pause moves the countdowns that run: the server names anew when each of them began. Given: for a turn it
// does so in lplacingentertime, also at stud, whose records else have that in lacttime.
template <class Room>
void RestartCountdowns(tabledeskof<Room>& aiDesk, typename Room::RoomInfo& aiRoomInfo) {
  aiDesk.UpdateSeats([&](auto& aiSeats) {
    for (const auto& tSeat : Room::Records::Seats(aiRoomInfo)) {
      const std::int64_t tUuid = tSeat.stuserinfo().uuid();
      if (aiSeats.GetUserbInForcedBuyIn(tUuid) && tSeat.has_lforcedbuyinentertime())
        aiSeats.UpdateUserForcedBuyInEnterTime(tUuid, tSeat.lforcedbuyinentertime());
      if (tSeat.has_lplacingentertime()) aiSeats.UpdateUserActionTime(tUuid, tSeat.lplacingentertime());
    }
  });
}

template <class Room, class Message>
void SystemGameRoomMsgPauseAndResume(tabledeskof<Room>& aiDesk, const Received<Message>& aiMsg) {
  const auto tRoomInfo = RoomOf<Room>(aiMsg);
  if (Room::Records::HasBase(*tRoomInfo)) aiDesk.UpdateGameRoomBaseInfo(Room::Records::Base(*tRoomInfo));
  RestartCountdowns(aiDesk, *tRoomInfo);
  aiDesk.GetEventMgr().NextDispatch({GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG});  // the seats' countdowns
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_PAUSE_UPDATE_PAG_MSG});                  // the menu
  const std::string tPag = aiDesk.PagName("pausepag");
  aiDesk.GetGameRoom()->GetIsGamePause() ? NextPopupPag(aiDesk, tPag) : NextClosePag(aiDesk, tPag);
}

// Another player has bought time: the table stores that, and his seat redraws. An answer tells the own user.
template <class Room, class Message>
void SystemGameRoomMsgDelayTime(tabledeskof<Room>& aiDesk, const Received<Message>& aiMsg) {
  if (aiMsg->stfromuser().stuserinfo().uuid() == aiDesk.GetGameRoom()->GetUuid()) return;
  const typename Room::Seats tSeats(RoomOf<Room>(aiMsg));
  const auto* tSeat = tSeats.GetUserGameInfoByPos(aiMsg->ipos());
  if (!tSeat) return;
  aiDesk.UpdateSeats([&](auto& aiSeats) {
    auto* tStored = aiSeats.GetUserGameInfoByUuid(tSeat->stuserinfo().uuid());
    if (tStored) tStored->set_idelayduration(tSeat->idelayduration());
  });
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_SYSTEM_GAME_ROOM_PUSH_MSG, {}, ChangedSeat{aiMsg->ipos()}});
}

// The own user had to stand up. aiWhy: the key of the text that says why.
inline void TellOfOwnForcedStandup(tabledesk& aiDesk, const char* aiWhy) {
  NextPopupPag(aiDesk, "commontippag", Question{.aiText = aiDesk.GetThemeTables().Text(aiWhy)});
  if (Host().GetCommentOnOff(G_Hub->GamegLobal->GetCurClubId(), aiDesk.GetGameRoomId()) > 0)
    Host().CloseComment();  // the app's box for writing one
}
// Another player had to stand up. Who only watches the table isn't told.
inline void TellOfForcedStandup(tabledesk& aiDesk, const TavorinCommon_pb::UserBaseInfoNet& aiUser) {
  if (aiUser.uuid() <= 0 || !aiDesk.GetGameRoom()->GetStateStandby()) return;
  const std::string& tText = aiDesk.GetThemeTables().Text("FORCE_STANDUP_OTHERS_TEXT");
  PopupPag(aiDesk, "graytipspag",  // for four seconds
           TextLine{LOCAL_INSERT_TYPE_ORDER, 4, DisplayName(aiUser.uuid(), aiUser.strnick()) + tText});
}

inline void SystemGameRoomMsgOver(tabledesk& aiDesk) {
  if (aiDesk.GetRoomStateMgr()->GetGameRoomStateChangeListNum() == 0) return aiDesk.EndGame();
  aiDesk.GetGameRoom()->miDelayMessageOverPag = true;  // the hand state machine calls EndGame after them
}

}  // namespace tableclient
