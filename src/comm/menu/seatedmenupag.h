// The menu bar of a table with seats. Beside the buttons that all games have it has those of the records,
// which ask for what their screens show. A game names its desk and its requests:
//
//   struct Terms {
//     using Desk = ...;
//     using CommentButton = ...;
//     using Bill = ...;  // and Standbys
//     static constexpr int BillCommand = ..., StandbysCommand = ...;
//     static constexpr HandRequest RequestHand = ...;
//     static constexpr int RecordRest = ...;  // milliseconds after a tap; without it, to the next second
//   };
#pragma once

#include "comm/chat/bulletscreenbuttonpag.h"
#include "comm/chat/microphonepag.h"
#include "comm/desk/roomrequests.h"
#include "comm/event/eventdata.h"
#include "comm/menu/mainmenupag.h"

namespace tableclient {

// Opens the live standings.
template <class Terms>
class notebuttonpag final : public menubutton {
 public:
  explicit notebuttonpag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "NOTEBUTTONNODE", "notebutton", "OnNoteButton") {}

 private:
  void OnTap() override {
    if constexpr (requires { Terms::RecordRest; }) AddWidgetClickInterval(Terms::RecordRest);
    Popup("realtimesituationmainpag");
    CloseHiddenPags("realtimesituationmainpag");
    AskForStandings<typename Terms::Bill, typename Terms::Standbys>(Terms::BillCommand,
                                                                    Terms::StandbysCommand, miGameRoom);
  }
};

// Opens the review on the last hand that has ended.
template <class Terms>
class reviewbuttonpag final : public menubutton {
 public:
  explicit reviewbuttonpag(gamedeskbase& aiDesk)
      : menubutton(aiDesk, "REVIEWBUTTONNODE", "reviewbutton", "OnReviewButton") {}

 private:
  void OnTap() override {
    if constexpr (requires { Terms::RecordRest; }) AddWidgetClickInterval(Terms::RecordRest);
    const std::int64_t tRunning =
        static_cast<typename Terms::Desk&>(miGameDesk).GetGameRoom()->GetGameHandId();
    const std::int64_t tHand = tRunning >= 1 ? tRunning - 1 : tRunning;
    Popup("reviewmainpag", ReviewedHand{tHand});
    if (tHand > 0) Terms::RequestHand(miGameRoom, tHand);
  }
};

template <class Terms>
class seatedmenupag final : public mainmenupag {
 public:
  using mainmenupag::mainmenupag;

 private:
  void AddButtonPagByGameType() override {
    AddButton<microphonepag>(Microphone, "microphonenode");
    AddButton<operatebuttonpag>(Operation, "operationnode");
    AddButton<reviewbuttonpag<Terms>>(Review, "reviewnode");
    AddButton<notebuttonpag<Terms>>(Note, "notenode");
    AddButton<typename Terms::CommentButton>(Bullet, "bulletnode");
  }
};

}  // namespace tableclient
