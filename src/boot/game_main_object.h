#pragma once
#include "engine/routine.h"

#include <cstdint>
#include <string>

namespace yondel {

/// The application: which world the player has chosen, and what lasts over all scenes.
class GameMainObject {
public:
    enum class WorldStatusType { Comfort, Recommend, Crowded, Full };
    /// A world as the gate offers it.
    struct WorldConnectionInfo {
        std::uint32_t WorldId = 0;
        std::string WorldName;
        WorldStatusType Status = WorldStatusType::Comfort;
        /// Whether somebody on this device has an avatar there.
        bool IsExistAvatar() const;
    };
    /// Where the chosen world keeps its content; empty before there is one.
    static std::string CdnUrl();
    /// The server to log in to.
    static std::string ActionSvHost();
    static int ActionSvPort();
    /// Started by a developer without servers.
    static bool IsOfflineMode();
    /// Settings, string table and managers are there.
    static bool IsGlobalSetupFinished();
    static void GoToTitle();
    /// Lets go of sounds and effects that are only kept because they may be needed again.
    static void ClearGameCaches();
    /// For models and managers: the routine goes on whatever scene is loaded.
    static engine::Running StartCoroutineFromOutside(engine::Routine routine);
};

} // namespace yondel
