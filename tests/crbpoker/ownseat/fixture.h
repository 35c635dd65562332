// An own seat at the bottom of a table, fed with the hand as the server pushes it, and played by taps.
#pragma once

#include <initializer_list>
#include <memory>
#include <string>

#include "crbpoker/crbtheme.h"
#include "crbpoker/game/player/playerpag.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/touches.h"
#include "support/crbtable.h"

namespace tableclient {

using namespace TavorinCRB_pb;

class OwnHand : public CrbTable {
 protected:
  static constexpr int Local_Seat = 1;

  void SetUp() override {
    Start();
    miRoom = Room();
    auto& tBase = *miRoom->mutable_stcrbgameroombaseinfo();
    tBase.set_iroomseat(6);
    tBase.set_lminbet(20);
    tBase.set_lmaxbet(200);
    tBase.set_ithinkinginterval(15);
    miRoom->mutable_stcrbpoolinfo()->set_lpotante(10);
    CrbUserGameInfoNet& tOwn = Own();
    tOwn.mutable_stuserinfo()->set_uuid(miHost.miUuid);
    tOwn.set_lremainstacks(1000);
    tOwn.set_idelaycost(30);
  }
  CrbUserGameInfoNet& Own() { return *miRoom->mutable_vcrbusergameinfonet(Local_Seat); }

  // Opens the table with the room as it stands, as after a start of the app.
  void Open() {
    if (miSeat) miSeat->OnClose();
    miSeat.reset();
    if (!miRoom->has_ecrbroomgamestate()) miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
    miDesk = &Enter(std::make_shared<CrbGameRoomInfo>(*miRoom));
    miScene = stage::Node::create();
    miStage->runScene(miScene);
    miSeat = std::make_unique<crb::playerpag>(*miDesk, Local_Seat);
    miSeat->Init();
    miSeat->SetSignPos(1);
    miSeat->ChangePos({miStage->visibleSize().width / 2, miStage->visibleSize().height * 0.22f});
    miScene->addChild(miSeat->GetRootNode()->shared_from_this());
    miSeat->UpdateNodeState();
    Frames();
  }
  void TearDown() override {
    if (miSeat) miSeat->OnClose();
    miSeat.reset();
  }
  void Frames(int aiCount = 1) {
    for (int tFrame = 0; tFrame < aiCount; ++tFrame) {
      CrbTable::Frames();
      if (miSeat) miSeat->OnUpdate(Local_FrameMilliseconds / 1000.0f);
    }
  }
  void Seconds(double aiSeconds) { Frames(static_cast<int>(aiSeconds * 1000 / Local_FrameMilliseconds) + 1); }

  // The server tells of the next state, and the table plays it.
  void Push(int aiRoomState, int aiUserState, double aiSeconds = 1.2) {
    miRoom->set_ecrbroomgamestate(aiRoomState);
    Own().set_ecrbusergamestate(aiUserState);
    auto tChange = std::make_shared<SCCrbGameRoomStateChange>();
    *tChange->mutable_stcrbgameroominfo() = *miRoom;
    tChange->add_vuuid(miHost.miUuid);
    miDesk->GetRoomStateMgr()->AddGameRoomStateChange(tChange);
    Seconds(aiSeconds);
  }
  void PushWait() {
    CrbUserGameInfoNet& tOwn = Own();
    tOwn.clear_vcurrenthands();
    tOwn.clear_lbetstacks();
    tOwn.clear_lraisestacks();
    Push(CRB_ROOM_GAME_STATE_GAME_WAIT, CRB_USER_GAME_STATE_READY);
  }
  void PushBet(double aiSeconds = 1.2) {  // of the next hand
    miRoom->set_lgamehandid(miRoom->lgamehandid() + 1);
    Own().set_lbettingid(++miBettingId);
    Own().set_lacttime(miHost.miClock + 1000);
    Push(CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_BETTING, aiSeconds);
  }
  void PlaceAnte() {  // the least
    PushBet();
    Tap("btnmin");
    Tap("btndeal");
    EXPECT_EQ(Sent(), "ante 20 and 10");
  }
  void PushAnte(std::int64_t aiAnte) {
    Own().set_lbetstacks(aiAnte);
    Push(CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_BETED);
  }
  void PushCheck(std::initializer_list<int> aiCards = {0, 13, 26, 12, 3}, double aiSeconds = 1.2) {
    Own().clear_vcurrenthands();
    for (const int tCard : aiCards) Own().add_vcurrenthands(tCard);
    Own().set_epokerpatterntype(4);
    Own().set_lacttime(miHost.miClock + 1000);
    Push(CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_CHECK, aiSeconds);
  }
  // The connection was lost: the client asks how the room stands, and the server tells.
  void Reconnect() {
    miDesk->ResetGameRoomInfo();
    AnswerRoom();
    Frames(2);
  }
  void AnswerRoom() {
    SCGetCrbGameRoomInfoByRoomIdRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    *tAnswer.mutable_stcrbgameroominfo() = *miRoom;
    Receive(TavorinCmd_pb::Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, tAnswer);
  }
  // To the last decision that went out.
  void AnswerDecision(int aiErrCode = 0) {
    SCCrbGameActionRsp tAnswer;
    tAnswer.set_lroomid(Local_RoomId);
    tAnswer.set_eerrcode(aiErrCode);
    tAnswer.set_egameacttype(miDecision.egameacttype());
    tAnswer.set_lstacks(miDecision.lstacks());
    tAnswer.set_lpotante(miDecision.lpotante());
    tAnswer.set_lbettingid(miDecision.lbettingid());
    tAnswer.set_lremainstacks(Own().lremainstacks());
    Receive(TavorinCmd_pb::Cmd_SCCrbGameActionRsp, tAnswer);
    Frames(2);
  }
  // To the purchase of time for the running decision.
  void AnswerTime(int aiSeconds) {
    Tavorin_pb::SCUseDelayItemRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.mutable_stuserbaseinfonet()->set_uuid(miHost.miUuid);
    tAnswer.set_lacttime(Own().lacttime());
    tAnswer.set_idelaylong(aiSeconds);
    tAnswer.set_idelaycost(60);
    Receive(TavorinCmd_pb::Cmd_SCUseDelayItemRsp, tAnswer);
    Frames(2);
  }
  // Something happened to the user at a seat, who is there now or has just left.
  void Tell(int aiKind, int aiPos, std::int64_t aiUuid) {
    SCSystemCrbGameRoomMsg tPush;
    CrbGameRoomMsg& tMsg = *tPush.add_vmsgs();
    tMsg.set_egamemessagetype(aiKind);
    tMsg.set_ipos(aiPos);
    tMsg.mutable_stfromuser()->mutable_stuserinfo()->set_uuid(aiUuid);
    *tMsg.mutable_stcrbgameroominfo() = *miRoom;
    Receive(TavorinCmd_pb::Cmd_SCSystemCrbGameRoomMsg, tPush);
  }

