/*
 * Packs text as Base64 around a four-byte length and a bzip2 stream, and unpacks it again. The
 * length lets UnzipString reserve the right space and check the result, so both functions must
 * agree on its byte order and on the size limit.
 */
#include "core/text/zipper.h"

#include "engine/base64.h"
#include "engine/error.h"

#include <algorithm>
#include <bzlib.h>
#include <cstdint>

namespace yondel {
namespace {
// 64 MiB, for the text before packing. Unpacking checks the stored length against it before
// reserving memory.
constexpr std::uint32_t longest = 64u << 20;

[[noreturn]] void Refuse(const char* what)
{
    throw engine::Error(engine::ErrorKind::Format, std::string("packed text: ") + what);
}
} // namespace

std::string Zipper::ZipString(std::string_view text)
{
    if (text.size() > longest) throw engine::Error(engine::ErrorKind::Argument, "packed text: too long");
    std::string source;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        if (byte < 0x80) source += c;
        // Bytes from 0x80 to 0xBF continue a character and are dropped, so the two bytes C3 A9
        // become a single "?".
        if (byte >= 0xC0) source += '?'; // one for each character outside ASCII, which readers would reject
    }
    // The length comes first, little-endian. bzip2 adds 1 % and 600 bytes at most.
    auto size = static_cast<unsigned>(source.size() + source.size() / 100 + 600);
    std::string bytes(4 + size, '\0');
    for (int i = 0; i < 4; ++i) bytes[i] = static_cast<char>(source.size() >> (8 * i));
    if (BZ2_bzBuffToBuffCompress(
            bytes.data() + 4, &size, source.data(), static_cast<unsigned>(source.size()), 9, 0, 0) != BZ_OK)
        Refuse("can't be packed");
    // `size` went in as the room available and came back as the number of bytes written.
    bytes.resize(4 + size);
    return engine::ToBase64(bytes);
}

std::string Zipper::UnzipString(std::string_view packed)
{
    std::optional<std::string> bytes = engine::FromBase64(packed);
    if (!bytes) Refuse("no Base64");
    if (bytes->size() < 4) Refuse("cut off");
    std::uint32_t length = 0;
    // The cast to unsigned char keeps bytes from 0x80 up from being sign-extended into the higher
    // bits. 2C 01 00 00 gives 300.
    for (int i = 0; i < 4; ++i) length |= std::uint32_t{static_cast<unsigned char>((*bytes)[i])} << (8 * i);
    if (length > longest) Refuse("impossible length");
    std::string text(length + 1, '\0'); // one byte more, to detect a text that is too long
    unsigned size = length + 1;
    const int result = BZ2_bzBuffToBuffDecompress(
        text.data(), &size, bytes->data() + 4, static_cast<unsigned>(bytes->size() - 4), 0, 0);
    // A longer text either fills the extra byte or doesn't fit, and a shorter one leaves `size`
    // below the length; all of these are refused.
    if (result != BZ_OK || size != length) Refuse("damaged");
    text.resize(length);
    std::ranges::replace_if(text, [](char c) { return (c & 0x80) != 0; }, '?');
    return text;
}

} // namespace yondel
