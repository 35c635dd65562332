// Takes the cowboy game's packets. For each the constructor names a handler: a member function, which changes
// the open table (the desk), if the message isn't out of date, and tells the table's screens by events.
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

  void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack = {}) override;
  // Who is refused his first chips loses his seat by any error, but for those that ErrorTips names.
  bool CostsSeat(int) const override { return true; }

  // The room that a message carries; an empty one when it has none.
  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {
    return RoomInfo(aiMessage, aiMessage->mutable_stcowboygameroominfo());
  }
  static std::int64_t RoomIdOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo) {
    return aiRoomInfo.stcowboygameroombaseinfo().lgameroomid();
  }

  void SCCancelCowBoyGameRsp(Desk& aiDesk, const Received<TavorinCowBoy_pb::SCCancelCowBoyGameRsp>& aiRsp);

  // The room: roomrecords.cpp.
  void SCEnterCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCEnterCowBoyGameRoomRsp>& aiRsp);
  template <class Message>  // the answer to entering, or to asking for the room
  void EnterCowboyGameRoom(const Received<Message>& aiRsp);
  void SCGetCowBoyGameRoomInfoByRoomIDRsp(const RoomAnswer& aiRsp);
  void RefreshTable(Desk& aiDesk, const RoomAnswer& aiRsp, bool aiIsToTurn);  // to landscape, or back
  static constexpr int USER_LIST = -1;  // for KeepNewest: the list comes by the whole room's command
  void TakeUserList(const RoomAnswer& aiRsp);
  void SCCowboyGameRoomStateChange(const Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>& aiPush);

  // The own user: ownanswers.cpp.
  void SCJoinCowBoyGameRsp(const Received<TavorinCowBoy_pb::SCJoinCowBoyGameRoomRsp>& aiRsp);
  void SCStandUpCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCStandUpCowBoyGameRoomRsp>& aiRsp);
  void SCStandUpRsp(Desk& aiDesk, const Received<Tavorin_pb::SCStandUpRsp>& aiRsp);
  void SCBuyChipsInCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCBuyChipInCowBoyGameRoomRsp>& aiRsp);
  void SCBetInCowBoyGameRoomRsp(const Received<TavorinCowBoy_pb::SCBetInCowBoyGameRoom>& aiRsp);
  void SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush);
  void SCGetUserBaseInfoRsp(const Received<TavorinHttpUser_pb::SCGetUserBaseInfoRsp>& aiRsp);
  void SCGetCowBoyGameRoomLeagueClubsRsp(
      Desk& aiDesk, const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomLeagueClubsRsp>& aiRsp);
  void SCUserApplyLeagueCreditCoinRsp(
      const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp);

  // Past hands, other users and the bank: recordanswers.cpp.
  void TakeRecordAnswers();  // names their handlers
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

  // The last push for a table that has yet to open. The room that opens it may be older, and is taken first.
  Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange> miEarlyPush;
};

}  // namespace tableclient
