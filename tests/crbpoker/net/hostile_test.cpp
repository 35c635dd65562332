// Whatever a packet holds, the table goes on: every message of the game, cut at any byte and with any number
// in it replaced, comes in the middle of a hand.
#include <limits>

#include "crbserver.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// Calls back for each number of a message, while -1, 0 and then its largest value stand in its place.
void ReplaceNumbers(Message& aiMessage, const std::function<void()>& aiTry) {
  // The message is changed in place, nested ones included, so aiTry can serialize the outermost
  // message and find just one number replaced.
  const auto& tReflection = *aiMessage.GetReflection();
  // The value is taken as auto, so that one lambda serves both widths: the largest number is
  // 2147483647 for an int32 and 9223372036854775807 for an int64.
  const auto tReplace = [&](auto aiValue, const auto& aiSet) {
    using Number = decltype(aiValue);
    for (const Number tNumber : {Number(-1), Number(0), std::numeric_limits<Number>::max()}) {
      aiSet(tNumber);
      aiTry();
    }
    // Putting the old value back keeps the changes from adding up, and leaves the message as it
    // came once the function returns.
    aiSet(aiValue);
  };
  std::vector<const FieldDescriptor*> tFields;
  // ListFields gives only fields that are set, so a number the text leaves out isn't tried. The
  // list is made before anything is replaced, and a 0 written later can't shorten it.
  tReflection.ListFields(aiMessage, &tFields);
  for (const FieldDescriptor* tField : tFields) {
    const int tCount = tField->is_repeated() ? tReflection.FieldSize(aiMessage, tField) : 1;
    for (int tAt = 0; tAt < tCount; ++tAt) {
      const bool tIsOne = !tField->is_repeated();
      switch (tField->cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
          // Messages inside are walked by recursion with the same aiTry; a list of three seats
          // leads to three calls, each on its own element.
          ReplaceNumbers(tIsOne ? *tReflection.MutableMessage(&aiMessage, tField)
                                : *tReflection.MutableRepeatedMessage(&aiMessage, tField, tAt),
                         aiTry);
          break;
        case FieldDescriptor::CPPTYPE_INT32:
          tReplace(tIsOne ? tReflection.GetInt32(aiMessage, tField)
                          : tReflection.GetRepeatedInt32(aiMessage, tField, tAt),
                   [&](std::int32_t aiValue) {
                     tIsOne ? tReflection.SetInt32(&aiMessage, tField, aiValue)
                            : tReflection.SetRepeatedInt32(&aiMessage, tField, tAt, aiValue);
                   });
          break;
        case FieldDescriptor::CPPTYPE_INT64:
          tReplace(tIsOne ? tReflection.GetInt64(aiMessage, tField)
                          : tReflection.GetRepeatedInt64(aiMessage, tField, tAt),
                   [&](std::int64_t aiValue) {
                     tIsOne ? tReflection.SetInt64(&aiMessage, tField, aiValue)
                            : tReflection.SetRepeatedInt64(&aiMessage, tField, tAt, aiValue);
                   });
          break;
        // Texts, enums, booleans and unsigned numbers stay as they are here; cutting the packet is
        // what reaches their bytes.
        default: break;
      }
    }
  }
}

// SetUp builds the usual packets once, and Hears sends them around each broken one. A test has
// only to call Hears with a command and the bytes of a body.
class CrbHostile : public CrbServer {
 protected:
  void SetUp() override {
    CrbServer::SetUp();
    miIsDrawn = true;
    miEnter = Make("SCEnterCrbGameRoomRsp", In(Room()));
    miStateChange = Make("SCCrbGameRoomStateChange", In(Room()) + "vUuid: [ 1001, 1002 ]");
    miAction = Make("SCCrbGameActionRsp", "lRoomID: 5000 eGameActType: 3");
  }
  // The table in the middle of a hand hears this, goes on for a few seconds, and still answers.
  void Hears(int aiCommand, const std::string& aiBody) {
    // An earlier packet may have ended the game or set another type, so both are put right before
    // the room is entered.
    if (!G_Hub->GamegLobal->GetIsOpenGmaeState()) StartGame(GAME_TYPE_CRB, Local_RoomId);
    G_Hub->GamegLobal->SetGameType(GAME_TYPE_CRB);
    Receive(Command("SCEnterCrbGameRoomRsp"), *miEnter);
    Receive(Command("SCCrbGameRoomStateChange"), *miStateChange);
    Frames();
    // No frame runs between this state and the packet, so the packet arrives while a snapshot has
    // only just been received.
    Receive(Command("SCCrbGameRoomStateChange"), *miStateChange);

    TavorinCommon_pb::Package tPackage;
    tPackage.set_ecmd(aiCommand);
    // The body goes in as raw bytes, so the package around it stays well formed even where the
    // body is cut or can't be parsed.
    tPackage.set_body(aiBody);
    miHost.Callback("Requestscrphandler", {tPackage.SerializeAsString()});
    for (int tState = 0; tState < 3; ++tState) {
      // Three steps of 3000 move the clock by 9000 in all, with frames after each, so that what
      // the packet has set going can run before the table is asked.
      miHost.miClock += 3000;
      Frames();
    }
    ++miHeardCount;
    if (!G_Hub->GetGameDesk(Local_RoomId)) return;  // it may end the table, or lead to another one
    // What the packet itself led to is thrown away, or it would stand before the action in the
    // text compared below.
    Take();
    Receive(Command("SCCrbGameActionRsp"), *miAction);
    // A failed ASSERT leaves only this function, so the caller has to look at HasFatalFailure.
    ASSERT_EQ(Take(), "action 3 0 0 0");
  }

