// Rows count from 1, in the order of "STR_REVIEW_TYPE_TEXT_LIST". Until the first answer only captions show.
#include "cowboypoker/game/trendmap/cowboystatisticspag.h"

#include "numbertexts.h"

namespace tableclient::cowboy {

// Writes the tab's fixed captions once, in Init, and its figures anew with each census. A row
// number ties a count to its label: GetRowLabel turns it into text, for the captions of the three
// sides as well as for the list of counts. Init has to come before UpdateStatisticsData, which
// writes into the nodes that Init has loaded.
constexpr int Local_CowboyRow = 1, Local_TieRow = 2, Local_CowgirlRow = 3;

void cowboystatisticspag::Init() {
  miPagObj = LoadTurnedLayout(miGameDesk.LayoutModule("STATISTICSNODE"), "trend.statisticsnode_landscape");
  stage::Node& tHolder = miPagObj.get("statisticsmapnode");
  if (!IsChinese() && !GetCowBoyIsLandscape()) tHolder.setY(tHolder.position().y + 12);  // that map is taller
  tHolder.addChild(LoadLayout(IsChinese() ? "STATISTICSMAPNODE" : "STATISTICSMAP_EN_NODE").root);
  OnInitText();
}

void cowboystatisticspag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"winlosstietext", "WIN_LOSS_TIE_TEXT"},
               {"eitherhandtypetext", "EITHER_HAND_TYPE_TEXT"},
               {"winhandranktext", "WIN_HAND_RANK_TEXT"}});
  SetText(miPagObj, "cowboytext", GetRowLabel(Local_CowboyRow));
  SetText(miPagObj, "deucetext", GetRowLabel(Local_TieRow));
  SetText(miPagObj, "girltext", GetRowLabel(Local_CowgirlRow));
  // These calls measure the captions, so they have to follow the SetText calls above.
  SetDotPosition("cowboyboydot", "cowboytext");
  SetDotPosition("deucedot", "deucetext");
  SetDotPosition("girldot", "girltext");
}

std::string cowboystatisticspag::GetRowLabel(int aiRow) const {
  std::string tLabel = aiRow == Local_CowboyRow    ? miThemeTables.Text("STR_REVIEW_PAGE_COWBOY_TEXT")
                       : aiRow == Local_CowgirlRow ? miThemeTables.Text("STR_REVIEW_PAGE_GIRL_TEXT")
                                                   : miThemeTables.Text("STR_REVIEW_TYPE_TEXT_LIST", aiRow);
  // tLabel is a copy, so the theme's own text keeps its breaks.
  std::erase(tLabel, '\n');  // no page shows the breaks
  return tLabel;
}

// Shifts both nodes so that the pair stays about centred, whatever the caption's length. For a
// caption 80 wide and an unscaled dot 20 wide, the dot goes to -50 and the caption to 10.
void cowboystatisticspag::SetDotPosition(std::string_view aiDot, std::string_view aiCaption) {
  stage::Node& tDot = miPagObj.get(aiDot);
  stage::Node& tCaption = miPagObj.get(aiCaption);
  tDot.setX(-tCaption.size().width / 2 - 10);
  tCaption.setX(tDot.size().width * tDot.scaleX() / 2);
}

void cowboystatisticspag::UpdateStatisticsData(const TavorinCowBoy_pb::CowBoyCensus& aiCensus) {
  ShowTotal(aiCensus.ihandcount());
  ShowShare("cowboy", aiCensus.iboywinpersent());
  ShowShare("deuce", aiCensus.ideucepersent());
  ShowShare("girl", aiCensus.icowwinpersent());
  int tRow = 0;
  // The order has to be that of the rows, since tRow alone picks both label and node: the third
  // count, icowwincount, goes to cardtypestr_3 under the cowgirl's label. A count inserted here
  // would shift all that follow.
  for (const int tCount : {aiCensus.iboywincount(), aiCensus.ideucecount(), aiCensus.icowwincount(),
                           aiCensus.iflushorstraightcount(), aiCensus.ipaircount(), aiCensus.ipaincounta(),
                           aiCensus.ihighorpair(), aiCensus.itwopair(), aiCensus.ithreeorstrorflu(),
                           aiCensus.ifullhouse(), aiCensus.ifourorstrorroyal()}) {
    ++tRow;
    SetText(miPagObj, fmt::format("cardtypestr_{}", tRow), fmt::format("{}: {}", GetRowLabel(tRow), tCount));
  }
}

// In landscape the number has a line of its own (handnumtext), so the caption loses its colon.
void cowboystatisticspag::ShowTotal(int aiHands) {
  const std::string& tCaption = miThemeTables.Text("STR_TEXT_TREND_CHART_TOTAL_HAND");
  if (!miPagObj.find("handnumtext"))
    return SetText(miPagObj, "totalhandtext", tCaption + std::to_string(aiHands));
  // "Hands: " becomes "Hands". A caption of nothing but colons and spaces becomes empty, as npos +
  // 1 is 0.
  SetText(miPagObj, "totalhandtext", tCaption.substr(0, tCaption.find_last_not_of(": ") + 1));
  SetText(miPagObj, "handnumtext", std::to_string(aiHands));
}

void cowboystatisticspag::ShowShare(const std::string& aiSide, int aiHundredthsOfPercent) {
  auto& tFigure = miPagObj.get<stage::Text>(aiSide + "numtext");
  auto& tSign = miPagObj.get<stage::Text>(aiSide + "percenttext");
  // 4312 is passed on as 43.12; an integer division would lose the decimals.
  tFigure.setText(NumberText(aiHundredthsOfPercent / 100.0));
  tSign.setText("%");
  // Each text moves by half the other's width, so both have to be set before. With a figure 60
  // wide and a sign 20 wide, they go to -10 and 35.
  tFigure.setX(-tSign.size().width / 2);
  tSign.setX(tFigure.size().width / 2 + 5);
}

}  // namespace tableclient::cowboy
