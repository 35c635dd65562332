// The last screen of a table with seats, once its room has closed: the totals, the own result, three titles
// and a row for each player, from the room's final bill. The close button leaves the table.
#pragma once

#include <array>
#include <map>

#include "comm/records/billrow.h"
#include "comm/screen/tablepag.h"

namespace tableclient {

class matchstatisticsmainpag final : public tablepag {
 public:
  matchstatisticsmainpag(gamedeskbase& aiDesk, const BillTerms& aiTerms);
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;
  bool FitView() override { return false; }  // a changed view gets a new screen

 private:
  struct Title {
    const char* miNameText;   // the widget of its holder's name
    const char* miHeadImage;  // and of his head
    std::int64_t miHolder;    // a user's id
  };

  void OnUpdateChildrenUI();
  void OnInitText(const Bill& aiBill, const BillStyle& aiStyle) const;
  void SetFixedTitle() const;
  void AwardTitles(const std::vector<BillEntry>& aiPlayers);
  void ShowOwnHead() const;
  void ShowOwnResult(const std::vector<BillEntry>& aiPlayers, const BillStyle& aiStyle) const;
  float AddRows(const Bill& aiBill, const BillStyle& aiStyle);  // gives how far down they reach
  void UpdateUserBaseInfoPag(std::int64_t aiUuid) const;        // name and head, in the user's titles and row
  void ShowHeads(const Head& aiHead) const;

  void OnUpdateBillUserBaseInfo(const ChangedUser& aiUser) { UpdateUserBaseInfoPag(aiUser.miUuid); }
  void OnUpdateHeadImg(const ChangedUser& aiUser);

  const BillTerms& miTerms;            // reads the game's bill, and says how the games' sheets differ
  stage::Layout miMatchstatisticsPag;  // the sheet, which scrolls in the screen's pane
  std::map<std::int64_t, billrow> miUserBasePagList;
  std::array<Title, 3> miTitles{{{"mvpnametext", "mvpheadimage", 0},
                                 {"fishnametext", "fishheadimage", 0},
                                 {"bossnametext", "bossheadnodeimage", 0}}};
};

}  // namespace tableclient
