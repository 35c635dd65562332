#include "cowboypoker/game/gamedeskcowboy.h"

#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/uimgrcowboy.h"
#include "hub.h"

namespace tableclient {
namespace {
const TableGame Local_Game{MSG_TYPE_BASE_COWBOY, "cowboy", CowboyThemeTables};
}

gamedeskcowboy::gamedeskcowboy() : tabledeskof(Local_Game) {}

void gamedeskcowboy::Init() {  // in this order, as each member reads those before it
  miGameRoom = std::make_unique<gameroomcowboy>();
  miRequests = std::make_unique<cowboyrequests>(*GetGameRoom());
  miUiMgr = std::make_unique<uimgrcowboy>(*this);
  miRoomStateMgr = std::make_unique<cowboy::roomstatemgr>(*this);
  miCowboyBuyMgr = std::make_unique<buymgr>(*this, [this] { return GetGameRoom()->IsPlatformRoom(); });
  tabledeskof::Init();
}

void gamedeskcowboy::GoOnFrom(const gamedeskcowboy& aiFormer) {
  GetGameRoom()->GoOnFrom(*aiFormer.GetGameRoom());
  miOwnRecord.GoOnFrom(aiFormer.miOwnRecord);
  GetRoomStateMgr()->GoOnFrom(*aiFormer.GetRoomStateMgr());
}

void gamedeskcowboy::AskForFirstChips() {
  if (GetGameRoom()->GetMyRemainChip() < 1) NextOpenBuyin(BUY_TYPE_SITDOWN);
}

void gamedeskcowboy::RemoveUser(std::int64_t aiUuid) {
  UpdateSeats([=](playercowboy& aiUsers) { aiUsers.RemoveUserInfoByUuid(aiUuid); });
  miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG});
  if (aiUuid != GetGameRoom()->GetUuid()) return;
  NextOpenBuyin(BUY_TYPE_CLOSE_ALL);  // closes the dialog for chips, if one is open
  // Given; dormant, as nobody hears it.
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_CLEAR_OPERATION_FLAG_MSG});
}

void gamedeskcowboy::ShowTip(const char* aiTextKey) {
  miEventMgr.NextDispatch(
      {GAME_MSG_POPUP_PAG, PagName("weaktipspag"), WeakTips{GetThemeTables().Text(aiTextKey)}});
}

void gamedeskcowboy::End(bool aiIsToTell) {
  const bool tHasToPlay = GetRoomStateMgr()->HasToPlayOut();
  GetGameRoom()->miDelayMessageOverPag = tHasToPlay;  // by this the hand state machine calls EndGame again
  if (tHasToPlay) return;
  G_Hub->GamegLobal->SetIsOverGmaeState(true);  // from now on nobody buys chips or turns the table
  if (!aiIsToTell) return;
  const cowboy::RoomClosed tClosed{GetThemeTables().Text(miEndReasonKey)};
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG, {}, tClosed});
}

}  // namespace tableclient
