// The packet entry: the one door through which every server packet comes in.
#pragma once

#include <memory>
#include <vector>

#include "comm/centre/openfavorites.h"
#include "comm/centre/openrequests.h"
#include "comm/centre/purchases.h"

namespace TavorinCommon_pb {
class Package;
}

namespace tableclient {

class gameroombase;
class protocolcenterbase;

class protocolcenter {
 public:
  protocolcenter();
  ~protocolcenter();
  void Init();  // creates the games' protocol centres, which listen on the central bus

  void RequestPacket(const std::string& aiBytes);  // handled before it returns, unless miIsOpenCache is set
  void Update();  // sees to open requests, then hands on what was held back, until 500 ms have passed
  void RemoveAllPackage() { miCachePackageList.clear(); }

  // Removes the room's desk, and forgets the loaded layouts, pictures, sounds and texts. A caller that names
  // no room has removed all desks before.
  void StopGame(std::optional<std::int64_t> aiRoomId = std::nullopt);
  void SendCSGetBillInfoByRoomID(const gameroombase& aiRoom);  // dormant: asks for standings and spectators

  bool miIsOpenCache = false;  // dormant: packets are held back until the next frame
  openrequests miOpenRequests;
  purchases miPurchases;
  openfavorites miOpenFavorites;

 private:
  static void DisposePacket(const TavorinCommon_pb::Package& aiPackage);

  std::deque<std::shared_ptr<const TavorinCommon_pb::Package>> miCachePackageList;
  std::vector<std::unique_ptr<protocolcenterbase>> miProtocenters;
};

}  // namespace tableclient
