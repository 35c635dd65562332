// An answer's command is the number after its request's: so the wire schemas count them.
#include "comm/centre/openrequests.h"

#include <algorithm>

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
constexpr std::int64_t Local_LongestAnswerWait = 5000;  // milliseconds
constexpr std::int64_t Local_LongestReconnect = 2000;
openrequests::Asking Local_AtHand;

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
    case Cmd_CSDismissAddonBuyin:  // has no answer: a push tells, or a room
    case Cmd_CSStandUpCowBoyGameRoom: return Asked::StandUp;
    case Cmd_CSBetInCowBoyGameRoom: return Asked::Bet;
    case Cmd_CSCrbGameAction:
    case Cmd_CSPlaceCards:
    case Cmd_CSAutoPlaceCards: return Asked::Decision;
    case Cmd_CSUseDelayItem:
    case Cmd_CSOfcUseDelayItem: return Asked::Time;
    case Cmd_CSCallBank:
    case Cmd_CSCancelCallBank: return Asked::Queue;
    default: return Asked::Other;
  }
}

// Whether a whole room tells what came of it.
bool IsInRoom(Asked aiKind) { return aiKind != Asked::Queue && aiKind != Asked::Other; }

// 0: of none. What a server names as a command can be any number.
int RequestOf(const TavorinCommon_pb::Package& aiAnswer) {
  return aiAnswer.ecmd() > 0 ? aiAnswer.ecmd() - 1 : 0;
}

}  // namespace

void openrequests::Add(int aiCommand, std::int64_t aiSeqNo, std::string aiBytes) {
  if (miRequests.size() >= Local_MostRequests) miRequests.pop_front();
  miRequests.push_back({aiCommand, aiSeqNo, ++miLastOrder, G_Hub->GetGameDeskMgr().GetCurGameRoomId(),
                        Hub::GetSteadyMilliTime(), std::move(aiBytes)});
}

void openrequests::Request::Lose() {
  if (miState == State::Open) miState = State::Lost;
  if (miState == State::Foreseen) miState = State::Shown;
}

bool openrequests::Request::IsAwaited() const {
  return miSeqNo != 0 && miState != State::Answered && miState != State::Foreseen &&
         miTime > Hub::GetSteadyMilliTime() - Local_LongestAnswerWait;
}

void openrequests::Request::Foresee() {
  miState = miState == State::Open || IsAwaited() ? State::Foreseen : State::Shown;
}

// A room that was asked for a moment ago may still come, over the new connection, and so may the answers to
// what went out after it. It must not pass for the one that is asked for now, in which all of that shows.
void openrequests::Lose() {
  const std::int64_t tReconnect = Hub::GetSteadyMilliTime() - Local_LongestReconnect;
  bool tMayCome = false;
  for (Request& tRequest : miRequests) {
    tMayCome |=
        KindOf(tRequest.miCommand) == Asked::Room && tRequest.IsToCome() && tRequest.miTime > tReconnect;
    if (tRequest.miSeqNo == 0 && !tMayCome) tRequest.Lose();
  }
}

void openrequests::Update() {
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  if (tDesks.GetIsExitAllGameRoom() && !G_Hub->GetAwaitedTable()) return miRequests.clear();
  if (G_Hub->GamegLobal->GetIsOverGmaeState()) {
    // Nothing else tells the player that the table has closed.
    const auto* tDesk = dynamic_cast<tabledesk*>(tDesks.GetGameDesk(tDesks.GetCurGameRoomId()));
    if (tDesk && IsBillOverdue()) tDesk->GetRequests().AskForFinalBill();
    return;
  }
  const std::int64_t tOldest = Hub::GetSteadyMilliTime() - Local_LongestAnswerWait;
  bool tIsOverdue = false;
  for (Request& tRequest : miRequests) {
    const Asked tKind = KindOf(tRequest.miCommand);
    const bool tIsRecent = tRequest.miTime > tOldest;
    // It will show what came of the others, or the server has refused it just now.
    if (tIsRecent && tKind == Asked::Room) return;
    if (tIsRecent || !IsInRoom(tKind)) continue;
    if (tRequest.miState == State::Foreseen) tRequest.miState = State::Shown;
    if (!tRequest.IsUnanswered()) continue;
    tIsOverdue = true;
    if (tKind == Asked::Room) tRequest.miState = State::Shown;  // the next one takes its place
  }
  if (!tIsOverdue) return;
  My_Scrp_log(" file=[openrequests] fun=[Update]; an answer is overdue");
  tDesks.GetAllGameRoomInfo();
}

