#include "hub.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/event/timemgr.h"
#include "comm/requests/roomrequests.h"
#include "comm/table/playanimationmgr.h"
#include "games.h"
#include "hallscene/gamemain.h"
#include "host/record.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/files.h"
#include "stage/stage.h"

namespace tableclient {

Hub::Hub() { miDoor->miThread = std::this_thread::get_id(); }
Hub::~Hub() {
  miDoor->miThread = std::thread::id();
  // The desks first: their screens still listen and look things up while they go.
  if (miGameDeskMgr) RunProtected("the end", [this] { miGameDeskMgr->RemoveALLGameDesk(); });
}

void Hub::Init() {
  My_Scrp_log(" file=[hub] fun=[Init];");
  miGameDeskMgr = std::make_unique<GameDeskMgr>();
  GamegLobal = std::make_unique<gameglobal>();
  TimemgrLobal = std::make_unique<timemgr>();
  miPlayAnimateMgr = std::make_unique<PlayAnimationMgr>();
  miEventMgr = std::make_unique<EventMgr>();
  miEventMgr->Listen(SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, this, &Hub::OnExistStagekit);
  miEventMgr->Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG, this, &Hub::OnOpenDesk);
  for (const Game& tGame : Games()) {
    if (tGame.miStart) tGame.miStart();
  }
  miNetMgr = std::make_unique<protocolcenter>();
  miNetMgr->Init();
}

void Hub::Protect(const char* aiName, const std::function<void()>& aiRun) {
  const bool tHasFailed = !RunProtected(aiName, aiRun);
  if (!tHasFailed || !miIsOpening) return;  // a table that has opened goes on after an error
  RunProtected(aiName, [this] { OpenAgain(); });
  miIsOpening = false;  // after another error it isn't opened a third time
}

void Hub::Run(float aiSeconds) {
  miDoor->miThread = std::this_thread::get_id();
  if (const char* tRefused = miDoor->miRefused.exchange(nullptr))
    LogError(tRefused, "refused: it came from another thread than the one that steps the stage");
  stage::Stage::current().keepScreenOn(GamegLobal->GetIsOpenGmaeState());  // a table is open or awaited
  GetSteadyMilliTime();  // read in every frame, as only a reading notices that the clock was set back
  if (IsAndroid()) RunHeldBackPackets();
  miNetMgr->Update();
  TimemgrLobal->Update();
  miEventMgr->Update();
  miGameDeskMgr->Update(aiSeconds);
  miPlayAnimateMgr->Update();
  // A table has opened once its desk is there, and has heard all events that were queued for it.
  gamedeskbase* tDesk = GetGameDesk(miGameDeskMgr->GetCurGameRoomId());
  if (tDesk && !GetAwaitedTable() && !tDesk->GetEventMgr().HasQueued()) miIsOpening = false;
}

// Android's shell holds packets back while a cowboy table opens. Once it has handed over the answer to
// entering, every frame asks for the others. Given: ExecuteSpecialHandling is called in every game.
void Hub::RunHeldBackPackets() {
  const bool tHasHandedOverEntry = Host().ExecuteSpecialHandling() > 0;
  if (GamegLobal->GetGameType() != GAME_TYPE_COWBOY) return;
  if (tHasHandedOverEntry) {
    miIsEnterPackageHandled = true;
    My_Scrp_log("ExecuteSpecialHandling for enterroom, set miIsEnterPackageHandled.");
  }
  if (miIsEnterPackageHandled) Host().ExecuteCachedPackages();
}

gamedeskbase* Hub::GetGameDesk(std::int64_t aiRoomId) { return miGameDeskMgr->GetGameDesk(aiRoomId); }
void Hub::SendEventToAllGameDesk(Event aiEvent) { miGameDeskMgr->SendEventToAllGameDesk(std::move(aiEvent)); }
void Hub::SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent) {
  miGameDeskMgr->SendEventToAppointGameDesk(aiRoomId, std::move(aiEvent));
}
void Hub::RemoveGameDesk(std::int64_t aiRoomId) { miGameDeskMgr->RemoveGameDesk(aiRoomId); }

