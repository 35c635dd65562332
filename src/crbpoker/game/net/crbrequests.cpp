// The room and its seats are asked over the socket, records over HTTP.
#include "crbpoker/game/net/crbrequests.h"

#include "comm/requests/roomrequests.h"
#include "log.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCRB_pb;
using namespace TavorinHttpBillCRB_pb;

// Sends the player's decision. Both amounts go out as they come, so the caller has to give them in
// the room's own unit.
void crb::SendGameAction(const gameroombase& aiRoom, const GameAction& aiAction, std::int64_t aiBettingId) {
  // The setter passed here settles two things: the type of the message and the field that takes
  // the room's id.
  auto tRequest = RequestOfRoom(aiRoom, &CSCrbGameAction::set_lroomid);
  tRequest.set_egameacttype(aiAction.miType);
  tRequest.set_lstacks(aiAction.miStacks);
  tRequest.set_lpotante(aiAction.miPotAnte);
  // Comes from the caller and not from the room, so it must belong to the turn that is being
  // answered.
  tRequest.set_lbettingid(aiBettingId);  // the server's number of the turn
  SendPacket(Cmd_CSCrbGameAction, Asked::Decision, tRequest);
}

void crbrequests::AskForRoom() {
  SendOfRoom<CSGetCrbGameRoomInfoByRoomId>(Cmd_CSGetCrbGameRoomInfoByRoomId, Asked::Room, miGameRoom);
  logging::Line(" file=[crbrequests] fun=[AskForRoom]; uuid: {} lGameRoomID: {}", miGameRoom.GetUuid(),
                miGameRoom.GetGameRoomId());
}

void crbrequests::AskForClubs() {
  // Outside a league there are no clubs to ask for, so nothing is sent and the caller gets no sign
  // of it.
  if (!miGameRoom.GetIsLeagueID()) return;
  SendOfRoom<CSGetCrbGameRoomLeagueClubs>(Cmd_CSGetCrbGameRoomLeagueClubs, Asked::Freely, miGameRoom);
}

void crbrequests::AskForHand(std::int64_t aiHand) {
  AskForHandOf<TavorinHttp_pb::CSGetPokerCrbHandResultByHandID>(Cmd_CSGetPokerCrbHandResultByHandID,
                                                                miGameRoom, aiHand);
}

// One call asks for both the bill and the spectators. Types and commands are matched by position,
// so a change to the order of one pair needs the same change in the other.
void crbrequests::SendCSGetCrbBillInfoByRoomID() {
  AskForStandingsOf<CSGetCrbBillInfoByRoomID, CSGetCrbStandByList>(Cmd_CSGetCrbBillInfoByRoomID,
                                                                   Cmd_CSGetCrbStandByList, miGameRoom);
}

void crbrequests::SendCSGetCrbBillInfoByBillID() {
  AskForFinalBillOf<CSGetCrbBillInfoByBillID>(Cmd_CSGetCrbBillInfoByBillID, miGameRoom);
}

void crbrequests::SendSitDown(int aiSeat) {
  // This message names its room field differently from CSCrbGameAction, which is why the setter is
  // handed over each time.
  auto tRequest = RequestOfRoom(miGameRoom, &CSSitDownCrbGameRoom::set_lcrbgameroomid);
  tRequest.set_iseat(aiSeat);
  SendPacket(Cmd_CSSitDownCrbGameRoom, Asked::Seat, tRequest);
}

void crbrequests::Buy(const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSCrbBuyBuyIn>(miGameRoom, aiPurchase);
  // The amount is set here because the field for it, lstacks, belongs to this game's message.
  tRequest.set_lstacks(aiPurchase.miAmount);
  SendPacket(Cmd_CSCrbBuyBuyIn, Asked::Purchase, tRequest);
}

// The setter again gives the type of the message, and aiIsPaused is the value it stores: true
// pauses, false resumes. SetBuyinControl works the same way.
void crbrequests::Pause(bool aiIsPaused) {
  SendOfRoom(Cmd_CSPauseCrbGame, Asked::Freely, miGameRoom, &CSPauseCrbGame::set_bpausegame, aiIsPaused);
}

void crbrequests::SetBuyinControl(bool aiIsOn) {
  SendOfRoom(Cmd_CSSetCrbBuyinControlState, Asked::Freely, miGameRoom,
             &CSSetCrbBuyinControlState::set_bbuyincontrol, aiIsOn);
}

// Filled by hand, because the room to enter is the one in the arguments and not necessarily the
// one miGameRoom holds. Only the user's id is taken from there.
void crbrequests::EnterRoom(std::int64_t aiRoomId, std::int64_t aiClubId, const std::string& aiClubName) {
  CSEnterCrbGameRoom tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_lcrbgameroomid(aiRoomId);
  tRequest.set_lclubid(aiClubId);
  tRequest.set_sclubname(aiClubName);
  SendPacket(Cmd_CSEnterCrbGameRoom, Asked::Table, tRequest, aiRoomId);
}

}  // namespace tableclient
