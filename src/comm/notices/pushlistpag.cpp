// Entering another room closes all lists; the table stays until the server's answer replaces it.
#include "comm/notices/pushlistpag.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/screen/callbacks.h"
#include "gameglobal.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient {

namespace {
using enum PHONE_DIRECTION_CONSTRAINT;
constexpr float Local_FullBackdrop = 2600;
constexpr int LOCAL_CHILD_EXIST_TIME = 15;  // seconds

float Inset(PHONE_DIRECTION_CONSTRAINT aiEdge) {
  return G_Hub->GamegLobal->GetPhoneSizePosByDirection(aiEdge, 0, true);
}
std::int64_t Now() { return Hub::GetSteadyMilliTime() / 1000; }
}  // namespace

pushlistpag::pushlistpag(gamedeskbase& aiDesk, const TableGame* aiGame, std::string_view aiList,
                         std::string_view aiCard)
    : tablepag(aiDesk),
      miGame(aiGame ? *aiGame : miGameDesk.GetGame()),
      miListLayout(aiList),
      miCardLayout(aiCard) {
  miZOrder = 90;
}

void pushlistpag::Init() {
  miPagObj = stage::loadLayout(miGame.LayoutModule(miListLayout));
  miListView = &miPagObj.get<stage::ListView>("listview");
  miListTop = miListView->position().y;
}

void pushlistpag::AdaptResolution() { miListView->setY(miListTop - Inset(UP)); }

bool pushlistpag::FitView() {
  if (G_Hub->GamegLobal->GetIsIphoneXPlatform()) AdaptResolution();
  Arrange();
  return true;
}

void pushlistpag::Arrange() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  GetRootNode()->setPosition({-tVisible.width / 2, tVisible.height});
  for (const stage::NodePtr& tCard : miListView->items())
    tCard->setSize({tVisible.width, tCard->size().height});
  AdjustListViewSize();
}

void pushlistpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  if (const auto* tPush = aiData.as<RoomNotice>()) {
    if (const auto tNotice = Read(*tPush)) AddChildData(*tNotice);
  }
  Arrange();
}

stage::NodePtr pushlistpag::CreateChildPag(const Notice& aiNotice) {
  // Both buttons are children of the card's root.
  const auto tClose = [this](stage::Widget& aiButton) { RemoveChildData(aiButton.parent()); };
  const auto tEnter = [this, aiNotice](stage::Widget& aiButton) {
    OnEnterButton(aiButton.parent(), aiNotice);
  };
  const stage::Layout tCard = stage::loadLayout(
      miGame.LayoutModule(miCardLayout), Provide({{"OnCloseButton", tClose}, {"OnEnterButton", tEnter}}));
  SetText(tCard, "titletext", aiNotice.miTitle);
  SetText(tCard, "othertext", miGame.miThemeTables.Text(aiNotice.miText));
  tCard.get("enterbutton").setVisible(aiNotice.miCaption != nullptr);
  if (aiNotice.miCaption) SetText(tCard, "enterbutton", miGame.miThemeTables.Text(aiNotice.miCaption));
  return tCard.root;
}

void pushlistpag::AddChildData(const Notice& aiNotice) {
  const stage::NodePtr tCard = CreateChildPag(aiNotice);
  miListView->addItem(tCard);
  miChildDataList.push_back({tCard.get(), aiNotice.miExistType, Now()});
}

void pushlistpag::OnEnterButton(const stage::Node* aiCard, const Notice& aiNotice) {
  if (aiNotice.lGameRoomID == 0) return;
  if (aiNotice.lGameRoomID == G_Hub->miGameDeskMgr->GetCurGameRoomId()) {
    RemoveChildData(aiCard);
    if (miChildDataList.empty()) CloseSelf();
    return;
  }
  // The lists hang one under the other: a second tap there would enter another table.
  for (const char* tList : {"gamefullpushpag", "mttstartpushpag"}) {
    if (auto* tOpen = dynamic_cast<pushlistpag*>(miGameDesk.GetUiMgr()->GetUiObj(tList))) tOpen->CloseAll();
  }
  aiNotice.miEnter();
}

// Already now: a notice that arrives before the list has closed keeps it open, for itself alone.
void pushlistpag::CloseAll() {
  while (!miChildDataList.empty()) RemoveChildData(miChildDataList.back().miNode);
  CloseSelf();
}

void pushlistpag::RemoveChildData(const stage::Node* aiCard) {
  const auto tAt = std::ranges::find(miChildDataList, aiCard, &Card::miNode);
  if (tAt == miChildDataList.end()) return;
  miListView->removeItem(static_cast<int>(tAt - miChildDataList.begin()));
  miChildDataList.erase(tAt);
  AdjustListViewSize();
}

void pushlistpag::AdjustListViewSize() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  float tCards = 0;
  for (const Card& tCard : miChildDataList) tCards += tCard.miNode->size().height;
  const bool tFits = tCards < tVisible.height;
  miListView->setSize({tVisible.width, tFits ? tCards : tVisible.height - Inset(UP) - Inset(DOWN)});
  miPagObj.get("drawimage").setSize({tVisible.width, tFits ? tCards + Inset(UP) : Local_FullBackdrop});
}

void pushlistpag::OnUpdate(float) {
  for (std::size_t tIndex = miChildDataList.size(); tIndex-- > 0;) {
    const Card& tCard = miChildDataList[tIndex];
    if (tCard.miExistType == LOCAL_EXIST_FIFTEEN_SECONDS &&
        Now() - tCard.miOpenTime >= LOCAL_CHILD_EXIST_TIME)
      RemoveChildData(tCard.miNode);
  }
  if (miChildDataList.empty()) CloseSelf();
}

}  // namespace tableclient
