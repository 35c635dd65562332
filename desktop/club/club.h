// The practice club stands in for the servers in every game: it knows the users and their wallets, hands the
// client's requests to its dealer and its services, and gives the packets that a server would send, enveloped
// and ciphered.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <random>
#include <stdexcept>
#include <string>
#include <vector>

#include "desktop/club/dealer.h"
#include "desktop/club/service.h"
#include "desktop/club/tableoptions.h"
#include "desktop/club/wallets.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

class Club {
 public:
  static constexpr std::int64_t ROOM_ID = 500100;
  static constexpr std::int64_t CLUB_ID = 7001;
  static constexpr const char* CLUB_NAME = "Practice Club";
  static constexpr std::int64_t FIRST_UUID = 660000;  // the club's own players count from here

  using User = TavorinCommon_pb::UserBaseInfoNet;
  using DealerMaker = std::function<std::unique_ptr<Dealer>(Club&)>;
  struct Keys {
    std::string miKey;        // ciphers every packet but the reconnect answer
    std::string miStaticKey;  // ciphers that one
  };

  Club(TableOptions aiOptions, Keys aiKeys, const DealerMaker& aiMakeDealer);
  Club(const Club&) = delete;

  // --- For the host

  // A request of the client. What nobody answers, what cannot be read, or names another user, is dropped.
  void Request(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo = 0);
  // The user's connection was lost and is back.
  void Reconnect();
  // Plays on to this moment, and gives the packets for the user since the last time.
  std::vector<std::string> Update(std::int64_t aiClock);
  // A message as it travels. Tests send their own through it.
  std::string Wrap(int aiCommand, std::string aiBody, std::int64_t aiSeqNo = 0) const;
  const Keys& GetKeys() const { return miKeys; }

  template <class OfGame = Dealer>
  OfGame& GetDealer() const {
    return dynamic_cast<OfGame&>(*miDealer);
  }
  template <class Wanted>
  Wanted& GetService() const {
    for (const auto& tService : miServices) {
      if (auto* tWanted = dynamic_cast<Wanted*>(tService.get())) return *tWanted;
    }
    throw std::logic_error("the club has no such service at this table");
  }

  // --- For the dealer and the services

  // Who answers a command. The dealer has the first word: a service gets what it has left.
  template <class Message>
  void On(int aiCommand, std::function<void(const Message&)> aiAnswer) {
    miHandlers.try_emplace(aiCommand, [this, tAnswer = std::move(aiAnswer)](const std::string& aiBytes) {
      Message tRequest;
      if (!tRequest.ParseFromString(aiBytes)) return;
      if constexpr (requires { tRequest.uuid(); }) {
        if (tRequest.uuid() != GetUuid()) return;
      }
      tAnswer(tRequest);
    });
  }
  template <class Owner, class Message>
  void On(int aiCommand, Owner* aiOwner, void (Owner::*aiAnswer)(const Message&)) {
    On<Message>(aiCommand, std::bind_front(aiAnswer, aiOwner));
  }
  void Reply(int aiCommand, const google::protobuf::MessageLite& aiMessage);  // to the request at hand
  void Push(int aiCommand, const google::protobuf::MessageLite& aiMessage);   // heard inside the room only
  void ReplyLater(std::int64_t aiMilliseconds, int aiCommand, const google::protobuf::MessageLite& aiMessage);
  // Whether a room is asked for that isn't this one: then the answer is that there is none.
  template <class Rsp>
  bool RefusesRoom(int aiCommand, std::int64_t aiRoomId) {
    if (aiRoomId == 0 || aiRoomId == ROOM_ID) return false;
    Rsp tRsp;
    tRsp.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM);
    tRsp.set_lgameroomid(aiRoomId);
    Reply(aiCommand + 1, tRsp);
    return true;
  }
  bool IsUserInside() const { return miIsUserInside; }
  void SetUserInside(bool aiIsInside) { miIsUserInside = aiIsInside; }

  const TableOptions& GetOptions() const { return miOptions; }
  std::int64_t GetClock() const { return miClock; }
  bool IsTimeUp() const { return miClock >= miOptions.miClock + miOptions.miMinutes * 60'000; }
  std::mt19937& GetRandom() { return miRandom; }  // for the services; a dealer's cards don't depend on them

  std::int64_t GetUuid() const { return miOptions.miUuid; }
  const User* GetUser(std::int64_t aiUuid) const;  // null for a stranger
  // The club's own players, without the user.
  const std::deque<User>& GetMembers() const { return miMembers; }
  const User& AddMember(const std::string& aiNick);  // for a table that takes more of them
  bool IsPlaying(std::int64_t aiUuid) const;
  bool IsStaked(std::int64_t aiUuid) const;  // the dealer buys in for this player

  Wallets& GetWallets() { return miWallets; }
  std::string Audit() const;  // a summary; throws if the money doesn't add up. Not while cowboy bets are out
  // What the server counts for one chip at a table with seats: a league room counts hundredths.
  std::int64_t GetChipUnit() const { return miOptions.miRoom == RoomKind::League ? 100 : 1; }

 private:
  TableOptions miOptions;
  Keys miKeys;
  std::int64_t miClock;
  std::mt19937 miRandom;
  User miUser;
  std::deque<User> miMembers;
  Wallets miWallets;
  std::map<int, std::function<void(const std::string&)>> miHandlers;
  std::int64_t miSeqNo = 0;  // of the request at hand
  bool miIsUserInside = false;
  std::vector<std::string> miPackets;
  std::multimap<std::int64_t, std::string> miLatePackets;  // by when they are due
  std::unique_ptr<Dealer> miDealer;
  std::vector<std::unique_ptr<Service>> miServices;
};

// An answer about the room, for those that name it; without an error the request has succeeded.
template <class Rsp>
Rsp OfRoom(int aiError = 0) {
  Rsp tRsp;
  tRsp.set_eerrcode(aiError);
  if constexpr (requires { tRsp.lgameroomid(); }) tRsp.set_lgameroomid(Club::ROOM_ID);
  if constexpr (requires { tRsp.lroomid(); }) tRsp.set_lroomid(Club::ROOM_ID);
  return tRsp;
}

}  // namespace tableclient
