// What a hold'em room is, and what it allows and offers: the second layer of the room model (gameroominfo.h).
// The room's record has that in a part of its own, the base info. A sit-and-go (SNG) has a base info of
// another kind, and may have the plain one too.
#pragma once

#include "comm/room/tableroom.h"
#include "texaspoker/player.h"

namespace tableclient {

class texasbaseinfo : public tableroom<player> {
 protected:  // first, as the compiler has to know what ReadBase returns
  bool IsSNG() const { return GetGameRoomType() == TavorinCommon_pb::GAME_ROOM_SNG; }
  bool IsShortDeck() const {
    const int tType = GetGameRoomType();
    return tType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK ||
           tType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE;
  }

  // A field that both kinds of base info have, from the one of the room's own kind.
  template <class Read>
  auto ReadBase(Read aiRead) const {
    return IsSNG() ? aiRead(Record().stsnggameroombaseinfo()) : aiRead(Record().stgameroombaseinfo());
  }
  // A field that only the plain base info has, as Of(&BaseInfo::ivpiplimit); without one, 0 or the second
  // argument. Given: a sit-and-go that has one reads all such fields but those whose getter tests IsSNG().
  using tableroom::Of;

 public:
  texasbaseinfo() : tableroom("realtimesituationmainpag") {}  // the standings' screen, until SetSituationPag

  // The room.
  int GetGameRoomType() const override {  // TavorinCommon_pb.GAME_ROOM_TYPE
    return Record().has_egameroomtype() ? Record().egameroomtype() : TavorinCommon_pb::GAME_ROOM_NORMAL;
  }
  bool IsTournamentTable() const override { return GetGameRoomType() == TavorinCommon_pb::GAME_ROOM_MTT; }
  std::optional<int> GetCreateRoomType() const override {
    return ReadBase([](const auto& aiBase) {
      return aiBase.has_ecreateroomtype() ? std::optional<int>(aiBase.ecreateroomtype()) : std::nullopt;
    });
  }
  std::int64_t GetRoomCreateUserUuid() const override {
    return ReadBase([](const auto& aiBase) {
      return aiBase.has_stcreateuserbaseinfo() ? aiBase.stcreateuserbaseinfo().uuid() : -1;
    });
  }
  bool GetIsCreateUser() const override { return GetRoomCreateUserUuid() == GetUuid(); }
  int GetGameRoomUserMaxNums() const {  // its seats
    return ReadBase([](const auto& aiBase) { return aiBase.igameroomusermaxnums(); });
  }
  int GetMaxUserNum() const override { return GetGameRoomUserMaxNums(); }

  // Its times, and whether it runs.
  std::int64_t GetGameRoomCreateTime() const {
    return ReadBase([](const auto& aiBase) { return aiBase.lcreatetime(); });
  }
  std::int64_t GetGameRoomStartTime() const override {
    return ReadBase([](const auto& aiBase) { return aiBase.lstarttime(); });
  }
  std::int64_t GetGameRoomDuration() const override { return IsSNG() ? 0 : Of(&BaseInfo::lduration); }
  bool GetIsStarted() const {
    return ReadBase([](const auto& aiBase) { return aiBase.bstarted() > 0; });
  }
  bool GetIsGameStart() const override { return GetIsStarted(); }
  bool GetIsGameClose() const override { return false; }  // no record tells
  // Given: these two change nothing in a sit-and-go.
  void SetStarted() {
    if (!IsSNG() && GetGameRoomBaseInfo()) GetGameRoomBaseInfo()->set_bstarted(1);
  }
  void SetStartTime(std::int64_t aiStartTime) {
    if (!IsSNG() && GetGameRoomBaseInfo()) GetGameRoomBaseInfo()->set_lstarttime(aiStartTime);
  }
  bool GetIsGamePause() const override { return !IsSNG() && Of(&BaseInfo::bgamepause) > 0; }
  std::optional<std::int64_t> GetGamePauseTime() const override {  // milliseconds; 0 when there is none
    return IsSNG() ? 0 : Of(&BaseInfo::lgamepausetime);
  }

