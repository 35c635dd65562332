// A dialog that tells or asks one thing and waits for a tap: questions, errors, the way to the shop. A newer
// message takes the place of the one on show. One that was there for less than a second comes back after it.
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
  // What follows once the message has been read, as giving the seat back follows "too few coins". Of several
  // at a table only the last counts: the seat of an earlier one may have been paid for since.
  virtual std::function<void()> GetWayOut(const EventData& /*aiData*/) const { return nullptr; }
  // That the table has closed: no other message takes its place.
  virtual bool IsFarewell(const EventData& /*aiData*/) const { return false; }

  bool IsFarewellShown() const { return IsFarewell(miShown.miData); }
  void Answer();              // a tap has answered it: it closes, and what was unread comes back
  void FollowWayOut() const;  // after Answer, if the tapped button does what GetWayOut gives

 private:
  struct Message {
    EventData miData;
    int miWayOut;  // its number, by the desk's miLastWayOut; 0: nothing follows the message
    std::string miWords = {};
  };
  Message miShown;
  bool miIsAsking = false;  // the message on show has yet to be answered
  float miSeconds = 0;      // that it has been on show
  std::vector<Message> miUnread;
};

}  // namespace tableclient
