// What the table does in each state of a hand. As a state begins, it finds new bets or wins in its record,
// and gives that to the room model. Records from between two hands never get there.
#include <algorithm>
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

constexpr int Local_BigWinFactor = 10;  // of the stakes
constexpr roomstatebase::Length Local_DealTime{.miMilliseconds = 3000};
// At the longest: these two are over at once when no animation runs.
constexpr roomstatebase::Length Local_BetTime{.miMilliseconds = 1000, .miUntilAnimationsEnd = true};
constexpr roomstatebase::Length Local_ResultTime{.miMilliseconds = 4000, .miUntilAnimationsEnd = true};

const gameroomcowboy::BetInfos& BetsOf(const User& aiUser) {
  return aiUser.stcowboybetinfos().vcowboybetinfo();
}

// The chips that only the new record has. Nobody takes chips back: if it lacks some, it is an older one.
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
      if (tKnown.extract({tCell.ebetposition(), tChip})) continue;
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
        miGameRoom(*aiDesk.GetGameRoom()),
        miEventMgr(aiDesk.GetEventMgr()),
        miGameRoomInfo(std::move(aiRoomInfo)) {}

  Snapshot GetSnapshot() const override { return miGameRoomInfo; }
  bool IsStateChange() const override { return miGameRoomInfo->isroomstatechange() > 0; }
  void OnExit() override {}  // the room model has the record since OnEnter

 protected:
  void Apply() { miGameRoom.SetGameRoomInfo(miGameRoomInfo); }

  // True: the table shows this hand. If it missed the deal, it is drawn anew; an older hand changes nothing.
  bool CatchUp() {
    const std::int64_t tHandId = miGameRoomInfo->ihandid();
    if (tHandId == miGameRoom.GetGameHandId()) return true;
    logging::Line(" file=[roomstatebase] fun=[CatchUp]; hand=[{}] room's hand=[{}]", tHandId,
                  miGameRoom.GetGameHandId());
    if (tHandId < miGameRoom.GetGameHandId()) return false;
    Apply();
    miEventMgr.Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
    miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
    miEventMgr.Dispatch({MSG_TYPE_ENUM_COWBOY_SHOW_FAKE_LOADING});  // over the jump, a second at most
    // The past has grown by the skipped hand. The scene asks for it at a result, but not while bets are made.
    if (GetRoomStateType() == GAME_STATE_BETTING) SendCSGetCowboyLastNHandResult(miGameRoom);
    return false;
  }

  // Calls back with each user of the snapshot but the own one, and what the room model knows of that user.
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

  gameroomcowboy& miGameRoom;
  EventMgr& miEventMgr;
  const std::shared_ptr<CowBoyGameRoomInfo> miGameRoomInfo;
};

class roomstategamepreflop final : public roomstatecowboy {
 public:
  using roomstatecowboy::roomstatecowboy;
  void OnEnter() override {
    Apply();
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

// The server tells of new bets once a second, and the table shows them as long. Where newer ones wait
// already, they make way at once; only the push that begins the betting keeps its second.
class roomstategamebet final : public roomstatecowboy {
 public:
  roomstategamebet(gamedeskcowboy& aiDesk, std::shared_ptr<CowBoyGameRoomInfo> aiRoomInfo)
      : roomstatecowboy(aiDesk, std::move(aiRoomInfo), Local_BetTime), miGameDesk(aiDesk) {}
  void OnEnter() override {
    if (IsStateChange() || !HasNewerBets()) StayWholeTime();
    if (!CatchUp()) return;
    // What is new is found before Apply brings the room model up to this snapshot.
    const bool tStarts = !miGameRoom.GetIsCanBet();  // what has begun, a late push doesn't begin anew
    OthersBets tBets = GetNewBets();
    Apply();
    if (tStarts) OnRoomStateChangeBegin();                           // first, since it clears the table
    if (!IsStateChange()) OnUserStateChangeBegin(std::move(tBets));  // given: bets at the start don't fly
  }

 private:
  void StayWholeTime() { AddAnimationNum(miAnimateData); }  // as if one ran that never ends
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

  const gamedeskcowboy& miGameDesk;
};

class roomstategameresult final : public roomstatecowboy {
 public:
  using roomstatecowboy::roomstatecowboy;
  void OnEnter() override {
    if (!CatchUp()) return;
    // News of users alone, while the result is on show, plays it no second time.
    if (IsStateChange() || miGameRoom.GetGameRoomState() != GAME_STATE_RESULT)
      OnNotifyGameResultMsg(CalcMyWinChipsAndWinCount());
    Apply();
  }

 private:
  void OnNotifyGameResultMsg(GameResult aiResult) const {
    logging::Line(" file=[roomstategameresult] fun=[OnNotifyGameResultMsg]; win=[{}] big=[{}] hand=[{}]",
                  aiResult.miMyWinChips, aiResult.miIsMyBigWin, miGameRoomInfo->ihandid());
    miEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG, {}, std::move(aiResult)});
  }
  GameResult CalcMyWinChipsAndWinCount() const {
    GameResult tResult{miAnimateData};  // by which its animations report to this state
    ForEachOther([&](const User& aiUser, const User& aiOld) {
      const Exact tMore = Exact{aiUser.lremainchip()} - aiOld.lremainchip();  // perhaps with bought chips
      tResult.miUserWinChipsList[aiUser.stuserbaseinfonet().uuid()] =
          Amount(std::min(tMore, miGameRoom.GetPayout(aiUser, *miGameRoomInfo)));
    });
    if (const auto tWin = miGameRoom.miOwnWin.GetWin(miGameRoom, miGameRoomInfo)) {
      tResult.miMyWinChips = tWin->miChips;
      tResult.miIsMyBigWin = tWin->miChips > Local_BigWinFactor * tWin->miStakes;
      miGameRoom.miOwnWin.HoldBack(tWin->miChips + tWin->miStakes);  // the table has yet to pay it
    }
    return tResult;
  }
};

}  // namespace

std::shared_ptr<roomstatebase> roomstatemgr::CreateGameStateObj(const RoomInfo& aiRoomInfo) const {
  switch (aiRoomInfo->egamestate()) {
    case GAME_STATE_PREFLOP:
      return std::make_shared<roomstategamepreflop>(miGameDesk, aiRoomInfo, Local_DealTime);
    case GAME_STATE_BETTING: return std::make_shared<roomstategamebet>(miGameDesk, aiRoomInfo);
    case GAME_STATE_RESULT:
      return std::make_shared<roomstategameresult>(miGameDesk, aiRoomInfo, Local_ResultTime);
    default: return std::make_shared<roomstatecowboy>(miGameDesk, aiRoomInfo, roomstatebase::Length{});
  }
}

}  // namespace tableclient::cowboy
