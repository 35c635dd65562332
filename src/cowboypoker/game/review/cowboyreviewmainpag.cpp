// Amounts are in hundredths, and shown with the sign that the server gave them.
#include "cowboypoker/game/review/cowboyreviewmainpag.h"

#include <map>

#include "comm/cards/playingcard.h"
#include "comm/records/cardslots.h"
#include "comm/records/listparts.h"
#include "comm/room/amount.h"
#include "cowboypoker/cowboygameglobal.h"
#include "numbertexts.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
using namespace TavorinCommon_pb;

constexpr stage::Color Local_Win_Color{236, 162, 1};
constexpr stage::Color Local_Lost_Color{154, 164, 180};
constexpr float Local_PortraitPitch = 100;  // from row to row
constexpr float Local_LandscapePitch = 60;
constexpr float Local_LongNameSize = 30;  // except in Chinese

struct Area {
  int miPosition;        // the server's number of the bet area
  const char* miRegion;  // the layout's node that holds the row
  bool miHasLongName = false;
};
// From top to bottom: who wins; what one of the two hands is dealt; what the winning hand is.
constexpr Area Local_Bet_Position[] = {
    {BET_POSITION_WIN_STAT_BOY_WIN, "region_1"},
    {BET_POSITION_WIN_STAT_DEUCE, "region_1"},
    {BET_POSITION_WIN_STAT_COW_WIN, "region_1"},
    {BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT, "region_2", true},
    {BET_POSITION_HAND_CARD_ONE_PAIR, "region_2"},
    {BET_POSITION_HAND_CARD_DOUBLE_ACE, "region_2"},
    {BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR, "region_3"},
    {BET_POSITION_WIN_CARD_TWO_PAIR, "region_3"},
    {BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH, "region_3", true},
    {BET_POSITION_WIN_CARD_FULL_HOUSE, "region_3"},
    {BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH, "region_3", true}};

constexpr CardSlots Local_BoyCards{"boycard_", 2, CardSlots::Missing::Hidden};
constexpr CardSlots Local_PublicCards{"publiccard_", 5, CardSlots::Missing::Hidden};
constexpr CardSlots Local_GirlCards{"girlcard_", 2, CardSlots::Missing::Hidden};

std::string AmountText(std::int64_t aiHundredths) {
  return NumberText(static_cast<double>(aiHundredths) / 100);
}

// Of an area that is listed twice, the later entry counts.
const TavorinCowBoy_pb::CowBoyResultInfo& GetResult(const TavorinCowBoy_pb::CowBoyUpperBoardReview& aiHand,
                                                    int aiPosition) {
  const auto* tFound = &TavorinCowBoy_pb::CowBoyResultInfo::default_instance();
  for (const auto& tResult : aiHand.vcowboyresultinfo()) {
    if (tResult.ebetposition() == aiPosition) tFound = &tResult;
  }
  return *tFound;
}

void UpdateChildUI(const stage::Layout& aiRow, const TavorinCowBoy_pb::CowBoyResultInfo& aiResult,
                   bool aiHasWon) {
  SetText(aiRow, "betnumstr", AmountText(aiResult.lbet()));
  SetText(aiRow, "betwinstr", AmountText(aiResult.lwin()));
  for (const char* tText : {"cardtypestr", "betnumstr", "betwinstr"})
    aiRow.get(tText).setColor(aiHasWon ? Local_Win_Color : Local_Lost_Color);
}
}  // namespace

void cowboyreviewmainpag::Init() {
  const auto tProvider = Provide({{"OnBackButton", [this] { CloseSelf(); }},
                                  {"OnTurnPagePrev", [this] { TurnTo(miCurPageNo - 1); }},
                                  {"OnTurnPageNext", [this] { TurnTo(miCurPageNo + 1); }}});
  miPagObj = cowboy::LoadTurnedLayout(miGameDesk.LayoutModule("REVIEWMAINNODE"),
                                      "review.reviewcowboynode_landscape", tProvider);  // in landscape
  OnInitText();
  AddRows();
  TurnTo(0);
}

void cowboyreviewmainpag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"uppertext", "STR_OPERATION_TEXT_REVICE_HAND"},
               {"cowboystr", "STR_REVIEW_PAGE_COWBOY_TEXT"},
               {"publicstr", "STR_REVIEW_PAGE_PUBLIC_CARD_TEXT"},
               {"girlstr", "STR_REVIEW_PAGE_GIRL_TEXT"},
               {"regionstr", "STR_REVIEW_PAGE_BET_REGION_TEXT"},
               {"betvaluestr", "STR_REVIEW_PAGE_BET_NUMBER_TEXT"},
               {"winstr", "STR_REVIEW_PAGE_BET_WIN_TEXT"},
               {"totalstr", "STR_REVIEW_PAGE_BET_TOTAL_TEXT"}});
  for (const char* tTotal : {"totalstr", "totalbetstr", "totalwinstr"})
    miPagObj.get(tTotal).setColor(Local_Win_Color);
}

