// A tab's content is made when it is first chosen, and lasts until the page opens again.
#include "comm/dormant/promptpag.h"

#include <algorithm>

#include "hub.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
// Shows three tabs over one page, each with a holder node that is filled when its tab is first
// chosen. Opening the page empties the holders and selects the first tab; from then on
// OnSelectBtnAtIndex shows one holder, hides the others and builds what is lacking. The builders
// load layouts, fill in the theme's texts and put the result into a list as large as the page
// view. The web view is held in a member as well, since its visibility is switched separately from
// its holder's.
constexpr stage::Color Local_Selected_Color{255, 255, 255};
constexpr stage::Color Local_Normal_Color{133, 133, 133};
constexpr float Local_Top_Bottom_Height = 15;  // under a block's rows
constexpr int Local_HandTypes = 10;            // as the layout has rows

// The range check in OnSelectBtnAtIndex relies on TAB_TYPE being the lowest and TAB_CALRULE the
// highest, with no gap between.
enum TAB : int { TAB_TYPE = 1, TAB_BASERULE, TAB_CALRULE };
constexpr struct Tab {
  int miIndex;
  const char *miCaption, *miKey, *miHolder;
} Local_Tabs[] = {{TAB_TYPE, "btntext1", "STR_PROMPT_BTN_PROMPT", "typenode"},
                  {TAB_BASERULE, "btntext2", "STR_PROMPT_BTN_BASERULE", "baserulenode"},
                  {TAB_CALRULE, "btntext3", "STR_PROMPT_BTN_CALRULE", "calrulenode"}};

// A list takes its items by their size, which a layout's root doesn't have.
stage::NodePtr TakePanel(const stage::Layout& aiLayout) {
  // The shared pointer is taken before the panel leaves its parent, so that the panel outlives the
  // removal and the layout.
  const stage::NodePtr tPanel = aiLayout.get("rootpanel").shared_from_this();
  tPanel->removeFromParent();
  return tPanel;
}
}  // namespace

void promptpag::Init() {
  Build("PROMPTMAINNODE", {{"OnTypeButton", [this] { OnSelectBtnAtIndex(TAB_TYPE); }},
                           {"OnBaseruleButton", [this] { OnSelectBtnAtIndex(TAB_BASERULE); }},
                           {"OnCalruleButton", [this] { OnSelectBtnAtIndex(TAB_CALRULE); }}});
  for (const Tab& tTab : Local_Tabs) SetText(miPagObj, tTab.miCaption, miGame.miThemeTables.Text(tTab.miKey));
  FitPageView();
}

// The whole page goes below the notch. Only the blank button stays, which covers the screen behind it.
void promptpag::AdaptResolution() {
  const float tInset = G_Hub->GamegLobal->GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::UP, 0, true);
  for (const char* tName : {"bgimage", "im_bg", "pageview", "typenode", "baserulenode", "calrulenode"}) {
    stage::Node& tNode = miPagObj.get(tName);
    tNode.setY(tNode.position().y - tInset);
  }
  // The page view has moved down, so its height must be worked out again or it would reach below
  // the screen.
  FitPageView();
}

void promptpag::FitPageView() {
  stage::Node& tPage = miPagObj.get("pageview");
  // The position is negative, measured down from the top: at y -120 on a visible height of 1280
  // the page view becomes 1160 high.
  const float tTabsEnd = -tPage.position().y;  // from there the contents reach to the screen's lower edge
  tPage.setSize({tPage.size().width, stage::Stage::current().visibleSize().height - tTabsEnd});
}

void promptpag::OnOpen(const EventData& aiData) {
  promptbasepag::OnOpen(aiData);
  // Has to come before the selection, which builds a tab only into an empty holder and would
  // otherwise show the content of the last opening.
  RemoveContents();
  OnSelectBtnAtIndex(TAB_TYPE);
}

void promptpag::RemoveContents() {
  // The member is a second owner of the web view, so emptying the holders alone would not let go
  // of it.
  miWebView.reset();
  for (const Tab& tTab : Local_Tabs) miPagObj.get(tTab.miHolder).removeAllChildren();
}

void promptpag::OnSelectBtnAtIndex(int aiIndex) {
  if (aiIndex < TAB_TYPE || aiIndex > TAB_CALRULE) return;
  for (const Tab& tTab : Local_Tabs) {
    const bool tIsChosen = tTab.miIndex == aiIndex;
    stage::Node& tHolder = miPagObj.get(tTab.miHolder);
    tHolder.setVisible(tIsChosen);
    if (tIsChosen && tHolder.children().empty()) {
      tHolder.addChild(aiIndex == TAB_TYPE       ? CreateChildOfType()
                       : aiIndex == TAB_BASERULE ? CreateChildOfBaserule()
                                                 : CreateChildOfCalrule());
    }
    miPagObj.get(tTab.miCaption).setColor(tIsChosen ? Local_Selected_Color : Local_Normal_Color);
  }
  // Stands after the loop because choosing the rules document for the first time makes the web
  // view in there.
  SetWebViewVisible(aiIndex == TAB_BASERULE);
}

void promptpag::SetWebViewVisible(bool aiIsShown) {
  if (miWebView) miWebView->setVisible(aiIsShown);
}

