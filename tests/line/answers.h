// The commands of the wire schemas: their names, what they are about, and the messages that they carry.
#pragma once

#include <memory>
#include <string>

#include <google/protobuf/message.h>

namespace tableclient {

std::string NameOfCommand(int aiCommand);  // "CSCrbBuyBuyIn"

constexpr int RequestOf(int aiAnswer) { return aiAnswer - 1; }
bool IsPurchase(int aiRequest);    // of chips
bool IsWholeRoom(int aiAnswer);    // that was asked for
bool IsNewsOfRoom(int aiCommand);  // a push that carries the room

// Empty, and null where the command is no answer or push.
std::unique_ptr<google::protobuf::Message> MakeMessage(int aiCommand);
// The same, read from its bytes. Throws where they are no such message.
std::unique_ptr<google::protobuf::Message> ReadAnswer(int aiCommand, const std::string& aiBytes);
int GetError(const google::protobuf::Message& aiAnswer);  // 0: none

}  // namespace tableclient
