// A question's action comes back with it. An error's way out is kept by the desk, which has only the last one
// (tabledesk::KeepWayOut): an older message may find its own gone.
#include "comm/screen/messagepag.h"

#include <utility>

namespace tableclient {

namespace {
constexpr float Local_ReadingTime = 1;  // seconds
}

void messagepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  if (miIsAsking && IsFarewell(miShown.miData)) return;
  if (miIsAsking && miSeconds < Local_ReadingTime) miUnread.push_back(std::move(miShown));
  const auto* tUnread = aiData.as<Message>();  // one that comes back: see Answer
  miShown = tUnread ? *tUnread : Message{aiData, miGameDesk.KeepWayOut(GetWayOut(aiData))};
  miIsAsking = true;
  miSeconds = 0;
  Show(miShown.miData);
  miShown.miWords = miPagObj.get<stage::Text>("tipstext").text();
  // What says the same needn't come back.
  std::erase_if(miUnread, [this](const Message& aiOther) { return aiOther.miWords == miShown.miWords; });
}

void messagepag::OnClose() {
  tablepag::OnClose();
  miIsAsking = false;
}

void messagepag::Answer() {
  miIsAsking = false;
  CloseSelf();
  if (miUnread.empty()) return;
  NextPopupPag(GetPagName(), std::move(miUnread.back()));
  miUnread.pop_back();
}

void messagepag::FollowWayOut() const {
  if (const auto tWayOut = miShown.miWayOut.lock()) (*tWayOut)();
}

}  // namespace tableclient
