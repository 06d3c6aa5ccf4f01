#pragma once
#include "core/common.h"

#include "engine/json_record.h"

#include <optional>

namespace yondel {

/// Stores values by key in the game's own files: in the given file below the folder "SaveData", or in a common file
/// when none is given.
namespace MySaveData {

inline constexpr const char *SaveDataRootDirectoryName = "SaveData", *DefaultKey = "_Key";

std::string GetSaveDataPath(const std::string& filePath);
/// None when there is no such value. A damaged file is logged and treated as empty.
std::optional<Json> Load(std::string_view key, const std::string& filePath);
/// Throws when the file can't be written.
void Store(std::string_view key, Json value, const std::string& filePath);

template <class T> void Set(std::string_view key, const T& value, const std::string& filePath = {})
{
    Store(key, ToJson(value), filePath);
}
template <class T> T Get(std::string_view key, T defaultValue = {}, const std::string& filePath = {})
{
    if (const std::optional<Json> stored = Load(key, filePath)) ReadJson(*stored, defaultValue);
    return defaultValue;
}
template <class T> T LoadFromFileWithKey(std::string_view key, const std::string& filePath, T defaultValue = {})
{
    return Get(key, std::move(defaultValue), filePath);
}
// These functions are for files that hold a single value.
template <class T> void SaveToFile(const std::string& filePath, const T& value) { Set(DefaultKey, value, filePath); }
template <class T> T LoadFromFile(const std::string& filePath, T defaultValue = {})
{
    return Get(DefaultKey, std::move(defaultValue), filePath);
}

inline bool HasKey(std::string_view key, const std::string& filePath) { return Load(key, filePath).has_value(); }
bool HasFile(const std::string& filePath);
void DeleteFile(const std::string& filePath);
/// Deletes the folder "SaveData". The common file stays.
void DeleteAll();

} // namespace MySaveData
} // namespace yondel
