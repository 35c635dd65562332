// A table as the app sees it: shown whole on every device, put aside and taken up again, and left in every
// way.
#include <algorithm>
#include <stdexcept>

#include <SDL.h>

#include "desktop/checkout.h"
#include "devicesizes.h"
#include "gameglobal.h"
#include "hallscene/gamemain.h"
#include "net/protocolcenter.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/controls.h"
#include "stage/files.h"
#include "support/crbtable.h"

namespace tableclient {

namespace {

using enum CClientPlatform::Platform;

// Adds to the table fixture the questions that these tests share: whether a node is shown, which
// calls have reached the app and which requests were sent. Calls pile up in the host until
// TakeCalls empties the list, so a test takes them before the step that it wants to look at.
class ClientTable : public CrbTable {
 protected:
  // The preference outlives the stage and would turn the cowboy table of a later test.
  void TearDown() override { stage::setPreference("cowboyrotation", ""); }
  bool IsShown(const char* aiName) const {
    const stage::Node* tNode = miStage->scene()->find(aiName);
    // A node that isn't in the scene counts as not shown, so a test need not know whether a screen
    // hides or removes it.
    return tNode && tNode->shown();
  }
  // Returns the calls and leaves an empty list, whereas Called only looks.
  std::vector<std::string> TakeCalls() { return std::exchange(miHost.miCalls, {}); }
  bool Called(const std::string& aiCall) const {
    return std::ranges::find(miHost.miCalls, aiCall) != miHost.miCalls.end();
  }
  template <class Message>
  bool Sent(int aiCommand) {
    return miHost.Take<Message>(aiCommand).has_value();
  }
};

// A device's frame in its own pixels, held upright, and the part of the design that has to be
// visible on it. For 1125 by 2436 the width becomes 1242, so the height is 2436 * 1242 / 1125,
// about 2689.
struct Shown {
  CClientPlatform::Platform miPlatform;
  stage::Size miFrame;
  stage::Size miPortrait;  // design units that the player sees
  stage::Size miLandscape;
};
class ClientDevice : public ClientTable, public testing::WithParamInterface<Shown> {};

TEST_P(ClientDevice, ShowsTheWholeTable) {
  const Shown& tDevice = GetParam();
  miHost.miPlatform = tDevice.miPlatform;
  Start(tDevice.miFrame);
  Enter();
  const stage::Size tVisible = miStage->visibleSize();
  // The scaled sides are rarely whole numbers, so a difference of one unit is allowed.
  EXPECT_NEAR(tVisible.width, tDevice.miPortrait.width, 1);
  EXPECT_NEAR(tVisible.height, tDevice.miPortrait.height, 1);
  // The root panel has to fill the visible part exactly, and pop-ups hang from the middle of its
  // lower edge. An offset left over from the scaling would show up in either.
  EXPECT_EQ(miStage->scene()->find("rootpanel")->screenBounds(), (stage::Rect{{0, 0}, tVisible}));
  EXPECT_EQ(miStage->scene()->find("popnode")->toScreen({}), (stage::Vec2{tVisible.width / 2, 0}));

  // The preference has to be set before the start, which is when the cowboy table chooses how to
  // lie.
  stage::setPreference("cowboyrotation", "landscape");
  StartGame(GAME_TYPE_COWBOY, 6000);
  EXPECT_TRUE(Called("SetOrientation 1"));
  // The stage has swapped its sides: a frame of 1125 by 2436 is now 2436 by 1125.
  EXPECT_EQ(miStage->frameSize(), (stage::Size{tDevice.miFrame.height, tDevice.miFrame.width}));
  EXPECT_NEAR(miStage->visibleSize().width, tDevice.miLandscape.width, 1);
  EXPECT_NEAR(miStage->visibleSize().height, tDevice.miLandscape.height, 1);
  EXPECT_EQ(miStage->scene()->find("pagedeskview")->size(), miStage->visibleSize());
}

// The lying size is not always the upright one turned. The Ipad shows 1656 by 2208 upright, but
// 1963 by 1472 lying, since 2048 * 1472 / 1536 is about 1963.
INSTANTIATE_TEST_SUITE_P(Known, ClientDevice,
                         testing::Values(Shown{Iphone, {1125, 2436}, {1242, 2689}, {2689, 1242}},
                                         Shown{Iphone, {640, 960}, {1472, 2208}, {2208, 1472}},
                                         Shown{Iphone, {750, 1624}, {1242, 2689}, {2689, 1242}},
                                         Shown{Ipad, {1536, 2048}, {1656, 2208}, {1963, 1472}},
                                         Shown{Android, {1440, 2960}, {1242, 2553}, {2553, 1242}},
                                         Shown{Android, {1080, 2160}, {1242, 2484}, {2484, 1242}},
                                         Shown{Android, {1080, 2280}, {1242, 2622}, {2622, 1242}},
                                         Shown{Android, {1080, 2340}, {1242, 2691}, {2691, 1242}},
                                         Shown{Android, {1080, 1920}, {1242, 2208}, {2208, 1242}}));

TEST_F(ClientTable, FetchesTheRoomWhenTheAppComesBack) {
  Start();
  Enter();
  Frames();
  TakeCalls();
  miHost.Callback("DidEnterBackgroundHandler");
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsEnterBackground());
  EXPECT_TRUE(Called("CancelQueue"));  // waiting voices are not played later
  // Entering has sent requests of its own; only those sent on the way back are to be found below.
  miHost.miRequests.clear();

