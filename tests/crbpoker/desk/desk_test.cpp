// The desk and its frame: created, replaced and removed, with screens that open, wait in the cache and go.
#include "support/crbtable.h"

#include "comm/screen/lodingpag.h"
#include "gameglobal.h"
#include "stage/widget.h"

namespace tableclient {

namespace {

using Log = std::vector<std::string>;

// Drives a desk through its events and checks what its screens went through. NotedPag stands in
// for the real screens and writes each init, open, close and exit into one static log, which
// outlives a test and is therefore cleared in SetUp. Take empties that log, so each check sees
// only what happened since the last one. Send acts at once, while what is queued with
// NextDispatch, like the opening screens, waits for Frames. EnterNoted stops before these screens
// open and EnterAndOpen after.
class CrbDesk : public CrbTable {
 protected:
  void SetUp() override { NotedPag::Log.clear(); }
  // The queued opening screens are registered before the first frame brings them.
  gamedeskcrb& EnterNoted(std::int64_t aiRoomId = Local_RoomId) {
    gamedeskcrb& tDesk = Enter(Room(aiRoomId));
    for (const char* tName : {"crbmainscenepag", "crbmainmenupag", "bulletscreenpag", "crbweaktipspag"}) {
      tDesk.GetUiMgr()->Register<NotedPag>(tName);
    }
    return tDesk;
  }
  gamedeskcrb& EnterAndOpen() {
    gamedeskcrb& tDesk = EnterNoted();
    Frames();
    // The lines of the opening are thrown away, so a test starts with an empty log.
    Take();
    return tDesk;
  }
  static Log Take() { return std::exchange(NotedPag::Log, {}); }
  static void Send(gamedeskcrb& aiDesk, EventType aiType, const std::string& aiPagName = {},
                   EventData aiData = {}) {
    aiDesk.GetEventMgr().Dispatch({aiType, aiPagName, std::move(aiData)});
  }
  stage::Node* InScene(const char* aiName) const { return miStage->scene()->find(aiName); }
  int RoomInfoRequests() {
    int tCount = 0;
    // Counting uses the requests up, so the next call starts from zero.
    while (miHost.Take<TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId>(
        TavorinCmd_pb::Cmd_CSGetCrbGameRoomInfoByRoomId)) {
      ++tCount;
    }
    return tCount;
  }
};

TEST_F(CrbDesk, OpensItsScreensInOrderOnTheNextFrame) {
  Start();
  EnterNoted();
  EXPECT_EQ(Take(), Log());
  Frames();
  EXPECT_EQ(Take(), (Log{"crbmainscenepag init", "crbmainscenepag open", "crbmainmenupag init",
                         "crbmainmenupag open", "bulletscreenpag init", "bulletscreenpag open"}));
}

TEST_F(CrbDesk, WaitsTwoFramesOnAndroidForTheTransition) {
  miHost.miPlatform = CClientPlatform::Platform::Android;
  Start();
  EnterNoted();
  Frames(2);
  // Two frames bring nothing yet. The third brings all three screens, each with an init and an
  // open, which makes the six lines below.
  EXPECT_EQ(Take(), Log());
  Frames();
  EXPECT_EQ(Take().size(), 6u);
}

TEST_F(CrbDesk, GivesItsPlaceToTheNextOne) {
  Start();
  EnterAndOpen();
  const auto* tNext = &EnterNoted(5001);
  // All the old screens are closed before the first of them exits, and this happens while the new
  // desk is being entered, without a frame in between.
  EXPECT_EQ(Take(), (Log{"crbmainscenepag close", "bulletscreenpag close", "crbmainmenupag close",
                         "bulletscreenpag exit", "crbmainmenupag exit", "crbmainscenepag exit"}));
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_EQ(G_Hub->GetGameDesk(5001), tNext);
  EXPECT_EQ(InScene("pagedeskview")->children()[0]->children().size(), 1u);  // one page

  // Entering the same room again changes nothing but the drawing order.
  auto* tSame = G_Hub->miGameDeskMgr->CreateGameDesk(GAME_TYPE_CRB, {5001, Room(5001)});
  EXPECT_EQ(tSame, tNext);
  Frames();
  // Six lines, not twelve: the second entry has not queued the opening screens again.
  EXPECT_EQ(Take().size(), 6u);
}

TEST_F(CrbDesk, MayBeRemovedByItsOwnScreen) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  // The listener removes the desk in the middle of that desk's own dispatch, with another event
  // for it still in the queue. The desk has to last until its dispatch is over, and the pop-up
  // behind it must do no harm.
  tDesk.GetEventMgr().AddListen(GAME_MSG_ENTER_GAME_ROOM_MSG,
                                [](Event&) { return G_Hub->RemoveGameDesk(Local_RoomId), 0; });
  tDesk.GetEventMgr().NextDispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
  tDesk.GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, "crbweaktipspag"});
  Frames(2);
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_EQ(InScene("mainnode"), nullptr);
}

