// An open table of any game with its real screens, and a finger: for what the games have alike.
#pragma once

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "globaldefine.h"
#include "hub.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinOFC.pb.h"
#include "support/openscreen.h"
#include "support/testclient.h"

namespace tableclient {

// Facts are turned into the room message of the game at hand, and the desk and its screens are
// built from that. Open comes first, since nearly everything else goes through miDesk. After that
// a test reads widgets by screen and name, and acts by finger or by event.
class AnyTable : public TestClient {
 protected:
  static constexpr std::int64_t Local_RoomId = 5000;
  static constexpr std::int64_t Local_Self = 1001;  // the recording host's user
  static constexpr std::int64_t Local_Other = 7;

  // What a test says of its room. Another user always has a seat. At a cowboy table only the first two count.
  struct Facts {
    // The facts about the own seat, such as a forced buy-in or the wait for approval, reach the
    // room only if this is true.
    bool miIsSeated = true;
    bool miIsCreator = false;
    bool miIsStarted = true;
    bool miIsQuick = false;
    bool miIsForced = false;        // the own user has to buy in
    std::int64_t miPausedAt = 0;    // milliseconds of the server; 0: the game runs
    std::int64_t miWaitsSince = 0;  // for the approval of a buy-in, likewise
    bool miIsAway = false;
    bool miIsBound = false;  // to the seat, by a pineapple room
  };

  void Open(int aiGame, const Facts& aiFacts, int aiLanguage = G_LANGUAGE_ENGLISH) {
    // Open may be called again within a test: the stage is started once, while the desks are
    // replaced. References to the old desk's widgets don't survive that.
    if (!miStage) Start({1080, 1920});
    // Any script error that is logged from here on fails the test, even if the screens look right.
    logging::SetSink(
        [](std::string_view aiLine) { EXPECT_FALSE(aiLine.starts_with("SCRP ERROR")) << aiLine; });
    G_Hub->miGameDeskMgr->RemoveALLGameDesk();
    // Room picks the kind of message by miGame, so this has to be set before the desk is created.
    miGame = aiGame;
    StartGame(aiGame, Local_RoomId, aiLanguage);
    // The cast is to a reference, so a desk of another kind throws here instead of leaving a null
    // pointer for later.
    miDesk = &dynamic_cast<tabledesk&>(
        *G_Hub->miGameDeskMgr->CreateGameDesk(aiGame, {Local_RoomId, Room(aiFacts)}));
    Frames(2);
    // Forgets what opening the table itself has called and asked for, so a test sees just what its
    // own steps cause.
    miHost.miCalls.clear();
    miHost.miRequests.clear();
  }
  // The room model changes, and nobody is told.
  void Become(const Facts& aiFacts) { miDesk->GetGameRoom()->StoreGameRoomInfo(Room(aiFacts)); }

  void Popup(const std::string& aiPag, EventData aiData = {}) {
    Send(GAME_MSG_POPUP_PAG, std::move(aiData), aiPag);
  }
  void Send(GAME_MSG_TYPE_ENUM aiEvent, EventData aiData = {}, const std::string& aiPag = {}) {
    // The event goes through the desk's own event manager, as one from the game would.
    miDesk->GetEventMgr().Dispatch({aiEvent, aiPag, std::move(aiData)});
  }
  bool IsOpen(const std::string& aiPag) const { return OpenScreen(*miDesk, aiPag).IsOpen(); }
  const std::string& Text(ThemeKey aiKey, ThemeKey aiSubKey = {}) const {
    return miDesk->GetThemeTables().Text(aiKey, aiSubKey);
  }
  // The whole recorded line has to match, not just a part of it.
  bool WasCalled(const std::string& aiCall) const { return std::ranges::count(miHost.miCalls, aiCall) > 0; }

  // A widget of an open screen.
  template <class Node = stage::Node>
  Node& In(const std::string& aiPag, std::string_view aiName) const {
    return OpenScreen(*miDesk, aiPag).Get<Node>(aiName);
  }
  std::string TextOf(const std::string& aiPag, std::string_view aiName) const {
    return In<stage::Text>(aiPag, aiName).text();
  }

  void Tap(const stage::Node& aiNode) { TapOn(aiNode); }
  void SlideOff(const stage::Node& aiNode) {
    // A full height from the middle is half a height beyond the edge: on a button 80 high the
    // finger stops 40 outside it. The release therefore doesn't click.
    const stage::Vec2 tOff = MiddleOf(aiNode) + stage::Vec2{0, aiNode.size().height};
    TouchAt(stage::Touch::Began, MiddleOf(aiNode));
    TouchAt(stage::Touch::Moved, tOff);
    TouchAt(stage::Touch::Ended, tOff);
  }

  int miGame = 0;
  tabledesk* miDesk = nullptr;

