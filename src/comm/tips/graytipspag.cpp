// One line may be pinned to the top; below it the newest comes first. Given: at most one leaves in a frame.
#include "comm/tips/graytipspag.h"

#include <algorithm>

#include "hub.h"

namespace tableclient {

static std::int64_t Now() { return Hub::GetSteadyMilliTime() / 1000; }

void graytipspag::Init() {
  miPagObj = LoadLayout(miLayout);
  miColumn = &miPagObj.get<stage::ListView>("ListView_1");
}

void graytipspag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  // Opened without a line, the screen adds none, and closes at the next update if it has no
  // others.
  if (const auto* tLine = aiData.as<TextLine>()) AddChildeData(*tLine);
}

int graytipspag::GetTypeMandatoryLength() const {
  return static_cast<int>(std::ranges::count(miChildeList, true, &Line::miIsPinned));
}

void graytipspag::AddChildeData(const TextLine& aiLine) {
  const bool tIsPinned = aiLine.miType == LOCAL_INSERT_TYPE_MANDATORY;
  const int tPinnedLines = GetTypeMandatoryLength();
  if (tIsPinned && tPinnedLines > 0) return;  // given: the first one stays
  const stage::Layout tPag = LoadLayout("GRAYTIPSCHILDNODE");
  SetText(tPag, "tipstext", aiLine.miTipsText);
  // The count is also the row: 0 without a pinned line, else 1, just below it. A pinned line gets
  // here only when the count is 0, so it goes on top.
  miColumn->insertItem(tPag.root, tPinnedLines);
  const int tSeconds = aiLine.miLegin;
  miChildeList.push_back({tIsPinned, Now() + tSeconds, tPag.root});
  FitColumn();
}

void graytipspag::OnUpdate(float) {
  const auto tOver =
      std::ranges::find_if(miChildeList, [](const Line& aiLine) { return Now() >= aiLine.miEndTime; });
  if (tOver != miChildeList.end()) {
    const auto& tRows = miColumn->items();
    // Rows and miChildeList differ in order, so the row is found by its node: after pinned P, then
    // A and B, the list is P, A, B and the rows P, B, A. This comes before the erase, which makes
    // tOver invalid.
    miColumn->removeItem(static_cast<int>(std::ranges::find(tRows, tOver->miPag) - tRows.begin()));
    miChildeList.erase(tOver);
    FitColumn();
  }
  if (miChildeList.empty()) miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()});
}

void graytipspag::FitColumn() {
  float tHeight = 0;
  for (const Line& tLine : miChildeList) tHeight += tLine.miPag->size().height;
  miColumn->setSize({miColumn->size().width, tHeight});
}

}  // namespace tableclient
