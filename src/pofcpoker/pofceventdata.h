// What the events of pineapple alone carry. comm/event/events.h names the struct beside each event.
#pragma once

#include <vector>

#include "comm/event/eventdata.h"
#include "pofcpoker/pofcglobaldefine.h"
#include "proto/TavorinOFC.pb.h"

namespace TavorinHttp_pb {
class PokerOfcHandResult;
}

namespace tableclient::pofc {

struct HandResult {
  std::shared_ptr<const TavorinHttp_pb::PokerOfcHandResult> miHandResult;
};
struct DeskLogo {
  bool miIsFantasy = false;  // dormant: who hears it asks the room
};
struct AutoPlace {
  std::vector<TavorinOFC_pb::OfcRowCardInfo> vOfcRowCardInfo;  // of the arrangement that was bought
};
struct TotalScore {
  std::int64_t miTotalScore = 0;  // the own, once the rows are counted
};

// For a hand's animations. While they play, the room model has the record before. Card values are unchecked.
struct SwitchFantasy {
  AnimateData miAnimateData;
  bool miIsSelfFantasy = false;  // in the hand that begins
};
struct DealCards {
  AnimateData miAnimateData = {};
  int miRoomStateType = 0;                  // OFC_ROOM_GAME_STATE: which of the five rounds
  std::vector<int> miPlayingCardList = {};  // the own user's, also when others are dealt to
  std::int64_t miUuid = 0;                  // who is dealt to
};
struct PlacedCard {
  POFC_ROW_ENUM miRowType = NONE;
  int miRowIndex = 0;  // from 1
  int miCardValue = -1;
  friend bool operator==(const PlacedCard&, const PlacedCard&) = default;
};
struct FlipCards {
  AnimateData miAnimateData = {};
  int miRoomStateType = 0;                  // dormant
  std::int64_t miUuid = 0;                  // who has placed them
  std::vector<PlacedCard> miCardData = {};  // the new ones, from the top row down
};
struct FoldCard {
  AnimateData miAnimateData;
  int miFoldCardValue = -1;  // the card that the own user has discarded in this round
};
struct GameResult {
  AnimateData miAnimateData;
  std::vector<TavorinOFC_pb::OfcUserGameInfoNet> miUserGameInfos;  // by seat position
};

}  // namespace tableclient::pofc
