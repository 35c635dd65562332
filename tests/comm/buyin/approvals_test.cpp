// Buying in where the room's creator approves it, with servers that tell of his word in their own ways. He
// has 150 seconds for it, and the client asks for the whole room when they are over.
#include <functional>

#include "comm/buyin/servers.h"
#include "proto/Tavorin.pb.h"

namespace tableclient {

namespace {

class ServersWithApproval : public SeatedServers {
 protected:
  // Whether the player is told, who then closes the message.
  bool TellsOfRefusedRoom() {
    RefuseWhole();
    Frames();
    const uibase* tError = Desk().GetUiMgr()->GetUiObj("errorpag");
    if (tError) TapAt(MiddleOf(*tError->GetRootNode()->find("cancelbutton")));
    return tError != nullptr;
  }
};

// What the word leaves open, or tells once more, the whole room shows.
TEST_P(ServersWithApproval, MayDateTheWordAsTheyLikeAndRepeatItAndWriteARoomBeforeIt) {
  for (const int tBuyinTime : {0, 55, 99}) {
    Enter(GetParam());
    Buy(BUY_TYPE_SITDOWN);
    Bought(Local_Waits + std::string("lBuyinTime: 77"));
    for (int tTime = 0; tTime < 2; ++tTime) Decide(true, 1001, GetPrice(), tBuyinTime);
    EXPECT_FALSE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
    EXPECT_EQ(Stack(), miIsStud ? 0 : GetPrice());
    for (const std::string& tSeat : {std::string(Local_Waits), Chips(GetPrice())}) {
      Sent();
      Seconds(6);
      EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
      Whole(tSeat);
    }
    EXPECT_EQ(Stack(), GetPrice());
    Seconds(10);
    EXPECT_EQ(Sent() + OpenNames(), "");
  }
}

// What is paid for isn't asked for again, whatever comes meanwhile.
TEST_P(ServersWithApproval, MayBringTheChipsWithTheNextHand) {
  const auto tGrant = [this] {
    Bought(Local_Waits);
    Frames(2);
    Decide(true, 1001, GetPrice());
  };
  const struct {
    const char* miWhat;
    std::function<void()> miPlay;
    bool miIsCreator = false;
  } tCourses[] = {{"the creator grants it", tGrant},
                  {"and a room from before his word comes after it",
                   [&] {
                     tGrant();
                     Desk().ResetGameRoomInfo();
                     Whole(Local_Waits, 0, In(Playing));
                   }},
                  {"the app is left for a while",
                   [&] {
                     miHost.Callback("DidEnterBackgroundHandler");
                     Bought("");
                     miHost.Callback("WillEnterForegroundHandler");
                   }},
                  {"the creator buys, who needs no approval, and is told of a guest's refusal",
                   [&] {
                     Bought("");
                     Decide(false, 7);
                   },
                   true}};
  for (const auto& tCourse : tCourses) {
    SCOPED_TRACE(tCourse.miWhat);
    Enter(GetParam(), fmt::format("bStartedGame: 1 {} stCreateUserBaseInfo {{ uuid: {} }}",
                                  GetParam().miNeeds, tCourse.miIsCreator ? 1001 : 9));
    ASSERT_EQ(See(Playing), "sitdownbuypag");
    Tap("buybutton");
    tCourse.miPlay();
    Frames(3);
    for (const HandState tState : {Playing, Payout, Wait}) EXPECT_EQ(See(tState), "") << tState;
    EXPECT_EQ(See(Start), "sitdownbuypag");
  }
}

// A lost refusal shows in the room or, if that is refused, in the next push: what is demanded there is asked
// for once more.
TEST_P(ServersWithApproval, MayRefuseAForcedBuyInUnheard) {
  for (const bool tIsRoomRefused : {false, true}) {
    Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
    Buy(BUY_TYPE_FORCED);
    Bought(Forced(GetParam()) + Local_Waits);
    Frames(2);
    Desk().ResetGameRoomInfo();
    if (tIsRoomRefused) {
      EXPECT_TRUE(TellsOfRefusedRoom());
      PushState(Start, Room(Forced(GetParam())));
      Seconds(3);
    } else {
      Whole(Forced(GetParam()), 0, In(Playing));
      Frames(3);
    }
    EXPECT_EQ(OpenNames(), "popbuypag") << tIsRoomRefused;
  }
}

// The room is quicker than his word. What it goes on demanding is paid, and comes with the next hand.
TEST_P(ServersWithApproval, MayEndTheWaitInTheRoomBeforeTheyTellOfTheGrant) {
  Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
  Buy(BUY_TYPE_FORCED);
  Bought(Forced(GetParam()) + Local_Waits);
  Frames(2);
  ASSERT_EQ(See(Playing, Forced(GetParam())), "popbuypag");
  Decide(true);
  EXPECT_EQ(See(Playing, Forced(GetParam())), "");
}

// He has given up that seat meanwhile. His new one has no chips, but may wait for the same word.
TEST_P(ServersWithApproval, MayTellOfAGrantForAFormerSeat) {
  for (const bool tWaits : {false, true}) {
    const std::string tDialog = tWaits ? "" : "sitdownbuypag";
    Enter(GetParam(), fmt::format("bStartedGame: 1 {}", GetParam().miNeeds));
    Buy(BUY_TYPE_SITDOWN);
    Bought(Local_Waits);
    Frames(2);
    Desk().GetRequests().StandUp();
    StoodUp();
    Push(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, RoomOfOthers("0"));
    Frames(2);
    Desk().GetRequests().SitDown(1);
    SatDown(tWaits ? Local_Waits : "");
    Frames(2);
    ASSERT_EQ(OpenNames(), tDialog);
    Decide(true);
    EXPECT_EQ(See(Wait), tDialog);
  }
}

TEST_P(ServersWithApproval, MayLetAnApplicationRunOutAndTellOnlyInTheRoom) {
  Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
  Buy(BUY_TYPE_FORCED);
  Bought(Forced(GetParam()) + Local_Waits + fmt::format("lBuyinTime: {}", miHost.miClock));
  Sent();
  Seconds(149);
  EXPECT_EQ(Sent(), "");
  Seconds(3);
  EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
  Whole(Forced(GetParam()));
  Frames(2);
  EXPECT_EQ(OpenNames(), "popbuypag");
}

// The creator has spoken, or his time is over, and the room goes on saying that the seat waits, if it comes.
TEST_P(ServersWithApproval, MayForgetAnApplicationAndAreAskedForTheRoomEveryTwentySeconds) {
  const std::string tSeat = Local_Waits + std::string("lBuyinTime: 1800000000000");
  const struct {
    const char* miWhat;
    std::function<void()> miPlay;
    const char* miSeconds;  // after which the client asks for the room
    bool miIsSilent = false;
  } tCourses[] = {
      {"his time ends", [this] { Seconds(149.9f); }, "1 5 15 35 55 75 95 "},
      {"and the server is silent", [this] { Seconds(149.9f); }, "1 5 15 35 75 ", true},
      {"his word is late", [&] { Seconds(200), Whole(tSeat), Sent(), Decide(true); }, "0 4 14 34 54 74 94 "},
      {"the app was away",
       [&] {
         miHost.Callback("DidEnterBackgroundHandler");
         miHost.miClock += 200'000;
         miHost.Callback("WillEnterForegroundHandler");
         Whole(tSeat);
       },
       "4 14 34 54 74 94 "}};
  for (const auto& tCourse : tCourses) {
    Enter(GetParam(), "bStartedGame: 1");
    Buy(BUY_TYPE_SITDOWN);
    Bought(tSeat);
    tCourse.miPlay();
    Sent();
    std::string tTimes;
    for (int tSecond = 0; tSecond < 100; ++tSecond) {
      Seconds(1);
      if (Sent().empty()) continue;
      tTimes += std::to_string(tSecond) + " ";
      if (!tCourse.miIsSilent) Whole(tSeat);
    }
    EXPECT_EQ(tTimes, tCourse.miSeconds) << tCourse.miWhat;
  }
}

// The client asks for it by itself, so the player is told once.
TEST_P(ServersWithApproval, MayRefuseThatRoomAgainAndAgain) {
  const std::string tSeat = Local_Waits + std::string("lBuyinTime: 1800000000000");
  Enter(GetParam(), "bStartedGame: 1");
  Buy(BUY_TYPE_SITDOWN);
  Bought(tSeat);
  Seconds(149.9f);
  Sent();
  int tTold = 0;
  for (int tSecond = 0; tSecond < 100; ++tSecond) {
    Seconds(1);
    if (!Sent().empty()) tTold += TellsOfRefusedRoom();
  }
  EXPECT_EQ(tTold, 1);
}

// Who doesn't wait is told each time, and who waits again, of another purchase, once more.
TEST_P(ServersWithApproval, MayRefuseTheRoomAlsoToWhoDoesntWait) {
  Enter(GetParam(), "bStartedGame: 1");
  std::string tTold;
  for (const bool tWaits : {true, false, true}) {
    if (tWaits) {
      Buy(BUY_TYPE_SITDOWN);
      Bought(Local_Waits);
    } else {
      Decide(false);
    }
    for (int tTime = 0; tTime < 2; ++tTime) {
      Seconds(1);
      Desk().ResetGameRoomInfo();
      tTold += TellsOfRefusedRoom() ? "told " : "not ";
    }
  }
  EXPECT_EQ(tTold, "told not told told told not ");
}

// Nothing more is heard of its seat, which goes on waiting, or lacks what is paid for.
TEST_P(ServersWithApproval, MayCloseTheTableMeanwhileAndAreAskedForItsBillAlone) {
  for (const std::string& tSeat :
       {Local_Waits + std::string("lBuyinTime: 1800000000000"), Forced(GetParam())}) {
    Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
    Buy(BUY_TYPE_FORCED);
    Bought(tSeat);
    Sent();
    Push(Tavorin_pb::GAME_ROOM_MESSAGE_OVER, Room());
    const std::int64_t tBillSeqNo = miHost.miRequests.back().miSeqNo;
    EXPECT_NE(Sent().find("BillInfoByBillID"), std::string::npos);
    const std::string tName = miIsStud ? "Crb" : "Ofc";
    Hear("SCGet" + tName + "BillInfoByBillIDRsp",
         fmt::format("st{0}BillBaseInfoNet {{ st{0}BillInfoNet {{ lBillID: 5000 }} }}", tName), tBillSeqNo);
    Seconds(240);
    EXPECT_EQ(Sent(), "");
    EXPECT_TRUE(Pag("matchstatisticsmainpag"));
  }
}

// A whole room would cut short what the table plays.
TEST_P(ServersWithApproval, MayGrantInMidHandAndTheTablePlaysOn) {
  Enter(GetParam(), "bStartedGame: 1");
  Bought(Local_Waits);
  PushState(Start, Room(Local_Waits));
  Frames(2);
  Decide(true);
  Frames(2);
  EXPECT_EQ(Sent(), "");
  Seconds(4);
  EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
}

TEST_P(ServersWithApproval, MayTellTheCreatorOfAGuestsChipsWhileHisOwnAreOnTheirWay) {
  Enter(GetParam(), "stCreateUserBaseInfo { uuid: 1001 }");
  Buy(BUY_TYPE_SITDOWN);
  Decide(true, 7, GetPrice());
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
  Bought(Local_Waits);
  Decide(true, 7, GetPrice());
  EXPECT_TRUE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
  Decide(true, 1001, GetPrice());
  EXPECT_FALSE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
}

// Some name him in the copy that he gets.
TEST_P(ServersWithApproval, MayTellTheCreatorThatHeHasRefusedAGuest) {
  for (const bool tIsCreator : {true, false}) {
    for (const int tApplicant : {7, 1001}) {
      Enter(GetParam(), fmt::format("stCreateUserBaseInfo {{ uuid: {} }}", tIsCreator ? 1001 : 9));
      Decide(false, tApplicant);
      Frames();
      const bool tIsOwn = !tIsCreator || tApplicant == 1001;
      EXPECT_EQ(Pag("weaktipspag") != nullptr, tIsOwn) << tIsCreator << tApplicant;
    }
  }
}

// The app was left while that purchase was answered, to tell the creator perhaps.
TEST_P(ServersWithApproval, MayTakeLongForTheNextWordWithoutBeingAskedForItAgainAndAgain) {
  Enter(GetParam(), "bStartedGame: 1");
  Bought(Local_Waits);
  Decide(true);
  Seconds(1);
  Whole(Chips(40'000));
  Buy(BUY_TYPE_TOPUP);
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("WillEnterForegroundHandler");
  Whole(Chips(40'000) + Local_Waits);
  Frames();
  miHost.miRequests.clear();
  Seconds(20);
  EXPECT_TRUE(miHost.miRequests.empty());
}

// The answer was written before his word, and says that the seat waits for it.
TEST_P(ServersWithApproval, MayTellOfTheWordBeforeTheyAnswerThePurchase) {
  for (const bool tIsGranted : {true, false}) {
    Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
    Buy(BUY_TYPE_FORCED);
    Sent();
    Decide(tIsGranted);
    Bought(Forced(GetParam()) + Local_Waits);
    Frames(2);
    EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos) << tIsGranted;
    Whole(tIsGranted ? Chips(90'000) : Forced(GetParam()));
    Frames(3);
    EXPECT_EQ(OpenNames(), tIsGranted ? "" : "popbuypag");
    EXPECT_FALSE(Pag("waitpag"));
  }
}

// The chips have come, and the next hand costs them all: no others are on their way.
TEST_P(ServersWithApproval, MayTellOfAPurchaseAfterItsChips) {
  const std::string tForced = Forced(GetParam());
  for (const bool tIsApproved : {false, true}) {
    Enter(GetParam(), "bStartedGame: 1", tForced);
    Buy(BUY_TYPE_FORCED);
    if (tIsApproved) Bought(tForced + Local_Waits);
    Frames(2);
    if (tIsApproved) Decide(true, 1001, GetPrice());
    const std::string tChips = Chips(GetPrice());
    See(Wait, tChips);
    tIsApproved ? Decide(true, 1001, GetPrice()) : Bought(tChips);  // the word comes twice
    EXPECT_EQ(See(Start, tChips), "");
    const std::string tNewDemand =
        fmt::format("{}: 1 lForcedBuyInEnterTime: {}", GetParam().miForcedMark, miHost.miClock);
    EXPECT_EQ(See(Payout, tNewDemand), "popbuypag") << tIsApproved;
  }
}

INSTANTIATE_TEST_SUITE_P(All, ServersWithApproval, testing::Values(Stud, Pineapple),
                         testing::PrintToStringParamName());

}  // namespace

}  // namespace tableclient
