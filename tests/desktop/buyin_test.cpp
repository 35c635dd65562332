// Buying in at the practice tables, by touches: what a dialog shows leaves the wallet and reaches the seat.
#include <gtest/gtest.h>

#include "desktop/club/cashier.h"
#include "desktop/club/petitions.h"
#include "desktop/cowboy/cowboydealer.h"
#include "desktop/dialogs.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "support/fingers.h"
#include "support/openscreen.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

// What the widgets are called that show what pays, the line with the fee, and the fee itself.
struct Figures {
  // An empty miFee means that the dialog shows no fee, and ShownFee then gives 0. miFeeLine is the
  // node below which the fee's widget is looked up.
  std::string miBalance, miFeeLine, miFee;
};
// The way to more league coins: from a button to a screen that shows an amount, and back to a refresh.
struct Application {
  // Filled in for the league rooms alone; elsewhere the names stay empty, so ApplyForLeagueCoins
  // must not be called there.
  std::string miOpener, miPag, miAmount, miRefresh;
};
struct Room {
  std::string miGame;
  RoomKind miKind;
  // Put behind the kind of dialog: "sitdownbuy" and "unionpag" make "sitdownbuyunionpag".
  std::string miEnding;  // of its dialogs' names
  // In hundredths, as all amounts here: a chip, the least buy-in, and its fee.
  std::int64_t miChip, miAmount, miFee;
  // miChip turns the dealer's chips into hundredths: at 100 a stack of 1000 chips is 100,000, at 1
  // the two counts are the same.
  Figures miFigures;
  Application miApplication = {};
};
// Googletest names the tests by this text, as in "studpag" or "cowboyunionpag". It has to be
// unique within a list and made of letters, digits and underscores only.
void PrintTo(const Room& aiRoom, std::ostream* aiOut) { *aiOut << aiRoom.miGame << aiRoom.miEnding; }

