// The counter shows at once which hand the player wants. Its rows follow with the server's answer.
#include "comm/records/reviewmainpag.h"

#include "comm/centre/openrequests.h"
#include "comm/records/listparts.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient {

// Shows one finished hand at a time and leads through the room's hands by steps and jumps.
// GoToHand sets the wanted hand and asks the server for it. The game hands the answer to
// BeginHand, which takes it only if that hand is still wanted, and then adds the rows. OnUpdate
// does what depends on time: it frees locked buttons, clears rows that no longer fit the counter
// and turns a long press into a jump.
constexpr std::int64_t Local_Delay_Click_Time = 600;  // milliseconds
constexpr std::int64_t LOCAL_LONG_TOUCH_TIME = 1000;
constexpr float Local_TitleHeight = 150;
constexpr std::int64_t Local_NotAnonymous = 0;

void reviewmainpag::Init() {
  // The arrows' handlers take the touch phase, as a long press needs both its start and its end.
  // The widget pointers below belong to this layout, and AdaptResolution uses miListView, so it
  // has to come last.
  miPagObj =
      LoadLayout(FrameForDevice("REVIEWMAINNODE"),
                 Provide({{"OnBackButton", [this] { CloseSelf(); }},
                          {"OnShareButton", [this] { OnShareButton(); }},
                          {"OnPreviousButton", [this](stage::Touch aiPhase) { OnArrow(false, aiPhase); }},
                          {"OnNextButton", [this](stage::Touch aiPhase) { OnArrow(true, aiPhase); }},
                          {"OnCollectCheckBox", [this] { miStar.OnCollectionButton(); }}}));
  miListView = &miPagObj.get<stage::ListView>("listview");
  miPrevious.miButton = &miPagObj.get<stage::Button>("previousbutton");
  miNext.miButton = &miPagObj.get<stage::Button>("nextbutton");
  miShare.miButton = &miPagObj.get<stage::Button>("sharebutton");
  AdaptResolution();
}

void reviewmainpag::AdaptResolution() {
  const float tTop = GetTopInset();
  // The distance from the top of the screen to the upper edge of the bottom bar. With a height of
  // 1334, a bottom inset of 34 and a bar of 100 it is 1200. Given a top inset of 40, the list
  // starts at 190 and is 1010 high, so it ends where the bar begins.
  const float tBar = stage::Stage::current().visibleSize().height - GetBottomInset() -
                     miPagObj.get("bottomtextimage").size().height;
  miPagObj.get("toptextnode").setY(-tTop);
  miPagObj.get("bottomtextnode").setY(-tBar);
  miListView->setY(-(tTop + Local_TitleHeight));
  miListView->setSize({miListView->size().width, tBar - tTop - Local_TitleHeight});
}

bool reviewmainpag::FitView() {
  AdaptResolution();
  return sidepag::FitView();
}

std::optional<uibase::SlideWay> reviewmainpag::GetSlide() const {
  return SlideWay{RIGHT_TOP_TO_LEFT, miListView->size().width + miPagObj.get("sideimage").size().width};
}

void reviewmainpag::OnOpen(const EventData& aiData) {
  sidepag::OnOpen(aiData);  // slides in, and drops the listeners of an earlier opening
  miLongTouchData.reset();
  miListView->scrollTo(0, 0);
  const auto* tLast = aiData.as<ReviewedHand>();
  // No hand in the event, or a negative number, gives 0. The counter then reads 0/0 and no hand is
  // asked for.
  miMaxHandid = tLast ? std::max<std::int64_t>(tLast->miHandNum, 0) : 0;
  SetText(miPagObj, "gamenametext", miGameRoom.GetGameRoomName());
  GoToHand(miMaxHandid);
  miStar.UpdateCollectionData();

  miEventMgr.Listen(miTerms.miResultEvent, this, &reviewmainpag::OnUpdateAllUI);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &reviewmainpag::OnUpdateHeadImg);
  miEventMgr.Listen(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, this, &reviewmainpag::OnUpdateBillUserBaseInfo);
  miEventMgr.Listen(GAME_MSG_COLLECTION_SUCCESS_PAG, this, &reviewmainpag::OnCollectionSuccess);
  miEventMgr.Listen(GAME_MSG_REMOVE_COLLECTION_SUCCESS_PAG, this, &reviewmainpag::OnCollectionSuccess);
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &reviewmainpag::OnReconnectUpdate);
}

