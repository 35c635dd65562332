// The global state on a host that answers well, badly or not at all.
#include "gameglobal.h"

#include "desktop/checkout.h"
#include "log.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/audio.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "support/folder.h"
#include "support/recordinghost.h"

namespace tableclient {

namespace {

// Runs the global state against a recording host whose answers each test sets before it calls the
// getters. The tests pin which answers are kept, what makes the state ask again, and which
// defaults stand in for missing or damaged records. Later tests take the texts from the checkout's
// files and fit the design on a real stage, and the plain tests at the end cover the card and list
// helpers. Search paths and theme tables outlive a fixture, so the test that changes them also
// resets them.
class Globals : public testing::Test {
 protected:
  static void SetUpTestSuite() { logging::SetSink(nullptr); }

  // Declared before miGlobal, so it is constructed first and destroyed last, and the state has a
  // host for its whole life.
  RecordingHost miHost;
  gameglobal miGlobal;
};

TEST_F(Globals, BeginWithoutATable) {
  EXPECT_EQ(miGlobal.GetGameType(), GAME_TYPE_TEXAS);
  EXPECT_EQ(miGlobal.GetCurrentLanguage(), G_LANGUAGE_CHINESE_CN);
  EXPECT_EQ(miGlobal.GetViewRotate(), VIEW_ROTATE_PORTRAIT);
  EXPECT_FALSE(miGlobal.GetIsOpenGmaeState() || miGlobal.GetIsOverGmaeState() ||
               miGlobal.GetIsEnterBackground() || miGlobal.GetIsStopSendPake());
}

TEST_F(Globals, TakeTheClubOfARoomFromTheHost) {
  miHost.miChatData = {{"clubId", "7"}, {"clubName", "A"}};
  miHost.miCommentsOn = 1;
  miGlobal.SetGlobalCurData(55);
  EXPECT_EQ(miGlobal.GetCurGameRoomId(), 55);
  EXPECT_EQ(miGlobal.GetCurClubId(), 7);
  EXPECT_EQ(miGlobal.GetClubNameByGameRoomId(55), "A");
  // The answers belong to room 55, the current one; another room gets the empty defaults, not the
  // club at hand.
  EXPECT_EQ(miGlobal.GetClubNameByGameRoomId(56), "");
  EXPECT_EQ(miGlobal.GetBulletOnOffByGameRoomId(55), 1);
  EXPECT_EQ(miGlobal.GetBulletOnOffByGameRoomId(56), 0);
}

TEST_F(Globals, AskForAHeadAgainWhenItHasChanged) {
  const std::uint8_t tPixel[4] = {};
  const auto tShown = [&](bool aiIsReset = false) {
    return (aiIsReset ? miGlobal.GetResetHeadImageTexture(7, "url", 1, 50, 50)
                      : miGlobal.GetHeadImageTexture(7, "url", 1, 50, 50))
        .texture;
  };
  EXPECT_EQ(tShown(), nullptr);
  // tFirst keeps this texture alive to the end, so the comparisons by address below can't be
  // fooled by a reused address.
  const stage::Frame tFirst = miHost.miHead = stage::makeFrame(1, 1, tPixel);
  // The failed request is remembered: the host has a head by now, yet it isn't asked until this
  // very user is reset. Resetting user 8 changes nothing for user 7.
  EXPECT_EQ(tShown(), nullptr);
  miGlobal.ResetHeadImages(8);
  EXPECT_EQ(tShown(), nullptr);
  miGlobal.ResetHeadImages(7);
  EXPECT_EQ(tShown(), tFirst.texture);
  miHost.miHead = stage::makeFrame(1, 1, tPixel);
  // A head once received stays, even when the host has a newer one; only the resetting getter
  // fetches that.
  EXPECT_EQ(tShown(), tFirst.texture);
  EXPECT_EQ(tShown(true), miHost.miHead.texture);
}

TEST_F(Globals, KeepFewHeadsThatNobodyShows) {
  const std::uint8_t tPixel[4] = {};
  std::vector<std::weak_ptr<const stage::Texture>> tHeads;
  std::vector<stage::Frame> tShown;
  const auto tGet = [&](int aiUuid) { return miGlobal.GetHeadImageTexture(aiUuid, "url", 1, 50, 50); };
  for (int tUuid = 0; tUuid < 500; ++tUuid) {
    miHost.miHead = stage::makeFrame(1, 1, tPixel);
    tHeads.emplace_back(miHost.miHead.texture);
    // Goes out of scope with each round, so from the tenth user on nobody outside the state shows
    // the head, and the host holds just the latest one.
    const stage::Frame tHead = tGet(tUuid);
    if (tUuid < 9) tShown.push_back(tHead);
  }
  // Counts the textures still alive. The bound leaves room for a small cache but fails if all 500
  // are kept.
  EXPECT_LT(std::ranges::count(tHeads, false, &std::weak_ptr<const stage::Texture>::expired), 100);
  // The host now offers the head of user 499, so a shown head that had been dropped would come
  // back as a different texture.
  for (int tUuid = 0; tUuid < 9; ++tUuid) EXPECT_EQ(tGet(tUuid).texture, tShown[tUuid].texture);
}

TEST_F(Globals, LetGoOfAHeadThatTheHostKeeps) {
  const std::uint8_t tPixel[4] = {};
  const stage::Frame tKept = miHost.miHead = stage::makeFrame(1, 1, tPixel);
  const auto tGet = [&](int aiUuid) { return miGlobal.GetHeadImageTexture(aiUuid, "url", 1, 50, 50); };
  const stage::Frame tShown = tGet(0);
  // All hundred users get the same texture, which the host and tKept hold throughout, so its being
  // in use says nothing about who is shown. Only the frame of user 0 is held, in tShown.
  for (int tUuid = 1; tUuid < 100; ++tUuid) tGet(tUuid);
  miHost.miHead = stage::makeFrame(1, 1, tPixel);
  EXPECT_EQ(tGet(0).texture, tKept.texture);
  EXPECT_EQ(tGet(1).texture, miHost.miHead.texture) << "asked for anew";
}

TEST_F(Globals, Balances) {
  miHost.miChatData = HostRecord();
  EXPECT_EQ(miGlobal.GetLuckyCoin(), 0);
  miHost.miChatData = {{"luckyCoin", "12345"}, {"Popularity", "900"}, {"lCoin", 12}};
  // The host counts in hundredths and sends text: "12345" is 123.45.
  EXPECT_EQ(miGlobal.GetLuckyCoin(), 123.45);
  miGlobal.SetLuckyCoin(7);
  EXPECT_EQ(miGlobal.GetLuckyCoin(), 7);
  miHost.miUuid = 1002;  // another account
  // The value set by hand held for the former account only; for the new one the host's record
  // counts again.
  EXPECT_EQ(miGlobal.GetLuckyCoin(), 123.45);
  EXPECT_EQ(miGlobal.GetCoin(), "900");
  EXPECT_EQ(miGlobal.GetDiamond(), "12");
  miHost.miLeagueCoins[3] = 5;
  EXPECT_EQ(miGlobal.GetLeagueCoin(3), 5);
  EXPECT_EQ(miGlobal.GetLeagueCoin(-1), 0);
  // 1999 * 0.05 = 99.95 is cut to 99, not rounded to 100.
  EXPECT_EQ(miGlobal.GetServiceCurrency(1999, 1), 99);  // of 5 percent
}

TEST_F(Globals, AskTheHostOnceForAKnownUser) {
  // An unknown user isn't remembered as such, or the record added next would never be found.
  EXPECT_TRUE(miGlobal.GetUserBaseInfoByUuid(3).is_null());
  miHost.miUsers[3] = {{"name", "Ann"}};
  miHost.miCalls.clear();
  // Reading by key looks only at what is already stored and doesn't ask the host, so it is empty
  // until the full record has been fetched. That is why one call is counted below.
  EXPECT_EQ(miGlobal.GetUserBaseInfoByUuidAndKey(3, "name"), "");
  EXPECT_EQ(miGlobal.GetUserBaseInfoByUuid(3).at("name"), "Ann");
  miGlobal.GetUserBaseInfoByUuid(3);
  EXPECT_EQ(miHost.miCalls.size(), 1u);
  // A text is no record and must not replace the one that is stored.
  miGlobal.AddOrUpdateUserBaseInfo(3, "x");
  EXPECT_EQ(miGlobal.GetUserBaseInfoByUuidAndKey(3, "name"), "Ann");
  miGlobal.EmptyUserBaseInfoList();
  miGlobal.GetUserBaseInfoByUuid(3);
  EXPECT_EQ(miHost.miCalls.size(), 2u);
}

TEST_F(Globals, SettingsOfTheHost) {
  miHost.miSettings = {{"TableTheme", "6"}, {"EnableGamingMute", 0}, {"sThemeKey", "theme_nostalgic_era"}};
  miHost.miSoundOn = 0;
  miGlobal.InitSelfGlobalSetting();
  miGlobal.InitGameMute();
  EXPECT_EQ(miGlobal.GetGameMuteSetting(), 1);
  // Muting leaves a volume of 0.001 rather than 0, and lifting it gives 0.999 rather than 1.
  EXPECT_FLOAT_EQ(stage::effectVolume(), 0.001f);
  miGlobal.SetGameMuteSetting(0);
  EXPECT_FLOAT_EQ(stage::effectVolume(), 0.999f);
  EXPECT_EQ(miGlobal.GetTheme(), 6);
  EXPECT_EQ(miGlobal.GetThemeKey(), "theme_nostalgic_era");
  miGlobal.SetThemeSetting(THEMESTYLE_BLUE);
  EXPECT_EQ(miGlobal.GetTheme(), THEMESTYLE_BLUE);
}

TEST_F(Globals, WithoutSettingsNothingIsStored) {
  // An absent record and one of the wrong type must behave alike: setters store nothing and
  // getters give their defaults.
  for (const HostRecord& tNone : {HostRecord(), HostRecord("damaged")}) {
    miHost.miSettings = tNone;
    miGlobal.InitSelfGlobalSetting();
    miGlobal.SetThemeSetting(THEMESTYLE_BLUE);
    miGlobal.SetExpressRaiseList({{.iOptionIndex = 1}});
    EXPECT_EQ(miGlobal.GetThemeSetting(), 0);
    EXPECT_EQ(miGlobal.GetTheme(), THEMESTYLE_GRINDBLACK);
    EXPECT_EQ(miGlobal.GetThemeKey(), "theme_golden_classic");
    EXPECT_TRUE(miGlobal.GetExpressRaiseList(0).empty());
  }
}

TEST_F(Globals, RaiseShortcutsStandByTheirOption) {
  // The list is keyed by option index plus one, so option 2 stands at 3 and option 0 at 1. Numbers
  // may come as text, absent ratios keep their defaults, and entries without an index or that are
  // no records are skipped.
  miHost.miSettings["OmahaExpressRaiseList"] = {
      {{"OptionIndex", "2"}, {"RatioUp", "3"}, {"RatioDown", 4}}, {{"OptionIndex", 0}}, {{"RatioUp", 9}}, 17};
  miGlobal.InitSelfGlobalSetting();
  const ExpressRaiseList tExpected{{1, {}}, {3, {.iOptionIndex = 2, .iRatioUp = 3, .iRatioDown = 4}}};
  EXPECT_EQ(miGlobal.GetExpressRaiseList(TavorinCommon_pb::GAME_ROOM_OMAHA), tExpected);
  EXPECT_TRUE(miGlobal.GetExpressRaiseList(TavorinCommon_pb::GAME_ROOM_SHORT_DECK).empty());
}

TEST_F(Globals, SharedTextsFollowTheSettings) {
  stage::setSearchPaths({InCheckout("/src")});
  // Drops tables loaded under other search paths; the same call at the end keeps these from
  // reaching later tests.
  ThemeTables::EmptyTables();
  miGlobal.SetCurrentLanguage(G_LANGUAGE_ENGLISH);
  EXPECT_EQ(miGlobal.CoinToStr(999), "999");
  EXPECT_EQ(miGlobal.CoinToStr(-5000), "-5000");
  EXPECT_EQ(miGlobal.CoinToStr(1500), "1.50K");
  EXPECT_EQ(miGlobal.CoinToStr(1500, 1), "1.5K");
  EXPECT_EQ(miGlobal.int64CoinToStr(123456), "123.46K");
  const std::string tNormal = miGlobal.GetPokerTypePath();
  miGlobal.SetFourColorSetting(1);
  EXPECT_NE(miGlobal.GetPokerTypePath(), tNormal);
  EXPECT_FALSE(miGlobal.GetPokerTypePath().empty());
  stage::setSearchPaths({});
  ThemeTables::EmptyTables();
}

// Whatever was asked for. Only the cowboy table lies on its side.
TEST_F(Globals, FitTheDesignToTheFrameThatThereIs) {
  stage::Stage tStage({.frame = {1080, 1920}, .title = {}, .font = {}, .numberFont = {}});
  const auto tVisible = [&](int aiGameType, stage::Size aiFrame, int aiWished) {
    miGlobal.SetViewRotate(aiWished);
    tStage.setFrameSize(aiFrame);
    miGlobal.FitDesignToFrame(aiGameType);
    return tStage.visibleSize();
  };
  for (const int tWished : {VIEW_ROTATE_PORTRAIT, VIEW_ROTATE_LANDSCAPE}) {
    EXPECT_EQ(tVisible(GAME_TYPE_COWBOY, {1080, 1920}, tWished), (stage::Size{1242, 2208}));
    EXPECT_EQ(tVisible(GAME_TYPE_COWBOY, {1920, 1080}, tWished), (stage::Size{2208, 1242}));
    EXPECT_EQ(miGlobal.GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::LEFT, 0.5), 1104);
  }
  // A square frame has no direction of its own, so here the wish decides. Both designs are fitted
  // by height: 1242 for the one lying down, 2208 for the upright one.
  EXPECT_EQ(tVisible(GAME_TYPE_COWBOY, {1000, 1000}, VIEW_ROTATE_LANDSCAPE), (stage::Size{1242, 1242}));
  EXPECT_EQ(tVisible(GAME_TYPE_COWBOY, {1000, 1000}, VIEW_ROTATE_PORTRAIT), (stage::Size{2208, 2208}));
  // This game keeps its upright design on a wide frame: the height stays 2208 and the width is
  // 2208 * 2000 / 1000 = 4416.
  EXPECT_EQ(tVisible(GAME_TYPE_CRB, {2000, 1000}, VIEW_ROTATE_PORTRAIT), (stage::Size{4416, 2208}));
}

TEST(GlobalDefine, Cards) {
  using enum CARD_COLOR_ENUM;
  // Each suit has 13 cards in a row, starting with the ace, which ranks 14. Card 51 is 3 * 13 +
  // 12, so it has the fourth suit and rank 13. Past the end, 52 still gets a rank but no suit.
  const std::tuple<int, int, CARD_COLOR_ENUM> tCases[] = {{0, 14, BLACK},   {12, 13, BLACK}, {13, 14, RED},
                                                          {51, 13, SQUARE}, {52, 14, NONE},  {-1, 0, NONE}};
  for (const auto& [tCard, tId, tColor] : tCases) {
    EXPECT_EQ(GetCardInfo(tCard).miCardId, tId) << tCard;
    EXPECT_EQ(GetCardInfo(tCard).miCardColor, tColor) << tCard;
  }
}

TEST(GlobalDefine, CardsSortByRankThenSuit) {
  std::vector tCards{GetCardInfo(1), GetCardInfo(51), GetCardInfo(0), GetCardInfo(12)};
  SortCard(tCards);
  std::vector<int> tOrder;
  for (const auto& [tCard, tRank, tSuit] : tCards) tOrder.push_back(tCard);
  // The ranks are 14, 13, 13 and 2, highest first; of the two kings, the black one comes before
  // the square one.
  EXPECT_EQ(tOrder, (std::vector{0, 12, 51, 1}));
}

TEST(GlobalDefine, DifferenceOfLists) {
  using List = std::vector<std::int64_t>;
  // Equal entries cancel one for one, so the second 1 stays, and what is left of either list is
  // returned.
  EXPECT_EQ(array_diff({1, 1, 2}, {1, 3}), (List{1, 2, 3}));
  EXPECT_EQ(array_diff({}, {5, 5}), (List{5, 5}));
  EXPECT_EQ(array_diff({5}, {5}), List{});
}

}  // namespace

}  // namespace tableclient
