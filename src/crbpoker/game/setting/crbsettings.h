// The settings dialog of Caribbean stud.
#pragma once

#include "comm/settings/settingterms.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

// Each sender is a shared template that takes a request and the command id it travels under, so
// the two must match. Dismissing uses the general Tavorin_pb request, not one of this game.
inline constexpr SettingTerms CrbSettingTerms{
    .miTitleBytes = 28,
    .miSetBuyinControl = SendBuyinControl<TavorinCRB_pb::CSSetCrbBuyinControlState,
                                          TavorinCmd_pb::Cmd_CSSetCrbBuyinControlState>,
    .miPause = SendPause<TavorinCRB_pb::CSPauseCrbGame, TavorinCmd_pb::Cmd_CSPauseCrbGame>,
    .miDismiss = SendDismiss<Tavorin_pb::CSCancelGame, TavorinCmd_pb::Cmd_CSCancelGame>,
};

}  // namespace tableclient
