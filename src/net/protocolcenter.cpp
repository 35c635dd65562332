// Parses the common envelope and hands it to the protocol centres, which see to their own games.
#include "net/protocolcenter.h"

#include "comm/centre/protocolcenterbase.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/requests/roomrequests.h"
#include "comm/room/gameroombase.h"
#include "games.h"
#include "hub.h"
#include "log.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"
#include "proto/TavorinHttpBill.pb.h"

namespace tableclient {

// Turns the bytes the host delivers into packets and passes them on over the hub's event manager.
// RequestPacket parses them and either dispatches the packet at once or, while miIsOpenCache is
// set, queues it for Update, which works the queue off from the front within a time budget. Both
// ways end in DisposePacket, so listeners see the same event whichever was taken.
constexpr std::int64_t LOCAL_NET_DISPOSE_TIME_LENGTH = 500;  // milliseconds

// The texts of both log lines are given, figures and all.
protocolcenter::protocolcenter() { My_Scrp_log(" file=[ProtocolCenter] fun=[Instance]; 222222222222222"); }
protocolcenter::~protocolcenter() = default;

// Needs G_Hub set and its event manager made, since it registers a listener there. A game without
// miCreateCentre gets no centre.
void protocolcenter::Init() {
  My_Scrp_log(" file=[ProtocolCenter] fun=[Instance]; 33333333333333333333");
  for (const Game& tGame : Games()) {
    if (tGame.miCreateCentre) miProtocenters.push_back(tGame.miCreateCentre());
  }
  G_Hub->GetHubEvent().AddListen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERBACKGROUND_MSG,
                                 [this](Event&) { return RemoveAllPackage(), 0; });
}

void protocolcenter::RequestPacket(const std::string& aiBytes) {
  TavorinCommon_pb::Package tPackage;
  if (!tPackage.ParseFromString(aiBytes))
    return My_Scrp_log(" file=[protocolcenter] fun=[RequestPacket]; no packet, bytes:", aiBytes.size());
  if (!miIsOpenCache) return DisposePacket(tPackage);
  miCachePackageList.push_back(std::make_shared<TavorinCommon_pb::Package>(std::move(tPackage)));
}

// The event carries only a pointer to the caller's packet, so a listener that needs the packet
// later must copy it.
void protocolcenter::DisposePacket(const TavorinCommon_pb::Package& aiPackage) {
  if (!G_Hub->GamegLobal->GetIsOpenGmaeState()) {
    logging::Line(
        " file=[protocolcenter] fun=[DisposePacket]; eCmd=[{}] reaches no table: StartGamehandler comes "
        "first",
        aiPackage.ecmd());
  }
  // The packet is handed on all the same: its game's centre notes which request it answers.
  G_Hub->GetHubEvent().Dispatch({SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE, {}, ServerPacket{&aiPackage}});
  My_Scrp_log("file=[protocolcenter] fun=[DisposePacket];");
}

void protocolcenter::Update() {
  miPurchases.Update();
  miOpenRequests.Update();
  if (miCachePackageList.empty()) return;
  const std::int64_t tBegin = Hub::GetSteadyMilliTime();
  while (!miCachePackageList.empty()) {
    // Taken off the queue before it is dispatched: listeners may change the list meanwhile, and a
    // packet whose handling throws is not tried again.
    const auto tPackage = std::move(miCachePackageList.front());
    miCachePackageList.pop_front();
    DisposePacket(*tPackage);
    // Checked after each packet, so at least one is handled per call. At 200 ms each, three go
    // through (600 > 500) and the rest wait for the next call.
    if (Hub::GetSteadyMilliTime() - tBegin > LOCAL_NET_DISPOSE_TIME_LENGTH) return;
  }
}

// Without a room id no desk is removed here, but the state in GamegLobal is still reset.
void protocolcenter::StopGame(std::optional<std::int64_t> aiRoomId) {
  My_Scrp_log(" file=[protocolcenter] fun=[stopgame]; ");
  G_Hub->RemoveGameDesk(aiRoomId.value_or(0));  // no room has that id
  G_Hub->GamegLobal->LeaveTable();
  G_Hub->GamegLobal->EmptyStagekitCachedData();
}

void protocolcenter::SendCSGetBillInfoByRoomID(const gameroombase& aiRoom) {
  My_Scrp_log(" file=[protocolcenter] fun=[SendCSGetBillInfoByRoomID]; ");
  AskForStandingsOf<TavorinHttpBill_pb::CSGetBillInfoByRoomID, Tavorin_pb::CSGetStandbyInfos>(
      TavorinCmd_pb::Cmd_CSGetBillInfoByRoomID, TavorinCmd_pb::Cmd_CSGetStandbyInfos, aiRoom);
}

}  // namespace tableclient
