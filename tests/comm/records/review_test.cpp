// The hand review at the tables with seats.
#include <fmt/ranges.h>
#include <google/protobuf/text_format.h>

#include "configdata/gameitemdata.h"
#include "gameglobal.h"
#include "proto/TavorinHttp.pb.h"
#include "stage/sprite.h"
#include "support/anytable.h"
#include "support/notation.h"
#include "support/shownhand.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;
using namespace TavorinHttp_pb;
using Hands = std::vector<std::int64_t>;

// The helpers choose the game's message types by IsStud(), so one test body can run for both
// games. They read nodes of the review panel, so it must be open first, which Sit() sees to by
// tapping the table's review button.
class ReviewTable : public AnyTable {
 protected:
  bool IsStud() const { return miGame == GAME_TYPE_CRB; }
  std::string Pag() const { return miDesk->PagName("reviewmainpag"); }
  template <class Node = stage::Widget>
  Node& Get(std::string_view aiName) const {
    return In<Node>(Pag(), aiName);
  }

  // The users by seat, 0 for an empty one. Users 1 to 9 are named by their number.
  void Sit(int aiGame, const std::vector<std::int64_t>& aiSeats, std::int64_t aiHand = 8,
           bool aiIsCredit = false) {
    // Users outside 1 to 9 and the own one stay unknown to the host. A later test relies on this
    // with user 77, whose row has no name until his data is added.
    for (int tUser = 1; tUser <= 9; ++tUser) miHost.miUsers[tUser] = {{"name", std::to_string(tUser)}};
    miHost.miUsers[Local_Self] = {{"name", "me"}};
    Open(aiGame, {});
    // The two room messages are unrelated types whose setters share these names, so a generic
    // lambda fills both. The seat count is set outside it because that field is spelled
    // differently in each message.
    const auto tStore = [&](auto aiRoom, auto& aiBase, auto& aiList) {
      // This is the hand being played, so the newest one to review is one lower: 8 gives "7/7" and
      // 1 gives "0/0".
      aiRoom->set_lgamehandid(aiHand);
      aiBase.set_sroomname("Harbour");
      aiBase.set_bcredit(aiIsCredit);
      // An empty seat gets an entry with uuid 0 too, so the users after it keep their place in the
      // list.
      for (const std::int64_t tUuid : aiSeats) aiList.Add()->mutable_stuserinfo()->set_uuid(tUuid);
      miDesk->GetGameRoom()->StoreGameRoomInfo(aiRoom);
    };
    if (IsStud()) {
      const auto tRoom = std::make_shared<TavorinCRB_pb::CrbGameRoomInfo>();
      tRoom->mutable_stcrbgameroombaseinfo()->set_iroomseat(static_cast<int>(aiSeats.size()));
      tStore(tRoom, *tRoom->mutable_stcrbgameroombaseinfo(), *tRoom->mutable_vcrbusergameinfonet());
    } else {
      const auto tRoom = std::make_shared<TavorinOFC_pb::OfcGameRoomInfo>();
      tRoom->mutable_stofcgameroombaseinfo()->set_iroomseats(static_cast<int>(aiSeats.size()));
      tStore(tRoom, *tRoom->mutable_stofcgameroombaseinfo(), *tRoom->mutable_vofcusergameinfonet());
    }
    // A failed ASSERT_TRUE leaves just this helper, not the test that called it. The same holds
    // for the one in Answer(), which then returns before anything is received.
    ASSERT_TRUE(miStage->tap("reviewbutton"));
    Seconds(0.2f);
  }

