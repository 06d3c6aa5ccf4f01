#pragma once
#include <cstddef>
#include <cstdint>

namespace yondel {

/// Badges that share one place take turns, each for a few of their pulses.
class BadgeRotation {
public:
    void Start(std::size_t turnCount)
    {
        count = turnCount;
        turn = pulses = 0;
    }
    /// Answers whether it is another one's turn now.
    bool Pulse();
    std::size_t Turn() const { return turn; }

private:
    std::size_t count = 0, turn = 0;
    std::uint32_t pulses = 0;
};

} // namespace yondel
