// Sends the cards of an own turn at the pineapple table, once: when the player taps OK, or by the clock when
// his time is up. If a row lacks a card then, the clock leaves the turn to the server. It looks at the rows
// again only after LetClockTryAgain: at a new turn, a pause, a drop, a paid arrangement, or a reconnection.
// Given: not after a tap on a fantasy row's box. So rows that such a tap completes too late wait for OK.
#pragma once

#include "comm/centre/openrequests.h"
#include "log.h"
#include "pofcpoker/game/board/placement.h"
#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

class turnsender {
 public:
  turnsender(const gameroompofc& aiRoom, const playernode& aiSeat, const placement& aiPlacement)
      : miGameRoom(aiRoom), miSeat(aiSeat), miPlacement(aiPlacement) {}

  void ForgetSent() {  // what went out before doesn't count: HasSent is false until cards go out again
    miForgottenAt = NextOrder();
    LetClockTryAgain();
  }
  void LetClockTryAgain() { miIsLeftToServer = false; }

  bool HasSent() const {  // this turn's cards
    const auto* tLast = GetOpenRequests().GetLast(Asked::Decision);
    if (!tLast || tLast->miAbout != miSeat.GetBettingId() || tLast->miOrder <= miForgottenAt) return false;
    // A whole room that was asked for after them, and has come, tells by itself what is still to be placed.
    return tLast->miOrder > GetOpenRequests().GetRoomOrder();
  }
  bool IsAccepted() const { return HasSent() && GetOpenRequests().GetLast(Asked::Decision)->miIsAccepted; }
  void Send(Placing aiBy) const {
    SendPlacement(aiBy, miGameRoom, miSeat.GetBettingId(), miPlacement.GetRowsToSend());
  }

  // Once the time is up: whether the clock has still to decide about this turn, and may do so now.
  bool IsDecisionDue() const {
    if (HasSent() || miIsLeftToServer) return false;
    // The room on its way may tell of a pause, and the answer about bought time sets the countdown back.
    if (IsUnsettled(Asked::Room) || IsUnsettled(Asked::Time)) return false;
    // Given, for the first deal alone: the clock waits for the card under a finger.
    return miPlacement.GetDeal() != placement::Deal::FIRST || !miPlacement.IsLifting();
  }
  bool DecideByClock() {  // true: the cards are to go out now; false: the turn is left to the server
    miIsLeftToServer = !miPlacement.IsComplete();
    const auto tRows = miPlacement.GetRowsToSend();
    logging::Line(" file=[turnsender] fun=[DecideByClock]; room state {}, top {}, middle {}, bottom {}: {}",
                  miGameRoom.GetGameRoomState().value_or(0), tRows[0].size(), tRows[1].size(),
                  tRows[2].size(), miIsLeftToServer ? "left to the server" : "complete");
    return !miIsLeftToServer;
  }

 private:
  const gameroompofc& miGameRoom;
  const playernode& miSeat;
  const placement& miPlacement;
  openrequests::Order miForgottenAt = 0;
  bool miIsLeftToServer = false;
};

}  // namespace tableclient::pofc
