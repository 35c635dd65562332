// A table is started, entered, refused and left while packets are missed; whatever happens, the player ends
// at a table that works, or at none.
#include <stdexcept>

#include "comm/requests/roomrequests.h"
#include "gameglobal.h"
#include "net/protocolcenter.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinHttpClub.pb.h"
#include "stage/action.h"
#include "stage/audio.h"
#include "stage/files.h"
#include "support/anytable.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;

constexpr int Local_Gone = TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM;
constexpr int Local_Refused = 99;  // for any other reason

// Plays both sides of the client: StartGame and the callbacks speak for the host app, Answer and
// its short forms for the server. GetParam() is the game under test, and OtherGame() a second one
// that always differs from it. Many tests turn on whether a refusal or a room belongs to the start
// that is awaited, to an earlier one, or to the open table.
class ComingAndGoing : public EveryTable {
 protected:
  // The answer to entering, or the whole room when the client asked for that.
  void Answer(int aiGame, std::int64_t aiRoomId, bool aiIsWhole, int aiError = 0) {
    // An error brings no room. Only the answer with the whole room also names it beside the record.
    const auto tSend = [&](auto aiRsp, auto aiSetRoom, int aiCommand) {
      aiRsp.set_eerrcode(aiError);
      // With an error or the number 0 the record stays out, so an answer to entering then tells
      // nothing of which room it means.
      if (aiError == 0 && aiRoomId != 0) aiSetRoom(aiRsp);
      if constexpr (requires { aiRsp.set_lgameroomid(aiRoomId); }) aiRsp.set_lgameroomid(aiRoomId);
      Receive(aiCommand, aiRsp);
    };
    // This and the next two fill in the record of one game: the room's number, and whether it has
    // closed.
    const auto tCrb = [&](auto& aiRsp) {
      auto& tBase = *aiRsp.mutable_stcrbgameroominfo()->mutable_stcrbgameroombaseinfo();
      tBase.set_lcrbgameroomid(aiRoomId);
      tBase.set_bclosedgame(miIsClosed);
    };
    const auto tOfc = [&](auto& aiRsp) {
      auto& tBase = *aiRsp.mutable_stofcgameroominfo()->mutable_stofcgameroombaseinfo();
      tBase.set_lofcgameroomid(aiRoomId);
      tBase.set_bclosedgame(miIsClosed);
    };
    const auto tCowboy = [&](auto& aiRsp) {
      auto& tBase = *aiRsp.mutable_stcowboygameroominfo()->mutable_stcowboygameroombaseinfo();
      tBase.set_lgameroomid(aiRoomId);
      // This game has no flag for a closed room; its state says so instead.
      if (miIsClosed) tBase.set_eroomstate(TavorinCommon_pb::ROOM_STATE_OVER);
    };
    using namespace TavorinCRB_pb;
    using namespace TavorinOFC_pb;
    using namespace TavorinCowBoy_pb;
    // Every branch returns, so the last two sends are reached by the cowboy game alone.
    if (aiGame == GAME_TYPE_CRB && aiIsWhole)
      return tSend(SCGetCrbGameRoomInfoByRoomIdRsp(), tCrb, Cmd_SCGetCrbGameRoomInfoByRoomIdRsp);
    if (aiGame == GAME_TYPE_CRB) return tSend(SCEnterCrbGameRoomRsp(), tCrb, Cmd_SCEnterCrbGameRoomRsp);
    if (aiGame == GAME_TYPE_POFC && aiIsWhole)
      return tSend(SCGetOfcGameRoomInfoByRoomIdRsp(), tOfc, Cmd_SCGetOfcGameRoomInfoByRoomIdRsp);
    if (aiGame == GAME_TYPE_POFC) return tSend(SCEnterOfcGameRoomRsp(), tOfc, Cmd_SCEnterOfcGameRoomRsp);
    if (aiIsWhole)
      return tSend(SCGetCowBoyGameRoomInfoByRoomIDRsp(), tCowboy, Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp);
    tSend(SCEnterCowBoyGameRoomRsp(), tCowboy, Cmd_SCEnterCowBoyGameRoomRsp);
  }
  // Answers the request to enter, which the host made. TellRoom answers the question for the whole
  // room, which the client asks by itself when it may have missed something.
  void Enter(int aiGame, std::int64_t aiRoomId, int aiError = 0) { Answer(aiGame, aiRoomId, false, aiError); }
  void TellRoom(int aiGame, std::int64_t aiRoomId, int aiError = 0) {
    Answer(aiGame, aiRoomId, true, aiError);
  }

  // The line is back. The client takes this as a reason to ask for its room again.
  void Reconnect() { Receive(Cmd_SCReconnectRsp, Tavorin_pb::SCReconnectRsp()); }

