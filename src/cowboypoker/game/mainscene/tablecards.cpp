// The server says who has won; the evaluator only says with which hand.
#include "cowboypoker/game/mainscene/tablecards.h"

#include <algorithm>

#include "comm/cards/cards.h"
#include "hub.h"

namespace tableclient::cowboy {
namespace {
constexpr float LOCAL_FLIP_CARD_TIME = 0.12f;  // half a turn, and from one card's turn to the next
// Splits the seven cards of a hand: places 0 to 4 are the board's, 5 and 6 the holder's own.
constexpr std::size_t Local_BoardCards = 5;

// HENG is landscape, SHU upright.
constexpr float LOCAL_CARD_SCALE_HENG = 0.9f, LOCAL_CARD_SCALE_SHU = 0.76f;
constexpr float LOCAL_PUBLIC_CARD_PADDING_HENG = 135, LOCAL_PUBLIC_CARD_PADDING_SHU = 106;
constexpr float LOCAL_SELF_CARD_PADDING_HENG = 25, LOCAL_SELF_CARD_PADDING_SHU = 35;
constexpr float LOCAL_SELF_CARD_ROTATION_HENG = 10, LOCAL_SELF_CARD_ROTATION_SHU = 15;

std::vector<CardSlot> HoleSlots(bool aiIsLandscape) {
  if (aiIsLandscape) {
    return {{{-LOCAL_SELF_CARD_PADDING_HENG, 0}, -LOCAL_SELF_CARD_ROTATION_HENG},
            {{LOCAL_SELF_CARD_PADDING_HENG, 0}, LOCAL_SELF_CARD_ROTATION_HENG}};
  }
  return {{{-LOCAL_SELF_CARD_PADDING_SHU, -5}, -LOCAL_SELF_CARD_ROTATION_SHU},
          {{LOCAL_SELF_CARD_PADDING_SHU, 0}, 0}};  // given: it lies straight, and a little higher
}

std::vector<CardSlot> BoardSlots(bool aiIsLandscape) {
  const float tPadding = aiIsLandscape ? LOCAL_PUBLIC_CARD_PADDING_HENG : LOCAL_PUBLIC_CARD_PADDING_SHU;
  std::vector<CardSlot> tSlots;
  // Centred on the holder: upright, the five lie at -212, -106, 0, 106 and 212.
  for (const float tPlace : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f}) tSlots.push_back({{tPlace * tPadding, 0}});
  return tSlots;
}

CardWidget CreateSingleCard(const Table& aiTable) {
  const stage::Layout tCard = aiTable.LoadLayout("CARDNODE");
  tCard.root->setScale(aiTable.miIsLandscape ? LOCAL_CARD_SCALE_HENG : LOCAL_CARD_SCALE_SHU);
  return {tCard, aiTable.Text("COWBOY_AUDIO_CARDFLIP")};
}

// The first of the three outcomes in the list decides, and other winning positions are passed
// over. A draw makes both sides winners. If none of the three is there, neither side counts as
// one.
Winners WinnersOf(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoom) {
  for (const int tPosition : aiRoom.vwinbetposition()) {
    switch (tPosition) {
      case TavorinCommon_pb::BET_POSITION_WIN_STAT_BOY_WIN: return {true, false};
      case TavorinCommon_pb::BET_POSITION_WIN_STAT_COW_WIN: return {false, true};
      case TavorinCommon_pb::BET_POSITION_WIN_STAT_DEUCE: return {true, true};
    }
  }
  return {};
}
}  // namespace

// Makes one card for each slot, so that a card and its slot share an index; Lay and the deal rely
// on this. The rotation is not set here, but comes with Lay.
TableCards::Row::Row(const Table& aiTable, std::string_view aiHolder, std::vector<CardSlot> aiSlots)
    : miHolder(aiTable.miPagObj.get(aiHolder)), miSlots(std::move(aiSlots)) {
  for (const CardSlot& tSlot : miSlots) {
    stage::Node& tCard = miCards.emplace_back(CreateSingleCard(aiTable)).Root();
    tCard.setPosition(tSlot.miPosition);
    miHolder.addChild(tCard.shared_from_this());
  }
}

