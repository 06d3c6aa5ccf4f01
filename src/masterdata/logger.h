#pragma once
#include "engine/log.h"

namespace masterdata {

struct Logger {
    enum class Level : std::int32_t { Debug = 1, Warning = 2, Error = 4 };
    /// Reports data errors after which the game goes on.
    static void CriticalError(std::string_view message) { engine::Log(engine::LogKind::Error, message); }
};

} // namespace masterdata
