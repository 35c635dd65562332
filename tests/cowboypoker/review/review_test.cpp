// The cowboy game's hand review, upright and in landscape.
#include <google/protobuf/text_format.h>

#include "support/cowboytable.h"
#include "support/fingers.h"
#include "support/shownhand.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

// Opens the review panel at a cowboy table, answers its request with hands written as protobuf
// text, and reads titles, cards and rows back from the widgets. Each test runs twice, with the
// parameter false for upright and true for landscape. OpenAt has to come first, since Page, Tap
// and the readers need a panel on the stage. Which hand the panel asks for follows from the room's
// current hand id, less one.
class CowboyReview : public CowboyTable, public testing::WithParamInterface<bool> {
 protected:
  void OpenAt(int aiHand) {
    miRoom.set_ihandid(aiHand);
    Enter(GetParam());
    Frames(2);
    ASSERT_TRUE(miStage->tap("reviewbutton"));
    Seconds(0.2f);
  }
  uibase* Pag() { return Desk().GetUiMgr()->GetUiObj("cowboyreviewmainpag"); }
  stage::Node& Page() { return *Pag()->GetRootNode(); }
  std::int64_t TakeAsked() {
    // Taking removes the request, so a second call tells whether another one was sent since; -1
    // means that none was.
    const auto tRequest = miHost.Take<CSGetCowBoyUpperBoardReview>(Cmd_CSGetCowBoyUpperBoardReview);
    return tRequest ? tRequest->lhandid() : -1;
  }
  void Answer(const std::vector<std::string>& aiHands) {
    SCGetCowBoyUpperBoardReviewRsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    for (const std::string& tHand : aiHands)
      ASSERT_TRUE(
          google::protobuf::TextFormat::ParseFromString(tHand, tRsp.add_vallcowboyupperboardreview()));
    Receive(Cmd_SCGetCowBoyUpperBoardReviewRsp, tRsp);
  }
  void Tap(const char* aiWidget) { TapAt(MiddleOf(*Page().find(aiWidget))); }
  void Reopen() {
    // This point lies outside the panel, and a touch there closes it.
    TapAt({20, 600});
    Frames(2);
    ASSERT_FALSE(Pag());
    Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboyreviewmainpag"});
    Seconds(0.2f);
  }
  std::string Title() { return ShownTexts(Page(), {"handidtext", "pagenostr"}); }
  std::string Cards() {
    return ShownCards(Page(), "boycard_") + "|" + ShownCards(Page(), "publiccard_") + "|" +
           ShownCards(Page(), "girlcard_");
  }
  // The rows that have won, marked with a star, or that hold a bet.
  std::string Rows() {
    std::string tRows;
    for (const char* tRegion : {"region_1", "region_2", "region_3"}) {
      for (const auto& tRow : Page().find(tRegion)->children()) {
        if (!tRow->find("betnumstr")) continue;
        const bool tHasWon = tRow->find("betwinstr")->color() == stage::Color{236, 162, 1};
        const std::string tText = ShownTexts(*tRow, {"cardtypestr", "betnumstr", "betwinstr"});
        // A row without a bet still counts if it has won, so the star is decided before the empty
        // rows are dropped.
        if (tHasWon || !tText.ends_with("|0|0")) tRows += (tHasWon ? "*" : "") + tText + ", ";
      }
    }
    return tRows + ShownTexts(Page(), {"totalbetstr", "totalwinstr"});
  }
};
INSTANTIATE_TEST_SUITE_P(Landscape, CowboyReview, testing::Bool());

