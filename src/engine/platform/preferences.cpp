/*
 * Holds typed values in a map in memory and carries them to and from a JSON file. The constructor
 * loads the file, or its spare if that fails; Set and Erase touch only the map and raise
 * `changed`. Save does nothing without that flag; otherwise it turns the current file into the
 * spare and writes the whole map anew.
 */
#include "engine/platform/preferences.h"

#include "engine/json.h"
#include "engine/log.h"
#include "engine/numbers.h"
#include "engine/platform/files.h"

#include <optional>

namespace engine {
namespace {

// Floats are stored apart from whole numbers, since other JSON tools don't tell 1.0 from 1.
constexpr std::string_view floats = "floats";
constexpr std::string_view numbers = "numbers";
constexpr std::string_view texts = "texts";

} // namespace

Preferences::Preferences(std::filesystem::path file) : file(std::move(file))
{
    // On a first start neither file exists: the rename fails unnoticed, both loads return false
    // and the map stays empty.
    if (this->file.empty() || Load(this->file)) return;
    // Moves the damaged file away, so that the next save doesn't replace the good spare by it.
    std::error_code ignored;
    std::filesystem::rename(this->file, this->file.string() + ".damaged", ignored);
    // Counts as a change, so that the next Save writes the main file again even if no value is
    // set.
    changed = Load(Spare());
    if (changed) Log(LogKind::Warning, "preferences: went back to the state before the last save");
}

std::filesystem::path Preferences::Spare() const { return file.string() + ".before"; }

bool Preferences::Load(const std::filesystem::path& from)
{
    const std::optional<std::string> text = ReadFile(from);
    if (!text) return false;
    try {
        const Json json = Json::Parse(*text, from.string());
        if (!json.IsObject()) return false;
        for (const auto& [key, value] : json[numbers].Members()) values[key] = TruncateTo<std::int32_t>(value.Number());
        for (const auto& [key, value] : json[floats].Members()) values[key] = static_cast<float>(value.Number(NAN));
        for (const auto& [key, value] : json[texts].Members()) values[key] = value.Text();
        return true;
    } catch (...) { // the error's text isn't logged, since it may quote a private message
        Log(LogKind::Warning, "preferences: " + from.string() + " is damaged");
        return false;
    }
}

void Preferences::Set(std::string_view key, Value value)
{
    const auto found = values.find(key);
    // Variants are equal only if both type and value match, so 1.0f over a whole 1 is a change,
    // while 1 over 1 leaves nothing to save.
    if (found == values.end())
        values.emplace(key, std::move(value));
    else if (found->second == value)
        return;
    else
        found->second = std::move(value);
    changed = true;
}

void Preferences::Erase(std::string_view key)
{
    const auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    changed = true;
}

void Preferences::EraseAll()
{
    changed = changed || !values.empty();
    values.clear();
}

void Preferences::Save()
{
    if (!changed || file.empty()) return;
    Json::Object stored[3];
    for (const auto& [key, value] : values) {
        Json json = std::visit([](const auto& held) { return Json(held); }, value);
        // The index follows the order of types in Value: 0 whole number, 1 float, 2 text.
        // Reordering them there means reordering the sections below.
        stored[value.index()].emplace_back(key, std::move(json));
    }
    Json all;
    all.Set(numbers, std::move(stored[0]));
    all.Set(floats, std::move(stored[1]));
    all.Set(texts, std::move(stored[2]));
    try {
        std::error_code ignored; // there is no file before the first save
        std::filesystem::rename(file, Spare(), ignored);
        // If this throws, `changed` stays true, and the old state is in the spare, where a start
        // without a readable main file finds it.
        WriteFile(file, all.Dump(1), FileAccess::OwnerOnly);
        changed = false;
    } catch (...) {
        Log(LogKind::Error, "preferences: " + CurrentErrorText());
    }
}

} // namespace engine
