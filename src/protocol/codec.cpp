#include "protocol/codec.h"

#include "engine/error.h"
#include "engine/numbers.h"
#include "engine/text.h"

#include <bit>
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
        // Both ends are exact as double; the upper one is the first value that no longer fits.
        const double rounded = engine::RoundHalfEven(value);
        constexpr auto lowest = static_cast<double>(std::numeric_limits<T>::min());
        constexpr auto beyond = 2.0 * static_cast<double>(std::numeric_limits<T>::max() / 2 + 1);
        if (rounded >= lowest && rounded < beyond) return static_cast<T>(rounded);
        throw Error(ErrorKind::Overflow, "a number is too large for its field");
    }
}

/// The error for a value whose first byte doesn't fit the field.
[[noreturn]] void ThrowUnexpected(std::uint8_t code)
{
    if (code == 0xc0) throw Error(ErrorKind::None, "a value is missing");
    if (code == 0xc1 || (code >= 0xc4 && code <= 0xc9) || (code >= 0xd4 && code <= 0xd9))
        throw Error(ErrorKind::Format, "not the protocol's MessagePack");
    throw Error(ErrorKind::WrongType, "a value has another type than its field");
}
} // namespace

const std::uint8_t* Reader::Take(std::size_t size)
{
    if (Left() < size) throw Error(ErrorKind::Format, "the message is cut off");
    at += size;
    return at - size;
}

template <class T> T Reader::BigEndian()
{
    const std::uint8_t* bytes = Take(sizeof(T));
    T value = 0;
    for (std::size_t i = 0; i < sizeof(T); ++i) value = static_cast<T>(value << 8 | bytes[i]);
    return value;
}

template <class T> T Reader::Number()
{
    const std::uint8_t code = *Take(1);
    if (code < 0x80) return static_cast<T>(code);
    if (code >= 0xe0) return Convert<T>(static_cast<std::int8_t>(code));
    switch (code) {
    case 0xc0:
    case 0xc2: return T{};
    case 0xc3: return T{1};
    case 0xca: return Convert<T>(std::bit_cast<float>(BigEndian<std::uint32_t>()));
    case 0xcb: return Convert<T>(std::bit_cast<double>(BigEndian<std::uint64_t>()));
    case 0xcc: return Convert<T>(BigEndian<std::uint8_t>());
    case 0xcd: return Convert<T>(BigEndian<std::uint16_t>());
    case 0xce: return Convert<T>(BigEndian<std::uint32_t>());
    case 0xcf: return Convert<T>(BigEndian<std::uint64_t>());
    case 0xd0: return Convert<T>(static_cast<std::int8_t>(BigEndian<std::uint8_t>()));
    case 0xd1: return Convert<T>(static_cast<std::int16_t>(BigEndian<std::uint16_t>()));
    case 0xd2: return Convert<T>(static_cast<std::int32_t>(BigEndian<std::uint32_t>()));
    case 0xd3: return Convert<T>(static_cast<std::int64_t>(BigEndian<std::uint64_t>()));
    default: ThrowUnexpected(code);
    }
}
template bool Reader::Number();
template float Reader::Number();
template std::int32_t Reader::Number();
template std::int64_t Reader::Number();
template std::uint32_t Reader::Number();
template std::uint64_t Reader::Number();

std::string Reader::Text()
{
    const std::uint8_t code = *Take(1);
    std::size_t size = 0;
    if (code >= 0xa0 && code < 0xc0) size = code & 0x1f;
    else if (code == 0xda) size = BigEndian<std::uint16_t>();
    else if (code == 0xdb) size = BigEndian<std::uint32_t>();
    else ThrowUnexpected(code);
    return engine::ValidText({reinterpret_cast<const char*>(Take(size)), size});
}

std::size_t Reader::ArraySize()
{
    const std::uint8_t code = *Take(1);
    if (code >= 0x90 && code < 0xa0) return code & 0x0f;
    if (code == 0xdc) return BigEndian<std::uint16_t>();
    if (code == 0xdd) return BigEndian<std::uint32_t>();
    ThrowUnexpected(code);
}

std::size_t Reader::Begin(std::size_t items)
{
    const std::size_t size = ArraySize();
    if (size < items) throw Error(ErrorKind::OutOfRange, "an item is missing");
    return size - items;
}

void Reader::Skip(std::size_t values)
{
    // Counts instead of calling itself: the depth of nesting is the sender's choice.
    for (; values > 0; --values) {
        const std::uint8_t code = *Take(1);
        if (code < 0x80 || code >= 0xe0 || code == 0xc0 || code == 0xc2 || code == 0xc3) continue;
        if (code < 0x90) values += 2u * (code & 0x0f);
        else if (code < 0xa0) values += code & 0x0f;
        else if (code < 0xc0) Take(code & 0x1f);
        else if (code >= 0xca && code <= 0xd3) Take(std::size_t{1} << (code < 0xcc ? code - 0xc8 : code & 3));
        else if (code == 0xda) Take(BigEndian<std::uint16_t>());
        else if (code == 0xdb) Take(BigEndian<std::uint32_t>());
        else if (code == 0xdc) values += BigEndian<std::uint16_t>();
        else if (code == 0xdd) values += BigEndian<std::uint32_t>();
        else if (code == 0xde) values += 2u * BigEndian<std::uint16_t>();
        else if (code == 0xdf) values += 2ull * BigEndian<std::uint32_t>();
        else ThrowUnexpected(code);
    }
}

template <class T> void Writer::Coded(std::uint8_t code, T value)
{
    std::uint8_t* bytes = Room(1 + sizeof(T));
    *bytes = code;
    for (std::size_t i = sizeof(T); i > 0; --i, value = static_cast<T>(value >> 4 >> 4)) bytes[i] = static_cast<std::uint8_t>(value);
}

void Writer::Unsigned(std::uint64_t value)
{
    if (value < 0x80) *Room(1) = static_cast<std::uint8_t>(value);
    else if (value <= 0xff) Coded(0xcc, static_cast<std::uint8_t>(value));
    else if (value <= 0xffff) Coded(0xcd, static_cast<std::uint16_t>(value));
    else if (value <= 0xffffffff) Coded(0xce, static_cast<std::uint32_t>(value));
    else Coded(0xcf, value);
}

void Writer::Signed(std::int64_t value)
{
    if (value >= -32 && value < 128) *Room(1) = static_cast<std::uint8_t>(value);
    else if (std::in_range<std::int8_t>(value)) Coded(0xd0, static_cast<std::uint8_t>(value));
    else if (std::in_range<std::int16_t>(value)) Coded(0xd1, static_cast<std::uint16_t>(value));
    else if (std::in_range<std::int32_t>(value)) Coded(0xd2, static_cast<std::uint32_t>(value));
    else Coded(0xd3, static_cast<std::uint64_t>(value));
}

void Writer::Float(float value) { Coded(0xca, std::bit_cast<std::uint32_t>(value)); }

void Writer::Text(std::string_view value)
{
    if (value.size() < 32) *Room(1) = static_cast<std::uint8_t>(0xa0 | value.size());
    else if (value.size() <= 0xffff) Coded(0xda, static_cast<std::uint16_t>(value.size()));
    else Coded(0xdb, static_cast<std::uint32_t>(value.size()));
    std::ranges::copy(value, Room(value.size()));
}

void Writer::Begin(std::size_t items)
{
    if (items < 16) *Room(1) = static_cast<std::uint8_t>(0x90 | items);
    else if (items <= 0xffff) Coded(0xdc, static_cast<std::uint16_t>(items));
    else Coded(0xdd, static_cast<std::uint32_t>(items));
}

} // namespace protocol
