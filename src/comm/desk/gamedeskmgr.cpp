// Creating a desk runs, before it returns, the exit of every other one and opens the new one's frame.
#include "comm/desk/gamedeskmgr.h"

#include <algorithm>

#include "comm/requests/texasrequests.h"
#include "games.h"
#include "hub.h"
#include "log.h"
#include "stage/retire.h"

namespace tableclient {

// Given: a room with a lower id, as the app's mini-game with 1, counts as one where the user sits.
constexpr std::int64_t Local_FirstTableRoomId = 101;

// The desk isn't seen until CreateGameDesk tells the scene root of it.
static std::shared_ptr<gamedeskbase> MakeDesk(const Game& aiGame, std::int64_t aiRoomId) {
  const auto tDesk = aiGame.miCreateDesk();
  // Init builds the room, so it has to run before the lines below reach into it. The id is kept
  // twice, by the desk and by its room, and both must agree.
  tDesk->Init();
  tDesk->SetGameRoomId(aiRoomId);
  tDesk->GetGameRoom()->SetGameRoomId(aiRoomId);
  return tDesk;
}

gamedeskbase* GameDeskMgr::CreateGameDesk(int aiGameType, const NewDesk& aiData) {
  const Game* tGame = FindGame(aiGameType);
  // Returns before anything is closed, so an unknown game leaves the open tables alone.
  if (!tGame) return nullptr;
  const std::int64_t tRoomId = aiData.aiGameRoomId;
  ForEachDesk([=, this](const gamedeskbase& aiDesk) {
    if (aiDesk.GetGameRoomId() != tRoomId) RemoveGameDesk(aiDesk.GetGameRoomId());
  });
  // Raised for a new desk too, but only a desk that is entered again is told: with the first desk
  // it becomes 101, and entering that room once more sends 102.
  ++miZOrder;
  if (gamedeskbase* tOpen = GetGameDesk(tRoomId)) {
    tOpen->GetEventMgr().Dispatch(
        {SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_ZORDER_MSG, {}, DeskZOrder{miZOrder}});
    return tOpen;
  }
  const auto tDesk = MakeDesk(*tGame, tRoomId);
  // Listed before the room is filled and the hub is told, so whoever looks the desk up by its id
  // from there on finds it.
  miDeskList[tRoomId] = tDesk;
  gameroombase& tRoom = *tDesk->GetGameRoom();
  tRoom.StoreGameRoomInfo(aiData.aiGameRoomInfo);
  tRoom.OnNewTable();  // takes over the host's mutes, but for hold'em
  if (tRoom.IsTournamentTable()) miMttDeskList[aiData.aiMttGameRoomId] = tRoomId;
  G_Hub->miArrivals.SetOpen(tRoomId);
  G_Hub->GetHubEvent().Dispatch({SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG, {}, OpenedDesk{tDesk.get()}});
  return GetGameDesk(tRoomId);  // none if it has gone again meanwhile
}

gamedeskbase* GameDeskMgr::ChangeMTTGameRoomIDSocietyGameRoomId(
    std::int64_t aiMttGameRoomId, std::int64_t aiNewRoomId,
    const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) {
  // Two lookups, from tournament to room and from room to desk. If either fails, tOld is the end
  // of miDeskList and nothing has been changed.
  const auto tEntry = miMttDeskList.find(aiMttGameRoomId);
  const auto tOld = tEntry == miMttDeskList.end() ? miDeskList.end() : miDeskList.find(tEntry->second);
  if (tOld == miDeskList.end()) {
    My_Scrp_log(" file=[gamedeskmgr] fun=[ChangeMTTGameRoomID]; tOldGameRoomId no exist   aiGameRoomId=" +
                std::to_string(aiNewRoomId));
    return nullptr;
  }
  const auto tDesk = tOld->second;
  // The key of a map entry can't be altered, so the desk is taken out and put in again; tDesk
  // keeps it alive in between. Erasing first also makes this work when the new id equals the old
  // one.
  miDeskList.erase(tOld);
  tDesk->SetGameRoomId(aiNewRoomId);
  tDesk->GetGameRoom()->SetGameRoomId(aiNewRoomId);
  tDesk->GetGameRoom()->StoreGameRoomInfo(aiRoomInfo);
  tDesk->GetGameRoom()->OnNewTable();
  miDeskList[aiNewRoomId] = tDesk;
  G_Hub->miArrivals.SetOpen(aiNewRoomId);
  // If tournament 7 moves from room 500 to 620, the desk has gone from key 500 to 620 above, and
  // here the entry of 7 turns from 500 to 620.
  tEntry->second = aiNewRoomId;
  // Sent at the end, when both maps, the desk and the room hold the new id.
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_NOTIFY_MTT_UPDATE_BULLET_BUTTON_MSG});
  return tDesk.get();
}

