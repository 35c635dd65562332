// One player's row in the hand review. It shows who that is; cards and results are the game's to fill in.
#pragma once

#include "comm/theme/themetables.h"
#include "stage/layout.h"

namespace tableclient {

class reviewrow {
 public:
  explicit reviewrow(std::string_view aiLayout);

  const stage::Layout& GetLayout() const { return miPagObj; }
  const stage::NodePtr& GetListItem() const { return miListItem; }
  std::int64_t GetUuid() const { return miUuid; }

  struct Player {
    std::int64_t miUuid;
    bool miIsSelf;
    bool miIsDealer;
    bool miIsStriped;  // every other row is
  };
  void SetPlayer(const Player& aiPlayer);
  void SetUserNameAndHead();  // also when the user's record changes
  void SetHeadSprite();       // also when his picture does

 private:
  stage::Layout miPagObj;
  stage::NodePtr miListItem;
  std::int64_t miUuid = 0;
};

// Points, or chips as InChips gives them, shortened and with a sign: "+0", "-12.3K".
std::string GetWinScoreString(double aiValue);
// Empty for a number that is no hand type.
std::string GetPokerTypeName(const ThemeTables& aiThemeTables, int aiType);

}  // namespace tableclient
