// What the own player has arranged belongs to the cards of one turn.
#include "boards.h"

namespace tableclient {

namespace {

struct News {
  int miDealType;
  bool miIsFantasy;
  const char* miChange;  // of the room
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
  AddText(miRoom, tNews.miChange);
  if (tNews.miDealt) Deal(Own(), tNews.miDealt);
  Own().set_eofcusergamestate(tNews.miOwnState);
  Other().set_lremainstacks(5);
  Desk().ResetGameRoomInfo();
  Refresh(miRoom);
  Frames(2);
  EXPECT_EQ(Self().GetCards("top"), tNews.miKeeps ? Ids("2c") : Cards());
  EXPECT_EQ(Opponent().GetText("stacktext"), "5");
}

constexpr int SYNC = TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_IN_SYNC,
              TURN = TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN;
constexpr int PLACING = OFC_USER_GAME_STATE_PLACING, PRE = OFC_USER_GAME_STATE_PRE_PLACING,
              PLACED = OFC_USER_GAME_STATE_PLACED;

INSTANTIATE_TEST_SUITE_P(
    Pofc, SeatRefresh,
    testing::Values(News{SYNC, false, "", PRE, true}, News{SYNC, false, "", PLACED, false},
                    News{SYNC, false, "eOfcRoomGameState: 4", PLACING, false, "2c Ks 3d"},
                    News{SYNC, false, "lGameHandId: 32", PLACING, false, "7h As 7s 2c Ks"},
                    News{TURN, false, "", PLACING, true}, News{TURN, false, "", PRE, true},
                    News{0, false, "", PLACING, true},
                    News{SYNC, true, "eOfcRoomGameState: 7", PLACING, true},
                    News{SYNC, true, "eOfcRoomGameState: 8", PLACING, false},
                    News{SYNC, true, "lGameHandId: 32", PLACING, false,
                         "2c Qs 9h Qd 4s Kc Kd Kh 7c 7d 3h 5h Jh"}));

}  // namespace

}  // namespace tableclient
