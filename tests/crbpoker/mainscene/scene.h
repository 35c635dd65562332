// A Caribbean stud table with its scene and players.
#pragma once

#include <stdexcept>

#include "crbpoker/game/mainscene/crbmainscenepag.h"
#include "stage/controls.h"
#include "stage/sprite.h"
#include "support/crbtable.h"

namespace tableclient {

class CrbScene : public CrbTable {
 protected:
  static constexpr std::int64_t Local_Self = 1001;  // the recording host's user

  // The dealer's seat is the first; 0 leaves one empty.
  static RoomPtr Table(const std::vector<std::int64_t>& aiUsers) {
    auto tRoom = Room();
    auto& tBase = *tRoom->mutable_stcrbgameroombaseinfo();
    tBase.set_sroomname("Harbour");
    tBase.set_iroomseat(static_cast<int>(aiUsers.size()));
    tBase.set_bstartedgame(1);
    tBase.set_lminbet(150);
    tBase.set_lmaxbet(1000);
    tBase.mutable_stcreateuserbaseinfo()->set_uuid(7);
    tRoom->set_lgamehandid(12);
    tRoom->set_ecrbroomgamestate(TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_WAIT);
    tRoom->clear_vcrbusergameinfonet();
    for (const std::int64_t tUser : aiUsers) {
      auto& tSeat = *tRoom->add_vcrbusergameinfonet();
      tSeat.mutable_stuserinfo()->set_uuid(tUser);
      if (tUser > 0) tSeat.set_lremainstacks(100'000);
    }
    return tRoom;
  }
  // Opens the table, and notes what it asks for of the screens that lie over it.
  gamedeskcrb& Open(const RoomPtr& aiRoom) {
    if (!miStage) Start();
    NotedPag::Log.clear();
    miRoom = aiRoom;
    miDesk = &Enter(aiRoom);
    miDesk->GetUiMgr()->Register<crbmainscenepag>("crbmainscenepag");
    for (const char* tName :
         {"crbwaitpag", "crbpausepag", "crbweaktipspag", "crboperationpag", "crbreviewmainpag",
          "crbrealtimesituationmainpag", "crbmicroimagepag", "leavedeskpag"}) {
      miDesk->GetUiMgr()->Register<NotedPag>(tName);
    }
    Frames(2);
    return *miDesk;
  }
  // The table begins anew from the room as it stands by now.
  void Refresh() { Reconnect(*miRoom); }
  void Send(EventType aiType, EventData aiData = {}, const std::string& aiPagName = {}) {
    miDesk->GetEventMgr().Dispatch({aiType, aiPagName, std::move(aiData)});
  }
  static std::vector<std::string> TakeLog() { return std::exchange(NotedPag::Log, {}); }

  template <class Node = stage::Node>
  Node& In(std::string_view aiName) const {
    auto* tNode = miStage->scene()->find<Node>(aiName);
    if (!tNode) throw std::runtime_error("not in the scene: " + std::string(aiName));
    return *tNode;
  }
  std::string TextOf(std::string_view aiName) const { return In<stage::Text>(aiName).text(); }

  RoomPtr miRoom;
  gamedeskcrb* miDesk = nullptr;
};

}  // namespace tableclient
