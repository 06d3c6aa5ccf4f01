/*
 * Reads the allocated memory and the process's peak from the system, keeps the latest value, the
 * highest and the last growth, and prints them in megabytes of a million bytes.
 */
#include "tools/debug/allocation_stats.h"

#include "engine/text.h"

#include <malloc.h>
#include <sys/resource.h>

#include <algorithm>

/// Part of the sanitisers' allocator, which developer builds use in place of the standard one.
extern "C" __attribute__((weak)) std::size_t __sanitizer_get_current_allocated_bytes();

namespace yondel {

void AllocationStats::Sample()
{
    const struct mallinfo2 heap = mallinfo2();
    rusage process{};
    getrusage(RUSAGE_SELF, &process);
    // A weak function that nobody defines has a null address, so this also works without the
    // sanitisers. The standard heap counts large blocks that are mapped separately in hblkhd,
    // hence the sum.
    const std::uint64_t allocated = __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes()
                                                                            : heap.uordblks + heap.hblkhd;
    // Linux gives ru_maxrss in units of 1024 bytes.
    Sample(allocated, static_cast<std::uint64_t>(process.ru_maxrss) * 1024);
}

void AllocationStats::Sample(std::uint64_t allocatedBytes, std::uint64_t peakOfProcess)
{
    // Must come before allocMem is replaced. Going from 100 to 130 gives a rate of 30, and a drop
    // to 90 then leaves it at 30. The first sample counts in full, as allocMem starts at 0.
    if (allocatedBytes >= allocMem) allocRate = allocatedBytes - allocMem;
    allocMem = allocatedBytes;
    peakAlloc = std::max(peakAlloc, allocMem);
    processPeak = peakOfProcess;
}

std::string AllocationStats::Text() const
{
    const auto megabytes = [](std::uint64_t bytes) { return static_cast<double>(bytes) / 1'000'000; };
    return engine::Format("Currently allocated  {0:f0}mb\nPeak allocated  {1:f0}mb\nAllocation rate  {2:f1}mb\n"
                          "Peak of the process  {3:f0}mb",
        megabytes(allocMem), megabytes(peakAlloc), megabytes(allocRate), megabytes(processPeak));
}

} // namespace yondel