  miHost.Callback("WillEnterForegroundHandler");
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsEnterBackground());
  EXPECT_TRUE(
      Sent<TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId>(TavorinCmd_pb::Cmd_CSGetCrbGameRoomInfoByRoomId));
  EXPECT_TRUE(Sent<Tavorin_pb::CSGetAllBuyinControls>(TavorinCmd_pb::Cmd_CSGetAllBuyinControls));
  // The cover lies over the table until the room's answer comes, and this test never gives one.
  EXPECT_TRUE(IsShown("cover"));

  miHost.Callback("NoConnecthandler");  // the answer won't come: the player may at least leave
  EXPECT_FALSE(IsShown("cover"));
}

// Coming back to such a room has to ask for the player's own record: the one who asks and the one
// asked about are the same user.
TEST_F(ClientTable, AsksForTheCoinsOfAMiniGamesPlayer) {
  Start();
  constexpr std::int64_t tMiniGame = 1;  // the id that its rooms have
  Enter(Room(tMiniGame));
  EXPECT_EQ(miHost.Callback("GetIsSitDownScrpHandler"), HostValue(std::int64_t{1}));  // it has no seats
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("WillEnterForegroundHandler");
  const auto tRequest = miHost.Take<TavorinHttpUser_pb::CSGetUserInfoV4>(TavorinCmd_pb::Cmd_CSGetUserInfoV4);
  ASSERT_TRUE(tRequest);
  EXPECT_EQ(tRequest->uuid(), miHost.miUuid);
  EXPECT_EQ(tRequest->lgetuuid(), miHost.miUuid);
  EXPECT_EQ(tRequest->lgameroomid(), tMiniGame);
  EXPECT_EQ(tRequest->lclubid(), 9);
}

// The app is asked in each step whether it holds packets back. Once it has said so at a cowboy
// table, the client keeps fetching them, even when the answer returns to 0, until that table is
// left.
TEST_F(ClientTable, AsksAndroidForThePacketsItHeldBack) {
  miHost.miPlatform = Android;
  Start();
  const auto tIsAsked = [&] {
    // Earlier calls are dropped first, so the answer concerns these frames alone.
    TakeCalls();
    Frames();
    EXPECT_TRUE(Called("ExecuteSpecialHandling"));
    return Called("ExecuteCachedPackages");
  };
  miHost.miSpecialHandling = 1;
  StartGame(GAME_TYPE_CRB, Local_RoomId);
  EXPECT_FALSE(tIsAsked());  // only the cowboy table's are held back

  miHost.miSpecialHandling = 0;
  StartGame(GAME_TYPE_COWBOY, Local_RoomId);
  EXPECT_FALSE(tIsAsked());
  miHost.miSpecialHandling = 1;  // the table was entered
  EXPECT_TRUE(tIsAsked());
  miHost.miSpecialHandling = 0;
  EXPECT_TRUE(tIsAsked());
  miHost.Callback("KickOutPushScrpHandler", {std::int64_t{3}});
  Frames();
  EXPECT_FALSE(tIsAsked());
}

