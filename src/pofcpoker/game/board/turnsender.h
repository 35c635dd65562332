// Sends the cards of an own turn at the pineapple table, once: as the player taps OK, or by the clock when
// his time is up. If a row lacks a card then, the clock leaves the turn to the server, and tries again only
// if the player drops another card, or for what else calls LetClockTryAgain. After that, rows that he
// completes by a tap on a fantasy row's box wait for OK.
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

  void BeginTurn() {  // or the rest of one after a pause: the server has taken no cards that were sent before
    miBeganAt = NextOrder();
    LetClockTryAgain();
  }
  void LetClockTryAgain() { miIsLeftToServer = false; }

  // This turn's cards. A whole room that was asked for later shows by itself what is still to be placed.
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
    if (HasSent() || miIsLeftToServer) return false;
    // The room on its way may tell of a pause, and the answer about bought time sets the countdown back.
    if (IsUnsettled(Asked::Room) || IsUnsettled(Asked::Time)) return false;
    // Given, for the first deal alone: the clock waits for the card under a finger.
    if (miPlacement.GetDeal() == placement::Deal::FIRST && miPlacement.IsLifting()) return false;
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
  openrequests::Order miBeganAt = 0;
  bool miIsLeftToServer = false;
};

}  // namespace tableclient::pofc
