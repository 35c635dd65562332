#include "hub.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/event/timemgr.h"
#include "comm/table/playanimationmgr.h"
#include "games.h"
#include "hallscene/gamemain.h"
#include "host/record.h"
#include "log.h"
#include "net/protocolcenter.h"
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
  for (const Game& tGame : Games()) {
    if (tGame.miStart) tGame.miStart();
  }
  miNetMgr = std::make_unique<protocolcenter>();
  miNetMgr->Init();
}

void Hub::Protect(const char* aiName, const std::function<void()>& aiRun) {
  if (!RunProtected(aiName, aiRun)) miArrivals.OnError();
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
  miArrivals.Update();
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
void Hub::SendEventToAllGameDesk(Event&& aiEvent) {
  miGameDeskMgr->SendEventToAllGameDesk(std::move(aiEvent));
}
void Hub::SendEventToAppointGameDesk(std::int64_t aiRoomId, Event aiEvent) {
  miGameDeskMgr->SendEventToAppointGameDesk(aiRoomId, std::move(aiEvent));
}
void Hub::RemoveGameDesk(std::int64_t aiRoomId) { miGameDeskMgr->RemoveGameDesk(aiRoomId); }

std::string Hub::GetTestShowTime() {
  const std::int64_t tNow = GetLocationMilliTime();
  const auto tBegun = [=](auto aiWhole, auto aiUnit) { return (tNow % aiWhole + aiUnit - 1) / aiUnit; };
  return fmt::format("{}-{}-{}-{}", tBegun(86'400'000, 3'600'000), tBegun(3'600'000, 60'000),
                     tBegun(60'000, 1000), tNow % 1000);
}

void Hub::SetPokerTypeFromOtherGame(int aiGameType) {
  GamegLobal->SetGameType(aiGameType);
  GamegLobal->SetIsOpenGmaeState(true);   // a table is open or awaited
  GamegLobal->SetIsOverGmaeState(false);  // its game has not ended
}

void Hub::TurnView(int aiViewRotate) {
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

void Hub::SetPokerGame(const HostArguments& aiArguments) {  // they are listed in host/cclientplatform.h
  miArrivals.Start({.miGameType = static_cast<int>(ArgumentInteger(aiArguments, 0)),
                    .miLanguage = static_cast<int>(ArgumentInteger(aiArguments, 1)),
                    .miRoomId = ArgumentInteger(aiArguments, 3),
                    .miClubId = ArgumentInteger(aiArguments, 5)});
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
  miArrivals.Forget();
  miGameDeskMgr->RemoveALLGameDesk();
  GamegLobal->LeaveTable();
}

}  // namespace tableclient