TEST_F(ClientTable, TellsAPlayersVoiceFromASpectators) {
  Start();
  auto tRoom = Room();
  // Player 7 now has a seat, while 8 is nowhere in the room and so counts as a spectator.
  tRoom->mutable_vcrbusergameinfonet(3)->mutable_stuserinfo()->set_uuid(7);
  EventMgr& tEvents = Enter(tRoom).GetEventMgr();
  std::vector<std::string> tHeard;
  for (const auto& [tType, tPlace] : {std::pair{PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG, "seat"},
                                      {PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG, "crowd"}}) {
    // The place is copied into the listener, because the loop's own variable is gone by the time a
    // voice is heard.
    tEvents.AddListen(tType, [&, tPlace = tPlace](Event& aiEvent) {
      const auto& tVoice = *aiEvent.miData.as<VoiceMessage>();
      return tHeard.push_back(fmt::format("{} {} {} {}", tPlace, tVoice.uuid, tVoice.name, tVoice.timer)), 0;
    });
  }
  const auto tSpeak = [&](std::int64_t aiUuid, std::int64_t aiRoomId) {
    // The name holds a line break on purpose: it has to reach the listeners as "A SYSTEM", on one
    // line.
    miHost.Callback("AudioPlayerDidStartPlayinghandler",
                    {aiUuid, std::string("A\nSYSTEM"), std::int64_t{3}, aiRoomId});
  };
  tSpeak(7, Local_RoomId);
  tSpeak(8, Local_RoomId);
  tSpeak(7, 5001);  // another room
  EXPECT_EQ(tHeard, (std::vector<std::string>{"seat 7 A SYSTEM 3", "crowd 8 A SYSTEM 3"}));

  EXPECT_EQ(miHost.Callback("GetIsSitDownScrpHandler"), HostValue(std::int64_t{0}));
  // The test's own player takes a seat, and the answer changes from 0 to 1 once the room's new
  // state has arrived.
  tRoom->mutable_vcrbusergameinfonet(4)->mutable_stuserinfo()->set_uuid(miHost.miUuid);
  AnswerSeat(*tRoom);
  EXPECT_EQ(miHost.Callback("GetIsSitDownScrpHandler"), HostValue(std::int64_t{1}));
}

// Both callbacks, for a voice cancelled and for one played to its end, have to raise the same
// event. Room 5001 is not the open one, so the count stays at 0 until the right room is named.
TEST_F(ClientTable, TheEndOfAVoiceReachesItsOwnRoomOnly) {
  Start();
  int tHeard = 0;
  Enter().GetEventMgr().AddListen(PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG,
                                  [&](Event&) { return ++tHeard, 0; });
  for (const char* tCallback : {"AudioPlayerCancelOperationhandler", "AudioPlayerDidFinishPlayinghandler"}) {
    tHeard = 0;
    miHost.Callback(tCallback, {std::int64_t{7}, std::int64_t{5001}});
    EXPECT_EQ(tHeard, 0) << tCallback;
    miHost.Callback(tCallback, {std::int64_t{7}, std::int64_t{Local_RoomId}});
    EXPECT_EQ(tHeard, 1) << tCallback;
  }
}

