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
#include <span>

namespace engine {
class SceneObject;
}

namespace yondel {

class AutoMoveWatch;
class CharacterInventoryInfo;
class CharacterObjectCache;
class CharacterObjectRootController;
class EffectTransformController;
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

/// Holds all characters in the field, and is the interface to them; the classes of manager/ do the work. Chat messages
/// are handled by ChatLogModel, and other information about players by PlayerInformation.
class FieldManager : public ManagerBase<FieldManager> {
public:
    FieldManager();
    ~FieldManager();

    // Called by the scene on the way into areas, blocks and battles.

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
    /// Shows advice after a lost battle if the server has requested it.
    void ShowInformationWindow();
    bool IsFieldLoading() const { return isFieldLoading; }
    Event<> OnFinishInAreaChange;

    AttachFieldManagerInfo ManagerInfo;
    Ref<SceneObject> FieldObjectRoot;
    Ref<CharacterObjectRootController> characterRoot;
    void SetCharacterRootScale(Vec3 scale);
    void SetCharacterRootLocalPosition(Vec3 position);

    // The characters in the field.

    template <class T> using ById = std::map<std::uint32_t, Ref<T>>;
    ById<FieldObjectData> CharacterList;
    // Keyed by the id of the player whom they follow.
    ById<YondelFieldData> YondelList;
    ById<ServantFieldData> ServantList;
    /// States that arrived before their object was created.
    std::map<std::uint32_t, blockobject_change_state_struct> UnusedNewStateList;
    FieldObjectData* GetFieldData(std::uint32_t objectId) const;
    /// Null also for an object that is about to be deleted.
    FieldObjectData* GetStayingFieldData(std::uint32_t objectId) const;
    YondelFieldData* GetYondel(std::uint32_t ownerId) const;
    MobFieldData* GetMobFieldData(std::uint32_t npcIndex) const;
    /// The warp point at the nearest warp post; null if that post has none.
    Row<WarpPointData> GetNearYondelPost(Vec3 origin) const;
    Event<FieldObjectData&> OnAddObject, OnDeleteObject;
    /// Passes one of the names in EventActionName, and its argument.
    Event<std::string_view, const std::any&> NotifyFieldUIEvent;

    // Creating characters. Those that aren't created at once follow gradually while the player is in control.

