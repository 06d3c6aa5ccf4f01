/*
 * Converts records, lists, enumerations and plain values to and from Json, choosing the branch by
 * type at compile time. A record's Fields method hands its members one by one to a visitor:
 * JsonWriter appends them to an object, JsonReader looks them up and fills them in. Both call back
 * into ToJson or ReadJson for the member, so nested records and lists work by recursion. ReadJson
 * is given the current value and leaves it alone where the JSON doesn't fit, which is how defaults
 * survive.
 */
#pragma once
#include "engine/json.h"

#include <concepts>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

/// Records as JSON text. A record lists its members once, in the order of the text:
///     struct Word {
///         std::string Message;
///         bool Active = false;
///         void Fields(auto& f) { f("Message", Message), f("Active", Active); }
///     };
/// Enumerations are written as numbers. A member that the text lacks, or has as another kind, keeps the record's
/// default.
/// A record with BeforeWriting() or AfterReading() has them called.
template <class T> Json ToJson(T value);
template <class T> void ReadJson(const Json& json, T& value);
template <class T> T FromJson(const Json& json)
{
    // Starts from the type's own defaults, so T must be default constructible.
    T value{};
    ReadJson(json, value);
    return value;
}

namespace detail {
struct JsonWriter {
    // Begins as an object, so a record without members is written as {} and not as null.
    Json json = Json::Object{};
    template <class T> void operator()(const char* name, const T& member) { json.Append(name, ToJson(member)); }
};
struct JsonReader {
    const Json& json;
    template <class T> void operator()(const char* name, T& member) const
    {
        if (const Json* found = json.Find(name)) ReadJson(*found, member);
    }
};
struct AnyField {
    template <class T> void operator()(const char*, T&) const {}
};
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<std::vector<T>> = true;
template <class T>
concept JsonRecord = requires(T value, AnyField field) { value.Fields(field); };
Json FloatJson(float value);
} // namespace detail

template <class T> Json ToJson(T value)
{
    if constexpr (detail::JsonRecord<T>) {
        // The hook changes this function's own copy, since the value is passed by value; the
        // caller's record stays as it was.
        if constexpr (requires { value.BeforeWriting(); }) value.BeforeWriting();
        detail::JsonWriter writer;
        value.Fields(writer);
        return std::move(writer.json);
    } else if constexpr (detail::isList<T>) {
        Json::Array items;
        // The explicit conversion matters for std::vector<bool>, whose elements come as proxy
        // objects and not as bool.
        for (const auto& item : value) items.push_back(ToJson(typename T::value_type(item)));
        return items;
    } else if constexpr (std::is_enum_v<T>) {
        return Json(std::int64_t{static_cast<std::underlying_type_t<T>>(value)});
    } else if constexpr (std::same_as<T, float>) {
        return detail::FloatJson(value);
    } else if constexpr (std::integral<T> && !std::same_as<T, bool>) {
        // Widened to exactly one of the two 64-bit constructors; a type such as short or long long
        // could otherwise pick another or be ambiguous.
        return Json(static_cast<std::conditional_t<std::is_signed_v<T>, std::int64_t, std::uint64_t>>(value));
    } else {
        return Json(std::move(value));
    }
}

template <class T> void ReadJson(const Json& json, T& value)
{
    if constexpr (detail::JsonRecord<T>) {
        if (!json.IsObject()) return;
        detail::JsonReader reader{json};
        value.Fields(reader);
        // Runs after the members are filled in, and not at all when the JSON is no object.
        if constexpr (requires { value.AfterReading(); }) value.AfterReading();
    } else if constexpr (detail::isList<T>) {
        if (!json.IsArray()) return;
        // An array replaces the whole list, even when it is empty. An item of the wrong kind still
        // yields an element, made of defaults.
        value.clear();
        for (const Json& item : json.Items()) value.push_back(FromJson<typename T::value_type>(item));
    } else if constexpr (std::is_enum_v<T>) {
        // Starting from the current number keeps it when the JSON has none. A number that no
        // enumerator has is taken over as it is.
        auto number = static_cast<std::underlying_type_t<T>>(value);
        ReadJson(json, number);
        value = static_cast<T>(number);
    } else if constexpr (std::same_as<T, bool>) {
        value = json.Bool(value);
    } else if constexpr (std::floating_point<T>) {
        value = static_cast<T>(json.Number(value));
    } else if constexpr (std::unsigned_integral<T>) {
        // A number too large for T is ignored, not wrapped: 256 for a std::uint8_t leaves its 5,
        // where a bare cast would give 0.
        if (const std::uint64_t number = json.Unsigned(value); std::in_range<T>(number)) value = static_cast<T>(number);
    } else if constexpr (std::integral<T>) {
        if (const std::int64_t number = json.Int(value); std::in_range<T>(number)) value = static_cast<T>(number);
    } else {
        value = json.Text(value);
    }
}

} // namespace engine
