// The two info cards.
#include "comm/infocard/otherinfopag.h"
#include "crbpoker/otherinfo/fixture.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using stage::Touch;

namespace {

// Opens the info cards of other players and of the own player at a stud table, feeds them server
// answers and host callbacks, and checks their texts, their buttons and the requests that taps
// send. A card is first drawn from what the host and its opener know; the server's answer about
// the shown player then completes it and wakes its buttons. One card serves player after player,
// so many checks are about what must not carry over from the last one or arrive late. The distance
// text is tried by itself, without a table.
TEST(Distance, IsCutToTwoDecimals) {
  // Kilometres are cut and not rounded, and zeros at the end are dropped: 1099 gives 1.09km where
  // rounding would give 1.1km, and 1009 is cut to 1.00 and shown as 1km.
  for (const auto& [tMetres, tText] : std::map<int, std::string>{{0, "0m"},
                                                                 {999, "999m"},
                                                                 {1000, "1km"},
                                                                 {1009, "1km"},
                                                                 {1010, "1.01km"},
                                                                 {1099, "1.09km"},
                                                                 {1290, "1.29km"},
                                                                 {1500, "1.5km"},
                                                                 {2050, "2.05km"},
                                                                 {12345, "12.34km"}}) {
    EXPECT_EQ(GetPosAcronym(tMetres), tText);
  }
}

TEST_F(CrbCards, ShowWhatIsKnownAndActOnlyAfterTheAnswer) {
  miHost.miRecordedUsers = {Local_Bob};
  // The own player is the room's creator, so it is the missing answer and not a missing right that
  // keeps the stand and kick buttons off.
  Open(Seats(Local_Self));
  Ask(Local_Bob);
  // Alias and tag contain a format sign and markup, and both must come out letter by letter.
  EXPECT_EQ(Card().Text("nametext"), "老王%s");
  EXPECT_EQ(Card().Text("nicknametext"), "昵称:Bob");
  EXPECT_EQ(Card().Text("notetext"), "<b>tight");
  EXPECT_EQ(Card().Text("idtext"), "ID:--");
  EXPECT_FALSE(Card().Get("niltext").visible());
  for (const char* tControl :
       {"repeatbutton", "addfriendbutton", "standbutton", "kickbutton", "maskvoiceimage", "notetext"}) {
    Card().Tap(tControl);
  }
  TapOn(Card().Face(0));
  Frames();
  EXPECT_EQ(miHost.miCalls, Calls{});
  EXPECT_TRUE(miHost.miRequests.empty());
  EXPECT_FALSE(Editor().IsOpen());
  EXPECT_FALSE(Card().IsEnabled("standbutton") || Card().IsEnabled("kickbutton"));

  Answer(Local_Bob, 1500);
  Frames();
  EXPECT_TRUE(Card().Text("text_gps").ends_with("1.5km"));
  Card().Tap("repeatbutton");
  // Each tap flips the sound of this player, hence 1 and then 0 in the calls.
  Card().Tap("maskvoiceimage");
  Card().Tap("maskvoiceimage");
  EXPECT_EQ(miHost.miCalls,
            (Calls{"ReplayDataWithUUID 2002", "UserSoundOnOff 5000 2002 1", "UserSoundOnOff 5000 2002 0"}));

  // The new name has 17 characters and is cut to 16. There is no alias any more, so the name takes
  // the upper line and the nickname line is hidden.
  miHost.miUsers[Local_Bob] = {{"name", "一二三四五六七八九十一二三四五六七"}};
  miHost.Callback("UpdateUserBaseInfoDataScrphandler", {Local_Bob});
  Frames();
  EXPECT_EQ(Card().Text("nametext"), "一二三四五六七八九十一二三四五六");
  EXPECT_FALSE(Card().Get("nicknametext").visible());
  EXPECT_TRUE(Card().Text("text_gps").ends_with("1.5km")) << "the host's news carries no distance";
}

TEST_F(CrbCards, AFingerThatOnlyStopsTheGlidingItemsBuysNone) {
  Open(Seats(Local_Self));
  Show(Local_Ann);
  const auto& tStrip = Card().Get<stage::ScrollView>("scrollview");
  // The drag goes from 0.9 to 0.6 of the strip within a few frames, fast enough to leave the strip
  // gliding after the release.
  TouchAt(tStrip, Touch::Began, {0.9f, 0.5f});
  for (const float tShare : {0.8f, 0.7f, 0.6f}) {
    Frames();
    TouchAt(tStrip, Touch::Moved, {tShare, 0.5f});
  }
  Frames();
  TouchAt(tStrip, Touch::Ended, {0.6f, 0.5f});
  const float tReleased = tStrip.inner().position().x;
  Frames(3);
  // Makes sure that the strip really glides; without that the next tap would be an ordinary one
  // and the test would prove nothing.
  ASSERT_LT(tStrip.inner().position().x, tReleased - 10);

  TapOn(tStrip);
  EXPECT_EQ(Sent<Tavorin_pb::CSUseItem>(Cmd_CSUseItem), "");
  // The last tap has stopped the strip, so a frame later the same tap buys.
  Frames();
  TapOn(tStrip);
  EXPECT_NE(Sent<Tavorin_pb::CSUseItem>(Cmd_CSUseItem), "");
}

TEST_F(CrbCards, AReusedCardForgetsTheLastPlayerAndTheirLateAnswer) {
  Ask(Local_Ann);
  Answer(Local_Ann, 10, 1, "https://frames/1");
  Frames();
  ASSERT_EQ(Card().Get("headimage").children().size(), 1u);
  EXPECT_EQ(Card().Get("headimage").children()[0]->children().size(), 1u) << "the frame";

  Ask(Local_Bob);
  // Ann's answer arrives while Bob's card is open. It must neither draw her head nor wake the
  // buttons for him.
  Answer(Local_Ann, 10);
  Frames();
  EXPECT_TRUE(Card().Get("headimage").children().empty());
  Card().Tap("maskvoiceimage");
  EXPECT_EQ(miHost.miCalls, Calls{});

  // Now Bob's answer is already in, and Ann's must not replace his distance or the user whom the
  // room remembers.
  Answer(Local_Bob, 20);
  Answer(Local_Ann, 10);
  Frames();
  EXPECT_TRUE(Card().Text("text_gps").ends_with("20m"));
  EXPECT_FALSE(Card().IsEnabled("repeatbutton01")) << "no voice message of this player";
  EXPECT_EQ(miDesk->GetGameRoom()->GetOtherUserBaseInfoUuid(), Local_Bob);
}

TEST_F(CrbCards, AnOpenersDistanceHoldsForThatOpeningOnly) {
  Open(Seats());
  // This opener hands over 2050 metres, so the card has a distance before any answer. Ask() hands
  // over none, and Bob must not inherit Ann's.
  Send(GAME_MSG_POPUP_PAG, InfoPagUser{Local_Ann, 2050}, "crbotherinfopag");
  EXPECT_EQ(Card().Text("nametext"), "Ann");
  EXPECT_TRUE(Card().Text("text_gps").ends_with("2.05km"));
  Ask(Local_Bob);
  const std::string& tUnknown = miDesk->GetThemeTables().Text("STR_OTHERINFO_GPS_NO_POS_TEXT");
  EXPECT_EQ(Card().Text("text_gps"), tUnknown);
  Answer(Local_Bob);
  Frames();
  EXPECT_EQ(Card().Text("text_gps"), tUnknown) << "the answer carries none either";
}

TEST_F(CrbCards, OnlyTheShownPlayersNewHeadIsDrawn) {
  Show(Local_Ann);
  const auto tHead = Card().Get("headimage").children().at(0);
  // A redrawn head is a new child node, so comparing the nodes tells whether it was drawn again.
  miHost.Callback("UpdateHeadImghandler", {Local_Bob});
  EXPECT_EQ(Card().Get("headimage").children().at(0), tHead);
  miHost.Callback("UpdateHeadImghandler", {Local_Ann});
  EXPECT_NE(Card().Get("headimage").children().at(0), tHead);
}

TEST_F(CrbCards, ASpectatorsSexIsTheAnswers) {
  Ask(Local_Spectator);
  EXPECT_FALSE(Card().Get("seximage").visible());
  // The sex is unknown until this answer brings gender 0, which is drawn with the female picture.
  Answer(Local_Spectator, -1, 0);
  Frames();
  EXPECT_TRUE(Card().Get("seximage").visible());
  EXPECT_EQ(Card().Get<stage::Image>("seximage").frame().texture,
            stage::loadFrame("game/game_layer/common/remark/female.png").texture);
}

TEST_F(CrbCards, TheManagersRowNeedsASeatedPlayerAndTheRight) {
  const RoomPtr tRoom = Seats();
  // Seat 2 is Ann's. The kick right below is found by the pair of this club and her id.
  tRoom->mutable_vcrbusergameinfonet(2)->set_lbuyinclubid(44);
  Open(tRoom);
  const auto tIsManager = [&](std::int64_t aiUuid) {
    Show(aiUuid);
    // One of the two rows has to be visible, and not both.
    EXPECT_NE(Card().Get("creatornode").visible(), Card().Get("normalnode").visible());
    return Card().Get("creatornode").visible();
  };
  miHost.miKickRights = {{44, Local_Ann}};
  EXPECT_FALSE(tIsManager(Local_Ann)) << "without a league the club is 0";
  // In a league the club of the seat counts, so {44, Ann} is found. For Bob the host has no such
  // pair.
  tRoom->mutable_stcrbgameroombaseinfo()->set_lsyncedleagueid(3);
  Refresh();
  EXPECT_TRUE(tIsManager(Local_Ann));
  EXPECT_FALSE(tIsManager(Local_Bob));
  // The creator may manage Bob although the host gives no right for him, but a spectator has no
  // seat to be sent away from.
  tRoom->mutable_stcrbgameroombaseinfo()->mutable_stcreateuserbaseinfo()->set_uuid(Local_Self);
  Refresh();
  EXPECT_TRUE(tIsManager(Local_Bob));
  EXPECT_FALSE(tIsManager(Local_Spectator));
}

TEST_F(CrbCards, StandingAPlayerUpIsAskedFirst) {
  Open(Seats(Local_Self));
  Show(Local_Ann);
  const Question tQuestion = AskedDuring(*miDesk, [&] { Card().Tap("standbutton"); });
  EXPECT_EQ(tQuestion.aiFromPag, "crbotherinfopag");
  EXPECT_TRUE(miHost.miRequests.empty());
  Card().Tap("closebutton");
  Seconds(3);  // the card is destroyed
  // The question can be answered after its card is gone, so the callback must carry the player's
  // id itself and not lean on the card.
  tQuestion.aiFunc();
  EXPECT_EQ(Sent<Tavorin_pb::CSForceStandup>(Cmd_CSForceStandup),
            "uuid: 1001 lGameRoomID: 5000 lForceStandUpUuid: 2001");
}

TEST_F(CrbCards, TheKickTipIsToldWhomItIsAbout) {
  Open(Seats(Local_Self));
  Show(Local_Ann);
  std::string tOpened;
  miDesk->GetEventMgr().AddListen(GAME_MSG_POPUP_PAG, [&](Event& aiEvent) {
    return tOpened = fmt::format("{} {}", aiEvent.miPagName, aiEvent.miData.as<KickTarget>()->uuid), 0;
  });
  Card().Tap("kickbutton");
  EXPECT_EQ(tOpened, "kickouttipspag 2001");
}

TEST_F(CrbCards, AFriendIsAskedOnce) {
  miHost.miFriends = {Local_Bob};
  Show(Local_Bob);
  EXPECT_FALSE(Card().IsEnabled("addfriendbutton01"));
  Show(Local_Ann);
  // Pressing on the button and letting go elsewhere is no tap.
  TouchAt(Card().Get("addfriendbutton01"), Touch::Began);
  TouchAt(Card().Get("nametext"), Touch::Ended);
  EXPECT_TRUE(miHost.miRequests.empty()) << "the finger slid off";
  Card().Tap("addfriendbutton01");
  Card().Tap("addfriendbutton01");
  ASSERT_EQ(miHost.miRequests.size(), 1u);
  EXPECT_TRUE(miHost.miRequests[0].miIsHttp);
  EXPECT_TRUE(Sent<TavorinHttpUser_pb::CSInviteAction>(Cmd_CSInviteAction)
                  .starts_with("uuid: 1001 frienduuid: 2001 ePartyAct: 1 sHint"));

  // The host doesn't list Ann as a friend yet, so a redraw from its data alone would turn the
  // button on again and let him ask twice.
  Refresh();  // the app was away for a moment
  EXPECT_FALSE(Card().IsEnabled("addfriendbutton01"));
}

TEST_F(CrbCards, ItemsAreSentByTheirCurrencyAndNotByADrag) {
  Show(Local_Ann);
  std::vector<std::string> tFlown;
  miDesk->GetEventMgr().AddListen(GAME_MSG_SELF_ITEM_FACE_MSG, [&](Event& aiEvent) {
    return tFlown.push_back(aiEvent.miData.as<PaidItem>()->sExtra), 0;
  });
  // Each throw does two things: it sends a request and tells the own table to let the item fly.
  // Both are checked in the order of the taps.
  TapOn(Card().Face(0));
  TapOn(Card().Face(1));
  EXPECT_EQ(Sent<Tavorin_pb::CSUseItem>(Cmd_CSUseItem),
            "uuid: 1001 lRoomID: 5000 touuid: 2001 lItemID: 20001 lMsgID: 1800000000 "
            "sExtra: \"animateItem#item15\"");
  EXPECT_EQ(miHost.Take<Tavorin_pb::CSUseItem>(Cmd_CSUseItem)->litemid(), 10010);
  EXPECT_EQ(tFlown, (Calls{"animateItem#item15", "animateItem#item1"}));

  // Pressed at 0.2, in the visible half, and released at 0.9, in the hidden one, this is no tap on
  // the item.
  TouchAt(Card().Face(4), Touch::Began, {0.2f, 0.5f});  // half of it is in view
  TouchAt(Card().Face(4), Touch::Ended, {0.9f, 0.5f});
  // The finger ends where it began, but the way between makes it a drag.
  TouchAt(Card().Face(2), Touch::Began);
  TouchAt(Card().Face(2), Touch::Moved, {0.1f, 0.5f});
  TouchAt(Card().Face(2), Touch::Ended);
  EXPECT_TRUE(miHost.miRequests.empty());
  TapOn(Card().Face(2));
  EXPECT_EQ(miHost.miRequests.size(), 1u) << "a strip that was scrolled still takes taps";
}

TEST_F(CrbCards, ItemsGreyWithoutASeatAndComeBackAtTheNextOpening) {
  Show(Local_Ann);
  // Ann leaves seat 2 while her card is open. Further down Leave(1) empties the own seat, and then
  // the items stay grey for Bob too, although he still sits.
  Leave(2);
  TapOn(Card().Face(0));
  EXPECT_TRUE(miHost.miRequests.empty());
  EXPECT_FALSE(Card().Face(1).enabled());
  Show(Local_Bob);
  EXPECT_TRUE(Card().Face(1).enabled());
  Leave(1);
  TapOn(Card().Face(0));
  EXPECT_TRUE(miHost.miRequests.empty()) << "paid for a throw that can't fly";
  Show(Local_Bob);
  EXPECT_FALSE(Card().Face(1).enabled());
}

TEST_F(CrbCards, HoldingTheIdCopiesItOnce) {
  for (const auto& [tUuid, tHold, tId] : {std::tuple{Local_Ann, 1000, "501"}, {Local_Self, 1500, "111"}}) {
    Show(tUuid);
    const OpenScreen tCard = tUuid == Local_Self ? OwnCard() : Card();
    // A short tap must not start a hold that ripens during the next two seconds.
    tCard.Tap("idtext");
    Seconds(2);
    TouchAt(tCard.Get("idtext"), Touch::Began);
    TouchAt(tCard.Get("idtext"), Touch::Moved, {0.45f, 0.5f});  // no finger holds quite still
    // Puts the clock one frame short of the hold time and then runs a frame, after which nothing
    // may have been copied yet.
    miHost.miClock += tHold - Local_FrameMilliseconds;
    Frames();
    EXPECT_EQ(miHost.miCalls, Calls{});
    // The finger stays down for three more seconds, and still there is just one copy.
    Seconds(3);
    ASSERT_EQ(miHost.miCalls, Calls{std::string("CopyStringToClipBoard ") + tId});
    EXPECT_EQ(TakeLog().back(),
              "crbweaktipspag open " + miDesk->GetThemeTables().Text("STR_TEXT_COPY_ID_TO_CLIPBOARD"));
    TouchAt(tCard.Get("idtext"), Touch::Ended);

    // The finger is held long enough again, but the host reports a failure, so no tip may claim
    // that the id was copied.
    miHost.miCopyResult = 0;
    TouchAt(tCard.Get("idtext"), Touch::Began);
    Seconds(2);
    EXPECT_EQ(TakeLog(), Calls{}) << "a copy that failed";
    TouchAt(tCard.Get("idtext"), Touch::Ended);
    miHost.miCopyResult = 1;
    // 1.2 lies beyond the edge of the card, and a tap there closes it.
    TapOn(tCard.Get("backimage"), {0.5f, 1.2f});
    Frames();
    EXPECT_FALSE(tCard.IsOpen());
  }
}

TEST_F(CrbCards, TheOwnCardShowsItsOpenersRecordAndThenTheAnswer) {
  // Nobody but player 9 sits here, so the own card can't take anything from an own seat.
  Open(Table({9, 0}));
  Ask(Local_Self);
  EXPECT_EQ(OwnCard().Text("cointext"), "--");
  const auto tEntry = std::make_shared<TavorinCommon_pb::UserBaseInfoNet>();
  tEntry->set_strnick("Watching");
  // The opener hands over a record, and its name is shown until the answer brings another one.
  Send(GAME_MSG_POPUP_PAG, UserCard{tEntry, Local_Self, 1}, "crbotherinfoselfpag");
  EXPECT_EQ(OwnCard().Text("nametext"), "Watching");
  EXPECT_EQ(OwnCard().Text("cointext"), "5000");
  EXPECT_EQ(OwnCard().Text("diamondtext"), "100");
  EXPECT_FALSE(OwnCard().IsEnabled("repeatbutton"));
  // The recording appears after the card was drawn, so the button wakes with the answer.
  miHost.miRecordedUsers = {Local_Self};
  Answer(Local_Self);
  Frames();
  EXPECT_EQ(OwnCard().Text("nametext"), "Answered");
  OwnCard().Tap("repeatbutton");
  EXPECT_EQ(miHost.miCalls.back(), "ReplayDataWithUUID 1001");
}

}  // namespace

}  // namespace tableclient
