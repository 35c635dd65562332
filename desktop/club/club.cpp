// The club's users, and the road of a request and its answer.
#include "desktop/club/club.h"

#include <algorithm>
#include <utility>

#include "desktop/club/cipher.h"
#include "desktop/club/heads.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {
namespace {
constexpr int WOMAN = 0, MAN = 1;
struct Regular {
  const char* miNick;
  int miGender;
};
// The first is the house: it deals at stud, and holds the bank at the cowboy table.
constexpr Regular REGULARS[] = {{"House", MAN},    {"Marisol", WOMAN}, {"Anders", MAN}, {"Wen Li", WOMAN},
                                {"Tomoko", WOMAN}, {"Rafael", MAN},    {"Ines", WOMAN}, {"Kwame", MAN},
                                {"Joana", WOMAN},  {"Petra", WOMAN},   {"Haruto", MAN}, {"Duarte", MAN},
                                {"Mei", WOMAN}};

Club::User MakeUser(std::int64_t aiUuid, const std::string& aiNick, int aiGender,
                    const std::string& aiHeadUrl) {
  Club::User tUser;
  tUser.set_uuid(aiUuid);
  tUser.set_strnick(aiNick);
  tUser.set_igender(aiGender);
  tUser.set_strcover(aiHeadUrl);
  tUser.set_strsmallcover(aiHeadUrl);
  return tUser;
}
}  // namespace

// In a function, as the services' files put their offers in before main begins, in any order.
std::map<std::string, Service::Maker>& Service::GetOffers() {
  static std::map<std::string, Maker> tOffers;
  return tOffers;
}

// The clock, the random source, the user and the wallets are built from miOptions, since aiOptions
// has been moved away by then. This relies on miOptions being declared first in the class.
Club::Club(TableOptions aiOptions, Keys aiKeys, const DealerMaker& aiMakeDealer)
    : miOptions(std::move(aiOptions)),
      miKeys(std::move(aiKeys)),
      miClock(miOptions.miClock),
      miRandom(miOptions.miSeed),
      miUser(MakeUser(miOptions.miUuid, miOptions.miNick, MAN, GetUserHeadUrl())),
      miWallets(miOptions.miUuid) {
  // The table's nicks take the first places and regulars fill what is left of the 13: after two
  // nicks the next to join is REGULARS[2], Anders, and House and Marisol stay out.
  for (const std::string& tNick : miOptions.miNicks) AddMember(tNick);
  while (miMembers.size() < std::size(REGULARS)) AddMember(REGULARS[miMembers.size()].miNick);
  // On keeps the first handler of a command, so the dealer must be made before the services for
  // its handlers to win.
  miDealer = aiMakeDealer(*this);
  for (const auto& [tName, tMake] : Service::GetOffers()) {
    // A maker may give null, and the table then goes without that service.
    if (auto tService = tMake(*this, *miDealer)) miServices.push_back(std::move(tService));
  }
}

// The clock never runs back, even when given an earlier moment. Answers to requests made since the
// last call come out first, then late packets that are due, then what the dealer and the services
// add.
std::vector<std::string> Club::Update(std::int64_t aiClock) {
  miClock = std::max(miClock, aiClock);
  while (!miLatePackets.empty() && miLatePackets.begin()->first <= miClock) {
    miPackets.push_back(std::move(miLatePackets.extract(miLatePackets.begin()).mapped()));
  }
  miDealer->Update();
  for (const auto& tService : miServices) tService->Update();
  return std::exchange(miPackets, {});
}

// --- Packets

void Club::Request(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo) {
  // Stays set after the handler returns, so a Reply made later still carries the number of the
  // latest request.
  miSeqNo = aiSeqNo;
  if (const auto tAt = miHandlers.find(aiCommand); tAt != miHandlers.end()) tAt->second(aiBytes);
}

void Club::Reconnect() {
  miSeqNo = 0;
  Reply(TavorinCmd_pb::Cmd_SCReconnectRsp, OfRoom<Tavorin_pb::SCReconnectRsp>());
}

