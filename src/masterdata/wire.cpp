/*
 * Decodes tagged fields from a range of bytes without copying: Text and Message return views into
 * the same bytes, which must outlive them. A caller takes a tag with NextTag and then reads or
 * skips that field's value, which leaves `at` on the next tag. Reads of more than one byte go
 * through Take, which checks the remaining length before it moves `at`.
 */
#include "masterdata/wire.h"

#include "engine/error.h"

#include <bit>
#include <cstring>
#include <string>
#include <utility>

namespace masterdata {
namespace {

using engine::Error;
using engine::ErrorKind;

[[noreturn]] void Damaged(const char* how)
{
    throw Error(ErrorKind::Format, std::string("damaged master data: ") + how);
}

} // namespace

const char* WireReader::Take(std::uint64_t size)
{
    // Compares with the bytes left instead of computing at + size first, which a huge damaged size
    // could push out of range.
    if (size > static_cast<std::uint64_t>(end - at)) Damaged("a value runs past the end of its message");
    return std::exchange(at, at + size);
}

std::uint64_t WireReader::LongVarint()
{
    std::uint64_t value = 0;
    // Each byte carries seven bits, the lowest first: 0xAC 0x02 gives 44 + (2 << 7) = 300.
    for (int shift = 0; shift < 64; shift += 7) {
        const std::uint64_t byte = static_cast<unsigned char>(*Take(1));
        // The tenth byte has room for just one more bit, so a larger one ends in the overflow
        // error.
        if (shift == 63 && byte > 1) break;
        value |= (byte & 0x7f) << shift;
        if (byte < 0x80) return value;
    }
    throw Error(ErrorKind::Overflow, "damaged master data: a number of more than 64 bits");
}

void WireReader::FailTag() { Damaged("a field without a proper number"); }

bool WireReader::NextIs(std::uint32_t tag)
{
    const char* const before = at;
    if (NextTag() == tag) return true;
    at = before;
    return false;
}

std::uint32_t WireReader::Fixed32()
{
    std::uint32_t value;
    std::memcpy(&value, Take(sizeof value), sizeof value);
    return value;
}

std::uint64_t WireReader::Fixed64()
{
    std::uint64_t value;
    std::memcpy(&value, Take(sizeof value), sizeof value);
    return value;
}
// The Fixed32 and Fixed64 copies above do not swap bytes, so they need a little-endian machine.
static_assert(std::endian::native == std::endian::little);

std::string_view WireReader::Text(std::uint32_t tag)
{
    if (FormOf(tag) != WireForm::Length)
        throw Error(ErrorKind::WrongType, "master data: unexpected encoding of a text or record");
    const std::uint64_t size = Varint();
    return {Take(size), static_cast<std::size_t>(size)};
}

WireReader WireReader::Message(std::uint32_t tag)
{
    if (FormOf(tag) != WireForm::GroupStart) return WireReader(Text(tag));
    // Instead of a length, a message can have a start and an end tag.
    const char* const start = at;
    for (;;) {
        // Remembered before the tag is read, so that the message excludes its own end tag. Skip
        // consumes inner groups whole, so their end tags are not mistaken for this one.
        const char* const stop = at;
        const std::uint32_t next = NextTag();
        if (next == 0) Damaged("a group without an end");
        if (next == TagOf(tag >> 3, WireForm::GroupEnd)) return WireReader({start, stop});
        Skip(next);
    }
}

void WireReader::Skip(std::uint32_t tag, int depth)
{
    switch (FormOf(tag)) {
    case WireForm::Varint:
        Varint();
        return;
    case WireForm::Fixed64:
        Take(8);
        return;
    case WireForm::Length:
        Text(tag);
        return;
    case WireForm::Fixed32:
        Take(4);
        return;
    case WireForm::GroupStart:
        // Bounds the recursion on damaged input: 32 nested levels pass, the next one throws.
        if (depth == 32) Damaged("groups within groups");
        while (const std::uint32_t next = NextTag()) {
            if (next == TagOf(tag >> 3, WireForm::GroupEnd)) return;
            Skip(next, depth + 1);
        }
        Damaged("a group without an end");
    default:
        Damaged("a field of no known form");
    }
}

} // namespace masterdata