stage::NodePtr promptpag::CreateChildPag(std::initializer_list<stage::NodePtr> aiItems) const {
  const stage::Layout tPage = stage::loadLayout(miGame.LayoutModule("PROMPTPAGECHILDNODE"));
  auto& tList = tPage.get<stage::ListView>("listview");
  tList.setSize(miPagObj.get("pageview").size());
  for (const stage::NodePtr& tItem : aiItems) tList.addItem(tItem);
  return tPage.root;
}

stage::NodePtr promptpag::CreateChildOfType() const {
  const stage::Layout tHands = stage::loadLayout("uiscrp.prompt.prompttyperulenode");
  const ThemeTables& tTables = miGame.miThemeTables;
  // Ends at the first number for which the theme has no text, so a game with fewer hands fills
  // fewer rows.
  for (int tRow = 1; tRow <= Local_HandTypes && tTables.Find("STR_PROMPT_RULES_TEXT_LIST", tRow); ++tRow) {
    SetText(tHands, fmt::format("promttext{}", tRow), tTables.Text("STR_PROMPT_RULES_TEXT_LIST", tRow));
    tHands.get<stage::Image>(fmt::format("promptimage{}", tRow))
        .setFile(FormatText(tTables.Text("STR_SHORT_POKER_TYPE_PATH"), tRow));
  }
  return CreateChildPag({TakePanel(tHands)});
}

stage::NodePtr promptpag::CreateChildOfBaserule() {
  miWebView = CreateWebView(miPagObj.get("pageview").size());
  miWebView->reload();
  return CreateChildPag({miWebView});
}

// tData owns the lines that the columns of both blocks only view through spans, so it must live
// until both are built.
stage::NodePtr promptpag::CreateChildOfCalrule() const {
  const calruledata tData(miGame.miThemeTables);  // in the language of this opening
  return CreateChildPag({CreateCalruleNodeTop(tData), CreateCalruleNodeMiddleAndBottom(tData)});
}

stage::NodePtr promptpag::CreateCalruleNodeTop(const calruledata& aiData) const {
  const std::span tTop(*aiData.GetData(1));
  // Rounded up, so that an odd line goes to the left. The 22 lines give 11 and 11: +1 to +11 on
  // the left, +12 to +22 on the right.
  const std::size_t tHalf = (tTop.size() + 1) / 2;
  return CreateCalruleNode({"STR_PROMPT_CALRULE_TOP", tTop.first(tHalf)}, {nullptr, tTop.subspan(tHalf)});
}

stage::NodePtr promptpag::CreateCalruleNodeMiddleAndBottom(const calruledata& aiData) const {
  return CreateCalruleNode({"STR_PROMPT_CALRULE_MIDDLE", *aiData.GetData(2)},
                           {"STR_PROMPT_CALRULE_BOTTOM", *aiData.GetData(3)});
}

stage::Layout promptpag::CreateCalruleCellNode() const {
  return stage::loadLayout(miGame.LayoutModule("PROMPTCALRULECHILDCELLNODE"));
}

stage::NodePtr promptpag::CreateCalruleNode(const Column& aiLeft, const Column& aiRight) const {
  const stage::Layout tBlock = stage::loadLayout(miGame.LayoutModule("PROMPTCALRULECHILDNODE"));
  // One cell is loaded just to measure the height of a row.
  const float tPitch = CreateCalruleCellNode().get("im_bg").size().height;
  // The longer column sets the height: 7 middle and 6 bottom lines make 7 rows, which at a pitch
  // of 40 gives 7 * 40 + 15 = 295.
  const auto tRows = static_cast<float>(std::max(aiLeft.miLines.size(), aiRight.miLines.size()));
  auto& tCells = tBlock.get<stage::ScrollView>("scrollView");
  const stage::Size tSize{tCells.size().width, tRows * tPitch + Local_Top_Bottom_Height};
  tCells.setSize(tSize);
  // With the inner size equal to the outer one, a block has nothing to scroll by itself.
  tCells.setInnerSize(tSize);

  for (const auto& [tName, tColumn] : {std::pair{"titlename1", aiLeft}, {"titlename2", aiRight}}) {
    auto& tTitle = tBlock.get<stage::Text>(tName);
    tTitle.setVisible(tColumn.miTitle != nullptr);
    if (tColumn.miTitle) tTitle.setText(miGame.miThemeTables.Text(tColumn.miTitle));
    // Rows are placed from the upper edge down: at a height of 295 and a pitch of 40 they start at
    // 295, 255 and so on.
    float tTop = tSize.height;
    for (const calruledata::Line& tLine : tColumn.miLines) {
      const stage::Layout tCell = CreateCalruleCellNode();
      SetText(tCell, "typetext", tLine.typestr);
      SetText(tCell, "awardtext", tLine.awardstr);
      // The title gives the column its x even when it is hidden, as over the second half of the
      // top row's lines.
      tCell.root->setPosition({tTitle.position().x, tTop});
      tCells.inner().addChild(tCell.root);
      tTop -= tPitch;
    }
  }
  const float tTitleHeight = -tCells.position().y;  // the cells hang below the titles
  // The list goes by this size, so it is set before the panel is handed out. Cells at y -60 and
  // 295 high make 355.
  tBlock.get("rootpanel").setSize({tSize.width, tTitleHeight + tSize.height});
  return TakePanel(tBlock);
}

}  // namespace tableclient
