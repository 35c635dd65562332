// The notices of tournaments and full tables, from the push to the request.
#include "support/notices.h"

#include "cowboypoker/cowboygameglobal.h"
#include "gameglobal.h"
#include "support/anytable.h"
#include "support/prototext.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using Titles = std::vector<std::string>;
using stage::Touch;

namespace {

// Pushes notices of tournaments and full tables to an open table and follows them from the cards
// in the list to the request sent on entering. Tournament gives each push the next number from
// miTournament, so it counts as a new tournament unless a test sets that number back. List, Of and
// Shown look at the page named by miPag, which FullTables replaces with its own. Sent expects
// exactly one waiting request, so a stray one fails the test as well.
class Notices : public EveryTable {
 protected:
  void SetUp() override { Open({}); }
  void Tournament(const std::string& aiTitle, bool aiIsReady = true) {
    Receive(Cmd_SCSystemMTTGameRoomMsg, TournamentPush(aiTitle, aiIsReady, ++miTournament));
    Frames(1);
  }
  stage::ListView& List() const { return In<stage::ListView>(miPag, "listview"); }
  stage::Node& Of(std::size_t aiCard, const char* aiName) const {
    return *List().items().at(aiCard)->find(aiName);
  }
  Titles Shown() const {
    Titles tTitles;
    for (const auto& tCard : List().items()) tTitles.push_back(tCard->find<stage::Text>("titletext")->text());
    return tTitles;
  }
  // Each in turn is the last, which a finger has to scroll to.
  void ExpectThatEachCanBeClosed() {
    for (std::size_t tCount = Shown().size(); tCount > 1; --tCount) {
      // As many drags as cards reach the end: of 15 cards 12 are hidden, which is 12 * 164 = 1968,
      // and 15 drags of 160 make 2400. The loop ends with one card left.
      for (std::size_t tDrag = 0; tDrag < tCount; ++tDrag) {
        stage::Touches::instance().drag(MiddleOf(List()), MiddleOf(List()) + stage::Vec2{0, 160});
        // The list has to come to rest before the close button's place is measured.
        Seconds(0.5f);
      }
      Tap(Of(tCount - 1, "closebutton"));
      Seconds(0.5f);
      // A failed ASSERT leaves this helper but not the test that called it.
      ASSERT_EQ(Shown().size(), tCount - 1);
    }
  }
  template <class Request>
  std::string Sent(int aiCommand) {
    EXPECT_EQ(miHost.miRequests.size(), 1u);
    return ProtoText(miHost.Take<Request>(aiCommand).value());
  }
  std::string miPag = "mttstartpushpag";
  std::int64_t miTournament = 0;  // the last one
};

TEST_P(Notices, HangFromTheTopAndCloseOneByOne) {
  // Two tournaments share a title and must still have a card each. The "%s" has to show as it is,
  // not be taken for a format.
  for (const char* tTitle : {"A", "B %s", "A"}) Tournament(tTitle);
  const stage::Size tScreen = miStage->visibleSize();
  // A card is 164 high and hangs from the top edge, so its lower edge lies 164 below it.
  EXPECT_NEAR(List().items()[0]->screenBounds().origin.y, tScreen.height - 164, 0.5);
  EXPECT_NEAR(Of(0, "backimage").screenBounds().origin.x, 0, 0.5);
  EXPECT_NEAR(Of(0, "backimage").size().width, tScreen.width, 0.5);
  // A finger that leaves the button before it is lifted must not enter: no request may be there at
  // the end.
  SlideOff(Of(0, "enterbutton"));
  Tap(Of(2, "closebutton"));
  EXPECT_EQ(Shown(), (Titles{"A", "B %s"}));
  EXPECT_EQ(In(miPag, "drawimage").size().height, 2 * 164);
  // The card below moves up at once, so the same two lines close both.
  Tap(Of(0, "closebutton"));
  Tap(Of(0, "closebutton"));
  Frames(2);
  EXPECT_FALSE(IsOpen(miPag));
  EXPECT_TRUE(miHost.miRequests.empty());
}

TEST_P(Notices, ACancelledTournamentLeavesAfterFifteenSecondsAndAReadyOneIsEntered) {
  Tournament("Off", false);
  Tournament("On");
  EXPECT_FALSE(Of(0, "enterbutton").visible());
  EXPECT_EQ(dynamic_cast<stage::Text&>(Of(0, "othertext")).text(), "The tournament was cancelled");
  EXPECT_EQ(dynamic_cast<stage::Text&>(Of(1, "othertext")).text(), "The tournament is about to start");
  miHost.miClock += 14'000;
  Frames(1);
  EXPECT_EQ(Shown(), (Titles{"Off", "On"}));
  // The time already waited must survive the jump: 14 seconds before it and 1 after it make the
  // 15.
  SetClockBack();
  Frames(1);
  miHost.miClock += 1000;
  Frames(1);
  EXPECT_EQ(Shown(), Titles{"On"});

  Tournament("Next");
  miHost.miRequests.clear();
  // "Off" was number 1, so the card now on top is "On" with number 2, as the request shows.
  Tap(Of(0, "enterbutton"));
  EXPECT_EQ(Sent<TavorinMTT_pb::CSEnterMTTGameRoom>(Cmd_CSEnterMTTGameRoom),
            "uuid: 1001 lMTTGameRoomID: 2 lGamneRoomID: 5000 iFromChannel: 1");
  Frames(1);
  // Entering one tournament closes the whole list, although "Next" was still in it.
  EXPECT_FALSE(IsOpen(miPag));
}

TEST_P(Notices, TwoTapsInAFrameEnterOneTable) {
  Tournament("A");
  Tournament("B");
  const stage::Vec2 tPlaces[] = {MiddleOf(Of(0, "enterbutton")), MiddleOf(Of(1, "enterbutton"))};
  // Both fingers go down before either is lifted, so two taps are complete at nearly the same
  // moment. Sent then fails if there is more than one request.
  for (const stage::Touch tPhase : {stage::Touch::Began, stage::Touch::Ended}) {
    for (const int tCard : {0, 1}) TouchAt(tPhase, tPlaces[tCard], tCard);
  }
  TapAt(tPlaces[0]);
  EXPECT_NE(Sent<TavorinMTT_pb::CSEnterMTTGameRoom>(Cmd_CSEnterMTTGameRoom), "");
}

TEST_P(Notices, OneThatArrivesAsTheLastIsClosedIsShown) {
  Tournament("A");
  Frames();
  Tap(Of(0, "closebutton"));
  miDesk->GetUiMgr()->Update(0);  // the empty list is about to close
  Tournament("B");
  Frames(2);
  ASSERT_TRUE(IsOpen(miPag));
  EXPECT_EQ(Shown(), Titles{"B"});
}

TEST_P(Notices, DoNotComeBackWithTheNextOnceATableIsEntered) {
  // With 0 frames "C" arrives before the list has had a frame to close, with 3 after it. Neither
  // way may bring "B" back.
  for (const int tFrames : {0, 3}) {
    Tournament("A");
    Tournament("B");
    Frames();
    Tap(Of(0, "enterbutton"));
    Frames(tFrames);
    Tournament("C");
    Frames(2);
    EXPECT_EQ(Shown(), Titles{"C"});
    Tap(Of(0, "closebutton"));
    Frames(2);
  }
}

TEST_P(Notices, LeadToNoHoldemThatTheClientLacks) {
  Receive(Cmd_SCEnterMTTGameRoomRsp, [] {
    TavorinMTT_pb::SCEnterMTTGameRoomRsp tRsp;
    tRsp.set_lmttgameroomid(777);
    tRsp.mutable_stgameroominfo()->mutable_stgameroombaseinfo()->set_lgameroomid(6000);
    return tRsp;
  }());
  // Both ways to a table are tried, the tournament's answer and the plain one. Afterwards desk,
  // game type and menu must be as before.
  Receive(Cmd_SCEnterGameRoomRsp, [] {
    Tavorin_pb::SCEnterGameRoomRsp tRsp;
    tRsp.mutable_stgameroominfo()->mutable_stgameroombaseinfo()->set_lgameroomid(6000);
    return tRsp;
  }());
  Frames(2);
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), miDesk);
  EXPECT_EQ(G_Hub->GamegLobal->GetGameType(), miGame);
  EXPECT_TRUE(miHost.miRequests.empty() && miHost.miCalls.empty());
  EXPECT_TRUE(miStage->tap("operationbutton"));
}

