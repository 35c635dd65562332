// The past of the cowboy table: the last results, their roads (rows of marks), and the census of all hands.
#include <algorithm>

#include "desktop/cowboy/cowboydealer.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

namespace {
// The runs so far, each of one side's wins in a row. Ties are left out.
class Runs {
 public:
  static constexpr int NONE = -1, BLUE = 0, RED = 1;  // as the client reads them; NONE: no mark

  bool IsNewRun(int aiWinner) const { return aiWinner != miWinner; }
  // Gives the colour of the win's mark on the small road, which compares a run with the one two before it.
  int Add(int aiWinner) {
    const bool tIsFirstOfRun = IsNewRun(aiWinner);
    if (tIsFirstOfRun) miLengths.push_back(0);
    miWinner = aiWinner;
    ++miLengths.back();
    return tIsFirstOfRun ? MarkOfFirst() : MarkOfLater();
  }

 private:
  // Red if the run that has just ended is as long as the one two before it.
  int MarkOfFirst() const {
    if (LengthOf(3) == 0) return NONE;
    return LengthOf(1) == LengthOf(3) ? RED : BLUE;
  }
  // Blue if the run two before this one is just one win shorter than this one is by now.
  int MarkOfLater() const {
    if (LengthOf(2) == 0) return NONE;
    return LengthOf(2) == LengthOf(0) - 1 ? BLUE : RED;
  }
  // Of the run so many before the present one; 0: there was none.
  int LengthOf(std::size_t aiRunsBack) const {
    return aiRunsBack < miLengths.size() ? miLengths.rbegin()[static_cast<std::ptrdiff_t>(aiRunsBack)] : 0;
  }

  int miWinner = 0;  // a WIN_STATE; 0: none yet
  std::vector<int> miLengths;
};

void AddRoads(std::span<const cowboy::Hand> aiHands, SCGetCowBoyRoadMapRsp& aiRsp) {
  auto& tBig = *aiRsp.mutable_vcowboyroldmapbigroldlist();
  auto& tSmall = *aiRsp.mutable_vcowboyroldmapsmallroldlist();
  Runs tRuns;
  for (const cowboy::Hand& tHand : aiHands) {
    *aiRsp.add_vcowboyhandresultinfo() = tHand.miResult;
    const int tWinner = tHand.miResult.ewinstate();
    if (tWinner != DEUCE && tRuns.IsNewRun(tWinner)) tBig.Add();
    if (!tBig.empty()) tBig.rbegin()->add_vwin_state(tWinner);  // a tie before the first win has no run
    const int tColour = tWinner == DEUCE ? Runs::NONE : tRuns.Add(tWinner);
    if (tColour == Runs::NONE) continue;
    if (tSmall.empty() || tSmall.rbegin()->colour(0) != tColour) tSmall.Add();
    tSmall.rbegin()->add_colour(tColour);
  }
  for (const int tWinner : {COW_WIN, COW_BOY_WIN}) {
    CowBoyPredictedResult& tNext = *aiRsp.add_vcowboypredictedresult();
    tNext.set_vwin_state(tWinner);
    tNext.set_color(Runs(tRuns).Add(tWinner));  // in a copy, as if this side had won the next hand
  }
}

CowBoyCensus CensusOf(const CowboyPast& aiPast) {
  const int tHands = aiPast.CountHands();
  const auto tWins = [&](int aiPosition) { return aiPast.CountWins(aiPosition); };
  const auto tShare = [=](std::int64_t aiWins) {  // in hundredths of a percent
    return tHands == 0 ? 0 : static_cast<int>(aiWins * 10000 / tHands);
  };
  CowBoyCensus tCensus;
  tCensus.set_ihandcount(tHands);
  tCensus.set_iboywincount(tWins(BET_POSITION_WIN_STAT_BOY_WIN));
  tCensus.set_icowwincount(tWins(BET_POSITION_WIN_STAT_COW_WIN));
  tCensus.set_ideucecount(tWins(BET_POSITION_WIN_STAT_DEUCE));
  tCensus.set_iboywinpersent(tShare(tCensus.iboywincount()));
  tCensus.set_icowwinpersent(tShare(tCensus.icowwincount()));
  tCensus.set_ideucepersent(tShare(tCensus.ideucecount()));
  tCensus.set_iflushorstraightcount(tWins(BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT));
  tCensus.set_ipaircount(tWins(BET_POSITION_HAND_CARD_ONE_PAIR));
  tCensus.set_ipaincounta(tWins(BET_POSITION_HAND_CARD_DOUBLE_ACE));
  tCensus.set_ihighorpair(tWins(BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR));
  tCensus.set_itwopair(tWins(BET_POSITION_WIN_CARD_TWO_PAIR));
  tCensus.set_ithreeorstrorflu(tWins(BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH));
  tCensus.set_ifullhouse(tWins(BET_POSITION_WIN_CARD_FULL_HOUSE));
  tCensus.set_ifourorstrorroyal(tWins(BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH));
  return tCensus;
}

class CowboyRoads : public Service {
 public:
  CowboyRoads(Club& aiClub, CowboyDealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(Cmd_CSGetCowBoyLastNHandResult, this, &CowboyRoads::OnLastHands);
    aiClub.On(Cmd_CSGetCowBoyRoadMap, this, &CowboyRoads::OnRoadMap);
  }

 private:
  std::span<const cowboy::Hand> GetLast(int aiCount) const {
    const std::span tPast(miDealer.GetPast().GetHands());
    return tPast.last(std::clamp<std::ptrdiff_t>(aiCount, 0, std::ssize(tPast)));
  }

  void OnLastHands(const CSGetCowBoyLastNHandResult& aiRequest) {
    auto tRsp = OfRoom<SCGetCowBoyLastNHandResultRsp>();
    for (const cowboy::Hand& tHand : GetLast(aiRequest.ihandcount()))
      *tRsp.add_vcowboyhandresultinfo() = tHand.miResult;
    miClub.Reply(Cmd_SCGetCowBoyLastNHandResultRsp, tRsp);
  }

  void OnRoadMap(const CSGetCowBoyRoadMap& aiRequest) {
    auto tRsp = OfRoom<SCGetCowBoyRoadMapRsp>();
    AddRoads(GetLast(aiRequest.ihandcount()), tRsp);
    *tRsp.mutable_stcowboycensus() = CensusOf(miDealer.GetPast());
    miClub.Reply(Cmd_SCGetCowBoyRoadMapRsp, tRsp);
  }

  CowboyDealer& miDealer;
};

const Offer<CowboyRoads, CowboyDealer> Local_Offer("cowboy roads");
}  // namespace
}  // namespace tableclient
