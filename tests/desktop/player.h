// A client of a few lines that plays at the stud dealer's table and keeps what it was told.
#pragma once

#include <functional>
#include <map>

#include <gtest/gtest.h>

#include "desktop/club/cipher.h"
#include "desktop/practicegames.h"
#include "desktop/stud/studdealer.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

// Holds the club in the same process but talks to it in serialized messages. Send passes a request
// on at once; what the dealer says is taken in only when a Frame runs, and then lies ready in
// miRoom and for Get.
class Player {
 public:
  static constexpr std::int64_t UUID = 880001;
  static constexpr const char* KEY = "key of the test";
  static constexpr const char* STATIC_KEY = "other key";

  explicit Player(std::uint32_t aiSeed = 1, RoomKind aiRoom = RoomKind::Plain)
      : miClub(
            {.miSeed = aiSeed, .miMinutes = 100'000, .miUuid = UUID, .miStakesUser = false, .miRoom = aiRoom},
            {KEY, STATIC_KEY}, GetPracticeGame("stud").miMakeDealer) {}

  template <class Message>
  void Send(int aiCommand, Message aiMessage) {
    aiMessage.set_uuid(UUID);
    // One row of numbers for all commands, beginning with 1.
    miClub.Request(aiCommand, aiMessage.SerializeAsString(), ++miSeqNo);
  }
  void Enter() { Send(TavorinCmd_pb::Cmd_CSEnterCrbGameRoom, TavorinCRB_pb::CSEnterCrbGameRoom()); }
  void SitDown(int aiPos = 3) {  // free when the table opens
    TavorinCRB_pb::CSSitDownCrbGameRoom tRequest;
    tRequest.set_iseat(aiPos);
    Send(TavorinCmd_pb::Cmd_CSSitDownCrbGameRoom, tRequest);
  }
  void BuyIn(std::int64_t aiStacks = 1000) {
    TavorinCRB_pb::CSCrbBuyBuyIn tRequest;
    tRequest.set_lstacks(aiStacks);
    tRequest.set_lclubid(-1);  // no club, as in a plain room
    Send(TavorinCmd_pb::Cmd_CSCrbBuyBuyIn, tRequest);
  }
  void Act(int aiType, std::int64_t aiStacks = 0, std::int64_t aiPotAnte = 0) {
    TavorinCRB_pb::CSCrbGameAction tRequest;
    tRequest.set_egameacttype(aiType);
    tRequest.set_lstacks(aiStacks);
    tRequest.set_lpotante(aiPotAnte);
    // The id comes from the last room push, so an action belongs to the turn that the player has
    // last heard of.
    tRequest.set_lbettingid(GetSelf().lbettingid());
    Send(TavorinCmd_pb::Cmd_CSCrbGameAction, tRequest);
  }

  // Takes what the dealer says within this time, a frame of 100 ms at a time.
  void Wait(std::int64_t aiMilliseconds) {
    // Whole frames only: 250 ms become three frames, or 300 ms.
    for (const std::int64_t tEnd = miClock + aiMilliseconds; miClock < tEnd;) Frame();
  }
  // The same until the hand enters a state.
  void WaitFor(int aiRoomState) {
    // Runs at least one frame and asks for a fresh change, so a state that already stands does not
    // count and the next entry into it is awaited.
    do {
      Frame();
      // Measured from the last change of state and not from the call, so a long wait across many
      // states is fine. A failure leaves only this method; the calling test goes on.
      ASSERT_LT(miClock, miStateTime + 120'000) << "the table stands still";
    } while (!miIsStateNew || miRoom.ecrbroomgamestate() != aiRoomState);
  }
  void Frame() {
    miIsStateNew = false;
    for (const auto& tBytes : miClub.Update(miClock += 100)) Take(tBytes);
  }
  void Take(const std::string& aiBytes) {
    TavorinCommon_pb::Package tPackage;
    ASSERT_TRUE(tPackage.ParseFromString(aiBytes));
    // The answer to a reconnect is under the other key; with the wrong one the body would not
    // parse.
    const bool tIsStatic = tPackage.ecmd() == TavorinCmd_pb::Cmd_SCReconnectRsp;
    // Each command keeps its latest body only, so a second message of the same command in one
    // frame replaces the first.
    miBodies[tPackage.ecmd()] = Cipher(tPackage.body(), tIsStatic ? STATIC_KEY : KEY);
    if (tPackage.ecmd() != TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange) return;
    const auto tPush = Get<TavorinCRB_pb::SCCrbGameRoomStateChange>(tPackage.ecmd());
    miRoom = tPush.stcrbgameroominfo();
    if (miRoom.bstatechange()) {
      miIsStateNew = true;
      miStateTime = miClock;
    }
    // Called after miRoom is set, so the callback can already use GetSelf and Act on the new
    // state.
    if (miOnPush) miOnPush(tPush);
  }
  // The last message of a command.
  template <class Message>
  Message Get(int aiCommand) {
    Message tMessage;
    // The check for the key comes first, so a missing command adds no empty entry to the map. The
    // test then fails but runs on with an empty message.
    EXPECT_TRUE(miBodies.contains(aiCommand) && tMessage.ParseFromString(miBodies[aiCommand])) << aiCommand;
    return tMessage;
  }
  TavorinCRB_pb::CrbUserGameInfoNet GetSelf() const {
    for (const auto& tSeat : miRoom.vcrbusergameinfonet()) {
      if (tSeat.stuserinfo().uuid() == UUID) return tSeat;
    }
    // Before the player sits, or before the first push, this is an empty seat whose numbers are 0.
    return {};
  }
  // The three requests go out without a frame between them; their answers are taken in while
  // waiting for the betting.
  void JoinHand() {
    Enter();
    SitDown();
    BuyIn();
    WaitFor(TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_BET);
  }

  Club miClub;
  std::int64_t miClock = 0;
  std::int64_t miStateTime = 0;
  bool miIsStateNew = false;
  TavorinCRB_pb::CrbGameRoomInfo miRoom;  // of the last push
  std::map<int, std::string> miBodies;
  std::function<void(const TavorinCRB_pb::SCCrbGameRoomStateChange&)> miOnPush;

 private:
  std::int64_t miSeqNo = 0;
};

}  // namespace tableclient
