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
constexpr int LOCAL_CHILD_EXIST_TIME = 15;  // seconds

float Inset(PHONE_DIRECTION_CONSTRAINT aiEdge) {  // what notch or home bar take there
  return G_Hub->GamegLobal->GetPhoneSizePosByDirection(aiEdge, 0, true);
}
std::int64_t Now() { return Hub::GetSteadyMilliTime() / 1000; }

std::size_t ShownCards() {  // no more: below them lie the buttons of the own decisions
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  return tVisible.width > tVisible.height ? 2 : 3;
}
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

// A card that is added takes no time from those that have long been read.
float pushlistpag::GetReadingTime() const {
  return miChildDataList.empty() || !GetRootNode()->running() ? tablepag::GetReadingTime() : 0;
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
    if (const auto tNotice = Read(*tPush)) AddChildData(tPush->miType, *tNotice);
  }
  Arrange();
}

stage::Layout pushlistpag::CreateChildPag() {
  // Both buttons are children of the card's root.
  const auto tClose = [this](stage::Widget& aiButton) { RemoveChildData(aiButton.parent()); };
  const auto tEnter = [this](stage::Widget& aiButton) { OnEnterButton(aiButton.parent()); };
  return stage::loadLayout(miGame.LayoutModule(miCardLayout),
                           Provide({{"OnCloseButton", tClose}, {"OnEnterButton", tEnter}}));
}

void pushlistpag::AddChildData(int aiType, const Notice& aiNotice) {
  // The same news: of the same table, or, where it leads nowhere, with the same title.
  auto tCard = std::ranges::find_if(miChildDataList, [&](const Card& aiOther) {
    const Notice& tOther = aiOther.miNotice;
    return aiOther.miType == aiType && tOther.lGameRoomID == aiNotice.lGameRoomID &&
           (aiNotice.lGameRoomID != 0 || tOther.miTitle == aiNotice.miTitle);
  });
  if (tCard == miChildDataList.end()) {
    // The newest is in sight, and the others above it stay where a finger may be on its way.
    const auto tPlace = std::min(miChildDataList.size(), ShownCards() - 1);
    tCard = miChildDataList.insert(miChildDataList.begin() + static_cast<std::ptrdiff_t>(tPlace),
                                   {CreateChildPag(), aiType, {}, 0});
    tCard->miLayout.root->hearAfter(tablepag::GetReadingTime());  // an earlier tap isn't heard
    miListView->insertItem(tCard->miLayout.root, static_cast<int>(tPlace));
  }
  tCard->miNotice = aiNotice;
  tCard->miOpenTime = Now();
  SetText(tCard->miLayout, "titletext", aiNotice.miTitle);
  SetText(tCard->miLayout, "othertext", miGame.miThemeTables.Text(aiNotice.miText));
  tCard->miLayout.get("enterbutton").setVisible(aiNotice.miCaption != nullptr);
  if (aiNotice.miCaption)
    SetText(tCard->miLayout, "enterbutton", miGame.miThemeTables.Text(aiNotice.miCaption));
}

void pushlistpag::OnEnterButton(const stage::Node* aiCard) {
  const Notice tNotice = FindCard(aiCard)->miNotice;
  if (tNotice.lGameRoomID == 0) return;
  if (tNotice.lGameRoomID == G_Hub->miGameDeskMgr->GetCurGameRoomId()) {  // the player is there
    RemoveChildData(aiCard);
    if (miChildDataList.empty()) CloseSelf();
    return;
  }
  // The lists hang one under the other: a second tap there would enter another table.
  for (const char* tList : {"gamefullpushpag", "mttstartpushpag"}) {
    if (auto* tOpen = dynamic_cast<pushlistpag*>(miGameDesk.GetUiMgr()->GetUiObj(tList))) tOpen->CloseAll();
  }
  tNotice.miEnter();
}

// The cards go at once, the list in the next frame: a notice that comes until then keeps it open, alone.
void pushlistpag::CloseAll() {
  while (!miChildDataList.empty()) RemoveChildData(miChildDataList.back().miLayout.root.get());
  CloseSelf();
}

std::vector<pushlistpag::Card>::iterator pushlistpag::FindCard(const stage::Node* aiCard) {
  return std::ranges::find_if(miChildDataList,
                              [&](const Card& aiOther) { return aiOther.miLayout.root.get() == aiCard; });
}

void pushlistpag::RemoveChildData(const stage::Node* aiCard) {
  const auto tAt = FindCard(aiCard);
  miListView->removeItem(static_cast<int>(tAt - miChildDataList.begin()));
  miChildDataList.erase(tAt);
  AdjustListViewSize();
}

void pushlistpag::AdjustListViewSize() {
  const float tWidth = stage::Stage::current().visibleSize().width;
  float tHeight = 0;
  for (std::size_t i = 0; i < std::min(miChildDataList.size(), ShownCards()); ++i)
    tHeight += miChildDataList[i].miLayout.root->size().height;
  miListView->setSize({tWidth, tHeight});
  miPagObj.get("drawimage").setSize({tWidth, tHeight + Inset(UP)});
}

void pushlistpag::OnUpdate(float) {
  for (std::size_t tIndex = miChildDataList.size(); tIndex-- > 0;) {
    const Card& tCard = miChildDataList[tIndex];
    if (tCard.miNotice.miExistType == LOCAL_EXIST_FIFTEEN_SECONDS &&
        Now() - tCard.miOpenTime >= LOCAL_CHILD_EXIST_TIME)
      RemoveChildData(tCard.miLayout.root.get());
  }
  if (miChildDataList.empty()) CloseSelf();
}

}  // namespace tableclient