    /// False if the player's model can't be made; that has been reported by FieldScene::OnLoadError.
    RoutineOf<bool> CreateAreaBlockSelf(field_self_playerinformation_struct info);
    /// Returns the current character if it has the same id. A new one is disabled at first, and has an empty model.
    /// `onLoaded` is told whether the real model was loaded.
    SelfPlayerFieldData& CreateSelfPlayer(
        const field_self_playerinformation_struct& info, std::function<void(bool)> onLoaded = {}, bool waitLoad = true);
    /// Returns the current yondel, a new one, or null.
    RoutineOf<Ref<YondelFieldData>> CreateSelfYondel(field_self_yondel_information_struct info);
    /// The distance from `rangeTarget` decides which models are shown.
    Routine CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent = false);
    Routine CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars);
    void CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& players);
    /// An object whose id is 0 or already used isn't added, but kept aside and destroyed when the area ends.
    void AddCharacterList(std::uint32_t objectId, FieldObjectData& data);
    void AddYondelList(std::uint32_t ownerId, YondelFieldData& data);
    void AddServantList(std::uint32_t ownerId, ServantFieldData& data);
    void SetPlayerLayer(std::uint32_t objectId);
    void SetMobLayer();

    // Removing characters and their followers. Requested characters are removed in the next update.

    void RequestDestoryCharacter(std::uint32_t objectId);
    void RequestDestoryCharacters(bool self = true, bool otherPlayer = true, bool mob = true, bool npc = true);
    /// Also cancels an object that is still being created.
    void BlockRemoveObject(std::uint32_t objectId);
    void UpdateRequestedDelete();
    void DestroyYondel(std::uint32_t ownerId);
    void DestroyServant(std::uint32_t ownerId);
    void DeleteFieldBlockObjectUI();

    // Pools of models for later use.

    static bool UseMobPoolManager();
    std::shared_ptr<ObjectPoolManager> ObjectPoolControl; // null while pooling is switched off
    std::shared_ptr<CharacterObjectCache> ObjectCache;
    SceneObject* GetPoolObject(std::uint64_t id);
    /// If this returns false, the caller must destroy the object.
    bool StackPoolObject(std::uint64_t id, SceneObject& object);

    // The player's character and team.

    Ref<SelfPlayerFieldData> Self; // null before the player is in the field
    std::uint32_t SelfObjectID = 0;
    int SelfTeamID = 0;
    std::vector<boost_struct> SelfBoosts;
    static bool IsSelfObjectID(std::uint32_t id) { return GetInstance() && GetInstance()->SelfObjectID == id; }
    static bool IsMyTeammate(int team) { return GetInstance() && GetInstance()->SelfTeamID == team; }
    /// The leader of the dungeon's team if there is one, otherwise that of the current team.
    static Shared<CharacterInventoryInfo> FormationLeaderCharacterInfo();
    static Shared<CharacterInventoryInfo> GetCurrentLeaderInfo();
    static Row<LeaderSkillData> ActiveLeaderSkill();
    static bool CanUseLeaderSkill() { return FormationLeaderCharacterInfo() != nullptr; }
    /// Always reports to the server, even if nothing has changed.
    void UpdateBattlePower();
    /// Updates the party's battle power, which decides the colour of monsters' names.
    void UpdateTotalBattlePower();
    void UpdateSlotShowState();
    void SetEnableSelfCollider(bool enable);
    void RequestEmotion(const EmotionTableData& emotionData);
    /// Asks the player whether to leave the dungeon, war or enigma.
    static void ExitSpecialArea(std::function<void()> onNoAction = {});
    Event<> NotifyResetSelfModel, NotifyUpdateBattlePower;
    Event<std::uint32_t> OnDramaFinished;

    // The player's yondel.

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
    /// Passes the yondel's body, level, cover and parts.
    Event<std::uint64_t, std::uint32_t, std::uint64_t, const std::vector<equip_yondel_parts_struct>&>
        NotifyResetUIYondelModel;
    Event<const YondelMana&> NotifyUpdateYondelMana;
    Event<SelfPlayerFieldData&> NotifyUpdateYondelExp;
    Event<const std::vector<yondel_facility_diff_struct>&> NotifyUpdateYondelFacility;
    Event<> NotifyUpdateYondelBody, NotifyUpdateYondelCover;

    // Moving the player's character. `clearSwipeInfo` also ends a drag that steers it.

    /// `speed` is a factor of the object's own speed.
    void SendObjectMoveRequest(YondelObjectData& objData, const std::vector<Vec3>& targets, float speed);
    void SendObjectMoveStopRequest(YondelObjectData& objData);
    void SendObjectMoveStopRequest(YondelObjectData& objData, Vec3 target, float afterRot);
    /// Also ends an automatic walk.
    void SelfMoveStop(bool clearSwipeInfo);
    void SelfMoveStop(Vec3 target, float afterRot, bool clearSwipeInfo);
    static void ForceSelfMoveStop(bool clearSwipeInfo);
    /// Doesn't report the stop to the server.
    void ClSelfMoveStop(bool clearSwipeInfo);
    void AbortAutopilot();
    void OnTapExpandMap(Vec3 worldPos, bool closeMapIfReachable);
    bool IsBullCharge = false;

    // Input from the touch screen.

    void InitializeInteractive();
    void FinalizeInteractive();
    void OnUnableInteractiveFromEventSceneCommand(bool unable);
    void OnScreenTapped(SceneObject* ui, Vec2 position);
    void ResetDraggedMoveInfo(bool isStop);
    /// Whether a drag is steering the player's character.
    bool IsDirectMove() const;
    /// Passes whether the drag has ended, its start, its direction, and its strength from 0 to 1.
    Event<bool, Vec2, Vec2, float> OnDirectMove;
    void ShowMoveTargetMarkerEffect(Vec3 point);
    void DeleteMoveTargetMarkerEffect();
    bool IsIdle() const;
    void ResetIdleTime() { idleTime = 0; }
    bool IsInFishingMode = false;
    Event<bool> OnEnterLeaveFishingMode;

    // Touching other characters and locations.

    FieldObjectData* FocusedCharacter() const;
    void SetFocusedCharacter(FieldObjectData* character);
    Event<FieldObjectData*> OnFocusedCharacterUpdate;
    Event<> OnFocusedYondelPost;
    /// Reports the touch to the server, unless a tutorial or a warp is in progress. While the yondel's guide is
    /// speaking, the touch is queued. Before a battle with a raid's boss, the player is asked first.
    void SendBlockObjectTouch(FieldObjectData& toObject);
    void SendBlockObjectTouchCore(FieldObjectData& toObject);
    /// Reports that the player has stepped into an event location.
    void SendBlockRectTouch(const BlockRectInfo& rectInfo);
    /// Sends no further touches for a while. IsSendBlockObjectTouch is true during this pause.
    void SetBlockObjectTouchThrough();
    bool IsSendBlockObjectTouch() const;
    /// True for a moment after the player has entered a block.
    bool IsTouchInvincible() const;
    void MakeFieldMaterialUI(const BlockRectInfo& rectInfo);
    void UpdateFieldMaterialUI(const BlockRectInfo& rectInfo);

    // Battles of players in the field.

    struct BattleInfo {
        std::uint32_t MobObjectId = 0;
        std::vector<battle_playerinformation_struct> PlayerInfos;
        std::uint32_t RemainingPlayer = 0; // number of players who can still join
    };
    std::map<std::uint32_t, BattleInfo> BattleInfoList; // by monster id
    Event<> UpdateMiniMapEffect;                        // raised when a battle has begun or ended
    enum class VisitMode : std::uint32_t { Join, Watch, Decline };
    static void VisitBattle(VisitMode mode);
    static void SendBattleTeamRegulation(const battleformation_struct& team, std::uint32_t flag);
    void SendBattleMemories(std::uint32_t memoriesCode, const battleformation_struct& team);
    bool IsEndMemoriesBattle = false;
    int MemoriesBattleCategoryIndex = 0;
    static void SendAchievementCheckPlayIrregularDrama(std::uint32_t dramacode, std::uint32_t dramaindex);

    // The classes that do the work. They are public because they reach each other through this class.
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
    void UpdateViewOf(FieldObjectData& player, std::span<EffectTransformController* const> effects);
    void DeleteFieldEffect();
    void OnWarpPostAddNotify(const WarpPointData& data);

    std::set<std::uint32_t> deleteRequestList;
    std::vector<Ref<FieldObjectData>> trashCharacters;
    std::vector<Ref<FieldObjectData>> trashFollowers;
    bool isFieldLoading = false;
    float stackCheckTime = 0, idleTime = 0;
    TimeSpan emotionCoolTime; // device uptime before which no further emotion can be sent
    int framesSinceViewUpdate = 0;
};

} // namespace yondel
