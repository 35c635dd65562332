#include "cowboypoker/game/rushbanker/cowboybankerlistpag.h"

#include "comm/room/amount.h"
#include "comm/theme/tabletexts.h"

namespace tableclient::cowboy {

constexpr int BANK_END_HAND_TIMES = 30;  // a banker's term, in hands; given: a 31st shows as 31/30
constexpr stage::Color BANKER_RED_ITEM_COLOR{239, 107, 107};   // given: for a gain, or no change
constexpr stage::Color BANKER_GREEN_ITEM_COLOR{35, 189, 115};  // for a loss
constexpr float Local_ByteWidth = 22.25f;  // given: the room for each byte of a gain; " +12.5" has six
constexpr float Local_NameGap = 20, Local_LeastName = 60;

void cowboybankerlistpag::Init() {
  miPagObj =
      LoadTurnedLayout(miGameDesk.LayoutModule("BANKERLISTNODE"), "rushbanker.bankerlistnode_landscape");
  GetRootNode()->setVisible(false);  // until ShowRows shows the first list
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

// A row, as "Ann  6000  -12.5  31/30": name, stake, gain, hands. The layout has the stake and the gain end at
// the same place. So the stake moves left by the width of the gain, and the name gets the room that is left.
stage::Layout cowboybankerlistpag::SetBankerItemInfor(const TavorinCowBoy_pb::PlayerBankInfo& aiBanker,
                                                      bool aiIsOwn) const {
  const stage::Layout tRow = MakeRow(miGameDesk.LayoutModule("BANKERITEMNODE"), aiIsOwn,
                                     {"name_text", "chipsnum_text", "timenum_text"});
  const std::int64_t tGain = Amount(Exact{aiBanker.lcurrentbankchips()} - aiBanker.ltotalbankchips());
  auto& tGainText = tRow.get<stage::Text>("addcoinnum_text");
  tGainText.setText((tGain >= 0 ? " +" : "") + HundredthsText(tGain));
  tGainText.setColor(tGain >= 0 ? BANKER_RED_ITEM_COLOR : BANKER_GREEN_ITEM_COLOR);

  auto& tStake = tRow.get<stage::Text>("chipsnum_text");
  tStake.setText(HundredthsText(aiBanker.ltotalbankchips()));
  tStake.setX(tStake.position().x - Local_ByteWidth * static_cast<float>(tGainText.text().size()));

  auto& tName = tRow.get<stage::Text>("name_text");
  const float tRoom = tStake.position().x - tStake.size().width - Local_NameGap - tName.position().x;
  tName.setBox({std::max(tRoom, Local_LeastName), 0});
  tName.setText(aiBanker.stuserbaseinfonet().strnick());
  SetText(tRow, "timenum_text", fmt::format("{}/{}", aiBanker.ihandssincebebank(), BANK_END_HAND_TIMES));
  return tRow;
}

}  // namespace tableclient::cowboy
