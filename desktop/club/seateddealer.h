// The base of the stud and the pineapple dealer. It keeps the room's record, seats players and counts their
// chips, pushes the news, and answers the requests that both games make alike. A game describes its messages,
// as StudWire does for stud:
//
//   struct Wire {
//     using Records = ...;      // the types of the room and its seats, as the client's seat list has them
//     using StateChange = ...;  // the push of the room in a new state, or after a turn: PushState
//     using RoomPush = ...;     // the push of what has happened in the room: Tell
//     static constexpr int StateChangeCommand = ..., RoomPushCommand = ...;
//     static auto& RoomIn(auto& aiMessage);  // the place of the room's record in a message
//     static auto& BaseIn(auto& aiMessage);  // and that of its base info
//   };
//
// Dealer (dealer.h) is what the dealers of all games have. From there come IsInHand, and miNextStacks: by
// player, the chips that were bought during a hand, for the next one. TakeNextStacks takes a player's from
// that list. OfRoom (club.h) makes an answer with the room's id, and an error code or 0.
#pragma once

#include <algorithm>

#include <fmt/format.h>

#include "desktop/club/club.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

template <class Wire>
class SeatedDealer : public Dealer {
 public:
  using Records = typename Wire::Records;
  using Seat = typename Records::Seat;

  // --- For the club and its services

  const typename Records::RoomInfo& GetRoom() const { return miRoom; }  // as the user may see it
  typename Records::BaseInfo& GetBase() { return miBase; }
  Seat* GetOwnSeat() const {  // the user's; null without one
    const int tPos = GetPos(miClub.GetUuid());
    return tPos < 0 ? nullptr : &miSeats[tPos];
  }

  std::vector<std::int64_t> GetPlayers() const override {
    UuidList tUuids;
    for (const Seat& tSeat : miSeats) {
      if (tSeat.stuserinfo().uuid() > 0) tUuids.push_back(tSeat.stuserinfo().uuid());
    }
    return tUuids;
  }
  std::int64_t GetStacks(std::int64_t aiUuid) const override {
    const int tPos = GetPos(aiUuid);
    return tPos < 0 ? 0 : GetSeat(tPos).lremainstacks();
  }
  std::int64_t GetFinishedHands() const { return miFinishedHands; }  // for the bills
  // The creator asks for the start. Nothing happens: the user's own room runs from the beginning.
  std::int64_t Start() override { return miBase.lstarttime(); }