bool openrequests::IsBillOverdue() const {
  // The last one is the open table's. Another may have closed before it, and had its bill.
  const auto tLast = std::find_if(miRequests.rbegin(), miRequests.rend(), [](const Request& aiRequest) {
    return aiRequest.miCommand == TavorinCmd_pb::Cmd_CSGetCrbBillInfoByBillID ||
           aiRequest.miCommand == TavorinCmd_pb::Cmd_CSGetOfcBillInfoByBillID;
  });
  if (tLast == miRequests.rend()) return false;
  const std::int64_t tOldest = Hub::GetSteadyMilliTime() - Local_LongestAnswerWait;
  return std::ranges::none_of(miRequests, [&](const Request& aiRequest) {
    return aiRequest.miCommand == tLast->miCommand && aiRequest.miBytes == tLast->miBytes &&
           (aiRequest.miState == State::Answered || aiRequest.miTime > tOldest);
  });
}

bool openrequests::Has(Asked aiWhat) const {
  // A room may have been written before chips were bought over HTTP, though it was asked for later.
  const bool tOutlastsRooms = aiWhat == Asked::Purchase || !IsInRoom(aiWhat);
  return std::ranges::any_of(miRequests, [=](const Request& aiRequest) {
    return KindOf(aiRequest.miCommand) == aiWhat &&
           ((tOutlastsRooms && aiRequest.IsAwaited()) || (IsInRoom(aiWhat) && aiRequest.IsUnanswered()));
  });
}

bool openrequests::IsRoomNeeded() const {
  return std::ranges::any_of(miRequests, [](const Request& aiRequest) {
    const Asked tKind = KindOf(aiRequest.miCommand);
    return aiRequest.IsUnanswered() && IsInRoom(tKind) && tKind != Asked::Room;
  });
}

std::vector<std::string> openrequests::GetAwaited(int aiCommand) const {
  std::vector<std::string> tAwaited;
  for (const Request& tRequest : miRequests) {
    if (tRequest.miCommand == aiCommand && tRequest.IsAwaited()) tAwaited.push_back(tRequest.miBytes);
  }
  return tAwaited;
}

void openrequests::AnswerEarlier(int aiCommand,
                                 const std::function<bool(const std::string& aiBytes)>& aiIsMeant) {
  for (Request& tRequest : miRequests) {
    if (tRequest.miCommand == aiCommand && tRequest.miOrder < miOrder && aiIsMeant(tRequest.miBytes))
      tRequest.miState = State::Answered;
  }
}

void openrequests::Foresee(Asked aiWhat) {
  for (Request& tRequest : miRequests) {
    if (KindOf(tRequest.miCommand) == aiWhat && (tRequest.IsUnanswered() || tRequest.IsAwaited()))
      tRequest.Foresee();
  }
}

openrequests::Request* openrequests::Find(const TavorinCommon_pb::Package& aiAnswer) {
  const int tCommand = RequestOf(aiAnswer);
  const auto tFindLast = [&](const auto& aiIsMeant) {
    const auto tAt = std::find_if(miRequests.rbegin(), miRequests.rend(), [&](const Request& aiRequest) {
      return aiRequest.miCommand == tCommand && aiIsMeant(aiRequest);
    });
    return tAt == miRequests.rend() ? nullptr : &*tAt;
  };
  // Another host counts from the beginning again.
  if (const std::int64_t tSeqNo = aiAnswer.iseqno())
    return tFindLast([=](const Request& aiRequest) { return aiRequest.miSeqNo == tSeqNo; });
  const auto tOpen = std::ranges::find_if(miRequests, [=](const Request& aiRequest) {
    return aiRequest.miCommand == tCommand && aiRequest.IsToCome();
  });
  const bool tIsSameRoom =
      KindOf(tCommand) == Asked::Room && std::exchange(miLastRoom, aiAnswer.body()) == aiAnswer.body();
  if (tOpen != miRequests.end() && !(tIsSameRoom && IsTooEarlyFor(*tOpen))) return &*tOpen;
  // The last answer once more, or one that a whole room has overtaken.
  return tFindLast([](const Request& aiRequest) {
    return aiRequest.miState == State::Answered || aiRequest.miState == State::Shown;
  });
}

