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
  // What the base, standingspag, calls.
  float GetSlideShift() const override;  // given: pineapple's panel stands a bit further left on a P20
  bool IsClubRoom() const override;
  std::optional<Spectators> GetSpectators() const override { return miTerms.miSpectators(miGameRoom); }
  void UpdateRealtimesituationPag() override;  // draws the players' rows, once the panel has slid in
  void ResetScrollview() override;             // stacks both lists anew, once one has another height
  void OnReset() override;                     // at each opening; the old rows stay, but take no new names

  void UpdateUserBaseInfoPag(std::int64_t aiUuid) const;            // writes the name into that player's row
  void OnUpdateRealtimesituationmainData(const EventData& aiData);  // an answer has come
  void OnUpdateBillUserBaseInfo(const ChangedUser& aiUser) { UpdateUserBaseInfoPag(aiUser.miUuid); }
  void OnBackImageTouch(const Spectator& aiSpectator);  // a tap on a spectator: opens the card

  const BillTerms& miTerms;                           // reads the bill and the spectators from the room
  std::map<std::int64_t, billrow> miUserBasePagList;  // the players' rows, by user id
};

}  // namespace tableclient