  // Whether the client has asked for the whole of the first room. Drops what it sent before that.
  bool IsAskedForRoom() {
    // This game's request names the room in a field of another name, so it can't share the lambda
    // below.
    if (GetParam() == GAME_TYPE_COWBOY) {
      const auto tAsked =
          miHost.Take<TavorinCowBoy_pb::CSGetCowBoyGameRoomInfoByRoomID>(Cmd_CSGetCowBoyGameRoomInfoByRoomID);
      return tAsked && tAsked->lroomid() == Local_RoomId;
    }
    // The second argument only carries the type: Request is deduced from it, and its value is
    // never read.
    const auto tIsAsked = [this]<class Request>(int aiCommand, Request) {
      const auto tAsked = miHost.Take<Request>(aiCommand);
      return tAsked && tAsked->lgameroomid() == Local_RoomId;
    };
    return GetParam() == GAME_TYPE_CRB
               ? tIsAsked(Cmd_CSGetCrbGameRoomInfoByRoomId, TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId())
               : tIsAsked(Cmd_CSGetOfcGameRoomInfoByRoomId, TavorinOFC_pb::CSGetOfcGameRoomInfoByRoomId());
  }
  // Whether the open table redraws itself when its whole room comes.
  bool HearsItsRoom() {
    // The first room's table has to be open, as its desk is used unchecked. The listener isn't
    // removed afterwards, which is why the flag is a member and not a local variable.
    miIsRedrawn = false;
    gamedeskbase& tDesk = *G_Hub->GetGameDesk(Local_RoomId);
    tDesk.GetEventMgr().AddListen(GAME_MSG_ENTER_GAME_ROOM_MSG,
                                  [this](Event&) { return miIsRedrawn = true, 0; });
    TellRoom(GetParam(), Local_RoomId);
    return miIsRedrawn;
  }
  // Cowboy for CRB, and CRB for the other two, so the result is never the game under test.
  int OtherGame() const { return GetParam() == GAME_TYPE_CRB ? GAME_TYPE_COWBOY : GAME_TYPE_CRB; }
  bool IsCovered() const {
    const stage::Node* tCover = miStage->scene()->find("cover");
    return tCover && tCover->shown();
  }

  // Read by Answer when it builds the record, so a test sets it before the answer is sent.
  bool miIsClosed = false;  // the room that an answer brings
  bool miIsRedrawn = false;
};

TEST_P(ComingAndGoing, ATableIsThereWhenItsAnswerCameInTheBackground) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  // Whatever arrives from here until the foreground callback is lost to the client, so the answer
  // to entering opens no table.
  miHost.Callback("DidEnterBackgroundHandler");
  Enter(GetParam(), Local_RoomId);
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
  miHost.Callback("WillEnterForegroundHandler");
  ASSERT_TRUE(IsAskedForRoom());
  // Clears the first question away, so that the next check can only find a second one.
  miHost.miRequests.clear();
  Seconds(6);  // that answer is lost too
  ASSERT_TRUE(IsAskedForRoom());
  TellRoom(GetParam(), Local_RoomId);
  Frames(3);
  ASSERT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
  EXPECT_EQ(miHost.Callback("GetCurGameRoomIdScrpHandler"), HostValue(Local_RoomId));
}

TEST_P(ComingAndGoing, ARoomThatHasClosedBeforeItsAnswerCameSaysSo) {
  miIsClosed = true;
  Start({1080, 1920});
  // The closed room comes once in the answer to entering and once in the whole room that is asked
  // for after a stay in the background. Both ways have to tell the player.
  for (const bool tIsMissed : {false, true}) {
    StartGame(GetParam(), Local_RoomId);
    if (tIsMissed) {
      miHost.Callback("DidEnterBackgroundHandler");
      miHost.Callback("WillEnterForegroundHandler");
    }
    Answer(GetParam(), Local_RoomId, tIsMissed);
    Frames(3);
    const int tBill =
        GetParam() == GAME_TYPE_CRB ? Cmd_CSGetCrbBillInfoByBillID : Cmd_CSGetOfcBillInfoByBillID;
    ASSERT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
    // Cowboy shows a tip at the table; the other two ask the server for the bill. The command
    // chosen above has no meaning for cowboy and isn't used there.
    EXPECT_TRUE(GetParam() == GAME_TYPE_COWBOY
                    ? G_Hub->GetGameDesk(Local_RoomId)->GetUiMgr()->GetUiObj("commontippag") != nullptr
                    : !miHost.SeqNosOf(tBill).empty());
    miHost.miRequests.clear();
    // Ends the first round's table, so that the second round starts without one.
    miHost.Callback("StopGamehandler");
    Frames();
  }
}

