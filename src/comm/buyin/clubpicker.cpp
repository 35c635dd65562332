/*
 * Fills a list with one row per club of the room and keeps at most one of them chosen.
 * InitChooseClubData builds the rows and settles the first choice. Later a tap comes in through
 * OnChoosePanel, or the owner calls Choose or LockTo. Each change ends in UpdateChooseUIList,
 * which paints the rows from miChosen and miIsLocked. miChosen points into miRows, so it holds
 * only until the rows are built anew. Only a tap calls miOnChoice.
 */
#include "comm/buyin/clubpicker.h"

#include "comm/buyin/buytexts.h"
#include "comm/desk/tabledesk.h"
#include "comm/screen/callbacks.h"
#include "comm/screen/widgets.h"
#include "numbertexts.h"
#include "stage/controls.h"

namespace tableclient {
namespace {
constexpr stage::Color LOCAL_CLUB_TEXT_SELECTED_COLOR{254, 223, 158};
constexpr stage::Color LOCAL_CLUB_TEXT_NOTSELECTED_COLOR{190, 198, 210};
constexpr stage::Color LOCAL_CLUB_TEXT_DISABLED_COLOR{92, 100, 114};

// How a row is painted in one state. miOwnMark is a key of its own in the tables, while miMark is
// an entry under USER_STATE_IMAGE.
struct Look {
  const char* miMark;
  const char* miOwnMark;
  stage::Color miColor;
  std::uint8_t miOpacity = 255;  // of the mark
};
constexpr Look Local_Chosen{"CHECK_SELECTED_ICON", "COWBOY_CB_UNION_CHECK", LOCAL_CLUB_TEXT_SELECTED_COLOR};
constexpr Look Local_Selectable{"CHECK_BLANK_ICON", "COWBOY_CB_UNION_BLANK",
                                LOCAL_CLUB_TEXT_NOTSELECTED_COLOR};
// The common check box has the same blank picture here as for a selectable row, so the mark's
// opacity, 80 of 255, and the text colour tell the two apart.
constexpr Look Local_Disabled{"CHECK_BLANK_ICON", "COWBOY_CB_UNION_DISABLE", LOCAL_CLUB_TEXT_DISABLED_COLOR,
                              80};
}  // namespace

clubpicker::clubpicker(tabledesk& aiDesk, stage::ListView& aiList, ClubRule aiRule,
                       std::function<void()> aiOnChoice)
    : miGameDesk(aiDesk), miList(aiList), miRule(aiRule), miOnChoice(std::move(aiOnChoice)) {}

void clubpicker::InitChooseClubData(std::optional<std::int64_t> aiWanted) {
  const tableroombase& tRoom = *miGameDesk.GetGameRoom();
  // Goes before the rows do, as it points at one of them. It is set again only after the loop,
  // since push_back may move the rows.
  miChosen = nullptr;
  miIsLocked = false;
  miRows.clear();
  std::vector<stage::NodePtr> tItems;
  for (const auto& tClub : tRoom.GetClubBaseInfoTable()) {
    const stage::Layout tRow = CreateBuyinUnionChildPag(tClub.lclubid());
    SetText(tRow, "choosetext", tClub.sclubname());
    ShowDeposit(tRow, miRule.miHeedsPermits ? tClub.icowboydeposit() : 0);
    tItems.push_back(tRow.root);
    miRows.push_back({tClub.lclubid(), !miRule.miHeedsPermits || tClub.icowboypermit() == 1, tRow});
  }
  miList.setItems(std::move(tItems));  // all at once, so that the list stays where it was scrolled to
  if (const std::int64_t tClub = tRoom.GetBuyinClubID(); tClub > 0) return LockTo(tClub);
  const Row* tWanted = Find(aiWanted);
  const bool tIsKept = tWanted && tWanted->miIsPermitted;
  // A wanted club that is gone or has lost its permit gives way to the default. The tap then no
  // longer counts, so that tapping the new default calls back once; with a kept club miIsTapped
  // stays as it was.
  miChosen = tIsKept ? tWanted : ChooseUnasked();
  if (!tIsKept) miIsTapped = false;
  UpdateChooseUIList();
}

stage::Layout clubpicker::CreateBuyinUnionChildPag(std::int64_t aiClubId) {
  const std::string& tModule = miRule.miSharesRow
                                   ? G_Hub->GamegLobal->miThemeTables.Text("SCREENDEF_UI_BUYUNIONCHILDNODE")
                                   : miGameDesk.LayoutModule("BUYINCHILDNODE");
  // The tap carries the club's id and not a pointer to its row, which doesn't exist yet and may
  // move while the others are added.
  const stage::Layout tRow =
      stage::loadLayout(tModule, Provide({{"OnChoosepanel", [this, aiClubId] { OnChoosePanel(aiClubId); }}}));
  stage::Node& tName = tRow.get("choosetext");  // the list is wider than the row: the name gets the rest
  // In a list 600 wide, a row of 500 with a name of 300 gets a name of 400.
  tName.setSize({tName.size().width + miList.size().width - tRow.root->size().width, 0});
  return tRow;
}

void clubpicker::ShowDeposit(const stage::Layout& aiRow, std::int64_t aiDeposit) const {
  stage::Node* tDeposit = aiRow.find("depositnode");
  if (!tDeposit) return;
  tDeposit->setVisible(aiDeposit > 0);
  if (aiDeposit <= 0) return;
  SetText(aiRow, "deposittext_0", BuyText(miGameDesk, "DEPOSIT_TEXT"));
  SetText(aiRow, "deposittext", FormatNumber(static_cast<double>(aiDeposit)));
  stage::Node& tName = aiRow.get("choosetext");
  // Replaces the width that CreateBuyinUnionChildPag gave, so it must come after it: a deposit at
  // 420 leaves a name that starts at 60 a width of 360.
  tName.setSize({tDeposit->position().x - tName.position().x, 0});  // 0: as high as its text
}

void clubpicker::Choose(std::int64_t aiClubId) {
  miChosen = Find(aiClubId);
  UpdateChooseUIList();
}

void clubpicker::LockTo(std::int64_t aiClubId) {
  // Set before Choose, whose repainting already needs it to disable the rows.
  miIsLocked = true;
  Choose(aiClubId);
}

std::optional<std::int64_t> clubpicker::GetSelectedClubID() const {
  return miChosen ? std::optional(miChosen->miClubId) : std::nullopt;
}

// An empty id equals no club's, so it finds nothing, like an id that isn't listed.
const clubpicker::Row* clubpicker::Find(std::optional<std::int64_t> aiClubId) const {
  const auto tRow =
      std::ranges::find_if(miRows, [&](const Row& aiRow) { return aiRow.miClubId == aiClubId; });
  return tRow == miRows.end() ? nullptr : &*tRow;
}

// If no club has a permit the first still counts: its balance shows, and a top-up can ask it for coins.
const clubpicker::Row* clubpicker::ChooseUnasked() const {
  if (miRows.empty() || (miRows.size() > 1 && !miRule.miChoosesFirst)) return nullptr;
  const auto tPermitted = std::ranges::find_if(miRows, &Row::miIsPermitted);
  return tPermitted == miRows.end() ? &miRows.front() : &*tPermitted;
}

void clubpicker::OnChoosePanel(std::int64_t aiClubId) {
  const Row* tRow = Find(aiClubId);
  // A club without a permit is refused here, as its panel stays enabled; a locked list is held
  // back by its disabled panels instead. Tapping the club again that a tap has chosen does
  // nothing.
  if (!tRow || !tRow->miIsPermitted || (tRow == miChosen && miIsTapped)) return;
  miChosen = tRow;
  miIsTapped = true;
  UpdateChooseUIList();
  miOnChoice();
}

void clubpicker::UpdateChooseUIList() const {
  for (const Row& tRow : miRows) {
    // The order matters: the chosen club keeps its mark in a locked list while the others look
    // disabled. A club chosen without a permit looks disabled, too.
    const Look& tLook = &tRow == miChosen && tRow.miIsPermitted ? Local_Chosen
                        : miIsLocked || !tRow.miIsPermitted     ? Local_Disabled
                                                                : Local_Selectable;
    tRow.miLayout.get<stage::Widget>("choosepanel").setEnabled(!miIsLocked);
    auto& tMark = tRow.miLayout.get<stage::Image>("chooseimage");
    tMark.setFile(miRule.miHasOwnMarks ? BuyText(miGameDesk, tLook.miOwnMark)
                                       : BuyText(miGameDesk, "USER_STATE_IMAGE", tLook.miMark));
    tMark.setOpacity(tLook.miOpacity);
    for (const char* tName : {"choosetext", "deposittext_0", "deposittext"}) {
      if (stage::Node* tText = tRow.miLayout.find(tName)) tText->setColor(tLook.miColor);
    }
  }
}

}  // namespace tableclient
