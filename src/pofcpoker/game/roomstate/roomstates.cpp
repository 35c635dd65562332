// What the table does in each state of a hand. On the way in, the room model still holds the state before,
// and the events carry what is new. On the way out the model takes the snapshot, or in a round a part of it.
#include "pofcpoker/game/roomstate/roomstates.h"

#include "comm/centre/openrequests.h"
#include "pofcpoker/game/data/playerdata.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient::pofc {
namespace {
using namespace TavorinOFC_pb;

constexpr roomstatebase::Length Local_BetweenHands{.miMilliseconds = 2000};
// Until the animations have ended, but 3 seconds at most.
constexpr roomstatebase::Length Local_Animated{.miMilliseconds = 3000, .miUntilAnimationsEnd = true};

class roomstatepofc : public roomstatebase {
 public:
  roomstatepofc(gamedeskpofc& aiDesk, const StateChange& aiStateChange, Length aiLength)
      : roomstatebase({aiDesk.GetGameRoomId(), aiStateChange->stofcgameroominfo().eofcroomgamestate()},
                      aiLength),
        miGameDesk(aiDesk),
        miGameRoom(*aiDesk.GetGameRoom()),
        miEventMgr(aiDesk.GetEventMgr()),
        miStateChange(aiStateChange),
        miSeats({aiStateChange, aiStateChange->mutable_stofcgameroominfo()}) {}

  Snapshot GetSnapshot() const override { return miSeats.GetSeatsOf(); }
  bool IsStateChange() const override { return miSeats.GetSeatsOf()->bstatechange() > 0; }

 protected:
  void TakeSnapshot() const { miGameRoom.SetGameRoomInfo(miSeats.GetSeatsOf()); }
  void RedrawTable() const {  // at once: the scene, then all seats
    Now(GAME_MSG_ENTER_GAME_ROOM_MSG);
    Now(GAME_MSG_UPDATE_USER_STATE_MSG);
  }
  void Now(EventType aiEvent) const { miEventMgr.Dispatch({aiEvent}); }
  void Next(EventType aiEvent, EventData aiData = {}) const {  // after what is queued already
    miEventMgr.NextDispatch({aiEvent, {}, std::move(aiData)});
  }
  void OnNotifyPokerMark() const { Next(MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG); }
  void OnHidePokerMarkerPag() const { Next(MSG_TYPE_ENUM_POFC_POKER_DATA_HIDE_MSG); }  // the tracker folds
  void AskForForcedBuyIn() const {
    if (miGameRoom.GetUserbInForcedBuyIn()) miGameDesk.NextOpenBuyin(BUY_TYPE_FORCED);
  }

  gamedeskpofc& miGameDesk;
  gameroompofc& miGameRoom;
  EventMgr& miEventMgr;
  const StateChange miStateChange;  // vuuid: those who acted
  const playerpofc miSeats;         // of the snapshot, which GetSeatsOf gives
};

class roomstategamewait final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnEnter() override {
    const bool tIsFantasy = miSeats.GetIsFantasyState();
    Next(MSG_TYPE_ENUM_POFC_ACTION_GAME_SWITCH_NORMAL_AND_FANTASY_MSG,
         SwitchFantasy{miAnimateData, tIsFantasy});
    if (tIsFantasy) miGameDesk.ShowPokerMarkerPag(false);  // the card tracker closes
  }
  void OnExit() override {
    TakeSnapshot();
    RedrawTable();
    miGameDesk.ShowPokerMarkerPag(miGameRoom.GetUserShowPokerMarker());
    miGameDesk.UpdateDeskLogo();  // which makes room for the own fantasy board
    AskForForcedBuyIn();
    miGameDesk.WaitForOthers();  // tells the player if others are away
  }
};

class roomstategamestart final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnExit() override {
    TakeSnapshot();
    RedrawTable();
    if (miGameRoom.GetLeaveTableUserNums() <= 0)  // nobody is away
      miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, "waitingotherpag"});
    miGameDesk.ShowPokerMarkerPag(miGameRoom.GetUserShowPokerMarker());  // opens anew, cleared
  }
};

