#pragma once
#include <cstdint>
#include <string>

namespace yondel {

/// A job that ends at a server time. All times are in milliseconds.
class FeedTimerInfo {
public:
    FeedTimerInfo(std::uint64_t startedAt, std::uint64_t expiredAt, std::uint64_t requiredAt)
        : ExpiredAt(expiredAt), StartedAt(startedAt), RequiredAt(requiredAt)
    {
    }
    std::uint64_t ExpiredAt, StartedAt;
    std::uint64_t RequiredAt; // duration of the whole job
    /// Updated by LerpTime() and CreateComplateTimeLabel(). A completed job stays completed.
    bool IsCompleted = false;

    void UpdateFeedTimeInfo(std::uint64_t expiredAt, std::uint64_t startedAt)
    {
        ExpiredAt = expiredAt, StartedAt = startedAt;
    }
    /// The completed share, from 0 to 1.
    float LerpTime(std::uint64_t now);
    std::string CreateComplateTimeLabel(std::uint64_t now);
};

} // namespace yondel
