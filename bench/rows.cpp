// The standings of each game, long and short: from the tap, through the server's answer, until they are drawn
// in their place. What empty standings cost is taken off both, or it would hide what the rows cost.
#include <fmt/format.h>

#include "bench/measure.h"
#include "bench/packets.h"
#include "comm/desk/tabledesk.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "desktop/cowboy/cowboydealer.h"
#include "hub.h"
#include "proto/TavorinHttpBillCRB.pb.h"
#include "proto/TavorinHttpBillOFC.pb.h"
#include "stage/controls.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;

// Long is also the number of members to which the club is filled, since an answer takes its rows
// from them.
constexpr int Short = 50, Long = 500;

// Builds the whole answer in the format of the table's game. The club must have at least as many
// members as there are rows; with none, the answer is still complete but its list is empty.
HostArguments answer(FullTable& table, int rows) {
  const std::vector<Club::User> members(table.miHost.GetClub().GetMembers().begin(),
                                        table.miHost.GetClub().GetMembers().begin() + rows);
  // Generic because the bills of the two games are different protobuf types whose rows have
  // setters of the same names.
  const auto fill = [&](auto& bill) {
    for (const Club::User& member : members) {
      auto& row = *bill.Add();
      row.set_uuid(member.uuid());
      row.set_ltotalbuystacks(2000);
      // Spreads the stacks over 0 to 3999 around the buy-in of 2000: for an id of 2001 it gives
      // 74,037 % 4000 = 2037, a win of 37.
      row.set_lremainbuystacks(member.uuid() * 37 % 4000);
    }
  };
  if (table.miGame == "stud") {
    auto bill = OfRoom<TavorinHttpBillCRB_pb::SCGetCrbBillInfoByRoomIDRsp>();
    fill(*bill.mutable_stcrbbillbaseinfonet()->mutable_stcrbbillinfonet()->mutable_vusercrbbillinfonet());
    return packet(Cmd_SCGetCrbBillInfoByRoomIDRsp, bill);
  }
  if (table.miGame == "pineapple") {
    auto bill = OfRoom<TavorinHttpBillOFC_pb::SCGetOfcBillInfoByRoomIDRsp>();
    fill(*bill.mutable_stofcbillbaseinfonet()->mutable_stofcbillinfonet()->mutable_vuserofcbillinfonet());
    return packet(Cmd_SCGetOfcBillInfoByRoomIDRsp, bill);
  }
  auto ranking = OfRoom<TavorinCowBoy_pb::SCGetCowBoyGameRoomInfoByRoomIDRsp>();
  ranking.set_type(cowboy::ROOM_INFO_ALL_USERS);
  auto& room = *ranking.mutable_stcowboygameroominfo() = table.miHost.GetDealer<CowboyDealer>().GetRoom();
  room.clear_vcowboyusergameinfonet();
  for (const Club::User& member : members) {
    auto& user = *room.add_vcowboyusergameinfonet();
    *user.mutable_stuserbaseinfonet() = member;
    user.set_lremainchip(member.uuid() * 3700 % 400'000);
  }
  return packet(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, ranking);
}

// In milliseconds.
double open(FullTable& table, int rows) {
  const HostHandler& receive = openDoor(table);
  // Made before the clock starts, as the server's work is no part of the figure.
  const HostArguments arguments = answer(table, rows);
  const auto runFrames = [&](int count) {
    for (; count > 0; --count) {
      table.Frame(16);
      table.miStage.draw();
    }
  };
  const double start = threadClock();
  if (!table.miStage.tap("notebutton")) throw std::runtime_error("no tap opens the standings");
  runFrames(2);
  receive(arguments);
  // With the two frames before the answer, 14 frames are timed for any number of rows, so their
  // fixed cost goes away when the empty standings are subtracted.
  runFrames(12);  // they slide in
  const double time = threadClock() - start;

  auto& desk = dynamic_cast<tabledesk&>(*G_Hub->GetGameDesk(Club::ROOM_ID));
  const std::string name = desk.PagName("realtimesituationmainpag");
  const auto& list = *desk.GetUiMgr()->GetUiObj(name)->GetRootNode()->find<stage::ListView>("listview");
  // Without this check a list that was never filled would pass for a fast one. The list may hold
  // more items than rows.
  if (std::ssize(list.items()) < rows) throw std::runtime_error("rows are missing");
  // From here on the opening is undone, outside the timed span: the page is closed, and the cached
  // pages are dropped so that the next opening can't reuse this one.
  desk.GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, name});
  table.Frame(3000);  // the button rests after a tap
  desk.GetUiMgr()->RemoveAllCacheUiList();
  runFrames(1);
  return time;
}

}  // namespace

double measureRows() {
  double worst = 0;
  for (const char* game : Games) {
    FullTable table(game);
    Club& club = table.miHost.GetClub();
    // answer() copies the first members up to the number of rows and would run past the end of a
    // shorter list.
    while (std::ssize(club.GetMembers()) < Long)
      club.AddMember(fmt::format("Guest {}", club.GetMembers().size()));
    // The second opening counts: the first has the heap to tidy after a list of another length.
    const auto openAgain = [&](int rows) { return open(table, rows), open(table, rows); };
    Times emptyTimes, shortTimes, longTimes;
    // The three lengths take turns within each pass, and the odd number of passes gives a median
    // that is the middle value, the 21st.
    for (int i = 0; i < 41; ++i) {
      emptyTimes.push_back(openAgain(0));
      shortTimes.push_back(openAgain(Short));
      longTimes.push_back(openAgain(Long));
    }
    const double empty = median(emptyTimes);
    // Milliseconds become microseconds a row. With 10 ms for empty standings, 30 ms for 500 rows
    // and 12 ms for 50, both come to 40 us and the ratio is 1.
    const double inLong = (median(longTimes) - empty) * 1000 / Long;
    const double inShort = (median(shortTimes) - empty) * 1000 / Short;
    fmt::print("rows, {}: {:.1f} us a row against {:.1f} us, {:.2f} (and {:.1f} ms without rows)\n", game,
               inLong, inShort, inLong / inShort, empty);
    worst = std::max(worst, inLong / inShort);
  }
  return worst;
}

}  // namespace tableclient
