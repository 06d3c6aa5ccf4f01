#pragma once

namespace yondel {

/// What developers see of the running game.
struct DebugManager {
    /// Each scene calls it when it starts: the panel with the game's figures comes up, if it is wanted.
    static void OnSceneStartCreateDebugInfo();
    static void BeginStatsFrame();
};

} // namespace yondel
