// How the pineapple dealer plays: the hand's states, the players of its own, the seats and the chips. What it
// calls and doesn't define is the base's, desktop/club/seateddealer.h, or a rule of the game, rules/.
#include "desktop/pineapple/pineappledealer.h"

#include <numeric>

#include <fmt/ranges.h>

#include "desktop/club/cipher.h"
#include "desktop/pineapple/rules/placing.h"
#include "pofcpoker/pofcgameglobal.h"

namespace tableclient {

using namespace pineapple;
using namespace TavorinOFC_pb;
using namespace Tavorin_pb;

namespace {
constexpr int STOCK_CARDS = 17;     // for each seat: five and four times three, or the largest fantasy hand
constexpr std::int64_t POINT = 10;  // a point's worth in chips, at a table of scale 1
constexpr int BUYIN_POINTS = 500;
constexpr int LEAST_POINTS = 210;  // the worst hand against two others can still be paid
constexpr int PLACING_SECONDS = 30;
constexpr int FANTASY_SECONDS = 120;
constexpr int GRACE_SECONDS = 2;  // for a placement that the client sends when the time is up
constexpr int FORCED_BUYIN_SECONDS = 300;
constexpr int ARRANGE_DIAMONDS = 10;
constexpr int FIRST_KIND_HAND = 4;  // from this one on Shuffle helps the user into fantasy
constexpr std::size_t KEPT_HANDS = 100;

std::vector<int> Draw(std::vector<int>& aiStock, int aiCount) {
  std::vector<int> tCards(aiStock.begin(), aiStock.begin() + aiCount);
  aiStock.erase(aiStock.begin(), aiStock.begin() + aiCount);
  return tCards;
}

void Add(Board& aiBoard, const Board& aiAdded) {
  for (const Row tRow : ROWS)
    aiBoard[tRow].insert(aiBoard[tRow].end(), aiAdded[tRow].begin(), aiAdded[tRow].end());
}

// Whether a player who places these cards sensibly, in their order, reaches fantasy.
bool LeadsToFantasy(std::vector<int> aiStock) {
  Board tBoard;
  for (const int tCount : {5, 3, 3, 3, 3}) Add(tBoard, Place(tBoard, Draw(aiStock, tCount)));
  return Rating(tBoard).GetFantasyCards(/*aiIsInFantasy=*/false) > 0;
}
}  // namespace

PineappleDealer::PineappleDealer(Club& aiClub)
    : SeatedDealer(aiClub, aiClub.GetOptions().miSeats),
      miHands(miSeats.size()),
      miFantasyCards(miSeats.size()) {
  const TableOptions& tOptions = miClub.GetOptions();
  miBase.set_lofcgameroomid(Club::ROOM_ID);
  miBase.set_iroomseats(tOptions.miSeats);
  miBase.set_lroomtimelimit(tOptions.miMinutes * 60);
  miBase.set_lpoint(POINT * miScale);
  // The record counts hundreds of points, in credit rooms single ones.
  miBase.set_lbuyinmultiple(BUYIN_POINTS * miClub.GetChipUnit() / 100);
  miBase.set_lminimumtocontinue(LEAST_POINTS);
  miBase.set_eofcdealcardstype(tOptions.miDealsByTurn ? TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN
                                                      : TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_IN_SYNC);
  miBase.set_eofcprogressivemode(TavorinCommon_pb::OFC_PROGRESSIVE_MODE_SINGLE);
  miBase.set_benablejoker(tOptions.miHasJokers);
  miBase.set_iplacingtimeupperlimit(PLACING_SECONDS);
  miBase.set_benableexitanytime(1);
  miBase.set_bautoplacefee(ARRANGE_DIAMONDS);
  for (int tPos = 1; tPos < miSeats.size(); ++tPos) SitDown(tPos, miClub.GetMembers()[tPos]);
  NewHand();
  Listen();
}

void PineappleDealer::Update() {
  StartWhenDue();
  if (!IsRunning()) return;
  FreeSeatOfLateBuyer();
  SeatANewcomer();
  Decide();
  if (miClub.GetClock() >= miStateEnd) NextState();
}

// --- The hand

void PineappleDealer::NextState() {
  switch (miRoom.eofcroomgamestate()) {
    case OFC_ROOM_GAME_STATE_GAME_WAIT:
      if (std::ranges::count_if(miSeats, std::bind_front(&PineappleDealer::CanPlay, this)) < 2) return;
      return Enter(OFC_ROOM_GAME_STATE_GAME_START, 2 * SECOND);
    case OFC_ROOM_GAME_STATE_GAME_START: Shuffle(); return NextRound();
    case OFC_ROOM_GAME_STATE_GAME_RESULT: return EndHand();
    case OFC_ROOM_GAME_STATE_GAME_OVER: return NewHand();
    default: return NextRound();
  }
}

void PineappleDealer::Enter(int aiRoomState, std::int64_t aiMilliseconds, const UuidList& aiUuids) {
  miRoom.set_eofcroomgamestate(aiRoomState);
  miStateEnd = miClub.GetClock() + aiMilliseconds;
  PushState(aiUuids, /*aiIsStateChange=*/true);
}

void PineappleDealer::NewHand() {
  miRoom.set_lgamehandid(miRoom.lgamehandid() + 1);
  BringNextStacks();  // bought during the last hand
  for (int tTried = 0; tTried < miSeats.size(); ++tTried) {
    miButton = (miButton + 1) % miSeats.size();
    if (CanPlay(GetSeat(miButton))) break;
  }
  for (int tPos = 0; tPos < miSeats.size(); ++tPos) {
    miHands[tPos] = {};
    Seat& tSeat = GetSeat(tPos);
    if (tSeat.stuserinfo().uuid() <= 0) continue;
    tSeat.clear_vcurrentplacingcardsbyte();
    tSeat.clear_vofcrowcardinfo();
    tSeat.clear_stofcrowscoreinfo();
    tSeat.clear_iscoreinvictory();
    tSeat.clear_iscoreinsuite();
    tSeat.clear_bfoul();
    tSeat.clear_bnextenterfantasy();
    tSeat.set_bcurrentinfantasy(miFantasyCards[tPos] > 0);
    tSeat.set_bgameroledealer(tPos == miButton);
    tSeat.set_eofcusergamestate(OFC_USER_GAME_STATE_WAIT);
  }
  Enter(OFC_ROOM_GAME_STATE_GAME_WAIT, 2 * SECOND);
}

// Fantasy is too rare to wait for at a practice table. So from the fourth hand on, until the user has reached
// fantasy once, the deck is shuffled until the user's cards can lead there.
void PineappleDealer::Shuffle() {
  std::seed_seq tSeed{static_cast<std::int64_t>(miClub.GetOptions().miSeed), miRoom.lgamehandid()};
  miRandom.seed(tSeed);
  std::vector<int> tDeck(miBase.benablejoker() ? RED_JOKER_VALUE + 1 : BLACK_JOKER_VALUE);
  std::iota(tDeck.begin(), tDeck.end(), 0);
  const int tOwnPos = GetPos(miClub.GetUuid());
  const bool tIsKind = tOwnPos >= 0 && !miHasUserMetFantasy && miRoom.lgamehandid() >= FIRST_KIND_HAND;
  do {
    std::ranges::shuffle(tDeck, miRandom);
    std::vector<int> tLeft = tDeck;
    for (int tPos = 0; tPos < miSeats.size(); ++tPos)
      miHands[tPos] = {CanPlay(GetSeat(tPos)), Draw(tLeft, STOCK_CARDS)};
  } while (tIsKind && !LeadsToFantasy(miHands[tOwnPos].miStock));
}

// Called in every frame once the round's least time is up. The round ends when all who aren't in fantasy have
// placed their cards. Who is in fantasy may still place them in later rounds: only the result waits for him.
void PineappleDealer::NextRound() {
  const std::vector<int> tPlayers = GetDealtIn();
  if (tPlayers.size() < 2) return NewHand();  // the others have left
  const auto tHasToPlace = [this](int aiPos) { return !miHands[aiPos].miDealt.empty(); };
  const auto tHoldsRoundOpen = [&](int aiPos) { return tHasToPlace(aiPos) && !IsInFantasy(aiPos); };
  const auto tGetsMoreCards = [this](int aiPos) { return !miHands[aiPos].miStock.empty(); };
  if (std::ranges::any_of(tPlayers, tHoldsRoundOpen)) return;
  if (std::ranges::any_of(tPlayers, tGetsMoreCards)) return Deal(miRoom.eofcroomgamestate() + 1);
  if (std::ranges::none_of(tPlayers, tHasToPlace)) ShowResult();
}

// A fantasy hand is dealt whole: in the fourth round, or earlier if all who still play have one.
void PineappleDealer::Deal(int aiRound) {
  const std::vector<int> tPlayers = GetDealtIn();
  const bool tIsFantasyDealt =
      aiRound == OFC_ROOM_GAME_STATE_ROUND_FOUR ||
      std::ranges::all_of(tPlayers, std::bind_front(&PineappleDealer::IsInFantasy, this));
  UuidList tUuids;
  for (const int tPos : tPlayers) {
    Hand& tHand = miHands[tPos];
    const bool tIsInFantasy = IsInFantasy(tPos);
    if (tHand.miStock.empty() || (tIsInFantasy && !tIsFantasyDealt)) continue;
    const int tRoundCards = aiRound == OFC_ROOM_GAME_STATE_ROUND_ONE ? 5 : 3;
    tHand.miDealt = Draw(tHand.miStock, tIsInFantasy ? miFantasyCards[tPos] : tRoundCards);
    if (tIsInFantasy) tHand.miStock.clear();  // that was all
    GetSeat(tPos).set_lbettingid((miRoom.lgamehandid() * 10 + aiRound) * 10 + tPos);
    if (IsUser(tPos)) ShowCardsToUser(tHand.miDealt);
    if (miClub.GetOptions().miDealsByTurn && !tIsInFantasy) {
      GetSeat(tPos).set_eofcusergamestate(OFC_USER_GAME_STATE_PRE_PLACING);
    } else {
      StartTurn(tPos);
    }
    tUuids.push_back(GetSeat(tPos).stuserinfo().uuid());
  }
  PassTurn();  // to the first of those who wait for it
  Enter(aiRound, SECOND, tUuids);
}

// The user's seat is the only one whose record has the cards to be placed. They are in cipher.
void PineappleDealer::ShowCardsToUser(const std::vector<int>& aiCards) {
  std::vector<std::int64_t> tNumbers(aiCards.begin(), aiCards.end());
  tNumbers.insert(tNumbers.end(), {miClub.GetUuid(), Club::ROOM_ID, miRoom.lgamehandid()});
  GetOwnSeat()->add_vcurrentplacingcardsbyte(CipherNumbers(tNumbers, miClub.GetKeys().miKey));
}

// The time to place begins a second later, when the cards have landed.
void PineappleDealer::StartTurn(int aiPos) {
  Seat& tSeat = GetSeat(aiPos);
  tSeat.set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
  tSeat.set_lplacingentertime(miClub.GetClock() + SECOND);
  tSeat.set_idelayduration(0);
  miDecideTimes[aiPos] = miClub.GetClock() + 3 * SECOND + SECOND * static_cast<int>(miRandom() % 3);
}

bool PineappleDealer::IsDue(int aiPos) const {
  const Seat& tSeat = GetSeat(aiPos);
  if (IsUser(aiPos) && !tSeat.bindelegate()) {
    const int tSeconds = (IsInFantasy(aiPos) ? FANTASY_SECONDS : PLACING_SECONDS) + tSeat.idelayduration();
    return miClub.GetClock() >= tSeat.lplacingentertime() + (tSeconds + GRACE_SECONDS) * SECOND;
  }
  return miClub.GetClock() >= miDecideTimes[aiPos];
}

// Places cards for the dealer's own players, and for a user whose time is up. From then on the dealer plays
// for the user, too, until the user cancels that (OnCancelDelegate).
void PineappleDealer::Decide() {
  for (int tPos = 0; tPos < miSeats.size(); ++tPos) {
    if (!IsDeciding(GetSeat(tPos)) || !IsDue(tPos)) continue;
    if (IsUser(tPos)) GetSeat(tPos).set_bindelegate(1);
    const Hand& tHand = miHands[tPos];
    LayDown(tPos, IsInFantasy(tPos) ? Arrange(tHand.miDealt) : Place(tHand.miBoard, tHand.miDealt));
  }
}

void PineappleDealer::LayDown(int aiPos, const Board& aiAdded) {
  Hand& tHand = miHands[aiPos];
  Add(tHand.miBoard, aiAdded);
  for (std::vector<int>& tRow : tHand.miBoard) tRow = pofc::GetSortedCardInPofc(tRow);  // as players see it
  for (const int tCard : std::exchange(tHand.miDealt, {})) {
    const auto tHolds = [=](const std::vector<int>& aiRow) { return std::ranges::count(aiRow, tCard) > 0; };
    if (std::ranges::none_of(aiAdded, tHolds)) tHand.miDiscards.push_back(tCard);
  }
  Seat& tSeat = GetSeat(aiPos);
  tSeat.set_eofcusergamestate(OFC_USER_GAME_STATE_PLACED);
  tSeat.clear_vcurrentplacingcardsbyte();
  // Another player's fantasy board lies face down until the result.
  if (IsUser(aiPos) || !IsInFantasy(aiPos)) *tSeat.mutable_vofcrowcardinfo() = ToRows(tHand.miBoard);
  if (IsUser(aiPos)) AddRow(*tSeat.mutable_vofcrowcardinfo(), OFC_ROW_TYPE_DISCARDED, tHand.miDiscards);

  UuidList tUuids{tSeat.stuserinfo().uuid()};
  if (const std::int64_t tNext = PassTurn()) tUuids.push_back(tNext);
  PushState(tUuids, /*aiIsStateChange=*/false);
}

// Who waits for a turn is in the state PRE_PLACING, since Deal. Who is in fantasy takes no turn, but places
// while the others do.
std::int64_t PineappleDealer::PassTurn() {
  const std::vector<int> tPlayers = GetDealtIn();
  const auto tHasTurn = [this](int aiPos) { return IsDeciding(GetSeat(aiPos)) && !IsInFantasy(aiPos); };
  const auto tAwaitsTurn = [this](int aiPos) {
    return GetSeat(aiPos).eofcusergamestate() == OFC_USER_GAME_STATE_PRE_PLACING;
  };
  if (std::ranges::any_of(tPlayers, tHasTurn)) return 0;
  const auto tNext = std::ranges::find_if(tPlayers, tAwaitsTurn);
  if (tNext == tPlayers.end()) return 0;
  StartTurn(*tNext);
  return GetSeat(*tNext).stuserinfo().uuid();
}

void PineappleDealer::ShowResult() {
  const std::vector<int> tPlayers = GetDealtIn();
  std::vector<Rating> tRatings;
  for (const int tPos : tPlayers) tRatings.emplace_back(miHands[tPos].miBoard);
  const std::vector<Score> tScores = GetScores(tRatings);
  miPlayed[miRoom.lgamehandid()].set_lhandid(miRoom.lgamehandid());
  if (miPlayed.size() > KEPT_HANDS) miPlayed.erase(miPlayed.begin());
  for (std::size_t tAt = 0; tAt < tPlayers.size(); ++tAt) {
    // In this order: the kept result has the seat's count of fantasy hands, which Settle changes.
    KeepResult(tPlayers[tAt], tRatings[tAt], tScores[tAt]);
    Settle(tPlayers[tAt], tRatings[tAt], tScores[tAt]);
  }
  CheckChips();  // throws if play has made or lost any
  ++miFinishedHands;
  Enter(OFC_ROOM_GAME_STATE_GAME_RESULT, 3 * SECOND);
}

void PineappleDealer::Settle(int aiPos, const Rating& aiRating, const Score& aiScore) {
  Seat& tSeat = GetSeat(aiPos);
  if (!IsUser(aiPos)) *tSeat.mutable_vofcrowcardinfo() = ToRows(miHands[aiPos].miBoard);
  for (const Row tRow : ROWS) {
    OfcRowScoreInfo& tInfo = *tSeat.add_stofcrowscoreinfo();
    tInfo.set_eofcrowtype(OFC_ROW_TYPE_TOP + static_cast<int>(tRow));
    tInfo.set_lrowscores(aiScore.miRows[tRow]);
    tInfo.set_lrowsuitescores(aiScore.miRoyalties[tRow]);
    tInfo.set_epatterntype(GetType(aiRating.miRows[tRow]));
    tSeat.set_iscoreinsuite(tSeat.iscoreinsuite() + aiScore.miRoyalties[tRow]);
  }
  tSeat.set_iscoreinvictory(aiScore.miSweep);  // for all three rows, won or lost
  tSeat.set_bfoul(aiRating.miIsFoul);
  tSeat.set_lremainstacks(tSeat.lremainstacks() + aiScore.GetTotal() * miBase.lpoint());

  miFantasyCards[aiPos] = aiRating.GetFantasyCards(IsInFantasy(aiPos));
  const bool tIsNext = miFantasyCards[aiPos] > 0;
  tSeat.set_bnextenterfantasy(tIsNext);
  tSeat.set_ltimesremaininfantasy(tIsNext ? tSeat.ltimesremaininfantasy() + 1 : 0);
  miHasUserMetFantasy |= tIsNext && IsUser(aiPos);
}

// The review shows the discards to their owner alone.
void PineappleDealer::KeepResult(int aiPos, const Rating& aiRating, const Score& aiScore) {
  const Seat& tSeat = GetSeat(aiPos);
  const Hand& tHand = miHands[aiPos];
  auto& tUser = *miPlayed[miRoom.lgamehandid()].add_vpokerofcresultuserinfo();
  tUser.set_luuid(tSeat.stuserinfo().uuid());
  tUser.set_idealer(tSeat.bgameroledealer());
  tUser.set_ibreak(aiRating.miIsFoul);
  tUser.set_ifantasy(static_cast<int>(tSeat.ltimesremaininfantasy()));

  const auto& [tTop, tMiddle, tBottom] = tHand.miBoard;
  tUser.mutable_vtopcards()->Assign(tTop.begin(), tTop.end());
  tUser.set_etoppattern(GetType(aiRating.miRows[TOP]));
  tUser.set_itopscore(aiScore.GetOf(TOP));
  tUser.mutable_vmiddlecards()->Assign(tMiddle.begin(), tMiddle.end());
  tUser.set_emiddlepattern(GetType(aiRating.miRows[MIDDLE]));
  tUser.set_imiddlescore(aiScore.GetOf(MIDDLE));
  tUser.mutable_vbottomcards()->Assign(tBottom.begin(), tBottom.end());
  tUser.set_ebottompattern(GetType(aiRating.miRows[BOTTOM]));
  tUser.set_ibottomscore(aiScore.GetOf(BOTTOM));
  if (IsUser(aiPos)) tUser.mutable_vdiscardhands()->Assign(tHand.miDiscards.begin(), tHand.miDiscards.end());

  tUser.set_iscore(aiScore.GetTotal());
  tUser.set_iwin(aiScore.GetTotal() * miBase.lpoint());
  miMaxWin = std::max(miMaxWin, tUser.iwin());
}

void PineappleDealer::EndHand() {
  for (const int tPos : GetDealtIn()) {
    Seat& tSeat = GetSeat(tPos);
    if (CanPlay(tSeat)) continue;
    if (miClub.IsStaked(tSeat.stuserinfo().uuid())) {  // the dealer buys in for this player
      AddStacks(tSeat.stuserinfo().uuid(), GetStake());
      TellOfBuyIn(tSeat.stuserinfo().uuid());
    } else {
      tSeat.set_binforcedbuyin(1);
      tSeat.set_lforcedbuyinentertime(miClub.GetClock());
    }
  }
  Enter(OFC_ROOM_GAME_STATE_GAME_OVER, SECOND);
}

const TavorinHttp_pb::PokerOfcHandResult* PineappleDealer::GetHand(std::int64_t aiHandId) const {
  const auto tAt = miPlayed.find(aiHandId);
  return tAt == miPlayed.end() ? nullptr : &tAt->second;
}

std::string PineappleDealer::Describe(std::int64_t aiHandId) const {
  const auto* tHand = GetHand(aiHandId);
  if (!tHand) return "not played to its end";
  std::vector<std::string> tPlayers;
  for (const auto& tUser : tHand->vpokerofcresultuserinfo()) {
    tPlayers.push_back(fmt::format("{} {:+}{}{}", miClub.GetUser(tUser.luuid())->strnick(), tUser.iscore(),
                                   tUser.ifantasy() > 0 ? " fantasy" : "", tUser.ibreak() ? " foul" : ""));
  }
  return fmt::to_string(fmt::join(tPlayers, ", "));
}

// --- Seats

std::int64_t PineappleDealer::GetStake() const { return miBase.lpoint() * BUYIN_POINTS; }

bool PineappleDealer::IsDeciding(const Seat& aiSeat) const {
  return aiSeat.eofcusergamestate() == OFC_USER_GAME_STATE_PLACING;
}

// Chips that were bought during a hand count, too: the next hand brings them.
bool PineappleDealer::CanPlay(const Seat& aiSeat) const {
  return aiSeat.lremainstacks() + GetOpenStake(aiSeat.stuserinfo().uuid()) >=
         miBase.lpoint() * miBase.lminimumtocontinue();
}

std::vector<int> PineappleDealer::GetDealtIn() const {
  std::vector<int> tPlayers;
  for (int tStep = 1; tStep <= miSeats.size(); ++tStep) {
    const int tPos = (miButton + tStep) % miSeats.size();
    if (miHands[tPos].miIsDealtIn) tPlayers.push_back(tPos);
  }
  return tPlayers;
}

void PineappleDealer::SitDown(int aiPos, const Club::User& aiUser) {
  Seat& tSeat = TakeSeat(aiPos, aiUser);
  tSeat.set_eofcusergamestate(OFC_USER_GAME_STATE_WAIT);
  if (miClub.IsStaked(aiUser.uuid())) AddStacks(aiUser.uuid(), GetStake());
  // The options may give the user a fantasy hand to begin with.
  if (!IsUser(aiPos) || miHasUserMetFantasy || miClub.GetOptions().miFirstFantasy == 0) return;
  miHasUserMetFantasy = true;
  miFantasyCards[aiPos] = miClub.GetOptions().miFirstFantasy;
  tSeat.set_bcurrentinfantasy(1);
  tSeat.set_ltimesremaininfantasy(1);
}

void PineappleDealer::BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) {
  SellStacks(aiUuid, aiStacks).clear_binforcedbuyin();
  TellOfBuyIn(aiUuid);
}

// The hand goes on without whoever leaves it.
void PineappleDealer::StandUp(std::int64_t aiUuid) {
  const int tPos = GetPos(aiUuid);
  miHands[tPos] = {};
  miFantasyCards[tPos] = 0;
  LeaveSeat(tPos);
  if (const std::int64_t tNext = PassTurn()) PushState({tNext}, /*aiIsStateChange=*/false);
}

void PineappleDealer::FreeSeatOfLateBuyer() {
  const Seat* tOwn = GetOwnSeat();
  if (tOwn && tOwn->binforcedbuyin() && IsBuyInOverdue(*tOwn, FORCED_BUYIN_SECONDS))
    Remove(miClub.GetUuid(), /*aiIsKick=*/false);
}

// This game knows no kick.
void PineappleDealer::Remove(std::int64_t aiUuid, bool) {
  Tell(GAME_ROOM_MESSAGE_FORCE_STANDUP, GetPos(aiUuid));
  StandUp(aiUuid);
}

}  // namespace tableclient
