// Reads mutated layouts, tables, sheets, particle systems, skeletons and documents, and shows what they
// describe. The fuzzer's library calls the functions named LLVMFuzzer.
#include <fstream>
#include <regex>

#include <SDL.h>
#include <unistd.h>

#include "comm/table/actionutil.h"
#include "comm/theme/themetables.h"
#include "configdata/gameitemdata.h"
#include "desktop/checkout.h"
#include "desktop/pages/document.h"
#include "fuzz/datafiles.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/files.h"
#include "stage/layout.h"
#include "stage/log.h"
#include "stage/particles.h"
#include "stage/skeleton.h"
#include "stage/sprite.h"
#include "stage/spritesheet.h"
#include "stage/stage.h"

namespace tableclient {

namespace {

namespace fs = std::filesystem;

// A small frame in the proportions of the design size: 1242 / 108 and 2208 / 192 are both 11.5.
constexpr stage::Size FRAME{108, 192};

// Holds the file of the run and the pictures that lie beside it, and goes with the process.
class Folder {
 public:
  // The order matters: mkdtemp puts the real name into tName, the folders must exist before Write
  // opens files in them, and Paint finds its pictures by the search paths.
  Folder() {
    std::string tName = fs::temp_directory_path() / "fuzz-XXXXXX";
    if (!mkdtemp(tName.data())) std::abort();
    miPath = tName;
    fs::create_directories(miPath / "theme/originalimage");
    fs::create_directories(miPath / "configdata");
    stage::setSearchPaths({miPath, InCheckout("/src"), InCheckout("/res")});
    Paint("spark", 40);
    Paint("sheet", 6000);  // has a page to itself even in this frame
  }
  ~Folder() { fs::remove_all(miPath); }
  void Write(const std::string& aiName, std::string_view aiText) const {
    // The stream is a temporary, so the file is closed and complete when the statement ends. What
    // an earlier run wrote under the name is replaced.
    std::ofstream(miPath / aiName, std::ios::binary) << aiText;
  }
  fs::path operator/(const std::string& aiName) const { return miPath / aiName; }

 private:
  // Writes an .svg but asks for the .png of that name, which is how the layouts and skeletons name
  // it. The check proves that the loader makes the step from one to the other.
  void Paint(const std::string& aiName, int aiWidth) const {
    const std::string tSize = fmt::format("width='{}' height='200'", aiWidth);
    Write(aiName + ".svg", fmt::format("<svg {0}><rect {0} fill='#f00'/></svg>", tSize));
    if (stage::loadFrame(aiName + ".png").missing) std::abort();  // then no run would draw a picture
  }

