#pragma once
#include "core/common.h"

#include "engine/routine.h"

namespace yondel {

/// The replay server, through which players show each other their battles.
class ColosseumReplayShareUtility {
public:
    /// Uploads it and tells the area server; one at a time. Each message is shown for so many seconds.
    static void ShareStart(std::uint32_t historyId, const std::string& fileName, float pause);
    static bool IsEndedShare();
    /// Into the device's folder of replays. The player is told when it fails.
    static RoutineOf<bool> Download(std::string fileName, float pause);
    static RoutineOf<bool> IsOnServer(std::string fileName);
    static bool IsOnDevice(const std::string& fileName);
};

} // namespace yondel
