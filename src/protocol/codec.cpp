/*
 * Decodes and encodes MessagePack values behind the inline fast paths of Reader and Writer.
 * Reading takes a first byte, derives the size or the value from it, and fetches the rest through
 * Take, which checks the bounds before it moves the position. Numbers then pass through Convert,
 * which rejects those that the field can't hold. Writing picks a width from 0 to 3, meaning 1, 2,
 * 4 or 8 bytes, and Coded adds it to the first code of a family. Errors are thrown in the middle
 * of a value, so a Reader that has thrown can't be resumed.
 */
#include "protocol/codec.h"

#include "engine/error.h"
#include "engine/numbers.h"
#include "engine/text.h"

#include <bit>
#include <cstring>
#include <limits>
#include <utility>

namespace protocol {
using engine::Error;
using engine::ErrorKind;

namespace {
template <class T, class Wire> T Convert(Wire value)
{
    if constexpr (std::is_same_v<T, bool>) {
        return value != 0;
    } else if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(value);
    } else if constexpr (std::is_integral_v<Wire>) {
        if (std::in_range<T>(value)) return static_cast<T>(value);
        throw Error(ErrorKind::Overflow, "a number is too large for its field");
    } else {
        // Both limits are exact as double. The upper one is the first value that is too large.
        const double rounded = engine::RoundHalfEven(value);
        constexpr auto lowest = static_cast<double>(std::numeric_limits<T>::min());
        // Halving first keeps max + 1 from overflowing T: for int32_t, 1073741823 + 1 is doubled
        // to 2147483648.
        constexpr auto beyond = 2.0 * static_cast<double>(std::numeric_limits<T>::max() / 2 + 1);
        // NaN fails both comparisons and ends as Overflow. For an unsigned field -0.4 rounds to
        // zero and passes, while -0.6 rounds to -1 and doesn't.
        if (rounded >= lowest && rounded < beyond) return static_cast<T>(rounded);
        throw Error(ErrorKind::Overflow, "a number is too large for its field");
    }
}

/// Throws the error for a value whose first byte doesn't fit the type of the field.
[[noreturn]] void ThrowUnexpected(std::uint8_t code)
{
    if (code == 0xc0) throw Error(ErrorKind::None, "a value is missing");
    // The second range includes 0xd9, the text with a length of one byte, which is why
    // Writer::Text doesn't use it either.
    if (code == 0xc1 || (code >= 0xc4 && code <= 0xc9) || (code >= 0xd4 && code <= 0xd9))
        throw Error(ErrorKind::Format, "not the protocol's MessagePack");
    throw Error(ErrorKind::WrongType, "a value doesn't have the type of its field");
}

[[noreturn]] void ThrowCutOff() { throw Error(ErrorKind::Format, "the message is cut off"); }

constexpr int Bits(int width) { return 8 << width; }
constexpr std::uint64_t SwapForWire(std::uint64_t value)
{
    return std::endian::native == std::endian::little ? __builtin_bswap64(value) : value;
}
} // namespace

const std::uint8_t* Reader::Take(std::size_t size)
{
    if (Left() < size) ThrowCutOff();
    at += size;
    return at - size;
}

std::uint64_t Reader::BigEndian(int width)
{
    switch (width) {
    case 0:
        return *Take(1);
    case 1:
        return BigEndianAt<std::uint16_t>(Take(2));
    case 2:
        return BigEndianAt<std::uint32_t>(Take(4));
    default:
        return BigEndianAt<std::uint64_t>(Take(8));
    }
}

template <class T> T Reader::AnyNumber()
{
    const std::uint8_t code = *Take(1);
    if (code < 0x80) return static_cast<T>(code);
    if (code >= 0xcc && code <= 0xcf) return Convert<T>(BigEndian(code - 0xcc));
    if (code >= 0xe0) return Convert<T>(static_cast<std::int8_t>(code));
    if (code >= 0xd0 && code <= 0xd3) {
        // Moves the number's sign bit to bit 63 and back, which fills the upper bits with it. The
        // bytes d1 ff 38 give 0xff38, a shift of 48 and the result -200.
        const int unused = 64 - Bits(code - 0xd0);
        return Convert<T>(static_cast<std::int64_t>(BigEndian(code - 0xd0) << unused) >> unused);
    }
    if (code == 0xca) return Convert<T>(std::bit_cast<float>(static_cast<std::uint32_t>(BigEndian(2))));
    if (code == 0xcb) return Convert<T>(std::bit_cast<double>(BigEndian(3)));
    if (code == 0xc0 || code == 0xc2) return T{0};
    if (code == 0xc3) return T{1};
    ThrowUnexpected(code);
}
// The header's Number calls AnyNumber, whose body is visible only here. A field of another number
// type needs its own line, or the program doesn't link.
template bool Reader::AnyNumber();
template float Reader::AnyNumber();
template std::int32_t Reader::AnyNumber();
template std::int64_t Reader::AnyNumber();
template std::uint32_t Reader::AnyNumber();
template std::uint64_t Reader::AnyNumber();

