// The values are the server's: only those of cards become part of a path.
#include "comm/records/cardslots.h"

#include "comm/cards/cards.h"
#include "comm/theme/themetables.h"

namespace tableclient {

// With jokers the red one is the highest card allowed; without them the range ends just below the
// black one.
bool CardSlots::IsCard(int aiValue) const {
  return aiValue >= 0 && (miHasJokers ? aiValue <= RED_JOKER_VALUE : aiValue < BLACK_JOKER_VALUE);
}

void CardSlots::Show(const stage::Layout& aiLayout, std::string_view aiFaces, const Cards& aiCards) const {
  constexpr const char* tBack = "game/game_layer/ingame_poker/fourcolor/poker_back_1.png";
  for (int tAt = 0; tAt < miCount; ++tAt) {
    // The size is checked first, so a hand with fewer cards than slots is never read past its end.
    // Slots count from 1: the card at 0 goes into "boycard_1".
    const bool tHasCard = tAt < aiCards.size() && IsCard(aiCards[tAt]);
    auto& tSlot = aiLayout.get<stage::Image>(fmt::format("{}{}", miName, tAt + 1));
    tSlot.setFile(tHasCard ? FormatText(aiFaces, aiCards[tAt]) : tBack);
    tSlot.setVisible(tHasCard || miMissing == Missing::Back);
  }
}

}  // namespace tableclient
