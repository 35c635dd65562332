// Small things that the lists of the records have in common.
#pragma once

#include "comm/table/headsprites.h"
#include "host/cclientplatform.h"
#include "stage/controls.h"
#include "stage/layout.h"

namespace tableclient {

// The name of a screen's frame for this device: "NAME", or "NAME_S8" on tall Android phones.
std::string FrameForDevice(std::string aiName);
// How much of the screen's upper edge the notch takes, and of the lower edge the home bar.
float GetTopInset();
float GetBottomInset();

// A row hangs from its upper left corner; a list takes it in an item as large as the row's frame.
stage::NodePtr AsListItem(const stage::Layout& aiRow, std::string_view aiFrame);
// For a list that doesn't scroll by itself: it becomes as high as its items.
void FillList(stage::ListView& aiList, std::vector<stage::NodePtr> aiItems);

// Shows the head as wide as the holder. The host is asked for a picture of aiAsked, or of the holder's size.
void FillWithHead(stage::Node& aiHolder, const Head& aiHead, std::optional<stage::Size> aiAsked = {});
Head HeadOf(std::int64_t aiUuid, const HostRecord& aiUser);

// Given: a text of more than aiBytes is scaled down in proportion.
void ScaleToBytes(stage::Text& aiText, std::size_t aiBytes);

}  // namespace tableclient
