// Things that happened in a room, as the server tells everybody there.
#include <charconv>

#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "cowboypoker/game/net/requests.h"

namespace {

enum CREDIT_STATE : int { CREDIT_LOCKED = 1, CREDIT_FROZEN = 2 };

int NumberOr(std::string_view aiText, int aiOtherwise) {
  int tNumber = 0;
  const auto [tEnd, tError] = std::from_chars(aiText.data(), aiText.data() + aiText.size(), tNumber);
  return tError == std::errc() && tEnd == aiText.data() + aiText.size() ? tNumber : aiOtherwise;
}

// The name comes first and may itself hold the separator, so the fields are cut off from the right.
cowboy::Marquee ReadMarquee(std::string_view aiText) {
  enum Field : std::size_t { Name, Amount, CardType, CardTypeName, Uuid, Type };
  std::vector<std::string_view> tFields;
  for (auto tAt = aiText.rfind('|'); tAt != aiText.npos && tFields.size() < Type; tAt = aiText.rfind('|')) {
    tFields.insert(tFields.begin(), aiText.substr(tAt + 1));
    aiText = aiText.substr(0, tAt);
  }
  tFields.insert(tFields.begin(), aiText);
  if (tFields.size() <= Amount) return {};
  tFields.resize(Type + 1);
  return {std::string(tFields[Name]), std::string(tFields[Amount]),
          CowboyThemeTables.Text("POKER_CT_NAME_COWBOY", NumberOr(tFields[CardType], 0)),
          NumberOr(tFields[Type], cowboy::MARQUEE_AMOUNT)};
}

// While snapshots wait, the hand state machine ends the game.
bool DeferEnd(gamedeskcowboy& aiDesk) {
  if (aiDesk.GetRoomStateMgr()->GetGameRoomStateChangeListNum() == 0) return false;
  aiDesk.GetGameRoom()->miDelayMessageOverPag = true;
  return true;
}

}  // namespace

void protocolcentercowboy::SCSystemCowBoyGameRoomMsg(
    const Received<TavorinCowBoy_pb::SCSystemCowBoyGameRoomMsg>& aiPush) {
  for (RoomMsg& tMsg : *aiPush->mutable_vmsgs()) {
    Desk* tDesk = FindDesk<Desk>(G_Hub->GetGameDeskMgr().GetCurGameRoomId());
    if (!tDesk || !tMsg.has_stcowboygameroominfo()) continue;
    if (tMsg.egamemessagetype() == Tavorin_pb::GAME_ROOM_MESSAGE_MARQUEE) {  // of any room
      tDesk->GetEventMgr().Dispatch(
          {MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG, {}, ReadMarquee(tMsg.smsg())});
    } else if (RoomIdOf(tMsg.stcowboygameroominfo()) == tDesk->GetGameRoomId()) {
      SystemGameRoomMsgCurGameRoomDispose(*tDesk, {aiPush, &tMsg});
    }
  }
}

void protocolcentercowboy::SystemGameRoomMsgCurGameRoomDispose(Desk& aiDesk, const Received<RoomMsg>& aiMsg) {
  using namespace Tavorin_pb;
  const gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  const auto& tUser = aiMsg->stfromuser().stuserbaseinfonet();
  const bool tIsSelf = tUser.uuid() == tRoom.GetUuid();
  const bool tIsOther = aiMsg->has_stfromuser() && !tIsSelf;  // the own user hears it in an answer
  switch (aiMsg->egamemessagetype()) {
    case GAME_ROOM_MESSAGE_SITDOWN:
      if (!tIsOther || !TakeUser(aiDesk, RoomOf(aiMsg), tUser.uuid())) return;
      return aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_BY_UUID_PUSH_MSG});
    case GAME_ROOM_MESSAGE_FORCE_STANDUP:
      if (tIsSelf) return SystemGameRoomMsgForceStandup(aiDesk, *aiMsg);
      [[fallthrough]];
    case GAME_ROOM_MESSAGE_STANDUP:
      if (tIsOther) RemoveUser(aiDesk, tUser.uuid());
      return;

    case GAME_ROOM_MESSAGE_CANCEL:
      if (!tRoom.GetIsCreateUser()) ShowTip(aiDesk, "STR_TEXT_CREATOR_HAS_CLOSED_GAME");
      return;
    case GAME_ROOM_MESSAGE_OVER:
      if (!DeferEnd(aiDesk) && !tRoom.GetIsCreditFrozen()) aiDesk.EndGame();
      return;
    case GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN: return SystemGameRoomMsgOverByCreditFrozen(aiDesk, *aiMsg);

    case GAME_ROOM_MESSAGE_BANK_LEAVED:
      if (!tIsSelf) return;
      ShowTip(aiDesk, aiMsg->biscreditfrozen() == CREDIT_FROZEN ? "FORCE_STANDUP_TEXT_BEAN_FROZEN"
                                                                : "STR_TEXT_BANK_LEAVED");
      return cowboy::SendCSGetCowBoyGameRoomLeagueClubs(tRoom);
    case GAME_ROOM_MESSAGE_BANK_ENTRANT:
      if (!tIsSelf) return;
      ShowTip(aiDesk, "STR_TEXT_BANK_ENTRANT");
      return aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_REFRESH_BANKER_PAGE_MSG});
    case GAME_ROOM_MESSAGE_PLAYER_BANK_BOOMED:
      return NextPopupPag(
          aiDesk, "cowboyweaktipspag",
          WeakTips{FormatText(CowboyThemeTables.Text("STR_TEXT_BANKER_BOMB"), tUser.strnick())});
    case GAME_ROOM_MESSAGE_COWBOY_BANK_CANCELED:
      if (aiMsg->has_stfromuser()) ShowTip(aiDesk, "FORCE_STANDUP_TEXT_BEAN_FROZEN");
      return;
    default: return;
  }
}

void protocolcentercowboy::SystemGameRoomMsgForceStandup(Desk& aiDesk, const RoomMsg& aiMsg) {
  RemoveUser(aiDesk, aiDesk.GetGameRoom()->GetUuid());
  const char* tWhy = aiMsg.biscreditfrozen() == CREDIT_LOCKED ? "FORCE_STANDUP_TEXT_LOCK"
                     : aiMsg.biscreditfrozen() == CREDIT_FROZEN
                         ? "FORCE_STANDUP_TEXT_BEAN_FROZEN"
                         : "STR_TEXT_FORCE_STANDUP_WHEN_NOT_BET_TEN_TIMES";
  NextPopupPag(aiDesk, "commontippag", Question{1, CowboyThemeTables.Text(tWhy)});
}

void protocolcentercowboy::SystemGameRoomMsgFullTable(Desk& aiDesk, const RoomMsg& aiMsg) {
  if (!aiMsg.stcowboygameroominfo().has_stcowboygameroombaseinfo()) return;
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_UPDATE_USER_STATE_MSG});
}

void protocolcentercowboy::SystemGameRoomMsgOverByCreditFrozen(Desk& aiDesk, const RoomMsg& aiMsg) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  if (aiMsg.biscreditfrozen() == CREDIT_FROZEN) {  // the room goes on
    if (tRoom.GetIsCreateUser()) ShowTip(aiDesk, "FORCE_STANDUP_TEXT_BEAN_FROZEN");
    return;
  }
  if (DeferEnd(aiDesk)) return;
  tRoom.SetIsCreditFrozen(true);
  aiDesk.ShowRoomClosed(tRoom.GetIsCreateUser() ? "STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN_CREATOR"
                                                : "STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN");
}
