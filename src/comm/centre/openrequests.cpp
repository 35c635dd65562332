// Finds the request of each answer, whose command is the request's plus 1, and asks again for what is late.
#include "comm/centre/openrequests.h"

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {
namespace {
constexpr std::size_t Local_MostRequests = 200;
constexpr std::int64_t Local_SlowAnswer = 30'000;  // milliseconds: the longest, from a wallet or with a room
constexpr std::int64_t Local_LongestReconnect = 2000;

// Two of the groups of Asked, which tell what the client does when the answer is late.
bool NeedsRoom(Asked aiKind) { return aiKind >= Asked::Seat && aiKind <= Asked::Time; }
bool IsSettledWhenLate(Asked aiKind) { return aiKind >= Asked::Application; }

std::int64_t LongestAnswer(Asked aiKind) {
  const bool tMayBeSlow = aiKind == Asked::Purchase || aiKind == Asked::Room;
  return tMayBeSlow ? Local_SlowAnswer : openrequests::LONGEST_ANSWER;
}

// The table that such a request is about: the open one, or for a whole room the awaited one, if there is one.
std::int64_t GetRoomId(Asked aiKind) {
  const auto* tAwaited = aiKind == Asked::Room ? G_Hub->miArrivals.GetAwaited() : nullptr;
  return tAwaited ? tAwaited->miRoomId : G_Hub->GetGameDeskMgr().GetCurGameRoomId();
}

bool IsOfCurrentTable(const openrequests::Request& aiRequest) {
  return aiRequest.miRoomId == GetRoomId(aiRequest.miKind);
}

// The answer to entering a table has no request here, and so no room: any other may be for the same.
bool IsOfSameRoom(const openrequests::Request& aiRequest, const openrequests::Answered& aiRoom) {
  return aiRoom.miRoomId == 0 || aiRoom.miRoomId == aiRequest.miRoomId;
}
}  // namespace

void openrequests::Add(Request aiRequest) {
  if (miRequests.size() >= Local_MostRequests) miRequests.pop_front();
  aiRequest.miOrder = NextOrder();
  aiRequest.miTime = Hub::GetSteadyMilliTime();
  aiRequest.miRoomId = aiRequest.miKind == Asked::Table ? aiRequest.miAbout : GetRoomId(aiRequest.miKind);
  miRequests.push_back(std::move(aiRequest));
}

void openrequests::BeginTable(std::int64_t aiRoomId) {
  if (G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom()) ForgetTable();  // no table is open
  miEntry = {.miOrder = NextOrder(), .miTime = Hub::GetSteadyMilliTime(), .miRoomId = aiRoomId};
}

bool openrequests::IsSinceEntry(Order aiOrder) const {
  return aiOrder > miEntry.miOrder || !IsOfCurrentTable(miEntry);
}

openrequests::Request* openrequests::Find(const TavorinCommon_pb::Package& aiAnswer) {
  Request* tOldestExpected = nullptr;
  Request* tNewest = nullptr;
  for (auto tAt = miRequests.rbegin(); tAt != miRequests.rend(); ++tAt) {
    if (tAt->miCommand + 1 != aiAnswer.ecmd()) continue;
    if (tAt->miSeqNo != 0 && aiAnswer.iseqno() != 0) {
      if (tAt->miSeqNo == aiAnswer.iseqno()) return &*tAt;
      continue;
    }
    if (tAt->miIsExpected) tOldestExpected = &*tAt;
    if (!tNewest) tNewest = &*tAt;
  }
  return tOldestExpected ? tOldestExpected : tNewest;  // expected by none: it comes late, or once more
}

openrequests::Answered openrequests::Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken) {
  Request* tRequest = Find(aiPackage);
  if (!tRequest)  // as for a push
    return {{.miSeqNo = aiPackage.iseqno(), .miOrder = miEntry.miOrder, .miTime = miEntry.miTime}};
  Answered tAnswered{*tRequest};
  tRequest->miIsExpected = false;
  if (!aiIsTaken) return tAnswered;
  const std::size_t tBody = std::hash<std::string>()(aiPackage.body());
  tAnswered.miIsLikeLast = std::exchange(miLastBodies[aiPackage.ecmd()], tBody) == tBody;
  tRequest->miIsAnswered = true;
  tRequest->miIsOpen = false;
  // As long as something else is late, a quick answer doesn't make the client ask more often.
  const bool tIsInTime = tRequest->miTime > Hub::GetSteadyMilliTime() - LONGEST_ANSWER;
  if (tIsInTime && !IsRoomNeeded()) ResetPatience();
  return tAnswered;
}