// The socket keeps the order: the answers to what went out before the request come first.
bool openrequests::IsTooEarlyFor(const Request& aiRoom) const {
  const std::int64_t tOldest = Hub::GetSteadyMilliTime() - Local_LongestAnswerWait;
  return std::ranges::any_of(miRequests, [&](const Request& aiRequest) {
    return aiRequest.miOrder < aiRoom.miOrder && aiRequest.miSeqNo == 0 && aiRequest.miState == State::Open &&
           aiRequest.miTime > tOldest && IsInRoom(KindOf(aiRequest.miCommand));
  });
}

void openrequests::Answer(const TavorinCommon_pb::Package& aiPackage) {
  Request* tRequest = Find(aiPackage);
  miOrder = tRequest ? tRequest->miOrder : miTableBegin;
  Local_AtHand = tRequest ? Asking{tRequest->miBytes, tRequest->IsUnanswered()} : Asking{};
  if (tRequest) tRequest->miState = State::Answered;
}

const openrequests::Asking& openrequests::GetRequest() { return Local_AtHand; }

void openrequests::Miss(const TavorinCommon_pb::Package& aiPackage) {
  if (Request* tRequest = Find(aiPackage)) tRequest->Lose();
}

std::int64_t openrequests::GetRoomId() const {
  const auto tAsked = std::ranges::find(miRequests, miOrder, &Request::miOrder);
  return tAsked == miRequests.end() ? G_Hub->GetGameDeskMgr().GetCurGameRoomId() : tAsked->miRoomId;
}

template <class Meant>
bool openrequests::AnyLater(const Meant& aiIsMeant) const {
  return std::ranges::any_of(miRequests, [&](const Request& aiRequest) {
    return aiRequest.miOrder > miOrder && aiIsMeant(aiRequest);
  });
}

bool openrequests::HasLater(int aiCommand) const {
  return AnyLater([=](const Request& aiRequest) { return aiRequest.miCommand == aiCommand; });
}

bool openrequests::HasLater(Asked aiWhat) const {
  return AnyLater([=](const Request& aiRequest) { return KindOf(aiRequest.miCommand) == aiWhat; });
}

// An answer that nobody asked for has no place that a request could be later than.
bool openrequests::IsOvertakenBy(Asked aiWhat) const {
  return IsAsked() && AnyLater([=](const Request& aiRequest) {
           return KindOf(aiRequest.miCommand) == aiWhat && aiRequest.miState == State::Answered;
         });
}

void openrequests::TakeRoom() {
  for (Request& tRequest : miRequests) {
    if (tRequest.miOrder <= miOrder && tRequest.IsUnanswered()) tRequest.miState = State::Shown;
  }
  // It shows as much as the next one, if nothing else is awaited that was asked between them.
  for (Request& tRequest : miRequests) {
    const Asked tKind = KindOf(tRequest.miCommand);
    if (!tRequest.IsUnanswered() || !IsInRoom(tKind)) continue;
    if (tKind != Asked::Room) return;
    if (tRequest.miSeqNo == 0) tRequest.Foresee();
  }
}

bool IsUnanswered(Asked aiWhat) { return G_Hub->miNetMgr->miOpenRequests.Has(aiWhat); }
openrequests::Order TakeMoment() { return G_Hub->miNetMgr->miOpenRequests.TakeMoment(); }

}  // namespace tableclient