  // What the room allows and offers.
  bool GetIsIPLimit() const override {
    return ReadBase([](const auto& aiBase) { return aiBase.biplimit() > 0; });
  }
  bool GetIsGPSLimit() const override {
    return ReadBase([](const auto& aiBase) { return aiBase.bgpslimit() > 0; });
  }
  int GetiVPIPlimit() const { return Of(&BaseInfo::ivpiplimit); }   // percent; 0 none
  int GetHandsLimit() const { return Of(&BaseInfo::ihandslimit); }  // hands; 0 none
  bool IsIosLimitRoom() const { return Of(&BaseInfo::bioslimit) != 0; }
  bool IsCreditRoom() const override { return Of(&BaseInfo::bcredit) != 0; }
  bool IsOmaha5Room() const { return Of(&BaseInfo::bfivecardsomaha) != 0; }
  int IsLeagueCurrencyPattern() const { return Of(&BaseInfo::bleaguecurrencypattern); }
  int IsOpneLookCardTurn() const { return Of(&BaseInfo::blookcardturn); }  // players may see the board later
  int IsRoomOpneVoice() const { return Of(&BaseInfo::bvoice); }            // voiceprints are checked
  int GetSimultAction() const { return Of(&BaseInfo::bsimultaction); }
  bool IsNoLimitBetRoom() const { return Of(&BaseInfo::bnolimitbet) != 0; }
  bool IsFullAllInRoom() const { return Of(&BaseInfo::bfullallin) != 0; }  // all-in or fold
  bool IsForceShowCardRoom() const { return Of(&BaseInfo::bforceshowcard) != 0; }
  bool GetIsAdsRoom() const { return Of(&BaseInfo::badsroom) == 1; }
  double GetSeatFeeRate() const override { return Of(&BaseInfo::iseatfeerate) / 10000.0; }
  int GetTurnLookFee() const { return Of(&BaseInfo::ishowtablecardsvalue, 30); }  // to see the board
  int GetTurnLookCoinType() const { return Of(&BaseInfo::ishowtablecardstype); }  // of that fee
  int GetTurnLookHandFee() const { return Of(&BaseInfo::icardtipdiamond, -1); }   // in diamonds
  // 1: a straight beats three of a kind.
  int GetGameRoomShortDeckStraightBig() const { return Of(&BaseInfo::bstraightbig); }
  int GetGameRoomShortDeckTwiceAnte() const { return Of(&BaseInfo::btwiceante); }  // 1: a double ante
  // Chips may be taken off the table, in other rooms too. The ratios are in hundredths.
  int GetGameRoomShortDeckUnloadable() const { return Of(&BaseInfo::bunloadable); }
  int GetGameRoomShortDeckMinRemainRatio() const { return Of(&BaseInfo::iminremainratio); }
  int GetGameRoomShortDeckUnloadRatio() const { return Of(&BaseInfo::iunloadratio); }

  // The squid game. Its type is 1 for the classic one, 2 for doubling and 3 for the blood battle.
  int GetISquidGame() const { return Of(&BaseInfo::isquidgame); }  // 0 off
  const Tavorin_pb::SquidGameBaseInfo& GetSquidGameBaseInfo() const {
    return Record().stgameroombaseinfo().stsquidgamebaseinfo();
  }
  int GetSquidGameType() const { return GetSquidGameBaseInfo().egametype(); }
  int GetIGameStartNum() const { return GetSquidGameBaseInfo().igamestartnum(); }  // players that it takes
  int GetGameStartNum() const { return GetIGameStartNum(); }                       // its second given name
  int GetISquidPrice() const { return GetSquidGameBaseInfo().isquidprice(); }      // of one squid
  std::int64_t GetSquidDeposit() const { return GetSquidGameBaseInfo().lsquiddeposit(); }
  int GetISquidCount() const { return GetSquidGameBaseInfo().isquidcount(); }   // in the whole game
  int GetRemainSquid() const { return GetSquidGameBaseInfo().iremainsquid(); }  // not won yet
  int GetIRoundOver() const { return GetSquidGameBaseInfo().iroundover(); }  // 0 running, 1 over, 2 not begun
  int GetIGameRound() const { return GetSquidGameBaseInfo().igameround(); }
  const auto& GetSquidGameUserInfo() const { return GetSquidGameBaseInfo().vgameuserinfos(); }
};

}  // namespace tableclient
