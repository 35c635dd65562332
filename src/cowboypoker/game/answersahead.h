// Tells which pushes are outdated about the own user of a cowboy table, as an answer to him may overtake
// pushes that the server wrote earlier:
//
//   the server writes    a push: he has 1000      the answer to his bet: 900, and a bet of 100
//   the client gets      the answer: 900          the push: 1000, which mustn't undo the bet
//
// By his chips ownstanding knows the older record. It is harder to tell when he leaves, and perhaps joins
// again, within one moment of the game (hand, state, all bets):
//
//   the server writes    push A: in    answer: he has left    push B: out    answer: he is in    push C: in
//   the client gets      the first answer, then A and B: A is outdated, and B confirms that he has left
//               or       both answers, then A, B and C: A looks like C, so all three count as outdated
//                        (miUnconfirmedSwitches is 2, and stays that)
//
// So a push that agrees can confirm one switch, that he has joined or that he has left, but not two. Then
// only the first push from a later moment than the answers tells whether he is in, as that one is surely
// newer.
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient::cowboy {

// The latest push that an answer may have overtaken, if it doesn't say when it was written: the next hand's
// deal. aiNewest is the newest record that the client has as the answer comes. The server may have dealt the
// next hand by then, but not begun its betting: a deal lasts seconds, and no push is that late.
//
//   the server writes    hand 7    the deal of hand 8    the answer            the betting of hand 8
//   the client gets      hand 7    the answer            the deal of hand 8    the betting of hand 8
inline Moment LastOvertaken(const playercowboy::RoomInfo& aiNewest) {
  return {Amount(Exact{aiNewest.ihandid()} + 1), TavorinCowBoy_pb::GAME_STATE_PREFLOP};
}

class answersahead {
 public:
  // An answer, or a whole room, tells whether he is in. aiNewest is the newest record that the client had
  // until then: so call these before the table takes the news.
  void AddAnswer(bool aiIsIn, const std::optional<Moment>& aiMoment, const playercowboy& aiNewest) {
    Add(aiIsIn, aiMoment.value_or(LastOvertaken(*aiNewest.GetSeatsOf())), aiNewest);
  }
  void AddRoom(const playercowboy& aiRoom, bool aiHasAllNews, const playercowboy& aiNewest) {
    const auto& tRoom = *aiRoom.GetSeatsOf();
    const bool tIsServerRestarted = tRoom.ihandid() < aiNewest.GetSeatsOf()->ihandid();  // hands begin with 1
    // A room that has what earlier answers told takes their place: only pushes from before it may be older
    // now. But he may have switched since those pushes, so that stays unconfirmed.
    if (aiHasAllNews || tIsServerRestarted) miLastOvertaken = {};
    // A room from between two hands has no moment: it may be from before its hand, or from after it. So the
    // next push that has one counts as newer. If it was older after all, the push behind it mends that.
    Add(aiRoom.GetStateStandby(), MomentOf(tRoom).value_or(Moment{}), aiNewest);
  }

  // Whether the push that comes now is outdated. Without a moment, from between two hands, it is never surely
  // newer. It agrees if he is in by it as by the table's newest record.
  bool HaveOvertaken(const std::optional<Moment>& aiPush, bool aiAgrees, bool aiLacksChips) {
    const bool tIsSurelyNewer = aiPush > miLastOvertaken;
    if (tIsSurelyNewer || (aiAgrees && miUnconfirmedSwitches == 1)) miUnconfirmedSwitches = 0;
    return !tIsSurelyNewer && (miUnconfirmedSwitches > 0 || aiLacksChips);
  }

 private:
  void Add(bool aiIsIn, const Moment& aiLastOvertaken, const playercowboy& aiNewest) {
    if (aiIsIn != aiNewest.GetStateStandby()) ++miUnconfirmedSwitches;
    miLastOvertaken = std::max(miLastOvertaken, aiLastOvertaken);
  }

  Moment miLastOvertaken;
  int miUnconfirmedSwitches = 0;  // that answers have told, and no push has confirmed yet
};

}  // namespace tableclient::cowboy
