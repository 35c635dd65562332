// The in-table menus: which rows there are, which of them work, and what each does under a finger.
#include <fmt/ranges.h>

#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/dormant/cowboyoperationbuttonpag.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "crbpoker/game/dormant/crboperationbuttonpag.h"
#include "net/send.h"
#include "pofcpoker/game/dormant/pofcoperationbuttonpag.h"
#include "proto/Tavorin.pb.h"
#include "support/anytable.h"
#include "support/pictures.h"
#include "support/prototext.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// Opens the in-table menus, reads their rows back as text, taps them and checks what follows: a
// request to the server, a call to the host or another screen. The helpers are a layer over a
// fixture given as Base, so the same ones serve tests run for several games and tests of a single
// one. Choose is the usual path: it opens the menu, taps the row with a given caption and lets two
// frames pass for the outcome. Requests are then compared as text through Sent.
template <class Base>
class WithMenu : public Base {
 protected:
  // Base depends on the template's argument, so its members are found through this-> and not by
  // their bare names.
  std::string Menu() const { return this->miDesk->PagName("operationpag"); }
  void OpenMenu() {
    this->Popup(Menu());
    // Time for the list to come to rest: the position checks measure it right after OpenMenu.
    this->Seconds(0.2f);
  }
  // A reference to the live child list, so it mustn't be kept beyond the menu it came from.
  const std::vector<stage::NodePtr>& RowNodes() const {
    return this->template In<stage::ScrollView>(Menu(), "ScrollView").inner().children();
  }
  static const std::string& CaptionOf(stage::Node& aiRow) {
    return aiRow.find<stage::Text>("childrentext")->text();
  }
  // From the top; a grey one in brackets.
  std::string Rows() const {
    std::vector<std::string> tRows;
    for (const stage::NodePtr& tRow : RowNodes()) {
      const bool tIsEnabled = tRow->find<stage::Widget>("blankbutton")->enabled();
      // A row must be grey exactly when its button is disabled. The check sits in the reader, so
      // each test that compares rows makes it too.
      EXPECT_EQ(tRow->find("childrentext")->color() == (stage::Color{141, 141, 141}), !tIsEnabled);
      tRows.push_back(tIsEnabled ? CaptionOf(*tRow) : "(" + CaptionOf(*tRow) + ")");
    }
    return fmt::format("{}", fmt::join(tRows, ", "));
  }
  void TapRow(const std::string& aiCaption) {
    for (const stage::NodePtr& tRow : RowNodes()) {
      // Leaving at the first match also keeps the loop off a list that the tap may have changed.
      if (CaptionOf(*tRow) == aiCaption) return this->Tap(*tRow->find("blankbutton"));
    }
    ADD_FAILURE() << "no row " << aiCaption;
  }
  void Choose(const std::string& aiCaption) {
    OpenMenu();
    TapRow(aiCaption);
    this->Frames(2);
  }
  template <class Request>
  std::string Sent(int aiCommand) {
    // A missing request gives an empty string, so comparing with "" states that none was sent.
    const auto tRequest = this->miHost.template Take<Request>(aiCommand);
    return tRequest ? ProtoText(*tRequest) : "";
  }
};

class Menus : public WithMenu<EveryTable> {};
INSTANTIATE_TEST_SUITE_P(Games, Menus, AllGames);

TEST_P(Menus, DropFromTheCornerAndGoAtATapBeside) {
  Open({});
  OpenMenu();
  const stage::Rect tList = In(Menu(), "ScrollView").screenBounds();
  // A row is 169 high: five rows make 845 at the cowboy table, six make 1014 at the others.
  EXPECT_FLOAT_EQ(tList.size.height, 169 * (miGame == GAME_TYPE_COWBOY ? 5 : 6));
  EXPECT_NEAR(tList.origin.x, 0, 1);
  // The y axis points up, so the list's top edge is its origin plus its height.
  EXPECT_NEAR(tList.origin.y + tList.size.height, miStage->visibleSize().height, 1);
  TapAt({1000, 300});
  Frames(2);
  EXPECT_FALSE(IsOpen(Menu()));
  OpenMenu();  // while it slides out
  Seconds(0.5f);
  // The menu was opened again during the slide out. The end of that slide mustn't take the new one
  // along.
  EXPECT_TRUE(In(Menu(), "ScrollView").running());
  TapAt({1000, 300});
  Seconds(0.3f);
  // Searches the whole scene, not just the menu's page, so a row left behind by the slide would be
  // found.
  EXPECT_FALSE(miStage->scene()->find("childrentext"));
}

