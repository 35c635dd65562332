// Nearly every request names the own user and the room: RequestOfRoom makes one that does.
#include "cowboypoker/game/net/cowboyrequests.h"

#include "comm/requests/roomrequests.h"
#include "comm/room/amount.h"
#include "hub.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

namespace cowboy {

constexpr int Local_BankPercent = 10;  // given: the share of the bank that each player asks for
constexpr int Local_RoadHands = 100;
constexpr int Local_LastHands = 501;  // a cell's history says "500+" for more than 500

// The returned number lets the sender know the answer. Only a request for the whole room is filed
// as Asked::Room; a list for a screen goes out as Asked::Freely, so it can't pass for a redraw of
// the table.
std::int64_t SendCSGetCowBoyGameRoomInfoByRoomID(const gameroombase& aiRoom, ROOM_INFO_TYPE aiType) {
  // This message keeps the room's id in lroomid, so that setter is handed over. Calls that hand
  // over none leave the choice to RequestOfRoom.
  auto tRequest = RequestOfRoom(aiRoom, &CSGetCowBoyGameRoomInfoByRoomID::set_lroomid);
  const Asked tKind = aiType == ROOM_INFO_WHOLE ? Asked::Room : Asked::Freely;  // else a list, for a screen
  // For the whole room the type stays unset, rather than being sent as 0.
  if (aiType != ROOM_INFO_WHOLE) tRequest.set_type(aiType);
  return SendHttpPacket(Cmd_CSGetCowBoyGameRoomInfoByRoomID, tKind, tRequest);
}

void SendCSGetCowBoyGameRoomLeagueClubs(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSGetCowBoyGameRoomLeagueClubs, Asked::Freely,
                 RequestOfRoom<CSGetCowBoyGameRoomLeagueClubs>(aiRoom));
}

void SendCSGetCowboyLastNHandResult(const gameroombase& aiRoom) {
  auto tRequest = RequestOfRoom<CSGetCowBoyLastNHandResult>(aiRoom);
  // One hand beyond 500 is enough to tell exactly 500 from more.
  tRequest.set_ihandcount(Local_LastHands);
  SendHttpPacket(Cmd_CSGetCowBoyLastNHandResult, Asked::Freely, tRequest);
}

void SendCSGetCowBoyRoadMap(const gameroombase& aiRoom) {
  auto tRequest = RequestOfRoom<CSGetCowBoyRoadMap>(aiRoom);
  tRequest.set_ihandcount(Local_RoadHands);
  SendHttpPacket(Cmd_CSGetCowBoyRoadMap, Asked::Freely, tRequest);
}

void SendCSGetCowBoyStandByList(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSGetCowBoyStandByList, Asked::Freely,
                 RequestOfRoom(aiRoom, &CSGetCowBoyStandByList::set_lroomid));
}

void SendCSGetCowBoyUpperBoardReview(const gameroombase& aiRoom, std::int64_t aiNewestHand) {
  auto tRequest = RequestOfRoom<CSGetCowBoyUpperBoardReview>(aiRoom);
  tRequest.set_lhandid(aiNewestHand);
  SendHttpPacket(Cmd_CSGetCowBoyUpperBoardReview, Asked::Freely, tRequest);
}

// Shares its command and Asked::Purchase with cowboyrequests::Buy, so
// SCBuyChipsInCowBoyGameRoomRsp takes the answers to both. They differ in the field that holds the
// amount, and in the way they are sent.
void SendCSBuyChipInCowBoyGameRoom(const gameroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSBuyChipInCowBoyGameRoom>(aiRoom, aiPurchase);
  tRequest.set_lchips(aiPurchase.miAmount);  // plain chips go into lstacks
  SendHttpPacket(Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase, tRequest);
}

// The user is both the one who asks and the one asked about. SCGetUserBaseInfoRsp stores the coins
// from the answer and passes them on to the screens.
void RequestRefreshUserBaseInfo(const gameroombase& aiRoom) {
  TavorinHttpUser_pb::CSGetUserBaseInfo tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgetuuid(aiRoom.GetUuid());
  tRequest.set_bremark(1);  // given: with the notes on that user, though he is the own one
  SendHttpPacket(Cmd_CSGetUserBaseInfo, Asked::Freely, tRequest);
}

// The number matters to a player who stands up in order to leave: SCStandUpCowBoyGameRoomRsp
// compares it through TakeExitRequest, and only then leaves the room.
std::int64_t SendCSStandUpCowBoyGameRoom(const gameroombase& aiRoom) {
  return SendHttpPacket(Cmd_CSStandUpCowBoyGameRoom, Asked::StandUp,
                        RequestOfRoom<CSStandUpCowBoyGameRoom>(aiRoom));
}

void SendCSCancelCowBoyGame(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSCancelCowBoyGame, Asked::Freely, RequestOfRoom<CSCancelCowBoyGame>(aiRoom));
}

// Names no room: aiRoom serves only for the user's id.
void SendCSCowboyHorizontalScreenLog(const gameroombase& aiRoom, int aiDeviceType, bool aiWasLandscape) {
  CSCowboyHorizontalScreenLog tLog;
  tLog.set_uuid(aiRoom.GetUuid());
  tLog.set_edevicetype(aiDeviceType);
  tLog.set_ilanguagetype(G_Hub->GamegLobal->GetCurrentLanguage());
  tLog.set_ishorizontal(aiWasLandscape);
  SendHttpPacket(Cmd_CSCowboyHorizontalScreenLog, Asked::Freely, tLog);
}

