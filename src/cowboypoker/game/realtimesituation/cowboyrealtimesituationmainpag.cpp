// Rows show the server's nickname, never the own remark; equal stacks keep the server's order.
#include "cowboypoker/game/realtimesituation/cowboyrealtimesituationmainpag.h"

#include <algorithm>

#include "comm/records/listparts.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/drawing/heads.h"
#include "hub.h"
#include "numbertexts.h"
#include "stage/stage.h"

namespace tableclient::cowboy {
namespace {
using User = TavorinCowBoy_pb::CowBoyUserGameInfoNet;
using Standings = cowboyrealtimesituationmainpag;

constexpr stage::Color SELF_LADDER_COLOR{233, 188, 90};
constexpr stage::Color OTHERS_LADDER_COLOR{236, 239, 244};
constexpr std::size_t Local_Medals = 3;
constexpr float Local_NotchShift = 30;
constexpr float Local_LandscapeShare = 0.6f;  // of the height, for the players
}  // namespace

cowboyrealtimesituationmainpag::cowboyrealtimesituationmainpag(gamedeskbase& aiDesk)
    : standingspag(aiDesk, {.miPerLine = 5, .miMostHeads = 20, .miSetFrame = SetHeadSpriteFrameStandBy}) {}

void cowboyrealtimesituationmainpag::Init() {
  standingspag::Init();
  SetCaptions(miPlayers, miThemeTables, {{"ladderstr", "STR_TEXT_LADDER"}});
  // The panes get their places here, before their titles. (A screen's own AdaptResolution runs after Init.)
  if (GetCowBoyIsLandscape()) {
    // Landscape goes first: a device with a notch that lies on its side gets these sizes, not
    // those of AdaptResolutionEx.
    AdaptResolutionForLandscape();
  } else if (G_Hub->GamegLobal->GetIsIphoneXPlatform()) {
    AdaptResolutionEx();
  }
  SetFixedTitle(miPlayers, "scrollview");
  SetFixedTitle(miGrid.GetLayout(), "scrollview_standby");
  SetUserCount(0);
}

// With a visible height of 1000 and the players' pane at y = 0, the players get 600 and the
// spectators the 400 below.
void cowboyrealtimesituationmainpag::AdaptResolutionForLandscape() {
  stage::Node& tPlayers = miPagObj.get("scrollview");
  tPlayers.setSize(
      {tPlayers.size().width, stage::Stage::current().visibleSize().height * Local_LandscapeShare});
  FitSpectatorsBelowPlayers(0);
}

void cowboyrealtimesituationmainpag::AdaptResolutionEx() {
  LowerHeader();
  // The pane moves down by the header's height but keeps its own, so the space is taken from the
  // spectators' pane alone.
  miPagObj.get("scrollview").setY(-GetHeaderHeight());
  FitSpectatorsBelowPlayers(GetBottomInset());
}

// Gives the spectators' pane the height that the players' pane leaves. The panel's top is at y = 0.
void cowboyrealtimesituationmainpag::FitSpectatorsBelowPlayers(float aiBottomInset) {
  const stage::Node& tPlayers = miPagObj.get("scrollview");
  // y is negative below the panel's top, so subtracting it adds the gap above the pane. With a
  // height of 700 at y = -120, 820 is taken; of 1600 visible and an inset of 40 at the bottom, 740
  // is left for the spectators.
  const float tTaken = tPlayers.size().height - tPlayers.position().y;
  stage::Node& tSpectators = miPagObj.get("scrollview_standby");
  tSpectators.setY(-tTaken);
  tSpectators.setSize(
      {tSpectators.size().width, stage::Stage::current().visibleSize().height - tTaken - aiBottomInset});
  ResetScrollview();  // the lists hang from the top of their panes, whose heights have changed
}

void cowboyrealtimesituationmainpag::SetFixedTitle(const stage::Layout& aiSection,
                                                   std::string_view aiPane) const {
  stage::Node& tTitle = aiSection.get("dataimage");
  // The place is copied once. A pane that is moved after this call leaves its title behind.
  tTitle.setPosition(miPagObj.get(aiPane).position());
  GetRootNode()->addChild(tTitle.shared_from_this());  // out of the list's layout, which scrolls
}

float cowboyrealtimesituationmainpag::GetSlideShift() const {
  return G_Hub->GamegLobal->GetIsIphoneXPlatform() ? Local_NotchShift : 0;
}

void cowboyrealtimesituationmainpag::OnOpen(const EventData& aiData) {
  standingspag::OnOpen(aiData);
  // The first two events bring new lists; the other three only show, hide or close the panel.
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_UPDATE_REALTIMESITUATIONMAIN_DATA_UERLIST_PAG, this,
                    &Standings::OnUserList);
  miEventMgr.Listen(GAME_MSG_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG, this, &Standings::OnStandbyList);
  miEventMgr.Listen(GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG, this, &Standings::OnCloseAllHiddenPag);
  miEventMgr.Listen(GAME_MSG_SHOW_HIDE_PART_PAG, this, &Standings::OnShowHidePart);
  miEventMgr.Listen(GAME_MSG_INSURANCE_CLOSE_PAG, this, &Standings::OnInsuranceClose);
}

void cowboyrealtimesituationmainpag::OnClose() {
  miGameRoom.SetSituationPag("");  // given; nobody reads it at this table
  standingspag::OnClose();
}

