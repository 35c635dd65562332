// Reads bytes of which it is known what message they are.
#pragma once

#include <stdexcept>
#include <string>

namespace tableclient {

template <class Message>
Message ReadMessage(const std::string& aiBytes) {
  Message tMessage;
  if (!tMessage.ParseFromString(aiBytes))
    throw std::invalid_argument("these bytes are no " + std::string(tMessage.GetTypeName()));
  return tMessage;
}

}  // namespace tableclient