// Puts a row at its final state without animation. Place and rotation are set again too, since a
// deal may have left the cards elsewhere. If the room knows three of the board's cards, the last
// two show their backs.
void TableCards::Row::Lay(const Values& aiValues) {
  miHolder.setVisible(true);
  for (std::size_t i = 0; i < miCards.size(); ++i) {
    miCards[i].UpdatePokerCardSprite(i < aiValues.size() ? aiValues[i] : -1);  // -1 shows the back
    miCards[i].Root().setPosition(miSlots[i].miPosition);
    miCards[i].Root().setRotation(miSlots[i].miRotation);
  }
}

// The whole row turns at once, after the same delay. With fewer values than cards the rest stay as
// they are; there must not be more values than cards.
void TableCards::Row::Flip(const Values& aiValues, float aiDelay) {
  for (std::size_t i = 0; i < aiValues.size(); ++i)
    miCards[i].PlaySingleCardFlipAnimation(aiDelay, LOCAL_FLIP_CARD_TIME, aiValues[i]);
}

TableCards::TableCards(const Table& aiTable)
    : miTable(aiTable),
      miBoyCardNodeList(aiTable, "boycard_node", HoleSlots(aiTable.miIsLandscape)),
      miPublicCardNodeList(aiTable, "publiccard_node", BoardSlots(aiTable.miIsLandscape)),
      miCowCardNodeList(aiTable, "cowcard_node", HoleSlots(aiTable.miIsLandscape)),
      miBoyCardType(aiTable.miPagObj.get<stage::Sprite>("boycardtype_sprite")),
      miCowCardType(aiTable.miPagObj.get<stage::Sprite>("cowcardtype_sprite")) {
  std::vector<std::string> tNames;
  // Loads each hand's name in both forms, bright for a winner and grey for a loser, under the same
  // key that ShowHand uses.
  for (int tType = CT_SINGLE; tType <= CT_KING_TONG_HUA_SHUN; ++tType) {
    for (const char* tEnding : {"", "_gray"})
      tNames.push_back(FormatText(aiTable.Text("POKER_CT_IMG", tType), tEnding));
  }
  PicturesAhead(aiTable, std::move(tNames));
}

void TableCards::resetAllCardsToBack() {
  for (Row* tRow : {&miBoyCardNodeList, &miPublicCardNodeList, &miCowCardNodeList}) {
    // Hides the rows as well, so a deal or Lay has to show the holders again.
    tRow->miHolder.setVisible(false);
    for (CardWidget& tCard : tRow->miCards) tCard.ResetToBack();
  }
  miBoyCardType.setVisible(false);
  miCowCardType.setVisible(false);
}

void TableCards::DirectUpdateAllCards() {
  miPublicCardNodeList.Lay(miTable.miGameRoom.GetPublicCardsValue());
  miBoyCardNodeList.Lay(miTable.miGameRoom.GetBoyCardsValue());
  miCowCardNodeList.Lay(miTable.miGameRoom.GetCowCardsValue());
}

void TableCards::PlayDealCardsAnimation(int aiFirstBoardCard) {
  using enum PHONE_DIRECTION_CONSTRAINT;
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  const stage::Vec2 tStart{tGlobal.GetPhoneSizePosByDirection(LEFT, 0.5, true),
                           tGlobal.GetPhoneSizePosByDirection(DOWN, 1.2, true)};  // beyond the upper edge
  constexpr float tDrop = 0.3f, tMove = 0.3f;  // seconds: onto the first place, and from there to their own
  const auto tDeal = [&](Row& aiRow, std::function<void()> aiCallback) {
    aiRow.miHolder.setVisible(true);
    PlayCardsFlyInAnimation(aiRow.miCards, aiRow.miSlots, tStart, tDrop, tMove, std::move(aiCallback));
  };
  // Only the board's row calls back: its first card turns 0.1 seconds after the row has landed,
  // and the other eight wait for the result. The value is captured by copy, because the step runs
  // long after this method has returned.
  tDeal(miPublicCardNodeList, [this, aiFirstBoardCard] {
    miPublicCardNodeList.miCards.front().PlaySingleCardFlipAnimation(0.1f, LOCAL_FLIP_CARD_TIME,
                                                                     aiFirstBoardCard);
  });
  tDeal(miBoyCardNodeList, {});
  tDeal(miCowCardNodeList, {});
}

