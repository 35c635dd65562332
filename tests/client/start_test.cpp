// The client as an app meets it: its callbacks, table starts on every device, and the ways out.
#include "comm/events.h"
#include "gameglobal.h"
#include "support/testclient.h"

namespace {

using ClientStart = TestClient;

TEST_F(ClientStart, RegistersItsCallbacksInTheirOrder) {
  Start();
  const std::vector<std::string> tNames = {
      "Requestscrphandler", "StartGamehandler", "StopGamehandler", "UpdateHeadImghandler", "NoConnecthandler",
      "HttpRequestscrphandler", "UpdateRemarksStrhandler", "ShopToGamehandler", "UpdateUserBaseInfoDataScrphandler",
      "KickOutPushScrpHandler", "UpdatekVersionScrpHandler", "GetIsSitDownScrpHandler", "GetCurGameRoomIdScrpHandler",
      "GetCurClubIdScrpHandler", "SngControlBuyinMsgScrpHandler", "ClearGameScrpHandler",
      "IsUpdatekVersionProceedScrpHandler", "UpdateFriendUserDataHandler", "GetVersionScrpHandler",
      "SingnalValueScrphandler", "DidEnterBackgroundHandler", "WillEnterForegroundHandler",
      "AudioPlayerDidStartPlayinghandler", "AudioPlayerCancelOperationhandler", "AudioPlayerDidFinishPlayinghandler",
      "NotifyScrpHandler", "CommentOnOffScrphandler", "GetFaceDataScrpHandler", "PlayFaceScrpHandler"};
  EXPECT_EQ(miHost.miHandlerNames, tNames);
}

}  // namespace
