// A hand of Caribbean stud as the table's screens hear of it: what each state raises, how long it lasts, and
// what becomes of the snapshots that wait.
#include <algorithm>
#include <functional>
#include <limits>

#include <fmt/ranges.h>

#include "gameglobal.h"
#include "support/crbtable.h"

namespace tableclient {

namespace {

using namespace TavorinCRB_pb;
using Log = std::vector<std::string>;

// Feeds room records to the table's state manager and checks which events it raises, how long a
// state is played and what happens to records still in the queue. Push only puts a record into the
// queue; Frame lets time pass, so that states begin and end, and reports animations that have run
// out. Listeners set up by CrbHand turn events into lines of miLog, and those for deal, flip and
// fold start the animations that can hold a state back. Most tests push, measure with Lasts or
// UntilNextRecord, and then look at the room state or empty the log with Heard.
constexpr int Local_Wait = CRB_ROOM_GAME_STATE_GAME_WAIT;
constexpr int Local_Start = CRB_ROOM_GAME_STATE_GAME_START;
constexpr int Local_Bet = CRB_ROOM_GAME_STATE_GAME_BET;
constexpr int Local_Check = CRB_ROOM_GAME_STATE_GAME_CHECK;
constexpr int Local_Result = CRB_ROOM_GAME_STATE_GAME_RESULT;
constexpr int Local_Over = CRB_ROOM_GAME_STATE_GAME_OVER;

constexpr std::int64_t Local_Dealer = 10;
constexpr std::int64_t Local_Own = 1001;
constexpr std::int64_t Local_Other = 12;

// Plays the part of the screens: it hears the desk's events, notes them and tells the state
// manager when animations begin and end. miDesk is not owned here, as the hub can remove the desk.
class CrbHand : public CrbTable {
 protected:
  void SetUp() override {
    Start();
    miDesk = &Enter(Hand(Local_Wait));
    // These frames run before any listener is added, so what entering the room raises stays out of
    // miLog.
    Frames();
    const auto tOn = [&](EventType aiType, auto aiWrite) {
      miDesk->GetEventMgr().AddListen(aiType, [=, this](Event& aiEvent) {
        if (const std::string tLine = aiWrite(aiEvent); !tLine.empty()) miLog.push_back(tLine);
        return 0;
      });
    };
    const auto tSays = [](const char* aiText) { return [=](Event&) { return std::string(aiText); }; };
    tOn(GAME_MSG_ENTER_GAME_ROOM_MSG, tSays("table"));
    tOn(GAME_MSG_UPDATE_USER_STATE_MSG, tSays("seats"));
    tOn(GAME_MSG_RECONNECT_UPDATE_MSG, tSays("reconnect"));
    tOn(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG,
        [](Event& aiEvent) { return fmt::format("seat {}", aiEvent.miData.as<ChangedUser>()->miUuid); });
    tOn(GAME_MSG_CLOSE_PAG, [](Event& aiEvent) { return "close " + aiEvent.miPagName; });
    tOn(PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG,
        [](Event& aiEvent) { return fmt::format("buy {}", aiEvent.miData.as<OpenBuyin>()->mibuyType); });
    tOn(MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG, [](Event& aiEvent) {
      const auto& tBet = *aiEvent.miData.as<crb::BetChip>();
      return fmt::format("chips {}: {} {} {}", tBet.miUuid, tBet.tBetStacks, tBet.tPotAnteNum,
                         tBet.tRaiseStacks);
    });
    tOn(GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG, [this](Event& aiEvent) {
      const auto& tDeal = *aiEvent.miData.as<crb::DealCards>();
      // Counted while the event is being raised. Later would be too late for a result or over
      // state, which ends within about a frame when no animation is known.
      Animate(tDeal.miAnimateData);
      // -2 marks a deal without an open card and cannot be taken for the -1 that Hand puts among
      // the cards.
      return fmt::format("deal {}: {} open {} type {}", tDeal.miUuid, fmt::join(tDeal.miPlayingCardList, ","),
                         tDeal.miShowDealCard.value_or(-2), tDeal.miCardType);
    });
    tOn(GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG, [this](Event& aiEvent) {
      const auto& tFlip = *aiEvent.miData.as<crb::FlipCards>();
      Animate(tFlip.miAnimateData);
      return fmt::format("flip {}: {}", tFlip.miUuid, fmt::join(tFlip.miPlayingCardList, ","));
    });
    tOn(GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG, [this](Event& aiEvent) {
      const auto& tFold = *aiEvent.miData.as<crb::FoldCards>();
      Animate(tFold.miAnimateData);
      return fmt::format("fold {}", tFold.miUuid);
    });
  }

