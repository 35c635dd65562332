// The rules pages, and the figures in the rules documents.
#include <pugixml.hpp>

#include "crbpoker/game/dormant/crbpromptpag.h"
#include "desktop/checkout.h"
#include "desktop/stud/studrules.h"
#include "pofcpoker/game/data/pofccardtypedata.h"
#include "pofcpoker/game/dormant/pofcpromptpag.h"
#include "support/anytable.h"
#include "support/cowboytable.h"
#include "support/updatedtexts.h"

namespace tableclient {

namespace {

// Only pineapple's menu opens the page. At the other tables it is dormant, and so are the events that hide
// and close it.
class Rules : public EveryTable {
 protected:
  std::string Page() const { return miDesk->PagName("promptpagnew"); }
  stage::WebView& View() const { return In<stage::WebView>(Page(), "webview"); }
  // The 0.3 seconds let the page finish sliding in, so that the tests measure it at rest.
  void Show() {
    Popup(Page());
    Seconds(0.3f);
  }
  // Registers the tabbed page under the plain name "tabs", so that the tests can ask for its parts
  // alike at either game. Any game other than GAME_TYPE_CRB gets the pineapple class.
  void ShowTabs() {
    miGame == GAME_TYPE_CRB ? miDesk->GetUiMgr()->Register<crbpromptpag>("tabs")
                            : miDesk->GetUiMgr()->Register<pofcpromptpag>("tabs");
    Popup("tabs");
    Seconds(0.3f);
  }
  // The spot is 50 units inside the right edge, which the page has to leave free. A page as wide
  // as the view would swallow the tap and stay open.
  void TapBeside() {
    TapAt({miStage->visibleSize().width - 50, 1000});
    Frames(1);
  }
};

TEST_P(Rules, ShowTheLanguagesDocumentUntilATapBesideThem) {
  Open({}, G_LANGUAGE_JAPANESE);
  Show();
  // Held by a shared pointer, so that the same node can still be asked, and compared with a later
  // one, once its page has closed.
  const stage::NodePtr tView = View().shared_from_this();
  EXPECT_TRUE(View().url().ends_with(miGame == GAME_TYPE_POFC ? "/res/pineapplepoker/rules/jp.html"
                                                              : "/res/crbpoker/rules/jp.html"));
  EXPECT_NEAR(tView->screenBounds().origin.x, 0, 0.5);
  EXPECT_NEAR(tView->screenBounds().origin.y, 0, 0.5);
  // A tap on the document itself must leave the page open; the next tap would prove nothing about
  // a page that had closed already.
  Tap(*tView);
  Frames(1);
  ASSERT_TRUE(IsOpen(Page()));
  TapBeside();
  EXPECT_FALSE(IsOpen(Page()));

  Show();  // while it slides out
  // Opened again before it was gone, the page comes back with the same view, and its document has
  // been loaded once and not twice.
  EXPECT_EQ(&View(), tView.get());
  EXPECT_EQ(View().loads(), 1);
  EXPECT_TRUE(tView->running());
  TapBeside();
  // The page counts as closed one frame after the tap, but its view may still be sliding; it has
  // to be off the stage within these 0.2 seconds.
  Seconds(0.2f);
  EXPECT_FALSE(tView->running());
}

TEST_P(Rules, MakeWayForOtherScreensExceptAtPineapple) {
  Open({});
  Show();
  // The cowboy game has the page of Caribbean stud, which hears that game's events.
  const int tBase = miGame == GAME_TYPE_POFC ? MSG_TYPE_BASE_POFC : MSG_TYPE_BASE_CRB;
  miDesk->GetEventMgr().Dispatch({tBase + GAME_MSG_SHOW_HIDE_PART_PAG, {}, ShowOrHide{false}});
  EXPECT_EQ(View().shown(), miGame == GAME_TYPE_POFC);
  // Hiding left the page open, only unseen. It takes this second event to close it, and
  // pineapple's page stays through both.
  miDesk->GetEventMgr().Dispatch({tBase + GAME_MSG_INSURANCE_CLOSE_PAG});
  EXPECT_EQ(IsOpen(Page()), miGame == GAME_TYPE_POFC);
  // A page that was hidden when it closed must not come back hidden.
  Show();
  EXPECT_TRUE(View().shown());
}

TEST_P(Rules, HangAtTheEdgeOfATabletToo) {
  // Set before Start and Open, so that the table and its page are laid out for a tablet from the
  // beginning.
  miHost.miPlatform = CClientPlatform::Platform::Ipad;
  Start({1536, 2048});
  Open({});
  Show();
  EXPECT_NEAR(View().screenBounds().origin.x, 0, 0.5);
  EXPECT_NEAR(View().size().height, miStage->visibleSize().height, 0.5);
}

TEST_P(Rules, KeepClearOfANotch) {
  miHost.miPlatform = CClientPlatform::Platform::Iphone;
  miHost.miIsNotched = true;
  Start({1125, 2436});
  Open({});
  Show();
  EXPECT_EQ(View().size(), (stage::Size{1013, 2390}));
  // The view stays in the middle, so whatever height it gives up for the notch is missing in equal
  // parts above and below.
  EXPECT_NEAR(MiddleOf(View()).y, miStage->visibleSize().height / 2, 0.5);
}

INSTANTIATE_TEST_SUITE_P(, Rules, AllGames);

using CowboyRules = CowboyTable;

TEST_F(CowboyRules, FitANotchedPhoneOnItsSide) {
  miHost.miIsNotched = true;
  Start({1125, 2436});
  Enter(true);
  Frames(2);
  Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboypromptpagnew"});
  Seconds(0.3f);
  // On its side the phone has the notch at one end of the width, so nothing may be taken from the
  // height: the view reaches from 0 to the full visible height.
  const stage::Rect tView = miStage->scene()->find("webview")->screenBounds();
  EXPECT_NEAR(tView.origin.y, 0, 0.5);
  EXPECT_NEAR(tView.size.height, miStage->visibleSize().height, 0.5);
}

using SeatedRules = Rules;

TEST_P(SeatedRules, TakeNoAddressFromAnUpdatedTable) {
  for (const char* tAddress :
       {"https://example.com/rules.html", "file:///etc/passwd", "/etc/passwd", "../README.md"}) {
    Open({});
    // The order counts: the table is open before its text is replaced, and the page is shown
    // afterwards, so the page meets the replaced text when it looks for its document.
    const UpdatedTexts tUpdate(miDesk->GetGame().miPrefix, {{"STR_PROMPT_BASERULE_URL", tAddress}});
    // Without this check the test could pass merely because the replacement had not taken effect.
    ASSERT_EQ(Text("STR_PROMPT_BASERULE_URL"), tAddress);

    Show();
    EXPECT_EQ(View().url(), "");
  }
}

TEST_P(SeatedRules, TheTabbedPageBuildsEachTabOnceAnOpening) {
  Open({});
  ShowTabs();
  EXPECT_EQ(TextOf("tabs", "promttext4"), "Full House");
  Tap(In("tabs", "btn_baserule"));
  // Kept beyond the closing further down, to tell the view of this opening from whatever the next
  // opening builds.
  const stage::NodePtr tView = In("tabs", "webview").shared_from_this();
  EXPECT_TRUE(tView->shown());
  EXPECT_FALSE(In("tabs", "promttext4").shown());
  EXPECT_EQ(In("tabs", "btntext1").color(), (stage::Color{133, 133, 133}));

  Tap(In("tabs", "btn_calrule"));
  EXPECT_FALSE(tView->shown());
  const auto& tBlocks = In("tabs", "calrulenode").find<stage::ListView>("listview")->items();
  EXPECT_EQ(tBlocks.at(0)->size().height, 951);
  EXPECT_EQ(tBlocks.at(1)->size().height, 651);
  // Children count from 0, so index 11 is the twelfth cell of the first block.
  const stage::Node& tTwelfth = *tBlocks[0]->find<stage::ScrollView>("scrollView")->inner().children().at(11);
  EXPECT_EQ(tTwelfth.find<stage::Text>("typetext")->text(), "444");
  EXPECT_EQ(tTwelfth.position(), (stage::Vec2{568, 840}));
  // Going back to a tab shows the view made at the first tap on it, so the count of loads does not
  // rise with the visits.
  Tap(In("tabs", "btn_baserule"));
  EXPECT_TRUE(tView->shown());
  EXPECT_EQ(In<stage::WebView>("tabs", "webview").loads(), 2);  // loaded and reloaded, when it was made

  TapBeside();
  Popup("tabs");
  // A new opening starts at the first tab again, although the page was closed on another one, and
  // the old view is no longer on the stage.
  EXPECT_TRUE(In("tabs", "promttext4").shown());
  EXPECT_FALSE(tView->running());
  Send(GAME_MSG_SHOW_HIDE_PART_PAG, ShowOrHide{false});
  EXPECT_EQ(In("tabs", "promttext4").shown(), miGame == GAME_TYPE_POFC);
}

TEST_P(SeatedRules, TheTabsLieUnderANotchAndTheDocumentWithinItsPanel) {
  miHost.miPlatform = CClientPlatform::Platform::Iphone;
  miHost.miIsNotched = true;
  Start({1125, 2436});
  Open({});
  ShowTabs();
  Tap(In("tabs", "btn_baserule"));
  Frames();
  const stage::Rect tTabs = In("tabs", "im_bg").screenBounds();
  const stage::Rect tView = In("tabs", "webview").screenBounds();
  // Heights count from the bottom, so origin plus height is the upper edge of the tabs. It has to
  // lie more than 50 below the top, where the notch is.
  EXPECT_LT(tTabs.origin.y + tTabs.size.height, miStage->visibleSize().height - 50);
  EXPECT_NEAR(tView.origin.y, 0, 0.5);
  // The document starts at the bottom and ends where the tabs begin, so its height equals the
  // height at which their lower edge lies.
  EXPECT_NEAR(tView.size.height, tTabs.origin.y, 0.5);
  EXPECT_NEAR(tView.size.width, tTabs.size.width, 0.5);
}

// Place 0 is the best kind of hand, and each further place is one lower in the enumeration. This
// holds only while the kinds have consecutive values; the callers use places 0 to 6.
CARD_TYPE_ENUM FromBest(int aiPlace) { return static_cast<CARD_TYPE_ENUM>(CT_KING_TONG_HUA_SHUN - aiPlace); }

// Reads the number from the first card: "66" gives place 4 plus 2, so a pair of 6, and an ace
// gives 12 plus 2, so 14. Two cards are a pair, and any other length counts as three of a kind. An
// unknown letter ends as 1, which is no card's number, and an empty text throws.
int TopScore(std::string_view aiCards) {
  const int tNumber = static_cast<int>(std::string_view("23456789TJQKA").find(aiCards.at(0))) + 2;
  return pofc::GetScoreByRow(pofc::TOP_ROW, aiCards.size() == 2 ? CT_ONE_LONG : CT_THREE_TIAO, tNumber);
}

TEST_P(SeatedRules, TheRoyaltiesOnShowAreThoseThatAreScored) {
  Open({});
  const calruledata tData(miDesk->GetThemeTables());
  // The tables are numbered 1 to 3 for the top, middle and bottom row; the numbers on either side
  // of them give no table.
  EXPECT_FALSE(tData.GetData(0) || tData.GetData(4));
  EXPECT_EQ(tData.GetData(1)->size(), 22u);
  for (const auto& tLine : *tData.GetData(1))
    EXPECT_EQ(tLine.awardstr, fmt::format("+{}", TopScore(tLine.typestr)));
  for (const auto& [tIndex, tRow] : {std::pair{2, pofc::MID_ROW}, {3, pofc::END_ROW}}) {
    // Among the kinds of hands, the best first. The middle row pays from three of a kind on, the bottom row
    // from a straight.
    int tPlace = tIndex == 2 ? 7 : 6;
    for (const auto& tLine : *tData.GetData(tIndex)) {
      // The texts count from 1, so this comparison has to come before the decrement. In the middle
      // row the first line has text 7 and then FromBest(6), the second text 6 and FromBest(5).
      EXPECT_EQ(tLine.typestr, Text("STR_PROMPT_RULES_TEXT_LIST", tPlace));
      --tPlace;  // FromBest counts from 0; and the next line is of a better hand
      EXPECT_EQ(tLine.awardstr, fmt::format("+{}", pofc::GetScoreByRow(tRow, FromBest(tPlace))));
    }
    // Reaching 0 means that no line is missing or too many: seven in the middle row and six in the
    // bottom row.
    EXPECT_EQ(tPlace, 0);
  }
}

// SeatedRules is the same fixture under a second suite name, which lets its tests run for
// SeatedGames alone while those of Rules run for AllGames.
INSTANTIATE_TEST_SUITE_P(, SeatedRules, SeatedGames);

TEST_F(AnyTable, TheCowboyGameHoldsTheLayoutsOfRulesVoiceAndNoticesThatItNeverOpens) {
  Start();
  for (const auto& [tLayout, tWidget] : {std::pair{"prompt.promptmainnode", "btn_calrule"},
                                         {"prompt.promptmainnodenew", "webviewnode"},
                                         {"prompt.promptpagechildnode", "listview"},
                                         {"prompt.prompttyperulenode", "promttext10"},
                                         {"prompt.promptcalrulechildnode", "titlename2"},
                                         {"prompt.promptcalrulechildcellnode", "awardtext"},
                                         {"prompt.promptcalruletextnode", "contenttext"},
                                         {"microphone.microphonenode", "microphonebutton"},
                                         {"microphone.microimagenode", "voicechangimage"},
                                         {"gamefullpush.gamefullpushnode", "listview"},
                                         {"gamefullpush.gamefullpushchildnode", "enterbutton"},
                                         {"systemnotify.systemnotifynode", "msgtext"}}) {
    // Finding a widget that belongs in the layout shows more than that a file of that name could
    // be loaded.
    EXPECT_TRUE(stage::loadLayout(std::string("cowboypoker.uiscrp.chinese.") + tLayout).find(tWidget))
        << tLayout;
  }
}

TEST(RulesDocuments, StateWhatThePracticeDealersPay) {
  for (const std::string tLanguage : {"cn", "cns", "eng", "jp", "pt"}) {
    SCOPED_TRACE(tLanguage);
    pugi::xml_document tStud, tPineapple;
    // The pages are read as XML, so a tag left unclosed, which a browser would forgive, fails
    // here.
    ASSERT_TRUE(tStud.load_file((InCheckout("/res/crbpoker/rules/") + tLanguage + ".html").c_str()));
    ASSERT_TRUE(
        tPineapple.load_file((InCheckout("/res/pineapplepoker/rules/") + tLanguage + ".html").c_str()));
    // Rows are given from 0, but XPath counts from 1 and the first row holds the headings, so row
    // 0 is tr[2]. Columns count from 1 already. The rows must be direct children of their table,
    // or the path finds nothing.
    const auto tCell = [](const pugi::xml_document& aiDocument, const char* aiTable, int aiRow,
                          int aiColumn) {
      const std::string tPath = fmt::format("//table[@id='{}']/tr[{}]/td[{}]", aiTable, aiRow + 2, aiColumn);
      return aiDocument.select_node(tPath.c_str()).node().text();
    };
    for (int tRow = 0; tRow < 7; ++tRow) {
      // A missing or empty cell reads as -1, so that it cannot pass for a hand that pays 0.
      EXPECT_EQ(tCell(tStud, "payouts", tRow, 2).as_int(-1), stud::GetPoints(FromBest(tRow)));
      EXPECT_EQ(tCell(tPineapple, "rows", tRow, 2).as_int(-1),
                pofc::GetScoreByRow(pofc::MID_ROW, FromBest(tRow)));
      EXPECT_EQ(tCell(tPineapple, "rows", tRow, 3).as_int(-1),
                pofc::GetScoreByRow(pofc::END_ROW, FromBest(tRow)));
    }
    for (int tRow = 0; tRow < 11; ++tRow) {
      // Two lists stand side by side, cards in columns 1 and 3 with their points to the right of
      // each. Eleven rows of two make the 22 lines that the page shows as well.
      for (const int tColumn : {1, 3}) {
        EXPECT_EQ(tCell(tPineapple, "top", tRow, tColumn + 1).as_int(),
                  TopScore(tCell(tPineapple, "top", tRow, tColumn).get()));
      }
    }
  }
}

}  // namespace

}  // namespace tableclient
