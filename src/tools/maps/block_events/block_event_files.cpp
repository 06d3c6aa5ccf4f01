// Stores block events for their authors, and exports them for the servers.
#include "tools/maps/block_events/block_event_generator.h"
#include "tools/maps/folders.h"
#include "tools/maps/map_loading.h"

#include "engine/json_record.h"
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/scene.h"

namespace yondel {

namespace {

using Events = BlockEventGenerator::Events;

/// All events of a map, as stored in the authors' file.
struct KeptEvents {
    std::vector<EventlocationJsonData> locations;
    std::vector<UnitEventJsonData> units;
    std::vector<BattleEnemyJsonData> enemies, formations;
    // These keys are the format of the authors' file for both writing and reading, so renaming one
    // cuts off the data in existing files.
    void Fields(auto& f)
    {
        f("m_EventlocationList", locations), f("m_UnitEventList", units), f("m_BattleEnemyDataList", enemies);
        f("m_BattleFormationDataList", formations);
    }
};

// Update runs before the copy, so that the file gets the refreshed snapshot. The member pointer
// tells which of an event's snapshots is meant; enemies and battle formations use the same one.
template <class Snapshot> std::vector<Snapshot> SnapshotsOf(const Events& events, Snapshot BlockEventData::* snapshot)
{
    std::vector<Snapshot> kept;
    for (const auto& event : events) {
        ((*event).*snapshot).Update();
        kept.push_back((*event).*snapshot);
    }
    return kept;
}

/// The exported lines; none if a record can't be exported.
std::optional<std::string> LinesOf(const Events& events)
{
    std::string lines;
    for (const auto& event : events) {
        // Accepted lines aren't empty, so lines.empty() is true for the first event alone.
        const std::string line = event->ExportString(lines.empty());
        // One failing event discards the whole list. A list without events gives an empty string
        // instead, which counts as success.
        if (line.empty()) return {};
        lines += line;
    }
    return lines;
}

/// The servers name the folder of a local area by its kind and a number, for example field_001.
constexpr std::string_view localAreas[] = {"debug", "field", "prologue", "town"};
constexpr std::string_view localAreaNumbers[] = {"_001", "_00001", "_00002", "_00003", "_00101", "_00201", "_00301",
    "_00401", "_00501", "_00601", "_10101", "_10102", "_10103", "_10104", "_10105", "_10201", "_10202", "_10203",
    "_10204", "_10205", "_10301", "_10302", "_10303", "_10304", "_10305", "_10401", "_10402", "_10404", "_10501",
    "_10502", "_10601", "_10602", "_10603", "_10604", "_10701", "_10702", "_10801", "_10802"};

template <std::size_t Count> std::string_view NameAt(const std::string_view (&names)[Count], int index)
{
    // An index out of range takes the nearest entry: for localAreas, 7 becomes 3 and gives "town",
    // and -1 gives "debug".
    return names[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(Count) - 1))];
}

} // namespace

std::filesystem::path BlockEventGenerator::BlockFolder()
{
    // A block is only found below a listed country and area, so testing its name covers all three.
    // The call also lowers indices that are too great before the other two names are read.
    if (const std::string block = CurrentAbsoluteBlockPath(); !block.empty())
        return m_AbsoluteAreaPath / CurrentAbsoluteGlobalAreaPath() / CurrentAbsoluteLocalAreaPath() / block;
    // The numbers count from 0 and the folders from 1, so 0, 1, 0 and 0 give
    // country_01/field_001/block001.
    return m_AbsoluteAreaPath / Format("country_{0:d2}", int{m_GlobalAreaNumber} + 1) /
           (std::string(NameAt(localAreas, m_LocalArea)) += NameAt(localAreaNumbers, m_LocalAreaNumber)) /
           Format("block{0:d3}", int{m_BlockArea} + 1);
}

std::filesystem::path BlockEventGenerator::EventFile() const
{
    return AuthoredContent() / "BlockEvents" / (std::to_string(m_LoadMapCode) + ".json");
}

bool BlockEventGenerator::SaveEvents()
{
    // The order must match the members of KeptEvents. Enemies and formations have the same type,
    // so the compiler wouldn't notice if they were swapped.
    const KeptEvents kept{SnapshotsOf(m_EventlocationList, &BlockEventData::m_EventlocationJsonData),
        SnapshotsOf(m_UnitEventList, &BlockEventData::m_UnitEventJsonData),
        SnapshotsOf(m_BattleEnemyDataList, &BlockEventData::m_BattleEnemyJsonData),
        SnapshotsOf(m_BattleFormationDataList, &BlockEventData::m_BattleEnemyJsonData)};
    const auto locations = LinesOf(m_EventlocationList), units = LinesOf(m_UnitEventList),
               enemies = LinesOf(m_BattleEnemyDataList);
    // The authors' file is written even if a record can't be exported, so that the work isn't
    // lost. Formations are stored in this file alone.
    const bool isKept = Guard("block events", [&] { WriteFile(EventFile(), ToJson(kept).Dump(1)); });
    return isKept && locations && units && enemies && Guard("block events for the servers", [&] {
        WriteFile(BlockFolder() / "eventlocation.txt", *locations);
        WriteFile(BlockFolder() / "unitevent.txt", *units);
        // Without enemies the battle file is left as it is, whereas the other two are written even
        // when empty.
        if (!enemies->empty()) WriteFile(BattleFolder() / (m_BattleEnemyDataFileName + ".txt"), *enemies);
    });
}

BlockEventData& BlockEventGenerator::MakeEvent(BlockEventType kind)
{
    Transform* parent = ParentOf(kind);
    BlockEventData& made = kind == BlockEventType::LOCATION && locationTemplate
                               ? locationTemplate.Make(parent)
                               : object.GetScene().Create("event", parent).Add<BlockEventData>();
    // The kind has to be set before the event enters its list, since AddEventList picks the list
    // by it.
    made.m_BlockEventType = kind;
    if (kind == BlockEventType::LOCATION) made.transform.SetLocalScale(m_CreateEventLocationScale);
    return made;
}

bool BlockEventGenerator::LoadEvents()
{
    KeptEvents kept;
    const auto text = ReadFile(EventFile());
    // Reads into kept first, so that an invalid file leaves the present events untouched.
    if (text && !Guard("block events", [&] { kept = FromJson<KeptEvents>(Json::Parse(*text, EventFile().string())); }))
        return false;
    // Goes through a copy of each list, so that events may leave the list while they are
    // destroyed.
    for (Events* list : {&m_UnitEventList, &m_EventlocationList, &m_BattleEnemyDataList, &m_BattleFormationDataList})
        for (const auto& event : Events(*list)) object.GetScene().DestroyNow(&event->object);
    ImportFlagControl();
    const auto place = [this](auto& snapshots, BlockEventType kind) {
        for (auto& snapshot : snapshots) {
            BlockEventData& event = MakeEvent(kind);
            snapshot.BlockEventDataSetting(event);
            event.ShowModel();
            event.CreateEffect();
        }
    };
    place(kept.locations, BlockEventType::LOCATION);
    place(kept.units, BlockEventType::CHARACTER);
    place(kept.enemies, BlockEventType::BATTLE);
    place(kept.formations, BlockEventType::BATTLE_FORMATION);
    return true;
}

} // namespace yondel