// Any of the five rounds. Only the seats of those who acted, came or left change, and who is away.
class roomstategameround final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnEnter() override { OnEnterUpdateUserStateChange(); }
  void OnExit() override {
    OnExitUpdatePlayerStateByActionUuid();
    // Given: in the first round the scene redraws after the seats, whose events are queued; later before.
    if (miAnimateData.miRoomStateType == OFC_ROOM_GAME_STATE_ROUND_ONE) {
      Next(GAME_MSG_ENTER_GAME_ROOM_MSG);
    } else {
      Now(GAME_MSG_ENTER_GAME_ROOM_MSG);
    }
    OnNotifyPokerMark();
  }

 private:
  struct Step {  // of a user's state, from the room model to the snapshot; 0 without a seat
    int miOld;
    int miNew;
  };
  Step StepOf(std::int64_t aiUuid) const {
    return {miGameRoom.GetUserGameStateByUuid(aiUuid).value_or(0),
            miSeats.GetUserGameStateByUuid(aiUuid).value_or(0)};
  }
  static bool HasCards(int aiState) {
    return aiState == OFC_USER_GAME_STATE_PLACING || aiState == OFC_USER_GAME_STATE_PRE_PLACING;
  }

  void OnEnterUpdateUserStateChange() const {
    for (const std::int64_t tUuid : miStateChange->vuuid()) {
      if (tUuid <= 0) continue;
      const auto [tOld, tNew] = StepOf(tUuid);
      if (HasCards(tNew)) {
        const bool tWasIdle = tOld == OFC_USER_GAME_STATE_WAIT || tOld == OFC_USER_GAME_STATE_PLACED;
        if (tWasIdle) OnNotifyRoundStartDealCardsMsg(tUuid);
      } else if (tNew == OFC_USER_GAME_STATE_PLACED) {
        if (tUuid != miGameRoom.GetUuid()) {
          OnNotifyRoundFlipCardsMsg(tUuid);
        } else if (HasCards(tOld)) {
          OnNotifyFoldCardFlyAction();  // the own cards lie in their rows already: only the discard moves
        }
      }
    }
  }

  // The absences first: once a seat is taken over whole, nothing tells that its player has left or come back.
  void OnExitUpdatePlayerStateByActionUuid() const {
    TakeUsersAndAbsences();
    TakeSeatsOfThoseWhoActed();
  }
  void TakeUsersAndAbsences() const {
    for (int tPos = 0; tPos < miSeats.GetSeatNum(); ++tPos) {
      const std::int64_t tUuid = miSeats.GetUserUuidByPos(tPos);
      if (tUuid != miGameRoom.GetUserUuidByPos(tPos)) {  // somebody has come or left
        miGameRoom.UpdateUserInfoByPos(tPos, *miSeats.GetUserGameInfoByPos(tPos));
        Next(GAME_MSG_UPDATE_USER_STATE_MSG);
      } else if (miGameRoom.TakeAbsence(tUuid, miSeats)) {
        Next(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, ChangedUser{tUuid});
      }
    }
  }
  void TakeSeatsOfThoseWhoActed() const {
    for (const std::int64_t tUuid : miStateChange->vuuid()) {
      if (tUuid <= 0) continue;
      const Step tStep = StepOf(tUuid);  // before the model takes the seat
      miGameRoom.SetGameRoomInfoAndUserInfoByUuid(miSeats.GetSeatsOf(), tUuid,
                                                  miSeats.GetUserGameInfoByUuid(tUuid));
      // The own cards are placed: so the request is settled, even if its answer never comes.
      if (tUuid == miGameRoom.GetUuid() && tStep.miNew == OFC_USER_GAME_STATE_PLACED)
        GetOpenRequests().Settle(Asked::Decision);
      RedrawSeat(tUuid, tStep);
    }
  }

  void OnNotifyRoundStartDealCardsMsg(std::int64_t aiUuid) const {  // always with the own user's cards
    Next(GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG, DealCards{miAnimateData, miAnimateData.miRoomStateType,
                                                        miSeats.GetUserPlacingCardsByUuid(), aiUuid});
  }
  void OnNotifyRoundFlipCardsMsg(std::int64_t aiUuid) const {
    Next(GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG,
         FlipCards{miAnimateData, miAnimateData.miRoomStateType, aiUuid, GetDifferenceInNewOldData(aiUuid)});
  }
  std::vector<PlacedCard> GetDifferenceInNewOldData(std::int64_t aiUuid) const {
    std::vector<PlacedCard> tNew;
    for (const POFC_ROW_ENUM tRow : ROWS) {
      const std::vector<int> tOld = miGameRoom.GetUserRowCardsByUuid(aiUuid, GetServRowType(tRow));
      int tSlot = static_cast<int>(tOld.size());
      for (const int tCard : miSeats.GetUserRowCardsByUuid(aiUuid, GetServRowType(tRow))) {
        if (std::ranges::find(tOld, tCard) == tOld.end()) tNew.push_back({tRow, ++tSlot, tCard});
      }
    }
    return tNew;
  }
  void OnNotifyFoldCardFlyAction() const {
    const std::vector<int> tDiscards = miSeats.GetUserRowCardsByUuid({}, OFC_ROW_TYPE_DISCARDED);
    if (tDiscards.empty()) return;
    Next(GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG, FoldCard{miAnimateData, tDiscards.back()});
  }

  // When the own turn comes, the cards lie there already, perhaps moved: only the time begins to run. A
  // fantasy seat redraws whole, as its cards may not have been shown yet; its board keeps what is arranged.
  void RedrawSeat(std::int64_t aiUuid, Step aiStep) const {
    const bool tTurnBegins =
        aiStep.miOld == OFC_USER_GAME_STATE_PRE_PLACING && aiStep.miNew == OFC_USER_GAME_STATE_PLACING;
    if (tTurnBegins && aiUuid == miGameRoom.GetUuid() && !miGameRoom.GetIsFantasyState())
      return Next(MSG_TYPE_ENUM_POFC_ACTION_GAME_UPDATE_SELF_PRE_TO_PLACING_MSG);
    Next(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, ChangedUser{aiUuid});
  }
};

