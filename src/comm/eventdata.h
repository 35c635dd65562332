// What the framework's and the public events carry. comm/events.h names the struct beside each event.
#pragma once

#include <cstdint>
#include <string>

#include "stage/node.h"

class gamedeskbase;
namespace TavorinCommon_pb {
class Package;
}

struct DeskFrame {
  gamedeskbase* miGameDesk = nullptr;
  stage::NodePtr miMainFrameNode;
};
struct OpenedDesk {
  gamedeskbase* miGameDesk = nullptr;
};
struct DeskScale {
  float miScale = 1;
};
struct DeskZOrder {
  int miZOrder = 0;
};
struct LeaveStage {
  int miType = 0;  // 1: the own user was kicked from the room
  std::string miRoomName;
};
struct ServerPacket {
  const TavorinCommon_pb::Package* miPackage = nullptr;
};

struct FreeFace {
  std::string sMsg;
};
struct ShowOrHide {
  bool miIsShow = false;
};
struct SignalValue {
  std::string miValue;
};
struct BuyinInvite {
  std::int64_t aiMsgType = 0;
};
struct ChangedUser {
  std::int64_t miUuid = 0;
};
struct RefreshCoin {
  std::string lCurCoin;
};
struct VoiceMessage {
  std::int64_t uuid = 0;
  std::string name;
  std::int64_t timer = 0;  // seconds
};
struct PhoneCharge {
  std::int64_t miIsCharge = 0;
};
struct CommentsOnOff {
  std::int64_t miOnOff = 0;
};
struct OpenBuyin {
  int mibuyType = 0;
};
