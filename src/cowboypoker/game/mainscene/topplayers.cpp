// Only eight are wanted, so the users are searched eight times and never sorted.
#include "cowboypoker/game/mainscene/topplayers.h"

#include <algorithm>

namespace tableclient::cowboy {
namespace {
using User = TavorinCowBoy_pb::CowBoyUserGameInfoNet;
constexpr float Local_SeatWidth = 166, Local_SeatHeight = 193, Local_LeastGap = 20;

bool SortFunTotalBets(const User* aiOne, const User* aiOther) {
  return aiOne->ltotalbets() > aiOther->ltotalbets();
}

bool SortFunWinRate(const User* aiOne, const User* aiOther) {
  const auto tHands = [](const User* aiUser) { return std::int64_t{std::max(1, aiUser->ibettimes())}; };
  return aiOne->iwintimes() * tHands(aiOther) > aiOther->iwintimes() * tHands(aiOne);
}
}  // namespace

TopChoice ChooseTopPlayers(const TavorinCowBoy_pb::CowBoyGameRoomInfo& aiRoom) {
  TopChoice::Users tLeft;
  for (const User& tUser : aiRoom.vcowboyusergameinfonet()) tLeft.push_back(&tUser);
  const auto tTakeBest = [&](TopChoice::Users& aiChosen, auto aiIsBetter) {
    if (tLeft.empty()) return;
    const auto tBest = std::ranges::min_element(tLeft, aiIsBetter);
    aiChosen.push_back(*tBest);
    tLeft.erase(tBest);
  };
  TopChoice tChoice;
  for (std::size_t i = 0; i < LOCAL_OTHER_PLAYER_SHOW_NUM; ++i) {
    tTakeBest(tChoice.miRich, SortFunTotalBets);
    tTakeBest(tChoice.miWinRate, SortFunWinRate);
  }
  return tChoice;
}

TopPlayers::TopPlayers(const Table& aiTable, const TableFit& aiFit) : miTable(aiTable) {
  if (aiTable.miIsLandscape) InitOtherPlayerInfo(aiFit);
}

void TopPlayers::InitOtherPlayerInfo(const TableFit& aiFit) {
  stage::Node& tContainer = miTable.miPagObj.get("otherplayers_container");
  // Four seats share the height from the panel's top edge, y 0, to the bet cells' lower edge. Given: if the
  // gaps would be under Local_LeastGap, the first seat's middle lies on the panel's top edge.
  const float tCellsBottom = aiFit.miCells.back().origin.y;
  const bool tIsTight = (-tCellsBottom - 4 * Local_SeatHeight) / 3 < Local_LeastGap;
  const float tFirstY = tIsTight ? 0 : -Local_SeatHeight / 2, tLastY = tCellsBottom + Local_SeatHeight / 2;
  const float tStep = (tFirstY - tLastY) / 3;
  // Midway between the edge of what is usable and the cells. In the panel's middle x is 0.
  const float tEdge = -aiFit.miUsableWidth / 2, tCells = aiFit.miCells.front().origin.x;
  const float tLeftX = (tEdge + tCells) / 2, tColumnWidth = tCells - tEdge;
  for (const float tX : {tLeftX, -tLeftX}) {
    for (std::size_t i = 0; i < LOCAL_OTHER_PLAYER_SHOW_NUM; ++i) {
      stage::Node& tRoot =
          *miSeats.emplace_back(std::make_unique<playerotherpag>(miTable.miGameDesk))->GetRootNode();
      tRoot.setName(fmt::format("sideseat{}", miSeats.size()));
      tRoot.setPosition({tX, tFirstY - static_cast<float>(i) * tStep});
      tRoot.setScale(std::min(1.0f, tColumnWidth / Local_SeatWidth));
      tContainer.addChild(tRoot.shared_from_this());
    }
  }
}

void TopPlayers::UpdateOtherPlayerInfo() {
  const auto [tRich, tWinRate] = ChooseTopPlayers(miTable.Room());
  // Given: if there is nobody to choose, the last hand's users keep their titles.
  if (!tRich.empty()) miTable.miGameRoom.SetDafuhaoUuid(tRich.front()->stuserbaseinfonet().uuid());
  if (!tWinRate.empty()) miTable.miGameRoom.SetShensuanziUuid(tWinRate.front()->stuserbaseinfonet().uuid());
  for (std::size_t i = 0; i < miSeats.size(); ++i) {
    const bool tIsLeft = i < LOCAL_OTHER_PLAYER_SHOW_NUM;
    const TopChoice::Users& tColumn = tIsLeft ? tRich : tWinRate;
    const std::size_t tRow = i % LOCAL_OTHER_PLAYER_SHOW_NUM;
    const Title tFirstTitle = tIsLeft ? Title::Dafuhao : Title::Shensuanzi;  // top bettor, best predictor
    miSeats[i]->UpdateInfo(tRow < tColumn.size() ? tColumn[tRow] : nullptr,
                           tRow == 0 ? tFirstTitle : Title::None);
  }
}

playerotherpag* TopPlayers::FindSeat(std::int64_t aiUuid) const {
  const auto tSeat = std::ranges::find(miSeats, aiUuid, &playerotherpag::GetUuid);
  return tSeat == miSeats.end() || aiUuid == 0 ? nullptr : tSeat->get();  // 0: an empty seat
}

}  // namespace tableclient::cowboy
