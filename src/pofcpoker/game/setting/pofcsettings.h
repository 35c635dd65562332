// The settings dialog of Pineapple.
#pragma once

#include "comm/settings/settingterms.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

// Gives the shared settings dialog this game's requests: each sender is a template filled with the
// pineapple message to send and the command it goes under, so the two must match.
inline constexpr SettingTerms PofcSettingTerms{
    .miInvites = false,
    .miSetBuyinControl = SendBuyinControl<TavorinOFC_pb::CSSetOfcBuyinControlState,
                                          TavorinCmd_pb::Cmd_CSSetOfcBuyinControlState>,
    .miPause = SendPause<TavorinOFC_pb::CSPauseOfcGame, TavorinCmd_pb::Cmd_CSPauseOfcGame>,
    .miDismiss = SendDismiss<TavorinOFC_pb::CSCancelOfcGame, TavorinCmd_pb::Cmd_CSCancelOfcGame>,
};

}  // namespace tableclient
