/*
 * Keeps the scene's block events in lists by kind, tests whether players can get to them, and
 * finds the servers' folders that exports go to. An event that enters a list receives callbacks
 * into this object, through which the edit scene and the checks of whole lists run the tests. Way
 * point tests need a filled PointList, and fishing tests need the fishing spots in the location
 * list. Folder names are read once at creation and later picked by index.
 */
#include "tools/maps/block_events/block_event_generator.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/map/navigation/way_point_system.h"
#include "input_sound/sound/sound_manager.h"
#include "tools/maps/folders.h"
#include "tools/maps/map_loading.h"

#include "engine/log.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void BlockEventGenerator::OnCreate()
{
    // A second generator destroys itself before it changes anything shared, and OnDestroy ignores
    // it because it isn't the instance.
    if (instance) return object.GetScene().DestroyNow(&object);
    instance = this;
    ListFolders();
    if (!m_CameraRoot && cameraRootTemplate) m_CameraRoot = &cameraRootTemplate.Make(&transform);
    for (const auto& part : {effectRootTemplate, debugMainObjectTemplate})
        if (part) part.Make(&transform);
    UpdateWayPointVisibleStatus();
}

void BlockEventGenerator::OnUpdate()
{
    // Calls a copy, so the function may replace or clear BlockEventGeneratorUpdate while it runs.
    if (const auto told = BlockEventGeneratorUpdate) told();
}

void BlockEventGenerator::OnDestroy()
{
    if (instance != this) return;
    SoundManager::StopBGM(false);
    // The callbacks hold a pointer to this object, so they mustn't outlive it. Searching the scene
    // instead of the lists also finds events that RemoveEvent took out, as these keep their
    // callbacks.
    for (BlockEventData* event : object.GetScene().All<BlockEventData>(true)) {
        event->OnCheckWaypoint = {};
        event->OncheckFishSpawnReachable = {};
    }
}

BlockEventGenerator::Events* BlockEventGenerator::ListOf(BlockEventType kind)
{
    switch (kind) {
    case BlockEventType::LOCATION:
        return &m_EventlocationList;
    case BlockEventType::CHARACTER:
    case BlockEventType::MONSTER:
        return &m_UnitEventList;
    case BlockEventType::BATTLE:
        return &m_BattleEnemyDataList;
    case BlockEventType::BATTLE_FORMATION:
        return &m_BattleFormationDataList;
    }
    return nullptr;
}

Transform* BlockEventGenerator::ParentOf(BlockEventType kind) const
{
    switch (kind) {
    case BlockEventType::LOCATION:
        return m_EventlocationTransform.Get();
    case BlockEventType::CHARACTER:
    case BlockEventType::MONSTER:
        return m_UnitEventTransform.Get();
    case BlockEventType::BATTLE:
        return m_BattleEnemyDataTransform.Get();
    case BlockEventType::BATTLE_FORMATION:
        break;
    }
    return nullptr;
}

// Looks only in the list of the event's present kind. After a change of kind or of m_EventType,
// RemoveEvent has to come first; otherwise the event would stand in two lists or keep the
// callbacks of its former type.
void BlockEventGenerator::AddEventList(BlockEventData& _blockEventData)
{
    Events* list = ListOf(_blockEventData.m_BlockEventType);
    if (!list || std::ranges::find(*list, &_blockEventData) != list->end()) return;
    list->emplace_back(&_blockEventData);
    _blockEventData.OnCheckWaypoint = [this](BlockEventData& event, bool logOut, bool drawLine, float range) {
        return CheckEventLocationReachable(event, logOut, drawLine, range);
    };
    _blockEventData.OncheckFishSpawnReachable = {};
    if (_blockEventData.m_EventType == enum_event_type::fishing_spawn)
        _blockEventData.OncheckFishSpawnReachable = [this](const BlockEventData& fish, bool logOut, bool checkAll) {
            return CheckFishSpawnReachable(fish, logOut, checkAll);
        };
}

void BlockEventGenerator::RemoveEvent(const BlockEventData& event)
{
    // Searches all four lists, because the event's kind may have changed since it was added and
    // then no longer tells where it is.
    for (Events* list : {&m_UnitEventList, &m_EventlocationList, &m_BattleEnemyDataList, &m_BattleFormationDataList})
        std::erase(*list, &event);
}

void BlockEventGenerator::SetIsShowWayPointObject(bool show)
{
    m_IsShowWayPointObject = show;
    UpdateWayPointVisibleStatus();
}

void BlockEventGenerator::UpdateWayPointVisibleStatus() { UIUtility::SetActive(pointRoot, m_IsShowWayPointObject); }

void BlockEventGenerator::SetIsShowRay(bool show)
{
    m_IsShowRay = show;
    UpdateRayVisibleStatus();
}

