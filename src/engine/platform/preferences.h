#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

/// What the game remembers on this device: texts, whole numbers and floats by key. A value stored as another type
/// reads as the default. Changes reach the disk with Save, which the game also calls on pause and quit.
class Preferences {
public:
    /// Without a file the values last as long as this object.
    explicit Preferences(std::filesystem::path file = {});

    std::int32_t GetInt(std::string_view key, std::int32_t otherwise = 0) const { return Get(key, otherwise); }
    float GetFloat(std::string_view key, float otherwise = 0) const { return Get(key, otherwise); }
    std::string GetText(std::string_view key, std::string otherwise = {}) const
    {
        return Get(key, std::move(otherwise));
    }
    void SetInt(std::string_view key, std::int32_t value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }
    bool Has(std::string_view key) const { return values.contains(key); }
    void Erase(std::string_view key);
    void EraseAll();
    /// Writes what has changed. A failure is logged, and the next Save tries again.
    void Save();

private:
    using Value = std::variant<std::int32_t, float, std::string>;
    template <class T> T Get(std::string_view key, T otherwise) const
    {
        const auto found = values.find(key);
        const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    void Set(std::string_view key, Value value);
    bool Load(const std::filesystem::path& from);
    std::filesystem::path Spare() const;

    std::filesystem::path file;
    std::map<std::string, Value, std::less<>> values;
    bool changed = false;
};

} // namespace engine
