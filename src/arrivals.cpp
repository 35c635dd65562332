#include "arrivals.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/requests/roomrequests.h"
#include "games.h"
#include "hallscene/gamemain.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "stage/files.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
bool IsOpen(const arrivals::Table& aiTable) { return G_Hub->GetGameDesk(aiTable.miRoomId) != nullptr; }

// The one that is open, though the host may not have started it.
arrivals::Table GetOpenTable() {
  return {.miGameType = G_Hub->GamegLobal->GetGameType(),
          .miLanguage = G_Hub->GamegLobal->GetCurrentLanguage(),
          .miRoomId = G_Hub->GetGameDeskMgr().GetCurGameRoomId(),
          .miClubId = G_Hub->miClubId};
}

int ChooseViewRotate(int aiGameType) {
  const bool tMayTurn = aiGameType == GAME_TYPE_COWBOY && GAME_COWBOY_ENABLE_LANDSCAPE;
  if (tMayTurn && stage::preference("cowboyrotation") == "landscape") return VIEW_ROTATE_LANDSCAPE;
  const auto* tUsual = std::ranges::find(GAME_TYPE_ENUM_VIEW_ROTATE, aiGameType, &GameViewRotate::miGameType);
  return tUsual == std::end(GAME_TYPE_ENUM_VIEW_ROTATE) ? VIEW_ROTATE_PORTRAIT : tUsual->miViewRotate;
}
}  // namespace

void arrivals::Start(const Table& aiTable) {
  if (!FindGame(aiTable.miGameType))  // an open table goes on: nothing would bring it back
    return My_Scrp_log(" file=[hub] fun=[SetPokerGame]; there are no tables of game", aiTable.miGameType);
  const std::size_t tOpen = G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom() ? 0 : 1;
  // If no other table is awaited, answers that are still due count as lost: or this one's refusal would be
  // taken for them, and leave the player waiting here. The same holds if the other's room was refused.
  if (miTables.size() == tOpen || miGiveUpAt > 0) Forget();
  if (miTables.empty() && tOpen > 0) miTables.push_back(GetOpenTable());
  miTables.push_back(aiTable);
  ++miAnswersDue[aiTable.miGameType];
  BeginCurrent();
}

const arrivals::Table* arrivals::GetAwaited() const {
  return miTables.empty() || IsOpen(miTables.back()) ? nullptr : &miTables.back();
}

void arrivals::TakeUpCurrent() {
  const Table tTable = miTables.back();
  AllowRetry();
  G_Hub->miClubId = tTable.miClubId;
  G_Hub->SetPokerTypeFromOtherGame(tTable.miGameType);
  G_Hub->GamegLobal->SetIsStopSendPake(false);  // dormant
  G_Hub->GamegLobal->SetCurrentLanguage(tTable.miLanguage);
  G_Hub->GamegLobal->SetGlobalCurData(tTable.miRoomId);
  Host().ChangeGameRoomId(tTable.miRoomId, tTable.miClubId);
  G_Hub->TurnView(ChooseViewRotate(tTable.miGameType));
}

void arrivals::BeginCurrent() {
  TakeUpCurrent();
  GameMain& tGameMain = *G_Hub->GetGameMain();
  stage::Stage::current().runScene(tGameMain.GetScene());
  G_Hub->miNetMgr->RemoveAllPackage();
  // From now on a push counts as asked for at this moment, so the answer to any later request is newer.
  G_Hub->miNetMgr->miOpenRequests.BeginTable(miTables.back().miRoomId);
  tGameMain.SetTransitionLanguage(miTables.back().miLanguage);  // given: before the settings are read
  gameglobal& tGlobal = *G_Hub->GamegLobal;
  tGlobal.InitSelfGlobalSetting();
  tGlobal.InitGameMute();
  tGlobal.EmptyUserBaseInfoList();
  tGlobal.EmptyPushSystemMsgList();
}