void openrequests::Accept(const Answered& aiRequest) {
  for (Request& tRequest : miRequests) tRequest.miIsAccepted |= tRequest.miOrder == aiRequest.miOrder;
}

// A whole room surely shows what came of a request that went out so long before the one for the room:
//
//   30 s          for a purchase whose answer may still come: a slow wallet pays after the room was written
//   5 s or more   over HTTP, where a room may overtake the request: by as much as answers have been late
//   5 s           over the socket, if the room is like the last one: it may be that once more, from earlier
//   0 s           else: the socket keeps the order
bool openrequests::IsSurelyShown(const Request& aiRequest, const Answered& aiRoom) const {
  if (aiRequest.miOrder > aiRoom.miOrder) return false;
  const std::int64_t tLead = aiRoom.miTime - aiRequest.miTime;
  if (aiRequest.miKind == Asked::Purchase && aiRequest.miIsExpected) return tLead >= Local_SlowAnswer;
  if (aiRequest.miSeqNo != 0) return tLead >= std::max(LONGEST_ANSWER, miPatience / 2);  // the last wait
  return !aiRoom.miIsLikeLast || tLead >= LONGEST_ANSWER;
}

void openrequests::SettleByRoom(const Answered& aiRoom) {
  miRoomOrder = std::max(miRoomOrder, aiRoom.miOrder);
  for (Request& tRequest : miRequests) {
    // Of several answers with this room one is enough: if it leaves something open, the client asks again.
    const bool tIsForIt = tRequest.miKind == Asked::Room && IsOfSameRoom(tRequest, aiRoom);
    if (tIsForIt || IsSurelyShown(tRequest, aiRoom)) tRequest.miIsOpen = false;
  }
}

void openrequests::Reopen(const Answered& aiRequest) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miOrder == aiRequest.miOrder) tRequest.miIsOpen = aiRequest.miIsOpen;
  }
}

void openrequests::Settle(Asked aiWhat) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miKind == aiWhat && IsOfCurrentTable(tRequest)) tRequest.miIsOpen = false;
  }
}

void openrequests::SettleEarlier(const Answered& aiRequest) {
  for (Request& tRequest : miRequests) {
    const bool tIsAlike = tRequest.miKind == aiRequest.miKind && tRequest.miAbout == aiRequest.miAbout;
    if (tIsAlike && tRequest.miOrder < aiRequest.miOrder) tRequest.miIsOpen = false;
  }
}

// An app that comes back may hear late that its old connection was lost:
//
//   0 s     it connects anew, and asks for the whole room
//   0.2 s   it hears of the loss: the room still comes, as do the answers to all later requests
void openrequests::Lose(Loss aiLoss) {
  const std::int64_t tReconnectedAfter = Hub::GetSteadyMilliTime() - Local_LongestReconnect;
  for (Request& tRequest : miRequests) {
    const bool tIsRoomToCome = tRequest.miKind == Asked::Room && tRequest.miIsExpected;
    const bool tIsReconnected = aiLoss == Loss::Connection && tRequest.miTime > tReconnectedAfter;
    if (tIsRoomToCome && tIsReconnected) break;  // it went over the new connection, as did all that follows
    const bool tIsOverSocket = tRequest.miSeqNo == 0;
    if (tIsOverSocket && tRequest.miKind != Asked::Purchase) tRequest.miIsExpected = false;
  }
  ResetPatience();
}

void openrequests::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (tDesks.GetIsExitAllGameRoom() && !G_Hub->miArrivals.GetAwaited()) return ForgetTable();
  for (Request& tRequest : miRequests) {
    if (Hub::GetSteadyMilliTime() - tRequest.miTime < LongestAnswer(tRequest.miKind)) continue;
    tRequest.miKind == Asked::Purchase ? StopWaitingForWallet(tRequest) : StopWaiting(tRequest);
  }
  AskIfLate();
}

