/*
 * Reads and writes the JSON dialect of the header. Decoding works on a view that each Take
 * function shortens from the front, so whatever remains after the first value is the rest that
 * Decode returns. TakeValue calls itself for arrays, and broken input ends in an exception from
 * Refuse. Encoding runs the other way: Writer visits the variant inside a Value and appends to one
 * string.
 */
#include "core/text/ya_json.h"

#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel::YaJson {
namespace {
// Bounds the recursion of TakeValue, and with it the stack that a text full of "[" can use up.
constexpr int deepest = 200;
// The two strings run in parallel: the letter after a backslash and the character it stands for
// have the same index. A new escape must be added to both at the same place.
constexpr std::string_view escapes = "\"\\/bfnrt", escaped = "\"\\/\b\f\n\r\t";

[[noreturn]] void Refuse(std::string_view what) { throw Error(ErrorKind::Argument, "JSON: " + std::string(what)); }

void SkipSpace(std::string_view& text)
{
    // When only space is left, the search returns npos, and the minimum turns that into the whole
    // length.
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n\v\f"), text.size()));
}

// Removes the expected text from the front if it is there, and otherwise leaves the view as it
// was, so callers can try one alternative after another.
bool Take(std::string_view& text, std::string_view what)
{
    const bool found = text.starts_with(what);
    if (found) text.remove_prefix(what.size());
    return found;
}

std::size_t Digits(std::string_view text, std::size_t from)
{
    return std::min(text.find_first_not_of("0123456789", from), text.size()) - std::min(from, text.size());
}

/// The length of the number at the start of the text; 0 when there is none.
std::size_t NumberLength(std::string_view text, bool& fraction)
{
    // A sign counts only when a digit follows; "-" alone gives 0, and TakeValue then tries the
    // other kinds of value.
    std::size_t length = text.starts_with('+') || text.starts_with('-') ? 1 : 0;
    const std::size_t whole = Digits(text, length);
    if (whole == 0) return 0;
    length += whole;
    // A point without digits behind it isn't part of the number: "1.x" has length 1, and ".x"
    // stays in the text.
    const std::size_t decimals = text.substr(length).starts_with('.') ? Digits(text, length + 1) : 0;
    fraction = decimals > 0;
    if (!fraction) return length;
    length += 1 + decimals;
    // An exponent is taken only after decimals, and only as a small "e". For "1.5e-3" the length
    // grows from 3 to 6; for "1.5e" it stays 3.
    if (!text.substr(length).starts_with('e')) return length;
    const std::size_t sign =
        text.substr(length + 1).starts_with('+') || text.substr(length + 1).starts_with('-') ? 1 : 0;
    const std::size_t exponent = Digits(text, length + 1 + sign);
    return exponent > 0 ? length + 1 + sign + exponent : length;
}

Value ToNumber(std::string_view text, bool fraction)
{
    if (!fraction) {
        // Signed comes first, so the unsigned type appears only for values above the signed
        // maximum. Whole numbers too large for both fall through to double.
        if (const auto whole = Parse<std::int64_t>(text)) return {*whole};
        if (const auto large = Parse<std::uint64_t>(text)) return {*large};
    }
    const auto number = Parse<double>(text);
    if (!number) Refuse("number out of range");
    return {*number};
}

std::uint32_t TakeHex(std::string_view& text, std::size_t digits)
{
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + std::min(digits, text.size()), value, 16);
    // The digit count is exact: from_chars stops early at a wrong character or at the end of the
    // text, and then `end` falls short.
    if (error != std::errc{} || end != text.data() + digits) Refuse("broken escape");
    text.remove_prefix(digits);
    return value;
}

// Expects the opening quote to be taken already and takes the closing one. The result is Bytes
// rather than a string, because "\x" can add bytes that aren't valid UTF-8.
Bytes TakeText(std::string_view& text)
{
    std::string bytes;
    while (!Take(text, "\"")) {
        if (text.empty()) Refuse("text without an end");
        if (!Take(text, "\\")) {
            AppendCharacter(bytes, TakeCharacter(text));
            continue;
        }
        if (Take(text, "x")) {
            bytes += static_cast<char>(TakeHex(text, 2));
        } else if (Take(text, "u")) {
            std::uint32_t unit = TakeHex(text, 4);
            if (unit >= 0xD800 && unit < 0xDC00) {
                const std::uint32_t low = Take(text, "\\u") ? TakeHex(text, 4) : 0;
                if (low < 0xDC00 || low > 0xDFFF) Refuse("half a surrogate pair");
                // Each half carries ten bits. D83D and DE00 give 0x10000 + 0xF400 + 0x200 =
                // 0x1F600.
                unit = 0x10000 + ((unit & 0x3FF) << 10) + (low & 0x3FF);
            }
            bytes += ToUTF8(unit);
        } else {
            const auto which = text.empty() ? std::string_view::npos : escapes.find(text.front());
            if (which == std::string_view::npos) Refuse("unknown escape");
            bytes += escaped[which];
            text.remove_prefix(1);
        }
    }
    return {bytes.begin(), bytes.end()};
}

