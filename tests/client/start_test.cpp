// The client as an app meets it: its callbacks, and an error in a tap.
#include <stdexcept>

#include "stage/controls.h"
#include "support/testclient.h"

namespace tableclient {

namespace {

using ClientStart = TestClient;

// The lists are compared in order, so a callback that is missing, added, registered twice or moved
// fails the test. The spelling counts letter by letter, as in SingnalValueScrphandler: an app
// finds a callback by this very text.
TEST_F(ClientStart, RegistersItsCallbacksInTheirOrder) {
  Start();
  const std::vector<std::string> tNames = {"Requestscrphandler",
                                           "StartGamehandler",
                                           "StopGamehandler",
                                           "UpdateHeadImghandler",
                                           "NoConnecthandler",
                                           "HttpRequestscrphandler",
                                           "UpdateRemarksStrhandler",
                                           "ShopToGamehandler",
                                           "UpdateUserBaseInfoDataScrphandler",
                                           "KickOutPushScrpHandler",
                                           "UpdatekVersionScrpHandler",
                                           "GetIsSitDownScrpHandler",
                                           "GetCurGameRoomIdScrpHandler",
                                           "GetCurClubIdScrpHandler",
                                           "SngControlBuyinMsgScrpHandler",
                                           "ClearGameScrpHandler",
                                           "IsUpdatekVersionProceedScrpHandler",
                                           "UpdateFriendUserDataHandler",
                                           "GetVersionScrpHandler",
                                           "SingnalValueScrphandler",
                                           "DidEnterBackgroundHandler",
                                           "WillEnterForegroundHandler",
                                           "AudioPlayerDidStartPlayinghandler",
                                           "AudioPlayerCancelOperationhandler",
                                           "AudioPlayerDidFinishPlayinghandler",
                                           "NotifyScrpHandler",
                                           "CommentOnOffScrphandler",
                                           "GetFaceDataScrpHandler",
                                           "PlayFaceScrpHandler"};
  EXPECT_EQ(miHost.miHandlerNames, tNames);
}

// An error thrown by a click handler has to end in the log, without reaching the caller of tap or
// making the button useless.
TEST_F(ClientStart, GoesOnAfterAnErrorInATap) {
  Start();
  const auto tScene = stage::Node::create();
  const auto tButton = stage::Button::create("", "");
  // The tap below looks the button up by this name.
  tButton->setName("faulty");
  tButton->setSize({100, 100});
  tButton->setPosition({200, 200});
  int tTaps = 0;
  tButton->onClick([&](stage::Widget&) {
    // The count goes up before the error is thrown, so a tap that fails is counted too.
    ++tTaps;
    throw std::runtime_error("no such widget");
  });
  tScene->addChild(tButton);
  // The button gets a scene of its own, so nothing of the client's screens can lie over it and
  // take the tap.
  miStage->runScene(tScene);

  std::string tLog;
  // The sink writes to a local string, so it has to be taken away again before the test ends.
  logging::SetSink([&](std::string_view aiLine) { tLog += aiLine; });
  EXPECT_TRUE(miStage->tap("faulty"));
  // The second tap is the point of the test: it arrives only if the first error has left the
  // button and the stage working.
  EXPECT_TRUE(miStage->tap("faulty"));
  logging::SetSink({});
  EXPECT_EQ(tTaps, 2);
  // The text of the exception has to follow the prefix unchanged, since it is what tells one error
  // from another.
  EXPECT_NE(tLog.find("SCRP ERROR: no such widget"), std::string::npos);
}

}  // namespace

}  // namespace tableclient