TEST_P(Notices, ScrollWhereTheyWouldCoverTheOwnDecisions) {
  for (int i = 0; i < 15; ++i) Tournament("T");
  // The view stops growing at three cards, 492, while the content goes on to 15 * 164 = 2460.
  EXPECT_EQ(List().size().height, 3 * 164);
  EXPECT_EQ(List().innerSize().height, 15 * 164);
  EXPECT_EQ(In(miPag, "drawimage").size().height, 3 * 164);
  ExpectThatEachCanBeClosed();
}

TEST_P(Notices, OfTheSameTournamentTakeEachOthersPlace) {
  Tournament("Cup");
  Tournament("Other");
  // The next push gets number 1 again, that of the first "Cup". It changes that card in place, and
  // the 15 seconds later remove it alone.
  miTournament = 0;
  Tournament("Cup", false);
  EXPECT_EQ(Shown(), (Titles{"Cup", "Other"}));
  EXPECT_FALSE(Of(0, "enterbutton").visible());
  miHost.miClock += 15'000;
  Frames(1);
  EXPECT_EQ(Shown(), Titles{"Other"});
}

TEST_P(Notices, OfTournamentsWithoutAnIdAreToldApartByTheirTitles) {
  // The number 0 stands for no id here, so the title decides and the second "Evening Cup" adds no
  // card.
  for (const char* tTitle : {"Morning Cup", "Evening Cup", "Evening Cup"})
    Receive(Cmd_SCSystemMTTGameRoomMsg, TournamentPush(tTitle, false, 0));
  Frames(1);
  EXPECT_EQ(Shown(), (Titles{"Morning Cup", "Evening Cup"}));
}

