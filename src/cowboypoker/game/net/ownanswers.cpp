// The answers to what the own user does: joining, standing up, buying chips, betting, and the own balances.
#include <optional>
#include <vector>

#include "comm/room/amount.h"
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "cowboypoker/game/net/requests.h"

namespace {
using TavorinCowBoy_pb::CowBoyGameRoomInfo;

constexpr int Local_SilentJoinError = 28;

// How far a room has come, in two steps a hand: an even one up to its payout, an odd one after it. None
// between two hands.
std::optional<std::int64_t> StepOf(const CowBoyGameRoomInfo& aiRoomInfo) {
  using namespace TavorinCowBoy_pb;
  if (!aiRoomInfo.has_ihandid()) return std::nullopt;
  switch (aiRoomInfo.egamestate()) {
    case GAME_STATE_PREFLOP:
    case GAME_STATE_BETTING: return Amount(Exact{aiRoomInfo.ihandid()} * 2);
    case GAME_STATE_RESULT: return Amount(Exact{aiRoomInfo.ihandid()} * 2 + 1);
    default: return std::nullopt;
  }
}

// All that is the user's at that step. From one payout to the next only buying changes it.
Exact WorthOf(const playercowboy::Seat& aiUser, std::int64_t aiStep) {
  return Exact{aiUser.lremainchip()} + (aiStep % 2 == 0 ? playercowboy::GetStakes(aiUser) : 0);
}

// The room model's record and those that wait, oldest first and each once.
std::vector<playercowboy> RecordsOf(gamedeskcowboy& aiDesk) {
  std::vector<playercowboy> tRecords;
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) {
    if (tRecords.empty() || tRecords.back().GetSeatsOf() != aiUsers.GetSeatsOf())
      tRecords.emplace_back(aiUsers.GetSeatsOf());
  });
  return tRecords;
}

// What the answer of that step has added. Unknown while the table hasn't heard of the last payout before it.
std::optional<Exact> BoughtChips(const std::vector<playercowboy>& aiRecords, const playercowboy::Seat& aiOwn,
                                 std::int64_t aiStep) {
  const Exact tLastPayout = Exact{aiStep} - (aiStep % 2 == 0);
  for (const playercowboy& tUsers : aiRecords) {
    const auto tStep = StepOf(*tUsers.GetSeatsOf());
    const auto* tOld = tUsers.GetUserGameInfoByUuid();
    if (tOld && tStep && *tStep >= tLastPayout && *tStep <= aiStep)
      return WorthOf(aiOwn, aiStep) - WorthOf(*tOld, *tStep);
  }
  return std::nullopt;
}

// False: the answer is of an earlier hand, or a later one has overtaken it.
bool TakeBet(gamedeskcowboy& aiDesk, const std::shared_ptr<CowBoyGameRoomInfo>& aiRoomInfo) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  const std::int64_t tHandId = tRoom.GetGameHandId();
  if (aiRoomInfo->has_ihandid() && aiRoomInfo->ihandid() != tHandId) return false;
  const auto* tOwn = playercowboy(aiRoomInfo).GetUserGameInfoByUuid();
  if (!tOwn || tRoom.AddBetRspChipNumList(tOwn->lremainchip())) return false;
  tRoom.UpdateCowBoyBetInfos(aiRoomInfo->stcowboybetinfos());
  // A result that waits already knows more: it has paid the bet.
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const auto& tSnapshot = *aiUsers.GetSeatsOf();
    if (tSnapshot.egamestate() == TavorinCowBoy_pb::GAME_STATE_BETTING && tSnapshot.ihandid() == tHandId) {
      aiUsers.UpdateUserInfoByUuidWithAppend(tRoom.GetUuid(), *tOwn);
    }
  });
  return true;
}
}  // namespace

void protocolcentercowboy::SCJoinCowBoyGameRsp(
    const Received<TavorinCowBoy_pb::SCJoinCowBoyGameRoomRsp>& aiRsp) {
  const std::int64_t tRoomId = RoomIdOf(aiRsp->stcowboygameroominfo());  // an error comes without one
  Desk* tDesk = FindDesk<Desk>(tRoomId != 0 ? tRoomId : G_Hub->GamegLobal->GetCurGameRoomId());
  if (!tDesk) return;
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  EventMgr& tEventMgr = tDesk->GetEventMgr();
  if (aiRsp->eerrcode() != 0) {
    if (aiRsp->eerrcode() != Local_SilentJoinError) ErrorTips(aiRsp->eerrcode(), tDesk);
    return tEventMgr.Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_MSG});  // the button comes back
  }
  if (IsSeatOutdated(tRoom) || !TakeUser(*tDesk, RoomOf(aiRsp), tRoom.GetUuid())) return;
  tRoom.UpdateTempChipNum();
  tEventMgr.Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_MSG});
  tEventMgr.NextDispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_WAIT_PAG_PAUSE_PAG_MSG});
  if (tRoom.GetMyRemainChip() < 1) NextOpenBuyin(*tDesk, BUY_TYPE_SITDOWN);
}

void protocolcentercowboy::SCStandUpCowBoyGameRoomRsp(
    Desk& aiDesk, const Received<TavorinCowBoy_pb::SCStandUpCowBoyGameRoomRsp>&) {
  if (GetOpenRequests().IsOvertakenBy(Asked::Seat)) return;  // the user has joined again
  const gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  RemoveUser(aiDesk, tRoom.GetUuid());
  if (tRoom.GetIsExit()) cowboy::LeaveCowBoyRoom(tRoom);
}

