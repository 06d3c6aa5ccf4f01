#pragma once
#include "core/common.h"
#include "protocol/enums.h"

#include "engine/component.h"

#include <functional>

namespace engine {
class MeshRenderer;
}

namespace yondel {

class BlockEventGenerator;
class BoxController;
class ModelBase;
class SkillEditorUI_LableController;

enum class BlockEventType : std::int32_t { LOCATION, CHARACTER, MONSTER, BATTLE, BATTLE_FORMATION };
enum class BlockEventShareType : std::int32_t { PRIVATE, PUBLIC };

/// What an author enters about an object that the servers place in a block.
struct BlockEventRecord {
    std::string m_Comment; // may have several lines
    BlockEventType m_BlockEventType{};
    protocol::enum_blockrect_type::type m_BlockRectType{};
    std::uint64_t m_UniqueID = 0; // for an enemy in battle, the code of the monster or character
    int m_GroupID = 0, m_TypeID = 0, m_QuestID = 0, m_Level = 0; // the type is the code of a field NPC
    std::string m_UnitName = "Default", m_AI_FileName;
    bool m_TapMode = true;
    int m_AttachInformationID = 0, m_PopInformationID = 0, m_EventIndex = 0;
    bool m_IsActive = true;
    protocol::enum_event_type::type m_EventType{};
    int m_EffectID = 0;
    float m_Incidence = 0;
    int m_TableID = 0, m_DestinationID = 0, m_BlockID = 0, m_AreaID = 0;
    std::string m_BackGameObjectName; // appended to the scene object's name
    float m_MapHitCheckFixPos = 0.3f; // height above the ground at which the object is placed
    std::uint32_t m_ActionFileID = 0;
    bool m_IsCommentOut = false;
    int m_WallID = 0;
    bool m_IsLockUniqueID = false;
    int m_Count = 0;
    BlockEventShareType m_BlockEventShareType{};
    protocol::enum_battleobject_attribute::type m_BattleoOjectAttribute{};
    int m_SeID = 0; // sound that plays when the event moves the player to another area or block

    void Fields(auto& f)
    {
        f("m_Comment", m_Comment), f("m_BlockEventType", m_BlockEventType), f("m_BlockRectType", m_BlockRectType);
        f("m_UniqueID", m_UniqueID), f("m_GroupID", m_GroupID), f("m_TypeID", m_TypeID), f("m_QuestID", m_QuestID);
        f("m_Level", m_Level), f("m_UnitName", m_UnitName), f("m_AI_FileName", m_AI_FileName);
        f("m_TapMode", m_TapMode), f("m_AttachInformationID", m_AttachInformationID);
        f("m_PopInformationID", m_PopInformationID), f("m_EventIndex", m_EventIndex), f("m_IsActive", m_IsActive);
        f("m_EventType", m_EventType), f("m_EffectID", m_EffectID), f("m_Incidence", m_Incidence);
        f("m_TableID", m_TableID), f("m_DestinationID", m_DestinationID), f("m_BlockID", m_BlockID);
        f("m_AreaID", m_AreaID), f("m_BackGameObjectName", m_BackGameObjectName);
        f("m_MapHitCheckFixPos", m_MapHitCheckFixPos), f("m_ActionFileID", m_ActionFileID);
        f("m_IsCommentOut", m_IsCommentOut), f("m_WallID", m_WallID), f("m_IsLockUniqueID", m_IsLockUniqueID);
        f("m_Count", m_Count), f("m_BlockEventShareType", m_BlockEventShareType);
        f("m_BattleoOjectAttribute", m_BattleoOjectAttribute), f("m_SeID", m_SeID);
    }
    std::string EventTypeExportString() const; // In capitals, as in the servers' files.
};

class BlockEventData;

/// A block event with its position, as it is stored in the authors' files. Only the members that the Fields function of
/// its kind lists are stored.
struct BlockEventSnapshot : BlockEventRecord {
    Ref<BlockEventData> m_TargetBlockEventData;
    double m_PositionX = 0, m_PositionY = 0, m_PositionZ = 0, m_RotationY = 0, m_ScaleX = 0, m_ScaleY = 0, m_ScaleZ = 0;

protected:
    void PlaceFields(auto& f)
    {
        f("m_PositionX", m_PositionX), f("m_PositionY", m_PositionY), f("m_PositionZ", m_PositionZ);
        f("m_RotationY", m_RotationY), f("m_ScaleX", m_ScaleX), f("m_ScaleY", m_ScaleY), f("m_ScaleZ", m_ScaleZ);
    }
    void TakeTarget();
    void PlaceTarget(BlockEventData& target) const;
};

/// A character or monster of the field.
struct UnitEventJsonData : BlockEventSnapshot {
    void Fields(auto& f)
    {
        f("m_Comment", m_Comment), f("m_BlockEventType", m_BlockEventType), PlaceFields(f);
        f("m_UniqueID", m_UniqueID), f("m_GroupID", m_GroupID), f("m_TypeID", m_TypeID), f("m_QuestID", m_QuestID);
        f("m_Level", m_Level), f("m_UnitName", m_UnitName), f("m_AI_FileName", m_AI_FileName);
        f("m_TapMode", m_TapMode), f("m_AttachInformationID", m_AttachInformationID);
        f("m_PopInformationID", m_PopInformationID), f("m_EventIndex", m_EventIndex), f("m_Count", m_Count);
        f("m_EventType", m_EventType), f("m_BackGameObjectName", m_BackGameObjectName);
        f("m_ActionFileID", m_ActionFileID), f("m_IsCommentOut", m_IsCommentOut);
        f("m_IsLockUniqueID", m_IsLockUniqueID);
    }
    void Update() { TakeTarget(); }
    /// Applies this snapshot to `target`, and names both after the NPC in the master data.
    void BlockEventDataSetting(BlockEventData& target);
};

struct EventlocationJsonData : BlockEventSnapshot {
    void Fields(auto& f)
    {
        f("m_Comment", m_Comment), f("m_BlockEventType", m_BlockEventType), PlaceFields(f);
        f("m_BlockRectType", m_BlockRectType), f("m_UniqueID", m_UniqueID), f("m_QuestID", m_QuestID);
        f("m_IsActive", m_IsActive), f("m_EventType", m_EventType), f("m_EffectID", m_EffectID);
        f("m_Incidence", m_Incidence), f("m_TableID", m_TableID), f("m_DestinationID", m_DestinationID);
        f("m_BlockID", m_BlockID), f("m_AreaID", m_AreaID), f("m_BackGameObjectName", m_BackGameObjectName);
        f("m_IsCommentOut", m_IsCommentOut), f("m_WallID", m_WallID);
        f("m_BlockEventShareType", m_BlockEventShareType), f("m_SeID", m_SeID), f("m_Count", m_Count);
    }
    /// Copies the event's present values, and colours the location's box by the kind of its event.
    void Update();
    void BlockEventDataSetting(BlockEventData& target);
};

struct BattleEnemyJsonData : BlockEventSnapshot {
    void Fields(auto& f)
    {
        f("m_Comment", m_Comment), PlaceFields(f), f("m_UniqueID", m_UniqueID), f("m_GroupID", m_GroupID);
        f("m_Level", m_Level), f("m_AI_FileName", m_AI_FileName);
        f("m_BattleoOjectAttribute", m_BattleoOjectAttribute);
    }
    void Update() { TakeTarget(); }
    void BlockEventDataSetting(BlockEventData& target);
};

/// A block event as its author places it in a scene.
class BlockEventData final : public Component, public BlockEventRecord {
public:
    static constexpr float BoxAlpha = 0.3f;          // the opacity of a location's box
    static constexpr float mapRouteSearchRange = 30; // events are reachable from way points within this range