TEST_P(Notices, LetNoTouchThrough) {
  Tournament("Cup");
  const stage::Touches& tTouches = stage::Touches::instance();
  // A touch on a label has to arrive at the card's background, which keeps it from the table
  // beneath.
  for (const char* tText : {"titletext", "othertext"})
    EXPECT_TRUE(tTouches.reaches(dynamic_cast<stage::Widget&>(Of(0, "backimage")), MiddleOf(Of(0, tText))));
}

TEST_P(Notices, CanBeClosedWhileNewOnesCome) {
  for (int i = 0; i < 6; ++i) {
    Tournament(std::to_string(i));
    Seconds(0.1f);
  }
  const stage::Vec2 tClose = MiddleOf(Of(0, "closebutton"));
  TouchAt(Touch::Began, tClose, HastyFinger);
  // Arrives between press and release. The release must still close "0", the card that was
  // pressed.
  Tournament("6");
  TouchAt(Touch::Ended, tClose, HastyFinger);
  EXPECT_EQ(Shown(), (Titles{"1", "6", "5", "4", "3", "2"}));
  TapAt(tClose, HastyFinger);
  EXPECT_EQ(Shown().size(), 6u) << "the next one has moved under the finger";
}

TEST_P(Notices, AFullHoldemTableIsOfferedButNotAtTheCowboyTable) {
  Tournament("Cup");
  // The room gets the same number as the tournament, 1, and yet both have a card: numbers of the
  // two kinds aren't compared.
  Receive(Cmd_SCSystemGameRoomMsg, FullTablePush<Tavorin_pb::SCSystemGameRoomMsg>("Dock", miTournament));
  Frames(1);
  const bool tIsOffered = miGame != GAME_TYPE_COWBOY;
  ASSERT_EQ(Shown(), tIsOffered ? (Titles{"Cup", "Dock"}) : Titles{"Cup"});
  if (!tIsOffered) return;
  Tap(Of(1, "enterbutton"));
  EXPECT_EQ(Sent<Tavorin_pb::CSEnterGameRoom>(Cmd_CSEnterGameRoom),
            R"(uuid: 1001 lGameRoomID: 1 lClubID: 31 sClubName: "Owls")");
}

INSTANTIATE_TEST_SUITE_P(, Notices, AllGames);

using NotchedNotices = AnyTable;

TEST_F(NotchedNotices, BeginUnderTheNotchWhichTheBackdropCovers) {
  miHost.miPlatform = CClientPlatform::Platform::Iphone;
  miHost.miIsNotched = true;
  Start({1125, 2436});
  Open(GAME_TYPE_CRB, {});
  Receive(Cmd_SCSystemMTTGameRoomMsg, TournamentPush("A"));
  Frames(1);
  const stage::Rect tBackdrop = In("mttstartpushpag", "drawimage").screenBounds();
  // The backdrop is taller than the card by the strip beside the notch. It reaches the screen's
  // top and ends below where the card does.
  EXPECT_GT(tBackdrop.size.height, 164 + 50);
  EXPECT_NEAR(tBackdrop.origin.y + tBackdrop.size.height, miStage->visibleSize().height, 0.5);
  EXPECT_NEAR(In("mttstartpushpag", "backimage").screenBounds().origin.y, tBackdrop.origin.y, 0.5);
}