  bool Tap(const char* aiWidget) {
    const bool tIsTapped = miStage->tap(aiWidget);
    Frames();
    return tIsTapped;
  }
  // A finger pulls the slider's thumb by a share of the bar's length, and lets go.
  void Pull(float aiShare) {
    const auto& tThumb = *miScene->find("textchipimgnew");
    const stage::Vec2 tGrip = tThumb.toScreen({tThumb.size().width / 2, tThumb.size().height / 2});
    const float tWay = miScene->find("sldnew")->size().width * aiShare;
    const stage::Size tVisible = miStage->visibleSize();
    const float tScale = miStage->frameSize().height / tVisible.height;
    const auto Pixel = [&](float aiUp) {
      return stage::Vec2{tGrip.x * tScale, (tVisible.height - tGrip.y - aiUp) * tScale};
    };
    miStage->touch(stage::Touches::patientFinger, stage::Touch::Began, Pixel(0));
    miStage->touch(stage::Touches::patientFinger, stage::Touch::Moved, Pixel(tWay));
    miStage->touch(stage::Touches::patientFinger, stage::Touch::Ended, Pixel(tWay));
    Frames();
  }
  bool IsShown(const char* aiName) const { return miScene->find(aiName)->shown(); }
  bool IsEnabled(const char* aiName) const { return miScene->find<stage::Widget>(aiName)->enabled(); }
  std::string TextOf(const char* aiName) const {
    if (auto* tButton = miScene->find<stage::Button>(aiName)) return tButton->title().text();
    return miScene->find<stage::Text>(aiName)->text();
  }
  // Everything of the seat that a player sees and can tap, one line a widget.
  std::string Look() const { return Look(*miScene); }
  static std::string Look(const stage::Node& aiNode) {
    if (!aiNode.visible()) return "";
    std::string tLook = aiNode.name();
    if (const auto* tText = dynamic_cast<const stage::Text*>(&aiNode)) tLook += " " + tText->text();
    if (const auto* tWidget = dynamic_cast<const stage::Widget*>(&aiNode); tWidget && !tWidget->enabled()) {
      tLook += " (disabled)";
    }
    if (!tLook.empty()) tLook += "\n";
    for (const auto& tChild : aiNode.children()) tLook += Look(*tChild);
    return tLook;
  }
  // The next decision that was sent, as "ante 20 and 10" with its side bet; "" when there is none.
  std::string Sent() {
    const auto tAction = miHost.Take<CSCrbGameAction>(TavorinCmd_pb::Cmd_CSCrbGameAction);
    if (!tAction) return "";
    miDecision = *tAction;
    EXPECT_EQ(tAction->uuid(), miHost.miUuid);
    EXPECT_EQ(tAction->lroomid(), Local_RoomId);
    EXPECT_EQ(tAction->lbettingid(), miBettingId);
    static const char* const Types[] = {"?", "ante", "raise", "fold"};
    std::string tSent = Types[tAction->egameacttype()];
    if (tAction->lstacks()) tSent += " " + std::to_string(tAction->lstacks());
    if (tAction->lpotante()) tSent += " and " + std::to_string(tAction->lpotante());
    return tSent;
  }

  std::shared_ptr<CrbGameRoomInfo> miRoom;  // as the server knows it
  std::int64_t miBettingId = 100;
  CSCrbGameAction miDecision;  // the last that was sent
  gamedeskcrb* miDesk = nullptr;
  stage::NodePtr miScene;
  std::unique_ptr<crb::playerpag> miSeat;
};

}  // namespace tableclient
