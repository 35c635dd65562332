// What the table does in each state of a hand at Caribbean stud. A state plays one push: a snapshot of the
// room, and the ids of the users who have done something (vuuid), but not what. OnEnter finds that out, by
// comparing their seats with those of the state before, and shows it by events: chips fly, or cards. OnExit,
// up to three seconds later, hands the snapshot to the room model, and the table redraws from that.
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "crbpoker/game/roomstate/roomstatemgr.h"

namespace tableclient::crb {
namespace {
using namespace TavorinCRB_pb;

class roomstatecrb : public roomstatebase {
 public:
  roomstatecrb(gamedeskcrb& aiDesk, const StateChange& aiStateChange, Length aiLength)
      : roomstatebase({aiStateChange->stcrbgameroominfo().stcrbgameroombaseinfo().lcrbgameroomid(),
                       aiStateChange->stcrbgameroominfo().ecrbroomgamestate()},
                      aiLength),
        miGameDesk(aiDesk),
        miGameRoom(*aiDesk.GetGameRoom()),
        miEventMgr(aiDesk.GetEventMgr()),
        miStateChange(aiStateChange),
        miGameRoomInfo(aiStateChange, aiStateChange->mutable_stcrbgameroominfo()) {}

  // Who gets the snapshot may write later news into it, as a new stack. So the seats are copied before.
  Snapshot GetSnapshot() const override {
    PushedSeats();
    return miGameRoomInfo;
  }

  void OnExit() override {
    TakeSnapshot();
    QueueRedrawOfActingUsers();
    RedrawTableNow();
  }

 protected:
  struct ActingUser {
    std::int64_t miUuid;
    const CrbUserGameInfoNet* miSeat;  // in the snapshot; null for who has left the seat
    int miOldState;                    // in the state that was played before: a CRB_USER_GAME_STATE
    int miNewState;                    // in the snapshot; 0 without a seat
    bool miIsDeal;                     // is the dealer
    bool Went(int aiFrom, int aiTo) const { return miOldState == aiFrom && miNewState == aiTo; }
  };
  template <class Work>
  void ForEachActingUser(const Work& aiWork) const {
    for (const std::int64_t tUuid : miStateChange->vuuid()) {
      if (tUuid <= 0) continue;
      const auto* tSeat = PushedSeats().GetUserGameInfoByUuid(tUuid);
      aiWork(ActingUser{tUuid, tSeat, miGameRoom.GetPlayedSeats().GetUserGameStateByUuid(tUuid).value_or(0),
                        tSeat ? tSeat->ecrbusergamestate() : 0, miGameRoom.GetUserIsDeal(tUuid)});
    }
  }

  // The seats as the server sent them. They are copied here, not as the push comes: that would slow packets.
  const playercrb& PushedSeats() const {
    if (!miPushedSeats.GetSeatsOf()) miPushedSeats = gameroomcrb::CopySeats(*miGameRoomInfo);
    return miPushedSeats;
  }
  void TakeSnapshot() const {
    miGameRoom.SetPlayedSeats(PushedSeats());
    miGameRoom.SetGameRoomInfo(miGameRoomInfo);
  }
  // Cards get miAnimateData, the name of this state: the result and the end of a hand wait for their moves.
  void OnNotifyRoundStartDealCardsMsg(const ActingUser& aiUser) const {
    DealCards tDeal{miAnimateData};
    tDeal.miUuid = aiUser.miUuid;
    if (aiUser.miSeat) {
      tDeal.miPlayingCardList = playercrb::Cards(*aiUser.miSeat);
      tDeal.miShowDealCard = playercrb::Card(aiUser.miSeat->ishowdealcard());
      tDeal.miCardType = aiUser.miSeat->epokerpatterntype();
    }
    miEventMgr.NextDispatch({GAME_MSG_ACTION_GAME_DEAL_CARDS_MSG, {}, std::move(tDeal)});
  }
  void OnNotifyBetChipMsg(const ActingUser& aiUser) const {  // has a seat, as Went was true
    miEventMgr.NextDispatch(
        {MSG_TYPE_ENUM_CRB_ACTION_GAME_BET_CHIP_MSG,
         {},
         BetChip{miAnimateData.miRoomStateType, aiUser.miUuid, aiUser.miSeat->lbetstacks(),
                 aiUser.miSeat->lpotantenum(), aiUser.miSeat->lraisestacks()}});
  }
  void RedrawTableNow() const {  // from the record that the room model has just taken
    miEventMgr.Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});    // the scene
    miEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});  // and all seats
  }
  void QueueRedrawOfActingUsers() const {
    for (const std::int64_t tUuid : miStateChange->vuuid()) {
      if (tUuid <= 0) continue;
      miEventMgr.NextDispatch({GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, {}, ChangedUser{tUuid}});
    }
  }
  void AskForForcedBuyIn() const {
    if (miGameRoom.GetUserbInForcedBuyIn() && !miGameRoom.GetIsWaitingBuyinConfirmation())
      miGameDesk.NextOpenBuyin(BUY_TYPE_FORCED);
  }

  gamedeskcrb& miGameDesk;
  gameroomcrb& miGameRoom;
  EventMgr& miEventMgr;
  const StateChange miStateChange;                        // the push
  const std::shared_ptr<CrbGameRoomInfo> miGameRoomInfo;  // the room in miStateChange
  mutable playercrb miPushedSeats;
};