void GameDeskMgr::RemoveGameDesk(std::int64_t aiRoomId) {
  const auto tAt = miDeskList.find(aiRoomId);
  if (tAt == miDeskList.end())
    return My_Scrp_log(" file=[gamedeskmgr] fun=[removedesk]; no exist   aiGameRoomId=" +
                       std::to_string(aiRoomId));
  // A copy of the pointer, which keeps the desk alive after its entry has been erased.
  const auto tDesk = tAt->second;
  RunProtected("the exit", [&] { tDesk->OnExit(); });  // whatever fails there, the desk goes
  // gamedeskbase::Update looks at this after the events and screens have run, and leaves out the
  // hand state machine of a desk that was closed among them.
  tDesk->GetEventMgr().Close();
  // By id and not by tAt, since the exit above may have changed the map.
  miDeskList.erase(aiRoomId);
  // The map is keyed by tournament, so the room is searched for among the values. A table outside
  // a tournament has no entry, and nothing is erased.
  const auto tEntry =
      std::ranges::find(miMttDeskList, aiRoomId, [](const auto& aiPair) { return aiPair.second; });
  if (tEntry != miMttDeskList.end()) miMttDeskList.erase(tEntry);
  stage::retire(tDesk);  // the call may come from one of its own screens
}

// Starts from the first entry each time instead of stepping on, because one exit may remove other
// desks too.
void GameDeskMgr::RemoveALLGameDesk() {
  while (!miDeskList.empty()) RemoveGameDesk(miDeskList.begin()->first);
}

gamedeskbase* GameDeskMgr::GetGameDesk(std::int64_t aiRoomId) const {
  const auto tAt = miDeskList.find(aiRoomId);
  return tAt == miDeskList.end() ? nullptr : tAt->second.get();
}

gamedeskbase* GameDeskMgr::GetGameDeskFromMTTGameRoomId(std::int64_t aiMttGameRoomId) const {
  const auto tAt = miMttDeskList.find(aiMttGameRoomId);
  return tAt == miMttDeskList.end() ? nullptr : GetGameDesk(tAt->second);
}

std::int64_t GameDeskMgr::GetCurGameRoomId() const {
  // The map is sorted, so with several desks this would be the lowest room id.
  return miDeskList.empty() ? 0 : miDeskList.begin()->first;
}

int GameDeskMgr::OnGetIsSitDown() const {
  // With rooms 1 and 500 open, 1 counts as it is and 500 decides: the result is 1 if the own user
  // is in that desk, else 0. An empty list gives 1.
  return std::ranges::all_of(miDeskList, [](const auto& aiEntry) {
    const gameroombase& tRoom = *aiEntry.second->GetGameRoom();
    return aiEntry.first < Local_FirstTableRoomId || tRoom.GetIsInCurDesk(tRoom.GetUuid());
  });
}

template <class Work>
void GameDeskMgr::ForEachDesk(Work aiWork) {
  // A desk may go while the others are being served; it stays alive while it is served.
  for (auto tAt = miDeskList.begin(); tAt != miDeskList.end();) {
    const std::int64_t tRoomId = tAt->first;
    const auto tDesk = tAt->second;
    aiWork(*tDesk);
    // Looks up the next higher id afresh, so it doesn't matter whether the served desk is still
    // listed. If 500 removes itself, 620 comes next; a desk added meanwhile as 550 is served too,
    // one added as 300 is not.
    tAt = miDeskList.upper_bound(tRoomId);
  }
}

