// In the hand review the client shows a hand that was played. It asks the server for each by its id. Here is
// how the practice club answers at the tables with seats, whose review services call ServePlayedHands.
#pragma once

#include "desktop/club/club.h"

namespace tableclient {

// Of a hand that isn't known, or not any more. The servers' codes have none for that, and the client no text:
// the player reads of an unknown error.
inline constexpr int ERROR_CODE_NO_SUCH_HAND = 10;

// aiDealer keeps its last hands, and gives them by GetHand. aiCommand is the request's. aiHandIn is the
// answer's accessor for the hand, as &SCGetPokerCrbHandResultByHandIDRsp::mutable_stpokercrbhandresult.
template <class Request, class Rsp, class GameDealer, class Hand>
void ServePlayedHands(Club& aiClub, const GameDealer& aiDealer, int aiCommand, Hand* (Rsp::*aiHandIn)()) {
  aiClub.On<Request>(aiCommand, [=, &aiClub, &aiDealer](const Request& aiRequest) {
    const Hand* tHand = aiDealer.GetHand(aiRequest.lgamehandid());
    auto tRsp = OfRoom<Rsp>(tHand ? 0 : ERROR_CODE_NO_SUCH_HAND);
    if (tHand) *(tRsp.*aiHandIn)() = *tHand;
    aiClub.Reply(aiCommand + 1, tRsp);
  });
}

}  // namespace tableclient
