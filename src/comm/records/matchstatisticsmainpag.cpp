// Every opening builds the sheet anew.
#include "comm/records/matchstatisticsmainpag.h"

#include <algorithm>
#include <cmath>

#include "comm/records/listparts.h"
#include "comm/requests/roomrequests.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr stage::Color Self_Standby_Color{154, 164, 180};
constexpr std::string_view Local_Coin = "Image_8";  // beside the own result
constexpr std::string_view Local_LeagueCoin = "game/game_layer/common/ic_silvercoin-lianmeng.png";
constexpr float Local_FirstRowGap = 30, Local_RowGap = 50;
constexpr stage::Vec2 Local_CoinOffset{30, 3};  // from the end of the own result
constexpr float Local_OwnHeadGap = 47;          // from its middle to the heading
enum { MVP, FISH, BOSS };  // the titles: for the best result, the worst, and the largest buy-in

// Who has neither a picture nor a gender gets the head of gender 0.
HostRecord WithHeadData(HostRecord aiUser) {
  if (!aiUser.is_object()) aiUser = HostRecord::object();
  if (!aiUser.contains("url") && !aiUser.contains("gender")) aiUser.update({{"url", ""}, {"gender", "0"}});
  return aiUser;
}

// For the heads in titles and rows, from the client's cache. Two heads come from the host itself: the own one
// beside the result, and one that has just changed, as the cache may still name the former picture.
HostRecord KnownUser(std::int64_t aiUuid) {
  gameglobal& tGlobal = *G_Hub->GamegLobal;
  const HostRecord& tKnown = tGlobal.GetUserBaseInfoByUuid(aiUuid);
  const HostRecord tUser = WithHeadData(tKnown);
  // Given: the cache, which hand reviews read too, keeps the completed record, if the host has one.
  if (tKnown.is_object()) tGlobal.AddOrUpdateUserBaseInfo(aiUuid, tUser);
  return tUser;
}
}  // namespace

matchstatisticsmainpag::matchstatisticsmainpag(gamedeskbase& aiDesk, const BillTerms& aiTerms)
    : tablepag(aiDesk), miTerms(aiTerms) {
  miZOrder = 250;
}

void matchstatisticsmainpag::Init() {
  miPagObj = LoadLayout(FrameForDevice("MATCHSTATISTICSMAINNODE"),
                        Provide({{"OnCloseButton", [this] { CloseTable(miGameRoom.GetGameRoomId()); }}}));
  miEventMgr.Listen(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, this,
                    &matchstatisticsmainpag::OnUpdateBillUserBaseInfo);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &matchstatisticsmainpag::OnUpdateHeadImg);
}

void matchstatisticsmainpag::AdaptResolution() {
  const float tVisible = stage::Stage::current().visibleSize().height;
  const float tTop = GetTopInset();
  stage::Node& tPane = miPagObj.get("scrollview");
  tPane.setSize({tPane.size().width, tVisible - tTop - GetBottomInset()});
  tPane.setY(tVisible / 2 - tTop);
  // The close button stands beside the sheet's title. The sheet itself is built as the screen opens.
  const float tTitle = std::abs(LoadLayout("MATCHSTATISTICSNODE").get("titlestr").position().y);
  miPagObj.get("closebutton").setY(tVisible / 2 - tTop - tTitle);
}

void matchstatisticsmainpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  Host().CloseComment();  // the app's box for writing one
  OnUpdateChildrenUI();
}

void matchstatisticsmainpag::OnUpdateChildrenUI() {
  const Bill tBill = miTerms.miBill(miGameRoom).value_or(Bill{});
  const BillStyle tStyle{tBill.miIsCredit && miTerms.miKnowsCredit, Self_Standby_Color};
  miMatchstatisticsPag = LoadLayout("MATCHSTATISTICSNODE");
  OnInitText(tBill, tStyle);
  AwardTitles(tBill.miPlayers);
  ShowOwnHead();
  ShowOwnResult(tBill.miPlayers, tStyle);
  const float tHeight = AddRows(tBill, tStyle);
  if (tBill.miPlayers.empty()) UpdateUserBaseInfoPag(miGameRoom.GetUuid());  // he has the titles, but no row

  auto& tPane = miPagObj.get<stage::ScrollView>("scrollview");
  tPane.inner().removeAllChildren();
  tPane.setInnerSize({tPane.size().width, tHeight});
  miMatchstatisticsPag.root->setPosition({0, tPane.innerSize().height});
  tPane.inner().addChild(miMatchstatisticsPag.root);
  SetFixedTitle();
}

