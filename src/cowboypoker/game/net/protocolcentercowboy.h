// Takes the packets of the cowboy game.
#pragma once

#include "comm/centre/protocolcenterbase.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient {

class protocolcentercowboy final : public protocolcenterbase {
 public:
  protocolcentercowboy();
  using protocolcenterbase::miNeedPrintRsp;  // dormant

  // Dormant. It redraws the own seat; that a table is full is read from the room's record.
  static void SystemGameRoomMsgFullTable(gamedeskcowboy& aiDesk,
                                         const TavorinCowBoy_pb::CowBoyGameRoomMsg& aiMsg);

 private:
  using Desk = gamedeskcowboy;
  using RoomInfo = std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo>;
  using RoomAnswer = Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>;
  static constexpr int USER_LIST_ANSWER = -1;  // made up for KeepNewest: whole rooms come by the same command

  void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack = {}) override;
  bool CostsSeat(int) const override { return true; }  // any refusal of first chips does, but see ErrorTips

  // The room that a message carries; an empty one when it has none.
  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {
    return RoomInfo(aiMessage, aiMessage->mutable_stcowboygameroominfo());
  }
  static std::int64_t RoomIdOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo) {
    return aiRoomInfo.stcowboygameroombaseinfo().lgameroomid();
  }

  // The room.
  template <class Message>  // the answer to entering, or to asking for the room
  void EnterCowboyGameRoom(const Received<Message>& aiRsp);
  void SCGetCowBoyGameRoomInfoByRoomIDRsp(const RoomAnswer& aiRsp);
  void RefreshTable(Desk& aiDesk, const RoomAnswer& aiRsp, bool aiIsToTurn);
  void TakeUserList(const RoomAnswer& aiRsp);
  void SCCowboyGameRoomStateChange(const Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>& aiPush);
  void SCCancelCowBoyGameRsp(Desk& aiDesk, const Received<TavorinCowBoy_pb::SCCancelCowBoyGameRsp>& aiRsp);

  // The own user: ownanswers.cpp.
  void SCJoinCowBoyGameRsp(const Received<TavorinCowBoy_pb::SCJoinCowBoyGameRoomRsp>& aiRsp);
  void SCStandUpCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCStandUpCowBoyGameRoomRsp>& aiRsp);
  void SCStandUpRsp(Desk& aiDesk, const Received<Tavorin_pb::SCStandUpRsp>& aiRsp);
  void SCBuyChipsInCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCBuyChipInCowBoyGameRoomRsp>& aiRsp);
  void SCBetInCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCBetInCowBoyGameRoom>& aiRsp);
  void TellOfBet(Desk& aiDesk, int aiErrCode, std::int64_t aiSeqNo);  // whether it was accepted
  void SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush);
  void SCGetUserBaseInfoRsp(const Received<TavorinHttpUser_pb::SCGetUserBaseInfoRsp>& aiRsp);
  void SCGetCowBoyGameRoomLeagueClubsRsp(
      Desk& aiDesk, const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomLeagueClubsRsp>& aiRsp);
  void SCUserApplyLeagueCreditCoinRsp(
      const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp);

  // Other users, played hands and the bank: recordanswers.cpp.
  void TakeRecordAnswers();
  void GetUserInfoV4Rsp(Desk& aiDesk, const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp);
  void SCGetCowBoyStandByInfoListRsp(Desk& aiDesk,
                                     const Received<TavorinCowBoy_pb::SCGetCowBoyStandByListRsp>& aiRsp);
  void SCGetAllCowBoyGameRoomHandHistoryRsp(
      Desk& aiDesk, const Received<TavorinCowBoy_pb::SCGetAllCowBoyGameRoomHandHistoryRsp>& aiRsp);
  void SCGetBankInfosByRoomIdRsp(Desk& aiDesk,
                                 const Received<TavorinCowBoy_pb::SCGetBankInfosByRoomIdRsp>& aiRsp);
  void SCCallBankRsp(const Received<TavorinCowBoy_pb::SCCallBankRsp>& aiRsp);
  void SCCancelCallBankRsp(const Received<TavorinCowBoy_pb::SCCancelCallBankRsp>& aiRsp);
  template <class Message>
  Desk* DeskOfQueue(const Received<Message>& aiRsp);

  // What happened in a room, as the server tells everybody there: roommessages.cpp.
  void SCSystemCowBoyGameRoomMsg(const Received<TavorinCowBoy_pb::SCSystemCowBoyGameRoomMsg>& aiPush);

  // The last push of a table that is being entered: the room that opens it comes over HTTP, and may be older.
  Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange> miEarlyPush;
};

}  // namespace tableclient
