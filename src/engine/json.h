#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

/// A JSON value. Reading never fails: for what is missing or of another kind it returns the given default.
class Json {
public:
    using Array = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>; // in the order of the text
    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : value(value) {}
    Json(int value) : value(std::int64_t{value}) {}
    Json(unsigned value) : value(std::int64_t{value}) {}
    Json(std::int64_t value) : value(value) {}
    Json(std::uint64_t value);
    Json(double value) : value(value) {}
    Json(std::string value) : value(std::move(value)) {}
    Json(std::string_view value) : value(std::string(value)) {}
    Json(const char* value) : value(std::string(value)) {}
    Json(Array value) : value(std::move(value)) {}
    Json(Object value) : value(std::move(value)) {}

    /// Throws Error(Format) that names `place`, line and column. Nesting is limited.
    static Json Parse(std::string_view text, std::string_view place = "text");
    /// The value as text; with an indent of 0 on one line.
    std::string Dump(int indent = 0) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(value); }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsNumber() const;
    bool IsText() const { return std::holds_alternative<std::string>(value); }
    bool IsArray() const { return std::holds_alternative<Array>(value); }
    bool IsObject() const { return std::holds_alternative<Object>(value); }

    bool Bool(bool otherwise = false) const;
    /// Numbers out of range read as the default; fractions are cut.
    std::int64_t Int(std::int64_t otherwise = 0) const;
    std::uint64_t Unsigned(std::uint64_t otherwise = 0) const;
    double Number(double otherwise = 0) const;
    const std::string& Text() const; // empty when the value is no text
    std::string Text(std::string_view otherwise) const;

    const Array& Items() const;    // empty when the value is no array
    const Object& Members() const; // empty when the value is no object
    const Json* Find(std::string_view key) const;
    const Json& operator[](std::string_view key) const; // null when missing
    /// Sets a member. A value that isn't an object becomes one.
    Json& Set(std::string_view key, Json member);
    Json& Append(Json item);
    /// Adds a member without checking whether the key exists already: for building large objects.
    Json& Append(std::string key, Json member);

private:
    std::variant<std::monostate, bool, std::int64_t, std::uint64_t, double, std::string, Array, Object> value;
};

} // namespace engine