// The title stays beside the close button, on a bar that the sheet scrolls under.
void matchstatisticsmainpag::SetFixedTitle() const {
  stage::Node& tBar = miPagObj.get("titleimage");
  tBar.setPosition(miPagObj.get("scrollview").position());
  tBar.removeAllChildren();
  for (const char* tName : {"titlestr", "line1"}) {
    stage::Node& tPart = miMatchstatisticsPag.get(tName);
    tPart.setY(tPart.position().y + tBar.size().height);  // the sheet's 0 is its top, the bar's its bottom
    tBar.addChild(tPart.shared_from_this());
  }
}

void matchstatisticsmainpag::OnInitText(const Bill& aiBill, const BillStyle& aiStyle) const {
  const stage::Layout& tSheet = miMatchstatisticsPag;
  SetCaptions(tSheet, miThemeTables,
              {{"titlestr", "STR_MATCHSTATISTICSNODE_TITLESTR"},
               {"resultstr", "STR_MATCHSTATISTICSNODE_RESULTSTR"},
               {"totalhandstr", "STR_MATCHSTATISTICSNODE_TOTALHANDSTR"},
               {"maxpotstr", "STR_MATCHSTATISTICSNODE_MAXPOTSTR"},
               {"totalbuystr", "STR_MATCHSTATISTICSNODE_TOTALBUYSTR"},
               {"mvplogotext", "STR_MATCHSTATISTICSNODE_MVP"},
               {"bosslogotext", "STR_MATCHSTATISTICSNODE_BOSS"},
               {"fishlogotext", "STR_MATCHSTATISTICSNODE_FISH"},
               {"nicknamestr", "STR_MATCHSTATISTICSNODE_NICKNAMESTR"},
               {"buyinstr", "STR_MATCHSTATISTICSNODE_BUYINSTR"},
               {"wonstr", "STR_MATCHSTATISTICSNODE_WONSTR"}});
  if (miTerms.miLongestHeading) ScaleToBytes(tSheet.get<stage::Text>("resultstr"), *miTerms.miLongestHeading);
  tSheet.get<stage::Image>(miTerms.miLogoWidget).setFile(miThemeTables.Text(miTerms.miLogoKey));
  if (aiStyle.miIsCredit) tSheet.get<stage::Image>(Local_Coin).setFile(Local_LeagueCoin);

  SetText(tSheet, "totalgamenumtext", std::to_string(aiBill.miHands));
  SetText(tSheet, "maxopottext", aiStyle.Text(aiBill.miMaxPoint));
  SetText(tSheet, "totalbuyintext", aiStyle.Text(aiBill.miTotalBuyin));
  for (const char* tText : {"maxpotstr", "maxopottext"})
    tSheet.get(tText).setVisible(miTerms.miShowsMaxPoint);
}

void matchstatisticsmainpag::AwardTitles(const std::vector<BillEntry>& aiPlayers) {
  // Who has the lowest value; among equals the smaller id. If nobody has bought in, the own user.
  const auto tLowest = [&](auto aiValue) {
    const auto tRank = [&](const BillEntry& aiEntry) { return std::pair(aiValue(aiEntry), aiEntry.miUuid); };
    return aiPlayers.empty() ? miGameRoom.GetUuid() : std::ranges::min(aiPlayers, {}, tRank).miUuid;
  };
  // The highest value is the lowest with its sign turned. That of a profit may not fit into 64 bits.
  miTitles[MVP].miHolder = tLowest([](const BillEntry& aiEntry) { return -Exact{aiEntry.miProfit}; });
  miTitles[FISH].miHolder = tLowest([](const BillEntry& aiEntry) { return aiEntry.miProfit; });
  miTitles[BOSS].miHolder = tLowest([](const BillEntry& aiEntry) { return -aiEntry.miBought; });
}

// Given: if the own user is the MVP, his head is asked for in that picture's size, else in the boss's.
void matchstatisticsmainpag::ShowOwnHead() const {
  const std::int64_t tSelf = miGameRoom.GetUuid();
  const Title& tTitle = miTitles[miTitles[MVP].miHolder == tSelf ? MVP : BOSS];
  stage::Node& tHolder = miMatchstatisticsPag.get("selfheadImage");
  FillWithHead(tHolder, HeadOf(tSelf, Host().GetSelfUserData()),
               miMatchstatisticsPag.get(tTitle.miHeadImage).size());
  const stage::Node& tHeading = miMatchstatisticsPag.get("resultstr");
  const float tLeftOfAnchor = tHeading.size().width * tHeading.scaleX() * tHeading.anchor().x;
  tHolder.setX(tHeading.position().x - tLeftOfAnchor - Local_OwnHeadGap);
}