  // The players' records in the text form of the game's message.
  void Answer(std::int64_t aiHand, const std::vector<std::string>& aiPlayers) {
    SCGetPokerCrbHandResultByHandIDRsp tStud;
    SCGetPokerOfcHandResultByHandIDRsp tPineapple;
    tStud.set_lgameroomid(Local_RoomId);
    tStud.mutable_stpokercrbhandresult()->set_lhandid(aiHand);
    tStud.mutable_stpokercrbhandresult()->set_idealershowcard(0);
    tPineapple.set_lgameroomid(Local_RoomId);
    tPineapple.mutable_stpokerofchandresult()->set_lhandid(aiHand);
    for (const std::string& tPlayer : aiPlayers) {
      // The stud record is added in either game. For Pineapple the pointer is then moved to a
      // record of its own message, and the stud message is dropped unsent.
      google::protobuf::Message* tRecord =
          tStud.mutable_stpokercrbhandresult()->add_vpokercrbresultuserinfo();
      if (!IsStud()) tRecord = tPineapple.mutable_stpokerofchandresult()->add_vpokerofcresultuserinfo();
      // The text parser refuses a field that the message doesn't have, so a misspelt name in a
      // test's record fails here instead of being ignored.
      ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(tPlayer, tRecord));
    }
    if (IsStud()) return Receive(Cmd_SCGetPokerCrbHandResultByHandIDRsp, tStud);
    Receive(Cmd_SCGetPokerOfcHandResultByHandIDRsp, tPineapple);
  }
  // The uuid field is spelled differently in the two games' records. The trailing space lets a
  // test append more fields directly.
  std::string User(std::int64_t aiUuid) const {
    return fmt::format("{}: {} ", IsStud() ? "uuid" : "lUuid", aiUuid);
  }
  static std::string Cards(const char* aiField, const std::string& aiCards) {
    return fmt::format(" {}: [{}] ", aiField, fmt::join(Ids(aiCards), ","));
  }

  // Gives the hands asked for since the last call, in the order of asking. It empties the whole
  // request list, other commands included, so a test can also call it just to drop what came
  // before.
  Hands TakeAsked() {
    Hands tHands;
    const auto tTake = [&](auto aiRequest, int aiCommand) {
      for (const auto& tSent : miHost.miRequests) {
        if (tSent.miCommand != aiCommand || !aiRequest.ParseFromString(tSent.miBytes)) continue;
        // The receiver, the user and the room are checked here for each request, so the tests need
        // to compare hand numbers alone.
        EXPECT_TRUE(tSent.miIsHttp && aiRequest.uuid() == Local_Self &&
                    aiRequest.lgameroomid() == Local_RoomId);
        tHands.push_back(aiRequest.lgamehandid());
      }
    };
    if (IsStud()) tTake(CSGetPokerCrbHandResultByHandID(), Cmd_CSGetPokerCrbHandResultByHandID);
    if (!IsStud()) tTake(CSGetPokerOfcHandResultByHandID(), Cmd_CSGetPokerOfcHandResultByHandID);
    miHost.miRequests.clear();
    return tHands;
  }
  // "<2/7>": an arrow that is disabled is left out.
  std::string Counter() const {
    return (Get("previousbutton").enabled() ? "<" : "") + TextOf(Pag(), "handnumtext") +
           (Get("nextbutton").enabled() ? ">" : "");
  }
  // " ticked" tells whether the box is selected and " off" whether it is disabled, which are
  // separate: "2/2 off" is an unticked box that can't be tapped.
  std::string Favorite() const {
    const auto& tBox = Get<stage::CheckBox>("collectcheckbox");
    return TextOf(Pag(), "collectionnumtext") + (tBox.selected() ? " ticked" : "") +
           (tBox.enabled() ? "" : " off");
  }
  // at() throws when the row is missing, so the test fails there rather than reading past the end.
  const stage::Node& Row(std::size_t aiAt) const {
    return *Get<stage::ListView>("listview").items().at(aiAt);
  }
  // Each name is followed by a space, so a row without a name still leaves " " while an empty list
  // gives "".
  std::string Names() const {
    std::string tNames;
    for (const auto& tRow : Get<stage::ListView>("listview").items())
      tNames += ShownTexts(*tRow, {"usernametext"}) + " ";
    return tNames;
  }
  // The wait outlasts the time in which an arrow ignores a second tap: 0.55 seconds is too soon
  // and 0.61 is enough. Without it the next step in a test would be lost.
  void Step(const char* aiArrow) {
    Tap(Get(aiArrow));
    Seconds(0.61f);
  }
};

