// What can be asked about the seats of every game's table. The server's records answer it: see seatlist.h.
#pragma once

#include "host/cclientplatform.h"

namespace tableclient {

// The own user's id is the host's to tell, and is asked for anew each time.
inline std::int64_t GetSelfUuid() { return Host().GetUuid(); }

// Whom a question about a seat is about; none means the own user.
using UserId = std::optional<std::int64_t>;

class seatfacts {
 public:
  virtual ~seatfacts() = default;

  virtual bool GetStateStandby(UserId aiUuid = {}) const = 0;  // the user holds a seat
  virtual int GetUserPosByUuid(UserId aiUuid = {}) const = 0;  // counted from 0; -1: no seat
  virtual std::int64_t GetUserUuidByPos(int aiPos) const = 0;  // 0: nobody
  virtual bool GetIsGameRoomFullSeat() const = 0;
  virtual bool GetUserIsLeaveDeskByUuid(UserId aiUuid = {}) const = 0;  // left the table, but keeps the seat
  virtual int GetLeaveTableUserNums() const = 0;

  virtual std::string GetNameByUuid(UserId aiUuid = {}) const = 0;
  virtual int GetGenderByUuid(UserId aiUuid = {}) const = 0;
  virtual std::string GetUserHeadUrlByUuid(UserId aiUuid = {}) const = 0;
  virtual std::string GetUserHeadFrameUrlByUuid(UserId aiUuid = {}) const = 0;

  // Chips. Moments are those of the server's clock, in milliseconds.
  virtual std::int64_t GetRemainStackByUuid(UserId aiUuid = {}) const = 0;
  virtual bool GetUserbInForcedBuyIn(UserId aiUuid = {}) const = 0;  // the server demands a purchase
  virtual std::int64_t GetUserlForcedBuyInEnterTime(UserId aiUuid = {}) const = 0;  // since when
  virtual bool GetIsWaitingBuyinConfirmation(UserId aiUuid = {}) const = 0;         // for the creator's word
  virtual std::int64_t GetBuyinTime(UserId aiUuid = {}) const = 0;                  // since when
  virtual std::int64_t GetBuyinClubID(UserId aiUuid = {}) const = 0;  // through which he buys; below 1: none

  virtual std::optional<std::int64_t> GetUserActionTime(UserId aiUuid = {}) const = 0;  // when the turn began
  virtual int GetUserDelayTime(UserId aiUuid = {}) const = 0;  // seconds bought for it
};

}  // namespace tableclient
