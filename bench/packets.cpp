// Pushes of each table as it stands: through the client into the queue of the hand's states, and through
// protobuf alone.
#include "bench/packets.h"

#include <fmt/format.h>

#include "bench/measure.h"
#include "comm/desk/gamedeskbase.h"
#include "comm/room/roomstatemgrbase.h"
#include "desktop/cowboy/cowboydealer.h"
#include "hub.h"

namespace tableclient {

namespace {

// Each side handles 1000 * 20 = 20,000 pushes for each table.
constexpr int Rounds = 1000;
constexpr int Pushes = 20;  // in each

template <class Push>
double measure(FullTable& table, int command, const Push& push) {
  const HostHandler& receive = openDoor(table);
  const HostArguments arguments = packet(command, push);
  // Refers into arguments, so both sides read the very same bytes: the envelope with the
  // serialized push as its body.
  const std::string& bytes = std::get<std::string>(arguments[0]);
  auto& queue = *G_Hub->GetGameDesk(Club::ROOM_ID)->GetRoomStateMgr();
  Times clientTimes, bareTimes;
  // Opening the table may have left states in the queue, and the count below has to be exactly
  // that of the pushes.
  queue.ClearGameRoomStateChangeList();
  // Each side frees its messages before the other's turn: the heap tidies up at the next one's cost.
  for (int i = 0; i < Rounds; ++i) {
    clientTimes.push_back(microseconds([&] {
      for (int k = 0; k < Pushes; ++k) receive(arguments);
    }));
    // No frame runs inside the loop, so the pushes are still queued here. Both the check and the
    // clearing stay outside the timed work.
    if (queue.GetGameRoomStateChangeListNum() != Pushes) throw std::runtime_error("a push was lost");
    queue.ClearGameRoomStateChangeList();

    std::vector<std::unique_ptr<Push>> parsed(Pushes);
    bareTimes.push_back(microseconds([&] {
      for (auto& message : parsed) {
        TavorinCommon_pb::Package envelope;
        message = std::make_unique<Push>();
        // Two parses for each push, first the envelope and then the message in its body, into a
        // new object on the heap each time.
        if (!envelope.ParseFromString(bytes) || !message->ParseFromString(envelope.body()))
          throw std::runtime_error("a push can't be read");
      }
    }));
  }
  // A round's median covers 20 pushes: 50 us for the round are 2.5 us for each.
  const double client = median(clientTimes) / Pushes, bare = median(bareTimes) / Pushes;
  fmt::print("packet, {}: {:.2f} us against {:.2f} us, {:.2f} ({} bytes)\n", table.miGame, client, bare,
             client / bare, bytes.size());
  return client / bare;
}

double measureStud() {
  FullTable table("stud");
  TavorinCRB_pb::SCCrbGameRoomStateChange push;
  // Copies the dealer's room into the push and binds room to that copy. The loop below adds the id
  // of each seated user to the push itself, beside the room.
  const auto& room = *push.mutable_stcrbgameroominfo() = table.miHost.GetDealer<StudDealer>().GetRoom();
  for (const auto& seat : room.vcrbusergameinfonet()) push.add_vuuid(seat.stuserinfo().uuid());
  return measure(table, TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange, push);
}

double measurePineapple() {
  FullTable table("pineapple");
  TavorinOFC_pb::SCOfcGameRoomStateChange push;
  const auto& room = *push.mutable_stofcgameroominfo() = table.miHost.GetDealer<PineappleDealer>().GetRoom();
  for (const auto& seat : room.vofcusergameinfonet()) push.add_vuuid(seat.stuserinfo().uuid());
  return measure(table, TavorinCmd_pb::Cmd_SCOfcGameRoomStateChange, push);
}

double measureCowboy() {
  FullTable table("cowboy");
  TavorinCowBoy_pb::SCCowBoyGameRoomStateChange push;
  *push.mutable_stcowboygameroominfo() = table.miHost.GetDealer<CowboyDealer>().GetRoom();
  return measure(table, TavorinCmd_pb::Cmd_SCCowBoyGameRoomStateChange, push);
}

}  // namespace

// Each call closes its table before the next one opens its own, so G_Hub is asked for the desk of
// one table at a time.
double measurePackets() { return std::max({measureStud(), measurePineapple(), measureCowboy()}); }

}  // namespace tableclient