std::int64_t SendCSBetInCowBoyGameRoom(const gameroombase& aiRoom, const Bets& aiBets) {
  auto tRequest = RequestOfRoom<CSBetInCowBoyGameRoom>(aiRoom);
  // SCBetInCowBoyGameRoomRsp parses the sent bytes again and takes this hand for an answer that
  // doesn't say its own.
  tRequest.set_ihandid(aiBets.miHandId);
  tRequest.set_bisbetfrombettingstart(aiBets.miIsFromBettingStart);
  tRequest.set_lbetdifftime(aiBets.miMilliseconds);
  CowBoyBetInfo* tCell = nullptr;
  for (const auto& [tPosition, tAmount] : aiBets.miChips) {
    // A new entry begins whenever the cell changes, so the chips must come sorted: cells 3, 5, 3
    // would give two entries for 3. Without chips no entry is made.
    if (!tCell || tCell->ebetposition() != tPosition) {
      tCell = tRequest.mutable_stcowboybetinfos()->add_vcowboybetinfo();
      tCell->set_ebetposition(tPosition);
    }
    // Each chip is listed singly and also added to its cell's total. Chips of 100 and 500 on cell
    // 2, then 100 on cell 5, give cell 2 the list 100, 500 with lbet 600, and cell 5 the list 100
    // with lbet 100.
    tCell->add_vbets(tAmount);
    tCell->set_lbet(Amount(Exact{tCell->lbet()} + tAmount));
  }
  // The answer brings this number back in BetAnswer, by which the screen finds the coins that stay
  // or go.
  return SendHttpPacket(Cmd_CSBetInCowBoyGameRoom, Asked::Bet, tRequest);
}

void SendCSGetBankInfosByRoomId(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSGetBankInfosByRoomId, Asked::Freely, RequestOfRoom<CSGetBankInfosByRoomId>(aiRoom));
}

// Joining and leaving the queue are both filed as Asked::Queue. ShowBankers relies on that to drop
// a list requested before the latest of them.
void SendCSCallBank(const gameroombase& aiRoom, std::int64_t aiStake, std::int64_t aiClubId) {
  auto tRequest = RequestOfRoom<CSCallBank>(aiRoom);
  CowBoyQueuedBankInfo& tEntry = *tRequest.mutable_stcowboyqueuedbankinfo();
  tEntry.set_ibankpercent(Local_BankPercent);
  tEntry.set_lbankchips(aiStake);
  tEntry.set_lclubid(aiClubId);
  SendHttpPacket(Cmd_CSCallBank, Asked::Queue, tRequest);
}

void SendCSCancelCallBank(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSCancelCallBank, Asked::Queue, RequestOfRoom<CSCancelCallBank>(aiRoom));
}

void LeaveCowBoyRoom(const gameroombase& aiRoom) {
  SendHttpPacket(Cmd_CSLeaveCowBoyRoom, Asked::Freely,
                 RequestOfRoom(aiRoom, &CSLeaveCowBoyRoom::set_lroomid));
  // Comes last, since the request above still reads aiRoom, which belongs to the table that ends
  // here. The server's answer isn't awaited.
  CloseTable(aiRoom.GetGameRoomId());
}

}  // namespace cowboy

using namespace cowboy;

void cowboyrequests::AskForRoom() { SendCSGetCowBoyGameRoomInfoByRoomID(miGameRoom); }
void cowboyrequests::AskForClubs() { SendCSGetCowBoyGameRoomLeagueClubs(miGameRoom); }
void cowboyrequests::AskForHand(std::int64_t aiHand) { SendCSGetCowBoyUpperBoardReview(miGameRoom, aiHand); }

// Two separate requests, each with its own answer: the users of the game, and those who stand by.
void cowboyrequests::AskForStandings() {
  SendCSGetCowBoyGameRoomInfoByRoomID(miGameRoom, ROOM_INFO_ALL_USERS);
  SendCSGetCowBoyStandByList(miGameRoom);
}

// Filed as Asked::Seat, so that a late answer to an earlier request to stand up doesn't take the
// player out again.
void cowboyrequests::SendSitDown(int) {
  SendHttpPacket(Cmd_CSJoinCowBoyGame, Asked::Seat, RequestOfRoom<CSJoinCowBoyGameRoom>(miGameRoom));
}

// The number is dropped, so this only stands up and doesn't leave the room.
void cowboyrequests::StandUp() { SendCSStandUpCowBoyGameRoom(miGameRoom); }

void cowboyrequests::Buy(const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSBuyChipInCowBoyGameRoom>(miGameRoom, aiPurchase);
  tRequest.set_lstacks(aiPurchase.miAmount);
  SendPacket(Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase, tRequest);
}

void cowboyrequests::Pause(bool aiIsPaused) {
  SendOfRoom(Cmd_CSPauseCowboyGame, Asked::Freely, miGameRoom, &CSPauseCowboyGame::set_bpausegame,
             aiIsPaused);
}

void cowboyrequests::SetBuyinControl(bool aiIsOn) {
  SendOfRoom(Cmd_CSSetCowboyBuyinControlState, Asked::Freely, miGameRoom,
             &CSSetCowboyBuyinControlState::set_bbuyincontrol, aiIsOn);
}

}  // namespace tableclient