  // A dealer, the own user and another player; the states are theirs, in this order.
  static RoomPtr Hand(int aiRoomState, std::vector<int> aiUserStates = {}) {
    auto tRoom = Room();
    tRoom->set_ecrbroomgamestate(aiRoomState);
    // Missing user states become WAIT and any beyond the third are cut off, so Hand(state) alone
    // gives three waiting users.
    aiUserStates.resize(3, CRB_USER_GAME_STATE_WAIT);
    const std::int64_t tUsers[] = {Local_Dealer, Local_Own, Local_Other};
    for (int tPos = 0; tPos < 3; ++tPos) {
      CrbUserGameInfoNet& tSeat = *tRoom->mutable_vcrbusergameinfonet(tPos);
      tSeat.mutable_stuserinfo()->set_uuid(tUsers[tPos]);
      tSeat.set_bgameroledealer(tPos == 0);
      tSeat.set_ecrbusergamestate(aiUserStates[tPos]);
      tSeat.set_lremainstacks(1000);
      tSeat.set_lbetstacks(100);
      tSeat.set_lpotantenum(5);
      tSeat.set_lraisestacks(200);
      // The seat's number is its first card, so a logged line shows whose cards it carries: user
      // 1001 on seat 1 gives 1,-1.
      tSeat.add_vcurrenthands(tPos);
      tSeat.add_vcurrenthands(-1);
      tSeat.set_ishowdealcard(51);
      tSeat.set_epokerpatterntype(2);
    }
    return tRoom;
  }
  void Push(const RoomPtr& aiRoom, const std::vector<std::int64_t>& aiActing = {}) {
    PushState(*aiRoom, aiActing);
  }

  // The screens: an animation is counted when it is heard of, and again when it has ended.
  void Animate(const AnimateData& aiData) {
    if (miAnimationTime <= 0) return;
    miDesk->GetRoomStateMgr()->AddAnimationNum(aiData);
    miAnimations.push_back({aiData, miHost.miClock + miAnimationTime});
  }
  void Frame() {
    Frames();
    // An animation that has run out is reported and dropped in one go, so it is taken off the
    // manager's count once.
    std::erase_if(miAnimations, [&](const Animation& aiAnimation) {
      if (aiAnimation.miEnd > miHost.miClock) return false;
      miDesk->GetRoomStateMgr()->DelAnimationNum(aiAnimation.miData);
      return true;
    });
  }
  // Milliseconds until the room model has another record, at most ten seconds.
  int UntilNextRecord() {
    // Records are compared as pointers, so a new record with the same room state counts as a
    // change too. After ten seconds of the host's clock the loop gives up, and a test then fails
    // on the time instead of hanging.
    const auto tRecord = miDesk->GetGameRoom()->GetGameRoomInfo();
    const std::int64_t tBegin = miHost.miClock;
    while (miDesk->GetGameRoom()->GetGameRoomInfo() == tRecord && miHost.miClock < tBegin + 10000) Frame();
    return static_cast<int>(miHost.miClock - tBegin);
  }
  // The same from the frame in which the state that was just pushed begins.
  int Lasts() {
    Frame();
    return UntilNextRecord();
  }
  // What was heard, to the last queued event.
  Log Heard() {
    // The extra frame delivers events still queued, and the exchange leaves the log empty for the
    // next step.
    Frame();
    return std::exchange(miLog, {});
  }
  int RoomState() const { return miDesk->GetGameRoom()->GetGameRoomState().value_or(-1); }
  bool AskedForBill() {
    const auto tRequest = miHost.Take<TavorinHttpBillCRB_pb::CSGetCrbBillInfoByBillID>(
        TavorinCmd_pb::Cmd_CSGetCrbBillInfoByBillID);
    return tRequest && tRequest->lbillid() == Local_RoomId && tRequest->uuid() == Local_Own;
  }

