// A table of any game on a recording host, with its buy-in dialogs read and touched as a player would.
#pragma once

#include <fmt/ranges.h>
#include <google/protobuf/text_format.h>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "globaldefine.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/controls.h"
#include "support/fingers.h"
#include "support/prototext.h"
#include "support/testclient.h"

namespace tableclient {

// How a game writes its room.
struct BuyGame {
  int miType;
  const char* miRoomMessage;
  const char* miRoom;  // a format: the test's own facts go into the base info, then into the own seat
  const char* miClubsMessage;
  const char* miForcedMark;  // the seat's field that says that it has to buy
  // Answers that bring the room, with the open one's id where they name it.
  const char* miBought;
  const char* miSatDown;
  const char* miWholeRoom;
  const char* miStacks = "lRemainStacks";
  const char* miNeeds = "";  // of the base info, so that a whole room asks a seat without chips for some
};
inline void PrintTo(const BuyGame& aiGame, std::ostream* aiOut) { *aiOut << aiGame.miRoomMessage; }
inline constexpr BuyGame Stud{
    .miType = GAME_TYPE_CRB,
    .miRoomMessage = "CrbGameRoomInfo",
    .miRoom =
        "stCrbGameRoomBaseInfo {{ lCrbGameRoomId: 5000 sRoomName: 'Den' IRoomSeat: 6 lBaseBuyin: 100 "
        "iMinBuyInMultiple: 23 iMaxBuyInMultiple: 50 lMinDealerMinBuyin: 2500 "
        "lMaxDealerMinBuyin: 9000 lMinBet: 10 lMaxBet: 1500 {} }} "
        "vCrbUserGameInfoNet {{ stUserInfo {{ uuid: 7 }} }} "
        "vCrbUserGameInfoNet {{ stUserInfo {{ uuid: 1001 }} {} }}",
    .miClubsMessage = "SCGetCrbGameRoomLeagueClubsRsp",
    .miForcedMark = "bInPreBuyIn",
    .miBought = "SCCrbBuyBuyInRsp lGameRoomId: 5000",
    .miSatDown = "SCSitDownCrbGameRoomRsp",
    .miWholeRoom = "SCGetCrbGameRoomInfoByRoomIdRsp lGameRoomId: 5000"};
// The own user has the dealer's seat.
inline constexpr BuyGame StudDealing{
    .miType = GAME_TYPE_CRB,
    .miRoomMessage = "CrbGameRoomInfo",
    .miRoom =
        "stCrbGameRoomBaseInfo {{ lCrbGameRoomId: 5000 sRoomName: 'Den' IRoomSeat: 6 "
        "lMinDealerMinBuyin: 2500 lMaxDealerMinBuyin: 9000 {} }} "
        "vCrbUserGameInfoNet {{ stUserInfo {{ uuid: 1001 }} bGameRoleDealer: 1 {} }}",
    .miClubsMessage = "SCGetCrbGameRoomLeagueClubsRsp",
    .miForcedMark = "bInForcedBuyIn",
    .miBought = Stud.miBought,
    .miSatDown = Stud.miSatDown,
    .miWholeRoom = Stud.miWholeRoom};
inline constexpr BuyGame Pineapple{
    .miType = GAME_TYPE_POFC,
    .miRoomMessage = "OfcGameRoomInfo",
    .miRoom =
        "stOfcGameRoomBaseInfo {{ lOfcGameRoomId: 5000 sRoomName: 'Den' iRoomSeats: 2 lPoint: 2 "
        "lBuyInMultiple: 150 {} }} "
        "vOfcUserGameInfoNet {{ stUserInfo {{ uuid: 7 }} }} "
        "vOfcUserGameInfoNet {{ stUserInfo {{ uuid: 1001 }} {} }}",
    .miClubsMessage = "SCGetOfcGameRoomLeagueClubsRsp",
    .miForcedMark = "bInForcedBuyIn",
    .miBought = "SCOfcBuyBuyInRsp lGameRoomId: 5000",
    .miSatDown = "SCSitDownOfcGameRoomRsp",
    .miWholeRoom = "SCGetOfcGameRoomInfoByRoomIdRsp lGameRoomId: 5000",
    .miNeeds = "lMinimumToContinue: 1"};
inline constexpr BuyGame Cowboy{
    .miType = GAME_TYPE_COWBOY,
    .miRoomMessage = "CowBoyGameRoomInfo",
    .miRoom =
        "stCowBoyGameRoomBaseInfo {{ lGameRoomId: 5000 sGameRoomName: 'Den' lMinBuyinChips: 10050 "
        "iSeatFeeRate: 150 stCowBoyOddsAndLimitInfos {{ "
        "vCowBoyOddsAndLimitInfo {{ iBetUpperLimit: 1000000 }} "
        "vCowBoyOddsAndLimitInfo {{ iBetUpperLimit: 100000 }} }} {} }} "
        "vCowBoyUserGameInfoNet {{ stUserBaseInfoNet {{ uuid: 1001 }} {} }}",
    .miClubsMessage = "SCGetCowBoyGameRoomLeagueClubsRsp",
    .miForcedMark = "bInForcedBuyIn: 1 bInPreBuyIn",
    .miBought = "SCBuyChipsInCowBoyGameRoomRsp lGameRoomId: 5000",
    .miSatDown = "SCJoinCowBoyGameRsp",
    .miWholeRoom = "SCGetCowBoyGameRoomInfoByRoomIDRsp lGameRoomID: 5000",
    .miStacks = "lRemainChip"};

// The own seat, 30 seconds into a forced buy-in.
inline std::string Forced(const BuyGame& aiGame) {
  return fmt::format("{}: 1 lForcedBuyInEnterTime: 1799999970000 ", aiGame.miForcedMark);
}
inline constexpr const char* Local_Waits = "bWaitingBuyinConfirmation: 1 ";  // for the creator's word
inline const std::string Local_Platform = "eCreateRoomType: 4 ";  // a cowboy room that takes lucky coins
inline constexpr int Local_Refused = 126;  // for any reason that only the error dialog tells
inline const std::string Local_OneClub =
    "vClubBaseInfos { lClubID: 11 sClubName: 'North' iCowboyPermit: 1 } ";
inline const std::string Local_Clubs =
    Local_OneClub +
    "vClubBaseInfos { lClubID: 12 sClubName: 'South' iCowboyPermit: 1 "
    "iCowboyDeposit: 1500 } vClubBaseInfos { lClubID: 13 sClubName: 'West' }";

class BuyTable : public TestClient {
 protected:
  using Message = google::protobuf::Message;

