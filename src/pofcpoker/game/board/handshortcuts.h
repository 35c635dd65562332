// The shortcuts on the fantasy board: a button for each kind of hand, from the royal flush to the pair. Those
// are lit of which the waiting cards make a hand. A tap selects the best one, each further tap the next:
//
//   K K K Q Q 7 7 wait, and "full house" is tapped three times:   K K K Q Q,   K K K 7 7,   K K K Q Q
#pragma once

#include <string>
#include <utility>

#include "comm/screen/callbacks.h"
#include "comm/screen/widgets.h"
#include "pofcpoker/game/board/fantasyaids.h"
#include "stage/controls.h"

namespace tableclient::pofc {

inline stage::Color GoldIf(bool aiIsOn) {  // for every caption that lights up on that board
  constexpr stage::Color LOCAL_GOLD_COLOR{217, 175, 109};
  constexpr stage::Color LOCAL_GRAY_COLOR{87, 86, 86};
  return aiIsOn ? LOCAL_GOLD_COLOR : LOCAL_GRAY_COLOR;
}

class handshortcuts {
 public:
  using Select = std::function<void(const std::vector<int>& aiHand)>;  // what a tap does with its hand
  handshortcuts(const stage::Layout& aiBoard, playerdata& aiPlayerData, Select aiSelect)
      : miBoard(aiBoard), miPlayerData(aiPlayerData), miSelect(std::move(aiSelect)) {}

  void AddCallbacks(Callbacks& aiCallbacks) {  // before the board loads its layout, which has the buttons
    for (const auto& tButton : TYPE_BUTTONS)
      aiCallbacks.push_back({tButton.second, [this, &tButton] { DealWithTypeBtnTouch(tButton.first); }});
  }
  void OnInitText(const ThemeTables& aiTexts) {
    int tCaption = 0;
    for (const auto& [tType, tCallback] : TYPE_BUTTONS)
      SetText(miBoard, Numbered("typebuttontext", tType),
              aiTexts.Text("STR_TEXT_FANTASY_CARD_TYPE", ++tCaption));
  }

  void UpdateCardTypeButtonEnabled() {  // given name: finds the hands, but lights no button
    miPlayerData.SetFantasyCardTypeData(cards::GetAllPokerType(miPlayerData.GetWaitingCards()));
  }
  void SetCardTypeBtnEnabled(bool aiHasCards) {  // lights them; none if there are no cards to place
    for (const auto& [tType, tCallback] : TYPE_BUTTONS) {
      const bool tIsLit = aiHasCards && GetIsExistThisType(miPlayerData.GetFantasyCardTypeData(), tType);
      miBoard.get<stage::Image>(Numbered("typebutton", tType)).setEnabled(tIsLit);
      miBoard.get(Numbered("typebuttontext", tType)).setColor(GoldIf(tIsLit));
    }
  }
  void BeginAnew() { miOldTouchBtnType.reset(); }  // the next tap selects the best hand again

 private:
  void DealWithTypeBtnTouch(CARD_TYPE_ENUM aiBtnType) {
    const cards::PokerTypeTable& tTable = miPlayerData.GetFantasyCardTypeData();
    if (!GetIsExistThisType(tTable, aiBtnType)) return;
    const auto& tHands = tTable.at(aiBtnType);
    const bool tIsAgain = std::exchange(miOldTouchBtnType, aiBtnType) == aiBtnType;
    miTypeIndex = tIsAgain ? miTypeIndex + 1 : 0;
    if (miTypeIndex >= tHands.size()) miTypeIndex = 0;  // that was the last, or a drag has left fewer
    miSelect(tHands[miTypeIndex]);
  }
  static std::string Numbered(const char* aiName, CARD_TYPE_ENUM aiType) {
    return aiName + std::to_string(aiType);
  }

  // From the left, with their callbacks.
  static constexpr std::pair<CARD_TYPE_ENUM, std::string_view> TYPE_BUTTONS[] = {
      {CT_KING_TONG_HUA_SHUN, "OnRFlushButton"},
      {CT_TONG_HUA_SHUN, "OnSFlushButton"},
      {CT_TIE_ZHI, "OnFourCardButton"},
      {CT_HU_LU, "OnFHouseButton"},
      {CT_TONG_HUA, "OnFlushButton"},
      {CT_SHUN_ZI, "OnStraightButton"},
      {CT_THREE_TIAO, "OnThreeCardButton"},
      {CT_TWO_LONG, "OnTwopairButton"},
      {CT_ONE_LONG, "OnPairButton"}};

  const stage::Layout& miBoard;
  playerdata& miPlayerData;  // has the waiting cards, and keeps the hands that were found
  const Select miSelect;
  std::optional<CARD_TYPE_ENUM> miOldTouchBtnType;  // the button tapped last
  std::size_t miTypeIndex = 0;                      // which of its hands that tap has selected
};

}  // namespace tableclient::pofc
