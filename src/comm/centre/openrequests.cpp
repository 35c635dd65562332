// An answer's command is the number after its request's: so the wire schemas count them.
#include "comm/centre/openrequests.h"

#include <algorithm>
#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

namespace {

constexpr std::size_t Local_MostRequests = 200;
constexpr std::int64_t Local_LongestPurchase = 30'000;  // milliseconds
constexpr std::int64_t Local_LongestReconnect = 2000;

Asked KindOf(int aiCommand) {
  using namespace TavorinCmd_pb;
  switch (aiCommand) {
    case Cmd_CSGetCrbGameRoomInfoByRoomId:
    case Cmd_CSGetOfcGameRoomInfoByRoomId:
    case Cmd_CSGetCowBoyGameRoomInfoByRoomID: return Asked::Room;
    case Cmd_CSSitDownCrbGameRoom:
    case Cmd_CSSitDownOfcGameRoom:
    case Cmd_CSJoinCowBoyGame: return Asked::Seat;
    case Cmd_CSCrbBuyBuyIn:
    case Cmd_CSOfcBuyBuyIn:
    case Cmd_CSBuyChipsInCowBoyGameRoom: return Asked::Purchase;
    case Cmd_CSStandUp:
    case Cmd_CSStandUpCowBoyGameRoom: return Asked::StandUp;
    case Cmd_CSDismissAddonBuyin: return Asked::GiveUp;
    case Cmd_CSBetInCowBoyGameRoom: return Asked::Bet;
    case Cmd_CSCrbGameAction:
    case Cmd_CSPlaceCards:
    case Cmd_CSAutoPlaceCards: return Asked::Decision;
    case Cmd_CSUseDelayItem:
    case Cmd_CSOfcUseDelayItem: return Asked::Time;
    case Cmd_CSGetCrbBillInfoByBillID:
    case Cmd_CSGetOfcBillInfoByBillID: return Asked::Bill;
    case Cmd_CSGetUserLeagueCreditInfo: return Asked::Balance;
    case Cmd_CSGetPokerCrbHandResultByHandID:
    case Cmd_CSGetPokerOfcHandResultByHandID: return Asked::Hand;
    case Cmd_CSRemarkUserNickName: return Asked::Notes;
    case Cmd_CSSetChattingMute: return Asked::Mute;
    case Cmd_CSCallBank:
    case Cmd_CSCancelCallBank: return Asked::Queue;
    default: return Asked::Other;
  }
}

// Whether a whole room tells what came of it, and the client misses the answer.
bool IsInRoom(Asked aiKind) { return aiKind < Asked::Bill && aiKind != Asked::GiveUp; }

}  // namespace

void openrequests::Add(Request aiRequest) {
  if (miRequests.size() >= Local_MostRequests) miRequests.pop_front();
  aiRequest.miKind = KindOf(aiRequest.miCommand);
  aiRequest.miOrder = TakeMoment();
  aiRequest.miTime = Hub::GetSteadyMilliTime();
  aiRequest.miRoomId = G_Hub->GetGameDeskMgr().GetCurGameRoomId();
  miRequests.push_back(std::move(aiRequest));
}

void openrequests::BeginTable() {
  if (G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom()) miRequests.clear();
  miEntry = {.miOrder = TakeMoment(), .miTime = Hub::GetSteadyMilliTime()};
}

// Over HTTP the number tells. The socket keeps the order, so its next answer is for the oldest request, and
// its numbers tell nothing.
openrequests::Request* openrequests::Find(const TavorinCommon_pb::Package& aiAnswer) {
  Request* tOldest = nullptr;
  Request* tLast = nullptr;
  for (auto tAt = miRequests.rbegin(); tAt != miRequests.rend(); ++tAt) {
    if (aiAnswer.ecmd() <= 0 || tAt->miCommand != aiAnswer.ecmd() - 1) continue;
    if (tAt->miSeqNo != 0 && tAt->miSeqNo == aiAnswer.iseqno()) return &*tAt;
    if (tAt->miSeqNo != 0 && aiAnswer.iseqno() != 0) continue;
    if (!tAt->miIsAnswered) tOldest = &*tAt;
    if (!tLast) tLast = &*tAt;
  }
  return tOldest ? tOldest : tLast;  // none is left: the last answer has come once more
}

void openrequests::Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken) {
  miIsLikeLast = std::exchange(miLastBodies[aiPackage.ecmd()], aiPackage.body()) == aiPackage.body();
  Request* tRequest = Find(aiPackage);
  miRequest = tRequest ? *tRequest : miEntry;
  if (!tRequest) return;
  tRequest->miIsAnswered = true;
  if (!aiIsTaken) return;
  tRequest->miIsOpen = false;
  const bool tIsInTime = tRequest->miTime > Hub::GetSteadyMilliTime() - LONGEST_ANSWER;
  if (tIsInTime && !IsRoomNeeded()) miPatience = LONGEST_ANSWER;
}

// How long after it a room may have been written, and still not show what came of it.
std::int64_t openrequests::GetLongest(const Request& aiRequest) const {
  if (aiRequest.miKind == Asked::Purchase) return Local_LongestPurchase;
  return aiRequest.miSeqNo != 0 || miIsLikeLast ? LONGEST_ANSWER : 0;
}

