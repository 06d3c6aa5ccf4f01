#pragma once
#include "tools/maps/block_events/block_event_data.h"
#include "tools/maps/way_points/edit_way_point.h"

#include "engine/object_template.h"

#include <filesystem>

namespace yondel {

enum class BlockEventEditType : std::int32_t { Eventlocation, UnitEvent, BattleEnemyData };
enum class ShowLabelNameType : std::int32_t { NONE, UNIT_EVENT, EVENTLOCATION, ALL };

/// Holds the block events of the scene in which they are placed, checks that players can get to them, and writes them
/// for the servers. Only one lives at a time.
class BlockEventGenerator final : public YondelBehaviour {
public:
    using Events = std::vector<Ref<BlockEventData>>;
    using Names = std::vector<std::string>;

    static const Ref<BlockEventGenerator>& Instance() { return instance; }

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

    // The records by kind, and what new ones are put under.
    Events m_UnitEventList, m_EventlocationList, m_BattleEnemyDataList, m_BattleFormationDataList;
    Field<Ref<Transform>> m_UnitEventTransform{"m_UnitEventTransform"},
        m_EventlocationTransform{"m_EventlocationTransform"}, m_BattleEnemyDataTransform{"m_BattleEnemyDataTransform"};
    /// None for what is no kind.
    Events* ListOf(BlockEventType kind);
    /// None for formations.
    Transform* ParentOf(BlockEventType kind) const;
    /// Into the list of its kind, once.
    void AddEventList(BlockEventData& _blockEventData);
    void RemoveEvent(const BlockEventData& event);
    /// A new one. It enters its list in the next frame.
    BlockEventData& MakeEvent(BlockEventType kind);
    Field<Vec3> m_CreateEventLocationScale{"m_CreateEventLocationScale", Vec3(2, 1, 2)};

    // What the author looks at.
    Field<Ref<Camera>> m_UICamera{"m_UICamera"}; // of the name labels
    Field<BlockEventEditType> m_BlockEventEditType{"m_BlockEventEditType"};
    Field<ShowLabelNameType> m_ShowLabelNameType{"m_ShowLabelNameType", ShowLabelNameType::ALL};
    std::function<void()> BlockEventGeneratorUpdate; // in each frame
    bool IsShowWayPointObject() const { return m_IsShowWayPointObject; }
    void SetIsShowWayPointObject(bool show);
    void UpdateWayPointVisibleStatus();
    bool IsShowRay() const { return m_IsShowRay; }
    void SetIsShowRay(bool show);
    /// Of the map m_LoadMapCode.
    void UpdateRayVisibleStatus();

    // The map.
    Field<std::uint32_t> m_LoadMapCode{"m_LoadMapCode", 2001101};
    Field<int> m_LoadBGMCode{"m_LoadBGMCode"};
    Field<Ref<SceneObject>> pointRoot{"pointRoot"};
    Field<Template<EditWayPoint>> pointTemplate{"pointTemplate"};
    Field<Template<EditWayLine>> lineTemplate{"lineTemplate"};
    std::vector<Ref<EditWayPoint>> PointList;
    std::vector<Ref<EditWayLine>> LineList;
    Ref<LineRenderer> wayPointSearchResultLine;

    // These answer whether players can get there.
    /// Straight from a way point that is nearer than `range`, 0.5 to 100. Notes the way points that are near, and the
    /// one found.
    bool CheckEventLocationReachable(BlockEventData& data, bool logOut, bool drawLine, float range);
    /// Answers those to which nobody can get.
    Events CheckAllNPCReachable();
    /// By the line that is cast from a fishing spot. With `forceCheckAllSpot` the log names all such spots.
    bool CheckFishSpawnReachable(const BlockEventData& fish, bool logOut, bool forceCheckAllSpot) const;
    Events CheckAllFishSpawnReachable();
    /// How far to the side and ahead a place lies, as the object faces on the ground.
    static Vec2 TransformWorldPosToLocalPos(const Transform& localTransfom, Vec3 targetWorldPos);

    /// Writes what the map has: its file of events, from which LoadEvents makes them again, and the lines for the
    /// servers, which only change when all records can be exported. False, with a log line, when something is not
    /// written.
    bool SaveEvents();
    /// In place of those that there are. False, with a log line, when the file can't be read.
    bool LoadEvents();
    std::filesystem::path EventFile() const;

    // The servers' folders: those of a block, by country and local area, and those of battles.
    Field<int> m_AbsoluteGlobalAreaPathIndex{"m_AbsoluteGlobalAreaPathIndex"},
        m_AbsoluteLocalAreaPathIndex{"m_AbsoluteLocalAreaPathIndex"},
        m_AbsoluteBlockPathIndex{"m_AbsoluteBlockPathIndex"},
        m_BattleSelectDirectoryIndex{"m_BattleSelectDirectoryIndex"};
    std::filesystem::path m_AbsoluteAreaPath;
    Names m_AbsoluteGlobalAreaPathArray;
    std::vector<Names> m_AbsoluteLocalAreaPathArray;
    std::vector<std::vector<Names>> m_AbsoluteBlockPathArray;
    Names m_BattleSubDirectoryNameArray; // full paths
    /// Chooses the last one where the chosen one is too high.
    void PathIndexCheck();
    // The chosen ones; empty where there are none.
    std::string CurrentAbsoluteGlobalAreaPath();
    std::string CurrentAbsoluteLocalAreaPath();
    Names CurrentAbsoluteLocalAreaPathArray();
    std::string CurrentAbsoluteBlockPath();
    Names CurrentAbsoluteBlockPathArray();
    /// The chosen one, or while the servers have none, the one that these numbers name.
    std::filesystem::path BlockFolder();
    Field<int> m_GlobalAreaNumber{"m_GlobalAreaNumber"}, m_LocalArea{"m_LocalArea", 1},
        m_LocalAreaNumber{"m_LocalAreaNumber"}, m_BlockArea{"m_BlockArea"};
    std::filesystem::path BattleFolder() const;
    Field<std::string> m_BattleEnemyDataFileName{"m_BattleEnemyDataFileName", "enemies"};

    /// While it is set, new records keep their ids.
    bool m_IsImport = false;
    /// For one frame.
    void ImportFlagControl() { StartRoutine(ImportFlag()); }

private:
    static inline Ref<BlockEventGenerator> instance;

    Routine ImportFlag();
    void ListFolders();

    Field<Template<SceneObject>> cameraRootTemplate{"cameraRootTemplate"},
        debugMainObjectTemplate{"debugMainObjectTemplate"}, effectRootTemplate{"effectRootTemplate"};
    Field<Template<BlockEventData>> locationTemplate{"locationTemplate"};
    Field<Ref<SceneObject>> m_CameraRoot{"m_CameraRoot"};
    Field<bool> m_IsShowWayPointObject{"m_IsShowWayPointObject", true}, m_IsShowRay{"m_IsShowRay"};
};

} // namespace yondel