void GameDeskMgr::OnCloseComment() {
  ForEachDesk([](gamedeskbase& aiDesk) {
    CClientPlatform& tHost = Host();
    const std::int64_t tRoomId = aiDesk.GetGameRoomId();
    // Ends the turn of this desk alone; the loop goes on with the next one.
    if (tRoomId < Local_FirstTableRoomId) return;
    if (tHost.GetCommentOnOff(G_Hub->GamegLobal->GetCurClubId(), tRoomId) > 0) tHost.CloseComment();
  });
}

void GameDeskMgr::Update(float aiSeconds) {
  ForEachDesk([=](gamedeskbase& aiDesk) { aiDesk.Update(aiSeconds); });
}

void GameDeskMgr::FitView() {
  ForEachDesk([](gamedeskbase& aiDesk) { aiDesk.FitView(); });
}

void GameDeskMgr::SendEventToAllGameDesk(Event&& aiEvent) {
  // A named rvalue reference is an lvalue, so the event is not moved into the first desk and the
  // others get it as well.
  ForEachDesk([&](gamedeskbase& aiDesk) { aiDesk.GetEventMgr().Dispatch(aiEvent); });
}

void GameDeskMgr::SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent) {
  // If no desk of that room is open, the event is dropped.
  if (gamedeskbase* tDesk = GetGameDesk(aiRoomId)) tDesk->GetEventMgr().Dispatch(aiEvent);
}

void GameDeskMgr::SendAllDelayFoldData() {
  ForEachDesk([](gamedeskbase& aiDesk) {
    const gameroombase& tRoom = *aiDesk.GetGameRoom();
    const auto tFold = tRoom.GetDelayFoldData();
    if (!tFold) return;
    // Given: the line names the file and function of the caller.
    My_Scrp_log(" file=[hub] fun=[OnApplicationDidEnterBackground];=====CSGameAction,DelayFold");
    // The room is const here, so the choice stays stored until SetDelayFoldData forgets it.
    SendDelayFold(tRoom, *tFold);
  });
}

void GameDeskMgr::SetDelayFoldData() {
  ForEachDesk([](gamedeskbase& aiDesk) { aiDesk.GetGameRoom()->SetDelayFoldData(std::nullopt); });
}

void GameDeskMgr::EmptyWinOddsDataList() {
  ForEachDesk([](gamedeskbase& aiDesk) { aiDesk.GetGameRoom()->EmptyWinOddsDataList(); });
}

// An awaited table comes first, and then no open desk is asked. The desk made for the request
// never enters miDeskList, and the pointer returned by MakeDesk ends with the statement. FindGame
// must know the awaited game, as its result is followed unchecked.
void GameDeskMgr::GetAllGameRoomInfo() {
  // The answer to entering may have been missed. Only a desk knows how its game asks: one is made for that.
  if (const auto* tAwaited = G_Hub->miArrivals.GetAwaited())
    return MakeDesk(*FindGame(tAwaited->miGameType), tAwaited->miRoomId)->ResetGameRoomInfo();
  ForEachDesk([](gamedeskbase& aiDesk) { aiDesk.ResetGameRoomInfo(); });
}

void GameDeskMgr::ClearAllGameRoomState() {
  ForEachDesk([](gamedeskbase& aiDesk) {
    // A desk may have no hand state machine; gamedeskbase::Update allows for that too.
    if (aiDesk.GetRoomStateMgr()) aiDesk.GetRoomStateMgr()->ClearGameRoomState();
  });
}

void GameDeskMgr::ClearAllGameRoomStateChangeList() {
  ForEachDesk([](gamedeskbase& aiDesk) {
    if (aiDesk.GetRoomStateMgr()) aiDesk.GetRoomStateMgr()->ClearGameRoomStateChangeList();
  });
}

void GameDeskMgr::NotifyClubBuyinMsg() {
  ForEachDesk([](gamedeskbase& aiDesk) {
    // Desks for which this is false hear nothing.
    if (aiDesk.GetGameRoom()->GetIsLeagueID())
      aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_NOTYFY_CLUB_BUYIN_MSG});
  });
}

void GameDeskMgr::ShopToGame() {
  ForEachDesk([](gamedeskbase& aiDesk) { aiDesk.ShopToGame(); });
}

}  // namespace tableclient
