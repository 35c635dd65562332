// What the centres share of games whose players sit: answers and pushes about a room and its seats, over the
// game's own records.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>

#include "comm/centre/protocolcenterbase.h"
#include "comm/room/seatlist.h"
#include "gameglobal.h"
#include "host/record.h"

// Turns a game's messages into changes of its open desk and events for its screens. Desk supplies
// the types: its room names the record and seat classes, and Records finds the room, the base info
// and the seats inside a message, so one body serves several message types. Handlers mostly check
// first that the message concerns this desk or a seated user, then change the model through
// UpdateBaseInfo or UpdateSeats, and then dispatch events or switch pages, so that listeners find
// the new state. A lambda given to UpdateSeats works on whichever seat list it is handed, and
// looks seats up there.
template <class Desk>
class protocolcenterof : public protocolcenterbase {
 protected:
  using protocolcenterbase::protocolcenterbase;
  using Room = typename std::remove_pointer_t<decltype(std::declval<Desk>().GetGameRoom())>;
  using Records = typename Room::Records;
  using Seats = typename Room::Seats;
  using Seat = typename Room::Seat;
  using RoomInfo = std::shared_ptr<typename Room::RoomInfo>;
  using BaseInfo = typename Room::BaseInfo;

  // The room that a message carries; null when there is none.
  template <class Message>
  static RoomInfo RoomOf(const Received<Message>& aiMessage) {
    // The pointer aims at the room inside the message but shares ownership of the message itself,
    // so the record is not copied and stays alive as long as somebody holds the result.
    return RoomInfo(aiMessage, Records::RoomOf(*aiMessage));
  }