// The parameter is the game, so each TEST_P runs once for every game in SeatedGames. Its Sit()
// hides the longer one and puts the own user between two others, at a table of three seats.
class Review : public ReviewTable, public testing::WithParamInterface<int> {
 protected:
  void Sit(std::int64_t aiHand = 8) { ReviewTable::Sit(GetParam(), {1, Local_Self, 2}, aiHand); }
};
INSTANTIATE_TEST_SUITE_P(Games, Review, SeatedGames);

TEST_P(Review, StepsOnceForEachTap) {
  Sit();
  EXPECT_EQ(TakeAsked(), Hands{7});
  EXPECT_EQ(Counter(), "<7/7");
  EXPECT_EQ(TextOf(Pag(), "gamenametext"), "Harbour");
  Tap(Get("previousbutton"));
  // Setting the clock back must neither shorten nor stretch the pause between two steps: the tap
  // after 0.55 seconds is still ignored, and the one 0.06 seconds later counts.
  SetClockBack();
  Seconds(0.55f);
  Tap(Get("previousbutton"));  // too soon
  EXPECT_EQ(Counter(), "<6/7>");
  EXPECT_EQ(TextOf(Pag(), "handidtext"), "#5000-6");
  Seconds(0.06f);
  TouchAt(stage::Touch::Began, MiddleOf(Get("previousbutton")));
  miHost.miClock += 1100;  // within one slow frame: so the tap hasn't jumped to the first hand
  TouchAt(stage::Touch::Ended, MiddleOf(Get("previousbutton")));
  Seconds(0.61f);
  SlideOff(Get("previousbutton"));
  TouchAt(stage::Touch::Began, MiddleOf(Get("previousbutton")));
  miStage->cancelTouches();
  Step("nextbutton");
  // The first tap asks for 6, the one in the slow frame for 5 and the next arrow for 6 again. The
  // early tap, the one that slid off and the cancelled one ask for nothing. Had the slow one
  // counted as held, 1 would stand in place of 5.
  EXPECT_EQ(TakeAsked(), (Hands{6, 5, 6}));
}

TEST_P(Review, StaysOnTheHandThatWasAskedForLast) {
  Sit();
  Answer(7, {User(1)});
  Step("previousbutton");
  // The hand left behind, one that wasn't asked for and 0 are all ignored. The counter moves to 6
  // with the tap, while the row of hand 7 stays until the answer for 6 arrives.
  for (const int tOther : {7, 5, 0}) {
    Answer(tOther, {User(2)});
    EXPECT_EQ(Counter() + " " + Names(), "<6/7> 1 ") << tOther;
  }
  Answer(6, {User(3)});
  EXPECT_EQ(Counter() + " " + Names(), "<6/7> 3 ");
}

TEST_P(Review, ShowsNoHandUnderTheNumberOfOneThatDoesNotCome) {
  Sit();
  Answer(7, {User(1)});
  Step("previousbutton");
  // Step() has already used 0.61 seconds, so the old row is still there after about 4.6 seconds
  // and gone after about 5.6. The late answer is then taken, because 6 is still the hand that the
  // counter names.
  Seconds(4);
  EXPECT_EQ(Counter() + " " + Names(), "<6/7> 1 ");
  Seconds(1);
  EXPECT_EQ(Counter() + " " + Names(), "<6/7> ");
  Answer(6, {User(2)});  // late
  Frames();
  EXPECT_EQ(Names(), "2 ");
}

