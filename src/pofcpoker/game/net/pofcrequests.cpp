// The room and its seats are asked over the socket, records over HTTP.
#include "pofcpoker/game/net/pofcrequests.h"

#include "comm/requests/roomrequests.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"
#include "proto/TavorinHttpBillOFC.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;
using namespace TavorinHttpBillOFC_pb;

void pofcrequests::AskForRoom() {
  SendOfRoom<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId, miGameRoom);
}

void pofcrequests::SendCSGetOfcGameRoomLeagueClubs() {
  if (!miGameRoom.GetIsLeagueID()) return;
  SendOfRoom<CSGetOfcGameRoomLeagueClubs>(Cmd_CSGetOfcGameRoomLeagueClubs, miGameRoom);
}

void pofcrequests::AskForHand(std::int64_t aiHand) {
  AskForHandOf<TavorinHttp_pb::CSGetPokerOfcHandResultByHandID>(Cmd_CSGetPokerOfcHandResultByHandID,
                                                                miGameRoom, aiHand);
}

void pofcrequests::SendCSGetOfcBillInfoByRoomID() {
  AskForStandingsOf<CSGetOfcBillInfoByRoomID, CSGetOfcStandByList>(Cmd_CSGetOfcBillInfoByRoomID,
                                                                   Cmd_CSGetOfcStandByInfoList, miGameRoom);
}

void pofcrequests::SendCSGetOfcBillInfoByBillID() {
  AskForFinalBillOf<CSGetOfcBillInfoByBillID>(Cmd_CSGetOfcBillInfoByBillID, miGameRoom);
}

void pofcrequests::Buy(const Purchase& aiPurchase) {
  auto tRequest = RequestToBuy<CSOfcBuyBuyIn>(miGameRoom, aiPurchase);
  tRequest.set_lpoints(aiPurchase.miAmount);
  SendPacket(Cmd_CSOfcBuyBuyIn, tRequest);
}

void pofcrequests::GiveUpBuyin() { SendOfRoom<CSDismissAddonBuyin>(Cmd_CSDismissAddonBuyin, miGameRoom); }

void pofcrequests::Pause(bool aiIsPaused) {
  SendPause<CSPauseOfcGame>(Cmd_CSPauseOfcGame, miGameRoom, aiIsPaused);
}

void pofcrequests::SetBuyinControl(bool aiIsOn) {
  SendBuyinControl<CSSetOfcBuyinControlState>(Cmd_CSSetOfcBuyinControlState, miGameRoom, aiIsOn);
}

void pofcrequests::Dismiss() { SendOfRoom<CSCancelOfcGame>(Cmd_CSCancelOfcGame, miGameRoom); }

void pofcrequests::ForceStandUp(std::int64_t aiUuid) {
  SendForceStandUp<CSOfcForceStandup>(Cmd_CSOfcForceStandup, miGameRoom, aiUuid);
}

}  // namespace tableclient
