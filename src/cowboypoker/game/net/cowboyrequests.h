// What the cowboy game asks of its servers: nearly all of it over HTTP.
#pragma once

#include <vector>

#include "comm/requests/tablerequests.h"

namespace tableclient {

class gameroombase;

namespace cowboy {

enum ROOM_INFO_TYPE : int { ROOM_INFO_WHOLE = 0, ROOM_INFO_ALL_USERS = 1 };

// Some return the number of the request, by which the sender knows the answer.
std::int64_t SendCSGetCowBoyGameRoomInfoByRoomID(const gameroombase& aiRoom,
                                                 ROOM_INFO_TYPE aiType = ROOM_INFO_WHOLE);
void SendCSGetCowBoyGameRoomLeagueClubs(const gameroombase& aiRoom);
void SendCSGetCowboyLastNHandResult(const gameroombase& aiRoom);
void SendCSGetCowBoyRoadMap(const gameroombase& aiRoom);
void SendCSGetCowBoyStandByList(const gameroombase& aiRoom);
void SendCSGetCowBoyUpperBoardReview(const gameroombase& aiRoom, std::int64_t aiNewestHand);
// With league or lucky coins, over HTTP. Plain chips and forced buy-ins take cowboyrequests::Buy.
void SendCSBuyChipInCowBoyGameRoom(const gameroombase& aiRoom, const Purchase& aiPurchase);
void RequestRefreshUserBaseInfo(const gameroombase& aiRoom);  // for the lucky coins
std::int64_t SendCSStandUpCowBoyGameRoom(const gameroombase& aiRoom);
void SendCSCancelCowBoyGame(const gameroombase& aiRoom);  // dismisses the room
// The player turns the table. Given: the log has how the table lay before that.
void SendCSCowboyHorizontalScreenLog(const gameroombase& aiRoom, int aiDeviceType, bool aiWasLandscape);

// The bets of one hand that go out together, a chip each, sorted by their cell.
struct Bets {
  struct Chip {
    int miPosition = 0;
    std::int64_t miAmount = 0;
  };
  std::int64_t miHandId = 0;
  bool miIsFromBettingStart = false;  // false: the room was entered, or drawn anew, after the betting began
  std::int64_t miMilliseconds = 0;    // since the betting began, or else since that drawing
  std::vector<Chip> miChips = {};
};
std::int64_t SendCSBetInCowBoyGameRoom(const gameroombase& aiRoom, const Bets& aiBets);

// The bank. Only its dormant dialog asks for these.
void SendCSGetBankInfosByRoomId(const gameroombase& aiRoom);
void SendCSCallBank(const gameroombase& aiRoom, std::int64_t aiStake, std::int64_t aiClubId);
void SendCSCancelCallBank(const gameroombase& aiRoom);

// Tells the server, ends the table and hands the screen back to the host.
void LeaveCowBoyRoom(const gameroombase& aiRoom);

}  // namespace cowboy

class cowboyrequests final : public tablerequests {
 public:
  using tablerequests::tablerequests;

  void AskForRoom() override;
  void AskForClubs() override;
  void AskForHand(std::int64_t aiHand) override;  // and those before it
  void AskForStandings() override;
  void StandUp() override;
  void Buy(const Purchase& aiPurchase) override;
  void Pause(bool aiIsPaused) override;
  void SetBuyinControl(bool aiIsOn) override;

 private:
  void SendSitDown(int aiSeat) override;  // joins the game: its players have no seats
};

}  // namespace tableclient