std::string Hub::GetTestShowTime() {
  const std::int64_t tNow = GetLocationMilliTime();
  const auto tBegun = [=](std::int64_t aiWhole, std::int64_t aiUnit) {
    return (tNow % aiWhole + aiUnit - 1) / aiUnit;
  };
  return fmt::format("{}-{}-{}-{}", tBegun(86'400'000, 3'600'000), tBegun(3'600'000, 60'000),
                     tBegun(60'000, 1000), tNow % 1000);
}

void Hub::SetPokerTypeFromOtherGame(int aiGameType) {
  GamegLobal->SetGameType(aiGameType);
  GamegLobal->SetIsOpenGmaeState(true);   // a table is open or awaited
  GamegLobal->SetIsOverGmaeState(false);  // its game has not ended
}

int Hub::ChooseViewRotate(int aiGameType) const {
  const bool tMayTurn = aiGameType == GAME_TYPE_COWBOY && GAME_COWBOY_ENABLE_LANDSCAPE;
  if (tMayTurn && stage::preference("cowboyrotation") == "landscape") return VIEW_ROTATE_LANDSCAPE;
  const auto* tUsual = std::ranges::find(GAME_TYPE_ENUM_VIEW_ROTATE, aiGameType, &GameViewRotate::miGameType);
  return tUsual == std::end(GAME_TYPE_ENUM_VIEW_ROTATE) ? VIEW_ROTATE_PORTRAIT : tUsual->miViewRotate;
}

void Hub::TurnView(int aiViewRotate) {
  miIsOpening = true;
  GamegLobal->SetViewRotate(aiViewRotate);
  Host().SetOrientation(aiViewRotate);
  stage::Stage& tStage = stage::Stage::current();
  // Where no device turns the window, the stage swaps its width and height.
  if (!tStage.window() || Host().GetPlatform() == CClientPlatform::Platform::Other)
    tStage.turn(aiViewRotate == VIEW_ROTATE_LANDSCAPE);
  FitView();
}

void Hub::FitView() {
  GamegLobal->FitDesignToFrame(GamegLobal->GetGameType());
  if (!miGameMain) miGameMain = std::make_unique<GameMain>();
  const std::pair tView(stage::Stage::current().frameSize(), GamegLobal->GetViewRotate());
  if (tView == miView) return;
  miView = tView;
  miGameMain->UpdateUIByRotation();
  miGameDeskMgr->FitView();
}

void Hub::OnResize() {
  if (miGameMain) FitView();
}

// From here on: coming to a table. The app starts it here, and asks the server to let the player in. Then:
//   he is let in       OnTableEntered: the table has opened, and takes the place of the one that was open
//   he is refused      OnEntryRefused, or OnRoomRefused if the client has had to ask for the room by itself:
//                      he stays at the table that was open, if there was one (GoBack)
//   an error comes     OpenAgain, from Protect: once, and only until the table has opened (miIsOpening)
// The arguments are listed in host/cclientplatform.h.
void Hub::SetPokerGame(const HostArguments& aiArguments) {
  const startedtables::Table tTable{.miGameType = static_cast<int>(ArgumentInteger(aiArguments, 0)),
                                    .miLanguage = static_cast<int>(ArgumentInteger(aiArguments, 1)),
                                    .miRoomId = ArgumentInteger(aiArguments, 3),
                                    .miClubId = ArgumentInteger(aiArguments, 5)};
  if (!FindGame(tTable.miGameType))  // an open table goes on: nothing would bring it back
    return My_Scrp_log(" file=[hub] fun=[SetPokerGame]; there are no tables of game", tTable.miGameType);
  if (!miTables.HasStarts())  // else the game, the language and the club are already a started table's
    miTables.SetOpen({.miGameType = GamegLobal->GetGameType(),
                      .miLanguage = GamegLobal->GetCurrentLanguage(),
                      .miRoomId = miGameDeskMgr->GetCurGameRoomId(),
                      .miClubId = miClubId});
  miTables.Start(tTable);
  TakeUpCurrent();
  PrepareOpening();
}

void Hub::TakeUpCurrent() {
  const startedtables::Table tTable = miTables.GetCurrent();
  miIsOpening = true;
  miClubId = tTable.miClubId;
  SetPokerTypeFromOtherGame(tTable.miGameType);
  GamegLobal->SetIsStopSendPake(false);  // dormant
  GamegLobal->SetCurrentLanguage(tTable.miLanguage);
  GamegLobal->SetGlobalCurData(tTable.miRoomId);
  Host().ChangeGameRoomId(tTable.miRoomId, miClubId);
  TurnView(ChooseViewRotate(tTable.miGameType));
}

void Hub::PrepareOpening() {
  stage::Stage::current().runScene(miGameMain->GetScene());
  miNetMgr->RemoveAllPackage();
  // From now on a push counts as asked for at this moment, so the answer to any later request is newer.
  miNetMgr->miOpenRequests.BeginTable(miTables.GetCurrent().miRoomId);
  miGameMain->SetTransitionLanguage(miTables.GetCurrent().miLanguage);
  GamegLobal->InitSelfGlobalSetting();
  GamegLobal->InitGameMute();
  GamegLobal->EmptyUserBaseInfoList();
  GamegLobal->EmptyPushSystemMsgList();
}

void Hub::OnOpenDesk(const OpenedDesk& aiOpened) { miTables.Enter(aiOpened.miGameDesk->GetGameRoomId()); }

void Hub::OnTableEntered(std::int64_t aiRoomId) {
  miTables.Enter(aiRoomId);
  GamegLobal->SetIsOverGmaeState(false);  // set if the table that the player comes from has closed
  GamegLobal->SetGlobalCurData(aiRoomId);
  Host().ChangeGameRoomId(aiRoomId, GamegLobal->GetCurClubId());  // given: at the start it is miClubId
}

void Hub::OnRoomRefused(int aiErrCode) {
  if (!GetAwaitedTable()) return;
  const std::int64_t tRefused = GetAwaitedTable()->miRoomId;
  miTables.RefuseCurrent();
  GoBack();
  const bool tIsNoTableLeft = !GetAwaitedTable() && miGameDeskMgr->GetIsExitAllGameRoom();
  const bool tHasRoomClosed = aiErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM;
  // The host may have seen the player let in, and learns only from the client that the room has closed:
  // CloseTable gives the app the screen back. After any other error the room may yet open.
  if (tIsNoTableLeft && tHasRoomClosed) CloseTable(tRefused);
}

void Hub::OnEntryRefused() {
  if (!miTables.HasStarts()) return;
  // A refusal names no table. Answers keep their order, so it should mean the oldest start. But if several
  // wait, an answer may have been lost; and that to a request for a room may have refused the table already.
  const bool tIsSure = miTables.CountStarts() == 1 && !miNetMgr->miOpenRequests.HasAskedSinceEntry();
  // With no table open, a wrong guess would leave the player at none. So ask for the last start's room.
  if (!tIsSure && miGameDeskMgr->GetIsExitAllGameRoom()) return miGameDeskMgr->GetAllGameRoomInfo();
  miTables.RefuseOldest();
  // Given: if no table is left, the app takes the screen back: it asked to enter, and hears the refusal, too.
  GoBack();
}

// That table is still open, or still awaited. PrepareOpening has run for it already, at its start.
void Hub::GoBack() {
  if (miTables.GetCurrent().miRoomId == 0) return;  // no table is left
  TakeUpCurrent();
  miGameDeskMgr->GetAllGameRoomInfo();  // its packets may have been missed meanwhile
}

void Hub::OpenAgain() {
  if (miTables.GetCurrent().miRoomId == 0) return;
  miGameDeskMgr->RemoveGameDesk(miTables.GetCurrent().miRoomId);
  miTables.BeginAgain();  // it is awaited once more
  TakeUpCurrent();
  PrepareOpening();
  miGameDeskMgr->GetAllGameRoomInfo();  // asks for the awaited table's room, whose answer opens it
}

void Hub::OnExistStagekit(const EventData& aiData) {
  const auto* tLeave = aiData.as<LeaveStage>();
  miIsEnterPackageHandled = false;
  // The host may have started another table since the player left: that one closes, too.
  OnSetClearGameScrpHandler();
  // The app has to take the screen back, whatever else goes wrong.
  RunProtected("SetOrientation", [] { Host().SetOrientation(VIEW_ROTATE_PORTRAIT); });
  Host().StopGame(tLeave ? tLeave->miType : 0, tLeave ? tLeave->miRoomName : "");
}

void Hub::OnSetClearGameScrpHandler() {
  miTables = {};
  miGameDeskMgr->RemoveALLGameDesk();
  GamegLobal->LeaveTable();
}

}  // namespace tableclient
