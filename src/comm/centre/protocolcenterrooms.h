// The protocol centres of the games with seats, stud and pineapple, derive from this class. Many messages
// bring a record of the whole room. What the table takes from it depends on the message:
//
//   the answer to entering the room         all: the table opens with it       tableentry.h
//   the answer to asking for the room       all, unless the table shows more   wholeroom.h
//   the answer to sitting down, buying in   the own seat alone                 ownseat.h
//   a push, as when somebody sits down      mostly his seat alone              roomnews.h
#pragma once

#include "comm/centre/protocolcenterseated.h"
#include "comm/centre/tableentry.h"
#include "comm/centre/wholeroom.h"

namespace tableclient {

template <class Desk>
class protocolcenterrooms : public protocolcenterseated<Desk> {
 protected:
  using protocolcenterseated<Desk>::protocolcenterseated;
  using Room = typename protocolcenterseated<Desk>::Room;
  using Records = typename Room::Records;
  using Seat = typename Room::Seat;
  using RoomInfo = std::shared_ptr<typename Room::RoomInfo>;

  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {  // null: it brings no record of the room
    return tableclient::RoomOf<Room>(aiMessage);
  }
  template <class Message>
  static std::int64_t RoomIdOf(const Received<Message>& aiMessage) {  // 0: it brings none, or one without id
    auto* const tRoomInfo = Records::RoomOf(*aiMessage);
    return tRoomInfo && Records::HasBase(*tRoomInfo) ? Records::RoomId(Records::Base(*tRoomInfo)) : 0;
  }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo && Records::HasBase(*aiRoomInfo); }

  // The answer to asking for the whole room. Gives the desk if the table has begun anew from that room.
  template <class Message>
  Desk* BeginAnewFrom(const Received<Message>& aiRsp) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
    if (!tDesk) return nullptr;
    const RoomInfo tRoomInfo = RoomOf(aiRsp);
    const bool tHasClosed = HasBase(tRoomInfo) && Records::Base(*tRoomInfo).bclosedgame() > 0;
    if (tHasClosed) {  // no later record will come
      GetOpenRequests().SettleByRoom(aiRsp.miRequest);
      tDesk->GetGameRoom()->StoreGameRoomInfo(tRoomInfo);
      tDesk->EndGame();  // asks for the final bill, whose answer opens the statistics
      return nullptr;
    }
    if (aiRsp->eerrcode() != 0) {  // a refusal may bring the room all the same
      if (HasBase(tRoomInfo)) ShowWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest);
      this->RefuseRoom(*tDesk, aiRsp->eerrcode());  // shows the error, or lets the client ask again
      return nullptr;
    }
    const WholeRoom tShown = ShowWholeRoom(*tDesk, tRoomInfo, aiRsp.miRequest);
    // Dropped: the table goes on as it was. Complete: it has begun anew. Incomplete: the room lacks what the
    // player has done since he asked for it, so another one has to come.
    if (tShown == WholeRoom::Incomplete && !IsUnsettled(Asked::Room)) tDesk->GetRequests().AskForRoom();
    return tShown == WholeRoom::Complete ? tDesk : nullptr;
  }

  // The answer to asking for a closed room's final bill, whose id is that of the room.
  template <class Message>
  void TakeFinalBill(const Received<Message>& aiRsp, std::int64_t aiBillId, typename Room::Bill aiBill) {
    Desk* tDesk = FindDesk<Desk>(aiRsp, aiBillId);
    if (!tDesk) return;
    if (aiRsp->eerrcode() != 0) return RefuseFinalBill(*tDesk, aiRsp->eerrcode());
    tDesk->GetGameRoom()->SetFinalBill(std::move(aiBill));
    this->ShowStatistics(*tDesk);
  }
  void RefuseFinalBill(Desk& aiDesk, int aiErrCode) {
    // Who reads the statistics has the bill already, and leaves the table by their button.
    if (aiDesk.GetUiMgr()->GetUiObj(aiDesk.PagName("matchstatisticsmainpag"))) return;
    const bool tIsClosed = aiErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM ||
                           G_Hub->GamegLobal->GetIsOverGmaeState();
    if (!tIsClosed) return this->ErrorTips(aiErrCode, &aiDesk);
    // Nothing else tells the player that the table has closed: the error stays until he leaves.
    PopupPag(aiDesk, "errorpag", ErrorTip{.miErrCode = aiErrCode, .miIsFarewell = true});
  }

  // A push brings several messages, about any rooms. aiWork hears each that has a room's record: it gets the
  // open desk, the message, and whether that is about the open room.
  template <class Push, class Work>
  static void ForEachRoomMsg(const Received<Push>& aiPush, const Work& aiWork) {
    for (auto& tEntry : *aiPush->mutable_vmsgs()) {
      const Received<std::decay_t<decltype(tEntry)>> tMsg(aiPush, &tEntry);
      if (!RoomOf(tMsg)) continue;
      // Looked up for each message, as the one before it may have ended the table.
      Desk* tDesk = CurDesk<Desk>();
      if (!tDesk) return;
      aiWork(*tDesk, tMsg, RoomIdOf(tMsg) == tDesk->GetGameRoomId());
    }
  }

  template <class Message>
  void SystemGameRoomMsgFullTable(const Received<Message>& aiMsg) {  // a notice with a button to that table
    if (!HasBase(RoomOf(aiMsg))) return;
    this->SendToAllDesks(GAME_MSG_POPUP_PAG, "gamefullpushpag", RoomNotice{LOCAL_POP_TYPE_GAME_FULL, aiMsg});
  }

  tableentry<Desk> miTableEntry;  // opens the table when the server lets the player in
};

}  // namespace tableclient
