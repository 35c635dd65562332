// What the server tells everybody in a cowboy room: who has joined, left or taken the bank, and that the room
// ends. A message's stfromuser is whom it is about. SCSystemCowBoyGameRoomMsg, at the end, takes them all.
#include <charconv>

#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"

namespace tableclient {
namespace {
using Desk = gamedeskcowboy;
using RoomMsg = pb::CowBoyGameRoomMsg;
using User = playercowboy::Seat;

// Why a user had to go, in biscreditfrozen: his account is locked, or it or his club is frozen.
enum CREDIT_STATE : int { CREDIT_LOCKED = 1, CREDIT_FROZEN = 2 };

int NumberOr(std::string_view aiText, int aiOtherwise) {
  int tNumber = 0;
  const auto [tEnd, tError] = std::from_chars(aiText.data(), aiText.data() + aiText.size(), tNumber);
  return tError == std::errc() && tEnd == aiText.data() + aiText.size() ? tNumber : aiOtherwise;
}

// Reads the announcement of a win, as "Ann|500000|8||880001|1". The name may itself hold a "|": so the five
// fields behind it are cut off one by one from the right, and what is left is the name.
cowboy::Marquee ReadMarquee(std::string_view aiText) {
  enum Field : std::size_t { Name, Amount, CardType, CardTypeName, Uuid, Type };
  std::vector<std::string_view> tFields;
  while (tFields.size() < Type && aiText.find('|') != aiText.npos) {
    const std::size_t tAt = aiText.rfind('|');
    tFields.insert(tFields.begin(), aiText.substr(tAt + 1));
    aiText = aiText.substr(0, tAt);
  }
  tFields.insert(tFields.begin(), aiText);
  if (tFields.size() <= Amount) return {};  // given: shown all the same, as a win of 0 without a name
  tFields.resize(Type + 1);
  return {.miNickName = std::string(tFields[Name]),
          .miWinAmount = std::string(tFields[Amount]),
          .miCardTypeName = CowboyThemeTables.Text("POKER_CT_NAME_COWBOY", NumberOr(tFields[CardType], 0)),
          .miType = NumberOr(tFields[Type], cowboy::MARQUEE_AMOUNT)};
}

std::int64_t UuidOf(const RoomMsg& aiMsg) { return aiMsg.stfromuser().stuserbaseinfonet().uuid(); }

bool IsAboutSelf(const Desk& aiDesk, const RoomMsg& aiMsg) {
  return UuidOf(aiMsg) == aiDesk.GetGameRoom()->GetUuid();
}

const User* GeUserGameInfoNetFromRsp(std::int64_t aiUuid, const playercowboy::Users& aiUsers) {
  for (const User& tUser : aiUsers) {
    if (tUser.stuserbaseinfonet().uuid() == aiUuid) return &tUser;
  }
  return nullptr;
}

// Another user has joined; the own one joins by the answer to his request. UpdateSeats puts the user into the
// room on show, and into the pushes that wait to be played: those from before would remove him again.
void SystemGameRoomMsgSitDown(Desk& aiDesk, const RoomMsg& aiMsg) {
  const std::int64_t tUuid = UuidOf(aiMsg);
  const User* tUser = GeUserGameInfoNetFromRsp(tUuid, aiMsg.stcowboygameroominfo().vcowboyusergameinfonet());
  if (IsAboutSelf(aiDesk, aiMsg) || !tUser) return;
  const auto tBets = [](const User& aiUser) { return playercowboy::GetSum(aiUser.stcowboybetinfos()); };
  aiDesk.UpdateSeats([&](playercowboy& aiUsers) {
    const User* tListed = aiUsers.GetUserGameInfoByUuid(tUuid);
    const bool tIsNewer = tListed && tBets(*tListed) > tBets(*tUser);  // as no bet is ever taken back
    if (!tIsNewer) aiUsers.UpdateUserInfoByUuidWithAppend(tUuid, *tUser);
  });
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG});
}