  // Takes the own seat, and no other, out of an answer's room. False: the own user has none there.
  static bool TakeOwnSeat(Desk& aiDesk, RoomInfo aiRoomInfo) {
    // The list wraps the answer's room, not the stored one. It has to outlive the update below,
    // because tOwn refers to a seat that was reached through it.
    const Seats tSeats(std::move(aiRoomInfo));
    const int tPos = tSeats.GetUserPosByUuid(aiDesk.GetGameRoom()->GetUuid());
    if (tPos < 0) return false;
    const Seat& tOwn = *tSeats.GetUserGameInfoByPos(tPos);
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserInfoByPos(tPos, tOwn); });
    return true;
  }
  static void TellOfUser(Desk& aiDesk, GAME_MSG_TYPE_ENUM aiEvent, std::int64_t aiUuid) {
    aiDesk.GetEventMgr().Dispatch({aiDesk.GameEvent(aiEvent), {}, ChangedUser{aiUuid}});
  }

  void SCStartGameRsp(Desk& aiDesk, const Received<Tavorin_pb::SCStartGameRsp>& aiRsp) {
    // The record holds the start flag and the start time alone, so this counts on UpdateBaseInfo
    // to leave the room's other fields as they are.
    BaseInfo tStarted;
    tStarted.set_bstartedgame(1);
    tStarted.set_lstarttime(aiRsp->lstarttime());
    aiDesk.UpdateBaseInfo(tStarted);
    RedrawRoom(aiDesk);
  }

  void GetUserInfoV4Rsp(Desk& aiDesk, const Received<TavorinHttpUser_pb::SCGetUserInfoV4Rsp>& aiRsp) {
    // Without base info the uuid would read as 0, and there would be no user to store or to find
    // among the seats.
    if (!aiRsp->stuserinfonetv4().has_stbaseinfo()) return;
    const TavorinCommon_pb::UserBaseInfoNet& tUser = aiRsp->stuserinfonetv4().stbaseinfo();
    aiDesk.GetGameRoom()->SetOtherUserBaseInfo({aiRsp, &tUser});
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserBaseInfoByUuid(tUser.uuid(), tUser); });
    aiDesk.GetEventMgr().NextDispatch({aiDesk.GameEvent(GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG),
                                       {},
                                       InfoPagUser{tUser.uuid(), aiRsp->ldistance()}});
  }

  template <class Message>
  void UseDelayItemRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    // The answer names the user it is for. If he has no seat here any more, there is no countdown
    // to extend, and the answer is only logged.
    if (!aiDesk.GetGameRoom()->GetStateStandby(aiRsp->stuserbaseinfonet().uuid())) {
      My_Scrp_log(" file=[protocolcenter] fun=[usedelayitemrsp]; no seat of",
                  aiRsp->stuserbaseinfonet().uuid());
      return;
    }
    // The values are matched to DelayData's members by position, so their order here must follow
    // the order of its declaration.
    const DelayData tDelay{aiRsp->idelaytotaltimes(), aiRsp->lacttime(), aiRsp->idelaylong(),
                           aiRsp->idelaycost(), aiRsp->idelaysingletime()};
    aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateSelfDelayData(tDelay); });
    aiDesk.GetEventMgr().NextDispatch({aiDesk.GameEvent(GAME_MSG_CHANGE_CONTINUE)});
    aiDesk.GetEventMgr().NextDispatch({aiDesk.GameEvent(GAME_MSG_DELAY_ITEM_UPDATE_MSG)});
  }

  template <class Message>
  void GetGameRoomLeagueClubsRsp(Desk& aiDesk, const Received<Message>& aiRsp) {
    const auto& tClubs = aiRsp->vclubbaseinfos();
    // The table is set before the event goes out, so a listener that reads it finds the clubs of
    // this answer.
    aiDesk.GetGameRoom()->SetClubBaseInfoTable({tClubs.begin(), tClubs.end()});
    aiDesk.GetEventMgr().Dispatch({aiDesk.GameEvent(GAME_MSG_NOTYFY_CLUB_BUYIN_MSG)});
  }

  // Buy-ins that wait for the creator's consent.
  void BuyinControlPushMsg(const Received<Tavorin_pb::SCBuyinControlMsg>& aiPush) {
    const Tavorin_pb::BuyinControlMsg& tMsg = aiPush->stbuyincontrolmsg();
    // The push has no room id of its own: it is found through the base info. A push without that,
    // or about a room that isn't open, is dropped.
    const BaseInfo* tBase = Records::BaseOf(tMsg);
    Desk* tDesk = tBase ? FindDesk<Desk>(Records::RoomId(*tBase)) : nullptr;
    if (!tDesk) return;
    const std::int64_t tSelf = tDesk->GetGameRoom()->GetUuid();
    const std::int64_t tApplicant = tMsg.stfromuser().uuid();
    const bool tIsSeated = tDesk->GetGameRoom()->GetStateStandby(tApplicant);
    const bool tIsForSelf = tMsg.lactionuuid() == tSelf;
    switch (tMsg.ebuyincontrolmessagetypedeny()) {
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_INVITE:
        // Only the room's creator notes that somebody waits, and only for an applicant who has a
        // seat here.
        if (tBase->stcreateuserbaseinfo().uuid() != tSelf || !tIsSeated) return;
        tDesk->UpdateSeats([&](Seats& aiSeats) {
          // The seat is looked up in each list that the lambda gets, as the applicant may be
          // missing from one of them.
          if (Seat* tSeat = aiSeats.GetUserGameInfoByUuid(tApplicant)) {
            tSeat->set_bwaitingbuyinconfirmation(1);
            tSeat->set_lbuyintime(tMsg.lbuyintime());
          }
        });
        return TellOfUser(*tDesk, GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, tApplicant);
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT:
        if (!tIsForSelf || !tIsSeated) return;
        TellOfUser(*tDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tApplicant);
        if (tApplicant == tSelf) EndWait(*tDesk, tSelf);
        return ClosePag(*tDesk, tDesk->PagName("waitpag"));
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DENY:
        // With the own uuid 7: a denial whose lactionuuid is 9 just ends the wait of seat owner 9,
        // without a tip. If lactionuuid is 7, the wait page closes and the warning shows, and the
        // own seat's mark is cleared only if the applicant is 7 too.
        if (!tIsForSelf) return EndWait(*tDesk, tMsg.lactionuuid());
        if (tApplicant == tSelf) EndWait(*tDesk, tSelf);
        ClosePag(*tDesk, tDesk->PagName("waitpag"));
        return ShowWeakTips(*tDesk, "WEAK_TIPS_WARNING_ICON", "STR_TEXT_CONTROL_DENY_TIPS");
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE:
        return SwitchBuyinControl(*tDesk, *tBase, GAME_MSG_UPDATE_BUYIN_CONTROL_ENABLE_MSG, {aiPush, &tMsg});
      case Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE:
        return SwitchBuyinControl(*tDesk, *tBase, GAME_MSG_UPDATE_BUYIN_CONTROL_DISABLE_MSG, {aiPush, &tMsg});
      default: return;
    }
  }

  // Things that happened in the open room. They change the room model and every snapshot that waits.

  // The seat that a message is about takes the place of the stored one; null: the message has none.
  template <class Message>
  static const Seat* TakeSeat(Desk& aiDesk, const Received<Message>& aiMsg) {
    // The Seats object is gone after this line. The pointer has to lie in the record that aiMsg
    // keeps alive, so don't hold it longer than the message.
    const Seat* tSeat = Seats(RoomOf(aiMsg)).GetUserGameInfoByPos(aiMsg->ipos());
    if (tSeat) {
      aiDesk.UpdateSeats([&](Seats& aiSeats) { aiSeats.UpdateUserInfoByPos(aiMsg->ipos(), *tSeat); });
    }
    return tSeat;
  }

  template <class Message>
  void SystemGameRoomMsgBuyin(Desk& aiDesk, const Received<Message>& aiMsg) {
    const std::int64_t tUuid = aiMsg->stfromuser().stuserinfo().uuid();
    if (tUuid == aiDesk.GetGameRoom()->GetUuid()) return;  // the answer to the buy-in came with it
    // If the message has no seat at its position, the stored seat stays and no event goes out.
    if (TakeSeat(aiDesk, aiMsg)) TellOfUser(aiDesk, GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG, tUuid);
  }

  template <class Message>
  void SystemGameRoomMsgStart(Desk& aiDesk, const Received<Message>& aiMsg) {
    // Needs a message that carries a room, since the record is dereferenced below without a test.
    const RoomInfo tRoomInfo = RoomOf(aiMsg);
    aiDesk.GetGameRoom()->SetGameRoomInfo(tRoomInfo);
    if (Records::HasBase(*tRoomInfo)) aiDesk.UpdateBaseInfo(Records::Base(*tRoomInfo));
    const Seats tStarted(tRoomInfo);
    aiDesk.UpdateSeats([&](Seats& aiSeats) {
      // Replaces every position of the new room by number, whoever sat there before: with 6 seats,
      // positions 0 to 5.
      for (int tPos = 0; tPos < tStarted.GetSeatNum(); ++tPos) {
        aiSeats.UpdateUserInfoByPos(tPos, *tStarted.GetUserGameInfoByPos(tPos));
      }
    });
    RedrawRoom(aiDesk);
  }

  template <class Message>
  void SystemGameRoomMsgPauseAndResume(Desk& aiDesk, const Received<Message>& aiMsg) {
    const RoomInfo tRoomInfo = RoomOf(aiMsg);
    if (Records::HasBase(*tRoomInfo)) aiDesk.UpdateBaseInfo(Records::Base(*tRoomInfo));
    // The countdowns that run go on from the server's new beginning.
    aiDesk.UpdateSeats([&](Seats& aiSeats) {
      // Players are matched by uuid, and only their times are taken. The rest of a stored seat
      // stays, so a waiting snapshot keeps its own stage of the hand.
      for (const Seat& tSeat : Records::Seats(*tRoomInfo)) {
        const std::int64_t tUuid = tSeat.stuserinfo().uuid();
        // Each list decides by its own state whether the player is in a forced buy-in; otherwise
        // that start time isn't touched.
        if (aiSeats.GetUserbInForcedBuyIn(tUuid)) {
          aiSeats.UpdateUserForcedBuyInEnterTime(tUuid, tSeat.lforcedbuyinentertime());
        }
        aiSeats.UpdateUserActionTime(tUuid, tSeat.lplacingentertime());
      }
    });
    EventMgr& tEventMgr = aiDesk.GetEventMgr();
    tEventMgr.NextDispatch({aiDesk.GameEvent(GAME_MSG_ACTION_GAME_PAUSE_AND_RESUME_MSG)});
    tEventMgr.Dispatch({aiDesk.GameEvent(GAME_MSG_PAUSE_UPDATE_PAG_MSG)});
    // Read only after the message's base info has gone into the model, so the page follows the new
    // state and not the one before.
    if (aiDesk.GetGameRoom()->GetIsGamePause()) {
      NextPopupPag(aiDesk, aiDesk.PagName("pausepag"));
    } else {
      NextClosePag(aiDesk, aiDesk.PagName("pausepag"));
    }
  }

  // Another player had to stand up.
  static void TellOfForcedStandup(Desk& aiDesk, const TavorinCommon_pb::UserBaseInfoNet& aiUser) {
    if (aiUser.uuid() <= 0 || !aiDesk.GetGameRoom()->GetStateStandby()) return;
    // The locally stored sAlias goes before the nickname in the message: with "Ace" stored and
    // "Tom" sent, the tip begins with "Ace"; with nothing stored, with "Tom". The text is joined
    // on directly, so any space must come from the text itself.
    std::string tName = RecordText(G_Hub->GamegLobal->GetUserBaseInfoByUuid(aiUser.uuid()), "sAlias");
    if (tName.empty()) tName = aiUser.strnick();
    const std::string& tText = aiDesk.GetThemeTables().Text("FORCE_STANDUP_OTHERS_TEXT");
    PopupPag(aiDesk, "graytipspag", TextLine{2, 4, tName + tText});
  }

  void SystemGameRoomMsgOver(Desk& aiDesk) {
    // While snapshots wait, the hand state machine ends the game.
    if (aiDesk.GetRoomStateMgr()->GetGameRoomStateChangeListNum() > 0) {
      // Only leaves a mark. With 2 snapshots waiting, ending the game now would cut off what they
      // have still to show; with 0, the other branch ends it at once.
      aiDesk.GetGameRoom()->miDelayMessageOverPag = true;
    } else {
      aiDesk.EndGame();
    }
  }

  // Also for a room that isn't open.
  template <class Message>
  void SystemGameRoomMsgFullTable(const Received<Message>& aiMsg) {
    // No desk is looked up here, so both the room and its base info are tested before the notice
    // goes to this game's tables.
    const RoomInfo tRoomInfo = RoomOf(aiMsg);
    if (!tRoomInfo || !Records::HasBase(*tRoomInfo)) return;
    SendToAllDesks(GAME_MSG_POPUP_PAG, "gamefullpushpag", RoomNotice{2, aiMsg});
  }

 private:
  // A list in which the user has no seat is left unchanged, so this may be called for somebody who
  // has stood up.
  static void EndWait(Desk& aiDesk, std::int64_t aiUuid) {
    aiDesk.UpdateSeats([=](Seats& aiSeats) {
      if (Seat* tSeat = aiSeats.GetUserGameInfoByUuid(aiUuid)) tSeat->set_bwaitingbuyinconfirmation(0);
    });
  }
  // Enabling and disabling differ in the event alone: the setting itself arrives in aiBase. The
  // event's pointer shares ownership of the push, so listeners may read the message after the
  // handler has returned.
  static void SwitchBuyinControl(Desk& aiDesk, const BaseInfo& aiBase, GAME_MSG_TYPE_ENUM aiEvent,
                                 std::shared_ptr<const Tavorin_pb::BuyinControlMsg> aiMsg) {
    aiDesk.UpdateBaseInfo(aiBase);
    aiDesk.GetEventMgr().Dispatch({aiDesk.GameEvent(aiEvent), {}, BuyinControl{std::move(aiMsg)}});
  }
};