// The names have to be defined above the rooms that use them, because the rooms copy them while
// the globals of this file are initialized from top to bottom.
const Figures Local_Coins{"allcurrencytext", "Node_1_0", "servicecurrencytext"};
const Figures Local_LeagueCoins{"leaguecointext", "Node_1_2", "leaguecoinservicetext"};
const Application Local_Union{"btnaddclubcoin", "buyunioncoinpag", "buynumtext", "btnrefreshleaguecoin"};
// The fees follow from the least buy-in: 5000 of 100,000 is 5% in the plain rooms, 2500 of 100,000
// is 2.5% in the league rooms, and the pineapple rows keep the same shares.
const Room Local_Seated[] = {
    {"stud", RoomKind::Plain, "pag", 100, 100'000, 5000, Local_Coins},
    {"stud", RoomKind::League, "unionpag", 1, 100'000, 2500, Local_LeagueCoins, Local_Union},
    {"pineapple", RoomKind::Plain, "pag", 100, 500'000, 25'000, Local_Coins},
    {"pineapple", RoomKind::League, "unionpag", 1, 500'000, 12'500, Local_LeagueCoins, Local_Union}};

const Figures Local_CowboyCoins{"leaguecointext"};
// Balance and fee have the same widget name here, so the fee can be told apart only by searching
// below "recordnode".
const Figures Local_CowboyLeagueCoins{"leaguecointext", "recordnode", "leaguecointext"};
const Figures Local_LuckyCoins{"coinstext", "recordnode", "recordtext"};
const Application Local_CowboyUnion{"applaybutton", "applyleaguecoinpag", "coinnumtext", "refreshbutton"};
const Room Local_Cowboy[] = {
    {"cowboy", RoomKind::Plain, "pag", 1, 1'000'000, 0, Local_CowboyCoins},
    {"cowboy", RoomKind::League, "unionpag", 1, 1'000'000, 25'000, Local_CowboyLeagueCoins,
     Local_CowboyUnion},
    {"cowboy", RoomKind::Platform, "platformpag", 1, 1'000'000, 25'000, Local_LuckyCoins}};
// The club whose purse GetPurse asks for. It has to be the one that Choose picks in the list, or
// the balances compared would belong to different wallets.
constexpr std::int64_t Local_SecondClub = Club::CLUB_ID + 1;

class PracticeBuys : public testing::TestWithParam<Room> {
 protected:
  // With wallets for so many buy-ins and a half.
  void Enter(int aiBuyIns, std::optional<Role> aiRole = {}) {
    // Without past hands and without a stake for the user, the test starts with the user standing,
    // which the assertion at the end confirms. That assertion leaves only Enter, not the test that
    // called it.
    TableOptions tOptions{.miGame = GetParam().miGame, .miPastHands = 0, .miStakesUser = false};
    tOptions.miRoom = GetParam().miKind;
    tOptions.miBuyIns = aiBuyIns;
    tOptions.miRole = aiRole;
    // The table is built here and not in a constructor, since its options depend on what each test
    // passes. The other helpers use miTable and so need Enter first.
    miTable.emplace(stage::Size{1080, 1920}, tOptions);
    Wait(500);
    ASSERT_FALSE(IsSeated());
  }
  void Wait(int aiMilliseconds = 200) { miTable->Wait(aiMilliseconds); }
  void WaitUntil(const std::function<bool()>& aiHolds, int aiSeconds = 30) {
    // Throwing ends the test at once, where a failed EXPECT would let it go on with a state that
    // was never reached.
    if (!miTable->Within(aiSeconds * 1000, aiHolds)) throw std::runtime_error("waited in vain");
  }

  Club& GetClub() { return miTable->miHost.GetClub(); }
  bool IsCowboy() const { return GetParam().miGame == "cowboy"; }
  bool IsLeague() const { return GetParam().miKind == RoomKind::League; }
  bool IsSeated() { return GetClub().IsPlaying(GetClub().GetUuid()); }
  // The cashier decides by the room which wallet pays, so this can be the coins themselves;
  // BuyWhatIsShown has to allow for that.
  Wallets::Purse GetPurse() { return GetClub().GetService<Cashier>().GetPurse(Local_SecondClub); }
  std::int64_t GetBalance() { return GetClub().GetWallets().Get(GetPurse()); }
  std::int64_t GetStack() { return GetClub().GetDealer().GetStacks(GetClub().GetUuid()) * GetParam().miChip; }
  std::int64_t GetChips() {  // with those that come with the next hand
    return GetStack() + GetClub().GetDealer().GetOpenStake(GetClub().GetUuid()) * GetParam().miChip;
  }
  void WaitForHand() {
    WaitUntil([this] { return GetClub().GetDealer().IsInHand(GetClub().GetUuid()); }, 60);
  }

  OpenScreen Dialog(const std::string& aiKind) const { return GetScreen(aiKind + GetParam().miEnding); }
  static std::int64_t ShownBalance(const OpenScreen& aiDialog) {
    return Figure(aiDialog.Text(GetParam().miFigures.miBalance));
  }
  static std::int64_t ShownFee(const OpenScreen& aiDialog) {
    const Figures& tNames = GetParam().miFigures;
    if (tNames.miFee.empty()) return 0;
    return Figure(aiDialog.Get(tNames.miFeeLine).find<stage::Text>(tNames.miFee)->text());
  }
  // "1.50K" as hundredths.
  static std::int64_t Figure(const std::string& aiText) {
    // stod stops at the K, so "1.50K" gives 1.5 * 100,000 = 150,000. Rounding is needed because
    // products such as 0.29 * 100 come out slightly below the whole number and would lose a
    // hundredth if cut off.
    return std::llround(std::stod(aiText) * (aiText.ends_with('K') ? 100'000 : 100));
  }
  void Tap(const OpenScreen& aiScreen, std::string_view aiWidget) {
    aiScreen.Tap(aiWidget);
    Wait();
  }
  void TapOnTable(std::string_view aiWidget) {
    // The tap itself is the condition: it is repeated until a widget takes it, for up to three
    // seconds, so a button that is still hidden or moving does not fail the test.
    WaitUntil([&] { return miTable->miStage.tap(aiWidget); }, 3);
    Wait(400);
  }
  // The dialogs that follow have the second club chosen.
  OpenScreen Choose(const OpenScreen& aiDialog) {
    // Item 1 is the second entry, since the list counts from 0. Only league rooms have a club to
    // choose.
    if (IsLeague()) TapOn(*aiDialog.Get<stage::ListView>("listview").items().at(1));
    return aiDialog;
  }
  OpenScreen SitDown() {
    TapOnTable(IsCowboy() ? "btn_join" : "sitdownbutton");
    return Choose(Dialog("sitdownbuy"));
  }
  OpenScreen TopUp() {
    TapOnTable("operationbutton");
    // The row belongs to the menu that the first tap opens, hence the order.
    TapOnTable("supplementrow/blankbutton");
    return Choose(Dialog("buy"));
  }

  // Gives the amount, once it is paid.
  std::int64_t BuyWhatIsShown(const OpenScreen& aiDialog, std::string_view aiButton = "buybutton") {
    // All figures are read before the tap, because afterwards the dialog is closed and the wallets
    // have changed.
    const std::int64_t tAmount = Figure(aiDialog.Text("buyintext"));
    const std::int64_t tFee = ShownFee(aiDialog);
    const std::int64_t tBalance = GetBalance(), tChips = GetChips(), tCoins = GetCoins();
    EXPECT_EQ(ShownBalance(aiDialog), tBalance);
    Tap(aiDialog, aiButton);
    EXPECT_FALSE(aiDialog.IsOpen());
    // The payment may come later than the tap, as for a guest who needs approval. Four seconds are
    // enough for that, and the amounts can be compared only after it.
    WaitUntil([&] { return GetBalance() != tBalance; }, 4);

    EXPECT_EQ(GetChips(), tChips + tAmount);
    const bool tIsFeeInCoins = IsCowboy() && IsLeague();
    // At the plain stud table 100,000 and a fee of 5000 take 105,000 from one purse. In the cowboy
    // league room 1,000,000 leaves the league coins and the fee of 25,000 leaves the coins.
    EXPECT_EQ(GetBalance(), tBalance - tAmount - (tIsFeeInCoins ? 0 : tFee));
    // Where coins are the purse they have just been checked, and the comparison below would
    // wrongly expect them unchanged.
    if (GetPurse() != Wallets::COINS) {
      EXPECT_EQ(GetCoins(), tCoins - (tIsFeeInCoins ? tFee : 0));
    }
    return tAmount;
  }
  std::int64_t GetCoins() { return GetClub().GetWallets().Get(Wallets::COINS); }
  // The default is evaluated at each call, so a search without a second argument starts at the
  // scene that is current then.
  bool IsShownAtASeat(std::int64_t aiStack, const stage::Node& aiBelow = *stage::Stage::current().scene()) {
    const auto* tText = dynamic_cast<const stage::Text*>(&aiBelow);
    // Figure needs a number at the front, since stod throws on other text. A stack text that is
    // hidden, empty or holds words is passed over.
    if (tText && tText->name() == "stacktext" && tText->shown() && std::isdigit(tText->text()[0])) {
      return Figure(tText->text()) == aiStack;
    }
    return std::ranges::any_of(aiBelow.children(),
                               [&](const auto& aiChild) { return IsShownAtASeat(aiStack, *aiChild); });
  }

  void GoToTheShop() {
    const std::int64_t tCoins = GetCoins();
    Tap(GetScreen("gotoshoppag"), "okbutton");
    // Only the increase is checked, not its size. The visit to the shop must not cost the seat
    // either.
    EXPECT_GT(GetCoins(), tCoins);
    EXPECT_TRUE(IsSeated());
  }
  // For two buy-ins, which are granted.
  void ApplyForLeagueCoins(const OpenScreen& aiDialog) {
    const Application& tNames = GetParam().miApplication;
    Tap(aiDialog, tNames.miOpener);
    const OpenScreen tApplication = Choose(GetScreen(tNames.miPag));
    SlideTo(tApplication.Get<stage::Slider>("buyslider"), 20);
    // Worked out before the request is sent, so that a grant that comes early is not counted
    // twice.
    const std::int64_t tGranted = GetBalance() + 2 * GetParam().miAmount;
    EXPECT_EQ(Figure(tApplication.Text(tNames.miAmount)), 2 * GetParam().miAmount);
    Tap(tApplication, "buybutton");
    EXPECT_FALSE(tApplication.IsOpen());
    EXPECT_TRUE(GetScreen("controlbuyinmsgpag").Get("creditapplymsgbutton").shown());
    // The grant takes time, and the dialog is then told to refresh before its balance is read.
    Wait(3000);
    Tap(aiDialog, tNames.miRefresh);
    EXPECT_EQ(ShownBalance(aiDialog), tGranted);
  }

  std::optional<PracticeTable> miTable;
};

TEST_P(PracticeBuys, SitsDownAndTopsUpForWhatIsShown) {
  Enter(5);
  EXPECT_EQ(BuyWhatIsShown(SitDown()), GetParam().miAmount);
  EXPECT_EQ(GetClub().GetWallets().GetFees(), GetParam().miFee);
  EXPECT_TRUE(IsShownAtASeat(GetParam().miAmount));

  // Closing this dialog leaves a seated player in place, unlike the first one, whose closing gives
  // the seat back.
  Tap(TopUp(), "closebutton");
  EXPECT_TRUE(IsSeated());
  EXPECT_EQ(BuyWhatIsShown(TopUp()), GetParam().miAmount);
}

TEST_P(PracticeBuys, ChipsBoughtInAHandComeWithTheNext) {
  Enter(5);
  BuyWhatIsShown(SitDown());
  WaitForHand();
  // Taken before the purchase, so the loop below can tell when the next hand has begun.
  const std::int64_t tHand = GetClub().GetDealer().GetProgress().miHandId;
  std::int64_t tStack = GetStack();
  const std::int64_t tBought = BuyWhatIsShown(TopUp());
  // The purchase counts as an open stake for now: BuyWhatIsShown has seen GetChips rise, while the
  // stack itself must not move during the hand.
  EXPECT_EQ(GetStack(), tStack);
  // The stack may still change through bets and winnings, so it is noted before each frame. When
  // the hand's number changes, tStack holds the last value of the old hand, to which the purchase
  // is added.
  for (; GetClub().GetDealer().GetProgress().miHandId == tHand; miTable->Frame()) tStack = GetStack();
  EXPECT_EQ(GetStack(), tStack + tBought);
  EXPECT_NO_THROW(GetClub().Audit());
}

TEST_P(PracticeBuys, ClosingTheDialogGivesTheSeatBack) {
  Enter(1);
  const std::int64_t tBalance = GetBalance();
  for (const bool tIsBeside : {false, true}) {
    const OpenScreen tDialog = SitDown();
    // The seat is taken as soon as the dialog opens, before anything is paid, and so has to be
    // given back.
    EXPECT_TRUE(IsSeated());
    // The second round taps beside the dialog instead of on its button; both ways must close it.
    tIsBeside ? TapAt({10, 900}) : tDialog.Tap("closebutton");
    Wait();
    EXPECT_FALSE(tDialog.IsOpen() || IsSeated());
  }
  EXPECT_EQ(GetBalance(), tBalance);
}

class PoorBuyer : public PracticeBuys {
 protected:
  // Each of these ends with a wallet that is full enough.
  void BuyCoins(const OpenScreen& aiDialog) {
    // With too few coins the button stays enabled and leads to the shop instead of a purchase.
    Tap(aiDialog, "buybutton");
    GoToTheShop();
  }
  void BuyLuckyCoins(const OpenScreen& aiDialog) {
    EXPECT_FALSE(aiDialog.IsEnabled("buybutton"));
    Tap(aiDialog, "applaybutton");
  }
  void ApplyAfterTheRefusal(const OpenScreen& aiDialog) {
    Tap(aiDialog, "buybutton");
    Tap({*GetPracticeDesk(), "errorpag"}, "cancelbutton");
    // The refusal costs the seat, so the application has to start from a new dialog.
    EXPECT_FALSE(IsSeated());
    ApplyForLeagueCoins(SitDown());
  }
  void ApplyAndBuyCoinsForTheFee(const OpenScreen& aiDialog) {
    EXPECT_FALSE(aiDialog.IsEnabled("buybutton"));
    // League coins pay the chips and coins pay the fee, so two wallets need filling. The buy
    // button is disabled until the league coins suffice; only then can it lead to the shop.
    ApplyForLeagueCoins(aiDialog);
    BuyCoins(aiDialog);
  }
};

TEST_P(PoorBuyer, GetsMoreAndBuys) {
  Enter(0);
  const OpenScreen tDialog = SitDown();
  switch (GetParam().miKind) {
    case RoomKind::Plain: BuyCoins(tDialog); break;
    case RoomKind::Platform: BuyLuckyCoins(tDialog); break;
    case RoomKind::League: IsCowboy() ? ApplyAndBuyCoinsForTheFee(tDialog) : ApplyAfterTheRefusal(tDialog);
  }
  // Filling the wallets must not sell chips on the way, or the purchase below would be a second
  // one.
  EXPECT_EQ(GetStack(), 0);
  // Back from the shop, a table with seats asks again by itself.
  EXPECT_EQ(BuyWhatIsShown(IsCowboy() ? TopUp() : tDialog), GetParam().miAmount);
}

TEST_P(PracticeBuys, ThePlayerByItselfGetsChipsWithEmptyWalletsAndAllAddsUp) {
  Enter(0);
  const auto tPlayer = miTable->miHost.MakePlayer();
  // The count goes up only after a frame that yields a report, so the loop ends after two finished
  // reports, however many frames they take.
  for (int tHands = 0; tHands < 2; tHands += !tPlayer->TakeReport().empty()) {
    miTable->Frame();
    tPlayer->Play();
  }
  const std::int64_t tUuid = GetClub().GetUuid();
  // The user began without enough for a buy-in, so something bought shows that the player got
  // through the dialogs alone.
  EXPECT_GT(GetClub().GetWallets().GetAccounts().at(tUuid).miBought, 0);
  EXPECT_NO_THROW(GetClub().Audit());
  // Putting the accounts wrong by a single chip shows that the audit above would have noticed an
  // error.
  GetClub().GetWallets().NoteTaken(tUuid, 1);  // a chip that is paid out and stays on the table
  EXPECT_THROW(GetClub().Audit(), std::logic_error);
}

// --- At the cowboy table

class CowboyBuys : public PracticeBuys {};

TEST_P(CowboyBuys, AsMuchAsTheSliderOffers) {
  Enter(50);
  BuyWhatIsShown(SitDown());
  const std::int64_t tBefore = GetChips();
  const OpenScreen tDialog = TopUp();
  SlideTo(tDialog.Get<stage::Slider>("buyslider"), 80);
  Tap(tDialog, "buybutton");
  // Chips bought during a hand wait as an open stake, so GetChips is watched and not the stack
  // alone.
  WaitUntil([&] { return GetChips() != tBefore; });
  const std::int64_t tBuyIns = (GetChips() - tBefore) / GetParam().miAmount;
  if (GetParam().miKind == RoomKind::Plain) {
    EXPECT_EQ(tBuyIns, 1);  // it sells nothing else
  } else {
    EXPECT_GT(tBuyIns, 30);
  }
}

// --- At the tables with seats

class SeatedBuys : public PracticeBuys {
 protected:
  void ChangeOwnSeat(const auto& aiWork) {
    // The two dealers keep seats of different types with the same fields, so aiWork has to be
    // generic, taking its seat as auto&.
    if (auto* tStud = dynamic_cast<StudDealer*>(&GetClub().GetDealer())) return aiWork(*tStud->GetOwnSeat());
    aiWork(*GetClub().GetDealer<PineappleDealer>().GetOwnSeat());
  }
  // Once the user has played, all but a chip is taken home.
  OpenScreen RunShort() {
    WaitForHand();
    // Each game has its own enumeration for the room's state. Both are made int to be compared
    // with the dealer's progress.
    const int tResult = GetParam().miGame == "stud" ? int{TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_RESULT}
                                                    : int{TavorinOFC_pb::OFC_ROOM_GAME_STATE_GAME_RESULT};
    WaitUntil([=, this] { return GetClub().GetDealer().GetProgress().miRoomState == tResult; }, 120);
    ChangeOwnSeat([this](auto& aiSeat) {
      // Noted before the stack is overwritten, since the amount is taken from it: of 1000 chips,
      // 999 go home and 1 stays. Without the note the chips would vanish from the accounts.
      GetClub().GetWallets().NoteTaken(GetClub().GetUuid(), aiSeat.lremainstacks() - 1);
      aiSeat.set_lremainstacks(1);
    });
    WaitUntil([this] { return Dialog("popbuy").IsOpen(); });
    return Dialog("popbuy");
  }
};

TEST_P(SeatedBuys, WhoDoesNotBuyAgainInTimeIsToldWhyTheSeatIsGone) {
  Enter(1);
  BuyWhatIsShown(SitDown());
  const OpenScreen tDialog = RunShort();
  // A time of 0 lies in the past, so the limit is over at once and the test need not wait for it.
  ChangeOwnSeat([](auto& aiSeat) { aiSeat.set_lforcedbuyinentertime(0); });
  Wait(1000);
  EXPECT_FALSE(tDialog.IsOpen() || IsSeated());
  const OpenScreen tTip(*GetPracticeDesk(), "commontippag");
  EXPECT_EQ(tTip.Text("tipstext"), "You were made to stand up.");
}

TEST_P(SeatedBuys, WhoRunsShortBuysAgainOrGivesUp) {
  Enter(2);
  BuyWhatIsShown(SitDown());
  // The button differs from that of the other dialogs, but the checks on balance, fee and chips
  // are the same.
  EXPECT_EQ(BuyWhatIsShown(RunShort(), "buydelaybutton"), GetParam().miAmount);
  Wait(3000);
  EXPECT_FALSE(Dialog("popbuy").IsOpen());

  Tap(RunShort(), "giveupbuybutton");
  EXPECT_FALSE(Dialog("popbuy").IsOpen() || IsSeated());
}

TEST_P(SeatedBuys, AGuestWaitsForApprovalAndPaysOnlyThen) {
  Enter(1, Role::Guest);
  const std::int64_t tBalance = GetBalance();
  Tap(SitDown(), "buybutton");
  // Together with the 200 ms in Tap this is 2.2 seconds, still before the approval; the wait of
  // 1.5 seconds below goes past it.
  Wait(2000);
  EXPECT_TRUE(GetScreen("waitpag").IsOpen());
  EXPECT_EQ(GetBalance(), tBalance);
  Wait(1500);
  EXPECT_EQ(GetBalance(), tBalance - GetParam().miAmount - GetParam().miFee);
  EXPECT_TRUE(IsShownAtASeat(GetParam().miAmount));
  Wait(4500);  // for the start of the game
  EXPECT_FALSE(GetScreen("waitpag").IsOpen());
}

TEST_P(SeatedBuys, WhoWaitsForApprovalHasBoughtInTime) {
  Enter(2, Role::Guest);
  BuyWhatIsShown(SitDown());
  Tap(RunShort(), "buydelaybutton");
  // The time runs out only after the request has been sent, which is the case under test.
  ChangeOwnSeat([](auto& aiSeat) { aiSeat.set_lforcedbuyinentertime(0); });
  const std::int64_t tChips = GetChips();
  // Stops at either outcome, the lost seat or the new chips; the comparison after it tells which
  // one it was.
  WaitUntil([&] { return !IsSeated() || GetChips() > tChips; }, 5);
  EXPECT_EQ(GetChips(), tChips + GetParam().miAmount);
}

TEST_P(SeatedBuys, WhoAskedForChipsAndLeftIsNoLongerCounted) {
  Enter(1, Role::Creator);
  Dealer& tDealer = GetClub().GetDealer();
  const auto& tPetitions = GetClub().GetService<Petitions>();
  GetClub().GetService<Petitions>().LetAskForBuyIn();
  EXPECT_EQ(tPetitions.CountBuyIns(), 1);
  const auto tStacks = [&](std::int64_t aiUuid) { return tDealer.GetStacks(aiUuid); };
  // The player with the fewest chips stands up. The count falls to 0 only if that is the one who
  // asked.
  tDealer.StandUp(std::ranges::min(tDealer.GetPlayers(), {}, tStacks));
  EXPECT_EQ(tPetitions.CountBuyIns(), 0);
}

TEST_P(SeatedBuys, TheCreatorSeesTheChipsOfWhoWasApproved) {
  Enter(1, Role::Creator);
  const auto tCountShown = [this] {
    std::int64_t tChips = 0;
    // The sum is taken from what the client's game room shows, not from the dealer, so it checks
    // that the approval has reached the screen's side.
    for (const std::int64_t tUuid : GetClub().GetDealer().GetPlayers())
      tChips += GetPracticeDesk()->GetGameRoom()->GetRemainStackByUuid(tUuid);
    return tChips;
  };
  const std::int64_t tBefore = tCountShown();
  GetClub().GetService<Petitions>().LetAskForBuyIn();
  GetClub().GetService<Petitions>().ApproveBuyIns();
  // Gives the client a frame to take in the approval before the second count.
  miTable->Frame();
  EXPECT_EQ(tCountShown() - tBefore, GetClub().GetDealer().GetBuyInLimits().miLeast);
}

INSTANTIATE_TEST_SUITE_P(Seated, PracticeBuys, testing::ValuesIn(Local_Seated),
                         testing::PrintToStringParamName());
// The same tests run for both lists; the prefix keeps the two sets of names apart.
INSTANTIATE_TEST_SUITE_P(Crowded, PracticeBuys, testing::ValuesIn(Local_Cowboy),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Seated, PoorBuyer, testing::ValuesIn(Local_Seated),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Crowded, PoorBuyer, testing::ValuesIn(Local_Cowboy),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Crowded, CowboyBuys, testing::ValuesIn(Local_Cowboy),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Seated, SeatedBuys, testing::ValuesIn(Local_Seated),
                         testing::PrintToStringParamName());

// --- The cashier, asked without a dialog

TEST(PracticeCashier, SellsOnlyWhatIsInOrderAndOverTheRightChannel) {
  PracticeTable tTable({1080, 1920},
                       {.miGame = "cowboy", .miPastHands = 0, .miRoom = RoomKind::League, .miBuyIns = 3});
  Club& tClub = tTable.miHost.GetClub();
  // The order matters: the last case needs the purchase before it, which ties the user to a club.
  // The refused ones take no chips, so the wallet of three and a half buy-ins, 3,500,000, is still
  // whole when it is compared with 3,500,100.
  const struct {
    const char* miWhat;
    std::int64_t miChips, miClubId;
    bool miIsHttp, miIsSold;
  } tCases[] = {{"over the socket", 1'000'000, Local_SecondClub, false, false},
                {"below the least", 999'900, Local_SecondClub, true, false},
                {"above the wallet", 3'500'100, Local_SecondClub, true, false},
                {"no club", 1'000'000, -1, true, false},
                {"no permit", 1'000'000, Club::CLUB_ID + 2, true, false},
                {"in order", 1'000'000, Local_SecondClub, true, true},
                {"another club than before", 1'000'000, Club::CLUB_ID, true, false}};
  // This club gets enough for a buy-in, so that its case is refused for the missing permit and not
  // for an empty wallet. The coins below cover the fee.
  tClub.GetWallets().Add(Club::CLUB_ID + 2, 1'000'000);
  tClub.GetWallets().Add(Wallets::COINS, 100'000);
  for (const auto& tCase : tCases) {
    TavorinCowBoy_pb::CSBuyChipInCowBoyGameRoom tRequest;
    tRequest.set_uuid(tClub.GetUuid());
    tRequest.set_lchips(tCase.miChips);
    tRequest.set_lclubid(tCase.miClubId);
    const auto tChips = [&, tUuid = tClub.GetUuid()] {
      return tClub.GetDealer().GetStacks(tUuid) + tClub.GetDealer().GetOpenStake(tUuid);
    };
    const std::int64_t tBefore = tChips();
    // The same packet goes through either method, so the channel is all that differs between the
    // first case and the one in order.
    const auto tSend = tCase.miIsHttp ? &PracticeHost::SendHttpPacket : &PracticeHost::SendPacket;
    (tTable.miHost.*tSend)(TavorinCmd_pb::Cmd_CSBuyChipsInCowBoyGameRoom, tRequest.SerializeAsString());
    // The difference is compared, not the total, because chips sold in one case remain for the
    // next.
    EXPECT_EQ(tChips() - tBefore, tCase.miIsSold ? tCase.miChips : 0) << tCase.miWhat;
  }
}

TEST(PracticeCashier, TheBankOfTheUsersOwnCowboyTableOverdrawsNoWallet) {
  PracticeTable tTable({1080, 1920}, {.miGame = "cowboy", .miPastHands = 0, .miRole = Role::Creator});
  EXPECT_NO_THROW(tTable.miHost.GetClub().Audit());
}

}  // namespace

}  // namespace tableclient
