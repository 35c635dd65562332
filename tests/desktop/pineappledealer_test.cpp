// The pineapple dealer, as a client of a few lines hears it.
#include "desktop/pineapple/pineappledealer.h"

#include <gtest/gtest.h>

#include <set>

#include "desktop/club/cipher.h"
#include "desktop/club/readmessage.h"
#include "desktop/desktophost.h"
#include "desktop/pineapple/rules/placing.h"
#include "pofcpoker/pofcgameglobal.h"
#include "support/notation.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;
using namespace TavorinOFC_pb;

class Table {
 public:
  explicit Table(TableOptions aiOptions)
      : miClub(aiOptions, {"key", "other"}, GetPracticeGame("pineapple").miMakeDealer) {
    Send(Cmd_CSEnterOfcGameRoom, CSEnterOfcGameRoom());
    miRoom = miDealer.GetRoom();
  }

  template <class Message>
  void Send(int aiCommand, Message aiMessage) {
    aiMessage.set_uuid(miClub.GetUuid());
    miClub.Request(aiCommand, aiMessage.SerializeAsString());
  }
  template <class Rsp, class Message>
  Rsp Ask(int aiCommand, const Message& aiMessage) {
    Send(aiCommand, aiMessage);
    Frame();
    Rsp tRsp;
    EXPECT_TRUE(tRsp.ParseFromString(miBodies.at(aiCommand + 1)));
    return tRsp;
  }
  int Place(const pineapple::Board& aiRows) {
    CSPlaceCards tRequest;
    tRequest.set_lbettingid(Self().lbettingid());
    for (const auto& tCards : aiRows) {
      auto& tRow = *tRequest.add_vofcrowcardinfo();
      tRow.set_eofcrowtype(tRequest.vofcrowcardinfo_size());
      tRow.mutable_vrowcards()->Assign(tCards.begin(), tCards.end());
    }
    return Ask<SCPlaceCardsRsp>(Cmd_CSPlaceCards, tRequest).eerrcode();
  }
  const OfcUserGameInfoNet& Self() const { return miRoom.vofcusergameinfonet(0); }
  bool IsOwnTurn() const { return Self().eofcusergamestate() == OFC_USER_GAME_STATE_PLACING; }
  std::vector<int> GetDealt() const {
    const auto tNumbers = DecipherNumbers(Self().vcurrentplacingcardsbyte(0), "key");
    EXPECT_EQ(std::vector(tNumbers.end() - 3, tNumbers.end()),
              (std::vector{miClub.GetUuid(), Club::ROOM_ID, miRoom.lgamehandid()}));
    return {tNumbers.begin(), tNumbers.end() - 3};
  }

  void Until(const std::function<bool()>& aiHolds, bool aiPlays = false) {
    for (const std::int64_t tEnd = miClock + 3'600'000; !aiHolds(); Frame()) {
      ASSERT_LT(miClock, tEnd) << "the table stands still";
      if (!aiPlays || !IsOwnTurn()) continue;
      const std::vector<int> tDealt = GetDealt();
      ASSERT_EQ(Place(tDealt.size() > 5 ? pineapple::Arrange(tDealt)
                                        : pineapple::Place(miDealer.GetOwnHand().miBoard, tDealt)),
                0);
    }
  }
  void Frame() {
    for (const std::string& tBytes : miClub.Update(miClock += 250)) {
      const auto tPackage = ReadMessage<TavorinCommon_pb::Package>(tBytes);
      const std::string& tBody = miBodies[tPackage.ecmd()] = Cipher(tPackage.body(), "key");
      SCOfcGameRoomStateChange tPush;
      if (tPackage.ecmd() != Cmd_SCOfcGameRoomStateChange || !tPush.ParseFromString(tBody)) continue;
      Check(tPush);
      miRoom = tPush.stofcgameroominfo();
    }
  }

  Club miClub;
  PineappleDealer& miDealer = miClub.GetDealer<PineappleDealer>();
  std::int64_t miClock = 0;
  OfcGameRoomInfo miRoom;  // of the last push
  std::map<int, std::string> miBodies;