TEST_P(Review, AsksAgainForTheHandWhoseAnswerWasLostWithTheConnection) {
  Sit();
  Answer(7, {User(1)});
  Step("previousbutton");
  TakeAsked();
  // The first reconnection comes while the answer is still awaited, the second after the wait has
  // run out and the rows were cleared. Both must ask for hand 6 again. Once its answer is in, a
  // reconnection asks for nothing.
  for (const float tSeconds : {0.0f, 6.0f}) {
    Seconds(tSeconds);
    Send(GAME_MSG_RECONNECT_UPDATE_MSG);
    EXPECT_EQ(TakeAsked(), Hands{6});
  }
  Answer(6, {User(2)});
  Send(GAME_MSG_RECONNECT_UPDATE_MSG);
  EXPECT_EQ(TakeAsked(), Hands{});
}

// The host keeps the favourites, and its answers name no hand.
TEST_P(Review, AStarStaysWhileItsAnswerIsOnItsWay) {
  // The answer carries just the room and an error code, 0 for success and 10 for a refusal, so the
  // panel has to judge by the host's list which hand was kept.
  const auto tHear = [this](int aiError) {
    const auto tSend = [&](auto aiRsp, int aiCommand) {
      aiRsp.set_lgameroomid(Local_RoomId);
      aiRsp.set_eerrcode(aiError);
      Receive(aiCommand, aiRsp);
      Frames(2);
    };
    IsStud() ? tSend(SCSaveCrbFavoriteRsp(), Cmd_SCSaveCrbFavoriteRsp)
             : tSend(SCSaveOfcFavoriteRsp(), Cmd_SCSaveOfcFavoriteRsp);
  };
  Sit();
  Tap(Get("collectcheckbox"));
  Answer(6, {User(1)});
  Answer(7, {User(1)});
  // The host's list is still empty, hence 0, but the tick given by the tap must survive the hand's
  // own answer, which fills the panel anew.
  EXPECT_EQ(Favorite(), "0/30 ticked");
  Step("previousbutton");
  EXPECT_EQ(Favorite(), "0/30");
  Tap(Get("collectcheckbox"));
  // The list now holds hand 7 but not 6, which was ticked last. A success therefore doesn't show
  // that 6 was kept, and its tick goes on waiting, however often such an answer comes. A refusal
  // ends the wait and takes the tick away.
  miHost.miFavorites = {7};
  for (int tTime = 0; tTime < 2; ++tTime) {
    tHear(0);
    EXPECT_EQ(Favorite(), "1/30 ticked") << "the answer was the other hand's";
  }
  tHear(10);
  EXPECT_EQ(Favorite(), "1/30") << "it was refused";
  Step("nextbutton");
  EXPECT_EQ(Favorite(), "1/30 ticked");
  Step("previousbutton");
  Tap(Get("collectcheckbox"));
  SetClockBack();
  // With no answer for about five seconds, the box goes back to what the host's list says. Here
  // that list lacks 6, so the tick goes. At the end of the test it holds 6, so the tick stays
  // although no answer was heard.
  Seconds(5.1f);
  EXPECT_EQ(Favorite(), "1/30") << "no answer came";

  Tap(Get("collectcheckbox"));
  tHear(10);
  EXPECT_EQ(Favorite(), "1/30") << "refused within a frame";
  Tap(Get("collectcheckbox"));
  miHost.miFavorites = {6, 7};  // but the answer was lost
  Seconds(5.1f);
  EXPECT_EQ(Favorite(), "2/30 ticked");
}

TEST_P(Review, AHeldArrowJumpsToTheEndOnce) {
  Sit();
  TakeAsked();
  // The second round starts from hand 1, where the first one ended, and so covers the whole way
  // back to 7.
  for (const auto& [tArrow, tHand] : {std::pair("previousbutton", 1), {"nextbutton", 7}}) {
    TouchAt(stage::Touch::Began, MiddleOf(Get(tArrow)));
    // Nothing is asked while the arrow is held for 0.95 seconds. By 2.45 seconds it has jumped,
    // with a single request for the hand at the end, and letting go must not add a step.
    Seconds(0.95f);
    EXPECT_EQ(TakeAsked(), Hands{});
    Seconds(1.5f);
    TouchAt(stage::Touch::Ended, MiddleOf(Get(tArrow)));
    EXPECT_EQ(TakeAsked(), Hands{tHand});
  }
}

