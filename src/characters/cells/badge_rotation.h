#pragma once
#include <cstddef>
#include <cstdint>

namespace yondel {

/// Shows badges that share one place in turn. Each one stays for a few pulses of its animation.
class BadgeRotation {
public:
    void Start(std::size_t turnCount)
    {
        count = turnCount;
        turn = pulses = 0;
    }
    /// True if the next badge has to be shown now.
    bool Pulse();
    std::size_t Turn() const { return turn; }

private:
    std::size_t count = 0, turn = 0;
    std::uint32_t pulses = 0;
};

} // namespace yondel