 private:
  // What the client relies on in every push.
  void Check(const SCOfcGameRoomStateChange& aiPush) const {
    const OfcGameRoomInfo& tRoom = aiPush.stofcgameroominfo();
    const int tState = tRoom.eofcroomgamestate();
    const bool tIsRound = tState >= OFC_ROOM_GAME_STATE_ROUND_ONE && tState <= OFC_ROOM_GAME_STATE_ROUND_FIVE;
    std::set<int> tCards;
    for (int tPos = 0; tPos < tRoom.vofcusergameinfonet_size(); ++tPos) {
      const auto &tSeat = tRoom.vofcusergameinfonet(tPos), &tOld = miRoom.vofcusergameinfonet(tPos);
      const std::int64_t tUuid = tSeat.stuserinfo().uuid();
      const bool tIsChanged =
          tSeat.eofcusergamestate() != tOld.eofcusergamestate() && tUuid == tOld.stuserinfo().uuid();
      EXPECT_EQ(std::ranges::count(aiPush.vuuid(), tUuid), tIsRound && tIsChanged)
          << aiPush.ShortDebugString();
      EXPECT_TRUE(tSeat.vinplacingcards().empty());
      EXPECT_TRUE(tUuid == miClub.GetUuid() || tSeat.vcurrentplacingcardsbyte().empty());
      for (const OfcRowCardInfo& tRow : tSeat.vofcrowcardinfo()) {
        EXPECT_TRUE(tUuid == miClub.GetUuid() || tRow.eofcrowtype() != OFC_ROW_TYPE_DISCARDED);
        for (const int tCard : tRow.vrowcards()) EXPECT_TRUE(tCard >= 0 && tCards.insert(tCard).second);
        if (tRow.eofcrowtype() == OFC_ROW_TYPE_DISCARDED) continue;
        // The result shows the server's order, and the rounds before it this one.
        const std::vector<int> tPlaced(tRow.vrowcards().begin(), tRow.vrowcards().end());
        EXPECT_EQ(tPlaced, pofc::GetSortedCardInPofc(tPlaced));
      }
    }
  }
};

TEST(PineappleDealer, PlaysHandsThatAddUpAndLeadTheUserIntoFantasy) {
  for (int tKind = 0; tKind < 4; ++tKind) {
    const TableOptions tOptions{.miSeed = 7u + tKind,
                                .miSeats = 2 + tKind % 2,
                                .miHasJokers = tKind >= 2,
                                .miDealsByTurn = tKind % 3 == 1};
    Table tTable(tOptions), tAgain(tOptions);
    for (Table* tEach : {&tTable, &tAgain})
      tEach->Until([&] { return tEach->miRoom.lgamehandid() > 8; }, true);
    std::int64_t tWon = 0;
    int tFantasies = 0;
    for (int tHand = 1; tHand <= 8; ++tHand) {
      EXPECT_EQ(tTable.miDealer.Describe(tHand), tAgain.miDealer.Describe(tHand));
      int tPoints = 0;
      for (const auto& tUser : tTable.miDealer.GetHand(tHand)->vpokerofcresultuserinfo()) {
        tPoints += tUser.iscore();
        if (tUser.luuid() != tOptions.miUuid) continue;
        tWon += tUser.iscore() * 10;
        tFantasies += tUser.ifantasy() > 0;
      }
      EXPECT_EQ(tPoints, 0);
    }
    EXPECT_GT(tFantasies, 0);
    EXPECT_EQ(tTable.Self().lremainstacks(),
              tTable.miClub.GetWallets().GetAccounts().at(tOptions.miUuid).miBought + tWon);
  }
}

TEST(PineappleDealer, RefusesAPlacementThatIsNotOfTheDealtCards) {
  Table tTable({});
  tTable.Until([&] { return tTable.IsOwnTurn(); });
  const std::vector<int> c = tTable.GetDealt();
  int tStranger = 0;
  while (std::ranges::count(c, tStranger)) ++tStranger;
  EXPECT_NE(tTable.Place({{{c[0]}, {c[1]}, {c[2], c[3]}}}), 0);
  EXPECT_NE(tTable.Place({{{c[0]}, {c[1]}, {c[2], c[3], c[3]}}}), 0);
  EXPECT_NE(tTable.Place({{{c[0]}, {c[1]}, {c[2], c[3], tStranger}}}), 0);
  EXPECT_NE(tTable.Place({{{c[0], c[1], c[2], c[3]}, {c[4]}, {}}}), 0);
  EXPECT_EQ(tTable.Place({{{c[0]}, {c[1]}, {c[2], c[3], c[4]}}}), 0);
  EXPECT_NE(tTable.Place({{{c[0]}, {c[1]}, {c[2], c[3], c[4]}}}), 0);
}

TEST(PineappleDealer, TakesAPlacementBeforeItsTurn) {
  Table tTable({.miDealsByTurn = true});
  tTable.Until([&] { return tTable.Self().eofcusergamestate() == OFC_USER_GAME_STATE_PRE_PLACING; }, true);
  EXPECT_EQ(tTable.Place(pineapple::Place(tTable.miDealer.GetOwnHand().miBoard, tTable.GetDealt())), 0);
  EXPECT_EQ(tTable.Self().eofcusergamestate(), OFC_USER_GAME_STATE_PLACED);
  const int tRound = tTable.miRoom.eofcroomgamestate();
  tTable.Until([&] { return tTable.miRoom.eofcroomgamestate() == tRound + 1; });
}

