// Pineapple's protocol centre, which takes the server's packets. A function that is named after a message
// handles it. protocolcenterrooms.h has what games with seats share, and a table of what a message changes.
#pragma once

#include "comm/centre/protocolcenterrooms.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

class protocolcenterpofc final : public protocolcenterrooms<gamedeskpofc> {
 public:
  protocolcenterpofc();

 private:
  using RoomMsg = TavorinOFC_pb::OfcGameRoomMsg;

  // Whether a player without chips loses his seat if his purchase is refused with this error. While the room
  // demands chips of him, he keeps the seat, and the dialog that sells them opens again.
  bool CostsSeat(int aiErrCode) const override;
  bool IsForcedBuyinAskedAgain() const override { return true; }
  bool LeavesTournaments() const override { return true; }  // given: who enters one is taken out again
  void SCGetOfcGameRoomLeagueClubsRsp(gamedeskpofc& aiDesk,
                                      const Received<TavorinOFC_pb::SCGetOfcGameRoomLeagueClubsRsp>& aiRsp);

  // The room in a message, with the own cards made readable; null: there is none. For who takes a part of it:
  // the room model deciphers a room that it takes whole.
  template <class Message>
  static RoomInfo Deciphered(gamedeskpofc& aiDesk, const Received<Message>& aiMessage) {
    const RoomInfo tRoomInfo = RoomOf(aiMessage);
    if (tRoomInfo) aiDesk.GetGameRoom()->DoMagicDeal(*tRoomInfo);
    return tRoomInfo;
  }
  static void PrepareTable(gamedeskpofc& aiDesk, const BaseInfo& aiBaseInfo);  // after a whole room
  static void AskForBuyin(gamedeskpofc& aiDesk);  // opens the dialog, if the own user has too few chips
  static void ShowOwnSeat(gamedeskpofc& aiDesk);  // redraws the seats, and turns the own one to the bottom
  static void CloseLoadingProtoPag();             // the wait for a paid arrangement ends

  // The room and the own seat.
  template <class Message>
  void EnterOfcGameRoom(const Received<Message>& aiRsp);  // opens the table, by either answer with its room
  void SCGetOfcGameRoomInfoByRoomIdRsp(const Received<TavorinOFC_pb::SCGetOfcGameRoomInfoByRoomIdRsp>& aiRsp);
  void SCOfcGameRoomStateChange(const Received<TavorinOFC_pb::SCOfcGameRoomStateChange>& aiPush);
  void SCSitDownOfcGameRoomRsp(const Received<TavorinOFC_pb::SCSitDownOfcGameRoomRsp>& aiRsp);
  void SCOfcBuyBuyInRsp(const Received<TavorinOFC_pb::SCOfcBuyBuyInRsp>& aiRsp);
  void SCPlaceCardsRsp(const Received<TavorinOFC_pb::SCPlaceCardsRsp>& aiRsp);
  void SCCheckClientAutoPlaceFeeRsp(const Received<TavorinOFC_pb::SCCheckClientAutoPlaceFeeRsp>& aiRsp);

  // Records.
  void SCGetOfcBillInfoByBillIDRsp(const Received<TavorinHttpBillOFC_pb::SCGetOfcBillInfoByBillIDRsp>& aiRsp);
  void SCGetOfcBillInfoByRoomIDRsp(gamedeskpofc& aiDesk,
                                   const Received<TavorinHttpBillOFC_pb::SCGetOfcBillInfoByRoomIDRsp>& aiRsp);
  void SCGetPokerOfcHandResultByHandIDRsp(
      gamedeskpofc& aiDesk, const Received<TavorinHttp_pb::SCGetPokerOfcHandResultByHandIDRsp>& aiRsp);

  // Things that happened in a room: roommessages.cpp.
  void SCSystemOfcGameRoomMsg(const Received<TavorinOFC_pb::SCSystemOfcGameRoomMsg>& aiPush);
  void SystemGameRoomMsgCurGameRoomDispose(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgSitDown(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgStandup(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg);
  void SystemGameRoomMsgPauseAndResume(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgForceStandup(gamedeskpofc& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgReturnGame(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgDelayTime(gamedeskpofc& aiDesk, const Received<RoomMsg>& aiMsg);
};

}  // namespace tableclient
