#include "cowboypoker/game/gamedeskcowboy.h"

#include "comm/desk/gamedeskmgr.h"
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

// A room is passed if pushes have led the table further since the client asked for it. In any room the own
// user may be outdated: he has bet, and the answer with his 900 chips was quicker than the room, which still
// gives him 1000. miOwnRecord corrects that by the records that the table has, so it comes before ShowRoom
// replaces them. miSentBets comes last: it forgets the own bets on their way that the table's record has now.
void gamedeskcowboy::TakeWholeRoom(const RoomInfo& aiRoom, std::int64_t aiAskedAt) {
  GetGameRoom()->SetMyUserInfo(aiRoom->stselfcowboyusergameinfonet());  // given; nobody reads it
  const bool tIsPassed = GetRoomStateMgr()->IsPassedRoom(*aiRoom, aiAskedAt);
  if (tIsPassed) {  // only what the room tells of the own user counts, if that is news
    miOwnRecord.TakePassedRoom(aiRoom, aiAskedAt);
  } else {
    miOwnRecord.TakeRoom(aiRoom, aiAskedAt);
    GetRoomStateMgr()->ShowRoom(aiRoom, aiAskedAt);
  }
  GetGameRoom()->miSentBets.Settle(*aiRoom);
  if (!tIsPassed) return;  // ShowRoom has redrawn all
  miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  // An open review or trend map asks anew: the answer to it may have been lost.
  miEventMgr.NextDispatch({GAME_MSG_RECONNECT_UPDATE_MSG});
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_REQUEST_ALL_HAND_HISTORY_MSG});
}

// The push waits for its turn to play, but what it tells of the own user shows at once: it may have come
// before the answer to joining or to buying chips. The steps keep the same order as above.
void gamedeskcowboy::TakePush(const cowboy::StateChange& aiPush) {
  const RoomInfo tRecord(aiPush, aiPush->mutable_stcowboygameroominfo());
  gameroomcowboy& tRoom = *GetGameRoom();
  const bool tWasIn = tRoom.GetStateStandby();
  const std::int64_t tChips = tRoom.GetMyRemainChip();
  const bool tHasOwnNews = miOwnRecord.TakePush(tRecord);
  GetRoomStateMgr()->AddGameRoomStateChange(aiPush);
  if (tHasOwnNews) tRoom.miSentBets.Settle(*tRecord);
  const bool tIsSeatChanged = tRoom.GetStateStandby() != tWasIn || tRoom.GetMyRemainChip() != tChips;
  if (tIsSeatChanged) miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

// The new desk begins with the newest record of this one, which may still wait here.
gamedeskcowboy& gamedeskcowboy::Turn() const {
  const std::int64_t tRoomId = GetGameRoomId();
  const RoomInfo tNewest = GetRoomStateMgr()->GetNewestRoomInfo();
  const bool tToLandscape = !cowboy::GetCowBoyIsLandscape();
  G_Hub->miArrivals.AllowRetry();               // after an error the turned table is opened anew
  G_Hub->GetGameDeskMgr().RemoveALLGameDesk();  // this one lives on until the frame ends
  cowboy::SetCowBoyIsLandscape(tToLandscape);
  G_Hub->TurnView(tToLandscape ? VIEW_ROTATE_LANDSCAPE : VIEW_ROTATE_PORTRAIT);
  auto& tDesk = static_cast<gamedeskcowboy&>(
      *G_Hub->GetGameDeskMgr().CreateGameDesk(GAME_TYPE_COWBOY, {tRoomId, tNewest}));
  tDesk.GoOnFrom(*this);
  return tDesk;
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

void gamedeskcowboy::EndGame() {
  if (!GetGameRoom()->GetIsDealerBoom()) return TellEnd();
  EndIfPlayedOut();  // the bank is bust: an animation plays, and then the scene tells the player
}

void gamedeskcowboy::TellEnd() {
  if (!EndIfPlayedOut()) return;
  const cowboy::RoomClosed tClosed{GetThemeTables().Text(miEndReasonKey)};  // a tap on it closes the table
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG, {}, tClosed});
}

bool gamedeskcowboy::EndIfPlayedOut() {
  const bool tHasToPlay = GetRoomStateMgr()->HasToPlayOut();
  GetGameRoom()->miDelayMessageOverPag = tHasToPlay;             // asks the hand state machine for EndGame
  if (!tHasToPlay) G_Hub->GamegLobal->SetIsOverGmaeState(true);  // nobody buys chips or turns the table now
  return !tHasToPlay;
}

}  // namespace tableclient
