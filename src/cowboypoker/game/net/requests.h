// The requests that several parts of the cowboy table send, all over HTTP.
#pragma once

#include <cstdint>

namespace tableclient {

class gameroombase;

namespace cowboy {

enum ROOM_INFO_TYPE : int { ROOM_INFO_WHOLE = 0, ROOM_INFO_ALL_USERS = 1 };

// This and standing up give the request's sequence number.
std::int64_t SendCSGetCowBoyGameRoomInfoByRoomID(const gameroombase& aiRoom,
                                                 ROOM_INFO_TYPE aiType = ROOM_INFO_WHOLE);
void SendCSGetCowBoyGameRoomLeagueClubs(const gameroombase& aiRoom);
void SendCSGetCowboyLastNHandResult(const gameroombase& aiRoom);
void SendCSGetCowBoyRoadMap(const gameroombase& aiRoom);
void SendCSGetCowBoyStandByList(const gameroombase& aiRoom);
void SendCSGetCowBoyUpperBoardReview(const gameroombase& aiRoom, std::int64_t aiNewestHand);
std::int64_t SendCSStandUpCowBoyGameRoom(const gameroombase& aiRoom);
// Tells the server, ends the table and hands the screen back to the host.
void LeaveCowBoyRoom(const gameroombase& aiRoom);

}  // namespace cowboy

}  // namespace tableclient
