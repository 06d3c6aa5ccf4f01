#include "net/queued_dispatcher.h"

#include "protocol/frame.h"

namespace yondel {

void QueuedDispatcher::Post(Frame frames)
{
    std::lock_guard lock(mutex);
    posted.insert(posted.end(), frames.begin(), frames.end());
    hasPosted = true;
}

bool QueuedDispatcher::PollOne()
{
    if (next == current.size()) {
        if (!hasPosted) return false;
        constexpr std::size_t usual = 1 << 20;
        if (current.capacity() > usual) current = {};
        current.clear();
        next = 0;
        std::lock_guard lock(mutex);
        current.swap(posted);
        hasPosted = false;
    }
    const Frame rest = Frame(current).subspan(next);
    const auto header = rest.first<protocol::frameHeaderSize>();
    const Frame frame = rest.first(header.size() + protocol::PayloadSize(header, sentBy));
    next += frame.size();
    if (frame.size() > header.size() && dispatch(frame) && record) record(frame);
    return true;
}

} // namespace yondel
