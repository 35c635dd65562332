/*
 * Plays the server's part for the tests of the table and reads the scene back as short texts. The
 * helpers share the room in miRoom: SetState and Settle change it alone, while Result and
 * NextBetting also announce it, so a test can choose when and by what message the scene learns of
 * a change. What the client sends is read from the host's list of requests. Widgets are reached by
 * their names through Find, on which the readers of texts, pictures, coins and cards rest.
 */
#include "scene.h"

#include <numeric>

#include <fmt/ranges.h>

#include "cowboypoker/game/mainscene/betareaconfig.h"
#include "desktop/club/readmessage.h"
#include "stage/digits.h"
#include "support/fingers.h"

namespace tableclient {

// Cells count from 1, the config's entries from 0.
int PositionOf(Cell aiCell) { return cowboy::LOCAL_BetAreaConfig[aiCell - 1].betposition; }

namespace {

// The position must belong to one of CELLS, as the found place is read unchecked.
Cell CellOf(int aiPosition) { return *std::ranges::find(CELLS, aiPosition, PositionOf); }

}  // namespace

CowboyScene::CowboyScene() {
  for (auto& tTerms : *Base().mutable_stcowboyoddsandlimitinfos()->mutable_vcowboyoddsandlimitinfo()) {
    tTerms.set_iodd(195);
    tTerms.set_ibetupperlimit(LIMIT);
  }
  for (const std::int64_t tUuid : {ME, std::int64_t{2}}) Pay(tUuid, 1000'00);
  UserOf(2).set_ltotalbets(1);
  miRoom.set_ihandid(10);
}

void CowboyScene::SetState(int aiState) {
  miRoom.set_egamestate(aiState);
  // The countdown runs from this time, so a test calls this at the moment when the betting is to
  // begin.
  if (aiState == GAME_STATE_BETTING) miRoom.set_lbetstarttime(miHost.miClock);
}

// The first five cards are the table's, the next two the cowboy's, the last two the cowgirl's.
// Winners are added to those in the room and bets are paid at once, so a second call in the same
// hand would pay again.
void CowboyScene::Settle(const std::string& aiCards, std::vector<Cell> aiWinners) {
  SetState(GAME_STATE_RESULT);
  const std::vector<int> tIds = Ids(aiCards);
  Cards({tIds.begin(), tIds.begin() + 5}, {tIds[5], tIds[6]}, {tIds[7], tIds[8]});
  for (const Cell tCell : aiWinners) miRoom.add_vwinbetposition(PositionOf(tCell));
  for (auto& tUser : *miRoom.mutable_vcowboyusergameinfonet()) {
    for (const auto& tBet : tUser.stcowboybetinfos().vcowboybetinfo()) {
      if (std::ranges::count(aiWinners, CellOf(tBet.ebetposition())) == 0) continue;
      // Pays the stake and 1.95 times as much: 1'00 gives 2'95. The rate stays the same if a test
      // sets other odds.
      tUser.set_lremainchip(tUser.lremainchip() + tBet.lbet() * 295 / 100);
    }
  }
}

void CowboyScene::Enter(bool aiIsLandscape) {
  CowboyTable::Enter(aiIsLandscape);
  Frames(4);
  Desk().GetEventMgr().AddListen(GAME_MSG_POPUP_PAG, [this](Event& aiEvent) {
    miOpened.push_back(aiEvent);
    return 0;
  });
}

void CowboyScene::NextBetting() {
  // The waits let the running result end, the cards be dealt and the betting open before the next
  // step.
  Seconds(4.1f);
  NextHand();
  SetState(GAME_STATE_PREFLOP);
  Announce();
  Seconds(3.1f);
  SetState(GAME_STATE_BETTING);
  Announce();
  Seconds(1.1f);
}

void CowboyScene::Result(const std::string& aiCards, std::vector<Cell> aiWinners) {
  Settle(aiCards, std::move(aiWinners));
  Announce();
}

void CowboyScene::SendHistory(const std::vector<CowBoyHandResultInfo>& aiHands) {
  SCGetCowBoyLastNHandResultRsp tRsp;
  tRsp.set_lgameroomid(ROOM);
  tRsp.mutable_vcowboyhandresultinfo()->Assign(aiHands.begin(), aiHands.end());
  Receive(Cmd_SCGetCowBoyLastNHandResultRsp, tRsp);
}

std::vector<CowboyScene::SentBet> CowboyScene::SentBets() const {
  std::vector<SentBet> tBets;
  for (const auto& tRequest : miHost.miRequests) {
    if (tRequest.miCommand != Cmd_CSBetInCowBoyGameRoom || !tRequest.miIsHttp) continue;
    tBets.push_back({tRequest.miSeqNo, ReadMessage<CSBetInCowBoyGameRoom>(tRequest.miBytes)});
  }
  return tBets;
}

// Gives cells and coins, as 1:100+100 for two coins of 1 on BOY, with a blank between cells, and
// checks on the way that the coins add up to the amount of the bet.
std::string CowboyScene::LastBet() const {
  const auto tSent = SentBets();
  if (tSent.empty()) return "none";
  std::vector<std::string> tCells;
  for (const auto& tBet : tSent.back().miRequest.stcowboybetinfos().vcowboybetinfo()) {
    EXPECT_EQ(tBet.lbet(), std::accumulate(tBet.vbets().begin(), tBet.vbets().end(), std::int64_t{}));
    tCells.push_back(fmt::format("{}:{}", int{CellOf(tBet.ebetposition())}, fmt::join(tBet.vbets(), "+")));
  }
  return fmt::format("{}", fmt::join(tCells, " "));
}

int CowboyScene::CountSent(int aiCommand) const {
  return static_cast<int>(
      std::ranges::count(miHost.miRequests, aiCommand, &RecordingHost::Request::miCommand));
}

void CowboyScene::Book(const SentBet& aiBet) {
  for (const auto& tBet : aiBet.miRequest.stcowboybetinfos().vcowboybetinfo()) {
    for (const std::int64_t tAmount : tBet.vbets()) Bet(ME, CellOf(tBet.ebetposition()), tAmount);
  }
}

stage::Node* CowboyScene::Find(Names aiNames) const {
  stage::Node* tNode = miStage->scene();
  // Each name is looked for below the node of the one before; once one is missing, the result is
  // null.
  for (const std::string_view tName : aiNames) tNode = tNode ? tNode->find(tName) : nullptr;
  return tNode;
}

std::string CowboyScene::Text(Names aiNames) const {
  // A hidden widget reads as a dash, whatever text it still holds.
  if (!Shows(aiNames)) return "-";
  if (auto* tButton = dynamic_cast<stage::Button*>(Find(aiNames))) return tButton->title().text();
  if (const auto* tDigits = dynamic_cast<stage::Digits*>(Find(aiNames))) return tDigits->text();
  return dynamic_cast<stage::Text&>(*Find(aiNames)).text();
}

bool CowboyScene::HasPicture(Names aiNames, std::string_view aiFile) const {
  const auto* tSprite = dynamic_cast<stage::Sprite*>(Find(aiNames));
  const stage::Frame& tFrame =
      tSprite ? tSprite->frame() : dynamic_cast<stage::Image&>(*Find(aiNames)).frame();
  // Without the check for a texture, a widget with no picture would match a file that failed to
  // load.
  return Shows(aiNames) && tFrame.texture && tFrame.texture == stage::loadFrame(aiFile).texture;
}

std::string CowboyScene::Label(Cell aiCell, std::string_view aiWidget) const {
  return Text({fmt::format("betlabels{}", int{aiCell}), aiWidget});
}

std::string CowboyScene::Tip(Cell aiCell) const {
  const std::string tTip = fmt::format("wintip{}", int{aiCell});
  if (Shows({tTip, "bigwinnode"})) return "big " + Text({tTip, "bigwintext"});
  return (Shows({tTip, "reduceimg"}) ? "lost " : "") + Text({tTip, "numtext"});
}

std::vector<stage::Node*> CowboyScene::Coins() const {
  std::vector<stage::Node*> tCoins;
  // The coins come layer by layer, hidden ones included.
  for (const auto& tLayer : Find({"flycoin_node"})->children()) {
    for (const auto& tCoin : tLayer->children()) tCoins.push_back(tCoin.get());
  }
  return tCoins;
}

std::string CowboyScene::ShownCards() const {
  std::vector<std::string> tRows;
  for (const char* tHolder : {"boycard_node", "publiccard_node", "cowcard_node"}) {
    std::string& tRow = tRows.emplace_back();
    for (const auto& tCard : Find({tHolder})->children()) {
      if (!tCard->shown()) continue;
      // The front is asked first, so a card that lies face down reads as b even if its mask is on.
      // A card that isn't shown leaves no letter.
      tRow += !tCard->find("frontimage")->visible() ? 'b' : tCard->find("maskimage")->visible() ? 'd' : 'F';
    }
  }
  return fmt::format("{}", fmt::join(tRows, " "));
}

void CowboyScene::Click(Names aiNames) {
  ASSERT_TRUE(Find(aiNames));
  TapAt(MiddleOf(*Find(aiNames)));
}

std::string CowboyScene::LastWeakTip() {
  Frames(2);
  const auto* tTip = miOpened.empty() ? nullptr : miOpened.back().miData.as<WeakTips>();
  // A last popup of another kind gives "none" too.
  return tTip ? tTip->miStr : "none";
}

}  // namespace tableclient