TEST_F(ClientTable, SlidesAScreenInAndOut) {
  // Makes the protected parts of the base class reachable for the test.
  struct Slide : crbpag {
    using crbpag::crbpag;
    using crbpag::LEFT_TOP_TO_BOTTOM;
    using crbpag::MoveActionByPositionType;
  };
  miHost.miPlatform = Iphone;
  Start({640, 960});
  Slide tPag(Enter());
  const auto tNode = stage::Node::create();
  miStage->scene()->addChild(tNode);
  bool tIsDone = false;
  tPag.MoveActionByPositionType(tNode.get(), Slide::LEFT_TOP_TO_BOTTOM, 240, 0.5f, false,
                                [&] { tIsDone = true; });
  // The node is put at its starting point at once, before a frame has passed: 240 above its goal.
  // The x of -736 is half the visible width of 1472 that this frame gives.
  EXPECT_EQ(tNode->position(), (stage::Vec2{-736, 2208 + 240}));
  // The move takes 0.5 seconds: it is still under way after 0.49, and 0.03 later it is over and
  // the callback has run.
  Seconds(0.49f);
  EXPECT_FALSE(tIsDone);
  Seconds(0.03f);
  EXPECT_TRUE(tIsDone);
  EXPECT_EQ(tNode->position(), (stage::Vec2{-736, 2208}));
  // With true the same way is taken backwards, from 2208 up to 2448, and the callback may be left
  // out.
  tPag.MoveActionByPositionType(tNode.get(), Slide::LEFT_TOP_TO_BOTTOM, 240, 0.5f, true);
  Seconds(0.6f);
  EXPECT_EQ(tNode->position(), (stage::Vec2{-736, 2208 + 240}));
  // An unknown number must leave the node where the last move ended.
  tPag.MoveActionByPositionType(tNode.get(), 13, 240, 0.5f, false);  // no such way
  Seconds(0.6f);
  EXPECT_EQ(tNode->position(), (stage::Vec2{-736, 2208 + 240}));
}

TEST_F(ClientTable, GoesOnAfterAnErrorInAFrame) {
  // It is static because a local class can't use the test's ordinary variables. It is set to 0
  // again below, as it would keep its value if the test ran twice in one process.
  static int tUpdates;
  struct Faulty : NotedPag {
    using NotedPag::NotedPag;
    void OnUpdate(float) override {
      if (++tUpdates == 1) throw std::runtime_error("on purpose");
    }
  };
  Start();
  uimgrbase& tScreens = *Enter().GetUiMgr();
  Frames();
  tUpdates = 0;
  tScreens.Register<Faulty>("faultypag");
  tScreens.CreateUi("faultypag", {});
  Frames(3);
  // The first update throws and the next two still come. A count of 1 would mean that the screen
  // was dropped after its error.
  EXPECT_EQ(tUpdates, 3);
}

// The desk is gone as soon as the callback returns, but the app hears of it only in the next
// frame: first the orientation, then the stop with the number that the kick-out brought.
TEST_F(ClientTable, LeavesTheScreenAFrameAfterTheKickOut) {
  Start();
  Enter();
  Frames();
  TakeCalls();
  miHost.Callback("KickOutPushScrpHandler", {std::int64_t{3}});
  EXPECT_EQ(TakeCalls(), std::vector<std::string>());
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  Frames();
  EXPECT_EQ(TakeCalls(), (std::vector<std::string>{"SetOrientation 2", "StopGame 3 "}));
}

// The kick-out still waits for the next frame when the room is entered again. The new desk stands
// until then and has to end with it, or the app would leave a screen that still has a table.
TEST_F(ClientTable, EndsWithTheKickOutThoughItStartsInTheSameFrame) {
  Start();
  Enter();
  miHost.Callback("KickOutPushScrpHandler", {std::int64_t{3}});
  Enter();
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
  Frames();
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOpenGmaeState());
}

