#pragma once
#include "core/common.h"

#include "core/game_time.h"
#include "protocol/enums.h"

namespace yondel {

/// What a smithy, a training place or an anima converter is busy with, until it is collected.
struct FacilityWork {
    std::uint64_t StartedAt = 0, ExpiredAt = 0; // on the servers' clock

    mutable bool isComplete = false;

    /// Once it is, it stays so.
    bool IsComplete() const { return isComplete = isComplete || ExpiredAt < GameTime::Now().time; }
    std::uint64_t TotalSeconds() const { return ExpiredAt > StartedAt ? (ExpiredAt - StartedAt) / 1000 : 0; }

    /// The server has told of a new one, or of other times of the same.
    static void Update(std::optional<FacilityWork>& work, std::uint64_t startAt, std::uint64_t endAt)
    {
        work = FacilityWork{startAt, endAt, work && work->isComplete};
    }
    /// As the server has told last; none for an idle facility, and for other kinds.
    static std::optional<FacilityWork> At(enum_yondelfacility_effect_type::type effect, std::uint32_t serial);
    /// Asks the server for it anew.
    static void Request(enum_yondelfacility_effect_type::type effect, std::uint32_t serial);
};

} // namespace yondel
