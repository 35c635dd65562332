// What a tournament's table shows is asked for over HTTP. All else goes over the socket.
#include "comm/requests/texasrequests.h"

#include "comm/requests/roomrequests.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinMTT.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinMTT_pb;
using namespace Tavorin_pb;

namespace {
constexpr int Local_RankingLength = 50;  // players

// Works for any message that has these three setters; one that lacks a field has to be filled by
// hand.
template <class Request>
Request OfTournament(std::int64_t aiUuid, std::int64_t aiRoomId, std::int64_t aiTournament) {
  Request tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_lmttgameroomid(aiTournament);
  tRequest.set_lgamneroomid(aiRoomId);  // the tournament's table; to enter one, the player's present room
  return tRequest;
}

// What a tournament's table shows beside its record.
void SendMTTProtocals(std::int64_t aiUuid, std::int64_t aiRoomId, std::int64_t aiTournament) {
  // The message type is deduced from the argument. It comes by value, so the ids are added to a
  // copy, whether the caller passes a temporary or a filled message.
  const auto tSend = [&]<class Request>(int aiCommand, Request aiRequest) {
    // MergeFrom overwrites only the single fields that are set in its source. What the caller has
    // filled in, such as the channel or the ranking's length, therefore survives.
    aiRequest.MergeFrom(OfTournament<Request>(aiUuid, aiRoomId, aiTournament));
    SendHttpPacket(aiCommand, Asked::Freely, aiRequest);
  };
  tSend(Cmd_CSGetMTTGameRoomRealtimeInfoByRoomID, CSGetMTTGameRoomRealtimeInfoByRoomID());
  tSend(Cmd_CSGetMTTBonusInfoByRoomID, CSGetMTTBonusInfoByRoomID());
  tSend(Cmd_CSGetMTTTableInfosByRoomID, CSGetMTTTableInfosByRoomID());
  CSGetMTTBlindInfoByRoomID tBlinds;
  tBlinds.set_ifromchannel(1);  // given: as from a notice
  tSend(Cmd_CSGetMTTBlindInfoByRoomID, tBlinds);
  CSGetMTTUserInfosByRoomID tRanking;
  // Together with the length this asks for the first 50 players only, places 0 to 49.
  tRanking.set_ioffset(0);
  tRanking.set_inum(Local_RankingLength);
  tSend(Cmd_CSGetMTTUserInfosByRoomID, tRanking);
  CSGetMTTSetting tSetting;  // this message has no room id
  // Filled by hand, because OfTournament calls set_lgamneroomid and wouldn't compile for this
  // message.
  tSetting.set_uuid(aiUuid);
  tSetting.set_lmttgameroomid(aiTournament);
  SendHttpPacket(Cmd_CSGetMTTSetting, Asked::Freely, tSetting);
  tSend(Cmd_CSGetMTTTableIndex, CSGetMTTTableIndex());
}
}  // namespace

void EnterTournament(const gameroombase& aiRoom, std::int64_t aiTournament, int aiFromChannel) {
  auto tRequest = OfTournament<CSEnterMTTGameRoom>(aiRoom.GetUuid(), aiRoom.GetGameRoomId(), aiTournament);
  tRequest.set_ifromchannel(aiFromChannel);
  SendPacket(Cmd_CSEnterMTTGameRoom, Asked::Freely, tRequest);  // not Asked::Table, as no room is known yet
}

void EnterTexasRoom(const gameroombase& aiRoom, std::int64_t aiRoomId, std::int64_t aiClubId,
                    const std::string& aiClubName) {
  // Not built by RequestOfRoom, which would put in the id of aiRoom. Only the user comes from
  // there; the room is the one to be entered.
  CSEnterGameRoom tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgameroomid(aiRoomId);
  tRequest.set_lclubid(aiClubId);
  tRequest.set_sclubname(aiClubName);
  // The target's id is also given beside the message, so that the open request is tied to that
  // room and not to the present one.
  SendPacket(Cmd_CSEnterGameRoom, Asked::Table, tRequest, aiRoomId);
}

void AskForTexasClubs(const gameroombase& aiRoom) {
  SendOfRoom<CSGetGameRoomLeagueClubs>(Cmd_CSGetGameRoomLeagueClubs, Asked::Freely, aiRoom);
}

void AskForTexasSetting(const gameroombase& aiRoom) {
  SendOfRoom<CSGetGameSetting>(Cmd_CSGetGameSetting, Asked::Freely, aiRoom);
}

// Sends eight requests in a row, the tournament's record first and then the seven of
// SendMTTProtocals. None waits for the answer to another, so the answers may come in any order.
void AskForTournament(std::int64_t aiUuid, std::int64_t aiRoomId, std::int64_t aiTournament) {
  SendHttpPacket(Cmd_CSGetMTTGameRoomBaseInfoByRoomID, Asked::Freely,
                 OfTournament<CSGetMTTGameRoomBaseInfoByRoomID>(aiUuid, aiRoomId, aiTournament));
  SendMTTProtocals(aiUuid, aiRoomId, aiTournament);
}

void SendDelayFold(const gameroombase& aiRoom, const DelayFold& aiFold) {
  auto tRequest = RequestOfRoom(aiRoom, &CSGameAction::set_lroomid);
  tRequest.set_egameacttype(aiFold.miGameActType);
  tRequest.set_lstacks(aiFold.miStacks);
  // The betting id is the one kept with the fold, not one read from the room at the time of
  // sending, so the action names the turn for which it was chosen.
  tRequest.set_lbettingid(aiFold.miBettingID);
  SendPacket(Cmd_CSGameAction, Asked::Freely, tRequest);
}

}  // namespace tableclient
