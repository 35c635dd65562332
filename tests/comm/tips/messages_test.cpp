// Questions and errors that come while another one is on show, or as it is dismissed: each can be read.
#include "proto/TavorinHttpBillCRB.pb.h"
#include "proto/TavorinHttpBillOFC.pb.h"
#include "support/anytable.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

class Messages : public EveryTable {
 protected:
  void SetUp() override { Open({}); }
  // The dialogs tell alike; what an answer leads to is noted.
  void Ask(const std::string& aiPag, const std::string& aiText) {
    const auto tNote = [this, aiText] { miFollowed += aiText; };
    const int tCode = aiText == "A" ? 12 : 140;
    aiPag == "errorpag" ? Popup(aiPag, ErrorTip{tCode, tNote}) : Popup(aiPag, Question{1, aiText, tNote});
  }
  std::string Shown(const std::string& aiPag) const {
    if (!IsOpen(aiPag)) return "";
    const std::string tText = TextOf(aiPag, "tipstext");
    if (aiPag != "errorpag") return tText;
    return tText == Text("ERROR_TEXT_TYPE_ENUM", 12) ? "A" : "B";
  }
  void Dismiss(const std::string& aiPag) {
    Frames();  // what has just opened hears no finger yet
    Tap(In(aiPag, aiPag == "errorpag" ? "cancelbutton" : "okbutton1"));
  }
  std::string miFollowed;
};
INSTANTIATE_TEST_SUITE_P(Games, Messages, AllGames);

TEST_P(Messages, AreShownWhenTheyArriveAsTheLastOneIsDismissed) {
  for (const std::string tPag : {"commontippag", "errorpag"}) {
    miFollowed.clear();
    Ask(tPag, "A");
    Seconds(2);
    Dismiss(tPag);
    Ask(tPag, "B");
    Frames(3);
    EXPECT_EQ(Shown(tPag), "B");
    Dismiss(tPag);
    Frames(2);
    EXPECT_EQ(Shown(tPag), "");
    EXPECT_EQ(miFollowed, "AB");
  }
}

TEST_P(Messages, ComeBackWhenNobodyCouldHaveReadThem) {
  for (const std::string tPag : {"commontippag", "errorpag"}) {
    miFollowed.clear();
    Ask(tPag, "A");
    Frames(3);
    Ask(tPag, "B");
    EXPECT_EQ(Shown(tPag), "B");
    Dismiss(tPag);
    Frames(2);
    EXPECT_EQ(Shown(tPag), "A");
    Dismiss(tPag);
    Frames(2);
    EXPECT_EQ(Shown(tPag), "");
    // Of two errors the last one's way out counts; a question is answered for itself.
    EXPECT_EQ(miFollowed, tPag == "errorpag" ? "B" : "BA");

    Ask(tPag, "A");
    Seconds(1.5f);
    Ask(tPag, "B");
    Dismiss(tPag);
    Frames(2);
    EXPECT_EQ(Shown(tPag), "");
  }
}

TEST_P(Messages, TheSameErrorManyTimesIsReadOnce) {
  for (int i = 0; i < 5; ++i) Ask("errorpag", "A");
  Dismiss("errorpag");
  Frames(2);
  EXPECT_EQ(Shown("errorpag"), "");
  EXPECT_EQ(miFollowed, "A");
}

TEST_P(Messages, OfAnErrorAndTheWayToTheShopTheLastOnesWayOutCounts) {
  const std::string tShop = miDesk->PagName("gotoshoppag");
  const auto tOffer = [&] { Popup(tShop, ShopPrompt{1, [this] { miFollowed += "S"; }}); };
  const auto tDismissBoth = [&] {
    Dismiss("errorpag");
    Frames();
    Tap(In(tShop, "cancelbutton"));
    Frames(2);
    EXPECT_FALSE(IsOpen("errorpag") || IsOpen(tShop));
    return std::exchange(miFollowed, {});
  };
  Ask("errorpag", "A");
  tOffer();
  EXPECT_EQ(tDismissBoth(), "S");
  tOffer();
  Ask("errorpag", "A");
  EXPECT_EQ(tDismissBoth(), "A");
}

