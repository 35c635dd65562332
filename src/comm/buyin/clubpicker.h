// The player's clubs in a league room, as a list. One pays; who has bought in through it stays with it.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "stage/layout.h"

namespace tableclient {

class tabledesk;
namespace stage {
class ListView;
}

struct ClubRule {
  bool miHeedsPermits = false;  // only clubs with a cowboy permit can be tapped, and deposits show
  bool miChoosesFirst = false;  // chooses one for the player also among several; otherwise only a sole one
  bool miHasOwnMarks = false;   // marks them by the cowboy game's pictures; otherwise as any check box
  bool miSharesRow = false;     // a row's layout is the one that all games share; otherwise the game's
};

class clubpicker {
 public:
  // aiOnChoice is called after a tap that has chosen a club.
  clubpicker(tabledesk& aiDesk, stage::ListView& aiList, ClubRule aiRule, std::function<void()> aiOnChoice);
  clubpicker(const clubpicker&) = delete;

  // Builds the rows anew from the room. Who has bought in is locked to that club. For others aiWanted is
  // chosen if a tap could choose it, else what miChoosesFirst says.
  void InitChooseClubData(std::optional<std::int64_t> aiWanted = {});
  void Choose(std::int64_t aiClubId);  // also without a permit; a club that isn't listed is no choice
  void LockTo(std::int64_t aiClubId);  // the same, and taps don't change it until the rows are built anew

  std::optional<std::int64_t> GetSelectedClubID() const;
  bool IsEmpty() const { return miRows.empty(); }
  bool CanBuyIn() const { return miChosen && miChosen->miIsPermitted; }

 private:
  struct Row {
    std::int64_t miClubId;
    bool miIsPermitted;
    stage::Layout miLayout;
  };
  stage::Layout CreateBuyinUnionChildPag(std::int64_t aiClubId);
  void ShowDeposit(const stage::Layout& aiRow, std::int64_t aiDeposit) const;
  const Row* Find(std::optional<std::int64_t> aiClubId) const;
  const Row* ChooseUnasked() const;
  void OnChoosePanel(std::int64_t aiClubId);
  void UpdateChooseUIList() const;

  tabledesk& miGameDesk;
  stage::ListView& miList;
  const ClubRule miRule;
  const std::function<void()> miOnChoice;
  std::vector<Row> miRows;
  const Row* miChosen = nullptr;
  bool miIsTapped = false;  // a tap chose it. Given: a first tap on a preselected club calls back, too
  bool miIsLocked = false;
};

}  // namespace tableclient