TEST_P(Review, WithoutAFinishedHandNothingIsAskedKeptOrShared) {
  // Hand 1 is still being played, so there is none to review. The star can be tapped but doesn't
  // stay ticked, and the host isn't called.
  Sit(1);
  EXPECT_EQ(Counter(), "0/0");
  miHost.miCalls.clear();
  Tap(Get("collectcheckbox"));
  Tap(Get("sharebutton"));
  EXPECT_EQ(Favorite(), "0/30");
  EXPECT_EQ(miHost.miCalls, std::vector<std::string>());
  EXPECT_EQ(TakeAsked(), Hands{});
}

TEST_P(Review, KeepsAndSharesTheHandThatIsShown) {
  Sit();
  Step("previousbutton");
  miHost.miCalls.clear();
  Tap(Get("collectcheckbox"));
  // The star takes a second tap at once, and it gives the hand up again. The share button is
  // locked for a while after a tap, so two taps on it make one call.
  Tap(Get("collectcheckbox"));
  Tap(Get("sharebutton"));
  Tap(Get("sharebutton"));  // too soon
  EXPECT_EQ(miHost.miCalls, (std::vector{fmt::format("Collection {} 1001 5000 6", miGame),
                                         fmt::format("CancelCollection {} 1001 5000 6", miGame),
                                         fmt::format("Share {} 1001 5000 6 0", IsStud() ? 6 : 5)}));
  Seconds(0.61f);
  EXPECT_TRUE(Get("sharebutton").enabled());
}

TEST_P(Review, FullFavoritesCanOnlyBeGivenUpAndNoTickCarriesOver) {
  // Hand 7 is among the favourites, so its box stays usable at the limit and can be unticked. Hand
  // 6 isn't, so its box is unticked and disabled until the count falls below the maximum of 2.
  miHost.miFavorites = {7, 5, 100};
  miHost.miMaxFavorites = 2;
  Sit();
  EXPECT_EQ(Favorite(), "2/2 ticked");
  EXPECT_EQ(Get("collectionnumtext").color(), (stage::Color{92, 92, 92}));
  Step("previousbutton");
  EXPECT_EQ(Favorite(), "2/2 off");
  miHost.miFavorites = {5};
  Send(GAME_MSG_REMOVE_COLLECTION_SUCCESS_PAG);
  EXPECT_EQ(Favorite(), "1/2");
  miHost.miFavorites = {5, 6};
  Send(GAME_MSG_COLLECTION_SUCCESS_PAG);
  EXPECT_EQ(Favorite(), "2/2 ticked");
}

TEST_P(Review, RowsFollowTheirUsersAndForgetEarlierOnes) {
  Sit();
  Answer(7, {User(Local_Self)});
  EXPECT_TRUE(Row(0).find("selfimage")->shown());
  EXPECT_EQ(Row(0).find("usernametext")->color(), (stage::Color{107, 181, 238}));
  // A new answer for the same hand replaces the rows. The mark of the own user must go, and
  // neither a name nor a head may be left from the earlier user.
  Answer(7, {User(77)});  // whom the host doesn't know
  EXPECT_EQ(Names(), " ");
  EXPECT_FALSE(Row(0).find("selfimage")->shown());
  EXPECT_TRUE(Row(0).find("headimage")->children().empty());

  // The alias goes before the name, so "Shark" is shown and not "Ann". The user's data is stored
  // before the message is sent, since the row reads it when the message arrives.
  miHost.miUsers[77] = {{"name", "Ann"}, {"sAlias", "Shark"}};
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(77, miHost.miUsers[77]);
  Send(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, ChangedUser{77});
  EXPECT_EQ(Names(), "Shark ");
  miHost.miHead = stage::loadFrame("cowboypoker/common/coin.png");
  miHost.Callback("UpdateHeadImghandler", {std::int64_t{77}});
  Frames();
  EXPECT_EQ(dynamic_cast<stage::Sprite&>(*Row(0).find("headimage")->children().at(0)).frame().texture,
            miHost.miHead.texture);

  Answer(7, {User(3), User(4), User(5), User(6)});
  EXPECT_EQ(Names(), "3 4 5 ");  // the room has three seats
}