void BlockEventGenerator::UpdateRayVisibleStatus()
{
    // Does nothing until a map named by this code exists. LoadMap calls this again once it has
    // made one, and so applies the stored flag.
    if (const SceneObject* map = object.GetScene().Find(std::to_string(m_LoadMapCode))) ShowRays(*map, m_IsShowRay);
}

Routine BlockEventGenerator::ImportFlag()
{
    m_IsImport = true;
    co_await NextFrame();
    m_IsImport = false;
}

// Checks whether players can reach events.

bool BlockEventGenerator::CheckEventLocationReachable(BlockEventData& data, bool logOut, bool drawLine, float range)
{
    // Such a range returns before anything changes, so the points and the line of the last check
    // remain.
    if (range < 0.5f || range > 100) return false;
    if (!wayPointSearchResultLine)
        if (SceneObject* line = UIUtility::Instantiate(pointRoot, "Editor/WayPoint/Prefabs/SearchResultLine.prefab"))
            wayPointSearchResultLine = line->Get<LineRenderer>();
    if (wayPointSearchResultLine) {
        // All events share this line, so a check clears what the one before it drew, even if it
        // draws nothing itself.
        wayPointSearchResultLine->points.clear();
        wayPointSearchResultLine->startWidth = wayPointSearchResultLine->endWidth = 0.2f;
    }

    const Vec3 goal = data.transform.Position();
    data.nearEditWayPointList.clear();
    for (const auto& point : PointList)
        if (point && glm::distance(point->transform.Position(), goal) < range)
            data.nearEditWayPointList.emplace_back(&point->object);
    // Takes the first point in the order of PointList that has a direct way, which needn't be the
    // nearest.
    const auto direct = std::ranges::find_if(data.nearEditWayPointList,
        [goal](const auto& point) { return WayPointSystem::IsDirect(point->transform.Position(), goal); });
    const bool isReached = direct != data.nearEditWayPointList.end();
    data.reachedPoint = isReached ? *direct : nullptr;
    if (isReached && drawLine && wayPointSearchResultLine) {
        const Vec3 lift = upAxis * 0.5f;
        wayPointSearchResultLine->points = {data.reachedPoint->transform.Position() + lift, goal + lift};
    }
    if (logOut)
        Log(isReached ? LogKind::Info : LogKind::Warning,
            Format(isReached ? "{0} can be reached" : "{0} can't be reached from a way point within {1}",
                data.object.name, range));
    return isReached;
}

BlockEventGenerator::Events BlockEventGenerator::CheckAllNPCReachable()
{
    Events unreached;
    for (const auto& unit : m_UnitEventList)
        if (!unit->OnCheckWaypoint(*unit, true, false, BlockEventData::mapRouteSearchRange)) unreached.push_back(unit);
    return unreached;
}

Vec2 BlockEventGenerator::TransformWorldPosToLocalPos(const Transform& localTransfom, Vec3 targetWorldPos)
{
    const Vec3 way = targetWorldPos - localTransfom.Position(), front = localTransfom.Forward();
    // Height is ignored, and scale isn't applied. For an object that looks along x, ahead is (1,
    // 0, 0), and a target at (3, 0, 4) from it gives x = 3 * 0 - 4 * 1 = -4 and y = 3 * 1 + 4 * 0
    // = 3.
    const Vec3 ahead = Normalized(Vec3(front.x, 0, front.z));
    return {way.x * ahead.z - way.z * ahead.x, way.x * ahead.x + way.z * ahead.z};
}

bool BlockEventGenerator::CheckFishSpawnReachable(const BlockEventData& fish, bool logOut, bool forceCheckAllSpot) const
{
    const float line = GameSettingsHelper::FishingLineRange, around = GameSettingsHelper::FishingSpawnRange;
    std::string spots;
    for (const auto& spot : m_EventlocationList) {
        if (spot->m_EventType != enum_event_type::fishing_spot) continue;
        const Vec3 scale = spot->transform.LocalScale();
        const Vec2 half = Vec2(scale.x, scale.z) + around;
        const Vec2 place = glm::abs(TransformWorldPosToLocalPos(spot->transform, fish.transform.Position()));
        // Measures along the ground from the fish to the spot's rectangle, which is widened by
        // around; abs lets one corner stand for all four. If half is (5, 5) and the fish is at (8,
        // 9), (3, 4) remains, so the distance is 5 and line must be greater. Inside the rectangle
        // the distance is 0.
        if (glm::length(glm::max(place - half, Vec2(0))) >= line) continue;
        // The leading space makes the text non-empty once a spot is found, so it also serves as
        // the result.
        spots += " " + spot->object.name;
        if (!forceCheckAllSpot) break;
    }
    if (logOut)
        Log(spots.empty() ? LogKind::Warning : LogKind::Info,
            fish.object.name +
                (spots.empty() ? " can't be reached from a fishing spot" : " can be reached from" + spots));
    return !spots.empty();
}

