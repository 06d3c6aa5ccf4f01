#pragma once
#include "core/common.h"

#include "core/game_time.h"
#include "protocol/enums.h"

namespace yondel {

/// The current job of a smithy, a training place or an anima converter, until its result is collected.
struct FacilityWork {
    std::uint64_t StartedAt = 0, ExpiredAt = 0; // server time

    mutable bool isComplete = false;

    /// A completed job stays complete.
    bool IsComplete() const { return isComplete = isComplete || ExpiredAt < GameTime::Now().time; }
    std::uint64_t TotalSeconds() const { return ExpiredAt > StartedAt ? (ExpiredAt - StartedAt) / 1000 : 0; }

    /// Stores a new job, or changed times of the same job, from the server.
    static void Update(std::optional<FacilityWork>& work, std::uint64_t startAt, std::uint64_t endAt)
    {
        work = FacilityWork{startAt, endAt, work && work->isComplete};
    }
    /// As sent by the server last; none for an idle facility and for other kinds of facilities.
    static std::optional<FacilityWork> At(enum_yondelfacility_effect_type::type effect, std::uint32_t serial);
    /// Asks the server for the current job.
    static void Request(enum_yondelfacility_effect_type::type effect, std::uint32_t serial);
};

} // namespace yondel
