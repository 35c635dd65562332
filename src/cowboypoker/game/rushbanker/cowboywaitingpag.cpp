#include "cowboypoker/game/rushbanker/cowboywaitingpag.h"

#include "comm/theme/tabletexts.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "numbertexts.h"
#include "stage/controls.h"

namespace tableclient::cowboy {

constexpr int BANK_NEED_BET_TIMES = 30;    // in so many hands a player has to bet before he may queue
constexpr int Local_BalanceTooLow = 9002;  // among the error texts
constexpr stage::Color DEFAULT_COIN_TEXT_COLOR{236, 239, 244};
constexpr stage::Color NO_ENOUGH_COLOR{239, 107, 107};
// A disabled button tells why it is, so its text must be readable too.
constexpr stage::Color Local_OnGold{27, 33, 48}, Local_OnGrey{236, 239, 244};
constexpr float Local_WiderButton = 120;                   // for the languages with longer words
constexpr float Local_LabelEnd = 105, Local_ApplyGap = 5;  // for the buttons beside the balance
constexpr const char* Local_Dialog = "cowboyrushbankerpag";

void cowboywaitingpag::Init() {
  miPagObj =
      LoadTurnedLayout(miGameDesk.LayoutModule("WAITINGLISTNODE"), "rushbanker.rushwaitingnode_landscape",
                       Provide({{"OnBuyOrDownBack", [this] { OnBuyOrDownBack(); }},
                                {"OnApplayButton", [this] { OnApplayButton(); }},
                                {"OnRefreshButton", [this] { OnRefreshButton(); }}}));
  GetRootNode()->setVisible(false);
  miPagObj.get<stage::Widget>("buyrodown").setEnabled(false);
  if (miGameRoom.GetIsLeagueID()) {
    miClubs.emplace(miGameDesk, miPagObj.get<stage::ListView>("listview_club"),
                    ClubRule{.miChoosesFirst = true, .miHasOwnMarks = true}, [this] { OnChoosePanel(); });
  } else {  // without a list of clubs, its heading and frame go. Given: the league coins stay, as 0
    for (const char* tPart : {"notifytipstext", "Image_1"}) miPagObj.get(tPart).setVisible(false);
  }
  OnInitText();

  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG, this, &cowboywaitingpag::PushRefreshCoinInfo);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG, this,
                    &cowboywaitingpag::ResetButtonStatus);
}

void cowboywaitingpag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"score_text", "STR_BUYNODE_BUYSTR"},
               {"notifytipstext", "STR_BUYNODE_NOTIFYTIPS_STR"},
               {"leaguecoin_text", "STR_SITDOWNBUYNODEE_LEAGUECOINSSTR"}});
  if (!IsChinese()) {
    stage::Node& tButton = miPagObj.get("buyrodown");
    tButton.setSize({tButton.size().width + Local_WiderButton, tButton.size().height});
  }
  miPagObj.get<stage::Image>("coinimg").setFile(miThemeTables.Text("COWBOY_CB_LE_COIN"));
  miPagObj.get("refreshbutton").setX(Local_LabelEnd - miPagObj.get("leaguecoin_text").size().width);
}

void cowboywaitingpag::OnUpdateWaitingList(const Bankers& aiData, bool aiIsInBanker) {
  std::optional<std::int64_t> tQueuedClub;  // of the own user's entry; none: he isn't in the queue
  std::vector<stage::Layout> tRows;
  for (const auto& tEntry : aiData.stCowBoyGameRoomBankInfos.vcowboyqueuedbankinfo()) {
    const bool tIsOwn = tEntry.stuserbaseinfonet().uuid() == miGameRoom.GetUuid();
    if (tIsOwn) tQueuedClub = tEntry.lclubid();
    tRows.push_back(SetWaitingItemInfor(tEntry, tIsOwn, tRows.size() + 1));
  }
  if (miClubs) ChooseClub(tQueuedClub);
  ShowRows(tRows, "ranknum_text", "STR_TEXT_WAITING_NUM");  // shows the tab, too, which Init has hidden
  UpdateLeagueCoin();
  canBuyIn = !IsUnsettled(Asked::Queue);  // else the list may not know of that request yet
  miBetTimes = aiData.stSelfCowBoyUserGameInfoNet.ibettimes();
  SetCurStatusData(GetStatus(/*aiIsWaiting=*/tQueuedClub.has_value(), aiIsInBanker));
}

// The list locks who has bought chips to the club that paid. Else it chooses the wanted club, or the first.
void cowboywaitingpag::ChooseClub(std::optional<std::int64_t> aiQueuedClub) {
  miClubs->InitChooseClubData(GetWantedClub());
  if (aiQueuedClub) miClubs->LockTo(*aiQueuedClub);  // who queues stays with the club whose coins he stakes
}

cowboywaitingpag::PLAYER_CUR_STATUS cowboywaitingpag::GetStatus(bool aiIsWaiting, bool aiIsInBanker) const {
  using enum PLAYER_CUR_STATUS;
  if (miGameRoom.GetIsCreateUser()) return IsBanker;
  if (aiIsWaiting) return IsWaiting;
  if (aiIsInBanker) return IsBanker;
  return miBetTimes < BANK_NEED_BET_TIMES ? NoBuyOver : judgeIfEnoughBuyIn();
}

