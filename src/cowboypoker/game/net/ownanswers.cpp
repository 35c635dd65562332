// The answers to what the own user does: joining, standing up, buying chips and betting; then his balances.
// The open requests tell whether an answer still counts, or he has asked for something else since. One that
// counts goes to miOwnRecord, which keeps his chips and accepted bets; miSentBets has the bets on their way.
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "gameglobal.h"

namespace tableclient {
namespace {
constexpr int Local_SilentJoinError = 28;  // given: the player isn't told of it

// A server may leave out the hand and state of its answer to a bet. It takes bets only while their hand's
// betting runs, so that is the moment.
void DateAsBetting(pb::CowBoyGameRoomInfo& aiAnswer, std::int64_t aiHandOfBet) {
  aiAnswer.set_ihandid(aiHandOfBet);
  aiAnswer.set_egamestate(pb::GAME_STATE_BETTING);
}

// The server has accepted a bet. aiAnswer is empty if the answer came without a room. False: the table shows
// another hand than that of the bet.
bool TakeBet(gamedeskcowboy& aiDesk, const cowboy::ownrecord::RoomInfo& aiAnswer,
             openrequests::Order aiSentAt, std::int64_t aiHandOfBet) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (!cowboy::MomentOf(*aiAnswer)) DateAsBetting(*aiAnswer, aiHandOfBet);  // miSentBets needs its moment
  // He may have had to leave since.
  if (tRoom.GetStateStandby()) aiDesk.miOwnRecord.TakeAnswer(aiAnswer, aiSentAt);
  tRoom.miSentBets.Accept(*aiAnswer);
  if (aiAnswer->ihandid() != tRoom.GetGameHandId()) return false;
  tRoom.UpdateCowBoyBetInfos(aiAnswer->stcowboybetinfos());  // all users' bets, by cell
  return true;
}

// Only a refused first purchase may cost the seat, a top-up never. Both are asked for alike, so the last
// buy-in dialog tells which it was. Given: in a platform room (for lucky coins) not even a first one does, so
// its dialog isn't named here.
bool MayCostSeat(const gameroomcowboy& aiRoom) {
  const std::string& tDialog = aiRoom.GetBuywayPag();
  return tDialog == "cowboysitdownbuypag" || tDialog == "cowboysitdownbuyunionpag";
}
}  // namespace

void protocolcentercowboy::SCJoinCowBoyGameRsp(const Received<pb::SCJoinCowBoyGameRoomRsp>& aiRsp) {
  Desk* tDesk = FindDeskOfSeat<Desk>(aiRsp, RoomIdOf(aiRsp->stcowboygameroominfo()));
  if (!tDesk) return;  // that table isn't open, or he has left it since
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  EventMgr& tEventMgr = tDesk->GetEventMgr();
  if (aiRsp->eerrcode() != 0) {
    if (aiRsp->eerrcode() != Local_SilentJoinError) ErrorTips(aiRsp->eerrcode(), tDesk);
    return tEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});  // redraws the button to join
  }
  if (IsSeatOutdated(tRoom, aiRsp.miRequest)) return;  // he has asked to stand up since, or bought chips
  // Without his record the answer says nothing: the request stays open until a room shows what came of it.
  if (!tDesk->miOwnRecord.TakeAnswer(RoomOf(aiRsp), aiRsp.miRequest.miOrder))
    return GetOpenRequests().Reopen(aiRsp.miRequest);
  tEventMgr.Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
  tEventMgr.NextDispatch({GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG});  // given; nobody hears it here
  tDesk->AskForFirstChips();
}

void protocolcentercowboy::SCStandUpCowBoyGameRoomRsp(const Received<pb::SCStandUpCowBoyGameRoomRsp>& aiRsp) {
  Desk* tDesk = FindDeskOfSeat<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  const bool tIsAccepted = aiRsp->eerrcode() == 0;
  const bool tIsExit = tRoom.TakeExitRequest(aiRsp.miRequest.miSeqNo);  // he stood up to leave the room
  // An earlier request may have had him out of the game already: then he leaves in spite of a refusal.
  const bool tLeavesAnyway = tIsExit && !tRoom.GetStateStandby();
  if (!tIsAccepted && !tLeavesAnyway) return ErrorTips(aiRsp->eerrcode(), tDesk);
  if (GetOpenRequests().HasLater(Asked::Seat, aiRsp.miRequest)) return;  // he has asked to join since
  if (tIsAccepted) {
    tDesk->miOwnRecord.LeaveByAnswer(aiRsp.miRequest.miOrder);
    tDesk->RemoveUser(tRoom.GetUuid());  // redraws, and closes his buy-in dialogs
  }
  if (tIsExit) cowboy::LeaveCowBoyRoom(tRoom);
}

// Dormant: answers who declines the chips that a room demands. The cowboy table never asks for them.
void protocolcentercowboy::SCStandUpRsp(Desk& aiDesk, const Received<Tavorin_pb::SCStandUpRsp>&) {
  aiDesk.GetRequests().AskForRoom();
}

