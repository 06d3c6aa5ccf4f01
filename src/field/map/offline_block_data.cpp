// Blocks without a server. A text file lists an area's blocks, and names a map and a file of events for each.
#include "core/text/control_text.h"
#include "core/text/reading_place.h"
#include "field/map/block_manager.h"
#include "field/map/data_line.h"
#include "field/map/weather/weather_manager.h"
#include "masterdata/database_asset.h"

#include "engine/enum_names.h"

namespace yondel {

namespace {

using EventType = offline_event_type;
// The first word of an event line. Lines that start with another word are skipped without a
// complaint.
constexpr EnumName<EventType> eventNames[] = {
    {EventType::move, "move"}, {EventType::startpoint, "startpoint"}, {EventType::mob, "mob"}, {EventType::npc, "npc"}};
constexpr EnumName<enum_blockrect_type::type> rectNames[] = {{enum_blockrect_type::rect, "rect"},
    {enum_blockrect_type::pole, "pole"}, {enum_blockrect_type::crect, "crect"}, {enum_blockrect_type::lrect, "lrect"},
    {enum_blockrect_type::srect, "srect"}, {enum_blockrect_type::circle, "circle"}, {enum_blockrect_type::pop, "pop"}};

// Reads the rest of a move line, whose first word the caller has taken. The order of the reads is
// the order of the fields: shape, location id, place, three scales, one type argument, target
// area, target block. False means an unknown shape; unreadable numbers only show in the line's
// state, which the caller checks afterwards.
bool ReadMove(DataLine& line, eventlocation_struct& location, OffLineEventLocationData& data)
{
    enum_blockrect_type::type shape{};
    if (!FindName(rectNames, line.Text(), shape)) return false;
    location.type = shape;
    location.locationtype = enum_event_type::blockmove;
    location.eventlocid = line.Number<std::uint32_t>();
    location.position = line.Place();
    // The braces fix the order of the three reads, which separate function arguments would not.
    location.scale = {line.Number<float>(), line.Number<float>(), line.Number<float>()};
    location.typeargs = {line.Number<std::int32_t>()};
    data.areaId = line.Number<std::uint32_t>();
    data.blockId = line.Number<std::uint32_t>();
    return true;
}

// Reads a mob or an npc. The area and the block come from the caller, not from the line.
blockobject_struct ReadObject(DataLine& line, bool isMob, std::uint32_t area, std::uint32_t block)
{
    blockobject_struct object{.tapmode = isMob ? 0u : 1u};
    baseinformation_struct& base = object.baseinformatin;
    base.type = isMob ? 2 : 1;
    base.objectid = line.Number<std::uint32_t>();
    // Only mob lines have this field, between the object's id and its name.
    if (isMob) base.modelsocket.parentobjectid = line.Number<std::uint32_t>();
    base.name = line.Text();
    base.code = line.Number<std::uint32_t>();
    base.position = {.areaid = area, .blockid = block, .position = line.Place()};
    base.scale = {1, 1, 1};
    return object;
}

} // namespace

// Scans the area's list for the block. Its "block" line creates the result, the following lines
// fill it, and "blockObject" ends the scan, so "mapcode" must stand between the two. Returns null
// if the block is not listed or no "blockObject" line follows it.
Shared<AreaBlockData> BlockManager::OfflineReloadAreaBlockData(std::uint32_t area, std::uint32_t block)
{
    // The number is padded to three digits: area 7 is read from AreaBlock007.
    const std::string name = Format("BlockCheck/AreaBlock{0:d3}", area);
    ReadingPlace place(name);
    Shared<AreaBlockData> found;
    for (const std::string& text : ControlText::ReadData(name)) {
        place.NextLine();
        DataLine line(text);
        const std::string_view tag = line.Text();
        if (tag == "block") {
            const int number = line.Number<int>();
            // Compares by value across signed and unsigned, so that -1 does not match the greatest
            // block number.
            if (line.IsGood() && std::cmp_equal(number, block))
                found = Shared<AreaBlockData>::Make(AreaBlockData{.blockID = number});
        } else if (tag == "mapcode" && found) {
            found->mapID = line.Number<std::uint32_t>();
            found->mapTableInfo = DatabaseAsset::GetInstance().GetMapInfo(found->mapID);
            // The lookup also switches the weather. The first 0 is the music id, which leaves the
            // music to the weather.
            if (const auto& weather = WeatherManager::GetInstance()) weather->ReloadWeatherData(found->mapID, 0, 0);
        } else if (tag == "blockObject" && found) {
            found->offlineBlockDataPath = line.Text();
            return found;
        }
        if (!line.IsGood()) ReadingPlace::Complain("unreadable line", text);
    }
    return nullptr;
}

void BlockManager::OfflineBlockEventDataReload(const std::string& dataPath, std::uint32_t area, std::uint32_t block)
{
    // Comes before the return, so that the root is also made for a block without an events file.
    MakeLocationRoot();
    if (dataPath.empty()) return;
    ReadingPlace place(dataPath);
    for (const std::string& text : ControlText::ReadData(dataPath)) {
        // Comes before each `continue`, so that skipped lines are counted, too.
        place.NextLine();
        DataLine line(text);
        OffLineEventLocationData data;
        if (!FindName(eventNames, line.Text(), data.eventType)) continue;
        eventlocation_struct location{.active = true};
        if (data.eventType == EventType::move) {
            if (!ReadMove(line, location, data)) continue;
        } else if (data.eventType == EventType::startpoint) {
            data.startPoint = line.Place();
        } else {
            data.blockObject = ReadObject(line, data.eventType == EventType::mob, area, block);
        }
        // Checked before anything is added, so a broken line leaves no half-filled event behind.
        if (!line.IsGood()) {
            ReadingPlace::Complain("unreadable line", text);
            continue;
        }
        const auto info = ActiveEventLocationList.emplace_back(CreateActiveBlockEventLocation(location));
        // The data must be in place before OnEventLocationAdd, whose handlers receive this entry.
        info->offlineData = std::move(data);
        OnEventLocationAdd(*info);
    }
}

// The first start point in the list counts. Without one, the result is value-initialised.
vector3_direction_struct BlockManager::GetOfflineStartPoint() const
{
    for (const auto& info : ActiveEventLocationList)
        if (info->offlineData && info->offlineData->eventType == EventType::startpoint)
            return info->offlineData->startPoint;
    return {};
}

std::vector<blockobject_struct> BlockManager::GetOfflineObjectList() const
{
    std::vector<blockobject_struct> objects;
    for (const auto& info : ActiveEventLocationList) {
        const auto& data = info->offlineData;
        if (data && (data->eventType == EventType::mob || data->eventType == EventType::npc))
            objects.push_back(data->blockObject);
    }
    return objects;
}

// Replaces the current block. The old events are destroyed before the lookup, so they are gone
// even if the result is false. The new events are made after the map data has loaded, and
// OnBlockChange comes last, when events, hatching and fog are set up.
RoutineOf<bool> BlockManager::OfflineReloadBlockData(std::uint32_t area, std::uint32_t block)
{
    DestroyBlockEventData(true);
    co_await NextFrame();
    const auto data = OfflineReloadAreaBlockData(area, block);
    if (!data) co_return false;
    co_await ReloadAreaBlockData(data);
    OfflineBlockEventDataReload(data->offlineBlockDataPath, area, block);
    SetHatching(data->mapID);
    SetupMapFog(data->mapID, area, block, 0, false);
    OnBlockChange(*data);
    co_return true;
}

} // namespace yondel
