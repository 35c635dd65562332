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
  // What follows once the message has been read, as giving the seat back follows "too few coins". Several
  // dialogs of a table may wait for a tap: only the last way out leads anywhere.
  virtual std::function<void()> GetWayOut(const EventData& /*aiData*/) const { return nullptr; }
  // That the table has closed: no other message takes its place.
  virtual bool IsFarewell(const EventData& /*aiData*/) const { return false; }

  void Answer();              // a tap has: it closes
  void FollowWayOut() const;  // of the answered message

 private:
  struct Message {
    EventData miData;
    int miWayOut;  // the number that the desk has given it; 0: there is none
    std::string miWords = {};
  };
  Message miShown;
  bool miIsAsking = false;  // the message on show has yet to be answered
  float miSeconds = 0;      // that it has been on show
  std::vector<Message> miUnread;
};

}  // namespace tableclient
