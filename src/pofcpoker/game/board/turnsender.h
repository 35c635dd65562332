// Sends the cards of an own turn at the pineapple table, once: as the player taps OK, or by the clock when
// his time is up.
//
//   all rows complete    the clock sends them, even while a paid arrangement is awaited
//   a row lacks a card   it gives up: the server may place the cards, or the player still taps OK. It tries
//                        again only where LetClockTryAgain is called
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

  // Also when it begins anew, as after a pause: of cards sent before that the server has taken none.
  void BeginTurn() {
    miBeganAt = NextOrder();
    LetClockTryAgain();
  }
  void LetClockTryAgain() { miHasClockGivenUp = false; }

  // This turn's cards, answered or not; unless a whole room that was asked for later still wants them placed.
  bool HasSent() const {
    const auto* tLast = GetOpenRequests().GetLast(Asked::Decision);
    return tLast && tLast->miAbout == miSeat.GetBettingId() &&
           tLast->miOrder > std::max(miBeganAt, GetOpenRequests().GetRoomOrder());
  }
  void Send(Placing aiBy) const {
    SendPlacement(aiBy, miGameRoom, miSeat.GetBettingId(), miPlacement.GetRowsToSend());
  }

  // Asked in every frame once the time is up. True: the cards are to go out now.
  bool DecideByClock() {
    if (HasSent() || miHasClockGivenUp || MayTimeBeAdded() || IsCardAwaited()) return false;
    miHasClockGivenUp = !miPlacement.IsComplete();
    logging::Line(" file=[turnsender] fun=[DecideByClock]; room state {}: {}",
                  miGameRoom.GetGameRoomState().value_or(0),
                  miHasClockGivenUp ? "left to the server" : "complete");
    return !miHasClockGivenUp;
  }

 private:
  // The room on its way may tell of a pause, and the answer about bought time sets the countdown back.
  static bool MayTimeBeAdded() { return IsUnsettled(Asked::Room) || IsUnsettled(Asked::Time); }
  // Given, in the first deal alone: the clock waits for a card under a finger. Without it a row lacks a card.
  bool IsCardAwaited() const {
    return miPlacement.GetDeal() == placement::Deal::FIRST && miPlacement.IsLifting();
  }

  const gameroompofc& miGameRoom;
  const playernode& miSeat;
  const placement& miPlacement;
  openrequests::Order miBeganAt = 0;
  bool miHasClockGivenUp = false;
};

}  // namespace tableclient::pofc
