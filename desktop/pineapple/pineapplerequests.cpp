// What the pineapple dealer answers itself. Buying in, the bills and the review have services of their own.
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/pineapple/rules/placing.h"

namespace tableclient {

using namespace pineapple;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinOFC_pb;

template <class Message, class Rsp>
void PineappleDealer::ServePlacement(int aiCommand) {
  miClub.On<Message>(aiCommand, [=, this](const Message& aiRequest) {
    const Seat* tOwn = GetOwnSeat();
    const bool tIsDealt = tOwn && !GetOwnHand().miDealt.empty();  // he may place before his turn
    if (!tIsDealt || aiRequest.lbettingid() != tOwn->lbettingid()) {
      return miClub.Reply(aiCommand + 1, OfRoom<Rsp>(ERROR_CODE_TYPE_BET_TIMEOUT_FAIL));
    }
    const std::optional<Board> tAdded = ReadPlacement(aiRequest.vofcrowcardinfo());
    miClub.Reply(aiCommand + 1, OfRoom<Rsp>(tAdded ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
    if (tAdded) LayDown(GetPos(miClub.GetUuid()), *tAdded);
  });
}

void PineappleDealer::Listen() {
  ServeEnter<CSEnterOfcGameRoom, SCEnterOfcGameRoomRsp>(Cmd_CSEnterOfcGameRoom);
  ServeRoomInfo<CSGetOfcGameRoomInfoByRoomId, SCGetOfcGameRoomInfoByRoomIdRsp>(
      Cmd_CSGetOfcGameRoomInfoByRoomId);
  ServeSitDown<CSSitDownOfcGameRoom, SCSitDownOfcGameRoomRsp>(Cmd_CSSitDownOfcGameRoom);
  ServeDelay<CSOfcUseDelayItem, SCOfcUseDelayItemRsp>(Cmd_CSOfcUseDelayItem);
  ServePause<CSPauseOfcGame, SCPauseOfcGameRsp>(Cmd_CSPauseOfcGame);
  ServeBuyInControl<CSSetOfcBuyinControlState, SCSetOfcBuyinControlStateRsp>(Cmd_CSSetOfcBuyinControlState);
  ServePlacement<CSPlaceCards, SCPlaceCardsRsp>(Cmd_CSPlaceCards);              // the player taps OK
  ServePlacement<CSAutoPlaceCards, SCAutoPlaceCardsRsp>(Cmd_CSAutoPlaceCards);  // his time is up
  ServePlacement<CSClientAutoPlaceCards, SCClientAutoPlaceCardsRsp>(Cmd_CSClientAutoPlaceCards);  // dormant
  miClub.On(Cmd_CSCheckClientAutoPlaceFee, this, &PineappleDealer::OnArrange);
  miClub.On(Cmd_CSCancelDelegateOfcGameRoom, this, &PineappleDealer::OnCancelDelegate);
  miClub.On(Cmd_CSCancelOfcGame, this, &PineappleDealer::OnDismiss);
  miClub.On(Cmd_CSOfcForceStandup, this, &PineappleDealer::OnForceStandUp);
}

Dealer::Request PineappleDealer::GetEnterRequest() const {
  CSEnterOfcGameRoom tRequest;
  tRequest.set_uuid(miClub.GetUuid());
  tRequest.set_lofcgameroomid(Club::ROOM_ID);
  tRequest.set_lclubid(Club::CLUB_ID);
  return {Cmd_CSEnterOfcGameRoom, tRequest.SerializeAsString()};
}

void PineappleDealer::AddRow(Rows& aiRows, int aiRowType, const std::vector<int>& aiCards) {
  OfcRowCardInfo& tRow = *aiRows.Add();
  tRow.set_eofcrowtype(aiRowType);
  tRow.mutable_vrowcards()->Assign(aiCards.begin(), aiCards.end());
}

PineappleDealer::Rows PineappleDealer::ToRows(const Board& aiBoard) {
  Rows tRows;
  for (const int tRow : ROWS) AddRow(tRows, OFC_ROW_TYPE_TOP + tRow, aiBoard[tRow]);
  return tRows;
}

// Refuses a card that wasn't dealt or is named twice, a row that gets too many, and any other number of
// placed cards than the round takes: all five at first, then two of three, and thirteen of a fantasy hand.
std::optional<Board> PineappleDealer::ReadPlacement(const Rows& aiRows) const {
  const Hand& tHand = GetOwnHand();
  std::vector<int> tLeft = tHand.miDealt;
  Board tAdded;
  std::size_t tPlaced = 0;
  for (const OfcRowCardInfo& tInfo : aiRows) {
    if (!OFC_ROW_TYPE_IsValid(tInfo.eofcrowtype())) return {};  // top, middle, bottom or discarded
    const int tRow = tInfo.eofcrowtype() - OFC_ROW_TYPE_TOP;
    for (const int tCard : tInfo.vrowcards()) {
      if (std::erase(tLeft, tCard) == 0) return {};
      if (tInfo.eofcrowtype() == OFC_ROW_TYPE_DISCARDED) continue;
      if (tHand.miBoard[tRow].size() + tAdded[tRow].size() == ROW_SIZES[tRow]) return {};
      tAdded[tRow].push_back(tCard);
      ++tPlaced;
    }
  }
  const std::size_t tWanted = tHand.miDealt.size() == 3 ? 2 : std::min<std::size_t>(tHand.miDealt.size(), 13);
  return tPlaced == tWanted ? std::optional(tAdded) : std::nullopt;
}

void PineappleDealer::OnArrange(const CSCheckClientAutoPlaceFee& aiRequest) {
  auto tRsp = OfRoom<SCCheckClientAutoPlaceFeeRsp>();
  const Seat* tOwn = GetOwnSeat();
  if (!tOwn || !tOwn->bcurrentinfantasy() || !IsDeciding(*tOwn)) {
    tRsp.set_eerrcode(ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  } else if (aiRequest.bautoplacefee() != miBase.bautoplacefee()) {  // the price that the player saw
    tRsp.set_eerrcode(ERROR_CODE_TYPE_BEYOND_THE_LIMIT);
  } else if (!miClub.GetWallets().PayDiamonds(miBase.bautoplacefee())) {
    tRsp.set_eerrcode(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
  } else {
    *tRsp.mutable_vofcrowcardinfo() = ToRows(Arrange(GetOwnHand().miDealt));
  }
  miClub.Reply(Cmd_SCCheckClientAutoPlaceFeeRsp, tRsp);
}

void PineappleDealer::OnCancelDelegate(const CSCancelDelegateOfcGameRoom&) {
  auto tRsp = OfRoom<SCCancelDelegateOfcGameRoomRsp>();
  tRsp.set_lofcgameroomid(Club::ROOM_ID);  // OfRoom doesn't know this answer's field
  miClub.Reply(Cmd_SCCancelDelegateOfcGameRoomRsp, tRsp);
  const int tPos = GetPos(miClub.GetUuid());
  if (tPos < 0) return;
  GetSeat(tPos).set_bindelegate(0);  // the dealer has played for him since a late turn
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RETURNGAME, tPos);
}

void PineappleDealer::OnDismiss(const CSCancelOfcGame&) {
  miClub.Reply(Cmd_SCCancelOfcGame, OfRoom<SCCancelOfcGameRsp>());
  Dismiss();
}

void PineappleDealer::OnForceStandUp(const CSOfcForceStandup& aiRequest) {
  const bool tIsThere = CanRemove(aiRequest.lforcestandupuuid());
  miClub.Reply(Cmd_SCOfcForceStandupRsp,
               OfRoom<SCOfcForceStandupRsp>(tIsThere ? 0 : ERROR_CODE_TYPE_BEYOND_THE_LIMIT));
  if (tIsThere) Remove(aiRequest.lforcestandupuuid(), /*aiIsKick=*/false);
}

}  // namespace tableclient
