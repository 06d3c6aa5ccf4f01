#pragma once
#include "core/containers.h"

#include "engine/json_record.h"

namespace yondel {

// Lists and maps in the JSON forms that stored settings use:
//     YondelPlayerPrefs::SetString("tower.checkedTower", ToText(TzemvoJsonSerializationList<std::uint32_t>{towers}));

/// A list that is stored as {"m_Target":[3,5]}.
template <class T> struct TzemvoJsonSerializationList {
    std::vector<T> m_Target;
    void Fields(auto& f) { f("m_Target", m_Target); }
};

/// A list that is stored as {"target":[3,5]}.
template <class T> struct PlayerPrefsSerialization {
    std::vector<T> target;
    void Fields(auto& f) { f("target", target); }
};

/// A map that is stored as {"m_Keys":["a"],"m_Values":[1]}.
template <class Key, class Value> struct TzemvoJsonSerializationDictionary {
    SerializableDictionary<Key, Value> m_Target;
    std::vector<Key> m_Keys{};
    std::vector<Value> m_Values{};
    void Fields(auto& f) { f("m_Keys", m_Keys), f("m_Values", m_Values); }
    void BeforeWriting()
    {
        for (const auto& [key, value] : m_Target) m_Keys.push_back(key), m_Values.push_back(value);
    }
    void AfterReading()
    {
        for (std::size_t i = 0; i < std::min(m_Keys.size(), m_Values.size()); ++i) m_Target.Add(m_Keys[i], m_Values[i]);
    }
};

/// A list of flags that is stored as {"m_Flags":"0101"}. The first flag is the rightmost digit.
struct TzemvoJsonSerializationBitArray {
    std::vector<bool> m_Target;
    std::string m_Flags{};
    void Fields(auto& f) { f("m_Flags", m_Flags); }
    void BeforeWriting()
    {
        for (auto bit = m_Target.rbegin(); bit != m_Target.rend(); ++bit) m_Flags += *bit ? '1' : '0';
    }
    void AfterReading()
    {
        for (auto flag = m_Flags.rbegin(); flag != m_Flags.rend(); ++flag) m_Target.push_back(*flag == '1');
    }
};

template <class T> std::string ToText(T record) { return ToJson(std::move(record)).Dump(); }
/// A damaged text is logged and reads as an empty one.
Json ParseStored(std::string_view text);
template <class T> T FromText(std::string_view text) { return FromJson<T>(ParseStored(text)); }

} // namespace yondel
