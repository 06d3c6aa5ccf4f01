#pragma once
#include "masterdata/records.h"

#include "core/common.h"
#include "engine/event.h"
#include "engine/routine.h"

namespace engine {
class TextAsset;
}

namespace yondel {

/// The master data in use. Every lookup reads it at the moment of the call; before any is loaded all tables are empty.
const YondelDatabase& Master();

/// Holds the master data, and looks up rows of some tables. Most tables have a class in helpers/ for that.
class DatabaseAsset : public SingletonClass<DatabaseAsset> {
public:
    std::shared_ptr<const YondelDatabase> Database; // none until the first load
    /// Raised after each load. Values in a `Derived` are refreshed without it.
    Event<> OnDatabaseUpdated;

    static bool Initialized() { return GetInstance().Database != nullptr; }
    void CreateDatabase();
    /// Throws when the file is damaged or missing; the data in use then stays.
    void Deserialize(const std::shared_ptr<const TextAsset>& file);
    /// Like Deserialize, but reads the file on another thread. Returns false, and logs why, when the file can't be
    /// read.
    RoutineOf<bool> DeserializeInBackground(std::shared_ptr<const TextAsset> file);
    /// Loads the file from the device before it returns.
    void DeserializeDevTextAsset();
    /// Puts other data in use. Rows of the previous data stay valid until the next frame.
    void Use(std::shared_ptr<const YondelDatabase> database);
    /// Changes whenever other data is put in use. LoadDramaTable doesn't change it: no value is derived from dramas,
    /// and all other rows stay valid.
    unsigned Version() const { return version; }

    /// Loads the lines of this drama into the DramaTable, which holds one group of dramas at a time.
    Routine LoadDramaTable(std::int32_t code);

    // These functions return an empty row when there is none.
    Row<MapInfo> GetMapInfo(std::uint32_t id) const;
    Row<YondelTableData> GetYondelTableData(std::uint64_t code) const;
    Row<YondelPartsData> GetYondelPartsData(std::uint64_t code) const;
    Row<YondelProductLevelData> GetYondelProductLevelData(std::uint32_t level) const;
    Row<BattleTableData> GetBattleData(std::uint32_t code) const;
    Row<BattleFormationTableData> GetBattleFormationData(std::uint64_t code) const;
    Row<EffectData> GetEffectData(std::uint32_t effectCode) const;
    Row<DropData> GetDropData(std::uint64_t code) const;
    Row<ItemCategoryData> GetItemCategoryData(std::uint64_t materialType) const;
    Row<RaidData> GetRaidData(std::uint64_t code) const;
    Row<RaidLotteryPosition> GetRaidLotteryPositionData(std::uint32_t code) const;

    // These functions return none when there is no such row.
    Row<YondelFacilityData> GetYondelFacilityData(std::uint64_t code) const;
    Row<YondelLevelTableData> GetYondelLevelData(std::uint32_t nowExp) const;
    Row<RaidData> GetRaidDataByMonseterCode(std::uint32_t monsterCode) const;
    Row<CutsceneTalkTableData> GetCutsceneTalkTableData(std::uint64_t code, std::uint32_t kind) const;
    Row<AchievementTable> GetAchievementData(std::uint32_t code) const;
    Row<AchievementIndexTable> GetAchievementIndexData(std::uint32_t index) const;
    Row<TitleTableData> GetTitleHonorData(std::uint64_t code) const;
    Row<KNOCKBACK_DATA> GetKnockbackData(std::int32_t knockback_value) const;

    void GetFirstAreaBlockDataFromMapInfo(
        std::uint32_t mapId, Row<WorldAreaData>& areaData, Row<BlockData>& blockData) const;
    std::vector<Row<WeatherData>> GetWeatherDataList(std::int32_t code, std::int32_t typeId) const;
    /// The codes of the raid monsters of one type; the last two digits of RaidData::monsterType don't count.
    std::vector<std::uint32_t> GetRaidHistoryMonsterCode(std::uint32_t monstertype) const;
    const Table<std::uint32_t, AchievementTable>& GetAchievementDataAll() const { return Master().AchievementTable; }
    std::uint32_t GetAchievementCode(std::uint32_t index, std::uint32_t value) const;
    std::vector<Row<ColosseumPlacementData>> GetColosseumPlacementDataList(
        std::uint32_t battleID, std::uint32_t teamFlag) const;

    // Attributes have no strengths or weaknesses against each other.
    int GetAttributeResistanceData(ATTRIBUTE, ATTRIBUTE) const { return 0; }
    float GetAttributeAdditionalRate(ATTRIBUTE, ATTRIBUTE) const { return 0; }
    bool IsWeakAttribute(ATTRIBUTE, ATTRIBUTE) const { return false; }

private:
    void Exchange(std::shared_ptr<const YondelDatabase> database);
    std::shared_ptr<const YondelDatabase> whole; // as loaded, before LoadDramaTable replaced its dramas
    std::int32_t loadedDramaSeries = -1;
    unsigned version = 0;
};

} // namespace yondel
