// The player's data, the settings and the road to the practice dealer.
#include "desktop/desktophost.h"

#include <random>

#include "desktop/cipher.h"
#include "globaldefine.h"
#include "log.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/files.h"

using namespace TavorinCmd_pb;

namespace {

constexpr const char* DEFAULT_HEAD = "game/game_layer/common/ic_game_defaulthead_man-i6p.png";

std::string MakeKey() {
  std::random_device tRandom;
  std::string tKey(32, '\0');
  for (char& tByte : tKey) tByte = static_cast<char>(tRandom());
  return tKey;
}

std::string RemarkKey(std::int64_t aiUuid) { return "remark." + std::to_string(aiUuid); }

template <class Message>
Message Read(const std::string& aiBytes) {
  Message tMessage;
  tMessage.ParseFromString(aiBytes);
  return tMessage;
}

}  // namespace

DesktopHost::DesktopHost(DesktopOptions aiOptions)
    : miOptions(std::move(aiOptions)),
      miDealerOptions{.miSeed = miOptions.miSeed,
                      .miClock = miOptions.miClock,
                      .miKey = MakeKey(),
                      .miStaticKey = MakeKey()},
      miDealer(miDealerOptions),
      miClock(miOptions.miClock) {
  Install(this);
}

DesktopHost::~DesktopHost() { Install(nullptr); }

// --- The table

void DesktopHost::OpenTable(int aiLanguage) {
  miIsTableOpen = true;
  Call("StartGamehandler", {std::int64_t{GAME_TYPE_CRB}, std::int64_t{aiLanguage}, std::int64_t{0},
                            Dealer::ROOM_ID, std::string(Dealer::CLUB_NAME), Dealer::CLUB_ID});
  TavorinCRB_pb::CSEnterCrbGameRoom tRequest;
  tRequest.set_uuid(GetUuid());
  tRequest.set_lcrbgameroomid(Dealer::ROOM_ID);
  tRequest.set_lclubid(Dealer::CLUB_ID);
  SendPacket(Cmd_CSEnterCrbGameRoom, tRequest.SerializeAsString());
}

void DesktopHost::Advance(std::int64_t aiClock) {
  miClock = aiClock;
  for (std::string& tPacket : miDealer.Update(miClock)) Call("Requestscrphandler", {std::move(tPacket)});
}

HostValue DesktopHost::Call(const std::string& aiName, const HostArguments& aiArguments) {
  return miHandlers.at(aiName)(aiArguments);
}

void DesktopHost::SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) {
  miHandlers[aiName] = std::move(aiHandler);
}

void DesktopHost::StopGame(int aiType, const std::string& aiRoomName) {
  My_Scrp_log("StopGame", aiType, aiRoomName);
  miIsTableOpen = false;
}

void DesktopHost::GoToShop(int aiTab) { My_Scrp_log("GoToShop", aiTab); }

// --- Packets

std::int64_t DesktopHost::SendPacket(int aiCommand, const std::string& aiBytes) {
  KeepSetting(aiCommand, aiBytes);
  miDealer.Request(aiCommand, aiBytes, ++miSequence);
  return miSequence;
}

std::int64_t DesktopHost::SendHttpPacket(int aiCommand, const std::string& aiBytes) {
  return SendPacket(aiCommand, aiBytes);
}

std::string DesktopHost::TeadeCode(const std::string& aiBody) {
  return Cipher(aiBody, miDealerOptions.miKey);
}

std::string DesktopHost::StaticTeadeCode(const std::string& aiBody) {
  return Cipher(aiBody, miDealerOptions.miStaticKey);
}

// --- The player's data

HostRecord DesktopHost::GetChatData() {
  return {{"Popularity", std::to_string(miDealer.GetCoins())},
          {"lCoin", std::to_string(miDealer.GetDiamonds())},
          {"luckyCoin", "0"},
          {"timeDifference", "0"},
          {"clubId", std::to_string(Dealer::CLUB_ID)},
          {"clubName", Dealer::CLUB_NAME},
          {"sCryptCode", ""}};
}

HostRecord DesktopHost::GetUserBaseInfoData(std::int64_t aiUuid) {
  const auto* tUser = miDealer.GetUser(aiUuid);
  if (!tUser) return {};
  return {{"name", tUser->strnick()},          {"url", tUser->strcover()},
          {"gender", tUser->igender()},        {"sAlias", stage::preference(RemarkKey(aiUuid))},
          {"sShowId", std::to_string(aiUuid)}, {"remark", ""}};
}

HostRecord DesktopHost::GetFriendUserData(std::int64_t aiUuid, int, int) {
  My_Scrp_log("GetFriendUserData", aiUuid);
  return HostRecord::object();
}

// Addresses come from other players' records: nothing but https is ever loaded, and never a local path.
stage::Frame DesktopHost::GetHeadTexture(std::int64_t, const std::string& aiUrl, int, float, float) {
  if (miOptions.miLoadPicture && aiUrl.starts_with("https://")) {
    if (const auto tPicture = miOptions.miLoadPicture(aiUrl)) return *tPicture;
  }
  return stage::loadFrame(DEFAULT_HEAD);
}

// --- Settings

HostRecord DesktopHost::GetGameGlobalSetting() {
  return {{"TableTheme", stage::preference("theme", "1")},
          {"PokerType", 1},
          {"EnableGamingMute", stage::preference("gamemute", "0")},
          {"EnableChattingMute", stage::preference("chatmute", "0")},
          {"EnableRaiseAssistant", 0},
          {"sThemeKey", "theme_golden_classic"}};
}

int DesktopHost::GetSoundEffectOnOff() { return stage::preference("gamemute") != "1"; }

// What the player sets at the table goes to the server, and comes from the host at the next start.
void DesktopHost::KeepSetting(int aiCommand, const std::string& aiBytes) {
  using namespace TavorinHttpUser_pb;
  if (aiCommand == Cmd_CSSetTableTheme) {
    stage::setPreference("theme", std::to_string(Read<CSSetTableTheme>(aiBytes).iordinal()));
  } else if (aiCommand == Cmd_CSSetGamingMute) {
    stage::setPreference("gamemute", std::to_string(Read<CSSetGamingMute>(aiBytes).ienabled()));
  } else if (aiCommand == Cmd_CSSetChattingMute) {
    stage::setPreference("chatmute", std::to_string(Read<CSSetChattingMute>(aiBytes).ienabled()));
  } else if (aiCommand == Cmd_CSRemarkUserNickName) {
    const auto tRequest = Read<CSRemarkUserNickName>(aiBytes);
    stage::setPreference(RemarkKey(tRequest.remarkuuid()), tRequest.salias());
  }
}
