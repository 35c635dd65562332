// Comments start in the order in which they came, at most one a frame.
#include "comm/chat/bulletscreenpag.h"

#include <algorithm>

#include "hub.h"
#include "log.h"
#include "stage/font.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr float Local_AboveTopLane = 110;  // half a bubble, and some air
// Nobody fills the table alone, with one comment or with many.
constexpr std::size_t Local_MostLetters = 100;
constexpr std::ptrdiff_t Local_MostOfOneSender = 5;  // that wait or cross

std::string Shorten(const std::string& aiText) {
  const std::string_view tShown = stage::firstCharacters(aiText, Local_MostLetters);
  return tShown.size() == aiText.size() ? aiText : std::string(tShown) + "…";
}

// Given: the own user's alias for the sender counts only if the host knows the sender's name, too.
std::string GetFinalNickName(const std::string& aiNickName, std::int64_t aiUuid) {
  const bool tIsKnown = G_Hub->GamegLobal->GetUserBaseInfoByUuid(aiUuid).contains("name");
  return tIsKnown ? DisplayName(aiUuid, aiNickName) : aiNickName;
}

std::string GetLine(const BulletData& aiComment) {
  const std::string tName = Shorten(GetFinalNickName(aiComment.miNameText, aiComment.miUuid));
  return (tName.empty() ? "" : tName + ": ") + Shorten(aiComment.miText);
}
}  // namespace

void bulletscreenpag::Init() {
  miPagObj = LoadLayout("BULLETSCREEN_NODE");
  for (const char* tName : {"node1", "node2", "node3", "node4", "node5"}) {
    bulletscreenchildpag& tLane = miBulletPagList.emplace_back(miGameDesk);
    tLane.Init();
    stage::Node& tAnchor = miPagObj.get(tName);
    tAnchor.addChild(tLane.GetRootNode()->shared_from_this());
    miTopLane = std::max(miTopLane, tAnchor.position().y);
  }
  miLanesY = miPagObj.get("rootnode").position().y;
  PlaceLanes();

  miEventMgr.Listen(GAME_MSG_ADD_BULLET_DATA_MSG, this, &bulletscreenpag::OnAddBulletData);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_BULLET_ON_OFF_MSG, this,
                    &bulletscreenpag::OnShowOrHideBullet);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_CLEAR_BULLET_DATA_MSG, this,
                    &bulletscreenpag::OnClearBulletData);
}

// A table in landscape is too low for the layout's upper lanes. Heights count from the screen's middle.
void bulletscreenpag::PlaceLanes() {
  const float tRoom = stage::Stage::current().visibleSize().height / 2 - Local_AboveTopLane;
  miPagObj.get("rootnode").setY(std::min(miLanesY, tRoom - miTopLane));
}

bool bulletscreenpag::FitView() {
  PlaceLanes();
  for (bulletscreenchildpag& tLane : miBulletPagList) tLane.FitView();
  return tablepag::FitView();
}

void bulletscreenpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  Switch(G_Hub->GamegLobal->GetBulletOnOffByGameRoomId(miGameRoom.GetGameRoomId()));
}

void bulletscreenpag::OnShowOrHideBullet(const EventData& aiData) {
  const auto* tSwitch = aiData.as<CommentsOnOff>();
  if (!tSwitch) return My_Scrp_log(" file=[bulletscreenpag] fun=[OnShowOrHideBullet]; no value");
  Switch(tSwitch->miOnOff);
}

void bulletscreenpag::Switch(std::int64_t aiOnOff) {  // given: 1 is on, 0 off, all else changes nothing
  if (aiOnOff == 1) GetRootNode()->setVisible(true);
  if (aiOnOff != 0) return;
  GetRootNode()->setVisible(false);
  miBulletDataList.clear();
  for (bulletscreenchildpag& tLane : miBulletPagList) tLane.RemoveAllBulletNode();
}

void bulletscreenpag::OnAddBulletData(const EventData& aiData) {
  const auto* tComment = aiData.as<BulletData>();
  if (!tComment) return My_Scrp_log(" file=[bulletscreenpag] fun=[OnAddBulletData]; no comment");
  if (!GetRootNode()->visible()) return;
  std::ptrdiff_t tOfSender =
      std::ranges::count(miBulletDataList, tComment->miUuid, &bulletscreenchildpag::Comment::miUuid);
  for (const bulletscreenchildpag& tLane : miBulletPagList) tOfSender += tLane.CountOf(tComment->miUuid);
  if (tOfSender >= Local_MostOfOneSender) return;
  miBulletDataList.push_back({GetLine(*tComment), tComment->miUuid, tComment->miType});
}

void bulletscreenpag::OnUpdate(float aiSeconds) {
  for (bulletscreenchildpag& tLane : miBulletPagList) {
    if (tLane.GetIsNeedUpdate()) tLane.OnUpdate(aiSeconds);
  }
  if (miBulletDataList.empty()) return;
  const auto& tNext = miBulletDataList.front();
  for (bulletscreenchildpag& tLane : miBulletPagList) {
    if (!tLane.IsCanInsertNextOne(tNext)) continue;
    tLane.CreateBullteTextPag(tNext);
    miBulletDataList.pop_front();
    return;
  }
}

}  // namespace tableclient