void openrequests::TakeRoom() {
  for (Request& tRequest : miRequests) {
    const bool tIsShown =
        tRequest.miOrder <= miRequest.miOrder && miRequest.miTime - tRequest.miTime >= GetLongest(tRequest);
    if (tIsShown || tRequest.miKind == Asked::Room) tRequest.miIsOpen = false;
  }
}

void openrequests::Settle(Asked aiWhat) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miKind == aiWhat) tRequest.miIsOpen = false;
  }
}

// A room that was asked for a moment ago may still come, over the new connection, and so may the answers to
// what went out after it.
void openrequests::Lose() {
  const std::int64_t tReconnect = Hub::GetSteadyMilliTime() - Local_LongestReconnect;
  for (Request& tRequest : miRequests) {
    if (tRequest.miKind == Asked::Room && !tRequest.miIsAnswered && tRequest.miTime > tReconnect) break;
    if (tRequest.miSeqNo == 0) tRequest.miIsAnswered = true;
  }
  miPatience = LONGEST_ANSWER;
}

// Whichever message has brought them. What another table was asked for is nothing to this one.
void openrequests::ReadSeat(const tableroombase& aiRoom) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miRoomId != aiRoom.GetGameRoomId()) tRequest.miIsOpen = false;
  }
  if (!aiRoom.GetUserbInForcedBuyIn()) Settle(Asked::GiveUp);
  if (!Has(Asked::Purchase) || !(aiRoom.GetIsWaitingBuyinConfirmation() ||
                                 GetLast(Asked::Purchase)->HasPaid(aiRoom.GetRemainStackByUuid())))
    return;
  Settle(Asked::Purchase);
  NotePurchase();
}

// What no room shows isn't waited for any longer, nor the answer to what is known.
void openrequests::Forget(std::int64_t aiUntil) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miTime > aiUntil) return;
    if (tRequest.miKind > Asked::Bill) tRequest.miIsOpen = false;
    if (!tRequest.miIsOpen) tRequest.miIsAnswered = true;
  }
}

void openrequests::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (tDesks.GetIsExitAllGameRoom() && !G_Hub->GetAwaitedTable()) return miRequests.clear();
  const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
  if (tDesk) ReadSeat(*tDesk->GetGameRoom());
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  Forget(tNow - LONGEST_ANSWER);

  // A table that has closed says so with its bill.
  const bool tIsClosed = G_Hub->GamegLobal->GetIsOverGmaeState();
  const Asked tTells = tIsClosed ? Asked::Bill : Asked::Room;
  const auto tIsMissed = [=](const Request& aiRequest) {
    const Asked tKind = aiRequest.miKind;
    return aiRequest.miIsOpen && (tKind == tTells || (!tIsClosed && IsInRoom(tKind)));
  };
  const auto tOldest = std::ranges::find_if(miRequests, tIsMissed);
  if (tOldest == miRequests.end() || tNow - tOldest->miTime < miPatience) return;
  const Request* tLast = GetLast(tTells);
  if (tLast && tNow - tLast->miTime < miPatience) return;
  My_Scrp_log(" file=[openrequests] fun=[Update]; an answer is late, milliseconds:", miPatience);
  miPatience *= 2;
  Settle(tTells);  // the next one takes its place
  if (!tIsClosed) {
    G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
  } else if (tDesk) {
    tDesk->GetRequests().AskForFinalBill();
  }
}

bool openrequests::Has(Asked aiWhat) const {
  return std::ranges::any_of(
      miRequests, [=](const Request& aiRequest) { return aiRequest.miIsOpen && aiRequest.miKind == aiWhat; });
}

bool openrequests::IsRoomNeeded() const {
  return std::ranges::any_of(miRequests, [](const Request& aiRequest) {
    const Asked tKind = aiRequest.miKind;
    return aiRequest.miIsOpen && IsInRoom(tKind) && tKind != Asked::Room;
  });
}

const openrequests::Request* openrequests::GetLast(Asked aiWhat, std::optional<std::int64_t> aiId) const {
  const auto tAt = std::find_if(miRequests.rbegin(), miRequests.rend(), [&](const Request& aiRequest) {
    return aiRequest.miKind == aiWhat && aiId.value_or(aiRequest.miSubject.miId) == aiRequest.miSubject.miId;
  });
  return tAt == miRequests.rend() ? nullptr : &*tAt;
}

bool openrequests::HasLater(Asked aiWhat) const {
  const Request* tLast = GetLast(aiWhat);
  return tLast && tLast->miOrder > miRequest.miOrder;
}

// An answer that nobody asked for has no place that a request could be later than.
bool openrequests::IsOvertakenBy(Asked aiWhat) const {
  return IsAsked() && std::ranges::any_of(miRequests, [=, this](const Request& aiRequest) {
           return aiRequest.miOrder > miRequest.miOrder && aiRequest.miIsAnswered &&
                  aiRequest.miKind == aiWhat;
         });
}

bool IsUnanswered(Asked aiWhat) { return G_Hub->miNetMgr->miOpenRequests.Has(aiWhat); }
openrequests::Order TakeMoment() { return G_Hub->miNetMgr->miOpenRequests.TakeMoment(); }

}  // namespace tableclient
