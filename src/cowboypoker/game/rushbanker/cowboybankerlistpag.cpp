// In a row the width of the change sets where the stake ends, and the stake how wide the name may be.
#include "cowboypoker/game/rushbanker/cowboybankerlistpag.h"

#include <algorithm>

#include "comm/room/amount.h"
#include "comm/theme/tabletexts.h"

namespace tableclient::cowboy {
namespace {
constexpr int BANK_END_HAND_TIMES = 30;                        // a banker's term
constexpr stage::Color BANKER_RED_ITEM_COLOR{239, 107, 107};   // for a gain, or no change
constexpr stage::Color BANKER_GREEN_ITEM_COLOR{35, 189, 115};  // for a loss
constexpr float Local_ByteWidth = 22.25f;  // given: what each byte of the change's text takes, also the blank
constexpr float Local_NameGap = 20, Local_LeastName = 60;
}  // namespace

void cowboybankerlistpag::Init() {
  miPagObj =
      LoadTurnedLayout(miGameDesk.LayoutModule("BANKERLISTNODE"), "rushbanker.bankerlistnode_landscape");
  GetRootNode()->setVisible(false);
  SetCaptions(miPagObj, miThemeTables, {{"rule_text", "STR_TEXT_BANKER_DOWN_RULE_DES"}});
}

bool cowboybankerlistpag::OnUpdateBankerList(const TavorinCowBoy_pb::CowBoyGameRoomBankInfos& aiBank) {
  bool isBankList = false;
  std::vector<stage::Layout> tRows;
  for (const auto& tBanker : aiBank.vplayerbankinfo()) {
    const bool tIsOwn = tBanker.bankuuid() == miGameRoom.GetUuid();
    tRows.push_back(SetBankerItemInfor(tBanker, tIsOwn));
    isBankList |= tIsOwn;
  }
  ShowRows(tRows, "bankernum_text", "STR_TEXT_BANKERS_NUM");
  return isBankList;
}

stage::Layout cowboybankerlistpag::SetBankerItemInfor(const TavorinCowBoy_pb::PlayerBankInfo& aiBanker,
                                                      bool aiIsOwn) const {
  const stage::Layout tRow = MakeRow(miGameDesk.LayoutModule("BANKERITEMNODE"), aiIsOwn,
                                     {"name_text", "chipsnum_text", "timenum_text"});
  const std::int64_t tChange = Amount(Exact{aiBanker.lcurrentbankchips()} - aiBanker.ltotalbankchips());
  auto& tChangeText = tRow.get<stage::Text>("addcoinnum_text");
  tChangeText.setText((tChange >= 0 ? " +" : "") + HundredthsText(tChange));
  tChangeText.setColor(tChange >= 0 ? BANKER_RED_ITEM_COLOR : BANKER_GREEN_ITEM_COLOR);

  auto& tStake = tRow.get<stage::Text>("chipsnum_text");
  tStake.setText(HundredthsText(aiBanker.ltotalbankchips()));
  tStake.setX(tStake.position().x - Local_ByteWidth * static_cast<float>(tChangeText.text().size()));

  auto& tName = tRow.get<stage::Text>("name_text");
  const float tRoom = tStake.position().x - tStake.size().width - Local_NameGap - tName.position().x;
  tName.setBox({std::max(tRoom, Local_LeastName), 0});
  tName.setText(aiBanker.stuserbaseinfonet().strnick());
  SetText(tRow, "timenum_text", fmt::format("{}/{}", aiBanker.ihandssincebebank(), BANK_END_HAND_TIMES));
  return tRow;
}

}  // namespace tableclient::cowboy
