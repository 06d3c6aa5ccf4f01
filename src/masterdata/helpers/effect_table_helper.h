/*
 * Looks up rows for effects, camera shakes, post effects and habitats, and converts a few raw
 * settings. The helpers keep no state: their calls read the tables behind Master(). The habitat
 * calls build on each other, from a code and rarity to a row, and from the row to its warp points
 * and time flags.
 */
#pragma once
#include "masterdata/lookup.h"

#include "engine/color.h"

namespace yondel {

struct EffectOptionTableHelper {
    static Row<EffectOptionTableData> Get(std::int32_t code) { return Find(Master().EffectOptionTable, code); }
    /// The distance within which effects are shown, for a range setting of 0 to 3.
    static constexpr std::int32_t ConvEffectRangeRadius(std::int32_t range)
    {
        constexpr DISPLAY_EFFECT_RANGE radius[] = {DISPLAY_EFFECT_RANGE::RANGE_0, DISPLAY_EFFECT_RANGE::RANGE_1,
            DISPLAY_EFFECT_RANGE::RANGE_2, DISPLAY_EFFECT_RANGE::RANGE_3};
        // A setting outside 0 to 3 uses the last entry: 2 gives RANGE_2, while -1 and 4 both give
        // RANGE_3.
        return static_cast<std::int32_t>(radius[range >= 0 && range <= 3 ? range : 3]);
    }
};

struct EffectTableHelper {
    static Row<EffectData> GetEffectData(std::uint32_t code) { return Find(Master().EffectTable, code); }
};

struct ShakeCameraHelper {
    static List<ShakeCameraData> GetShakeCameraAllData(std::uint32_t code)
    {
        return FindOrEmpty(Master().ShakeCameraTable, code);
    }
    static Row<ShakeCameraData> GetShakeCameraRowData(std::uint32_t code)
    {
        // Starts from the list stored under the code and takes the first row that also carries the
        // code itself.
        return First(GetShakeCameraAllData(code), Is(&ShakeCameraData::code, code));
    }
};

struct PostEffectTableHelper {
    static Row<PostEffectData> GetPostEffectData(std::uint32_t effectCode)
    {
        return First(Master().PartialData->PostEffectTable, Is(&PostEffectData::code, effectCode));
    }
    static Color GetPostEffectColor(const PostEffectData::PostEffectColorSettings& settings)
    {
        return Color::OfBytes(settings.r, settings.g, settings.b, settings.a);
    }
};

/// Where and at which times of day monsters and materials can be found.
struct HabitatTableHelper {
    enum class AppearTimeType { Morning, Afternoon, Evening, Night, Unknown };

    static Row<HabitatData> GetHabitatData(std::uint64_t code, std::uint32_t rarity = 0)
    {
        // Both fields must match, so the default rarity of 0 finds only a row whose rarity is 0,
        // not one of any rarity.
        return First(
            Master().PartialData->HabitatTable, Is(&HabitatData::code, code), Is(&HabitatData::rarity, rarity));
    }
    static List<std::uint32_t> GetWarpPointList(Row<HabitatData> data) { return OrEmpty(data).warpPointCodeList; }
    static List<std::uint32_t> GetWarpPointList(std::uint64_t code, std::uint32_t rarity = 0)
    {
        return GetWarpPointList(GetHabitatData(code, rarity));
    }
    /// Whether the monster or material is found at this time of day, for each warp point of GetWarpPointList.
    static List<bool> GetAppearTimeStatus(Row<HabitatData> data, AppearTimeType type)
    {
        const HabitatData& row = OrEmpty(data);
        switch (type) {
        case AppearTimeType::Morning:
            return row.morning;
        case AppearTimeType::Afternoon:
            return row.afternoon;
        case AppearTimeType::Evening:
            return row.evening;
        case AppearTimeType::Night:
            return row.night;
        case AppearTimeType::Unknown:
            return row.unknown;
        }
        // Reached only with a value outside the enum; the list is then empty.
        return {};
    }
    static bool GetAppearTimeStatus(Row<HabitatData> data, AppearTimeType type, std::int32_t index)
    {
        // A negative index turns into a huge unsigned number, so -1 lies past the end. The result
        // of At is tested before it is read, and a missing entry counts as false.
        const auto found = GetAppearTimeStatus(data, type).At(static_cast<std::size_t>(index));
        return found && *found;
    }
};

} // namespace yondel
