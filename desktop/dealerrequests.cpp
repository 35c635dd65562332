// What the practice dealer answers to each request of the client.
#include <algorithm>

#include "desktop/dealer.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"
#include "proto/TavorinHttpClub.pb.h"
#include "proto/TavorinHttpUser.pb.h"

using namespace TavorinCRB_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinHttpBillCRB_pb;
using namespace TavorinHttpClub_pb;
using namespace TavorinHttpUser_pb;
using namespace TavorinHttp_pb;
using namespace Tavorin_pb;

namespace {
// An answer about the room, for those that name it; without an error the request has succeeded.
template <class Rsp>
Rsp OfRoom(int aiError = 0) {
  Rsp tRsp;
  tRsp.set_eerrcode(aiError);
  // The answers differ in how they name the room: some have lgameroomid, some lroomid, some
  // neither. Each check compiles its setter just for the types that have the field, so one
  // template serves them all.
  if constexpr (requires { tRsp.lgameroomid(); }) tRsp.set_lgameroomid(Dealer::ROOM_ID);
  if constexpr (requires { tRsp.lroomid(); }) tRsp.set_lroomid(Dealer::ROOM_ID);
  return tRsp;
}
}  // namespace

// Takes the number that Request stored in miSeqNo, so it belongs inside the handling of that
// request. Packets are appended, so the order of the calls in a handler is the order in the queue.
void Dealer::Reply(int aiCommand, const google::protobuf::MessageLite& aiMessage) {
  miPackets.push_back(Wrap(aiCommand, aiMessage.SerializeAsString(), miSeqNo));
}

void Dealer::Reconnect() {
  // Nobody asked for this packet. Without the reset it would carry the number of the last request.
  miSeqNo = 0;
  Reply(Cmd_SCReconnectRsp, OfRoom<SCReconnectRsp>());
}

// --- The room

template <>
void Dealer::Answer(const CSEnterCrbGameRoom&) {
  miIsUserInside = true;
  const auto tFree = GetFreeSeats();
  // Entering again keeps the seat that the user has, and at a full table the user just stays
  // standing. The test for an empty list must come before front().
  if (miOptions.miStakesUser && GetPos(miOptions.miUuid) < 0 && !tFree.empty()) {
    SitDown(tFree.front(), *GetUser(miOptions.miUuid));
  }
  // The room is copied after the seating, so that the answer includes what SitDown changed.
  auto tRsp = OfRoom<SCEnterCrbGameRoomRsp>();
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  Reply(Cmd_SCEnterCrbGameRoomRsp, tRsp);
}

template <>
void Dealer::Answer(const CSGetCrbGameRoomInfoByRoomId&) {
  auto tRsp = OfRoom<SCGetCrbGameRoomInfoByRoomIdRsp>();
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  Reply(Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, tRsp);
}

// Leaving gets no answer of its own. A user who stood by has no seat to give back.
template <>
void Dealer::Answer(const CSLeaveGameRoom&) {
  miIsUserInside = false;
  if (const int tPos = GetPos(miOptions.miUuid); tPos >= 0) StandUp(tPos);
}

template <>
void Dealer::Answer(const CSGetCrbGameRoomLeagueClubs&) {
  auto tRsp = OfRoom<SCGetCrbGameRoomLeagueClubsRsp>();
  auto& tClub = *tRsp.add_vclubbaseinfos();
  tClub.set_lclubid(CLUB_ID);
  tClub.set_sclubname(CLUB_NAME);
  Reply(Cmd_SCGetCrbGameRoomLeagueClubsRsp, tRsp);
}

template <>
void Dealer::Answer(const CSGetCrbStandByList&) {
  auto tRsp = OfRoom<SCGetCrbStandByListRsp>();
  // The user is the one person who can stand by here, so the list is empty while they sit.
  if (GetPos(miOptions.miUuid) < 0) *tRsp.add_vstandbysonline() = *GetUser(miOptions.miUuid);
  Reply(Cmd_SCGetCrbStandByListRsp, tRsp);
}

// --- The own seat

template <>
void Dealer::Answer(const CSSitDownCrbGameRoom& aiRequest) {
  const int tPos = aiRequest.iseat();
  // The seat number is the client's, so it is looked up among the free seats before anything uses
  // it as an index. One that is taken or out of range is not found, and a user who sits already
  // can't take a second seat.
  const bool tIsFree = std::ranges::count(GetFreeSeats(), tPos) > 0 && GetPos(miOptions.miUuid) < 0;
  if (tIsFree) SitDown(tPos, *GetUser(miOptions.miUuid));
  // A refusal carries the room as well, unchanged.
  auto tRsp = OfRoom<SCSitDownCrbGameRoomRsp>(tIsFree ? 0 : ERROR_CODE_TYPE_ROOM_NO_ENTRY);
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  Reply(Cmd_SCSitDownCrbGameRoomRsp, tRsp);
}

