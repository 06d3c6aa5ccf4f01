#pragma once
#include <cstdint>
#include <string>

namespace yondel {

/// Measures the memory that the game has allocated, and the peak of the whole process.
class AllocationStats {
public:
    /// Call this every few seconds. If less memory is allocated than before, the allocation rate stays as it was.
    void Sample();
    void Sample(std::uint64_t allocatedBytes, std::uint64_t peakOfProcess);
    std::string Text() const;

private:
    std::uint64_t allocMem = 0, peakAlloc = 0, allocRate = 0, processPeak = 0;
};

} // namespace yondel