TEST_P(ComingAndGoing, ATableOpensThoughTheAppKnowsNothingOfThePlayer) {
  // Stands for an app that answers these questions with nothing at all. The tap then shows that
  // the table was really built and reacts.
  miHost.miChatData = miHost.miSelf = miHost.miSettings = miHost.miBattery = nullptr;
  Open({});
  EXPECT_TRUE(miStage->tap("operationbutton"));
}

TEST_P(ComingAndGoing, ATableThatFailsToOpenIsOpenedAnewOnce) {
  Start({1080, 1920});
  // The listener throws at every opening, so the second attempt fails as well.
  G_Hub->GetHubEvent().AddListen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_OPEN_DESK_MSG,
                                 [](Event&) -> int { throw std::runtime_error("on purpose"); });
  StartGame(GetParam(), Local_RoomId);
  Enter(GetParam(), Local_RoomId);
  EXPECT_TRUE(IsAskedForRoom());
  TellRoom(GetParam(), Local_RoomId);
  // A second failure must not lead to a third attempt, or a table that can't open would ask for
  // its room forever.
  EXPECT_FALSE(IsAskedForRoom());
}

TEST_P(ComingAndGoing, ATableStartsWithWhatTheHostKnowsThen) {
  Open({});
  // The host's data changes only after the first table has opened. The next start has to read it
  // anew: sound off, and "Shark" in place of the "Fish" that the client had stored.
  miHost.miSoundOn = 0;
  miHost.miUsers[Local_Other] = {{"sAlias", "Shark"}};
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(Local_Other, {{"sAlias", "Fish"}});
  StartGame(GetParam(), 6000);
  EXPECT_LT(stage::effectVolume(), 0.01f);
  EXPECT_EQ(G_Hub->GamegLobal->GetUserBaseInfoByUuid(Local_Other).at("sAlias"), "Shark");
}

// The host has seen the table entered, and learns only from the client that it is gone.
TEST_P(ComingAndGoing, ATableThatIsGoneWhenTheAppComesBackLeavesNoEmptyStage) {
  Start({1080, 1920});
  constexpr struct {
    std::int64_t miNamed;  // an error may name no room
    int miError;
  } tCases[] = {{Local_RoomId, Local_Gone}, {0, Local_Gone}, {Local_RoomId, Local_Refused}};
  // In each round the answer to entering is lost and the room is then refused, so the client has
  // to tell the host itself that there is no table.
  for (const auto& [tNamed, tError] : tCases) {
    miHost.miCalls.clear();
    StartGame(GetParam(), Local_RoomId);
    miHost.Callback("DidEnterBackgroundHandler");
    Enter(GetParam(), Local_RoomId);
    miHost.Callback("WillEnterForegroundHandler");
    TellRoom(GetParam(), tNamed, tError);
    Frames(3);
    EXPECT_TRUE(WasCalled("StopGame 0 ")) << tNamed << " " << tError;
  }

  // After three tables that came to nothing, the next start must still work as usual.
  StartGame(GetParam(), 6000);
  Enter(GetParam(), 6000);
  EXPECT_TRUE(G_Hub->GetGameDesk(6000));
}

// The client has asked for the room before the server let the player in.
TEST_P(ComingAndGoing, WhoIsLetInGetsHisTableThoughItsRoomWasRefused) {
  Start({1080, 1920});
  // Says what made the client ask for the room too early: a reconnection, a return from the
  // background, or a reconnection during the visit before, whose answer comes only in this one.
  enum When { AFTER_RECONNECTION, AFTER_BACKGROUND, IN_LAST_VISIT };
  for (const When tWhen : {AFTER_RECONNECTION, AFTER_BACKGROUND, IN_LAST_VISIT}) {
    for (const int tError : {Local_Gone, Local_Refused}) {
      if (tWhen == IN_LAST_VISIT) {
        StartGame(GetParam(), Local_RoomId);
        Enter(GetParam(), Local_RoomId);
        Frames(2);
        // This question is still open when the table closes; its refusal below reaches the new
        // visit to the same room.
        Reconnect();
        CloseTable(Local_RoomId);
        Frames(2);
      }
      StartGame(GetParam(), Local_RoomId);
      if (tWhen == AFTER_RECONNECTION) Reconnect();
      if (tWhen == AFTER_BACKGROUND) {
        miHost.Callback("DidEnterBackgroundHandler");
        miHost.Callback("WillEnterForegroundHandler");
      }
      // The last visit's end is not of interest here: only calls after the refusal count for the
      // check below.
      miHost.miCalls.clear();
      TellRoom(GetParam(), Local_RoomId, tError);
      // Two seconds lie within the five that the client waits after a refusal. The six after
      // entering go past them, so a deadline that was not cancelled would close the table.
      Seconds(2);
      Enter(GetParam(), Local_RoomId);
      Seconds(6);
      EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId)) << tWhen << " " << tError;
      EXPECT_FALSE(WasCalled("StopGame 0 "));
      miHost.Callback("StopGamehandler");
    }
  }
}

