/*
 * Turns JSON text into a tree of Json values and back, and reads such trees without failing. Parse
 * lets the library's event parser drive Builder, which keeps a stack of the containers still open
 * and hangs finished values into the innermost one. Dump walks the tree recursively and appends to
 * a single string. The readers check which kind the variant holds and fall back to a default,
 * while Set and Append turn a value of another kind into the container they need.
 */
#include "engine/json.h"

#include "engine/error.h"
#include "engine/json_record.h"
#include "engine/numbers.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine {
namespace {

// Dump and the destructor of a tree recurse once per level, so the depth has to be bounded while
// reading. With 200 containers open, the next one is refused.
constexpr std::size_t deepest = 200;

/// Builds the value while the library reads the text, so that no second tree is made.
class Builder final : public nlohmann::json::json_sax_t {
public:
    explicit Builder(std::string_view place) : place(place) {}
    Json root;

    bool null() override { return Put(Json()); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(std::int64_t{value}); }
    bool number_unsigned(number_unsigned_t value) override { return Put(std::uint64_t{value}); }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Json::Object{}); }
    bool key(string_t& value) override
    {
        // The innermost open container is an object here, so the last slot is its own. The key
        // waits there until Put uses it for the member's value.
        keys.back() = std::move(value);
        return true;
    }
    bool end_object() override { return Close(); }
    bool start_array(std::size_t) override { return Open(Json::Array{}); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override
    {
        // Throwing leaves the parser at once, which is why Parse needn't look at the result of
        // sax_parse.
        throw Error(ErrorKind::Format, place + ": " + error.what());
    }

private:
    bool Open(Json value)
    {
        if (open.size() >= deepest) throw Error(ErrorKind::Format, place + ": nested too deeply");
        open.push_back(std::move(value));
        // Arrays get a slot too, though they don't use it, so that open and keys grow and shrink
        // together.
        keys.emplace_back();
        return true;
    }
    bool Close()
    {
        // The container must leave both stacks before Put, which then sees its parent. In
        // {"a":[1]}, closing the array brings back the object and its waiting key "a".
        Json value = std::move(open.back());
        open.pop_back();
        keys.pop_back();
        return Put(std::move(value));
    }
    bool Put(Json value)
    {
        if (open.empty()) {
            root = std::move(value);
        } else if (open.back().IsArray()) {
            open.back().Append(std::move(value));
        } else {
            // Append doesn't look for an earlier member of that name: {"a":1,"a":2} keeps both,
            // Find returns the first, and large objects are read without a search per member.
            open.back().Append(std::move(keys.back()), std::move(value));
        }
        return true;
    }
    std::string place;
    std::vector<Json> open;
    std::vector<std::string> keys;
};

void DumpText(std::string& out, std::string_view text)
{
    // The bytes of non-ASCII characters fail this test whether char is signed (below the space) or
    // unsigned (above the tilde).
    const auto isPlain = [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; };
    if (std::ranges::all_of(text, isPlain)) { // for these, the library takes several times as long
        out.append("\"").append(text).append("\"");
        return;
    }
    // Without ASCII escaping, é stays as it is. Invalid UTF-8 becomes the replacement character,
    // where the library would otherwise throw.
    out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

} // namespace

Json::Json(std::uint64_t number)
{
    // Whatever fits is held signed, so 5 is stored alike from both 64-bit types. The unsigned
    // alternative therefore holds just numbers above INT64_MAX, which Int relies on.
    if (number <= static_cast<std::uint64_t>(INT64_MAX))
        value = static_cast<std::int64_t>(number);
    else
        value = number;
}

Json Json::Parse(std::string_view text, std::string_view place)
{
    Builder builder(place);
    nlohmann::json::sax_parse(text, &builder);
    return std::move(builder.root);
}

std::string Json::Dump(int indent) const
{
    std::string out;
    // A lambda has no name for itself inside its body, so it is handed itself as `self` to
    // recurse.
    const auto write = [&](const auto& self, const Json& json, int depth) -> void {
        const auto line = [&](int level) {
            if (indent > 0) out.append("\n").append(static_cast<std::size_t>(level * indent), ' ');
        };
        if (json.IsArray() || json.IsObject()) {
            const bool isArray = json.IsArray();
            bool first = true;
            out += isArray ? '[' : '{';
            const auto separate = [&] {
                // The first call yields true and clears the flag, so a comma precedes all entries
                // but the first.
                if (!std::exchange(first, false)) out += ',';
                line(depth + 1);
            };
            // Items is empty for an object and Members for an array, so at most one of the two
            // loops does anything.
            for (const Json& item : json.Items()) {
                separate();
                self(self, item, depth + 1);
            }
            for (const auto& [key, member] : json.Members()) {
                separate();
                DumpText(out, key);
                out += indent > 0 ? ": " : ":";
                self(self, member, depth + 1);
            }
            // An empty container stays closed up as [] or {}, even with an indent.
            if (!first) line(depth);
            out += isArray ? ']' : '}';
        } else if (json.IsText()) {
            DumpText(out, json.Text());
        } else if (json.IsBool()) {
            out += json.Bool() ? "true" : "false";
        } else if (const auto* whole = std::get_if<std::int64_t>(&json.value)) {
            out += std::to_string(*whole);
        } else if (const auto* large = std::get_if<std::uint64_t>(&json.value)) {
            out += std::to_string(*large);
        } else if (const auto* number = std::get_if<double>(&json.value); number && std::isfinite(*number)) {
            // The library writes a whole double as 1.0, so it is read back as a double. NaN and
            // infinity, which JSON can't express, end up as null below.
            out += nlohmann::json(*number).dump();
        } else {
            out += "null";
        }
    };
    write(write, *this, 0);
    return out;
}

