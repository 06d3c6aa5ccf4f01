/*
 * Keeps the values of each file as members of one JSON object. Both Load and Store read the whole
 * file first; Store then sets its key and writes everything back, so the other keys survive.
 */
#include "core/settings/my_save_data.h"

#include "engine/log.h"
#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {
std::filesystem::path FileOf(const std::string& filePath)
{
    const std::string name = filePath.empty() ? "SaveData.json" : MySaveData::GetSaveDataPath(filePath);
    return Platform::Current().device->DataFolder() / name;
}

Json ReadAll(const std::string& filePath)
{
    const auto path = FileOf(filePath);
    const std::optional<std::string> text = ReadFile(path);
    // A missing file counts as empty, so the first Store creates it.
    if (!text) return {};
    try {
        return Json::Parse(*text, path.string());
    } catch (const Error& error) {
        Log(LogKind::Warning, error.what());
        // Nothing of a damaged file is kept: the next Store writes just its own key.
        return {};
    }
}
} // namespace

std::string MySaveData::GetSaveDataPath(const std::string& filePath)
{
    return (std::filesystem::path(SaveDataRootDirectoryName) / filePath).string();
}

std::optional<Json> MySaveData::Load(std::string_view key, const std::string& filePath)
{
    const Json all = ReadAll(filePath);
    const Json* found = all.Find(key);
    // Copied, because found points into all, which ends with this function.
    return found ? std::optional(*found) : std::nullopt;
}

void MySaveData::Store(std::string_view key, Json value, const std::string& filePath)
{
    Json all = ReadAll(filePath);
    all.Set(key, std::move(value));
    WriteFile(FileOf(filePath), all.Dump());
}

bool MySaveData::HasFile(const std::string& filePath) { return std::filesystem::exists(FileOf(filePath)); }
// Deleting a file that doesn't exist is no error.
void MySaveData::DeleteFile(const std::string& filePath) { std::filesystem::remove(FileOf(filePath)); }
void MySaveData::DeleteAll()
{
    std::filesystem::remove_all(Platform::Current().device->DataFolder() / SaveDataRootDirectoryName);
}

} // namespace yondel
