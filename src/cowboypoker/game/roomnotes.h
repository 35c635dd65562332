// What the centre and the screens of a cowboy table leave for each other, as no record of the room has it.
// The room model, gameroomcowboy, derives from both classes here.
#pragma once

#include <set>

#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/playercowboy.h"

namespace tableclient::cowboy {

// When the player turns the table, the new one gets a copy of all this.
class roomnotes {
 public:
  void SetMyUserInfo(const playercowboy::Seat& aiUserInfo) { miMyUserInfo = aiUserInfo; }  // given; unread
  void SetBuywayPag(const std::string& aiPagName) { miBuywayPag = aiPagName; }
  const std::string& GetBuywayPag() const { return miBuywayPag; }  // the buy-in dialog that was opened last
  // The player taps to leave the room, or to turn the table. That sends a request, whose number is kept here.
  // When an answer comes, Take tells by its number whether he leaves now, or the table turns: true only once.
  void AddExitRequest(std::int64_t aiSeqNo) { miExitRequests.insert(aiSeqNo); }
  bool TakeExitRequest(std::int64_t aiSeqNo) { return miExitRequests.erase(aiSeqNo) > 0; }
  void SetRotationRequest(std::int64_t aiSeqNo) { miRotationSeqNo = aiSeqNo; }
  bool TakeRotationRequest(std::int64_t aiSeqNo) {
    if (miRotationSeqNo != aiSeqNo) return false;
    miRotationSeqNo.reset();
    return true;
  }
  void SetIsCreditFrozen(bool aiIsFrozen) { miIsCreditFrozen = aiIsFrozen; }
  bool GetIsCreditFrozen() const { return miIsCreditFrozen; }         // frozen credit has closed the room
  void SetForceStop(bool aiIsStopped) { miForceStop = aiIsStopped; }  // dormant: ignores pushed rooms
  bool GetForceStop() const { return miForceStop; }
  // The server's last answer on the past hands. It may come before the table's scene opens, which shows them.
  void SetNHandResult(HandHistory aiHands) { miNHandResult = std::move(aiHands); }
  const std::optional<HandHistory>& GetNHandResult() const { return miNHandResult; }

 private:
  playercowboy::Seat miMyUserInfo;
  std::string miBuywayPag;
  std::set<std::int64_t> miExitRequests;
  std::optional<std::int64_t> miRotationSeqNo;
  bool miIsCreditFrozen = false;
  bool miForceStop = false;
  std::optional<HandHistory> miNHandResult;
};

// A turned table begins without these. Its scene finds the titles, and the live standings ask for the lists.
class roomlists {
 public:
  void SetShensuanziUuid(UserId aiUuid) { miShensuanziUuid = aiUuid; }  // who wins most often
  bool IsShensuanzi(std::int64_t aiUuid) const { return miShensuanziUuid == aiUuid; }
  void SetDafuhaoUuid(UserId aiUuid) { miDafuhaoUuid = aiUuid; }  // who has bet most
  bool IsDafuhao(std::int64_t aiUuid) const { return miDafuhaoUuid == aiUuid; }
  // The lists of the live standings: who has joined, and who only watches.
  void SetAllUsernfoList(playercowboy::Users aiUsers) { miAllUserInfoList = std::move(aiUsers); }
  const playercowboy::Users& GetAllUsernfoList() const { return miAllUserInfoList; }
  using Standbys = std::shared_ptr<const TavorinCowBoy_pb::SCGetCowBoyStandByListRsp>;
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }

 private:
  UserId miShensuanziUuid;
  UserId miDafuhaoUuid;
  playercowboy::Users miAllUserInfoList;
  Standbys miGetStandbyInfos;
};

}  // namespace tableclient::cowboy
