/*
 * Keeps the master data in use behind a shared pointer and looks up rows in it. Both ways of
 * loading read the whole file first, then call Use, then raise OnDatabaseUpdated. Use and
 * LoadDramaTable both put their result in place through Exchange, which keeps the former data
 * alive for a while. The lookups start from Master() at each call and differ in what a miss gives:
 * an empty row, none, or an empty list.
 */
#include "masterdata/database_asset.h"

#include "masterdata/lookup.h"
#include "masterdata/reader.h"

#include "core/settings/game_settings_helper.h"
#include "engine/asset.h"
#include "engine/background.h"
#include "engine/log.h"
#include "engine/main_queue.h"
#include "engine/text.h"

namespace yondel {
namespace {

// Turns none into the address of an empty row, so callers can read fields without a check.
template <class T> Row<T> OrEmptyRow(Row<T> row) { return &OrEmpty(row); }

// A key with an empty list still gives a row, of size 0; only an unknown key gives nullopt.
GameSettingRows::Row FindGameSetting(std::string_view key)
{
    const auto row = Find(Master().GameSettings, key);
    return row ? GameSettingRows::Row({row->begin(), row->size()}) : std::nullopt;
}

} // namespace

// The reference doesn't keep the data alive. Call this again instead of holding the result across
// frames.
const YondelDatabase& Master()
{
    const auto& database = DatabaseAsset::GetInstance().Database;
    return database ? *database : EmptyRow<YondelDatabase>();
}

// Initialized() is true after this although all tables are empty, and OnDatabaseUpdated isn't
// raised.
void DatabaseAsset::CreateDatabase() { Use(std::make_shared<YondelDatabase>()); }

void DatabaseAsset::Deserialize(const std::shared_ptr<const TextAsset>& file)
{
    if (!file) throw Error(ErrorKind::None, "the master data is missing");
    // ReadFile finishes or throws before Use is entered, so a failure changes neither the data nor
    // the version.
    Use(ReadFile<YondelDatabase>(file->text));
    // Raised last, so that listeners already see the new rows through Master().
    OnDatabaseUpdated();
}

RoutineOf<bool> DatabaseAsset::DeserializeInBackground(std::shared_ptr<const TextAsset> file)
{
    using DatabasePtr = std::shared_ptr<const YondelDatabase>;
    Answer<DatabasePtr> read;
    // The other thread only parses the file, which the lambda owns. Members of this class are
    // touched after co_await, once the result has been posted to the main queue.
    RunInBackground([file = std::move(file), done = read.Callback()] {
        DatabasePtr database;
        Guard("master data", [&] { database = ReadFile<YondelDatabase>(file->text); });
        // Posted even when reading failed and database is null, because the routine waits for an
        // answer either way.
        PostToMain([done, database = std::move(database)] { done(database); });
    });
    const DatabasePtr database = co_await read;
    if (!database) co_return false;
    Use(database);
    OnDatabaseUpdated();
    co_return true;
}

void DatabaseAsset::DeserializeDevTextAsset()
{
    // The cast gives null for a missing asset or one of another type; the data in use then stays.
    if (const auto file = std::dynamic_pointer_cast<TextAsset>(LoadAsset("Masters/YondelData.bytes")))
        Deserialize(file);
}

// Null is accepted and takes the data out of use; the version rises then too.
void DatabaseAsset::Use(std::shared_ptr<const YondelDatabase> database)
{
    whole = database;
    // The new data brings its own DramaTable, so a group loaded earlier must be read again when it
    // is next needed.
    loadedDramaSeries = -1;
    Exchange(std::move(database));
    ++version;
}

void DatabaseAsset::Exchange(std::shared_ptr<const YondelDatabase> database)
{
    // The empty task owns the former data until the main queue has run it. Without it, rows that
    // callers still hold in this frame would dangle.
    if (Database) PostToMain([former = std::move(Database)] {});
    Database = std::move(database);
    GameSettingRows::SetSource(Database ? &FindGameSetting : nullptr);
}

Routine DatabaseAsset::LoadDramaTable(std::int32_t code)
{
    using Dramas = Table<std::int32_t, List<DramaData>>;
    const std::int32_t series = code / 10000;
    // Also returns for a code that its loaded group doesn't contain, which avoids reading the same
    // file again in vain.
    if (series == loadedDramaSeries || Master().DramaTable.Contains(code)) co_return;
    Answer<std::shared_ptr<Asset>> loaded;
    // Code 123456 is in series 12 and comes from Masters/DramaData_12.bytes.
    LoadAssetAsync(Format("Masters/DramaData_{0}.bytes", series), loaded.Callback());
    const auto file = std::dynamic_pointer_cast<TextAsset>(co_await loaded);
    // whole is read only after the wait, so data put in use in the meantime is the data that gets
    // the dramas.
    if (!file || !whole) co_return;

    // Owns all that the combined database points into: its tables refer to rows held by whole and
    // by dramas, so both must live as long as it does.
    struct WithDramas {
        std::shared_ptr<const YondelDatabase> whole;
        std::shared_ptr<const Dramas> dramas;
        YondelDatabase database;
    };
    std::shared_ptr<WithDramas> next;
    // A damaged file counts as a missing one: callers that wait for a drama go on without it.
    if (!Guard("dramas", [&] { next = std::make_shared<WithDramas>(whole, ReadFile<Dramas>(file->text), *whole); }))
        co_return;
    // Only this table differs from whole. The others still refer to the same rows, so rows already
    // handed out keep their addresses.
    next->database.DramaTable = *next->dramas;
    // The pointer leads to the inner database but shares ownership of the entire WithDramas.
    Exchange({next, &next->database});
    // Set only on success, so a group that failed to load is tried again at the next call.
    loadedDramaSeries = series;
}

Row<MapInfo> DatabaseAsset::GetMapInfo(std::uint32_t id) const
{
    // Searches by the id field of the rows, not by the key of the table.
    return OrEmptyRow(First(Master().MapTable, Is(&MapInfo::id, id)));
}
Row<YondelTableData> DatabaseAsset::GetYondelTableData(std::uint64_t code) const
{
    return OrEmptyRow(Find(Master().YondelTable, code));
}
Row<YondelPartsData> DatabaseAsset::GetYondelPartsData(std::uint64_t code) const
{
    return OrEmptyRow(Find(Master().YondelPartsTable, code));
}
Row<YondelProductLevelData> DatabaseAsset::GetYondelProductLevelData(std::uint32_t level) const
{
    return OrEmptyRow(Find(Master().YondelProductLevelTable, level));
}
Row<BattleTableData> DatabaseAsset::GetBattleData(std::uint32_t code) const
{
    return OrEmptyRow(Find(Master().BattleTable, code));
}
Row<BattleFormationTableData> DatabaseAsset::GetBattleFormationData(std::uint64_t code) const
{
    return OrEmptyRow(Find(Master().BattleFormationTable, code));
}
Row<EffectData> DatabaseAsset::GetEffectData(std::uint32_t effectCode) const
{
    return OrEmptyRow(Find(Master().EffectTable, effectCode));
}
Row<DropData> DatabaseAsset::GetDropData(std::uint64_t code) const
{
    return OrEmptyRow(Find(Master().DropTable, code));
}
Row<ItemCategoryData> DatabaseAsset::GetItemCategoryData(std::uint64_t materialType) const
{
    return OrEmptyRow(Find(Master().ItemCategoryTable, materialType));
}
Row<RaidData> DatabaseAsset::GetRaidData(std::uint64_t code) const
{
    return OrEmptyRow(Find(Master().RaidTable, code));
}
Row<RaidLotteryPosition> DatabaseAsset::GetRaidLotteryPositionData(std::uint32_t code) const
{
    return OrEmptyRow(Find(Master().RaidLotteryPositionTable, code));
}

Row<YondelFacilityData> DatabaseAsset::GetYondelFacilityData(std::uint64_t code) const
{
    return Find(Master().YondelFacilityTable, code);
}
Row<YondelLevelTableData> DatabaseAsset::GetYondelLevelData(std::uint32_t nowExp) const
{
    // The row with the greatest totalExp that nowExp reaches: with totals 0, 100 and 250, an
    // nowExp of 180 gives the row of 100. None if all totals are higher.
    return Greatest(
        Master().YondelLevelTable, &YondelLevelTableData::totalExp, UpTo(&YondelLevelTableData::totalExp, nowExp));
}
Row<RaidData> DatabaseAsset::GetRaidDataByMonseterCode(std::uint32_t monsterCode) const
{
    // If several raids have this monster, the first in the table counts.
    return First(Master().RaidTable, Is(&RaidData::monsterCode, monsterCode));
}
Row<CutsceneTalkTableData> DatabaseAsset::GetCutsceneTalkTableData(std::uint64_t code, std::uint32_t kind) const
{
    // The table is nested: code selects the inner table and kind the row in it. A miss at either
    // step gives none.
    return Find(Master().CutsceneTalkTable, code, kind);
}
Row<AchievementTable> DatabaseAsset::GetAchievementData(std::uint32_t code) const
{
    return Find(Master().AchievementTable, code);
}
Row<AchievementIndexTable> DatabaseAsset::GetAchievementIndexData(std::uint32_t index) const
{
    return Find(Master().AchievementIndexTable, index);
}
Row<TitleTableData> DatabaseAsset::GetTitleHonorData(std::uint64_t code) const
{
    return Find(Master().TitleTable, code);
}
Row<KNOCKBACK_DATA> DatabaseAsset::GetKnockbackData(std::int32_t knockback_value) const
{
    return First(Master().KnockbackTable, Is(&KNOCKBACK_DATA::knockbackValue, knockback_value));
}

void DatabaseAsset::GetFirstAreaBlockDataFromMapInfo(
    std::uint32_t mapId, Row<WorldAreaData>& areaData, Row<BlockData>& blockData) const
{
    // Both results are overwritten in every case. Without a block for the map, both become none.
    blockData = First(Master().BlockTable, Is(&BlockData::mapId, mapId));
    areaData = blockData ? First(Master().WorldAreaTable, Is(&WorldAreaData::code, blockData->areaCode)) : nullptr;
}

std::vector<Row<WeatherData>> DatabaseAsset::GetWeatherDataList(std::int32_t code, std::int32_t typeId) const
{
    // An unknown code counts as an empty list, so the result is empty too.
    return All(FindOrEmpty(Master().WeatherTable, code), Is(&WeatherData::typeId, typeId));
}

std::vector<std::uint32_t> DatabaseAsset::GetRaidHistoryMonsterCode(std::uint32_t monstertype) const
{
    // The division drops the last two digits: 1234 becomes 1200. The argument must therefore be a
    // multiple of 100 itself, or nothing matches. A monster with several raids is listed once.
    return Distinct(Master().RaidTable, &RaidData::monsterCode,
        [&](const RaidData& row) { return row.monsterType / 100 * 100 == monstertype; });
}

std::uint32_t DatabaseAsset::GetAchievementCode(std::uint32_t index, std::uint32_t value) const
{
    for (const auto& [code, row] : Master().AchievementTable) {
        if (row.index_1 == index && row.index_1_value == value) return code;
    }
    // 0 stands for no match, as codes are returned by value and not as rows.
    return 0;
}

std::vector<Row<ColosseumPlacementData>> DatabaseAsset::GetColosseumPlacementDataList(
    std::uint32_t battleID, std::uint32_t teamFlag) const
{
    return All(Master().ColosseumPlacementTable, Is(&ColosseumPlacementData::battleID, battleID),
        Is(&ColosseumPlacementData::teamFlag, teamFlag));
}

} // namespace yondel
