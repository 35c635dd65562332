// An open cowboy table, upright or in landscape, and the server's side of it: a room that a test changes and
// then tells the client of, in packets.
#pragma once

#include "comm/desk/gamedeskmgr.h"
#include "cowboypoker/cowboypag.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "hub.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/stage.h"
#include "support/testclient.h"

namespace tableclient {

// The room here is separate from the client's own model, which Room() returns. Changes to it stay
// unknown to the client until Enter, Push, AnswerBet, AnswerRoomInfo or Tell sends a packet, and
// each of these holds a copy of the whole room, so several changes can arrive at once. Enter comes
// before anything that uses Desk or Room.
class CowboyTable : public TestClient {
 protected:
  using RoomInfo = TavorinCowBoy_pb::CowBoyGameRoomInfo;
  using User = TavorinCowBoy_pb::CowBoyUserGameInfoNet;
  static constexpr std::int64_t Local_RoomId = 7000;
  static constexpr std::int64_t Local_Self = 1001;
  static constexpr std::int64_t Local_Creator = 900;

  // Hand 1 is being dealt; every cell pays even money and takes 1000 chips.
  CowboyTable() {
    Base().set_lgameroomid(Local_RoomId);
    Base().set_sgameroomname("Ranch");
    Base().mutable_stcreaterbaseinfonet()->set_uuid(Local_Creator);
    Base().set_imaxplayernumber(50);
    Base().set_lbetduration(15000);
    Base().set_llimitred(100);
    // Both ends of the range get a cell.
    for (int tPosition = TavorinCommon_pb::BET_POSITION_MIN; tPosition <= TavorinCommon_pb::BET_POSITION_MAX;
         ++tPosition) {
      auto& tCell = *Base().mutable_stcowboyoddsandlimitinfos()->add_vcowboyoddsandlimitinfo();
      tCell.set_ebetposition(tPosition);
      tCell.set_iodd(100);
      // In hundredths like all amounts: 100000 are the 1000 chips.
      tCell.set_ibetupperlimit(100000);
    }
    miRoom.set_ihandid(1);
    miRoom.set_egamestate(TavorinCowBoy_pb::GAME_STATE_PREFLOP);
    Cards({0, -1, -1, -1, -1}, {-1, -1}, {-1, -1});
  }

  // The server's room. Amounts are in hundredths.
  TavorinCowBoy_pb::CowBoyGameRoomBaseInfo& Base() { return *miRoom.mutable_stcowboygameroombaseinfo(); }
  // Even a mere look at a user's data joins him, and the number of players in the room's base
  // follows the list.
  User& UserOf(std::int64_t aiUuid) {  // joins the one who hasn't
    for (User& tUser : *miRoom.mutable_vcowboyusergameinfonet()) {
      if (tUser.stuserbaseinfonet().uuid() == aiUuid) return tUser;
    }
    User& tUser = *miRoom.add_vcowboyusergameinfonet();
    tUser.mutable_stuserbaseinfonet()->set_uuid(aiUuid);
    tUser.mutable_stuserbaseinfonet()->set_strnick("user" + std::to_string(aiUuid));
    Base().set_ijoinedplayernumber(miRoom.vcowboyusergameinfonet_size());
    return tUser;
  }
  void Pay(std::int64_t aiUuid, std::int64_t aiChips) {
    // A negative amount takes chips away, which is how Bet uses it. Nothing stops at zero, so a
    // user needs chips before he bets: paid 5000, he has 3000 left after a bet of 2000.
    UserOf(aiUuid).set_lremainchip(UserOf(aiUuid).lremainchip() + aiChips);
  }
  void Bet(std::int64_t aiUuid, int aiPosition, std::int64_t aiChip) {
    Pay(aiUuid, -aiChip);
    // Each bet is entered twice, with the user and in the totals of the table. If two users put
    // 1000 and 2000 on one cell, each has his own sum, and the table has 3000 made of two bets.
    for (auto* tBets : {UserOf(aiUuid).mutable_stcowboybetinfos(), miRoom.mutable_stcowboybetinfos()}) {
      auto& tCells = *tBets->mutable_vcowboybetinfo();
      const auto tFound =
          std::ranges::find(tCells, aiPosition, &TavorinCowBoy_pb::CowBoyBetInfo::ebetposition);
      // The first bet on a cell adds its entry, and later ones add to it.
      auto& tCell = tFound == tCells.end() ? *tCells.Add() : *tFound;
      tCell.set_ebetposition(aiPosition);
      tCell.add_vbets(aiChip);
      tCell.set_lbet(tCell.lbet() + aiChip);
    }
  }
  void Cards(const std::vector<int>& aiBoard, const std::vector<int>& aiBoy, const std::vector<int>& aiCow) {
    // Assign replaces the whole list, so nothing of the previous cards remains.
    miRoom.mutable_vtablecards()->Assign(aiBoard.begin(), aiBoard.end());
    miRoom.mutable_vcowboycards()->Assign(aiBoy.begin(), aiBoy.end());
    miRoom.mutable_vcowcards()->Assign(aiCow.begin(), aiCow.end());
  }
  void NextHand() {
    // Bets, winning cells and cards go, while the users and their chips stay. The game's state
    // stays too until the next Push sets it, and the client hears of the new hand no sooner.
    miRoom.set_ihandid(miRoom.ihandid() + 1);
    miRoom.clear_stcowboybetinfos();
    miRoom.clear_vwinbetposition();
    for (User& tUser : *miRoom.mutable_vcowboyusergameinfonet()) tUser.clear_stcowboybetinfos();
    Cards({0, -1, -1, -1, -1}, {-1, -1}, {-1, -1});
  }