TEST_P(Review, ClosesByATapBesideItAndMayOpenOnItsWayOut) {
  Sit();
  Answer(7, {User(1)});
  TapAt({150 + 93, 1000});  // where its list begins
  Frames(2);
  ASSERT_TRUE(IsOpen(Pag()));
  TapAt({20, 1000});
  Frames(2);
  ASSERT_FALSE(IsOpen(Pag()));
  // The panel is closed by now, so this answer is dropped, and the reopened panel still lists user
  // 1.
  Answer(7, {User(2)});
  // Two frames after the closing tap the panel is still on its way out. Opening it then must bring
  // it back to its full place, with its list running again.
  Popup(Pag(), ReviewedHand{7});
  Seconds(0.5f);
  EXPECT_EQ(Names(), "1 ");
  EXPECT_TRUE(Get("listview").running());
  EXPECT_NEAR(Get("listview").screenBounds().origin.x, miStage->visibleSize().width - 956, 1);
}

TEST_P(Review, EndsAtTheEdgeOfATabletToo) {
  miHost.miPlatform = CClientPlatform::Platform::Ipad;
  Start({1536, 2048});
  Sit();
  EXPECT_NEAR(Get("listview").screenBounds().origin.x, miStage->visibleSize().width - 956, 1);
}

TEST_P(Review, AThrownItemFliesUnderIt) {
  Open(GetParam(), {});
  Popup(Pag(), ReviewedHand{1});
  // The parent of the panel's root holds the pop-ups. The flying sprites are looked for among that
  // layer's siblings, where their z order can be compared with it.
  const stage::Node* tPopUps = miDesk->GetUiMgr()->GetUiObj(Pag())->GetRootNode()->parent();
  miDesk->GetGameRoom()->AddUseItemList({Local_Other, Local_Self, GameItems().front().idname, 1});
  Frames(3);
  int tSprites = 0;
  for (const stage::NodePtr& tLayer : tPopUps->parent()->children()) {
    if (!dynamic_cast<stage::Sprite*>(tLayer.get())) continue;
    ++tSprites;
    EXPECT_LT(tLayer->zOrder(), tPopUps->zOrder());
  }
  EXPECT_EQ(tSprites, 3) << "the sender's, one on the way, and the target's";
}

// --- Caribbean stud

TEST_F(ReviewTable, StudListsTheDealerTheUnseatedAndThenTheTableAsItIsTurned) {
  // The dealer is taken by his flag and not by his seat: in the fourth case 9 isn't seated and
  // still leads. User 7, who has no seat, follows, then the seated ones. The own user's record
  // turns the table, so the order differs between the first two cases. In the third he sits but
  // has no record, and it isn't turned.
  const struct {
    std::vector<std::int64_t> miSeats, miPlayers;
    const char* miNames;
  } tCases[] = {{{9, 1, 2, 3, Local_Self, 5}, {1, 2, 3, Local_Self, 5}, "9 3 2 me 1 5 "},
                {{9, 1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}, "9 2 4 1 5 3 "},
                {{9, 1, 2, 3, Local_Self, 5}, {1, 2, 3, 5}, "9 2 1 5 3 "},  // the own user watched
                {{3, 1, 2, 0, 0}, {1, 2, 7, 3}, "9 7 3 2 1 "},              // 3 has taken the dealer's seat
                {{9, 1}, {1}, "9 1 "}};
  for (const auto& tCase : tCases) {
    Sit(GAME_TYPE_CRB, tCase.miSeats);
    std::vector<std::string> tRecords;
    for (const std::int64_t tUuid : tCase.miPlayers) tRecords.push_back(User(tUuid));
    // The dealer's record goes in last, so his first place can't come from the order of the
    // records.
    tRecords.push_back(User(9) + "bDealer: 1");
    Answer(7, tRecords);
    EXPECT_EQ(Names(), tCase.miNames);
  }
}