void Club::Reply(int aiCommand, const google::protobuf::MessageLite& aiMessage) {
  miPackets.push_back(Wrap(aiCommand, aiMessage.SerializeAsString(), miSeqNo));
}

void Club::ReplyLater(std::int64_t aiMilliseconds, int aiCommand,
                      const google::protobuf::MessageLite& aiMessage) {
  // Wrapped now, not when due, so that it keeps its own request's number if others arrive
  // meanwhile. At clock 10000 a delay of 2000 makes it due at 12000, and it leaves with the first
  // Update at or past that.
  miLatePackets.emplace(miClock + aiMilliseconds, Wrap(aiCommand, aiMessage.SerializeAsString(), miSeqNo));
}

void Club::Push(int aiCommand, const google::protobuf::MessageLite& aiMessage) {
  // While the user is outside a push is dropped, not kept for later. Replies have no such
  // condition.
  if (miIsUserInside) miPackets.push_back(Wrap(aiCommand, aiMessage.SerializeAsString()));
}

std::string Club::Wrap(int aiCommand, std::string aiBody, std::int64_t aiSeqNo) const {
  // Only the body is ciphered. The command stays readable beside it, and tells which key fits.
  const bool tIsStatic = aiCommand == TavorinCmd_pb::Cmd_SCReconnectRsp;
  TavorinCommon_pb::Package tPackage;
  tPackage.set_uuid(GetUuid());
  tPackage.set_ecmd(aiCommand);
  tPackage.set_body(Cipher(std::move(aiBody), tIsStatic ? miKeys.miStaticKey : miKeys.miKey));
  tPackage.set_iseqno(aiSeqNo);
  return tPackage.SerializeAsString();
}

// --- Users

const Club::User& Club::AddMember(const std::string& aiNick) {
  // The place in miMembers fixes the uuid, and GetUser turns it back into an index, so members
  // must never be removed or reordered. Gender goes by place too, not by nick; from place 13 on,
  // odd places are men. tNumber counts earlier members of the same gender: Anders, at place 2, has
  // only House before him and gets head 1.
  const int tIndex = static_cast<int>(miMembers.size());
  const int tGender = tIndex < std::ssize(REGULARS) ? REGULARS[tIndex].miGender : tIndex % 2;
  const int tNumber = static_cast<int>(std::ranges::count(miMembers, tGender, &User::igender));
  return miMembers.emplace_back(
      MakeUser(FIRST_UUID + tIndex, aiNick, tGender, GetMemberHeadUrl(tGender, tNumber)));
}

const Club::User* Club::GetUser(std::int64_t aiUuid) const {
  if (aiUuid == GetUuid()) return &miUser;
  const bool tIsMember = aiUuid >= FIRST_UUID && aiUuid < FIRST_UUID + std::ssize(miMembers);
  return tIsMember ? &miMembers[aiUuid - FIRST_UUID] : nullptr;
}

bool Club::IsPlaying(std::int64_t aiUuid) const {
  return std::ranges::count(miDealer->GetPlayers(), aiUuid) > 0;
}

bool Club::IsStaked(std::int64_t aiUuid) const {
  // Every positive uuid but the user's passes, member or not.
  return aiUuid > 0 && (aiUuid != GetUuid() || miOptions.miStakesUser);
}

std::string Club::Audit() const {
  std::int64_t tOthers = miDealer->GetChipsBeside();
  for (const std::int64_t tUuid : miDealer->GetPlayers()) {
    // The user's own chips are left out here, as they go to the wallets' audit as a separate sum.
    if (tUuid != GetUuid()) tOthers += miDealer->GetStacks(tUuid) + miDealer->GetOpenStake(tUuid);
  }
  return miWallets.Audit(miDealer->GetStacks(GetUuid()) + miDealer->GetOpenStake(GetUuid()), tOthers);
}

}  // namespace tableclient