TEST_F(CrbDesk, KeepsAClosedPopUpForASecond) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  const auto tOpen = [&](const char* aiText) {
    Send(tDesk, GAME_MSG_POPUP_PAG, "crbweaktipspag", WeakTips{aiText});
  };
  stage::Node& tPopUps = *InScene("popnode");
  const std::size_t tBefore = tPopUps.children().size();

  tOpen("a");
  tOpen("b");  // an open one only hears the new data
  EXPECT_EQ(tPopUps.children().size(), tBefore + 1);
  Send(tDesk, GAME_MSG_CLOSE_PAG, "crbweaktipspag");
  EXPECT_EQ(tPopUps.children().size(), tBefore);
  tOpen("c");  // from the cache
  EXPECT_EQ(tPopUps.children().size(), tBefore + 1);
  // Closing takes the screen's node off the table but keeps the screen, so "c" opens with no
  // second init and no exit before it.
  EXPECT_EQ(Take(), (Log{"crbweaktipspag init", "crbweaktipspag open a", "crbweaktipspag open b",
                         "crbweaktipspag close", "crbweaktipspag open c"}));

  Send(tDesk, GAME_MSG_CLOSE_PAG, "crbweaktipspag");
  // Three seconds are longer than a closed screen is kept. It exits, and "d" has to begin with an
  // init again.
  Seconds(3);
  tOpen("d");
  EXPECT_EQ(Take(), (Log{"crbweaktipspag close", "crbweaktipspag exit", "crbweaktipspag init",
                         "crbweaktipspag open d"}));
}

TEST_F(CrbDesk, ShowsOneMainPage) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  Send(tDesk, GAME_MSG_SCENE_POPUP_PAG, "crbmainscenepag");
  // The page is already the main one, so asking for it again neither closes nor reopens it.
  EXPECT_EQ(Take(), Log());
  Send(tDesk, GAME_MSG_SCENE_POPUP_PAG, "crbweaktipspag");
  // The old page closes before the new one is made, so the two never share the main node.
  EXPECT_EQ(Take(), (Log{"crbmainscenepag close", "crbweaktipspag init", "crbweaktipspag open"}));
  EXPECT_EQ(InScene("mainnode")->children().size(), 1u);
  // Closed by its name, it can be opened again.
  Send(tDesk, GAME_MSG_CLOSE_PAG, "crbweaktipspag");
  Send(tDesk, GAME_MSG_SCENE_POPUP_PAG, "crbweaktipspag");
  EXPECT_EQ(InScene("mainnode")->children().size(), 1u);
}

TEST_F(CrbDesk, LogsAScreenThatItDoesNotHaveAndGoesOn) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  std::string tLines;
  logging::SetSink([&](std::string_view aiLine) { tLines += aiLine; });
  Send(tDesk, GAME_MSG_POPUP_PAG, "nosuchpag");
  Send(tDesk, GAME_MSG_CLOSE_PAG, "nosuchpag");
  // The sink refers to tLines and has to go before that string does.
  logging::SetSink({});
  EXPECT_NE(tLines.find("[nosuchpag] error ui no registered"), std::string::npos);
  EXPECT_NE(tLines.find("error no pag"), std::string::npos);
  Send(tDesk, GAME_MSG_POPUP_PAG, "crbweaktipspag");
  // An init and an open: the two failed events have left the desk working.
  EXPECT_EQ(Take().size(), 2u);
}

TEST_F(CrbDesk, CoversTheTableWhileItLoads) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  int tTaps = 0;
  const auto tButton = stage::Button::create();
  tButton->setName("seat");
  tButton->setSize({100, 100});
  tButton->setPosition({0, 500});
  // The button lies in the main node under the loading cover, so a tap that gets through shows
  // that the cover lets touches pass.
  tButton->onClick([&](stage::Widget&) { ++tTaps; });
  InScene("mainnode")->addChild(tButton);

  const auto tLoading = [&](bool aiIsShow) {
    Send(tDesk, PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG, "lodingpag", ShowOrHide{aiIsShow});
  };
  tLoading(false);  // the first one may ask to hide what isn't there
  EXPECT_FALSE(InScene("cover")->shown());
  EXPECT_TRUE(miStage->tap("seat"));
  tLoading(true);
  EXPECT_TRUE(InScene("cover")->shown());
  EXPECT_FALSE(miStage->tap("seat"));
  tLoading(false);
  EXPECT_TRUE(miStage->tap("seat"));
  // Three taps were made, and the one under the cover has not reached the button.
  EXPECT_EQ(tTaps, 2);
}

