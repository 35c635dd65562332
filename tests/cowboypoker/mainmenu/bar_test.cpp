// The cowboy table's menu bar and its marquee.
#include "comm/menu/mainmenupag.h"
#include "cowboypoker/core/fixture.h"
#include "cowboypoker/game/marquee/cowboypaomadengpag.h"
#include "support/fingers.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

namespace {

class CowboyBar : public CowboyCore {
 protected:
  // Neither the page nor the node is checked for null, so the page must be open and must hold a
  // node of that name.
  stage::Node& Widget(const char* aiPag, const char* aiName) {
    return *Desk().GetUiMgr()->GetUiObj(aiPag)->GetRootNode()->find(aiName);
  }
  stage::Node& Anchor(const char* aiName) { return Widget("cowboymainmenupag", aiName); }
  bool IsMarqueeShown() { return Desk().GetUiMgr()->GetUiObj("cowboypaomadengpag"); }
  // Joins the visible children in their order, each closed by a semicolon: a text gives its words,
  // any other node its name, as "coinicon" does. The marquee must be open, so ask IsMarqueeShown
  // first.
  std::string Line() {
    std::string tLine;
    for (const auto& tItem : Widget("cowboypaomadengpag", "infonode").children()) {
      const auto* tText = dynamic_cast<const stage::Text*>(tItem.get());
      if (tItem->visible()) tLine += (tText ? tText->text() : tItem->name()) + ";";
    }
    return tLine;
  }
};

TEST_F(CowboyBar, StandsInARowUprightAndInTheCornersInLandscape) {
  struct Place {
    const char* miNode;
    stage::Vec2 miUpright, miLandscape;  // shares of the screen
  };
  Open();
  // The first pass sees the upright screen. The room answer at its end turns the table, and the
  // second pass measures the result.
  for (const bool tIsLandscape : {false, true}) {
    // Read anew in each pass, because turning changes the screen's size and the wanted places are
    // shares of it.
    const stage::Size tScreen = miStage->visibleSize();
    for (const Place& tPlace : {Place{"operationnode", {0.08f, 0.955f}, {0.05f, 0.92f}},
                                {"reviewnode", {0.2f, 0.955f}, {0.89f, 0.065f}},
                                {"bulletnode", {0.8f, 0.955f}, {0.95f, 0.065f}},
                                {"notenode", {0.92f, 0.955f}, {0.95f, 0.92f}}}) {
      const stage::Vec2 tWanted = tIsLandscape ? tPlace.miLandscape : tPlace.miUpright;
      // The anchor itself is not what is measured, but the button two levels below it.
      const stage::Vec2 tAt = MiddleOf(*Anchor(tPlace.miNode).children().at(0)->children().at(0));
      EXPECT_NEAR(tAt.x, tWanted.x * tScreen.width, 2) << tPlace.miNode;
      EXPECT_NEAR(tAt.y, tWanted.y * tScreen.height, 2) << tPlace.miNode;
    }
    EXPECT_FALSE(Anchor("trendmapnode").shown());
    EXPECT_TRUE(Anchor("microphonenode").children().empty());
    // The answer carries the number of the turn request; the two frames after it let the new
    // screen be drawn before it is measured.
    AnswerRoomInfo(0, AskToTurn());
    Frames(2);
  }
}

TEST_F(CowboyBar, AsksForBothListsOfTheStandingsAndOffersNeitherVoiceNorFaces) {
  Pay(Local_Self, 100);
  Open();
  TapAt(MiddleOf(Anchor("bulletbutton")));
  EXPECT_EQ(miHost.miCalls.back(), "OpenComment false true 0 900");
  // Looks through all calls since the start, not just those after the tap.
  EXPECT_TRUE(std::ranges::none_of(miHost.miCalls,
                                   [](const auto& aiCall) { return aiCall.starts_with("SetEnableVoice"); }));
  TapAt(MiddleOf(Anchor("notebutton")));
  // One tap sends two requests, the room's info with type 1 and the list of those standing by;
  // both must be there.
  EXPECT_EQ(miHost.Take<CSGetCowBoyGameRoomInfoByRoomID>(Cmd_CSGetCowBoyGameRoomInfoByRoomID).value().type(),
            1);
  EXPECT_EQ(miHost.Take<CSGetCowBoyStandByList>(Cmd_CSGetCowBoyStandByList).value().lroomid(), Local_RoomId);
}

TEST_F(CowboyBar, SwitchesOffAllButTheMenu) {
  Open();
  Desk().GetEventMgr().Dispatch({GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, {}, MenuTouch{false}});
  // The names are std::string so that the comparison with "operationnode" below goes by content
  // and not by pointer.
  for (const std::string tNode : {"operationnode", "reviewnode", "notenode", "bulletnode", "trendmapnode"}) {
    const auto& tButton =
        dynamic_cast<stage::Button&>(*Anchor(tNode.c_str()).children().at(0)->children().at(0));
    EXPECT_EQ(tButton.enabled(), tNode == "operationnode") << tNode;
  }
}

TEST_F(CowboyBar, TwoAnnouncementsRunOneAfterTheOtherAndThenTheMarqueeCloses) {
  Enter();
  Frames(2);
  // Both arrive before the first is shown, so the second has to wait. The 12345 of the first is in
  // hundredths and shows as 123.45.
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_MARQUEE, 0, 0, "Ann|12345|2||7|1");
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_MARQUEE, 0, 0, "Bo|5|7||8|2");
  Seconds(3.1f);
  ASSERT_TRUE(IsMarqueeShown());
  EXPECT_EQ(Line(), "Ann;for winning;coinicon;123.45;");
  const stage::Node& tAmount = Widget("cowboypaomadengpag", "amounttext");
  // The line crosses the 750 of its window at 300 a second; a second later the next one starts.
  Seconds((750 + tAmount.position().x + tAmount.size().width) / 300 + 0.7f);
  // 0.7 s into the pause of one second the first line must still stand; the 0.4 s that follow make
  // it 1.1 s, and the second line has taken its place.
  EXPECT_EQ(Line(), "Ann;for winning;coinicon;123.45;");
  Seconds(0.4f);
  EXPECT_EQ(Line(), "Bo;Hit;(Full House);");
  Seconds(5);
  EXPECT_FALSE(IsMarqueeShown());
}

}  // namespace

}  // namespace tableclient