// Turns the boy's cards at once, the cow's after 0.12 seconds, and the board's from left to right
// after that: card i waits (i + 2) * 0.12 seconds, so the fifth begins at 0.72. The last card of
// the board carries aiCallback, so it is passed on once. It must not be empty, as it is called
// directly when the board has no cards.
void TableCards::PlayFlipCardsAnimation(std::function<void()> aiCallback) {
  miBoyCardNodeList.Flip(miTable.miGameRoom.GetBoyCardsValue(), 0);
  miCowCardNodeList.Flip(miTable.miGameRoom.GetCowCardsValue(), LOCAL_FLIP_CARD_TIME);
  const Values tBoard = miTable.miGameRoom.GetPublicCardsValue();
  if (tBoard.empty()) return aiCallback();  // the result goes on
  for (std::size_t i = 0; i < tBoard.size(); ++i) {
    CardWidget& tCard = miPublicCardNodeList.miCards[i];
    const bool tIsLast = i + 1 == tBoard.size();
    // The deal has turned the first card. It turns again only if it is the last too, as that one calls back.
    if (i == 0 && tCard.IsFaceUp() && !tIsLast) {
      // Sets the face without a turn. The second card still starts at 0.36 seconds, as the wait
      // depends on the place alone.
      tCard.UpdatePokerCardSprite(tBoard[i]);
    } else {
      tCard.PlaySingleCardFlipAnimation(static_cast<float>(i + 2) * LOCAL_FLIP_CARD_TIME,
                                        LOCAL_FLIP_CARD_TIME, tBoard[i], tIsLast ? aiCallback : nullptr);
    }
  }
}

Winners TableCards::ShowMaxPokerType() {
  const Winners tWinners = WinnersOf(miTable.Room());
  for (Row* tRow : {&miBoyCardNodeList, &miPublicCardNodeList, &miCowCardNodeList}) {
    // Must come before both ShowHand calls, which only brighten cards. The board belongs to both
    // sides, so dimming it between them would undo the first winner's cards in a draw. Without a
    // winner this brightens all nine instead, and so clears what an earlier hand left.
    for (CardWidget& tCard : tRow->miCards) tCard.SetDimmed(tWinners.miBoyWin || tWinners.miGirlWin);
  }
  ShowHand(miBoyCardNodeList, miTable.miGameRoom.GetBoyCardsValue(), miBoyCardType, tWinners.miBoyWin);
  ShowHand(miCowCardNodeList, miTable.miGameRoom.GetCowCardsValue(), miCowCardType, tWinners.miGirlWin);
  return tWinners;
}

void TableCards::ShowHand(Row& aiHole, const Values& aiValues, stage::Sprite& aiName, bool aiHasWon) {
  // The board goes first, as HighlightCards tells board from hole cards by their place among the
  // seven.
  Values tSeven = miTable.miGameRoom.GetPublicCardsValue();
  tSeven.insert(tSeven.end(), aiValues.begin(), aiValues.end());
  // With a card missing or unknown there is no hand to name: the name is hidden and nothing lights
  // up.
  const bool tIsWhole = std::ranges::count_if(tSeven, IsCard) == 7;
  const auto tHand = tIsWhole ? cards::FiveFromSeven(tSeven) : std::nullopt;
  aiName.setVisible(tHand.has_value());
  if (!tHand) return;
  aiName.setFile(FormatText(miTable.Text("POKER_CT_IMG", tHand->miCardType), aiHasWon ? "" : "_gray"));
  if (aiHasWon) HighlightCards(tHand->miPokeInfoList, aiHole);
}

// Lights up a winner's five cards, as all nine were dimmed before. In a draw both sides' five are bright.
void TableCards::HighlightCards(const std::vector<cards::PokeInfo>& aiWinCardData, Row& aiHole) {
  for (const cards::PokeInfo& tCard : aiWinCardData) {
    // miPokePos counts from 1: position 3 is place 2, the board's third card, and position 7 is
    // place 6, the second hole card (6 - 5 = 1).
    const auto tPlace = static_cast<std::size_t>(tCard.miPokePos - 1);  // the seven begin with the board's
    (tPlace < Local_BoardCards ? miPublicCardNodeList.miCards[tPlace]
                               : aiHole.miCards[tPlace - Local_BoardCards])
        .SetDimmed(false);
  }
}

}  // namespace tableclient::cowboy
