// The room's id is spelt differently from one request to the next.
#include "cowboypoker/game/net/requests.h"

#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/room/gameroombase.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

// Builds the cowboy table's requests and sends them over HTTP. Each starts in OfRoom, which fills
// in the user and the room; the sender then adds what its command needs besides, such as a number
// of hands. The answers don't come back here: they reach the handlers that protocolcentercowboy
// binds.
constexpr int Local_RoadHands = 100;
constexpr int Local_LastHands = 501;  // one more than a cell's history counts

// The setter is passed as a member pointer because the messages share no base class with a room
// field. It also fixes Request, so a setter of the wrong message doesn't compile.
template <class Request>
Request OfRoom(const gameroombase& aiRoom, void (Request::*aiSetRoomId)(std::int64_t)) {
  Request tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  (tRequest.*aiSetRoomId)(aiRoom.GetGameRoomId());
  return tRequest;
}
}  // namespace

std::int64_t SendCSGetCowBoyGameRoomInfoByRoomID(const gameroombase& aiRoom, ROOM_INFO_TYPE aiType) {
  auto tRequest = OfRoom(aiRoom, &CSGetCowBoyGameRoomInfoByRoomID::set_lroomid);
  // For the whole room the type stays unset, not sent as 0. Both kinds are answered by the same
  // command.
  if (aiType != ROOM_INFO_WHOLE) tRequest.set_type(aiType);
  return SendHttpPacket(Cmd_CSGetCowBoyGameRoomInfoByRoomID, tRequest);
}

void SendCSGetCowBoyGameRoomLeagueClubs(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSGetCowBoyGameRoomLeagueClubs,
                 OfRoom(aiRoom, &CSGetCowBoyGameRoomLeagueClubs::set_lgameroomid));
}

void SendCSGetCowboyLastNHandResult(const gameroombase& aiRoom) {
  auto tRequest = OfRoom(aiRoom, &CSGetCowBoyLastNHandResult::set_lgameroomid);
  tRequest.set_ihandcount(Local_LastHands);
  SendHttpPacket(Cmd_CSGetCowBoyLastNHandResult, tRequest);
}

void SendCSGetCowBoyRoadMap(const gameroombase& aiRoom) {
  auto tRequest = OfRoom(aiRoom, &CSGetCowBoyRoadMap::set_lgameroomid);
  tRequest.set_ihandcount(Local_RoadHands);
  SendHttpPacket(Cmd_CSGetCowBoyRoadMap, tRequest);
}

void SendCSGetCowBoyStandByList(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSGetCowBoyStandByList, OfRoom(aiRoom, &CSGetCowBoyStandByList::set_lroomid));
}

void SendCSGetCowBoyUpperBoardReview(const gameroombase& aiRoom, std::int64_t aiNewestHand) {
  auto tRequest = OfRoom(aiRoom, &CSGetCowBoyUpperBoardReview::set_lgameroomid);
  tRequest.set_lhandid(aiNewestHand);
  SendHttpPacket(Cmd_CSGetCowBoyUpperBoardReview, tRequest);
}

std::int64_t SendCSStandUpCowBoyGameRoom(const gameroombase& aiRoom) {
  return SendHttpPacket(Cmd_CSStandUpCowBoyGameRoom,
                        OfRoom(aiRoom, &CSStandUpCowBoyGameRoom::set_lgameroomid));
}

// Leaving doesn't depend on the server's answer: the sequence number is dropped, and the table is
// stopped right after the request is sent.
void LeaveCowBoyRoom(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSLeaveCowBoyRoom, OfRoom(aiRoom, &CSLeaveCowBoyRoom::set_lroomid));
  G_Hub->miNetMgr->StopGame(aiRoom.GetGameRoomId());
  G_Hub->GetHubEvent().NextDispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, {}, LeaveStage{}});
}

}  // namespace tableclient::cowboy
