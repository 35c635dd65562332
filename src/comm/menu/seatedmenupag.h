// The menu bar of a table with seats. Games differ in the comment button, and in how long two others rest.
#pragma once

#include "comm/chat/microphonepag.h"
#include "comm/menu/mainmenupag.h"
#include "comm/menu/recordbuttons.h"

namespace tableclient {

template <class CommentButton>
class seatedmenupag final : public mainmenupag {
 public:
  explicit seatedmenupag(gamedeskbase& aiDesk, RecordRest aiRecordRest = {})
      : mainmenupag(aiDesk), miRecordRest(aiRecordRest) {}

 private:
  void AddButtonPagByGameType() override {
    AddButton<microphonepag>(Microphone, "microphonenode");
    AddButton<operatebuttonpag>(Operation, "operationnode");
    AddButton<reviewbuttonpag>(Review, "reviewnode", miRecordRest);
    AddButton<notebuttonpag>(Note, "notenode", miRecordRest);
    AddButton<CommentButton>(Bullet, "bulletnode");
  }

  const RecordRest miRecordRest;  // of the review's and the standings' buttons after a tap
};

}  // namespace tableclient
