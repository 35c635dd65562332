// Paid items on their way: who is where at which time, and what ends a throw early.
#include "comm/table/playanimationmgr.h"
#include "configdata/gameitemdata.h"
#include "fixture.h"
#include "proto/TavorinHttpUser.pb.h"
#include "support/anytable.h"

namespace tableclient {

namespace {

constexpr std::int64_t Sender = 11;
constexpr std::int64_t Target = 12;

struct Throws : Play {
  // Seats the players from seat 0 on in the order given; seats beyond the list keep what Room()
  // gave them.
  static auto Seats(std::initializer_list<std::int64_t> aiUuids) {
    auto tRoom = Room();
    int tSeat = 0;
    for (const std::int64_t tUuid : aiUuids) {
      tRoom->mutable_vcrbusergameinfonet(tSeat++)->mutable_stuserinfo()->set_uuid(tUuid);
    }
    return tRoom;
  }
  void SetUp() override {
    Play::SetUp();
    miGameRoom = Enter(Seats({Sender, Target})).GetGameRoom();
    // Run again after Enter, so that the bare node is the scene, whatever entering the table put
    // there.
    miStage->runScene(miNode);
  }
  // The item is renamed to the name that Throw uses by default. A new manager takes the place of
  // the old one, so no throw is left over from the case before.
  void Offer(GameItem aiItem) {
    aiItem.idname = "item";
    G_Hub->miPlayAnimateMgr = std::make_unique<PlayAnimationMgr>(std::vector{std::move(aiItem)});
  }
  void Throw(std::int64_t aiMsgId, stage::Vec2 aiFrom = {100, 500}, stage::Vec2 aiTo = {500, 500},
             const char* aiName = "item") {
    G_Hub->miPlayAnimateMgr->AddAnimateData({miNode, aiFrom, aiTo, {Sender, Target, aiName, aiMsgId}});
  }
  std::size_t Playing() const { return miNode->children().size() / 3; }  // each has three sprites

  // Each shown sprite of a single throw: place, scale and, when it is turned, its angle.
  std::string Shown() const {
    // Sprites are told apart by their order in the node: from, to, fly. With more than one throw
    // on stage the index runs past the three names and at() throws.
    std::string tText;
    for (std::size_t i = 0; i < miNode->children().size(); ++i) {
      const stage::Node& tSprite = *miNode->children()[i];
      if (!tSprite.visible()) continue;
      tText += fmt::format("{}{} {:.0f},{:.0f} {:.3g}x{:.3g}", tText.empty() ? "" : "; ",
                           std::array{"from", "to", "fly"}.at(i), tSprite.position().x, tSprite.position().y,
                           tSprite.scaleX(), tSprite.scaleY());
      if (tSprite.rotation() != 0) tText += fmt::format(" {:.0f}°", tSprite.rotation());
    }
    return tText;
  }

