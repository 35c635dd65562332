// A cowboy table without its scene, and what is said on its bus.
#pragma once

#include "support/cowboytable.h"

namespace tableclient {

class CowboyCore : public CowboyTable {
 protected:
  static constexpr int BOY = TavorinCommon_pb::BET_POSITION_WIN_STAT_BOY_WIN;
  static constexpr int COW = TavorinCommon_pb::BET_POSITION_WIN_STAT_COW_WIN;

  void Open(int aiGameState = TavorinCowBoy_pb::GAME_STATE_BETTING) {
    miRoom.set_egamestate(aiGameState);
    Enter().GetUiMgr()->Register("cowboymainscenepag");
    Frames(2);
  }
  std::int64_t AskToExit() {  // to stand up, and then to leave the room
    const std::int64_t tSeqNo = cowboy::SendCSStandUpCowBoyGameRoom(Room());
    Room().AddExitRequest(tSeqNo);
    return tSeqNo;
  }
  void AnswerStandUp(std::int64_t aiSeqNo = 0, int aiErrCode = 0) {
    TavorinCowBoy_pb::SCStandUpCowBoyGameRoomRsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    tRsp.set_eerrcode(aiErrCode);
    Receive(TavorinCmd_pb::Cmd_SCStandUpCowBoyGameRoomRsp, tRsp, aiSeqNo);
  }
  // What the events of a kind carry, from now on.
  template <class Data>
  std::vector<Data>& Hear(EventType aiType) {
    const auto tHeard = std::make_shared<std::vector<Data>>();
    miHeard.push_back(tHeard);
    Desk().GetEventMgr().AddListen(aiType, [=](Event& aiEvent) {
      if constexpr (std::is_same_v<Data, Event>) {
        tHeard->push_back(aiEvent);
      } else if (const Data* tData = aiEvent.miData.as<Data>()) {
        tHeard->push_back(*tData);
      }
      return 0;
    });
    return *tHeard;
  }

 private:
  std::vector<std::shared_ptr<void>> miHeard;
};

}  // namespace tableclient
