/*
 * Hands out memory by moving a pointer through large blocks, and copies texts into it.
 */
#include "masterdata/arena.h"

#include <cstring>

namespace masterdata {

void* Arena::Allocate(std::size_t wanted, std::size_t alignment)
{
    constexpr std::size_t blockSize = 1 << 18;
    // The bytes up to the next multiple of alignment, which must be a power of two: at address 13
    // with alignment 8 the gap is 3.
    std::size_t gap = -reinterpret_cast<std::uintptr_t>(next) & (alignment - 1);
    if (gap + wanted > static_cast<std::size_t>(end - next)) {
        const bool ownBlock = wanted > blockSize / 8;
        const std::size_t taken = ownBlock ? wanted : blockSize;
        blocks.push_back(std::make_unique_for_overwrite<std::byte[]>(taken));
        size += taken;
        // next and end stay as they are, so the rest of the current block is still used after a
        // large request.
        if (ownBlock) return blocks.back().get();
        next = blocks.back().get();
        end = next + taken;
        gap = 0;
    }
    void* const place = next + gap;
    next += gap + wanted;
    return place;
}

std::string_view Arena::Copy(std::string_view text)
{
    if (text.empty()) return "";
    // Alignment 1 packs texts without gaps. No terminating zero is added.
    char* const copy = static_cast<char*>(Allocate(text.size(), 1));
    std::memcpy(copy, text.data(), text.size());
    return {copy, text.size()};
}

} // namespace masterdata
