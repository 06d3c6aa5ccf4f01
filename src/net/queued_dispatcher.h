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

/// Takes what one link receives from the io thread to the main thread, which cuts it into frames and handles them in
/// order of arrival, in the place where the socket put them.
class QueuedDispatcher {
public:
    /// What the dispatcher has handled without an error is offered to the recorder.
    explicit QueuedDispatcher(protocol::DispatcherBase& dispatcher, Replay* recorder = nullptr);

    // The io thread.
    /// Where the next bytes go; never empty.
    std::span<std::uint8_t> Room();
    /// So many bytes have been put there.
    void Post(std::size_t size);
    /// More waits than the game can have missed: nothing is to be read until it has caught up.
    bool IsFull() const { return waiting >= mostWaiting; }

    // The main thread.
    /// Handles frames until no whole one is left, those that arrive meanwhile included; but what a server never stops
    /// to send waits for the next call. Not for a handler to call.
    void PollAll();
    /// Called once by PollAll when it meets a length that no frame has. Nothing behind that is handled.
    std::function<void()> onBroken;

private:
    using Bytes = std::span<const std::uint8_t>;
    using Block = std::array<std::uint8_t, 64 << 10>;
    static constexpr std::size_t mostWaiting = 32 << 20;
    struct Piece {
        Bytes bytes;
        std::unique_ptr<Block> endedBlock; // with the last piece that lies in it
    };
    void Take(Bytes bytes);
    /// Answers what is left: the start of a frame, or nothing.
    Bytes HandleWholeFrames(Bytes bytes);
    void Recycle(std::unique_ptr<Block> block);

    protocol::DispatcherBase& dispatcher;
    Replay* const recorder;
    std::vector<Piece> current;
    std::vector<std::uint8_t> unfinished; // the start of a frame that goes on in the next piece
    bool broken = false;

    std::unique_ptr<Block> filling;
    std::size_t filled = 0;

    std::atomic<bool> hasPosted = false; // so that a look in vain takes no lock
    std::atomic<std::size_t> waiting = 0;
    std::mutex mutex;
    std::vector<Piece> posted;
    std::vector<std::unique_ptr<Block>> spare;
};

} // namespace yondel