std::string Reader::Text()
{
    const std::uint8_t code = *Take(1);
    std::size_t size = code & 0x1f;
    // The code minus 0xd9 is the width of the length: 1 for 0xda and 2 for 0xdb. Shorter texts
    // have their length in the lower five bits.
    if (code == 0xda || code == 0xdb)
        size = BigEndian(code - 0xd9);
    else if (code < 0xa0 || code >= 0xc0)
        ThrowUnexpected(code);
    return engine::ValidText({reinterpret_cast<const char*>(Take(size)), size});
}

std::size_t Reader::ArraySize()
{
    const std::uint8_t code = *Take(1);
    if (code >= 0x90 && code < 0xa0) return code & 0x0f;
    if (code == 0xdc || code == 0xdd) return BigEndian(code - 0xdb);
    ThrowUnexpected(code);
}

std::size_t Reader::BeginAny(std::size_t items)
{
    const std::size_t size = ArraySize();
    if (size < items) throw Error(ErrorKind::OutOfRange, "an item is missing");
    return size - items;
}

// Here `values` counts what is still to be skipped, and an array or map adds its contents to it.
// For 92 01 91 02 it starts at 1, is 2 after the outer array, 1 after the number, 1 again after
// the inner array, and 0 at the end. Map entries count twice, as key and value.
void Reader::SkipAny(std::size_t values)
{
    // A loop instead of a recursion, since the sender decides how deeply arrays are nested.
    for (; values > 0; --values) {
        const std::uint8_t code = *Take(1);
        if (code < 0x80 || code >= 0xe0 || code == 0xc0 || code == 0xc2 || code == 0xc3) continue;
        if (code < 0x90)
            values += 2u * (code & 0x0f);
        else if (code < 0xa0)
            values += code & 0x0f;
        else if (code < 0xc0)
            Take(code & 0x1f);
        else if (code == 0xca || code == 0xcb)
            BigEndian(code - 0xc8);
        else if (code >= 0xcc && code <= 0xd3)
            BigEndian(code & 3);
        else if (code == 0xda || code == 0xdb)
            Take(BigEndian(code - 0xd9));
        else if (code == 0xdc || code == 0xdd)
            values += BigEndian(code - 0xdb);
        else if (code == 0xde || code == 0xdf)
            values += 2 * BigEndian(code - 0xdd);
        else
            ThrowUnexpected(code);
    }
}

void Writer::Grow(std::size_t bytes)
{
    // The used size must be taken before resize, which can move the buffer and leave `at` and
    // `end` dangling. Pointers that Room returned earlier become invalid too.
    const std::size_t size = Bytes().size();
    buffer.resize(2 * buffer.size() + bytes);
    at = buffer.data() + size;
    end = buffer.data() + buffer.size();
}

void Writer::Coded(int codeOfWidth0, int width, std::uint64_t value)
{
    // Reserves the longest form so that the copy always has a fixed 8 bytes; the last line gives
    // back the unused ones.
    std::uint8_t* bytes = Room(9);
    *bytes = static_cast<std::uint8_t>(codeOfWidth0 + width);
    // Moves the number to the top so that its bytes come first. 300 with width 1 becomes 01 2c and
    // six zeros, of which two bytes are kept.
    value = SwapForWire(value << (64 - Bits(width)));
    std::memcpy(bytes + 1, &value, 8);
    at -= 8 - Bits(width) / 8;
}

void Writer::Unsigned(std::uint64_t value)
{
    // Each limit that the value exceeds adds one to the width: 300 exceeds one and gets 0xcd,
    // 70000 exceeds two and gets 0xce.
    if (value < 0x80)
        *Room(1) = static_cast<std::uint8_t>(value);
    else
        Coded(0xcc, (value > 0xff) + (value > 0xffff) + (value > 0xffffffff), value);
}

void Writer::Signed(std::int64_t value)
{
    // The cast keeps the lowest byte, so -1 becomes 0xff, which is its whole encoding. Positive
    // numbers stay in the signed family: 200 doesn't fit 8 signed bits and is written as d1 00 c8.
    if (value >= -32 && value < 128)
        *Room(1) = static_cast<std::uint8_t>(value);
    else
        Coded(0xd0,
            !std::in_range<std::int8_t>(value) + !std::in_range<std::int16_t>(value) +
                !std::in_range<std::int32_t>(value),
            static_cast<std::uint64_t>(value));
}

void Writer::Float(float value) { Coded(0xc8, 2, std::bit_cast<std::uint32_t>(value)); }

void Writer::Text(std::string_view value)
{
    // Lengths from 32 to 65535 use width 1 and so the code 0xda.
    if (value.size() < 32)
        *Room(1) = static_cast<std::uint8_t>(0xa0 | value.size());
    else
        Coded(0xd9, value.size() <= 0xffff ? 1 : 2, value.size());
    std::ranges::copy(value, Room(value.size()));
}

} // namespace protocol