  // A new table, in the place of the last one.
  void Enter(const BuyGame& aiGame, const std::string& aiBase = {}, const std::string& aiSeat = {},
             int aiLanguage = G_LANGUAGE_ENGLISH) {
    if (!miStage) Start();
    G_Hub->miGameDeskMgr->RemoveALLGameDesk();
    miGame = &aiGame;
    miBase = aiBase;
    miHost.miClock = 1'800'000'000'000;
    miHost.miLeagueCoins = {{11, 100'000}, {12, 250'050}, {13, 7}};
    StartGame(aiGame.miType, 5000, aiLanguage);
    G_Hub->miNetMgr->miOpenRequests = {};  // the answer to entering has come
    G_Hub->miNetMgr->miPurchases = {};
    G_Hub->miGameDeskMgr->CreateGameDesk(aiGame.miType, {5000, Make(aiGame.miRoomMessage, Room(aiSeat))});
    Frames(3);
    miHost.miRequests.clear();
  }
  // He comes back to this one.
  void VisitAnotherTable(const std::string& aiSeat = {}, bool aiBuysThere = false) {
    const auto tOther = [](std::string aiRoom) { return aiRoom.replace(aiRoom.find("5000"), 4, "5001"); };
    OpenTable(5001, tOther(aiBuysThere ? Room() : RoomOfOthers("0")));
    if (aiBuysThere) HearRoom(miGame->miBought, tOther(Room(Chips(500))), 0);
    Frames();
    OpenTable(5000, Room(aiSeat));
  }
  void OpenTable(std::int64_t aiRoomId, const std::string& aiRoom) {
    G_Hub->GamegLobal->SetGlobalCurData(aiRoomId);
    G_Hub->miGameDeskMgr->CreateGameDesk(miGame->miType, {aiRoomId, Make(miGame->miRoomMessage, aiRoom)});
    Frames(3);
  }
  tabledesk& Desk() { return dynamic_cast<tabledesk&>(*G_Hub->GetGameDesk(5000)); }
  void Ask(int aiKind) {
    Desk().GetEventMgr().NextDispatch({PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{aiKind}});
  }
  void Open(int aiKind) {
    Ask(aiKind);
    Frames();
  }

