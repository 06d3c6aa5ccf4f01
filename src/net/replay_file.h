#pragma once
#include "net/replay.h"
#include "protocol/structs.h"

namespace yondel {

/// What a replay file holds.
struct ReplayFile {
    std::uint64_t version = 0;
    std::uint64_t major = 3; // of the protocol
    std::uint64_t minor = 28;
    Replay::Team playerTeam;
    Replay::Team enemyTeam;
    std::vector<RecordData> records;
};

std::string WriteReplay(const ReplayFile& replay);
/// Throws Error(Format) for what is no replay, is damaged or unpacks to more than a battle can fill.
ReplayFile ReadReplay(std::string_view bytes, bool onlyTeams);

/// A team as replays keep it: without names, hit points and what else they don't need.
Replay::Team Recorded(const Replay::Team& team);

} // namespace yondel
