// Beside the buttons that all games have: those of the records, which ask for what their screens show.
#include "crbpoker/game/mainmenu/crbmainmenupag.h"

#include "comm/chat/microphonepag.h"
#include "comm/event/eventdata.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"

namespace {

// Opens the live standings.
class notebuttonpag final : public menubutton {
 public:
  explicit notebuttonpag(gamedeskbase& aiDesk) : menubutton(aiDesk, "NOTEBUTTONNODE", "notebutton") {}

 private:
  void OnTap() override {
    // Set before the popup opens, since that is opened by the general name, which doesn't tell the
    // game.
    miGameRoom.SetSituationPag("crbrealtimesituationmainpag");
    Popup("realtimesituationmainpag");
    CloseHiddenPags("realtimesituationmainpag");

    // The screen is already open when its data is asked for. The bill goes over HTTP and the
    // spectators over the socket, so neither answer can be counted on to come first.
    TavorinHttpBillCRB_pb::CSGetCrbBillInfoByRoomID tBill;
    tBill.set_uuid(miGameRoom.GetUuid());
    tBill.set_lroomid(miGameRoom.GetGameRoomId());
    SendHttpPacket(TavorinCmd_pb::Cmd_CSGetCrbBillInfoByRoomID, tBill);
    TavorinCRB_pb::CSGetCrbStandByList tStandbys;
    tStandbys.set_uuid(miGameRoom.GetUuid());
    tStandbys.set_lroomid(miGameRoom.GetGameRoomId());
    SendPacket(TavorinCmd_pb::Cmd_CSGetCrbStandByList, tStandbys);
  }
};

// Opens the review on the last hand that has ended.
class reviewbuttonpag final : public menubutton {
 public:
  explicit reviewbuttonpag(gamedeskbase& aiDesk) : menubutton(aiDesk, "REVIEWBUTTONNODE", "reviewbutton") {}

 private:
  void OnTap() override {
    // The cast is unchecked, so this button may only be built for a gamedeskcrb.
    const std::int64_t tRunning = static_cast<gamedeskcrb&>(miGameDesk).GetGameRoom()->GetGameHandId();
    // The hand before the running one: 57 gives 56. In the first hand 1 gives 0, and an id below 1
    // stays as it is, so it can't slip further down.
    const std::int64_t tHand = tRunning >= 1 ? tRunning - 1 : tRunning;
    Popup("reviewmainpag", ReviewedHand{tHand});
    // Without an ended hand the popup still opens, with an id of 0 or less, but nothing is
    // requested for it.
    if (tHand <= 0) return;

    TavorinHttp_pb::CSGetPokerCrbHandResultByHandID tRequest;
    tRequest.set_uuid(miGameRoom.GetUuid());
    tRequest.set_lgameroomid(miGameRoom.GetGameRoomId());
    tRequest.set_lgamehandid(tHand);
    SendHttpPacket(TavorinCmd_pb::Cmd_CSGetPokerCrbHandResultByHandID, tRequest);
  }
};

}  // namespace

void crbmainmenupag::AddButtonPagByGameType() {
  AddButton<microphonepag>(Microphone, "microphonenode");
  AddButton<operatebuttonpag>(Operation, "operationnode");
  AddButton<reviewbuttonpag>(Review, "reviewnode");
  AddButton<notebuttonpag>(Note, "notenode");
  AddButton<bulletscreenbuttonpag>(Bullet, "bulletnode");
}