TEST_P(CowboyReview, PagesThroughOneAnswerFromItsNewestHand) {
  OpenAt(68);
  EXPECT_EQ(TakeAsked(), 67);
  // Cards count 13 to a suit from the ace, spades first: 18 is 13 + 5, the six of hearts. 52, -1
  // and 1000 draw nothing. Of two entries for position 1 the later one stands, and position 12 has
  // no row, so the total is 250 + 5 = 255 hundredths, shown as 2.55.
  Answer(
      {R"(lhandid: 67 vCowBoyCards: [0, 13] vCowCards: [1, 51] vTableCards: [2, 3, 4, 18, 32] vWinBetPosition: [1, 6]
             vCowBoyResultInfo { eBetPosition: 1 lBet: 900 lWin: 900 } vCowBoyResultInfo { eBetPosition: 1 lBet: 250 lWin: 245 }
             vCowBoyResultInfo { eBetPosition: 7 lBet: 5 lWin: -5 } vCowBoyResultInfo { eBetPosition: 12 lBet: 700 })",
       "lhandid: 66 vCowBoyCards: [52, -1] vTableCards: [9, 1000, 8]"});
  // The answer comes newest first but its pages count from the oldest, so the panel opens on 2/2
  // and there is no next page.
  Tap("btn_turnpage_next");
  EXPECT_EQ(Title(), "#7000-67|2/2");
  EXPECT_EQ(Cards(), "As Ah|3s 4s 5s 6h 7c|2s Kd");
  EXPECT_EQ(Rows(), "*Cowboy wins|2.5|2.45, *Pocket Aces|0|0, High Card/One Pair|0.05|-0.05, 2.55|2.4");
  Tap("btn_turnpage_prev");
  Tap("btn_turnpage_prev");
  EXPECT_EQ(Title(), "#7000-66|1/2");
  EXPECT_EQ(Cards(), "|Ts 9s|");
  EXPECT_EQ(Rows(), "0|0");
  EXPECT_EQ(TakeAsked(), -1);
}

TEST_P(CowboyReview, ItsButtonIsTintedUprightAndSmallerInLandscape) {
  OpenAt(1);
  const stage::Node& tButton = *miStage->scene()->find("reviewbutton");
  EXPECT_EQ(tButton.size().width, GetParam() ? 100 : 114);
  EXPECT_EQ(tButton.color(), (GetParam() ? stage::Color{255, 255, 255} : stage::Color{250, 159, 0}));
}

TEST_P(CowboyReview, AsksAgainOnlyWhenAnotherHandHasEnded) {
  OpenAt(1);
  Tap("btn_turnpage_prev");
  EXPECT_EQ(Title(), "#7000-0|0/0");
  EXPECT_EQ(Cards(), "||");
  EXPECT_EQ(TakeAsked(), -1);

  Room().GetGameRoomInfo()->set_ihandid(2);
  Reopen();
  EXPECT_EQ(TakeAsked(), 1);
  Room().GetGameRoomInfo()->set_ihandid(3);  // while the answer is on its way
  Answer({"lhandid: 1"});
  Reopen();
  EXPECT_EQ(TakeAsked(), 2);
  Answer({"lhandid: 2", "lhandid: 1"});
  // Neither an older answer nor a repeated one may move the reader: the panel comes back on hand 1
  // of two, and asks for nothing because it already has hand 2, the last before the room's 3.
  Answer({"lhandid: 1"});
  Tap("btn_turnpage_prev");
  Answer({"lhandid: 2", "lhandid: 1"});  // once more: who taps twice asks twice
  Tap("pagenostr");                      // the panel takes its own touches
  Frames(2);
  Reopen();
  EXPECT_EQ(TakeAsked(), -1);
  EXPECT_EQ(Title(), "#7000-1|1/2");
}

TEST_P(CowboyReview, AsksAgainForAnAnswerThatCameWhileTheAppWasAway) {
  OpenAt(3);
  // In the first round the answer arrives in the background and is lost, so hand 2 is asked for
  // again. In the second the panel already holds hand 2, and the same loss causes no request.
  for (const std::int64_t tAsked : {2, -1}) {
    TakeAsked();
    miHost.Callback("DidEnterBackgroundHandler");
    Answer({"lhandid: 2"});
    miHost.Callback("WillEnterForegroundHandler");
    AnswerRoomInfo();
    Frames(2);
    EXPECT_EQ(TakeAsked(), tAsked);
    Answer({"lhandid: 2"});
    EXPECT_EQ(Title(), "#7000-2|1/1");
  }
}

}  // namespace

}  // namespace tableclient