  gameroombase* miGameRoom = nullptr;
};

// No item's picture exists here, so each is a panel 50 wide.
TEST_F(Throws, PlayTheirKind) {
  struct Moment {
    float miSeconds;
    std::string miShown;
  };
  struct Case {
    const char* miName;
    GameItem miItem;
    stage::Vec2 miFrom;
    stage::Vec2 miTo;
    std::vector<Moment> miMoments;
  };
  // Moments are seconds since the start. In the first case the way from 100 to 500 takes 1 second,
  // so 0.5 finds the sprite at 300; then its sheet plays for 1 second, and at 2.1 it is gone. The
  // stretched picture lies midway between 100,500 and 400,900, at 250,700. Its slope of 400 to 300
  // is 53 degrees, negative because angles run clockwise, and the thrower's 127 is the rest to
  // 180. In the last case the target is pulled for 2 seconds towards the thrower, so halfway it is
  // at 250,225.
  const Case tCases[] = {
      {"straight to the target",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_TARGET, .fromsheet = Beats(1), .flytime = 1},
       {100, 500},
       {500, 500},
       {{0.5, "from 300,500 2x2"}, {1.5, "from 500,500 2x2"}, {2.1, ""}}},
      {"plays on its way, to the right",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_FLY_TARGET,
        .fromsheet = Beats(1),
        .tosheet = Beats(1, 2),
        .fromisturn = true,
        .toisturn = true,
        .fromtime = 1},
       {100, 500},
       {500, 500},
       {{0.5, "from 300,500 -2x2"}, {1.5, "to 500,500 -2x2"}, {2.9, "to 500,500 -2x2"}, {3.1, ""}}},
      {"without sheets it keeps the time of its way",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_FLY_TARGET, .fromtime = 1},
       {500, 500},
       {100, 500},
       {{0.5, "from 300,500 2x2"}, {1.1, ""}}},
      {"turned image, then the kill",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET_SEVERAL_ACTION,
        .fromsheet = Beats(1),
        .flysheet = Beats(1, 5),
        .tosheet = Beats(1, 5),
        .killsheet = Beats(1),
        .flytime = 2},
       {100, 500},
       {500, 500},
       {{0.5, "from 100,500 2x2; to 500,500 2x2"},
        {2, "from 300,500 2x2 90°; to 500,500 2x2"},
        {3.5, "to 500,500 2x2"},
        {4.1, ""}}},
      {"three in turn, to the left",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_PLAY_FLY_TARGET,
        .fromsheet = Beats(1),
        .flysheet = Beats(1),
        .tosheet = Beats(1),
        .fromisturn = true,
        .flyisturn = true,
        .fromtime = 1,
        .flytime = 1},
       {500, 500},
       {100, 500},
       {{0.5, "from 500,500 -2x2"}, {1.5, "fly 300,500 -2x2"}, {2.5, "to 100,500 2x2"}, {3.1, ""}}},
      {"stretched between the players",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET,
        .fly = "missing.png",
        .fromsheet = Beats(3),
        .flysheet = Beats(1),
        .tosheet = Beats(2),
        .isflyturnangle = true,
        .flydelaytime = 1,
        .todelaytime = 1.8f},
       {100, 500},
       {400, 900},
       {{0.5, "from 100,500 2x2 127°"},
        {1.5, "from 100,500 2x2 127°; fly 250,700 20x2 -53°"},
        {2.5, "from 100,500 2x2 127°; to 400,900 2x2"},
        {3.5, "to 400,900 2x2"},
        {3.9, ""}}},
      {"moves after a delay",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET,
        .fly = "missing.png",
        .tosheet = Beats(2),
        .isflymove = true,
        .flytime = 1,
        .flydelaytime = 1,
        .todelaytime = 1},
       {100, 500},
       {500, 500},
       {{0.5, ""}, {1.5, "to 500,500 2x2; fly 300,500 2x2"}, {2.5, "to 500,500 2x2"}, {3.1, ""}}},
      {"a line pulls in a target below",
       {.type = OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET_MOVE,
        .fly = "missing.png",
        .fromsheet = Beats(1),
        .flysheet = Beats(1),
        .tosheet = Beats(1),
        .fromisturn = true,
        .flytime = 2,
        .linedelayflytime = 1,
        .lineflytime = 1},
       {100, 500},
       {400, -50},  // the hook is 300 right of the rod's tip and 400 below it
       {{0.5, "from 100,500 2x-2"},
        {1.5, "fly 100,370 10x1.5 53°"},
        {2.5, "to 400,-50 2x2"},
        {4, "to 250,225 2x2"},
        {5.1, ""}}},
  };
  std::int64_t tMsgId = 0;
  for (const Case& tCase : tCases) {
    SCOPED_TRACE(tCase.miName);
    Offer(tCase.miItem);
    Throw(++tMsgId, tCase.miFrom, tCase.miTo);
    // A step of no time starts the waiting throw, so the moments count from exactly 0.
    miStage->step(0);
    float tNow = 0;
    for (const Moment& tMoment : tCase.miMoments) {
      // Moments are absolute and steps are not: exchange stores the new time and gives back the
      // old one, so moments 0.5 and 1.5 become steps of 0.5 and 1.
      miStage->step(tMoment.miSeconds - std::exchange(tNow, tMoment.miSeconds));
      EXPECT_EQ(Shown(), tMoment.miShown) << "at " << tNow;
    }
    // Whatever the kind, a finished throw has to take its sprites off the node.
    EXPECT_EQ(Playing(), 0u);
  }
}

TEST_F(Throws, StartFiveAFrame) {
  Offer({.type = OTHER_INFO_FACE_TYPE_ENUM_TARGET, .flytime = 1});
  for (int i = 0; i < 12; ++i) Throw(i);
  // All twelve wait before the first frame, which starts five; the second starts five more and the
  // third the last two. None ends meanwhile, as each flies for a second.
  for (const std::size_t tPlaying : {5, 10, 12}) {
    Frames();
    EXPECT_EQ(Playing(), tPlaying);
  }
}

