// The box for comments and faces, at the lower edge. It closes with Return, its button, a face or a tap
// beside it.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace tableclient {

using SendText = std::function<void(const std::string&)>;

// A face is "id;picture", as the client offers it.
void OpenCommentBox(const std::vector<std::string>& aiFaces, SendText aiSendComment, SendText aiSendFace);
void CloseCommentBox();

}  // namespace tableclient