void reviewmainpag::SetCurHandid(std::int64_t aiHand) {
  // The lower bound is applied first, so that an upper bound of 0 wins: 0 becomes 1 and then 0
  // again. std::clamp would not do, as its bounds must not cross. With 12 hands, 13 becomes 12 and
  // 0 becomes 1.
  miCurHandid = std::min(std::max<std::int64_t>(aiHand, 1), miMaxHandid);
  SetText(miPagObj, "handidtext", fmt::format("#{}-{}", miGameRoom.GetGameRoomId(), miCurHandid));
  UpdateHandNumText();
  miStar.ShowHand(miCurHandid);
}

void reviewmainpag::GoToHand(std::int64_t aiHand) {
  SetCurHandid(aiHand);
  if (miCurHandid > 0) miGameDesk.GetRequests().AskForHand(miCurHandid);
}

// The former hand's rows stay until the answer. If none comes, they go, as the counter names another hand.
void reviewmainpag::DropOtherRows() {
  // Going from hand 12 to 11 leaves the rows of 12 in place while the request is unsettled. If
  // BeginHand hasn't taken hand 11 by then, they are removed, and the 0 keeps later frames from
  // doing it again.
  if (miRowsHandid == 0 || miRowsHandid == miCurHandid || IsUnsettled(Asked::Hand)) return;
  miRowsHandid = 0;
  miListView->removeAllItems();
}

// The connection is back. The answer may have got lost with the former one.
void reviewmainpag::OnReconnectUpdate(const EventData&) {
  // Rows that already belong to the wanted hand need no second request.
  if (miRowsHandid != miCurHandid) miGameDesk.GetRequests().AskForHand(miCurHandid);
}

void reviewmainpag::UpdateHandNumText() {
  SetText(miPagObj, "handnumtext", fmt::format("{}/{}", miCurHandid, miMaxHandid));
  // At 1/12 only the way forward is open, at 12/12 only the way back, and at 0/0 all three buttons
  // are off.
  miPrevious.miButton->setEnabled(miCurHandid > 1);
  miNext.miButton->setEnabled(miCurHandid < miMaxHandid);
  miShare.miButton->setEnabled(miMaxHandid > 0 && !miShare.miBeginTime);
}

// A tap goes on or back by one hand. Once a finger has stayed for a second, OnUpdate jumps to either end.
void reviewmainpag::OnArrow(bool aiIsNext, stage::Touch aiPhase) {
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  if (aiPhase == stage::Touch::Moved) return;
  if (aiPhase == stage::Touch::Began) {
    miLongTouchData = Press{tNow, aiIsNext};
    return;
  }
  // The press is taken out on any other phase, so OnUpdate can't jump after the finger has gone. A
  // touch that doesn't end normally is dropped here without a step.
  const std::optional<Press> tPress = std::exchange(miLongTouchData, std::nullopt);
  if (aiPhase != stage::Touch::Ended) return;
  AddWidgetClickInterval(aiIsNext ? miNext : miPrevious);
  // After a jump the release must not add a step: a long press on the next arrow at 3/12 leads to
  // 12 and stays there.
  if (tPress && !tPress->miIsTouched) GoToHand(miCurHandid + (aiIsNext ? 1 : -1));
}

void reviewmainpag::OnUpdate(float) {
  UpdateWidgetClickInterval();
  DropOtherRows();
  miStar.OnUpdate();
  if (!IsSlidIn() || !miLongTouchData || miLongTouchData->miIsTouched) return;
  if (Hub::GetSteadyMilliTime() - miLongTouchData->miStartTime < LOCAL_LONG_TOUCH_TIME) return;
  // Set before the jump, so that a finger that stays down jumps once and not in every frame.
  miLongTouchData->miIsTouched = true;
  GoToHand(miLongTouchData->miIsNext ? miMaxHandid : 1);
}