  struct Animation {
    AnimateData miData;
    std::int64_t miEnd;
  };
  gamedeskcrb* miDesk = nullptr;
  Log miLog;
  std::vector<Animation> miAnimations;
  int miAnimationTime = 0;  // milliseconds; 0 plays none
};

TEST_F(CrbHand, PlaysAWholeHandAtItsTimes) {
  constexpr int tBetting = CRB_USER_GAME_STATE_BETTING, tBeted = CRB_USER_GAME_STATE_BETED,
                tCheck = CRB_USER_GAME_STATE_CHECK, tRaise = CRB_USER_GAME_STATE_RAISE,
                tFold = CRB_USER_GAME_STATE_FOLD;
  const std::vector<std::int64_t> tAll = {Local_Dealer, 0, Local_Own, Local_Other, -1};
  // Each step is a record, who acts in it, its length and its log in order. In "raise and fold"
  // chips come from 1001 alone, as 12 folds; at the result 10 and 12 are flipped but the own
  // user's cards are not.
  const struct {
    const char* miName;
    RoomPtr miRoom;
    std::vector<std::int64_t> miActing;
    int miTime;
    Log miHeard;
  } tSteps[] = {
      {"wait", Hand(Local_Wait), {}, 1000, {"table", "seats"}},
      {"start", Hand(Local_Start), {}, 1000, {"table", "seats", "close waitingotherpag"}},
      {"bet",
       Hand(Local_Bet, {0, tBetting, tBetting}),
       tAll,
       1000,
       {"table", "table", "seats", "seat 10", "seat 1001", "seat 12"}},
      {"ante",
       Hand(Local_Bet, {0, tBeted, tBetting}),
       {Local_Own},
       1000,
       {"table", "chips 1001: 100 5 200", "table", "seats", "seat 1001"}},
      {"the other's ante, while the own user has still bet",
       Hand(Local_Bet, {0, tBeted, tBeted}),
       {Local_Own, Local_Other},
       1000,
       {"table", "chips 12: 100 5 200", "table", "seats", "seat 1001", "seat 12"}},
      {"check",
       Hand(Local_Check, {0, tCheck, tCheck}),
       tAll,
       1000,
       {"deal 10: 0,-1 open 51 type 2", "deal 1001: 1,-1 open 51 type 2", "deal 12: 2,-1 open 51 type 2",
        "table", "seats", "seat 10", "seat 1001", "seat 12"}},
      {"raise and fold",
       Hand(Local_Check, {0, tRaise, tFold}),
       {Local_Own, Local_Other},
       1000,
       {"chips 1001: 100 5 200", "table", "seats", "seat 1001", "seat 12"}},
      {"result",
       Hand(Local_Result, {0, tRaise, tFold}),
       tAll,
       400,
       {"flip 10: 0,-1", "flip 12: 2,-1", "seat 10", "seat 1001", "seat 12", "table", "seats"}},
      {"over", Hand(Local_Over), tAll, 400, {"fold 10", "fold 1001", "fold 12", "table", "seats"}},
  };
  // The 400 ms are the whole length of result and over, whose animations decide. The other states
  // keep their 1000 ms, within which the deal ends.
  miAnimationTime = 400;
  for (const auto& tStep : tSteps) {
    SCOPED_TRACE(tStep.miName);
    Push(tStep.miRoom, tStep.miActing);
    EXPECT_NEAR(Lasts(), tStep.miTime, 3 * Local_FrameMilliseconds);
    // The room model takes a record over when its state ends, so it shows the pushed state just
    // after Lasts.
    EXPECT_EQ(RoomState(), tStep.miRoom->ecrbroomgamestate());
    EXPECT_EQ(Heard(), tStep.miHeard);
  }
}

TEST_F(CrbHand, GoesOnWhenTheDevicesClockIsSet) {
  // An hour back must not make the state an hour longer: it still ends after its 1000 ms. An hour
  // forward counts as time long passed, so the state ends at the next frame.
  for (const auto& [tState, tStep, tTime] :
       {std::tuple(Local_Start, -3'600'000, 1000), {Local_Bet, 3'600'000, 0}}) {
    Push(Hand(tState));
    Frame();
    miHost.miClock += tStep;
    EXPECT_NEAR(UntilNextRecord(), tTime, 3 * Local_FrameMilliseconds);
    EXPECT_EQ(RoomState(), tState);
  }
}

TEST_F(CrbHand, WaitsForAnimationsOnlyAsLongAsTheStateAllows) {
  // With no animation a result or over state ends after a frame, otherwise with its animation, but
  // at most after 3000 and 1000 ms. Check keeps its 1000 ms though 60000 are playing. The over
  // case with 0 follows a result whose 60000 ms have not run out, so animations left from a former
  // state must not hold the next.
  const struct {
    int miState;
    int miAnimationTime;
    int miTime;
  } tCases[] = {
      {Local_Result, 0, 16},  {Local_Result, 2000, 2000}, {Local_Result, 60000, 3000}, {Local_Over, 0, 16},
      {Local_Over, 700, 700}, {Local_Over, 60000, 1000},  {Local_Check, 60000, 1000},
  };
  for (const auto& tCase : tCases) {
    SCOPED_TRACE(fmt::format("state {} animation {}", tCase.miState, tCase.miAnimationTime));
    miAnimationTime = tCase.miAnimationTime;
    Push(Hand(tCase.miState), {Local_Dealer, Local_Other});
    EXPECT_NEAR(Lasts(), tCase.miTime, 3 * Local_FrameMilliseconds);
  }
}

TEST_F(CrbHand, CountsOnlyTheAnimationsOfItsOwnState) {
  crb::roomstatemgr& tStates = *miDesk->GetRoomStateMgr();
  const AnimateData tOwn{Local_RoomId, Local_Result};
  tStates.AddAnimationNum(tOwn);  // nothing is played yet
  Push(Hand(Local_Result));
  Frame();
  // The count must stay at 0 here: at -1 the next Add would bring it to 0, and the state would end
  // at the coming frame.
  tStates.DelAnimationNum(tOwn);  // one too many takes nothing from the next
  tStates.AddAnimationNum(tOwn);
  tStates.DelAnimationNum({Local_RoomId, Local_Check});
  tStates.DelAnimationNum({Local_RoomId + 1, Local_Result});
  Frame();
  EXPECT_NE(RoomState(), Local_Result);
  tStates.AddAnimationNum({Local_RoomId, Local_Check});
  tStates.DelAnimationNum(tOwn);
  Frame();
  EXPECT_EQ(RoomState(), Local_Result);
}

TEST_F(CrbHand, KeepsAPlayerWhoSitsDownWhileSnapshotsWait) {
  for (const int tState : {Local_Wait, Local_Start, Local_Bet, Local_Check}) Push(Hand(tState));
  Frame();
  // Four were pushed; the first has begun and no longer counts as waiting.
  EXPECT_EQ(miDesk->GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 3);
  const RoomPtr tRoom = Hand(Local_Check);
  // The waiting records were made before user 77 sat down and have seat 4 without him. Unless the
  // newcomer is carried into them, the next one to be played would take him away again.
  tRoom->mutable_vcrbusergameinfonet(4)->mutable_stuserinfo()->set_uuid(77);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, *tRoom, 4, 77);
  EXPECT_EQ(miDesk->GetGameRoom()->GetUserPosByUuid(77), 4);
  for (const int tState : {Local_Wait, Local_Start, Local_Bet, Local_Check}) {
    EXPECT_NEAR(UntilNextRecord(), 1000, 2 * Local_FrameMilliseconds);
    EXPECT_EQ(RoomState(), tState);
    EXPECT_EQ(miDesk->GetGameRoom()->GetUserPosByUuid(77), 4);
  }
}

TEST_F(CrbHand, PlaysABetWhateverNewsOfItsSeatThereIs) {
  constexpr int tBetting = CRB_USER_GAME_STATE_BETTING, tBeted = CRB_USER_GAME_STATE_BETED,
                tCheck = CRB_USER_GAME_STATE_CHECK, tRaise = CRB_USER_GAME_STATE_RAISE;
  const auto tNews = [&](int aiUserState) {  // who buys chips has the seat told anew
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_BUYIN, *Hand(Local_Bet, {0, 0, aiUserState}), 2, Local_Other);
  };
  Push(Hand(Local_Bet, {0, tBetting, tBetting}));
  Lasts();
  Heard();
  // The seat is told as BETED while the hand still says BETTING. If chips were raised by comparing
  // with the last known seat, the ante pushed next would find no change and stay unseen.
  tNews(tBeted);  // before the hand tells of it
  Push(Hand(Local_Bet, {0, tBetting, tBeted}), {Local_Other});
  Push(Hand(Local_Check, {0, tBetting, tCheck}), {Local_Other});
  Push(Hand(Local_Check, {0, tBetting, tRaise}), {Local_Other});
  Frame();
  tNews(tRaise);  // while it waits
  for (int tState = 0; tState < 3; ++tState) UntilNextRecord();
  Log tPlayed = Heard();
  std::erase_if(tPlayed, [](const std::string& aiLine) {
    return !aiLine.starts_with("chips") && !aiLine.starts_with("deal");
  });
  EXPECT_EQ(tPlayed, (Log{"chips 12: 100 5 200", "deal 12: 2,-1 open 51 type 2", "chips 12: 100 5 200"}));
}