// Sorts pointers into the room's list, not copies, so they must not be kept beyond this call. With
// stacks A 500, B 900 and C 900, and A as the own user, the rows are A (3), B (1), C (2), A (3).
void cowboyrealtimesituationmainpag::UpdateRealtimesituationPag() {
  std::vector<const User*> tRanked;
  for (const User& tUser : Room().GetAllUsernfoList()) {
    // Left out before the ranking, so that an entry without an id doesn't use up a rank.
    if (tUser.stuserbaseinfonet().has_uuid()) tRanked.push_back(&tUser);
  }
  // The rank is the place in this order, so equal stacks still get different ranks.
  std::ranges::stable_sort(tRanked, std::ranges::greater(), &User::lremainchip);

  std::vector<stage::NodePtr> tRows;
  const auto tOwn = std::ranges::find(tRanked, miGameRoom.GetUuid(),
                                      [](const User* aiUser) { return aiUser->stuserbaseinfonet().uuid(); });
  // The row on top shows the real rank, not 1. Whoever only watches isn't in the list and gets no
  // such row.
  if (tOwn != tRanked.end()) tRows.push_back(MakeRow(**tOwn, tOwn - tRanked.begin() + 1));
  for (std::size_t tAt = 0; tAt < tRanked.size(); ++tAt) tRows.push_back(MakeRow(*tRanked[tAt], tAt + 1));
  FillList(miPlayers.get<stage::ListView>("listview"), std::move(tRows));
  SetUserCount(Room().GetAllUsernfoList().size());  // given: also those without an id, who get no row
}

stage::NodePtr cowboyrealtimesituationmainpag::MakeRow(const User& aiUser, std::size_t aiRank) const {
  const stage::Layout tRow = LoadLayout("REALTIMESITUATIONUSERDATANODE");
  // Ranks 1 to 3 show an image whose file name is made from the rank; from 4 on the number itself
  // is shown.
  const bool tHasMedal = aiRank <= Local_Medals;
  tRow.get("rankimage").setVisible(tHasMedal);
  tRow.get("ranktext").setVisible(!tHasMedal);
  if (tHasMedal) {
    tRow.get<stage::Sprite>("rankimage").setFile(FormatText(miThemeTables.Text("COWBOY_RANK_IMAGE"), aiRank));
  } else {
    SetText(tRow, "ranktext", std::to_string(aiRank));
  }
  SetText(tRow, "nametext", aiUser.stuserbaseinfonet().strnick());
  SetText(tRow, "totalbuystackstext",
          Global_ConversionNumToStr(static_cast<double>(aiUser.lremainchip()) / 100));

  // Goes by the id and not by the place, so both rows of the own user are marked.
  const bool tIsOwn = aiUser.stuserbaseinfonet().uuid() == miGameRoom.GetUuid();
  tRow.get("selfimage").setVisible(tIsOwn);
  for (const char* tText : {"nametext", "totalbuystackstext"})
    tRow.get(tText).setColor(tIsOwn ? SELF_LADDER_COLOR : OTHERS_LADDER_COLOR);
  return AsListItem(tRow, "backgroundimage_0");
}

// The number counts those who have joined, not the spectators, though the text's key speaks of
// standby.
void cowboyrealtimesituationmainpag::SetUserCount(std::size_t aiCount) const {
  SetText(miPagObj, "gameusernumstr", FormatText(miThemeTables.Text("STR_TEXT_STANDBY_NUM_TEXT"), aiCount));
}

std::optional<Spectators> cowboyrealtimesituationmainpag::GetSpectators() const {
  const gameroomcowboy::Standbys& tAnswer = Room().GetGetStandbyInfos();
  if (!tAnswer) return std::nullopt;
  Spectators tAll;
  // Each entry points into the answer instead of copying the user, and takes a share in owning it,
  // so it stays valid when the room gets a newer answer. An answer that names nobody gives an
  // empty list, which is not the same as none.
  for (const auto& tUser : tAnswer->vstandbys()) tAll.push_back({.miUser = {tAnswer, &tUser}});
  return tAll;
}

void cowboyrealtimesituationmainpag::ResetScrollview() {
  Stack(miPagObj.get<stage::ScrollView>("scrollview"), {&miPlayers});
  Stack(miPagObj.get<stage::ScrollView>("scrollview_standby"), {&miGrid.GetLayout()});
}

void cowboyrealtimesituationmainpag::OnUserList(const EventData&) {
  OnUpdateChildrenUI();  // the header, at once
  ShowPlayersOnceSlidIn();
}

void cowboyrealtimesituationmainpag::OnStandbyList(const EventData& aiData) {
  const auto* tUpdate = aiData.as<StandingsUpdate>();
  // The same event also tells of other updates. Those, and an event without this data, are ignored
  // here.
  if (tUpdate && tUpdate->miUpdateIndex == StandingsUpdate::SPECTATORS) ShowSpectatorsOnceSlidIn();
}

void cowboyrealtimesituationmainpag::OnCloseAllHiddenPag(const EventData& aiData) {
  const auto* tOpening = aiData.as<OpeningPag>();
  // A visible panel stays open. A hidden one closes too when the event doesn't tell which panel is
  // opening, but stays if the opening came from this very panel.
  if (!GetRootNode()->visible() && (!tOpening || tOpening->miFromPag != GetPagName())) CloseSelf();
}

void cowboyrealtimesituationmainpag::OnShowHidePart(const EventData& aiData) {
  // Without its data the event changes nothing.
  if (const auto* tShow = aiData.as<ShowOrHide>()) GetRootNode()->setVisible(tShow->miIsShow);
}

void cowboyrealtimesituationmainpag::OnInsuranceClose(const EventData&) {
  GetRootNode()->setVisible(false);
  // Hiding alone would leave the panel open and listening, so the event asks for the close by the
  // panel's own name.
  miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()});
}

}  // namespace tableclient::cowboy
