#include "net/queued_dispatcher.h"

#include "net/replay.h"
#include "protocol/dispatcher.h"
#include "protocol/frame.h"

#include <algorithm>

namespace yondel {
namespace {
using protocol::frameHeaderSize;

constexpr std::size_t largestFrame = frameHeaderSize + (64 << 20);
constexpr std::size_t leastRoom = 16 << 10;
constexpr std::size_t lookAhead = 1 << 10;
/// The number of bytes after which PollAll leaves the rest to its next call.
constexpr std::size_t enoughAtOnce = 4 << 20;
/// Buffers beyond this size are freed after a burst or a large frame.
constexpr std::size_t usualMemory = 512 << 10;

std::size_t FrameSize(std::span<const std::uint8_t> start, protocol::Side sentBy)
{
    return frameHeaderSize + static_cast<std::uint32_t>(PayloadSize(start.first<frameHeaderSize>(), sentBy));
}
} // namespace

QueuedDispatcher::QueuedDispatcher(protocol::DispatcherBase& dispatcher, Replay* recorder)
    : dispatcher(dispatcher), recorder(recorder)
{
    constexpr std::size_t usualPieces = 32;
    current.reserve(usualPieces);
    posted.reserve(usualPieces);
    spare.reserve(usualMemory / sizeof(Block));
}

std::span<std::uint8_t> QueuedDispatcher::Room()
{
    if (!filling) {
        filled = 0;
        std::lock_guard lock(mutex);
        if (spare.empty()) spare.push_back(std::make_unique<Block>());
        filling = std::move(spare.back());
        spare.pop_back();
    }
    return std::span(*filling).subspan(filled);
}

void QueuedDispatcher::Post(std::size_t size)
{
    if (size == 0) return;
    Piece piece{Room().first(size)};
    filled += size;
    if (Room().size() < leastRoom) piece.endedBlock = std::move(filling);
    std::lock_guard lock(mutex);
    posted.push_back(std::move(piece));
    waiting += size;
    hasPosted = true;
}

void QueuedDispatcher::Recycle(std::unique_ptr<Block> block)
{
    std::lock_guard lock(mutex);
    if (spare.size() < usualMemory / sizeof(Block)) spare.push_back(std::move(block));
}

void QueuedDispatcher::PollAll()
{
    for (std::size_t handled = 0; hasPosted && handled < enoughAtOnce;) {
        current.clear();
        {
            std::lock_guard lock(mutex);
            current.swap(posted);
            handled += waiting.exchange(0);
            hasPosted = false;
        }
        for (Piece& piece : current) {
            Take(piece.bytes);
            if (piece.endedBlock) Recycle(std::move(piece.endedBlock));
        }
    }
}

void QueuedDispatcher::Take(Bytes bytes)
{
    // Completes first the header of the unfinished frame, then its payload. Memory is only allocated for bytes that
    // have arrived, not for the announced length.
    while (!unfinished.empty() && !bytes.empty() && !broken) {
        const std::size_t goal =
            unfinished.size() < frameHeaderSize ? frameHeaderSize : FrameSize(unfinished, dispatcher.Peer());
        const Bytes more = bytes.first(std::min(bytes.size(), goal - unfinished.size()));
        unfinished.insert(unfinished.end(), more.begin(), more.end());
        bytes = bytes.subspan(more.size());
        if (!HandleWholeFrames(unfinished).empty()) continue;
        unfinished.clear();
        if (unfinished.capacity() > usualMemory) unfinished.shrink_to_fit();
    }
    if (bytes.empty() || broken) return;
    const Bytes rest = HandleWholeFrames(bytes);
    unfinished.assign(rest.begin(), rest.end());
}

QueuedDispatcher::Bytes QueuedDispatcher::HandleWholeFrames(Bytes bytes)
{
    const protocol::Side peer = dispatcher.Peer();
    while (bytes.size() >= frameHeaderSize) {
        // the data aren't in this core's cache: the io thread has written them
        __builtin_prefetch(bytes.data() + std::min(bytes.size(), lookAhead));
        const std::size_t size = FrameSize(bytes, peer);
        if (size > largestFrame) [[unlikely]] {
            broken = true;
            if (onBroken) onBroken();
            return {};
        }
        if (size > bytes.size()) break;
        const Bytes frame = bytes.first(size);
        bytes = bytes.subspan(size);
        if (size == frameHeaderSize) continue; // a header with length 0 is valid and ignored
        if (dispatcher.Dispatch(frame) && recorder) recorder->Encode(frame);
    }
    return bytes;
}

} // namespace yondel
