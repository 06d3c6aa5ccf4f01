#pragma once
#include "net/replay.h"
#include "protocol/structs.h"

namespace yondel {

/// The content of a replay file.
struct ReplayFile {
    std::uint64_t version = 0;
    std::uint64_t major = 3; // the protocol version
    std::uint64_t minor = 28;
    Replay::Team playerTeam;
    Replay::Team enemyTeam;
    std::vector<RecordData> records;
};

std::string WriteReplay(const ReplayFile& replay);
/// Throws Error(Format) when the bytes are no replay, are damaged or unpack to more than a battle can fill.
ReplayFile ReadReplay(std::string_view bytes, bool onlyTeams);

/// The part of a team's data that replays store: no names, hit points and the like.
Replay::Team Recorded(const Replay::Team& team);

} // namespace yondel
