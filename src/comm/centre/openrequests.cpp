// Finds the request that a message answers, and decides when the client asks for the whole room. An answer's
// command is the number after its request's: so the wire schemas count them.
#include "comm/centre/openrequests.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "comm/desk/gamedeskmgr.h"
#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

namespace {

constexpr std::size_t Local_MostRequests = 200;
constexpr std::int64_t Local_LongestPurchase = 30'000;  // milliseconds
constexpr std::int64_t Local_LongestReconnect = 2000;

bool IsInRoom(Asked aiKind) { return aiKind > Asked::Room && aiKind <= Asked::Time; }
bool IsOnlyInAnswer(Asked aiKind) { return aiKind > Asked::Bill; }

// The table that such a request is about: the open one, or for a whole room the awaited one, if there is one.
std::int64_t GetRoomId(Asked aiKind) {
  const auto* tAwaited = aiKind == Asked::Room ? G_Hub->GetAwaitedTable() : nullptr;
  return tAwaited ? tAwaited->miRoomId : G_Hub->GetGameDeskMgr().GetCurGameRoomId();
}

bool IsOfOpenTable(const openrequests::Request& aiRequest) {
  return aiRequest.miRoomId == GetRoomId(aiRequest.miKind);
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
  if (G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom()) ForgetTable();
  miEntry = {.miOrder = NextOrder(), .miTime = Hub::GetSteadyMilliTime(), .miRoomId = aiRoomId};
}

bool openrequests::IsSinceEntry(Order aiOrder) const {
  return aiOrder > miEntry.miOrder || !IsOfOpenTable(miEntry);
}

bool openrequests::HasAskedSinceEntry() const {
  const Request* tLast = GetLast(Asked::Room);
  return tLast && tLast->miOrder > miEntry.miOrder;
}

// An HTTP answer has its request's number. Over the socket numbers tell nothing, but it keeps the order: an
// answer belongs to the oldest request of its command that still expects one.
openrequests::Request* openrequests::Find(const TavorinCommon_pb::Package& aiAnswer) {
  Request* tOldest = nullptr;
  Request* tLast = nullptr;
  for (auto tAt = miRequests.rbegin(); tAt != miRequests.rend(); ++tAt) {
    if (aiAnswer.ecmd() <= 0 || tAt->miCommand != aiAnswer.ecmd() - 1) continue;
    if (tAt->miSeqNo != 0 && tAt->miSeqNo == aiAnswer.iseqno()) return &*tAt;
    if (tAt->miSeqNo != 0 && aiAnswer.iseqno() != 0) continue;
    if (tAt->miIsExpected) tOldest = &*tAt;
    if (!tLast) tLast = &*tAt;
  }
  return tOldest ? tOldest : tLast;  // if none expects one, the answer comes late, or once more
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
  if (tIsInTime && !IsRoomNeeded()) miPatience = LONGEST_ANSWER;
  return tAnswered;
}

// Whether that room is sure to show what came of the request.
bool openrequests::IsShownBy(const Answered& aiRoom, const Request& aiRequest) const {
  if (aiRequest.miOrder > aiRoom.miOrder) return false;
  const std::int64_t tLater = aiRoom.miTime - aiRequest.miTime;  // the room was asked for by so much
  // While a slow wallet pays, the server goes on writing rooms.
  const bool tIsPaying = aiRequest.miKind == Asked::Purchase && aiRequest.miIsExpected;
  if (tIsPaying) return tLater >= Local_LongestPurchase;
  // Over HTTP it may be overtaken by as much as answers have been late: half of the patience, which doubled.
  if (aiRequest.miSeqNo != 0) return tLater >= std::max(LONGEST_ANSWER, miPatience / 2);
  // The socket keeps the order. But a room like the last one may be that one once more, asked for earlier.
  return !aiRoom.miIsLikeLast || tLater >= LONGEST_ANSWER;
}

void openrequests::SettleByRoom(const Answered& aiRoom) {
  miRoomOrder = std::max(miRoomOrder, aiRoom.miOrder);
  for (Request& tRequest : miRequests) {
    // One room is enough: if it leaves something open, the client asks again by itself.
    if (tRequest.miKind == Asked::Room || IsShownBy(aiRoom, tRequest)) tRequest.miIsOpen = false;
  }
}

void openrequests::Reopen(const Answered& aiRequest) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miOrder == aiRequest.miOrder) tRequest.miIsOpen = aiRequest.miIsOpen;
  }
}

void openrequests::Settle(Asked aiWhat) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miKind == aiWhat && IsOfOpenTable(tRequest)) tRequest.miIsOpen = false;
  }
}

void openrequests::SettleEarlier(const Answered& aiRequest) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miOrder < aiRequest.miOrder && tRequest.miKind == aiRequest.miKind &&
        tRequest.miAbout == aiRequest.miAbout)
      tRequest.miIsOpen = false;
  }
}

