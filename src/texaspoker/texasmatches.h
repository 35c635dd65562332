// The two kinds of matches: a layer of the room model (gameroominfo.h). A sit-and-go (SNG) has this table
// alone, and the room's record tells all of it. A tournament (MTT) has many tables, and records of its own.
#pragma once

#include <utility>

#include "proto/TavorinMTT.pb.h"
#include "texaspoker/texasinsurance.h"

namespace tableclient {

class texasmatches : public texasinsurance {
 public:
  // The sit-and-go.
  const Tavorin_pb::SNGGameRoomBaseInfo& GetSNGGameRoomBaseInfo() const;  // an empty one in other rooms
  int GetSNGBlindInterval() const { return GetSNGGameRoomBaseInfo().iblindinterval(); }
  int GetSNGCurrentLevel() const { return GetSNGGameRoomBaseInfo().icurrentlevel(); }
  std::int64_t GetSNGPrepareTime() const { return GetSNGGameRoomBaseInfo().lpreparetime(); }
  void UpdateSngGameRoomInfoPrepareTime(std::int64_t aiPrepareTime);
  std::int64_t GetSNGWinLadder() const;                        // the sum of the prizes
  std::vector<std::int64_t> GetWinLadderDistribution() const;  // by place
  int GetSNGSignUpNum() const;
  int GetSNGRemainingNum() const;    // players that it still waits for
  bool GetSNGUserIsStandby() const;  // the own user has no seat or is knocked out; given: true in other rooms
  bool GetSNGUserIsDeadState() const {  // was knocked out
    return IsSNG() && GetStatePlayer() == Tavorin_pb::USER_GAME_STATE_DEAD;
  }
  bool GetSNGUserIsOutState() const {  // withdrew from the match
    return IsSNG() && GetStatePlayer() == Tavorin_pb::USER_GAME_STATE_OUT;
  }
  int GetSNGRanking(std::int64_t aiUuid) const;  // 0 for a user without a seat

  // The tournament: hold'em's own packets bring these records. Null: none yet.
  template <class Message>
  using Shared = std::shared_ptr<const Message>;
  using MttBase = TavorinMTT_pb::MTTGameRoomBaseInfo;
  void SetMTTGameRoomBaseInfo(Shared<MttBase> aiData) { miMttGameRoomBaseInfo = std::move(aiData); }
  void SetMTTRealtimeInfos(Shared<TavorinMTT_pb::MTTGameRoomRealtimeInfo> aiData) {
    miMttGameRoomRealtimeInfo = std::move(aiData);
  }
  void SetMTTTableInfos(Shared<TavorinMTT_pb::MTTTableInfos> aiData) { miMttTableInfos = std::move(aiData); }
  void SetMTTBonusInfos(Shared<TavorinMTT_pb::MTTBonusLevelInfos> aiData) {
    miMttBonusLevelInfos = std::move(aiData);
  }
  void SetMTTBlindLevelInfos(Shared<TavorinMTT_pb::MTTBlindLevelInfos> aiData) {
    miMttBlindLevelInfos = std::move(aiData);
  }
  void SetMTTUserInfos(Shared<TavorinMTT_pb::MTTRanking> aiData) { miMttUserInfos = std::move(aiData); }
  const auto& GetMTTGameRoomBaseInfo() const { return miMttGameRoomBaseInfo; }
  const auto& GetMTTRealtimeInfos() const { return miMttGameRoomRealtimeInfo; }
  const auto& GetMTTTableInfos() const { return miMttTableInfos; }
  const auto& GetMTTBonusInfos() const { return miMttBonusLevelInfos; }
  const auto& GetMTTBlindLevelInfos() const { return miMttBlindLevelInfos; }
  const auto& GetMTTUserInfos() const { return miMttUserInfos; }

  std::optional<std::int64_t> GetMttStartTime() const { return OfMtt(&MttBase::lstarttime); }
  // Late registration ends then, after this level.
  std::optional<std::int64_t> GetMttDelayTime() const { return OfMtt(&MttBase::ldelaytime); }
  std::optional<int> GetMttDelayLevel() const { return OfMtt(&MttBase::idelaylevel); }
  bool GetIsAllowReentry() const { return MttRecord().breentry() > 0; }
  std::optional<int> GetMttReentryTimes() const { return OfMtt(&MttBase::ireentryablenum); }  // left
  bool IsMttTypeSngRoom() const { return MttRecord().imatchtype() != 0; }  // run as a sit-and-go
  bool IsMttCreditRoom() const { return MttRecord().icredittype() != 0; }
  double GetMttSeatFeeRate() const { return MttRecord().iseatfeerate() / 10000.0; }
  int GetPlayingUserNums() const { return MttRecord().icurrentsigupnums(); }
  std::int64_t GetSignUpClubID() const { return MttRecord().lsignupclubid(); }
  bool GetIsStandBy() const {  // the own user only watches: the next two tell why
    return miMttGameRoomBaseInfo && miMttGameRoomBaseInfo->bingame() < 1;
  }
  bool GetIsBystander() const { return GetIsStandBy() && MttRecord().ieliminated() < 1; }  // never signed up
  bool GetIsSignupNotInGame() const {                                                      // was knocked out
    return GetIsStandBy() && MttRecord().ieliminated() >= 1;
  }
  std::optional<std::int64_t> GetMttNextBlindTime() const;
  const TavorinMTT_pb::MTTBlindLevelInfo* GetCurrentBlindLevelInfos() const;
  int GetCurrentBlindLevel() const {
    return miMttBlindLevelInfos ? miMttBlindLevelInfos->icurrentblindlevel() : 0;
  }
  int GetMTTSelfTableIndex() const { return miMttTableInfos ? miMttTableInfos->itableindex() : -1; }
  const TavorinMTT_pb::MTTUserInfo* GetSelfCurrentUserinfo() const;
  std::optional<int> GetCurrentRemainUsers() const;
  std::optional<int> GetMTTBonusLimit() const;  // places that win a prize

 protected:
  const MttBase& MttRecord() const {
    return miMttGameRoomBaseInfo ? *miMttGameRoomBaseInfo : MttBase::default_instance();
  }

 private:
  template <class Value>
  std::optional<Value> OfMtt(Value (MttBase::*aiField)() const) const {
    return miMttGameRoomBaseInfo ? std::optional((*miMttGameRoomBaseInfo.*aiField)()) : std::nullopt;
  }

  Shared<MttBase> miMttGameRoomBaseInfo;
  Shared<TavorinMTT_pb::MTTGameRoomRealtimeInfo> miMttGameRoomRealtimeInfo;
  Shared<TavorinMTT_pb::MTTTableInfos> miMttTableInfos;
  Shared<TavorinMTT_pb::MTTBonusLevelInfos> miMttBonusLevelInfos;
  Shared<TavorinMTT_pb::MTTBlindLevelInfos> miMttBlindLevelInfos;
  Shared<TavorinMTT_pb::MTTRanking> miMttUserInfos;
};

}  // namespace tableclient
