// Requests about other users.
#pragma once

#include <cstdint>

class gameroombase;

// For the user's info card, with their statistics in that kind of room.
void AskForInfoCard(const gameroombase& aiRoom, std::int64_t aiUuid, int aiGameRoomType);