class FullTables : public Notices {
 protected:
  FullTables() { miPag = "gamefullpushpag"; }
  void FullTable(const std::string& aiName, std::int64_t aiRoomId) {
    using Stud = TavorinCRB_pb::SCSystemCrbGameRoomMsg;
    using Pineapple = TavorinOFC_pb::SCSystemOfcGameRoomMsg;
    // Whatever isn't stud is taken for pineapple, so this helper fits no cowboy table.
    miGame == GAME_TYPE_CRB ? Receive(Cmd_SCSystemCrbGameRoomMsg, FullTablePush<Stud>(aiName, aiRoomId))
                            : Receive(Cmd_SCSystemOfcGameRoomMsg, FullTablePush<Pineapple>(aiName, aiRoomId));
  }
};

TEST_P(FullTables, LeadToAnotherTableButNotToThisOne) {
  const bool tIsStud = miGame == GAME_TYPE_CRB;
  FullTable("Here", Local_RoomId);
  FullTable("Lost", 0);
  FullTable("There", 62);
  Frames(1);
  // "Here" goes without a request, since the player is at that table. The second tap meets "Lost",
  // whose room number is 0, and changes nothing.
  Tap(Of(0, "enterbutton"));
  Tap(Of(0, "enterbutton"));
  Frames(1);
  EXPECT_EQ(Shown(), (Titles{"Lost", "There"}));
  Tap(Of(1, "enterbutton"));
  EXPECT_EQ(
      tIsStud ? Sent<TavorinCRB_pb::CSEnterCrbGameRoom>(Cmd_CSEnterCrbGameRoom)
              : Sent<TavorinOFC_pb::CSEnterOfcGameRoom>(Cmd_CSEnterOfcGameRoom),
      fmt::format(R"(uuid: 1001 l{}GameRoomId: 62 lClubId: 31 sClubName: "Owls")", tIsStud ? "Crb" : "Ofc"));
  Frames(1);
  EXPECT_FALSE(IsOpen(miPag));
}

// Their notices hang under these, in a list of their own.
TEST_P(FullTables, TakeTheTournamentsAlongWhenTheyAreEntered) {
  Tournament("Cup");
  FullTable("There", 62);
  Frames(1);
  // The place is kept, for a tournament's card left behind could move there. The second tap must
  // find nothing to enter.
  const stage::Vec2 tPlace = MiddleOf(Of(0, "enterbutton"));
  for (int tTap = 0; tTap < 2; ++tTap) {
    TapAt(tPlace);
    Seconds(1);
  }
  EXPECT_EQ(miHost.miRequests.size(), 1u);
}

TEST_P(FullTables, HaveOneCardEach) {
  // Three pushes for room 62 make one card with the latest name, "Pier". Room 63 gets its own.
  for (const char* tName : {"Dock", "Dock", "Pier"}) FullTable(tName, 62);
  FullTable("Quay", 63);
  Frames(1);
  EXPECT_EQ(Shown(), (Titles{"Pier", "Quay"}));
}

TEST_P(FullTables, ScrollUprightAndInLandscape) {
  for (const stage::Size tView : {stage::Size{1080, 1920}, {1920, 1080}}) {
    // The second round turns the screen while one card of the first is still in the list.
    miStage->setFrameSize(tView);
    for (int tTable = 1; tTable <= 5; ++tTable) FullTable("Pier", 100 + tTable);
    Seconds(0.5f);
    ExpectThatEachCanBeClosed();
  }
}

INSTANTIATE_TEST_SUITE_P(, FullTables, SeatedGames);

class WideNotices : public Notices {
 protected:
  // Replaces the parent's SetUp, because the size and the orientation have to be set before the
  // table opens.
  void SetUp() override {
    Start({1920, 1080});
    cowboy::SetCowBoyIsLandscape(true);
    Open({});
  }
};

TEST_P(WideNotices, LeaveTheBetsInReach) {
  for (int i = 0; i < 5; ++i) Tournament("T");
  Seconds(1);
  // With y pointing up, the list's lower edge must stay above the middle of betbutton, even with
  // five cards.
  EXPECT_GT(List().screenBounds().origin.y, MiddleOf(In("cowboymainscenepag", "betbutton")).y);
  ExpectThatEachCanBeClosed();
}

INSTANTIATE_TEST_SUITE_P(, WideNotices, testing::Values(GAME_TYPE_COWBOY));

}  // namespace

}  // namespace tableclient