// The own win is read from the chips before a payout and after it, so an answer must not carry the one into
// the other: a record of an earlier step gains only what was bought, and one of a later step has it already.
void protocolcentercowboy::TakeOwnChips(Desk& aiDesk, const User& aiOwn, const CowBoyGameRoomInfo& aiAsOf) {
  std::vector<playercowboy> tRecords = RecordsOf(aiDesk);
  auto tNow = StepOf(aiAsOf);  // an answer that doesn't say is as new as the last push
  for (auto tAt = tRecords.rbegin(); !tNow && tAt != tRecords.rend(); ++tAt)
    tNow = StepOf(*tAt->GetSeatsOf());
  const auto tBought = tNow ? BoughtChips(tRecords, aiOwn, *tNow) : std::nullopt;
  for (playercowboy& tUsers : tRecords) {
    const auto tStep = StepOf(*tUsers.GetSeatsOf());
    User* tOld = tUsers.GetUserGameInfoByUuid();
    if (!tStep || tStep == tNow || !tOld) {
      tUsers.UpdateUserInfoByUuidWithAppend(aiDesk.GetGameRoom()->GetUuid(), aiOwn);
    } else if (tStep < tNow) {
      User tNew = aiOwn;
      tNew.set_lremainchip(Amount(tOld->lremainchip() + tBought.value_or(0)));
      *tNew.mutable_stcowboybetinfos() = tOld->stcowboybetinfos();
      *tOld = std::move(tNew);
    }
  }
}

void protocolcentercowboy::SCBuyChipsInCowBoyGameRoomRsp(
    const Received<TavorinCowBoy_pb::SCBuyChipInCowBoyGameRoomRsp>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp->lgameroomid());
  if (!tDesk) return;
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  if (aiRsp->eerrcode() != 0) {
    const bool tWasJoining =
        tRoom.GetBuywayPag() == "cowboysitdownbuypag" || tRoom.GetBuywayPag() == "cowboysitdownbuyunionpag";
    return RefuseBuyin(*tDesk, aiRsp->eerrcode(), tWasJoining);
  }
  tRoom.NotePurchase();
  const User* tOwn = GeUserGameInfoNetFromRsp(tRoom.GetUuid(), RoomOf(aiRsp));
  if (!tOwn) return;
  TakeOwnChips(*tDesk, *tOwn, aiRsp->stcowboygameroominfo());
  tRoom.UpdateTempChipNum();
  tRoom.ClearBetRspChipNumList();  // the chips have risen
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_MSG});
}

void protocolcentercowboy::SCBetInCowBoyGameRoomRsp(
    const Received<TavorinCowBoy_pb::SCBetInCowBoyGameRoom>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp->lgameroomid());
  if (!tDesk || !tDesk->GetGameRoom()->GetIsCanBet()) return;
  const int tErrCode = aiRsp->eerrcode();
  if (tErrCode == 0 && !TakeBet(*tDesk, RoomOf(aiRsp))) return;
  EventMgr& tEventMgr = tDesk->GetEventMgr();
  tEventMgr.Dispatch(
      {MSG_TYPE_ENUM_COWBOY_GAME_ACTION_BETIN_MSG, {}, cowboy::BetAnswer{tErrCode, GetSeqNo()}});
  if (tErrCode == 0) {
    tEventMgr.Dispatch({MSG_TYPE_ENUM_COWBOY_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG});
  } else if (tErrCode != TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY) {
    ErrorTips(tErrCode, tDesk);
  }
}

void protocolcentercowboy::SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush) {
  tabledesk* tDesk = aiPush->has_stuserpushmsg() ? CurDesk() : nullptr;
  if (tDesk)
    tDesk->GetEventMgr().NextDispatch(
        {MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, {}, cowboy::UserRefresh{}});
}

void protocolcentercowboy::SCGetUserBaseInfoRsp(
    const Received<TavorinHttpUser_pb::SCGetUserBaseInfoRsp>& aiRsp) {
  if (aiRsp->eerrcode() != 0) {
    return My_Scrp_log(" file=[protocolcentercowboy] fun=[scgetuserbaseinforsp]; error", aiRsp->eerrcode());
  }
  tabledesk* tDesk = CurDesk();
  if (!tDesk) return;
  cowboy::UserRefresh tRefresh;
  if (const auto& tOwn = aiRsp->stuserbaseinfonet(); tOwn.has_gamecoin()) {
    tRefresh = {tOwn.gamecoin(), static_cast<double>(tOwn.gamecoin()) / 100};
    G_Hub->GamegLobal->SetLuckyCoin(*tRefresh.luckyCoin);
  }
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, {}, tRefresh});
}

void protocolcentercowboy::SCGetCowBoyGameRoomLeagueClubsRsp(
    Desk& aiDesk, const Received<TavorinCowBoy_pb::SCGetCowBoyGameRoomLeagueClubsRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetClubBaseInfoTable(
      {aiRsp->vclubbaseinfos().begin(), aiRsp->vclubbaseinfos().end()});
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_NOTYFY_CLUB_BUYIN_MSG});
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG});
}

void protocolcentercowboy::SCUserApplyLeagueCreditCoinRsp(
    const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp) {
  tabledesk* tDesk = CurDesk();
  if (!tDesk) return;
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG});
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  ShowTip(*tDesk, "STR_TEXT_APPLY_LEAGUE_COIN_SUCCES");
}
