// The live standings of a table with seats: what each player has bought in and won, and the spectators.
#pragma once

#include <map>

#include "comm/records/billrow.h"
#include "comm/records/standingspag.h"

namespace tableclient {

class realtimesituationmainpag final : public standingspag {
 public:
  realtimesituationmainpag(gamedeskbase& aiDesk, const BillTerms& aiTerms);
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;

 private:
  // An answer has come, with the players or the spectators: draws the header.
  void OnUpdateRealtimesituationmainData(const EventData& aiData);
  // The base, standingspag, calls these once the panel has slid in, too.
  void UpdateRealtimesituationPag() override;  // draws the players' rows
  void ResetScrollview() override;             // stacks both lists anew, as one has another height

  void UpdateUserBaseInfoPag(std::int64_t aiUuid) const;  // writes the name into that player's row
  void OnUpdateBillUserBaseInfo(const ChangedUser& aiUser) { UpdateUserBaseInfoPag(aiUser.miUuid); }
  void OnBackImageTouch(const Spectator& aiSpectator);  // a tap on a spectator: opens the card

  // What the base asks.
  float GetSlideShift() const override;  // given: pineapple's panel stands a bit further left on a P20
  bool IsClubRoom() const override;
  std::optional<Spectators> GetSpectators() const override { return miTerms.miSpectators(miGameRoom); }

  const BillTerms& miTerms;                           // reads the bill and the spectators from the room
  std::map<std::int64_t, billrow> miUserBasePagList;  // the players' rows, by user id
};

}  // namespace tableclient
