// The base, standingspag, has the panel and its two lists: miPlayers and, for the spectators, miGrid.
#include "comm/records/realtimesituationmainpag.h"

#include "comm/records/listparts.h"
#include "comm/requests/userrequests.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient {

// Draws the live standings from the room's current bill, in step with the server's answers. An
// answer's event redraws the header at once, while the list it concerns waits until the panel has
// slid in. The rows are then built anew, and a map from user id to row lets a later change of name
// reach its row without a redraw. A tap on a spectator closes this screen, asks for that user's
// details and opens the card.
constexpr stage::Color Self_Standby_Color{133, 133, 133};  // of who has no seat now, and of a result of 0

// The terms are kept by reference, so they must outlive the screen. The tap handler captures this,
// so the screen must stay at its address.
realtimesituationmainpag::realtimesituationmainpag(gamedeskbase& aiDesk, const BillTerms& aiTerms)
    : standingspag(aiDesk, {.miOnTap = [this](const Spectator& aiTapped) { OnBackImageTouch(aiTapped); }}),
      miTerms(aiTerms) {}

void realtimesituationmainpag::Init() {
  standingspag::Init();
  SetCaptions(miPlayers, miThemeTables,
              {{"nicknamestr", "STR_REALTIMESITUATIONNODE_NICKNAMESTR"},
               {"buyinstr", "STR_REALTIMESITUATIONNODE_BUYINSTR"},
               {"resultstr", "STR_REALTIMESITUATIONNODE_RESULTSTR"}});
}

// Positions count downwards as negative y. With a visible height of 1334, a header of 200 and a
// bottom inset of 34, the pane is 1100 high and stands at -200. The lists are stacked last, as the
// pane has its new size only then.
void realtimesituationmainpag::AdaptResolution() {
  LowerHeader();
  const float tTop = GetHeaderHeight();
  stage::Node& tPane = miPagObj.get("scrollview");
  tPane.setSize({tPane.size().width, stage::Stage::current().visibleSize().height - tTop - GetBottomInset()});
  tPane.setY(-tTop);
  ResetScrollview();
}

float realtimesituationmainpag::GetSlideShift() const {
  return G_Hub->GamegLobal->GetIsAndroidHuawei_P20Platform() ? miTerms.miSlideShiftOnP20 : 0;
}

// A room whose type isn't known yet counts as no club room. Every known type but QUICK_GAME_ROOM
// counts as one.
bool realtimesituationmainpag::IsClubRoom() const {
  const std::optional<int> tType = miGameRoom.GetCreateRoomType();
  return tType && *tType != TavorinCommon_pb::QUICK_GAME_ROOM;
}

void realtimesituationmainpag::OnOpen(const EventData& aiData) {
  standingspag::OnOpen(aiData);  // drops the listeners of the last opening
  miUserBasePagList.clear();     // its rows stay in sight until the answer comes, but take no new names
  // Listening has to follow the base's OnOpen, which would drop these listeners too.
  miEventMgr.Listen(GAME_MSG_UPDATE_REALTIMESITUATIONMAIN_DATA_PAG, this,
                    &realtimesituationmainpag::OnUpdateRealtimesituationmainData);
  miEventMgr.Listen(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, this,
                    &realtimesituationmainpag::OnUpdateBillUserBaseInfo);
}

void realtimesituationmainpag::OnUpdateRealtimesituationmainData(const EventData& aiData) {
  OnUpdateChildrenUI();  // the header, at once
  const auto* tUpdate = aiData.as<StandingsUpdate>();
  // An event without a StandingsUpdate refreshes the header only.
  if (!tUpdate) return;
  if (tUpdate->miUpdateIndex == StandingsUpdate::PLAYERS) ShowPlayersOnceSlidIn();
  if (tUpdate->miUpdateIndex == StandingsUpdate::SPECTATORS) ShowSpectatorsOnceSlidIn();
}

void realtimesituationmainpag::UpdateRealtimesituationPag() {
  const std::optional<Bill> tBill = miTerms.miBill(miGameRoom);
  // Without a bill the rows and the map stay as they are.
  if (!tBill) return;
  const BillStyle tStyle{miGameRoom.IsCreditRoom(), Self_Standby_Color};  // given: not by tBill->miIsCredit
  std::vector<stage::NodePtr> tItems;
  const auto tAddRow = [&](const std::string& aiModule) {
    billrow tRow(aiModule, tStyle);
    tItems.push_back(AsListItem(tRow.GetLayout(), "backgroundimage_0"));
    return tRow;
  };

  if (miTerms.HasJackpot() && miTerms.miIsJackpotOpen(miGameRoom)) {
    // The jackpot's row comes first in the list and stays out of the map, so no change of a user's
    // name can reach it.
    const billrow tRow = tAddRow(miGameDesk.LayoutModule("REALTIMESITUATIONJACKPOTDATANODE"));
    tRow.SetName(miThemeTables.Text("STR_REALTIMESITUATIONNODE_JACKPOTSTR"));
    tRow.SetAmount(tBill->miJackpot);
    tRow.GetLayout().get("Image_1").setVisible(true);  // in this layout the jackpot's picture
  }
  miUserBasePagList.clear();
  for (const BillEntry& tEntry : tBill->miPlayers) {
    const billrow tRow = tAddRow(miGameDesk.LayoutModule("REALTIMESITUATIONUSERDATANODE"));
    tRow.ShowPlayer(tEntry, tEntry.miUuid == miGameRoom.GetUuid());
    if (!miGameRoom.GetStateStandby(tEntry.miUuid)) tRow.SetGrey();
    // The row must be in the map before UpdateUserBaseInfoPag, which finds it there. Without this
    // order the new row would get no name from that call.
    miUserBasePagList.insert_or_assign(tEntry.miUuid, tRow);
    UpdateUserBaseInfoPag(tEntry.miUuid);
  }
  FillList(miPlayers.get<stage::ListView>("listview"), std::move(tItems));
}

void realtimesituationmainpag::ResetScrollview() {
  Stack(miPagObj.get<stage::ScrollView>("scrollview"), {&miPlayers, &miGrid.GetLayout()});
}

void realtimesituationmainpag::UpdateUserBaseInfoPag(std::int64_t aiUuid) const {
  // A user without a row is passed over. This also holds between OnOpen and the first answer, when
  // the map is empty; the name is then read as the row is drawn.
  const auto tRow = miUserBasePagList.find(aiUuid);
  if (tRow != miUserBasePagList.end()) tRow->second.SetName(DisplayName(aiUuid));
}

void realtimesituationmainpag::OnBackImageTouch(const Spectator& aiSpectator) {
  // The spectator's miUser must be set, as it is read without a check. The stored user is cleared
  // before the request goes out, so that clearing can't wipe out the answer.
  const std::int64_t tUuid = aiSpectator.miUser->uuid();
  miGameRoom.SetOtherUserBaseInfo(nullptr);  // or the card would show the last user until the answer comes
  miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()});
  AskForInfoCard(miGameRoom.GetGameRoomId(), tUuid, miGameRoom.GetInfoCardRoomType());
  NextPopupPag(miGameDesk.PagName(tUuid == miGameRoom.GetUuid() ? "otherinfoselfpag" : "otherinfopag"),
               UserCard{aiSpectator.miUser, tUuid, 1});  // 1: from the standings
}

}  // namespace tableclient
