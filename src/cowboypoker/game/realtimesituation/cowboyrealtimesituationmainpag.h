// The live standings of the cowboy table: all users by their stacks, the own one once more on top, and the
// spectators. The two lists, the base's miPlayers and miGrid, scroll in a pane each, under titles that stay.
#pragma once

#include "comm/records/standingspag.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

class cowboyrealtimesituationmainpag final : public standingspag {
 public:
  explicit cowboyrealtimesituationmainpag(gamedeskbase& aiDesk);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;

 private:
  const gameroomcowboy& Room() const { return static_cast<const gameroomcowboy&>(miGameRoom); }
  // What standingspag asks for when it opens, and when it draws a list.
  float GetSlideShift() const override;                      // given: a notch moves the panel to the right
  bool IsClubRoom() const override { return true; }          // the header names the room's club
  std::optional<Spectators> GetSpectators() const override;  // none before the first answer
  void UpdateRealtimesituationPag() override;                // draws the players' rows
  void ResetScrollview() override;                           // a list has changed its height

  void AdaptResolutionForLandscape();
  void AdaptResolutionEx();                 // upright, below a notch
  void FitSpectatorsAbove(float aiBottom);  // what the device keeps at the lower edge
  void SetFixedTitle(const stage::Layout& aiSection, std::string_view aiPane) const;
  void SetUserCount(std::size_t aiCount) const;
  stage::NodePtr MakeRow(const TavorinCowBoy_pb::CowBoyUserGameInfoNet& aiUser, std::size_t aiRank) const;

  // An answer has come.
  void OnUserList(const EventData&);
  void OnStandbyList(const EventData& aiData);
  // Dormant: nobody sends the last two events, so the panel is never hidden, and the first closes nothing.
  void OnCloseAllHiddenPag(const EventData& aiData);
  void OnShowHidePart(const EventData& aiData);
  void OnInsuranceClose(const EventData&);
};

}  // namespace tableclient::cowboy
