// Chips fly to their piles, lie there until the hand ends, and come back after a reconnect; the jackpot's
// winners scroll by.
#include "crbpoker/game/mainscene/chippiles.h"
#include "scene.h"

namespace tableclient {

namespace {

using namespace TavorinCRB_pb;
using crb::chippiles;

// Fixture for the chips on the table. A test opens a room in the betting state, changes the record
// and pushes it as a new state of the hand. Chips first fly under the "actnode" nodes and then lie
// under the "chipnode" ones, so a test tells flying from landed by where it looks. Chips are
// recognised by their pictures.
class CrbPiles : public CrbScene {
 protected:
  // The chips that are shown under a node, smallest first.
  std::vector<int> Chips(const char* aiPile) const { return ChipsOn(In(aiPile)); }
  // Returns the values in the order of the children. Two bets on one pile follow each other: 20
  // and then 40 read as {20, 5, 10, 25}, sorted within a bet but not across them. Children that
  // are no sprites or show no chip are left out.
  static std::vector<int> ChipsOn(const stage::Node& aiNode) {
    std::vector<int> tChips;
    for (const auto& tChip : aiNode.children()) {
      const auto* tSprite = dynamic_cast<const stage::Sprite*>(tChip.get());
      for (const int tType : chippiles::Local_Chip_Type) {
        const auto tPicture = stage::loadFrame("crbpoker/common/chip/chip_" + std::to_string(tType) + ".png");
        // The part is compared besides the texture, because several pictures can lie on one
        // texture.
        if (tSprite && tSprite->frame().texture == tPicture.texture &&
            tSprite->frame().part == tPicture.part) {
          tChips.push_back(tType);
        }
      }
    }
    return tChips;
  }
  // Everybody is asked for an ante.
  void OpenBetting(const RoomPtr& aiRoom) {
    // The states are set before the room opens, so the table starts out in the betting.
    SetStates(*aiRoom, CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_BETTING);
    Open(aiRoom);
  }
  // Goes over the whole record, the dealer's place and empty seats included.
  static void SetStates(CrbGameRoomInfo& aiRoom, int aiRoomState, int aiUserState) {
    aiRoom.set_ecrbroomgamestate(aiRoomState);
    for (auto& tSeat : *aiRoom.mutable_vcrbusergameinfonet()) tSeat.set_ecrbusergamestate(aiUserState);
  }
  struct Ante {
    int miPos;
    std::int64_t miChips;
    std::int64_t miJackpot = 0;
  };
  // One state of the hand tells of all of them, and their chips set out.
  void Bet(std::initializer_list<Ante> aiAntes) {
    // The uuids of the seats that acted, which PushState gets along with the record.
    std::vector<std::int64_t> tActing;
    for (const Ante& tAnte : aiAntes) {
      auto& tSeat = *miRoom->mutable_vcrbusergameinfonet(tAnte.miPos);
      tSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
      tSeat.set_lbetstacks(tAnte.miChips);
      tSeat.set_lpotantenum(tAnte.miJackpot);
      tActing.push_back(tSeat.stuserinfo().uuid());
    }
    PushState(*miRoom, tActing);
    // Enough for the flights to start but not to land: a pile is still empty right after Bet.
    Frames(3);
  }
  using Types = std::vector<int>;
};

TEST_F(CrbPiles, GrowWithEveryBetAndAreSweptTogether) {
  OpenBetting(Table({9, 21, 22, 0, 0, 0}));
  Bet({{.miPos = 1, .miChips = 40, .miJackpot = 5}});
  EXPECT_EQ(Chips("betchipnode"), Types{});
  EXPECT_TRUE(In("jackpotchipeffectnode").visible());
  // The flights are over after this. 40 has become 5 + 10 + 25.
  Seconds(0.4f);
  EXPECT_EQ(Chips("betchipnode"), (Types{5, 10, 25}));
  EXPECT_EQ(Chips("jackpotchipnode"), Types{5});
  SetStates(*miRoom, CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_CHECK);
  PushState(*miRoom);
  miRoom->mutable_vcrbusergameinfonet(1)->set_ecrbusergamestate(CRB_USER_GAME_STATE_RAISE);
  miRoom->mutable_vcrbusergameinfonet(1)->set_lraisestacks(80);
  PushState(*miRoom, {21});
  Seconds(2.4f);  // a second for each state, and the flight
  // 80 lies as 5 + 25 + 50 on a pile of its own; the ante's three chips stay where they were.
  EXPECT_EQ(Chips("rebetchipnode"), (Types{5, 25, 50}));
  EXPECT_EQ(Chips("betchipnode").size(), 3u);
  Seconds(5);
  EXPECT_FALSE(In("jackpotchipeffectnode").visible());

  // A result told by this message alone must not sweep the piles; the first pass of the loop
  // checks that.
  Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, crb::GameOver{CRB_ROOM_GAME_STATE_GAME_RESULT});  // never sent
  // The check comes before the push. The second pass thus shows that the result leaves the chips
  // lying, and that they go with the game over.
  for (const int tState : {CRB_ROOM_GAME_STATE_GAME_RESULT, CRB_ROOM_GAME_STATE_GAME_OVER}) {
    EXPECT_EQ(Chips("betchipnode").size(), 3u);
    miRoom->set_ecrbroomgamestate(tState);
    PushState(*miRoom, {9});  // the dealer's cards take them along
    Frames(3);
  }
  for (const char* tPile : {"betchipnode", "rebetchipnode", "jackpotchipnode"})
    EXPECT_EQ(Chips(tPile), Types{});
}

TEST_F(CrbPiles, ChipsOnTheirWayDoNotLandInTheNextHand) {
  OpenBetting(Table({9, 21, 0}));
  Bet({{.miPos = 1, .miChips = 40}});
  // Chips must be in the air now, or the test would show nothing about a late landing.
  ASSERT_FALSE(In("betactnode").children().empty());
  miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
  Refresh();
  // Longer than a flight, so a chip that had not been called off would have landed by now.
  Seconds(1);
  EXPECT_EQ(Chips("betchipnode"), Types{});
}

TEST_F(CrbPiles, AHandThatEndsEarlyLeavesNone) {
  OpenBetting(Table({9, 21, 0}));
  Bet({{.miPos = 1, .miChips = 40, .miJackpot = 5}});
  Seconds(0.4f);
  // Drawing the table anew must bring the chips back before the hand is broken off.
  Redraw();
  EXPECT_EQ(Chips("betchipnode").size(), 3u);
  // Straight to waiting, without a result or a game over, whose sweep would otherwise clear the
  // piles.
  miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
  PushState(*miRoom);
  Seconds(2);
  EXPECT_EQ(Chips("betchipnode"), Types{});
  EXPECT_EQ(Chips("jackpotchipnode"), Types{});
}

// Two antes in one snapshot must neither share their chips nor move the place at which later ones land.
TEST_F(CrbPiles, EveryFlightGoesFromItsSeatToThePile) {
  OpenBetting(Table({9, 21, 22, 0, 0, 0}));
  stage::Node& tPile = In("betactnode");
  // A copy, taken before anything flies, to compare the node with afterwards.
  const stage::Vec2 tPlace = tPile.position();
  Bet({{.miPos = 1, .miChips = 1}, {.miPos = 2, .miChips = 2}});
  // One child for each ante, so the two can start at different seats and carry their own chips.
  ASSERT_EQ(tPile.children().size(), 2u);
  const stage::Node& tFirst = *tPile.children()[0];
  const stage::Node& tSecond = *tPile.children()[1];
  EXPECT_EQ(ChipsOn(tFirst), Types{1});
  EXPECT_EQ(ChipsOn(tSecond), Types{2});
  EXPECT_LT(tFirst.toScreen({}).y, In("betbgimg").toScreen({}).y);   // from the bottom
  EXPECT_LT(tSecond.toScreen({}).x, In("betbgimg").toScreen({}).x);  // from the left
  Frames(16);
  // Positions are relative to the pile, so near 0 means nearly there.
  EXPECT_NEAR(tFirst.position().y, 0, 80);
  EXPECT_NEAR(tSecond.position().x, 0, 80);
  // Lets both flights land. tFirst and tSecond are not used after this.
  Seconds(0.4f);
  EXPECT_EQ(tPile.position(), tPlace);
  EXPECT_EQ(In("betchipnode").position(), tPlace);
  EXPECT_EQ(Chips("betchipnode"), (Types{1, 2}));
}

TEST_F(CrbPiles, TakeOnlyBetsOfPlayers) {
  OpenBetting(Table({9, 21, 0}));
  // Three seats that must send no ante: the dealer with 10, a player with a jackpot share but an
  // ante of 0, and an empty seat with 10.
  Bet({{.miPos = 0, .miChips = 10}, {.miPos = 1, .miChips = 0, .miJackpot = 5}, {.miPos = 2, .miChips = 10}});
  // What no state of the hand tells.
  const auto tTell = [&](int aiState, std::int64_t aiUuid, std::int64_t aiAnte) {
    Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG, crb::BetChip{aiState, aiUuid, aiAnte, 0, 0});
  };
  tTell(CRB_ROOM_GAME_STATE_GAME_BET, 5, 10);  // nobody's seat
  tTell(CRB_ROOM_GAME_STATE_GAME_BET, 0, 10);  // nor an empty seat
  tTell(CRB_ROOM_GAME_STATE_GAME_CHECK, 21, 0);
  tTell(CRB_ROOM_GAME_STATE_GAME_OVER, 21, 10);
  // The same message with nothing in it must be ignored too.
  Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG);
  // Looks at the nodes of the flights, not the piles, since wrong chips would show up there first.
  for (const char* tPile : {"betactnode", "rebetactnode", "jackpotactnode"}) {
    EXPECT_TRUE(In(tPile).children().empty());
  }
}

