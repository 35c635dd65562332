/*
 * Takes the server's records into the room model, deciphers the own cards in them, and answers
 * questions about the room, the hand and the buy-in from what is stored. A whole record is stored
 * first and deciphered in place, while a single seat is deciphered as a copy and then put in. Both
 * paths meet in DoMagicDealHand, which also passes the cards to the log that watches for changes
 * within a hand; the packet has to be noted through SetGameRoomInfoCmd before that.
 */
#include "texaspoker/gameroominfo.h"

#include "comm/room/amount.h"
#include "globaldefine.h"
#include "host/record.h"
#include "numbertexts.h"
#include "oneline.h"

namespace tableclient {

using namespace TavorinCommon_pb;

static std::span<const int> Span(const gameroominfo::Cards& aiCards) {
  return {aiCards.data(), static_cast<std::size_t>(aiCards.size())};
}

bool gameroominfo::StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) {
  if (!tableroom::StoreGameRoomInfo(aiRoomInfo)) return false;
  DoMagicDeal(*GetGameRoomInfo());
  return true;
}

void gameroominfo::UpdateGameRoomInfoUserGameInfoNet(int aiPos, Seat aiSeat) {
  if (!GetUserGameInfoByPos(aiPos)) return;
  // Works on the by-value copy, so the stored seat goes straight from its old state to deciphered
  // cards. No hand id is passed, so the log takes the cards for the current hand's.
  DoMagicDealHand(aiSeat);
  UpdateUserInfoByPos(aiPos, aiSeat);
}

void gameroominfo::DoMagicDeal(RoomInfo& aiRoomInfo) {
  for (Seat& tSeat : *aiRoomInfo.mutable_vusergameinfos()) DoMagicDealHand(tSeat, aiRoomInfo.lgamehandid());
}

void gameroominfo::DoMagicDealHand(Seat& aiSeat, std::optional<std::int64_t> aiHandId) {
  // Other players' seats stay as the server sent them; only the own seat is deciphered and
  // checked.
  if (!IsOccupied(aiSeat) || aiSeat.stuserinfo().uuid() != GetUuid()) return;
  const std::vector<std::int64_t> tNumbers = miOwnCards.Decipher(aiSeat.vcurrenthandsbyte());
  const Cards tPlainCards = aiSeat.vcurrenthands();  // for the log: Show replaces them by the deciphered ones
  owncards::Show(tNumbers, *aiSeat.mutable_vcurrenthands());
  // Reports own cards that change within a hand.
  miCardLog.CheckRoomInfoMagic(
      {GetGameRoomInfo().get(), aiHandId.value_or(GetGameHandId()), aiSeat, tPlainCards, tNumbers});
}

bool gameroominfo::ValidateMagicDate(const std::vector<std::int64_t>& aiNumbers,
                                     std::optional<std::int64_t> aiHandId, std::int64_t aiRoomId) const {
  const std::int64_t tRoomId = ReadBase([](const auto& aiBase) { return aiBase.lgameroomid(); });
  const std::int64_t tIds[] = {GetUuid(), aiRoomId > 0 ? aiRoomId : tRoomId,
                               aiHandId.value_or(GetGameHandId())};
  // The last three numbers must be user, room and hand, in this order: {12, 25, 7, 40, 9} fits
  // user 7, room 40, hand 9. The size is tested first because last() needs at least three
  // elements.
  return aiNumbers.size() >= std::size(tIds) &&
         std::ranges::equal(tIds, std::span(aiNumbers).last(std::size(tIds)));
}

void gameroominfo::SetGameRoomInfoCmd(const Seat* aiSeat, const cardlog::Trigger& aiTrigger) {
  // Null means the packet brings no single seat and may hold the own one, so it is noted; a packet
  // for another player's seat is not.
  if (!aiSeat || aiSeat->stuserinfo().uuid() == GetUuid()) miCardLog.SetGameRoomInfoCmd(aiTrigger);
}

std::string gameroominfo::GetGameRoomName() const {
  if (IsTournamentTable()) return MttRecord().smtttitle();
  return ReadBase([](const auto& aiBase) { return aiBase.strroomname(); });
}

int gameroominfo::GetCurUserNums() const {
  const SeatRecords& tSeats = Record().vusergameinfos();
  // Only the first seats up to the room's limit count: with a limit of 6 and 9 records, the last 3
  // are ignored. The clamp keeps the end iterator inside the list when it is shorter or empty.
  const int tCount = std::clamp(GetGameRoomUserMaxNums(), 0, tSeats.size());
  return static_cast<int>(std::count_if(tSeats.begin(), tSeats.begin() + tCount, IsOccupied));
}

std::optional<std::int64_t> gameroominfo::GetLeagueID() const {
  // One generic lambda serves both record types. A league id that wasn't sent gives nothing, which
  // callers can tell from a sent 0.
  const auto tOf = [](const auto& aiRecord) {
    return aiRecord.has_lleagueid() ? std::optional<std::int64_t>(aiRecord.lleagueid()) : std::nullopt;
  };
  return IsTournamentTable() ? tOf(MttRecord()) : ReadBase(tOf);
}

