// The Caribbean stud table through a hand, with its menu bar and its status bar.
#include "comm/cards/cards.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "desktop/stud/studdealer.h"
#include "gallery/gallery.h"
#include "hub.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCRB_pb;

namespace {

// Each button is tapped only after play has reached the state in which the table offers it, so the
// order of states and taps belongs together.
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
  // The slider belongs to the betting, and the first bet was already dealt, so it waits for the
  // betting of the next hand.
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_BET);
  aiVisit.Tap("btnchip");
  aiVisit.Show("slider");
}

// A jackpot is too rare to wait for, so the win is pushed as a system message. It carries a copy
// of the room as it stands and names another member as the winner, while the hand itself goes on
// unchanged.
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

// The room as it stands, with the other players' seats changed.
void ChangeTheOthers(Visit& aiVisit, const std::function<void(CrbUserGameInfoNet&, int aiNumber)>& aiChange) {
  // A desk of another game makes this cast throw. The seats changed are those the table itself
  // holds, not the dealer's, so the dealer's next news of the room may overwrite them.
  auto& tDesk = dynamic_cast<gamedeskcrb&>(aiVisit.GetDesk());
  int tNumber = 0;
  for (auto& tSeat : *tDesk.GetGameRoom()->GetGameRoomInfo()->mutable_vcrbusergameinfonet()) {
    const std::int64_t tUuid = tSeat.stuserinfo().uuid();
    // Free seats, the user and the dealer's seat are passed over and take no number. With the
    // user, a player, a free seat and another player in a row, the two players get 0 and 1.
    if (tUuid > 0 && tUuid != tDesk.GetGameRoom()->GetUuid() && !tSeat.bgameroledealer())
      aiChange(tSeat, tNumber++);
  }
  // Changing the data does not redraw anything; this event tells the table to look at the seats
  // again.
  tDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

void SeeTheOthersBet(Visit& aiVisit) {
  aiVisit.PlayUntilState(CRB_ROOM_GAME_STATE_GAME_BET);
  // The picture is taken only once three seats have bet, as the players do not bet all at once.
  aiVisit.WaitUntil([&] {
    return std::ranges::count(aiVisit.miTable.GetRoom<StudDealer>().vcrbusergameinfonet(),
                              CRB_USER_GAME_STATE_BETED, &CrbUserGameInfoNet::ecrbusergamestate) >= 3;
  });
  aiVisit.Show("othersbet", 1500);
  // Taken once, so that the waits set below start from the same moment.
  const std::int64_t tNow = Hub::GetLocationMilliTime();
  ChangeTheOthers(aiVisit, [&](CrbUserGameInfoNet& aiSeat, int aiNumber) {
    // The first two others are betting with extra time, the third waits for approval of a buy-in,
    // and those from the fourth on are in the time before a forced one. With only three others the
    // last state would not be seen.
    if (aiNumber < 2) {
      aiSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_BETTING);
      aiSeat.set_idelayduration(20);
    } else if (aiNumber == 2) {
      aiSeat.set_bwaitingbuyinconfirmation(1);
      aiSeat.set_lbuyintime(tNow);
    } else {
      aiSeat.set_binprebuyin(1);
      aiSeat.set_lforcedbuyinentertime(tNow);
    }
  });
  aiVisit.Show("otherswait", 100);
}

void Watch(Visit& aiVisit) { aiVisit.Show("watching", 4000); }

void LoseTheSignal(Visit& aiVisit) {
  aiVisit.Show("", 1500);
  // The connection goes first, so that the host already reports it as lost when the handler runs.
  aiVisit.miTable.miHost.miIsConnected = false;
  aiVisit.miTable.miHost.Call("NoConnecthandler");
  aiVisit.Show("nosignal");
}

// One screen may stand here several times, each with its own way and its own table. Only the
// watching one changes the table's options.
const gallery::Screens Local_Screens(
    {"stud"}, {
                  {"crbmainscenepag", PlayAHand},
                  {"crbmainscenepag", WinTheJackpot},
                  {"crbmainscenepag", SeeTheOthersBet},
                  {"crbmainscenepag", Watch, [](TableOptions& aiTable) { aiTable.miStakesUser = false; }},
                  {"crbmainmenupag"},
                  {.miScreen = "signaltimepag", .miWay = LoseTheSignal, .miWidget = "signalnode"},
              });

}  // namespace

}  // namespace tableclient
