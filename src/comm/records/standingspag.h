// The live standings of any game: a panel from the left with the room, its clock, the players and the
// spectators. Who opens it asks the server for both lists; each is drawn once the panel has slid in.
#pragma once

#include <optional>

#include "comm/records/sidepag.h"
#include "comm/records/standbygrid.h"
#include "stage/controls.h"

namespace tableclient {

class standingspag : public sidepag {
 public:
  standingspag(gamedeskbase& aiDesk, GridTerms aiGrid);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;
  std::int64_t GetExistTime() const override { return 0; }  // as if just closed, so the cache keeps it
  bool FitView() override { return false; }                 // a new one is built, and takes over
  void TakeOver(uibase& aiFormer) override;

 protected:
  virtual bool IsClubRoom() const = 0;
  virtual std::optional<Spectators> GetSpectators() const = 0;  // none before the first answer
  virtual void UpdateRealtimesituationPag() = 0;                // given name: draws the players' rows
  virtual void ResetScrollview() = 0;                           // lays the lists out anew, by their heights

  void OnUpdateChildrenUI();  // given name: draws the header alone
  void ShowPlayersOnceSlidIn() { miIsUpdateDataUI = true; }
  void ShowSpectatorsOnceSlidIn() { miIsUpdateHeadUI = true; }
  void LowerHeader();              // clear of the notch
  static float GetHeaderHeight();  // how far below the screen's upper edge the lists begin
  // Hangs the sections into the pane, one under the other.
  static void Stack(stage::ScrollView& aiPane, std::initializer_list<const stage::Layout*> aiSections);

  stage::Layout miPlayers;  // their title bar and list
  standbygrid miGrid;       // the spectators

 private:
  std::optional<SlideWay> GetSlide() const override {
    return SlideWay{LEFT_TOP_TO_RIGHT, miPagObj.get("Image_1").size().width, GetSlideShift()};
  }
  virtual float GetSlideShift() const = 0;
  void OnBackButton() override { CloseSelf(); }
  // At each opening. The old lists stay in sight until the answers come, but take no new pictures.
  void OnReset();
  // Answers may have been lost with the connection.
  void OnReconnectUpdate(const EventData&) { miGameDesk.GetRequests().AskForStandings(); }
  void OnUpdateHeadImg(const ChangedUser& aiUser) { miGrid.ReloadHead(aiUser.miUuid); }
  void ShowPlayers();
  void UpdateRealtimesituationOtherHeadPag();  // given name: shows the spectators
  void UpdateClock();

  bool miIsUpdateDataUI = false;              // given name: the players are due once the panel has slid in
  bool miIsUpdateHeadUI = false;              // given name: and so are the spectators
  std::optional<std::int64_t> miClockSecond;  // when the clock was last written
};

}  // namespace tableclient
