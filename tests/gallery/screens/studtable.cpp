// The Caribbean stud table through a hand, with its menu bar and its status bar.
#include "comm/cards/cards.h"
#include "desktop/stud/studdealer.h"
#include "gallery/gallery.h"
#include "proto/TavorinCmd.pb.h"

using namespace TavorinCRB_pb;

namespace {

void PlayAHand(Visit& aiVisit) {
  aiVisit.Show();
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_BET);
  aiVisit.Show("bet", 1900);
  aiVisit.Tap("btnjackpot");
  aiVisit.Tap("btnmax");
  aiVisit.Show("ante");
  aiVisit.Tap("btndeal");
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_CHECK);
  aiVisit.Show("check", 3200);
  aiVisit.Tap("continuebutton");
  aiVisit.Show("delay");
  aiVisit.Tap("btnraise");
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_RESULT);
  aiVisit.Show("result", 4500);
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_OVER);
  aiVisit.Show("over", 800);
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_BET);
  aiVisit.Tap("btnchip");
  aiVisit.Show("slider");
}

void WinTheJackpot(Visit& aiVisit) {
  SCSystemCrbGameRoomMsg tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_egamemessagetype(Tavorin_pb::GAME_ROOM_MESSAGE_WIN_POT);
  *tMsg.mutable_stcrbgameroominfo() = aiVisit.miTable.GetRoom<StudDealer>();
  auto& tWinner = *tMsg.add_vpoolwinners();
  tWinner.set_lclubid(Club::CLUB_ID);
  tWinner.set_ipottype(1);
  tWinner.set_snickname(aiVisit.GetClub().GetMembers()[1].strnick());
  tWinner.set_epokerpatterntype(10);
  tWinner.set_lwinnum(130'000'000);
  aiVisit.Receive(TavorinCmd_pb::Cmd_SCSystemCrbGameRoomMsg, tPush);
  aiVisit.Show("jackpot", 1500);
}

void Watch(Visit& aiVisit) { aiVisit.Show("watching", 4000); }

void LoseTheSignal(Visit& aiVisit) {
  aiVisit.Show("", 1500);
  aiVisit.miTable.miHost.miIsConnected = false;
  aiVisit.miTable.miHost.Call("NoConnecthandler");
  aiVisit.Show("nosignal");
}

const gallery::Screens Local_Screens(
    {"stud"}, {
                  {"crbmainscenepag", PlayAHand},
                  {"crbmainscenepag", WinTheJackpot},
                  {"crbmainscenepag", Watch, [](TableOptions& aiTable) { aiTable.miStakesUser = false; }},
                  {"crbmainmenupag"},
                  {.miScreen = "signaltimepag", .miWay = LoseTheSignal, .miWidget = "signalnode"},
              });

}  // namespace
