// What the events of Caribbean stud alone carry. comm/event/events.h names the struct beside each event.
#pragma once

#include <vector>

#include "comm/event/eventdata.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient::crb {

// A room's record, cut down to the seats and the hand's id: see gameroomcrb::CopySeats.
using RoomInfo = std::shared_ptr<const TavorinCRB_pb::CrbGameRoomInfo>;

struct HandResult {
  std::shared_ptr<const TavorinHttp_pb::PokerCrbHandResult> miHandResult;
};
struct OwnAction {           // a decision that the server has accepted
  int miType = 0;            // CRB_GAME_ACT_TYPE
  std::int64_t lStacks = 0;  // the ante, or for a raise the whole stake: three antes
  std::int64_t lRemainStacks = 0;
  std::int64_t lPotAnte = 0;  // the jackpot side bet
};

// The animations of a hand. Cards are 0 to 51, or -1 for what shows its back.
struct DealCards {
  AnimateData miAnimateData = {};
  std::vector<int> miPlayingCardList = {};
  std::optional<int> miShowDealCard = {};  // the dealer's open card
  int miCardType = 0;                      // 1 high card to 10 royal flush
  std::int64_t miUuid = 0;
};
struct FlipCards {
  AnimateData miAnimateData = {};
  std::vector<int> miPlayingCardList = {};
  std::int64_t miUuid = 0;
  RoomInfo miGameRoomInfo = {};  // with the seats as they are after the flip
};
struct GameResult {  // the dealer's cards lie open
  AnimateData miAnimateData = {};
  RoomInfo miGameRoomInfo = {};
  std::int64_t miUuid = 0;  // the own user
};
struct WinOrLoss {
  std::int64_t miUuid = 0;
  int miResult = 0;           // above 0: won; given: the seat celebrates 1 alone
  std::int64_t miHandId = 0;  // in this hand
};
struct FoldCards {  // the hand is over: the user's cards are taken away, folded or not
  AnimateData miAnimateData = {};
  std::int64_t miUuid = 0;
};
struct BetChip {
  int miRoomStateType = 0;  // CRB_ROOM_GAME_STATE: it tells whether this is the ante or the raise
  std::int64_t miUuid = 0;
  std::int64_t tBetStacks = 0;    // the ante
  std::int64_t tPotAnteNum = 0;   // the jackpot side bet
  std::int64_t tRaiseStacks = 0;  // three antes: the first one is counted again
};
struct GameOver {           // the dealer's cards are taken away, and with them the piles of chips
  int miRoomStateType = 0;  // CRB_ROOM_GAME_STATE
};
struct WinJackpot {
  std::vector<TavorinCRB_pb::CrbPoolWinner> miWinnerList;  // of this table's pool
};

}  // namespace tableclient::crb