TEST_F(ClientTable, FollowsAPhoneThatTurnsLater) {
  // SDL then opens its window without a display. This has to be set before the stage makes the
  // window.
  SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
  miHost.miPlatform = Android;
  // Stage and client are made by hand here, since the test needs a stage with a real window that
  // can change its size.
  miStage = std::make_unique<stage::Stage>(stage::StageOptions{.frame = {400, 700}, .window = true});
  miClient = std::make_unique<TableClient>(InCheckout(), 1);
  const auto tTurn = [&](int aiWidth, int aiHeight) {
    // The window turns as a device would turn it: its size changes, the stage learns of it when it
    // polls, and the client follows in the next frame.
    SDL_SetWindowSize(miStage->window(), aiWidth, aiHeight);
    miStage->pollWindow();
    Frames();
  };
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  stage::setPreference("cowboyrotation", "landscape");
  StartGame(GAME_TYPE_COWBOY, 6000);
  EXPECT_TRUE(Called("SetOrientation 1"));
  // The app has been asked to turn, but the window is still 400 by 700, so the table keeps its
  // upright height until the new size arrives.
  EXPECT_EQ(miStage->visibleSize().height, 2208);
  tTurn(700, 400);
  EXPECT_EQ(miStage->visibleSize().height, 1242);
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());

  StartGame(GAME_TYPE_CRB, Local_RoomId);
  // The same in the other direction: the start of an upright table doesn't swap the window's sides
  // by itself.
  EXPECT_EQ(miStage->frameSize(), (stage::Size{700, 400}));
  tTurn(400, 700);
  EXPECT_EQ(miStage->visibleSize().height, 2208);
  EXPECT_EQ(miStage->scene()->find("pagedeskview")->size(), miStage->visibleSize());
  // The screen may sleep again once the table is closed and a frame has passed; while a table is
  // open it has to stay on.
  miHost.Callback("StopGamehandler");
  Frames();
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  StartGame(GAME_TYPE_CRB, Local_RoomId);
  Frames();
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
  // This time the client ends with its table still open and has to allow the sleep again by
  // itself.
  miClient.reset();
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
}

TEST_F(ClientTable, NamesItsRoomToTheAppWhileItIsOpen) {
  const auto tRoom = [&] { return miHost.Callback("GetCurGameRoomIdScrpHandler"); };
  Start();
  StartGame(GAME_TYPE_CRB, Local_RoomId);
  EXPECT_EQ(tRoom(), HostValue());  // until the enter answer
  Enter();
  EXPECT_EQ(tRoom(), HostValue(Local_RoomId));

  StartGame(GAME_TYPE_CRB, 5001);  // the open table stays until the next one is there
  EXPECT_EQ(tRoom(), HostValue(Local_RoomId));
  Enter(Room(5001));
  EXPECT_EQ(tRoom(), HostValue(std::int64_t{5001}));

  miHost.Callback("StopGamehandler");
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOpenGmaeState());
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());
  // After the stop the answer is empty at once, before the next frame.
  EXPECT_EQ(tRoom(), HostValue());
  // A new table is entered so that the other way of closing, ClearGameScrpHandler, can be tried as
  // well.
  Enter();
  miHost.Callback("ClearGameScrpHandler");
  EXPECT_EQ(tRoom(), HostValue());
  // These frames run what the closed tables have left waiting, now that no table is there.
  Frames(3);
}

// Without a club the answer is the number 0. A club given as text comes back as that text: "007"
// must not turn into 7.
TEST_F(ClientTable, NamesTheClubAsTheAppWroteIt) {
  Start();
  EXPECT_EQ(miHost.Callback("GetCurClubIdScrpHandler"), HostValue(std::int64_t{0}));
  miHost.miChatData["clubId"] = "007";
  Enter();
  EXPECT_EQ(miHost.Callback("GetCurClubIdScrpHandler"), HostValue(std::string("007")));
}

// Only the offer that is a JSON record goes on, letter by letter. The other two are dropped
// without a call to the app.
TEST_F(ClientTable, HandsAnOfferedUpdateToTheApp) {
  Start();
  TakeCalls();
  for (const char* tOffer : {R"({"version":5})", "no record", ""})
    miHost.Callback("UpdatekVersionScrpHandler", {std::string(tOffer)});
  EXPECT_EQ(TakeCalls(), std::vector<std::string>{R"(CompareUpdate {"version":5})"});
}

TEST_F(ClientTable, BuildsNoScreenOnceItHasRemovedItself) {
  Start();
  gamedeskcrb& tDesk = Enter();
  Frames();
  tDesk.GetUiMgr()->Register<NotedPag>("late");
  // The desk is removed from within one of its own events, while the next event, which would open
  // the screen "late", already waits behind it.
  tDesk.GetEventMgr().AddListen(7, [](Event&) { return G_Hub->RemoveGameDesk(Local_RoomId), 0; });
  tDesk.GetEventMgr().NextDispatch({7});
  tDesk.GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, "late"});
  // Cleared so that only the closing is noted. A line from "late" would show that the waiting
  // event was still carried out.
  NotedPag::Log.clear();
  Frames();
  EXPECT_EQ(NotedPag::Log, (std::vector<std::string>{"crbmainscenepag close", "crbmainscenepag exit"}));
}