// By now even a slow wallet has paid or refused, and the next room shows which. No room could settle this
// purchase before, so the client's questions had become rare.
void openrequests::StopWaitingForWallet(Request& aiPurchase) {
  if (aiPurchase.miIsOpen && aiPurchase.miIsExpected) ResetPatience();
  aiPurchase.miIsExpected = false;
}

void openrequests::StopWaiting(Request& aiRequest) {
  if (IsSettledWhenLate(aiRequest.miKind)) aiRequest.miIsOpen = false;
  if (!aiRequest.miIsOpen) aiRequest.miIsExpected = false;  // an open one still needs its answer
}

// Forgets all but the purchases of the last half minute: a slow wallet may pay when the player is back.
void openrequests::ForgetTable() {
  ResetPatience();
  std::erase_if(miRequests, [tNow = Hub::GetSteadyMilliTime()](const Request& aiRequest) {
    return aiRequest.miKind != Asked::Purchase || tNow - aiRequest.miTime >= Local_SlowAnswer;
  });
}

void openrequests::AskIfLate() {
  const bool tIsClosed = G_Hub->GamegLobal->GetIsOverGmaeState();  // a closed table has a bill, and no room
  const Asked tToAskFor = tIsClosed ? Asked::Bill : Asked::Room;
  const std::int64_t tLateSince = Hub::GetSteadyMilliTime() - miPatience;  // what went out by then is late
  const Request* tLast = GetLast(tToAskFor);
  if (tLast && tLast->miTime > tLateSince) return;  // it may still come
  const bool tIsOneLate = std::ranges::any_of(miRequests, [=](const Request& aiRequest) {
    const bool tNeedsIt = aiRequest.miKind == tToAskFor || (!tIsClosed && NeedsRoom(aiRequest.miKind));
    return tNeedsIt && aiRequest.miIsOpen && aiRequest.miTime <= tLateSince && IsOfCurrentTable(aiRequest);
  });
  if (!tIsOneLate) return;
  My_Scrp_log(" file=[openrequests] fun=[AskIfLate]; an answer is late, milliseconds:", miPatience);
  miPatience *= 2;
  Settle(tToAskFor);  // the next one takes its place
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (!tIsClosed) return tDesks.GetAllGameRoomInfo();
  if (const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId())))
    tDesk->GetRequests().AskForFinalBill();
}

bool openrequests::IsUnsettled(Asked aiWhat) const {
  return std::ranges::any_of(miRequests, [=](const Request& aiRequest) {
    return aiRequest.miIsOpen && aiRequest.miKind == aiWhat && IsOfCurrentTable(aiRequest);
  });
}

bool openrequests::IsRoomNeeded() const {
  return std::ranges::any_of(miRequests, [](const Request& aiRequest) {
    return aiRequest.miIsOpen && NeedsRoom(aiRequest.miKind) && IsOfCurrentTable(aiRequest);
  });
}

const openrequests::Request* openrequests::GetLast(Asked aiWhat) const {
  const auto tAt = std::find_if(miRequests.rbegin(), miRequests.rend(), [=](const Request& aiRequest) {
    return aiRequest.miKind == aiWhat && IsOfCurrentTable(aiRequest);
  });
  return tAt == miRequests.rend() ? nullptr : &*tAt;
}

const openrequests::Request* openrequests::GetLastOpen(Asked aiWhat, std::int64_t aiAbout) const {
  const auto tAt = std::find_if(miRequests.rbegin(), miRequests.rend(), [=](const Request& aiRequest) {
    return aiRequest.miIsOpen && aiRequest.miKind == aiWhat && aiRequest.miAbout == aiAbout;
  });
  return tAt == miRequests.rend() ? nullptr : &*tAt;
}

bool openrequests::HasLater(Asked aiWhat, const Answered& aiRequest) const {
  const Request* tLast = GetLast(aiWhat);
  return tLast && tLast->miOrder > aiRequest.miOrder;
}

openrequests& GetOpenRequests() { return G_Hub->miNetMgr->miOpenRequests; }
bool IsUnsettled(Asked aiWhat) { return GetOpenRequests().IsUnsettled(aiWhat); }
openrequests::Order NextOrder() { return GetOpenRequests().NextOrder(); }

}  // namespace tableclient
