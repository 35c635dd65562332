// What the own player has arranged stays through the whole turn, whatever is told meanwhile, and is what goes
// out.
#include <functional>
#include <map>

#include "pofcpoker/board/boards.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

namespace {

using namespace Tavorin_pb;
using stage::Touch;

// Tells the table a long list of news while the own player is arranging cards, and checks that the
// cards stay put and the right rows go out. A Kind describes one hand by its round, cards, deal
// type and the state of the own seat, and each test runs once for each Kind. The tests write the
// hand into miRoom first; the table learns of it through Open, Push, Step, Refresh or an answer.
// AllNews gives the news in a fixed order, in which later items build on what earlier ones left in
// miRoom.
struct Kind {
  const char* miName;
  int miRound;
  const char* miDealt;
  bool miIsFantasy;
  int miDealType;
  int miOwnState;
};
constexpr Kind Local_Kinds[] = {
    {"FirstRound", OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd", false, SYNC, PLACING},
    {"FirstRoundByTurn", OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd", false, TURN, PLACING},
    {"BeforeTheTurn", OFC_ROOM_GAME_STATE_ROUND_ONE, "7h As 7s 2c Kd", false, TURN, PRE},
    {"LaterRound", OFC_ROOM_GAME_STATE_ROUND_THREE, "Td 4c Jh", false, SYNC, PLACING},
    {"LaterRoundByTurn", OFC_ROOM_GAME_STATE_ROUND_THREE, "Td 4c Jh", false, TURN, PLACING},
    {"Fantasy", OFC_ROOM_GAME_STATE_ROUND_FOUR, FANTASY_DEAL, true, SYNC, PLACING},
    {"FantasyOfAll", OFC_ROOM_GAME_STATE_ROUND_ONE, FANTASY_DEAL, true, SYNC, PLACING},
};

class Turn : public Boards, public testing::WithParamInterface<Kind> {
 protected:
  // The round alone doesn't decide it: FantasyOfAll is played in round one too, but is arranged
  // and sent like a fantasy hand.
  bool IsFirstRound() const {
    return GetParam().miRound == OFC_ROOM_GAME_STATE_ROUND_ONE && !GetParam().miIsFantasy;
  }
  // Changes miRoom and tells nobody, so it has to run before Open. Round three gets rows from
  // earlier turns; the other kinds start with none.
  void SetUpHand() {
    const Kind& tKind = GetParam();
    Base(miRoom).set_eofcdealcardstype(tKind.miDealType);
    Own().set_bcurrentinfantasy(tKind.miIsFantasy);
    if (tKind.miRound == OFC_ROOM_GAME_STATE_ROUND_THREE) SetRows(Own(), "Qc Qh", "3d", "7h As 7s 2c", "9d");
  }
  // Writes the deal into miRoom without telling the table. The state is set after Deal, so that
  // the Kind's own state, such as PRE, is the one that stays. The default argument is read at each
  // call, which works because GetParam is static.
  void DealOwn(const std::string& aiCards = GetParam().miDealt) {
    Own().set_lbettingid(77);
    Deal(Own(), aiCards);
    Own().set_eofcusergamestate(GetParam().miOwnState);
  }
  // Leaves something undone in each hand. Fantasy gets 3 + 5 + 4 = 12 cards placed, one short of
  // thirteen, with 2c raised and 7d still to come. In the first round 7h and 2c aren't dragged,
  // yet are expected in the end row; in round three 4c is left over.
  void Arrange() {
    if (GetParam().miIsFantasy) {
      Tap("colorsortbutton");
      Drag("Qs Qd 4s", "top");
      Drag("9h 3h 5h Jh Ah", "mid");
      Drag("Kc Kd Kh 7c", "end");
      Touch("2c");  // raises it
    } else if (IsFirstRound()) {
      Drag("Kd As", "top");
      Drag("7s", "mid");
    } else {
      Drag("Jh", "mid");
      Drag("Td", "end");
    }
  }
  // Where each movable card lies, to the point.
  static std::map<int, std::pair<float, float>> Places() {
    std::map<int, std::pair<float, float>> tPlaces;
    // A card without a place makes value() throw, so a vanished card fails here before any
    // comparison.
    for (const int tCard : Self().GetMovableCards()) {
      const stage::Vec2 tPlace = Self().GetPlace(tCard).value();
      tPlaces[tCard] = {tPlace.x, tPlace.y};
    }
    return tPlaces;
  }
  template <class Answer>
  void AnswerOwnSeat(int aiCommand) {
    Answer tRsp;
    // Fills in the room id just for answer types that have such a field; for the others the line
    // is dropped when the template is compiled.
    if constexpr (requires { tRsp.set_lgameroomid(0); }) tRsp.set_lgameroomid(Local_RoomId);
    *tRsp.mutable_stofcgameroominfo() = miRoom;
    Receive(aiCommand, tRsp);
  }

  struct News {
    const char* miName;
    std::function<void()> miTell;
  };
  // Building the list tells nothing: the lambdas read and change miRoom when they are called. The
  // order matters, since the third player must sit down before being made to stand up. News
  // written from Room() instead of miRoom is stale on purpose and must not take the hand back to
  // before the deal.
  std::vector<News> AllNews() {
    const auto tSays = [this](int aiType, int aiPos) { return [=, this] { Tell(aiType, miRoom, aiPos); }; };
    return {
        {"a third player sits down",
         [this] {
           SeatAt(miRoom, 2).mutable_stuserinfo()->set_uuid(1003);
           SeatAt(miRoom, 2).set_lremainstacks(500);
           Tell(GAME_ROOM_MESSAGE_SITDOWN, miRoom, 2);
         }},
        {"buys in", tSays(GAME_ROOM_MESSAGE_BUYIN, 2)},
        {"the other buys time",
         [this] {
           Other().set_eofcusergamestate(PLACING);
           Other().set_idelayduration(15);
           Tell(GAME_ROOM_MESSAGE_DELAY, miRoom, 1);
         }},
        {"goes away",
         [this] {
           Other().set_bleavetable(1);
           Push(miRoom, GetParam().miRound, {Local_Other});
         }},
        {"returns",
         [this] {
           Other().set_bleavetable(0);
           Tell(GAME_ROOM_MESSAGE_RETURNGAME, miRoom, 1);
         }},
        {"places",
         [this] {
           Placed(Other());
           SetRows(Other(), "Ks", "8d 8s", "9s 9c");
           Push(miRoom, GetParam().miRound, {Local_Other});
         }},
        {"the own turn is told again", [this] { Push(miRoom, GetParam().miRound, {Local_Self}); }},
        {"a player has to stand up", tSays(GAME_ROOM_MESSAGE_FORCE_STANDUP, 2)},
        {"and does",
         [this] {
           // Clear removes the user message as well; touching it again leaves an empty seat that
           // still carries one.
           SeatAt(miRoom, 2).Clear();
           SeatAt(miRoom, 2).mutable_stuserinfo();
           Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
         }},
        {"a pause",
         [this] {
           const RoomInfo tBefore = miRoom;
           Base(miRoom).set_bpausedgame(1);
           Base(miRoom).set_lpausebegintimestamp(miHost.miClock);
           Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
           // A room written before the pause arrives after it, and must not end the pause.
           Refresh(tBefore);
           EXPECT_TRUE(Model().GetIsGamePause());
           Frames(5);
           const RoomInfo tPaused = miRoom;
           Base(miRoom).set_bpausedgame(0);
           Own().set_lplacingentertime(Own().lplacingentertime() + 100);
           Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
           // The same the other way round: the late room still says paused, and the table must
           // keep running.
           Refresh(tPaused);
           EXPECT_FALSE(Model().GetIsGamePause());
         }},
        {"who somebody is",
         [this] {
           TavorinHttpUser_pb::SCGetUserInfoV4Rsp tRsp;
           tRsp.set_lgameroomid(Local_RoomId);
           *tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo() = Own().stuserinfo();
           Receive(Cmd_SCGetUserInfoV4Rsp, tRsp);
         }},
        {"another theme",
         [this] {
           TavorinHttpUser_pb::SCSetTableThemeRsp tRsp;
           tRsp.set_iordinal(2);
           Receive(Cmd_SCSetTableThemeRsp, tRsp);
         }},
        {"the own purchase", [this] { AnswerOwnSeat<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp); }},
        {"the own seat", [this] { AnswerOwnSeat<SCSitDownOfcGameRoomRsp>(Cmd_SCSitDownOfcGameRoomRsp); }},
        {"the game has started", tSays(GAME_ROOM_MESSAGE_START, 1)},
        {"the same, written before the deal", [this] { Tell(GAME_ROOM_MESSAGE_START, Room(), 1); }},
        {"the own seat, taken before the deal", [this] { Tell(GAME_ROOM_MESSAGE_SITDOWN, Room(), 0); }},
        {"a whole room from before the deal", [this] { Refresh(Room()); }},
        {"the same cards in another order",
         [this] {
           const Seat tOwn = Own();
           const std::string tDealt = GetParam().miDealt;
           // Moves the first card to the end: "7h As 7s 2c Kd" becomes "As 7s 2c Kd 7h". Own() is
           // put back afterwards, so later news brings the cards in their first order.
           DealOwn(tDealt.substr(3) + " " + tDealt.substr(0, 2));
           Refresh(miRoom);
           Own() = tOwn;
         }},
        {"the turn comes",
         [this] {
           // Of use just to the hand that was dealt ahead of its turn. Deal is called directly,
           // because DealOwn would set the seat to PRE again.
           if (GetParam().miOwnState != PRE) return;
           Deal(Own(), GetParam().miDealt);
           Push(miRoom, GetParam().miRound, {Local_Other, Local_Self});
         }},
        {"the own seat without its cards",
         [this] {
           // The whole room is kept and restored, as the seat loses its cards for this one answer
           // and the next news needs them.
           const RoomInfo tRoom = miRoom;
           Own().clear_vcurrentplacingcardsbyte();
           AnswerOwnSeat<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp);
           miRoom = tRoom;
         }},
        {"the whole room", [this] { Refresh(miRoom); }},
        {"back from the background",
         [this] {
           miHost.Callback("DidEnterBackgroundHandler");
           Frames();
           miHost.Callback("WillEnterForegroundHandler");
           Frames(3);
           Refresh(miRoom);
         }},
        {"once more a purchase", tSays(GAME_ROOM_MESSAGE_BUYIN, 1)},
    };
  }
};

TEST_P(Turn, NoNewsMovesACardAndTimeSendsWhatThePlayerSees) {
  SetUpHand();
  miRoom.set_eofcroomgamestate(GetParam().miRound);
  DealOwn();
  Open();
  Arrange();
  const auto tPlaces = Places();
  const Rows tRows = RowsOf(Self());
  // Without this, a board that shows no movable cards would pass the comparisons below.
  ASSERT_EQ(tPlaces.size(), Ids(GetParam().miDealt).size());
  for (const News& tNews : AllNews()) {
    tNews.miTell();
    Frames(5);
    EXPECT_EQ(Places(), tPlaces) << tNews.miName;
    EXPECT_EQ(RowsOf(Self()), tRows) << tNews.miName;
  }
  // Twelve cards are placed, so OK must refuse; 7d makes the thirteenth and leaves 2c out of the
  // rows.
  if (GetParam().miIsFantasy) {
    EXPECT_FALSE(Tap("okbutton"));
    Drag("7d", "end");
  }
  EXPECT_TRUE(IsEnabled("okbutton"));
  EXPECT_EQ(CountPlacements(), 0);
  // Lets the time run out without a tap on OK, so the one placement counted below is the one sent
  // by time.
  Skip(121);
  Frames(5);
  EXPECT_EQ(CountPlacements(), 1);
  // Fantasy sends three rows and no word of the unplaced 2c. The other hands send a fourth list,
  // which is empty in the first round and holds the leftover 4c in round three.
  EXPECT_EQ(SentByTime(), GetParam().miIsFantasy ? Of({"Qs Qd 4s", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d"})
                          : IsFirstRound()       ? Of({"As Kd", "7s", "7h 2c", ""})
                                                 : Of({"", "Jh", "Td", "4c"}));
}

TEST_P(Turn, NoNewsTakesACardOutOfTheHand) {
  SetUpHand();
  miRoom.set_eofcroomgamestate(GetParam().miRound);
  DealOwn();
  Open();
  const std::string tCard = std::string(GetParam().miDealt).substr(0, 2);
  for (const News& tNews : AllNews()) {
    if (std::string_view(tNews.miName) == "back from the background") continue;  // no finger outlasts that
    miHost.miClock += 300;
    // The finger stays down over the middle row while the news comes and is moved on afterwards,
    // so the drag has to outlast the news.
    Lift(tCard, Middle("mid"));
    tNews.miTell();
    Frames(5);
    Finger(Touch::Moved, Middle("top"));
    Finger(Touch::Ended, Middle("top"));
    Seconds(0.3f);
    const Cards tTop = Self().GetCards("top");
    // Exactly one: zero would mean the drag was lost, two that the news laid the card out a second
    // time.
    ASSERT_EQ(std::ranges::count(tTop, Ids(tCard)[0]), 1) << tNews.miName;
    // Takes the card out of the top row again, so that the next news finds it back in the area it
    // is played from.
    Drag(tCard, IsFirstRound() ? "end" : "choose");
  }
}

// The deal plays for a second; a whole room that arrives meanwhile shows the cards at once.
TEST_P(Turn, TheCardsCanBePlacedWheneverTheWholeRoomFollowsTheDeal) {
  SetUpHand();
  Open();
  for (const bool tIsDelegated : {false, true}) {
    // Tries 61 moments, from the very frame of the deal up to 60 frames later.
    for (int tFrames = 0; tFrames <= 60; ++tFrames) {
      SCOPED_TRACE(tFrames);
      // Takes the table back to the round before, with an empty hand. The check for no movable
      // cards matters: cards left from the last pass would otherwise count as dealt.
      Own().clear_vcurrentplacingcardsbyte();
      Own().set_bindelegate(0);
      Own().set_eofcusergamestate(OFC_USER_GAME_STATE_WAIT);
      miRoom.set_eofcroomgamestate(GetParam().miRound - 1);
      AskForRoom();
      Refresh(miRoom);
      Frames(2);
      ASSERT_EQ(Self().GetMovableCards(), Cards{});

      DealOwn();
      Own().set_bindelegate(tIsDelegated);
      Step(GetParam().miRound, {Local_Other, Local_Self});
      Frames(tFrames);
      miHost.miRequests.clear();
      Refresh(miRoom);
      // Longer than the second the deal plays, so a deal that went on after the refresh is over
      // too.
      Seconds(1.5f);
      // A delegated player has to return before placing cards, so the delegation is ended and told
      // first.
      if (tIsDelegated) {
        Own().set_bindelegate(0);
        Tell(GAME_ROOM_MESSAGE_RETURNGAME, miRoom);
      }
      ASSERT_EQ(Self().GetMovableCards().size(), Ids(GetParam().miDealt).size());
      const std::string tCard = std::string(GetParam().miDealt).substr(0, 2);
      Drag(tCard, "mid");
      ASSERT_EQ(Self().GetCards("mid").back(), Ids(tCard)[0]);
      // Neither the deal, the refresh nor the drag may send a placement on its own.
      ASSERT_EQ(CountPlacements(), 0);
    }
  }
}

// The answer to a purchase brings the seat as it is by then, while the table still plays what came before.
TEST_P(Turn, TheCardsCanBePlacedThatWereToldAheadOfTheDeal) {
  SetUpHand();
  Placed(Own());
  miRoom.set_eofcroomgamestate(GetParam().miRound - 1);
  Open();
  // No frames are run from here to the answer, so both steps are still to be played when the seat
  // arrives with its new cards.
  Step(GetParam().miRound - 1, {Local_Other});
  DealOwn();
  Other().set_eofcusergamestate(PLACING);
  Step(GetParam().miRound, {Local_Other, Local_Self});
  AnswerOwnSeat<SCOfcBuyBuyInRsp>(Cmd_SCOfcBuyBuyInRsp);
  Seconds(5);
  // The five seconds must have brought the table to the new round; the cards are counted after
  // that, when the late steps can no longer take them away.
  ASSERT_EQ(Model().GetGameRoomState(), GetParam().miRound);
  EXPECT_EQ(Self().GetMovableCards().size(), Ids(GetParam().miDealt).size());
}

// The Kind's name becomes part of the test's name, so it must be unique and made of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(Hands, Turn, testing::ValuesIn(Local_Kinds),
                         [](const auto& aiInfo) { return std::string(aiInfo.param.miName); });

}  // namespace

}  // namespace tableclient
