#pragma once
#include <cstdint>
#include <string>

namespace yondel {

/// How much memory the game uses: what it has allocated, and what the system gives it.
class AllocationStats {
public:
    /// Every few seconds. A shrink leaves the last rate.
    void Sample();
    void Sample(std::uint64_t allocatedBytes, std::uint64_t peakOfProcess);
    std::string Text() const;

private:
    std::uint64_t allocMem = 0, peakAlloc = 0, allocRate = 0, processPeak = 0;
};

} // namespace yondel
