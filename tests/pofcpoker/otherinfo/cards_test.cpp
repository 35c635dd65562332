// What Pineapple's info cards and settings do otherwise than Caribbean stud's.
#include "proto/TavorinHttpUser.pb.h"
#include "support/openscreen.h"
#include "support/pofctable.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// Opens the info cards and settings of a pineapple table for real, taps their controls and checks
// the requests, calls or events that result. Popup opens a screen by its name, and Card also
// answers the query for the other player's data, as the server would. Rights come from the room,
// so EnterAsCreator has to name the creator before it enters. Sent then reads back the request
// that a tap has caused.
class PofcInfoCards : public PofcTable {
 protected:
  void EnterAsCreator() {
    RoomInfo tRoom = Room();
    Base(tRoom).mutable_stcreateuserbaseinfo()->set_uuid(Local_Self);
    Enter(tRoom);
  }
  OpenScreen Popup(const std::string& aiName, EventData aiData = {}) {
    Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, aiName, std::move(aiData)});
    // Opening a screen may send requests of its own. Without this, a test could take one of them
    // for the result of its tap.
    miHost.miRequests.clear();
    return {Desk(), aiName};
  }
  OpenScreen Card() {
    const OpenScreen tCard = Popup("pofcotherinfopag", UserCard{.uuid = Local_Other});
    TavorinHttpUser_pb::SCGetUserInfoV4Rsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo()->set_uuid(Local_Other);
    Receive(Cmd_SCGetUserInfoV4Rsp, tRsp);
    Frames();
    return tCard;
  }
  static void TapAndConfirm(const OpenScreen& aiScreen, std::string_view aiButton) {
    // The tap itself sends nothing yet: it raises a question, which AskedDuring catches, and
    // calling its aiFunc is the player's consent.
    AskedDuring(Desk(), [&] { aiScreen.Tap(aiButton); }).aiFunc();
  }
  template <class Message>
  std::string Sent(int aiCommand) {
    // A request that was not sent gives the text of an empty message, so the comparison fails with
    // a readable difference instead of an exception.
    return ProtoText(miHost.Take<Message>(aiCommand).value_or(Message()));
  }
};

TEST_F(PofcInfoCards, OnlyTheCreatorManagesAndNobodyKicks) {
  // The host grants the right to kick, and the card must still lack the button. Get throws for a
  // node that does not exist, while the creator's node exists and is hidden.
  miHost.miKickRights = {{0, Local_Other}};
  Enter();
  EXPECT_FALSE(Card().Get("creatornode").visible());
  EXPECT_THROW(Card().Get("kickbutton"), std::runtime_error);
}

TEST_F(PofcInfoCards, AStartedGameKeepsItsPlayersUnlessTheyMayLeaveAtAnyTime) {
  EnterAsCreator();
  // Refers to the model's own record, so the changes below apply without a push. Card is opened
  // anew after each, as the button is judged on opening.
  auto& tBase = *Model().GetGameRoomBaseInfo();
  EXPECT_FALSE(Card().IsEnabled("standbutton"));
  tBase.set_bstartedgame(0);
  EXPECT_TRUE(Card().IsEnabled("standbutton"));
  tBase.set_bstartedgame(1);
  tBase.set_benableexitanytime(1);
  TapAndConfirm(Card(), "standbutton");
  EXPECT_EQ(Sent<TavorinOFC_pb::CSOfcForceStandup>(Cmd_CSOfcForceStandup),
            "uuid: 1001 lGameRoomId: 5000 lForceStandUpUuid: 1002");
}

TEST_F(PofcInfoCards, GreyedItemsComeBackAtTheNextOpening) {
  Enter();
  // No data is sent for player 3000, and the items are grey. The same card then opens for Other
  // with an answer.
  Popup("pofcotherinfopag", UserCard{.uuid = 3000});
  EXPECT_FALSE(OpenScreen(Desk(), "pofcotherinfopag").Face(0).enabled());
  const OpenScreen tCard = Card();
  SetClockBack();
  TapOn(tCard.Face(0));
  EXPECT_TRUE(miHost.Take<Tavorin_pb::CSUseItem>(Cmd_CSUseItem));
}

TEST_F(PofcInfoCards, TheOwnIdIsCopiedAfterASecond) {
  miHost.miUsers[Local_Self] = {{"sShowId", "111"}};
  Enter();
  TouchAt(Popup("pofcotherinfoselfpag", UserCard{.uuid = Local_Self}).Get("idtext"), stage::Touch::Began);
  miHost.miCalls.clear();
  SetClockBack();
  // The touch began above and is not released, so it counts as held for just over a second. What
  // is copied is the shown id 111, not the uuid 1001.
  Seconds(1.03f);
  EXPECT_EQ(miHost.miCalls, std::vector<std::string>{"CopyStringToClipBoard 111"});
}

TEST_F(PofcInfoCards, TheEditorAnnouncesItsUnsavedTag) {
  Enter();
  std::string tHeard;
  Desk().GetEventMgr().AddListen(MSG_TYPE_ENUM_POFC_GET_INPUT_LOCAL_TEXT_MSG, [&](Event& aiEvent) {
    // The comma appends the text and then returns 0, which lets the event go on to other
    // listeners.
    return tHeard += aiEvent.miData.as<InputText>()->miText, 0;
  });
  const OpenScreen tEditor = Popup("pofccommoninputpag", RemarkInput{Local_Other, "", "", false});
  EXPECT_TRUE(tEditor.IsEnabled("savebutton")) << "an opening that is not the normal one";
  tEditor.Tap("tagtextfield");
  miStage->type("fouls");
  tEditor.Tap("cancelbutton");
  Frames();
  EXPECT_EQ(tHeard, "fouls");
}

TEST_F(PofcInfoCards, TheCreatorsPageSendsPineapplesRequests) {
  EnterAsCreator();
  const OpenScreen tDialog = Popup("pofcsettingpag");
  EXPECT_THROW(tDialog.Get("pushbutton"), std::runtime_error);
  for (const char* tControl : {"advancebutton", "controlintocheckbox", "pausebutton"}) tDialog.Tap(tControl);
  // Dismissing the room asks first, whereas buy-in control and pause are sent by the tap alone.
  TapAndConfirm(tDialog, "dismissbutton");
  EXPECT_EQ(Sent<TavorinOFC_pb::CSSetOfcBuyinControlState>(Cmd_CSSetOfcBuyinControlState),
            "uuid: 1001 lGameRoomId: 5000 bBuyinControl: 1");
  EXPECT_EQ(Sent<TavorinOFC_pb::CSPauseOfcGame>(Cmd_CSPauseOfcGame),
            "uuid: 1001 lGameRoomId: 5000 bPauseGame: 1");
  EXPECT_EQ(Sent<TavorinOFC_pb::CSCancelOfcGame>(Cmd_CSCancelOfcGame), "uuid: 1001 lGameRoomID: 5000");
}

}  // namespace

}  // namespace tableclient
