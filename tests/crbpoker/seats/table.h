// The six seats of a Caribbean stud table at their places, on an open desk, and what a player sees of them.
#pragma once

#include <array>

#include "crbpoker/game/player/playerpag.h"
#include "gameglobal.h"
#include "support/crbtable.h"
#include "support/prototext.h"

namespace tableclient {

using namespace TavorinCRB_pb;

class CrbSeats : public CrbTable {
 protected:
  void SetUp() override { Start({1080, 1920}); }
  void TearDown() override {
    for (auto& tSeat : miSeats) {
      if (tSeat) tSeat->OnClose();
    }
  }

  static constexpr std::int64_t User(int aiPos) { return 2000 + aiPos; }
  static CrbUserGameInfoNet& Seat(const RoomPtr& aiRoom, int aiPos) {
    return *aiRoom->mutable_vcrbusergameinfonet(aiPos);
  }
  CrbUserGameInfoNet& SitDown(const RoomPtr& aiRoom, int aiPos, std::int64_t aiUuid) const {
    CrbUserGameInfoNet& tSeat = Seat(aiRoom, aiPos);
    tSeat.Clear();
    tSeat.mutable_stuserinfo()->set_uuid(aiUuid);
    tSeat.mutable_stuserinfo()->set_strnick("Player " + std::to_string(aiUuid));
    tSeat.set_bgameroledealer(aiPos == 0);
    tSeat.set_ecrbusergamestate(CRB_USER_GAME_STATE_READY);
    tSeat.set_lremainstacks(12345);
    tSeat.set_lacttime(miHost.miClock);
    return tSeat;
  }
  static void StandUp(const RoomPtr& aiRoom, int aiPos) {
    Seat(aiRoom, aiPos).Clear();
    Seat(aiRoom, aiPos).mutable_stuserinfo()->set_uuid(0);
  }
  // A dealer, and players at the positions 2 to 5. The lower centre is free.
  RoomPtr FullRoom(int aiState = CRB_ROOM_GAME_STATE_GAME_WAIT) const {
    RoomPtr tRoom = Room();
    tRoom->set_ecrbroomgamestate(aiState);
    auto& tBase = *tRoom->mutable_stcrbgameroombaseinfo();
    tBase.set_iroomseat(6);
    tBase.set_ithinkinginterval(20);
    tBase.set_bstartedgame(1);
    for (const int tPos : {0, 2, 3, 4, 5}) SitDown(tRoom, tPos, User(tPos));
    return tRoom;
  }
  static RoomPtr Next(const RoomPtr& aiRoom, int aiState) {
    auto tRoom = std::make_shared<CrbGameRoomInfo>(*aiRoom);
    tRoom->set_ecrbroomgamestate(aiState);
    return tRoom;
  }

