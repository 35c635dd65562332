// A bubble hangs to the left of its root, and 0 is the screen's left edge: at 0 it has crossed.
#include "comm/chat/bulletscreenchildpag.h"

#include "proto/Tavorin.pb.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr float LOCAL_BULLTE_MOVE_TIME = 6;       // seconds
constexpr float LOCAL_BGIMAGE_WIDTH_DELTA = 130;  // what a bubble is wider than its text
constexpr float Local_EstimateMargin = 10;        // for a bubble that is not built yet
constexpr float Local_FontSize = 40;              // as in the bubble's layout
constexpr stage::Color LOCAL_TEXT_COLOR_LOW{131, 131, 131};
constexpr stage::Color LOCAL_TEXT_COLOR_MIDDLE{255, 214, 115};
constexpr stage::Color LOCAL_TEXT_COLOR_HIGH{249, 111, 0};

struct Style {
  const char* miImage;
  stage::Color miColor;
};

Style GetBulletStyleByType(int aiType) {  // given: the highest has the "junior" image
  switch (aiType) {
    case Tavorin_pb::BARRAGE_TYPE_HIGH: return {"BULLET_BACKIMAGE_TYPE_JUNIOR_IMAGE", LOCAL_TEXT_COLOR_HIGH};
    case Tavorin_pb::BARRAGE_TYPE_MID: return {"BULLET_BACKIMAGE_TYPE_MIDDLE_IMAGE", LOCAL_TEXT_COLOR_MIDDLE};
    default: return {"BULLET_BACKIMAGE_TYPE_NORMAL_IMAGE", LOCAL_TEXT_COLOR_LOW};
  }
}

// The real width, also where it is more than the design's: else bubbles would come and go in mid-screen.
float GetScreenWidth() { return stage::Stage::current().visibleSize().width; }

float GetBulletWidthByText(std::string_view aiText) {
  return stage::Font({}, Local_FontSize).width(aiText) + LOCAL_BGIMAGE_WIDTH_DELTA + Local_EstimateMargin;
}

bool GetIsExitScreen(const stage::Node& aiBubble) { return aiBubble.position().x <= 0; }
}  // namespace

void bulletscreenchildpag::Init() {
  miPagObj = LoadLayout("BULLETSCREEN_CHILD_NODE");
  FitView();
}

bool bulletscreenchildpag::FitView() {
  miPagObj.get("childnode").setX(-GetScreenWidth() / 2);  // from the screen's middle, where the lane hangs
  return true;
}

bool bulletscreenchildpag::IsCanInsertNextOne(const Comment& aiComment) const {
  if (miBulletPagList.empty()) return true;
  const stage::Layout& tLast = miBulletPagList.back().miLayout;
  const float tPlace = tLast.root->position().x;
  const float tLane = GetScreenWidth();
  if (tPlace > tLane) return false;  // the last one's end is still to come in
  // When, from now, in units of LOCAL_BULLTE_MOVE_TIME. If the last is gone first, the new one never hits it.
  const float tLastIsGone = tPlace / (tLane + tLast.get("bgimage").size().width);
  const float tNewReachesLeftEdge = tLane / (tLane + GetBulletWidthByText(aiComment.miLine));
  return tLastIsGone <= tNewReachesLeftEdge;
}

void bulletscreenchildpag::CreateBullteTextPag(const Comment& aiComment) {
  const stage::Layout tBubble = LoadLayout("BULLETSCREEN_CHILD_TEXT_NODE");
  const Style tStyle = GetBulletStyleByType(aiComment.miType);
  auto& tText = tBubble.get<stage::Text>("contenttext");
  tText.setText(aiComment.miLine);
  tText.setColor(tStyle.miColor);
  auto& tImage = tBubble.get<stage::Image>("bgimage");
  tImage.setFile(miThemeTables.Text(tStyle.miImage));
  tImage.setSize({tText.size().width + LOCAL_BGIMAGE_WIDTH_DELTA, tImage.size().height});

  tBubble.root->setPosition({GetScreenWidth() + tImage.size().width, 0});
  tBubble.root->run(stage::moveTo(LOCAL_BULLTE_MOVE_TIME, {0, 0}));
  miPagObj.get("childnode").addChild(tBubble.root);
  miBulletPagList.push_back({tBubble, aiComment.miUuid});
}

void bulletscreenchildpag::OnUpdate(float) {
  std::erase_if(miBulletPagList, [](const Bubble& aiBubble) {
    if (!GetIsExitScreen(*aiBubble.miLayout.root)) return false;
    aiBubble.miLayout.root->removeFromParent();
    return true;
  });
}

void bulletscreenchildpag::RemoveAllBulletNode() {
  miPagObj.get("childnode").removeAllChildren();
  miBulletPagList.clear();
}

}  // namespace tableclient
