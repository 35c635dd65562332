// Chips fly to their piles, lie there until the hand ends, and come back after a reconnect; the jackpot's
// winners scroll by.
#include "crbpoker/game/mainscene/chippiles.h"
#include "scene.h"

namespace tableclient {

namespace {

using namespace TavorinCRB_pb;
using crb::BetChip;
using crb::chippiles;

class CrbPiles : public CrbScene {
 protected:
  // The chips that are shown under a node, smallest first.
  std::vector<int> Chips(const char* aiPile) const { return ChipsOn(In(aiPile)); }
  static std::vector<int> ChipsOn(const stage::Node& aiNode) {
    std::vector<int> tChips;
    for (const auto& tChip : aiNode.children()) {
      const auto* tSprite = dynamic_cast<const stage::Sprite*>(tChip.get());
      for (const int tType : chippiles::Local_Chip_Type) {
        const auto tPicture = stage::loadFrame("crbpoker/common/chip/chip_" + std::to_string(tType) + ".png");
        if (tSprite && tSprite->frame().texture == tPicture.texture &&
            tSprite->frame().part == tPicture.part) {
          tChips.push_back(tType);
        }
      }
    }
    return tChips;
  }
  void Bet(std::int64_t aiUuid, std::int64_t aiAnte, std::int64_t aiJackpot = 0) {
    Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG,
         BetChip{CRB_ROOM_GAME_STATE_GAME_BET, aiUuid, aiAnte, aiJackpot, 0});
  }
  void Raise(std::int64_t aiUuid, std::int64_t aiAnte, std::int64_t aiRaise) {
    Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG,
         BetChip{CRB_ROOM_GAME_STATE_GAME_CHECK, aiUuid, aiAnte, 0, aiRaise});
  }
  using Types = std::vector<int>;
};

TEST_F(CrbPiles, GrowWithEveryBetAndAreSweptTogether) {
  Open(Table({9, 21, 22, 0, 0, 0}));
  Bet(21, 40, 5);
  EXPECT_EQ(Chips("betchipnode"), Types{});
  EXPECT_TRUE(In("jackpotchipeffectnode").visible());
  Seconds(0.4f);
  EXPECT_EQ(Chips("betchipnode"), (Types{5, 10, 25}));
  EXPECT_EQ(Chips("jackpotchipnode"), Types{5});
  Raise(21, 40, 80);
  Seconds(0.4f);
  EXPECT_EQ(Chips("rebetchipnode"), (Types{5, 25, 50}));
  EXPECT_EQ(Chips("betchipnode").size(), 3u);
  Seconds(5);
  EXPECT_FALSE(In("jackpotchipeffectnode").visible());

  Bet(22, 10);
  Frames(5);
  Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, crb::GameOver{CRB_ROOM_GAME_STATE_GAME_RESULT});
  EXPECT_EQ(Chips("betchipnode").size(), 3u);
  Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, crb::GameOver{CRB_ROOM_GAME_STATE_GAME_OVER});
  Seconds(1);  // what was on its way does not land any more
  for (const char* tPile : {"betchipnode", "rebetchipnode", "jackpotchipnode"})
    EXPECT_EQ(Chips(tPile), Types{});
}

TEST_F(CrbPiles, AHandThatEndsEarlyLeavesNone) {
  auto tRoom = Table({9, 21, 0});
  Open(tRoom);
  Bet(21, 40, 5);
  Seconds(0.4f);
  tRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_BET);
  Send(GAME_MSG_ENTER_GAME_ROOM_MSG);
  EXPECT_EQ(Chips("betchipnode").size(), 3u);
  tRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
  Send(GAME_MSG_ENTER_GAME_ROOM_MSG);
  EXPECT_EQ(Chips("betchipnode"), Types{});
  EXPECT_EQ(Chips("jackpotchipnode"), Types{});
}

// Two antes in one snapshot must neither share their chips nor move the place at which later ones land.
TEST_F(CrbPiles, EveryFlightGoesFromItsSeatToThePile) {
  Open(Table({9, 21, 22, 0, 0, 0}));
  stage::Node& tPile = In("betactnode");
  const stage::Vec2 tPlace = tPile.position();
  Bet(21, 1);
  Bet(22, 2);
  ASSERT_EQ(tPile.children().size(), 2u);
  const stage::Node& tFirst = *tPile.children()[0];
  const stage::Node& tSecond = *tPile.children()[1];
  EXPECT_EQ(ChipsOn(tFirst), Types{1});
  EXPECT_EQ(ChipsOn(tSecond), Types{2});
  EXPECT_LT(tFirst.toScreen({}).y, In("betbgimg").toScreen({}).y);   // from the bottom
  EXPECT_LT(tSecond.toScreen({}).x, In("betbgimg").toScreen({}).x);  // from the left
  Frames(17);
  EXPECT_NEAR(tFirst.position().x, 0, 80);
  EXPECT_NEAR(tSecond.position().y, 0, 80);
  Seconds(0.4f);
  EXPECT_EQ(tPile.position(), tPlace);
  EXPECT_EQ(In("betchipnode").position(), tPlace);
  EXPECT_EQ(Chips("betchipnode"), (Types{1, 2}));
}

TEST_F(CrbPiles, TakeOnlyBetsOfPlayers) {
  Open(Table({9, 21, 0}));
  Bet(9, 10);  // the dealer
  Bet(5, 10);
  Bet(0, 10);
  Bet(21, 0, 5);
  Raise(21, 0, 0);
  Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG, BetChip{CRB_ROOM_GAME_STATE_GAME_OVER, 21, 10, 0, 0});
  Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG);
  for (const char* tPile : {"betactnode", "rebetactnode", "jackpotactnode"}) {
    EXPECT_TRUE(In(tPile).children().empty());
  }
}