int gameroominfo::GetGetUserInfoGameRoomType() const {
  // Asked before the room type, so a tournament run as a sit-and-go gets its own answer; below,
  // the insurance variants count as their plain games.
  if (IsMttTypeSngRoom()) return GAME_ROOM_SNG_NEW;
  switch (const int tType = GetGameRoomType()) {
    case GAME_ROOM_NORMAL_INSURANCE: return GAME_ROOM_NORMAL;
    case GAME_ROOM_OMAHA_INSURANCE: return GAME_ROOM_OMAHA;
    default: return tType;
  }
}

std::int64_t gameroominfo::GetBeginStacks() const {
  const int tPos = GetUserPosByUuid();
  // The own position indexes a separate list. It is -1 without a seat, and the list may be shorter
  // than the seats, so both ends are checked.
  return tPos >= 0 && tPos < Record().vbeginstacks_size() ? Record().vbeginstacks(tPos) : 0;
}

std::int64_t gameroominfo::GetCurrentPots(const RoomInfo& aiRoomInfo) {
  Exact tSum = 0;
  for (const std::int64_t tPot : aiRoomInfo.vcurrentpots()) tSum += tPot;
  return Amount(tSum);
}

std::int64_t gameroominfo::GetCurAllBetStack(const RoomInfo& aiRoomInfo) {
  Exact tSum = 0;
  for (const Seat& tSeat : aiRoomInfo.vusergameinfos()) tSum += tSeat.lbetstacks();
  return Amount(tSum);
}

gameroominfo::Hand gameroominfo::GetMaxPokerTypeEx(const Cards& aiHandCards,
                                                   const Cards& aiPublicCards) const {
  return FiveFromSeven(Span(aiHandCards), Span(aiPublicCards), GetHandRules());
}

gameroominfo::Hand gameroominfo::GetPokerCompareCardsType(const Cards& aiPokeList) const {
  const HandRules tRules = GetHandRules();
  const std::span<const int> tCards = Span(aiPokeList);
  const std::size_t tOmahaHoleCards = IsOmaha5Room() ? GAME_OMAHA5_HEAD_NUM : GAME_OMAHA_HEAD_NUM;
  // Splits one list into hole cards and board by the game's number of hole cards. The minimum
  // keeps first() and subspan() within a shorter list, which then counts as hole cards alone.
  const std::size_t tHoleCards = std::min(tCards.size(), tRules.miIsOmaha ? tOmahaHoleCards : GAME_HEAD_NUM);
  return FiveFromSeven(tCards.first(tHoleCards), tCards.subspan(tHoleCards), tRules);
}

HandRules gameroominfo::GetHandRules() const {
  const int tType = GetGameRoomType();
  return {.miIsOmaha = tType == GAME_ROOM_OMAHA || tType == GAME_ROOM_OMAHA_INSURANCE,
          .miIsShortDeck = IsShortDeck(),
          .miIsStraightBig = GetGameRoomShortDeckStraightBig() == 1};
}

std::optional<gameroominfo::BuyinRatio> gameroominfo::GetBuyinRatioData() const {
  const BaseInfo* tBase = GetGameRoomBaseInfo();
  if (!tBase || IsSNG() || IsTournamentTable()) return std::nullopt;
  // Filled by position, the maximum first, whereas SetBuyinControlRatio takes the minimum first.
  return BuyinRatio{tBase->imaxbuyinratio(), tBase->iminbuyinratio(), tBase->egameroomseniortype()};
}

void gameroominfo::SetBuyinControlRatio(int aiMin, int aiMax) {
  BaseInfo* tBase = GetGameRoomBaseInfo();
  if (!tBase || IsSNG()) return;
  tBase->set_iminbuyinratio(aiMin);
  tBase->set_imaxbuyinratio(aiMax);
}

std::int64_t gameroominfo::GetMaxBuy(std::int64_t aiMaxBuy) const {
  // Starting with Exact makes the whole product run in that type. A big blind of 10 and aiMaxBuy 2
  // give 2000 chips.
  return Amount(Exact{GetBigBlinds()} * aiMaxBuy * 100);
}

bool gameroominfo::GetIsMinBuyCoin() const {
  const auto tRatio = GetBuyinRatioData();
  // The ratio is in tenths, hence the division by 10: a big blind of 10 and a minratio of 5 need
  // 500 coins. Without ratios the left side ends the test before tRatio is read.
  return !tRatio || RecordInteger(Host().GetChatData(), "Popularity") >=
                        Amount(Exact{GetBigBlinds()} * 100 * tRatio->minratio / 10);
}

std::string gameroominfo::GetClubName() const {
  return OneLine(RecordText(Host().GetChatData(), "clubName"));
}
// In the host's purse "Popularity" is the coins, and "lCoin" the diamonds.
std::string gameroominfo::GetCoin() const { return RecordText(Host().GetChatData(), "Popularity"); }
bool gameroominfo::GetIsHaveDiamond() const { return RecordInteger(Host().GetChatData(), "lCoin") > 0; }
std::string gameroominfo::GetSelfUrl() const { return RecordText(Host().GetSelfUserData(), "url"); }
std::string gameroominfo::GetSelfFrameUrl() const { return RecordText(Host().GetSelfUserData(), "border"); }
int gameroominfo::GetSelfGender() const {
  return static_cast<int>(RecordInteger(Host().GetSelfUserData(), "gender"));
}

std::string gameroominfo::ConversionNumToStr(std::int64_t aiAmount) {
  return Global_ConversionNumToStr(static_cast<double>(aiAmount));
}
double gameroominfo::RoundedNumber(double aiValue) { return Global_RoundedNumber(aiValue); }

}  // namespace tableclient