TEST_P(ComingAndGoing, WhereNoAnswerFollowsARefusedRoomTheAppGetsItsScreenBack) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  // The refusals come at 0, 2 and 4 seconds. The five seconds run from the first one, so the host
  // is called once by second 6; if each refusal began them anew, it would take until second 9.
  for (int tTime = 0; tTime < 3; ++tTime) {  // the line is bad
    Reconnect();
    TellRoom(GetParam(), Local_RoomId, Local_Refused);
    EXPECT_FALSE(WasCalled("StopGame 0 "));
    Seconds(2);
  }
  EXPECT_EQ(std::ranges::count(miHost.miCalls, "StopGame 0 "), 1);
  miHost.miRequests.clear();
  // A minute later the client has neither told the host again nor gone on asking.
  Seconds(60);
  EXPECT_EQ(std::ranges::count(miHost.miCalls, "StopGame 0 "), 1);
  EXPECT_TRUE(miHost.miRequests.empty());
}

// The client asks for the room as the app comes back, and notices only then that the line is dead.
TEST_P(ComingAndGoing, AQuestionThatADeadLineHasSwallowedKeepsNobodyAtAnEmptyStage) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("WillEnterForegroundHandler");
  // The question from the return gets no answer; the reconnection asks a second time, and only
  // that one is refused.
  Seconds(1.5f);
  Reconnect();
  TellRoom(GetParam(), Local_RoomId, Local_Refused);
  // By now 5.5 seconds have passed since the first question but only 4 since the refusal, which is
  // what counts. The next 1.5 seconds take it past five.
  Seconds(4);
  EXPECT_FALSE(WasCalled("StopGame 0 ")) << "the answer to entering may still come";
  Seconds(1.5f);
  EXPECT_TRUE(WasCalled("StopGame 0 "));
}

// For five seconds after its room was refused, the answer to entering may come. Meanwhile more may happen.
TEST_P(ComingAndGoing, WhatFollowsARefusedRoomCountsForMore) {
  Start({1080, 1920});
  // Leaves the client 4 seconds into its wait of five, so whatever a case does next happens just
  // before the deadline, and another 4 seconds go well past it.
  const auto tBegin = [this] {
    StartGame(GetParam(), 6000);
    Reconnect();
    TellRoom(GetParam(), 6000, Local_Refused);
    Seconds(4);
  };
  tBegin();
  // Here the awaited answer does come, as a refusal, so there is nothing left to wait for.
  Enter(GetParam(), 6000, Local_Refused);
  Seconds(4);

  tBegin();
  Reconnect();  // the client asks once more
  Seconds(4);
  // This is 8 seconds after the first refusal. The table still opens, because the new question has
  // set the old deadline aside.
  TellRoom(GetParam(), 6000);
  EXPECT_TRUE(G_Hub->GetGameDesk(6000));
  miHost.Callback("StopGamehandler");

  tBegin();
  // The deadline belonged to room 6000 and must not end the wait for the room started after it.
  StartGame(GetParam(), Local_RoomId);
  Seconds(4);
  EXPECT_FALSE(WasCalled("StopGame 0 "));
  Enter(GetParam(), Local_RoomId);
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
}

// The answer to the first one was lost. The next refusal is the next one's.
TEST_P(ComingAndGoing, TheOpenTableHearsAtOnceThatTheNextOneIsRefused) {
  // The starts are once of the open table's own game and once of another, as a refusal names only
  // its game by its command.
  for (const int tGame : {GetParam(), OtherGame()}) {
    Open({});
    StartGame(tGame, 6000);
    Reconnect();
    TellRoom(tGame, 6000, Local_Refused);
    StartGame(tGame, 7000);
    // If this were taken for the late answer to 6000, the client would go on waiting for 7000 and
    // the open table would stay deaf.
    Enter(tGame, 7000, Local_Refused);
    EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), Local_RoomId);
    EXPECT_TRUE(HearsItsRoom());
    // A room that comes after its start was refused must not push the open table aside.
    TellRoom(tGame, 7000);
    EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
  }
}

TEST_P(ComingAndGoing, TheMenuComesBackWhenTheConnectionWasLostInTheBackground) {
  Open({});
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("NoConnecthandler");
  miHost.Callback("WillEnterForegroundHandler");
  Frames();
  EXPECT_TRUE(IsCovered());
  // No packet comes in these six seconds, so the cover has to go by itself.
  Seconds(6);
  EXPECT_FALSE(IsCovered());
}