TEST_P(Menus, ASecondTapOnTheirButtonIsForNoRowThatPassesThere) {
  // The second tap comes one to ten frames after the first, to meet the list at different points
  // of its way past the button. Each round starts from a newly opened table.
  for (int tFrames = 1; tFrames <= 10; ++tFrames) {
    Open({});
    const stage::Vec2 tButton = MiddleOf(In(miDesk->PagName("mainmenupag"), "operationbutton"));
    TapAt(tButton);
    Frames(tFrames);
    TapAt(tButton, HastyFinger);
    Seconds(0.3f);
    EXPECT_TRUE(IsOpen(Menu()) && miHost.miRequests.empty()) << tFrames;
  }
}

TEST_P(Menus, HangAtTheEdgeOfATabletToo) {
  miHost.miPlatform = CClientPlatform::Platform::Ipad;
  Start({1536, 2048});
  Open({});
  OpenMenu();
  EXPECT_NEAR(In(Menu(), "ScrollView").screenBounds().origin.x, 0, 1);
}

TEST_P(Menus, BeginWithATitleUnderANotch) {
  miHost.miPlatform = CClientPlatform::Platform::Iphone;
  miHost.miIsNotched = true;
  Start({1125, 2436});
  Open({});
  // The title is found like a row, but a tap on it must do nothing and leave the menu open.
  Choose("Menu");
  EXPECT_TRUE(IsOpen(Menu()));
  // The title adds 132 to the rows: 5 * 169 + 132 = 977 and 6 * 169 + 132 = 1146.
  EXPECT_FLOAT_EQ(In(Menu(), "ScrollView").size().height, miGame == GAME_TYPE_COWBOY ? 977 : 1146);
}

TEST_P(Menus, TheSpareButtonAsksOnceForItsOwnScreen) {
  Open({});
  // The test builds this button itself, so it also has to initialise it, give it a place in the
  // scene and end it with OnExit.
  std::unique_ptr<menubutton> tButton;
  if (miGame == GAME_TYPE_CRB) tButton = std::make_unique<crboperationbuttonpag>(*miDesk);
  if (miGame == GAME_TYPE_POFC) tButton = std::make_unique<pofcoperationbuttonpag>(*miDesk);
  if (miGame == GAME_TYPE_COWBOY) tButton = std::make_unique<cowboyoperationbuttonpag>(*miDesk);
  tButton->Init();
  tButton->GetRootNode()->setPosition({500, 900});
  miStage->scene()->addChild(tButton->GetRootNode()->shared_from_this());
  std::vector<std::string> tOpened;
  // Level 1 hears the popup early and stops it there, so the name is noted and no screen opens.
  miDesk->GetEventMgr().AddListen(
      GAME_MSG_POPUP_PAG,
      [&](Event& aiEvent) { return tOpened.push_back(aiEvent.miPagName), EventMgr::StopDelivery; }, 1, this);
  Tap(*tButton->GetRootNode()->find("operationbutton"));
  // The first tap has put the button to rest, so the second must not add another name.
  Tap(*tButton->GetRootNode()->find("operationbutton"));
  Frames();
  EXPECT_EQ(tOpened, std::vector{miDesk->PagName("operationnresetpag")});
  tButton->OnOpen({});  // ends its rest
  EXPECT_TRUE(tButton->GetRootNode()->find<stage::Widget>("operationbutton")->enabled());
  // The handler refers to the local tOpened, so it has to go before the test returns.
  miDesk->GetEventMgr().RemoveListenFromObj(this);
  tButton->OnExit();
}

TEST_P(Menus, AddChipsOpensTheTopUp) {
  Open({});
  Choose("Add chips");
  EXPECT_TRUE(IsOpen(miDesk->PagName("buypag")));
  EXPECT_FALSE(IsOpen(Menu()));
}

class SeatedMenus : public Menus {};
INSTANTIATE_TEST_SUITE_P(Games, SeatedMenus, SeatedGames);