TEST_F(CrbHand, BeginsAnewFromTheRoomAfterAReconnect) {
  miAnimationTime = 400;
  for (int tState = Local_Wait; tState <= Local_Over; ++tState) {
    SCOPED_TRACE(tState);
    Push(Hand(tState), {Local_Dealer, Local_Other});
    Push(Hand(Local_Over), {Local_Dealer});
    for (int tFrame = 0; tFrame < 10; ++tFrame) Frame();
    miLog.clear();
    Reconnect(*Hand(Local_Check));
    // 300 frames are longer than the dropped states would have taken, so a leftover of the queue
    // would show in the log or in the room state.
    for (int tFrame = 0; tFrame < 300; ++tFrame) Frame();
    EXPECT_EQ(Heard(), (Log{"table", "seats", "table", "seats", "close waitingotherpag", "reconnect"}));
    EXPECT_EQ(RoomState(), Local_Check);
  }
}

TEST_F(CrbHand, ForgetsWhatWasPlayedInTheBackground) {
  Push(Hand(Local_Start));
  Push(Hand(Local_Bet));
  Frame();
  miHost.Callback("WillEnterForegroundHandler");
  EXPECT_EQ(miDesk->GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 0);
  Push(Hand(Local_Check));
  // The push begins at once and lasts its own 1000 ms, so the running start state went as well as
  // the waiting bet.
  EXPECT_NEAR(Lasts(), 1000, 2 * Local_FrameMilliseconds);
  EXPECT_EQ(RoomState(), Local_Check);
}