TEST_F(CrbPiles, ShowWholeChipsInCreditRooms) {
  auto tRoom = Table({9, 21, 22});
  // Set before the room opens, as the amounts are shown by it. 250 then counts as 2 whole units
  // and 50 as none, which leaves a single chip of 2.
  tRoom->mutable_stcrbgameroombaseinfo()->set_bcredit(1);
  OpenBetting(tRoom);
  Bet({{.miPos = 1, .miChips = 250}, {.miPos = 2, .miChips = 50}});
  Seconds(0.4f);
  EXPECT_EQ(Chips("betchipnode"), Types{2});
}

TEST_F(CrbPiles, StayOnTheirPrintsHoweverMuchIsBet) {
  OpenBetting(Table({9, 21, 22, 23, 24, 0}));
  // The last ante is the largest amount there is, so neither the sum nor the number of chips may
  // follow it without a limit.
  Bet({{.miPos = 1, .miChips = 18888},
       {.miPos = 2, .miChips = 18888},
       {.miPos = 3, .miChips = 18888},
       {.miPos = 4, .miChips = std::numeric_limits<std::int64_t>::max()}});
  Seconds(0.4f);
  const stage::Rect tPrint = In("betbgimg").screenBounds();
  const auto& tChips = In("betchipnode").children();
  // There must be a real heap, yet a bounded one; the lower limit keeps the next check from
  // passing on a few chips.
  EXPECT_GT(tChips.size(), 30u);
  EXPECT_LT(tChips.size(), 80u);
  for (const auto& tChip : tChips) {
    // Measures a chip's middle, so its edge may reach over the print.
    EXPECT_TRUE(tPrint.contains(tChip->toScreen({tChip->size().width / 2, tChip->size().height / 2})));
  }
}

