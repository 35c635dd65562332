// A dialog that tells or asks one thing and waits for a tap: questions, errors, the way to the shop. A newer
// message takes the place of the one on show. What nobody could have read by then comes back after it.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class messagepag : public tablepag {
 public:
  using tablepag::tablepag;
  void OnOpen(const EventData& aiData) final;
  void OnClose() override;
  void OnUpdate(float aiSeconds) final { miSeconds += aiSeconds; }

 protected:
  virtual void Show(const EventData& aiData) = 0;  // its words in "tipstext"
  // What follows once the message has been read. Of several such ways out at a table the last one counts.
  virtual tabledesk::WayOut GetWayOut(const EventData& /*aiData*/) const { return {}; }
  // That the table has closed: no other message takes its place.
  virtual bool IsFarewell(const EventData& /*aiData*/) const { return false; }

  void Answer();              // a tap has: it closes
  void FollowWayOut() const;  // of the answered message

 private:
  struct Message {
    EventData miData;
    std::weak_ptr<const tabledesk::WayOut> miWayOut;
    std::string miWords = {};
  };
  Message miShown;
  std::vector<Message> miUnread;
  bool miIsAsking = false;
  float miSeconds = 0;  // that the message has been on show
};

}  // namespace tableclient
