// Leaving the seat and the room, and what the room's creator controls.
#include "desktop/club/club.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;

namespace {
// Passes the user's requests on to the dealer. Where there is an answer, it goes out before the
// dealer acts, so that it precedes whatever the action pushes; only Start does it the other way
// round.
class RoomControl : public Service {
 public:
  RoomControl(Club& aiClub, Dealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {
    aiClub.On(Cmd_CSLeaveGameRoom, this, &RoomControl::Leave);
    aiClub.On(Cmd_CSStandUp, this, &RoomControl::StandUp);
    aiClub.On(Cmd_CSStartGame, this, &RoomControl::Start);
    aiClub.On(Cmd_CSPauseGame, this, &RoomControl::Pause);
    aiClub.On(Cmd_CSCancelGame, this, &RoomControl::Dismiss);
    aiClub.On(Cmd_CSForceStandup, this, &RoomControl::ForceStandUp);
    aiClub.On(Cmd_CSKickUserInGame, this, &RoomControl::Kick);
  }

 private:
  void Leave(const CSLeaveGameRoom&) {  // there is no answer to this, nor to CSPauseGame
    miClub.SetUserInside(false);
    // Who only watches has no seat to give up.
    if (miClub.IsPlaying(miClub.GetUuid())) miDealer.StandUp(miClub.GetUuid());
  }

  void StandUp(const CSStandUp&) {
    miClub.Reply(Cmd_SCStandUpRsp, OfRoom<SCStandUpRsp>());  // no error: it has succeeded
    if (miClub.IsPlaying(miClub.GetUuid())) miDealer.StandUp(miClub.GetUuid());
  }

  void Start(const CSStartGame&) {
    auto tRsp = OfRoom<SCStartGameRsp>();
    // The dealer goes first here, because the answer carries the start time that it returns.
    tRsp.set_lstarttime(miDealer.Start());
    miClub.Reply(Cmd_SCStartGameRsp, tRsp);
  }

  // A positive number pauses, 0 resumes. A SeatedDealer ignores a repeated value, so a second
  // pause keeps the time at which the first began.
  void Pause(const CSPauseGame& aiRequest) { miDealer.Pause(aiRequest.bpausegame() > 0); }

  void Dismiss(const CSCancelGame&) {
    // At a SeatedDealer's table the push that the room is over follows this answer.
    miClub.Reply(Cmd_SCCancelGameRsp, OfRoom<SCCancelGameRsp>());
    miDealer.Dismiss();
  }

  void ForceStandUp(const CSForceStandup& aiRequest) {
    // Asked once, before the answer, so that the error code and the removal agree.
    const bool tIsAllowed = miDealer.CanRemove(aiRequest.lforcestandupuuid());
    miClub.Reply(Cmd_SCForceStandupRsp,
                 OfRoom<SCForceStandupRsp>(tIsAllowed ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
    if (tIsAllowed) miDealer.Remove(aiRequest.lforcestandupuuid(), /*aiIsKick=*/false);
  }

  void Kick(const CSKickUserInGame& aiRequest) {
    const std::int64_t tUuid = aiRequest.lkickuseruuid();
    // The user can't kick himself: his own id gets the same error as a player whom CanRemove
    // refuses, and the dealer isn't asked.
    const bool tIsAllowed = tUuid != miClub.GetUuid() && miDealer.CanRemove(tUuid);
    miClub.Reply(Cmd_SCKickUserInGameRsp,
                 OfRoom<SCKickUserInGameRsp>(tIsAllowed ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
    if (tIsAllowed) miDealer.Remove(tUuid, /*aiIsKick=*/true);
  }

  Dealer& miDealer;
};

// Without a second template argument the offer accepts any Dealer, so this service isn't tied to
// one game.
const Offer<RoomControl> Local_Offer("room control");  // the club makes one as it opens
}  // namespace
}  // namespace tableclient
