#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

/// Values in NRBF, the published binary format of object graphs, as far as plain records need it.
namespace yondel::object_graph {
struct Value;

struct Object {
    std::string_view className;
    std::vector<std::pair<std::string_view, Value>> members;
};
struct ObjectArray {
    std::string_view className; // of its items
    std::vector<Value> items;
};
/// In a value that was read: an object of the same stream that stands elsewhere.
struct Reference {
    std::int32_t id;
};
using Content = std::variant<std::monostate, std::uint32_t, std::uint64_t, float, std::vector<std::uint8_t>,
    std::vector<std::uint32_t>, std::vector<std::uint64_t>, std::vector<float>, ObjectArray, Object, Reference>;
struct Value : Content {
    using Content::Content;
    using Content::operator=;
};

/// Appends a value as a stream of its own. An empty array of bytes is written as none.
void Write(std::string& out, const Value& root);

/// Takes one stream off the front. Names are views into the bytes. Throws Error(Format) for everything that isn't such
/// a stream, and for one that would take more than about `limit` bytes of memory.
Value Read(std::string_view& bytes, std::size_t limit);

} // namespace yondel::object_graph