  // What the server says, by the name of its command.
  void Answer(const std::string& aiName, const std::string& aiText, std::int64_t aiSeqNo = 0) {
    Hear(aiName, aiText, aiSeqNo);
    Frames();
  }
  // The same, and no frame passes.
  void Hear(const std::string& aiName, const std::string& aiText, std::int64_t aiSeqNo = 0) {
    const auto* tCommand = TavorinCmd_pb::Cmd_descriptor()->FindValueByName("Cmd_" + aiName);
    Receive(tCommand->number(), *Make(aiName, aiText), aiSeqNo);
  }
  // The answers that bring the room, each with the own seat as it says.
  void Bought(const std::string& aiSeat, std::int64_t aiSeqNo = 0) {
    HearRoom(miGame->miBought, Room(aiSeat), aiSeqNo);
  }
  void SatDown(const std::string& aiSeat = {}, std::int64_t aiSeqNo = 0) {
    HearRoom(miGame->miSatDown, Room(aiSeat), aiSeqNo);
  }
  // The whole room, in answer to each request for it that has gone out.
  void Whole(const std::string& aiSeat = {}, std::int64_t aiSeqNo = 0, const std::string& aiHand = {}) {
    const auto tNewestAwaited = [] {
      const auto* tLast = G_Hub->miNetMgr->miOpenRequests.GetLast(Asked::Room);
      return tLast && tLast->miIsExpected ? tLast->miOrder : 0;
    };
    const std::int64_t tNewest = tNewestAwaited();
    do HearRoom(miGame->miWholeRoom, Room(aiSeat) + aiHand, aiSeqNo);
    while (tNewest > 0 && tNewestAwaited() == tNewest);
  }
  void WholeWithoutOwnSeat(const std::string& aiSeat = {}) {
    HearRoom(miGame->miWholeRoom, RoomOfOthers("1002", aiSeat), 0);
  }
  // The room, and the same with another user in the own seat; "0": nobody.
  std::string Room(const std::string& aiSeat = {}) const {
    return fmt::format(fmt::runtime(miGame->miRoom), miBase, aiSeat);
  }
  std::string RoomOfOthers(const char* aiUser, const std::string& aiSeat = {}) const {
    std::string tRoom = Room(aiSeat);
    return tRoom.replace(tRoom.find("1001"), 4, aiUser);
  }
  // What everybody hears at the tables with seats, by a GAME_ROOM_MESSAGE.
  void Push(int aiWhat, const std::string& aiRoom) {
    Hear(miGame->miType == GAME_TYPE_CRB ? "SCSystemCrbGameRoomMsg" : "SCSystemOfcGameRoomMsg",
         fmt::format("vMsgs {{ eGameMessageType: {} iPos: 1 st{} {{ {} }} }}", aiWhat, miGame->miRoomMessage,
                     aiRoom));
  }
  // The answers that refuse, and bring no room.
  void RefusePurchase(int aiCode, std::int64_t aiSeqNo = 0) { Refuse(miGame->miBought, aiCode, aiSeqNo); }
  void RefuseWhole() { Refuse(miGame->miWholeRoom, Local_Refused, 0); }
  void StoodUp() {
    if (miGame->miType == GAME_TYPE_COWBOY) return Hear("SCStandUpCowBoyGameRoomRsp", "lGameRoomId: 5000");
    Hear("SCStandUpRsp", "lGameRoomID: 5000");
  }
  // The creator's word on the own purchase, at the tables with seats. He too may be named as its sender.
  void Decide(bool aiIsGranted, int aiSender = 1001, int aiChips = 400, int aiBuyinTime = 0) {
    const std::string tRoom = miGame->miRoom;
    Hear("SCBuyinControlMsg",
         fmt::format("stBuyinControlMsg {{ eBuyinControlMessageTypeDeny: {} lActionUuid: 1001 lBuyStacks: {} "
                     "lBuyinTime: {} stFromUser {{ uuid: {} }} {} {{ {}: 5000 }} }}",
                     aiIsGranted ? 2 : 3, aiChips, aiBuyinTime, aiSender, tRoom.substr(0, tRoom.find(" {{")),
                     miGame->miType == GAME_TYPE_CRB ? "lCrbGameRoomId" : "lOfcGameRoomId"));
  }
  void AnswerClubs(const std::string& aiClubs, std::int64_t aiSeqNo = 0) {
    Answer(miGame->miClubsMessage, "lGameRoomID: 5000 " + aiClubs, aiSeqNo);
  }
  void AnswerBalance(int aiLeagueCoins, std::int64_t aiSeqNo = 0) {
    Answer("SCGetUserLeagueCreditInfoRsp",
           fmt::format("stClubUserCrditInfo {{ lCreditBalance: {} }}", aiLeagueCoins), aiSeqNo);
  }
  void ChangeBalance(int aiClub, int aiLeagueCoins) {
    miHost.miLeagueCoins[aiClub] = aiLeagueCoins;
    Answer("SCSystemUserMsg", "stUserPushMsg {}");
  }
  // The number that the next request will have: that of an empty one, and one more.
  std::int64_t GetNextSeqNo() { return miHost.SendPacket(0, "") + 1; }
  std::string Chips(int aiCount) const { return fmt::format("{}: {} ", miGame->miStacks, aiCount); }
  // The requests since the last time: "socket CSStandUp lRoomID: 5000". Each must name the own user.
  std::string Sent() {
    std::string tAll;
    for (const auto& tRequest : std::exchange(miHost.miRequests, {})) {
      const std::string tCommand(
          TavorinCmd_pb::Cmd_descriptor()->FindValueByNumber(tRequest.miCommand)->name().substr(4));
      const auto tMessage = Make(tCommand, "");
      EXPECT_TRUE(tMessage->ParseFromString(tRequest.miBytes));
      const auto* tUuid = tMessage->GetDescriptor()->FindFieldByName("uuid");
      EXPECT_EQ(tMessage->GetReflection()->GetInt64(*tMessage, tUuid), miHost.miUuid) << tCommand;
      tMessage->GetReflection()->ClearField(tMessage.get(), tUuid);
      tAll += fmt::format("{}{} {} {}", tAll.empty() ? "" : "; ", tRequest.miIsHttp ? "http" : "socket",
                          tCommand, ProtoText(*tMessage));
    }
    return tAll;
  }