  int miHeardCount = 0;

 private:
  MessagePtr miEnter, miStateChange, miAction;
};

TEST_F(CrbHostile, LeavesTheTableRunning) {
  const std::string tRoom = In(Room());
  const std::string tUser = "{ uuid: 1002 strNick: 'Other' iGender: 1 } ";
  const std::string tHoldem =
      "stGameRoomInfo { eGameRoomType: 1 stGameRoomBaseInfo { lGameRoomId: 6000 bGamePause: 1 } "
      "vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 2 lRemainStacks: 0 } eGameState: 1 } ";
  const std::string tBill =
      "stCrbBillBaseInfoNet { bCredit: 1 stCrbBillInfoNet { lBillID: 5000 lTotalGameNum: 3 "
      "vUserCrbBillInfoNet { uuid: 1002 lTotalBuyStacks: 500 lRemainBuyStacks: 400 } } }";
  // The last brace closes stBuyinControlMsg, which is opened where the loop below puts the kind in
  // front.
  const std::string tBuyinControl =
      " stFromUser " + tUser +
      "lActionUuid: 1001 lBuyinTime: 5 lBuyStacks: 200 stCrbGameRoomBaseInfo "
      "{ lCrbGameRoomId: 5000 stCreateUserBaseInfo { uuid: 1001 } bBuyinControl: 1 } }";
  // Answers come with eErrCode 0 as well as 14 or 140, so that refusals are tried too, and
  // messages about other rooms, such as 6000, are among them.
  std::vector<std::pair<std::string, std::string>> tMessages{
      {"SCEnterCrbGameRoomRsp", tRoom},
      {"SCGetCrbGameRoomInfoByRoomIdRsp", "eErrCode: 0 lGameRoomId: 5000 " + tRoom},
      {"SCCrbGameRoomStateChange", tRoom + "vUuid: [ 1001, 1002, 1000 ]"},
      {"SCSitDownCrbGameRoomRsp", tRoom},
      {"SCCrbBuyBuyInRsp", "eErrCode: 0 lGameRoomId: 5000 " + tRoom},
      {"SCReconnectRsp", "eErrCode: 0"},
      {"SCStandUpRsp", "lGameRoomID: 5000 eErrCode: 14"},
      {"SCCrbGameActionRsp",
       "lRoomID: 5000 eErrCode: 0 eGameActType: 1 lStacks: 20 lPotAnte: 5 lRemainStacks: 400"},
      {"SCUseDelayItemRsp",
       "lGameRoomID: 5000 eErrCode: 0 stUserBaseInfoNet { uuid: 1001 } lActTime: 5 iDelayLong: 9 "
       "iDelayTotalTimes: 1 iDelayCost: 10 iDelaySingleTime: 15"},
      {"SCStartGameRsp", "lRoomID: 5000 eErrCode: 0 lStartTime: 9"},
      {"SCPauseCrbGameRsp", "lGameRoomId: 5000 eErrCode: 14"},
      {"SCCancelGameRsp", "lGameRoomID: 5000 eErrCode: 14"},
      {"SCSetCrbBuyinControlStateRsp", "lGameRoomID: 5000 eErrCode: 14"},
      {"SCForceStandupRsp", "eErrCode: 14"},
      {"SCKickUserInGameRsp", "eErrCode: 14"},
      {"SCCrbBuyinActionRsp", "lGameRoomID: 5000 eErrCode: 14"},
      {"SCGetCrbBillInfoByBillIDRsp", "eErrCode: 0 " + tBill},
      {"SCGetCrbBillInfoByRoomIDRsp", "eErrCode: 0 lGameRoomID: 5000 " + tBill},
      {"SCGetCrbStandByListRsp",
       "lRoomID: 5000 eErrCode: 0 vStandBysOnline " + tUser + "vStandBysOffline " + tUser},
      {"SCGetPokerCrbHandResultByHandIDRsp",
       "lGameRoomID: 5000 eErrCode: 0 stPokerCrbHandResult { lHandId: 30 iDealerShowCard: 3 "
       "vPokerCrbResultUserInfo "
       "{ uuid: 1002 bDealer: 1 vCards: [ 1, 2, 3, 4, 5 ] lBetStacks: 20 bRaise: 1 lResultStacks: 60 } }"},
      {"SCSaveCrbFavoriteRsp", "lGameRoomID: 5000 eErrCode: 0"},
      {"SCRemoveCrbFavoriteRsp", "lRoomID: 5000 eErrCode: 0"},
      {"SCGetUserInfoV4Rsp",
       "lGameRoomID: 5000 eErrCode: 0 lDistance: 9 stUserInfoNetV4 { stBaseInfo " + tUser + "}"},
      {"SCRemarkUserNickNameRsp", "lGameRoomID: 5000 eErrCode: 0 remarkUuid: 1002"},
      {"SCPushMsg",
       "vMsgs { lGameRoomID: 5000 eTalkType: 1 eChatMessageType: 1 sMsg: 'a' stFromUser " + tUser +
           "} vMsgs { lGameRoomID: 5000 eChatMessageType: 2 eBarrageType: 1 sMsg: 'b' stFromUser " + tUser +
           "}"},
      {"SCSendMsgRsp", "lTalkwith: 5000 eErrCode: 140"},
      {"SCUseItemRsp", "lRoomID: 5000 eErrCode: 0"},
      {"SCUseItemPushMsg", "vMsgs { lRoomID: 5000 lFromUuid: 1002 lToUuid: 1001 sExtra: 'egg' lMsgID: 3 }"},
      {"SCSetChattingMuteRsp", "eErrCode: 0 uuid: 1001 iEnabled: 1"},
      {"SCSetTableThemeRsp", "eErrCode: 0 uuid: 1001 iOrdinal: 2"},
      {"SCSystemUserMsg", "stUserPushMsg {}"},
      {"SCGetCrbGameRoomLeagueClubsRsp",
       "lGameRoomID: 5000 eErrCode: 0 vClubBaseInfos { lClubID: 4 sClubName: 'C' }"},
      {"SCUserApplyLeagueCreditCoinRsp", "eErrCode: 0"},
      {"SCGetUserLeagueCreditInfoRsp", "eErrCode: 0 stClubUserCrditInfo { lCreditBalance: 7 }"},
      {"SCSystemGameRoomMsg", "vMsgs { eGameMessageType: 14 lClubID: 4 " + tHoldem + "}"},
      {"SCSystemMTTGameRoomMsg", "vMsgs { eMTTGameMessageType: 1 lMTTGameRoomID: 9 sMTTTitle: 'Cup' }"},
      {"SCEnterGameRoomRsp", "eErrCode: 0 lGameRoomID: 6000 " + tHoldem},
      {"SCEnterMTTGameRoomRsp", "eErrCode: 0 lMTTGameRoomID: 9 " + tHoldem},
  };
  for (int tKind = 1; tKind <= 5; ++tKind) {
    tMessages.emplace_back(
        "SCBuyinControlMsg",
        fmt::format("stBuyinControlMsg {{ eBuyinControlMessageTypeDeny: {} {}", tKind, tBuyinControl));
  }
  // The kinds are run through by number, so one outside these two bounds isn't sent. One text
  // serves them all: it has a position, a user and a winner, whichever the kind reads.
  for (int tKind = Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN; tKind <= Tavorin_pb::GAME_ROOM_MESSAGE_WIN_POT;
       ++tKind) {
    tMessages.emplace_back(
        "SCSystemCrbGameRoomMsg",
        fmt::format("vMsgs {{ eGameMessageType: {} iPos: 2 bCheat: 1 {} stFromUser {{ stUserInfo {} }} "
                    "vPoolWinners {{ lClubId: 7 iPotType: 1 lWinNum: 900 }} }}",
                    tKind, tRoom, tUser));
  }
  for (const auto& [tName, tText] : tMessages) {
    SCOPED_TRACE(tName);
    const int tCommand = Command(tName);
    const MessagePtr tMessage = Make(tName, tText);
    const std::string tBytes = tMessage->SerializeAsString();
    // A body of n bytes gives n + 1 packets, from the empty one to the whole, since the full
    // length is included.
    for (std::size_t tLength = 0; tLength <= tBytes.size(); ++tLength)
      Hears(tCommand, tBytes.substr(0, tLength));
    // The bytes are made anew in each call, because a number is replaced in tMessage only while
    // the call runs.
    ReplaceNumbers(*tMessage, [&] { Hears(tCommand, tMessage->SerializeAsString()); });
    // The remaining packets of this message still run after a failure; only then does the test
    // stop, with the name from SCOPED_TRACE in the report.
    if (HasFatalFailure()) return;
  }
  RecordProperty("packets", miHeardCount);
}

}  // namespace
