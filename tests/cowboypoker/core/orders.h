// A cowboy table whose packets arrive in other orders than they were written in: the socket keeps its own,
// and each answer takes its own time.
#pragma once

#include <random>

#include "cowboypoker/core/fixture.h"
#include "net/send.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;
using namespace cowboy;

class CowboyOrders : public CowboyCore {
 protected:
  using Random = std::mt19937;
  using Packet = std::function<void()>;

  // In long frames, as some tests here play hundreds of hands.
  void Wait(int aiMilliseconds) {
    for (; aiMilliseconds > 0; aiMilliseconds -= 100)
      miHost.miClock += 100 - Local_FrameMilliseconds, Frames();
  }
  void WaitInVain() { Wait(5100); }  // after five seconds an answer is late: see openrequests.h

  // The player's requests. Each gives the number by which it is answered.
  std::int64_t AskToJoin() {
    Desk().GetRequests().SitDown(0);
    return miHost.miRequests.back().miSeqNo;
  }
  std::int64_t AskToLeave() { return SendCSStandUpCowBoyGameRoom(Room()); }
  std::int64_t AskForRoom() { return SendCSGetCowBoyGameRoomInfoByRoomID(Room()); }
  static std::int64_t AskForChips() {
    return SendHttpPacket(Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase, CSBuyChipInCowBoyGameRoom());
  }
  std::int64_t SendBet(int aiCell, std::int64_t aiChip) {
    Room().miSentBets.Add(aiCell, aiChip);
    return SendCSBetInCowBoyGameRoom(Room(),
                                     {.miHandId = Room().GetGameHandId(), .miChips = {{aiCell, aiChip}}});
  }

  // What the server writes now. It arrives when the packet is called.
  template <class Message>
  Packet Later(int aiCommand, const Message& aiMessage, std::int64_t aiSeqNo = 0) {
    return [=, this] { Receive(aiCommand, aiMessage, aiSeqNo); };
  }
  Packet PushLater(int aiState, bool aiIsStateChange = true) {
    miRoom.set_egamestate(aiState);
    miRoom.set_isroomstatechange(aiIsStateChange);
    return Later(Cmd_SCCowBoyGameRoomStateChange, WithRoom<SCCowBoyGameRoomStateChange>());
  }
  Packet OthersBet() {
    Bet(7, BOY, 100);
    return PushLater(GAME_STATE_BETTING, false);
  }
  void PushOthersBet() { OthersBet()(), Wait(200); }
  Packet Whole(std::int64_t aiSeqNo) {
    return Later(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>(),
                 aiSeqNo);
  }
  Packet StoodUp(std::int64_t aiSeqNo) {
    return [=, this] { AnswerStandUp(aiSeqNo); };
  }
  enum Kind { Dated, Bare };  // a bare answer doesn't say in which hand it was written
  Packet Joined(std::int64_t aiSeqNo, Kind aiKind = Dated) {
    return AnswerLater(Cmd_SCJoinCowBoyGameRsp, WithRoom<SCJoinCowBoyGameRoomRsp>(), aiSeqNo, aiKind);
  }
  Packet Bought(std::int64_t aiSeqNo, int aiErrCode = 0, Kind aiKind = Dated) {
    return AnswerLater(Cmd_SCBuyChipsInCowBoyGameRoomRsp,
                       AnswerWithRoom<SCBuyChipInCowBoyGameRoomRsp>(aiErrCode), aiSeqNo, aiKind);
  }
  Packet Accepted(std::int64_t aiSeqNo, int aiErrCode = 0, Kind aiKind = Dated) {
    return AnswerLater(Cmd_SCBetInCowBoyGameRoomRsp, AnswerWithRoom<SCBetInCowBoyGameRoom>(aiErrCode),
                       aiSeqNo, aiKind);
  }

  // The pushes keep their order, and each answer comes anywhere among them.
  void Arrive(std::vector<Packet> aiPushes, std::vector<Packet> aiAnswers, Random& aiRandom) {
    std::ranges::shuffle(aiAnswers, aiRandom);
    for (const Packet& tAnswer : aiAnswers) {
      const auto tAt = static_cast<std::ptrdiff_t>(aiRandom() % (aiPushes.size() + 1));
      aiPushes.insert(aiPushes.begin() + tAt, tAnswer);
    }
    for (const Packet& tPacket : aiPushes) tPacket(), Wait(static_cast<int>(aiRandom() % 3) * 400);
    Wait(9000);
  }

 private:
  template <class Answer>
  Packet AnswerLater(int aiCommand, Answer aiAnswer, std::int64_t aiSeqNo, Kind aiKind) {
    if (aiKind == Bare) {
      aiAnswer.mutable_stcowboygameroominfo()->clear_ihandid();
      aiAnswer.mutable_stcowboygameroominfo()->clear_egamestate();
    }
    return Later(aiCommand, aiAnswer, aiSeqNo);
  }
};

}  // namespace tableclient