TEST_P(SeatedMenus, RowsFollowTheOwnState) {
  // The two games part in three cases: the settings of a creator in a forced buy-in, the rows of a
  // player who is away, and standing up when bound.
  const bool tIsStud = GetParam() == GAME_TYPE_CRB;
  // A case names just the facts that differ from the defaults, which describe a seated player. The
  // last row is the same in all of them and is added at the comparison.
  const std::pair<Facts, std::string> tCases[] = {
      {{}, "Hand ranking, Settings, Add chips, Shop, Stand up"},
      {{.miIsSeated = false}, "Hand ranking, Settings, (Add chips), Shop, (Stand up)"},
      {{.miIsQuick = true}, "Hand ranking, Settings, Add chips, Shop, Stand up"},
      {{.miIsCreator = true, .miIsQuick = true},
       "Share table, Hand ranking, Settings, Add chips, Shop, Stand up"},
      {{.miIsForced = true}, "(Hand ranking), (Settings), (Add chips), Shop, (Stand up)"},
      {{.miIsCreator = true, .miIsForced = true},
       fmt::format("(Hand ranking), {}, (Add chips), Shop, (Stand up)", tIsStud ? "(Settings)" : "Settings")},
      {{.miIsCreator = true, .miPausedAt = 1}, "Hand ranking, (Settings), (Add chips), Shop, (Stand up)"},
      {{.miWaitsSince = 1}, "Hand ranking, Settings, (Add chips), Shop, Stand up"},
      {{.miIsAway = true},
       tIsStud ? "Hand ranking, Settings, Add chips, Shop, Stand up"
               : "(Hand ranking), (Settings), (Add chips), Shop, (Stand up)"},
      {{.miIsBound = true},
       fmt::format("Hand ranking, Settings, Add chips, Shop, {}", tIsStud ? "Stand up" : "(Stand up)")},
  };
  Open({.miIsCreator = true, .miIsQuick = true});
  OpenMenu();
  EXPECT_TRUE(Rows().starts_with("Hand ranking"));  // without an invite code there is nothing to share
  miHost.miChatData["sCryptCode"] = "";
  for (const auto& [tFacts, tRows] : tCases) {
    Become(tFacts);
    OpenMenu();
    EXPECT_EQ(Rows(), tRows + ", Back to lobby");
  }
}

TEST_P(SeatedMenus, APauseGreysTheOpenMenuAndItsEndEnablesItAgain) {
  Open({});
  OpenMenu();
  Become({.miPausedAt = 1});
  // Become changes the facts and this message tells the open menu, which has to follow without
  // being opened again.
  Send(GAME_MSG_PAUSE_UPDATE_PAG_MSG);
  TapRow("Stand up");
  EXPECT_TRUE(miHost.miRequests.empty());
  Become({});
  Send(GAME_MSG_PAUSE_UPDATE_PAG_MSG);
  TapRow("Stand up");
  // Two taps on the enabled row may lead to one request, not two.
  TapRow("Stand up");
  EXPECT_EQ(miHost.miRequests.size(), 1u);
  EXPECT_EQ(Sent<Tavorin_pb::CSStandUp>(Cmd_CSStandUp), "uuid: 1001 lRoomID: 5000");
}

TEST_P(SeatedMenus, EachRowDoesItsWork) {
  Open({.miIsCreator = true, .miIsQuick = true});
  miHost.miChatData["sCryptCode"] = "4711";
  std::vector<std::string> tOpened;
  miDesk->GetEventMgr().AddListen(
      GAME_MSG_POPUP_PAG,
      [&](Event& aiEvent) {
        // The menu itself has to pass, or Choose would find no rows. Other popups are noted and
        // stopped.
        if (aiEvent.miPagName == Menu()) return 0;
        tOpened.push_back(aiEvent.miPagName);
        return EventMgr::StopDelivery;
      },
      1, this);
  // "Back to lobby" has to come last, since the desk is gone afterwards and no further menu could
  // be opened.
  for (const char* tRow : {"Share table", "Shop", "Hand ranking", "Settings", "Back to lobby"}) Choose(tRow);
  using Names = std::vector<std::string>;
  // Stud shows its hand ranking as a web page through the host, so it has one popup fewer than
  // pineapple.
  EXPECT_EQ(tOpened,
            (miGame == GAME_TYPE_CRB ? Names{"crbsettingpag"} : Names{"pofcpromptpagnew", "pofcsettingpag"}));
  EXPECT_EQ(WasCalled("GotoRemoteUrl 1"), miGame == GAME_TYPE_CRB);
  EXPECT_TRUE(WasCalled("Share 4 5000"));
  EXPECT_TRUE(WasCalled("GoToShop 0"));
  EXPECT_EQ(Sent<Tavorin_pb::CSLeaveGameRoom>(Cmd_CSLeaveGameRoom), "uuid: 1001 lRoomID: 5000");
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
  EXPECT_TRUE(WasCalled("StopGame 0 "));
}