TEST_F(ClientTable, ClosesTheCommentBoxWhereCommentsAreOn) {
  Start();
  Enter();
  GameDeskMgr& tDesks = *G_Hub->miGameDeskMgr;
  EXPECT_TRUE(tDesks.GetAllGameDesk().contains(Local_RoomId));
  for (const int tIsOn : {0, 1}) {
    miHost.miCommentsOn = tIsOn;
    miHost.miCalls.clear();
    tDesks.OnCloseComment();
    // The app is called once where comments are on and not at all where they are off, so the
    // expected count equals the switch.
    EXPECT_EQ(std::ranges::count(miHost.miCalls, "CloseComment"), tIsOn);
  }
}

// Dormant.
TEST_F(ClientTable, HoldsPacketsBackWhenToldTo) {
  Start();
  std::vector<int> tHeard;
  G_Hub->GetHubEvent().AddListen(SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE, [&](Event& aiEvent) {
    tHeard.push_back(aiEvent.miData.as<ServerPacket>()->miPackage->ecmd());
    miHost.miClock += 300;  // so long it takes
    return 0;
  });
  // From here on packets wait for a frame and are not passed on as they arrive.
  G_Hub->miNetMgr->miIsOpenCache = true;
  for (int tCommand = 1; tCommand <= 5; ++tCommand) Receive(tCommand, Tavorin_pb::SCStandUpRsp());
  EXPECT_TRUE(tHeard.empty());
  Frames();
  // The clock stands at 300 after the first packet, which is within the half second, and at 600
  // after the second, so the other three wait.
  EXPECT_EQ(tHeard, (std::vector{1, 2}));  // half a second a frame
  // Going to the background has to keep the three waiting packets from being handed out in the
  // next frame.
  miHost.Callback("DidEnterBackgroundHandler");
  Frames();
  EXPECT_EQ(tHeard.size(), 2u);
}

// The strip belongs to the scene root and not to the desk, so it stays when the desk is removed
// and only loses the item that the table had added.
TEST_F(ClientTable, TheSceneRootKeepsItsStripAndDelaysCalls) {
  miHost.miPlatform = Android;
  Start();
  Enter();
  const auto& tStrip = *miStage->scene()->find<stage::ListView>("listdeskhandcardview");
  EXPECT_FALSE(tStrip.shown());
  EXPECT_EQ(tStrip.items().size(), 2u);
  G_Hub->RemoveGameDesk(Local_RoomId);
  EXPECT_EQ(tStrip.items().size(), 1u);

  GameMain& tRoot = *G_Hub->GetGameMain();
  // With the transition hidden its logo must not show either.
  tRoot.SetTransitionVisible(false);
  EXPECT_FALSE(IsShown("logoimage"));
  tRoot.CreateScrpErrorNode("no such widget");
  EXPECT_TRUE(IsShown("tipsstr"));

  std::string tCalls;
  tRoot.RunDelayFunc([&] { tCalls += "a"; });
  // The second call is given once the first has run and its own delay has passed. After 1.5
  // seconds "a" and "b" are there and "c" still waits.
  tRoot.RunDelayFunc2([&] { tCalls += "b"; }, [&] { tCalls += "c"; });
  Seconds(1.5f);
  // The start of another game drops the waiting "c", so the second that follows adds nothing.
  StartGame(GAME_TYPE_CRB, 5001);  // which drops what hasn't run yet
  Seconds(1);
  EXPECT_EQ(tCalls, "ab");

  miHost.miClock = 37'805'123;  // 10:30:05.123, in the 11th hour, its 31st minute and 6th second
  EXPECT_EQ(Hub::GetTestShowTime(), "11-31-6-123");
}

}  // namespace

}  // namespace tableclient