void arrivals::OnEntered(std::int64_t aiRoomId) {
  SetOpen(aiRoomId);  // a new desk has done so already, one that was open before hasn't
  gameglobal& tGlobal = *G_Hub->GamegLobal;
  tGlobal.SetIsOverGmaeState(false);   // set if the table that the player comes from has closed
  if (GetAwaited()) return;            // one that was started later: it stays the current table
  tGlobal.SetGlobalCurData(aiRoomId);  // takes the club from the host's GetChatData
  Host().ChangeGameRoomId(aiRoomId, tGlobal.GetCurClubId());  // given: that one, not the one of the start
}

void arrivals::SetOpen(std::int64_t aiRoomId) {
  // Of two starts of a room the last counts: the answer to the first may have been lost.
  const auto tOpen = std::ranges::find(miTables.rbegin(), miTables.rend(), aiRoomId, &Table::miRoomId);
  if (tOpen != miTables.rend()) {
    miTables.erase(miTables.begin(), std::prev(tOpen.base()));  // what was started later still waits
  } else {
    miTables.clear();  // the host hasn't started it: so nothing tells what was started later
  }
  miAnswersDue.clear();
  miAnswersMissed = 0;
  miGiveUpAt = 0;
  for (const Table& tTable : miTables) {
    if (!IsOpen(tTable)) ++miAnswersDue[tTable.miGameType];
  }
}

// Once all entries to the game's tables are refused, none of them will open. Until then one still may, though
// the answer that lets the player in may have been lost: so the client asks for the last table's room.
void arrivals::OnEntryRefused() {
  const int tGame = G_Hub->GamegLobal->GetGameType();  // only its answers are heard
  int& tAnswersDue = miAnswersDue[tGame];
  if (tAnswersDue == 0) return;  // the same refusal has come twice
  if (--tAnswersDue > 0) return G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
  std::erase_if(miTables,
                [=](const Table& aiTable) { return aiTable.miGameType == tGame && !IsOpen(aiTable); });
  // Given: if no table is left, the app takes the screen back: it asked to enter, and hears the refusal, too.
  if (!miTables.empty()) GoBack();
}

void arrivals::OnEntryMissed() {
  if (GetAwaited()) ++miAnswersMissed;
}

void arrivals::OnRoomRefused() {
  if (miTables.size() > 1) {
    miTables.pop_back();  // miAnswersDue stays: the answer to entering the table may still come
    return GoBack();
  }
  if (miAnswersDue[miTables.back().miGameType] <= miAnswersMissed) return GiveUp();
  if (miGiveUpAt > 0) return;
  miGiveUpAt = Hub::GetSteadyMilliTime() + openrequests::LONGEST_ANSWER;
  GetOpenRequests().Settle(Asked::Room);  // or Update waits for one that a dead line has swallowed
}

void arrivals::GiveUp() {
  const std::int64_t tRefused = miTables.back().miRoomId;
  Forget();
  CloseTable(tRefused);  // the app may have seen the player let in: so it is told to take the screen back
}

void arrivals::GoBack() {
  TakeUpCurrent();
  G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();  // its packets may have been missed meanwhile
}

void arrivals::Update() {
  gamedeskbase* tDesk = miTables.empty() ? nullptr : G_Hub->GetGameDesk(miTables.back().miRoomId);
  const bool tHasHeardAll = tDesk && !tDesk->GetEventMgr().HasQueued();
  if (tHasHeardAll) miIsRetryLeft = false;  // it has opened, and goes on after an error
  // If the client has asked for the room once more, as after a reconnection, that answer counts, too.
  const bool tIsTimeUp = miGiveUpAt > 0 && Hub::GetSteadyMilliTime() >= miGiveUpAt;
  if (tIsTimeUp && GetAwaited() && !IsUnsettled(Asked::Room)) GiveUp();
}

void arrivals::OnError() {
  if (!miIsRetryLeft || miTables.empty()) return;
  RunProtected("the table's second opening", [this] {
    G_Hub->RemoveGameDesk(miTables.back().miRoomId);  // so it is awaited once more
    BeginCurrent();
    G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
  });
  miIsRetryLeft = false;
}

}  // namespace tableclient
