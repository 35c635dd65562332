// The room and its seats are asked over the socket, records over HTTP.
#include "pofcpoker/game/net/pofcrequests.h"

#include "comm/requests/roomrequests.h"
#include "log.h"
#include "pofcpoker/game/data/playerdata.h"
#include "pofcpoker/game/gameroompofc.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"
#include "proto/TavorinHttpBillOFC.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;
using namespace TavorinHttpBillOFC_pb;

namespace pofc {
namespace {
// The log has the rows' sizes: the cards are still the player's secret.
template <class Request>
void SendRows(int aiCommand, Asked aiKind, const gameroombase& aiRoom, std::int64_t aiBettingId,
              const std::vector<std::vector<int>>& aiRows) {
  // The setter is passed in because the requests name the room's field differently: lroomid here,
  // lofcgameroomid in others such as the sit-down.
  auto tRequest = RequestOfRoom(aiRoom, &Request::set_lroomid);
  tRequest.set_lbettingid(aiBettingId);
  // An empty list still adds a row, since a row's type comes from its place alone. With sizes 0, 0
  // and 2, the two cards go out as row 3; were empty lists skipped, they would go out as row 1.
  for (const std::vector<int>& tCards : aiRows) {
    OfcRowCardInfo& tRow = *tRequest.add_vofcrowcardinfo();
    const int tRowNumber = tRequest.vofcrowcardinfo_size();  // from 1, as in POFC_ROW_ENUM
    tRow.set_eofcrowtype(GetServRowType(static_cast<POFC_ROW_ENUM>(tRowNumber)));
    tRow.mutable_vrowcards()->Assign(tCards.begin(), tCards.end());
  }
  SendPacket(aiCommand, aiKind, tRequest, aiBettingId);  // the board asks whether this turn's cards were sent
  logging::Line(
      " file=[pofcrequests] fun=[SendPlacement]; {} uuid {}, lRoomId {}, lBettingId {}, top {}, middle {}, "
      "bottom {}",
      Request::descriptor()->name(), tRequest.uuid(), tRequest.lroomid(), tRequest.lbettingid(),
      aiRows[0].size(), aiRows[1].size(), aiRows[2].size());
}
}  // namespace

// The three messages have the same fields, so one template fills whichever aiBy selects. aiRows
// must hold at least three lists, empty ones included, because the log line reads the first three
// by index.
void SendPlacement(Placing aiBy, const gameroombase& aiRoom, std::int64_t aiBettingId,
                   const std::vector<std::vector<int>>& aiRows) {
  switch (aiBy) {
    case Placing::ByPlayer:
      return SendRows<CSPlaceCards>(Cmd_CSPlaceCards, Asked::Decision, aiRoom, aiBettingId, aiRows);
    case Placing::ByClock:
      return SendRows<CSAutoPlaceCards>(Cmd_CSAutoPlaceCards, Asked::Decision, aiRoom, aiBettingId, aiRows);
    case Placing::ByClient:  // dormant
      return SendRows<CSClientAutoPlaceCards>(Cmd_CSClientAutoPlaceCards, Asked::Freely, aiRoom, aiBettingId,
                                              aiRows);
  }
}

// Needs no betting id: it concerns the player's seat in the room, not one turn.
void SendCancelDelegate(const gameroombase& aiRoom) {
  SendPacket(Cmd_CSCancelDelegateOfcGameRoom, Asked::Freely,
             RequestOfRoom(aiRoom, &CSCancelDelegateOfcGameRoom::set_lofcgameroomid));
}

// The answer ends the wait on the screen whatever it says. If it is a success, its rows are sent
// to the table as an event.
void SendCheckAutoPlaceFee(const gameroompofc& aiRoom) {
  auto tRequest = RequestOfRoom(aiRoom, &CSCheckClientAutoPlaceFee::set_lroomid);
  tRequest.set_bautoplacefee(aiRoom.GetAutoPlaceFee());  // despite the b the price that the player has seen
  SendPacket(Cmd_CSCheckClientAutoPlaceFee, Asked::Freely, tRequest);  // paidarrangement locks the button
}

}  // namespace pofc

// Besides a refresh, this is the way back after a refused placement: the answer replaces the
// table's state and runs PrepareTable again.
void pofcrequests::AskForRoom() {
  SendOfRoom<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId, Asked::Room, miGameRoom);
}

