// Most of it follows from the state of the hand, and from what has come in since that began.
#include "line/excuses.h"

#include <set>
#include <utility>

#include "comm/centre/openrequests.h"
#include "desktop/dialogs.h"
#include "desktop/hands.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "line/answers.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

constexpr int SECOND = 1000;       // milliseconds
constexpr int OPENING = 2000;      // what a new table takes to draw a running hand
constexpr int LAST_BETS = 12'000;  // into the fifteen seconds for bets; then they are as good as over
// What may be older than what the table knows of a seat, or of its bets: the next state of the hand tells.
const std::set<int> ROOM_NEWS = {Cmd_SCSystemCrbGameRoomMsg, Cmd_SCSystemOfcGameRoomMsg,
                                 Cmd_SCJoinCowBoyGameRsp, Cmd_SCStandUpCowBoyGameRoomRsp,
                                 Cmd_SCBetInCowBoyGameRoomRsp};
const std::set<int> ROOM_STATES = {Cmd_SCCrbGameRoomStateChange, Cmd_SCOfcGameRoomStateChange,
                                   Cmd_SCCowBoyGameRoomStateChange};

}  // namespace

void Excuses::OnRequest(int aiCommand) { miHasGivenUp |= miGame == "cowboy" && aiCommand == Cmd_CSStandUp; }

void Excuses::OnPacket(int aiCommand) {
  if (aiCommand == Cmd_SCCowBoyGameRoomStateChange) miHasGivenUp = false;
  miHasNewChips |=
      IsWholeRoom(aiCommand) || IsPurchase(RequestOf(aiCommand)) || aiCommand == Cmd_SCEnterCowBoyGameRoomRsp;
  miIsPushDue = ROOM_NEWS.contains(aiCommand) || (miIsPushDue && !ROOM_STATES.contains(aiCommand));
}

void Excuses::OnFrame(std::int64_t aiNow) {
  miNow = aiNow;
  const Dealer::Progress tProgress = miHost.GetDealer().GetProgress();
  const bool tIsNew = tProgress != miProgress;
  miStateTime = tIsNew ? 0 : miStateTime + (IsPaused() ? 0 : PracticeTable::FRAME_MILLISECONDS);
  WatchTracker(tProgress);
  if (tIsNew) miHasNewChips = false;
  miProgress = tProgress;
  if (miGame == "stud") WatchBets();
}

void Excuses::WatchTracker(const Dealer::Progress& aiProgress) {
  const bool tHasChips = miHost.GetDealer().GetStacks(miHost.GetUuid()) > 0;
  const std::size_t tPlayers = miHost.GetDealer().GetPlayers().size();
  const bool tHasOneLeft = std::exchange(miPlayers, tPlayers) > tPlayers;
  if (std::exchange(miHasChips, tHasChips) != tHasChips || tHasOneLeft) {
    miIsTrackerDue = false;
  } else if (aiProgress != miProgress &&
             miProgress.miRoomState == TavorinOFC_pb::OFC_ROOM_GAME_STATE_GAME_WAIT) {
    miIsTrackerDue = true;
  }
}

// What a player had bet who has left stays on the cloth, and only who saw it come knows of it.
void Excuses::WatchBets() {
  std::int64_t tBets = 0;
  for (const auto& tSeat : miHost.GetDealer<StudDealer>().GetRoom().vcrbusergameinfonet())
    tBets += tSeat.lbetstacks();
  if (std::exchange(miBets, tBets) > tBets) miOrphanedBets = miProgress.miHandId;
}

bool Excuses::IsPassing() const { return miStateTime < DEALING || IsBettingOver() || miHasGivenUp; }

bool Excuses::IsAny() const {
  // An answer from after a payout is not taken before the next push, or it would tell the win.
  const bool tIsPaidInResult = IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_RESULT) && miHasNewChips;
  return GetHands(miGame).miChangedStates.contains(miProgress.miRoomState) ||
         IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_OVER) || IsPaused() || IsTimeShort() || miIsPushDue ||
         tIsPaidInResult;
}

