// Opening, closing and forgetting screens. A screen may close itself or others from inside any of its calls.
#include "comm/screen/uimgrbase.h"

#include <algorithm>

#include "hub.h"
#include "log.h"
#include "stage/retire.h"
#include "stage/stage.h"

namespace tableclient {

constexpr std::int64_t Local_CacheCleanTime = 1;  // in whole seconds, so a closed screen is kept for 1 to 2

void uimgrbase::RegisteredUi(const std::string& aiName, Registry::mapped_type aiCreate) {
  miUiRegList[aiName] = std::move(aiCreate);
  logging::Line("file=[{}] fun=[registeredui]; name=[{}] registered", miModule, aiName);
}

uimgrbase::Opened uimgrbase::CreateUi(const std::string& aiName, const EventData& aiData) {
  if (const auto tOpen = miUiList.find(aiName); tOpen != miUiList.end()) {
    const auto tPag = tOpen->second;
    Open(*tPag, aiData);
    return {.miIsNew = false, .miPag = tPag.get()};
  }
  const auto tCached = miCacheUiObjList.extract(aiName);
  const std::shared_ptr<uibase> tPag = tCached ? tCached.mapped() : Build(aiName);
  if (!tPag) return {};
  miUiList[aiName] = tPag;
  try {
    Open(*tPag, aiData);
  } catch (...) {
    RemoveUi(aiName);  // the caller won't show it
    throw;
  }
  logging::Line("file=[uimgrbase] fun=[createui]; name=[{}] {}", aiName, tCached ? "opened" : "initialize");
  return {.miIsNew = true, .miPag = tPag.get()};
}

void uimgrbase::Open(uibase& aiPag, const EventData& aiData) {
  aiPag.HearOnceRead();  // no tap counts before its reading time is over
  aiPag.miOpening = ++miOpenings;
  aiPag.miIsSlidIn = false;
  aiPag.OnOpen(aiData);
}

std::shared_ptr<uibase> uimgrbase::Build(const std::string& aiName) {
  const auto tRegistered = miUiRegList.find(aiName);
  if (tRegistered == miUiRegList.end() || !tRegistered->second) {
    logging::Line("file=[uimgrbase] fun=[createui]; name=[{}] error ui no registered", aiName);
    return nullptr;
  }
  auto tPag = tRegistered->second(miGameDesk);
  tPag->miPagName = aiName;
  tPag->Init();
  // The container that the caller hangs the root into stands in the middle of the width already.
  if (auto* tRoot = tPag->GetRootNode()) tRoot->setY(stage::Stage::current().visibleSize().height / 2);
  if (G_Hub->GamegLobal->GetIsIphoneXPlatform()) tPag->AdaptResolution();
  return tPag;
}

void uimgrbase::FitView() {
  RemoveAllCacheUiList();
  for (const auto& [tName, tPag] : Screens(miUiList)) {  // a copy, as a screen may close others
    if (GetUiObj(tName) != tPag.get()) continue;         // closed meanwhile
    if (!tPag->FitView()) Replace(tPag);                 // false: it can't find its places anew
  }
}

void uimgrbase::Replace(const std::shared_ptr<uibase>& aiFormer) {
  const auto tPag = Build(aiFormer->miPagName);
  miUiList[aiFormer->miPagName] = tPag;
  tPag->miOpening = aiFormer->miOpening;  // a queued CloseSelf of the former closes the new one
  tPag->TakeOver(*aiFormer);
  tPag->uibase::FitView();  // the base's puts the root in its place at once, without sliding in
  aiFormer->GetRootNode()->makeWayFor(tPag->GetRootNode()->shared_from_this());
  Exit(aiFormer);
}

uibase* uimgrbase::GetUiObj(const std::string& aiName) const {
  const auto tOpen = miUiList.find(aiName);
  return tOpen == miUiList.end() ? nullptr : tOpen->second.get();
}

uibase::Blocking uimgrbase::GetBlocking() const {
  uibase::Blocking tMost = uibase::Blocking::Nothing;
  for (const auto& [tName, tPag] : miUiList) tMost = std::max(tMost, tPag->GetBlocking());
  return tMost;
}

void uimgrbase::Exit(std::shared_ptr<uibase> aiPag) {
  aiPag->OnExit();
  stage::retire(std::move(aiPag));  // it lives until the frame ends
}

void uimgrbase::RemoveUi(const std::string& aiName) {
  auto tOpen = miUiList.extract(aiName);
  if (!tOpen) return;
  const auto tPag = std::move(tOpen.mapped());
  tPag->HearNothing();
  try {
    tPag->OnClose();
  } catch (...) {
    Exit(tPag);  // what stayed of it would cover the table for good
    throw;
  }
  if (tPag->IsCacheUi()) {
    miCacheUiObjList[aiName] = tPag;
  } else {
    Exit(tPag);
    logging::Line("file=[uimgrbase] fun=[OnExit]; name={}", aiName);
  }
  logging::Line("file=[uimgrbase] fun=[removeui]; name={}", aiName);
}

void uimgrbase::RemoveAllUi() {
  My_Scrp_log("file=[uimgrbase] fun=[removeallui];");
  for (auto& [tName, tPag] : std::exchange(miUiList, {})) {
    tPag->HearNothing();
    tPag->OnClose();
    miCacheUiObjList[tName] = tPag;
  }
}

void uimgrbase::ExitAllUi() {
  My_Scrp_log("file=[uimgrbase] fun=[exitallui];");
  RemoveAllUi();
  RemoveAllCacheUiList();
}

void uimgrbase::RemoveAllCacheUiList() {
  for (auto& [tName, tPag] : std::exchange(miCacheUiObjList, {})) Exit(tPag);
}

void uimgrbase::CleanCache() {
  for (auto tNext = miCacheUiObjList.begin(); tNext != miCacheUiObjList.end();) {
    const auto tAt = tNext++;
    if (tAt->second->GetExistTime() <= Local_CacheCleanTime) continue;
    logging::Line(" file=[uimgrbase] fun=[update]; remove name=[{}] from cache", tAt->first);
    Exit(miCacheUiObjList.extract(tAt).mapped());
  }
}

void uimgrbase::Update(float aiSeconds) {
  CleanCache();
  miUpdating.clear();  // an error may have cut the last frame short
  for (const auto& [tName, tPag] : miUiList) miUpdating.push_back(tPag);
  for (const auto& tPag : miUpdating) {
    if (GetUiObj(tPag->GetPagName()) != tPag.get()) continue;  // another one has closed it in this frame
    if (!tPag->IsDue()) {
      RemoveUi(tPag->GetPagName());
    } else {
      tPag->OnUpdate(aiSeconds);
    }
  }
  miUpdating.clear();
}

}  // namespace tableclient
