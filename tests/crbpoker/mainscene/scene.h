// A Caribbean stud table with players, driven through its room and its events.
#pragma once

#include <stdexcept>

#include "crbpoker/game/mainscene/crbmainscenepag.h"
#include "stage/controls.h"
#include "stage/sprite.h"
#include "support/crbtable.h"

namespace tableclient {

class CrbScene : public CrbTable {
 protected:
  using RoomInfo = std::shared_ptr<TavorinCRB_pb::CrbGameRoomInfo>;
  static constexpr std::int64_t Local_Self = 1001;  // the recording host's user

  // The dealer's seat is the first; 0 leaves one empty.
  static RoomInfo Table(const std::vector<std::int64_t>& aiUsers) {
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
      tRoom->add_vcrbusergameinfonet()->mutable_stuserinfo()->set_uuid(tUser);
    }
    return tRoom;
  }
  // Opens the table, and notes what it asks for of the screens that lie over it.
  gamedeskcrb& Open(RoomInfo aiRoom) {
    if (!miStage) Start();
    NotedPag::Log.clear();
    miRoom = aiRoom;
    miDesk = &Enter(std::move(aiRoom));
    miDesk->GetUiMgr()->Register<crbmainscenepag>("crbmainscenepag");
    for (const char* tName :
         {"crbwaitpag", "crbpausepag", "crbweaktipspag", "crboperationpag", "crbreviewmainpag",
          "crbrealtimesituationmainpag", "crbmicroimagepag", "crbpopbuypag", "leavedeskpag"}) {
      miDesk->GetUiMgr()->Register<NotedPag>(tName);
    }
    Frames(2);
    return *miDesk;
  }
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

  RoomInfo miRoom;  // as the table shows it
  gamedeskcrb* miDesk = nullptr;
};

}  // namespace tableclient