bool Excuses::IsAnyFromHere() const {
  const Hands& tHands = GetHands(miGame);
  // A new table shows at once what another one shows at the end of a short state.
  const auto tRest = tHands.miRests.find(miProgress.miRoomState);
  const bool tIsShort = tRest == tHands.miRests.end() || tRest->second < OPENING;
  // Who comes to the cowboys later sees the others' chips as they are by then.
  const bool tIsLate =
      IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_BETTING) || IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_RESULT);
  // For a lost purchase the client may still ask for a whole room, and draws that in mid-hand.
  return miStateTime > 0 || LacksChips() || tIsLate || IsCowboyLate() || IsUnsettled(Asked::Purchase) ||
         tIsShort || tHands.miChangedStates.contains(miProgress.miRoomState);
}

void Excuses::LeaveOut(LeftOut& aiLeftOut) const {
  const uibase* tTracker = GetPracticeDesk() && !miIsTrackerDue
                               ? GetPracticeDesk()->GetUiMgr()->GetUiObj("pofcpokermarkerpag")
                               : nullptr;
  if (tTracker) aiLeftOut.miNodes.push_back(tTracker->GetRootNode());
  if (miOrphanedBets == miProgress.miHandId)
    aiLeftOut.miNames.insert({"betchipnode", "jackpotchipnode", "rebetchipnode"});
}

bool Excuses::IsFoldingInTurn() const {
  return miGame == "stud" && miProgress.miRoomState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_OVER &&
         GetPracticeDesk() && !GetPracticeDesk()->GetGameRoom()->GetStateStandby();
}

bool Excuses::IsCowboyLate() const {
  return miGame == "cowboy" && GetPracticeDesk()->GetRoomStateMgr()->GetGameRoomStateChangeListNum() > 0;
}

bool Excuses::LacksChips() const {
  const tabledesk* tDesk = miGame == "cowboy" ? nullptr : GetPracticeDesk();
  return tDesk && tDesk->GetGameRoom()->GetStateStandby() && tDesk->GetGameRoom()->LacksChips() &&
         !tDesk->GetGameRoom()->GetIsWaitingBuyinConfirmation();
}

bool Excuses::IsPaused() { return GetPracticeDesk() && GetPracticeDesk()->GetGameRoom()->GetIsGamePause(); }

// Who comes in the last seconds sees the countdown's end until the result, for which the dealer would rest.
bool Excuses::IsBettingOver() const {
  return IsCowboyAt(TavorinCowBoy_pb::GAME_STATE_BETTING) && miStateTime > LAST_BETS;
}

// At the stud table the buttons stay when the player's time is up, and who comes then gets none.
// Pineapple's client hands in what the player has arranged by then, and who comes has arranged nothing. Nor
// can the player undo that while the server plays for him.
bool Excuses::IsTimeShort() const {
  const auto tEndsSoon = [this](std::int64_t aiBegin, int aiSeconds) {
    return aiBegin + aiSeconds * SECOND < miNow + 5 * SECOND;
  };
  if (miGame == "stud") {
    auto& tDealer = miHost.GetDealer<StudDealer>();
    const auto* tOwn = tDealer.GetOwnSeat();
    const bool tIsDeciding =
        tOwn && (tOwn->ecrbusergamestate() == TavorinCRB_pb::CRB_USER_GAME_STATE_BETTING ||
                 tOwn->ecrbusergamestate() == TavorinCRB_pb::CRB_USER_GAME_STATE_CHECK);
    return tIsDeciding &&
           tEndsSoon(tOwn->lacttime(), tDealer.GetBase().ithinkinginterval() + tOwn->idelayduration());
  }
  if (miGame == "pineapple") {
    auto& tDealer = miHost.GetDealer<PineappleDealer>();
    const auto* tOwn = tDealer.GetOwnSeat();
    const int tInterval =  // a fantasy hand's is the dealer's own, and in no record
        tOwn && tOwn->bcurrentinfantasy() ? 120 : tDealer.GetBase().iplacingtimeupperlimit();
    return tOwn && tOwn->eofcusergamestate() == TavorinOFC_pb::OFC_USER_GAME_STATE_PLACING &&
           (tOwn->bindelegate() > 0 ||
            tEndsSoon(tOwn->lplacingentertime(), tInterval + tOwn->idelayduration()));
  }
  return false;
}

}  // namespace tableclient
