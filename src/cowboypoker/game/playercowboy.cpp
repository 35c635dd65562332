/*
 * Looks users up by id, adds up bets and edits the room's list of users in place. An id may be
 * listed more than once, and both editing methods then deal with each of its entries.
 */
#include "cowboypoker/game/playercowboy.h"

#include "log.h"

namespace tableclient {

std::unordered_map<std::int64_t, const playercowboy::Seat*> playercowboy::GetUsersByUuid() const {
  std::unordered_map<std::int64_t, const Seat*> tUsers;
  // emplace keeps the first entry of an id that is listed twice.
  for (const Seat& tUser : GetUserGameInfoList()) tUsers.emplace(tUser.stuserbaseinfonet().uuid(), &tUser);
  return tUsers;
}

Exact playercowboy::GetSum(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets) {
  Exact tSum = 0;
  for (const auto& tCell : aiBets.vcowboybetinfo()) tSum += tCell.lbet();
  return tSum;
}

const playercowboy::studseats& playercowboy::Logged(const char* aiQuestion, UserId aiUuid) const {
  logging::Line(" file=[playercowboy] fun=[{}]; uuid=[{}]", aiQuestion, aiUuid.value_or(GetSelfUuid()));
  return *this;
}

void playercowboy::UpdateUserInfoByUuidWithAppend(std::int64_t aiUuid, const Seat& aiUserInfo) {
  if (!GetSeatsOf()) return;
  Users& tUsers = Records::Seats(*GetSeatsOf());
  bool tIsListed = false;
  for (Seat& tUser : tUsers) {
    if (tUser.stuserbaseinfonet().uuid() != aiUuid) continue;
    tUser = aiUserInfo;  // given: in each entry of that user
    tIsListed = true;
  }
  if (!tIsListed) *tUsers.Add() = aiUserInfo;
}

void playercowboy::RemoveUserInfoByUuid(std::int64_t aiUuid) {
  // Each deletion moves the later entries down, so the position is looked up anew until a negative
  // one tells that none is left.
  for (int tPos = GetUserPosByUuid(aiUuid); tPos >= 0; tPos = GetUserPosByUuid(aiUuid))
    Records::Seats(*GetSeatsOf()).DeleteSubrange(tPos, 1);
}

}  // namespace tableclient