class roomstategameresult final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnEnter() override {
    const auto& tSeats = miSeats.GetSeatsOf()->vofcusergameinfonet();
    OnHidePokerMarkerPag();
    Next(GAME_MSG_ACTION_GAME_RESULT_MSG, GameResult{miAnimateData, {tSeats.begin(), tSeats.end()}});
  }
  // Here the table redraws after what the last animations have queued.
  void OnExit() override {
    TakeSnapshot();
    Next(GAME_MSG_ENTER_GAME_ROOM_MSG);
    Next(GAME_MSG_UPDATE_USER_STATE_MSG);
    OnNotifyPokerMark();
  }
};

class roomstategameover final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnEnter() override { OnHidePokerMarkerPag(); }
  void OnExit() override {
    TakeSnapshot();
    Now(GAME_MSG_ENTER_GAME_ROOM_MSG);
    Now(MSG_TYPE_ENUM_POFC_POKER_DATA_RESET_MSG);  // the card tracker starts over
    AskForForcedBuyIn();
  }
};
}  // namespace

std::shared_ptr<roomstatebase> CreateGameStateObj(gamedeskpofc& aiDesk, const StateChange& aiStateChange) {
  switch (aiStateChange->stofcgameroominfo().eofcroomgamestate()) {
    case OFC_ROOM_GAME_STATE_GAME_WAIT:
      return std::make_shared<roomstategamewait>(aiDesk, aiStateChange, Local_BetweenHands);
    case OFC_ROOM_GAME_STATE_GAME_START:
      return std::make_shared<roomstategamestart>(aiDesk, aiStateChange, Local_BetweenHands);
    case OFC_ROOM_GAME_STATE_ROUND_ONE:
    case OFC_ROOM_GAME_STATE_ROUND_TWO:
    case OFC_ROOM_GAME_STATE_ROUND_THREE:
    case OFC_ROOM_GAME_STATE_ROUND_FOUR:
    case OFC_ROOM_GAME_STATE_ROUND_FIVE:
      return std::make_shared<roomstategameround>(aiDesk, aiStateChange, Local_Animated);
    case OFC_ROOM_GAME_STATE_GAME_RESULT:
      return std::make_shared<roomstategameresult>(aiDesk, aiStateChange, Local_Animated);
    case OFC_ROOM_GAME_STATE_GAME_OVER:
      return std::make_shared<roomstategameover>(aiDesk, aiStateChange, Local_Animated);
    default: return nullptr;
  }
}

}  // namespace tableclient::pofc
