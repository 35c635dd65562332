// A row's look follows from the choice each time that changes.
#include "comm/buyin/clubpicker.h"

#include <algorithm>

#include "comm/buyin/buytexts.h"
#include "comm/desk/tabledesk.h"
#include "comm/screen/widgets.h"
#include "numbertexts.h"
#include "stage/controls.h"

namespace {
constexpr stage::Color LOCAL_CLUB_TEXT_SELECTED_COLOR{254, 223, 158};
constexpr stage::Color LOCAL_CLUB_TEXT_NOTSELECTED_COLOR{190, 198, 210};
constexpr stage::Color LOCAL_CLUB_TEXT_DISABLED_COLOR{92, 100, 114};
constexpr std::uint8_t Local_DisabledMark = 80;  // opacity
}  // namespace

clubpicker::clubpicker(tabledesk& aiDesk, stage::ListView& aiList, ClubRule aiRule,
                       std::function<void()> aiOnChoice)
    : miGameDesk(aiDesk), miList(aiList), miRule(aiRule), miOnChoice(std::move(aiOnChoice)) {}

void clubpicker::InitChooseClubData(std::optional<std::int64_t> aiWanted) {
  const tableroombase& tRoom = *miGameDesk.GetGameRoom();
  miChosen = nullptr;
  miIsLocked = false;
  miRows.clear();
  std::vector<stage::NodePtr> tItems;
  for (const auto& tClub : tRoom.GetClubBaseInfoTable()) {
    const stage::Layout tRow = stage::loadLayout(miGameDesk.LayoutModule("BUYINCHILDNODE"));
    stage::Node& tName = tRow.get("choosetext");
    tName.setSize({tName.size().width + miList.size().width - tRow.root->size().width, 0});
    SetText(tRow, "choosetext", tClub.sclubname());
    if (miRule.miHeedsPermits && tClub.icowboydeposit() > 0) {
      tRow.get("depositnode").setVisible(true);
      SetText(tRow, "deposittext_0", BuyText(miGameDesk, "DEPOSIT_TEXT"));
      SetText(tRow, "deposittext", FormatNumber(tClub.icowboydeposit()));
      tRow.get("choosetext")
          .setSize({tRow.get("depositnode").position().x - tRow.get("choosetext").position().x, 0});
    }
    OnClick(tRow, "choosepanel", [this, tClubId = tClub.lclubid()] { OnChoosePanel(tClubId); });
    tItems.push_back(tRow.root);
    miRows.push_back({tClub.lclubid(), !miRule.miHeedsPermits || tClub.icowboypermit() == 1, tRow});
  }
  miList.setItems(std::move(tItems));  // all at once, so that the list stays where it was scrolled to
  if (tRoom.GetBuyinClubID() > 0) return LockTo(tRoom.GetBuyinClubID());
  const Row* tWanted = Find(aiWanted);
  miChosen = tWanted && tWanted->miIsPermitted ? tWanted : ChooseUnasked();
  UpdateChooseUIList();
}

void clubpicker::LockTo(std::int64_t aiClubId) {
  miIsLocked = true;
  miChosen = Find(aiClubId);
  UpdateChooseUIList();
}

std::optional<std::int64_t> clubpicker::GetSelectedClubID() const {
  return miChosen ? std::optional(miChosen->miClubId) : std::nullopt;
}

const clubpicker::Row* clubpicker::Find(std::optional<std::int64_t> aiClubId) const {
  const auto tRow =
      std::ranges::find_if(miRows, [&](const Row& aiRow) { return aiRow.miClubId == aiClubId; });
  return tRow == miRows.end() ? nullptr : &*tRow;
}

// Without any permit the first club still counts: its balance shows, and it can be applied to.
const clubpicker::Row* clubpicker::ChooseUnasked() const {
  if (miRows.empty() || (miRows.size() > 1 && !miRule.miChoosesFirst)) return nullptr;
  const auto tPermitted = std::ranges::find_if(miRows, &Row::miIsPermitted);
  return tPermitted == miRows.end() ? &miRows.front() : &*tPermitted;
}

void clubpicker::OnChoosePanel(std::int64_t aiClubId) {
  const Row* tRow = Find(aiClubId);
  if (miIsLocked || !tRow || !tRow->miIsPermitted || tRow == miChosen) return;
  miChosen = tRow;
  UpdateChooseUIList();
  miOnChoice();
}

void clubpicker::UpdateChooseUIList() const {
  for (const Row& tRow : miRows) {
    const bool tIsMarked = &tRow == miChosen && tRow.miIsPermitted;
    const bool tIsDisabled = !tIsMarked && (miIsLocked || !tRow.miIsPermitted);
    tRow.miLayout.get("chooseimage").setVisible(tIsMarked);
    tRow.miLayout.get("blankimage").setOpacity(tIsDisabled ? Local_DisabledMark : 255);
    for (const char* tText : {"choosetext", "deposittext_0", "deposittext"}) {
      tRow.miLayout.get(tText).setColor(tIsMarked     ? LOCAL_CLUB_TEXT_SELECTED_COLOR
                                        : tIsDisabled ? LOCAL_CLUB_TEXT_DISABLED_COLOR
                                                      : LOCAL_CLUB_TEXT_NOTSELECTED_COLOR);
    }
  }
}
