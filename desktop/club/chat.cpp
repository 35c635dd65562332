// What the club's players say is drawn by chance, and so is its language.
#include "desktop/club/chat.h"

#include <fmt/format.h>

#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace Tavorin_pb;

namespace {
constexpr std::int64_t BETWEEN_WORDS = 35'000;  // milliseconds
constexpr int FREE_FACES = 12;                  // in gamefacedata.json
constexpr const char* WORDS[] = {"Good luck, everyone!", "Boa sorte!",       "好牌！",   "ナイスハンド！",
                                 "So close...",          "Hoje é o meu dia", "再来一局", "Well played"};

const Offer<Chat> Local_Offer("chat");  // the club makes one at every table
}  // namespace

void Chat::LetPlayersTalk() { miNextWord = miClub.GetClock() + BETWEEN_WORDS; }

void Chat::Update() {
  if (!miNextWord || miClub.GetClock() < *miNextWord) return;
  LetPlayersTalk();  // sets the time of the next word
  std::vector<std::int64_t> tPlayers = miDealer.GetPlayers();
  std::erase(tPlayers, miClub.GetUuid());
  if (tPlayers.empty()) return;
  std::mt19937& tRandom = miClub.GetRandom();
  const std::int64_t tSpeaker = tPlayers[tRandom() % tPlayers.size()];
  if (++miWords % 3 == 0)
    return ShowFace(tSpeaker, fmt::format("animate#face{}", 1 + tRandom() % FREE_FACES));
  Say(tSpeaker, WORDS[tRandom() % std::size(WORDS)]);
}

// On the wire a BARRAGE is a comment that crosses the screen, and a TEXT, at a table, the id of a face.
void Chat::Say(std::int64_t aiUuid, const std::string& aiText) {
  Push(aiUuid, CHAT_MESSAGE_TYPE_BARRAGE, aiText);
}

void Chat::ShowFace(std::int64_t aiUuid, const std::string& aiFace) {
  Push(aiUuid, CHAT_MESSAGE_TYPE_TEXT, aiFace);
}

void Chat::Push(std::int64_t aiUuid, int aiType, const std::string& aiText) {
  const Club::User* tUser = miClub.GetUser(aiUuid);
  if (!tUser) return;
  SCPushMsg tPush;
  ChatMsg& tMsg = *tPush.add_vmsgs();
  tMsg.set_lgameroomid(Club::ROOM_ID);
  tMsg.set_etalktype(CHAT_TYPE_GROUP);
  tMsg.set_echatmessagetype(aiType);
  tMsg.set_ebarragetype(aiUuid == miClub.GetUuid() ? BARRAGE_TYPE_HIGH : BARRAGE_TYPE_MID);  // its colour
  *tMsg.mutable_stfromuser() = *tUser;
  tMsg.set_smsg(aiText);
  miClub.Push(TavorinCmd_pb::Cmd_SCPushMsg, tPush);
}

}  // namespace tableclient