// Another user has left; the own one leaves by the answer to his request.
void SystemGameRoomMsgStandup(Desk& aiDesk, const RoomMsg& aiMsg) {
  if (aiMsg.has_stfromuser() && !IsAboutSelf(aiDesk, aiMsg)) aiDesk.RemoveUser(UuidOf(aiMsg));
}

void SystemGameRoomMsgForceStandup(Desk& aiDesk, const RoomMsg& aiMsg) {
  if (!IsAboutSelf(aiDesk, aiMsg)) return SystemGameRoomMsgStandup(aiDesk, aiMsg);
  aiDesk.miOwnRecord.LeaveByPush();  // pushes from now on are newer than all answers so far
  aiDesk.RemoveUser(UuidOf(aiMsg));  // redraws, and closes his buy-in dialogs
  const char* tWhy = aiMsg.biscreditfrozen() == CREDIT_LOCKED ? "FORCE_STANDUP_TEXT_LOCK"
                     : aiMsg.biscreditfrozen() == CREDIT_FROZEN
                         ? "FORCE_STANDUP_TEXT_BEAN_FROZEN"
                         : "STR_TEXT_FORCE_STANDUP_WHEN_NOT_BET_TEN_TIMES";
  NextPopupPag(aiDesk, "commontippag", Question{.aiText = CowboyThemeTables.Text(tWhy)});
}

void SystemGameRoomMsgGameCancel(Desk& aiDesk) {
  if (!aiDesk.GetGameRoom()->GetIsCreateUser()) aiDesk.ShowTip("STR_TEXT_CREATOR_HAS_CLOSED_GAME");
}

// A club's credit is frozen. If that closes the room, the server sends two messages: this one, and then that
// of SystemGameRoomMsgOver, as for every room that ends.
void SystemGameRoomMsgOverByCreditFrozen(Desk& aiDesk, const RoomMsg& aiMsg) {
  gameroomcowboy& tRoom = *aiDesk.GetGameRoom();
  const bool tIsCreator = tRoom.GetIsCreateUser();
  const bool tDoesRoomGoOn = aiMsg.biscreditfrozen() == CREDIT_FROZEN;  // given: any other value closes it
  if (tDoesRoomGoOn) {
    if (tIsCreator) aiDesk.ShowTip("FORCE_STANDUP_TEXT_BEAN_FROZEN");
    return;
  }
  const bool tDoPushesWait = aiDesk.GetRoomStateMgr()->GetGameRoomStateChangeListNum() > 0;
  if (!tDoPushesWait) {  // given: else the player reads, after them, only that the room has closed
    aiDesk.SetEndReason(tIsCreator ? "STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN_CREATOR"
                                   : "STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN");
    tRoom.SetIsCreditFrozen(true);
  }
  aiDesk.TellEnd();
}

void SystemGameRoomMsgOver(Desk& aiDesk) {
  if (!aiDesk.GetGameRoom()->GetIsCreditFrozen()) aiDesk.EndGame();  // else the player has the reason already
}

void SystemGameRoomMsgPlayerBankLeved(Desk& aiDesk, const RoomMsg& aiMsg) {
  if (!IsAboutSelf(aiDesk, aiMsg)) return;
  aiDesk.GetGameRoom()->miOwnWin.SetIsBanker(false);  // his stake comes back, which is no win
  aiDesk.ShowTip(aiMsg.biscreditfrozen() == CREDIT_FROZEN ? "FORCE_STANDUP_TEXT_BEAN_FROZEN"
                                                          : "STR_TEXT_BANK_LEAVED");
  cowboy::SendCSGetCowBoyGameRoomLeagueClubs(*aiDesk.GetGameRoom());  // given: asks for the clubs' coins
}

