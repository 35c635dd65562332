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