TEST_F(CrbHand, EndsTheGameThatClosedWhileSnapshotsWaited) {
  const auto tIsOver = [&] { return G_Hub->GamegLobal->GetIsOverGmaeState(); };
  // The room closes while two snapshots wait, and each of them is over at its first frame.
  Push(Hand(Local_Result));
  Push(Hand(Local_Over));
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_OVER, *Hand(Local_Over));
  // The closing waits for the queue: until both records are played the page is still that of the
  // running game.
  EXPECT_EQ(miDesk->GetGameRoom()->GetSituationPag(), "crbrealtimesituationmainpag");
  Frame();
  EXPECT_FALSE(tIsOver());
  for (int tFrame = 0; tFrame < 3; ++tFrame) Frame();
  EXPECT_TRUE(tIsOver());
  EXPECT_TRUE(AskedForBill());
  EXPECT_EQ(miDesk->GetGameRoom()->GetSituationPag(), "crbmatchstatisticsmainpag");
  EXPECT_EQ(RoomState(), Local_Over);
  for (int tFrame = 0; tFrame < 100; ++tFrame) Frame();
  EXPECT_FALSE(AskedForBill());  // once is enough

  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_OVER, *Hand(Local_Over));  // nothing waits
  // No Frame is needed: with an empty queue the message ends the game at once.
  EXPECT_TRUE(AskedForBill());
}

