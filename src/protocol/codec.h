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

// MessagePack as the servers speak it. What is read may have any form that holds the value; what is written has the
// form that goes with the field's type. A struct travels as the array of its fields.
namespace protocol {

/// The number of 2, 4 or 8 bytes that stands here with its highest byte first.
template <class T> T BigEndianAt(const std::uint8_t* bytes)
{
    T value;
    std::memcpy(&value, bytes, sizeof value);
    if constexpr (std::endian::native == std::endian::big) return value;
    return static_cast<T>(__builtin_bswap64(value) >> (64 - 8 * sizeof value));
}

/// Takes values off a frame one after the other. Whatever the bytes hold, it ends in a value or in an engine::Error of
/// kind Format (no MessagePack, or cut off), None (nil for a text, array or struct), WrongType, OutOfRange (an item is
/// missing) or Overflow (a number that the field can't hold).
class Reader {
public:
    explicit Reader(std::span<const std::uint8_t> bytes) : at(bytes.data()), end(at + bytes.size()) {}

    /// nil is 0 or false, true is 1, a fraction is rounded.
    template <class T> T Number()
    {
        // The commonest forms take no call: floats, codes and times in their full width, small numbers.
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
    /// Starts an array with at least this many items and returns how many more there are, to be skipped at its end.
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
    /// A number of 1, 2, 4 or 8 bytes, for a width of 0 to 3.
    std::uint64_t BigEndian(int width);

    const std::uint8_t* at;
    const std::uint8_t* end;
};

/// Appends values to a buffer, which keeps its storage for the next frame.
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
    /// A first byte that tells the width, 0 to 3, and a number of 1, 2, 4 or 8 bytes.
    void Coded(int codeOfWidth0, int width, std::uint64_t value);
    [[gnu::cold, gnu::noinline]] void Grow(std::size_t bytes);

    std::vector<std::uint8_t> buffer;
    std::uint8_t* at = nullptr;
    std::uint8_t* end = nullptr;
};

template <class T>
requires std::is_arithmetic_v<T>
void Read(Reader& in, T& value) { value = in.Number<T>(); }
template <class T>
requires std::is_enum_v<T>
void Read(Reader& in, T& value) { value = static_cast<T>(in.Number<std::int32_t>()); }
inline void Read(Reader& in, std::string& value) { value = in.Text(); }

/// `smallest` is the least number of bytes that one item takes.
template <class T> void ReadArray(Reader& in, std::vector<T>& items, std::size_t smallest)
{
    const std::size_t count = in.ArraySize();
    // A count that the bytes can't hold gets no memory: one item more than fits ends in the error it deserves.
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