  // Enters the room and puts its seats on the screen.
  void Open(const RoomPtr& aiRoom, int aiLanguage = G_LANGUAGE_ENGLISH) {
    // By position, in shares of the screen.
    constexpr std::array<stage::Vec2, 6> Anchors{
        {{.5f, .84f}, {.5f, .22f}, {.1f, .654f}, {.9f, .654f}, {.1f, .38f}, {.9f, .38f}}};
    miDesk = &Enter(aiRoom, aiLanguage);
    Frames(2);
    const stage::Size tSize = miStage->visibleSize();
    for (int tPos = 0; tPos < 6; ++tPos) {
      auto& tSeat = miSeats[tPos] = std::make_unique<crb::playerpag>(*miDesk, tPos);
      tSeat->Init();
      tSeat->ChangePos({tSize.width * Anchors[tPos].x, tSize.height * Anchors[tPos].y});
      tSeat->SetSignPos(tPos);
      miStage->scene()->addChild(tSeat->GetRootNode()->shared_from_this());
      tSeat->UpdateNodeState();
    }
    miStage->schedule([this](float aiSeconds) {
      for (const auto& tSeat : miSeats) tSeat->OnUpdate(aiSeconds);
    });
  }
  // The next state of the hand, and who brought it about.
  void Push(const RoomPtr& aiRoom, std::initializer_list<int> aiPositions) {
    std::vector<std::int64_t> tActing;
    for (const int tPos : aiPositions) tActing.push_back(Seat(aiRoom, tPos).stuserinfo().uuid());
    PushState(*aiRoom, tActing);
  }
  // The room as it is now: a state that nobody brought about plays nothing.
  void Update(const RoomPtr& aiRoom) {
    Push(aiRoom, {});
    Seconds(1.1f);
  }
  // Something happened to who sits at a position: a GAME_ROOM_MESSAGE_TYPE.
  void Tell(int aiKind, const RoomPtr& aiRoom, int aiPos) {
    CrbTable::Tell(aiKind, *aiRoom, aiPos, Seat(aiRoom, aiPos).stuserinfo().uuid());
  }
  // The app plays a voice message.
  void Speak(std::int64_t aiUuid, std::int64_t aiSeconds) {
    miHost.Callback("AudioPlayerDidStartPlayinghandler",
                    {aiUuid, std::string("Ann"), aiSeconds, Local_RoomId});
  }
  void ShowFace(std::int64_t aiUuid, const char* aiFace) {
    Tavorin_pb::SCPushMsg tPush;
    auto& tMsg = *tPush.add_vmsgs();
    AddText(tMsg, "lGameRoomID: 5000 eTalkType: 1 eChatMessageType: 1");
    tMsg.set_smsg(aiFace);
    tMsg.mutable_stfromuser()->set_uuid(aiUuid);
    Receive(TavorinCmd_pb::Cmd_SCPushMsg, tPush);
  }

  stage::Node* Find(int aiPos, std::string_view aiWidget) const {
    return miSeats[aiPos]->GetRootNode()->find(aiWidget);
  }
  bool Shows(int aiPos, std::string_view aiWidget) const {
    const stage::Node* tNode = Find(aiPos, aiWidget);
    return tNode && tNode->shown();
  }
  std::string Text(int aiPos, std::string_view aiWidget) const {  // "" while it is hidden
    return Shows(aiPos, aiWidget) ? dynamic_cast<stage::Text&>(*Find(aiPos, aiWidget)).text() : "";
  }
  // The cards in the row, "*" for a back: "* * * * 12". Nothing while the row is hidden.
  std::string Cards(int aiPos) const {
    std::string tCards;
    for (int tCard = 1; tCard <= 5 && Shows(aiPos, "opnode"); ++tCard) {
      const auto* tSlot = Find(aiPos, "opnode" + std::to_string(tCard));
      if (tCard > 1) tCards += " ";
      if (tSlot->shown()) tCards += Face(*tSlot->find<stage::Image>("cardimage"));
    }
    return tCards;
  }
  // What stands beside another player's head, on the one side or, with a "<", on the other.
  std::string Beside(int aiPos) const {
    std::string tSeen;
    for (const std::string tSide : {"", "_r"}) {
      const auto Add = [&](const std::string& aiWhat) {
        if (!aiWhat.empty()) tSeen += (tSeen.empty() ? "" : " ") + aiWhat + (tSide.empty() ? "" : "<");
      };
      Add(Text(aiPos, "betinfostatustext" + tSide));
      Add(Text(aiPos, "betchipnowinfotext" + tSide));
      Add(Shows(aiPos, "jackpotimg" + tSide) ? "jackpot" : "");
      Add(Text(aiPos, "delaytext" + tSide));
      Add(Text(aiPos, "victoryscoretext" + tSide));
      Add(Text(aiPos, "typescoretext" + tSide));
    }
    return tSeen;
  }

  gamedeskcrb* miDesk = nullptr;
  std::array<std::unique_ptr<crb::playerpag>, 6> miSeats;

 private:
  static std::string Face(const stage::Image& aiCard) {
    const ThemeTables& tTables = G_Hub->GamegLobal->miThemeTables;
    for (int tCard = 0; tCard < 52; ++tCard) {
      const auto tFace = stage::loadFrame(FormatText(tTables.Text("STR_TEXT_POKER_FACE_FOURCOLOR"), tCard));
      if (aiCard.frame().texture == tFace.texture) return std::to_string(tCard);
    }
    return "*";
  }
};

}  // namespace tableclient
