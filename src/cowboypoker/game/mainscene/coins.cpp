// A table may hold ten thousand coins: no bet searches among them.
#include "cowboypoker/game/mainscene/coins.h"

#include <utility>

namespace tableclient::cowboy {
namespace {
constexpr stage::Color LOCAL_SHENSUANZI_COIN_COLOR{250, 200, 200};
// From this amount on a coin's face is an ingot, and an own one flies without a spin.
constexpr std::int64_t Local_LargeCoin = 1000'00;
constexpr float Local_OwnSeconds = 0.2f, Local_OthersSeconds = 0.15f, Local_SlowSeconds = 0.3f;  // flights

struct CoinFace {
  std::int64_t miChips;
  stage::Vec2 miCorner;
};
// Whole chips and the corner of their picture in the sheet. Amounts elsewhere count hundredths of
// a chip, so FaceOf multiplies by 100 before it compares.
constexpr CoinFace LOCAL_FLYCOIN_RECT_MAP[] = {
    {1, {102, 284}},    {5, {2, 142}},     {10, {102, 214}},    {20, {2, 72}},
    {25, {2, 2}},       {50, {169, 284}},  {100, {169, 214}},   {200, {69, 142}},
    {250, {69, 72}},    {500, {69, 2}},    {1000, {2, 425}},    {2000, {2, 354}},
    {5000, {102, 425}}, {10000, {2, 283}}, {20000, {102, 354}}, {50000, {2, 212}}};

stage::Rect FaceOf(std::int64_t aiAmount) {
  for (const auto& [tChips, tCorner] : LOCAL_FLYCOIN_RECT_MAP) {
    // Only an exact value has a face of its own: 500'00 finds the entry for 500, while 300'00
    // falls through to the star. So does 3000'00, which gets the small star although it still
    // flies as a large coin.
    if (tChips * 100 != aiAmount) continue;
    return {tCorner, aiAmount >= Local_LargeCoin ? stage::Size{98, 69} : stage::Size{65, 68}};
  }
  return {{136, 144}, {65, 68}};  // with a star for a figure
}

float RandomAngle(int aiLeast, int aiMost) { return static_cast<float>(RandomBetween(aiLeast, aiMost)); }
// Between one and two thirds of a turn and a little over two, so the coins come to rest at
// different angles.
stage::ActionPtr Spin() { return stage::rotateBy(0.3f, RandomAngle(600, 750)); }
}  // namespace

Coins::Coins(const Table& aiTable, BetCells& aiCells)
    : miTable(aiTable),
      miCells(aiCells),
      miFlyCoinBatchNode(aiTable.miPagObj.get("flycoin_node")),
      miSheet(stage::loadFrame(aiTable.Text("BETAREA_FLY_COIN_IMAGE_PATH"))) {
  miFlyCoinBatchNode.setScenery(true);
  miFlyCoinBatchNode.addChild(miPlain);
  miFlyCoinBatchNode.addChild(miTinted);
}

// Makes the coin and counts it in miVBets, but leaves it to the caller to place and move the
// sprite. The reference stays valid while other coins come and go, since miCoins is a list.
Coin& Coins::Add(const BetCell& aiCell, std::int64_t aiUuid, std::int64_t aiAmount) {
  stage::Frame tFace = miSheet;
  tFace.part = FaceOf(aiAmount);
  tFace.size = tFace.part.size;
  auto tSprite = stage::Sprite::create();
  tSprite->setFrame(std::move(tFace));
  const bool tIsTinted = miTable.miGameRoom.IsShensuanzi(aiUuid);
  if (tIsTinted) tSprite->setColor(LOCAL_SHENSUANZI_COIN_COLOR);
  (tIsTinted ? miTinted : miPlain)->addChild(tSprite);
  ++miVBets[{aiUuid, aiAmount, aiCell.Index()}];
  return miCoins.emplace_back(Coin{aiCell, aiUuid, aiAmount, aiCell.RandomCoinPoint(), std::move(tSprite)});
}

void Coins::PlayMyBetFlyInAnimation(const BetCell& aiCell, std::int64_t aiAmount, stage::Vec2 aiFrom,
                                    std::int64_t aiSeqNo) {
  Coin& tCoin = Add(aiCell, miTable.miGameRoom.GetUuid(), aiAmount);
  tCoin.miIsSuccess = false;
  // Several coins may share one request number. The stored iterators hold until their own coin is
  // erased, whatever happens to the others.
  miCoinSeqNoDict[aiSeqNo].push_back(std::prev(miCoins.end()));
  tCoin.miSprite->setPosition(aiFrom);
  stage::ActionPtr tFlight = stage::moveTo(Local_OwnSeconds, tCoin.miTargetPos);
  if (aiAmount >= Local_LargeCoin) {
    tCoin.miSprite->setRotation(RandomAngle(-30, 30));
    tCoin.miSprite->run(stage::easeIn(0.3f, std::move(tFlight)));
  } else {
    tCoin.miSprite->run(stage::sequence(std::move(tFlight), Spin()));
  }
}

void Coins::Confirm(std::int64_t aiSeqNo) {
  // Extracting also forgets the request, so a repeated answer finds no coins and only runs the
  // check below.
  if (const auto tRequest = miCoinSeqNoDict.extract(aiSeqNo)) {
    for (const auto tCoin : tRequest.mapped()) tCoin->miIsSuccess = true;
  }
  LayMissing(Whose::Own);  // a redraw may have cleared the coins while the bet was on its way
}

void Coins::TakeBack(std::int64_t aiSeqNo) {
  if (const auto tRequest = miCoinSeqNoDict.extract(aiSeqNo)) {
    for (const auto tCoin : tRequest.mapped()) {
      tCoin->miSprite->removeFromParent();
      // The count must go down before the erase, which destroys the coin that the key is read
      // from. Otherwise LayMissing would go on taking the refused coin for a bet that is shown.
      --miVBets[{tCoin->miUuid, tCoin->miAmount, tCoin->miCell.Index()}];
      miCoins.erase(tCoin);
    }
  }
  // For example, a redraw between two bets of 100 has cleared the first one's coin. When the first was
  // accepted, the second one's coin counted for it. Now that the second is refused, the first lacks a coin.
  LayMissing(Whose::Own);
}

// Each call removes the entry it is given, so the loop ends once the map is empty.
void Coins::TakeBackUnanswered() {
  while (HasUnanswered()) TakeBack(miCoinSeqNoDict.begin()->first);
}

void Coins::Throw(const BetCell& aiCell, std::int64_t aiUuid, std::int64_t aiAmount, const Flight& aiFlight) {
  using namespace stage;
  const Coin& tCoin = Add(aiCell, aiUuid, aiAmount);
  tCoin.miSprite->setPosition(aiFlight.miFrom);
  // Being hidden also marks the coin as still waiting: LandWaiting picks its coins by this.
  tCoin.miSprite->setVisible(false);
  ActionPtr tLanding = aiFlight.miIsOfCrowd ? Spin() : sequence(call([this] { Clink(); }), Spin());
  const float tSeconds = aiFlight.miIsOfCrowd ? Local_SlowSeconds : Local_OthersSeconds;
  tCoin.miSprite->run(
      sequence(delay(aiFlight.miDelay), show(), moveTo(tSeconds, tCoin.miTargetPos), std::move(tLanding)));
}

void Coins::Clink() {
  if (!std::exchange(miHasClinked, true)) miTable.PlaySound("COWBOY_AUDIO_SINGLE_BET");
}

void Coins::LandWaiting() {
  for (const Coin& tCoin : miCoins) {
    if (tCoin.miSprite->visible()) continue;
    // Drops the old delay and flight, which would otherwise run beside the new one. The new flight
    // has no clink.
    tCoin.miSprite->stopActions();
    tCoin.miSprite->setVisible(true);
    tCoin.miSprite->run(stage::sequence(stage::moveTo(Local_SlowSeconds, tCoin.miTargetPos), Spin()));
  }
}

// Compares numbers of equal bets, not single coins. If the record holds two bets of 100 by one
// user on one cell and miVBets says 1, the first passes and the second gets a coin. Add then
// raises the count to 2, so another call lays nothing more.
void Coins::LayMissing(Whose aiWhose) {
  std::map<Bet, int> tRecorded;
  for (const auto& tUser : miTable.Room().vcowboyusergameinfonet()) {
    const std::int64_t tUuid = tUser.stuserbaseinfonet().uuid();
    if (aiWhose == Whose::Own && tUuid != miTable.miGameRoom.GetUuid()) continue;
    for (const auto& tBet : tUser.stcowboybetinfos().vcowboybetinfo()) {
      const BetCell* tCell = miCells.Find(tBet.ebetposition());
      // A recorded position that has no cell on this table is passed over.
      if (!tCell) continue;
      for (const std::int64_t tAmount : tBet.vbets()) {
        const Bet tKey{tUuid, tAmount, tCell->Index()};
        if (++tRecorded[tKey] <= miVBets[tKey]) continue;  // this one has its coin
        const Coin& tCoin = Add(*tCell, tUuid, tAmount);
        tCoin.miSprite->setPosition(tCoin.miTargetPos);
        tCoin.miSprite->setRotation(RandomAngle(0, 360));
      }
    }
  }
}

void Coins::PayOut(float aiSeconds, const std::function<stage::Vec2(std::int64_t)>& aiHomeOf) {
  for (const Coin& tCoin : miCoins) {
    // An own coin that is still unconfirmed fades even on a winning cell. The point from aiHomeOf
    // goes to moveTo as it is, so it must be in the coins' coordinates, as FromScreen gives them.
    const bool tIsPaid = tCoin.miIsSuccess && miTable.miGameRoom.GetIsWinArea(tCoin.miCell.Position());
    tCoin.miSprite->run(tIsPaid ? stage::moveTo(aiSeconds, aiHomeOf(tCoin.miUuid))
                                : stage::fadeTo(aiSeconds, 0));
  }
}

void Coins::Sweep() {
  // The requests go first, as they hold iterators into miCoins. An answer that comes later then
  // finds no entry and can't touch an erased coin.
  miCoinSeqNoDict.clear();
  miCoins.clear();
  miPlain->removeAllChildren();
  miTinted->removeAllChildren();
}

void Coins::Clear() {
  Sweep();
  // Without the counts LayMissing takes each recorded bet as lacking its coin.
  miVBets.clear();
}

}  // namespace tableclient::cowboy
