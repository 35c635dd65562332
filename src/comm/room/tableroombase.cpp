/*
 * Answers whether a user may be removed or a dialog for chips may show, and keeps notes on the
 * open info card, waiting paid items, muted users and pauses. Facts about the room and its seats
 * come through virtual getters that each game's model implements, while the host is asked afresh
 * on each call. A pause is noted by AddPause, gets its length from EndPause, and is summed by
 * GetPauseAllTimeTemp.
 */
#include "comm/room/tableroombase.h"

#include "comm/centre/purchases.h"
#include "comm/room/timeleft.h"
#include "host/record.h"
#include "hub.h"

namespace tableclient {

constexpr std::size_t Local_MaxUseItems = 100;

// A missing key gives nullopt, so callers can tell it from a text that is present but empty.
static std::optional<std::string> HostText(const char* aiKey) {
  const HostRecord tData = Host().GetChatData();
  return tData.contains(aiKey) ? std::optional(RecordText(tData, aiKey)) : std::nullopt;
}

std::optional<std::string> tableroombase::GetCryptCode() const { return HostText("sCryptCode"); }
std::int64_t tableroombase::GetTimeDifference() const {
  // Whole seconds, cut towards zero: 2900 gives 2, and -2900 gives -2.
  return RecordInteger(Host().GetChatData(), "timeDifference") / 1000;
}

bool tableroombase::GetCanKick(std::int64_t aiUuid) const {
  if (!GetStateStandby(aiUuid)) return false;
  // The club counts only in a league room; elsewhere, or if the id is negative, the host gets 0.
  const std::int64_t tClub = GetIsLeagueID() ? std::max<std::int64_t>(GetBuyinClubID(aiUuid), 0) : 0;
  return GetIsCreateUser() || Host().IsCanKick(GetUuid(), tClub, aiUuid) > 0;
}

bool tableroombase::IsBuyinDue(int aiKind, Order aiAskedAt) const {
  const purchases& tPurchases = GetPurchases();
  const bool tKeepsSeat = GetStateStandby() && !IsUnsettled(Asked::StandUp);
  const bool tIsOver = G_Hub->GamegLobal->GetIsOverGmaeState() || miDelayMessageOverPag;
  if (!tKeepsSeat || tIsOver) return false;              // the player needs no chips any more
  if (tPurchases.IsUnderWay(*this)) return false;        // he would pay twice
  // Must stay below the checks that hold for each kind, and above those on declining, news and
  // lack: a player with plenty of chips may still top up.
  if (aiKind == BUY_TYPE_TOPUP) return true;             // he has asked for it himself
  if (IsUnsettled(Asked::GiveUp)) return false;          // he has just declined to buy any
  if (tPurchases.HasNewsSince(aiAskedAt)) return false;  // he has bought some since, or was refused them
  const bool tIsLacking = aiKind == BUY_TYPE_FORCED ? GetUserbInForcedBuyIn() : LacksChips();
  return tIsLacking && !tPurchases.CoversLack(*this);  // what he lacks may be paid, and still to come
}

void tableroombase::SetInfoCardUuid(std::int64_t aiUuid) {
  miInfoCardUuid = aiUuid;
  // Reopening the same user's card keeps the record; closing it with 0 drops it.
  if (GetOtherUserBaseInfoUuid() != aiUuid) miOtherUserBaseInfo.reset();
}

void tableroombase::SetOtherUserBaseInfo(UserInfo aiUserInfo) {
  if (aiUserInfo && miInfoCardUuid != 0 && aiUserInfo->uuid() != miInfoCardUuid) return;  // a late answer
  miOtherUserBaseInfo = std::move(aiUserInfo);
}

void tableroombase::AddUseItemList(PaidItem aiItem) {
  if (miUseItemList.size() >= Local_MaxUseItems) miUseItemList.pop_front();
  miUseItemList.push_back(std::move(aiItem));
}

std::optional<PaidItem> tableroombase::GetUseItemData() {
  if (miUseItemList.empty()) return std::nullopt;
  std::optional<PaidItem> tItem = std::move(miUseItemList.front());
  miUseItemList.pop_front();
  return tItem;
}

void tableroombase::SetAllUserSoundOnOff() {
  for (const std::string& tText : Host().GetAllUserSoundOnOff(GetGameRoomId())) {
    const std::int64_t tUuid = ArgumentInteger({tText}, 0);
    if (tUuid > 0) SetInsertUserSoundOnOffList(tUuid);
  }
}

std::optional<std::string> tableroombase::GetClubId() const { return HostText("clubId"); }
std::optional<std::string> tableroombase::GetDiamond() const { return HostText("lCoin"); }
double tableroombase::GetLeagueCoin(std::int64_t aiClubId) const {
  return G_Hub->GamegLobal->GetLeagueCoin(aiClubId);
}

void tableroombase::AddPause(std::int64_t aiBeginTime) {
  // Only the last pause is compared, so a repeated report of it adds nothing.
  if (!miPauseDataList.empty() && miPauseDataList.back().miPauseBeginTime == aiBeginTime) return;
  miPauseDataList.push_back({aiBeginTime});
}

void tableroombase::EndPause() {
  // A second call keeps the length measured first.
  if (miPauseDataList.empty() || miPauseDataList.back().miPauseTimeTemp) return;
  Pause& tPause = miPauseDataList.back();
  tPause.miPauseTimeTemp = SecondsSince(*this, tPause.miPauseBeginTime);
}

std::int64_t tableroombase::GetPauseAllTimeTemp(std::int64_t aiBeginTime) {
  // Pauses begun at or before aiBeginTime are erased for good, so a later call with an earlier
  // time won't count them.
  std::erase_if(miPauseDataList,
                [=](const Pause& aiPause) { return aiPause.miPauseBeginTime <= aiBeginTime; });
  std::int64_t tSeconds = 0;
  for (const Pause& tPause : miPauseDataList)
    tSeconds += tPause.miPauseTimeTemp.value_or(SecondsSince(*this, tPause.miPauseBeginTime));
  return tSeconds;
}

}  // namespace tableclient
