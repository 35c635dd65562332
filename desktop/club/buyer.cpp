// The buyer takes the least that is sold, through the first club.
#include "desktop/club/buyer.h"

#include <stdexcept>

#include "comm/desk/tabledesk.h"
#include "desktop/club/cashier.h"
#include "desktop/club/club.h"
#include "desktop/club/credit.h"
#include "hub.h"
#include "stage/controls.h"
#include "stage/stage.h"
#include "stage/touches.h"

namespace tableclient {
namespace {
constexpr std::int64_t BETWEEN_STEPS = 300;  // milliseconds
constexpr std::int64_t PATIENCE = 20'000;

const tabledesk* GetDesk() { return dynamic_cast<const tabledesk*>(G_Hub->GetGameDesk(Club::ROOM_ID)); }

bool IsAwaitingApproval() { return GetDesk() && GetDesk()->GetGameRoom()->GetIsWaitingBuyinConfirmation(); }

// The root of the first of these screens that is open.
const stage::Node* FindOpen(std::initializer_list<const char*> aiNames) {
  const tabledesk* tDesk = GetDesk();
  for (const char* tName : aiNames) {
    const uibase* tPag = tDesk ? tDesk->GetUiMgr()->GetUiObj(tDesk->PagName(tName)) : nullptr;
    if (tPag) return tPag->GetRootNode();
  }
  return nullptr;
}

const stage::Node* FindWayToShop() { return FindOpen({"gotoshoppag"}); }
const stage::Node* FindApplication() { return FindOpen({"buyunioncoinpag", "applyleaguecoinpag"}); }
// Not popbuyplatformpag: only the cowboy game has platform rooms, and its dealer forces nobody to buy.
const stage::Node* FindBuyIn() {
  return FindOpen({"sitdownbuypag", "sitdownbuyunionpag", "sitdownbuyplatformpag", "buypag", "buyunionpag",
                   "buyplatformpag", "popbuypag", "popbuyunionpag"});
}

// At the widget's place, as a tap by name may find another one: dialogs that lie over each other name their
// widgets alike.
void Touch(const stage::Node& aiDialog, std::string_view aiWidget) {
  const stage::Node& tWidget = *aiDialog.find(aiWidget);
  const stage::Vec2 tPlace = tWidget.toScreen({tWidget.size().width / 2, tWidget.size().height / 2});
  stage::Touches::instance().drag(tPlace, tPlace);
}
}  // namespace

bool Buyer::Play(const char* aiSeatWidget) {
  const std::int64_t tNow = miClub.GetClock();
  if (FindBuyIn()) miWantsChips = false;  // from here on the open dialog keeps the buyer busy
  if (!IsBusy()) {
    miBusySince.reset();
    miNextStep = tNow + BETWEEN_STEPS;
    return false;
  }
  if (!miBusySince) miBusySince = tNow;
  if (tNow > *miBusySince + PATIENCE) throw std::runtime_error("the player gets no seat or no chips");
  if (tNow >= miNextStep) {
    miNextStep = tNow + BETWEEN_STEPS;
    TakeStep(aiSeatWidget);
  }
  return true;
}

bool Buyer::IsBusy() const {
  return miWantsChips || !miClub.IsPlaying(miClub.GetUuid()) || IsAwaitingApproval() || FindBuyIn() ||
         FindApplication() || FindWayToShop();
}

void Buyer::TakeStep(const char* aiSeatWidget) {
  stage::Stage& tStage = stage::Stage::current();
  if (IsAwaitingApproval()) return;
  if (const stage::Node* tPrompt = FindWayToShop()) {
    Touch(*tPrompt, "okbutton");
    miWantsChips = true;  // after the shop not every table opens the buy-in dialog again
  } else if (const stage::Node* tApplication = FindApplication()) {
    Touch(*tApplication, "buyslider");  // in its middle: half of the most
    Touch(*tApplication, "buybutton");
  } else if (const stage::Node* tDialog = FindBuyIn()) {
    Buy(*tDialog);
  } else if (!miClub.IsPlaying(miClub.GetUuid())) {
    tStage.tap(aiSeatWidget);
  } else if (!tStage.tap("supplementrow/blankbutton")) {
    tStage.tap("operationbutton");  // the menu with that row
  }
}

// Buys, or taps the button for more coins where the wallet holds too little. (The cowboy game's dialogs call
// it "applaybutton".) Plain coins are tried even then: the server's refusal leads to the shop.
void Buyer::Buy(const stage::Node& aiDialog) {
  if (aiDialog.find("choosepanel")) Touch(aiDialog, "choosepanel");  // the first club shall pay
  const Cashier& tCashier = miClub.GetService<Cashier>();
  const Wallets::Purse tPurse = tCashier.GetPurse(Club::CLUB_ID);
  const std::int64_t tPrice = tCashier.GetLeastPrice().GetPartOf(tPurse);
  if (tPurse == Wallets::COINS || miClub.GetWallets().Get(tPurse) >= tPrice) {
    Touch(aiDialog, aiDialog.find("buybutton") ? "buybutton" : "buydelaybutton");  // in a forced buy-in
  } else if (miClub.GetService<Credit>().CountApplications() == 0) {
    Touch(aiDialog, aiDialog.find("applaybutton") ? "applaybutton" : "btnaddclubcoin");
  }
}

}  // namespace tableclient
