// What the server's answers and pushes do at Caribbean stud. Functions that games share are in comm/centre/.
#pragma once

#include "comm/centre/protocolcenterrooms.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

class protocolcentercrb final : public protocolcenterrooms<gamedeskcrb> {
 public:
  protocolcentercrb();

 private:
  using RoomMsg = TavorinCRB_pb::CrbGameRoomMsg;

  bool ShowsBareComments() const override { return true; }  // those that name no style
  bool HaveCoinsMovedSince(openrequests::Order aiOrder) const override { return miCoinsMovedAt > aiOrder; }
  // Opens a buy-in dialog if the room demands chips of the own user, or if he lacks them (aiIsShort).
  static void AskForBuyin(gamedeskcrb& aiDesk, bool aiIsShort);
  static void AskForBuyinAfterRoom(gamedeskcrb& aiDesk);
  static void LeaveAsKicked(const gamedeskcrb& aiDesk);

  // The room and the own seat.
  template <class Message>
  void EnterCrbGameRoom(const Received<Message>& aiRsp);
  void SCGetCrbGameRoomInfoByRoomIdRsp(const Received<TavorinCRB_pb::SCGetCrbGameRoomInfoByRoomIdRsp>& aiRsp);
  void SCCrbGameRoomStateChange(const Received<TavorinCRB_pb::SCCrbGameRoomStateChange>& aiPush);
  void SCSitDownCrbGameRoomRsp(const Received<TavorinCRB_pb::SCSitDownCrbGameRoomRsp>& aiRsp);
  void SCCrbBuyBuyInRsp(const Received<TavorinCRB_pb::SCCrbBuyBuyInRsp>& aiRsp);
  void SCCrbGameActionRsp(const Received<TavorinCRB_pb::SCCrbGameActionRsp>& aiRsp);

  // Records and balances.
  void SCGetCrbBillInfoByBillIDRsp(const Received<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByBillIDRsp>& aiRsp);
  void SCGetCrbBillInfoByRoomIDRsp(gamedeskcrb& aiDesk,
                                   const Received<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByRoomIDRsp>& aiRsp);
  void SCGetPokerCrbHandResultByHandIDRsp(
      gamedeskcrb& aiDesk, const Received<TavorinHttp_pb::SCGetPokerCrbHandResultByHandIDRsp>& aiRsp);
  void SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush);

  // Things that happened in a room: roommessages.cpp.
  void SCSystemCrbGameRoomMsg(const Received<TavorinCRB_pb::SCSystemCrbGameRoomMsg>& aiPush);
  void SystemGameRoomMsgCurGameRoomDispose(gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg);
  void SystemGameRoomMsgOtherGameRoomDispose(gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgSitDown(gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgStandup(gamedeskcrb& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgForceStandup(gamedeskcrb& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgWinJackpot(gamedeskcrb& aiDesk, const RoomMsg& aiMsg);

  openrequests::Order miCoinsMovedAt = 0;  // when a push last said that the own league coins have changed
};

}  // namespace tableclient
