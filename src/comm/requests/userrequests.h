// Requests about users: others, and the own settings.
#pragma once

#include <cstdint>
#include <string>

namespace tableclient {

class gameroombase;

// For the user's info card, with their statistics in that kind of room.
void AskForInfoCard(std::int64_t aiRoomId, std::int64_t aiUuid, int aiGameRoomType);

void SendFriendInvitation(const gameroombase& aiRoom, std::int64_t aiUuid, const std::string& aiText);

void RefreshUserBaseInfo(std::int64_t aiUuid);  // reads the cached record of a user anew from the host

// What the own user keeps on another.
struct UserNotes {
  std::string miAlias;  // shown in place of the name
  std::string miTag;
};
// As they were last sent, as long as the answer is on its way; else as the host has them.
UserNotes GetNotes(std::int64_t aiUuid);
void SendNotes(const gameroombase& aiRoom, std::int64_t aiUuid, const UserNotes& aiNotes);

void SendTableTheme(std::int64_t aiUuid, int aiTheme);
void SendGamingMute(std::int64_t aiUuid, bool aiIsMuted);    // of sounds; the client ignores the answer
void SendChattingMute(std::int64_t aiUuid, bool aiIsMuted);  // of voices; the last request's answer counts

}  // namespace tableclient