using PineappleMenu = WithMenu<AnyTable>;

TEST_F(PineappleMenu, TellsTheLogWhyARowIsGrey) {
  Open(GAME_TYPE_POFC, {.miIsBound = true});
  const auto tLog = std::make_shared<std::string>();
  // The sink stays set after the test's body has ended, so it holds its own share of the string.
  logging::SetSink([tLog](std::string_view aiLine) {
    constexpr std::string_view tModule = " file=[pofcoperationpag] fun=";
    // Lines of other modules are dropped. What is kept begins after "fun=", at the method's name
    // in brackets.
    if (const auto tAt = aiLine.find(tModule); tAt != aiLine.npos)
      *tLog += std::string(aiLine.substr(tAt + tModule.size())) + "\n";
  });
  Choose("Shop");
  // The wait lets the menu close and leave, for the last lines expected are those of OnClose and
  // OnExit.
  Seconds(3);
  EXPECT_TRUE(tLog->starts_with("[SetList]; \n[SetList]; text = Hand ranking\n")) << *tLog;
  EXPECT_TRUE(
      tLog->ends_with("[UpdatePag]; idx=[6]\n[UpdatePag]; tChildHeight=[169]\n"
                      "[RefreshPokerHandsHints]; \n[RefreshPokerHandsHints]; GetUserbInForcedBuyIn=false\n"
                      "[RefreshPokerHandsHints]; tIsLeaveDesk=false\n"
                      "[RefreshSetting]; \n[RefreshSetting]; tIsLeaveDesk=false\n"
                      "[RefreshBuyIn]; \n[RefreshBuyIn]; 444\n[RefreshBuyIn]; tIsLeaveDesk=false\n"
                      "[RefreshStandUp]; \n[RefreshStandUp]; GetRoomCanKickOtherStand=false\n"
                      "[OnGotoshopButton] \n[OnClose]; remove   ok\n[OnExit]; Exit   ok\n"))
      << *tLog;
}

class CowboyMenu : public WithMenu<AnyTable> {
 protected:
  // The cast isn't checked: it holds because the tests of this fixture open cowboy tables and no
  // others.
  gameroomcowboy& Model() const { return static_cast<gameroomcowboy&>(*miDesk->GetGameRoom()); }
};

TEST_F(CowboyMenu, RowsFollowTheRole) {
  Open(GAME_TYPE_COWBOY, {.miIsSeated = false});
  OpenMenu();
  EXPECT_EQ(Rows(), "Rules, (Add chips), Background, Rotate screen, Leave table");
  // The creator has no row for chips but one to close the table, so there are five rows either
  // way.
  Become({.miIsCreator = true});
  OpenMenu();
  EXPECT_EQ(Rows(), "Rules, Background, Rotate screen, Close table, Leave table");
}

TEST_F(CowboyMenu, TheRulesPageIsThatOfTheLanguageTheRoomAndItsLimit) {
  Open(GAME_TYPE_COWBOY, {}, G_LANGUAGE_CHINESE_CNS);
  // The limit is kept in hundredths: 10000 becomes limitred=100 in the address.
  Model().GetGameRoomBaseInfo()->set_llimitred(10000);
  Choose(Text("STR_OPERATION_TEXT_GAME_RULE"));
  const std::string tCall = "GotoRemoteUrlWithString https://static.tavorin.example/web/cowboy/";
  EXPECT_TRUE(WasCalled(tCall + "v3/cowboy_tw.html?limitred=100"));
  Open(GAME_TYPE_COWBOY, {}, G_LANGUAGE_PORTUGUES);
  // A platform room leads to the v4 pages instead of v3. Portuguese has no page of its own here
  // and gets the English one.
  Model().GetGameRoomBaseInfo()->set_ecreateroomtype(TavorinCommon_pb::PLATFORM_GAME_ROOM);
  Choose(Text("STR_OPERATION_TEXT_GAME_RULE"));
  EXPECT_TRUE(WasCalled(tCall + "v4/cowboy_en.html?limitred=0.5"));
}

