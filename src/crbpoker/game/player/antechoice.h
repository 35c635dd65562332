// Where the player chooses his ante, by a slider and by buttons for the least, the most and the last one, and
// whether he makes the jackpot side bet. The panel of his decisions, playerselfoperatepag, sends both.
#pragma once

#include <cstdint>

#include "crbpoker/game/gamedeskcrb.h"
#include "stage/layout.h"

namespace tableclient::crb {

class antechoice {
 public:
  // The layout is the own decision panel's, which may be built later.
  antechoice(gamedeskcrb& aiDesk, const stage::Layout& aiPanel)
      : miGameDesk(aiDesk), miGameRoom(*aiDesk.GetGameRoom()), miPagObj(aiPanel) {}

  void Begin();                  // of a turn: the side bet is chosen, and the slider closed
  void StageBetShowOperation();  // draws the buttons anew, as the own stack and the room now allow
  void CloseSlider();
  // What Deal sends. From the next turn on the Rebet button shows, and offers it again.
  struct Ante {
    std::int64_t miChip;
    std::int64_t miPotAnte;  // the side bet
  };
  Ante Take();
  std::int64_t GetLast() const { return lLastChip; }

  // The taps. Min, Max and Rebet open the slider at their ante; the Deal button beside it sends that.
  void OnShowSlider();
  void OnScrollSlider(stage::Touch aiPhase, stage::Vec2 aiPoint);
  void OnDealMinButton();
  void OnDealMaxButton();
  void OnRebetButton();
  void OnJackpotButton() { ChooseJackpot(!bJackPot); }

 private:
  void OpenSlider(std::int64_t aiChip);
  void ShowSliderPercentByChip(std::int64_t aiChip);
  void ChooseJackpot(bool aiIsChosen);
  void PlayJackpotBtnAni(bool aiIsGlowing);
  void SetAmount(std::string_view aiButton, std::int64_t aiChip);
  std::string SliderAmount(std::int64_t aiChip) const;

  const gamedeskcrb& miGameDesk;
  const gameroomcrb& miGameRoom;
  const stage::Layout& miPagObj;
  std::int64_t lChip = 0;      // the ante that the slider shows, or showed last: it opens there again
  std::int64_t lLastChip = 0;  // the last one that was sent; 0: none yet
  bool bJackPot = true;        // the side bet is chosen
  bool bLastJackpot = true;    // the side bet was chosen with the last ante
  float miThumbGrip = 0;       // how far above the finger the thumb's foot was when the drag began
};

}  // namespace tableclient::crb