// As long as another game is started, the open table hears nothing.
TEST_P(ComingAndGoing, WhoGoesBackBeforeAnotherTableIsEnteredSeesWhatWasMissed) {
  Open({});
  StartGame(OtherGame(), 6000);
  StartGame(GetParam(), Local_RoomId);
  // The redraw may come with the answer to entering or with the whole room asked for after it. The
  // listener is therefore set before both, which HearsItsRoom could not do.
  bool tIsRedrawn = false;
  miDesk->GetEventMgr().AddListen(GAME_MSG_ENTER_GAME_ROOM_MSG, [&](Event&) { return tIsRedrawn = true, 0; });
  Enter(GetParam(), Local_RoomId);
  if (IsAskedForRoom()) TellRoom(GetParam(), Local_RoomId);
  EXPECT_TRUE(tIsRedrawn);
}

TEST_P(ComingAndGoing, WhoGoesBackAndIsRefusedStaysAtTheOpenTable) {
  Open({});
  StartGame(OtherGame(), 6000);
  StartGame(GetParam(), Local_RoomId);
  // The refusal is for the way back to a table that is open already, so it must leave neither that
  // table closed nor room 6000 in use.
  Enter(GetParam(), Local_RoomId, Local_Refused);
  EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), Local_RoomId);
  EXPECT_TRUE(HearsItsRoom());
}

TEST_P(ComingAndGoing, WhatMovesGoesOnWhenTheOpenRoomIsStartedAgain) {
  Open({});
  const auto tComment = stage::Node::create();
  miStage->scene()->find("rootpanel")->addChild(tComment);
  // The move takes 1 second and gets 0.5 + 0.6 = 1.1 seconds, so it ends in place only if the
  // start in between neither stopped it nor rebuilt the scene.
  tComment->run(stage::moveTo(1, {500, 0}));
  Seconds(0.5f);
  StartGame(GetParam(), Local_RoomId);
  Enter(GetParam(), Local_RoomId);
  Seconds(0.6f);
  EXPECT_EQ(tComment->position(), (stage::Vec2{500, 0}));
}

TEST_P(ComingAndGoing, TheOpenTableGoesOnWhenAnotherIsRefused) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  Enter(GetParam(), Local_RoomId);
  Frames(3);
  miHost.miRequests.clear();
  StartGame(OtherGame(), 7000);  // and then another one before its answer
  // The other club, 77, serves to show below that the open table gets its own club back.
  StartGame(OtherGame(), 6000, G_LANGUAGE_ENGLISH, 77);
  Enter(OtherGame(), 7000, Local_Refused);
  Enter(OtherGame(), 6000, Local_Refused);
  // Each start has changed the game, room, club and orientation in use; after the last refusal all
  // of them have to be the open table's again.
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
  EXPECT_EQ(G_Hub->GamegLobal->GetGameType(), GetParam());
  EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), Local_RoomId);
  EXPECT_EQ(G_Hub->miClubId, 9);
  EXPECT_EQ(miHost.miCalls.back(), "SetOrientation 2");  // upright
  EXPECT_TRUE(IsAskedForRoom());                         // what it missed meanwhile
  EXPECT_TRUE(HearsItsRoom());
}

// An impatient thumb; each start is answered in its turn.
TEST_P(ComingAndGoing, OfTwoStartsTheLastThatIsNotRefusedCounts) {
  // The room is the one that has to be open in the end: the second start wins unless it is
  // refused, and then the first one does.
  constexpr struct {
    int miFirst, miSecond;  // the errors
    std::int64_t miRoom;
  } tCases[] = {{0, 0, 6000}, {Local_Refused, 0, 6000}, {0, Local_Refused, 7000}};
  for (const auto& [tFirst, tSecond, tRoom] : tCases) {
    for (const bool tIsMissed : {false, true}) {
      Open({});
      // Each start uses its room's number as its club, so the club at the end also tells which
      // start has won.
      for (const std::int64_t tStarted : {7000, 6000})
        StartGame(OtherGame(), tStarted, G_LANGUAGE_ENGLISH, tStarted);
      Enter(OtherGame(), 7000, tFirst);
      // Holds for both outcomes of the first start: even a successful answer doesn't make its room
      // the current one while a later start is open.
      EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), 6000) << "still awaited";
      if (tIsMissed) {
        miHost.Callback("DidEnterBackgroundHandler");
        miHost.Callback("WillEnterForegroundHandler");
      }
      // After a stay in the background the second start is settled by the whole room instead of
      // the answer to entering.
      Answer(OtherGame(), 6000, tIsMissed, tSecond);
      Frames(3);
      EXPECT_TRUE(G_Hub->GetGameDesk(tRoom));
      EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), tRoom);
      EXPECT_EQ(G_Hub->miClubId, tRoom);
    }
  }
}