TEST_F(ReviewTable, StudShowsStakesAndResults) {
  // The second result is the jackpot win less its bet: 5 - 5 gives "+0" and, for credit, (350 -
  // 100) / 100 gives "+2.5". Stakes are written out in full while a large result is shortened,
  // 12345 to "+12.3K". Without bRaise a player has folded, and a bet of -1 reads "Ready".
  const struct {
    bool miIsCredit;
    const char* miRecord;
    const char* miShown;
  } tCases[] = {
      {false, "lBetStacks: 20000 bRaise: 1 lRaiseStacks: 40000 lResultStacks: 12345",
       "Ante 20000|Raise to 40000|-|+12.3K|-"},
      {false, "lBetStacks: 10 lPotAnte: 5 lResultStacks: -10", "Ante 10|Fold|Jackpot bet 5|-10|-5"},
      {false, "lBetStacks: -1 lPotAnte: 5 lWinPotNum: 5", "Ready|Fold|Jackpot bet 5|+0|+0"},
      {false, "bDealer: 1 lBetStacks: 10 lWinPotNum: 7", "-|-|-|+0|+7"},
      {true, "lBetStacks: 150 bRaise: 1 lRaiseStacks: 450 lResultStacks: -300 lPotAnte: 100 lWinPotNum: 350",
       "Ante 1.5|Raise to 4.5|Jackpot bet 1|-3|+2.5"}};
  for (const auto& tCase : tCases) {
    Sit(GAME_TYPE_CRB, {9, 1}, 8, tCase.miIsCredit);
    Answer(7, {User(1) + tCase.miRecord});
    EXPECT_EQ(ShownTexts(Row(0), {"betinfotext", "raiseinfotext", "jackpotinfotext", "wintext1", "wintext2"}),
              tCase.miShown);
  }
}

TEST_F(ReviewTable, StudShowsOnlyTheCardsOfTheRecord) {
  Sit(GAME_TYPE_CRB, {9, 1});
  const auto tShown = [&](const std::string& aiRecord) {
    Answer(7, {User(9) + aiRecord});
    std::string tText = ShownCards(Row(0), "im_handpoker") + "|" + ShownTexts(Row(0), {"typetext"}) + "|";
    // In the first record the '#' falls on the As, the one card outside the two pairs. With fewer
    // than five valid cards no type is named, and the '#' marks the places without a card. Numbers
    // outside the deck, 52 among them, count as missing.
    for (int tAt = 1; tAt <= 5; ++tAt)
      tText += Row(0).find(fmt::format("im_handpoker{}_bg", tAt))->shown() ? '#' : '.';
    return tText;
  };
  EXPECT_EQ(tShown("bDealer: 1" + Cards("vCards", "Kd As Kh 2c 2d")), "Kd As Kh 2c 2d|Two Pair|.#...");
  EXPECT_TRUE(Row(0).find("im_dealer")->shown());
  EXPECT_EQ(tShown(Cards("vCards", "As Ah Ac")), "As Ah Ac ? ?||...##");
  EXPECT_EQ(tShown("vCards: [1, 52, -7, 900, 2]"), "2s ? ? ? 3s||.###.");
}

// --- Pineapple

