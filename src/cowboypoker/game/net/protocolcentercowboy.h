// Takes the cowboy game's packets. For each the constructor names a handler: a member function, which changes
// the open table (the desk), if the message isn't out of date, and tells the table's screens by events.
#pragma once

#include "comm/centre/protocolcenterbase.h"
#include "cowboypoker/game/gamedeskcowboy.h"

namespace tableclient {

namespace pb = TavorinCowBoy_pb;  // this game's messages

class protocolcentercowboy final : public protocolcenterbase {
 public:
  protocolcentercowboy();
  using protocolcenterbase::miNeedPrintRsp;  // dormant

  // Dormant. It redraws the own seat; that a table is full is read from the room's record.
  static void SystemGameRoomMsgFullTable(gamedeskcowboy& aiDesk, const pb::CowBoyGameRoomMsg& aiMsg);

 private:
  using Desk = gamedeskcowboy;
  using RoomInfo = std::shared_ptr<pb::CowBoyGameRoomInfo>;
  using RoomAnswer = Received<pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>;

  void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiGiveBack = {}) override;
  bool CostsSeat(int) const override { return true; }  // ErrorTips makes the exceptions

  // The room that a message carries; an empty one when it has none.
  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {
    return RoomInfo(aiMessage, aiMessage->mutable_stcowboygameroominfo());
  }
  static std::int64_t RoomIdOf(const pb::CowBoyGameRoomInfo& aiRoomInfo) {
    return aiRoomInfo.stcowboygameroombaseinfo().lgameroomid();
  }

  void SCCancelCowBoyGameRsp(Desk& aiDesk, const Received<pb::SCCancelCowBoyGameRsp>& aiRsp);

  // The room: roomrecords.cpp.
  void SCEnterCowBoyGameRoomRsp(const Received<pb::SCEnterCowBoyGameRoomRsp>& aiRsp);
  template <class Message>  // the answer to entering, or to asking for the room
  void EnterCowboyGameRoom(const Received<Message>& aiRsp);
  void SCGetCowBoyGameRoomInfoByRoomIDRsp(const RoomAnswer& aiRsp);
  void RefreshTable(Desk& aiDesk, const RoomAnswer& aiRsp, bool aiIsToTurn);  // to landscape, or back
  static constexpr int USER_LIST = -1;  // for KeepNewest: the list comes by the whole room's command
  void TakeUserList(const RoomAnswer& aiRsp);
  void SCCowboyGameRoomStateChange(const Received<pb::SCCowBoyGameRoomStateChange>& aiPush);

  // The own user: ownanswers.cpp.
  void SCJoinCowBoyGameRsp(const Received<pb::SCJoinCowBoyGameRoomRsp>& aiRsp);
  void SCStandUpCowBoyGameRoomRsp(const Received<pb::SCStandUpCowBoyGameRoomRsp>& aiRsp);
  void SCStandUpRsp(Desk& aiDesk, const Received<Tavorin_pb::SCStandUpRsp>& aiRsp);
  void SCBuyChipsInCowBoyGameRoomRsp(const Received<pb::SCBuyChipInCowBoyGameRoomRsp>& aiRsp);
  void SCBetInCowBoyGameRoomRsp(const Received<pb::SCBetInCowBoyGameRoom>& aiRsp);
  void SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush);
  void SCGetUserBaseInfoRsp(const Received<TavorinHttpUser_pb::SCGetUserBaseInfoRsp>& aiRsp);
  void SCGetCowBoyGameRoomLeagueClubsRsp(Desk& aiDesk,
                                         const Received<pb::SCGetCowBoyGameRoomLeagueClubsRsp>& aiRsp);
  void SCUserApplyLeagueCreditCoinRsp(
      const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp);

  // Past hands and other users: recordanswers.cpp.
  void SCGetCowBoyRoadMapRsp(const Received<pb::SCGetCowBoyRoadMapRsp>& aiRsp);
  void SCGetCowBoyUpperBoardReviewRsp(const Received<pb::SCGetCowBoyUpperBoardReviewRsp>& aiRsp);
  void SCGetCowBoyLastNHandResultRsp(const Received<pb::SCGetCowBoyLastNHandResultRsp>& aiRsp);
  void SCGetAllCowBoyGameRoomHandHistoryRsp(Desk& aiDesk,
                                            const Received<pb::SCGetAllCowBoyGameRoomHandHistoryRsp>& aiRsp);
  void SCGetCowBoyStandByInfoListRsp(Desk& aiDesk, const Received<pb::SCGetCowBoyStandByListRsp>& aiRsp);
  void GetUserInfoV4Rsp(Desk& aiDesk, const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp);

  // The bank, and the queue for it: bankanswers.cpp.
  void SCGetBankInfosByRoomIdRsp(Desk& aiDesk, const Received<pb::SCGetBankInfosByRoomIdRsp>& aiRsp);
  void SCCallBankRsp(const Received<pb::SCCallBankRsp>& aiRsp);
  void SCCancelCallBankRsp(const Received<pb::SCCancelCallBankRsp>& aiRsp);
  void RefuseQueue(Desk& aiDesk, int aiErrCode);  // he may not join the queue, or not leave it

  // What happened in a room, as the server tells everybody there: roommessages.cpp.
  void SCSystemCowBoyGameRoomMsg(const Received<pb::SCSystemCowBoyGameRoomMsg>& aiPush);

  // The last push for a table that has yet to open. The room that opens it may be older, and is taken first.
  Received<pb::SCCowBoyGameRoomStateChange> miEarlyPush;
};

}  // namespace tableclient