 private:
  // Serves the two games with seats, whose messages name these fields alike. There must be at
  // least two seats, since the other user gets seat 0 and the own user seat 1.
  template <class Base, class Seats>
  static void Fill(Base& aiBase, Seats& aiSeats, int aiSeatCount, const Facts& aiFacts) {
    aiBase.set_sroomname("Harbour");
    aiBase.set_bstartedgame(aiFacts.miIsStarted);
    // The time does for the flag as well: 0 is a running game, and anything above it is a pause
    // that began then.
    aiBase.set_bpausedgame(aiFacts.miPausedAt > 0);
    aiBase.set_lpausebegintimestamp(aiFacts.miPausedAt);
    aiBase.set_ecreateroomtype(aiFacts.miIsQuick ? TavorinCommon_pb::QUICK_GAME_ROOM : 2);  // any other
    aiBase.mutable_stcreateuserbaseinfo()->set_uuid(aiFacts.miIsCreator ? Local_Self : Local_Other);
    for (int tSeat = 0; tSeat < aiSeatCount; ++tSeat) aiSeats.Add()->mutable_stuserinfo()->set_uuid(0);
    aiSeats[0].mutable_stuserinfo()->set_uuid(Local_Other);
    // Seat 1 then keeps user 0 like the other empty ones.
    if (!aiFacts.miIsSeated) return;
    aiSeats[1].mutable_stuserinfo()->set_uuid(Local_Self);
    aiSeats[1].set_binforcedbuyin(aiFacts.miIsForced);
    aiSeats[1].set_bwaitingbuyinconfirmation(aiFacts.miWaitsSince > 0);
    aiSeats[1].set_lbuyintime(aiFacts.miWaitsSince);
  }
  // Any game other than cowboy and pineapple gets the CRB room.
  std::shared_ptr<google::protobuf::Message> Room(const Facts& aiFacts) const {
    if (miGame == GAME_TYPE_COWBOY) return CowboyRoom(aiFacts);
    if (miGame == GAME_TYPE_POFC) {
      auto tRoom = std::make_shared<TavorinOFC_pb::OfcGameRoomInfo>();
      auto& tBase = *tRoom->mutable_stofcgameroombaseinfo();
      tBase.set_lofcgameroomid(Local_RoomId);
      tBase.set_iroomseats(3);
      // The room states the opposite of the fact: whoever is bound may not leave at any time.
      tBase.set_benableexitanytime(!aiFacts.miIsBound);
      tRoom->set_lgamehandid(1);
      Fill(tBase, *tRoom->mutable_vofcusergameinfonet(), 3, aiFacts);
      // Has to follow Fill, which adds the seats. Before it there is no seat 1 to change.
      tRoom->mutable_vofcusergameinfonet(1)->set_bleavetable(aiFacts.miIsAway);
      return tRoom;
    }
    auto tRoom = std::make_shared<TavorinCRB_pb::CrbGameRoomInfo>();
    auto& tBase = *tRoom->mutable_stcrbgameroombaseinfo();
    tBase.set_lcrbgameroomid(Local_RoomId);
    tBase.set_iroomseat(6);
    Fill(tBase, *tRoom->mutable_vcrbusergameinfonet(), 6, aiFacts);
    // This game marks a forced buy-in in two fields, and Fill has set the other.
    tRoom->mutable_vcrbusergameinfonet(1)->set_binprebuyin(aiFacts.miIsForced);
    return tRoom;
  }
  static std::shared_ptr<google::protobuf::Message> CowboyRoom(const Facts& aiFacts) {
    auto tRoom = std::make_shared<TavorinCowBoy_pb::CowBoyGameRoomInfo>();
    auto& tBase = *tRoom->mutable_stcowboygameroombaseinfo();
    tBase.set_lgameroomid(Local_RoomId);
    tBase.set_llimitred(100);
    tBase.mutable_stcreaterbaseinfonet()->set_uuid(aiFacts.miIsCreator ? Local_Self : Local_Other);
    tRoom->add_vcowboyusergameinfonet()->mutable_stuserbaseinfonet()->set_uuid(Local_Other);
    // A cowboy room has no seats but a list of users, so one who isn't seated is simply not in it.
    if (aiFacts.miIsSeated)
      tRoom->add_vcowboyusergameinfonet()->mutable_stuserbaseinfonet()->set_uuid(Local_Self);
    return tRoom;
  }
};

// The same test at the tables of several games.
class EveryTable : public AnyTable, public testing::WithParamInterface<int> {
 protected:
  // Hides the Open of AnyTable and takes the game from the test's parameter, so the same body runs
  // once for each game in the list it is instantiated with.
  void Open(const Facts& aiFacts, int aiLanguage = G_LANGUAGE_ENGLISH) {
    AnyTable::Open(GetParam(), aiFacts, aiLanguage);
  }
};
inline const auto AllGames = testing::Values(GAME_TYPE_CRB, GAME_TYPE_POFC, GAME_TYPE_COWBOY);
// Without cowboy, for tests that rely on a seat or on facts that a cowboy room leaves out.
inline const auto SeatedGames = testing::Values(GAME_TYPE_CRB, GAME_TYPE_POFC);

}  // namespace tableclient
