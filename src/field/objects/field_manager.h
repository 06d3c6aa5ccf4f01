#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "field/objects/attach_field_manager_info.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/date_time.h"
#include "engine/event.h"
#include "engine/math.h"
#include "engine/routine.h"

#include <any>
#include <map>
#include <set>

namespace engine {
class SceneObject;
}

namespace yondel {

class AutoMoveWatch;
class CharacterInventoryInfo;
class CharacterObjectCache;
class CharacterObjectRootController;
class FieldBattles;
class FieldInput;
class FieldLabels;
class FieldMessages;
class FieldObjectData;
class FieldObjectLoader;
class FieldTouches;
class MobFieldData;
class ObjectPoolManager;
class SelfPlayerFieldData;
class ServantFieldData;
class YondelBodyInventoryInfo;
class YondelFieldData;
class YondelMana;
class YondelObjectData;
struct BlockRectInfo;

/// Keeps all that stands in the field, and is the door to what is done with it; the classes of manager/ do that work.
/// What players say goes to ChatLogModel by itself, and what the server tells of a player to PlayerInformation.
class FieldManager : public ManagerBase<FieldManager> {
public:
    FieldManager();
    ~FieldManager();

    // The scene's calls, as it enters areas, blocks and battles.

    void InitializeManager();
    void FinalizeManager();
    void OnUpdate();
    void OnInitializeAreaImmediatelyFollowing();
    void OnInitializeArea();
    void OnInitializeAreaLoadEnd();
    void OnFinishInitializeArea();
    void OnAreaBlockChange();
    void OnBlockMove(std::uint32_t block);
    void OnAreaBlockChangeLoadEnd() { OnInitializeAreaLoadEnd(); }
    void OnFinishAreaBlockChange();
    void OnFinalizeArea();
    void OnInitializeBattleImmediatelyFollowing();
    void OnInitializeYondelBattleImmediatelyFollowing() { OnInitializeBattleImmediatelyFollowing(); }
    void OnClearGameCaches();
    /// After a lost battle, if the server has asked for it.
    void ShowInformationWindow();
    bool IsFieldLoading() const { return isFieldLoading; }
    Event<> OnFinishInAreaChange;

    AttachFieldManagerInfo ManagerInfo;
    Ref<SceneObject> FieldObjectRoot;
    Ref<CharacterObjectRootController> characterRoot;
    void SetCharacterRootScale(Vec3 scale);
    void SetCharacterRootLocalPosition(Vec3 position);

    // Who is there.

    template <class T> using ById = std::map<std::uint32_t, Ref<T>>;
    ById<FieldObjectData> CharacterList;
    // By the id of the player whom they follow.
    ById<YondelFieldData> YondelList;
    ById<ServantFieldData> ServantList;
    /// States that came before their object.
    std::map<std::uint32_t, blockobject_change_state_struct> UnusedNewStateList;
    FieldObjectData* GetFieldData(std::uint32_t objectId) const;
    /// None also for one that is about to be deleted.
    FieldObjectData* GetStayingFieldData(std::uint32_t objectId) const;
    YondelFieldData* GetYondel(std::uint32_t ownerId) const;
    MobFieldData* GetMobFieldData(std::uint32_t npcIndex) const;
    /// None when the nearest post has no warp point.
    Row<WarpPointData> GetNearYondelPost(Vec3 origin) const;
    Event<FieldObjectData&> OnAddObject, OnDeleteObject;
    /// One of EventActionName, with what it is about.
    Event<std::string_view, const std::any&> NotifyFieldUIEvent;

    // Making them. What is not built at once comes by and by, when the player is in control.

