#pragma once
#include "core/common.h"

#include <cstdint>
#include <utility>
#include <variant>
#include <vector>

/// A dialect of JSON whose strings hold any bytes, "\x00" included. For all other JSON use engine::Json.
namespace yondel::YaJson {

using Bytes = std::vector<std::uint8_t>;

struct Value;
struct Member;
using Array = std::vector<Value>;
using Object = std::vector<Member>; // can be encoded, not decoded
struct Value {
    std::variant<std::monostate, bool, std::int64_t, std::uint64_t, double, std::string, Bytes, Array, Object> data;
};
struct Member {
    Value key, value;
};

/// Returns the first value of a text and the rest of the text. Throws when there is no value.
std::pair<Value, std::string_view> Decode(std::string_view text);
/// Encodes an array or object; EncodeValue takes any value.
std::string Encode(const Value& value);
std::string EncodeValue(const Value& value);

/// UTF-8 in its original form, with up to six bytes.
std::string ToUTF8(std::uint32_t codePoint);

/// `width` bits of a number, starting at bit `lo`. Both counts are taken modulo 32.
constexpr std::uint32_t BitRange(std::uint32_t n, int lo, int width) { return n >> (lo & 31) & ~(~0u << (width & 31)); }

} // namespace yondel::YaJson
