#pragma once
#include <array>
#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace protocol {
class DispatcherBase;
}

namespace yondel {
class Replay;

/// Passes the bytes that a connection receives from the io thread to the main thread. There they are split into frames,
/// which are handled in order. Frames that arrive in one piece aren't copied.
class QueuedDispatcher {
public:
    /// The recorder is given every frame that was handled without an error.
    explicit QueuedDispatcher(protocol::DispatcherBase& dispatcher, Replay* recorder = nullptr);

    // Called on the io thread.
    /// The buffer for the next bytes; never empty.
    std::span<std::uint8_t> Room();
    /// Takes over the bytes that were written to the buffer.
    void Post(std::size_t size);
    /// While true, the connection must not read: the game first has to handle what has arrived.
    bool IsFull() const { return waiting >= mostWaiting; }

    // Called on the main thread.
    /// Handles all complete frames, also those that arrive meanwhile, up to a limit for one call. Message handlers must
    /// not call it.
    void PollAll();
    /// Called once by PollAll when a frame has an impossible length. Nothing after it is handled.
    std::function<void()> onBroken;

private:
    using Bytes = std::span<const std::uint8_t>;
    using Block = std::array<std::uint8_t, 64 << 10>;
    static constexpr std::size_t mostWaiting = 32 << 20;
    struct Piece {
        Bytes bytes;
        std::unique_ptr<Block> endedBlock; // the block that ends with this piece, to be reused after it; otherwise null
    };
    void Take(Bytes bytes);
    /// Returns the rest: the start of an incomplete frame, or nothing.
    Bytes HandleWholeFrames(Bytes bytes);
    void Recycle(std::unique_ptr<Block> block);

    protocol::DispatcherBase& dispatcher;
    Replay* const recorder;
    std::vector<Piece> current;
    std::vector<std::uint8_t> unfinished; // the start of a frame whose rest hasn't arrived
    bool broken = false;

    std::unique_ptr<Block> filling;
    std::size_t filled = 0;

    std::atomic<bool> hasPosted = false; // avoids locking when nothing has arrived
    std::atomic<std::size_t> waiting = 0;
    std::mutex mutex;
    std::vector<Piece> posted;
    std::vector<std::unique_ptr<Block>> spare;
};

} // namespace yondel