template <>
void Dealer::Answer(const CSCrbBuyBuyIn& aiRequest) {
  const auto& tBase = miRoom.stcrbgameroombaseinfo();
  const std::int64_t tStacks = aiRequest.lstacks();
  const int tPos = GetPos(miOptions.miUuid);
  int tError = 0;
  // The multiples count in tenths: a base of 200 and a least multiple of 15 give 200 * 15 / 10 =
  // 300. Multiplying first keeps the half that 15 / 10 would lose. Both limits are themselves
  // allowed, and a user without a seat gets the same error as a wrong amount.
  if (tPos < 0 || tStacks < tBase.lbasebuyin() * tBase.iminbuyinmultiple() / 10 ||
      tStacks > tBase.lbasebuyin() * tBase.imaxbuyinmultiple() / 10) {
    tError = ERROR_CODE_TYPE_THE_ILLEGAL_BUYING;
  } else if (tStacks > GetCoins()) {
    tError = ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;
  } else {
    BuyIn(tPos, tStacks);
  }
  auto tRsp = OfRoom<SCCrbBuyBuyInRsp>(tError);
  *tRsp.mutable_stcrbgameroominfo() = miRoom;
  Reply(Cmd_SCCrbBuyBuyInRsp, tRsp);
}

template <>
void Dealer::Answer(const CSStandUp&) {
  // The answer is queued first, so whatever StandUp queues comes after it. A user who has no seat
  // gets a success too.
  Reply(Cmd_SCStandUpRsp, OfRoom<SCStandUpRsp>());
  if (const int tPos = GetPos(miOptions.miUuid); tPos >= 0) StandUp(tPos);
}

template <>
void Dealer::Answer(const CSCrbGameAction& aiRequest) {
  const int tPos = GetPos(miOptions.miUuid);
  // This error stays for a user without a seat, for a betting id that isn't the seat's present
  // one, and for an act that the switch doesn't know.
  int tError = ERROR_CODE_TYPE_BET_TIMEOUT_FAIL;
  if (tPos >= 0 && aiRequest.lbettingid() == GetSeat(tPos).lbettingid()) {
    Seat& tSeat = GetSeat(tPos);
    switch (aiRequest.egameacttype()) {
      case CRB_GAME_ACT_TYPE_BET: tError = Bet(tSeat, aiRequest.lstacks(), aiRequest.lpotante()); break;
      case CRB_GAME_ACT_TYPE_FOLD: tError = Fold(tSeat); break;
      case CRB_GAME_ACT_TYPE_RAISE:
        // Raise is given the seat but no amount, so the client's figure has to be checked here.
        // With 100 in lbetstacks it must be exactly 300; 200 or 301 is refused and the seat stays
        // as it was.
        tError =
            aiRequest.lstacks() == 3 * tSeat.lbetstacks() ? Raise(tSeat) : ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
        break;
      default: break;
    }
  }
  auto tRsp = OfRoom<SCCrbGameActionRsp>(tError);
  tRsp.set_egameacttype(aiRequest.egameacttype());
  tRsp.set_lstacks(aiRequest.lstacks());
  tRsp.set_lpotante(aiRequest.lpotante());
  // Read after the decision, so it shows the chips that are left once a bet was taken. Without a
  // seat the position is -1 and must not reach GetSeat.
  tRsp.set_lremainstacks(tPos < 0 ? 0 : GetSeat(tPos).lremainstacks());
  tRsp.set_lbettingid(aiRequest.lbettingid());
  Reply(Cmd_SCCrbGameActionRsp, tRsp);
  // Follows the answer, and goes out just for an accepted decision. The false says that the room's
  // state is still the same one.
  if (tError == 0) PushState({miOptions.miUuid}, false);
}

