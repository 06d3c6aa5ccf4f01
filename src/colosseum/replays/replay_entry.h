#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// A battle of a list of replays, with what can be told of its two decks.
struct ReplayEntry {
    struct Side {
        colosseum_history_result_struct player;
        std::vector<colosseum_characterinformation_struct> team;
    };

    /// The player stands on the left. None when the device has no recording of it.
    static std::optional<ReplayEntry> OfOwn(const colosseum_history_struct& history);
    /// The player stands on the left. Its decks are those of the recording that was read last, or none.
    static ReplayEntry OfRecorder(const colosseum_history_struct& history);
    /// One that somebody has shared. None when its decks can't be read.
    static std::optional<ReplayEntry> OfWorld(const colosseum_history_struct& history);

    colosseum_history_struct history;
    std::string fileName;
    Side left, right;
};

} // namespace yondel
