#include "pofcpoker/game/gamedeskpofc.h"

#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/uimgrpofc.h"
#include "pofcpoker/pofceventdata.h"
#include "pofcpoker/pofctheme.h"

namespace tableclient {
namespace {
// miWaitsForAnswers: a loading page covers the table until a bought arrangement of cards comes.
const TableGame Local_Game{MSG_TYPE_BASE_POFC, "pofc", PofcThemeTables, /*miWaitsForAnswers=*/true};
}  // namespace

gamedeskpofc::gamedeskpofc() : tabledeskof(Local_Game) {}

void gamedeskpofc::Init() {
  miGameRoom = std::make_unique<gameroompofc>();  // first: the requests take it
  miRequests = std::make_unique<pofcrequests>(*GetGameRoom());
  miUiMgr = std::make_unique<uimgrpofc>(*this);
  miRoomStateMgr = std::make_unique<roomstatemgrbase>(*this);
  miPofcBuyMgr = std::make_unique<buymgr>(*this);  // opens the dialogs for chips
  tabledeskof::Init();
}

void gamedeskpofc::ShowPokerMarkerPag(bool aiIsShown) {
  miEventMgr.NextDispatch({aiIsShown ? GAME_MSG_POPUP_PAG : GAME_MSG_CLOSE_PAG, "pofcpokermarkerpag"});
  if (aiIsShown) miEventMgr.NextDispatch({MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG});  // greys used cards
}

void gamedeskpofc::UpdateDeskLogo() {
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_POFC_NOTIFY_HIDE_OR_SHOW_DESK_LOGO_MSG,
                           {},
                           pofc::DeskLogo{GetGameRoom()->GetIsFantasyState()}});
}

}  // namespace tableclient
