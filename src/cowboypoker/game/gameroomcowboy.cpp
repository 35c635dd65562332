// What the room's record means at a cowboy table.
#include "cowboypoker/game/gameroomcowboy.h"

#include <algorithm>

namespace tableclient {
namespace {
using TavorinCowBoy_pb::CowBoyOddsAndLimitInfo;

const auto& Cells(const gameroomcowboy::RoomInfo& aiRoomInfo) {
  return aiRoomInfo.stcowboygameroombaseinfo().stcowboyoddsandlimitinfos().vcowboyoddsandlimitinfo();
}
}  // namespace

bool gameroomcowboy::StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) {
  // Read before the base replaces the record, as UpdateHand tells a new hand by the change of this
  // id.
  const std::int64_t tLastHandId = GetGameHandId();
  if (!tableroom::StoreGameRoomInfo(aiRoomInfo)) return false;  // another game's record
  UpdateHand(tLastHandId);
  return true;
}

// This room has its own record already, which may be of a later hand than the old room showed. So
// bets and win are copied first, and UpdateHand then drops them if the ids differ: with 7 there
// and 8 here they go, with 7 in both they stay.
void gameroomcowboy::GoOnFrom(const gameroomcowboy& aiOld) {
  roomnotes::operator=(aiOld);
  SetClubBaseInfoTable(aiOld.GetClubBaseInfoTable());
  miCowBoyBetInfos = aiOld.miCowBoyBetInfos;
  miSentBets.GoOnFrom(aiOld.miSentBets);
  miOwnWin = aiOld.miOwnWin;
  miOwnWin.PayOut();  // the new table shows a result's cards at once, and so the chips with the win
  UpdateHand(aiOld.GetGameHandId());
}

void gameroomcowboy::UpdateHand(std::int64_t aiLastHandId) {
  if (GetGameHandId() != aiLastHandId) {
    // The totals have to go before UpdateCowBoyBetInfos runs, which refuses a lower sum: 5000 from
    // the last hand would keep out 200 of the new one.
    miCowBoyBetInfos.Clear();
    miSentBets.Clear();
    miOwnWin.BeginAnew();
  }
  UpdateCowBoyBetInfos(Record().stcowboybetinfos());
}

std::int64_t gameroomcowboy::GetRoomCreateUserUuid() const {
  const auto& tCreator = Record().stcowboygameroombaseinfo().stcreaterbaseinfonet();
  return tCreator.has_uuid() ? tCreator.uuid() : -1;
}

gameroomcowboy::OddsAndLimit gameroomcowboy::GetCowBoyOddsAndLimitInfosByBetPostion(int aiBetPosition) const {
  for (const CowBoyOddsAndLimitInfo& tCell : Cells(Record())) {
    if (tCell.ebetposition() == aiBetPosition) return {tCell.iodd(), tCell.ibetupperlimit()};
  }
  return {};
}

std::optional<std::pair<std::int64_t, std::int64_t>> gameroomcowboy::GetCowBoyLimitInfosRange() const {
  const auto& tCells = Cells(Record());
  // For an empty list minmax_element gives end iterators, which can't be read.
  if (tCells.empty()) return std::nullopt;
  const auto [tLowest, tHighest] =
      std::ranges::minmax_element(tCells, {}, &CowBoyOddsAndLimitInfo::ibetupperlimit);
  return std::pair(tLowest->ibetupperlimit(), tHighest->ibetupperlimit());
}

std::optional<int> gameroomcowboy::GetGameRoomState() const {
  return GetGameRoomInfo() ? std::optional<int>(Record().egamestate()) : std::nullopt;
}

std::vector<int> gameroomcowboy::CardsOf(const google::protobuf::RepeatedField<std::int32_t>& aiCards,
                                         int aiPlaces) {
  // Extra cards are cut off, but missing ones aren't filled in: for 5 places, 7 cards give 5 and 3
  // give 3.
  std::vector<int> tCards(aiCards.begin(), aiCards.begin() + std::min(aiCards.size(), aiPlaces));
  std::ranges::transform(tCards, tCards.begin(), playercowboy::Card);  // -1 for what is no card
  return tCards;
}

bool gameroomcowboy::GetIsWinArea(int aiBetPosition) const {
  return std::ranges::count(Record().vwinbetposition(), aiBetPosition) > 0;
}

const gameroomcowboy::BetInfos& gameroomcowboy::GetMyBetInfos() const {
  const Seat* tOwn = GetUserGameInfoByUuid();  // without an id: the own user's
  // The default instance lives as long as the program, so the returned reference holds even if the
  // own user isn't found.
  return (tOwn ? *tOwn : Seat::default_instance()).stcowboybetinfos().vcowboybetinfo();
}

const TavorinCowBoy_pb::CowBoyBetInfo& gameroomcowboy::GetMyBetOn(int aiBetPosition) const {
  for (const auto& tBet : GetMyBetInfos()) {
    if (aiBetPosition >= 0 && tBet.ebetposition() == aiBetPosition) return tBet;  // -1: a caption's cell
  }
  return TavorinCowBoy_pb::CowBoyBetInfo::default_instance();
}

void gameroomcowboy::UpdateCowBoyBetInfos(const TavorinCowBoy_pb::CowBoyBetInfos& aiTotals) {
  // Within a hand the sum held here never falls: with 1200 held, 1000 is ignored as outdated, and
  // 1500 replaces the whole set.
  if (GetSum(aiTotals) >= GetSum(miCowBoyBetInfos)) miCowBoyBetInfos = aiTotals;  // of all cells
}

Exact gameroomcowboy::GetPayout(const Seat& aiUser, const RoomInfo& aiResult) const {
  Exact tPayout = 0;
  for (const auto& tCell : aiUser.stcowboybetinfos().vcowboybetinfo()) {
    if (std::ranges::count(aiResult.vwinbetposition(), tCell.ebetposition()) == 0) continue;
    const Exact tOdd = GetCowBoyOddsAndLimitInfosByBetPostion(tCell.ebetposition()).iOdd;
    // The odd is the gain in hundredths of the bet, and the bet itself comes back too: 200 at an
    // odd of 150 pays 200 * 250 / 100 = 500.
    tPayout += Exact{tCell.lbet()} * (100 + tOdd) / 100;
  }
  return tPayout;
}

}  // namespace tableclient
