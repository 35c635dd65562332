// A whole room leaves what the own player has arranged, as long as it shows the same turn.
#include "pofcpoker/board/boards.h"

namespace tableclient {

namespace {

constexpr int ONE = OFC_ROOM_GAME_STATE_ROUND_ONE, TWO = OFC_ROOM_GAME_STATE_ROUND_TWO,
              FOUR = OFC_ROOM_GAME_STATE_ROUND_FOUR, FIVE = OFC_ROOM_GAME_STATE_ROUND_FIVE,
              RESULT = OFC_ROOM_GAME_STATE_GAME_RESULT;
constexpr int PLACED = OFC_USER_GAME_STATE_PLACED;

struct News {
  const char* miName;
  int miDealType;
  bool miIsFantasy;
  int miRoomState;
  int miHand;
  int miOwnState;
  bool miKeeps;
  const char* miDealt = nullptr;  // other cards than before
};

class SeatRefresh : public Boards, public testing::WithParamInterface<News> {};

TEST_P(SeatRefresh, LeavesTheArrangementWhileTheTurnIsTheSame) {
  const News& tNews = GetParam();
  Base(miRoom).set_eofcdealcardstype(tNews.miDealType);
  tNews.miIsFantasy ? OpenFantasy() : OpenRoundOne();
  Drag("2c", "top");
  ASSERT_EQ(Self().GetCards("top"), Ids("2c"));
  miRoom.set_eofcroomgamestate(tNews.miRoomState);
  miRoom.set_lgamehandid(tNews.miHand);
  if (tNews.miDealt) Deal(Own(), tNews.miDealt);
  Own().set_eofcusergamestate(tNews.miOwnState);
  Other().set_lremainstacks(5);
  AskForRoom();
  Refresh(miRoom);
  Frames(2);
  EXPECT_EQ(Self().GetCards("top"), tNews.miKeeps ? Ids("2c") : Cards());
  EXPECT_EQ(Opponent().GetText("stacktext"), "5");
}

constexpr News Local_News[] = {
    // How it deals, in fantasy, the room's state, the hand, the own state, whether the rows stay; new cards.
    {"BeforeTheTurn", SYNC, false, ONE, 31, PRE, true},
    {"Placed", SYNC, false, ONE, 31, PLACED, false},
    {"NextRound", SYNC, false, TWO, 31, PLACING, false, "2c Ks 3d"},
    {"NextHand", SYNC, false, ONE, 32, PLACING, false, "7h As 7s 2c Ks"},
    {"ByTurn", TURN, false, ONE, 31, PLACING, true},
    {"ByTurnBeforeIt", TURN, false, ONE, 31, PRE, true},
    {"DealtInAnUnknownWay", 0, false, ONE, 31, PLACING, true},
    {"FantasyInTheOthersNextRound", SYNC, true, FIVE, 31, PLACING, true},
    {"FantasyAtTheResult", SYNC, true, RESULT, 31, PLACING, false},
    {"FantasyInTheNextHand", SYNC, true, FOUR, 32, PLACING, false, "2c Qs 9h Qd 4s Kc Kd Kh 7c 7d 3h 5h Jh"},
};

INSTANTIATE_TEST_SUITE_P(Rooms, SeatRefresh, testing::ValuesIn(Local_News),
                         [](const auto& aiInfo) { return std::string(aiInfo.param.miName); });

}  // namespace

}  // namespace tableclient
