#pragma once
#include "protocol/message.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <mutex>
#include <span>
#include <vector>

namespace yondel {

/// Takes received frames from the io thread to the main thread, in order of arrival.
class QueuedDispatcher {
public:
    using Frame = std::span<const std::uint8_t>;
    /// What `dispatch` answers true for goes on to `record`.
    QueuedDispatcher(protocol::Side sentBy, std::function<bool(Frame)> dispatch, std::function<void(Frame)> record = {})
        : sentBy(sentBy), dispatch(std::move(dispatch)), record(std::move(record))
    {
    }
    /// Whole frames, from any thread.
    void Post(Frame frames);
    /// Handles the oldest frame; false when there was none.
    bool PollOne();
    /// Until none is left, those that arrive meanwhile included.
    void PollAll()
    {
        while (PollOne()) {
        }
    }

private:
    const protocol::Side sentBy;
    const std::function<bool(Frame)> dispatch;
    const std::function<void(Frame)> record;
    std::vector<std::uint8_t> current;
    std::size_t next = 0;

    std::atomic<bool> hasPosted = false; // so that a look in vain takes no lock
    std::mutex mutex;
    std::vector<std::uint8_t> posted;
};

} // namespace yondel