TEST_P(ComingAndGoing, TheTableStartedBeforeARefusedOneOpens) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  StartGame(OtherGame(), 6000);
  // The player has been let in, but the client is set to the other game by now and opens nothing.
  // It has to remember the first start and ask for its room once the second is refused.
  Enter(GetParam(), Local_RoomId);  // whose game is not played by now
  Enter(OtherGame(), 6000, Local_Refused);
  ASSERT_TRUE(IsAskedForRoom());
  TellRoom(GetParam(), Local_RoomId);
  Frames(3);
  EXPECT_TRUE(miStage->tap("operationbutton"));

  miHost.Callback("StopGamehandler");
  miHost.miRequests.clear();
  // With no table and no earlier start to go back to, a refusal must not make the client ask for
  // any room.
  StartGame(OtherGame(), 6000);
  Enter(OtherGame(), 6000, Local_Refused);
  EXPECT_TRUE(miHost.miRequests.empty());
}

// The refusal might have been the first start's. What the servers say of the second room's tells.
TEST_P(ComingAndGoing, ATableWhoseAnswerWasLostOpensThoughTheNextStartIsRefused) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  StartGame(GetParam(), 6000);
  Enter(GetParam(), 6000, Local_Refused);
  miHost.miRequests.clear();
  // Now it is certain that 6000 was the refused one, so the client turns to the first room, whose
  // answer never came.
  TellRoom(GetParam(), 6000, Local_Gone);
  ASSERT_TRUE(IsAskedForRoom());
  TellRoom(GetParam(), Local_RoomId);
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
}

TEST_P(ComingAndGoing, TheOpenTableGoesOnWhenTheRoomOfAnotherIsRefusedWithoutItsNumber) {
  Open({});
  StartGame(GetParam(), Local_RoomId);  // again; the answer is lost
  StartGame(GetParam(), 6000);
  Enter(GetParam(), 6000, Local_Refused);
  miHost.miRequests.clear();
  // The error names no room, so the client has to work out that it concerns 6000 and not the open
  // table of the same game.
  TellRoom(GetParam(), 0, Local_Gone);
  EXPECT_TRUE(IsAskedForRoom());
  // A room that is gone ends a table, but not this one.
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());
  EXPECT_TRUE(HearsItsRoom());
}

TEST_P(ComingAndGoing, ATableOpensThoughTheNextStartIsRefusedTwice) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  StartGame(GetParam(), 6000);
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("WillEnterForegroundHandler");
  TellRoom(GetParam(), 6000, Local_Gone);  // the room, for which the client has asked
  // One start is refused three times in all. If each refusal were charged to a start of its own,
  // the first room would be given up as well.
  TellRoom(GetParam(), 6000, Local_Gone);
  Enter(GetParam(), 6000, Local_Refused);  // the host's own request
  TellRoom(GetParam(), Local_RoomId);
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
}

TEST_P(ComingAndGoing, ATableOpensThoughTheNextTwoStartsAreRefused) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  // Two starts in a row fail, and after each the client has to come back to the first one, which
  // must not be forgotten with the first refusal.
  for (const std::int64_t tRoom : {6000, 7000}) {
    StartGame(OtherGame(), tRoom);
    Enter(OtherGame(), tRoom, Local_Refused);
    EXPECT_TRUE(IsAskedForRoom());
    // Removes this round's question, so that the next round has to bring a new one.
    miHost.miRequests.clear();
  }
  TellRoom(GetParam(), Local_RoomId);
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
}

// The client leaves in the frame in which the host starts another table, and nobody ever answers that start.
TEST_P(ComingAndGoing, AStartThatEndsWithTheStageIsForgotten) {
  Open({});
  G_Hub->miNetMgr->StopGame(Local_RoomId);
  // Queued for the next dispatch, so the start below still comes before the stage is taken down
  // and goes down with it.
  G_Hub->GetHubEvent().NextDispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT});
  StartGame(OtherGame(), 6000);
  Frames(3);
  StartGame(GetParam(), 7000);
  // The same room as the forgotten start. If that one were still remembered, the refusal below
  // could be charged to it, and this start would seem to be awaited still.
  StartGame(OtherGame(), 6000);
  Enter(OtherGame(), 6000, Local_Refused);
  Enter(GetParam(), 7000);
  EXPECT_TRUE(G_Hub->GetGameDesk(7000));
}