    BlockEventData();
    ~BlockEventData() override;
    void OnCreate() override;
    /// Adds the event to the generator's lists. Gives it the next free id, except during an import and for enemies and
    /// formations of battles.
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

    Field<Ref<MeshRenderer>> m_MeshRenderer{"m_MeshRenderer"}; // the box of a location
    UnitEventJsonData m_UnitEventJsonData;
    EventlocationJsonData m_EventlocationJsonData;
    BattleEnemyJsonData m_BattleEnemyJsonData;

    /// The event's line for the servers' block event files, after a line with its comment. Empty, with an error in the
    /// log, if a name contains a line break, or a comma that would shift the columns behind it. The name from the
    /// master data is the last column, so it may contain commas.
    std::string ExportString(bool _firstExport) const;
    std::string PositionExportString() const;
    std::string IntRotationY_ExportString() const;
    std::string ScaleExportString() const;
    std::string BlockRectTypeExportString() const;
    std::string BlockEventTypeExportString() const { return "LOCATION"; } // the servers expect this for every kind

    static std::string ToJson(const BlockEventData& _blockEventdata);
    /// Makes the event on a new object in the current scene. Throws Error(Format) if the text isn't valid JSON.
    static BlockEventData& FromJson(std::string_view _json);

    /// Names the scene object after the event's kind, ids and names.
    void UpdateObjectName();

    // The author's operations.
    /// Makes m_NumberOfCopies copies at random positions in an area around the event.
    void CopyCreate();
    int m_NumberOfCopies = 1;
    Vec3 m_CopyArrangementOffsetArea{1};
    bool m_IsOpenCopyMenu = false; // the area for the copies is shown
    /// Names a field NPC or monster after its row in the master data, and then shows the event's character. With
    /// `isBackName` the name is also appended to that of the scene object.
    void MakeModel(bool isBackName);
    /// Shows the character without changing any names.
    void ShowModel();
    Field<Ref<SceneObject>> m_ModelObject{"m_ModelObject"};
    /// Shows the effect of a location, if it has one.
    void CreateEffect();
    Field<Ref<SceneObject>> m_EffectObject{"m_EffectObject"};
    /// Moves the event down to the ground.
    void MapHitCheck();

    Ref<SkillEditorUI_LableController> m_NameUI;
    // The generator sets these checks, and stores their results below.
    std::function<bool(BlockEventData&, bool logOut, bool drawLine, float range)> OnCheckWaypoint;
    std::function<bool(const BlockEventData&, bool logOut, bool forceCheckAllSpot)> OncheckFishSpawnReachable;
    std::vector<Ref<SceneObject>> nearEditWayPointList;
    Ref<SceneObject> reachedPoint;

private:
    void MakeNameUI(const BlockEventGenerator* editor);
    bool IsNameShown(const BlockEventGenerator& editor) const;
    void UpdateSnapshot();
    void ShowCopyArea();
    std::shared_ptr<ModelBase> FindModel() const;
    Routine LoadModel(std::shared_ptr<ModelBase> model);
    Running modelLoad;
    Ref<BoxController> copyArea;
};

} // namespace yondel
