// The packet entry: the one door through which every server packet comes in.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class gameroombase;
class protocolcenterbase;

class protocolcenter {
 public:
  protocolcenter();
  ~protocolcenter();
  void Init();  // creates the games' protocol centres, which listen on the central bus

  void RequestPacket(const std::string& aiBytes);  // handled completely before it returns

  // Ends the table of a room: its desk goes, the caches are emptied. Without a room no desk is removed.
  void StopGame(std::optional<std::int64_t> aiRoomId = std::nullopt);
  // Asks for a room's standings and its spectators.
  void SendCSGetBillInfoByRoomID(const gameroombase& aiRoom);

 private:
  std::vector<std::unique_ptr<protocolcenterbase>> miProtocenters;
};
