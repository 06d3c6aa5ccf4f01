#pragma once
#include "tools/maps/block_events/block_event_data.h"
#include "tools/maps/way_points/edit_way_point.h"

#include "engine/object_template.h"

#include <filesystem>

namespace yondel {

enum class BlockEventEditType : std::int32_t { Eventlocation, UnitEvent, BattleEnemyData };
enum class ShowLabelNameType : std::int32_t { NONE, UNIT_EVENT, EVENTLOCATION, ALL };

/// Holds the block events of a scene, checks whether players can reach them, and exports them for the servers. There is
/// at most one generator at a time.
class BlockEventGenerator final : public YondelBehaviour {
public:
    using Events = std::vector<Ref<BlockEventData>>;
    using Names = std::vector<std::string>;

    static const Ref<BlockEventGenerator>& Instance() { return instance; }

    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

    // The records by kind, and the parents of new ones.
    Events m_UnitEventList, m_EventlocationList, m_BattleEnemyDataList, m_BattleFormationDataList;
    Field<Ref<Transform>> m_UnitEventTransform{"m_UnitEventTransform"},
        m_EventlocationTransform{"m_EventlocationTransform"}, m_BattleEnemyDataTransform{"m_BattleEnemyDataTransform"};
    /// The list for records of this kind; null for an invalid kind.
    Events* ListOf(BlockEventType kind);
    /// The parent of new records of this kind; null for formations.
    Transform* ParentOf(BlockEventType kind) const;
    /// Adds the record to the list of its kind unless it is there already.
    void AddEventList(BlockEventData& _blockEventData);
    void RemoveEvent(const BlockEventData& event);
    /// Makes a new record, which enters its list in the next frame.
    BlockEventData& MakeEvent(BlockEventType kind);
    Field<Vec3> m_CreateEventLocationScale{"m_CreateEventLocationScale", Vec3(2, 1, 2)};

    // What the editor's view shows to the author.
    Field<Ref<Camera>> m_UICamera{"m_UICamera"}; // draws the name labels
    Field<BlockEventEditType> m_BlockEventEditType{"m_BlockEventEditType"};
    Field<ShowLabelNameType> m_ShowLabelNameType{"m_ShowLabelNameType", ShowLabelNameType::ALL};
    std::function<void()> BlockEventGeneratorUpdate; // called in each frame
    bool IsShowWayPointObject() const { return m_IsShowWayPointObject; }
    void SetIsShowWayPointObject(bool show);
    void UpdateWayPointVisibleStatus();
    bool IsShowRay() const { return m_IsShowRay; }
    void SetIsShowRay(bool show);
    /// Shows or hides the ray-blocking parts of the map m_LoadMapCode.
    void UpdateRayVisibleStatus();

    // The map of the events.
    Field<std::uint32_t> m_LoadMapCode{"m_LoadMapCode", 2001101};
    Field<int> m_LoadBGMCode{"m_LoadBGMCode"};
    Field<Ref<SceneObject>> pointRoot{"pointRoot"};
    Field<Template<EditWayPoint>> pointTemplate{"pointTemplate"};
    Field<Template<EditWayLine>> lineTemplate{"lineTemplate"};
    std::vector<Ref<EditWayPoint>> PointList;
    std::vector<Ref<EditWayLine>> LineList;
    Ref<LineRenderer> wayPointSearchResultLine;

    // These functions check whether players can reach events. True if a way point nearer than `range`, which must be
    // from 0.5 to 100, has a free straight line to the event. Stores the way points in range and the one found in
    // `data`.
    bool CheckEventLocationReachable(BlockEventData& data, bool logOut, bool drawLine, float range);
    /// Returns the NPCs and monsters that players can't reach.
    Events CheckAllNPCReachable();
    /// Whether a line cast from a fishing spot can reach the fish. With `forceCheckAllSpot` the log names all such
    /// spots.
    bool CheckFishSpawnReachable(const BlockEventData& fish, bool logOut, bool forceCheckAllSpot) const;
    Events CheckAllFishSpawnReachable();
    /// The position relative to an object: x to its side, y ahead of it along the ground.
    static Vec2 TransformWorldPosToLocalPos(const Transform& localTransfom, Vec3 targetWorldPos);

    /// Writes the map's events twice: to the authors' file, which LoadEvents reads, and as lines for the servers. The
    /// servers' files only change if all records can be exported. False, with an error in the log, if anything wasn't
    /// written.
    bool SaveEvents();
    /// Replaces the present events by the file's, or by none if there is no file. False, with an error in the log, if
    /// the file isn't valid.
    bool LoadEvents();
    std::filesystem::path EventFile() const;

    // The servers' folders for blocks, by country and local area, and for battles.
    Field<int> m_AbsoluteGlobalAreaPathIndex{"m_AbsoluteGlobalAreaPathIndex"},
        m_AbsoluteLocalAreaPathIndex{"m_AbsoluteLocalAreaPathIndex"},
        m_AbsoluteBlockPathIndex{"m_AbsoluteBlockPathIndex"},
        m_BattleSelectDirectoryIndex{"m_BattleSelectDirectoryIndex"};
    std::filesystem::path m_AbsoluteAreaPath;
    Names m_AbsoluteGlobalAreaPathArray;
    std::vector<Names> m_AbsoluteLocalAreaPathArray;
    std::vector<std::vector<Names>> m_AbsoluteBlockPathArray;
    Names m_BattleSubDirectoryNameArray; // full paths
    /// Lowers the indices of the local area and the block to the last entry if they are greater.
    void PathIndexCheck();
    // The selected entries, and the lists from which they are chosen; empty if there are none.
    std::string CurrentAbsoluteGlobalAreaPath();
    std::string CurrentAbsoluteLocalAreaPath();
    Names CurrentAbsoluteLocalAreaPathArray();
    std::string CurrentAbsoluteBlockPath();
    Names CurrentAbsoluteBlockPathArray();
    /// The selected folder. If the servers have no folders yet, the one that the numbers below name.
    std::filesystem::path BlockFolder();
    Field<int> m_GlobalAreaNumber{"m_GlobalAreaNumber"}, m_LocalArea{"m_LocalArea", 1},
        m_LocalAreaNumber{"m_LocalAreaNumber"}, m_BlockArea{"m_BlockArea"};
    std::filesystem::path BattleFolder() const;
    Field<std::string> m_BattleEnemyDataFileName{"m_BattleEnemyDataFileName", "enemies"};

    /// While this is true, new records keep their ids.
    bool m_IsImport = false;
    /// Sets m_IsImport for one frame.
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
