// The host's solver writes either joker as "Xx": OFC_fantasy puts in those that were dealt, the black first.
#include "pofcpoker/pofcgameglobal.h"

#include <algorithm>

#include "comm/cards/cards.h"
#include "host/cclientplatform.h"

namespace tableclient::pofc {

constexpr std::string_view Local_Ranks = "A23456789TJQK";
constexpr std::string_view Local_Suits = "shcd";
constexpr int Local_CardsOfSuit = 13;

std::vector<int> GetSortedCardInPofc(std::span<const int> aiCardList) {
  return cards::GetCardIds(cards::SortCardList(aiCardList));
}

std::string ConversionCardType(int aiCard) {
  if (aiCard < 0 || aiCard >= BLACK_JOKER_VALUE) return "Xx";
  return {Local_Ranks[aiCard % Local_CardsOfSuit], Local_Suits[aiCard / Local_CardsOfSuit]};
}

// Given: rank and suit may stand in either order. A text without a suit is a spade, one with an X a joker.
int CardTypeConversion(std::string_view aiText) {
  // The place in aiLetters of the letter that the text has, too: for "Td" 9 in the ranks, and 3 in the suits.
  const auto tFirstIn = [=](std::string_view aiLetters) { return aiLetters.find_first_of(aiText); };
  const std::size_t tRank = tFirstIn(Local_Ranks);
  if (tRank == std::string_view::npos || aiText.find('X') != std::string_view::npos) return EMPTY_CARD_VALUE;
  const std::size_t tSuit = tFirstIn(Local_Suits);
  return static_cast<int>((tSuit == std::string_view::npos ? 0 : tSuit) * Local_CardsOfSuit + tRank);
}

std::array<std::vector<int>, 3> OFC_fantasy(std::span<const int> aiCards) {
  std::vector<std::string> tDealt;
  std::vector<std::string> tUsable;  // not dealt: a joker may stand for these
  std::vector<int> tJokers;
  for (int tCard = 0; tCard <= RED_JOKER_VALUE; ++tCard) {
    const bool tIsDealt = std::ranges::find(aiCards, tCard) != aiCards.end();
    if (tCard < BLACK_JOKER_VALUE) {
      (tIsDealt ? tDealt : tUsable).push_back(ConversionCardType(tCard));
    } else if (tIsDealt) {
      tJokers.push_back(tCard);
    }
  }
  const auto tTexts = Host().get_OFC_fantasy(tDealt, tUsable, static_cast<int>(tJokers.size()));
  std::array<std::vector<int>, 3> tRows;
  auto tJoker = tJokers.begin();
  for (std::size_t tRow = 0; tRow < tRows.size(); ++tRow) {
    for (const std::string& tText : tTexts[tRow]) {
      const bool tIsJoker = tText.find('X') != std::string::npos && tJoker != tJokers.end();
      tRows[tRow].push_back(tIsJoker ? *tJoker++ : CardTypeConversion(tText));
    }
  }
  return tRows;
}

}  // namespace tableclient::pofc
