// What the table does in each state of a hand. While a state plays, the room model (miGameRoom) still has the
// record before: OnEnter compares that with the state's snapshot, and tells in events what is new. In OnExit
// the model takes the snapshot, but in a round only some of its seats.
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
        miNewSeats({aiStateChange, aiStateChange->mutable_stofcgameroominfo()}) {}

  Snapshot GetSnapshot() const override { return miNewSeats.GetSeatsOf(); }
  bool IsStateChange() const override { return miNewSeats.GetSeatsOf()->bstatechange() > 0; }

 protected:
  void TakeSnapshot() const { miGameRoom.SetGameRoomInfo(miNewSeats.GetSeatsOf()); }
  void RedrawTable() const {  // at once: the scene, then all seats
    Now(GAME_MSG_ENTER_GAME_ROOM_MSG);
    Now(GAME_MSG_UPDATE_USER_STATE_MSG);
  }
  void Now(EventType aiEvent) const { miEventMgr.Dispatch({aiEvent}); }
  void Next(EventType aiEvent, EventData aiData = {}) const {  // after what is queued already
    miEventMgr.NextDispatch({aiEvent, {}, std::move(aiData)});
  }
  // The card tracker greys the cards in sight, or folds away.
  void OnNotifyPokerMark() const { Next(MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG); }
  void OnHidePokerMarkerPag() const { Next(MSG_TYPE_ENUM_POFC_POKER_DATA_HIDE_MSG); }
  void AskForForcedBuyIn() const {
    if (miGameRoom.GetUserbInForcedBuyIn()) miGameDesk.NextOpenBuyin(BUY_TYPE_FORCED);
  }

  gamedeskpofc& miGameDesk;
  gameroompofc& miGameRoom;
  EventMgr& miEventMgr;
  const StateChange miStateChange;  // the push: the snapshot, and in vuuid who has placed or is dealt cards
  const playerpofc miNewSeats;      // the snapshot's seats; GetSeatsOf gives the snapshot itself
};

// Between two hands. The snapshot is of the hand that comes, so it tells whether that is a fantasy hand.
class roomstategamewait final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnEnter() override {
    const bool tIsFantasy = miNewSeats.GetIsFantasyState();
    Next(MSG_TYPE_ENUM_POFC_ACTION_GAME_SWITCH_NORMAL_AND_FANTASY_MSG,
         SwitchFantasy{miAnimateData, tIsFantasy});
    if (tIsFantasy) miGameDesk.ShowPokerMarkerPag(false);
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

// Any of the five rounds. A push shows the moves of the users in its vuuid alone.
class roomstategameround final : public roomstatepofc {
 public:
  using roomstatepofc::roomstatepofc;
  void OnEnter() override { OnEnterUpdateUserStateChange(); }
  void OnExit() override {
    OnExitUpdatePlayerStateByActionUuid();
    // Given: in round one the scene redraws after the seats, whose events are queued; in later ones before.
    if (miAnimateData.miRoomStateType == OFC_ROOM_GAME_STATE_ROUND_ONE) {
      Next(GAME_MSG_ENTER_GAME_ROOM_MSG);
    } else {
      Now(GAME_MSG_ENTER_GAME_ROOM_MSG);
    }
    OnNotifyPokerMark();
  }

 private:
  struct Step {  // a user's OFC_USER_GAME_STATE; 0 without a seat
    int miOld;   // in the room model
    int miNew;   // in the snapshot
  };
  Step StepOf(std::int64_t aiUuid) const {
    return {miGameRoom.GetUserGameStateByUuid(aiUuid).value_or(0),
            miNewSeats.GetUserGameStateByUuid(aiUuid).value_or(0)};
  }
  static bool HasCards(int aiState) {
    return aiState == OFC_USER_GAME_STATE_PLACING || aiState == OFC_USER_GAME_STATE_PRE_PLACING;
  }