TEST_F(CrbPiles, ComeBackAfterAReconnect) {
  auto tRoom = Table({9, 21, 22, 0, 0, 0});
  for (const int tPos : {1, 2}) {
    auto& tSeat = *tRoom->mutable_vcrbusergameinfonet(tPos);
    tSeat.set_lbetstacks(10);
    // Raises of 20 and 40, so the pile shows which seat came first: one chip of 20, then 5, 10 and
    // 25.
    tSeat.set_lraisestacks(20 * tPos);
    tSeat.set_lpotantenum(tPos == 1 ? 5 : 0);
  }
  Open(tRoom);
  // Changes nothing but the state. The amounts stay in the record, so whether chips lie there
  // depends on the state alone.
  const auto tChips = [&](int aiState) {
    tRoom->set_ecrbroomgamestate(aiState);
    Refresh();
    return std::vector{Chips("betchipnode"), Chips("rebetchipnode"), Chips("jackpotchipnode")};
  };
  const std::vector<Types> tAll = {{10, 10}, {20, 5, 10, 25}, {5}};
  const std::vector<Types> tNone(3);
  EXPECT_EQ(tChips(CRB_ROOM_GAME_STATE_GAME_RESULT), tAll);
  // The second refresh with the same amounts must rebuild the piles and not add to them.
  EXPECT_EQ(tChips(CRB_ROOM_GAME_STATE_GAME_CHECK), tAll);
  EXPECT_EQ(tChips(CRB_ROOM_GAME_STATE_GAME_WAIT), tNone);
  EXPECT_EQ(tChips(CRB_ROOM_GAME_STATE_GAME_START), tNone);
}

