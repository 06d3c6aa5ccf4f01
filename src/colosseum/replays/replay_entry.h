#pragma once
#include "core/common.h"
#include "protocol/structs.h"

namespace yondel {

/// A battle in a list of replays, with what is known of its two decks.
struct ReplayEntry {
    struct Side {
        colosseum_history_result_struct player;
        std::vector<colosseum_characterinformation_struct> team;
    };

    /// One of the player's own battles, with the player on the left. Empty if the device has no recording of it.
    static std::optional<ReplayEntry> OfOwn(const colosseum_history_struct& history);
    /// The player is on the left. The decks are those of the recording that was read last, if any.
    static ReplayEntry OfRecorder(const colosseum_history_struct& history);
    /// A battle that another player has shared. Empty if its decks can't be read.
    static std::optional<ReplayEntry> OfWorld(const colosseum_history_struct& history);

    colosseum_history_struct history;
    std::string fileName;
    Side left, right;
};

} // namespace yondel
