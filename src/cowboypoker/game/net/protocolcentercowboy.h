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
  using User = TavorinCowBoy_pb::CowBoyUserGameInfoNet;
  using RoomInfo = std::shared_ptr<TavorinCowBoy_pb::CowBoyGameRoomInfo>;
  using RoomMsg = TavorinCowBoy_pb::CowBoyGameRoomMsg;
  static constexpr int USER_LIST_ANSWER = -1;  // for KeepNewest: its command is that of the whole room

  void ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiCallback = {}) override;
  bool HasErrorCallback(int) const override { return true; }  // for each code the error dialog calls back
  static void ShowTip(tabledesk& aiDesk, const char* aiTextKey);

  // The room that a message carries; an empty one when it has none.
  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {
    return RoomInfo(aiMessage, aiMessage->mutable_stcowboygameroominfo());
  }
  static std::int64_t RoomIdOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoomInfo) {
    return aiRoomInfo.stcowboygameroombaseinfo().lgameroomid();
  }
  static const User* GeUserGameInfoNetFromRsp(std::int64_t aiUuid, RoomInfo aiRoomInfo);  // null: not listed
  static void RemoveUser(Desk& aiDesk, std::int64_t aiUuid);  // also from every push that waits

  // The room.
  template <class Message>
  void EnterCowboyGameRoom(const Received<Message>& aiRsp);
  void SCGetCowBoyGameRoomInfoByRoomIDRsp(
      const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>& aiRsp);
  void RefreshTable(Desk& aiDesk, const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>& aiRsp,
                    bool aiIsToTurn);
  void TakeUserList(const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>& aiRsp);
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
  void SCGetCowBoyLastNHandResultRsp(const Received<TavorinCowBoy_pb::SCGetCowBoyLastNHandResultRsp>& aiRsp);
  template <int Event, class Data, class Message>
  void HandOn(const Received<Message>& aiRsp);
  template <class Message>
  static Desk* QuietDesk(const Received<Message>& aiRsp);
  static bool TakeBankersRecord(Desk& aiDesk, const User& aiOwn, openrequests::Order aiAskedAt);
  void SCGetBankInfosByRoomIdRsp(Desk& aiDesk,
                                 const Received<TavorinCowBoy_pb::SCGetBankInfosByRoomIdRsp>& aiRsp);
  template <class Message>
  void BankQueueRsp(const Received<Message>& aiRsp);

  // Things that happened in a room: roommessages.cpp.
  void SCSystemCowBoyGameRoomMsg(const Received<TavorinCowBoy_pb::SCSystemCowBoyGameRoomMsg>& aiPush);
  static void SystemGameRoomMsgCurGameRoomDispose(Desk& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgSitDown(Desk& aiDesk, const Received<RoomMsg>& aiMsg);
  static void SystemGameRoomMsgStandup(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgForceStandup(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgGameCancel(Desk& aiDesk);
  static void SystemGameRoomMsgOver(Desk& aiDesk);
  static void SystemGameRoomMsgOverByCreditFrozen(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgPlayerBankLeved(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgPlayerBankEnter(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgPlayerBankBoomed(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgPlayerBankQueueCanceled(Desk& aiDesk, const RoomMsg& aiMsg);
  static void SystemGameRoomMsgMarquee(Desk& aiDesk, const RoomMsg& aiMsg);

  // The last push of a table that is being entered: the room that opens it comes over HTTP, and may be older.
  Received<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange> miEarlyPush;
};

}  // namespace tableclient