void protocolcentercowboy::SCBuyChipsInCowBoyGameRoomRsp(
    const Received<pb::SCBuyChipInCowBoyGameRoomRsp>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  if (!tDesk) return;
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  if (!tRoom.GetStateStandby()) return;  // he has left
  const bool tIsRefused = aiRsp->eerrcode() != 0;
  // He has stood up since, and joined again: no error concerns him now. Until this answer no dialog sold him
  // chips for his new seat. If it was accepted, the room shows whether that seat has them.
  if (IsOfFormerSeat(aiRsp.miRequest))
    return tIsRefused ? tDesk->AskForFirstChips() : tDesk->GetRequests().AskForRoom();
  if (tIsRefused) return RefuseBuyin(*tDesk, aiRsp->eerrcode(), aiRsp.miRequest, MayCostSeat(tRoom));
  GetPurchases().OnAccepted(tRoom);
  tRoom.miOwnWin.NoteOtherChips();  // what his chips grow by in this hand isn't all won
  // An answer without his record means that the chips are still to come.
  if (!tDesk->miOwnRecord.TakeAnswer(RoomOf(aiRsp), aiRsp.miRequest.miOrder)) return;
  tDesk->GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

void protocolcentercowboy::SCBetInCowBoyGameRoomRsp(const Received<pb::SCBetInCowBoyGameRoom>& aiRsp) {
  Desk* tDesk = FindDesk<Desk>(aiRsp, aiRsp->lgameroomid());
  pb::CSBetInCowBoyGameRoom tRequest;
  if (!tDesk || !tRequest.ParseFromString(aiRsp.miRequest.miBytes)) return;
  gameroomcowboy& tRoom = *tDesk->GetGameRoom();
  const int tErrCode = aiRsp->eerrcode();
  const bool tIsRepeated = tErrCode != 0 && aiRsp.miRequest.miIsAnswered;
  if (tIsRepeated) return;
  bool tIsOfFormerHand = false;
  if (tErrCode == 0) {  // first the room model takes the answer
    tIsOfFormerHand = !TakeBet(*tDesk, RoomOf(aiRsp), aiRsp.miRequest.miOrder, tRequest.ihandid());
  } else {
    tRoom.miSentBets.Refuse(tRequest.stcowboybetinfos(), aiRsp.miRequest.miOrder);
  }
  // Then the screens hear of it. Given: only while the betting runs; after it not even a refusal is shown.
  if (tIsOfFormerHand || !tRoom.GetIsCanBet()) return;
  EventMgr& tEventMgr = tDesk->GetEventMgr();
  const cowboy::BetAnswer tAnswer{tErrCode, aiRsp.miRequest.miSeqNo};
  tEventMgr.Dispatch({MSG_TYPE_ENUM_COWBOY_GAME_ACTION_BETIN_MSG, {}, tAnswer});  // its coins stay, or go
  if (tErrCode == 0) {
    tEventMgr.Dispatch({GAME_MSG_NOTYFY_UPDATE_PLAYER_ALLOW_BUYIN_MSG});  // redraws the own chips
  } else if (tErrCode != TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY) {
    ErrorTips(tErrCode, tDesk);  // not for that code: ErrorTips would offer coins, but a bet takes chips
  }
}

// From here on: what he can pay with, besides the chips at the table.

// The server says only that something of the user's has changed: who shows a balance reads it anew.
void protocolcentercowboy::SystemUserMsg(const Received<Tavorin_pb::SCSystemUserMsg>& aiPush) {
  tabledesk* tDesk = aiPush->has_stuserpushmsg() ? CurDesk() : nullptr;
  if (!tDesk) return;
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, {}, cowboy::UserRefresh{}});
}

void protocolcentercowboy::SCGetUserBaseInfoRsp(
    const Received<TavorinHttpUser_pb::SCGetUserBaseInfoRsp>& aiRsp) {
  if (aiRsp->eerrcode() != 0)
    return My_Scrp_log(" file=[protocolcentercowboy] fun=[scgetuserbaseinforsp]; error", aiRsp->eerrcode());
  tabledesk* tDesk = CurDesk();
  if (!tDesk) return;
  cowboy::UserRefresh tRefresh;
  if (const auto& tOwn = aiRsp->stuserbaseinfonet(); tOwn.has_gamecoin()) {
    tRefresh = {tOwn.gamecoin(), static_cast<double>(tOwn.gamecoin()) / 100};  // in hundredths; in coins
    G_Hub->GamegLobal->SetLuckyCoin(*tRefresh.luckyCoin);
  }
  tDesk->GetEventMgr().NextDispatch({MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, {}, tRefresh});
}

void protocolcentercowboy::SCGetCowBoyGameRoomLeagueClubsRsp(
    Desk& aiDesk, const Received<pb::SCGetCowBoyGameRoomLeagueClubsRsp>& aiRsp) {
  aiDesk.GetGameRoom()->SetClubBaseInfoTable(
      {aiRsp->vclubbaseinfos().begin(), aiRsp->vclubbaseinfos().end()});
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_NOTYFY_CLUB_BUYIN_MSG});
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG});
}

void protocolcentercowboy::SCUserApplyLeagueCreditCoinRsp(
    const Received<TavorinHttpClub_pb::SCUserApplyLeagueCreditCoinRsp>& aiRsp) {
  tabledesk* tDesk = CurDesk();  // may be another game's, until the cowboy table opens
  if (!tDesk) return;
  tDesk->GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_CLOSE_APPLY_LEAGUE_CLUBS_COIN_MSG});
  if (aiRsp->eerrcode() != 0) return ErrorTips(aiRsp->eerrcode(), tDesk);
  const WeakTips tTip{CowboyThemeTables.Text("STR_TEXT_APPLY_LEAGUE_COIN_SUCCES")};
  NextPopupPag(*tDesk, tDesk->PagName("weaktipspag"), tTip);
}

}  // namespace tableclient
