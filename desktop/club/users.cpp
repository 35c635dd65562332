// What the club tells about a user, and the settings that it confirms.
#include "desktop/club/club.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinHttpUser_pb;

namespace {
// Every handler builds its answer with OfRoom and sends it through miClub.Reply. The class keeps
// no state of its own: settings are echoed to the client and not stored here.
class Users : public Service {
 public:
  Users(Club& aiClub, Dealer&) : Service(aiClub) {
    aiClub.On(Cmd_CSGetUserInfoV4, this, &Users::GetInfo);
    aiClub.On(Cmd_CSGetUserBaseInfo, this, &Users::GetBaseInfo);
    aiClub.On(Cmd_CSRemarkUserNickName, this, &Users::Remark);
    aiClub.On(Cmd_CSSetChattingMute, this, &Users::SetChattingMute);
    aiClub.On(Cmd_CSSetTableTheme, this, &Users::SetTheme);
  }

 private:
  void GetInfo(const CSGetUserInfoV4& aiRequest) {
    const auto* tUser = miClub.GetUser(aiRequest.lgetuuid());
    // For an id that the club doesn't know no answer goes out at all, not even an error.
    if (!tUser) return;
    auto tRsp = OfRoom<SCGetUserInfoV4Rsp>();
    *tRsp.mutable_stuserinfonetv4()->mutable_stbaseinfo() = *tUser;
    // In metres. Every third player keeps their place to themselves.
    const std::int64_t tIndex = tUser->uuid() - Club::FIRST_UUID;
    // The distance grows with the square of the index: player 4 is 640 * 4 * 4 = 10240 metres
    // away, while players 0, 3 and 6 get -1, as does the user.
    tRsp.set_ldistance(tIndex % 3 == 0 || tUser->uuid() == miClub.GetUuid() ? -1 : 640 * tIndex * tIndex);
    miClub.Reply(Cmd_SCGetUserInfoV4Rsp, tRsp);
  }

  void GetBaseInfo(const CSGetUserBaseInfo& aiRequest) {
    const auto* tUser = miClub.GetUser(aiRequest.lgetuuid());
    if (!tUser) return;
    auto tRsp = OfRoom<SCGetUserBaseInfoRsp>();
    *tRsp.mutable_stuserbaseinfonet() = *tUser;
    // Only the user has wallets, so only his record gets a balance. It is read anew at each
    // request and counts hundredths, 0 if the purse doesn't exist yet.
    if (tUser->uuid() == miClub.GetUuid())
      tRsp.mutable_stuserbaseinfonet()->set_gamecoin(miClub.GetWallets().Get(Wallets::LUCKY_COINS));
    miClub.Reply(Cmd_SCGetUserBaseInfoRsp, tRsp);
  }

  // Confirms with the id alone. The club's record of that player stays as it is, so GetInfo goes
  // on giving the same name.
  void Remark(const CSRemarkUserNickName& aiRequest) {
    auto tRsp = OfRoom<SCRemarkUserNickNameRsp>();
    tRsp.set_remarkuuid(aiRequest.remarkuuid());
    miClub.Reply(Cmd_SCRemarkUserNickNameRsp, tRsp);
  }

  void SetChattingMute(const CSSetChattingMute& aiRequest) {
    auto tRsp = OfRoom<SCSetChattingMuteRsp>();
    // The setting is confirmed for the user, whatever the request says about whose it is.
    tRsp.set_uuid(miClub.GetUuid());
    tRsp.set_ienabled(aiRequest.ienabled());
    miClub.Reply(Cmd_SCSetChattingMuteRsp, tRsp);
  }

  void SetTheme(const CSSetTableTheme& aiRequest) {
    auto tRsp = OfRoom<SCSetTableThemeRsp>();
    tRsp.set_uuid(miClub.GetUuid());
    tRsp.set_iordinal(aiRequest.iordinal());
    miClub.Reply(Cmd_SCSetTableThemeRsp, tRsp);
  }
};

const Offer<Users> Local_Offer("users");  // every club has it
}  // namespace
}  // namespace tableclient