// Answers that were held up arrive in one frame.
TEST_F(CrbPiles, AnAnteThatIsAnsweredRightAfterTheWholeRoomLiesThereOnce) {
  auto tRoom = Table({9, Local_Self, 0});
  CrbUserGameInfoNet& tOwn = *tRoom->mutable_vcrbusergameinfonet(1);
  tRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_BET);
  tOwn.set_ecrbusergamestate(CRB_USER_GAME_STATE_BETTING);
  Open(tRoom);

  SCCrbGameActionRsp tAnswer;
  tAnswer.set_lroomid(Local_RoomId);
  tAnswer.set_egameacttype(CRB_GAME_ACT_TYPE_BET);
  tAnswer.set_lstacks(10);
  // The order is the point: the whole room comes first and still has no ante, then the answer to
  // the own action brings 10, both before a frame is drawn.
  AnswerRoom(*tRoom);
  Receive(TavorinCmd_pb::Cmd_SCCrbGameActionRsp, tAnswer);
  Frames(2);

  tOwn.set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
  tOwn.set_lbetstacks(10);
  // Tells the same ante a second time. Counted twice, it would give {10, 10} below.
  PushState(*tRoom, {Local_Self});
  Seconds(1);
  EXPECT_EQ(Chips("betchipnode"), Types{10});
}

TEST_F(CrbPiles, WinnersScrollByOneLineAfterTheOther) {
  auto tRoom = Table({9, 0, 0});
  tRoom->mutable_stcrbpoolinfo()->set_lpotante(5);
  Open(tRoom);
  // Pushes one message with the given winners, so its names belong on one line.
  const auto tWin = [&](std::vector<const char*> aiNames) {
    SCSystemCrbGameRoomMsg tPush;
    CrbGameRoomMsg& tMsg = *tPush.add_vmsgs();
    tMsg.set_egamemessagetype(Tavorin_pb::GAME_ROOM_MESSAGE_WIN_POT);
    *tMsg.mutable_stcrbgameroominfo() = *tRoom;
    for (const char* tName : aiNames) {
      CrbPoolWinner& tWinner = *tMsg.add_vpoolwinners();
      tWinner.set_snickname(tName);
      tWinner.set_epokerpatterntype(10);
      tWinner.set_lwinnum(700);
    }
    Receive(TavorinCmd_pb::Cmd_SCSystemCrbGameRoomMsg, tPush);
  };
  // Remembered before the first line scrolls, to see later that the second starts from the same
  // place.
  const stage::Vec2 tStart = In("jackpotwinnertext").position();
  tWin({"安", "Bo"});
  tWin({"Cy"});
  // A message without winners must not add an empty line.
  tWin({});
  Frames();
  EXPECT_TRUE(In("jackpotwinnertext").shown());
  EXPECT_EQ(TextOf("jackpotwinnertext"),
            "恭喜 安 以皇家同花顺赢得奖池 700！恭喜 Bo 以皇家同花顺赢得奖池 700！");
  // The line has 20 characters for the first winner and 21 for the second, at 0.4 seconds each
  // 16.4 in total. Counted in bytes it would run far longer.
  Seconds(41 * 0.4f);  // its characters, not its bytes
  EXPECT_TRUE(In("topwinjackpotnode").visible());
  Seconds(0.2f);
  EXPECT_EQ(TextOf("jackpotwinnertext"), "恭喜 Cy 以皇家同花顺赢得奖池 700！");
  // The next line has just begun, so it is at most a little way from the start.
  EXPECT_NEAR(In("jackpotwinnertext").position().x, tStart.x, 20);
  // The line about Cy has 21 characters and takes 8.4 seconds. After 12 nothing is left to show,
  // which also proves that the empty message added no line.
  Seconds(12);
  EXPECT_FALSE(In("topwinjackpotnode").visible());
}

}  // namespace

}  // namespace tableclient
