#include "desktop/pages/document.h"

#include <algorithm>

#include <pugixml.hpp>

#include "desktop/pages/sheet.h"
#include "log.h"
#include "stage/files.h"

namespace tableclient {
namespace {
namespace fs = std::filesystem;

constexpr float MARGIN = 50, INDENT = 44, CELL_PADDING = 12;
constexpr float PAGE_WIDTH = 1013;  // as wide as the client's own page of rules
constexpr stage::Color BACKGROUND{30, 37, 48}, STRIPE{44, 53, 66};

struct Style {
  float miFontSize;
  stage::Color miColor;
  float miAbove = 0;
};
constexpr Style TITLE{60, {255, 255, 255}, 50}, HEADING{48, {233, 188, 90}, 50},
    BODY{40, {236, 239, 244}, 20}, CAPTION{36, {154, 164, 180}};

// A browser takes any run of blanks and line ends for one blank.
std::string WordsOf(pugi::xml_node aiElement) {
  std::string tWords = aiElement.text().get();
  std::ranges::replace(tWords, '\n', ' ');
  const auto tAreBlanks = [](char aiOne, char aiNext) { return aiOne == ' ' && aiNext == ' '; };
  tWords.erase(std::unique(tWords.begin(), tWords.end(), tAreBlanks), tWords.end());
  return tWords;
}

stage::NodePtr MakeText(std::string_view aiWords, const Style& aiStyle, float aiWidth) {
  auto tText = stage::Text::create(aiWords, aiStyle.miFontSize);
  tText->setBox({aiWidth, 0});
  tText->setColor(aiStyle.miColor);
  return tText;
}

void Place(stage::Node& aiBlock, const stage::NodePtr& aiNode, stage::Vec2 aiAnchor, stage::Vec2 aiAt) {
  aiNode->setAnchor(aiAnchor);
  aiNode->setPosition(aiAt);
  aiBlock.addChild(aiNode);
}

// Sets a document's elements as blocks, one below the other.
class Setter {
 public:
  Setter(stage::ListView& aiPage, fs::path aiFolder)
      : miPage(aiPage), miFolder(std::move(aiFolder)), miWidth(aiPage.size().width - 2 * MARGIN) {}

  void Set(pugi::xml_node aiBody) {
    for (const pugi::xml_node tElement : aiBody.children()) {
      const std::string_view tName = tElement.name();
      if (tName == "table") {
        AddTable(tElement);
      } else if (tName == "ul") {
        for (const pugi::xml_node tItem : tElement.children("li")) AddParagraph(tItem, BODY, INDENT);
      } else {
        AddParagraph(tElement, tName == "h1" ? TITLE : tName == "h2" ? HEADING : BODY);
      }
    }
    AddBlock(2 * MARGIN);  // free space at the end
  }

 private:
  stage::Node& AddBlock(float aiHeight) {
    const auto tBlock = stage::Node::create();
    tBlock->setSize({miPage.size().width, aiHeight});
    miPage.addItem(tBlock);
    return *tBlock;
  }

  void AddParagraph(pugi::xml_node aiElement, const Style& aiStyle, float aiIndent = 0) {
    const stage::NodePtr tText = MakeText(WordsOf(aiElement), aiStyle, miWidth - aiIndent);
    const float tTop = tText->size().height;
    stage::Node& tBlock = AddBlock(tTop + aiStyle.miAbove);
    if (aiIndent > 0) Place(tBlock, MakeText("•", aiStyle, 0), {0, 1}, {MARGIN, tTop});
    Place(tBlock, tText, {0, 1}, {MARGIN + aiIndent, tTop});
  }

  void AddTable(pugi::xml_node aiTable) {
    AddBlock(BODY.miAbove);
    bool tIsStriped = false;
    for (const pugi::xml_node tRow : aiTable.children("tr")) AddRow(tRow, tIsStriped = !tIsStriped);
  }

  // Its cells are equally wide.
  void AddRow(pugi::xml_node aiRow, bool aiIsStriped) {
    const float tColumn = miWidth / static_cast<float>(std::distance(aiRow.begin(), aiRow.end()));
    std::vector<stage::NodePtr> tCells;
    float tHeight = 0;
    for (const pugi::xml_node tCell : aiRow.children()) {
      const Style& tStyle = std::string_view(tCell.name()) == "th" ? CAPTION : BODY;
      const float tRoom = tColumn - 2 * CELL_PADDING;
      tCells.push_back(tCell.child("img") ? MakePicture(tCell.child("img"), tRoom)
                                          : MakeText(WordsOf(tCell), tStyle, tRoom));
      tHeight = std::max(tHeight, tCells.back()->size().height + 2 * CELL_PADDING);
    }
    const auto tBand = stage::Panel::create({miWidth, tHeight});
    if (aiIsStriped) tBand->setBackground(STRIPE);
    Place(AddBlock(tHeight), tBand, {0, 0}, {MARGIN, 0});
    for (float tLeft = CELL_PADDING; const stage::NodePtr& tCell : tCells) {
      Place(*tBand, tCell, {0, 0.5f}, {tLeft, tHeight / 2});
      tLeft += tColumn;
    }
  }

  // The document names a picture's file from its own folder, the stage from a search path. Where no search
  // path leads to the file, the picture's alternative text is shown.
  stage::NodePtr MakePicture(pugi::xml_node aiImage, float aiWidth) const {
    const fs::path tFile = (miFolder / aiImage.attribute("src").value()).lexically_normal();
    for (const fs::path& tRoot : stage::searchPaths()) {
      const std::string tName = tFile.lexically_relative(fs::absolute(tRoot).lexically_normal()).string();
      if (!stage::findFile(tName)) continue;
      const auto tPicture = stage::Image::create(tName);
      const stage::Size tSize = tPicture->size();
      if (tSize.width > aiWidth) tPicture->setSize({aiWidth, tSize.height * aiWidth / tSize.width});
      return tPicture;
    }
    return MakeText(aiImage.attribute("alt").value(), BODY, aiWidth);
  }

  stage::ListView& miPage;
  const fs::path miFolder;
  const float miWidth;
};
}  // namespace

void ShowDocument(stage::WebView& aiView, const std::string& aiFile) {
  if (aiFile.empty()) return;  // the view has left the scene, and keeps its page
  // A page's tag is the number of the load that it shows. While the view loads nothing newer, the page stays.
  if (stage::Node* tShown = aiView.childByTag(aiView.loads())) return tShown->setSize(aiView.size());
  aiView.removeAllChildren();
  const auto tPage = stage::ListView::create(aiView.size());
  tPage->setTag(aiView.loads());
  tPage->setBackground(BACKGROUND);
  tPage->addScrollBars();
  Place(aiView, tPage, {0, 0}, {0, 0});

  pugi::xml_document tDocument;
  if (const pugi::xml_parse_result tRead = tDocument.load_file(aiFile.c_str()); !tRead) {
    return My_Scrp_log("cannot show", aiFile, tRead.description());
  }
  Setter(*tPage, fs::path(aiFile).parent_path()).Set(tDocument.child("html").child("body"));
}

void OpenDocumentPage(const fs::path& aiFile) {
  OpenSheet("documentpage", [tFile = fs::absolute(aiFile).string()](stage::Panel& aiSheet) {
    aiSheet.removeAllChildren();  // it is filled anew whenever the view's size has changed
    const auto tView = stage::WebView::create({PAGE_WIDTH, aiSheet.size().height});
    tView->setName("webview");
    tView->load(tFile);
    Place(aiSheet, tView, {0, 0}, {0, 0});
  });
}

}  // namespace tableclient