TEST_F(ReviewTable, PineappleListsTheNextPlayerFirstOrByPoints) {
  // The rows start with the player seated after the own one and go round, which puts the own user
  // last: from 1, me, 2 come "2 1 me".
  Sit(GAME_TYPE_POFC, {1, Local_Self, 2});
  Answer(7, {User(1), User(Local_Self), User(2)});
  EXPECT_EQ(Names(), "2 1 me ");
  Sit(GAME_TYPE_POFC, {1, 2, Local_Self});
  Answer(7, {User(Local_Self), User(1), User(2)});
  EXPECT_EQ(Names(), "1 2 me ");
  // These records leave out the own user, and the rows go by iScore from the highest down: 3, 1
  // and -4.
  Answer(7, {User(1) + "iScore: -4", User(2) + "iScore: 1", User(3) + "iScore: 3"});
  EXPECT_EQ(Names(), "3 2 1 ");
}

TEST_F(ReviewTable, PineappleShowsTheBoardAndDividesOnlyTheWinnings) {
  Sit(GAME_TYPE_POFC, {1, 2}, 8, true);
  const auto tCards = [&] {
    return fmt::format("{}|{}|{}|{}", ShownCards(Row(0), "im_tophandpoker"),
                       ShownCards(Row(0), "im_midllehandpoker"), ShownCards(Row(0), "im_bottomhandpoker"),
                       ShownCards(Row(0), "im_flodpoker"));
  };
  const auto tTexts = [&] {
    return ShownTexts(
        Row(0), {"topetypetext", "topetypewintext", "middletypetext", "middletypewintext", "bottomtypetext",
                 "bottomtypewintext", "wintext1", "wintext2", "fantastytext"});
  };
  // Five discards are sent and four are shown. For credit iWin is divided by 100, 12345 to
  // "+123.45", while the scores stay as they are. An iFantasy of 150 is capped at "x99".
  Answer(7,
         {User(1) + Cards("vTopCards", "Qs x 2d") + Cards("vMiddleCards", "3s 4s 5h 6d 7c") +
          Cards("vBottomCards", "As Ah Ad Kc X") + Cards("vDiscardHands", "8s 8h 9c 9d Td") +
          "eTopPattern: 2 eMiddlePattern: 5 eBottomPattern: 8 iTopScore: 7 iMiddleScore: -1 iBottomScore: 11 "
          "iScore: 17 iWin: 12345 iFantasy: 150 iBreak: 1 iDealer: 1"});
  EXPECT_EQ(tCards(), "Qs x 2d|3s 4s 5h 6d 7c|As Ah Ad Kc X|8s 8h 9c 9d");
  EXPECT_EQ(tTexts(), "One Pair|+7|Straight|-1|Four of a Kind|+11|+17|+123.45|x99");
  const auto& tType = *Row(0).find<stage::Text>("bottomtypetext");
  // The score stands 15 to the right of the words themselves, not of the text's box, so it moves
  // with the length of the type's name.
  EXPECT_NEAR(Row(0).find("bottomtypewintext")->screenBounds().origin.x,
              tType.screenBounds().origin.x + tType.wordBounds().size.width + 15, 0.1);
  for (const char* tMark : {"breaknode", "dealernode", "im_fantasty"})
    EXPECT_TRUE(Row(0).find(tMark)->shown()) << tMark;

  // The same row is filled again with poor data. Unknown patterns give an empty type, missing or
  // impossible cards give "?", and an impossible discard is left out. An iFantasy of 1 shows the
  // image without a count, and the marks set before must be hidden again.
  Answer(7, {User(1) +
             "vTopCards: [54, 0] vDiscardHands: [1, -1] eTopPattern: 11 eMiddlePattern: -2 iFantasy: 1"});
  EXPECT_EQ(tCards(), "? As ?|? ? ? ? ?|? ? ? ? ?|2s");
  EXPECT_EQ(tTexts(), "|+0||+0||+0|+0|+0|-");
  EXPECT_TRUE(Row(0).find("im_fantasty")->shown());
  for (const char* tMark : {"breaknode", "dealernode"}) EXPECT_FALSE(Row(0).find(tMark)->shown()) << tMark;
}

}  // namespace

}  // namespace tableclient
