// A dialog that tells or asks one thing and waits for a tap. Questions, errors and the way to the shop have a
// screen each, on which a newer message takes the place of the one on show. One that was there for less than
// a second comes back after it.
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
  // What else the tap does that closes the message: at "too few coins" it gives the seat back. Once a later
  // message with such an action has opened, the earlier one only closes, as the seat may be paid for by then.
  virtual std::function<void()> GetWayOut(const EventData& /*aiData*/) const { return nullptr; }
  // That the table has closed: no other message of this screen takes its place.
  virtual bool IsFarewell(const EventData& /*aiData*/) const { return false; }

  bool IsFarewellShown() const { return IsFarewell(miShown.miData); }
  void Answer();              // a tap has answered it: it closes, and what was unread comes back
  void FollowWayOut() const;  // for the button that runs GetWayOut's action, after Answer

 private:
  struct Message {
    EventData miData;
    int miWayOut;  // the number that GetWayOut's action got from the desk; 0: there is none
    std::string miWords = {};
  };
  Message miShown;
  bool miIsAsking = false;  // the message on show has yet to be answered
  float miSeconds = 0;      // that it has been on show
  std::vector<Message> miUnread;
};

}  // namespace tableclient