  // Starts the client unless the test has, and enters. The first screens open with the next frame.
  gamedeskcowboy& Enter(bool aiIsLandscape = false, int aiLanguage = G_LANGUAGE_ENGLISH) {
    // A test that needs another screen size or setting calls Start itself beforehand.
    if (!miClient) Start({1080, 1920});
    // Has to be set before the game starts, so that the table opens the right way round.
    cowboy::SetCowBoyIsLandscape(aiIsLandscape);
    StartGame(GAME_TYPE_COWBOY, Local_RoomId, aiLanguage);
    // The answer carries the room as it stands now, so users, chips and bets that were added
    // before Enter are there from the first frame.
    Receive(TavorinCmd_pb::Cmd_SCEnterCowBoyGameRoomRsp,
            WithRoom<TavorinCowBoy_pb::SCEnterCowBoyGameRoomRsp>());
    return Desk();
  }
  // Looks the desk up anew on each call, so it gives the present one even after the client has
  // replaced it.
  gamedeskcowboy& Desk() { return dynamic_cast<gamedeskcowboy&>(*G_Hub->GetGameDesk(Local_RoomId)); }
  gameroomcowboy& Room() { return *Desk().GetGameRoom(); }

  // The packets.
  template <class Message>
  Message WithRoom() const {
    // A copy, so what the test changes later doesn't alter a packet already made.
    Message tMessage;
    *tMessage.mutable_stcowboygameroominfo() = miRoom;
    return tMessage;
  }
  template <class Answer>
  Answer AnswerWithRoom(int aiErrCode = 0) const {
    auto tAnswer = WithRoom<Answer>();
    tAnswer.set_lgameroomid(Local_RoomId);
    // The room goes along even with an error code.
    tAnswer.set_eerrcode(aiErrCode);
    return tAnswer;
  }
  void Push(int aiGameState, bool aiIsStateChange = true) {
    // The state is kept in the room, so later answers and messages carry it too.
    miRoom.set_egamestate(aiGameState);
    miRoom.set_isroomstatechange(aiIsStateChange);
    // Betting time runs from the moment the state changes. A batch of bets during betting keeps
    // the old start, or the 15000 milliseconds would begin again with each batch.
    if (aiGameState == TavorinCowBoy_pb::GAME_STATE_BETTING && aiIsStateChange)
      miRoom.set_lbetstarttime(miHost.miClock);
    Receive(TavorinCmd_pb::Cmd_SCCowBoyGameRoomStateChange,
            WithRoom<TavorinCowBoy_pb::SCCowBoyGameRoomStateChange>());
  }
  // Tells of new bets while betting goes on, without a change of state.
  void PushBatch() { Push(TavorinCowBoy_pb::GAME_STATE_BETTING, false); }
  // aiSeqNo is the number of the request that this answers.
  void AnswerBet(std::int64_t aiSeqNo, int aiErrCode = 0) {
    Receive(TavorinCmd_pb::Cmd_SCBetInCowBoyGameRoomRsp,
            AnswerWithRoom<TavorinCowBoy_pb::SCBetInCowBoyGameRoom>(aiErrCode), aiSeqNo);
  }
  void AnswerRoomInfo(int aiErrCode = 0, std::int64_t aiSeqNo = 0) {
    Receive(TavorinCmd_pb::Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp,
            AnswerWithRoom<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>(aiErrCode), aiSeqNo);
  }
  std::int64_t AskToTurn() {  // as the menu does
    const std::int64_t tSeqNo = cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room());
    // The room remembers the number of this request. Give the returned number to AnswerRoomInfo,
    // so that the client can tell this answer from that to any other request for the room.
    Room().SetRotationRequest(tSeqNo);
    return tSeqNo;
  }
  void Tell(int aiKind, std::int64_t aiAbout = 0, int aiCreditFrozen = 0, const std::string& aiText = "") {
    TavorinCowBoy_pb::SCSystemCowBoyGameRoomMsg tPush;
    // The room is assigned first because the assignment replaces the whole message and would wipe
    // out fields set before it.
    auto& tMsg = *tPush.add_vmsgs() = WithRoom<TavorinCowBoy_pb::CowBoyGameRoomMsg>();
    tMsg.set_egamemessagetype(aiKind);
    // With 0 the message has no user at all, rather than one whose number is 0.
    if (aiAbout != 0) tMsg.mutable_stfromuser()->mutable_stuserbaseinfonet()->set_uuid(aiAbout);
    tMsg.set_biscreditfrozen(aiCreditFrozen);
    tMsg.set_smsg(aiText);
    Receive(TavorinCmd_pb::Cmd_SCSystemCowBoyGameRoomMsg, tPush);
  }

  RoomInfo miRoom;
};

}  // namespace tableclient
