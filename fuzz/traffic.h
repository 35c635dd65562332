// What happens to a table, as the packet fuzzer keeps it: server messages, deciphered, with touches and calls
// of the host in between.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include <google/protobuf/message.h>

#include "proto/TavorinCommon.pb.h"

// A step is an envelope whose body is still plain. Its command says what happens, its sequence number how
// many frames pass after it.
using Step = TavorinCommon_pb::Package;
using Traffic = std::vector<Step>;

constexpr std::int64_t START = 1'800'000'000'000;  // the clock at the first step
// Above 0 it is a server's command, below 0 a callback of the host, counted from -1. A tap has its place in
// two bytes, in 256 parts of the frame's width and height.
constexpr int TOUCH = 0;
inline constexpr const char* HOST_CALLS[] = {"NoConnecthandler", "DidEnterBackgroundHandler",
                                             "WillEnterForegroundHandler", "KickOutPushScrpHandler",
                                             "StopGamehandler"};

// Reads as far as the text makes sense.
Traffic ReadTraffic(const std::string& aiText);
std::string WriteTraffic(const Traffic& aiTraffic);

// The commands that a server sends.
const std::vector<int>& ServerCommands();
// An empty message of a command; null for a command without one.
std::unique_ptr<google::protobuf::Message> NewMessage(int aiCommand);
