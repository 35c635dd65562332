// Tells which pushes are outdated about the own user of a cowboy table. ownrecord, which keeps what is known
// of him, asks for each. Most answers come over the web, and may overtake pushes that the server wrote
// earlier. A whole room is an answer, too, as the client has asked for it.
//
//   the server writes    a push: he has 1000      the answer to his bet: 900, and a bet of 100
//   the client gets      the answer: 900          the push: 1000, which mustn't undo the bet
//
// Here his chips show that the push is older. They can't after a switch, which is that he joins or leaves. So
// each switch that an answer tells of is counted until a push confirms it. Meanwhile pushes are outdated:
//
//   the client gets                         unconfirmed switches    the push
//   the answer: he has left                          1
//   a push from before that: he is in                1              is outdated
//   a push from after it: he is out                  0              counts, as it confirms the switch
//
// After two switches, a push that agrees with the last answer may also be from before both. So only a push
// from a later moment of the game than the answers confirms them, as that one is surely newer:
//
//   the answers: he has left, he is in again         2
//   a push from before both: he is in                2              is outdated
//   a push from between them: he is out              2              is outdated
//   a push from after both: he is in                 2              is taken for outdated, like the first
//   a push from a later moment                       0              counts
#pragma once

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient::cowboy {

class answersahead {
 public:
  // Call these before the table takes the answer. aiNewest: the newest record that it had until then.
  void AddAnswer(const playercowboy& aiAnswer, const playercowboy& aiNewest) {
    CountSwitch(aiAnswer, aiNewest);
    // An answer without a moment may have overtaken pushes up to the next hand's deal, by LastOvertaken.
    const auto tMoment = MomentOf(*aiAnswer.GetSeatsOf());
    miLastOvertaken = std::max(miLastOvertaken, tMoment.value_or(LastOvertaken(*aiNewest.GetSeatsOf())));
  }
  // aiHasAllNews: he wasn't heard of since the room was asked for.
  void AddRoom(const playercowboy& aiRoom, bool aiHasAllNews, const playercowboy& aiNewest) {
    CountSwitch(aiRoom, aiNewest);
    const auto& tRoom = *aiRoom.GetSeatsOf();
    const bool tIsServerRestarted = tRoom.ihandid() < aiNewest.GetSeatsOf()->ihandid();  // hands begin with 1
    // Such a room takes the place of all earlier answers. But pushes from before the room may still come, so
    // the switches stay counted until a push confirms them.
    if (aiHasAllNews || tIsServerRestarted) miLastOvertaken = {};
    // A room from between two hands has no moment. So after the reset, the next push in a hand counts, even
    // if it is older than the room. But pushes keep their order: a newer one follows, and mends that.
    if (const auto tMoment = MomentOf(tRoom)) miLastOvertaken = std::max(miLastOvertaken, *tMoment);
  }

  // For each push, as it comes. False: the push is outdated. aiAgrees: the push and the newest record agree
  // on whether he is in. aiIsBehind: the push lacks a bet or bought chips that the newest record has.
  bool AddPush(const std::optional<Moment>& aiMoment, bool aiAgrees, bool aiIsBehind) {
    const bool tIsSurelyNewer = aiMoment > miLastOvertaken;  // never without a moment, from between two hands
    const bool tConfirmsSwitch = aiAgrees && miUnconfirmedSwitches == 1;
    if (tIsSurelyNewer || tConfirmsSwitch) miUnconfirmedSwitches = 0;
    return tIsSurelyNewer || (miUnconfirmedSwitches == 0 && !aiIsBehind);
  }

 private:
  void CountSwitch(const playercowboy& aiAnswer, const playercowboy& aiNewest) {
    if (aiAnswer.GetStateStandby() != aiNewest.GetStateStandby()) ++miUnconfirmedSwitches;  // in or out
  }

  Moment miLastOvertaken;         // pushes up to here may be older than an answer that has come
  int miUnconfirmedSwitches = 0;  // that answers have told, and no push has confirmed yet
};

}  // namespace tableclient::cowboy
