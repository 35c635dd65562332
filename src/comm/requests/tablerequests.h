// What every game asks of its servers about an open table. The class of requests in a game's game/net/ writes
// that game's messages. What all games ask in the same words is in roomrequests.h.
#pragma once

#include <cstdint>
#include <string>

namespace tableclient {

class tableroombase;

struct Purchase {
  std::int64_t miAmount = 0;
  std::int64_t miClubId = 0;
};

// A game overrides what it asks in its own words. What has an empty body here, some games never ask.
class tablerequests {
 public:
  explicit tablerequests(const tableroombase& aiRoom) : miGameRoom(aiRoom) {}
  virtual ~tablerequests() = default;

  // The room and its records.
  virtual void AskForRoom() {}   // the whole of it
  virtual void AskForClubs() {}  // that the own user may buy in with
  virtual void AskForHand(std::int64_t /*aiHand*/) {}
  virtual void AskForStandings() {}  // the running bill, and who watches
  virtual void AskForFinalBill() {}

  // The own seat.
  void SitDown(int aiSeat);  // for a new seat, answers about leaving the last one aren't awaited any more
  virtual void StandUp();
  virtual void Buy(const Purchase& /*aiPurchase*/) {}
  virtual void GiveUpBuyin();  // declines the chips that the room demands
  // Buys more time for the own turn, whose number from the server is aiBettingId. Does nothing while an
  // earlier purchase of time is open, nor for the second tap of two quick ones.
  void UseDelayItem(std::int64_t aiBettingId);

  // What the room's creator controls.
  virtual void Pause(bool /*aiIsPaused*/) {}
  virtual void SetBuyinControl(bool /*aiIsOn*/) {}
  virtual void Dismiss();
  virtual void ForceStandUp(std::int64_t aiUuid);

  // Another table of the game, that a notice names.
  virtual void EnterRoom(std::int64_t /*aiRoomId*/, std::int64_t /*aiClubId*/,
                         const std::string& /*aiClubName*/) {}

 protected:
  const tableroombase& miGameRoom;

 private:
  virtual void SendSitDown(int /*aiSeat*/) {}
  virtual void SendUseDelayItem(std::int64_t aiBettingId);
};

}  // namespace tableclient
