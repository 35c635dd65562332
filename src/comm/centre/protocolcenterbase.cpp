// The road of a packet, from the central bus to its handler, and what becomes of a server's error.
#include "comm/centre/protocolcenterbase.h"

#include "comm/requests/roomrequests.h"
#include "comm/screen/lodingpag.h"
#include "gameglobal.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {
constexpr int Local_ShopOfSecurity = 2;  // a tab of the host's shop
}  // namespace

protocolcenterbase::protocolcenterbase(std::string aiName, int aiGameType, int aiEventBase)
    : miName(std::move(aiName)), miGameType(aiGameType), miEventBase(aiEventBase) {
  using namespace TavorinCmd_pb;
  using Centre = protocolcenterbase;
  G_Hub->GetHubEvent().Listen(SYSTEM_MSG_TYPE_ENUM_PROTO_DISTRIBUTE, this, &Centre::OnProtoDistribute);
  On(Cmd_SCReconnectRsp, &Centre::ReconnectRsp, Key::Fixed);
  On(Cmd_SCPushMsg, &Centre::PushMsg);
  On(Cmd_SCSendMsgRsp, &Centre::SCSendMsgRsp);
  On(Cmd_SCSystemMTTGameRoomMsg, &Centre::SCSystemMTTGameRoomMsg);
  On(Cmd_SCEnterMTTGameRoomRsp, &Centre::SCEnterMTTGameRoomRsp);
}

void protocolcenterbase::OnProtoDistribute(const EventData& aiData) {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  if (tGlobal.GetGameType() != miGameType) return;
  const bool tIsAway = !tGlobal.GetIsOpenGmaeState() || tGlobal.GetIsEnterBackground();
  const auto* tPacket = aiData.as<ServerPacket>();
  if (tPacket) tIsAway ? Miss(*tPacket->miPackage) : ProtoCallFun(*tPacket->miPackage);
  if (!tIsAway) ShowLoading(false);
}

// A packet that comes while no table has started, or the app is away. The whole room, which comes afterwards,
// tells the same. But the chips of an accepted purchase needn't show there before the next hand.
void protocolcenterbase::Miss(const TavorinCommon_pb::Package& aiPackage) {
  const Answered tRequest = GetOpenRequests().Answer(aiPackage, false);  // nobody takes it: it stays open
  const auto* tDesk = dynamic_cast<tabledesk*>(G_Hub->GetGameDesk(tRequest.miRoomId));
  Tavorin_pb::SCStandUpRsp tAnswer;  // every answer has its error code at the same place
  if (tRequest.miKind == Asked::Purchase && tDesk &&
      tAnswer.ParseFromString(GetDecryptProtoBuff(aiPackage.body())) && tAnswer.eerrcode() == 0)
    GetPurchases().OnAccepted(*tDesk->GetGameRoom());
}

void protocolcenterbase::ProtoCallFun(const TavorinCommon_pb::Package& aiPackage) {
  const auto tFound = miProtoPacketCallFun.find(aiPackage.ecmd());
  const bool tIsKnown = tFound != miProtoPacketCallFun.end();
  logging::Line(" file=[{}] fun=[protocallfun]; {}eCmd=[{}]", miName, tIsKnown ? "" : "no handler, ",
                aiPackage.ecmd());
  // While a table of this game is awaited, an answer to another game's open table may find no handler. Its
  // request stays open: that table's room will show what came of it.
  const Answered tRequest = GetOpenRequests().Answer(aiPackage, tIsKnown);
  if (tIsKnown) tFound->second(aiPackage, tRequest);
}

void protocolcenterbase::HttpRequestPacket(int aiCommand, const std::string& aiBody) {
  if (aiCommand != 0) HttpProtoCallFun(aiCommand, aiBody);
}

void protocolcenterbase::HttpProtoCallFun(int aiCommand, const std::string& aiBody) {
  const auto tFound = miHttpProtoPacketCallFun.find(aiCommand);
  if (tFound != miHttpProtoPacketCallFun.end()) return tFound->second(aiBody);
  logging::Line(" file=[{}] fun=[httpprotocallfun]; no handler, eCmd=[{}]", miName, aiCommand);
}

void protocolcenterbase::PrintRsp(const google::protobuf::Message& aiMessage) const {
  if (!logging::IsOn()) return;
  logging::Line(" file=[{}] fun=[printrsp]; {} {}", miName, aiMessage.GetTypeName(),
                aiMessage.ShortDebugString());
}

std::string protocolcenterbase::GetDecryptProtoBuff(const std::string& aiBody, Key aiKey) const {
  if (!miIsDecrypt) return aiBody;
  return aiKey == Key::Fixed ? Host().StaticTeadeCode(aiBody) : Host().TeadeCode(aiBody);
}

// Another user's answer tells nothing of what was asked for here.
bool protocolcenterbase::IsForAnother(std::int64_t aiUuid, const Answered& aiRequest) const {
  if (aiUuid == 0 || aiUuid == Host().GetUuid()) return false;
  logging::Line(" file=[{}] fun=[isforanother]; dropped, of uuid=[{}]", miName, aiUuid);
  GetOpenRequests().Reopen(aiRequest);
  return true;
}

bool protocolcenterbase::IsOvertaken(int aiCommand, const Answered& aiRequest) {
  const auto tNewest = miNewest.find(aiCommand);
  if (tNewest == miNewest.end() || !aiRequest.IsAsked()) return false;
  if (aiRequest.miOrder < tNewest->second) {
    logging::Line(" file=[{}] fun=[isovertaken]; a newer answer was taken, eCmd=[{}]", miName, aiCommand);
    return true;
  }
  tNewest->second = aiRequest.miOrder;
  return false;
}

