// The in-table menu, which drops from the upper left corner. A game gives its rows, and lists those to show.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "comm/screen/tablepag.h"

namespace tableclient {

class operationpag : public tablepag {
 public:
  explicit operationpag(gamedeskbase& aiDesk);
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;
  float GetReadingTime() const override { return 0.2f; }  // it has slid in by then

 protected:
  enum CHILDREN_NAME_LIST : int {  // a game's own rows begin at 19
    STAND_UP = 1,
    POKER_HANDS_HINTS = 2,  // the rules
    SETTINGS = 3,
    BUY_IN = 5,
    GOTOSHOP = 8,
    MENU = 14,
    SHARE_GAME = 15,
    BACK_HALL = 18,
  };
  using List = std::vector<int>;
  static constexpr bool LEADS_ON = true, ACTS = false;
  struct Row {
    const char* miName;  // of its root, which holds a "blankbutton"
    const char* miTextKey;
    bool ispop;                                                // it leads to another page, and shows an arrow
    std::function<void()> callfun;                             // none: a title
    std::function<std::optional<bool>()> callfunrefresh = {};  // enabled? nullopt: as it was; none: yes
  };

  virtual List GetList() const = 0;  // from the top; an id without a row is passed over

  // What the rows of every game do alike.
  void OnShareButton();
  void OnSupplementButton();                           // opens the dialog for more chips
  std::optional<bool> RefreshPokerHandsHints() const;  // the rules' row: grey for who is away or must buy in

  std::map<int, Row> totalChilders;  // all rows that the game has, by their ids
  float miNotchIndent = 0;           // of the captions, on a device with a notch

 private:
  List SetList() const;                // GetList's rows that exist; on a notched device a title above them
  void UpdatePag(const List& aiList);  // builds the rows
  stage::Layout CreateChildren(int aiId);
  void UpdateEnabledState();
  void OnPauseUpdatePag(const EventData&) { UpdateEnabledState(); }
  void OnRow(int aiId);
  std::optional<SlideWay> GetSlide() const override;

  std::vector<std::pair<int, stage::Layout>> miChilders;  // the rows of this opening, from the top
};

}  // namespace tableclient
