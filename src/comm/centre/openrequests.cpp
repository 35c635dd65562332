// An answer's command is the number after its request's: so the wire schemas count them.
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

bool IsInRoom(Asked aiKind) { return aiKind > Asked::Room && aiKind <= Asked::Time; }
bool IsOnlyInAnswer(Asked aiKind) { return aiKind > Asked::Bill; }

// Of the open table. While another one is awaited, the client asks for the room of that.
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
  aiRequest.miKind = KindOf(aiRequest.miCommand);
  aiRequest.miOrder = NextOrder();
  aiRequest.miTime = Hub::GetSteadyMilliTime();
  aiRequest.miRoomId = GetRoomId(aiRequest.miKind);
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

// Over HTTP the number tells. The socket keeps the order, so its next answer is for the oldest request, and
// its numbers tell nothing.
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
  return tOldest ? tOldest : tLast;  // none is awaited: it comes late, or once more
}

openrequests::Answered openrequests::Answer(const TavorinCommon_pb::Package& aiPackage, bool aiIsTaken) {
  Request* tRequest = Find(aiPackage);
  if (!tRequest)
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

// How much later a room has to be asked for, to be sure to show what came of that request.
std::int64_t openrequests::GetDoubt(const Request& aiRequest, const Answered& aiRoom) const {
  // The server goes on while a slow wallet pays. Once that has been answered, though nobody took it, or can't
  // be any more, any room tells.
  if (aiRequest.miKind == Asked::Purchase && aiRequest.miIsExpected) return Local_LongestPurchase;
  // What goes over HTTP may be overtaken, by as much as answers have been late: half of the patience, which
  // has doubled since.
  if (aiRequest.miSeqNo != 0) return std::max<std::int64_t>(LONGEST_ANSWER, miPatience / 2);
  // The socket keeps the order. But if this room is the last one once more, it belongs to an earlier request.
  return aiRoom.miIsLikeLast ? LONGEST_ANSWER : 0;
}

void openrequests::SettleByRoom(const Answered& aiRequest) {
  miRoomOrder = std::max(miRoomOrder, aiRequest.miOrder);
  for (Request& tRequest : miRequests) {
    const bool tIsShown = tRequest.miOrder <= aiRequest.miOrder &&
                          aiRequest.miTime - tRequest.miTime >= GetDoubt(tRequest, aiRequest);
    // One room is enough: if it leaves something open, the client asks again by itself.
    if (tIsShown || tRequest.miKind == Asked::Room) tRequest.miIsOpen = false;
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

// Of a new connection the client hears a moment late. A room that it has asked for in that moment, and all
// that went out after it, may have taken it already. And a slow wallet may pay by then.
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

// A whole room may still come when the client has asked for the next one.
void openrequests::StopWaiting() {
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  for (Request& tRequest : miRequests) {
    const std::int64_t tAge = tNow - tRequest.miTime;
    if (tAge < LONGEST_ANSWER) return;
    if (IsOnlyInAnswer(tRequest.miKind)) tRequest.miIsOpen = false;
    const bool tIsPurchase = tRequest.miKind == Asked::Purchase;
    const bool tMayBeLate = tIsPurchase || tRequest.miKind == Asked::Room;
    if ((tRequest.miIsOpen && !tIsPurchase) || (tMayBeLate && tAge < Local_LongestPurchase)) continue;
    if (tRequest.miIsOpen && tRequest.miIsExpected) miPatience = LONGEST_ANSWER;  // any room shows it by now
    tRequest.miIsExpected = false;
  }
}

// The player may come back before a slow wallet has paid.
void openrequests::ForgetTable() {
  std::erase_if(miRequests, [tNow = Hub::GetSteadyMilliTime()](const Request& aiRequest) {
    return aiRequest.miKind != Asked::Purchase || tNow - aiRequest.miTime >= Local_LongestPurchase;
  });
}

void openrequests::AskIfLate() {
  // A table that has closed says so with its bill.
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

const openrequests::Request* openrequests::GetLastOpen(Asked aiWhat, std::int64_t aiId) const {
  const auto tAt = std::find_if(miRequests.rbegin(), miRequests.rend(), [=](const Request& aiRequest) {
    return aiRequest.miIsOpen && aiRequest.miKind == aiWhat && aiRequest.miAbout == aiId;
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
