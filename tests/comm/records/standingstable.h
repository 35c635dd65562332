// A table of any game with its standings or its statistics open, read as a player reads them.
#pragma once

#include "comm/buyin/fixture.h"
#include "proto/TavorinOFC.pb.h"
#include "support/openscreen.h"

namespace tableclient {

// The own user, 1001, is seated, and at the tables with seats user 7.
class StandingsTable : public BuyTable {
 protected:
  // Gains are drawn in red and losses in green.
  static constexpr stage::Color Red{205, 73, 73}, Green{35, 189, 115};
  // The result is miLeft minus miBought: {7, 10, 20} stands for +10.
  struct Entry {
    std::int64_t miUuid, miBought, miLeft;
  };

  // These are the users the host can name. Any other id, such as 55 in a statistics test, is
  // unknown to it until a test adds a record.
  StandingsTable() {
    for (const std::int64_t tUuid : {1, 2, 3, 7, 1000, 1001}) miHost.miUsers[tUuid] = {{"name", Name(tUuid)}};
  }
  static std::string Name(std::int64_t aiUuid) { return fmt::format("user{}", aiUuid); }
  // Whatever isn't stud is written as Ofc by the bill helpers below, so they suit just the two
  // games with seats.
  bool IsStud() const { return miGame->miType == GAME_TYPE_CRB; }

  // Writes a bill in protobuf text format. Doubled braces give a single one in the output of fmt.
  std::string BillOf(const std::vector<Entry>& aiEntries, const std::string& aiTotals, int aiCredit) {
    std::string tBody = "lBillID: 5000 " + aiTotals;
    for (const auto& [tUuid, tBought, tLeft] : aiEntries) {
      tBody += fmt::format(" vUser{}BillInfoNet {{ uuid: {} lTotalBuyStacks: {} lRemainBuyStacks: {} }}",
                           IsStud() ? "Crb" : "Ofc", tUuid, tBought, tLeft);
    }
    // The credit flag sits at different depths: beside the bill's info in stud, inside it in
    // pineapple.
    if (IsStud())
      return fmt::format("stCrbBillBaseInfoNet {{ bCredit: {} stCrbBillInfoNet {{ {} }} }}", aiCredit, tBody);
    return fmt::format("stOfcBillBaseInfoNet {{ stOfcBillInfoNet {{ bCredit: {} {} }} }}", aiCredit, tBody);
  }
  // Of the running room.
  void HearBill(const std::vector<Entry>& aiEntries, const std::string& aiTotals = {}, int aiCredit = 0,
                std::int64_t aiSeqNo = 0) {
    // A test that answers several requests passes the number of the one meant, as SeqNosOf gives
    // it.
    Hear(fmt::format("SCGet{}BillInfoByRoomIDRsp", IsStud() ? "Crb" : "Ofc"),
         "lGameRoomID: 5000 " + BillOf(aiEntries, aiTotals, aiCredit), aiSeqNo);
  }
  // The final bill answers a request by bill id, so it carries no room id, unlike the running one.
  void HearFinalBill(const std::vector<Entry>& aiEntries, const std::string& aiTotals = {},
                     int aiCredit = 0) {
    Hear(fmt::format("SCGet{}BillInfoByBillIDRsp", IsStud() ? "Crb" : "Ofc"),
         BillOf(aiEntries, aiTotals, aiCredit));
  }
  void HearSpectators(const std::vector<int>& aiOnline, const std::vector<int>& aiOffline = {}) {
    // The entry without an id is there in every list, so each test with spectators also checks
    // that it is neither drawn nor counted.
    const std::string tText = "lRoomID: 5000 vStandBysOnline { strNick: 'no id' }" +
                              Users("vStandBysOffline", aiOffline) + Users("vStandBysOnline", aiOnline);
    if (IsStud()) return Hear("SCGetCrbStandByListRsp", tText);
    TavorinOFC_pb::SCGetOfcStandByListRsp tRsp;  // whose command has another name
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(tText, &tRsp));
    Receive(TavorinCmd_pb::Cmd_SCGetOfcStandByInfoListRsp, tRsp);
  }
  // A repeated field is written once for each id, so an empty list adds nothing to the text.
  static std::string Users(const char* aiField, const std::vector<int>& aiUuids) {
    std::string tText;
    for (const int tUuid : aiUuids)
      tText += fmt::format(" {} {{ uuid: {} strNick: 'n{}' }}", aiField, tUuid, tUuid);
    return tText;
  }
  void Tell(EventType aiEvent, std::int64_t aiUuid) {
    Desk().GetEventMgr().Dispatch({aiEvent, {}, ChangedUser{aiUuid}});
    Frames();
  }

  // The default wait is as long as the panel takes to slide in; with 0 a test can act before that.
  void OpenStandings(float aiSeconds = 0.2f) {
    ASSERT_TRUE(miStage->tap("notebutton"));
    Seconds(aiSeconds);
  }
  // Looked up anew on each call, because the page's name depends on the game at the desk.
  OpenScreen Standings() { return {Desk(), Desk().PagName("realtimesituationmainpag")}; }
  // Goes down the tree depth first and doesn't look below a match.
  static void Collect(stage::Node& aiBelow, std::string_view aiName, std::vector<stage::Node*>& aiFound) {
    if (aiBelow.name() == aiName) return aiFound.push_back(&aiBelow);
    for (const auto& tChild : aiBelow.children()) Collect(*tChild, aiName, aiFound);
  }
  // The widgets of that name on the screen, from the top.
  static std::vector<stage::Node*> All(const OpenScreen& aiScreen, std::string_view aiName) {
    std::vector<stage::Node*> tFound;
    // Starting at the parent of the scroll view also finds what lies beside it.
    Collect(*aiScreen.Get("scrollview").parent(), aiName, tFound);
    // The greatest y is the highest on the screen. The sort has to be stable so that widgets at
    // one height, like the heads of a row, keep their order in the tree.
    std::ranges::stable_sort(tFound, std::ranges::greater(),
                             [](const stage::Node* aiNode) { return aiNode->screenBounds().origin.y; });
    return tFound;
  }
  // What each of them reads: "user7|200|+50|".
  using Lines = std::vector<std::string>;
  static Lines Read(const OpenScreen& aiScreen, std::string_view aiName) {
    Lines tLines;
    for (const stage::Node* tNode : All(aiScreen, aiName)) tLines.push_back(Shown(*tNode));
    return tLines;
  }
  Lines Rows() { return Read(Standings(), "backgroundimage_0"); }
  // One line for each row of heads, empty as long as the row has none.
  Lines Heads() { return Read(Standings(), "backimage"); }
};

}  // namespace tableclient
