// No packet answers a request: the host asks for new friends by TakeNew, and tells the client.
#include "desktop/club/friends.h"

#include "desktop/club/club.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {
namespace {
constexpr std::int64_t THINKING = 3000;       // milliseconds
const Offer<Friends> Local_Offer("friends");  // the club makes one at every table
}  // namespace

Friends::Friends(Club& aiClub, Dealer&) : Service(aiClub) {
  using TavorinHttpUser_pb::CSInviteAction;
  aiClub.On<CSInviteAction>(TavorinCmd_pb::Cmd_CSInviteAction, [this](const CSInviteAction& aiRequest) {
    if (miClub.GetUser(aiRequest.frienduuid()))
      miAsked.emplace(aiRequest.frienduuid(), miClub.GetClock() + THINKING);
  });
}

void Friends::Update() {
  for (const auto& [tUuid, tTime] : miAsked) {
    if (tTime <= miClub.GetClock() && miFriends.insert(tUuid).second) miNew.push_back(tUuid);
  }
}

}  // namespace tableclient
