// The list is as high as its lines and doesn't scroll; the pane round it does.
#include "comm/records/standbygrid.h"

#include "comm/desk/tabledesk.h"
#include "comm/records/listparts.h"
#include "comm/room/playernames.h"
#include "comm/screen/callbacks.h"
#include "comm/screen/widgets.h"
#include "stage/controls.h"

namespace tableclient {

// With three a frame, ten spectators take four frames: 3, 3, 3 and 1.
constexpr int Local_HeadsInAFrame = 3;
constexpr stage::Color Local_OfflineColor{99, 99, 99};

standbygrid::standbygrid(tabledesk& aiDesk, GridTerms aiTerms)
    : miGameDesk(aiDesk),
      miTerms(std::move(aiTerms)),
      miLayout(stage::loadLayout(aiDesk.LayoutModule("REALTIMESITUATIONOTHERNODE"))) {
  SetCaptions(miLayout, aiDesk.GetThemeTables(), {{"watchstr", "STR_REALTIMESITUATIONOTHERNODE_WATCHSTR"}});
  miCount = &miLayout.get<stage::Text>("standnumtext");
  SetCount(0);
}

void standbygrid::SetCount(std::size_t aiCount) const {
  miCount->setText(FormatText(miGameDesk.GetThemeTables().Text("STR_TEXT_STANDBY_NUM_TEXT"), aiCount));
}

// All three lists go together, because a place in miWatchPagList is also an index into
// miWatchData. With both empty, AddStandbyPagList and ReloadHead find nothing to do until the next
// Show.
void standbygrid::Forget() {
  miWatchData.clear();
  miWatchLinePagList.clear();
  miWatchPagList.clear();
}

void standbygrid::Show(Spectators aiSpectators) {
  Forget();
  miWatchData = std::move(aiSpectators);
  std::erase_if(miWatchData, [this](const Spectator& aiOne) {
    return !aiOne.miUser->has_uuid() || miGameDesk.GetGameRoom()->GetStateStandby(aiOne.miUser->uuid());
  });
  // Counted before the cut below: with 40 spectators left and miMostHeads at 30, the text says 40
  // and 30 heads are built.
  SetCount(miWatchData.size());
  // The std::min matters, as resize would otherwise grow a short list with spectators whose miUser
  // is null.
  miWatchData.resize(std::min(miWatchData.size(), miTerms.miMostHeads));
  CreateStandByLineUI();
}

void standbygrid::CreateStandByLineUI() {
  std::vector<stage::NodePtr> tLines;
  // Rounds up to whole lines: 7 heads at 3 a line give three lines, 9 also give three, and none
  // give no line. miPerLine must be above zero, or the loop wouldn't end.
  while (tLines.size() * miTerms.miPerLine < miWatchData.size()) {
    miWatchLinePagList.push_back(
        stage::loadLayout(miGameDesk.LayoutModule("REALTIMESITUATIONHEADIMAGENODE")));
    tLines.push_back(AsListItem(miWatchLinePagList.back(), "backimage"));
  }
  FillList(miLayout.get<stage::ListView>("listview"), std::move(tLines));
}

void standbygrid::AddStandbyPagList() {
  for (int tBuilt = 0; tBuilt < Local_HeadsInAFrame && miWatchPagList.size() < miWatchData.size(); ++tBuilt) {
    // The number of heads built so far is the next place to fill, so the work goes on in the next
    // frame where this one stopped.
    const std::size_t tPlace = miWatchPagList.size();
    miWatchPagList.push_back(GetCreateStandByWatchUI(miWatchData[tPlace]));
    // Must follow the push_back, since the head's layout is looked up by its place in
    // miWatchPagList.
    SetStandUserHeadSprite(tPlace);
    miWatchLinePagList[tPlace / miTerms.miPerLine]
        .get("headnode" + std::to_string(tPlace % miTerms.miPerLine + 1))
        .addChild(miWatchPagList.back().root);
  }
}

stage::Layout standbygrid::GetCreateStandByWatchUI(const Spectator& aiSpectator) const {
  const std::int64_t tUuid = aiSpectator.miUser->uuid();
  // The callback holds its own copy of the spectator, and with it a share of miUser, so it doesn't
  // depend on miWatchData, which Forget clears.
  Callbacks tCallbacks;
  // A finger that drags is taken over by the pane, and is no click.
  if (miTerms.miOnTap) tCallbacks.push_back({"OnBackTouch", std::bind_front(miTerms.miOnTap, aiSpectator)});
  const stage::Layout tHead = stage::loadLayout(miGameDesk.LayoutModule("WATCHNODE"), Provide(tCallbacks));
  SetText(tHead, "nametext", DisplayName(tUuid, aiSpectator.miUser->strnick()));
  tHead.get("maskvoiceimage").setVisible(miGameDesk.GetGameRoom()->GetIsSoundOffByUuid(tUuid));
  if (!aiSpectator.miIsOnline) {
    for (const char* tMask : {"maskimage", "maskimage02"}) tHead.get(tMask).setVisible(true);
    tHead.get("nametext").setColor(Local_OfflineColor);
  }
  return tHead;
}

void standbygrid::SetStandUserHeadSprite(std::size_t aiPlace) const {
  const TavorinCommon_pb::UserBaseInfoNet& tUser = *miWatchData[aiPlace].miUser;
  stage::Node& tHolder = miWatchPagList[aiPlace].get("headimage");
  Head tHead{tUser.uuid(), tUser.has_strcover() ? tUser.strcover() : tUser.strsmallcover(), tUser.igender()};
  stage::Sprite& tSprite = PutHead(tHolder, tHolder.size(), tHead);
  // The same Head serves twice. Its address may be overwritten only now that PutHead has been
  // given the face.
  tHead.miUrl = tUser.strcoverframe();
  miTerms.miSetFrame(tSprite, tHolder.size(), tHead);
}

// Looks only through the heads already built. One still to come is passed over, as
// AddStandbyPagList gives it its picture when it is built.
void standbygrid::ReloadHead(std::int64_t aiUuid) const {
  for (std::size_t tPlace = 0; tPlace < miWatchPagList.size(); ++tPlace) {
    if (miWatchData[tPlace].miUser->uuid() == aiUuid) return SetStandUserHeadSprite(tPlace);
  }
}

}  // namespace tableclient