Value TakeValue(std::string_view& text, int depth)
{
    if (depth > deepest) Refuse("nested too deeply");
    SkipSpace(text);
    bool fraction = false;
    // Numbers have no opening mark, so they are tried first; a length of 0 means that something
    // else follows.
    if (const std::size_t length = NumberLength(text, fraction)) {
        const std::string_view number = text.substr(0, length);
        text.remove_prefix(length);
        return ToNumber(number, fraction);
    }
    if (Take(text, "\"")) return {TakeText(text)};
    if (Take(text, "true")) return {true};
    if (Take(text, "false")) return {false};
    if (Take(text, "null")) return {};
    // Objects end up here as well, since "{" is no start of a value that can be decoded.
    if (!Take(text, "[")) Refuse("no value");
    Array items;
    SkipSpace(text);
    while (!Take(text, "]")) {
        // The comma is demanded only from the second item on. After it a value must follow, so
        // "[1,]" is refused.
        if (!items.empty() && !Take(text, ",")) Refuse("array without an end");
        items.push_back(TakeValue(text, depth + 1));
        SkipSpace(text);
    }
    return {std::move(items)};
}

struct Writer {
    std::string& out;

    void operator()(std::monostate) const { out += "null"; }
    void operator()(bool value) const { out += value ? "true" : "false"; }
    // Takes the two integer types and double. Booleans have their own overload, or they would land
    // here. The buffer is ample for the shortest form of these types.
    void operator()(auto number) const
    {
        char buffer[64];
        out.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr);
    }
    void operator()(const std::string& text) const
    {
        out += '"';
        for (const char c : ValidText(text)) {
            // The slash is in the table because it may be escaped when reading; it is written
            // without a backslash.
            const auto which = c == '/' ? std::string_view::npos : escaped.find(c);
            if (which == std::string_view::npos)
                out += c;
            else
                (out += '\\') += escapes[which];
        }
        out += '"';
    }
    void operator()(const Bytes& bytes) const
    {
        constexpr const char* digits = "0123456789abcdef";
        out += '"';
        // Writes all bytes as escapes, printable ones too, so that TakeText gets back exactly the
        // same bytes: "A" becomes "\x41".
        for (const std::uint8_t byte : bytes) ((out += "\\x") += digits[byte >> 4]) += digits[byte & 15];
        out += '"';
    }
    void operator()(const Array& items) const
    {
        out += '[';
        for (const Value& item : items) {
            if (&item != items.data()) out += ',';
            std::visit(*this, item.data);
        }
        out += ']';
    }
    void operator()(const Object& members) const
    {
        out += '{';
        for (const Member& member : members) {
            if (&member != members.data()) out += ',';
            std::visit(*this, member.key.data);
            out += ':';
            std::visit(*this, member.value.data);
        }
        out += '}';
    }
};
} // namespace

std::pair<Value, std::string_view> Decode(std::string_view text)
{
    Value value = TakeValue(text, 0);
    // By now TakeValue has shortened `text` to the part behind the value. Nothing checks that
    // part; this is up to the caller.
    return {std::move(value), text};
}

std::string Encode(const Value& value)
{
    if (!std::holds_alternative<Array>(value.data) && !std::holds_alternative<Object>(value.data))
        Refuse("neither array nor object");
    return EncodeValue(value);
}

std::string EncodeValue(const Value& value)
{
    std::string out;
    std::visit(Writer{out}, value.data);
    return out;
}

std::string ToUTF8(std::uint32_t codePoint)
{
    if (codePoint >= 1u << 31) throw Error(ErrorKind::OutOfRange, "not a code point");
    if (codePoint < 0x80) return {static_cast<char>(codePoint)};
    // With n following bytes there is room for 5n + 6 bits. 0x20AC needs 14, so one byte (11 bits)
    // is too few and two (16 bits) suffice.
    int following = 1;
    while (codePoint >> (5 * following + 6) != 0) ++following;
    // The shifted 0xFF leaves the marker bits at the top of the byte, and the highest bits of the
    // number fill the rest. 0x20AC gives E2, then 82 and AC.
    std::string bytes(1, static_cast<char>(0xFF << (7 - following) | codePoint >> (6 * following)));
    while (following-- > 0) bytes += static_cast<char>(0x80 | (codePoint >> (6 * following) & 0x3F));
    return bytes;
}

} // namespace yondel::YaJson