template <>
void Dealer::Answer(const CSUseDelayItem& aiRequest) {
  auto tRsp = OfRoom<SCUseDelayItemRsp>();
  const int tPos = GetPos(miOptions.miUuid);
  // The test of the position comes first, since the other two read the seat. More time can be
  // bought only while this seat decides, and for the turn that the request names.
  if (tPos < 0 || !IsDeciding(GetSeat(tPos)) || aiRequest.lbettingid() != GetSeat(tPos).lbettingid()) {
    tRsp.set_eerrcode(ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  } else if (GetSeat(tPos).idelaycost() > miDiamonds) {
    tRsp.set_eerrcode(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
  } else {
    Seat& tSeat = GetSeat(tPos);
    // A price equal to the balance is still paid and leaves 0. Times and duration add up over the
    // uses: with a unit of 20, a second use brings the duration from 20 to 40 and the times from 1
    // to 2.
    miDiamonds -= tSeat.idelaycost();
    tSeat.set_idelaytotaltimes(tSeat.idelaytotaltimes() + 1);
    tSeat.set_idelayduration(tSeat.idelayduration() + tSeat.idelaytimeunit());
    *tRsp.mutable_stuserbaseinfonet() = tSeat.stuserinfo();
    tRsp.set_lacttime(tSeat.lacttime());
    tRsp.set_idelaytotaltimes(tSeat.idelaytotaltimes());
    // This is the whole extra time so far, while idelaysingletime below is what one use adds.
    tRsp.set_idelaylong(tSeat.idelayduration());
    tRsp.set_idelaycost(tSeat.idelaycost());
    tRsp.set_idelaysingletime(tSeat.idelaytimeunit());
  }
  Reply(Cmd_SCUseDelayItemRsp, tRsp);
}

// --- What the room's creator controls

template <>
void Dealer::Answer(const CSStartGame&) {
  // Starts nothing: the answer repeats the start time that the room already has.
  auto tRsp = OfRoom<SCStartGameRsp>();
  tRsp.set_lstarttime(miRoom.stcrbgameroombaseinfo().lstarttime());
  Reply(Cmd_SCStartGameRsp, tRsp);
}

template <>
void Dealer::Answer(const CSPauseCrbGame& aiRequest) {
  Reply(Cmd_SCPauseCrbGameRsp, OfRoom<SCPauseCrbGameRsp>());
  // Zero resumes the game, and a number above it pauses. The answer is already queued before Pause
  // acts.
  Pause(aiRequest.bpausegame() > 0);
}

template <>
void Dealer::Answer(const CSCancelGame&) {
  Reply(Cmd_SCCancelGameRsp, OfRoom<SCCancelGameRsp>());
  // Set before Tell, so that anything it takes from the room shows the game as closed.
  miRoom.mutable_stcrbgameroombaseinfo()->set_bclosedgame(1);
  Tell(GAME_ROOM_MESSAGE_OVER);
}

template <>
void Dealer::Answer(const CSForceStandup& aiRequest) {
  const int tPos = GetPos(aiRequest.lforcestandupuuid());
  // GetPos gives -1 for a stranger and 0 for the house, so only a position above 0 can be made to
  // stand up. The user's own seat is allowed here, unlike in a kick.
  Reply(Cmd_SCForceStandupRsp, OfRoom<SCForceStandupRsp>(tPos > 0 ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
  if (tPos <= 0) return;
  // Tell is given just the position, so it must come while the player still sits there.
  Tell(GAME_ROOM_MESSAGE_FORCE_STANDUP, tPos);
  StandUp(tPos);
}

template <>
void Dealer::Answer(const CSKickUserInGame& aiRequest) {
  const int tPos = GetPos(aiRequest.lkickuseruuid());
  // Neither the house, nor a stranger, nor the user can be kicked.
  const bool tIsGuest = tPos > 0 && aiRequest.lkickuseruuid() != miOptions.miUuid;
  Reply(Cmd_SCKickUserInGameRsp,
        OfRoom<SCKickUserInGameRsp>(tIsGuest ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
  if (!tIsGuest) return;
  // The list is part of the room, so the later copies of the room in the answers carry it too.
  miRoom.add_vkickeduserids(aiRequest.lkickuseruuid());
  Tell(GAME_ROOM_MESSAGE_KICK, tPos);
  StandUp(tPos);
}

template <>
void Dealer::Answer(const CSSetCrbBuyinControlState& aiRequest) {
  Reply(Cmd_SCSetCrbBuyinControlStateRsp, OfRoom<SCSetCrbBuyinControlStateRsp>());
  const bool tIsOn = aiRequest.bbuyincontrol() > 0;
  // Must come before the base info is copied into the push below, or the client would hear the old
  // setting.
  miRoom.mutable_stcrbgameroombaseinfo()->set_bbuyincontrol(tIsOn);
  SCBuyinControlMsg tPush;
  auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
  tMsg.set_ebuyincontrolmessagetypedeny(tIsOn ? BUYIN_CONTROL_MESSAGE_TYPE_ENABLE
                                              : BUYIN_CONTROL_MESSAGE_TYPE_DISABLE);
  *tMsg.mutable_stcrbgameroombaseinfo() = miRoom.stcrbgameroombaseinfo();
  Push(Cmd_SCBuyinControlMsg, tPush);
}

// --- Records

template <>
void Dealer::Answer(const CSGetCrbBillInfoByRoomID&) {
  auto tRsp = OfRoom<SCGetCrbBillInfoByRoomIDRsp>();
  FillBill(*tRsp.mutable_stcrbbillbaseinfonet());
  Reply(Cmd_SCGetCrbBillInfoByRoomIDRsp, tRsp);
}

template <>
void Dealer::Answer(const CSGetCrbBillInfoByBillID&) {
  // The id in the request isn't looked at: there is one room, and its bill is the same one that a
  // request by room gets.
  auto tRsp = OfRoom<SCGetCrbBillInfoByBillIDRsp>();
  FillBill(*tRsp.mutable_stcrbbillbaseinfonet());
  Reply(Cmd_SCGetCrbBillInfoByBillIDRsp, tRsp);
}

template <>
void Dealer::Answer(const CSGetPokerCrbHandResultByHandID& aiRequest) {
  auto tRsp = OfRoom<SCGetPokerCrbHandResultByHandIDRsp>();
  // A hand that is no longer known gives an answer without a hand, and without an error.
  if (const auto* tHand = GetHand(aiRequest.lgamehandid())) *tRsp.mutable_stpokercrbhandresult() = *tHand;
  Reply(Cmd_SCGetPokerCrbHandResultByHandIDRsp, tRsp);
}

// --- Users and their settings

template <>
void Dealer::Answer(const CSUseItem& aiRequest) {
  Reply(Cmd_SCUseItemRsp, OfRoom<SCUseItemRsp>());
  // The answer just confirms the request; the push tells what was thrown at whom. It repeats the
  // request's message id and extra text, and no diamonds are taken.
  SCUseItemPushMsg tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_lroomid(ROOM_ID);
  tMsg.set_lfromuuid(miOptions.miUuid);
  tMsg.set_ltouuid(aiRequest.touuid());
  tMsg.set_lmsgid(aiRequest.lmsgid());
  tMsg.set_sextra(aiRequest.sextra());
  Push(Cmd_SCUseItemPushMsg, tPush);
}

template <>
void Dealer::Answer(const CSGetUserInfoV4& aiRequest) {
  const auto* tUser = GetUser(aiRequest.lgetuuid());
  // An unknown user gets no answer at all, where an unknown hand gets an empty one.
  if (!tUser) return;
  auto tRsp = OfRoom<SCGetUserInfoV4Rsp>();
  *tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo() = *tUser;
  tRsp.set_ldistance(-1);
  Reply(Cmd_SCGetUserInfoV4Rsp, tRsp);
}

template <>
void Dealer::Answer(const CSRemarkUserNickName& aiRequest) {
  auto tRsp = OfRoom<SCRemarkUserNickNameRsp>();
  // The new name isn't kept here. The desktop host stores it from the same request, before passing
  // it on.
  tRsp.set_remarkuuid(aiRequest.remarkuuid());
  Reply(Cmd_SCRemarkUserNickNameRsp, tRsp);
}

template <>
void Dealer::Answer(const CSGetUserBaseInfo& aiRequest) {
  const auto* tUser = GetUser(aiRequest.lgetuuid());
  if (!tUser) return;
  auto tRsp = OfRoom<SCGetUserBaseInfoRsp>();
  *tRsp.mutable_stuserbaseinfonet() = *tUser;
  Reply(Cmd_SCGetUserBaseInfoRsp, tRsp);
}

template <>
void Dealer::Answer(const CSSetChattingMute& aiRequest) {
  // The dealer keeps no settings: this answer and the one about the theme return the value that
  // came in.
  auto tRsp = OfRoom<SCSetChattingMuteRsp>();
  tRsp.set_uuid(miOptions.miUuid);
  tRsp.set_ienabled(aiRequest.ienabled());
  Reply(Cmd_SCSetChattingMuteRsp, tRsp);
}

template <>
void Dealer::Answer(const CSSetTableTheme& aiRequest) {
  auto tRsp = OfRoom<SCSetTableThemeRsp>();
  tRsp.set_uuid(miOptions.miUuid);
  tRsp.set_iordinal(aiRequest.iordinal());
  Reply(Cmd_SCSetTableThemeRsp, tRsp);
}

template <>
void Dealer::Answer(const CSGetUserLeagueCreditInfo&) {
  auto tRsp = OfRoom<SCGetUserLeagueCreditInfoRsp>();
  // Getting the mutable part also marks it as present, so the client finds a credit record with a
  // balance of 0 and not a missing one.
  tRsp.mutable_stclubusercrditinfo()->set_lcreditbalance(0);
  Reply(Cmd_SCGetUserLeagueCreditInfoRsp, tRsp);
}

template <>
void Dealer::Answer(const CSUserApplyLeagueCreditCoin&) {
  Reply(Cmd_SCUserApplyLeagueCreditCoinRsp, OfRoom<SCUserApplyLeagueCreditCoinRsp>());
}

// ---

template <class Message>
void Dealer::Read(const std::string& aiBytes) {
  // The specializations of Answer stand above because C++ wants each declared before the first use
  // that would instantiate it.
  Message tRequest;
  // A message without a uuid reads as 0, so it is dropped for the default user 880001 even though
  // it parses.
  if (tRequest.ParseFromString(aiBytes) && tRequest.uuid() == miOptions.miUuid) Answer(tRequest);
}

void Dealer::Request(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
  // Has to be set before the switch, as the answers are queued inside it. A request that came
  // without a number is answered with 0.
  miSeqNo = aiSeqNo;
  // A new request needs a case here and its own Answer above. The general Answer has no body, so a
  // case without one fails at linking.
  switch (aiCommand) {
    case Cmd_CSEnterCrbGameRoom: return Read<CSEnterCrbGameRoom>(aiBytes);
    case Cmd_CSGetCrbGameRoomInfoByRoomId: return Read<CSGetCrbGameRoomInfoByRoomId>(aiBytes);
    case Cmd_CSLeaveGameRoom: return Read<CSLeaveGameRoom>(aiBytes);
    case Cmd_CSGetCrbGameRoomLeagueClubs: return Read<CSGetCrbGameRoomLeagueClubs>(aiBytes);
    case Cmd_CSGetCrbStandByList: return Read<CSGetCrbStandByList>(aiBytes);
    case Cmd_CSSitDownCrbGameRoom: return Read<CSSitDownCrbGameRoom>(aiBytes);
    case Cmd_CSCrbBuyBuyIn: return Read<CSCrbBuyBuyIn>(aiBytes);
    case Cmd_CSStandUp: return Read<CSStandUp>(aiBytes);
    case Cmd_CSCrbGameAction: return Read<CSCrbGameAction>(aiBytes);
    case Cmd_CSUseDelayItem: return Read<CSUseDelayItem>(aiBytes);
    case Cmd_CSStartGame: return Read<CSStartGame>(aiBytes);
    case Cmd_CSPauseCrbGame: return Read<CSPauseCrbGame>(aiBytes);
    case Cmd_CSCancelGame: return Read<CSCancelGame>(aiBytes);
    case Cmd_CSForceStandup: return Read<CSForceStandup>(aiBytes);
    case Cmd_CSKickUserInGame: return Read<CSKickUserInGame>(aiBytes);
    case Cmd_CSSetCrbBuyinControlState: return Read<CSSetCrbBuyinControlState>(aiBytes);
    case Cmd_CSGetCrbBillInfoByRoomID: return Read<CSGetCrbBillInfoByRoomID>(aiBytes);
    case Cmd_CSGetCrbBillInfoByBillID: return Read<CSGetCrbBillInfoByBillID>(aiBytes);
    case Cmd_CSGetPokerCrbHandResultByHandID: return Read<CSGetPokerCrbHandResultByHandID>(aiBytes);
    case Cmd_CSUseItem: return Read<CSUseItem>(aiBytes);
    case Cmd_CSGetUserInfoV4: return Read<CSGetUserInfoV4>(aiBytes);
    case Cmd_CSRemarkUserNickName: return Read<CSRemarkUserNickName>(aiBytes);
    case Cmd_CSGetUserBaseInfo: return Read<CSGetUserBaseInfo>(aiBytes);
    case Cmd_CSSetChattingMute: return Read<CSSetChattingMute>(aiBytes);
    case Cmd_CSSetTableTheme: return Read<CSSetTableTheme>(aiBytes);
    case Cmd_CSGetUserLeagueCreditInfo: return Read<CSGetUserLeagueCreditInfo>(aiBytes);
    case Cmd_CSUserApplyLeagueCreditCoin: return Read<CSUserApplyLeagueCreditCoin>(aiBytes);
    default: return;  // what the table sends without waiting for an answer
  }
}