  fs::path miPath;
};

// Every entry, as the kinds of value that a screen takes it for.
stage::NodePtr ReadTable(std::string_view aiText) {
  ThemeTables::Choose(THEMESTYLE_ORIGINALIMAGE, G_LANGUAGE_ENGLISH);
  const ThemeTables tTables("theme", "");
  const auto tShown = stage::Node::create();
  // This parse only supplies the names; the values are looked up through tTables. With exceptions
  // turned off, malformed text gives a discarded value, which is no object.
  const auto tAll = nlohmann::json::parse(aiText, nullptr, false);
  if (!tAll.is_object()) return tShown;
  // Each name is asked for as a number, a colour and a text, whatever its value is, so values of
  // the wrong kind reach every one of these lookups.
  for (const auto& [tName, tValue] : tAll.items()) {
    tTables.Number(tName);
    tTables.Color(tName);
    tTables.Color(tName, 1);
    const std::string& tText = tTables.Text(tName);
    tShown->addChild(stage::Text::create(FormatText(tText, 5)));
    tShown->addChild(stage::Text::create(FormatText(tText, "name", 5)));
    tShown->addChild(stage::Text::create(tTables.Text(tName, 1)));
  }
  ThemeTables::EmptyTables();
  return tShown;
}

// The reference outlives tSprite because the parent keeps the child. Use it only while aiNode has
// the sprite.
stage::Sprite& AddSprite(stage::Node& aiNode) {
  const auto tSprite = stage::Sprite::create();
  tSprite->setPosition({500, 500});
  aiNode.addChild(tSprite);
  return *tSprite;
}

// Expects Show to have written rows.json. Each face that was read gets a sprite of its own and
// runs there.
stage::NodePtr ShowFaces() {
  const auto tShown = stage::Node::create();
  for (const GameFace& tFace : ReadFaces("rows.json")) {
    stage::Sprite& tSprite = AddSprite(*tShown);
    tSprite.run(CreateFaceAnimate(tSprite, tFace));
  }
  return tShown;
}

// Each item gives four sprites, one for each of its sheets, and each sprite is animated and moved
// at the same time.
stage::NodePtr ShowItems() {
  const auto tShown = stage::Node::create();
  for (const GameItem& tItem : ReadItems("rows.json")) {
    for (const auto& tSheet : {tItem.fromsheet, tItem.flysheet, tItem.tosheet, tItem.killsheet}) {
      AddSprite(*tShown).run(stage::together(CreateAnimate(tSheet), stage::moveTo(tItem.flytime, {})));
    }
  }
  return tShown;
}

stage::NodePtr ShowSheet(const std::string& aiText) {
  const auto tShown = stage::Node::create();
  stage::loadSheet("sheet.plist", "sheet.png");
  // Every key of the text is tried as a frame name, the plist's own words such as "frames" too, so
  // names that the sheet lacks are looked up as well. Keys over 50 characters don't match; the
  // bound also limits how deep std::regex can recurse.
  const std::regex tKey("<key>([^<]{0,50})</key>");
  for (std::sregex_iterator tAt(aiText.begin(), aiText.end(), tKey), tEnd; tAt != tEnd; ++tAt) {
    AddSprite(*tShown).setFrame(stage::sheetFrame((*tAt)[1].str()));
  }
  return tShown;
}

stage::NodePtr ShowSkeleton(const std::string& aiText) {
  const auto tSkeleton = stage::Skeleton::create("skeleton.json");
  const auto tAll = nlohmann::json::parse(aiText, nullptr, false);
  // On a const json, operator[] with a missing key is undefined, so contains has to come first.
  // Without animations the skeleton is still shown, at rest.
  if (!tAll.is_object() || !tAll.contains("animations") || !tAll["animations"].is_object()) return tSkeleton;
  for (const auto& [tName, tValue] : tAll["animations"].items()) {
    // All animations are started one after the other with no step between them, so each meets the
    // state that the one before has left.
    tSkeleton->play(0, tName, false);
    tSkeleton->queue(0, tName, true);
    tSkeleton->play(1, tName, true);
  }
  return tSkeleton;
}

stage::NodePtr ShowPage(const fs::path& aiFile) {
  const auto tView = stage::WebView::create({1000, 2000});
  tView->setPosition({600, 1100});
  ShowDocument(*tView, aiFile);
  return tView;
}

stage::NodePtr Show(const Folder& aiFolder, DataFile aiKind, const std::string& aiText) {
  switch (aiKind) {
    case DataFile::Layout: aiFolder.Write("layout.xml", aiText); return stage::loadLayout("layout").root;
    case DataFile::Table:
      aiFolder.Write("theme/originalimage/englanguagedefine.json", aiText);
      return ReadTable(aiText);
    case DataFile::Faces: aiFolder.Write("configdata/rows.json", aiText); return ShowFaces();
    case DataFile::Items: aiFolder.Write("configdata/rows.json", aiText); return ShowItems();
    case DataFile::Sheet: aiFolder.Write("sheet.plist", aiText); return ShowSheet(aiText);
    case DataFile::Particles:
      aiFolder.Write("particles.plist", aiText);
      return stage::Particles::create("particles.plist");
    case DataFile::Skeleton: aiFolder.Write("skeleton.json", aiText); return ShowSkeleton(aiText);
    case DataFile::Document: aiFolder.Write("page.html", aiText); return ShowPage(aiFolder / "page.html");
  }
  // Reached when the first byte is no letter of DataFile. The enum has a fixed underlying type, so
  // the cast of such a byte is valid and simply matches no case.
  return nullptr;
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
  // Has to be set before the first run makes the stage. With the dummy driver no sound device is
  // needed.
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  SDL_LogSetAllPriority(SDL_LOG_PRIORITY_CRITICAL);
  logging::SetSink({});
  return 0;
}

// The folder and the stage are made in the first run and serve all later ones. Statics go in
// reverse order, so the stage is gone before its folder is deleted. What else a run makes must be
// released at its end, or it would reach the next.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* aiData, std::size_t aiSize) {
  static const Folder tFolder;
  static stage::Stage tStage({.frame = FRAME});
  // Without a first byte there is no kind, and aiSize - 1 would wrap around to a huge length.
  if (aiSize == 0) return 0;
  const std::string tText(reinterpret_cast<const char*>(aiData) + 1, aiSize - 1);
  tStage.setDesignSize({1242, 2208}, stage::Fit::Height);
  const auto tScene = stage::Node::create();
  tStage.runScene(tScene);
  if (const auto tShown = Show(tFolder, static_cast<DataFile>(aiData[0]), tText)) tScene->addChild(tShown);
  // Ten steps of 0.1 make one second of animation, each of them drawn.
  for (int tFrame = 0; tFrame < 10; ++tFrame) {
    tStage.step(0.1f);
    tStage.draw();
  }
  // Presses the middle of the frame, at 54, 96, drags to the corner and lets go there.
  tStage.touch(0, stage::Touch::Began, {FRAME.width / 2, FRAME.height / 2});
  tStage.touch(0, stage::Touch::Moved, {0, 0});
  tStage.touch(0, stage::Touch::Ended, {0, 0});
  // A sheet that is still shown would outlast the purge, and stand in for that of the next run.
  tScene->removeAllChildren();
  // tScene still holds the old scene until the function returns, so replacing it would not by
  // itself release the children. That is why they are removed first.
  tStage.runScene(stage::Node::create());
  tStage.step(0.1f);
  stage::purgeLayouts();
  stage::purgeFrames();
  return 0;
}

}  // namespace tableclient
