// The event bus and the timers, driven by the host's clock.
#include "comm/event/eventmgr.h"
#include "comm/event/timemgr.h"
#include "support/testclient.h"

namespace tableclient {

namespace {

using Log = std::vector<std::string>;

// Drives an event bus and a timer manager directly, with the host's clock moved by hand so that
// delays and frame shares come out exact. Handlers made by Note append a name to miLog, and the
// tests compare that log with the order they expect. Each test has a bus and a log of its own,
// since gtest builds a new fixture for it.
class ClientBus : public TestClient {
 protected:
  void SetUp() override { logging::SetSink({}); }
  EventMgr::Handler Note(std::string aiName, int aiResult = 0) {
    // The name is copied into the handler, but the log is reached through this, so a handler
    // mustn't outlive the fixture.
    return [=, this](Event&) { return miLog.push_back(aiName), aiResult; };
  }
  EventMgr miBus;
  Log miLog;
};

TEST_F(ClientBus, DeliversByLevelUntilOneStopsIt) {
  miBus.AddListen(7, Note("late"), 6);
  miBus.AddListen(7, Note("usual"));
  miBus.AddListen(7, Note("once", EventMgr::StopDelivery), 5, nullptr, true);
  miBus.AddListen(7, Note("first"), 2);
  // Level 9 stays silent even in the second round, where nothing stops delivery before it.
  miBus.AddListen(7, Note("no level"), 9);
  miBus.Dispatch({7});
  EXPECT_EQ(miLog, (Log{"first", "usual", "once"}));
  miLog.clear();
  miBus.Dispatch({7});
  EXPECT_EQ(miLog, (Log{"first", "usual", "late"}));
}

TEST_F(ClientBus, DeliversOneRecordUnderSeveralTypes) {
  miBus.AddListen(9, Note("nine"));
  miBus.AddListen(7, Note("seven"));
  Event tEvent;
  // The order is that of this list, not of registration. The record's type is rewritten for each
  // delivery, so 9 is left in it.
  miBus.DispatchMultiple(tEvent, {7, 9});
  EXPECT_EQ(miLog, (Log{"seven", "nine"}));
  EXPECT_EQ(tEvent.type.miNumber, 9);
}

TEST_F(ClientBus, HearsWhatTheGamesShareUnderEitherName) {
  EventMgr tBus(MSG_TYPE_BASE_CRB);
  tBus.AddListen(GAME_MSG_RECONNECT_UPDATE_MSG, Note("shared"));
  tBus.AddListen(MSG_TYPE_ENUM_CRB_RECONNECT_UPDATE_MSG, Note("stud's"));
  tBus.AddListen(MSG_TYPE_ENUM_COWBOY_RECONNECT_UPDATE_MSG, Note("another game's"));
  tBus.Dispatch({GAME_MSG_RECONNECT_UPDATE_MSG});
  tBus.Dispatch({MSG_TYPE_ENUM_CRB_RECONNECT_UPDATE_MSG});
  EXPECT_EQ(miLog, (Log{"shared", "stud's", "shared", "stud's"}));
}

TEST_F(ClientBus, NeverCallsAListenerThatIsGone) {
  const int tOwner = 0;
  // Level 1 runs first and removes the level 5 listener during the same delivery. tOwner serves as
  // an address; its value doesn't matter.
  miBus.AddListen(
      7, [&](Event&) { return miBus.RemoveListenFromObj(&tOwner), 0; }, 1);
  miBus.AddListen(7, Note("gone"), 5, &tOwner);
  miBus.AddListen(7, Note("stays"));
  miBus.Dispatch({7});
  EXPECT_EQ(miLog, (Log{"stays"}));
}

TEST_F(ClientBus, DrainsItsQueueInOrderForAShareOfTheFrame) {
  miBus.AddListen(1, [&](Event& aiEvent) {
    miLog.push_back(aiEvent.miPagName);
    if (aiEvent.miPagName == "a") miBus.NextDispatch({1, "c"});
    // 350 ms use up this frame's share, so "d" waits for the next Update, while "c", queued during
    // a quick one, still went out in it.
    if (aiEvent.miPagName == "slow") miHost.miClock += 350;
    return 0;
  });
  miBus.NextDispatch({1, "a"});
  miBus.NextDispatch({1, "b"});
  miBus.Update();
  EXPECT_EQ(miLog, (Log{"a", "b", "c"}));
  miBus.NextDispatch({1, "slow"});
  miBus.NextDispatch({1, "d"});
  miBus.Update();
  EXPECT_EQ(miLog.back(), "slow");
  miBus.Update();
  EXPECT_EQ(miLog.back(), "d");
}

TEST_F(ClientBus, TimersCountFromTheFrameThatFiredThem) {
  const std::int64_t tStart = miHost.miClock;
  timemgr tTimers;
  std::vector<std::int64_t> tFired;
  int tOnce = 0;
  const int tTimer = tTimers.AddListen(100, false, [&] { tFired.push_back(miHost.miClock - tStart); });
  tTimers.AddListen(0, true, [&] { ++tOnce; });
  // Frames come every 40 ms, so a delay of 100 ends at 120. The next counts from there: due at
  // 220, fired at 240.
  for (int tFrame = 0; tFrame < 9; ++tFrame) {
    miHost.miClock += 40;
    tTimers.Update();
  }
  EXPECT_EQ(tFired, (std::vector<std::int64_t>{120, 240, 360}));
  EXPECT_EQ(tOnce, 1);
  tTimers.RemoveListen(tTimer);
  miHost.miClock += 1000;
  tTimers.Update();
  EXPECT_EQ(tFired.size(), 3u);
}

TEST_F(ClientBus, TimersGoOnWhenTheDevicesClockIsSetBack) {
  timemgr tTimers;
  int tFired = 0;
  tTimers.AddListen(100, true, [&] { ++tFired; });
  // The hour back adds nothing: 60 + 30 = 90 is still too early, and 20 more make 110.
  for (const int tPassed : {60, -3'600'000, 30, 20}) {
    EXPECT_EQ(tFired, 0);
    miHost.miClock += tPassed;
    tTimers.Update();
  }
  EXPECT_EQ(tFired, 1);
}

}  // namespace

}  // namespace tableclient
