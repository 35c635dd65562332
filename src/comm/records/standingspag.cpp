/*
 * Runs a panel whose header is drawn at once on opening, while its two lists wait behind flags. A
 * derived class raises a flag when a list is due; OnUpdate clears it once the panel has slid in,
 * draws that list and has the sections laid out again. The spectators come from GetSpectators and
 * pass to miGrid, which builds their heads over the following frames. TakeOver goes round the
 * flags and draws both lists immediately.
 */
#include "comm/records/standingspag.h"

#include "comm/records/listparts.h"
#include "comm/room/timeleft.h"
#include "hub.h"

namespace tableclient {

constexpr double Local_HeaderShare = 0.0544;  // of the height that notch and home bar leave

// A section is a title bar with a list under it, in datachildnode, whose y is minus the bar's height.
static float HeightOf(const stage::Layout& aiSection) {
  // The y is negative, so subtracting it adds the bar: a list 300 high with y at -40 makes 340.
  return aiSection.get("listview").size().height - aiSection.get("datachildnode").position().y;
}

standingspag::standingspag(gamedeskbase& aiDesk, GridTerms aiGrid)
    : sidepag(aiDesk), miGrid(miGameDesk, std::move(aiGrid)) {}

void standingspag::Init() {
  miPagObj = LoadLayout(FrameForDevice("REALTIMESITUATIONMAINNODE"),
                        Provide({{"OnCloseButton", [this] { CloseSelf(); }}}));
  miPagObj.root->addChild(GetCreateBackButton());
  miPlayers = LoadLayout("REALTIMESITUATIONNODE");
  ResetScrollview();
}

// Moves the nodes from where they stand, so each further call on the same layout lowers them by
// another inset.
void standingspag::LowerHeader() {
  for (const char* tName : {"timetext", "leaguenode", "normalnode"})
    miPagObj.get(tName).setY(miPagObj.get(tName).position().y - GetTopInset());
}

float standingspag::GetHeaderHeight() {
  return G_Hub->GamegLobal->GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::UP, Local_HeaderShare,
                                                       true);
}

void standingspag::Stack(stage::ScrollView& aiPane, std::initializer_list<const stage::Layout*> aiSections) {
  float tHeight = 0;
  for (const stage::Layout* tSection : aiSections) tHeight += HeightOf(*tSection);
  aiPane.setInnerSize({aiPane.size().width, tHeight});
  // Read back from the pane, so the sections hang from the height it really has. If that is the
  // sum, sections of 340 and 200 get their tops at 540 and 200.
  float tTop = aiPane.innerSize().height;
  for (const stage::Layout* tSection : aiSections) {
    // ResetScrollview may run many times; a section that already hangs somewhere is only moved.
    if (!tSection->root->parent()) aiPane.inner().addChild(tSection->root);
    tSection->root->setPosition({0, tTop});
    tTop -= HeightOf(*tSection);
  }
}

void standingspag::OnOpen(const EventData& aiData) {
  // Has to come before the Listen calls, as it drops every listener of this panel.
  sidepag::OnOpen(aiData);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &standingspag::OnUpdateHeadImg);
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &standingspag::OnReconnectUpdate);
  OnReset();
  GetRootNode()->setVisible(true);  // only a dormant event hides it
  OnUpdateChildrenUI();
}

// The view has changed under the open panel. The room model still has the answers: no list is awaited.
void standingspag::TakeOver(uibase& aiFormer) {
  sidepag::TakeOver(aiFormer);
  ShowPlayers();
  UpdateRealtimesituationOtherHeadPag();
  KeepScrolled(aiFormer);  // once more: only now the lists have their height
}

void standingspag::OnReset() {
  miGrid.Forget();
  // A flag left over from an earlier opening would otherwise draw the old lists again as soon as
  // the panel has slid in.
  miIsUpdateDataUI = miIsUpdateHeadUI = false;
}

void standingspag::OnUpdateChildrenUI() {
  const bool tIsClubRoom = IsClubRoom();
  miPagObj.get("leaguenode").setVisible(tIsClubRoom);
  miPagObj.get("normalnode").setVisible(!tIsClubRoom);
  const std::int64_t tRoomId = miGameRoom.GetGameRoomId();
  SetText(miPagObj, "leagueclubtext", G_Hub->GamegLobal->GetClubNameByGameRoomId(tRoomId));
  SetText(miPagObj, tIsClubRoom ? "leaguehandidtext" : "normalhandidtext",
          fmt::format("#{}-{}", tRoomId, miGameRoom.GetGameHandId()));
  // An empty optional equals no second, so UpdateClock writes the text even if it has already done
  // so within this second.
  miClockSecond.reset();
  UpdateClock();
}

void standingspag::OnUpdate(float) {
  if (!GetRootNode()->visible()) return;
  if (IsSlidIn()) {
    // The flag is read and cleared in one step, so a list is drawn once for each time it falls
    // due. While the panel is hidden or still sliding, the flag stays up.
    if (std::exchange(miIsUpdateDataUI, false)) ShowPlayers();
    if (std::exchange(miIsUpdateHeadUI, false)) UpdateRealtimesituationOtherHeadPag();
  }
  UpdateClock();
  miGrid.AddStandbyPagList();  // a few spectators' heads in each frame
}

void standingspag::ShowPlayers() {
  UpdateRealtimesituationPag();
  ResetScrollview();
}

void standingspag::UpdateRealtimesituationOtherHeadPag() {
  std::optional<Spectators> tSpectators = GetSpectators();
  if (!tSpectators) return;
  miGrid.Show(std::move(*tSpectators));
  ResetScrollview();
}

void standingspag::UpdateClock() {
  const std::int64_t tNow = Hub::GetLocationMilliTime() / 1000;
  if (tNow == miClockSecond) return;
  miClockSecond = tNow;
  // Before the game starts no time has passed, and the clock shows what is left of the full
  // duration.
  const std::int64_t tPassed =
      miGameRoom.GetIsGameStart() ? SecondsSince(miGameRoom, miGameRoom.GetGameRoomStartTime()) : 0;
  // 3725 seconds left are written as 01:02:05: 3725 / 3600 is 1, 62 % 60 is 2, and 3725 % 60 is 5.
  const std::int64_t tSeconds = SecondsLeft(miGameRoom.GetGameRoomDuration(), tPassed);
  SetText(miPagObj, "timetext",
          fmt::format("{:02}:{:02}:{:02}", tSeconds / 3600, tSeconds / 60 % 60, tSeconds % 60));
}

}  // namespace tableclient