stage::Layout cowboywaitingpag::SetWaitingItemInfor(const TavorinCowBoy_pb::CowBoyQueuedBankInfo& aiEntry,
                                                    bool aiIsOwn, std::size_t aiPosition) const {
  const stage::Layout tRow = MakeRow(miGameDesk.LayoutModule("WAITINGITEMNODE"), aiIsOwn,
                                     {"index_text", "name_text", "coinnum_text"});
  SetText(tRow, "index_text", std::to_string(aiPosition));
  SetText(tRow, "name_text", aiEntry.stuserbaseinfonet().strnick());
  SetText(tRow, "coinnum_text", HundredthsText(aiEntry.lbankchips()));
  return tRow;
}

// Shows the balance. Given: only a new list or a tap on a club decides anew whether the balance suffices.
void cowboywaitingpag::UpdateLeagueCoin() {
  auto& tText = miPagObj.get<stage::Text>("leaguecoinnum_text");
  tText.setText(Global_ConversionNumToStrEx(static_cast<double>(GetLeagueCoin()) / 100));
  miPagObj.get("applaybutton").setX(tText.position().x + tText.size().width + Local_ApplyGap);
}

cowboywaitingpag::PLAYER_CUR_STATUS cowboywaitingpag::judgeIfEnoughBuyIn() const {
  const bool tIsEnough = !miClubs || (GetClubId() && GetStake() <= GetLeagueCoin());
  return tIsEnough ? PLAYER_CUR_STATUS::NoBuyIn : PLAYER_CUR_STATUS::NoEnough;
}

void cowboywaitingpag::SetCurStatusData(PLAYER_CUR_STATUS aiStatus) {
  using enum PLAYER_CUR_STATUS;
  curstatus = aiStatus;
  const std::string tStake = HundredthsText(GetStake());
  const auto tText = [this](const char* aiKey) { return miThemeTables.Text(aiKey); };
  const auto tShow = [this](const std::string& aiDescription, const std::string& aiButton) {
    SetText(miPagObj, "des_text", aiDescription);
    SetText(miPagObj, "buyordown_text", aiButton);
  };
  const std::string tJoinFor = FormatText(tText("STR_TEXT_SHARE_LIMIT_DES"), tStake);
  switch (aiStatus) {
    case IsWaiting: tShow(tText("STR_TEXT_WAITING_BANKER_DES"), tText("STR_TEXT_DOWN_BANKER")); break;
    case IsBanker: tShow(tText("STR_TEXT_IS_BANKER_DES"), tText("STR_TEXT_IS_BANKER")); break;
    case NoBuyIn: tShow(tJoinFor, tText("STR_TEXT_BUYIN")); break;
    case NoEnough: tShow(tJoinFor, miThemeTables.Text("ERROR_TEXT_TYPE_ENUM", Local_BalanceTooLow)); break;
    case NoBuyOver:
      tShow(tText("STR_TEXT_BUYIN_NO_OVER_DES"), fmt::format("{}/{}", miBetTimes, BANK_NEED_BET_TIMES));
  }
  SetText(miPagObj, "bankchipstext", tStake);
  const bool tCanAct = MayJoin() || aiStatus == IsWaiting;
  miPagObj.get<stage::Widget>("buyrodown").setEnabled(tCanAct);
  miPagObj.get("buyordown_text").setColor(tCanAct ? Local_OnGold : Local_OnGrey);
  miPagObj.get("leaguecoinnum_text")
      .setColor(aiStatus == NoEnough ? NO_ENOUGH_COLOR : DEFAULT_COIN_TEXT_COLOR);
}

void cowboywaitingpag::OnChoosePanel() {
  using enum PLAYER_CUR_STATUS;
  UpdateLeagueCoin();
  if (MayJoin() || curstatus == NoEnough) SetCurStatusData(judgeIfEnoughBuyIn());
}

void cowboywaitingpag::OnBuyOrDownBack() {
  if (!std::exchange(canBuyIn, false)) return;  // the next list tells whether he has joined or left
  if (curstatus == PLAYER_CUR_STATUS::IsWaiting) SendCSCancelCallBank(miGameRoom);
  if (MayJoin()) SendCSCallBank(miGameRoom, GetStake(), GetClubId().value_or(-1));
}

void cowboywaitingpag::OnApplayButton() {
  CoinApplication tApplication{GetClubId(), GetStake(), ApplicationOpener::Banker};
  const bool tGivesWay = !GetCowBoyIsLandscape();  // given: in landscape this dialog stays open
  if (tGivesWay) {  // upright it closes now, and opens again as the application closes
    tApplication.miWayBack = [&tEvents = miEventMgr, tClub = FormerClub{GetClubId()}] {
      tEvents.NextDispatch({GAME_MSG_POPUP_PAG, Local_Dialog, tClub});
    };
  }
  NextPopupPag("cowboyapplyleaguecoinpag", std::move(tApplication));
  if (tGivesWay) miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, Local_Dialog});
}

void cowboywaitingpag::OnRefreshButton() {
  isRefresh = true;
  SendCSGetCowBoyGameRoomLeagueClubs(miGameRoom);
}

void cowboywaitingpag::OnLeagueClubs() {
  if (std::exchange(isRefresh, false))
    NextPopupPag("cowboyweaktipspag", WeakTips{miThemeTables.Text("STR_BUYUNIONCOIN_REFRESH_SUCCESS")});
  UpdateLeagueCoin();
}

}  // namespace tableclient::cowboy
