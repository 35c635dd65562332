// The hand review at the practice tables: what it shows is what was played.
#include <gtest/gtest.h>

#include "comm/desk/tabledesk.h"
#include "desktop/club/favorites.h"
#include "desktop/cowboy/cowboydealer.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "hub.h"
#include "support/notation.h"
#include "support/openscreen.h"
#include "support/practicetable.h"
#include "support/shownhand.h"

namespace tableclient {

namespace {

// Plays hands at a practice table with an automatic player and checks the review pages against two
// sources: the dealer's record for the cards, the players' stacks for the winnings. Play has to
// come first, since it makes the table, notes the winnings at each hand's start and opens the
// review at the last finished hand. ForEachHand then pages backwards from there and lets the test
// compare each page.
constexpr int HANDS = 30;

class PracticeReview : public testing::Test {
 protected:
  Club& GetClub() { return miTable->miHost.GetClub(); }
  std::int64_t Hand() { return GetClub().GetDealer().GetProgress().miHandId; }
  void Tap(const char* aiWidget, int aiWait = 640) {
    ASSERT_TRUE(miTable->miStage.tap(aiWidget)) << aiWidget;
    miTable->Wait(aiWait);
  }
  const stage::Node& Page() { return *miTable->miStage.scene()->find("handidtext")->parent()->parent(); }

  // Plays, and notes at the beginning of each hand what everybody has won so far, by the stacks alone.
  void Play(TableOptions aiOptions, int aiHands) {
    miTable.emplace(stage::Size{1080, 1920}, std::move(aiOptions));
    const auto tPlayer = miTable->miHost.MakePlayer();
    // Thirty hands need 31 starts, and the loop waits for 32. If the first noted hand is 1, it
    // ends as hand 32 begins, miLast is 31 and hands 2 to 31 are reviewed.
    while (std::ssize(miWon) < aiHands + 2) {
      miTable->Frame();
      tPlayer->Play();
      // Later frames of a hand must not overwrite its start, because stakes may have left the
      // stacks by then.
      if (miWon.contains(Hand())) continue;
      auto& tWon = miWon[Hand()];
      // Chips bought or taken away are no winnings: 1000 bought, 200 taken and 900 left make 900 +
      // 200 - 1000 = 100.
      for (const auto& [tUuid, tAccount] : GetClub().GetWallets().GetAccounts())
        tWon[tUuid] = GetClub().GetDealer().GetStacks(tUuid) + tAccount.miTaken - tAccount.miBought;
    }
    miLast = Hand() - 1;
    miTable->Wait(2000);
    Tap("reviewbutton");
  }
  // operator[] adds a missing hand or user as 0 instead of failing.
  std::int64_t WonIn(std::int64_t aiHand, std::int64_t aiUuid) {
    return miWon[aiHand + 1][aiUuid] - miWon[aiHand][aiUuid];
  }

  // Matches by the shown nickname, so two players of one name would get the same row.
  const stage::Node& RowOf(std::int64_t aiUuid) {
    for (const auto& tRow : Page().find<stage::ListView>("listview")->items()) {
      if (ShownTexts(*tRow, {"usernametext"}) == GetClub().GetUser(aiUuid)->strnick()) return *tRow;
    }
    throw std::runtime_error("a player has no row");
  }
  // A dash counts as 0, and stod stops at the K: "1.5K" gives 1.5 * 1000 = 1500.
  static double Number(const stage::Node& aiBelow, const char* aiName) {
    const std::string tText = ShownTexts(aiBelow, {aiName});
    return tText == "-" ? 0 : std::stod(tText) * (tText.ends_with('K') ? 1000 : 1);
  }
  static void ExpectCards(const stage::Node& aiBelow, const char* aiSlots,
                          const google::protobuf::RepeatedField<int>& aiCards) {
    EXPECT_EQ(Ids(ShownCards(aiBelow, aiSlots)), std::vector(aiCards.begin(), aiCards.end())) << aiSlots;
  }
  void ForEachHand(const char* aiBack, const std::function<void(std::int64_t aiHand)>& aiCheck) {
    for (std::int64_t tHand = miLast; tHand > miLast - HANDS; --tHand) {
      SCOPED_TRACE(tHand);
      // The page already shows miLast, so the first round must not turn it.
      if (tHand != miLast) Tap(aiBack);
      ASSERT_EQ(ShownTexts(Page(), {"handidtext"}), fmt::format("#{}-{}", Club::ROOM_ID, tHand));
      aiCheck(tHand);
    }
  }

