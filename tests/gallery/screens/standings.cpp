// The live standings, the final statistics and the rush for banker: as played, crowded and empty.
#include "cowboypoker/game/net/cowboyrequests.h"
#include "desktop/cowboy/cowboydealer.h"
#include "gallery/gallery.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"
#include "proto/TavorinHttpBillOFC.pb.h"
#include "proto/TavorinOFC.pb.h"
#include "stage/controls.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

namespace {

void InLeague(TableOptions& aiTable) { aiTable.miRoom = RoomKind::League; }

// So many of the club's members as players and as spectators, in place of the dealer's answers.
template <class Rows, class Standbys>
void Fill(Visit& aiVisit, int aiCount, Rows& aiRows, Standbys& aiStandbys) {
  Club& tClub = aiVisit.GetClub();
  // Guests are added until each index below aiCount has a member. They stay in the club, so a
  // later call with the same count adds none. A count of 0 adds nothing and leaves both lists
  // empty.
  while (std::ssize(tClub.GetMembers()) < aiCount)
    tClub.AddMember(fmt::format("Guest {}", tClub.GetMembers().size()));
  for (int tAt = 0; tAt < aiCount; ++tAt) {
    auto& tRow = *aiRows.Add();
    // The fourth row is the user's own, so a list of four or more rows has him in it wherever he
    // stands among the members.
    tRow.set_uuid(tAt == 3 ? tClub.GetUuid() : tClub.GetMembers()[tAt].uuid());
    // The buy-ins climb from 2,600,000 to 3,380,000 over seven rows and then start again.
    tRow.set_ltotalbuystacks(2'600'000 + 130'000 * (tAt % 7));
    // What remains differs from the buy-in by a step that falls with each row: row 0 is 2,086,750
    // up, row 5 is exactly even, and row 29 is 10,016,400 down. One list thus holds gains, a zero
    // and losses.
    tRow.set_lremainbuystacks(tRow.ltotalbuystacks() + 417'350 * (5 - tAt));
    *aiStandbys.add_vstandbysonline() = tClub.GetMembers()[tAt];
  }
}

// Puts aiCount rows into the players' list and as many into the spectators', each by its own
// message. The games have different message types but the same row fields, which is why Fill is a
// template. Any game but stud is taken for pineapple.
void ReceiveLists(Visit& aiVisit, int aiCount) {
  if (aiVisit.GetClub().GetOptions().miGame == "stud") {
    auto tBill = OfRoom<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByRoomIDRsp>();
    auto tStandbys = OfRoom<TavorinCRB_pb::SCGetCrbStandByListRsp>();
    auto& tInfo = *tBill.mutable_stcrbbillbaseinfonet()->mutable_stcrbbillinfonet();
    Fill(aiVisit, aiCount, *tInfo.mutable_vusercrbbillinfonet(), tStandbys);
    aiVisit.Receive(Cmd_SCGetCrbBillInfoByRoomIDRsp, tBill);
    aiVisit.Receive(Cmd_SCGetCrbStandByListRsp, tStandbys);
  } else {
    auto tBill = OfRoom<TavorinHttpBillOFC_pb::SCGetOfcBillInfoByRoomIDRsp>();
    auto tStandbys = OfRoom<TavorinOFC_pb::SCGetOfcStandByListRsp>();
    auto& tInfo = *tBill.mutable_stofcbillbaseinfonet()->mutable_stofcbillinfonet();
    Fill(aiVisit, aiCount, *tInfo.mutable_vuserofcbillinfonet(), tStandbys);
    aiVisit.Receive(Cmd_SCGetOfcBillInfoByRoomIDRsp, tBill);
    aiVisit.Receive(Cmd_SCGetOfcStandByInfoListRsp, tStandbys);
  }
}

// The page must be open already, since this only changes what it lists. It leaves both lists
// empty.
void ShowLongAndEmpty(Visit& aiVisit) {
  ReceiveLists(aiVisit, 30);
  aiVisit.Show("long");
  ReceiveLists(aiVisit, 0);
  aiVisit.Show("empty");
}

void Standings(Visit& aiVisit) {
  aiVisit.PlayHands(1);
  // Done before the page opens, so that the first picture has this member on the list. The club
  // needs at least nine members here.
  aiVisit.GetDesk().GetGameRoom()->SetInsertUserSoundOnOffList(aiVisit.GetClub().GetMembers()[8].uuid());
  aiVisit.Tap("notebutton");
  aiVisit.Show();
  ShowLongAndEmpty(aiVisit);
}

void Statistics(Visit& aiVisit) {
  aiVisit.PlayHands(1);
  // Nothing here opens the statistics: dismissing the room is what brings them up.
  aiVisit.GetClub().GetDealer().Dismiss();
  aiVisit.Show("", 4000);
  ShowLongAndEmpty(aiVisit);
  // ShowLongAndEmpty has just emptied the lists, and an empty one has nothing to scroll.
  ReceiveLists(aiVisit, 30);
  aiVisit.Wait(100);
  // The scroll view is looked for beside the image, under the same parent, and not in the whole
  // scene. None of the lookups is checked, so renaming either node in the layout breaks this way.
  aiVisit.miTable.miStage.scene()
      ->find("Image_26")
      ->parent()
      ->find<stage::ScrollView>("scrollview")
      ->scrollTo(0, 35);
  aiVisit.Show("scrolled");
}

const gallery::Screens Local_Screens({"stud", "pineapple"}, {
                                                                {"*realtimesituationmainpag", Standings},
                                                                {"*matchstatisticsmainpag", Statistics},
                                                            });

void Ranking(Visit& aiVisit) {
  aiVisit.Tap("notebutton");
  aiVisit.Show();
  auto tNobody = OfRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>();
  tNobody.set_type(cowboy::ROOM_INFO_ALL_USERS);
  *tNobody.mutable_stcowboygameroominfo() = aiVisit.GetClub().GetDealer<CowboyDealer>().GetRoom();
  // Only the users are taken out; the rest of the room stays as the dealer has it, so the page
  // gets a valid room with nobody in it.
  tNobody.mutable_stcowboygameroominfo()->clear_vcowboyusergameinfonet();
  aiVisit.Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tNobody);
  aiVisit.Receive(Cmd_SCGetCowBoyStandByListRsp, OfRoom<SCGetCowBoyStandByListRsp>());
  aiVisit.Show("empty");
}

// The first of the bankers is the user.
void ReceiveBank(Visit& aiVisit, int aiCount) {
  // Sends the user's own state with aiCount bankers and as many in the queue. A count of 0 still
  // carries the user's state. Unlike Fill it adds no members, so the club must already have that
  // many.
  Club& tClub = aiVisit.GetClub();
  auto tRsp = OfRoom<SCGetBankInfosByRoomIdRsp>();
  *tRsp.mutable_stselfcowboyusergameinfonet() = *tClub.GetDealer<CowboyDealer>().GetPlayer(tClub.GetUuid());
  for (int tAt = 0; tAt < aiCount; ++tAt) {
    auto& tBanker = *tRsp.mutable_stcowboygameroombankinfos()->add_vplayerbankinfo();
    *tBanker.mutable_stuserbaseinfonet() =
        tAt == 0 ? *tClub.GetUser(tClub.GetUuid()) : tClub.GetMembers()[tAt];
    tBanker.set_bankuuid(tBanker.stuserbaseinfonet().uuid());
    tBanker.set_ltotalbankchips(20'000'000);
    // The first banker is 123,450 up, the second exactly even, and each later one is further down:
    // the 24th holds 17,284,100 of his 20,000,000. The hands as banker fall along with it, from 29
    // to 6.
    tBanker.set_lcurrentbankchips(20'000'000 + 123'450 * (1 - tAt));
    tBanker.set_ihandssincebebank(29 - tAt);
    auto& tEntry = *tRsp.mutable_stcowboygameroombankinfos()->add_vcowboyqueuedbankinfo();
    *tEntry.mutable_stuserbaseinfonet() = tClub.GetMembers()[tAt];
    tEntry.set_lbankchips(20'000'000);
  }
  aiVisit.Receive(Cmd_SCGetBankInfosByRoomIdRsp, tRsp);
}

// The table's button for it is switched off.
void RushForBanker(Visit& aiVisit) {
  Club& tClub = aiVisit.GetClub();
  aiVisit.Wait(100);
  aiVisit.Open("cowboyrushbankerpag");
  aiVisit.Show();
  // This changes the dealer's own record of the user, and must come before ReceiveBank, which
  // copies that record into its answer.
  tClub.GetDealer<CowboyDealer>().GetPlayer(tClub.GetUuid())->set_ibettimes(30);
  ReceiveBank(aiVisit, 0);
  aiVisit.Show("empty");
  aiVisit.Tap("buyrodown");
  aiVisit.Show("queued");
  ReceiveBank(aiVisit, 24);
  aiVisit.Show("long");
  const auto [tWidth, tHeight] = aiVisit.miTable.miStage.frameSize();
  if (tWidth > tHeight) return;  // both lists are on show
  // In an upright frame the lists share one place, and this button brings the bankers forward.
  aiVisit.Tap("bankerslistbtn");
  aiVisit.Show("bankers");
}

const gallery::Screens Local_CowboyScreens({"cowboy"}, {
                                                           {"cowboyrealtimesituationmainpag", Ranking},
                                                           {"cowboyrushbankerpag", RushForBanker, InLeague},
                                                       });

}  // namespace

}  // namespace tableclient