TEST_F(CowboyMenu, TheRulesPageIsOneOfTheWebWhateverThePreferenceSays) {
  for (const auto& [tAddress, tIsOpened] :
       {std::pair{"javascript:alert(1);//", false},
        {"file:///data", false},
        {"", false},
        {"http://club.example", true},
        {"https://static.tavorin.example", true}}) {  // as if nothing were set
    Open(GAME_TYPE_COWBOY, {});
    // Set after the table is open, so the address has to be read no earlier than when the menu
    // opens or the row is tapped.
    stage::setPreference("cowboyrulesaddress", tAddress);
    Choose("Rules");
    EXPECT_EQ(WasCalled(fmt::format("GotoRemoteUrlWithString {}/web/cowboy/v3/cowboy_en.html?limitred=1",
                                    tAddress)),
              tIsOpened)
        << tAddress;
  }
}

TEST_F(CowboyMenu, TheBackgroundRowChangesTheClothToAndFro) {
  Open(GAME_TYPE_COWBOY, {});
  const auto& tCloth = *In("cowboymainscenepag", "framepanel").find<stage::Image>("backimage");
  // The cloth starts green: the first choice turns it red, the second green again. Both the stored
  // preference and the picture on the table must follow.
  for (const auto& [tChoice, tFile] : {std::pair{"red", "bg_below"}, {"green", "bg_green"}}) {
    Choose("Background");
    EXPECT_FALSE(IsOpen(Menu()));
    EXPECT_EQ(stage::preference("cowboybg"), tChoice);
    EXPECT_TRUE(Shows(tCloth.frame(), fmt::format("cowboypoker/common/{}.png", tFile)));
  }
}

TEST_F(CowboyMenu, ASeatedPlayerStandsUpBeforeLeaving) {
  Open(GAME_TYPE_COWBOY, {});
  Choose("Leave table");
  EXPECT_EQ(miHost.miRequests.size(), 1u);
  EXPECT_NE(Sent<TavorinCowBoy_pb::CSStandUpCowBoyGameRoom>(Cmd_CSStandUpCowBoyGameRoom), "");
  // The model remembers the wish to leave. For now the stand-up is the one request that goes out.
  EXPECT_TRUE(Model().TakeExitRequest(1));
}

TEST_F(CowboyMenu, WhoHasBetStaysAlsoBeforeTheAnswer) {
  for (const bool tIsAnswered : {true, false}) {
    Open(GAME_TYPE_COWBOY, {});
    if (tIsAnswered) {
      // Here the bet is already in the room's data, under the player's own entry.
      auto& tOwn = *Model().GetGameRoomInfo()->mutable_vcowboyusergameinfonet(1);
      tOwn.mutable_stcowboybetinfos()->add_vcowboybetinfo();
    } else {
      // Here the bet is just a request under way. The room's data doesn't show it yet, but it has
      // to hold the player all the same.
      SendHttpPacket(Cmd_CSBetInCowBoyGameRoom, Asked::Bet, TavorinCowBoy_pb::CSBetInCowBoyGameRoom());
    }
    Choose("Leave table");
    EXPECT_EQ(Sent<TavorinCowBoy_pb::CSStandUpCowBoyGameRoom>(Cmd_CSStandUpCowBoyGameRoom), "");
    EXPECT_TRUE(IsOpen("cowboyweaktipspag"));
  }
}

TEST_F(CowboyMenu, TurningAsksForTheRoomAndClosingAsksThePlayer) {
  Open(GAME_TYPE_COWBOY, {.miIsCreator = true});
  Choose("Rotate screen");
  EXPECT_TRUE(Model().TakeRotationRequest(1));
  // Turning the screen also asks the server for the room's state anew.
  EXPECT_NE(Sent<TavorinCowBoy_pb::CSGetCowBoyGameRoomInfoByRoomID>(Cmd_CSGetCowBoyGameRoomInfoByRoomID), "");
  EXPECT_TRUE(Sent<TavorinCowBoy_pb::CSCowboyHorizontalScreenLog>(Cmd_CSCowboyHorizontalScreenLog)
                  .ends_with("eDeviceType: 1 iLanguageType: 2 isHorizontal: 0"));
  Choose("Close table");
  Seconds(0.3f);
  // The row merely brings up a question. The request to cancel goes out once okbutton is tapped.
  EXPECT_EQ(Sent<TavorinCowBoy_pb::CSCancelCowBoyGame>(Cmd_CSCancelCowBoyGame), "");
  Tap(In("commontippag", "okbutton"));
  EXPECT_EQ(Sent<TavorinCowBoy_pb::CSCancelCowBoyGame>(Cmd_CSCancelCowBoyGame),
            "uuid: 1001 lGameRoomID: 5000");
}

}  // namespace

}  // namespace tableclient
