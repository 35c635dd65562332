// What the desktop's host does for the client: packets, head pictures, settings and documents.
#include "desktop/desktophost.h"

#include <gtest/gtest.h>

#include "comm/desk/gamedeskbase.h"
#include "crbpoker/game/gameroomcrb.h"
#include "desktop/checkout.h"
#include "desktop/club/readmessage.h"
#include "globaldefine.h"
#include "hub.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/controls.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "support/folder.h"
#include "support/practicetable.h"
#include "tableclient.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// A packet, an HTTP request and a reconnect are sent without a frame between them. None may be
// answered from within its own call; the next Advance hands out all three answers, in the order of
// asking.
TEST(DesktopHost, AnswersBetweenFramesInPacketsThatItCanDecipher) {
  DesktopHost tHost({});
  std::vector<TavorinCommon_pb::Package> tPackages;
  // The handler is given the whole package in serialized form as its first argument, and the test
  // keeps each one to look into later.
  tHost.SetBingscrphandler("Requestscrphandler", [&](const HostArguments& aiArguments) -> HostValue {
    tPackages.push_back(ReadMessage<TavorinCommon_pb::Package>(std::get<std::string>(aiArguments[0])));
    return {};
  });
  TavorinCRB_pb::CSEnterCrbGameRoom tEnter;
  tEnter.set_uuid(tHost.GetUuid());
  tHost.SendPacket(Cmd_CSEnterCrbGameRoom, tEnter.SerializeAsString());
  TavorinHttpUser_pb::CSGetUserInfoV4 tAsk;
  tAsk.set_uuid(tHost.GetUuid());
  tAsk.set_lgetuuid(tHost.GetUuid());
  // The number returned here is the only link between the request and its answer, so it is kept
  // for the comparison below.
  const std::int64_t tSeqNo = tHost.SendHttpPacket(Cmd_CSGetUserInfoV4, tAsk.SerializeAsString());
  tHost.GetClub().Reconnect();
  EXPECT_TRUE(tPackages.empty());
  tHost.Advance(16);
  ASSERT_EQ(tPackages.size(), 3u);

  // Only an HTTP answer tells which request it answers.
  EXPECT_EQ(tPackages[0].iseqno(), 0);
  EXPECT_EQ(tPackages[1].iseqno(), tSeqNo);
  EXPECT_EQ(tPackages[2].iseqno(), 0);
  TavorinCRB_pb::SCEnterCrbGameRoomRsp tRoom;
  // Bytes that are still enciphered may fail to parse, or may parse by chance into something
  // without players. Either will do, so the test only rules out that both succeed.
  EXPECT_FALSE(tRoom.ParseFromString(tPackages[0].body()) &&
               tRoom.stcrbgameroominfo().vcrbusergameinfonet_size());
  // The two ways of deciphering aren't interchangeable here: the room's answer goes through
  // TeadeCode, the one to the reconnect through StaticTeadeCode.
  ASSERT_TRUE(tRoom.ParseFromString(tHost.TeadeCode(tPackages[0].body())));
  EXPECT_EQ(tRoom.stcrbgameroominfo().vcrbusergameinfonet_size(), 6);
  Tavorin_pb::SCReconnectRsp tReconnect;
  ASSERT_TRUE(tReconnect.ParseFromString(tHost.StaticTeadeCode(tPackages[2].body())));
  EXPECT_TRUE(tReconnect.has_eerrcode());
}

TEST(DesktopHost, OpensTheTableInTheClient) {
  stage::Stage tStage({.frame = {1080, 1920}});
  DesktopHost tHost({});
  const TableClient tClient(InCheckout(), 1);
  tHost.OpenTable(G_LANGUAGE_ENGLISH);
  // Host and stage go on in step, 16 ms for the one and 0.016 s for the other. That makes 313
  // frames, the last at 4992 ms, by which time the room has to be taking bets.
  for (std::int64_t tClock = 0; tClock < 5000; tClock += 16) {
    tHost.Advance(tClock);
    tStage.step(0.016f);
  }
  const auto* tDesk = G_Hub->GetGameDesk(Club::ROOM_ID);
  ASSERT_TRUE(tDesk);
  EXPECT_EQ(static_cast<const gameroomcrb*>(tDesk->GetGameRoom())->GetGameRoomState(),
            TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_BET);
}

