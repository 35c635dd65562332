// The in-table menus, and the tips about a table's state.
#include "comm/tips/graytipspag.h"
#include "comm/tips/leavedeskpag.h"
#include "gallery/gallery.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

using namespace TavorinCRB_pb;
using namespace TavorinOFC_pb;

namespace {

void Menu(Visit& aiVisit) { aiVisit.Tap("operationbutton"); }

// The pause comes from the dealer and not from a tap, so it works whether or not the menu is open.
// The short wait gives the table time to come up first.
void Pause(Visit& aiVisit) {
  aiVisit.Wait(100);
  aiVisit.GetClub().GetDealer().Pause(true);
}

void PausedMenu(Visit& aiVisit) {
  Menu(aiVisit);
  aiVisit.Show();
  Pause(aiVisit);
  aiVisit.Show("paused");
}

void AsGuest(TableOptions& aiTable) {
  aiTable.miRole = Role::Guest;
  aiTable.miStakesUser = false;
}

// Follows a guest from watching to his seat. The flag has to turn on and then off again: asking
// only for it to be off would succeed at once, before any buy-in was requested, and "seated" would
// show a man still watching.
void Waits(Visit& aiVisit) {
  aiVisit.Show("watching");
  aiVisit.PlayUntil([&] { return aiVisit.GetDesk().GetGameRoom()->GetIsWaitingBuyinConfirmation(); });
  aiVisit.Show("approval");
  aiVisit.WaitUntil([&] { return !aiVisit.GetDesk().GetGameRoom()->GetIsWaitingBuyinConfirmation(); });
  aiVisit.Show("seated", 1200);
}

void AsStakedGuest(TableOptions& aiTable) { aiTable.miRole = Role::Guest; }

// Their approval takes the practice club until the hand has ended.
void AddChips(Visit& aiVisit, int aiRound) {
  aiVisit.PlayUntilState(aiRound);
  // Each tap opens what the next one needs: the menu, the row for more chips in it, and then the
  // purchase. The row is named in the path to say which blankbutton is meant.
  for (const char* tButton : {"operationbutton", "supplementrow/blankbutton", "buybutton"})
    aiVisit.Tap(tButton);
}

// Makes the way for one game from the two states it stops at. They are captured by value, because
// the way runs long after this call has returned.
auto WaitInAHand(int aiRound, int aiResult) {
  return [=](Visit& aiVisit) {
    AddChips(aiVisit, aiRound);
    aiVisit.Show("hand", 3000);
    aiVisit.PlayUntilState(aiResult);
    // The request from AddChips must still be open here, or the showdown would be shown without
    // the wait.
    aiVisit.Show("showdown", 3400);
  };
}

void WaitInFantasy(Visit& aiVisit) {
  AddChips(aiVisit, OFC_ROOM_GAME_STATE_ROUND_FOUR);
  // The chips are asked for first, so the cards are arranged while the request is still waiting.
  aiVisit.Tap("maxtypebutton");
  aiVisit.Show("fantasy");
}

void GreyLines(Visit& aiVisit) {
  aiVisit.Wait(100);
  const std::string& tText = aiVisit.GetDesk().GetThemeTables().Text("FORCE_STANDUP_OTHERS_TEXT");
  // The line is opened once for each name, so the picture has two of them.
  for (const char* tName : {"Annabelle", "Kai"})
    aiVisit.Open("graytipspag", TextLine{LOCAL_INSERT_TYPE_ORDER, 4, tName + tText});
}

// The practice players are never away, and would end it.
template <class Screen>
struct Always final : Screen {
  using Screen::Screen;
  bool IsDue() const override { return true; }
};

void Away(Visit& aiVisit) {
  // The name now leads to the version that is always due. This must come before Open, which finds
  // the screen by that name.
  aiVisit.GetDesk().GetUiMgr()->Register<Always<leavedeskpag>>("leavedeskpag");
  aiVisit.Open("leavedeskpag");
}

void WaitingForOthers(Visit& aiVisit) {
  aiVisit.Wait(100);
  // Registered under the screen's usual name before it is opened, as in Away.
  aiVisit.GetDesk().GetUiMgr()->Register<Always<waitingotherpag>>("waitingotherpag");
  aiVisit.Open("waitingotherpag",
               TextLine{LOCAL_INSERT_TYPE_MANDATORY, 100,
                        aiVisit.GetDesk().GetThemeTables().Text("STR_TEXT_WAIT_LEAVETABLE")});
}

const gallery::Screens Local_Screens({"stud", "pineapple"}, {
                                                                {"*operationpag", PausedMenu},
                                                                {"*pausepag", Pause},
                                                                {"*waitpag", Waits, AsGuest},
                                                                {"graytipspag", GreyLines},
                                                                {"waitingotherpag", WaitingForOthers},
                                                                {"leavedeskpag", Away},
                                                            });

const gallery::Screens Local_StudScreens(
    {"stud"}, {{"*waitpag", WaitInAHand(CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_ROOM_GAME_STATE_GAME_RESULT),
                AsStakedGuest}});

const gallery::Screens Local_PineappleScreens(
    {"pineapple"}, {{"*waitpag", WaitInAHand(OFC_ROOM_GAME_STATE_ROUND_FIVE, OFC_ROOM_GAME_STATE_GAME_RESULT),
                     AsStakedGuest},
                    {"*waitpag", WaitInFantasy, [](TableOptions& aiTable) {
                       // An entry takes one function for its table, so this one calls the shared
                       // setting itself and then adds the fantasy.
                       AsStakedGuest(aiTable);
                       aiTable.miFirstFantasy = 14;
                     }}});

// Only the menu is shown for cowboy; the pause that PausedMenu adds is left to the other two
// games.
const gallery::Screens Local_CowboyScreens({"cowboy"}, {{"*operationpag", Menu}});

}  // namespace

}  // namespace tableclient
