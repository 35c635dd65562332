// Requests about hold'em: the way to its tables, which all games have, and what such a table sends by itself.
#pragma once

#include <cstdint>
#include <string>

namespace tableclient {

struct DelayFold;
class gameroombase;

// From aiRoom to another table. aiFromChannel: 1 by a tapped notice, 0 as a tournament moves the player.
void EnterTournament(const gameroombase& aiRoom, std::int64_t aiTournament, int aiFromChannel = 1);
void EnterTexasRoom(const gameroombase& aiRoom, std::int64_t aiRoomId, std::int64_t aiClubId,
                    const std::string& aiClubName);

// For a table that has just been entered. A tournament's desk may be closed again by then: hence the ids.
void AskForTexasClubs(const gameroombase& aiRoom);
void AskForTexasSetting(const gameroombase& aiRoom);
void AskForTournament(std::int64_t aiUuid, std::int64_t aiRoomId, std::int64_t aiTournament);

// When the app goes to the background: a fold that the player has chosen, and the table hasn't sent yet.
void SendDelayFold(const gameroombase& aiRoom, const DelayFold& aiFold);

}  // namespace tableclient
