// What the cowboy dealer answers, and what it tells the room. OfRoom makes an answer that names the room,
// with an error code or 0; WithRoom puts the room's record into it.
#include "desktop/cowboy/cowboydealer.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

// The game has no request of its own for entering.
Dealer::Request CowboyDealer::GetEnterRequest() const {
  Tavorin_pb::CSEnterGameRoom tRequest;
  tRequest.set_uuid(miClub.GetUuid());
  tRequest.set_lgameroomid(Club::ROOM_ID);
  return {Cmd_CSEnterGameRoom, tRequest.SerializeAsString()};
}

CowboyDealer::RoomInfo CowboyDealer::GetRoom() const {
  RoomInfo tRoom = miRoom;
  tRoom.mutable_stcowboygameroombaseinfo()->set_ijoinedplayernumber(miRoom.vcowboyusergameinfonet_size());
  Player& tOwn = *tRoom.mutable_stselfcowboyusergameinfonet();
  if (const Player* tJoined = GetPlayer(miClub.GetUuid())) tOwn = *tJoined;
  *tOwn.mutable_stuserbaseinfonet() = *miClub.GetUser(miClub.GetUuid());
  return tRoom;
}

void CowboyDealer::Listen() {
  miClub.On<Tavorin_pb::CSEnterGameRoom>(Cmd_CSEnterGameRoom, [this](const auto&) {
    // A user for whom the dealer buys in joins at once, but not the creator: he holds the bank.
    if (miClub.IsStaked(miClub.GetUuid()) && !IsUsersRoom()) Join(*miClub.GetUser(miClub.GetUuid()));
    miClub.SetUserInside(true);
    miClub.Reply(Cmd_SCEnterCowBoyGameRoomRsp, WithRoom(OfRoom<SCEnterCowBoyGameRoomRsp>()));
  });
  miClub.On<CSLeaveCowBoyRoom>(Cmd_CSLeaveCowBoyRoom, [this](const auto&) {
    miClub.SetUserInside(false);
    StandUp(miClub.GetUuid());  // with open bets, after the result
  });
  miClub.On<CSGetCowBoyGameRoomInfoByRoomID>(
      Cmd_CSGetCowBoyGameRoomInfoByRoomID, [this](const auto& aiRequest) {
        using Rsp = SCGetCowBoyGameRoomInfoByRoomIDRsp;
        if (miClub.RefusesRoom<Rsp>(Cmd_CSGetCowBoyGameRoomInfoByRoomID, aiRequest.lroomid())) return;
        auto tRsp = WithRoom(OfRoom<Rsp>());
        if (aiRequest.has_type()) tRsp.set_type(aiRequest.type());  // tells the client what it asked for
        miClub.Reply(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tRsp);
      });
  miClub.On<CSCowboyHorizontalScreenLog>(Cmd_CSCowboyHorizontalScreenLog, [this](const auto&) {
    miClub.Reply(Cmd_SCCowboyHorizontalScreenLogRsp, OfRoom<SCCowboyHorizontalScreenLogRsp>());
  });
  miClub.On<CSCancelCowBoyGame>(Cmd_CSCancelCowBoyGame, [this](const auto&) {
    miClub.Reply(Cmd_SCCancelCowBoyGameRsp,
                 OfRoom<SCCancelCowBoyGameRsp>(IsUsersRoom() ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
    if (IsUsersRoom()) Dismiss();
  });
  miClub.On(Cmd_CSJoinCowBoyGame, this, &CowboyDealer::OnJoin);
  miClub.On(Cmd_CSStandUpCowBoyGameRoom, this, &CowboyDealer::OnStandUp);
  miClub.On(Cmd_CSBetInCowBoyGameRoom, this, &CowboyDealer::OnBet);
}

void CowboyDealer::OnJoin(const CSJoinCowBoyGameRoom&) {
  Join(*miClub.GetUser(miClub.GetUuid()));
  miClub.Reply(Cmd_SCJoinCowBoyGameRsp, WithRoom(OfRoom<SCJoinCowBoyGameRoomRsp>()));
}

void CowboyDealer::OnStandUp(const CSStandUpCowBoyGameRoom&) {
  const Player* tOwn = GetPlayer(miClub.GetUuid());
  const bool tMustStay = tOwn && HasOpenBets(*tOwn);
  if (!tMustStay) StandUp(miClub.GetUuid());
  miClub.Reply(Cmd_SCStandUpCowBoyGameRoomRsp,
               OfRoom<SCStandUpCowBoyGameRoomRsp>(tMustStay ? ERROR_CODE_TYPE_BEYOND_THE_LIMIT : 0));
}

void CowboyDealer::OnBet(const CSBetInCowBoyGameRoom& aiRequest) {
  const Fate tFate = miBetFate();  // a test may have the bet refused, or its answer late or lost
  Player* tOwn = GetPlayer(miClub.GetUuid());
  const bool tIsInTime = miRoom.egamestate() == GAME_STATE_BETTING && aiRequest.ihandid() == miRoom.ihandid();
  const int tError = tFate.miRefusal != 0 ? tFate.miRefusal
                     : !tIsInTime         ? ERROR_CODE_TYPE_BET_TIMEOUT_FAIL
                     : !tOwn              ? ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY  // has not joined
                                          : Bet(*tOwn, aiRequest.stcowboybetinfos());
  if (tFate.miIsLost) return;
  miClub.ReplyLater(tFate.miDelay, Cmd_SCBetInCowBoyGameRoomRsp,
                    WithRoom(OfRoom<SCBetInCowBoyGameRoom>(tError)));
}

void CowboyDealer::PushState(bool aiIsStateChange) {
  if (!miClub.IsUserInside()) return;  // spares a copy of the room in all hands played before he comes
  auto tPush = WithRoom(SCCowBoyGameRoomStateChange());
  tPush.mutable_stcowboygameroominfo()->set_isroomstatechange(aiIsStateChange);
  miClub.Push(Cmd_SCCowBoyGameRoomStateChange, tPush);
}

void CowboyDealer::Tell(int aiMessageType, std::int64_t aiAbout, const std::string& aiText) {
  if (!miClub.IsUserInside()) return;
  SCSystemCowBoyGameRoomMsg tPush;
  CowBoyGameRoomMsg& tMsg = *tPush.add_vmsgs() = WithRoom(CowBoyGameRoomMsg());
  tMsg.set_egamemessagetype(aiMessageType);
  if (const Club::User* tUser = miClub.GetUser(aiAbout))
    *tMsg.mutable_stfromuser()->mutable_stuserbaseinfonet() = *tUser;
  tMsg.set_smsg(aiText);
  miClub.Push(Cmd_SCSystemCowBoyGameRoomMsg, tPush);
}

}  // namespace tableclient