TEST_F(CrbDesk, AsksForItsRoomAfterTheShop) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  tDesk.ResetGameRoomInfo();
  // Taking this request also keeps it out of the count after the shop.
  const auto tRequest = miHost.Take<TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId>(
      TavorinCmd_pb::Cmd_CSGetCrbGameRoomInfoByRoomId);
  ASSERT_TRUE(tRequest);
  EXPECT_EQ(tRequest->lgameroomid(), Local_RoomId);
  EXPECT_EQ(tRequest->uuid(), miHost.miUuid);

  miHost.Callback("ShopToGamehandler");
  Frames();
  EXPECT_EQ(RoomInfoRequests(), 3);                        // once for each game
  miHost.miPlatform = CClientPlatform::Platform::Android;  // there it asks for none
  miHost.Callback("ShopToGamehandler");
  Frames();
  EXPECT_EQ(RoomInfoRequests(), 0);
}

TEST_F(CrbDesk, RefreshesAUserWhomTheHostReports) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  std::vector<std::int64_t> tHeard;
  tDesk.GetEventMgr().AddListen(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, [&](Event& aiEvent) {
    return tHeard.push_back(aiEvent.miData.as<ChangedUser>()->miUuid), 0;
  });
  tDesk.GetEventMgr().AddListen(GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG, [&](Event& aiEvent) {
    return tHeard.push_back(aiEvent.miData.as<InfoPagUser>()->uuid), 0;
  });
  // The host must know the user before it reports the change, as the name expected at the end
  // comes from here.
  miHost.miUsers[42] = {{"name", "Ann"}};
  miHost.Callback("UpdateUserBaseInfoDataScrphandler", {std::int64_t{42}});
  Frames();
  // Both listeners write into one list, so it shows that two events came with the right user, but
  // not which came first.
  EXPECT_EQ(tHeard, (std::vector<std::int64_t>{42, 42}));
  EXPECT_EQ(G_Hub->GamegLobal->GetUserBaseInfoByUuidAndKey(42, "name"), "Ann");
}

TEST_F(CrbDesk, ChangesTheRoomAndEverySnapshotThatWaits) {
  Start();
  gamedeskcrb& tDesk = EnterAndOpen();
  const auto tPush = [&](const TavorinCRB_pb::CrbGameRoomInfo& aiRoom) {
    const auto tChange = std::make_shared<TavorinCRB_pb::SCCrbGameRoomStateChange>();
    *tChange->mutable_stcrbgameroominfo() = aiRoom;
    tChange->mutable_stcrbgameroominfo()->set_ecrbroomgamestate(TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_WAIT);
    tDesk.GetRoomStateMgr()->AddGameRoomStateChange(tChange);
    // This pointer shares ownership of the whole message but points at the room inside it. The
    // test therefore looks at the very object that waits in the queue, not at a copy, and sees
    // what the desk changes there.
    return std::shared_ptr<TavorinCRB_pb::CrbGameRoomInfo>(tChange, tChange->mutable_stcrbgameroominfo());
  };
  const auto tPlayed = tPush(*Room());
  const auto tShort = tPush({});  // without seats and base info
  const auto tWaiting = tPush(*Room());
  Frames();

  TavorinCRB_pb::CrbUserGameInfoNet tSeat;
  tSeat.mutable_stuserinfo()->set_uuid(7);
  // The table has six seats, 0 to 5. Only position 2 is one of them; -1, 6 and the largest int
  // must neither write anywhere nor add a seat.
  for (const int tPos : {2, -1, 6, 2147483647}) {
    tDesk.UpdateSeats([&](auto& aiSeats) { aiSeats.UpdateUserInfoByPos(tPos, tSeat); });
  }
  tDesk.UpdateSeats([](auto& aiSeats) { aiSeats.UpdateUserActionTime(7, 1234); });
  TavorinCRB_pb::CrbGameRoomBaseInfo tBase;
  tBase.set_bpausedgame(1);
  // The update names only the pause. It is merged into the base info, since replacing it would
  // wipe the room id that is checked below.
  tDesk.UpdateGameRoomBaseInfo(tBase);

  for (const auto& tRoom : {tDesk.GetGameRoom()->GetGameRoomInfo(), tPlayed, tWaiting}) {
    const playercrb tSeats(tRoom);
    EXPECT_EQ(tSeats.GetUserPosByUuid(7), 2);
    EXPECT_EQ(tSeats.GetUserActionTime(7), 1234);
    EXPECT_EQ(tSeats.GetSeatNum(), 6);
    EXPECT_EQ(tRoom->stcrbgameroombaseinfo().bpausedgame(), 1);
    EXPECT_EQ(tRoom->stcrbgameroombaseinfo().lcrbgameroomid(),
              Local_RoomId);  // what the update doesn't name stays
  }
  // A snapshot that came without seats and base info stays that way: an update changes what is
  // there and creates nothing.
  EXPECT_EQ(tShort->vcrbusergameinfonet_size(), 0);
  EXPECT_FALSE(tShort->has_stcrbgameroombaseinfo());
}

}  // namespace

}  // namespace tableclient
