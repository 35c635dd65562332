// The panel of the dialogs in which a player buys chips (buypag.h) or asks a club for league coins
// (applyleaguecoinpag.h). Its blocks show an amount, perhaps with a slider, the player's balance, and in
// league rooms a list of his clubs. The dialogs derive from balancepag.h, which finds the balance out.
#pragma once

#include "comm/buyin/buytexts.h"
#include "comm/buyin/sale.h"
#include "comm/screen/tablepag.h"

namespace tableclient {

// The layouts of a dialog, by their names in the game's tables: a frame, and a block for each of the frame's
// nodes that is still empty. The nodes stand below each other in the frame's blocknode.
struct BuyLayouts {
  const char* miFrame = nullptr;
  const char* miAmount = nullptr;  // for buyindatanode: the amount, perhaps with a slider
  const char* miCoins = nullptr;   // for coinsnode: the balance; in the games with seats the fee, too
  const char* miFee = nullptr;     // for recordnode, below coinsnode: the fee at the cowboy table
};

class buybasepag : public tablepag {
 public:
  explicit buybasepag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 19; }  // just above the menu bar
  bool FitView() override;

 protected:
  // Loads the frame and hangs the blocks into it, with aiClubs also the list of clubs, in unionnode.
  void Build(const BuyLayouts& aiLayouts, const std::optional<ClubRule>& aiClubs, Callbacks aiCallbacks);
  void Arrange();  // places the blocks, and fits the panel round them
  void SetCaption(std::string_view aiWidget, std::string_view aiKey) {
    SetText(miPagObj, aiWidget, BuyText(miGameDesk, aiKey));
  }
  void ShowLine(const PurseLine& aiLine, std::string_view aiFigure);  // as "Balance (o) 5000"

  virtual void UpdatePag(NewAmount aiAmount) = 0;  // draws all that may have changed
  int GetPercent() const;                          // the slider's; 0 without one
  void ResetSlider();

  std::unique_ptr<clubpicker> miClubs;                        // the list; none outside league rooms
  virtual std::optional<std::int64_t> GetClubId() const;      // of the chosen club
  bool LacksClub() const { return miClubs && !GetClubId(); }  // the player has still to choose one
};

}  // namespace tableclient
