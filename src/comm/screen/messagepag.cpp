/*
 * Shows one message at a time and stacks displaced ones in miUnread. Answer takes the last of them
 * and sends it through OnOpen again. Each new way out raises the table's number, which makes the
 * earlier ones void.
 */
#include "comm/screen/messagepag.h"

#include <utility>

namespace tableclient {

constexpr float Local_ReadingTime = 1;  // seconds

void messagepag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  if (miIsAsking && IsFarewellShown()) return;
  const bool tCountsStill = HasWayOut(miShown) && !GetWayOut(aiData);  // its way out
  if (miIsAsking && (miSeconds < Local_ReadingTime || tCountsStill)) miUnread.push_back(std::move(miShown));
  // It keeps its old number: a new one would revive a way out that a later message has made void.
  if (const auto* tReturning = aiData.as<Message>()) {  // an unread one, which Answer brings back
    miShown = *tReturning;
  } else {
    miShown = {aiData, GetWayOut(aiData) ? ++miGameDesk.miLastWayOut : 0};
  }
  miIsAsking = true;
  miSeconds = 0;
  Show(miShown.miData);
  miShown.miWords = miPagObj.get<stage::Text>("tipstext").text();
  // An unread one that says the same needn't come back.
  std::erase_if(miUnread, [this](const Message& aiOther) {
    return aiOther.miWords == miShown.miWords && !HasWayOut(aiOther);
  });
}

void messagepag::OnClose() {
  tablepag::OnClose();
  miIsAsking = false;
}

void messagepag::Answer() {
  // Cleared before another message opens, or OnOpen could stack the answered one as unread.
  miIsAsking = false;
  CloseSelf();
  if (miUnread.empty()) return;
  NextPopupPag(GetPagName(), std::move(miUnread.back()));
  miUnread.pop_back();
}

void messagepag::FollowWayOut() const {
  if (HasWayOut()) GetWayOut(miShown.miData)();
}

}  // namespace tableclient
