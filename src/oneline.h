// Texts that other users have written. A name with a line break could pass for the words of the system, so
// such a text stays on one line, without characters that control how it is shown.
#pragma once

#include <string>
#include <string_view>

namespace google::protobuf {
class Message;
}

namespace tableclient {

std::string OneLine(std::string_view aiText);
void KeepOnOneLine(google::protobuf::Message& aiMessage);  // at any depth; lists of texts hold no names

}  // namespace tableclient
