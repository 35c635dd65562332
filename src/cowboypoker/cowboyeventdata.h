// What the events of the cowboy game alone carry. comm/event/events.h names the struct beside each event.
#pragma once

#include <map>
#include <vector>

#include "comm/event/eventdata.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient::cowboy {

// The steps of a hand. Amounts are in hundredths; cards are 0 to 51, or -1 for what shows its back.
struct DealCards {
  std::vector<int> miPublicCardList;
  std::vector<int> miBoyCardList;
  std::vector<int> miCowCardList;
};
struct BetStart {
  std::shared_ptr<const TavorinCowBoy_pb::CowBoyGameRoomInfo> miGameRoomInfo;
};
struct NewBets {
  TavorinCowBoy_pb::CowBoyUserGameInfoNet miUserInfo;
  std::vector<TavorinCowBoy_pb::CowBoyBetInfo> miBetInfo;  // only what was added
};
struct OthersBets {
  std::vector<NewBets> miNewBetUserList;
};
struct BetAnswer {
  int miErrCode = 0;
  std::int64_t miSeqNo = 0;  // the number that SendHttpPacket gave the bet
};
struct GameResult {
  AnimateData miAnimateData = {};
  std::int64_t miMyWinChips = -1;  // less the stakes, so a loss is below 0; -1 also for a spectator
  bool miIsMyBigWin = false;
  std::map<std::int64_t, std::int64_t> miUserWinChipsList = {};  // what each of the others was paid
};

// The room.
struct RoomClosed {
  std::string miReasonStr;
};
enum MARQUEE_TYPE : int { MARQUEE_AMOUNT = 1, MARQUEE_CARD_TYPE = 2 };
struct Marquee {
  std::string miNickName = {};
  std::string miWinAmount = "0";  // hundredths, as the server wrote them
  std::string miCardTypeName = {};
  int miType = MARQUEE_AMOUNT;
  std::string miFaceUrl = {};  // dormant: no announcement brings a head
};
struct UserRefresh {                          // both are given: who hears the event reads the balance anew
  std::optional<std::int64_t> gameCoin = {};  // the own lucky coins, in hundredths
  std::optional<double> luckyCoin = {};       // the same in coins
};
struct Bankers {
  TavorinCowBoy_pb::CowBoyGameRoomBankInfos stCowBoyGameRoomBankInfos;
  TavorinCowBoy_pb::CowBoyUserGameInfoNet stSelfCowBoyUserGameInfoNet;
};

// Played hands.
struct HandHistory {
  std::vector<TavorinCowBoy_pb::CowBoyHandResultInfo> miCowBoyHandResultInfo;  // the oldest first
};
struct RoadMap {
  std::shared_ptr<const TavorinCowBoy_pb::SCGetCowBoyRoadMapRsp> miRsp;
};
struct Review {
  std::shared_ptr<const TavorinCowBoy_pb::SCGetCowBoyUpperBoardReviewRsp> miRsp;
};

}  // namespace tableclient::cowboy
