// The heads at every game's table, as the host gets hold of their pictures.
#include <algorithm>
#include <map>
#include <string>
#include <tuple>
#include <vector>

#include <gtest/gtest.h>

#include "comm/table/headsprites.h"
#include "desktop/checkout.h"
#include "desktop/desktophost.h"
#include "globaldefine.h"
#include "stage/stage.h"
#include "tableclient.h"

namespace tableclient {

namespace {

// Hands out an empty frame until the test sets a picture, and counts how often each one is asked
// for.
class SlowHost : public DesktopHost {
 public:
  using DesktopHost::DesktopHost;
  void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
    // The handler is copied before it is moved on to the base class, so that the test can call it
    // as well.
    if (aiName == "UpdateHeadImghandler") miOnHead = aiHandler;
    DesktopHost::SetBingscrphandler(aiName, std::move(aiHandler));
  }
  stage::Frame GetHeadTexture(std::int64_t aiUuid, const std::string& aiUrl, int, float aiWidth,
                              float) override {
    // Counted per player, address and width, so the same head asked for in another width does not
    // count as a repeat.
    miMostAsked = std::max(miMostAsked, ++miAsked[{aiUuid, aiUrl, aiWidth}]);
    return miPicture;
  }
  stage::Frame miPicture;  // everybody's
  std::map<std::tuple<std::int64_t, std::string, float>, int> miAsked;
  int miMostAsked = 0;  // for the same picture
  HostHandler miOnHead;
};

void CollectHeads(const stage::Node& aiNode, std::vector<const stage::Texture*>& aiHeads) {
  // An invisible node hides its children too, so the whole branch is left out.
  if (!aiNode.visible()) return;
  const auto* tSprite = dynamic_cast<const stage::Sprite*>(&aiNode);
  if (tSprite && aiNode.name() == "headiconimage") aiHeads.push_back(tSprite->frame().texture.get());
  for (const stage::NodePtr& tChild : aiNode.children()) CollectHeads(*tChild, aiHeads);
}

class Heads : public testing::TestWithParam<const char*> {};
INSTANTIATE_TEST_SUITE_P(, Heads, testing::Values("stud", "pineapple", "cowboy"));

TEST_P(Heads, AreSilhouettesUntilTheirPicturesCome) {
  stage::Stage tStage({.frame = {1080, 1920}});
  SlowHost tHost({.miTable = {.miGame = GetParam()}});
  const TableClient tClient(InCheckout(), 1);
  tHost.OpenTable(G_LANGUAGE_ENGLISH);
  const auto tPlayer = tHost.MakePlayer();
  // 500 frames of 16 milliseconds are 8 seconds of play, time enough for heads to appear at the
  // table.
  for (int tFrame = 0; tFrame < 500; ++tFrame) {
    tHost.Advance(tFrame * 16);
    tStage.step(0.016f);
    tPlayer->Play();
  }
  const auto tShown = [&] {
    std::vector<const stage::Texture*> tHeads;
    CollectHeads(*tStage.scene(), tHeads);
    return tHeads;
  };
  const std::size_t tCount = tShown().size();
  ASSERT_GE(tCount, 3u);
  // Every head has to hold the very texture of the default picture, not just one that looks like
  // it.
  EXPECT_EQ(tShown(), std::vector(tCount, stage::loadFrame(DEFAULT_HEAD).texture.get()));
  // The empty answer must not make the table ask again in each frame: one request per picture is
  // all.
  EXPECT_EQ(tHost.miMostAsked, 1);

  const std::uint8_t tPixel[4] = {};
  tHost.miPicture = stage::makeFrame(1, 1, tPixel);
  // Tells the table of a new picture for the own player and then for each member of the club, as
  // everybody at the table may have a head on show.
  tHost.miOnHead({tHost.GetUuid()});
  for (const Club::User& tMember : tHost.GetClub().GetMembers()) tHost.miOnHead({tMember.uuid()});
  EXPECT_EQ(tShown(), std::vector(tCount, tHost.miPicture.texture.get()));
  // The news allows one more request for each picture, and no more than that.
  EXPECT_EQ(tHost.miMostAsked, 2);
}

}  // namespace

}  // namespace tableclient
