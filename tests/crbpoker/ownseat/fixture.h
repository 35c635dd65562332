// An own seat at the bottom of a table, fed with the hand as the server pushes it, and played by taps. The
// dealer sits there too: that seat's cards decide when the own one shows its result.
#pragma once

#include <array>
#include <initializer_list>
#include <memory>
#include <string>

#include "crbpoker/crbtheme.h"
#include "crbpoker/game/player/playerpag.h"
#include "proto/TavorinHttpUser.pb.h"
#include "support/crbtable.h"
#include "support/fingers.h"

namespace tableclient {

using namespace TavorinCRB_pb;

class OwnHand : public CrbTable {
 protected:
  static constexpr int Local_Seat = 1;
  static constexpr std::int64_t Local_Dealer = 3000;  // sits at 0

  void SetUp() override {
    auto& tBase = *miRoom->mutable_stcrbgameroombaseinfo();
    tBase.set_iroomseat(6);
    tBase.set_lminbet(20);
    tBase.set_lmaxbet(200);
    tBase.set_ithinkinginterval(15);
    miRoom->mutable_stcrbpoolinfo()->set_lpotante(10);
    miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
    Dealer().mutable_stuserinfo()->set_uuid(Local_Dealer);
    Dealer().set_bgameroledealer(1);
    Own().mutable_stuserinfo()->set_uuid(miHost.miUuid);
    Own().set_lremainstacks(1000);
    Own().set_idelaycost(30);
  }
  void TearDown() override { CloseSeats(); }
  CrbUserGameInfoNet& Own() { return *miRoom->mutable_vcrbusergameinfonet(Local_Seat); }
  CrbUserGameInfoNet& Dealer() { return *miRoom->mutable_vcrbusergameinfonet(0); }

  // Opens the table with the room as it stands, as after a start of the app.
  void Open() {
    CloseSeats();
    miClient.reset();
    miStage.reset();
    Start();
    miDesk = &Enter(miRoom);
    const stage::NodePtr tTable = stage::Node::create();
    miScene = stage::Node::create();
    tTable->addChild(miScene);
    miStage->runScene(tTable);
    AddSeat(*miScene, Local_Seat, 0.22f);
    AddSeat(*tTable, 0, 0.84f);
    miStage->schedule([this](float aiSeconds) {
      for (const auto& tSeat : miSeats) {
        if (tSeat) tSeat->OnUpdate(aiSeconds);
      }
    });
    Frames(2);
  }

  // The server tells of the next state, and the table plays it.
  void Push(int aiRoomState, int aiUserState, float aiSeconds = 1.2f) {
    miRoom->set_ecrbroomgamestate(aiRoomState);
    Own().set_ecrbusergamestate(aiUserState);
    PushState(*miRoom, {miHost.miUuid});
    Seconds(aiSeconds);
  }
  void PushWait() {
    CrbUserGameInfoNet& tOwn = Own();
    tOwn.clear_vcurrenthands();
    tOwn.clear_lbetstacks();
    tOwn.clear_lraisestacks();
    Dealer().clear_vcurrenthands();
    Push(CRB_ROOM_GAME_STATE_GAME_WAIT, CRB_USER_GAME_STATE_READY);
  }
  void PushBet(float aiSeconds = 1.2f) {  // of the next hand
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
  void PushCheck(std::initializer_list<int> aiCards = {0, 13, 26, 12, 3}, float aiSeconds = 1.2f) {
    Own().clear_vcurrenthands();
    for (const int tCard : aiCards) Own().add_vcurrenthands(tCard);
    Own().set_epokerpatterntype(4);
    Own().set_lacttime(miHost.miClock + 1000);
    Push(CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_CHECK, aiSeconds);
  }
  // The dealer's cards turn over. When the last one lies open, within a second, the own result is told; it
  // stays until 3 seconds have passed.
  void PushResult(int aiUserState, float aiSeconds) {
    miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_RESULT);
    Own().set_ecrbusergamestate(aiUserState);
    Dealer().clear_vcurrenthands();
    for (const int tCard : {1, 2, 3, 4, 5}) Dealer().add_vcurrenthands(tCard);
    PushState(*miRoom, {Local_Dealer, miHost.miUuid});
    Seconds(aiSeconds);
  }
  void Reconnect() { CrbTable::Reconnect(*miRoom); }
  void AnswerRoom() { CrbTable::AnswerRoom(*miRoom); }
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
  // To the purchase of time for the running decision, with the price of the next one.
  void AnswerTime(int aiSeconds, int aiNextCost = 60) {
    Tavorin_pb::SCUseDelayItemRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.mutable_stuserbaseinfonet()->set_uuid(miHost.miUuid);
    tAnswer.set_lacttime(Own().lacttime());
    tAnswer.set_idelaylong(aiSeconds);
    tAnswer.set_idelaysingletime(20);
    tAnswer.set_idelaycost(aiNextCost);
    Receive(TavorinCmd_pb::Cmd_SCUseDelayItemRsp, tAnswer);
    Frames(2);
  }
  // The room's creator grants the own purchase, for which the seat waits.
  void Grant(std::int64_t aiChips) {
    Tavorin_pb::SCBuyinControlMsg tPush;
    auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
    tMsg.set_ebuyincontrolmessagetypedeny(Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT);
    tMsg.set_lactionuuid(miHost.miUuid);
    tMsg.set_lbuystacks(aiChips);
    *tMsg.mutable_stcrbgameroombaseinfo() = miRoom->stcrbgameroombaseinfo();
    Receive(TavorinCmd_pb::Cmd_SCBuyinControlMsg, tPush);
    Frames(2);
  }
  void Tell(int aiKind, int aiPos, std::int64_t aiUuid) { CrbTable::Tell(aiKind, *miRoom, aiPos, aiUuid); }

  bool Tap(const char* aiWidget) {
    const bool tIsTapped = miStage->tap(aiWidget);
    Frames();
    return tIsTapped;
  }
  // A finger pulls the slider's thumb by a share of the bar's length, and lets go.
  void Pull(float aiShare) {
    const stage::Vec2 tGrip = MiddleOf(*miScene->find("textchipimgnew"));
    const stage::Vec2 tEnd = tGrip + stage::Vec2{0, miScene->find("sldnew")->size().width * aiShare};
    TouchAt(stage::Touch::Began, tGrip);
    TouchAt(stage::Touch::Moved, tEnd);
    TouchAt(stage::Touch::Ended, tEnd);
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

  const RoomPtr miRoom = Room();
  std::int64_t miBettingId = 100;
  CSCrbGameAction miDecision;  // the last that was sent
  gamedeskcrb* miDesk = nullptr;
  stage::NodePtr miScene;  // with the own seat alone

 private:
  void AddSeat(stage::Node& aiPlace, int aiPos, float aiHeight) {
    auto& tSeat = miSeats[aiPos] = std::make_unique<crb::playerpag>(*miDesk, aiPos);
    tSeat->Init();
    tSeat->SetSignPos(aiPos);
    tSeat->ChangePos({miStage->visibleSize().width / 2, miStage->visibleSize().height * aiHeight});
    aiPlace.addChild(tSeat->GetRootNode()->shared_from_this());
    tSeat->UpdateNodeState();
  }
  void CloseSeats() {
    for (auto& tSeat : miSeats) {
      if (tSeat) tSeat->OnClose();
      tSeat.reset();
    }
  }

  std::array<std::unique_ptr<crb::playerpag>, 2> miSeats;  // the dealer's and the own
};

}  // namespace tableclient