// An error names no room. Until the next table is entered, the last one is in use.
TEST_P(ComingAndGoing, ASeatThatIsRefusedAtTheLastTableLeavesTheNextOneOpen) {
  enum When { BEFORE_START, AFTER_START, BEFORE_LEAVING };
  for (const When tWhen : {BEFORE_START, AFTER_START, BEFORE_LEAVING}) {
    // Answers over the socket come in the order of the requests, so a late one after leaving can
    // only happen to cowboy. As this is the last case, the break skips nothing else.
    if (tWhen == BEFORE_LEAVING && GetParam() != GAME_TYPE_COWBOY) break;  // the socket keeps the order
    Open({.miIsSeated = false});
    if (tWhen == AFTER_START) StartGame(GetParam(), Local_RoomId + 1);
    miDesk->GetRequests().SitDown(2);
    // A copy, since the list of requests goes on changing and the number is needed much later.
    const auto tAsked = miHost.miRequests.back();
    if (tWhen == BEFORE_LEAVING) {
      CloseTable(Local_RoomId);
      Frames(2);
    }
    if (tWhen != AFTER_START) StartGame(GetParam(), Local_RoomId + 1);
    Enter(GetParam(), Local_RoomId + 1);
    Frames(2);
    const auto tRefuse = [&](int aiCommand, auto aiRsp) {
      aiRsp.set_eerrcode(Local_Gone);
      // An answer over HTTP is matched to its request by the sequence number; one over the socket
      // carries 0.
      Receive(aiCommand, aiRsp, tAsked.miIsHttp ? tAsked.miSeqNo : 0);
    };
    if (GetParam() == GAME_TYPE_CRB)
      tRefuse(Cmd_SCSitDownCrbGameRoomRsp, TavorinCRB_pb::SCSitDownCrbGameRoomRsp());
    if (GetParam() == GAME_TYPE_POFC)
      tRefuse(Cmd_SCSitDownOfcGameRoomRsp, TavorinOFC_pb::SCSitDownOfcGameRoomRsp());
    if (GetParam() == GAME_TYPE_COWBOY)
      tRefuse(Cmd_SCJoinCowBoyGameRsp, TavorinCowBoy_pb::SCJoinCowBoyGameRoomRsp());
    // The error says that a room is gone, but it belongs to the last table's request and must not
    // mark the new table as over.
    EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState()) << tWhen;
  }
}

TEST_P(ComingAndGoing, TheOpenTableGoesOnWhenAGameIsStartedThatTheClientLacks) {
  Start({1080, 1920});
  StartGame(GetParam(), Local_RoomId);
  Enter(GetParam(), Local_RoomId);
  Frames(3);
  // No answer follows this start, so the open table has to stay in use without waiting for a
  // refusal.
  StartGame(GAME_TYPE_TEXAS, 6000);
  EXPECT_TRUE(HearsItsRoom());
}

TEST_P(ComingAndGoing, TheOpenTableTellsOfItsApplicationForCoinsWhileAnyOtherIsAwaited) {
  // One of the three is the open table's own game, so both a start of the same game and one of
  // another are covered.
  for (const int tGame : {GAME_TYPE_CRB, GAME_TYPE_POFC, GAME_TYPE_COWBOY}) {
    Open({});
    StartGame(tGame, 6000);
    Receive(Cmd_SCUserApplyLeagueCreditCoinRsp, TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp());
    Frames(2);
    EXPECT_TRUE(IsOpen(miDesk->PagName("weaktipspag"))) << tGame;
  }
}

// The way there began with a notice at the first one.
TEST_P(ComingAndGoing, ATableThatIsEnteredFromAClosedOneAsksForLostAnswers) {
  Start({1080, 1920});
  StartGame(GetParam(), 4000);
  Enter(GetParam(), 4000);
  Frames(3);
  // Ends the first table from within, while the stage stays. The next room is then entered without
  // a start from the host.
  dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(4000))->EndGame();
  Enter(GetParam(), Local_RoomId);
  // Lets whatever was still pending from the change of tables run out, so that it can't be
  // mistaken for the question looked for below.
  Seconds(7);
  miHost.miRequests.clear();
  dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(Local_RoomId))->GetRequests().StandUp();
  // The request to stand up gets no answer; after a few seconds the client has to ask for the
  // whole room to learn what became of it.
  Seconds(6);
  EXPECT_TRUE(IsAskedForRoom());
}

TEST_P(ComingAndGoing, NothingOfTheOldAccountIsLeftAfterAKickOut) {
  Open({});
  G_Hub->GamegLobal->SetLuckyCoin(12345);
  // A start is still awaited at the kick-out as well, and has to be dropped with the rest:
  // afterwards the club is 0 and the stored names are empty.
  StartGame(OtherGame(), 6000);
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(Local_Other, {{"sAlias", "Fish"}});
  miHost.Callback("KickOutPushScrpHandler", {std::int64_t{1}});
  EXPECT_TRUE(G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom());
  EXPECT_EQ(G_Hub->GamegLobal->GetLuckyCoin(), 0);
  EXPECT_EQ(miHost.Callback("GetCurClubIdScrpHandler"), HostValue(std::int64_t{0}));
  EXPECT_EQ(G_Hub->GamegLobal->GetUserBaseInfoByUuidAndKey(Local_Other, "sAlias"), "");
  Frames(3);
}