  // The screens of buying in that are open, without the game's prefix; the uppermost last.
  std::vector<std::string> OpenOnes() {
    std::vector<std::string> tOpen;
    for (const std::string tKind : {"sitdownbuy", "buy", "popbuy"}) {
      for (const char* tRoom : {"pag", "unionpag", "platformpag"}) tOpen.push_back(tKind + tRoom);
    }
    tOpen.insert(tOpen.end(), {"buyunioncoinpag", "applyleaguecoinpag", "gotoshoppag"});
    std::erase_if(tOpen, [this](const std::string& aiName) { return !Pag(aiName); });
    return tOpen;
  }
  std::string OpenNames() { return fmt::format("{}", fmt::join(OpenOnes(), " ")); }
  uibase* Pag(const std::string& aiName) { return Desk().GetUiMgr()->GetUiObj(Desk().PagName(aiName)); }
  stage::Node& Top() { return *Pag(OpenOnes().at(OpenOnes().size() - 1))->GetRootNode(); }
  template <class Widget = stage::Widget>
  Widget& Get(std::string_view aiName) {
    return *Top().find<Widget>(aiName);
  }
  std::string Text(std::string_view aiName) { return Get<stage::Text>(aiName).text(); }
  static std::string Shown(const stage::Node& aiNode) {
    const auto* tText = dynamic_cast<const stage::Text*>(&aiNode);
    std::string tAll = tText && !tText->text().empty() ? tText->text() + "|" : "";
    for (const auto& tChild : aiNode.children()) tAll += Shown(*tChild);
    return aiNode.visible() ? tAll : "";
  }
  // The rows of the clubs: x for the marked one, ? where its mark and its colour disagree.
  std::string Marks() {
    std::string tMarks;
    for (const auto& tRow : Get<stage::ListView>("listview").items()) {
      const bool tIsGold = tRow->find("choosetext")->color() == stage::Color{254, 223, 158};
      const stage::Frame& tMark = tRow->find<stage::Image>("chooseimage")->frame();
      bool tIsTicked = false;
      for (const char* tFile :
           {"common/kit/check_mark.png", "game/game_layer/common/common_check_select.png"}) {
        const stage::Frame tTick = stage::loadFrame(tFile);
        tIsTicked |= tMark.texture == tTick.texture && tMark.part == tTick.part;
      }
      tMarks += tIsGold != tIsTicked ? '?' : tIsTicked ? 'x' : '-';
    }
    return tMarks;
  }

