// A Caribbean stud table, entered and played by packets as the server sends them, with a screen that notes
// what happens to it.
#pragma once

#include <string>
#include <vector>

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "crbpoker/crbpag.h"
#include "hub.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "support/testclient.h"

namespace tableclient {

class NotedPag : public crbpag {
 public:
  using crbpag::crbpag;
  void Init() override {
    miPagObj.root = stage::Node::create();
    Note("init");
  }
  void OnOpen(const EventData& aiData) override {
    crbpag::OnOpen(aiData);
    const auto* tTips = aiData.as<WeakTips>();
    Note(tTips ? "open " + tTips->miStr : "open");
  }
  void OnClose() override {
    Note("close");
    crbpag::OnClose();
  }
  void OnExit() override {
    Note("exit");
    crbpag::OnExit();
  }
  static inline std::vector<std::string> Log;

 private:
  void Note(const std::string& aiWhat) { Log.push_back(GetPagName() + " " + aiWhat); }
};

class CrbTable : public TestClient {
 protected:
  using RoomInfo = TavorinCRB_pb::CrbGameRoomInfo;
  // A room as the server has it: what changes there shows once a packet has brought it.
  using RoomPtr = std::shared_ptr<RoomInfo>;
  static constexpr std::int64_t Local_RoomId = 5000;

  static RoomPtr Room(std::int64_t aiRoomId = Local_RoomId) {
    auto tRoom = std::make_shared<RoomInfo>();
    tRoom->mutable_stcrbgameroombaseinfo()->set_lcrbgameroomid(aiRoomId);
    for (int tSeat = 0; tSeat < 6; ++tSeat)
      tRoom->add_vcrbusergameinfonet()->mutable_stuserinfo()->set_uuid(0);
    return tRoom;
  }
  // A NotedPag stands in for the scene, so that a test sees only the seats and screens that it brings itself.
  gamedeskcrb& Enter(const RoomPtr& aiRoom = Room(), int aiLanguage = G_LANGUAGE_CHINESE_CN) {
    const std::int64_t tRoomId = aiRoom->stcrbgameroombaseinfo().lcrbgameroomid();
    StartGame(GAME_TYPE_CRB, tRoomId, aiLanguage);
    TavorinCRB_pb::SCEnterCrbGameRoomRsp tRsp;
    *tRsp.mutable_stcrbgameroominfo() = *aiRoom;
    Receive(TavorinCmd_pb::Cmd_SCEnterCrbGameRoomRsp, tRsp);
    auto& tDesk = dynamic_cast<gamedeskcrb&>(*G_Hub->GetGameDesk(tRoomId));
    tDesk.GetUiMgr()->Register<NotedPag>("crbmainscenepag");
    return tDesk;
  }

  // The next state of the hand, and who has brought it about. It is played from the next frame on, behind
  // those that wait.
  void PushState(const RoomInfo& aiRoom, const std::vector<std::int64_t>& aiActing = {}) {
    TavorinCRB_pb::SCCrbGameRoomStateChange tPush;
    *tPush.mutable_stcrbgameroominfo() = aiRoom;
    tPush.mutable_vuuid()->Add(aiActing.begin(), aiActing.end());
    Receive(TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange, tPush);
  }
  // Something happened to the user at a seat, who is there now or has just left: a GAME_ROOM_MESSAGE_TYPE.
  void Tell(int aiKind, const RoomInfo& aiRoom, int aiPos = 0, std::int64_t aiUuid = 0) {
    TavorinCRB_pb::SCSystemCrbGameRoomMsg tPush;
    auto& tMsg = *tPush.add_vmsgs();
    tMsg.set_egamemessagetype(aiKind);
    tMsg.set_ipos(aiPos);
    tMsg.mutable_stfromuser()->mutable_stuserinfo()->set_uuid(aiUuid);
    *tMsg.mutable_stcrbgameroominfo() = aiRoom;
    Receive(TavorinCmd_pb::Cmd_SCSystemCrbGameRoomMsg, tPush);
  }
  // To who has sat down.
  void AnswerSeat(const RoomInfo& aiRoom) {
    TavorinCRB_pb::SCSitDownCrbGameRoomRsp tRsp;
    *tRsp.mutable_stcrbgameroominfo() = aiRoom;
    Receive(TavorinCmd_pb::Cmd_SCSitDownCrbGameRoomRsp, tRsp);
  }
  // The whole room.
  void AnswerRoom(const RoomInfo& aiRoom) {
    TavorinCRB_pb::SCGetCrbGameRoomInfoByRoomIdRsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    *tRsp.mutable_stcrbgameroominfo() = aiRoom;
    Receive(TavorinCmd_pb::Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, tRsp);
  }
  // The connection was lost: the client asks how the room stands, and the server tells.
  void Reconnect(const RoomInfo& aiRoom) {
    G_Hub->GetGameDesk(Local_RoomId)->ResetGameRoomInfo();
    AnswerRoom(aiRoom);
    Frames(2);
  }
  // The game has started, for which the whole table is drawn anew. Once it runs, that is all that happens.
  void Redraw() {
    Tavorin_pb::SCStartGameRsp tRsp;
    tRsp.set_lroomid(Local_RoomId);
    Receive(TavorinCmd_pb::Cmd_SCStartGameRsp, tRsp);
  }
};

}  // namespace tableclient
