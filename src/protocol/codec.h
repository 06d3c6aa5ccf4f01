#pragma once
#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// MessagePack in the servers' dialect, which has neither binary data nor extensions. Reading accepts a number in every
// encoding that can hold it; writing uses the shortest one that belongs to the field's type. A struct is sent as the
// array of its fields.
namespace protocol {

/// Reads a big-endian number of 2, 4 or 8 bytes.
template <class T> T BigEndianAt(const std::uint8_t* bytes)
{
    T value;
    std::memcpy(&value, bytes, sizeof value);
    if constexpr (std::endian::native == std::endian::big) return value;
    return static_cast<T>(__builtin_bswap64(value) >> (64 - 8 * sizeof value));
}

/// Reads the values of a frame one after the other. Invalid bytes result in an engine::Error of the kind Format (an
/// encoding that the dialect doesn't have, or cut off), None (nil instead of a text, array or struct), WrongType,
/// OutOfRange (a missing item) or Overflow (a number that the field can't hold).
class Reader {
public:
    explicit Reader(std::span<const std::uint8_t> bytes) : at(bytes.data()), end(at + bytes.size()) {}

    /// nil is read as 0 or false and true as 1; fractions are rounded.
    template <class T> T Number()
    {
        // Fast paths for the most common encodings: floats, 64-bit numbers such as codes and times, and small numbers.
        if constexpr (std::is_same_v<T, float>) {
            if (std::uint32_t bits; TakeForm(0xca, bits)) return std::bit_cast<float>(bits);
        } else if constexpr (std::is_same_v<T, std::uint64_t>) {
            if (std::uint64_t value; TakeForm(0xcf, value)) return value;
        }
        if (at != end && *at < 0x80) return static_cast<T>(*at++);
        return AnyNumber<T>();
    }
    std::string Text();
    std::size_t ArraySize();
    /// Starts an array that must have at least this many items. Returns the number of further items, which the caller
    /// skips at the end.
    std::size_t Begin(std::size_t items)
    {
        if (items >= 16 || at == end || *at != (0x90 | items)) [[unlikely]]
            return BeginAny(items);
        ++at;
        return 0;
    }
    void Skip(std::size_t values)
    {
        if (values > 0) [[unlikely]]
            SkipAny(values);
    }
    std::size_t Left() const { return static_cast<std::size_t>(end - at); }

private:
    template <class T> bool TakeForm(std::uint8_t code, T& value)
    {
        if (Left() <= sizeof value || *at != code) [[unlikely]]
            return false;
        value = BigEndianAt<T>(at + 1);
        at += 1 + sizeof value;
        return true;
    }
    template <class T> T AnyNumber();
    std::size_t BeginAny(std::size_t items);
    void SkipAny(std::size_t values);
    const std::uint8_t* Take(std::size_t size);
    /// A big-endian number of 1, 2, 4 or 8 bytes, for a width from 0 to 3.
    std::uint64_t BigEndian(int width);

    const std::uint8_t* at;
    const std::uint8_t* end;
};

/// Appends values to a buffer, which is reused for the next frame.
class Writer {
public:
    Writer() = default;
    Writer(const Writer&) = delete;

    void Unsigned(std::uint64_t value);
    void Signed(std::int64_t value);
    void Float(float value);
    void Bool(bool value) { *Room(1) = value ? 0xc3 : 0xc2; }
    void Text(std::string_view value);
    void Begin(std::size_t items)
    {
        if (items < 16)
            *Room(1) = static_cast<std::uint8_t>(0x90 | items);
        else
            Coded(0xdb, items <= 0xffff ? 1 : 2, items);
    }

    std::uint8_t* Room(std::size_t bytes)
    {
        if (static_cast<std::size_t>(end - at) < bytes) Grow(bytes);
        at += bytes;
        return at - bytes;
    }
    std::span<std::uint8_t> Bytes() { return {buffer.data(), at}; }
    void Clear() { at = buffer.data(); }

private:
    /// Writes a first byte that holds the width (0 to 3), then a number of 1, 2, 4 or 8 bytes.
    void Coded(int codeOfWidth0, int width, std::uint64_t value);
    [[gnu::cold, gnu::noinline]] void Grow(std::size_t bytes);

    std::vector<std::uint8_t> buffer;
    std::uint8_t* at = nullptr;
    std::uint8_t* end = nullptr;
};

template <class T>
    requires std::is_arithmetic_v<T>
void Read(Reader& in, T& value)
{
    value = in.Number<T>();
}
template <class T>
    requires std::is_enum_v<T>
void Read(Reader& in, T& value)
{
    value = static_cast<T>(in.Number<std::int32_t>());
}
inline void Read(Reader& in, std::string& value) { value = in.Text(); }

/// `smallest` is the smallest size of an item in bytes.
template <class T> void ReadArray(Reader& in, std::vector<T>& items, std::size_t smallest)
{
    const std::size_t count = in.ArraySize();
    // Limits the memory for an impossible count. One item more than can fit is enough to make reading fail.
    items = std::vector<T>(std::min(count, in.Left() / smallest + 1));
    for (T& item : items) Read(in, item);
}

inline void Write(Writer& out, bool value) { out.Bool(value); }
inline void Write(Writer& out, std::int32_t value) { out.Signed(value); }
inline void Write(Writer& out, std::int64_t value) { out.Signed(value); }
inline void Write(Writer& out, std::uint32_t value) { out.Unsigned(value); }
inline void Write(Writer& out, std::uint64_t value) { out.Unsigned(value); }
inline void Write(Writer& out, float value) { out.Float(value); }
inline void Write(Writer& out, const std::string& value) { out.Text(value); }

template <class T> void WriteArray(Writer& out, const std::vector<T>& items)
{
    out.Begin(items.size());
    for (const T& item : items) Write(out, item);
}

} // namespace protocol
