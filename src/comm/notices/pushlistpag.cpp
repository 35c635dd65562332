// A tap on a card's button asks for that table. The open one stays until the server's answer replaces it.
#include "comm/notices/pushlistpag.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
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

// How many cards are in sight; the player scrolls to the others. More would cover the buttons of his turn.
std::size_t ShownCards() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  return tVisible.width > tVisible.height ? 2 : 3;
}
}  // namespace

void pushlistpag::Init() {
  miPagObj = stage::loadLayout(miGame.LayoutModule(miListLayout));
  miListView = &miPagObj.get<stage::ListView>("listview");
  miListTop = miListView->position().y;
}

void pushlistpag::AdaptResolution() { miListView->setY(miListTop - Inset(UP)); }

bool pushlistpag::FitView() {
  // Given: on other phones with a notch only the backdrop makes room for it, not the list.
  if (G_Hub->GamegLobal->GetIsIphoneXPlatform()) AdaptResolution();
  Arrange();
  return true;
}

void pushlistpag::Arrange() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  GetRootNode()->setPosition({-tVisible.width / 2, tVisible.height});  // top left: x counts from the middle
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
  if (miChildDataList.empty()) CloseSelf();  // a notice without a card
}

stage::Layout pushlistpag::CreateChildPag() {
  // Both buttons are children of the card's root.
  const auto tClose = [this](stage::Widget& aiButton) { RemoveChildData(aiButton.parent()); };
  const auto tEnter = [this](stage::Widget& aiButton) { OnEnterButton(aiButton.parent()); };
  return stage::loadLayout(miGame.LayoutModule(miCardLayout),
                           Provide({{"OnCloseButton", tClose}, {"OnEnterButton", tEnter}}));
}

void pushlistpag::AddChildData(int aiType, const Notice& aiNotice) {
  const auto tKnown = std::ranges::find_if(miChildDataList, [&](const Card& aiCard) {
    return aiCard.miType == aiType && IsSameNews(aiCard.miNotice, aiNotice);
  });
  Card& tCard = tKnown == miChildDataList.end() ? InsertCard(aiType) : *tKnown;
  tCard.miNotice = aiNotice;
  tCard.miOpenTime = Now();
  SetText(tCard.miLayout, "titletext", aiNotice.miTitle);
  SetText(tCard.miLayout, "othertext", miGame.miThemeTables.Text(aiNotice.miText));
  tCard.miLayout.get("enterbutton").setVisible(aiNotice.miCaption != nullptr);
  if (aiNotice.miCaption)
    SetText(tCard.miLayout, "enterbutton", miGame.miThemeTables.Text(aiNotice.miCaption));
}

// The new card becomes the lowest one in sight, unless the list is scrolled: none above moves under a finger.
pushlistpag::Card& pushlistpag::InsertCard(int aiType) {
  const auto tPlace = static_cast<int>(std::min(miChildDataList.size(), ShownCards() - 1));
  Card& tCard = *miChildDataList.insert(miChildDataList.begin() + tPlace, {CreateChildPag(), aiType, {}, 0});
  tCard.miLayout.root->hearAfter(tablepag::GetReadingTime());  // an earlier tap was meant for the table
  miListView->insertItem(tCard.miLayout.root, tPlace);
  return tCard;
}

void pushlistpag::OnEnterButton(const stage::Node* aiCard) {
  const Notice tNotice = FindCard(aiCard)->miNotice;
  if (tNotice.lGameRoomID == 0) return;
  // The player is at that table already.
  if (tNotice.lGameRoomID == G_Hub->miGameDeskMgr->GetCurGameRoomId()) return RemoveChildData(aiCard);
  // The notices of this game's full tables and those of hold'em are two lists, one over the other. Both are
  // emptied, or a second tap would hit a card of the lower list, and enter another table.
  for (const char* tList : {"gamefullpushpag", "mttstartpushpag"}) {
    auto* tOpen = dynamic_cast<pushlistpag*>(miGameDesk.GetUiMgr()->GetUiObj(tList));
    while (tOpen && !tOpen->miChildDataList.empty())
      tOpen->RemoveChildData(tOpen->miChildDataList.back().miLayout.root.get());
  }
  tNotice.miEnter();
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
  if (miChildDataList.empty()) CloseSelf();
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
}

}  // namespace tableclient
