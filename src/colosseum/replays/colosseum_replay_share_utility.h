#pragma once
#include "core/common.h"

namespace yondel {

/// Uploads replays for other players.
class ColosseumReplayShareUtility {
public:
    static void ShareStart(std::uint32_t id, const std::string& fileName, const std::string& uploadUrl, float delay);
    static bool IsEndedShare();
};

} // namespace yondel