TEST_F(CrbPiles, ShowWholeChipsInCreditRooms) {
  auto tRoom = Table({9, 21, 0});
  tRoom->mutable_stcrbgameroombaseinfo()->set_bcredit(1);
  Open(tRoom);
  Bet(21, 250);
  Bet(21, 50);
  Seconds(0.4f);
  EXPECT_EQ(Chips("betchipnode"), Types{2});
}

TEST_F(CrbPiles, StayOnTheirPrintsHoweverMuchIsBet) {
  Open(Table({9, 21, 22, 0, 0, 0}));
  for (const std::int64_t tAmount : {std::int64_t{18888}, std::int64_t{18888}, std::int64_t{18888},
                                     std::numeric_limits<std::int64_t>::max()}) {
    Bet(21, tAmount);
  }
  Seconds(0.4f);
  const stage::Rect tPrint = In("betbgimg").screenBounds();
  const auto& tChips = In("betchipnode").children();
  EXPECT_GT(tChips.size(), 30u);
  EXPECT_LT(tChips.size(), 80u);
  for (const auto& tChip : tChips) {
    EXPECT_TRUE(tPrint.contains(tChip->toScreen({tChip->size().width / 2, tChip->size().height / 2})));
  }
}

TEST_F(CrbPiles, ComeBackAfterAReconnect) {
  auto tRoom = Table({9, 21, 22, 0, 0, 0});
  for (const int tPos : {1, 2}) {
    auto& tSeat = *tRoom->mutable_vcrbusergameinfonet(tPos);
    tSeat.set_lbetstacks(10);
    tSeat.set_lraisestacks(20 * tPos);
    tSeat.set_lpotantenum(tPos == 1 ? 5 : 0);
  }
  Open(tRoom);
  const auto tChips = [&](int aiState) {
    tRoom->set_ecrbroomgamestate(aiState);
    Send(GAME_MSG_RECONNECT_UPDATE_MSG);
    return std::vector{Chips("betchipnode"), Chips("rebetchipnode"), Chips("jackpotchipnode")};
  };
  const std::vector<Types> tAll = {{10, 10}, {20, 5, 10, 25}, {5}};
  const std::vector<Types> tNone(3);
  EXPECT_EQ(tChips(CRB_ROOM_GAME_STATE_GAME_RESULT), tAll);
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
  tOwn.set_lremainstacks(100'000);
  SCGetCrbGameRoomInfoByRoomIdRsp tWhole;
  tWhole.set_lgameroomid(Local_RoomId);
  *tWhole.mutable_stcrbgameroominfo() = *tRoom;
  Open(tRoom);

  SCCrbGameActionRsp tAnswer;
  tAnswer.set_lroomid(Local_RoomId);
  tAnswer.set_egameacttype(CRB_GAME_ACT_TYPE_BET);
  tAnswer.set_lstacks(10);
  Receive(TavorinCmd_pb::Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, tWhole);
  Receive(TavorinCmd_pb::Cmd_SCCrbGameActionRsp, tAnswer);
  Frames(2);

  SCCrbGameRoomStateChange tPush;
  *tPush.mutable_stcrbgameroominfo() = tWhole.stcrbgameroominfo();
  CrbUserGameInfoNet& tBeted = *tPush.mutable_stcrbgameroominfo()->mutable_vcrbusergameinfonet(1);
  tBeted.set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
  tBeted.set_lbetstacks(10);
  tPush.add_vuuid(Local_Self);
  Receive(TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange, tPush);
  Seconds(1);
  EXPECT_EQ(Chips("betchipnode"), Types{10});
}

TEST_F(CrbPiles, WinnersScrollByOneLineAfterTheOther) {
  auto tRoom = Table({9, 0, 0});
  tRoom->mutable_stcrbpoolinfo()->set_lpotante(5);
  Open(tRoom);
  const auto tWin = [&](std::vector<const char*> aiNames) {
    crb::WinJackpot tWinners;
    for (const char* tName : aiNames) {
      auto& tWinner = tWinners.miWinnerList.emplace_back();
      tWinner.set_snickname(tName);
      tWinner.set_epokerpatterntype(10);
      tWinner.set_lwinnum(700);
    }
    Send(MSG_TYPE_ENUM_CRB_ACTION_GAME_WIN_JACKPOT_MSG, tWinners);
  };
  const stage::Vec2 tStart = In("jackpotwinnertext").position();
  tWin({"安", "Bo"});
  tWin({"Cy"});
  tWin({});
  Frames();
  EXPECT_TRUE(In("jackpotwinnertext").shown());
  EXPECT_EQ(TextOf("jackpotwinnertext"),
            "恭喜 安 以皇家同花顺赢得奖池 700！恭喜 Bo 以皇家同花顺赢得奖池 700！");
  Seconds(41 * 0.4f);  // its characters, not its bytes
  EXPECT_TRUE(In("topwinjackpotnode").visible());
  Seconds(0.2f);
  EXPECT_EQ(TextOf("jackpotwinnertext"), "恭喜 Cy 以皇家同花顺赢得奖池 700！");
  EXPECT_NEAR(In("jackpotwinnertext").position().x, tStart.x, 20);
  Seconds(12);
  EXPECT_FALSE(In("topwinjackpotnode").visible());
}

}  // namespace

}  // namespace tableclient
