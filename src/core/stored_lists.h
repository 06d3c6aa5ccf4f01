/*
 * Converts lists, maps and flags to the JSON text of stored settings and back. Each struct wraps a
 * value so that ToJson can write it, while the static FromJson returns the bare value and not the
 * struct. The list and map structs write their elements through ListToJson and read them through
 * ListFromJson, which hands each one to ReadElement.
 */
#pragma once
#include "core/containers.h"

#include "engine/json.h"
#include "engine/log.h"

namespace yondel {

// Lists and maps as the stored settings hold them. Damaged texts are logged and read as far as they go.

namespace detail {
// Appends the element only if its JSON kind fits T and otherwise skips it, so one bad element
// doesn't cost the rest of the list.
template <class T> void ReadElement(const Json& json, std::vector<T>& list)
{
    if constexpr (std::is_same_v<T, std::string>) {
        if (json.IsText()) list.push_back(json.Text());
    } else if constexpr (std::is_same_v<T, bool>) {
        if (json.IsBool()) list.push_back(json.Bool());
    } else if constexpr (std::is_enum_v<T>) {
        if (json.IsNumber()) list.push_back(static_cast<T>(json.Int()));
    } else if (json.IsNumber()) {
        const double number = json.Number();
        // Integers outside T's range are skipped, not wrapped: a std::uint8_t list keeps 255 and
        // drops 256. The signed branch passes through std::uint64_t only to give both branches one
        // type. The outer cast brings the sign back, so -1 stays -1.
        if constexpr (std::is_floating_point_v<T>)
            list.push_back(static_cast<T>(number));
        else if (number >= static_cast<double>(std::numeric_limits<T>::min()) &&
                 number <= static_cast<double>(std::numeric_limits<T>::max()))
            list.push_back(
                static_cast<T>(std::is_unsigned_v<T> ? json.Unsigned() : static_cast<std::uint64_t>(json.Int())));
    }
}
template <class T> Json ListToJson(const std::vector<T>& list)
{
    Json::Array items;
    for (const T& item : list) {
        // Enums are stored as numbers, so renumbering an enum changes what lists that are already
        // stored mean.
        if constexpr (std::is_enum_v<T>)
            items.emplace_back(static_cast<std::int64_t>(item));
        else
            items.emplace_back(item);
    }
    return items;
}
template <class T> std::vector<T> ListFromJson(const Json& json)
{
    std::vector<T> list;
    for (const Json& item : json.Items()) ReadElement(item, list);
    return list;
}
/// Null for an empty or damaged text.
Json ParseStored(std::string_view text);
} // namespace detail

/// {"m_Target":[3,5]}
template <class T> struct TzemvoJsonSerializationList {
    std::vector<T> m_Target;
    std::string ToJson() const { return Json(Json::Object{{"m_Target", detail::ListToJson(m_Target)}}).Dump(); }
    static std::vector<T> FromJson(std::string_view text)
    {
        return detail::ListFromJson<T>(detail::ParseStored(text)["m_Target"]);
    }
};

/// {"target":[3,5]}
template <class T> struct PlayerPrefsSerialization {
    std::vector<T> target;
    std::string ToJson() const { return Json(Json::Object{{"target", detail::ListToJson(target)}}).Dump(); }
    static std::vector<T> FromJson(std::string_view text)
    {
        return detail::ListFromJson<T>(detail::ParseStored(text)["target"]);
    }
};

/// {"m_Keys":["a"],"m_Values":[1]}
template <class Key, class Value> struct TzemvoJsonSerializationDictionary {
    SerializableDictionary<Key, Value> m_Target;
    std::string ToJson() const
    {
        std::vector<Key> keys;
        std::vector<Value> values;
        // One pass fills both lists, so that position i in each belongs to the same entry. Reading
        // pairs them by position alone.
        for (const auto& [key, value] : m_Target) {
            keys.push_back(key);
            values.push_back(value);
        }
        return Json(Json::Object{{"m_Keys", detail::ListToJson(keys)}, {"m_Values", detail::ListToJson(values)}})
            .Dump();
    }
    static SerializableDictionary<Key, Value> FromJson(std::string_view text)
    {
        const Json json = detail::ParseStored(text);
        SerializableDictionary<Key, Value> target;
        Zip(detail::ListFromJson<Key>(json["m_Keys"]), detail::ListFromJson<Value>(json["m_Values"]),
            [&](Key key, Value value) {
                target.Add(std::move(key), std::move(value));
                return 0;
            });
        return target;
    }
};

/// {"m_Flags":"0101"}, read from the right
struct TzemvoJsonSerializationBitArray {
    std::vector<bool> m_Target;
    std::string ToJson() const;
    // The text {"m_Flags":"0101"} gives {true, false, true, false}.
    static std::vector<bool> FromJson(std::string_view text);
};

} // namespace yondel
