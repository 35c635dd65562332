// A taken seat of the Caribbean stud table, whoever holds it: the own user, another player or the dealer.
#pragma once

#include "comm/table/seatnode.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace tableclient::crb {

// Tells what a player does, by names of the theme tables; without a text there is none.
struct BetBadge {
  const char* miText = nullptr;
  const char* miImage = "STR_TEXT_BET_INFO_OTHER";
};
BetBadge BadgeOf(int aiUserState);

// What a room model tells of one user's part in the hand.
struct HandFacts {
  std::int64_t miHandId = 0;
  int miRoomState = TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_WAIT;
  int miBuyInInterval = 0;  // seconds; 0: the room doesn't say
  int miForcedBuyInInterval = 0;
  TurnTime miTurnTime;
  bool miHasCards = false;
  int miDealerShowCard = -1;
  std::vector<int> miDealerCards;
  std::int64_t miResultScore = 0;
  int miResultType = 0;
};
using HandReader = std::function<HandFacts(std::int64_t aiUuid)>;

template <class Room>
HandReader HandsOf(const Room& aiRoom) {
  return [&aiRoom](std::int64_t aiUuid) {
    const auto* tSeat = aiRoom.GetUserGameInfoByUuid(aiUuid);
    return HandFacts{
        .miHandId = aiRoom.GetGameHandId(),
        .miRoomState = aiRoom.GetGameRoomState().value_or(TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_WAIT),
        .miBuyInInterval = aiRoom.GetGameBuyInInterval().value_or(0),
        .miForcedBuyInInterval = aiRoom.GetGameForcedBuyInInterval().value_or(0),
        .miTurnTime = {.miIsPause = aiRoom.GetIsGamePause(),
                       .miInterval = aiRoom.GetGameActInterval(),
                       .miActionTime = aiRoom.GetUserActionTime(aiUuid),
                       .miDelayTime = aiRoom.GetUserDelayTime(aiUuid),
                       .miDifference = aiRoom.GetTimeDifference(),
                       .miPauseTime = aiRoom.GetGamePauseTime().value_or(0)},
        .miHasCards = tSeat && (tSeat->vcurrenthands_size() > 0 ||
                                (tSeat->has_ishowdealcard() && Room::Card(tSeat->ishowdealcard()) >= 0)),
        .miDealerShowCard = aiRoom.GetDealerShowCardByUuid(),
        .miDealerCards = aiRoom.GetDealerCards(),
        .miResultScore = aiRoom.GetUserResultScore(aiUuid),
        .miResultType = aiRoom.GetUserResultType(aiUuid)};
  };
}

class playernode : public seatnode {
 public:
  void SetPlayerUuid(std::int64_t aiUuid) override;

 protected:
  playernode(gamedeskbase& aiDesk, HandReader aiReader)
      : seatnode(aiDesk, CrbTableGame), miReader(std::move(aiReader)) {}
  // For the seats that only a Caribbean stud desk has.
  static gamedeskcrb& StudDesk(gamedeskbase& aiDesk) { return dynamic_cast<gamedeskcrb&>(aiDesk); }

  void BeginAnew() override { ForgetHand(); }
  virtual void ForgetHand() {}  // what the seat has from the hand that it has shown

  HandFacts GetFacts() const { return miReader(miUuid); }
  BuyinTimes GetBuyinTimes() const override;
  TurnTime GetTurnTime() const override { return GetFacts().miTurnTime; }

 private:
  const HandReader miReader;
  std::int64_t miHandId = 0;        // that the seat shows
  mutable BuyinTimes miBuyinTimes;  // the last that the room has named
};

}  // namespace tableclient::crb
