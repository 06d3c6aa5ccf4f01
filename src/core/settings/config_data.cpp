/*
 * Implements settings that are cached in memory and kept in the player prefs. Value reads through
 * Store when the owner of the prefs has changed, Set writes through it and then tells the
 * listeners, and Delete removes the stored keys so that the next Value falls back to the default.
 * How a type is stored is chosen by the overloads of Read and Write.
 */
#include "core/settings/config_data.h"

#include "engine/numbers.h"
#include "engine/text.h"

#include <cmath>

namespace yondel {
namespace {

template <class Prefs> struct Store {
    static void Read(const char* key, std::int32_t& value) { value = Prefs::GetInt(key, value); }
    static void Read(const char* key, std::int64_t& value) { value = Prefs::GetLong(key, value); }
    static void Read(const char* key, bool& value) { value = Prefs::GetInt(key, value) != 0; }
    static void Read(const char* key, float& value) { value = Prefs::GetFloat(key, value); }
    static void Read(const char* key, std::string& value) { value = Prefs::GetString(key, value); }
    static void Read(const std::string& key, Vec3& value)
    {
        for (int i = 0; i < 3; ++i) value[i] = Prefs::GetFloat(key + component[i], value[i]);
    }
    template <class T> static void Read(const char* key, std::set<T>& codes)
    {
        // Without a key, the codes passed in stay, which are the default. A piece that can't be
        // parsed is skipped and the others are kept.
        if (!Prefs::HasKey(key)) return;
        codes.clear();
        const std::string text = Prefs::GetString(key);
        for (const std::string_view piece : Split(text, "|")) {
            if (const auto code = Parse<T>(piece))
                codes.insert(*code);
            else
                Log(LogKind::Warning, std::string("a stored code can't be read: ") + key);
        }
    }

    static void Write(const char* key, std::int32_t value) { Prefs::SetInt(key, value); }
    static void Write(const char* key, std::int64_t value) { Prefs::SetLong(key, value); }
    static void Write(const char* key, bool value) { Prefs::SetInt(key, value); }
    static void Write(const char* key, float value) { Prefs::SetFloat(key, value); }
    static void Write(const char* key, const std::string& value) { Prefs::SetString(key, value); }
    static void Write(const std::string& key, const Vec3& value)
    {
        for (int i = 0; i < 3; ++i) Prefs::SetFloat(key + component[i], value[i]);
    }
    template <class T> static void Write(const char* key, const std::set<T>& codes)
    {
        std::string text;
        for (const T code : codes) text += (text.empty() ? "" : "|") + std::to_string(code);
        // The set {3, 7} becomes "3|7"; an empty set is stored as no key at all, which Read
        // answers with the default.
        if (codes.empty())
            Prefs::DeleteKey(key);
        else
            Prefs::SetString(key, text);
    }

    static constexpr const char* component[] = {"_x", "_y", "_z"};
};

template <class T> bool Same(const T& a, const T& b)
{
    // NaN counts as equal to NaN, or setting it again would write and notify each time.
    if constexpr (std::floating_point<T>) return a == b || (std::isnan(a) && std::isnan(b));
    if constexpr (CodeSet<T> || std::same_as<T, Vec3>) return false;
    return a == b;
}

} // namespace

template <class T, class Prefs> const T& ConfigData<T, Prefs>::Value() const
{
    if (std::exchange(loadedFor, Prefs::Owner()) != Prefs::Owner()) {
        // Read uses the current value as its fallback, so the default must be put in first, or the
        // previous account's value would stay where nothing is stored.
        value = DefaultValue;
        Store<Prefs>::Read(key, value);
    }
    return value;
}

template <class T, class Prefs> void ConfigData<T, Prefs>::Set(T newValue)
{
    // Value() also loads for the current owner, so a later first read can't replace the new value.
    if (Same(Value(), newValue)) return;
    value = std::move(newValue);
    Store<Prefs>::Write(key, value);
    OnChange(T(value)); // a copy, since a listener may set the value again
}

template <class T, class Prefs> void ConfigData<T, Prefs>::Delete()
{
    if constexpr (std::same_as<T, Vec3>) {
        // A Vec3 has no entry under its bare key, just one for each component.
        for (const char* component : Store<Prefs>::component) Prefs::DeleteKey(std::string(key) + component);
    } else {
        Prefs::DeleteKey(key);
    }
    loadedFor = -1;
}

// The members are defined here and not in the header, so a new pairing of type and prefs needs its
// own line.
template class ConfigData<std::int32_t, MyPlayerPrefs>;
template class ConfigData<std::int32_t, YondelPlayerPrefs>;
template class ConfigData<std::int64_t, YondelPlayerPrefs>;
template class ConfigData<bool, MyPlayerPrefs>;
template class ConfigData<bool, YondelPlayerPrefs>;
template class ConfigData<float, MyPlayerPrefs>;
template class ConfigData<std::string, MyPlayerPrefs>;
template class ConfigData<std::string, YondelPlayerPrefs>;
template class ConfigData<Vec3, MyPlayerPrefs>;
template class ConfigData<std::set<std::uint32_t>, MyPlayerPrefs>;
template class ConfigData<std::set<std::uint32_t>, YondelPlayerPrefs>;
template class ConfigData<std::set<std::uint64_t>, MyPlayerPrefs>;
template class ConfigData<std::set<std::uint64_t>, YondelPlayerPrefs>;

} // namespace yondel
