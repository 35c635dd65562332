// A simple player: mostly small antes, a raise with a pair or better.
#include "desktop/autoplayer.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include <fmt/format.h>

#include "desktop/studrules.h"
#include "stage/stage.h"

using namespace TavorinCRB_pb;

namespace {

// When a state has shown what it shows, in milliseconds after it began; the player decides later.
struct StateShot {
  const char* miName;
  std::int64_t miTime;
};
// Play uses the room state's number as the index here, so the order of the entries must follow the
// states' numbers: state 3 is "bet", pictured 1900 ms after it began.
constexpr StateShot STATE_SHOTS[] = {{"", 0},         {"wait", 900},    {"start", 900}, {"bet", 1900},
                                     {"check", 3200}, {"result", 4500}, {"over", 800}};
constexpr std::int64_t BETWEEN_TAPS = 200;
constexpr std::int64_t PATIENCE = 3000;

// Describe looks a name up by the hand's miType, so the order has to match those numbers, from 0
// for no hand.
constexpr const char* HAND_NAMES[] = {"no hand",         "high card",      "one pair",   "two pair",
                                      "three of a kind", "straight",       "flush",      "full house",
                                      "four of a kind",  "straight flush", "royal flush"};

stud::Hand ToHand(const google::protobuf::RepeatedField<int>& aiCards) {
  return stud::Hand({aiCards.data(), static_cast<std::size_t>(aiCards.size())});
}

}  // namespace

AutoPlayer::AutoPlayer(DesktopHost& aiHost, std::filesystem::path aiPictures)
    : miHost(aiHost), miPictures(std::move(aiPictures)) {
  if (!miPictures.empty()) std::filesystem::create_directories(miPictures);
}

void AutoPlayer::Play() {
  const auto& tRoom = miHost.GetDealer().GetRoom();
  const std::int64_t tClock = miHost.GetLocationMilliTime();
  // The hand's id is compared too, as a new hand may be seen first in the same state as the last
  // one.
  if (tRoom.ecrbroomgamestate() != miRoomState || tRoom.lgamehandid() != miHandId) {
    // A hand is reported once its id gives way to another. The id 0 stands for the time before the
    // first hand and gets no report.
    if (tRoom.lgamehandid() != miHandId && miHandId > 0) {
      const auto* tHand = miHost.GetDealer().GetHand(miHandId);
      miReport = fmt::format("hand {}: {}", miHandId, tHand ? Describe(*tHand) : "nobody played");
    }
    miRoomState = tRoom.ecrbroomgamestate();
    miHandId = tRoom.lgamehandid();
    miStateTime = tClock;
    miIsPictured = miIsDecided = false;
    // Taps that the old state left over must not reach the new one.
    miTaps.clear();
  }
  const StateShot& tShot = STATE_SHOTS[miRoomState];
  if (tClock < miStateTime + tShot.miTime) return;
  // The flag is set even without a folder; with one, it keeps later frames of the same state from
  // saving again.
  if (!std::exchange(miIsPictured, true) && !miPictures.empty()) {
    const auto tFile = miPictures / fmt::format("hand-{:03}-{}-{}.png", miHandId, miRoomState, tShot.miName);
    if (!stage::Stage::current().savePng(tFile)) throw std::runtime_error("cannot write " + tFile.string());
  }
  // Decide comes first, so that a fresh decision's first tap can go in this same frame.
  Decide();
  Tap();
}

void AutoPlayer::Decide() {
  const auto& tSeats = miHost.GetDealer().GetRoom().vcrbusergameinfonet();
  const auto tSelf = std::ranges::find(tSeats, miHost.GetUuid(),
                                       [](const auto& aiSeat) { return aiSeat.stuserinfo().uuid(); });
  if (tSelf == tSeats.end()) return;
  const bool tIsBetting = tSelf->ecrbusergamestate() == CRB_USER_GAME_STATE_BETTING;
  if (!tIsBetting && tSelf->ecrbusergamestate() != CRB_USER_GAME_STATE_CHECK) return;
  const std::int64_t tClock = miHost.GetLocationMilliTime();
  // Tap moves miTapTime to 200 ms after each tap that is taken. If the seat still waits for a
  // decision 3000 ms after that, so 3200 ms after the last tap, the dealer can't have got it.
  if (miIsDecided) {
    if (miTaps.empty() && tClock > miTapTime + PATIENCE) {
      throw std::runtime_error(fmt::format("hand {}: the decision did not reach the dealer", miHandId));
    }
    return;
  }
  miIsDecided = true;
  miTapTime = tClock;
  if (!tIsBetting) {
    miTaps = {stud::IsWorthRaise(ToHand(tSelf->vcurrenthands())) ? "btnraise" : "btnfold"};
  } else if (miHandId % 20 == 0) {
    miTaps = {"btnbetfold"};
  } else {
    // Every way to an ante; the first hand has nothing to repeat.
    const char* tButtons[] = {"btnrebet", "btnmin", "btnchip", "btnmin", "btnmax"};
    // Hand 1 takes "btnmin" and hand 2 "btnchip"; "btnrebet" has its first turn in hand 5.
    miTaps = {tButtons[miHandId % 5], "btndeal"};
    // This goes before the ante: hand 3 taps "btnjackpot", "btnmin", "btndeal".
    if (miHandId % 3 == 0) miTaps.push_front("btnjackpot");
  }
}

void AutoPlayer::Tap() {
  const std::int64_t tClock = miHost.GetLocationMilliTime();
  if (miTaps.empty() || tClock < miTapTime) return;
  // A tap that isn't taken stays in front and is tried again in the next frame, until PATIENCE has
  // run out.
  if (stage::Stage::current().tap(miTaps.front())) {
    miTaps.pop_front();
    miTapTime = tClock + BETWEEN_TAPS;
  } else if (tClock > miTapTime + PATIENCE) {
    throw std::runtime_error(fmt::format("hand {}: no tap reaches {}", miHandId, miTaps.front()));
  }
}

std::string AutoPlayer::TakeReport() { return std::exchange(miReport, {}); }

std::string AutoPlayer::Describe(const TavorinHttp_pb::PokerCrbHandResult& aiHand) const {
  const auto tName = [](const auto& aiUser) { return HAND_NAMES[ToHand(aiUser.vcards()).miType]; };
  const auto& tUsers = aiHand.vpokercrbresultuserinfo();
  const auto tSelf =
      std::ranges::find(tUsers, miHost.GetUuid(), &TavorinHttp_pb::PokerCrbResultUserInfo::uuid);
  // The first entry of the result is read as the dealer's, so the list must not be empty.
  if (tSelf == tUsers.end()) return fmt::format("no ante, dealer {}", tName(tUsers[0]));
  std::string tText = fmt::format("ante {}, ", tSelf->lbetstacks());
  tText += tSelf->braise() ? fmt::format("raise {}", tSelf->lraisestacks()) : "folded";
  tText += fmt::format(", dealer {}, player {}, ", tName(tUsers[0]), tName(*tSelf));
  const std::int64_t tResult = tSelf->lresultstacks();
  // The sign becomes a word: -50 gives "lost 50".
  tText += tResult == 0 ? "even" : fmt::format("{} {}", tResult > 0 ? "won" : "lost", std::abs(tResult));
  if (tSelf->lwinpotnum() > 0) tText += fmt::format(", jackpot {}", tSelf->lwinpotnum());
  return tText;
}
