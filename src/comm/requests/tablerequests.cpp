#include "comm/requests/tablerequests.h"

#include "comm/centre/openrequests.h"
#include "comm/requests/roomrequests.h"
#include "hub.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace Tavorin_pb;

void tablerequests::SitDown(int aiSeat) {
  if (!miGameRoom.GetStateStandby()) {  // else the player comes back to the own seat
    for (const Asked tOfEarlierSeat : {Asked::StandUp, Asked::GiveUp})
      GetOpenRequests().Settle(tOfEarlierSeat);
  }
  SendSitDown(aiSeat);
}

void tablerequests::StandUp() { SendStandUp(miGameRoom); }

void tablerequests::GiveUpBuyin() { SendStandUp(miGameRoom); }

// The first tap of a double tap may be answered before the second, which would buy at a price not yet read.
void tablerequests::UseDelayItem(std::int64_t aiBettingId) {
  constexpr std::int64_t Local_DoubleTap = 300;  // milliseconds
  const auto* tLast = GetOpenRequests().GetLast(Asked::Time);
  const bool tIsDoubleTap = tLast && Hub::GetSteadyMilliTime() - tLast->miTime < Local_DoubleTap;
  if (IsUnsettled(Asked::Time) || tIsDoubleTap) return;
  SendUseDelayItem(aiBettingId);
}

void tablerequests::SendUseDelayItem(std::int64_t aiBettingId) {
  SendOfRoom(Cmd_CSUseDelayItem, Asked::Time, miGameRoom, &CSUseDelayItem::set_lbettingid, aiBettingId);
}

void tablerequests::Dismiss() { SendOfRoom<CSCancelGame>(Cmd_CSCancelGame, Asked::Freely, miGameRoom); }

void tablerequests::ForceStandUp(std::int64_t aiUuid) {
  SendOfRoom(Cmd_CSForceStandup, Asked::Freely, miGameRoom, &CSForceStandup::set_lforcestandupuuid, aiUuid);
}

}  // namespace tableclient
