// What the cowboy table does at the deal, in the betting and at the result. The server pushes a record of the
// room as each begins, and with new bets. The hand state machine plays one record after the other: OnEnter
// compares each with the former one, which the room model has until Apply, and tells the scene what is new.
#include <set>

#include "comm/room/amount.h"
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/gamedeskcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/roomstate/roomstatemgr.h"
#include "log.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCowBoy_pb;
using User = CowBoyUserGameInfoNet;

constexpr int Local_BigWinFactor = 10;  // a win of more than ten times the stakes is a big one
constexpr roomstatebase::Length Local_DealTime{.miMilliseconds = 3000};
// Most bets stay for a second, and a result that the scene plays for four. Other records end at once, as they
// have no animation: StayWholeTime counts one for the bets, the scene one for the result, and neither ends.
constexpr roomstatebase::Length Local_BetTime{.miMilliseconds = 1000, .miUntilAnimationsEnd = true};
constexpr roomstatebase::Length Local_ResultTime{.miMilliseconds = 4000, .miUntilAnimationsEnd = true};

const gameroomcowboy::BetInfos& BetsOf(const User& aiUser) {
  return aiUser.stcowboybetinfos().vcowboybetinfo();
}

// The chips that only aiNew has. Those that only aiOld has don't count: nobody can take a bet back.
std::vector<CowBoyBetInfo> AddedBets(const User& aiOld, const User& aiNew) {
  std::multiset<std::pair<int, std::int64_t>> tKnown;
  for (const CowBoyBetInfo& tCell : BetsOf(aiOld)) {
    for (const std::int64_t tChip : tCell.vbets()) tKnown.emplace(tCell.ebetposition(), tChip);
  }
  std::vector<CowBoyBetInfo> tAdded;
  for (const CowBoyBetInfo& tCell : BetsOf(aiNew)) {
    CowBoyBetInfo tNew;
    tNew.set_ebetposition(tCell.ebetposition());
    for (const std::int64_t tChip : tCell.vbets()) {
      if (tKnown.extract({tCell.ebetposition(), tChip})) continue;  // each known chip accounts for one
      tNew.add_vbets(tChip);
      tNew.set_lbet(Amount(Exact{tNew.lbet()} + tChip));
    }
    if (!tNew.vbets().empty()) tAdded.push_back(std::move(tNew));
  }
  return tAdded;
}

class roomstatecowboy : public roomstatebase {
 public:
  roomstatecowboy(gamedeskcowboy& aiDesk, std::shared_ptr<CowBoyGameRoomInfo> aiRoomInfo, Length aiLength)
      : roomstatebase({aiDesk.GetGameRoomId(), aiRoomInfo->egamestate()}, aiLength),
        miGameDesk(aiDesk),
        miGameRoom(*aiDesk.GetGameRoom()),
        miEventMgr(aiDesk.GetEventMgr()),
        miGameRoomInfo(std::move(aiRoomInfo)) {}

  bool IsStateChange() const override { return miGameRoomInfo->isroomstatechange() > 0; }  // begins a state
  Snapshot GetSnapshot() const override { return miGameRoomInfo; }
  void OnExit() override {}  // nothing is left to do: the room model takes a record in OnEnter, if at all

 protected:
  void Apply() { miGameRoom.SetGameRoomInfo(miGameRoomInfo); }
  bool IsHandOnShow() const { return miGameRoomInfo->ihandid() == miGameRoom.GetGameHandId(); }

  // For a record of another hand than is on show. A newer hand, whose deal was missed, is drawn as it stands.
  void CatchUp() {
    logging::Line(" file=[roomstatebase] fun=[CatchUp]; hand=[{}] room's hand=[{}]",
                  miGameRoomInfo->ihandid(), miGameRoom.GetGameHandId());
    if (miGameRoomInfo->ihandid() < miGameRoom.GetGameHandId()) return;  // an older hand changes nothing
    Apply();
    miEventMgr.Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
    miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
    miEventMgr.Dispatch({MSG_TYPE_ENUM_COWBOY_SHOW_FAKE_LOADING});  // hides the jump, for a second at most
    // The bet cells' histories lack the skipped hands. At a result the scene itself asks for them.
    if (GetRoomStateType() == GAME_STATE_BETTING) SendCSGetCowboyLastNHandResult(miGameRoom);
  }

  // Calls aiWork for each user but the own one, with his part of this record and of the former one, which the
  // room model has until Apply. For who has just joined the former part is empty.
  template <class Work>
  void ForEachOther(const Work& aiWork) const {
    const auto tKnown = miGameRoom.GetUsersByUuid();
    for (const User& tUser : miGameRoomInfo->vcowboyusergameinfonet()) {
      const std::int64_t tUuid = tUser.stuserbaseinfonet().uuid();
      if (tUuid == miGameRoom.GetUuid()) continue;
      const auto tOld = tKnown.find(tUuid);
      aiWork(tUser, tOld == tKnown.end() ? User::default_instance() : *tOld->second);
    }
  }

  const gamedeskcowboy& miGameDesk;
  gameroomcowboy& miGameRoom;  // the room model
  EventMgr& miEventMgr;
  const std::shared_ptr<CowBoyGameRoomInfo> miGameRoomInfo;  // the record that this state plays
};

class roomstategamepreflop final : public roomstatecowboy {
 public:
  using roomstatecowboy::roomstatecowboy;
  void OnEnter() override {
    Apply();  // given: even if the table shows a later hand
    OnNotifyRoundStartDealCardsMsg();
  }

 private:
  void OnNotifyRoundStartDealCardsMsg() const {
    miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_ACTION_GAME_DEAL_CARDS_MSG,
                             {},
                             DealCards{miGameRoom.GetPublicCardsValue(), miGameRoom.GetBoyCardsValue(),
                                       miGameRoom.GetCowCardsValue()}});
  }
};