TEST(PineappleDealer, TakesOverTwoSecondsAfterTheTimeIsUpUntilTheUserIsBack) {
  Table tTable({});
  tTable.Until([&] { return tTable.IsOwnTurn(); });
  const std::int64_t tBegan = tTable.Self().lplacingentertime();
  CSOfcUseDelayItem tDelay;
  tDelay.set_lbettingid(tTable.Self().lbettingid());
  EXPECT_EQ(tTable.Ask<SCOfcUseDelayItemRsp>(Cmd_CSOfcUseDelayItem, tDelay).idelaylong(), 15);
  tTable.Until([&] { return !tTable.IsOwnTurn(); });
  EXPECT_EQ(tTable.miClock - tBegan, 47'000);  // thirty seconds, fifteen bought, and the two
  EXPECT_TRUE(tTable.Self().bindelegate());

  tTable.Ask<SCCancelDelegateOfcGameRoomRsp>(Cmd_CSCancelDelegateOfcGameRoom, CSCancelDelegateOfcGameRoom());
  const auto tPush = ReadMessage<SCSystemOfcGameRoomMsg>(tTable.miBodies.at(Cmd_SCSystemOfcGameRoomMsg));
  EXPECT_EQ(tPush.vmsgs(0).egamemessagetype(), Tavorin_pb::GAME_ROOM_MESSAGE_RETURNGAME);
  EXPECT_FALSE(tTable.miDealer.GetOwnSeat()->bindelegate());
}

TEST(PineappleDealer, DealsFantasyInRoundFourAndSellsAnArrangement) {
  Table tTable({.miFirstFantasy = 16});
  tTable.Until([&] { return tTable.IsOwnTurn(); });
  EXPECT_EQ(tTable.miRoom.eofcroomgamestate(), OFC_ROOM_GAME_STATE_ROUND_FOUR);
  EXPECT_EQ(tTable.GetDealt().size(), 16u);
  const std::int64_t tDiamonds = tTable.miClub.GetWallets().GetDiamonds();
  CSCheckClientAutoPlaceFee tRequest;
  tRequest.set_bautoplacefee(10);
  const auto tRsp = tTable.Ask<SCCheckClientAutoPlaceFeeRsp>(Cmd_CSCheckClientAutoPlaceFee, tRequest);
  EXPECT_EQ(tTable.miClub.GetWallets().GetDiamonds(), tDiamonds - 10);
  pineapple::Board tBoard;
  for (const auto& tRow : tRsp.vofcrowcardinfo())
    tBoard.at(tRow.eofcrowtype() - 1).assign(tRow.vrowcards().begin(), tRow.vrowcards().end());
  EXPECT_EQ(tTable.Place(tBoard), 0);
  tTable.Until([&] { return tTable.miRoom.eofcroomgamestate() == OFC_ROOM_GAME_STATE_GAME_OVER; });
  EXPECT_TRUE(tTable.Self().bcurrentinfantasy());
  EXPECT_FALSE(tTable.Self().bfoul());
}

TEST(PineappleDealer, GoesOnWhenAPlayerLeavesInMidHand) {
  for (const int tSeats : {2, 3}) {
    Table tTable({.miSeats = tSeats, .miDealsByTurn = true});
    tTable.Until([&] { return tTable.miRoom.eofcroomgamestate() == OFC_ROOM_GAME_STATE_ROUND_TWO; }, true);
    CSOfcForceStandup tRequest;
    tRequest.set_lforcestandupuuid(tTable.miDealer.GetPlayers().back());
    tTable.Send(Cmd_CSOfcForceStandup, tRequest);
    tTable.Until([&] { return tTable.miDealer.GetHand(2) != nullptr; }, true);
    EXPECT_EQ(tTable.miDealer.GetHand(1) != nullptr, tSeats == 3);
    // A player of the club has taken the seat, but not the house, which doesn't play this game.
    EXPECT_EQ(std::ssize(tTable.miDealer.GetPlayers()), tSeats);
    EXPECT_FALSE(tTable.miClub.IsPlaying(tTable.miClub.GetMembers().front().uuid()));
  }
}

TEST(PineappleDealer, LendsItsSolverToTheHost) {
  const DesktopHost tHost({.miTable = {.miGame = "pineapple"}});
  const auto tRows = pofc::OFC_fantasy(Ids("2s 2h 2d 4c 5c 7c 9c Jc As Ks Qs x X 8d"));
  EXPECT_EQ(tRows[0], Ids("2s 2h 2d"));
  EXPECT_EQ(tRows[2], Ids("As Qs Ks x X"));
}

}  // namespace

}  // namespace tableclient
