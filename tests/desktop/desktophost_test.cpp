#include "desktop/desktophost.h"

#include <gtest/gtest.h>

#include "globals/folder.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/files.h"

using namespace TavorinCmd_pb;

namespace {

TEST(DesktopHost, AnswersBetweenFramesInPacketsThatItCanDecipher) {
  DesktopHost tHost({});
  std::vector<TavorinCommon_pb::Package> tPackages;
  tHost.SetBingscrphandler("Requestscrphandler", [&](const HostArguments& aiArguments) -> HostValue {
    tPackages.emplace_back().ParseFromString(std::get<std::string>(aiArguments[0]));
    return {};
  });
  TavorinCRB_pb::CSEnterCrbGameRoom tEnter;
  tEnter.set_uuid(tHost.GetUuid());
  const std::int64_t tSeqNo = tHost.SendPacket(Cmd_CSEnterCrbGameRoom, tEnter.SerializeAsString());
  tHost.GetDealer().Reconnect();
  EXPECT_TRUE(tPackages.empty());
  tHost.Advance(16);
  ASSERT_EQ(tPackages.size(), 2u);

  EXPECT_EQ(tPackages[0].iseqno(), tSeqNo);
  TavorinCRB_pb::SCEnterCrbGameRoomRsp tRoom;
  EXPECT_FALSE(tRoom.ParseFromString(tPackages[0].body()) &&
               tRoom.stcrbgameroominfo().vcrbusergameinfonet_size());
  ASSERT_TRUE(tRoom.ParseFromString(tHost.TeadeCode(tPackages[0].body())));
  EXPECT_EQ(tRoom.stcrbgameroominfo().vcrbusergameinfonet_size(), 6);
  Tavorin_pb::SCReconnectRsp tReconnect;
  ASSERT_TRUE(tReconnect.ParseFromString(tHost.StaticTeadeCode(tPackages[1].body())));
  EXPECT_TRUE(tReconnect.has_eerrcode());
}

TEST(DesktopHost, LoadsHeadPicturesOverHttpsOnly) {
  std::vector<std::string> tLoaded;
  DesktopHost tHost({.miLoadPicture = [&](const std::string& aiUrl) {
    tLoaded.push_back(aiUrl);
    return std::optional<stage::Frame>();
  }});
  for (const char* tUrl : {"", "/etc/passwd", "../../key.png", "file:///etc/passwd",
                           "http://example.org/a.png", "httpsfoo", "https://example.org/a.png"}) {
    tHost.GetHeadTexture(1, tUrl, 1, 100, 100);
  }
  EXPECT_EQ(tLoaded, std::vector<std::string>{"https://example.org/a.png"});
}

TEST(DesktopHost, KeepsWhatThePlayerSetsAtTheTable) {
  const Folder tFolder;
  stage::setWritablePath(tFolder.path);
  TavorinHttpUser_pb::CSSetTableTheme tTheme;
  tTheme.set_iordinal(3);
  DesktopHost({}).SendHttpPacket(Cmd_CSSetTableTheme, tTheme.SerializeAsString());
  stage::setWritablePath(tFolder.path);  // as a new start reads it
  EXPECT_EQ(DesktopHost({}).GetGameGlobalSetting()["TableTheme"], "3");
  stage::setWritablePath({});
}

}  // namespace
