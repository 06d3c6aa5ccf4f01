#pragma once
#include <cstdint>
#include <string_view>

namespace masterdata {

/// The encoding of a field's value, given by the lower three bits of its tag.
enum class WireForm : std::uint8_t { Varint = 0, Fixed64 = 1, Length = 2, GroupStart = 3, GroupEnd = 4, Fixed32 = 5 };

constexpr WireForm FormOf(std::uint32_t tag) { return static_cast<WireForm>(tag & 7); }
constexpr std::uint32_t TagOf(std::uint32_t number, WireForm form)
{
    return number << 3 | static_cast<std::uint32_t>(form);
}

/// Reads the fields of one message. Throws Error when the bytes are damaged or a value has the wrong encoding.
class WireReader {
public:
    explicit WireReader(std::string_view bytes) : at(bytes.data()), end(at + bytes.size()) {}

    bool AtEnd() const { return at == end; }
    std::string_view Rest() const { return {at, end}; }
    /// Returns 0 at the end of the message.
    std::uint32_t NextTag()
    {
        if (at == end) return 0;
        const std::uint64_t tag = Varint();
        if (tag < 8 || tag > UINT32_MAX) FailTag();
        return static_cast<std::uint32_t>(tag);
    }
    /// Consumes the next tag if it is this one.
    bool NextIs(std::uint32_t tag);

    std::uint64_t Varint()
    {
        if (at != end && static_cast<signed char>(*at) >= 0) return static_cast<std::uint64_t>(*at++);
        return LongVarint();
    }
    std::uint32_t Fixed32();
    std::uint64_t Fixed64();

    // Read the value of the field whose tag was just read.
    std::string_view Text(std::uint32_t tag);
    WireReader Message(std::uint32_t tag);
    void Skip(std::uint32_t tag) { Skip(tag, 0); }

private:
    [[noreturn]] static void FailTag();
    std::uint64_t LongVarint();
    void Skip(std::uint32_t tag, int depth);
    const char* Take(std::uint64_t size);

    const char* at;
    const char* end;
};

/// Dates are written as a count of one of these units since 1970.
namespace DateUnit {
inline constexpr std::int64_t ticks[] = {864'000'000'000, 36'000'000'000, 600'000'000, 10'000'000, 10'000, 1};
inline constexpr int limit = 15; // not a real unit: with count 1 the latest date, with count -1 the earliest
} // namespace DateUnit

} // namespace masterdata
