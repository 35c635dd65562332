// Texts that other users have written. A name with a line break could pass for the words of the system, so
// such a text stays on one line, without characters that control how it is shown.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace google::protobuf {
class Message;
}

namespace tableclient {

std::string OneLine(std::string_view aiText);
void KeepOnOneLine(google::protobuf::Message& aiMessage);  // each text at any depth, but no list of texts

std::string_view FirstLetters(std::string_view aiText, std::size_t aiLetters);  // in UTF-8; none is cut

}  // namespace tableclient
