#pragma once
#include "core/player_prefs.h"

#include "engine/event.h"
#include "engine/json_record.h"
#include "engine/log.h"
#include "engine/math.h"

#include <concepts>
#include <set>

namespace yondel {

/// A set of codes, such as those of the items that the player has seen.
template <class T>
concept CodeSet = std::same_as<T, std::set<std::uint32_t>> || std::same_as<T, std::set<std::uint64_t>>;

/// One setting, stored under its key. It is read at the first use and written at each change. Prefs decides whether the
/// accounts on this device share it or each has its own, which is then read after a change of account.
template <class T, class Prefs> class ConfigData {
public:
    explicit ConfigData(const char* key, T defaultValue = {}) : DefaultValue(std::move(defaultValue)), key(key) {}
    const char* Key() const { return key; }
    /// The value that is used while nothing is stored.
    T DefaultValue;
    Event<const T&> OnChange;

    const T& Value() const;
    operator const T&() const { return Value(); }
    /// Setting an equal number or text changes nothing; setting a set of codes or a Vec3 always counts as a change.
    void Set(T newValue);
    ConfigData& operator=(T newValue)
    {
        Set(std::move(newValue));
        return *this;
    }
    /// Deletes the stored value, so that the default is used again.
    void Delete();

    bool InvertValue()
        requires std::same_as<T, bool>
    {
        Set(!Value());
        return value;
    }

    void SetValue(float x, float y, float z)
        requires std::same_as<T, Vec3>
    {
        if (Value() != Vec3(x, y, z)) Set({x, y, z});
    }
    void SetDefaultValue(float x, float y, float z)
        requires std::same_as<T, Vec3>
    {
        DefaultValue = {x, y, z};
    }

    bool Contains(std::uint64_t code) const
        requires CodeSet<T>
    {
        return std::in_range<typename T::value_type>(code) &&
               Value().contains(static_cast<typename T::value_type>(code));
    }
    void AddValue(typename std::conditional_t<CodeSet<T>, T, std::set<int>>::value_type code)
        requires CodeSet<T>
    {
        T codes = Value();
        if (codes.insert(code).second) Set(std::move(codes));
    }

private:
    const char* key;
    mutable T value{};
    mutable int loadedFor = -1; // the PlayerPrefs::Owner when it was read
};

/// A setting that is a record, stored as JSON. To change it, copy the value, change the copy and set it.
template <class T, class Prefs> class ObjectConfigData {
public:
    explicit ObjectConfigData(const char* key) : key(key) {}
    const char* Key() const { return key; }
    Event<const T&> OnChange;

    /// The reference is valid until the setting or the account changes.
    const T& Value()
    {
        if (Json().empty()) SetJson(ToJson(T()).Dump());
        if (!parsed) parsed = std::make_shared<T>(Parse());
        return *parsed;
    }
    void Set(const T& record)
    {
        Load();
        std::string text = ToJson(record).Dump();
        if (text == json) return;
        const auto kept = std::make_shared<const T>(record); // so that it isn't read back from the text
        SetJson(std::move(text));
        parsed = kept;
        OnChange(*kept);
    }
    ObjectConfigData& operator=(const T& record)
    {
        Set(record);
        return *this;
    }
    /// The stored text; empty when the record was never read nor set.
    const std::string& Json()
    {
        Load();
        return json;
    }
    void SetJson(std::string text)
    {
        json = std::move(text);
        parsed.reset();
        loadedFor = Prefs::Owner();
        Prefs::SetString(key, json);
    }
    void Delete()
    {
        Prefs::DeleteKey(key);
        loadedFor = -1;
    }

private:
    void Load()
    {
        if (std::exchange(loadedFor, Prefs::Owner()) == Prefs::Owner()) return;
        json = Prefs::GetString(key);
        parsed.reset();
    }
    T Parse() const
    {
        try {
            return FromJson<T>(engine::Json::Parse(json, key));
        } catch (const Error&) { // the error isn't logged: its text quotes what the player wrote
            Log(LogKind::Warning, std::string("a stored setting can't be read: ") + key);
            return T();
        }
    }
    const char* key;
    std::string json;
    std::shared_ptr<const T> parsed; // a shared_ptr, since T may be incomplete here
    int loadedFor = -1;
};

} // namespace yondel