void pofcrequests::SendCSGetOfcGameRoomLeagueClubs() {
  // PrepareTable asks after every whole room, whatever its kind, so rooms outside a league are
  // sorted out here.
  if (!miGameRoom.GetIsLeagueID()) return;
  SendOfRoom<CSGetOfcGameRoomLeagueClubs>(Cmd_CSGetOfcGameRoomLeagueClubs, Asked::Freely, miGameRoom);
}

// The answer isn't stored in the room; it goes out as an event to whoever shows the hand.
void pofcrequests::AskForHand(std::int64_t aiHand) {
  AskForHandOf<TavorinHttp_pb::CSGetPokerOfcHandResultByHandID>(Cmd_CSGetPokerOfcHandResultByHandID,
                                                                miGameRoom, aiHand);
}

// Two commands go out, and each has its own answer and handler. The bill's answer becomes the
// room's running bill.
void pofcrequests::SendCSGetOfcBillInfoByRoomID() {
  AskForStandingsOf<CSGetOfcBillInfoByRoomID, CSGetOfcStandByList>(Cmd_CSGetOfcBillInfoByRoomID,
                                                                   Cmd_CSGetOfcStandByInfoList, miGameRoom);
}

void pofcrequests::SendCSGetOfcBillInfoByBillID() {
  AskForFinalBillOf<CSGetOfcBillInfoByBillID>(Cmd_CSGetOfcBillInfoByBillID, miGameRoom);
}

// This brings a seat but no chips. If the answer leaves the player with less than 1 and no
// purchase awaits confirmation, the buy-in dialog opens.
void pofcrequests::SendSitDown(int aiSeat) {
  auto tRequest = RequestOfRoom(miGameRoom, &CSSitDownOfcGameRoom::set_lofcgameroomid);
  tRequest.set_iseat(aiSeat);
  SendPacket(Cmd_CSSitDownOfcGameRoom, Asked::Seat, tRequest);
}

void pofcrequests::Buy(const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSOfcBuyBuyIn>(miGameRoom, aiPurchase);
  // The amount is set here because its field, lpoints, belongs to this game's message.
  tRequest.set_lpoints(aiPurchase.miAmount);
  SendPacket(Cmd_CSOfcBuyBuyIn, Asked::Purchase, tRequest);
}

void pofcrequests::GiveUpBuyin() {
  SendOfRoom<CSDismissAddonBuyin>(Cmd_CSDismissAddonBuyin, Asked::GiveUp, miGameRoom);
}

// The time is bought for the turn with this betting id.
void pofcrequests::SendUseDelayItem(std::int64_t aiBettingId) {
  SendOfRoom(Cmd_CSOfcUseDelayItem, Asked::Time, miGameRoom, &CSOfcUseDelayItem::set_lbettingid, aiBettingId);
}

// One command serves both ways: true pauses, false resumes. The table changes when the room's
// message about it arrives.
void pofcrequests::Pause(bool aiIsPaused) {
  SendOfRoom(Cmd_CSPauseOfcGame, Asked::Freely, miGameRoom, &CSPauseOfcGame::set_bpausegame, aiIsPaused);
}

void pofcrequests::SetBuyinControl(bool aiIsOn) {
  SendOfRoom(Cmd_CSSetOfcBuyinControlState, Asked::Freely, miGameRoom,
             &CSSetOfcBuyinControlState::set_bbuyincontrol, aiIsOn);
}

void pofcrequests::Dismiss() { SendOfRoom<CSCancelOfcGame>(Cmd_CSCancelOfcGame, Asked::Freely, miGameRoom); }

// aiUuid is the player who has to get up, not the sender.
void pofcrequests::ForceStandUp(std::int64_t aiUuid) {
  SendOfRoom(Cmd_CSOfcForceStandup, Asked::Freely, miGameRoom, &CSOfcForceStandup::set_lforcestandupuuid,
             aiUuid);
}

void pofcrequests::EnterRoom(std::int64_t aiRoomId, std::int64_t aiClubId, const std::string& aiClubName) {
  // Filled by hand, since the room to enter is aiRoomId, which need not be miGameRoom. That one
  // supplies only the user's own id.
  CSEnterOfcGameRoom tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_lofcgameroomid(aiRoomId);
  tRequest.set_lclubid(aiClubId);
  tRequest.set_sclubname(aiClubName);
  SendPacket(Cmd_CSEnterOfcGameRoom, Asked::Table, tRequest, aiRoomId);
}

}  // namespace tableclient
