// Comments, the voice indicator, the notices of other games and the rules pages.
#include "crbpoker/game/dormant/crbpromptpag.h"
#include "gallery/gallery.h"
#include "pofcpoker/game/dormant/pofcpromptpag.h"
#include "proto/TavorinCmd.pb.h"
#include "support/fingers.h"
#include "support/notices.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// Brings up what others send to a table and what the user says there. Comments and notices arrive
// as events or pushes in place of a real sender, while the voice indicator is led by a finger that
// stays down from one showing to the next. Rules pages are scrolled or switched by tab, with a
// showing at each stop. Pages that the desk doesn't register are registered here before they are
// opened.
constexpr const char* Local_LongTitle = "The Sunday Evening Deep Stack Championship of the Harbour Club";

// Waits for the node before it looks it up again and dereferences the result, so a caller may ask
// for one that is still to come.
stage::Node& Find(Visit& aiVisit, const char* aiName) {
  aiVisit.WaitUntil([&] { return aiVisit.miTable.miStage.scene()->find(aiName) != nullptr; });
  return *aiVisit.miTable.miStage.scene()->find(aiName);
}

void Comments(Visit& aiVisit) {
  aiVisit.Tap("bulletbutton");
  aiVisit.Wait(100);
  aiVisit.miTable.miStage.type("Good luck!");
  aiVisit.Show("writing");
  aiVisit.Tap("commentsend");
  // One comment for each tier from 1 to 4, dispatched without a wait in between.
  for (int tTier = 1; tTier <= 4; ++tTier) {
    tabledesk& tDesk = aiVisit.GetDesk();
    tDesk.GetEventMgr().Dispatch(
        {GAME_MSG_ADD_BULLET_DATA_MSG, {}, BulletData{"Mei", 0, "好牌！Boa sorte!", tTier}});
  }
  aiVisit.Show("", 3000);
}

void Voice(Visit& aiVisit) {
  // The finger goes down on the button, 300 up from it for the state off, and lifts back at the
  // middle of the button for sent.
  const stage::Vec2 tButton = MiddleOf(Find(aiVisit, "microphonebutton"));
  TouchAt(stage::Touch::Began, tButton);
  aiVisit.Show("", 1500);
  TouchAt(stage::Touch::Moved, tButton + stage::Vec2{0, 300});
  aiVisit.Show("off");
  TouchAt(stage::Touch::Ended, tButton);
  aiVisit.Show("sent", 200);
}

void Tournaments(Visit& aiVisit) {
  // The title is meant to be too long for its place, so the walk is told that shortening it is no
  // fault.
  aiVisit.MayShorten(Local_LongTitle);
  aiVisit.Receive(Cmd_SCSystemMTTGameRoomMsg, TournamentPush(Local_LongTitle));
  aiVisit.Receive(Cmd_SCSystemMTTGameRoomMsg, TournamentPush("Turbo 500", /*aiIsReady=*/false, 778));
  aiVisit.Receive(Cmd_SCSystemGameRoomMsg,
                  FullTablePush<Tavorin_pb::SCSystemGameRoomMsg>("Harbour 5/10", 61));
}

// Push and Command have to belong together: the bytes are made from the one and announced as the
// other.
template <class Push, int Command>
void FullTable(Visit& aiVisit) {
  aiVisit.Receive(Command, FullTablePush<Push>("Harbour 5/10", 61));
}

void Rules(Visit& aiVisit) {
  aiVisit.Open("*promptpagnew");
  aiVisit.Show();
  // The page is expected to be the first child of webview. The cast to a reference throws
  // std::bad_cast if that child is no ScrollView.
  auto& tPage = dynamic_cast<stage::ScrollView&>(*Find(aiVisit, "webview").children().at(0));
  for (const auto& [tState, tPercent] : {std::pair{"middle", 55.0f}, {"end", 100.0f}}) {
    tPage.scrollTo(0, tPercent);
    aiVisit.Show(tState, 40);
  }
}

template <class Page>
void TabbedRules(Visit& aiVisit) {
  // Register has to come before Open, as a screen that is opened without being registered counts
  // as a fault.
  aiVisit.GetDesk().GetUiMgr()->Register<Page>(aiVisit.GetDesk().PagName("promptpag"));
  aiVisit.Open("*promptpag");
  aiVisit.Show();
  aiVisit.Tap("btn_baserule");
  aiVisit.Show("document", 40);
  aiVisit.Tap("btn_calrule");
  aiVisit.Show("royalties", 40);
}

void SystemNotice(Visit& aiVisit) {
  const stage::Layout tBar = stage::loadLayout(aiVisit.GetDesk().LayoutModule("SYSTEMNOTIFYNODE"));
  SetText(tBar, "msgtext", "The servers rest from 04:00 to 04:30.");
  tBar.get("msgtext").setX(200);
  Find(aiVisit, "lodingnode").addChild(tBar.root);
}

const gallery::Screens Local_Screens({"stud", "pineapple", "cowboy"}, {{"bulletscreenpag", Comments},
                                                                       {"mttstartpushpag", Tournaments},
                                                                       {"*promptpagnew", Rules}});
const gallery::Screens Local_SeatedScreens({"stud", "pineapple"}, {{"*microimagepag", Voice}});
// The notice is a layout hung into the scene by hand, so its entry names the widget magpanel to be
// looked for.
const gallery::Screens Local_StudScreens(
    {"stud"},
    {{"gamefullpushpag", FullTable<TavorinCRB_pb::SCSystemCrbGameRoomMsg, Cmd_SCSystemCrbGameRoomMsg>},
     {"crbpromptpag", TabbedRules<crbpromptpag>},
     {.miScreen = "systemnotifynode", .miWay = SystemNotice, .miWidget = "magpanel"}});
const gallery::Screens Local_PineappleScreens(
    {"pineapple"},
    {{"gamefullpushpag", FullTable<TavorinOFC_pb::SCSystemOfcGameRoomMsg, Cmd_SCSystemOfcGameRoomMsg>},
     {"pofcpromptpag", TabbedRules<pofcpromptpag>}});

}  // namespace

}  // namespace tableclient
