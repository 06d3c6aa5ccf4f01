#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace masterdata {

/// Memory that is freed only as a whole. No destructors are called for what lies in it.
class Arena {
public:
    Arena() = default;
    Arena(const Arena&) = delete;

    void* Allocate(std::size_t size, std::size_t alignment = alignof(std::int64_t));
    std::string_view Copy(std::string_view text);
    std::size_t Size() const { return size; }

private:
    std::vector<std::unique_ptr<std::byte[]>> blocks;
    std::byte* next = nullptr;
    std::byte* end = nullptr;
    std::size_t size = 0;
};

} // namespace masterdata