  // Empty until Play, so the helpers that use it can't be called earlier.
  std::optional<PracticeTable> miTable;
  std::map<std::int64_t, std::map<std::int64_t, std::int64_t>> miWon;  // by hand and user
  std::int64_t miLast = 0;
};

TEST_F(PracticeReview, ThirtyHandsOfStud) {
  Play({.miGame = "stud"}, HANDS);
  ForEachHand("previousbutton", [&](std::int64_t aiHand) {
    const auto& tPlayers = GetClub().GetDealer<StudDealer>().GetHand(aiHand)->vpokercrbresultuserinfo();
    EXPECT_GE(tPlayers.size(), 2);
    for (const auto& tPlayer : tPlayers) {
      const stage::Node& tRow = RowOf(tPlayer.uuid());
      ExpectCards(tRow, "im_handpoker", tPlayer.vcards());
      // The row splits the result in two; the stacks know the sum alone.
      EXPECT_EQ(Number(tRow, "wintext1") + Number(tRow, "wintext2"), WonIn(aiHand, tPlayer.uuid()));
    }
  });
}

TEST_F(PracticeReview, ThirtyHandsOfPineapple) {
  Play({.miGame = "pineapple", .miHasJokers = true}, HANDS);
  ForEachHand("previousbutton", [&](std::int64_t aiHand) {
    auto& tDealer = GetClub().GetDealer<PineappleDealer>();
    const auto& tPlayers = tDealer.GetHand(aiHand)->vpokerofcresultuserinfo();
    EXPECT_GE(tPlayers.size(), 2);
    for (const auto& tPlayer : tPlayers) {
      const stage::Node& tRow = RowOf(tPlayer.luuid());
      ExpectCards(tRow, "im_tophandpoker", tPlayer.vtopcards());
      ExpectCards(tRow, "im_midllehandpoker", tPlayer.vmiddlecards());
      ExpectCards(tRow, "im_bottomhandpoker", tPlayer.vbottomcards());
      EXPECT_EQ(Number(tRow, "wintext2"), WonIn(aiHand, tPlayer.luuid()));
      // The same result in points: with an lpoint of 5, 12 points must match 60 chips.
      EXPECT_EQ(Number(tRow, "wintext1") * tDealer.GetBase().lpoint(), WonIn(aiHand, tPlayer.luuid()));
    }
  });
}

TEST_F(PracticeReview, ThirtyHandsOfCowboy) {
  Play({.miGame = "cowboy"}, HANDS);
  double tStaked = 0;
  ForEachHand("btn_turnpage_prev", [&](std::int64_t aiHand) {
    // Hand ids count from 1 here, the kept hands from 0.
    const auto& tHand = GetClub().GetDealer<CowboyDealer>().GetPast().GetHands().at(aiHand - 1).miReview;
    ExpectCards(Page(), "boycard_", tHand.vcowboycards());
    ExpectCards(Page(), "publiccard_", tHand.vtablecards());
    ExpectCards(Page(), "girlcard_", tHand.vcowcards());
    // The page shows hundredths as decimals; rounding is needed since 1.15 * 100 is slightly below
    // 115 as a double.
    EXPECT_EQ(std::llround(Number(Page(), "totalwinstr") * 100), WonIn(aiHand, GetClub().GetUuid()));
    tStaked += Number(Page(), "totalbetstr");
  });
  // Without a single stake, thirty results of 0 would match too.
  EXPECT_GT(tStaked, 0);
}

TEST_F(PracticeReview, TheHostKeepsFavoritesAndAnUnknownHandIsAnError) {
  for (const char* tGame : {"stud", "pineapple"}) {
    // The three starts noted for the previous game would satisfy the loop in Play at once, before
    // anything is played.
    miWon.clear();
    Play({.miGame = tGame}, 1);
    Tap("collectcheckbox", 3000);
    EXPECT_EQ(GetClub().GetService<Favorites>().GetHands(), std::set{miLast});
    EXPECT_EQ(ShownTexts(Page(), {"collectionnumtext"}), "1/10");
    Tap("collectcheckbox", 3000);
    EXPECT_EQ(ShownTexts(Page(), {"collectionnumtext"}), "0/10");

    auto& tDesk = static_cast<tabledesk&>(*G_Hub->GetGameDesk(Club::ROOM_ID));
    tDesk.GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, tDesk.PagName("reviewmainpag"), ReviewedHand{500}});
    miTable->Wait(200);
    EXPECT_TRUE(OpenScreen(tDesk, "errorpag").IsOpen()) << tGame;
  }
}

}  // namespace

}  // namespace tableclient