// An app may report the foreground only while it shows a table.
TEST_P(ComingAndGoing, TheNextTableOpensThoughTheLastOneEndedInTheBackground) {
  Start({1080, 1920});
  for (const char* tEnd : {"StopGamehandler", "KickOutPushScrpHandler", "ClearGameScrpHandler"}) {
    // The second round is the real test: it opens a table though no foreground callback has come
    // since the last one ended. The first round of the next way to end checks the same.
    for (const bool tIsNext : {false, true}) {
      StartGame(GetParam(), Local_RoomId);
      Enter(GetParam(), Local_RoomId);
      Frames(3);
      ASSERT_TRUE(G_Hub->GetGameDesk(Local_RoomId)) << tEnd << " " << tIsNext;
      miHost.Callback("DidEnterBackgroundHandler");
      miHost.Callback(tEnd);
      Frames(3);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(, ComingAndGoing, AllGames);

// Runs with the cowboy table lying on its side while the other games stand upright, so that a
// change between tables also turns the view.
class LandscapeTable : public ComingAndGoing {
 protected:
  // Set before any table starts. The destructor puts it back, as the preference outlives the
  // fixture and would turn the tables of other tests.
  LandscapeTable() { stage::setPreference("cowboyrotation", "landscape"); }
  ~LandscapeTable() override { stage::setPreference("cowboyrotation", "portrait"); }
  stage::Rect Menu() const { return miStage->scene()->find("operationbutton")->screenBounds(); }
  stage::Rect miMenu;  // where it stood in the last round
};

TEST_P(LandscapeTable, FitsTheViewAgainAfterAnUprightOneWasStarted) {
  Start({1080, 1920});
  for (const bool tIsRefused : {true, false}) {
    // The built case has to come first, since it measures the menu's place that the unbuilt one is
    // compared with.
    for (const bool tIsBuilt : {true, false}) {
      StartGame(GetParam(), Local_RoomId);
      Enter(GetParam(), Local_RoomId);
      if (tIsBuilt) Frames(3);
      // One that isn't built yet has to come to stand where the one of the round before stood.
      const stage::Rect tMenu = tIsBuilt ? Menu() : miMenu;
      StartGame(OtherGame(), 6000);
      Frames(3);
      // Until an answer comes, the first one is in use: its menu stands in the upper left corner.
      EXPECT_LT(Menu().origin.x, 100);
      EXPECT_GT(Menu().origin.y, 2000);
      // There are two ways back to the first table, and both have to undo the turn that the
      // upright start began.
      if (tIsRefused) {
        Enter(OtherGame(), 6000, Local_Refused);
      } else {  // the player has gone back to the first one
        StartGame(GetParam(), Local_RoomId);
        Enter(GetParam(), Local_RoomId);
      }
      Frames(3);
      EXPECT_EQ(Menu().origin, tMenu.origin);
      EXPECT_EQ(Menu().size, tMenu.size);
      EXPECT_TRUE(miStage->tap("operationbutton"));
      EXPECT_TRUE(HearsItsRoom());
      miMenu = tMenu;
      miHost.Callback("StopGamehandler");
    }
  }
}

TEST_P(LandscapeTable, GoesOnWhenAnotherIsRefusedAfterItHasTurned) {
  Open({});
  ASSERT_TRUE(miStage->tap("operationbutton"));
  Seconds(0.5f);
  ASSERT_TRUE(miStage->tap("rotaterow/blankbutton"));
  // The start comes while the turn's own request is still unanswered. It is of the same game, so
  // its state could be mixed up with the open table's.
  StartGame(GetParam(), 6000, G_LANGUAGE_ENGLISH, 77);
  // Built by hand, because this has to answer that one request by its sequence number, which
  // Answer doesn't pass on.
  TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp tTurned;
  tTurned.set_lgameroomid(Local_RoomId);
  tTurned.mutable_stcowboygameroominfo()->mutable_stcowboygameroombaseinfo()->set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tTurned,
          miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID).at(0));
  ASSERT_EQ(G_Hub->GamegLobal->GetViewRotate(), VIEW_ROTATE_PORTRAIT);
  // The refusal has to restore the room and the club from before the start, though the view was
  // turned in between.
  Enter(GetParam(), 6000, Local_Refused);
  EXPECT_EQ(G_Hub->GamegLobal->GetCurGameRoomId(), Local_RoomId);
  EXPECT_EQ(G_Hub->miClubId, 9);
}

// Cowboy only, as the preference set above is for that game.
INSTANTIATE_TEST_SUITE_P(, LandscapeTable, testing::Values(GAME_TYPE_COWBOY));

}  // namespace

}  // namespace tableclient