TEST_F(Throws, NeedBothPlayersAndTheItem) {
  Offer({.type = OTHER_INFO_FACE_TYPE_ENUM_TARGET, .flytime = 1});
  // An unknown item is dropped without an error and without sprites.
  Throw(1, {}, {}, "no such item");
  Frames();
  EXPECT_EQ(Playing(), 0u);
  Throw(2);
  // Both players were seated when the throw was added, so this shows that the seats are checked
  // when it starts.
  miGameRoom->StoreGameRoomInfo(Seats({Sender}));  // the target stands up before the throw's turn
  Frames();
  EXPECT_EQ(Playing(), 0u);
  // Only the new throw plays once the target is back: the one dropped before does not return.
  miGameRoom->StoreGameRoomInfo(Seats({Sender, Target}));
  Throw(3);
  Frames();
  EXPECT_EQ(Playing(), 1u);
}

TEST_F(Throws, TwoInTheSameSecondBothPlay) {
  Offer({.type = OTHER_INFO_FACE_TYPE_ENUM_TARGET, .flytime = 1});
  Throw(1);
  miStage->step(0);
  miStage->step(0.5f);
  // The same message id as before, on purpose: a second throw must not be taken for a repeat of
  // the first.
  Throw(1);
  miStage->step(0);
  EXPECT_EQ(Playing(), 2u);
  miStage->step(0.75f);
  // The first throw ended a quarter of a second ago. The second has flown 0.75 of its second: 100
  // plus three quarters of 400 is 400.
  EXPECT_EQ(Shown(), "from 400,500 2x2");
  miStage->step(0.5f);
  EXPECT_EQ(Playing(), 0u);
}

TEST_F(Throws, ForegroundDropsWhatPlaysNotWhatWaits) {
  Offer({.type = OTHER_INFO_FACE_TYPE_ENUM_TARGET, .flytime = 1});
  for (int i = 0; i < 7; ++i) Throw(i);
  Frames();
  // Five of the seven are playing and are dropped; the two still waiting start in the next frame.
  miHost.Callback("WillEnterForegroundHandler");
  EXPECT_EQ(Playing(), 0u);
  Frames();
  EXPECT_EQ(Playing(), 2u);
}

TEST_F(Throws, EndWithTheirTable) {
  Offer({.type = OTHER_INFO_FACE_TYPE_ENUM_TARGET, .flytime = 1});
  Throw(1);
  Frames();
  // A weak pointer does not keep the sprite alive, so it shows whether anything else does.
  const std::weak_ptr<stage::Node> tSprite = miNode->children().front();
  // This one is still waiting when the table goes, so a throw in the queue is covered as well as
  // one that plays.
  Throw(2);
  // With the fixture's own pointer gone and another scene running, the old node could live on only
  // if something still held it.
  miNode.reset();
  miStage->runScene(stage::Node::create());
  Frames(2);
  EXPECT_TRUE(tSprite.expired());
}

// The card from which the own player throws stays open, and covers the heads.
class OwnThrow : public EveryTable {};
INSTANTIATE_TEST_SUITE_P(Games, OwnThrow, SeatedGames);

TEST_P(OwnThrow, FliesOverThePopUpsAndThoseOfOthersBeneath) {
  Open({});
  const std::string tCard = miDesk->PagName("otherinfopag");
  Popup(tCard, UserCard{.uuid = Local_Other});
  TavorinHttpUser_pb::SCGetUserInfoV4Rsp tRsp;
  tRsp.set_lgameroomid(Local_RoomId);
  tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo()->set_uuid(Local_Other);
  // The card gets the other player's details before its button is tapped, as if the server had
  // answered.
  Receive(TavorinCmd_pb::Cmd_SCGetUserInfoV4Rsp, tRsp);
  Seconds(1);
  // The parent of the card's root is the layer of the pop-ups, and the sprites of items are looked
  // for among its siblings.
  const stage::Node& tPopUps = *miDesk->GetUiMgr()->GetUiObj(tCard)->GetRootNode()->parent();
  const auto tLayers = [&] {  // of the frame, as they are drawn: an item's sprites, the pop-ups
    std::string tAll;
    for (const stage::NodePtr& tLayer : tPopUps.parent()->children()) {
      if (dynamic_cast<stage::Sprite*>(tLayer.get())) tAll += 'i';
      if (tLayer.get() == &tPopUps) tAll += 'P';
    }
    return tAll;
  };
  Tap(In(tCard, "backbutton"));
  Frames(2);
  EXPECT_TRUE(IsOpen(tCard));
  // Children are listed in the order they are drawn, so sprites after P lie over the pop-ups. The
  // card has to stay open while its item flies.
  EXPECT_EQ(tLayers(), "Piii");
  // Now the other player throws at the own one. These three sprites must come before P, beneath
  // the pop-ups, while those of the own throw stay on top.
  miDesk->GetGameRoom()->AddUseItemList({Local_Other, Local_Self, GameItems().front().idname, 1});
  Frames(2);
  EXPECT_EQ(tLayers(), "iiiPiii");
}

}  // namespace

}  // namespace tableclient
