// A simple player: mostly small antes, a raise with ace and king or better.
#include "desktop/stud/studplayer.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "desktop/stud/studdealer.h"
#include "desktop/stud/studrules.h"

namespace tableclient {

using namespace TavorinCRB_pb;

namespace {
// Indexed by a hand's miType, so the order here must follow the values of that type.
constexpr const char* HAND_NAMES[] = {"no hand",         "high card",      "one pair",   "two pair",
                                      "three of a kind", "straight",       "flush",      "full house",
                                      "four of a kind",  "straight flush", "royal flush"};

stud::Hand ToHand(const google::protobuf::RepeatedField<int>& aiCards) {
  return stud::Hand({aiCards.data(), static_cast<std::size_t>(aiCards.size())});
}
}  // namespace

AutoPlayer::Shot StudPlayer::GetShot(int aiRoomState) const {
  static constexpr Shot SHOTS[] = {{"", 0},         {"wait", 900},    {"start", 900}, {"bet", 1900},
                                   {"check", 3200}, {"result", 4500}, {"over", 800}};
  // No bounds check: the state must lie within the seven rows, 0 to 6.
  return SHOTS[aiRoomState];  // a CRB_ROOM_GAME_STATE: they begin at 1
}

void StudPlayer::Decide() {
  const auto& tRoom = miClub.GetDealer<StudDealer>().GetRoom();
  const auto& tSeats = tRoom.vcrbusergameinfonet();
  const auto tSelf = std::ranges::find(tSeats, miClub.GetUuid(),
                                       [](const auto& aiSeat) { return aiSeat.stuserinfo().uuid(); });
  if (tSelf == tSeats.end()) return;
  const bool tIsBetting = tSelf->ecrbusergamestate() == CRB_USER_GAME_STATE_BETTING;
  if (!tIsBetting && tSelf->ecrbusergamestate() != CRB_USER_GAME_STATE_CHECK) return;
  const std::int64_t tHandId = tRoom.lgamehandid();
  // OnNewState clears the flag, so there is one decision per room state. Being here again means
  // the seat still waits for it.
  if (miIsDecided) {
    if (!IsBusy() && GetRestTime() > PATIENCE) {  // all taps are done, the last one seconds ago
      throw std::runtime_error(fmt::format("hand {}: the decision did not reach the dealer", tHandId));
    }
    return;
  }
  miIsDecided = true;
  if (!tIsBetting) {
    // The dealer's Deal has put the user's cards in the seat's record before this turn, and its
    // own players raise by the same test.
    Tap(stud::IsWorthRaise(ToHand(tSelf->vcurrenthands())) ? "btnraise" : "btnfold");
  } else if (tHandId % 20 == 0) {
    Tap("btnbetfold");
  } else {
    if (tHandId % 3 == 0) Tap("btnjackpot");  // takes the side bet off, which each turn begins with
    // Every way to an ante; the first hand has nothing to repeat.
    const char* tButtons[] = {"btnrebet", "btnmin", "btnchip", "btnmin", "btnmax"};
    // Hand 3 takes the jackpot bet off and taps btnmin, hand 4 btnmax, hand 5 btnrebet. Hand 20
    // has folded above.
    Tap(tButtons[tHandId % 5]);
    Tap("btndeal");
  }
}

std::string StudPlayer::Describe(std::int64_t aiHandId) const {
  const auto* tHand = miClub.GetDealer<StudDealer>().GetHand(aiHandId);
  // When nobody bets, the dealer goes on to the next hand without ShowResult, so no record is
  // kept.
  if (!tHand) return "nobody played";
  const auto tName = [](const auto& aiUser) { return HAND_NAMES[ToHand(aiUser.vcards()).miType]; };
  const auto& tUsers = tHand->vpokercrbresultuserinfo();  // the dealer first
  const auto tSelf =
      std::ranges::find(tUsers, miClub.GetUuid(), &TavorinHttp_pb::PokerCrbResultUserInfo::uuid);
  // The record lists the house and whoever has bet, so a user who folded instead of betting is
  // missing, while the first entry is there in every record.
  if (tSelf == tUsers.end()) return fmt::format("no ante, dealer {}", tName(tUsers[0]));
  std::string tText = fmt::format("ante {}, ", tSelf->lbetstacks());
  // The raise includes the ante: with a raise of two antes, an ante of 20 reads "raise 60".
  tText += tSelf->braise() ? fmt::format("raise {}", tSelf->lraisestacks()) : "folded";
  tText += fmt::format(", dealer {}, player {}, ", tName(tUsers[0]), tName(*tSelf));
  // Covers ante and raise alone. The jackpot bet is not in it, and a jackpot win is added as its
  // own text.
  const std::int64_t tResult = tSelf->lresultstacks();
  tText += tResult == 0 ? "even" : fmt::format("{} {}", tResult > 0 ? "won" : "lost", std::abs(tResult));
  if (tSelf->lwinpotnum() > 0) tText += fmt::format(", jackpot {}", tSelf->lwinpotnum());
  return tText;
}

}  // namespace tableclient
