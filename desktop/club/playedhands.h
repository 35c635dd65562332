// What a dealer with seats tells the hand review. The dealer itself keeps its last hands.
#pragma once

#include "desktop/club/club.h"

namespace tableclient {

// The server has no code of its own for this; the player reads of an unknown error.
inline constexpr int ERROR_CODE_NO_SUCH_HAND = 10;

// Answers the request for one hand, by its id. aiHandIn gives the place in the answer that the hand goes to.
template <class Request, class Rsp, class OfGame, class Hand>
void ServePlayedHands(Club& aiClub, const OfGame& aiDealer, int aiCommand, Hand* (Rsp::*aiHandIn)()) {
  aiClub.On<Request>(aiCommand, [=, &aiClub, &aiDealer](const Request& aiRequest) {
    const Hand* tHand = aiDealer.GetHand(aiRequest.lgamehandid());
    auto tRsp = OfRoom<Rsp>(tHand ? 0 : ERROR_CODE_NO_SUCH_HAND);
    if (tHand) *(tRsp.*aiHandIn)() = *tHand;
    aiClub.Reply(aiCommand + 1, tRsp);
  });
}

}  // namespace tableclient
