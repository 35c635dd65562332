// The seats that no cowboy table opens, made by hand on its desk.
#include <fmt/ranges.h>

#include "cowboypoker/game/dormant/playerdealerpag.h"
#include "cowboypoker/game/dormant/playerpag.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/controls.h"
#include "support/cowboytable.h"
#include "support/fingers.h"

namespace tableclient {

namespace {

using namespace TavorinCowBoy_pb;
using Pictures = std::vector<std::string>;

// Puts a single seat, made by hand, on the desk of a real cowboy table and drives it without the
// table's help. The tests change the room's data, hand them over with Become, and then call the
// seat directly or send it events, as the table would. Bind gives the seat its place and its role
// and has it drawn. Row reads back which cards are on show, so that dealing, turning over and
// folding can be followed over time. The seat plays two roles, a plain player and the dealer, and
// many tests run through both or switch between them.
class DormantSeat : public CowboyTable {
 protected:
  static constexpr std::int64_t Local_Ann = 7;

  // Ann is the dealer, and the first of the users.
  void Open(bool aiIsJoined = false) {
    // Ann's record comes before that of the user himself, so she has position 0 and he, if joined,
    // has position 1.
    UserOf(Local_Ann).set_bgameroledealer(1);
    UserOf(Local_Ann).set_lremainchip(250000);
    if (aiIsJoined) UserOf(Local_Self);
    Enter();
    Frames(2);
    miSeat = std::make_unique<cowboy::playerpag>(Desk());
    miSeat->Init();
    miSeat->ChangePos({621, 1500});
    // Above the table's own nodes, so that the seat is the one to get the taps.
    miSeat->GetRootNode()->setZOrder(1000);
    miStage->scene()->addChild(miSeat->GetRootNode()->shared_from_this());
    // Drops what entering the table has sent, so that the tests can count requests from the seat's
    // first one.
    miHost.miRequests.clear();
  }
  // The order counts: the user is looked up by the position, and what is drawn depends on both the
  // user and the role.
  void Bind(int aiPos, bool aiIsDealer) {
    miSeat->SetRelativePos(aiPos);
    miSeat->SetPlayerDealer(aiIsDealer);
    miSeat->UpdatePlayerUuid();
    miSeat->UpdateNodeState();
  }
  // Gives the room a fresh copy of the data. Whatever a test changes in miRoom stays unknown to
  // the seat until this is called again.
  void Become(int aiGameState) {
    miRoom.set_egamestate(aiGameState);
    Room().SetGameRoomInfo(std::make_shared<RoomInfo>(miRoom));
  }
  void Send(EventType aiType, EventData aiData = {}) {
    Desk().GetEventMgr().Dispatch({aiType, {}, std::move(aiData)});
  }
  // The listener keeps a reference to the caller's counter, which therefore has to live as long as
  // events may come.
  void Count(EventType aiType, int& aiCount) {
    Desk().GetEventMgr().AddListen(
        aiType, [&aiCount](Event&) { return ++aiCount, 0; }, 5, this);
  }

  // Searches the tree anew at each call, because a redraw can replace the nodes. Don't keep the
  // result across one.
  template <class Node = stage::Node>
  Node& Get(std::string_view aiName) {
    return stage::Layout{miSeat->GetRootNode()->shared_from_this()}.get<Node>(aiName);
  }
  // The point lies 50 by 50 inside the widget, measured from its own origin.
  void Tap(std::string_view aiName) { TapAt(Get(aiName).toScreen({50, 50})); }
  Pictures Row() {  // the cards on show: "back", or the card's number
    Pictures tRow;
    for (const stage::NodePtr& tSlot : Get("opnode").children()) {
      if (!tSlot->shown()) continue;
      const stage::Frame& tShown = tSlot->find<stage::Image>("cardimage")->frame();
      tRow.push_back("back");
      // A card is recognised by comparing its picture with the 54 faces, from 0 to 53. What
      // matches none of them stays "back".
      for (int tCard = 0; tCard < 54; ++tCard) {
        const auto tFace =
            stage::loadFrame(fmt::format("game/game_layer/ingame_poker/fourcolor/poker_{}.png", tCard));
        // Pictures can share one texture, so the place within it has to agree as well.
        if (tFace.texture == tShown.texture && tFace.part.origin == tShown.part.origin)
          tRow.back() = std::to_string(tCard);
      }
    }
    return tRow;
  }

