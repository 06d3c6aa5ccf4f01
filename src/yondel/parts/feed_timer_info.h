#pragma once
#include <cstdint>
#include <string>

namespace yondel {

/// Work that takes until a time of the server. All times are milliseconds.
class FeedTimerInfo {
public:
    FeedTimerInfo(std::uint64_t startedAt, std::uint64_t expiredAt, std::uint64_t requiredAt)
        : ExpiredAt(expiredAt), StartedAt(startedAt), RequiredAt(requiredAt)
    {
    }
    std::uint64_t ExpiredAt, StartedAt;
    std::uint64_t RequiredAt; // how long all of it takes
    /// As the two operations below have found; once it is, it stays so.
    bool IsCompleted = false;

    void UpdateFeedTimeInfo(std::uint64_t expiredAt, std::uint64_t startedAt)
    {
        ExpiredAt = expiredAt, StartedAt = startedAt;
    }
    /// How much is done, from 0 to 1.
    float LerpTime(std::uint64_t now);
    std::string CreateComplateTimeLabel(std::uint64_t now);
};

} // namespace yondel
