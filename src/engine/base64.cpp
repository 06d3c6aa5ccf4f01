/*
 * Converts between bytes and Base64 in groups of three bytes and four characters, which pass
 * through one integer as 24 bits.
 */
#include "engine/base64.h"

namespace engine {
namespace {
constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
}

std::string ToBase64(std::string_view bytes)
{
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t at = 0; at < bytes.size(); at += 3) {
        const std::string_view three = bytes.substr(at, 3);
        unsigned bits = 0;
        for (std::size_t i = 0; i < 3; ++i)
            bits = bits << 8 | (i < three.size() ? static_cast<unsigned char>(three[i]) : 0);
        // One byte fills two characters, two fill three: "f" is 0x66, shifted to 0x660000, which
        // gives 25 and 32, so "Zg==".
        for (std::size_t i = 0; i < 4; ++i) text += i <= three.size() ? alphabet[bits >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    unsigned bits = 0, characters = 0, padding = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n') continue;
        const auto value = alphabet.find(c);
        // Padding may only be the third or fourth character of a group, and nothing else may
        // follow it.
        if (c == '=' ? characters % 4 < 2 : value == std::string_view::npos || padding > 0) return std::nullopt;
        if (c == '=') ++padding;
        // Bits of earlier groups may stay above the lowest 24; the cast to char below cuts them
        // off.
        bits = bits << 6 | (c == '=' ? 0 : static_cast<unsigned>(value));
        if (++characters % 4 != 0) continue;
        for (unsigned i = 0; i < 3 - padding; ++i) bytes += static_cast<char>(bits >> (16 - 8 * i));
        if (padding > 0) padding = 3; // no character may follow the padding
    }
    if (characters % 4 != 0) return std::nullopt;
    return bytes;
}

} // namespace engine
