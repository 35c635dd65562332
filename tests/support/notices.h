// The pushes that become notices of other games.
#pragma once

#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinMTT.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

// Builds pushes that hold one message each: a tournament that is ready or cancelled, or a full
// club table, whose game follows from the push type.
inline TavorinMTT_pb::SCSystemMTTGameRoomMsg TournamentPush(const std::string& aiTitle, bool aiIsReady = true,
                                                            std::int64_t aiId = 777) {
  TavorinMTT_pb::SCSystemMTTGameRoomMsg tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_emttgamemessagetype(aiIsReady ? TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_READYTOPLAY
                                         : TavorinMTT_pb::MTT_GAME_ROOM_MESSAGE_MTT_CANCEL);
  tMsg.set_smtttitle(aiTitle);
  // Pushes made with the default id name the same tournament; pass ids to tell two apart.
  tMsg.set_lmttgameroomid(aiId);
  return tPush;
}

// A table of the club 31, "Owls", is full.
template <class Push>
Push FullTablePush(const std::string& aiName, std::int64_t aiRoomId) {
  Push tPush;
  auto& tMsg = *tPush.add_vmsgs();
  tMsg.set_egamemessagetype(Tavorin_pb::GAME_ROOM_MESSAGE_FULL_TABLE);
  tMsg.set_lclubid(31);
  tMsg.set_sclubname("Owls");
  // The message type decides at compile time: only the branch whose room field it has is compiled,
  // so the differing field names can share one template.
  if constexpr (requires { tMsg.stcrbgameroominfo(); }) {
    auto& tBase = *tMsg.mutable_stcrbgameroominfo()->mutable_stcrbgameroombaseinfo();
    tBase.set_sroomname(aiName);
    tBase.set_lcrbgameroomid(aiRoomId);
  } else if constexpr (requires { tMsg.stofcgameroominfo(); }) {
    auto& tBase = *tMsg.mutable_stofcgameroominfo()->mutable_stofcgameroombaseinfo();
    tBase.set_sroomname(aiName);
    tBase.set_lofcgameroomid(aiRoomId);
  } else {
    // A push type with neither field above ends here, and fails to compile unless it has
    // stgameroominfo.
    auto& tBase = *tMsg.mutable_stgameroominfo()->mutable_stgameroombaseinfo();
    tBase.set_strroomname(aiName);
    tBase.set_lgameroomid(aiRoomId);
  }
  return tPush;
}

}  // namespace tableclient
