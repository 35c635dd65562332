// The items that players throw at each other. The user pays for his; the club's players throw one at times.
#include <algorithm>

#include "configdata/gameitemdata.h"
#include "desktop/club/club.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;

namespace {
constexpr std::int64_t BETWEEN_THROWS = 75'000;  // milliseconds
// Read when needed: the club opens before the client has set the search paths.
constexpr const char* ITEMS = "gameitemdata.json";

class Items : public Service {
 public:
  Items(Club& aiClub, Dealer& aiDealer)
      : Service(aiClub), miDealer(aiDealer), miNextThrow(aiClub.GetClock() + BETWEEN_THROWS) {
    aiClub.On(Cmd_CSUseItem, this, &Items::Use);
  }

  void Update() override {
    if (miClub.GetClock() < miNextThrow) return;
    miNextThrow = miClub.GetClock() + BETWEEN_THROWS;
    std::vector<std::int64_t> tPlayers = miDealer.GetPlayers();
    const std::vector<GameItem> tItems = ReadItems(ITEMS);
    if (tPlayers.size() < 2 || tItems.empty()) return;
    const std::int64_t tTarget = Any(tPlayers);
    std::erase_if(tPlayers,
                  [&](std::int64_t aiUuid) { return aiUuid == tTarget || aiUuid == miClub.GetUuid(); });
    if (tPlayers.empty()) return;

    SCUseItemPushMsg tPush;
    UseItemMsg& tMsg = *tPush.add_vmsgs();
    tMsg.set_lroomid(Club::ROOM_ID);
    tMsg.set_lfromuuid(Any(tPlayers));
    tMsg.set_ltouuid(tTarget);
    tMsg.set_lmsgid(miClub.GetClock() / 1000);  // seconds, as the clients number their throws
    tMsg.set_sextra(Any(tItems).idname);
    miClub.Push(Cmd_SCUseItemPushMsg, tPush);
  }

 private:
  template <class Value>
  const Value& Any(const std::vector<Value>& aiValues) {
    return aiValues[miClub.GetRandom()() % aiValues.size()];
  }

  // The thrower's client has shown the throw already, so no push comes back to it.
  void Use(const CSUseItem& aiRequest) {
    miClub.Reply(Cmd_SCUseItemRsp, OfRoom<SCUseItemRsp>(Charge(aiRequest)));
  }

  // Given names of the errors: ..._POPULARITY means too few coins, ..._COIN too few diamonds.
  int Charge(const CSUseItem& aiRequest) {
    const std::vector<GameItem> tItems = ReadItems(ITEMS);
    const auto tItem = std::ranges::find(tItems, aiRequest.sextra(), &GameItem::idname);
    if (tItem == tItems.end() || !miClub.IsPlaying(aiRequest.touuid()))
      return ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
    Wallets& tWallets = miClub.GetWallets();
    if (tItem->currencytype == CURRENCY_TYPE_ENUM_GOLD) {
      return tWallets.PayCoins(tItem->currencynum) ? 0 : ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY;
    }
    return tWallets.PayDiamonds(tItem->currencynum) ? 0 : ERROR_CODE_TYPE_NOT_ENOUGH_COIN;
  }

  Dealer& miDealer;
  std::int64_t miNextThrow;
};

const Offer<Items> Local_Offer("items");  // the club makes one at every table
}  // namespace
}  // namespace tableclient