bool Json::IsNumber() const
{
    return std::holds_alternative<std::int64_t>(value) || std::holds_alternative<std::uint64_t>(value) ||
           std::holds_alternative<double>(value);
}

bool Json::Bool(bool otherwise) const
{
    const bool* held = std::get_if<bool>(&value);
    return held ? *held : otherwise;
}

std::int64_t Json::Int(std::int64_t otherwise) const
{
    if (const auto* held = std::get_if<std::int64_t>(&value)) return *held;
    // The bound lies just under 2^63, about 9.223e18, beyond which the cast would be undefined.
    // NaN fails the comparison too. 2.9 gives 2 and -2.9 gives -2.
    if (const auto* held = std::get_if<double>(&value); held && std::fabs(*held) < 9.2e18)
        return static_cast<std::int64_t>(*held);
    return otherwise;
}

std::uint64_t Json::Unsigned(std::uint64_t otherwise) const
{
    if (const auto* held = std::get_if<std::uint64_t>(&value)) return *held;
    // -1 stands for "no usable number": negative numbers and other kinds both lead to the default,
    // while 5.7 gives 5.
    const std::int64_t whole = Int(-1);
    return whole >= 0 ? static_cast<std::uint64_t>(whole) : otherwise;
}

double Json::Number(double otherwise) const
{
    if (const auto* held = std::get_if<double>(&value)) return *held;
    if (const auto* held = std::get_if<std::int64_t>(&value)) return static_cast<double>(*held);
    if (const auto* held = std::get_if<std::uint64_t>(&value)) return static_cast<double>(*held);
    return otherwise;
}

const std::string& Json::Text() const
{
    // Static, because the caller gets a reference that must outlive the call.
    static const std::string empty;
    const auto* held = std::get_if<std::string>(&value);
    return held ? *held : empty;
}

std::string Json::Text(std::string_view otherwise) const { return IsText() ? Text() : std::string(otherwise); }

const Json::Array& Json::Items() const
{
    static const Array empty;
    const auto* held = std::get_if<Array>(&value);
    return held ? *held : empty;
}

const Json::Object& Json::Members() const
{
    static const Object empty;
    const auto* held = std::get_if<Object>(&value);
    return held ? *held : empty;
}

const Json* Json::Find(std::string_view key) const
{
    const Object& members = Members();
    // A linear search, as members are kept in the order of the text; its cost grows with the size
    // of the object.
    const auto found = std::ranges::find(members, key, &Object::value_type::first);
    return found == members.end() ? nullptr : &found->second;
}

const Json& Json::operator[](std::string_view key) const
{
    // A null value that lives on lets lookups be chained: json["a"]["b"] is null when "a" is
    // missing.
    static const Json none;
    const Json* found = Find(key);
    return found ? *found : none;
}

Json& Json::Set(std::string_view key, Json member)
{
    // Whatever the value held before is dropped, as in both forms of Append.
    if (!IsObject()) value = Object{};
    Object& members = std::get<Object>(value);
    const auto found = std::ranges::find(members, key, &Object::value_type::first);
    // A replaced member keeps its place in the order. The returned reference points into the
    // vector, so adding another member may invalidate it.
    if (found != members.end()) return found->second = std::move(member);
    return members.emplace_back(std::string(key), std::move(member)).second;
}

Json& Json::Append(Json item)
{
    if (!IsArray()) value = Array{};
    return std::get<Array>(value).emplace_back(std::move(item));
}

Json& Json::Append(std::string key, Json member)
{
    if (!IsObject()) value = Object{};
    return std::get<Object>(value).emplace_back(std::move(key), std::move(member)).second;
}

/// The shortest decimals that read as the same float: 0.1, not 0.10000000149011612.
Json detail::FloatJson(float value)
{
    char text[32];
    const auto written = std::to_chars(text, text + sizeof text, value);
    // to_chars writes no terminator, so the text ends at written.ptr. Reading it as a double gives
    // the double nearest to 0.1, which Dump writes as 0.1 again.
    return Json(Parse<double>({text, written.ptr}).value_or(0));
}

} // namespace engine
