/*
 * Measures the device's edges and builds the rows, lists and heads that the record screens show. A
 * row's layout is first wrapped by AsListItem, which gives it a size, and FillList then adds up
 * those sizes. HeadOf turns a host record into the Head that FillWithHead draws. The device
 * functions read the global hub, which must exist before they are called.
 */
#include "comm/records/listparts.h"

#include "host/record.h"
#include "hub.h"

namespace tableclient {

std::string FrameForDevice(std::string aiName) {
  if (G_Hub->GamegLobal->GetPhonePlatform() == DESIGNSIZE_PHONE_NAME::SUMSUNG_S8) aiName += "_S8";
  return aiName;
}

float GetTopInset() {  // 0 % down the free height, which begins below the notch
  return G_Hub->GamegLobal->GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::UP, 0, true);
}

float GetBottomInset() {
  return G_Hub->GamegLobal->GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::DOWN, 0, true);
}

stage::NodePtr AsListItem(const stage::Layout& aiRow, std::string_view aiFrame) {
  const stage::NodePtr tItem = stage::Node::create();
  tItem->setSize(aiRow.get(aiFrame).size());
  // The item's 0 is its lower edge, so a row in an item 80 high is placed at 80 to hang from the
  // top.
  aiRow.root->setPosition({0, tItem->size().height});
  tItem->addChild(aiRow.root);
  return tItem;
}

void FillList(stage::ListView& aiList, std::vector<stage::NodePtr> aiItems) {
  float tHeight = 0;
  // The heights are added before the items are moved into the list. Without items the height
  // becomes 0.
  for (const stage::NodePtr& tItem : aiItems) tHeight += tItem->size().height;
  aiList.setItems(std::move(aiItems));
  aiList.setSize({aiList.size().width, tHeight});
}

void FillWithHead(stage::Node& aiHolder, const Head& aiHead, std::optional<stage::Size> aiAsked) {
  stage::Sprite& tSprite = PutHead(aiHolder, aiAsked.value_or(aiHolder.size()), aiHead);
  // The picture may be larger than the holder: one 120 wide in a holder of 60 is scaled by 0.5.
  tSprite.setScale(aiHolder.size().width / tSprite.size().width);
}

Head HeadOf(std::int64_t aiUuid, const HostRecord& aiUser) {
  const auto tGender = static_cast<int>(RecordInteger(aiUser, "gender", Head{}.miGender));
  return {aiUuid, RecordText(aiUser, "url"), tGender};
}

void ScaleToBytes(stage::Text& aiText, std::size_t aiBytes) {
  const std::size_t tBytes = aiText.text().size();
  // At a limit of 15, a text of 20 bytes is scaled to 0.75. Bytes are counted, not letters, and a
  // text within the limit goes back to 1.
  aiText.setScale(tBytes > aiBytes ? static_cast<float>(aiBytes) / static_cast<float>(tBytes) : 1);
}

}  // namespace tableclient
