// A whole round of the cowboy game, every packet taken and every frame drawn, with a large crowd and a small
// one. Each user throws twenty coins, two a second.
#include <fmt/format.h>

#include "bench/measure.h"
#include "bench/packets.h"
#include "desktop/cowboy/cowboydealer.h"
#include "stage/files.h"

namespace tableclient {

namespace {

using namespace TavorinCowBoy_pb;

// Each user throws 10 * 2 = 20 coins a round. The count at the end of a round and the time per
// coin both rest on this product.
constexpr int Batches = 10, CoinsInABatch = 2, CoinsOfAUser = Batches * CoinsInABatch;

// Plays the server's part with one room message, push_, which is edited between states and sent
// whole each time. spent_ gathers the thread's time for taking packets and running frames; the
// edits themselves are left out of it.
class Crowd {
 public:
  Crowd() { *push_.mutable_stcowboygameroominfo() = table_.miHost.GetDealer<CowboyDealer>().GetRoom(); }

  // In milliseconds.
  double playRound(int users) {
    spent_ = 0;
    deal(users);
    play(GAME_STATE_PREFLOP, /*isChange=*/true, 3);
    // Read after the frames of the preflop have run, so that it is the host's clock at the moment
    // the betting begins.
    room().set_lbetstarttime(table_.miHost.miClock);
    play(GAME_STATE_BETTING, /*isChange=*/true, 1);
    for (int batch = 0; batch < Batches; ++batch) {
      // Two coins in a row come from the same user, and the batch number shifts the cells: user 0
      // bets on turns 0 and 1 in the first batch, and on turns 1 and 2 in the second.
      for (int coin = 0; coin < users * CoinsInABatch; ++coin) bet(coin / CoinsInABatch, coin + batch);
      play(GAME_STATE_BETTING, /*isChange=*/false, batch + 1 < Batches ? 1 : 5);
    }
    // deal() has hidden the cards, so the result borrows those of a hand that the dealer has
    // already finished. There must be at least one such hand.
    const auto& past = table_.miHost.GetDealer<CowboyDealer>().GetPast().GetHands().back().miReview;
    *room().mutable_vtablecards() = past.vtablecards();
    *room().mutable_vcowboycards() = past.vcowboycards();
    *room().mutable_vcowcards() = past.vcowcards();
    *room().mutable_vwinbetposition() = past.vwinbetposition();
    play(GAME_STATE_RESULT, /*isChange=*/true, 1);
    // Counted before the last four seconds run. Fifty users must leave exactly 1000 coins, so
    // coins left over from an earlier round fail the check as well as lost ones.
    if (countCoins() != users * CoinsOfAUser) throw std::runtime_error("coins are missing on the table");
    spent_ += runFrames(4);
    return spent_;
  }

 private:
  CowBoyGameRoomInfo& room() { return *push_.mutable_stcowboygameroominfo(); }

  void deal(int users) {
    room().set_ihandid(room().ihandid() + 1);
    room().clear_stcowboybetinfos();
    room().clear_vwinbetposition();
    for (int& card : *room().mutable_vcowboycards()) card = -1;
    for (int& card : *room().mutable_vcowcards()) card = -1;
    // The first table card keeps its value, so the list must hold at least one.
    std::fill(room().mutable_vtablecards()->begin() + 1, room().mutable_vtablecards()->end(), -1);
    room().clear_vcowboyusergameinfonet();
    for (int at = 0; at < users; ++at) {
      auto& user = *room().add_vcowboyusergameinfonet();
      user.mutable_stuserbaseinfonet()->set_uuid(2000 + at);
      user.mutable_stuserbaseinfonet()->set_strnick(fmt::format("Guest {}", at));
      user.set_lremainchip(1'000'000);
    }
  }

  void bet(int userAt, int turn) {
    constexpr int Chip = 100;
    const int position = cowboy::GetCells()[turn % cowboy::GetCells().size()].miPosition;
    // Finds the bets on this cell or adds an entry for it, then raises the sum. The caller gets
    // the entry back, because a user's entry also lists each coin while the room's has only the
    // sum.
    const auto addTo = [&](CowBoyBetInfos& bets) -> CowBoyBetInfo& {
      auto& cells = *bets.mutable_vcowboybetinfo();
      const auto found = std::ranges::find(cells, position, &CowBoyBetInfo::ebetposition);
      CowBoyBetInfo& cell = found == cells.end() ? *cells.Add() : *found;
      cell.set_ebetposition(position);
      cell.set_lbet(cell.lbet() + Chip);
      return cell;
    };
    auto& user = *room().mutable_vcowboyusergameinfonet(userAt);
    user.set_lremainchip(user.lremainchip() - Chip);
    addTo(*user.mutable_stcowboybetinfos()).add_vbets(Chip);
    addTo(*room().mutable_stcowboybetinfos());
  }

  void play(int state, bool isChange, int seconds) {
    room().set_egamestate(state);
    room().set_isroomstatechange(isChange);
    // Packed before the clock starts, so that serializing a large room isn't charged to the
    // client.
    const HostArguments arguments = packet(TavorinCmd_pb::Cmd_SCCowBoyGameRoomStateChange, push_);
    const double start = threadClock();
    receive_(arguments);
    spent_ += threadClock() - start;
    spent_ += runFrames(seconds);
  }

  double runFrames(int seconds) {
    const double start = threadClock();
    // Rounds up to whole frames: one second takes 63 of them, which is 1008 milliseconds.
    for (int passed = 0; passed < seconds * 1000; passed += 16) {
      table_.Frame(16);
      table_.miStage.draw();
    }
    return threadClock() - start;
  }

  int countCoins() const {
    std::size_t coins = 0;
    for (const auto& layer : table_.miStage.scene()->find("flycoin_node")->children())
      coins += layer->children().size();
    return static_cast<int>(coins);
  }

  // Must stay ahead of receive_: members are initialized in the order of their declaration, and
  // receive_ refers to a handler inside this table.
  FullTable table_{"cowboy"};
  const HostHandler& receive_ = openDoor(table_);
  SCCowBoyGameRoomStateChange push_;
  double spent_ = 0;
};

}  // namespace

double measureCrowd() {
  constexpr int Small = 50, Large = 500;
  double worst = 0;
  for (const char* orientation : {"landscape", "portrait"}) {
    stage::setPreference("cowboyrotation", orientation);
    Crowd crowd;
    crowd.playRound(Small);  // loads the pictures
    Times smallTimes, largeTimes;
    for (int i = 0; i < 3; ++i) {
      // Milliseconds a round become microseconds a coin: 40 ms for 50 * 20 = 1000 coins are 40 us
      // each. A ratio near 1 then means that a coin costs the same in a large crowd.
      smallTimes.push_back(crowd.playRound(Small) * 1000 / (Small * CoinsOfAUser));
      largeTimes.push_back(crowd.playRound(Large) * 1000 / (Large * CoinsOfAUser));
    }
    const double large = median(largeTimes), small = median(smallTimes);
    fmt::print("crowd, {}: {:.0f} us a coin against {:.0f} us, {:.2f}\n", orientation, large, small,
               large / small);
    worst = std::max(worst, large / small);
  }
  return worst;
}

}  // namespace tableclient
