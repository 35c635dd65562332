// A game's practice dealer, as the club sees it. It runs one table with players of its own, and registers the
// requests of its game with the club.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace tableclient {

class Dealer {
 public:
  struct Request {
    int miCommand;
    std::string miBytes;
  };
  struct Progress {
    std::int64_t miHandId = 0;
    int miRoomState = 0;  // as the game numbers them
    bool operator==(const Progress&) const = default;
  };
  struct Limits {
    std::int64_t miLeast, miMost;
  };

  virtual ~Dealer() = default;

  virtual Request GetEnterRequest() const = 0;  // what an app sends for the room that its player chose
  // Plays on to the club's clock. Ends with a std::logic_error when a hand's chips don't add up.
  virtual void Update() = 0;
  virtual Progress GetProgress() const = 0;

  virtual std::vector<std::int64_t> GetPlayers() const = 0;       // who has a seat, or has joined
  virtual std::int64_t GetStacks(std::int64_t aiUuid) const = 0;  // 0 for anyone else
  virtual Limits GetBuyInLimits() const = 0;                      // of one buy-in, in chips
  // Asked of players alone. Chips that one buys meanwhile come with the next hand.
  virtual bool IsInHand(std::int64_t aiUuid) const = 0;
  // What is a player's, but not on the stack: chips for the next hand, and at Caribbean stud open bets.
  virtual std::int64_t GetOpenStake(std::int64_t aiUuid) const { return GetNextStacks(aiUuid); }
  virtual std::int64_t GetChipsBeside() const { return 0; }  // that are nobody's: a jackpot's, a bank

  // The dealer notes both in the club's Wallets, and pushes to the room what the others there get to see.
  virtual void BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) = 0;
  virtual void StandUp(std::int64_t aiUuid) = 0;
  // The creator makes a player stand up, and with a kick stay away.
  virtual bool CanRemove(std::int64_t aiUuid) const = 0;  // has a seat, and isn't stud's dealer
  virtual void Remove(std::int64_t aiUuid, bool aiIsKick) = 0;

  virtual std::int64_t Start() = 0;  // gives the time at which the game started
  virtual void Pause(bool aiIsPaused) = 0;
  virtual void Dismiss() = 0;

 protected:
  std::int64_t GetNextStacks(std::int64_t aiUuid) const {
    return miNextStacks.contains(aiUuid) ? miNextStacks.at(aiUuid) : 0;
  }
  std::int64_t TakeNextStacks(std::int64_t aiUuid) {
    const auto tStacks = miNextStacks.extract(aiUuid);
    return tStacks ? tStacks.mapped() : 0;
  }
  std::map<std::int64_t, std::int64_t> miNextStacks;  // bought in this hand, for the next one; by player
};

}  // namespace tableclient