  // No frame passes.
  void Tap(std::string_view aiName) { TapAt(MiddleOf(Get(aiName))); }
  void TapOutside() { TapAt({10, 600}); }
  void Choose(int aiRow) { TapAt(MiddleOf(*Get<stage::ListView>("listview").items().at(aiRow))); }
  void Slide(int aiPercent) { SlideTo(Get<stage::Slider>("buyslider"), aiPercent); }
  void Buy(int aiKind) {
    Open(aiKind);
    Tap(aiKind == BUY_TYPE_FORCED ? "buydelaybutton" : "buybutton");
  }

 private:
  void HearRoom(const std::string& aiAnswer, const std::string& aiRoom, std::int64_t aiSeqNo) {
    const std::string tName = aiAnswer.substr(0, aiAnswer.find(' '));
    Hear(tName, fmt::format("{} st{} {{ {} }}", aiAnswer.substr(tName.size()), miGame->miRoomMessage, aiRoom),
         aiSeqNo);
  }
  void Refuse(const std::string& aiAnswer, int aiCode, std::int64_t aiSeqNo) {
    const std::string tName = aiAnswer.substr(0, aiAnswer.find(' '));
    Hear(tName, fmt::format("{} eErrCode: {}", aiAnswer.substr(tName.size()), aiCode), aiSeqNo);
  }
  static std::shared_ptr<Message> Make(std::string aiName, const std::string& aiText) {
    // The cowboy's commands buy chips, their messages a chip; and what is joined is the room.
    if (const auto tAt = aiName.find("ChipsInCowBoy"); tAt != aiName.npos) aiName.erase(tAt + 4, 1);
    if (aiName == "SCJoinCowBoyGameRsp") aiName = "SCJoinCowBoyGameRoomRsp";
    for (const std::string tSchema :
         {"", "CRB", "OFC", "CowBoy", "HttpClub", "HttpUser", "HttpBillCRB", "HttpBillOFC"}) {
      const auto* tType = google::protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName(
          "Tavorin" + tSchema + "_pb." + aiName);
      if (!tType) continue;
      std::shared_ptr<Message> tMessage(
          google::protobuf::MessageFactory::generated_factory()->GetPrototype(tType)->New());
      // Merged, so that a case may give anew what the game's room has.
      EXPECT_TRUE(google::protobuf::TextFormat::MergeFromString(aiText, tMessage.get())) << aiText;
      return tMessage;
    }
    throw std::runtime_error("no such message: " + aiName);
  }

  std::string miBase;

 protected:
  const BuyGame* miGame = nullptr;
};

}  // namespace tableclient