void cowboyreviewmainpag::AddRows() {
  const float tPitch = cowboy::GetCowBoyIsLandscape() ? Local_LandscapePitch : Local_PortraitPitch;
  std::map<std::string_view, float> tFilled;  // of each region
  for (const Area& tArea : Local_Bet_Position) {
    const stage::Layout& tRow = miPokerItemInfoChildPagList.emplace_back(LoadLayout("REVIEWCHILDNODE"));
    auto& tName = tRow.get<stage::Text>("cardtypestr");
    std::string tText = miThemeTables.Text("STR_REVIEW_TYPE_TEXT_LIST", miPokerItemInfoChildPagList.size());
    std::erase(tText, '\n');  // the names have line breaks, but a row here has one line
    tName.setText(tText);
    if (tArea.miHasLongName && !cowboy::IsChinese()) tName.setFontSize(Local_LongNameSize);
    tRow.root->setY(-tFilled[tArea.miRegion]);
    tFilled[tArea.miRegion] += tPitch;
    miPagObj.get(tArea.miRegion).addChild(tRow.root);
  }
}

void cowboyreviewmainpag::AdaptResolution() {
  if (!cowboy::GetCowBoyIsLandscape()) miPagObj.get("bg_Image").setY(-GetTopInset());
}

void cowboyreviewmainpag::OnOpen(const EventData& aiData) {
  sidepag::OnOpen(aiData);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_UPDATE_POKER_HANDRESULT_BY_HAND_MSG, this,
                    &cowboyreviewmainpag::OnUpdateAllUI);
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &cowboyreviewmainpag::OnReconnectUpdate);
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  miPagObj.get("black_bg").setSize({2 * tVisible.width, tVisible.height});  // around the panel's left edge
  const bool tTakesOver = IsSlidIn();         // copied from the former panel; false at any other opening
  if (!tTakesOver) OnRequestReviewHistory();  // given: before it has slid in. The former has asked already
}

void cowboyreviewmainpag::TakeOver(uibase& aiFormer) {
  const auto& tFormer = static_cast<const cowboyreviewmainpag&>(aiFormer);
  sidepag::TakeOver(aiFormer);
  miAskedHandId = tFormer.miAskedHandId;
  miCurrentHandId = tFormer.miCurrentHandId;
  miHistoryData = tFormer.miHistoryData;
  TurnTo(tFormer.miCurPageNo);
}

void cowboyreviewmainpag::OnRequestReviewHistory() {
  const std::int64_t tPlayed = miGameRoom.GetGameHandId();
  if (tPlayed <= 1) return;  // no hand has ended yet
  const std::int64_t tHand = tPlayed - 1;
  if (miCurrentHandId == tHand) return;  // closed a moment ago, the screen has kept this answer
  miAskedHandId = tHand;
  miGameDesk.GetRequests().AskForHand(tHand);
}

// The connection was lost, or the app was away, and the answer perhaps with it.
void cowboyreviewmainpag::OnReconnectUpdate(const EventData&) {
  if (miCurrentHandId < miAskedHandId) miGameDesk.GetRequests().AskForHand(miAskedHandId);
}

void cowboyreviewmainpag::OnUpdateAllUI(const cowboy::Review& aiAnswer) {
  const auto& tHands = aiAnswer.miRsp->vallcowboyupperboardreview();
  // An empty one tells that there are none up to the hand that was asked for.
  const std::int64_t tNewest = tHands.empty() ? miAskedHandId : tHands[0].lhandid();
  const bool tIsNews =
      tNewest > miCurrentHandId || (tNewest == miCurrentHandId && tHands.size() > GetPageCount());
  if (!tIsNews) return;  // an older answer that came last, or the same one twice
  miCurrentHandId = tNewest;
  miHistoryData = aiAnswer;
  TurnTo(GetPageCount());
}

int cowboyreviewmainpag::GetPageCount() const {
  return miHistoryData.miRsp ? miHistoryData.miRsp->vallcowboyupperboardreview_size() : 0;
}

// The newest hand is the last page, but the first in the answer.
void cowboyreviewmainpag::TurnTo(int aiPageNo) {
  const int tCount = GetPageCount();
  miCurPageNo = std::min(std::max(aiPageNo, 1), tCount);
  SetText(miPagObj, "pagenostr", fmt::format("{}/{}", miCurPageNo, tCount));
  UpdateOneHandInfo(tCount == 0 ? Hand::default_instance()
                                : miHistoryData.miRsp->vallcowboyupperboardreview(tCount - miCurPageNo));
}

void cowboyreviewmainpag::UpdateOneHandInfo(const Hand& aiHand) {
  SetText(miPagObj, "handidtext",
          fmt::format("#{}-{}", miGameRoom.GetGameRoomId(), std::max<std::int64_t>(aiHand.lhandid(), 0)));
  Local_BoyCards.Show(miPagObj, GetCardPath(), aiHand.vcowboycards());
  Local_PublicCards.Show(miPagObj, GetCardPath(), aiHand.vtablecards());
  Local_GirlCards.Show(miPagObj, GetCardPath(), aiHand.vcowcards());

  Exact tTotalBet = 0;  // wide enough for the sum of whatever amounts the server sends
  Exact tTotalWin = 0;
  for (std::size_t tAt = 0; tAt < miPokerItemInfoChildPagList.size(); ++tAt) {
    const int tPosition = Local_Bet_Position[tAt].miPosition;
    const auto& tResult = GetResult(aiHand, tPosition);
    const bool tHasWon = std::ranges::count(aiHand.vwinbetposition(), tPosition) > 0;
    UpdateChildUI(miPokerItemInfoChildPagList[tAt], tResult, tHasWon);
    tTotalBet += tResult.lbet();
    tTotalWin += tResult.lwin();
  }
  SetText(miPagObj, "totalbetstr", AmountText(Amount(tTotalBet)));
  SetText(miPagObj, "totalwinstr", AmountText(Amount(tTotalWin)));
}

}  // namespace tableclient
