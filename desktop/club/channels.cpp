// What is not listed goes over the socket. Hold'em's own HTTP requests are missing: the club answers none.
#include "desktop/club/channels.h"

#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;

bool IsForHttp(int aiCommand, const std::string& aiBytes) {
  switch (aiCommand) {
    // A purchase that names chips goes over HTTP, one that names stacks over the socket.
    case Cmd_CSBuyChipsInCowBoyGameRoom: {
      TavorinCowBoy_pb::CSBuyChipInCowBoyGameRoom tRequest;
      return tRequest.ParseFromString(aiBytes) && tRequest.has_lchips();
    }
    // The cowboy game.
    case Cmd_CSBetInCowBoyGameRoom:
    case Cmd_CSCallBank:
    case Cmd_CSCancelCallBank:
    case Cmd_CSCancelCowBoyGame:
    case Cmd_CSCowboyHorizontalScreenLog:
    case Cmd_CSGetBankInfosByRoomId:
    case Cmd_CSGetCowBoyGameRoomInfoByRoomID:
    case Cmd_CSGetCowBoyGameRoomLeagueClubs:
    case Cmd_CSGetCowBoyLastNHandResult:
    case Cmd_CSGetCowBoyRoadMap:
    case Cmd_CSGetCowBoyStandByList:
    case Cmd_CSGetCowBoyUpperBoardReview:
    case Cmd_CSJoinCowBoyGame:
    case Cmd_CSLeaveCowBoyRoom:
    case Cmd_CSStandUpCowBoyGameRoom:
    // Users and their settings.
    case Cmd_CSGetUserBaseInfo:
    case Cmd_CSGetUserInfoV4:
    case Cmd_CSInviteAction:
    case Cmd_CSRemarkUserNickName:
    case Cmd_CSSetChattingMute:
    case Cmd_CSSetGamingMute:
    case Cmd_CSSetTableTheme:
    // Clubs.
    case Cmd_CSGetAllBuyinControls:
    case Cmd_CSGetUserLeagueCreditInfo:
    case Cmd_CSUserApplyLeagueCreditCoin:
    // Records.
    case Cmd_CSGetCrbBillInfoByBillID:
    case Cmd_CSGetCrbBillInfoByRoomID:
    case Cmd_CSGetOfcBillInfoByBillID:
    case Cmd_CSGetOfcBillInfoByRoomID:
    case Cmd_CSGetPokerCrbHandResultByHandID:
    case Cmd_CSGetPokerOfcHandResultByHandID: return true;
    default: return false;
  }
}

}  // namespace tableclient
