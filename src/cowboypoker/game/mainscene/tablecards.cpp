// The server says who has won; the evaluator only says with which cards.
#include "cowboypoker/game/mainscene/tablecards.h"

#include <algorithm>

#include "comm/cards/cards.h"
#include "gameglobal.h"
#include "hub.h"

namespace cowboy {
namespace {

constexpr float LOCAL_FLIP_CARD_TIME = 0.12f;  // half a turn, and from one card's turn to the next
constexpr std::size_t Local_BoardCards = 5;

std::vector<CardSlot> HoleSlots(bool aiIsLandscape) {
  if (aiIsLandscape) return {{{-25, 0}, -10}, {{25, 0}, 10}};
  return {{{-35, -5}, -15}, {{35, 0}, 0}};
}

std::vector<CardSlot> BoardSlots(bool aiIsLandscape) {
  const float tPadding = aiIsLandscape ? 135 : 106;
  std::vector<CardSlot> tSlots;
  for (const float tPlace : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f}) tSlots.push_back({{tPlace * tPadding, 0}});
  return tSlots;
}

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

TableCards::Row::Row(const Table& aiTable, std::string_view aiHolder, std::vector<CardSlot> aiSlots)
    : miHolder(aiTable.miPagObj.get(aiHolder)), miSlots(std::move(aiSlots)) {
  for (const CardSlot& tSlot : miSlots) {
    const stage::Layout tCard = aiTable.LoadLayout("CARDNODE");
    tCard.root->setScale(aiTable.miIsLandscape ? 0.9f : 0.76f);
    tCard.root->setPosition(tSlot.miPosition);
    miHolder.addChild(tCard.root);
    miCards.emplace_back(tCard, aiTable.Text("COWBOY_AUDIO_CARDFLIP"));
  }
}

void TableCards::Row::Lay(const Values& aiValues) {
  miHolder.setVisible(true);
  for (std::size_t i = 0; i < miCards.size(); ++i) {
    miCards[i].UpdatePokerCardSprite(i < aiValues.size() ? aiValues[i] : -1);
    miCards[i].Root().setPosition(miSlots[i].miPosition);
    miCards[i].Root().setRotation(miSlots[i].miRotation);
  }
}

void TableCards::Row::Flip(const Values& aiValues, float aiDelay) {
  for (std::size_t i = 0; i < aiValues.size(); ++i) {
    miCards[i].PlaySingleCardFlipAnimation(aiDelay, LOCAL_FLIP_CARD_TIME, aiValues[i]);
  }
}

TableCards::TableCards(const Table& aiTable)
    : miTable(aiTable),
      miBoy(aiTable, "boycard_node", HoleSlots(aiTable.miIsLandscape)),
      miPublic(aiTable, "publiccard_node", BoardSlots(aiTable.miIsLandscape)),
      miCow(aiTable, "cowcard_node", HoleSlots(aiTable.miIsLandscape)),
      miBoyCardType(aiTable.miPagObj.get<stage::Sprite>("boycardtype_sprite")),
      miCowCardType(aiTable.miPagObj.get<stage::Sprite>("cowcardtype_sprite")) {
  for (int tType = CT_SINGLE; tType <= CT_KING_TONG_HUA_SHUN; ++tType) {
    for (const char* tEnding : {"", "_gray"})
      stage::loadFrame(FormatText(aiTable.Text("POKER_CT_IMG", tType), tEnding));
  }
}

void TableCards::resetAllCardsToBack() {
  for (Row* tRow : {&miBoy, &miPublic, &miCow}) {
    tRow->miHolder.setVisible(false);
    for (CardWidget& tCard : tRow->miCards) tCard.ResetToBack();
  }
  miBoyCardType.setVisible(false);
  miCowCardType.setVisible(false);
}

void TableCards::DirectUpdateAllCards() {
  miPublic.Lay(miTable.miGameRoom.GetPublicCardsValue());
  miBoy.Lay(miTable.miGameRoom.GetBoyCardsValue());
  miCow.Lay(miTable.miGameRoom.GetCowCardsValue());
}

void TableCards::PlayDealCardsAnimation(int aiFirstBoardCard) {
  using enum PHONE_DIRECTION_CONSTRAINT;
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  const stage::Vec2 tStart{tGlobal.GetPhoneSizePosByDirection(LEFT, 0.5, true),
                           tGlobal.GetPhoneSizePosByDirection(DOWN, 1.2, true)};
  const auto tDeal = [&](Row& aiRow, std::function<void()> aiCallback) {
    aiRow.miHolder.setVisible(true);
    PlayCardsFlyInAnimation(aiRow.miCards, aiRow.miSlots, tStart, 0.3f, 0.3f, std::move(aiCallback));
  };
  tDeal(miPublic, [this, aiFirstBoardCard] {
    miPublic.miCards.front().PlaySingleCardFlipAnimation(0.1f, LOCAL_FLIP_CARD_TIME, aiFirstBoardCard);
  });
  tDeal(miBoy, {});
  tDeal(miCow, {});
}

void TableCards::PlayFlipCardsAnimation(std::function<void()> aiCallback) {
  miBoy.Flip(miTable.miGameRoom.GetBoyCardsValue(), 0);
  miCow.Flip(miTable.miGameRoom.GetCowCardsValue(), LOCAL_FLIP_CARD_TIME);
  const Values tBoard = miTable.miGameRoom.GetPublicCardsValue();
  for (std::size_t i = 0; i < tBoard.size(); ++i) {
    CardWidget& tCard = miPublic.miCards[i];
    const bool tIsLast = i + 1 == tBoard.size();
    if (i == 0 && tCard.IsFaceUp() && !tIsLast) {
      tCard.UpdatePokerCardSprite(tBoard[i]);
    } else {
      tCard.PlaySingleCardFlipAnimation(static_cast<float>(i + 2) * LOCAL_FLIP_CARD_TIME,
                                        LOCAL_FLIP_CARD_TIME, tBoard[i], tIsLast ? aiCallback : nullptr);
    }
  }
}

Winners TableCards::ShowMaxPokerType() {
  const Winners tWinners = WinnersOf(miTable.Room());
  for (Row* tRow : {&miBoy, &miPublic, &miCow}) {
    for (CardWidget& tCard : tRow->miCards) tCard.SetDimmed(tWinners.miBoy || tWinners.miCow);
  }
  ShowHand(miBoy, miTable.miGameRoom.GetBoyCardsValue(), miBoyCardType, tWinners.miBoy);
  ShowHand(miCow, miTable.miGameRoom.GetCowCardsValue(), miCowCardType, tWinners.miCow);
  return tWinners;
}

void TableCards::ShowHand(Row& aiHole, const Values& aiValues, stage::Sprite& aiName, bool aiHasWon) {
  Values tSeven = miTable.miGameRoom.GetPublicCardsValue();
  tSeven.insert(tSeven.end(), aiValues.begin(), aiValues.end());
  const bool tIsWhole = std::ranges::count_if(tSeven, IsCard) == 7;
  const auto tHand = tIsWhole ? cards::FiveFromSeven(tSeven) : std::nullopt;
  aiName.setVisible(tHand.has_value());
  if (!tHand) return;
  aiName.setFile(FormatText(miTable.Text("POKER_CT_IMG", tHand->miCardType), aiHasWon ? "" : "_gray"));
  if (!aiHasWon) return;
  for (const cards::PokeInfo& tCard : tHand->miPokeInfoList) {
    const auto tPlace = static_cast<std::size_t>(tCard.miPokePos - 1);
    (tPlace < Local_BoardCards ? miPublic.miCards[tPlace] : aiHole.miCards[tPlace - Local_BoardCards])
        .SetDimmed(false);
  }
}

}  // namespace cowboy