  void Pause(bool aiIsPaused) override {
    if (miBase.bpausedgame() == aiIsPaused) return;
    miBase.set_bpausedgame(aiIsPaused);
    if (aiIsPaused) {
      miBase.set_lpausebegintimestamp(miClub.GetClock());
      return Tell(Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE);
    }
    Postpone(miClub.GetClock() - miBase.lpausebegintimestamp());
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RESUME);
  }
  void Dismiss() override {
    miBase.set_bclosedgame(1);
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_OVER);
  }

  template <class Rsp>  // an answer that brings the whole room
  void ReplyWithRoom(int aiCommand, int aiError = 0) {
    auto tRsp = OfRoom<Rsp>(aiError);
    Wire::RoomIn(tRsp) = miRoom;
    miClub.Reply(aiCommand, tRsp);
  }

 protected:
  using UuidList = std::vector<std::int64_t>;
  using RoomMsg = typename std::decay_t<decltype(typename Wire::RoomPush().vmsgs())>::value_type;
  static constexpr std::int64_t SECOND = 1000;

  // --- The table

  Club& miClub;
  const std::int64_t miScale;  // multiplies every stake and stack
  typename Records::RoomInfo miRoom;
  typename Records::BaseInfo& miBase = Records::Base(miRoom);
  google::protobuf::RepeatedPtrField<Seat>& miSeats = Records::Seats(miRoom);
  std::int64_t miFinishedHands = 0;
  // When another player's room starts, if the user doesn't get chips before.
  std::int64_t miOpeningTime = miClub.GetClock() + 30 * SECOND;
  // Moments of the club's clock. A pause postpones them.
  std::vector<std::int64_t> miDecideTimes;  // by seat position: when a player of the dealer's own decides
  std::int64_t miStateEnd = 0;              // the hand's state lasts at least until then
  std::int64_t miNextComer = 0;             // when a newcomer may take a free seat

  // A room with empty seats. The user's own has started; that of another player, whose guest the user is,
  // starts later (StartWhenDue).
  SeatedDealer(Club& aiClub, int aiSeats)
      : miClub(aiClub), miScale(aiClub.GetOptions().miScale * aiClub.GetChipUnit()), miDecideTimes(aiSeats) {
    miBase.set_sroomname("Practice");
    const bool tIsGuest = miClub.GetOptions().miRole == Role::Guest;
    const Club::User& tOther = miClub.GetMembers()[1];  // the first one is the house, which deals
    *miBase.mutable_stcreateuserbaseinfo() = tIsGuest ? tOther : *miClub.GetUser(miClub.GetUuid());
    miBase.set_ecreateroomtype(0);
    miBase.set_bstartedgame(!tIsGuest);
    miBase.set_lstarttime(miClub.GetClock());
    miBase.set_bpausedgame(0);
    miBase.set_bclosedgame(0);
    miBase.set_bbuyincontrol(0);
    while (miSeats.size() < aiSeats) miSeats.Add()->mutable_stuserinfo()->set_uuid(0);
  }

  virtual void SitDown(int aiPos, const Club::User& aiUser) = 0;
  virtual bool IsDeciding(const Seat& aiSeat) const = 0;                  // its countdown runs
  virtual bool IsWelcome(std::int64_t /*aiUuid*/) const { return true; }  // false: was kicked
  virtual void CompleteMsg(RoomMsg&) const {}                             // with what only this game tells

  // Another player's room starts soon after the user has got chips there, or else at miOpeningTime.
  void StartWhenDue() {
    if (miBase.bstartedgame()) return;
    if (GetStacks(miClub.GetUuid()) > 0)
      miOpeningTime = std::min(miOpeningTime, miClub.GetClock() + 4 * SECOND);
    if (miClub.GetClock() < miOpeningTime) return;
    miBase.set_bstartedgame(1);
    miBase.set_lstarttime(miClub.GetClock());
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_START);
  }
  bool IsRunning() const { return miBase.bstartedgame() && !miBase.bpausedgame() && !miBase.bclosedgame(); }

  // --- Seats

  Seat& GetSeat(int aiPos) { return miSeats[aiPos]; }
  const Seat& GetSeat(int aiPos) const { return miSeats[aiPos]; }
  int GetPos(std::int64_t aiUuid) const {  // -1 for who has no seat
    for (int tPos = 0; aiUuid > 0 && tPos < miSeats.size(); ++tPos) {
      if (GetSeat(tPos).stuserinfo().uuid() == aiUuid) return tPos;
    }
    return -1;
  }
  std::vector<int> GetFreeSeats() const {
    std::vector<int> tFree;
    for (int tPos = 0; tPos < miSeats.size(); ++tPos) {
      if (GetSeat(tPos).stuserinfo().uuid() <= 0) tFree.push_back(tPos);
    }
    return tFree;
  }
  Seat& TakeSeat(int aiPos, const Club::User& aiUser) {
    Seat& tSeat = GetSeat(aiPos);
    tSeat.Clear();
    *tSeat.mutable_stuserinfo() = aiUser;
    tSeat.set_lremainstacks(0);
    tSeat.set_idelaycost(10);      // diamonds
    tSeat.set_idelaytimeunit(15);  // seconds
    return tSeat;
  }
  void LeaveSeat(int aiPos) {
    Seat& tSeat = GetSeat(aiPos);
    const std::int64_t tUuid = tSeat.stuserinfo().uuid();
    miClub.GetWallets().NoteTaken(tUuid, tSeat.lremainstacks() + TakeNextStacks(tUuid));
    const Seat tLeft = tSeat;
    tSeat.Clear();
    tSeat.mutable_stuserinfo()->set_uuid(0);
    miNextComer = miClub.GetClock() + 5 * SECOND;
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, aiPos, &tLeft);
  }
  // Now and then one of the club's players comes; never the first member, which is the house. As long as the
  // user has no seat, one stays free for him.
  void SeatANewcomer() {
    if (miClub.GetClock() < miNextComer) return;
    miNextComer = miClub.GetClock() + 2 * SECOND;
    const std::vector<int> tFree = GetFreeSeats();
    const std::size_t tKept = GetPos(miClub.GetUuid()) < 0 ? 1 : 0;
    if (tFree.size() <= tKept) return;
    const auto tMayCome = [this](const auto& aiUser) {
      return GetPos(aiUser.uuid()) < 0 && IsWelcome(aiUser.uuid());
    };
    const auto& tMembers = miClub.GetMembers();
    const auto tComer = std::find_if(tMembers.begin() + 1, tMembers.end(), tMayCome);
    if (tComer == tMembers.end()) return;
    SitDown(tFree.back(), *tComer);
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, tFree.back());
  }

  // --- Chips

  // Sells chips at any time: who is in the hand gets them with the next one, by BringNextStacks.
  Seat& SellStacks(std::int64_t aiUuid, std::int64_t aiStacks) {
    if (!IsInHand(aiUuid)) return AddStacks(aiUuid, aiStacks);
    miNextStacks[aiUuid] += aiStacks;
    return NoteBuyIn(aiUuid, aiStacks);
  }
  // Sells chips between two hands, or to who has just sat down: they are on the stack at once.
  Seat& AddStacks(std::int64_t aiUuid, std::int64_t aiStacks) {
    Seat& tSeat = NoteBuyIn(aiUuid, aiStacks);
    tSeat.set_lremainstacks(tSeat.lremainstacks() + aiStacks);
    return tSeat;
  }
  void BringNextStacks() {
    for (Seat& tSeat : miSeats) {
      if (const std::int64_t tStacks = TakeNextStacks(tSeat.stuserinfo().uuid()))
        tSeat.set_lremainstacks(tSeat.lremainstacks() + tStacks);
    }
  }
  // Whether a player has let the seconds pass in which he had to buy the chips that the room demands. Who
  // waits for the creator's approval has bought in time.
  bool IsBuyInOverdue(const Seat& aiSeat, int aiSeconds) const {
    return !aiSeat.bwaitingbuyinconfirmation() &&
           miClub.GetClock() >= aiSeat.lforcedbuyinentertime() + aiSeconds * SECOND;
  }
  void TellOfBuyIn(std::int64_t aiUuid) {  // of the user's own purchase the answer tells
    if (aiUuid != miClub.GetUuid()) Tell(Tavorin_pb::GAME_ROOM_MESSAGE_BUYIN, GetPos(aiUuid));
  }
  // Throws if the table hasn't as many chips as were bought and not taken away: play only moves them.
  // aiBeside: how many a jackpot has gained.
  void CheckChips(std::int64_t aiBeside = 0) const {
    std::int64_t tFound = aiBeside;
    for (const auto& [tUuid, tStacks] : miNextStacks) tFound += tStacks;
    for (const Seat& tSeat : miSeats) {
      if (tSeat.lremainstacks() < 0) {
        throw std::logic_error(fmt::format("hand {}: {} has {} chips", miRoom.lgamehandid(),
                                           tSeat.stuserinfo().strnick(), tSeat.lremainstacks()));
      }
      tFound += tSeat.lremainstacks();
    }
    if (const std::int64_t tExpected = miClub.GetWallets().GetChipsAtTable(); tFound != tExpected) {
      throw std::logic_error(fmt::format("hand {}: {} chips at the table, {} were bought",
                                         miRoom.lgamehandid(), tFound, tExpected));
    }
  }

  // --- Pushes

  // The room as it is now. With aiIsStateChange it is in a new state, and aiUuids are the players that take
  // part in that. Otherwise they are those whose turn has just ended or begun. The client looks at their
  // seats for what is new.
  void PushState(const UuidList& aiUuids, bool aiIsStateChange) {
    typename Wire::StateChange tPush;
    miStateEnd = std::max(miStateEnd, miClub.GetClock() + SECOND);  // what the client takes to play it
    miRoom.set_bstatechange(aiIsStateChange);
    Wire::RoomIn(tPush) = miRoom;
    tPush.mutable_vuuid()->Add(aiUuids.begin(), aiUuids.end());
    miClub.Push(Wire::StateChangeCommand, tPush);
  }
  // What has happened in the room, a GAME_ROOM_MESSAGE, and at which seat. aiFrom is the seat as it was
  // before its player left it; null: nobody has left.
  void Tell(int aiMessageType, int aiPos = 0, const Seat* aiFrom = nullptr) {
    typename Wire::RoomPush tPush;
    RoomMsg& tMsg = *tPush.add_vmsgs();
    tMsg.set_egamemessagetype(aiMessageType);
    Wire::RoomIn(tMsg) = miRoom;
    tMsg.set_ipos(aiPos);
    *tMsg.mutable_stfromuser() = aiFrom ? *aiFrom : GetSeat(aiPos);
    CompleteMsg(tMsg);
    miClub.Push(Wire::RoomPushCommand, tPush);
  }

  // --- Requests. A game calls each of these once, with its messages and the request's command. The answer's
  // command is the next number.

  template <class Message, class Rsp>
  void ServeEnter(int aiCommand) {
    miClub.On<Message>(aiCommand, [=, this](const Message&) {
      miClub.SetUserInside(true);
      const auto tFree = GetFreeSeats();
      // With miStakesUser the dealer gives the user a seat, and chips, without being asked.
      if (miClub.GetOptions().miStakesUser && GetPos(miClub.GetUuid()) < 0 && !tFree.empty())
        SitDown(tFree.front(), *miClub.GetUser(miClub.GetUuid()));
      ReplyWithRoom<Rsp>(aiCommand + 1);
    });
  }
  template <class Message, class Rsp>
  void ServeRoomInfo(int aiCommand) {
    miClub.On<Message>(aiCommand, [=, this](const Message& aiRequest) {
      if (!miClub.RefusesRoom<Rsp>(aiCommand, aiRequest.lgameroomid())) ReplyWithRoom<Rsp>(aiCommand + 1);
    });
  }
  template <class Message, class Rsp>
  void ServeSitDown(int aiCommand) {
    miClub.On<Message>(aiCommand, [=, this](const Message& aiRequest) {
      const bool tIsFree =
          std::ranges::count(GetFreeSeats(), aiRequest.iseat()) > 0 && GetPos(miClub.GetUuid()) < 0;
      if (tIsFree) SitDown(aiRequest.iseat(), *miClub.GetUser(miClub.GetUuid()));
      ReplyWithRoom<Rsp>(aiCommand + 1, tIsFree ? 0 : TavorinCommon_pb::ERROR_CODE_TYPE_ROOM_NO_ENTRY);
    });
  }
  template <class Message, class Rsp>
  void ServeDelay(int aiCommand) {
    miClub.On<Message>(aiCommand, [=, this](const Message& aiRequest) {
      miClub.Reply(aiCommand + 1, BuyTime<Rsp>(aiRequest.lbettingid()));
    });
  }
  template <class Message, class Rsp>
  void ServePause(int aiCommand) {
    miClub.On<Message>(aiCommand, [=, this](const Message& aiRequest) {
      miClub.Reply(aiCommand + 1, OfRoom<Rsp>());
      Pause(aiRequest.bpausegame() > 0);
    });
  }
  template <class Message, class Rsp>
  void ServeBuyInControl(int aiCommand) {
    miClub.On<Message>(aiCommand, [=, this](const Message& aiRequest) {
      miClub.Reply(aiCommand + 1, OfRoom<Rsp>());
      const bool tIsOn = aiRequest.bbuyincontrol() > 0;
      miBase.set_bbuyincontrol(tIsOn);
      Tavorin_pb::SCBuyinControlMsg tPush;
      auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
      tMsg.set_ebuyincontrolmessagetypedeny(tIsOn ? Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE
                                                  : Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE);
      Wire::BaseIn(tMsg) = miBase;
      miClub.Push(TavorinCmd_pb::Cmd_SCBuyinControlMsg, tPush);
    });
  }

 private:
  // Moves the times of the hand, of demanded buy-ins, and of the next newcomer.
  void Postpone(std::int64_t aiMilliseconds) {
    miStateEnd += aiMilliseconds;
    miNextComer += aiMilliseconds;
    for (int tPos = 0; tPos < miSeats.size(); ++tPos) {
      Seat& tSeat = GetSeat(tPos);
      if (tSeat.stuserinfo().uuid() <= 0) continue;
      miDecideTimes[tPos] += aiMilliseconds;
      Records::SetActionTime(tSeat, Records::ActionTime(tSeat) + aiMilliseconds);
      tSeat.set_lplacingentertime(Records::ActionTime(tSeat));  // where the client reads it after a pause
      tSeat.set_lforcedbuyinentertime(tSeat.lforcedbuyinentertime() + aiMilliseconds);
    }
  }
  Seat& NoteBuyIn(std::int64_t aiUuid, std::int64_t aiStacks) {
    Seat& tSeat = GetSeat(GetPos(aiUuid));
    tSeat.set_lbuyintime(miClub.GetClock());
    miClub.GetWallets().NoteBought(aiUuid, aiStacks);
    return tSeat;
  }
  template <class Rsp>  // for the user's decision, with diamonds
  Rsp BuyTime(std::int64_t aiBettingId) {
    const int tPos = GetPos(miClub.GetUuid());
    if (tPos < 0 || !IsDeciding(GetSeat(tPos)) || aiBettingId != GetSeat(tPos).lbettingid()) {
      return OfRoom<Rsp>(TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
    }
    Seat& tSeat = GetSeat(tPos);
    if (!miClub.GetWallets().PayDiamonds(tSeat.idelaycost()))
      return OfRoom<Rsp>(TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
    tSeat.set_idelaytotaltimes(tSeat.idelaytotaltimes() + 1);
    tSeat.set_idelayduration(tSeat.idelayduration() + tSeat.idelaytimeunit());
    auto tRsp = OfRoom<Rsp>();
    *tRsp.mutable_stuserbaseinfonet() = tSeat.stuserinfo();
    tRsp.set_lacttime(Records::ActionTime(tSeat));
    tRsp.set_idelaytotaltimes(tSeat.idelaytotaltimes());
    tRsp.set_idelaylong(tSeat.idelayduration());
    tRsp.set_idelaycost(tSeat.idelaycost());
    tRsp.set_idelaysingletime(tSeat.idelaytimeunit());
    return tRsp;
  }
};

}  // namespace tableclient
