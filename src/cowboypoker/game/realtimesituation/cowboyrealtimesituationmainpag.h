// The live standings of the cowboy table: the players by their chips, the own one once more on top, and below
// the spectators. Each list, the base's miPlayers and miGrid, scrolls in a pane, under a title that stays.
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
  void AdaptResolutionEx();  // upright, on a device with a notch
  void FitSpectatorsBelowPlayers(float aiBottomInset);
  void SetFixedTitle(const stage::Layout& aiSection, std::string_view aiPane) const;
  void SetUserCount(std::size_t aiCount) const;
  stage::NodePtr MakeRow(const TavorinCowBoy_pb::CowBoyUserGameInfoNet& aiUser, std::size_t aiRank) const;

  // An answer has come: with the players, or with the spectators.
  void OnUserList(const EventData&);
  void OnStandbyList(const EventData& aiData);
  // Dormant: the first closes a hidden panel, but only the other two hide it, and nobody sends their events.
  void OnCloseAllHiddenPag(const EventData& aiData);
  void OnShowHidePart(const EventData& aiData);
  void OnInsuranceClose(const EventData&);
};

}  // namespace tableclient::cowboy