void protocolcenterbase::ErrorTips(int aiErrCode, tabledesk* aiDesk, const Callback& aiCallback) {
  logging::Line(" file=[protocolcenter] fun=[errortips]; ErrorId=[{}]", aiErrCode);
  if (!aiDesk) return My_Scrp_log(" file=[protocolcenter] fun=[errortips]; gameroom Not Exist");
  // After the message the player gives the seat back (aiCallback), or is asked again for the chips that the
  // room demands (tAskAgain). Where both could follow, the error and the game decide which does.
  const Callback tAskAgain = AskAgain(*aiDesk);
  const Callback& tWayOutFirst = aiCallback ? aiCallback : tAskAgain;
  const Callback& tDemandFirst = tAskAgain ? tAskAgain : aiCallback;
  switch (aiErrCode) {
    case TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM: return aiDesk->EndGame();
    case TavorinCommon_pb::ERROR_CODE_TYPE_SECURITY_PROTECT:
      Host().GoToShop(Local_ShopOfSecurity);
      if (tAskAgain) tAskAgain();  // for when the player is back
      return;
    // The servers call diamonds coins, and coins popularity.
    case TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_DIAMONDS, tWayOutFirst});
    case TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY:
      return PopupPag(*aiDesk, aiDesk->PagName("gotoshoppag"), ShopPrompt{SHOP_NEED_COINS, tDemandFirst});
    default: break;
  }
  Callback tNext = tAskAgain;  // for an error that doesn't cost the seat
  if (HasErrorCallback(aiErrCode)) tNext = IsForcedBuyinAskedAgain() ? tDemandFirst : tWayOutFirst;
  PopupPag(*aiDesk, "errorpag", ErrorTip{aiErrCode, std::move(tNext)});
}

protocolcenterbase::Callback protocolcenterbase::AskAgain(const tabledesk& aiDesk) {
  if (!aiDesk.GetGameRoom()->OpensForcedBuyin()) return {};
  return [tRoomId = aiDesk.GetGameRoomId()] {
    if (tabledesk* tDesk = FindDesk(tRoomId)) tDesk->NextOpenBuyin(BUY_TYPE_FORCED);
  };
}

bool protocolcenterbase::IsOfFormerSeat(const Answered& aiPurchase) {
  return aiPurchase.miIsOpen && GetOpenRequests().HasLater(Asked::Seat, aiPurchase);
}

void protocolcenterbase::RefuseBuyin(tabledesk& aiDesk, int aiErrCode, const Answered& aiPurchase,
                                     bool aiCostsSeat) {
  ++aiDesk.miLastWayOut;  // an earlier refusal's, whose dialog may still be open, counts no more
  // If other news have settled this purchase, its own answer was lost, and this one refuses the next.
  if (!aiPurchase.miIsOpen) GetOpenRequests().Settle(Asked::Purchase);
  const bool tIsTopUp = !aiDesk.GetGameRoom()->LacksChips();
  const bool tIsOfFormerSeat = IsOfFormerSeat(aiPurchase);
  // The new seat's buy-in was put off while this purchase was open.
  if (tIsOfFormerSeat) aiDesk.NextOpenBuyin(BUY_TYPE_SITDOWN);
  if (!aiCostsSeat || tIsTopUp || tIsOfFormerSeat) return ErrorTips(aiErrCode, &aiDesk);
  ErrorTips(aiErrCode, &aiDesk, [tRoomId = aiDesk.GetGameRoomId(), tBoughtAt = aiPurchase.miOrder] {
    if (const tabledesk* tDesk = FindDesk(tRoomId)) tDesk->GiveSeatBack(tBoughtAt);
  });
}

void protocolcenterbase::RefuseRoom(tabledesk& aiDesk, int aiErrCode) {
  if (aiErrCode == TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM ||
      (!GetOpenRequests().IsRoomNeeded() && GetPurchases().TakeRefusal(*aiDesk.GetGameRoom())))
    ErrorTips(aiErrCode, &aiDesk);
}

void protocolcenterbase::LeaveEmptyStage() {
  if (G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom() && !G_Hub->GetAwaitedTable())
    CloseTable(G_Hub->GamegLobal->GetCurGameRoomId());
}

bool protocolcenterbase::IsSeatOutdated(const tableroombase& aiRoom, const Answered& aiRequest) {
  return GetOpenRequests().HasLater(Asked::StandUp, aiRequest) ||
         (aiRoom.GetStateStandby() && GetPurchases().HasNewsSince(aiRequest.miOrder));
}

void protocolcenterbase::RedrawRoom(tabledesk& aiDesk) {
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_ENTER_GAME_ROOM_MSG});
  aiDesk.GetEventMgr().Dispatch({GAME_MSG_UPDATE_USER_STATE_MSG});
}

void protocolcenterbase::SendToAllDesks(GAME_MSG_TYPE_ENUM aiEvent, const std::string& aiPagName,
                                        EventData aiData) const {
  G_Hub->SendEventToAllGameDesk({miEventBase + aiEvent, aiPagName, std::move(aiData)});
}

void protocolcenterbase::ReconnectRsp(const Received<Tavorin_pb::SCReconnectRsp>& aiRsp) {
  if (aiRsp->eerrcode() != 0)
    return My_Scrp_log(" file=[protocolcenter] fun=[reconnectrsp]; error", aiRsp->eerrcode());
  GetOpenRequests().Lose(openrequests::Loss::Connection);  // its answers won't come, but for a purchase's
  G_Hub->GetGameDeskMgr().GetAllGameRoomInfo();
}

}  // namespace tableclient
