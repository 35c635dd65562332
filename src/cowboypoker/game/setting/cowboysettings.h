// The settings dialog of the cowboy game. Its table does not register it, and no menu opens it.
#pragma once

#include "comm/settings/settingterms.h"
#include "log.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

inline constexpr SettingTerms CowboySettingTerms{
    .miLocksApprovalOnCredit = false,
    .miSetBuyinControl = SendBuyinControl<TavorinCowBoy_pb::CSSetCowboyBuyinControlState,
                                          TavorinCmd_pb::Cmd_CSSetCowboyBuyinControlState>,
    .miPause = SendPause<TavorinCowBoy_pb::CSPauseCowboyGame, TavorinCmd_pb::Cmd_CSPauseCowboyGame>,
    .miDismiss =
        [](const gameroombase& aiRoom) {
          const auto tRequest = RequestOfRoom<Tavorin_pb::CSCancelGame>(aiRoom);
          My_Scrp_log("CSCancelGame", tRequest.ShortDebugString());
          SendPacket(TavorinCmd_pb::Cmd_CSCancelGame, tRequest);
        },
};

}  // namespace tableclient