class roomstategamewait final : public roomstatecrb {
 public:
  using roomstatecrb::roomstatecrb;
  void OnExit() override {
    roomstatecrb::OnExit();
    AskForForcedBuyIn();
    miGameDesk.WaitForOthers();  // given, without effect: at stud nobody counts as away
  }
};

class roomstategamestart final : public roomstatecrb {  // a new hand
 public:
  using roomstatecrb::roomstatecrb;
  void OnExit() override {
    roomstatecrb::OnExit();
    miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, "waitingotherpag"});  // given: at stud it never opens
  }
};

class roomstategamebet final : public roomstatecrb {  // the players bet their antes
 public:
  using roomstatecrb::roomstatecrb;
  void OnEnter() override {
    miEventMgr.Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});  // given: redraws the scene, still as it was
    ForEachActingUser([&](const ActingUser& aiUser) {
      if (aiUser.Went(CRB_USER_GAME_STATE_BETTING, CRB_USER_GAME_STATE_BETED)) OnNotifyBetChipMsg(aiUser);
    });
  }
};

class roomstategamecheck final : public roomstatecrb {  // cards are dealt, then the players raise or fold
 public:
  using roomstatecrb::roomstatecrb;
  void OnEnter() override {
    ForEachActingUser([&](const ActingUser& aiUser) {
      // The dealer's state tells of no deal, so each push that names him brings one: ignored where cards lie.
      if (aiUser.miIsDeal || aiUser.Went(CRB_USER_GAME_STATE_BETED, CRB_USER_GAME_STATE_CHECK)) {
        OnNotifyRoundStartDealCardsMsg(aiUser);
      } else if (aiUser.Went(CRB_USER_GAME_STATE_CHECK, CRB_USER_GAME_STATE_RAISE)) {
        OnNotifyBetChipMsg(aiUser);
      }
    });
  }
};

class roomstategameresult final : public roomstatecrb {  // hands are turned up
 public:
  using roomstatecrb::roomstatecrb;
  void OnEnter() override {
    ForEachActingUser([&](const ActingUser& aiUser) {
      if (aiUser.miUuid == miGameRoom.GetUuid() && !aiUser.miIsDeal) return;  // lie open since the deal
      FlipCards tFlip{miAnimateData};
      if (aiUser.miSeat) tFlip.miPlayingCardList = playercrb::Cards(*aiUser.miSeat);
      tFlip.miUuid = aiUser.miUuid;
      tFlip.miGameRoomInfo = PushedSeats().GetSeatsOf();
      miEventMgr.Dispatch({GAME_MSG_ACTION_GAME_FLIP_CARDS_MSG, {}, std::move(tFlip)});
    });
  }
  // Unlike in other states, the table is redrawn only after the events that the last animations have queued.
  void OnExit() override {
    TakeSnapshot();
    QueueRedrawOfActingUsers();
    miEventMgr.NextDispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
    miEventMgr.NextDispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  }
};

class roomstategameover final : public roomstatecrb {  // cards and bets are taken away
 public:
  using roomstatecrb::roomstatecrb;
  void OnEnter() override {
    ForEachActingUser([&](const ActingUser& aiUser) {
      miEventMgr.NextDispatch(
          {GAME_MSG_ACTION_GAME_FOLD_CARD_FLY_ACTION_MSG, {}, FoldCards{miAnimateData, aiUser.miUuid}});
    });
  }
  void OnExit() override {  // given: unlike other states it doesn't redraw the acting users once more
    TakeSnapshot();
    RedrawTableNow();
    AskForForcedBuyIn();
  }
};
}  // namespace

std::shared_ptr<roomstatebase> roomstatemgr::CreateGameStateObj(const crb::StateChange& aiStateChange) const {
  if (!aiStateChange->has_stcrbgameroominfo()) return nullptr;
  using Length = roomstatebase::Length;
  // The times are given. In the states that don't wait, cards and chips may still fly as the next one begins.
  constexpr bool tUntilAnimationsEnd = true;
  switch (aiStateChange->stcrbgameroominfo().ecrbroomgamestate()) {
    case CRB_ROOM_GAME_STATE_GAME_WAIT:
      return std::make_shared<roomstategamewait>(miGameDesk, aiStateChange, Length{1000});
    case CRB_ROOM_GAME_STATE_GAME_START:
      return std::make_shared<roomstategamestart>(miGameDesk, aiStateChange, Length{1000});
    case CRB_ROOM_GAME_STATE_GAME_BET:
      return std::make_shared<roomstategamebet>(miGameDesk, aiStateChange, Length{1000});
    case CRB_ROOM_GAME_STATE_GAME_CHECK:
      return std::make_shared<roomstategamecheck>(miGameDesk, aiStateChange, Length{1000});
    case CRB_ROOM_GAME_STATE_GAME_RESULT:
      return std::make_shared<roomstategameresult>(miGameDesk, aiStateChange,
                                                   Length{3000, tUntilAnimationsEnd});
    case CRB_ROOM_GAME_STATE_GAME_OVER:
      return std::make_shared<roomstategameover>(miGameDesk, aiStateChange,
                                                 Length{1000, tUntilAnimationsEnd});
    default: return nullptr;
  }
}

}  // namespace tableclient::crb
