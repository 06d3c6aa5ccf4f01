#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

/// Reads and writes NRBF, a published binary format for object graphs, as far as replay files need it.
namespace yondel::object_graph {
struct Value;

struct Object {
    std::string_view className;
    std::vector<std::pair<std::string_view, Value>> members;
};
struct ObjectArray {
    std::string_view className; // class of its items
    std::vector<Value> items;
};
/// Refers to another object of the same stream. Only used while reading.
struct Reference {
    std::int32_t id;
};
using Content = std::variant<std::monostate, std::uint32_t, std::uint64_t, float, std::vector<std::uint8_t>,
    std::vector<std::uint32_t>, std::vector<std::uint64_t>, std::vector<float>, ObjectArray, Object, Reference>;
struct Value : Content {
    using Content::Content;
    using Content::operator=;
};

/// Appends a value as a complete stream. An empty byte array is written as null.
void Write(std::string& out, const Value& root);

/// Reads one stream and removes it from the front of the bytes, which the names in the result refer to. Throws
/// Error(Format) when the stream is invalid or needs more than about `limit` bytes of memory.
Value Read(std::string_view& bytes, std::size_t limit);

} // namespace yondel::object_graph