TEST_F(CrbHand, EndsTheGameThatClosedOnlyAfterTheLastSnapshot) {
  Push(Hand(Local_Bet));
  Push(Hand(Local_Check));
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_OVER, *Hand(Local_Over));
  for (int tFrame = 0; tFrame < 300 && !G_Hub->GamegLobal->GetIsOverGmaeState(); ++tFrame) Frame();
  EXPECT_TRUE(AskedForBill());
  // Check in the model shows that the last waiting record was played before the end.
  EXPECT_EQ(RoomState(), Local_Check);
}

TEST_F(CrbHand, AsksForTheForcedBuyInBetweenTwoHands) {
  const auto tHand = [](int aiState, bool aiIsWaiting) {
    auto tRoom = Hand(aiState);
    tRoom->mutable_vcrbusergameinfonet(1)->set_binprebuyin(1);
    tRoom->mutable_vcrbusergameinfonet(1)->set_bwaitingbuyinconfirmation(aiIsWaiting);
    return tRoom;
  };
  for (int tState = Local_Wait; tState <= Local_Over; ++tState) {
    for (const bool tIsWaiting : {false, true}) {
      Push(tHand(tState, tIsWaiting));
      Lasts();
      // Wait and over are the states between two hands. There the question comes exactly once per
      // record, and not while a confirmation is awaited; the count is 0 or 1 to match the bool.
      const bool tAsks = !tIsWaiting && (tState == Local_Wait || tState == Local_Over);
      EXPECT_EQ(std::ranges::count(Heard(), "buy 2"), tAsks) << tState << tIsWaiting;
    }
  }
}

