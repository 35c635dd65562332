// The application moves no coin: the club decides elsewhere, and the centre tells what the server said.
#include "comm/buyin/applyleaguecoinpag.h"

#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpClub.pb.h"

applyleaguecoinpag::applyleaguecoinpag(gamedeskbase& aiDesk, const ApplicationTerms& aiTerms)
    : buybasepag(aiDesk), miTerms(aiTerms) {
  miZOrder = aiTerms.miZOrder.value_or(miZOrder);
}

void applyleaguecoinpag::Init() {
  Build("BUYNODE", miGameRoom.GetIsLeagueID() ? std::optional(miTerms.miClubs) : std::nullopt);
  SetCaption("roomname", miTerms.miTitle);
  SetCaption("buyinstr", miTerms.miCaption);
  SetCaption("pointminstr", "STR_BUYUNIONCOIN_MINSTR");
  SetCaption("pointmaxstr", "STR_BUYUNIONCOIN_MAXSTR");
  SetCaption("coinsstr", "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR");
  SetCaption("buybutton", "STR_BUYUNIONCOIN_BUYBTNSTR");
  if (miClubs) SetCaption("notifytipstext", miTerms.miClubsCaption);
  ShowAmountBlock(false, true);
  Arrange();

  OnClick(miPagObj, "buybutton", [this] { OnBuyButton(); });
  for (const char* tClose : {"closebutton", "backclosebutton"})
    OnClick(miPagObj, tClose, [this] { Leave(); });
  if (miTerms.miAnswer) miEventMgr.Listen(miTerms.miAnswer, this, &applyleaguecoinpag::OnAnswer);
  if (miTerms.miCredit) miEventMgr.Listen(miTerms.miCredit, this, &applyleaguecoinpag::RefreshLeagueCoin);
  if (miTerms.miPush) miEventMgr.Listen(miTerms.miPush, this, &applyleaguecoinpag::PushRefreshCoinInfo);
}

void applyleaguecoinpag::OnOpen(const EventData& aiData) {
  buybasepag::OnOpen(aiData);
  const auto* tOpener = aiData.as<CoinApplication>();
  miOpener = tOpener ? *tOpener : CoinApplication();
  miIsSent = false;
  if (miClubs) miClubs->InitChooseClubData(miTerms.miTakesOpenersClub ? miOpener.lClubId : std::nullopt);
  UpdatePag();
}

std::optional<std::int64_t> applyleaguecoinpag::GetAskedClubId() const {
  const bool tIsOpeners = !miClubs || (!GetClubId() && miTerms.miTakesOpenersClub);
  return tIsOpeners ? miOpener.lClubId : GetClubId();
}

void applyleaguecoinpag::UpdatePag() {
  SetText(miPagObj, "buyintext", (miGameRoom.IsCreditRoom() ? miTerms.miCreditText : CoinText)(GetAmount()));
  ShowBalance(Purse::LeagueCoins);
  miPagObj.get<stage::Widget>("buybutton").setEnabled(GetAskedClubId() && !miIsSent);
}

void applyleaguecoinpag::OnBuyButton() {
  if (miIsDone) return;
  TavorinHttpClub_pb::CSUserApplyLeagueCreditCoin tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_lclubid(*GetAskedClubId());
  tRequest.set_lcreditcoid(GetAmount());
  tRequest.set_lgameroomid(miGameRoom.GetGameRoomId());
  SendHttpPacket(TavorinCmd_pb::Cmd_CSUserApplyLeagueCreditCoin, tRequest);
  miIsSent = true;
  UpdatePag();
  if (!miTerms.miAnswer) Leave();
}

void applyleaguecoinpag::Leave() {
  if (std::exchange(miIsDone, true)) return;
  if (miOpener.miWayBack) miOpener.miWayBack();
  CloseSelf();
}

void applyleaguecoinpag::OnAnswer(const EventData&) { Leave(); }

void applyleaguecoinpag::RefreshLeagueCoin(const EventData& aiData) {
  if (TakeCredit(aiData)) UpdatePag();
}

void applyleaguecoinpag::PushRefreshCoinInfo(const EventData&) {
  ForgetCredit();
  UpdatePag();
}
