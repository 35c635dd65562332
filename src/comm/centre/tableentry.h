// Opens a table with seats when the server lets the player in. The protocol centres of those games call it:
//
//   the host starts the table, and asks the server to let the player in
//   a state of the hand may come first: there is no desk to play it, but NoteState notes when it came
//   the answer comes or, if it was missed, the one to asking for the room: EnterRoom opens the desk with that
//   room; if a state came first, the room may be older than the state, and EnterRoom asks for a newer one
#pragma once

#include <utility>

#include "comm/centre/roomnews.h"

namespace tableclient {

template <class Desk>
class tableentry {
 public:
  using Room = typename std::remove_pointer_t<decltype(std::declval<Desk>().GetGameRoom())>;
  using Records = typename Room::Records;

  void NoteState(std::int64_t aiRoomId) {  // for every state of a hand, whether its table is open or not
    const std::int64_t tLastStarted = G_Hub->GamegLobal->GetCurGameRoomId();  // it may not be open yet
    if (aiRoomId == tLastStarted) miLastStateAt = NextOrder();
  }

  // Gives the room's desk; null: the player was refused, or the room has closed meanwhile. A desk that was
  // open before doesn't show the answer's room yet: the caller sees to that.
  template <class Message>
  Desk* EnterRoom(int aiGameType, const Received<Message>& aiRsp) {
    const auto tRoomInfo = RoomOf<Room>(aiRsp);
    const bool tHasBase = tRoomInfo && Records::HasBase(*tRoomInfo);
    const std::int64_t tRoomId = tHasBase ? Records::RoomId(Records::Base(*tRoomInfo)) : 0;
    if (aiRsp->eerrcode() != 0 || tRoomId < 1) {
      My_Scrp_log(" file=[protocolcenter] fun=[enterroom]; no room", tRoomId, "error", aiRsp->eerrcode());
      RefuseTable(aiRsp);
      return nullptr;
    }
    if (!G_Hub->GetGameDesk(tRoomId)) {
      GetOpenRequests().SettleByRoom(aiRsp.miRequest);  // the new desk shows what came of earlier requests
      G_Hub->GetGameDeskMgr().CreateGameDesk(aiGameType, {tRoomId, tRoomInfo});
    }
    Desk* tDesk = FindDesk<Desk>(tRoomId);
    if (!tDesk) return nullptr;
    G_Hub->miArrivals.OnEntered(tRoomId);
    if (Records::Base(*tRoomInfo).bclosedgame() > 0) {
      tDesk->EndGame();  // asks for the final bill; a desk that was open before keeps its last record
      return nullptr;
    }
    // A state that came since the host started this table may be newer than the answer's room.
    const openrequests::Order tStateAt = std::exchange(miLastStateAt, 0);
    if (tStateAt > 0 && GetOpenRequests().IsSinceEntry(tStateAt)) tDesk->GetRequests().AskForRoom();
    return tDesk;
  }

 private:
  openrequests::Order miLastStateAt = 0;  // 0: none since the player was last let in
};

}  // namespace tableclient