// How each game's player hears that the table has closed.
class ClosedTable : public Messages {
 protected:
  void SetUp() override {
    Messages::SetUp();
    miPag = miGame == GAME_TYPE_COWBOY ? "commontippag" : "errorpag";
  }
  void Close() {
    if (miGame == GAME_TYPE_COWBOY) return miDesk->EndGame();
    AnswerBill(TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM, Local_RoomId);
  }
  void AnswerBill(int aiErrCode, std::int64_t aiBillId) {
    if (miGame == GAME_TYPE_CRB) {
      TavorinHttpBillCRB_pb::SCGetCrbBillInfoByBillIDRsp tBill;
      tBill.mutable_stcrbbillbaseinfonet()->mutable_stcrbbillinfonet()->set_lbillid(aiBillId);
      tBill.set_eerrcode(aiErrCode);
      Receive(Cmd_SCGetCrbBillInfoByBillIDRsp, tBill);
    } else {
      TavorinHttpBillOFC_pb::SCGetOfcBillInfoByBillIDRsp tBill;
      tBill.mutable_stofcbillbaseinfonet()->mutable_stofcbillinfonet()->set_lbillid(aiBillId);
      tBill.set_eerrcode(aiErrCode);
      Receive(Cmd_SCGetOfcBillInfoByBillIDRsp, tBill);
    }
  }
  std::string miPag;
};
INSTANTIATE_TEST_SUITE_P(Games, ClosedTable, AllGames);

TEST_P(ClosedTable, IsToldUntilThePlayerLeavesThroughIt) {
  Ask(miPag, "A");
  Close();
  Frames(3);
  const std::string tWords = TextOf(miPag, "tipstext");
  ASSERT_NE(tWords, "A");
  Ask(miPag, "A");
  Seconds(2);
  Close();
  Frames(2);
  Ask(miPag, "B");
  if (miPag == "errorpag") {  // which lies over the way to the shop
    Popup(miDesk->PagName("gotoshoppag"), ShopPrompt{1, [this] { miFollowed += "S"; }});
  }
  Frames(2);
  EXPECT_EQ(TextOf(miPag, "tipstext"), tWords);
  Dismiss(miPag);
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
  Frames(2);
  EXPECT_TRUE(WasCalled("StopGame 0 "));
  EXPECT_EQ(miFollowed, "");
}

class RefusedBill : public ClosedTable {};
INSTANTIATE_TEST_SUITE_P(Games, RefusedBill, SeatedGames);

TEST_P(RefusedBill, LeadsOutOfTheClosedTableWhateverTheErrorAndAlsoIfItNamesNoRoom) {
  for (const std::int64_t tBillId : {Local_RoomId, std::int64_t{0}}) {
    Open({});
    AnswerBill(126, tBillId);  // which the host asked for itself
    EXPECT_EQ(IsOpen("errorpag"), tBillId != 0);
    if (tBillId != 0) Dismiss("errorpag");
    ASSERT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
    Frames(2);

    miDesk->EndGame();
    AnswerBill(126, tBillId);
    ASSERT_TRUE(IsOpen("errorpag"));
    Dismiss("errorpag");
    EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
    Frames();  // a table that is started before the stage has been left goes with it
  }
}

// The app was away meanwhile, and so the bill was asked for once more.
TEST_P(RefusedBill, LeavesTheFinalStatisticsToWhoReadsThem) {
  for (const int tErrCode : {126, int{TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM}}) {
    Open({});
    miDesk->EndGame();
    AnswerBill(0, Local_RoomId);
    ASSERT_TRUE(IsOpen(miDesk->PagName("matchstatisticsmainpag")));
    miDesk->EndGame();
    AnswerBill(tErrCode, Local_RoomId);
    EXPECT_FALSE(IsOpen("errorpag")) << tErrCode;
  }
}

}  // namespace

}  // namespace tableclient
