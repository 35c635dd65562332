// The editor of alias and tag.
#include "crbpoker/otherinfo/fixture.h"

namespace tableclient {

namespace {

// Types aliases and tags into the editor that opens from a player's card, saves them, and compares
// what is sent with what the host knows and what was saved before. Edit() opens card and editor,
// Type() adds keys to one of the boxes, and Save() taps the button and returns the request as
// text. AnswerSave() then plays the server for the save whose number is in miSeqNo. The tests are
// mostly about the time between a save and its answer, and about news from the host while somebody
// is typing.
class CrbEditor : public CrbCards {
 protected:
  void Edit(std::int64_t aiUuid) {
    Show(aiUuid);
    Card().Tap("remarktext");
    Frames();
  }
  void Type(const char* aiField, const std::string& aiKeys) {
    Editor().Tap(aiField);
    // The cursor goes to the end, so keys are appended and each \b takes one character off the old
    // text.
    miStage->press(stage::EditKey::End);
    miStage->type(aiKeys);
  }
  std::string Save(std::int64_t aiUuid, const std::string& aiAliasKeys, const std::string& aiTagKeys) {
    Edit(aiUuid);
    Type("remarktextfield", aiAliasKeys);
    Type("tagtextfield", aiTagKeys);
    return Save();
  }
  // "alias|tag" as it was sent.
  std::string Save() {
    Editor().Tap("savebutton");
    Frames(2);
    // The number has to be read before Take() removes the request. If nothing was sent, miSeqNo
    // keeps its old value.
    for (const std::int64_t tSeqNo : miHost.SeqNosOf(TavorinCmd_pb::Cmd_CSRemarkUserNickName))
      miSeqNo = tSeqNo;
    const auto tRequest =
        miHost.Take<TavorinHttpUser_pb::CSRemarkUserNickName>(TavorinCmd_pb::Cmd_CSRemarkUserNickName);
    return tRequest ? tRequest->salias() + "|" + tRequest->sremarcontent() : "nothing";
  }
  // The answer names Ann whoever was saved; it is miSeqNo that ties it to a save. A test can set
  // that back to answer an earlier one.
  void AnswerSave(int aiError = 0) {
    TavorinHttpUser_pb::SCRemarkUserNickNameRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.set_remarkuuid(Local_Ann);
    tAnswer.set_eerrcode(aiError);
    Receive(TavorinCmd_pb::Cmd_SCRemarkUserNickNameRsp, tAnswer, miSeqNo);
  }
  std::int64_t miSeqNo = 0;  // of the last save
  static std::string Times(int aiCount, const std::string& aiText) {
    return aiCount == 0 ? "" : aiText + Times(aiCount - 1, aiText);
  }
};

TEST_F(CrbEditor, SaveIsEnabledWhileEitherBoxDiffers) {
  miHost.miPlatform = CClientPlatform::Platform::Android;
  Open(Seats());
  Frames(3);
  Edit(Local_Ann);
  EXPECT_EQ(Editor().Text("remarknumtext"), "( 3/16 )");
  EXPECT_FALSE(Editor().IsEnabled("savebutton"));
  for (const char* tKey : {"a", "b", "c"}) miStage->type(tKey);  // the alias has the keyboard
  EXPECT_TRUE(Editor().IsEnabled("savebutton"));
  // The tag is as it was, but the alias still has abc at its end, and that keeps the button on.
  Type("tagtextfield", "x\b");
  EXPECT_TRUE(Editor().IsEnabled("savebutton"));
  // Takes the three letters off again, so both boxes are as they began. The line break adds
  // nothing.
  Type("remarktextfield", "\b\b\b\n");
  EXPECT_FALSE(Editor().IsEnabled("savebutton"));

  // Unlike the card, the editor stays open when the tap is outside it.
  TapOn(Editor().Get("Image_1"), {0.5f, -0.5f});
  Frames();
  ASSERT_TRUE(Editor().IsOpen());
  Editor().Tap("cancelbutton");
  Frames();
  EXPECT_FALSE(Editor().IsOpen());
  EXPECT_TRUE(Card().IsOpen());
  EXPECT_TRUE(miHost.miRequests.empty());
}

TEST_F(CrbEditor, SendsWhatIsWithinTheLimits) {
  constexpr std::int64_t tLongName = 9, tBrokenName = 10, tBrokenAlias = 11;
  miHost.miUsers[tLongName] = {{"name", Times(10, "长")}};
  miHost.miUsers[tBrokenName] = {{"name", "Eve\n\t"}};  // of which the box takes only a part
  miHost.miUsers[tBrokenAlias] = {{"name", "Mallory"}, {"sAlias", "Eve\n\t"}};
  // An ideograph counts two and a letter one, so eight 王 fill the 16 of the alias and twenty 松 the
  // 40 of the tag. One letter more, the A left of Ann or the a after 松, makes 17 or 41, and
  // nothing is sent. A box that was left alone sends the stored alias, even an empty one, and not
  // the name it shows; so a name of ten ideographs, 20 wide, doesn't block the save.
  const struct {
    std::int64_t miUuid;
    std::string miAliasKeys, miTagKeys, miSent;
  } tCases[] = {
      {Local_Ann, "", "loose", "|loose"},
      {tLongName, "", "loose", "|loose"},
      {tBrokenName, "", "loose", "|loose"},
      {tBrokenAlias, "", "loose", "Eve\n\t|loose"},
      {Local_Bob, "", "!", "老王%s|<b>tight!"},
      {Local_Ann, "x\b", "loose", "Ann|loose"},
      {Local_Ann, "xy\b\b", "loose", "|loose"},  // undone by the third change
      {Local_Bob, Times(4, "\b"), Times(8, "\b"), "|"},
      {Local_Ann, "\b\b\b" + Times(8, "王"), Times(20, "松"), Times(8, "王") + "|" + Times(20, "松")},
      {Local_Ann, "\b\b" + Times(8, "王"), "", "nothing"},
      {Local_Ann, "", Times(20, "松") + "a", "nothing"},
      {Local_Spectator, "", "unknown", "|unknown"},  // whom the host doesn't know
  };
  for (const auto& tCase : tCases) {
    EXPECT_EQ(Save(tCase.miUuid, tCase.miAliasKeys, tCase.miTagKeys), tCase.miSent);
    AnswerSave();
    // A refused save leaves the editor open, and an answered one closes it.
    ASSERT_EQ(Editor().IsOpen(), tCase.miSent == "nothing");
    EXPECT_EQ(Card().IsOpen(), miDesk->GetGameRoom()->GetStateStandby(tCase.miUuid))
        << "it goes with a player who has no seat";
    if (!Editor().IsOpen()) continue;
    EXPECT_EQ(TakeLog().back(),
              "crbweaktipspag open " + miDesk->GetThemeTables().Text("STR_TEXT_REMARK_TIPS"));
    Editor().Tap("cancelbutton");
    Frames();
  }
}

TEST_F(CrbEditor, BeginsWithWhatWasSavedLastAlsoBeforeItsAnswer) {
  // Three \b remove Ann, the name that stands in the box, before Shark is typed.
  EXPECT_EQ(Save(Local_Ann, "\b\b\bShark", ""), "Shark|");
  const std::int64_t tFirst = miSeqNo;
  EXPECT_EQ(Save(Local_Bob, "", "!"), "老王%s|<b>tight!") << "that was another player's";
  EXPECT_EQ(Save(Local_Ann, "", "loose"), "Shark|loose");
  // Answers the first save alone. The later one for Ann is still under way, and the next edit has
  // to begin with it.
  miSeqNo = tFirst;
  AnswerSave();
  EXPECT_EQ(Save(Local_Ann, "!", ""), "Shark!|loose");

  // Error 10 refuses the last save, the one with Shark!, so the next edit goes back to Shark and
  // loose.
  AnswerSave(10);
  Send(GAME_MSG_CLOSE_PAG, {}, "errorpag");
  EXPECT_EQ(Save(Local_Ann, "", "!"), "Shark|loose!") << "the one before may still be stored";

  // Six seconds later the unanswered saves no longer count, and the editor begins with the host's
  // data: Ray and an empty tag.
  Seconds(6);
  miHost.miUsers[Local_Ann]["sAlias"] = "Ray";  // the answer came while the app was away
  EXPECT_EQ(Save(Local_Ann, "", "calm"), "Ray|calm");
}

TEST_F(CrbEditor, ASaveWhoseAnswerIsLateTakesNothingFromALaterOne) {
  EXPECT_EQ(Save(Local_Bob, "!", ""), "老王%s!|<b>tight");
  EXPECT_EQ(Save(Local_Ann, "\b\b\bShark", ""), "Shark|");
  EXPECT_EQ(Save(Local_Ann, "", "loose"), "Shark|loose");
  // The host already knows what both of Ann's saves wrote when the answer to the second arrives.
  // Her first save and Bob's stay unanswered, and the last line checks that Bob's alias is still
  // remembered.
  miHost.miUsers[Local_Ann].update({{"sAlias", "Shark"}, {"remark", "loose"}});
  AnswerSave();
  EXPECT_EQ(Save(Local_Ann, "!", ""), "Shark!|loose");
  EXPECT_EQ(Save(Local_Bob, "", "!"), "老王%s!|<b>tight!");
}

TEST_F(CrbEditor, FollowsTheHostsNewsButForWhatIsBeingWritten) {
  Edit(Local_Bob);
  Type("remarktextfield", "!\b");  // he isn't writing there any more
  Type("tagtextfield", "!");
  // The alias box is back at its old text and takes Rock, while the tag box keeps what is being
  // typed in place of calm.
  miHost.miUsers[Local_Bob].update({{"sAlias", "Rock"}, {"remark", "calm"}});
  miHost.Callback("UpdateRemarksStrhandler", {Local_Bob});
  Frames();
  EXPECT_EQ(Card().Text("nametext"), "Rock");
  EXPECT_EQ(Save(), "Rock|<b>tight!");
  AnswerSave();

  Edit(Local_Bob);
  Type("remarktextfield", "!");
  // The same with the boxes changed over: the alias is being written and stays, and the untouched
  // tag becomes wild.
  miHost.miUsers[Local_Bob].update({{"sAlias", "Ace"}, {"remark", "wild"}});
  miHost.Callback("UpdateRemarksStrhandler", {Local_Bob});
  EXPECT_EQ(Save(), "Rock!|wild");
}

// Until then it knows neither alias nor tag, and must not save that there are none.
TEST_F(CrbEditor, TakesTheNotesOfWhomTheHostLearnsOfLater) {
  Edit(Local_Spectator);
  Type("tagtextfield", "loose");
  // The untouched alias box takes Shark, so the save doesn't wipe it, and the typed tag wins over
  // tight.
  miHost.miUsers[Local_Spectator] = {{"name", "Eve"}, {"sAlias", "Shark"}, {"remark", "tight"}};
  miHost.Callback("UpdateUserBaseInfoDataScrphandler", {Local_Spectator});
  Frames(2);
  EXPECT_EQ(Save(), "Shark|loose");
}

TEST_F(CrbEditor, AnAliasWhoseAnswerCameWhileTheAppWasAwayIsShown) {
  Edit(Local_Ann);
  Type("remarktextfield", "\b\b\bShark");
  EXPECT_EQ(Save(), "Shark|");
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.miUsers[Local_Ann]["sAlias"] = "Shark";
  AnswerSave();
  // The seat and the open card have to catch up after the return, since the answer came while
  // nothing was drawn.
  miHost.Callback("WillEnterForegroundHandler");
  AnswerRoom(*miRoom);
  Frames(2);
  EXPECT_TRUE(HeadOf("Shark"));
  EXPECT_EQ(Card().Text("nametext"), "Shark");
}

TEST_F(CrbEditor, OpensFromEveryPartOfTheTagButNotWhenTheFingerSlidesOff) {
  Show(Local_Ann);
  const auto tPen = [&] {
    // The pressed picture may lie in the same texture, so its place there is compared as well.
    const stage::Frame& tFrame = Card().Get<stage::Image>("remarkimage").frame();
    return std::pair(tFrame.texture, tFrame.part.origin);
  };
  const auto tNormal = tPen();
  TouchAt(Card().Get("remarkimage"), stage::Touch::Began);
  EXPECT_NE(tPen(), tNormal);
  TouchAt(Card().Get("nametext"), stage::Touch::Ended);
  EXPECT_EQ(tPen(), tNormal);
  EXPECT_FALSE(Editor().IsOpen());
  for (const char* tPart : {"remarkimage", "niltext"}) {
    Card().Tap(tPart);
    ASSERT_TRUE(Editor().IsOpen()) << tPart;
    Editor().Tap("cancelbutton");
    Frames();
  }
}

TEST_F(CrbEditor, TheHostsCountHoldsWhereItHasOne) {
  // Anna would count four, but the host's 17 is taken instead. That is above 16 and blocks the
  // save, while the empty tag still counts 0.
  miHost.miRemarksWidth = 17;
  Edit(Local_Ann);
  Type("remarktextfield", "a");
  EXPECT_EQ(Editor().Text("remarknumtext"), "( 17/16 )");
  EXPECT_EQ(Editor().Text("tagnumtext"), "( 0/40 )");
  EXPECT_EQ(Save(), "nothing");
}

}  // namespace

}  // namespace tableclient