void SystemGameRoomMsgPlayerBankEnter(Desk& aiDesk, const RoomMsg& aiMsg) {
  if (!IsAboutSelf(aiDesk, aiMsg)) return;
  aiDesk.GetGameRoom()->miOwnWin.SetIsBanker(true);  // his stake goes, which is no loss
  aiDesk.ShowTip("STR_TEXT_BANK_ENTRANT");
  aiDesk.GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_REFRESH_BANKER_PAGE_MSG});
}

void SystemGameRoomMsgPlayerBankBoomed(Desk& aiDesk, const RoomMsg& aiMsg) {
  const std::string& tName = aiMsg.stfromuser().stuserbaseinfonet().strnick();
  NextPopupPag(aiDesk, "cowboyweaktipspag",
               WeakTips{FormatText(CowboyThemeTables.Text("STR_TEXT_BANKER_BOMB"), tName)});
}

void SystemGameRoomMsgPlayerBankQueueCanceled(Desk& aiDesk, const RoomMsg& aiMsg) {
  if (!IsAboutSelf(aiDesk, aiMsg)) return;
  aiDesk.GetGameRoom()->miOwnWin.NoteOtherChips();  // his stake comes back
  aiDesk.ShowTip("FORCE_STANDUP_TEXT_BEAN_FROZEN");
}

void SystemGameRoomMsgMarquee(Desk& aiDesk, const RoomMsg& aiMsg) {
  aiDesk.GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG, {}, ReadMarquee(aiMsg.smsg())});
}

void SystemGameRoomMsgCurGameRoomDispose(Desk& aiDesk, const RoomMsg& aiMsg) {
  using namespace Tavorin_pb;
  switch (aiMsg.egamemessagetype()) {
    case GAME_ROOM_MESSAGE_SITDOWN: return SystemGameRoomMsgSitDown(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_STANDUP: return SystemGameRoomMsgStandup(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_FORCE_STANDUP: return SystemGameRoomMsgForceStandup(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_CANCEL: return SystemGameRoomMsgGameCancel(aiDesk);
    case GAME_ROOM_MESSAGE_OVER: return SystemGameRoomMsgOver(aiDesk);
    case GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN: return SystemGameRoomMsgOverByCreditFrozen(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_BANK_LEAVED: return SystemGameRoomMsgPlayerBankLeved(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_BANK_ENTRANT: return SystemGameRoomMsgPlayerBankEnter(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_PLAYER_BANK_BOOMED: return SystemGameRoomMsgPlayerBankBoomed(aiDesk, aiMsg);
    case GAME_ROOM_MESSAGE_COWBOY_BANK_CANCELED:
      return SystemGameRoomMsgPlayerBankQueueCanceled(aiDesk, aiMsg);
    default: return;
  }
}
}  // namespace

void protocolcentercowboy::SCSystemCowBoyGameRoomMsg(const Received<pb::SCSystemCowBoyGameRoomMsg>& aiPush) {
  for (const RoomMsg& tMsg : aiPush->vmsgs()) {
    logging::Line(" file=[protocolcentercowboy] fun=[scsystemcowboygameroommsg]; eGameMessageType=[{}]",
                  tMsg.egamemessagetype());
    Desk* tDesk = FindDesk<Desk>(G_Hub->GetGameDeskMgr().GetCurGameRoomId());
    if (!tDesk || !tMsg.has_stcowboygameroominfo()) continue;
    if (tMsg.egamemessagetype() == Tavorin_pb::GAME_ROOM_MESSAGE_MARQUEE) {  // announces a win in any room
      SystemGameRoomMsgMarquee(*tDesk, tMsg);
    } else if (RoomIdOf(tMsg.stcowboygameroominfo()) == tDesk->GetGameRoomId()) {
      SystemGameRoomMsgCurGameRoomDispose(*tDesk, tMsg);
    }
  }
}

void protocolcentercowboy::SystemGameRoomMsgFullTable(Desk& aiDesk, const RoomMsg& aiMsg) {  // dormant
  if (!aiMsg.stcowboygameroominfo().has_stcowboygameroombaseinfo()) return;
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

}  // namespace tableclient