TEST(DesktopHost, LoadsHeadPicturesOverHttpsOnly) {
  std::vector<std::string> tLoaded;
  // The loader only notes what it is asked for and returns no picture, so the test needs no
  // network.
  DesktopHost tHost({.miLoadPicture = [&](const std::string& aiUrl) {
    tLoaded.push_back(aiUrl);
    return std::optional<stage::Frame>();
  }});
  // "httpsfoo" begins with the right letters but isn't an HTTPS address, so a look at the first
  // five characters wouldn't be enough.
  for (const char* tUrl : {"", "/etc/passwd", "../../key.png", "file:///etc/passwd",
                           "http://example.org/a.png", "httpsfoo", "https://example.org/a.png"}) {
    tHost.GetHeadTexture(1, tUrl, 1, 100, 100);
  }
  EXPECT_EQ(tLoaded, std::vector<std::string>{"https://example.org/a.png"});
}

TEST(DesktopHost, GivesEachPlayerAHeadOfItsOwn) {
  stage::setSearchPaths({InCheckout("/res")});
  DesktopHost tHost({});
  const auto tHead = [&](const std::string& aiUrl) {
    return tHost.GetHeadTexture(0, aiUrl, 1, 100, 100).texture;
  };
  // A set of texture pointers shrinks when two heads are the same. With 8 members it must hold 10:
  // theirs, the user's own and the one for an empty address.
  std::set tHeads = {tHead(""), tHead(tHost.GetUserBaseInfoData(tHost.GetUuid())["url"])};
  for (const Club::User& tMember : tHost.GetClub().GetMembers()) tHeads.insert(tHead(tMember.strcover()));
  EXPECT_EQ(tHeads.size(), tHost.GetClub().GetMembers().size() + 2);
  EXPECT_FALSE(tHeads.contains(nullptr));
  // This path would lead to an existing kind of head if ".." were followed. It gets the same head
  // as an empty address instead.
  EXPECT_EQ(tHead("https://club.invalid/practice/heads/../heads/man1.png"), tHead(""));
}

TEST(DesktopHost, KeepsWhatThePlayerSetsAtTheTable) {
  const Folder tFolder;
  stage::setWritablePath(tFolder.path);
  TavorinHttpUser_pb::CSSetTableTheme tTheme;
  tTheme.set_iordinal(3);
  // This host lives for one statement and gets no Advance, so the theme has to be stored without
  // waiting for a frame. The second host below can know it only from the folder.
  DesktopHost({}).SendHttpPacket(Cmd_CSSetTableTheme, tTheme.SerializeAsString());
  stage::setWritablePath(tFolder.path);  // as a new start reads it
  EXPECT_EQ(DesktopHost({}).GetGameGlobalSetting()["TableTheme"], "3");
  stage::setWritablePath({});
}

TEST(DesktopWebView, KeepsItsDocumentOutOfTheSceneAndReadsItAgainByAReload) {
  PracticeTable tTable({1080, 1920});
  const auto tView = stage::WebView::create({1000, 1000});
  tView->load(InCheckout("/res/crbpoker/rules/eng.html"));
  tTable.miStage.scene()->addChild(tView);
  // Holding the old page also keeps its address in use, so the page made by the reload can't be
  // taken for it.
  const stage::NodePtr tPage = tView->children().at(0);
  tView->removeFromParent();
  tTable.miStage.scene()->addChild(tView);
  EXPECT_EQ(tView->children().at(0), tPage);
  tView->reload();
  EXPECT_NE(tView->children().at(0), tPage);
}

}  // namespace

}  // namespace tableclient
