// What most games ask in the same words.
#include "comm/requests/tablerequests.h"

#include "comm/centre/openrequests.h"
#include "comm/requests/roomrequests.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

void tablerequests::StandUp() { SendStandUp(miGameRoom); }

void tablerequests::GiveUpBuyin() { SendStandUp(miGameRoom); }

void tablerequests::UseDelayItem(std::int64_t aiBettingId) {
  if (!IsUnanswered(Asked::Time)) SendUseDelayItem(aiBettingId);
}

void tablerequests::SendUseDelayItem(std::int64_t aiBettingId) {
  SendOfRoom(TavorinCmd_pb::Cmd_CSUseDelayItem, miGameRoom, &Tavorin_pb::CSUseDelayItem::set_lbettingid,
             aiBettingId);
}

void tablerequests::Dismiss() {
  SendOfRoom<Tavorin_pb::CSCancelGame>(TavorinCmd_pb::Cmd_CSCancelGame, miGameRoom);
}

void tablerequests::ForceStandUp(std::int64_t aiUuid) {
  SendOfRoom(TavorinCmd_pb::Cmd_CSForceStandup, miGameRoom,
             &Tavorin_pb::CSForceStandup::set_lforcestandupuuid, aiUuid);
}

}  // namespace tableclient