// The arrows keep their look. The share button turns grey until the moment is over, by UpdateHandNumText.
void reviewmainpag::AddWidgetClickInterval(Guarded& aiGuarded) {
  // The time must be set before UpdateHandNumText, which reads it to turn the share button grey.
  aiGuarded.miBeginTime = Hub::GetSteadyMilliTime();
  aiGuarded.miButton->setTouchable(false);
  UpdateHandNumText();
}

void reviewmainpag::UpdateWidgetClickInterval() {
  for (Guarded* tGuarded : {&miPrevious, &miNext, &miShare}) {
    if (!tGuarded->miBeginTime) continue;
    // At exactly 600 milliseconds the button is still locked; the first frame after that frees it.
    if (Hub::GetSteadyMilliTime() - *tGuarded->miBeginTime <= Local_Delay_Click_Time) continue;
    tGuarded->miBeginTime.reset();
    tGuarded->miButton->setTouchable(true);
    UpdateHandNumText();
  }
}

void reviewmainpag::OnShareButton() {
  AddWidgetClickInterval(miShare);
  std::vector<std::int64_t> tValues = miStar.GetShownHand();  // the numbers of user, room and hand
  tValues.push_back(Local_NotAnonymous);                      // the host wants to know that, too
  Host().Share(miTerms.miShareType, tValues);
}

// Given: an answer with a higher number than the last hand's counts as the last hand's.
bool reviewmainpag::BeginHand(std::int64_t aiHand) {
  // With 12 as the last hand, an answer for 13 is taken while 12 is wanted. An answer for 12 is
  // refused once the player has gone on to 11.
  if (aiHand < 1 || std::min(aiHand, miMaxHandid) != miCurHandid) return false;
  miRowsHandid = miCurHandid;
  // This also sets the count back to 0, by which AddRow picks its next row.
  miListView->removeAllItems();
  return true;
}

const stage::Layout* reviewmainpag::AddRow(std::int64_t aiUuid, bool aiIsDealer) {
  const auto tAt = std::ssize(miListView->items());
  if (tAt >= miGameRoom.GetMaxUserNum()) return nullptr;
  // The list's length is the index of the next row to use, so the pool grows only when all its
  // rows are in the list. Growing may move the rows in memory, so the layout pointer returned for
  // one row must not be used after the next AddRow.
  if (tAt == std::ssize(miPokerUserInfoChildPagList))
    miPokerUserInfoChildPagList.emplace_back(miGameDesk.LayoutModule("REVIEWCHILDNODE"));
  reviewrow& tRow = miPokerUserInfoChildPagList[tAt];
  tRow.SetPlayer({.miUuid = aiUuid,
                  .miIsSelf = aiUuid == miGameRoom.GetUuid(),
                  .miIsDealer = aiIsDealer,
                  .miIsStriped = tAt % 2 == 0});
  miListView->addItem(tRow.GetListItem());
  return &tRow.GetLayout();
}

reviewrow* reviewmainpag::GetChildNodeByUuid(std::int64_t aiUuid) {
  // The rows in the list come first in the pool, so they are found before a leftover with the same
  // user. After six players and then four, the last two rows still carry their former users.
  const auto tRow = std::ranges::find(miPokerUserInfoChildPagList, aiUuid, &reviewrow::GetUuid);
  return tRow == miPokerUserInfoChildPagList.end() ? nullptr : &*tRow;
}

void reviewmainpag::OnUpdateBillUserBaseInfo(const ChangedUser& aiUser) {
  if (reviewrow* tRow = GetChildNodeByUuid(aiUser.miUuid)) tRow->SetUserNameAndHead();
}

void reviewmainpag::OnUpdateHeadImg(const ChangedUser& aiUser) {
  if (reviewrow* tRow = GetChildNodeByUuid(aiUser.miUuid)) tRow->SetHeadSprite();
}

}  // namespace tableclient