  std::unique_ptr<cowboy::playerpag> miSeat;
};

TEST_F(DormantSeat, ShowsWhatItsUserAndFlagCallFor) {
  // Position -1 means that nobody sits there. An empty plain seat has a state but draws nothing,
  // while an empty dealer's seat shows a button: to sit down for a spectator, or the vacancy for
  // someone who has joined.
  const struct {
    bool miIsJoined;
    int miPos;
    bool miIsDealer;
    int miState;
    const char* miShown;
  } tCases[] = {{false, -1, false, LOCAL_PAG_NODE_SITDOWN, nullptr},
                {false, -1, true, crb::LOCAL_PAG_NODE_SITDOWN_DEALER, "sitdownbutton"},
                {false, 0, false, LOCAL_PAG_NODE_OTHER, "headnode"},
                {true, -1, false, LOCAL_PAG_NODE_VACANCY, nullptr},
                {true, -1, true, crb::LOCAL_PAG_NODE_VACANCY_DEALER, "vacancybutton"},
                {true, 1, false, LOCAL_PAG_NODE_SELF, "headnode"},
                {true, 1, true, crb::LOCAL_PAG_NODE_DELAER, "headnode"}};
  Open();
  // The user alone settles the state, but drawing waits for UpdateNodeState. Until then there is
  // no place for cards to fly to.
  miSeat->SetPlayerUuid(Local_Ann);
  EXPECT_EQ(miSeat->GetNodeState(), LOCAL_PAG_NODE_OTHER);
  EXPECT_FALSE(miSeat->GetCardCenterPos()) << "nothing is drawn yet";
  for (const auto& tCase : tCases) {
    SCOPED_TRACE(tCase.miState);
    if (tCase.miIsJoined) UserOf(Local_Self);  // he stays for the cases below
    Become(GAME_STATE_PREFLOP);
    Bind(tCase.miPos, tCase.miIsDealer);
    EXPECT_EQ(miSeat->GetNodeState(), tCase.miState);
    // A redraw must replace what was drawn before, so there is never more than one child.
    EXPECT_EQ(Get("rootnode").children().size(), tCase.miShown ? 1u : 0u);
    if (tCase.miShown) {
      EXPECT_TRUE(Get(tCase.miShown).shown());
    }
    EXPECT_EQ(miSeat->GetCardCenterPos().has_value(), tCase.miPos >= 0);
  }
}

TEST_F(DormantSeat, FollowsTheNewsOfItsUserUntilItIsClosed) {
  Open();
  // Nobody is at position 1 yet. User 8 gets there with the next lines, and the event has the seat
  // look him up.
  Bind(1, false);
  UserOf(8).set_lremainchip(1250);
  Become(GAME_STATE_PREFLOP);
  Send(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, ChangedUser{8});
  EXPECT_EQ(Get<stage::Text>("nametext").text(), "user8");
  EXPECT_EQ(Get<stage::Text>("stacktext").text(), "12.5");

  UserOf(8).set_lremainchip(5000);
  Become(GAME_STATE_PREFLOP);
  // News of user 5 must leave the seat alone, so the old 12.5 stays although the room already has
  // 5000. News of 8 himself brings the 50.
  for (const auto& [tUuid, tStack] : {std::pair{5, "12.5"}, {8, "50"}}) {
    Send(GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, ChangedUser{tUuid});
    EXPECT_EQ(Get<stage::Text>("stacktext").text(), tStack);
  }

  // Position 1 now belongs to user 9. An event about somebody else does not make the seat look,
  // but one that names no user is meant for each seat.
  miRoom.mutable_vcowboyusergameinfonet(1)->mutable_stuserbaseinfonet()->set_uuid(9);
  Become(GAME_STATE_PREFLOP);
  Send(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, ChangedUser{5});
  EXPECT_EQ(miSeat->GetPlayerUuid(), 8);
  Send(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG);
  EXPECT_EQ(miSeat->GetPlayerUuid(), 9);

  // Once closed, the seat no longer listens: its user leaves the room, and it keeps the 9.
  miSeat->OnClose();
  miSeat->OnExit();
  miRoom.mutable_vcowboyusergameinfonet()->RemoveLast();
  Become(GAME_STATE_PREFLOP);
  Send(GAME_MSG_UPDATE_USER_STATE_MSG);
  EXPECT_EQ(miSeat->GetPlayerUuid(), 9);

  // Opened again, it can be given a user and drawn as before. Stacks are shown in hundredths, so
  // 250000 reads 2500.
  miSeat->OnOpen({});
  miSeat->SetPlayerUuid(Local_Ann);
  miSeat->UpdateNodeState();
  EXPECT_EQ(Get<stage::Text>("stacktext").text(), "2500");
}

TEST_F(DormantSeat, LogsItsStepsButNoFrame) {
  Open();
  Bind(0, false);
  std::vector<std::string> tLines;
  // Cuts each line before its time, which differs from run to run.
  logging::SetSink(
      [&](std::string_view aiLine) { tLines.emplace_back(aiLine.substr(0, aiLine.find(" time="))); });
  // Leaves no line of its own, or the log would fill up with each frame. SetPlayerDealer is silent
  // too, as the expected text shows.
  miSeat->OnUpdate(0.016f);
  miSeat->SetPlayerDealer(true);
  miSeat->OnSystemGamePush(ChangedSeat{.miPos = 0});
  miSeat->OnFinishPlayAudioVoice({});
  // The sink writes into a local list and must be gone before that list is.
  logging::SetSink({});
  std::erase_if(tLines, [](const std::string& aiLine) { return !aiLine.starts_with(" file=[playerpag]"); });
  EXPECT_EQ(fmt::format("{}", fmt::join(tLines, "\n")),
            " file=[playerpag] fun=[OnSystemGamePush]; miRelativePos=[0] miPos=[0] miUuid=[7]\n"
            " file=[playerpag] fun=[SetPlayerUuid]; uuid=[7]\n"
            " file=[playerpag] fun=[UpdateNodeState]; state=[7] miIsDealer=[true]\n"
            " file=[playerpag] fun=[UpdateNodeState]; miNodeState=[3]\n"
            " file=[playerpag] fun=[OnFinishPlayAudioVoice]; ");
}

TEST_F(DormantSeat, FacesAndVoicesReachAllButTheOwnSeat) {
  Open(true);
  // The user himself sits at position 1. As a plain player he gets neither his own voice nor his
  // own face, but in the dealer's role he gets both.
  for (const auto& [tPos, tIsDealer, tIsHeard] :
       {std::tuple{1, false, false}, {0, false, true}, {1, true, true}}) {
    Bind(tPos, tIsDealer);
    miSeat->OnPlayAudioVoice(VoiceMessage{.uuid = miSeat->GetPlayerUuid(), .timer = 25});
    EXPECT_EQ(Get("audioimage").shown(), tIsHeard) << tPos << tIsDealer;
    miSeat->OnPlayFaceItem(PlayerFace{miSeat->GetPlayerUuid(), "animate#face1"});
    Seconds(0.5f);
    EXPECT_EQ(Get("freefacesprite").shown(), tIsHeard) << tPos << tIsDealer;
  }
}

TEST_F(DormantSeat, AsksAsAStudSeatDoes) {
  Open();
  // Position 3 has no user, so the dealer's seat offers its button. The request must carry that
  // same position.
  Bind(3, true);
  Tap("sitdownbutton");
  TavorinCRB_pb::CSSitDownCrbGameRoom tSitDown;
  ASSERT_EQ(miHost.miRequests.size(), 1u);
  ASSERT_TRUE(tSitDown.ParseFromString(miHost.miRequests[0].miBytes));
  EXPECT_EQ(tSitDown.iseat(), 3);
  EXPECT_EQ(tSitDown.lcrbgameroomid(), Local_RoomId);

  std::string tCard;
  Desk().GetEventMgr().AddListen(
      MSG_TYPE_ENUM_CRB_POPUP_PAG, [&](Event& aiEvent) { return tCard = aiEvent.miPagName, 0; }, 5, this);
  Bind(0, true);
  Tap("headbutton");
  Frames();
  EXPECT_EQ(tCard, "crbotherinfopag");
  TavorinHttpUser_pb::CSGetUserInfoV4 tAsk;
  // The first request was the one to sit down, so this is the second.
  ASSERT_TRUE(tAsk.ParseFromString(miHost.miRequests.at(1).miBytes));
  EXPECT_EQ(tAsk.lgetuuid(), Local_Ann);
  EXPECT_EQ(tAsk.egameroomtype(), TavorinCommon_pb::GAME_ROOM_CRB);
}

TEST_F(DormantSeat, TheDealerAloneStartsBlankAndShowsItsRingWhenAskedWhileBetsAreMade) {
  Open();
  // Here the dealer's part stands alone, without a seat around it that would choose its status.
  cowboy::playerdealerpag tDealer(Desk());
  tDealer.Init();
  const stage::Layout& tLayout = tDealer.GetLayout();
  for (const char* tPart : {"headnode", "vacancybutton", "sitdownbutton", "cardoperatenode"}) {
    EXPECT_FALSE(tLayout.get(tPart).visible()) << tPart;
  }
  tDealer.SetPlayerUuid(Local_Ann);
  tDealer.SetDealerStatus(crb::LOCAL_PAG_NODE_SITDOWN_DEALER);
  tDealer.UpdateGameState();
  EXPECT_FALSE(tLayout.get("headnode").visible()) << "only a taken seat is drawn";
  tDealer.SetDealerStatus(crb::LOCAL_PAG_NODE_DELAER);
  // UpdateGameState by itself never brings the ring in these two states. It takes
  // UpdateCountdownEffect, and that shows it during the betting but not during the result.
  for (const int tState : {GAME_STATE_RESULT, GAME_STATE_BETTING}) {
    Become(tState);
    tDealer.UpdateGameState();
    EXPECT_FALSE(tLayout.get("operatingtimeeffectnode").visible());
    tDealer.UpdateCountdownEffect();
    EXPECT_EQ(tLayout.get("operatingtimeeffectnode").visible(), tState == GAME_STATE_BETTING);
  }
  tDealer.OnResetUI();
  EXPECT_FALSE(tLayout.get("operatingtimeeffectnode").visible());
  EXPECT_TRUE(tLayout.get("dealimage").visible());
  // Numbers thirteen apart are cards of one rank: 1, 14 and 27 make three alike, 2 and 15 a pair.
  EXPECT_EQ(tDealer.GetPokerType(std::array{1, 14, 27, 2, 15}), CT_HU_LU);
}

TEST_F(DormantSeat, TheDealerIsDealtToTurnsOverAndFolds) {
  Open();
  Become(GAME_STATE_BETTING);
  Bind(0, true);
  // With a sign position set, the cards land only after about a second. In the test of two rounds
  // below, which sets none, they lie there after 0.6 seconds.
  miSeat->SetSignPos(0);
  int tResults = 0, tOvers = 0;
  Count(MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_MSG, tResults);
  Count(MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, tOvers);

  miSeat->OnGameStartDealCardsAction(crb::DealCards{.miShowDealCard = 12, .miUuid = Local_Ann});
  Seconds(0.9f);
  EXPECT_EQ(Row(), Pictures{});
  Seconds(0.2f);
  EXPECT_EQ(Row(), (Pictures{"back", "back", "back", "back", "12"}));
  miSeat->UpdateNodeState();
  // The redraw in between must not make the seat forget that this hand has been dealt.
  miSeat->OnGameStartDealCardsAction(crb::DealCards{.miShowDealCard = 1, .miUuid = Local_Ann});
  EXPECT_TRUE(Get("actionnode").children().empty()) << "a hand is dealt once";

  Become(GAME_STATE_RESULT);
  miSeat->UpdateNodeState();
  // 54 and -1 are no cards. Their places still turn over but go on showing a back, as the row
  // after the flight tells.
  miSeat->OnGameFlipCardsAction(
      crb::FlipCards{.miPlayingCardList = {0, 53, 54, -1, 12}, .miUuid = Local_Ann});
  EXPECT_EQ(Row(), Pictures{"12"});
  // Each turns over beside its place. The fifth lies open already.
  const float tTurnsAt[] = {-214.2f, -107.8f, 5.6f, 112};
  // The flying nodes come in pairs, so the one for card 2 is child 4. Its place is taken by way of
  // the screen, because the two parents have different origins.
  for (std::size_t tCard = 0; tCard < 4; ++tCard) {  // a face and a back each
    const stage::Vec2 tAt =
        Get("actionnode").toScreen(Get("actionnode").children().at(2 * tCard)->position());
    EXPECT_NEAR(Get("cardoperatenode").toLocal(tAt).x, tTurnsAt[tCard], 0.1f);
  }
  Seconds(0.85f);
  EXPECT_EQ(Row(), (Pictures{"0", "53", "back", "back", "12"}));
  EXPECT_EQ(tResults, 1);
  miSeat->OnGameFlipCardsAction(crb::FlipCards{.miPlayingCardList = {1, 2, 3, 4, 5}, .miUuid = Local_Ann});
  EXPECT_TRUE(Get("actionnode").children().empty()) << "a hand is turned over once";

  miSeat->OnFoldCardFlyAction(crb::FoldCards{.miUuid = Local_Ann});
  // The end of the hand is told at once, while the cards take another second to fly off.
  EXPECT_EQ(tOvers, 1);
  Seconds(1.1f);
  EXPECT_EQ(Row(), Pictures{});
  EXPECT_TRUE(Get("actionnode").children().empty());

  // Another user at the seat clears the note that its cards were turned over.
  miSeat->SetPlayerUuid(8);
  miSeat->OnGameFlipCardsAction(crb::FlipCards{.miPlayingCardList = {1, 2, 3, 4, 5}, .miUuid = 8});
  EXPECT_FALSE(Get("actionnode").children().empty()) << "a new dealer has shown nothing yet";
}

TEST_F(DormantSeat, TheDealerIsDealtToAgainWithNoRedrawBetweenTheRounds) {
  Open();
  // Shown as -12.5, and not before the result: while bets are made the score stays hidden.
  UserOf(Local_Ann).set_lgameresultstacks(-1250);
  // The second round, with another open card, must run like the first. Nothing that the first one
  // noted as dealt or turned over may hold it up.
  for (const int tCard : {12, 13}) {
    Become(GAME_STATE_BETTING);
    Bind(0, true);
    miSeat->OnGameStartDealCardsAction(crb::DealCards{.miShowDealCard = tCard, .miUuid = Local_Ann});
    Seconds(0.6f);
    EXPECT_EQ(Row(), (Pictures{"back", "back", "back", "back", std::to_string(tCard)}));
    EXPECT_FALSE(Get("victoryscoretext").shown());
    Become(GAME_STATE_RESULT);
    miSeat->UpdateNodeState();
    miSeat->OnGameFlipCardsAction(
        crb::FlipCards{.miPlayingCardList = {1, 2, 3, 4, tCard}, .miUuid = Local_Ann});
    Seconds(0.85f);
    EXPECT_EQ(Row().at(0), "1");
    EXPECT_EQ(Get<stage::Text>("victoryscoretext").text(), "-12.5");
  }
}

TEST_F(DormantSeat, TheDealerShowsNoDealAndNoFlipOfAHandTwice) {
  Open();
  bool tIsMoving = false;
  // D deals, F turns the cards over, O takes them away. P, B and R are the hand's states. The last step is
  // one that the hand has shown before.
  for (const std::string tSteps : {"DD", "DOD", "DFD", "DRFF", "DRFOF"}) {
    SCOPED_TRACE(tSteps);
    // P and B come first in each course, because the one seat serves them all and has to begin a
    // new hand each time.
    for (const char tStep : "PB" + tSteps) {
      switch (tStep) {
        case 'P': Become(GAME_STATE_PREFLOP), Bind(0, true); break;
        case 'B': Become(GAME_STATE_BETTING), Bind(0, true); break;
        case 'R': Become(GAME_STATE_RESULT), Bind(0, true); break;
        case 'D': miSeat->OnGameStartDealCardsAction(crb::DealCards{.miUuid = Local_Ann}); break;
        case 'O': miSeat->OnFoldCardFlyAction(crb::FoldCards{.miUuid = Local_Ann}); break;
        default:
          miSeat->OnGameFlipCardsAction(
              crb::FlipCards{.miPlayingCardList = {1, 2, 3, 4, 5}, .miUuid = Local_Ann});
      }
      // Looked at right after the step, before time passes. Each step overwrites it, so what
      // remains is whether the last one set anything moving.
      tIsMoving = !Get("actionnode").children().empty();
      // Lets the flight end, so that the next step is not credited with cards still in the air.
      Seconds(1.1f);
    }
    EXPECT_FALSE(tIsMoving);
  }
}

TEST_F(DormantSeat, AReconnectionLaysTheDealersCardsByTheCountOfHands) {
  Open();
  UserOf(Local_Ann).set_itotalhandnum(4);
  UserOf(Local_Ann).set_ishowdealcard(5);
  Become(GAME_STATE_BETTING);
  Bind(0, true);
  // Drawing the seat alone lays no cards in this case. It is the reconnection that lays them, with
  // the dealer's open card in the fifth place.
  EXPECT_EQ(Row(), Pictures{});
  Send(GAME_MSG_RECONNECT_UPDATE_MSG);
  EXPECT_EQ(Row().at(4), "5");

  // One more hand on the count means a new hand, so the 6 has to replace the 5 that still lies
  // there.
  UserOf(Local_Ann).set_itotalhandnum(5);
  UserOf(Local_Ann).set_ishowdealcard(6);
  Become(GAME_STATE_BETTING);
  Send(GAME_MSG_RECONNECT_UPDATE_MSG);
  EXPECT_EQ(Row().at(4), "6");

  // In the result the cards come from the dealer's whole hand, no longer from the single open
  // card.
  for (const int tCard : {1, 2, 3, 52, 6}) UserOf(Local_Ann).add_vcurrenthands(tCard);
  Become(GAME_STATE_RESULT);
  Send(GAME_MSG_RECONNECT_UPDATE_MSG);
  EXPECT_EQ(Row(), (Pictures{"1", "2", "3", "52", "6"}));

  // Ann is no longer the dealer, and the reconnection leaves her five cards where they are. The
  // next redraw takes them away.
  UserOf(Local_Ann).set_bgameroledealer(0);
  Become(GAME_STATE_OVER);
  Send(GAME_MSG_RECONNECT_UPDATE_MSG);
  EXPECT_EQ(Row().size(), 5u);
  miSeat->UpdateNodeState();
  EXPECT_EQ(Row(), Pictures{});
}

TEST_F(DormantSeat, TheDealersOpenCardIsTheDealersOwn) {
  UserOf(8).set_ishowdealcard(3);  // the first of the users
  UserOf(Local_Ann).set_ishowdealcard(52);
  Open();
  Become(GAME_STATE_BETTING);
  // Ann is at position 1 here. Reading the first user's card would give 3 in place of 52.
  Bind(1, true);
  Send(GAME_MSG_RECONNECT_UPDATE_MSG);
  EXPECT_EQ(Row(), (Pictures{"back", "back", "back", "back", "52"}));
}

TEST_F(DormantSeat, ANewPlayerInheritsNeitherFaceNorVoice) {
  Open();
  UserOf(8);
  Become(GAME_STATE_PREFLOP);
  for (const bool tIsDealer : {false, true}) {
    Bind(0, tIsDealer);
    miSeat->OnPlayAudioVoice(VoiceMessage{.uuid = Local_Ann, .timer = 5});
    ASSERT_TRUE(Get("audioimage").shown());
    miSeat->OnPlayFaceItem(PlayerFace{Local_Ann, "animate#face1"});
    Seconds(0.5f);
    ASSERT_TRUE(Get("freefacesprite").shown());
    // User 8 takes the seat while Ann's voice and face are still playing. Both must stop, and the
    // head and name that the face may have covered must be back.
    Bind(1, tIsDealer);
    EXPECT_FALSE(Get("audioimage").shown());
    EXPECT_FALSE(Get("freefacesprite").shown());
    EXPECT_TRUE(Get("headnode").shown());
    EXPECT_TRUE(Get("nametext").shown());
  }
}

TEST_F(DormantSeat, ASeatThatIsTakenOffInMidFlightComesBackWhole) {
  Open();
  UserOf(Local_Ann).set_ishowdealcard(12);
  Become(GAME_STATE_BETTING);
  // Closes the seat a tenth of a second into a movement and opens it again. Closing takes its node
  // off the scene, so it has to be added once more before the redraw.
  const auto TakeOff = [&] {
    Seconds(0.1f);
    miSeat->OnClose();
    Frames();
    miSeat->OnOpen({});
    miStage->scene()->addChild(miSeat->GetRootNode()->shared_from_this());
    miSeat->UpdateNodeState();
  };
  Bind(0, true);
  miSeat->OnGameStartDealCardsAction(crb::DealCards{.miShowDealCard = 12, .miUuid = Local_Ann});
  TakeOff();
  EXPECT_TRUE(Get("actionnode").children().empty());
  // The flight is not taken up again: the cards lie at once as the room's data have them.
  EXPECT_EQ(Row(), (Pictures{"back", "back", "back", "back", "12"}));

  for (const int tCard : {1, 2, 3, 4, 12}) UserOf(Local_Ann).add_vcurrenthands(tCard);
  Become(GAME_STATE_RESULT);
  // Interrupted as well, this time while the cards turn over. The row must then show the faces and
  // not the backs from which they started.
  miSeat->OnGameFlipCardsAction(crb::FlipCards{.miPlayingCardList = {1, 2, 3, 4, 12}, .miUuid = Local_Ann});
  TakeOff();
  EXPECT_TRUE(Get("actionnode").children().empty());
  EXPECT_EQ(Row(), (Pictures{"1", "2", "3", "4", "12"}));

  for (const bool tIsDealer : {false, true}) {
    Bind(0, tIsDealer);
    miSeat->OnPlayFaceItem(PlayerFace{Local_Ann, "animate#face1"});
    TakeOff();  // the head is turning away
    EXPECT_TRUE(Get("headnode").shown());
    // A head stopped halfway through its turn would otherwise stay tilted.
    EXPECT_EQ(Get("headnode").turn(), 0);
  }
}

TEST_F(DormantSeat, WhatPlayedBeforeTheSeatWasTheDealersIsOverWhenItIsPlainAgain) {
  Open();
  Become(GAME_STATE_BETTING);
  for (const bool tIsDealer : {false, true}) {
    Bind(0, tIsDealer);
    miSeat->OnPlayFaceItem(PlayerFace{Local_Ann, "animate#face1"});
    miSeat->OnGameStartDealCardsAction(crb::DealCards{.miShowDealCard = 12, .miUuid = Local_Ann});
    Seconds(0.45f);
    // Goes over to the other role and back again: for a plain seat that is the dealer first and
    // then plain. A frame after each lets leftovers show themselves.
    for (const bool tIsOther : {true, false}) Bind(0, tIsDealer != tIsOther), Frames();
    EXPECT_FALSE(Get("freefacesprite").shown());
    EXPECT_TRUE(Get("headnode").shown());
    if (tIsDealer) {
      EXPECT_TRUE(Get("actionnode").children().empty());
    }
  }
}

TEST_F(DormantSeat, CountsTheWaitsAndTheDealersTurnByTheRoomsLengths) {
  Base().set_ibuyininterval(40);
  Base().set_iforcedbuyininterval(70);
  Base().set_ithinkinginterval(25);
  Open();
  UserOf(8).set_bwaitingbuyinconfirmation(1);
  // Each wait starts at the present moment, so its full length is still to run: 40 and 70 seconds
  // for the two purchases, and 25 for the dealer's turn.
  UserOf(8).set_lbuyintime(miHost.miClock);
  UserOf(8).set_binprebuyin(1);
  UserOf(8).set_lforcedbuyinentertime(miHost.miClock);
  Become(GAME_STATE_PREFLOP);
  Bind(1, false);
  EXPECT_NE(Get<stage::Text>("buyintext").text().find("40"), std::string::npos);
  EXPECT_NE(Get<stage::Text>("forcebuyintext").text().find("70"), std::string::npos);

  UserOf(Local_Ann).set_lacttime(miHost.miClock);
  UserOf(Local_Ann).set_idelayduration(0);
  Become(GAME_STATE_BETTING);
  Bind(0, true);
  EXPECT_EQ(Get<stage::Text>("timetext").text(), "25");
}

TEST_F(DormantSeat, TheDealerKeepsTheLengthOfAWaitThatTheRoomHadAtItsOpening) {
  Base().set_ibuyininterval(40);
  Open();
  // This opening is what takes in the 40. The room's later 0 must not reach the wait that is drawn
  // afterwards.
  miSeat->OnOpen({});
  Base().set_ibuyininterval(0);
  UserOf(Local_Ann).set_bwaitingbuyinconfirmation(1);
  UserOf(Local_Ann).set_lbuyintime(miHost.miClock);
  Become(GAME_STATE_PREFLOP);
  Bind(0, true);
  EXPECT_NE(Get<stage::Text>("buyintext").text().find("40"), std::string::npos)
      << Get<stage::Text>("buyintext").text();
}

TEST_F(DormantSeat, ARoundCreatesNoneOfThem) {
  UserOf(Local_Self);
  Enter();
  for (const int tState : {GAME_STATE_BETTING, GAME_STATE_RESULT, GAME_STATE_PREFLOP}) {
    if (tState == GAME_STATE_PREFLOP) NextHand();
    Push(tState);
    Seconds(5);
    // Makes sure that the push has arrived, or the absence of the widgets would prove nothing.
    EXPECT_EQ(Room().GetGameRoomState(), tState);
    for (const char* tWidget : {"cardoperatenode", "dealnode", "stagebetnode", "betgearselect_node"}) {
      EXPECT_FALSE(miStage->scene()->find(tWidget)) << tWidget;
    }
  }
  for (const char* tScreen : {"playerpag", "playerdealerpag", "cowboytimetipspag"}) {
    EXPECT_FALSE(Desk().GetUiMgr()->GetRegistered().contains(tScreen)) << tScreen;
  }
}

}  // namespace

}  // namespace tableclient
