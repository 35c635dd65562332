// The base of the screens that show a message and wait for a tap: one for questions (commontippag), one for
// errors, one for the way to the shop. Each shows one message at a time, always the newest. If that takes the
// place of one that was on show for less than a second, or whose way out still counts, the earlier comes back
// once the newer is answered.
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
  // The message's way out: what follows once it was read, as giving the seat back after "too few coins".
  virtual std::function<void()> GetWayOut(const EventData& /*aiData*/) const { return nullptr; }
  // The message tells that the table has closed: no newer one takes its place.
  virtual bool IsFarewell(const EventData& /*aiData*/) const { return false; }

  bool IsFarewellShown() const { return IsFarewell(miShown.miData); }
  void Answer();  // for every button: the message closes, and an unread one comes back
  // For the button that leads to the way out, after Answer. Does nothing if a message with another way out
  // has opened since, on any screen of the table: by then the seat may be paid for.
  void FollowWayOut() const;
  bool HasWayOut() const { return HasWayOut(miShown); }

 private:
  struct Message {
    EventData miData;
    int miWayOutNumber;  // see tabledesk::miLastWayOut; 0: the message has no way out
    std::string miWords = {};
  };
  bool HasWayOut(const Message& aiMessage) const {  // and no later message has another
    return aiMessage.miWayOutNumber != 0 && aiMessage.miWayOutNumber == miGameDesk.miLastWayOut;
  }
  Message miShown;
  bool miIsAsking = false;        // the message on show has yet to be answered
  float miSeconds = 0;            // that it has been on show
  std::vector<Message> miUnread;  // those that come back, the next one last
};

}  // namespace tableclient