// The server tells of new bets once a second, so each record of them plays for a second. If a newer one waits
// already, the older ends at once, unless it begins the betting.
class roomstategamebet final : public roomstatecowboy {
 public:
  using roomstatecowboy::roomstatecowboy;
  void OnEnter() override {
    if (IsStateChange() || !HasNewerBets()) StayWholeTime();
    if (!IsHandOnShow()) return CatchUp();
    const bool tIsDealOnShow = !miGameRoom.GetIsCanBet();  // not IsStateChange(): that record may be missed
    OthersBets tBets = GetNewBets();                       // compares, so it comes before Apply
    Apply();
    if (tIsDealOnShow) OnRoomStateChangeBegin();  // clears the table, so it comes before the coins
    if (!IsStateChange()) OnUserStateChangeBegin(std::move(tBets));  // given: at the start no coins fly
  }

 private:
  void StayWholeTime() { AddAnimationNum(miAnimateData); }  // see Local_BetTime
  bool HasNewerBets() const {
    bool tHasNewer = false;
    miGameDesk.GetRoomStateMgr()->ForEachSnapshot([&](const Snapshot& aiSnapshot) {
      const auto& tRoomInfo = static_cast<const CowBoyGameRoomInfo&>(*aiSnapshot);
      tHasNewer |= aiSnapshot != GetSnapshot() && tRoomInfo.egamestate() == GAME_STATE_BETTING;
    });
    return tHasNewer;
  }
  void OnRoomStateChangeBegin() const {
    miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_START_MSG, {}, BetStart{miGameRoomInfo}});
  }
  OthersBets GetNewBets() const {
    OthersBets tBets;
    ForEachOther([&](const User& aiUser, const User& aiOld) {
      auto tAdded = AddedBets(aiOld, aiUser);
      if (!tAdded.empty()) tBets.miNewBetUserList.push_back({aiUser, std::move(tAdded)});
    });
    return tBets;
  }
  void OnUserStateChangeBegin(OthersBets aiBets) const {
    logging::Line(" file=[roomstategamebet] fun=[OnUserStateChangeBegin]; users=[{}]",
                  aiBets.miNewBetUserList.size());
    miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_ACTION_GAME_BET_OTHER_MSG, {}, std::move(aiBets)});
  }
};

class roomstategameresult final : public roomstatecowboy {
 public:
  using roomstatecowboy::roomstatecowboy;
  void OnEnter() override {
    if (!IsHandOnShow()) return CatchUp();
    // While a result is on show, the server may push news of users. They don't play the result a second time.
    const bool tIsOnlyNews = !IsStateChange() && miGameRoom.GetGameRoomState() == GAME_STATE_RESULT;
    if (!tIsOnlyNews) OnNotifyGameResultMsg(CalcMyWinChipsAndWinCount());
    Apply();
  }

 private:
  void OnNotifyGameResultMsg(GameResult aiResult) const {
    logging::Line(" file=[roomstategameresult] fun=[OnNotifyGameResultMsg]; win=[{}] big=[{}] hand=[{}]",
                  aiResult.miMyWinChips, aiResult.miIsMyBigWin, miGameRoomInfo->ihandid());
    miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG, {}, std::move(aiResult)});
  }
  // What another user is paid. A bet leaves his chips and bets together as they were: 1000 become 900 + 100.
  // A payout of 200 adds to them: 1100 + 100. So do chips that he buys, so the odds set a limit.
  std::int64_t GetPaid(const User& aiOld, const User& aiNew) const {
    const auto tTotal = [](const User& aiOf) {
      return Exact{aiOf.lremainchip()} + playercowboy::GetSum(aiOf.stcowboybetinfos());
    };
    return Amount(std::min(tTotal(aiNew) - tTotal(aiOld), miGameRoom.GetPayout(aiNew, *miGameRoomInfo)));
  }
  GameResult CalcMyWinChipsAndWinCount() const {
    GameResult tResult{miAnimateData};  // by which the scene counts its animation for this state
    ForEachOther([&](const User& aiUser, const User& aiOld) {
      tResult.miUserWinChipsList[aiUser.stuserbaseinfonet().uuid()] = GetPaid(aiOld, aiUser);
    });
    if (const auto tWin = miGameRoom.miOwnWin.GetWin(miGameRoom, miGameRoomInfo)) {
      tResult.miMyWinChips = tWin->miChips;
      tResult.miIsMyBigWin = tWin->miChips > Local_BigWinFactor * tWin->miStakes;
      miGameRoom.miOwnWin.HoldBack(tWin->miChips + tWin->miStakes);  // the payout, until its coins have flown
    }
    return tResult;
  }
};
}  // namespace

std::shared_ptr<roomstatebase> roomstatemgr::CreateGameStateObj(const RoomInfo& aiRoomInfo) const {
  switch (aiRoomInfo->egamestate()) {
    case GAME_STATE_PREFLOP:
      return std::make_shared<roomstategamepreflop>(miGameDesk, aiRoomInfo, Local_DealTime);
    case GAME_STATE_BETTING: return std::make_shared<roomstategamebet>(miGameDesk, aiRoomInfo, Local_BetTime);
    case GAME_STATE_RESULT:
      return std::make_shared<roomstategameresult>(miGameDesk, aiRoomInfo, Local_ResultTime);
    // Between two hands nothing plays: this state ends at once, and the room model never gets its record.
    default: return std::make_shared<roomstatecowboy>(miGameDesk, aiRoomInfo, roomstatebase::Length{});
  }
}

}  // namespace tableclient::cowboy
