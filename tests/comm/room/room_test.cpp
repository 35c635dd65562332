// What the rooms of all games answer alike.
#include "cowboypoker/game/gameroomcowboy.h"
#include "crbpoker/game/gameroomcrb.h"
#include "pofcpoker/game/gameroompofc.h"
#include "support/testclient.h"
#include "texaspoker/gameroom.h"

namespace tableclient {

namespace {

// Runs the same checks on the room class of each game, so that the rooms answer alike although
// their messages differ. The host supplies the own user, club and purse, while the seats come from
// a room info that a test builds and hands over. Each room's Records type hides how its messages
// name the seats and the user in them.
template <class Room>
class EveryRoom : public TestClient {
 protected:
  void SetUp() override { Start(); }
  Room miRoom;
};
using Rooms = testing::Types<gameroomcrb, gameroompofc, gameroomcowboy, gameroom>;
TYPED_TEST_SUITE(EveryRoom, Rooms);

TYPED_TEST(EveryRoom, TellsTheOwnClubAndPurse) {
  this->miHost.miChatData = {{"clubId", "8"}, {"lCoin", "120"}};
  this->miHost.miLeagueCoins[8] = 55;
  EXPECT_EQ(this->miRoom.GetClubId(), "8");
  EXPECT_EQ(this->miRoom.GetDiamond(), "120");
  EXPECT_EQ(this->miRoom.GetLeagueCoin(8), 55);
  // With an empty record the club is absent, not an empty text or zero.
  this->miHost.miChatData = HostRecord::object();
  EXPECT_EQ(this->miRoom.GetClubId(), std::nullopt);
}

TYPED_TEST(EveryRoom, KeepsToTheHostsUser) {
  // The id set here has no effect: the host's user stays the own one.
  this->miRoom.SetUuid(7);
  EXPECT_EQ(this->miRoom.GetUuid(), this->miHost.miUuid);
}

TYPED_TEST(EveryRoom, FindsAUsersRecord) {
  using Records = typename TypeParam::Records;
  EXPECT_TRUE(this->miRoom.GetUserGameInfoList().empty());
  auto tRoomInfo = std::make_shared<typename Records::RoomInfo>();
  for (const std::int64_t tUuid : {std::int64_t{7}, this->miHost.miUuid})
    Records::User(*Records::Seats(*tRoomInfo).Add()).set_uuid(tUuid);
  this->miRoom.SetGameRoomInfo(tRoomInfo);
  // The lookups have to point into this very list, not to copies. Without an argument the own user
  // is meant, and an id without a seat gives null.
  const auto& tSeats = this->miRoom.GetUserGameInfoList();
  ASSERT_EQ(tSeats.size(), 2);
  EXPECT_EQ(this->miRoom.GetUserGameInfoNetFromUuid(7), &tSeats[0]);
  EXPECT_EQ(this->miRoom.GetUserGameInfoNetFromUuid(), &tSeats[1]);
  EXPECT_EQ(this->miRoom.GetUserGameInfoNetFromUuid(8), nullptr);
}

TYPED_TEST(EveryRoom, GivesTheSmallHeadOfWhoHasNoOther) {
  using Records = typename TypeParam::Records;
  auto tRoomInfo = std::make_shared<typename Records::RoomInfo>();
  auto& tUser = Records::User(*Records::Seats(*tRoomInfo).Add());
  tUser.set_uuid(7);
  // The small picture is used only while there is no large one; as soon as strcover is set, that
  // one is given.
  tUser.set_strsmallcover("small");
  this->miRoom.SetGameRoomInfo(tRoomInfo);
  EXPECT_EQ(this->miRoom.GetUserHeadUrlByUuid(7), "small");
  tUser.set_strcover("large");
  EXPECT_EQ(this->miRoom.GetUserHeadUrlByUuid(7), "large");
}

}  // namespace

}  // namespace tableclient
