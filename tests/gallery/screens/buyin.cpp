// The dialogs of buying in, in every kind of room, with the application, the shop prompt and the badges.
#include "comm/buyin/gotoshoppag.h"
#include "desktop/club/petitions.h"
#include "desktop/cowboy/cowboydealer.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "gallery/gallery.h"
#include "proto/TavorinHttpClub.pb.h"

namespace tableclient {

namespace {

// Leads a table to each buy-in dialog by the way that fits it: a tap on a seat, an event sent to
// the desk, or a seat that the dealer marks as having to buy. In() makes the function that sets up
// the table before it opens, with the kind of room and whether the user already has a stake. The
// ways ask for the game where button names or dealer types differ, so that the lists at the end
// can share them between games.
auto In(RoomKind aiRoom, bool aiIsStaked = true) {
  return [=](TableOptions& aiTable) {
    aiTable.miRoom = aiRoom;
    aiTable.miStakesUser = aiIsStaked;
  };
}

void Ask(Visit& aiVisit, BUY_TYPE aiKind) {
  aiVisit.Wait(300);
  aiVisit.GetDesk().GetEventMgr().NextDispatch(
      {PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{aiKind}});
  aiVisit.Wait(100);
}

bool IsCowboy(Visit& aiVisit) { return aiVisit.GetClub().GetOptions().miGame == "cowboy"; }

void SitDown(Visit& aiVisit) { aiVisit.Tap(IsCowboy(aiVisit) ? "btn_join" : "sitdownbutton"); }

void TopUp(Visit& aiVisit) { Ask(aiVisit, BUY_TYPE_TOPUP); }

void TopUpThroughAClub(Visit& aiVisit) {
  TopUp(aiVisit);
  aiVisit.Tap("choosepanel");
}

// The client asks for its room, and so hears that the own seat has to buy.
void RunShort(Visit& aiVisit) {
  aiVisit.Wait(300);
  Club& tClub = aiVisit.GetClub();
  // Stamps the seat with the club's clock and hands it back, so that the game's own flag can be
  // set in the same expression.
  const auto tBegin = [&](auto* aiSeat) {
    return aiSeat->set_lforcedbuyinentertime(tClub.GetClock()), aiSeat;
  };
  // The games keep their seats in different message types with differently named flags, so the
  // dealer's type decides. Whatever is neither stud nor pineapple is taken to be cowboy.
  if (auto* tStud = dynamic_cast<StudDealer*>(&tClub.GetDealer())) {
    tBegin(tStud->GetOwnSeat())->set_binprebuyin(1);
  } else if (auto* tPineapple = dynamic_cast<PineappleDealer*>(&tClub.GetDealer())) {
    tBegin(tPineapple->GetOwnSeat())->set_binforcedbuyin(1);
    tPineapple->GetBase().set_benableexitanytime(0);
  } else {
    tBegin(tClub.GetDealer<CowboyDealer>().GetPlayer(tClub.GetUuid()))->set_binprebuyin(1);
  }
  // Has to follow the changes to the seat, since the client learns of them from the answer.
  aiVisit.GetDesk().ResetGameRoomInfo();
  Ask(aiVisit, BUY_TYPE_FORCED);  // which no cowboy table does by itself
}

// Builds on the top-up through a club, so the dialog with the button is already open when it is
// tapped.
void Apply(Visit& aiVisit) {
  TopUpThroughAClub(aiVisit);
  aiVisit.Tap(IsCowboy(aiVisit) ? "applaybutton" : "bg_btnaddclubcoin");
}

void Prompt(Visit& aiVisit) {
  aiVisit.Open("*gotoshoppag", ShopPrompt{SHOP_NEED_COINS});
  aiVisit.Show();
  // The prompt is opened again with another need. The state name keeps this showing apart from the
  // first.
  aiVisit.Open("*gotoshoppag", ShopPrompt{SHOP_NEED_DIAMONDS});
  aiVisit.Show("diamonds");
}

void PromptForLuckyCoins(Visit& aiVisit) {
  aiVisit.Open("*gotoshoppag", ShopPrompt{SHOP_NEED_LUCKY_COINS});
  aiVisit.Show("lucky");
}

void LetBothWait(Visit& aiVisit) {
  aiVisit.GetClub().GetService<Petitions>().LetAskForBuyIn();
  // The own application for credit goes to the club as a request, without a screen, and joins the
  // petition for a buy-in made above.
  TavorinHttpClub_pb::CSUserApplyLeagueCreditCoin tRequest;
  tRequest.set_uuid(aiVisit.GetClub().GetUuid());
  tRequest.set_lclubid(Club::CLUB_ID);
  tRequest.set_lcreditcoid(100);
  aiVisit.Wait(300);
  aiVisit.GetClub().Request(TavorinCmd_pb::Cmd_CSUserApplyLeagueCreditCoin, tRequest.SerializeAsString());
  aiVisit.Show("", 1000);
}

// The sitdown entries pass false to In, so that the user comes without a stake and taking a seat
// asks for a buy-in.
const gallery::Screens Local_Screens({"stud", "pineapple", "cowboy"},
                                     {{"*sitdownbuypag", SitDown, In(RoomKind::Plain, false)},
                                      {"*buypag", TopUp},
                                      {"*popbuypag", RunShort},
                                      {"*sitdownbuyunionpag", SitDown, In(RoomKind::League, false)},
                                      {"*buyunionpag", TopUpThroughAClub, In(RoomKind::League)},
                                      {"*popbuyunionpag", RunShort, In(RoomKind::League)},
                                      {"*gotoshoppag", Prompt},
                                      {"*controlbuyinmsgpag", LetBothWait, In(RoomKind::League)}});
const gallery::Screens Local_Seated({"stud", "pineapple"},
                                    {{"*buyunioncoinpag", Apply, In(RoomKind::League)}});
// The cowboy game has *gotoshoppag in the first list too. There it shows coins and diamonds, here
// the state lucky.
const gallery::Screens Local_Cowboy({"cowboy"},
                                    {{"*sitdownbuyplatformpag", SitDown, In(RoomKind::Platform, false)},
                                     {"*buyplatformpag", TopUp, In(RoomKind::Platform)},
                                     {"*popbuyplatformpag", RunShort, In(RoomKind::Platform)},
                                     {"*applyleaguecoinpag", Apply, In(RoomKind::League)},
                                     {"*gotoshoppag", PromptForLuckyCoins}});

}  // namespace

}  // namespace tableclient
