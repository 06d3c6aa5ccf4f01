#pragma once
#include "core/common.h"

#include "engine/routine.h"

namespace yondel {

/// Uploads and downloads battles through the replay server, on which players share them.
class ColosseumReplayShareUtility {
public:
    /// Uploads a replay and reports it to the area server. Does nothing while another upload is running. The first and
    /// the last message are shown for `pause` seconds.
    static void ShareStart(std::uint32_t historyId, const std::string& fileName, float pause);
    static bool IsEndedShare();
    /// Stores the replay on the device. Tells the player if that fails.
    static RoutineOf<bool> Download(std::string fileName, float pause);
    static RoutineOf<bool> IsOnServer(std::string fileName);
    static bool IsOnDevice(const std::string& fileName);
};

} // namespace yondel
