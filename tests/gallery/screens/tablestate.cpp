// The in-table menus, and the tips about a table's state.
#include "comm/tips/graytipspag.h"
#include "comm/tips/leavedeskpag.h"
#include "gallery/gallery.h"

namespace tableclient {

namespace {

void Menu(Visit& aiVisit) { aiVisit.Tap("operationbutton"); }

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

void Waits(Visit& aiVisit) {
  aiVisit.Show("watching");
  aiVisit.PlayUntil([&] { return aiVisit.GetDesk().GetGameRoom()->GetIsWaitingBuyinConfirmation(); });
  aiVisit.Show("approval");
  aiVisit.WaitUntil([&] { return !aiVisit.GetDesk().GetGameRoom()->GetIsWaitingBuyinConfirmation(); });
  aiVisit.Show("seated", 1200);
}

void GreyLines(Visit& aiVisit) {
  aiVisit.Wait(100);
  const std::string& tText = aiVisit.GetDesk().GetThemeTables().Text("FORCE_STANDUP_OTHERS_TEXT");
  for (const char* tName : {"Annabelle", "Kai"}) aiVisit.Open("graytipspag", TextLine{2, 4, tName + tText});
}

// The practice players are never away, and would end it.
template <class Screen>
struct Always final : Screen {
  using Screen::Screen;
  bool IsDue() const override { return true; }
};

void Away(Visit& aiVisit) {
  aiVisit.GetDesk().GetUiMgr()->Register<Always<leavedeskpag>>("leavedeskpag");
  aiVisit.Open("leavedeskpag");
}

void WaitingForOthers(Visit& aiVisit) {
  aiVisit.Wait(100);
  aiVisit.GetDesk().GetUiMgr()->Register<Always<waitingotherpag>>("waitingotherpag");
  aiVisit.Open("waitingotherpag",
               TextLine{1, 100, aiVisit.GetDesk().GetThemeTables().Text("STR_TEXT_WAIT_LEAVETABLE")});
}

const gallery::Screens Local_Screens({"stud", "pineapple"}, {
                                                                {"*operationpag", PausedMenu},
                                                                {"*pausepag", Pause},
                                                                {"*waitpag", Waits, AsGuest},
                                                                {"graytipspag", GreyLines},
                                                                {"waitingotherpag", WaitingForOthers},
                                                                {"leavedeskpag", Away},
                                                            });

const gallery::Screens Local_CowboyScreens({"cowboy"}, {{"*operationpag", Menu}});

}  // namespace

}  // namespace tableclient
