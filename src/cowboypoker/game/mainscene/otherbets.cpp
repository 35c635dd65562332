// Upright, the first nine of a batch come one after the other with their heads; the rest have none.
#include "cowboypoker/game/mainscene/otherbets.h"

#include <algorithm>

#include "log.h"

namespace tableclient::cowboy {
namespace {
constexpr std::size_t Local_MostHeads = 9;
constexpr float Local_WaveSeconds = 0.2f;

std::int64_t UuidOf(const NewBets& aiBettor) { return aiBettor.miUserInfo.stuserbaseinfonet().uuid(); }

// Along both edges, where the cells have no writing, and far enough apart for a head with its name and title.
std::vector<stage::Vec2> HeadPlaces(const TableFit& aiFit) {
  constexpr float tInset = 58, tLowest = 300, tStep = 170;
  std::vector<stage::Vec2> tPlaces;
  for (float tY = tLowest; tY <= std::max(tLowest, aiFit.miOtherPlayerHeadTopY); tY += tStep)
    tPlaces.insert(tPlaces.end(), {{tInset, tY}, {aiFit.miUsableWidth - tInset, tY}});
  return tPlaces;
}
}  // namespace

OtherBets::OtherBets(const Table& aiTable, const TableFit& aiFit, BetCells& aiCells, Coins& aiCoins,
                     const TopPlayers& aiTopPlayers)
    : miTable(aiTable),
      miCells(aiCells),
      miCoins(aiCoins),
      miTopPlayers(aiTopPlayers),
      miTimeline(aiTable.NewTimeline()),
      miHeadPlaces(HeadPlaces(aiFit)) {}

void OtherBets::AddToOtherPlayersBetAnimationList(const OthersBets& aiBatch) {
  if (miTable.miIsLandscape) {
    for (const NewBets& tBettor : aiBatch.miNewBetUserList) PlayOtherPlayersBetAnimationEx(tBettor);
    return;
  }
  // Two queues, so that a frame steps two actions however many wait. After() first waits so many seconds.
  std::vector<stage::ActionPtr> tHeads;
  std::vector<stage::ActionPtr> tOthers;
  for (const NewBets& tBettor : aiBatch.miNewBetUserList) {
    if (tHeads.size() < Local_MostHeads) {
      tHeads.push_back(
          After(tHeads.empty() ? 0 : 0.5f, [this, tBettor] { PlayOtherPlayersBetAnimation(tBettor); }));
    } else {
      tOthers.push_back(
          After(tOthers.empty() ? 0 : 0.1f, [this, tBettor] { PlayCoinsFlyinFromOutsideScreen(tBettor); }));
    }
  }
  miTimeline.run(stage::together(stage::sequence(std::move(tHeads)), stage::sequence(std::move(tOthers))));
}

bool OtherBets::HasKnownCell(const NewBets& aiBettor) const {
  if (std::ranges::any_of(aiBettor.miBetInfo,
                          [&](const auto& aiBet) { return miCells.Find(aiBet.ebetposition()); })) {
    return true;
  }
  // Given: "heng" is landscape, "shu" upright.
  logging::Line(" file=[cowboymainscenepag] fun=[HasKnownCell]; {}: {} has no effective bet area, skip...",
                miTable.miIsLandscape ? "heng" : "shu", UuidOf(aiBettor));
  return false;
}

int OtherBets::OnThrowCoinCallback(const NewBets& aiBettor, const Coins::Flight& aiFlight,
                                   float aiWaveSeconds) {
  int tFirstWave = 0, tWaves = 0;
  for (const auto& tBet : aiBettor.miBetInfo) {
    const BetCell* tCell = miCells.Find(tBet.ebetposition());
    if (!tCell) continue;
    for (int tCoin = 0; tCoin < tBet.vbets_size(); ++tCoin) {
      Coins::Flight tFlight = aiFlight;
      tFlight.miDelay += static_cast<float>(tFirstWave + tCoin) * aiWaveSeconds;
      miCoins.Throw(*tCell, UuidOf(aiBettor), tBet.vbets(tCoin), tFlight);
    }
    tWaves = std::max(tWaves, tFirstWave + tBet.vbets_size());
    ++tFirstWave;  // of the next cell
  }
  return tWaves;
}

// By chance, and on top of another head only when every place has one.
stage::Vec2 OtherBets::ChooseHeadPlace() const {
  std::vector<stage::Vec2> tFree = miHeadPlaces;
  for (const auto& [tUuid, tHead] : miOtherPlayerHeadObjList) {
    if (tHead.IsThere()) std::erase(tFree, tHead.RestingPoint());
  }
  const std::vector<stage::Vec2>& tPlaces = tFree.empty() ? miHeadPlaces : tFree;
  return tPlaces[static_cast<std::size_t>(RandomBetween(0, static_cast<int>(tPlaces.size()) - 1))];
}

void OtherBets::PlayOtherPlayersBetAnimation(const NewBets& aiBettor) {
  if (!HasKnownCell(aiBettor)) return;
  BetHead& tHead =
      miOtherPlayerHeadObjList.try_emplace(UuidOf(aiBettor), miTable, aiBettor.miUserInfo.stuserbaseinfonet())
          .first->second;
  const float tLead = tHead.IsThere() ? 0 : BetHead::ENTER_SECONDS;  // no coin flies before
  if (!tHead.IsThere()) tHead.Enter(ChooseHeadPlace());
  const Coins::Flight tFlight{.miFrom = tHead.RestingPoint(), .miDelay = tLead};
  tHead.Bob(OnThrowCoinCallback(aiBettor, tFlight, Local_WaveSeconds), tLead);  // then it leaves
}

void OtherBets::PlayCoinsFlyinFromOutsideScreen(const NewBets& aiBettor) {
  if (!HasKnownCell(aiBettor)) return;
  // All at once, slower than others, and unheard.
  OnThrowCoinCallback(aiBettor, {.miFrom = StandingsPoint(), .miIsOfCrowd = true}, 0);
}

void OtherBets::PlayOtherPlayersBetAnimationEx(const NewBets& aiBettor) {
  if (!HasKnownCell(aiBettor)) return;
  playerotherpag* tSeat = miTopPlayers.FindSeat(UuidOf(aiBettor));  // null for who has none
  const stage::Vec2 tFrom = tSeat ? miCoins.FromScreen(tSeat->HeadPoint()) : StandingsPoint();
  const int tWaves = OnThrowCoinCallback(aiBettor, {.miFrom = tFrom}, Local_WaveSeconds);
  if (tSeat) tSeat->Shake(tWaves);
}

void OtherBets::ClearOthersBetAnim() {
  miTimeline.stopActions();
  for (const auto& tSeat : miTopPlayers.Seats()) tSeat->StopShaking();
}

void OtherBets::Stop() {
  ClearOthersBetAnim();
  for (auto& [tUuid, tHead] : miOtherPlayerHeadObjList) tHead.Leave();
  miCoins.LandWaiting();
}

void OtherBets::Clear() {
  ClearOthersBetAnim();
  miOtherPlayerHeadObjList.clear();
}

void OtherBets::OnUpdateHeadImg(std::int64_t aiUuid) {
  const auto tHead = miOtherPlayerHeadObjList.find(aiUuid);
  if (tHead != miOtherPlayerHeadObjList.end()) tHead->second.OnUpdateHeadImg();
}

}  // namespace tableclient::cowboy