  void OnEnterUpdateUserStateChange() const {
    for (const std::int64_t tUuid : miStateChange->vuuid()) {
      if (tUuid <= 0) continue;
      const auto [tOld, tNew] = StepOf(tUuid);
      const bool tWasIdle = tOld == OFC_USER_GAME_STATE_WAIT || tOld == OFC_USER_GAME_STATE_PLACED;
      const bool tHasPlaced = tNew == OFC_USER_GAME_STATE_PLACED;
      const bool tIsOwn = tUuid == miGameRoom.GetUuid();
      if (tWasIdle && HasCards(tNew)) OnNotifyRoundStartDealCardsMsg(tUuid);
      if (tHasPlaced && !tIsOwn) OnNotifyRoundFlipCardsMsg(tUuid);
      // The own cards lie in their rows already: only the discard moves.
      if (tHasPlaced && tIsOwn && HasCards(tOld)) OnNotifyFoldCardFlyAction();
    }
  }

  // Users who aren't in vuuid keep their old seats: OnEnter of a later push compares those with the new ones.
  void OnExitUpdatePlayerStateByActionUuid() const {
    TakeUsersAndAbsences();  // by comparing, too, so before whole seats are taken
    TakeSeatsOfThoseWhoActed();
  }
  void TakeUsersAndAbsences() const {
    for (int tPos = 0; tPos < miNewSeats.GetSeatNum(); ++tPos) {
      const std::int64_t tUuid = miNewSeats.GetUserUuidByPos(tPos);
      if (tUuid != miGameRoom.GetUserUuidByPos(tPos)) {  // somebody has come or left
        miGameRoom.UpdateUserInfoByPos(tPos, *miNewSeats.GetUserGameInfoByPos(tPos));
        Next(GAME_MSG_UPDATE_USER_STATE_MSG);
      } else if (miGameRoom.TakeAbsence(tUuid, miNewSeats)) {
        Next(GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, ChangedUser{tUuid});
      }
    }
  }
  void TakeSeatsOfThoseWhoActed() const {
    for (const std::int64_t tUuid : miStateChange->vuuid()) {
      if (tUuid <= 0) continue;
      const Step tStep = StepOf(tUuid);  // before the model takes the seat
      // The room's record, and of the seats this one. Given: a push that names nobody leaves the old record.
      miGameRoom.SetGameRoomInfoAndUserInfoByUuid(miNewSeats.GetSeatsOf(), tUuid,
                                                  miNewSeats.GetUserGameInfoByUuid(tUuid));
      // The own cards are placed: so the request is settled, even if its answer never comes.
      if (tUuid == miGameRoom.GetUuid() && tStep.miNew == OFC_USER_GAME_STATE_PLACED)
        GetOpenRequests().Settle(Asked::Decision);
      RedrawSeat(tUuid, tStep);
    }
  }

  void OnNotifyRoundStartDealCardsMsg(std::int64_t aiUuid) const {  // always with the own user's cards
    Next(GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG, DealCards{miAnimateData, miAnimateData.miRoomStateType,
                                                        miNewSeats.GetUserPlacingCardsByUuid(), aiUuid});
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
      for (const int tCard : miNewSeats.GetUserRowCardsByUuid(aiUuid, GetServRowType(tRow))) {
        if (std::ranges::find(tOld, tCard) == tOld.end()) tNew.push_back({tRow, ++tSlot, tCard});
      }
    }
    return tNew;
  }
  void OnNotifyFoldCardFlyAction() const {
    const std::vector<int> tDiscards = miNewSeats.GetUserRowCardsByUuid({}, OFC_ROW_TYPE_DISCARDED);
    if (tDiscards.empty()) return;
    Next(GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG, FoldCard{miAnimateData, tDiscards.back()});
  }

  // When the own turn comes, the cards lie there already, perhaps moved: only the time begins to run. But a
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
    const auto& tSeats = miNewSeats.GetSeatsOf()->vofcusergameinfonet();
    OnHidePokerMarkerPag();
    Next(GAME_MSG_ACTION_GAME_RESULT_MSG, GameResult{miAnimateData, {tSeats.begin(), tSeats.end()}});
  }
  // Next, not Now: the table redraws after what the last animations have queued.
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