// The news of a new connection comes a moment after it. So a room that was asked for in the last two seconds
// may have gone out over the new one already, and with it all that went out later: their answers will come.
// So will a purchase's, as a slow wallet pays whatever becomes of the connection.
void openrequests::Lose(Loss aiLoss) {
  const std::int64_t tReconnect = Hub::GetSteadyMilliTime() - Local_LongestReconnect;
  for (Request& tRequest : miRequests) {
    if (aiLoss == Loss::Connection && tRequest.miKind == Asked::Room && tRequest.miIsExpected &&
        tRequest.miTime > tReconnect)
      break;
    if (tRequest.miSeqNo == 0 && tRequest.miKind != Asked::Purchase) tRequest.miIsExpected = false;
  }
  miPatience = LONGEST_ANSWER;
}

void openrequests::Update() {
  const GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (tDesks.GetIsExitAllGameRoom() && !G_Hub->GetAwaitedTable()) return ForgetTable();
  StopWaiting();
  AskIfLate();
}

// Five seconds after a request:
// - if only its answer would show what came of it, it ends, and the player may ask again;
// - if other news have settled it, its answer isn't expected any more. For a whole room, or for chips, that
//   takes half a minute: they may be slow.
// Half a minute after a purchase that is still open, the next room shows what came of it.
void openrequests::StopWaiting() {
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  for (Request& tRequest : miRequests) {
    const std::int64_t tAge = tNow - tRequest.miTime;
    if (tAge < LONGEST_ANSWER) return;  // so are all that follow
    if (IsOnlyInAnswer(tRequest.miKind)) tRequest.miIsOpen = false;
    const bool tIsPurchase = tRequest.miKind == Asked::Purchase;
    const bool tMayBeSlow = tIsPurchase || tRequest.miKind == Asked::Room;
    if (tMayBeSlow && tAge < Local_LongestPurchase) continue;
    if (tRequest.miIsOpen && !tIsPurchase) continue;  // a late answer would still settle it
    if (tRequest.miIsOpen && tRequest.miIsExpected) miPatience = LONGEST_ANSWER;  // asks for that room soon
    tRequest.miIsExpected = false;
  }
}

// Forgets all but the purchases of the last half minute: a slow wallet may pay when the player is back.
void openrequests::ForgetTable() {
  std::erase_if(miRequests, [tNow = Hub::GetSteadyMilliTime()](const Request& aiRequest) {
    return aiRequest.miKind != Asked::Purchase || tNow - aiRequest.miTime >= Local_LongestPurchase;
  });
}

void openrequests::AskIfLate() {
  // A table that has closed has a bill, and no room any more.
  const bool tIsClosed = G_Hub->GamegLobal->GetIsOverGmaeState();
  const Asked tTells = tIsClosed ? Asked::Bill : Asked::Room;
  const auto tIsMissed = [=](const Request& aiRequest) {
    const Asked tKind = aiRequest.miKind;
    return aiRequest.miIsOpen && IsOfOpenTable(aiRequest) &&
           (tKind == tTells || (!tIsClosed && IsInRoom(tKind)));
  };
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  const auto tOldest = std::ranges::find_if(miRequests, tIsMissed);
  if (tOldest == miRequests.end() || tNow - tOldest->miTime < miPatience) return;
  const Request* tLast = GetLast(tTells);
  if (tLast && tNow - tLast->miTime < miPatience) return;
  My_Scrp_log(" file=[openrequests] fun=[AskIfLate]; an answer is late, milliseconds:", miPatience);
  miPatience *= 2;
  Settle(tTells);  // the next one takes its place
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (!tIsClosed) return tDesks.GetAllGameRoomInfo();
  if (const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId())))
    tDesk->GetRequests().AskForFinalBill();
}

bool openrequests::Has(Asked aiWhat) const {
  return std::ranges::any_of(miRequests, [=](const Request& aiRequest) {
    return aiRequest.miIsOpen && aiRequest.miKind == aiWhat && IsOfOpenTable(aiRequest);
  });
}

bool openrequests::IsRoomNeeded() const {
  return std::ranges::any_of(miRequests, [](const Request& aiRequest) {
    return aiRequest.miIsOpen && IsInRoom(aiRequest.miKind) && IsOfOpenTable(aiRequest);
  });
}

const openrequests::Request* openrequests::GetLast(Asked aiWhat) const {
  const auto tAt = std::find_if(miRequests.rbegin(), miRequests.rend(), [=](const Request& aiRequest) {
    return aiRequest.miKind == aiWhat && IsOfOpenTable(aiRequest);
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
bool IsUnsettled(Asked aiWhat) { return GetOpenRequests().Has(aiWhat); }
openrequests::Order NextOrder() { return GetOpenRequests().NextOrder(); }

}  // namespace tableclient