void matchstatisticsmainpag::ShowOwnResult(const std::vector<BillEntry>& aiPlayers,
                                           const BillStyle& aiStyle) const {
  const auto tOwn = std::ranges::find(aiPlayers, miGameRoom.GetUuid(), &BillEntry::miUuid);
  const std::int64_t tProfit = tOwn == aiPlayers.end() ? 0 : tOwn->miProfit;
  auto& tText = miMatchstatisticsPag.get<stage::Text>("selfchiptext");
  tText.setText(aiStyle.Text(tProfit));
  tText.setColor(aiStyle.GetColorByData(tProfit));
  if (tOwn == aiPlayers.end()) return;  // given: then the coin stays where the layout has it
  miMatchstatisticsPag.get(Local_Coin)
      .setPosition(tText.position() + stage::Vec2{tText.size().width / 2, 0} + Local_CoinOffset);
}

float matchstatisticsmainpag::AddRows(const Bill& aiBill, const BillStyle& aiStyle) {
  stage::Vec2 tPlace = miMatchstatisticsPag.get("dataimage").position() - stage::Vec2{0, Local_FirstRowGap};
  const auto tAddRow = [&](const std::string& aiModule) {
    billrow tRow(aiModule, aiStyle);
    tRow.GetLayout().root->setPosition(tPlace);
    miMatchstatisticsPag.root->addChild(tRow.GetLayout().root);
    tPlace.y -= tRow.GetLayout().get("backgroundimage").size().height + Local_RowGap;
    return tRow;
  };

  if (miTerms.HasJackpot()) {  // given: also where the room has no side bet
    const billrow tRow = tAddRow(miGameDesk.LayoutModule("MATCHJACKPOTDATANODE"));
    tRow.SetName(miThemeTables.Text("STR_REALTIMESITUATIONNODE_JACKPOTSTR"));
    tRow.SetUserWinText(aiBill.miJackpot);
  }
  miUserBasePagList.clear();
  for (const BillEntry& tEntry : aiBill.miPlayers) {
    const billrow tRow = tAddRow(miGameDesk.LayoutModule("MATCHUSERSETTLEMENTDATANODE"));
    tRow.ShowPlayer(tEntry, tEntry.miUuid == miGameRoom.GetUuid());
    tRow.SetGrey();  // given: here the name and the buy-in are grey for everybody
    miUserBasePagList.insert_or_assign(tEntry.miUuid, tRow);
    UpdateUserBaseInfoPag(tEntry.miUuid);  // at once: if the bill names a user twice, the list keeps one row
  }
  return -tPlace.y;  // the sheet's upper edge is 0
}

void matchstatisticsmainpag::UpdateUserBaseInfoPag(std::int64_t aiUuid) const {
  const std::string tName = DisplayName(aiUuid);
  for (const Title& tTitle : miTitles) {
    if (tTitle.miHolder == aiUuid) SetText(miMatchstatisticsPag, tTitle.miNameText, tName);
  }
  if (const auto tRow = miUserBasePagList.find(aiUuid); tRow != miUserBasePagList.end())
    tRow->second.SetName(tName);
  ShowHeads(HeadOf(aiUuid, KnownUser(aiUuid)));
}

void matchstatisticsmainpag::ShowHeads(const Head& aiHead) const {
  for (const Title& tTitle : miTitles) {
    if (tTitle.miHolder == aiHead.miUuid) FillWithHead(miMatchstatisticsPag.get(tTitle.miHeadImage), aiHead);
  }
  if (const auto tRow = miUserBasePagList.find(aiHead.miUuid); tRow != miUserBasePagList.end())
    FillWithHead(tRow->second.GetLayout().get("headimage"), aiHead);
}

void matchstatisticsmainpag::OnUpdateHeadImg(const ChangedUser& aiUser) {
  const Head tHead = HeadOf(aiUser.miUuid, WithHeadData(Host().GetUserBaseInfoData(aiUser.miUuid)));
  ShowHeads(tHead);
  if (tHead.miUuid == miGameRoom.GetUuid()) FillWithHead(miMatchstatisticsPag.get("selfheadImage"), tHead);
}

}  // namespace tableclient