    /// False when his model can't be made; that has been reported as an error of loading.
    RoutineOf<bool> CreateAreaBlockSelf(field_self_playerinformation_struct info);
    /// Disabled, and in a blank model at first. `onLoaded` is told whether the real one has come.
    SelfPlayerFieldData& CreateSelfPlayer(
        const field_self_playerinformation_struct& info, std::function<void(bool)> onLoaded = {}, bool waitLoad = true);
    /// The one that he has, a new one, or none.
    RoutineOf<Ref<YondelFieldData>> CreateSelfYondel(field_self_yondel_information_struct info);
    /// Models are shown by their distance from `rangeTarget`.
    Routine CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent = false);
    Routine CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars);
    void CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& players);
    /// One without an id, or with one that is taken, is kept aside until the area ends.
    void AddCharacterList(std::uint32_t objectId, FieldObjectData& data);
    void AddYondelList(std::uint32_t ownerId, YondelFieldData& data);
    void AddServantList(std::uint32_t ownerId, ServantFieldData& data);
    void SetPlayerLayer(std::uint32_t objectId);
    void SetMobLayer();

    // Removing them, with those who follow them, in the next update.

    void RequestDestoryCharacter(std::uint32_t objectId);
    void RequestDestoryCharacters(bool self = true, bool otherPlayer = true, bool mob = true, bool npc = true);
    /// Also one that is still being made.
    void BlockRemoveObject(std::uint32_t objectId);
    void UpdateRequestedDelete();
    void DestroyYondel(std::uint32_t ownerId);
    void DestroyServant(std::uint32_t ownerId);
    void DeleteFieldBlockObjectUI();

    // Models that wait to be shown again.

    static bool UseMobPoolManager();
    std::shared_ptr<ObjectPoolManager> ObjectPoolControl; // none while that is off
    std::shared_ptr<CharacterObjectCache> ObjectCache;
    SceneObject* GetPoolObject(std::uint64_t id);
    /// False: the caller destroys it.
    bool StackPoolObject(std::uint64_t id, SceneObject& object);

    // The player.

    Ref<SelfPlayerFieldData> Self; // none before he is in the field
    std::uint32_t SelfObjectID = 0;
    int SelfTeamID = 0;
    std::vector<boost_struct> SelfBoosts;
    static bool IsSelfObjectID(std::uint32_t id) { return GetInstance() && GetInstance()->SelfObjectID == id; }
    static bool IsMyTeammate(int team) { return GetInstance() && GetInstance()->SelfTeamID == team; }
    /// A dungeon's leader goes before that of the team in use.
    static Shared<CharacterInventoryInfo> FormationLeaderCharacterInfo();
    static Shared<CharacterInventoryInfo> GetCurrentLeaderInfo();
    static Row<LeaderSkillData> ActiveLeaderSkill();
    static bool CanUseLeaderSkill() { return FormationLeaderCharacterInfo() != nullptr; }
    /// Tells the server, also when nothing has changed.
    void UpdateBattlePower();
    /// The party's, by which the names of monsters are coloured.
    void UpdateTotalBattlePower();
    void UpdateSlotShowState();
    void SetEnableSelfCollider(bool enable);
    void RequestEmotion(const EmotionTableData& emotionData);
    /// Asks whether he wants to leave the dungeon, war or enigma.
    static void ExitSpecialArea(std::function<void()> onNoAction = {});
    Event<> NotifyResetSelfModel, NotifyUpdateBattlePower;
    Event<std::uint32_t> OnDramaFinished;

    // His yondel.

    YondelFieldData* SelfYondelFieldData() const { return GetYondel(SelfObjectID); }
    static std::uint32_t YondelBodySerial();
    static bool HasYondel() { return YondelBodySerial() != 0; }
    static Shared<YondelBodyInventoryInfo> YondelBodyInfo();
    static void SendRequestYondelEquip(std::uint32_t serial);
    static void SendRequestYondelPartsEquip(const std::vector<setting_yondel_parts_struct>& requestParts);
    static void SendRequestYondelExterior(
        std::uint64_t bodyCode, std::uint64_t coverCode, const std::vector<equip_yondel_parts_struct>& requestParts);
    static void SendRequestYondelCover(std::uint64_t itemCode);
    static void SendRequestYondelPartsInvisbile(std::uint32_t serial, std::uint32_t invisible);
    Event<YondelFieldData&> NotifyUpdateSelfYondel;
    /// Body, level, cover and parts.
    Event<std::uint64_t, std::uint32_t, std::uint64_t, const std::vector<equip_yondel_parts_struct>&>
        NotifyResetUIYondelModel;
    Event<const YondelMana&> NotifyUpdateYondelMana;
    Event<SelfPlayerFieldData&> NotifyUpdateYondelExp;
    Event<const std::vector<yondel_facility_diff_struct>&> NotifyUpdateYondelFacility;
    Event<> NotifyUpdateYondelBody, NotifyUpdateYondelCover;

    // Moving him. With `clearSwipeInfo` a finger that leads him is forgotten.

    /// `speed` multiplies his own.
    void SendObjectMoveRequest(YondelObjectData& objData, const std::vector<Vec3>& targets, float speed);
    void SendObjectMoveStopRequest(YondelObjectData& objData);
    void SendObjectMoveStopRequest(YondelObjectData& objData, Vec3 target, float afterRot);
    /// Ends an auto-move too.
    void SelfMoveStop(bool clearSwipeInfo);
    void SelfMoveStop(Vec3 target, float afterRot, bool clearSwipeInfo);
    static void ForceSelfMoveStop(bool clearSwipeInfo);
    /// Without a word to the server.
    void ClSelfMoveStop(bool clearSwipeInfo);
    void AbortAutopilot();
    void OnTapExpandMap(Vec3 worldPos, bool closeMapIfReachable);
    bool IsBullCharge = false;

    // The screen.

    void InitializeInteractive();
    void FinalizeInteractive();
    void OnUnableInteractiveFromEventSceneCommand(bool unable);
    void OnScreenTapped(SceneObject* ui, Vec2 position);
    void ResetDraggedMoveInfo(bool isStop);
    /// A finger leads him.
    bool IsDirectMove() const;
    /// Whether it has ended, where it began, its direction, and its strength from 0 to 1.
    Event<bool, Vec2, Vec2, float> OnDirectMove;
    void ShowMoveTargetMarkerEffect(Vec3 point);
    void DeleteMoveTargetMarkerEffect();
    bool IsIdle() const;
    void ResetIdleTime() { idleTime = 0; }
    bool IsInFishingMode = false;
    Event<bool> OnEnterLeaveFishingMode;

    // Touching others.

    FieldObjectData* FocusedCharacter() const;
    void SetFocusedCharacter(FieldObjectData* character);
    Event<FieldObjectData*> OnFocusedCharacterUpdate;
    Event<> OnFocusedYondelPost;
    /// Unless a window or a warp is in the way.
    void SendBlockObjectTouch(FieldObjectData& toObject);
    void SendBlockObjectTouchCore(FieldObjectData& toObject);
    /// He has stepped into a place that does something.
    void SendBlockRectTouch(const BlockRectInfo& rectInfo);
    /// No further touch is sent for a while.
    void SetBlockObjectTouchThrough();
    bool IsSendBlockObjectTouch() const;
    /// For a moment after he has entered a block.
    bool IsTouchInvincible() const;
    void MakeFieldMaterialUI(const BlockRectInfo& rectInfo);
    void UpdateFieldMaterialUI(const BlockRectInfo& rectInfo);

    // Battles that go on in the field.

    struct BattleInfo {
        std::uint32_t MobObjectId = 0;
        std::vector<battle_playerinformation_struct> PlayerInfos;
        std::uint32_t RemainingPlayer = 0; // who may still join
    };
    std::map<std::uint32_t, BattleInfo> BattleInfoList; // by monster
    Event<> UpdateMiniMapEffect;                        // one has begun or ended
    enum class VisitMode : std::uint32_t { Join, Watch, Decline };
    static void VisitBattle(VisitMode mode);
    static void SendBattleTeamRegulation(const battleformation_struct& team, std::uint32_t flag);
    void SendBattleMemories(std::uint32_t memoriesCode, const battleformation_struct& team);
    bool IsEndMemoriesBattle = false;
    int MemoriesBattleCategoryIndex = 0;
    static void SendAchievementCheckPlayIrregularDrama(std::uint32_t dramacode, std::uint32_t dramaindex);

    // For each other.
    const std::unique_ptr<FieldLabels> labels;
    const std::unique_ptr<FieldObjectLoader> loader;
    const std::unique_ptr<FieldTouches> touches;
    const std::unique_ptr<FieldInput> input;
    const std::unique_ptr<AutoMoveWatch> autoMove;
    const std::unique_ptr<FieldBattles> battles;
    const std::unique_ptr<FieldMessages> messages;

private:
    void LeaveControl();
    void TakeControl();
    void DestoryCharacter(FieldObjectData& objectData);
    void ClearTrashObjects();
    void UpdateStackCheck(float delta);
    void UpdateCharacterView();
    void UpdateViewOf(FieldObjectData& player);
    void DeleteFieldEffect();
    void OnWarpPostAddNotify(const WarpPointData& data);

    std::set<std::uint32_t> deleteRequestList;
    std::vector<Ref<FieldObjectData>> trashCharacters;
    std::vector<Ref<FieldObjectData>> trashFollowers;
    bool isFieldLoading = false;
    float stackCheckTime = 0, idleTime = 0;
    TimeSpan emotionCoolTime; // of the device's uptime
    int framesSinceViewUpdate = 0;
};

} // namespace yondel