TEST_F(CrbHand, StandsSnapshotsThatNoHonestServerSends) {
  constexpr int tHuge = std::numeric_limits<int>::max();
  const auto tChanged = [](int aiState, const std::function<void(CrbGameRoomInfo&)>& aiChange) {
    auto tRoom = Hand(aiState);
    aiChange(*tRoom);
    return tRoom;
  };
  // Past the centre, which drops what names no open room.
  const auto tPush = [&](const RoomPtr& aiRoom, const std::vector<std::int64_t>& aiActing) {
    const auto tChange = std::make_shared<SCCrbGameRoomStateChange>();
    if (aiRoom) *tChange->mutable_stcrbgameroominfo() = *aiRoom;
    tChange->mutable_vuuid()->Add(aiActing.begin(), aiActing.end());
    miDesk->GetRoomStateMgr()->AddGameRoomStateChange(tChange);
  };
  tPush(nullptr, {Local_Own});
  for (const int tState : {-1, 0, 7, tHuge}) tPush(Hand(tState), {Local_Own});
  EXPECT_EQ(miDesk->GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 0);

  miAnimationTime = 100;
  const std::vector<std::int64_t> tActing = {
      Local_Dealer, Local_Dealer, Local_Own, Local_Other, 999, std::numeric_limits<std::int64_t>::max()};
  for (int tState = Local_Wait; tState <= Local_Over; ++tState) {
    tPush(tChanged(tState, [](auto& aiRoom) { aiRoom.clear_vcrbusergameinfonet(); }), tActing);
    tPush(tChanged(tState, [](auto& aiRoom) { aiRoom.clear_stcrbgameroombaseinfo(); }), tActing);
    tPush(tChanged(tState,
                   [](auto& aiRoom) {  // more seats than the room has, and everybody on two of them
                     // A copy, so that the list is not merged from itself while it grows. Nine
                     // rounds make it ten times as long, in a room that then claims two seats.
                     const CrbGameRoomInfo tRoom = aiRoom;
                     for (int tCopy = 0; tCopy < 9; ++tCopy) {
                       aiRoom.mutable_vcrbusergameinfonet()->MergeFrom(tRoom.vcrbusergameinfonet());
                     }
                     aiRoom.mutable_stcrbgameroombaseinfo()->set_iroomseat(2);
                   }),
          tActing);
    tPush(tChanged(tState,
                   [=](auto& aiRoom) {
                     aiRoom.mutable_stcrbgameroombaseinfo()->set_iroomseat(tHuge);
                     for (CrbUserGameInfoNet& tSeat : *aiRoom.mutable_vcrbusergameinfonet()) {
                       tSeat.mutable_vcurrenthands()->Add(tHuge);
                       tSeat.set_ishowdealcard(tHuge);
                       tSeat.set_ecrbusergamestate(tHuge);
                     }
                   }),
          tActing);
  }
  while (miDesk->GetRoomStateMgr()->GetGameRoomStateChangeListNum() > 0) {
    Frame();
    CrbUserGameInfoNet tSeat;
    for (const int tPos : {-1, 5, 59, 60, tHuge}) {
      miDesk->UpdateSeats([&](playercrb& aiSeats) { aiSeats.UpdateUserInfoByPos(tPos, tSeat); });
    }
  }
  // The huge card was added behind others, so in a log line it would follow a comma, or the word
  // "open" if it were the open card.
  for (const std::string& tLine : miLog) {  // no such card reaches a screen
    EXPECT_EQ(tLine.find("," + std::to_string(tHuge)), std::string::npos) << tLine;
    EXPECT_EQ(tLine.find("open " + std::to_string(tHuge)), std::string::npos) << tLine;
  }
  // An empty queue does not mean that the last state is over; it is let run out before the
  // ordinary bet is pushed.
  UntilNextRecord();
  Push(Hand(Local_Bet));
  Lasts();
  EXPECT_EQ(RoomState(), Local_Bet);
}

// What a state raises may take the whole table away.
TEST_F(CrbHand, MayEndWithItsDesk) {
  for (const auto tEvent : {GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG, GAME_MSG_ENTER_GAME_ROOM_MSG}) {
    // Entered anew for each event, since the former round has removed its desk and miDesk no
    // longer points to one.
    miDesk = &Enter(Hand(Local_Wait));
    // The desk is removed from inside its own event, while a second record waits. The comma gives
    // the listener's result, 0.
    miDesk->GetEventMgr().AddListen(tEvent, [](Event&) { return G_Hub->RemoveGameDesk(Local_RoomId), 0; });
    Push(Hand(Local_Result), {Local_Dealer, Local_Other});
    Push(Hand(Local_Over));
    Frames(5);
    EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  }
}

}  // namespace

}  // namespace tableclient