BlockEventGenerator::Events BlockEventGenerator::CheckAllFishSpawnReachable()
{
    Events unreached;
    for (const auto& spawn : m_EventlocationList)
        if (spawn->OncheckFishSpawnReachable && !spawn->OncheckFishSpawnReachable(*spawn, true, false))
            unreached.push_back(spawn);
    return unreached;
}

// Lists the servers' folders, from which the author chooses.

namespace {

// Parents come before their subfolders, as in battle/a, battle/a/b, battle/c, so one index can
// select a folder at any depth.
void ListAllBelow(const std::filesystem::path& folder, std::vector<std::string>& paths)
{
    for (const std::string& name : FoldersIn(folder)) {
        paths.push_back((folder / name).string());
        ListAllBelow(folder / name, paths);
    }
}

/// An empty element if the index is out of range.
template <class T> T At(const std::vector<T>& list, int index)
{
    // The empty result allows nested calls: an invalid country gives an empty list, in which any
    // area index is out of range too.
    return index >= 0 && std::cmp_less(index, list.size()) ? list[static_cast<std::size_t>(index)] : T();
}

} // namespace

// Equal indices belong together in the lists of countries, areas and blocks, so other folders are
// removed from the countries before the loop. This may run only once for an object, because all
// lists but that of the countries are appended to.
void BlockEventGenerator::ListFolders()
{
    const std::filesystem::path root = absolute(ServerResourceFolder());
    ListAllBelow(root / "battle", m_BattleSubDirectoryNameArray);
    m_AbsoluteAreaPath = root / "areas";
    m_AbsoluteGlobalAreaPathArray = FoldersIn(m_AbsoluteAreaPath);
    std::erase_if(m_AbsoluteGlobalAreaPathArray, [](const auto& name) { return !name.starts_with("country"); });
    for (const std::string& country : m_AbsoluteGlobalAreaPathArray) {
        const Names& areas = m_AbsoluteLocalAreaPathArray.emplace_back(FoldersIn(m_AbsoluteAreaPath / country));
        auto& blocks = m_AbsoluteBlockPathArray.emplace_back();
        for (const std::string& area : areas) blocks.push_back(FoldersIn(m_AbsoluteAreaPath / country / area));
    }
}

std::filesystem::path BlockEventGenerator::BattleFolder() const
{
    const std::string chosen = At(m_BattleSubDirectoryNameArray, m_BattleSelectDirectoryIndex);
    // Without a valid choice, the battle folder itself is used.
    return chosen.empty() ? absolute(ServerResourceFolder()) / "battle" : std::filesystem::path(chosen);
}

void BlockEventGenerator::PathIndexCheck()
{
    // An index of 5 becomes 2 in a list of three and 0 in an empty one, for which At gives an
    // empty name. The area comes first because the list of blocks depends on it.
    const auto lower = [](Field<int>& index, const Names& names) {
        index = std::min<int>(index, std::max(0, static_cast<int>(names.size()) - 1));
    };
    lower(m_AbsoluteLocalAreaPathIndex, At(m_AbsoluteLocalAreaPathArray, m_AbsoluteGlobalAreaPathIndex));
    lower(m_AbsoluteBlockPathIndex,
        At(At(m_AbsoluteBlockPathArray, m_AbsoluteGlobalAreaPathIndex), m_AbsoluteLocalAreaPathIndex));
}

std::string BlockEventGenerator::CurrentAbsoluteGlobalAreaPath()
{
    return At(m_AbsoluteGlobalAreaPathArray, m_AbsoluteGlobalAreaPathIndex);
}
BlockEventGenerator::Names BlockEventGenerator::CurrentAbsoluteLocalAreaPathArray()
{
    // The country may have changed since the last call, so the indices are adjusted before its
    // list is handed out.
    PathIndexCheck();
    return At(m_AbsoluteLocalAreaPathArray, m_AbsoluteGlobalAreaPathIndex);
}
std::string BlockEventGenerator::CurrentAbsoluteLocalAreaPath()
{
    return At(CurrentAbsoluteLocalAreaPathArray(), m_AbsoluteLocalAreaPathIndex);
}
BlockEventGenerator::Names BlockEventGenerator::CurrentAbsoluteBlockPathArray()
{
    PathIndexCheck();
    return At(At(m_AbsoluteBlockPathArray, m_AbsoluteGlobalAreaPathIndex), m_AbsoluteLocalAreaPathIndex);
}
std::string BlockEventGenerator::CurrentAbsoluteBlockPath()
{
    return At(CurrentAbsoluteBlockPathArray(), m_AbsoluteBlockPathIndex);
}

} // namespace yondel
