/*
 * Turns the key and value lines of a map file into typed settings. Load fetches the lines and
 * hands them to the first Read, which refills DataList. The typed Read overloads look a key up
 * through GetValue, the numeric ones by way of Numbers, and write to their target only when there
 * is a usable value. ReadAttributeLight then applies a filled reader to the render settings, so
 * the lines must have been read before it starts.
 */
#include "field/map/map_attribute_data_reader.h"

#include "core/text/string_parse_helper.h"
#include "resources/resources_manager.h"

#include "engine/graphics/material.h"
#include "engine/log.h"
#include "engine/text.h"
#include "engine/world/light.h"

namespace yondel {

void MapAttributeDataReader::Read(const TextLines& lines, std::string_view file)
{
    fileName = file;
    DataList.clear();
    for (KeyValue& item : ReadKeyValues(lines, file)) {
        // The key is passed as an lvalue and therefore copied, which leaves item.key intact for
        // the warning.
        if (!DataList.try_emplace(item.key, std::move(item.value)).second)
            Log(LogKind::Warning, Format("{0}: {1} comes twice", file, item.key));
    }
}

Routine MapAttributeDataReader::Load(std::string name)
{
    Answer<TextLines> lines;
    // An empty name answers at once with no lines, so the wait below still ends and Read clears
    // the old values.
    name.empty() ? lines.Callback()({}) : ControlText::ReadBlockPathData(name, lines.Callback());
    Read(co_await lines, name);
}

std::string_view MapAttributeDataReader::GetValue(std::string_view key) const
{
    // The map's transparent comparison finds a string_view without building a string. The returned
    // view points into DataList and is valid only until the lines are read anew.
    const auto found = DataList.find(key);
    return found == DataList.end() ? std::string_view() : found->second;
}

template <class T>
std::optional<std::vector<T>> MapAttributeDataReader::Numbers(std::string_view key, std::size_t count) const
{
    const std::string_view value = GetValue(key);
    if (value.empty()) return {};
    const auto parts = Split(value, ",");
    std::vector<T> numbers;
    // Parts that don't parse or aren't finite are dropped here, and the size comparison below
    // notices the gap: "1,x,3" has three parts but two numbers, so the whole value is refused.
    // Surplus numbers are accepted, and the callers use the first ones.
    for (const std::string_view part : parts)
        if (const auto number = Parse<T>(part); number && std::isfinite(*number)) numbers.push_back(*number);
    if (numbers.size() == parts.size() && numbers.size() >= count) return numbers;
    Log(LogKind::Warning, Format("{0}: {1} is unreadable: {2}", fileName, key, value));
    return {};
}

void MapAttributeDataReader::Read(std::string_view key, int& value) const
{
    if (const auto numbers = Numbers<int>(key, 1)) value = numbers->front();
}

void MapAttributeDataReader::Read(std::string_view key, float& value) const
{
    if (const auto numbers = Numbers<float>(key, 1)) value = numbers->front();
}

void MapAttributeDataReader::Read(std::string_view key, bool& value) const
{
    // Any other non-empty text, even "True" or "1", sets false, while an empty one changes
    // nothing.
    if (const std::string_view text = GetValue(key); !text.empty()) value = text == "true";
}

void MapAttributeDataReader::Read(std::string_view key, Vec3& value) const
{
    if (const auto n = Numbers<int>(key, 3)) value = Vec3((*n)[0], (*n)[1], (*n)[2]);
}

void MapAttributeDataReader::Read(std::string_view key, Color& value) const
{
    // Scales channels from 0-255 to 0-1 without clamping: "255,128,0,255" becomes about 1, 0.5, 0,
    // 1.
    if (const auto n = Numbers<float>(key, 4)) value = {(*n)[0] / 255, (*n)[1] / 255, (*n)[2] / 255, (*n)[3] / 255};
}

// The reader is taken by value because the coroutine still needs it after waiting for the sky.
Routine ReadAttributeLight(MapAttributeDataReader dataReader)
{
    std::shared_ptr<Material> sky;
    if (const std::string path(dataReader.GetValue("Light.SkyBoxPath")); !path.empty()) {
        Answer<std::shared_ptr<Material>> loaded;
        ResourcesManager::GetInstance().LoadBlockArtData<Material>(path, loaded.Callback());
        sky = co_await loaded;
    }
    using StringParseHelper::Read_EnumFromString;
    // Fetched after the wait, so the changes go to the settings that are current by then.
    RenderSettings& settings = RenderSettings::Current();
    // Without a path this is null and removes the previous sky.
    settings.sky = sky;
    settings.ambientMode = Read_EnumFromString(dataReader.GetValue("Light.AmbientMode"), AmbientMode::Custom);
    settings.reflectionMode = Read_EnumFromString(dataReader.GetValue("Light.ReflectionMode"), ReflectionMode::Skybox);
    dataReader.Read("Light.AmbientEquatorColor", settings.ambientEquator);
    dataReader.Read("Light.AmbientGroundColor", settings.ambientGround);
    dataReader.Read("Light.ReflectionResolution", settings.reflectionResolution);
    dataReader.Read("Light.ReflectionIntensity", settings.reflectionIntensity);
    dataReader.Read("Light.ReflectionBounces", settings.reflectionBounces);
}

} // namespace yondel
