#pragma once
#include "core/yondel_behaviour.h"
#include "field/scene/area_block_visit_history.h"
#include "field/scene/dummy_records.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/routine.h"

#include <functional>
#include <memory>

namespace yondel {

class AvatarSetupBlockManager;
class CharacterAvatar;
struct YondelBattleEntry;
enum class AvatarSelectMode;

/// The scene in which the player is from the login to the return to the title. Areas, battles, the colosseum and yondel
/// battles are its states. It owns and updates the managers.
class FieldScene : public YondelBehaviour, public MonoInstance<FieldScene>, public DummyRecords {
public:
    enum class InternalStateType {
        SceneInitializing,
        SceneDestroying,
        AreaInitalize,
        AreaBlockMove,
        AreaScene,
        BattleInitialize,
        BattleScene,
        ColosseumInitialize,
        ColosseumScene,
        YondelBattleStandBy,
        YondelBattleinitialize,
        YondelBattleScene
    };

    InternalStateType InternalState() const { return internalState; }
    void SetInternalState(InternalStateType state);
    void SetYondelBattleStandbyScene() { SetInternalState(InternalStateType::YondelBattleStandBy); }
    static bool IsAreaScene(InternalStateType state);
    static bool IsBattleScene(InternalStateType state);
    bool IsAreaScene() const { return IsAreaScene(internalState); }
    bool IsBattleScene() const { return IsBattleScene(internalState); }
    bool IsColosseumScene() const;
    bool IsYondelBattleScene() const { return internalState >= InternalStateType::YondelBattleStandBy; }
    /// The player is making an avatar.
    bool IsAvatarScene() const;
    bool IsInEliteDungeon() const;
    /// True in an area, or while entering one; false in battles and without a field.
    static bool IsInArea() { return GetInstance() && GetInstance()->IsAreaScene(); }
    static bool IsInColosseum() { return GetInstance() && GetInstance()->IsColosseumScene(); }
    /// True in a battle, or while entering one.
    static bool IsInBattle() { return GetInstance() && GetInstance()->IsBattleScene(); }

    /// The previous area, battle or colosseum.
    InternalStateType BackUpInternalState = InternalStateType::SceneInitializing;
    bool IsBackupInternalStateBattle() const;
    bool IsBackupInternalStateTitle() const { return BackUpInternalState == InternalStateType::SceneInitializing; }

    // The player's present location, from UserInfoModel, which outlives the scene.
    static Row<WorldAreaData> GetCurrentAreaData();
    static Row<BlockData> GetCurrentBlockData();
    static Row<MapRegionData> GetCurrentRegionData();

    bool IsInitialized() const { return isInitialized; }
    SceneObject* uiRoot() const { return uiRootObject.Get(); }
    /// Parent of all bullets.
    SceneObject* GetBulletRoot() const { return bulletRoot.Get(); }
    /// Fired first in each frame, once the scene is ready.
    Event<> UpdateAction;
    static void PausePlayerInput(bool pause);
    static void SendTutorialEnd(std::uint32_t tutorialCode);
    /// Returns to the title, because something essential couldn't be loaded.
    static void OnLoadError(const std::string& message);

    // Changes of place. Each begins with GiveWayToMove or GiveWayToBattle, and ends the old place with LeavePlace.
    /// Stops event scenes, routines and waits of the old place, because the player is being moved elsewhere.
    void GiveWayToMove();
    /// For a move to a place that isn't an area. Also cancels an automatic walk that was to follow a warp.
    void GiveWayToBattle();
    /// Ends the present area or battle, with its characters and windows.
    Routine LeavePlace();
    /// Fired behind the loading screen whenever the player leaves an area, a battle or another place. Whatever was made
    /// for the place, and isn't closed with its windows, must end now. Not fired for a change of block.
    Event<> OnLeavePlace;
    /// Runs a routine that is stopped when the player is moved elsewhere, or by StopInitializeCoroutine.
    Running StartInPlace(Routine routine) { return placeRoutines->StartRoutine(std::move(routine)); }
    /// Runs the routine that enters another place, whose state is `to`. Event scenes wait until it has ended.
    Running StartEntry(InternalStateType to, Routine routine)
    {
        destination = to;
        return entry = StartInPlace(std::move(routine));
    }
    bool IsEntering() const { return !entry.Done(); }
    /// The state of the player's present place, or of the one that they are entering.
    InternalStateType Destination() const { return IsEntering() ? destination : internalState; }
    void StopInitializeCoroutine() { placeRoutines->StopRoutines(); }

    // Areas.
    /// The notices that follow the entry into an area are being shown.
    bool IsOnLoginProcess = false;
    /// Those notices are over, so other dialogs may open.
    bool HasCompletedPerformanceOfAfterAreaInitialization = false;
    /// Closes the loading screen, and completes the entry into an area or a block.
    Routine ScreenFadeIn(bool isFromEvent);
    void OnScreenFadeIn();
    /// Completes the entry after an event scene that has replaced the area's notices: the player can walk now.
    void FinishEntry();

    /// Warps with the jump of the player's yondel, if they have one. Another request within a second is ignored.
    void RequestWarp(std::uint32_t warpPointId);
    bool IsWarpInProgress() const { return isWarpInProgress; }
    static void RequestAreaMoveWithCost(std::uint32_t worldAreaCode, std::vector<stack_item_struct> itemDatas);

    // In some areas the player may only stay until a certain server time.
    bool HasLimitTime = false;
    std::uint64_t LimitTime = 0;
    /// Also works if there is no limit.
    bool IsOverLimitTime() const;
    Event<std::uint64_t, std::uint64_t> UpdateLimitTime; // passes the limit and the present time
    Event<> OnReceiveTimeoutMessage;
    /// Tells the server that the player has read the notice about the end of their time.
    static void ResponseLeaveAreaLimitedTime();

    /// Continues an automatic walk after a stop-over, unless a window is open. A walk for a quest continues through
    /// OnQuestAutoMoveStart.
    void StartAutoMoveDelayRequest(float delaySecond, std::optional<std::uint32_t> autoQuestId, Vec3 targetPoint,
        bool notify, std::uint64_t targetNpcCode);
    void StopAutoMoveDelayRequest();
    Event<std::uint32_t> OnQuestAutoMoveStart;

    // Battles.
    void OnRecvBattleInitialize(const battle_initialize_base_struct& base,
        const battle_self_playerinformation_struct& self, std::optional<battle_join_info_struct> join,
        std::optional<std::uint64_t> raidCode = {});
    /// Asks the server to bring the player back to the area.
    void RequestLeaveBattle();

    // Event scenes and cutscenes. The billions digit of an event code tells which of the two it is.
    enum class EventSceneToken { Unused, Event, Cutscene };
    static constexpr std::uint64_t eventTokenUnit = 1'000'000'000;
    static constexpr EventSceneToken ToEventSceneToken(std::uint64_t code)
    {
        return static_cast<EventSceneToken>(std::min<std::uint64_t>(code / eventTokenUnit, INT32_MAX));
    }
    static constexpr std::uint64_t EventSceneTokenToCode(EventSceneToken token)
    {
        return static_cast<std::uint64_t>(token) * eventTokenUnit;
    }
    static constexpr std::uint64_t CutEventSceneToken(std::uint64_t code) { return code % eventTokenUnit; }
    /// `onResult` isn't called if another change of place ends the scene.
    void PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen = true,
        bool noStopCoroutine = false, bool canSkip = true);
    /// Replays a scene that the player has seen before.
    void PlayMemoriesEventScene(std::uint64_t eventCode, std::function<void()> onResult,
        bool isFinishWithLoadScreen = true, bool noStopCoroutine = false, bool canSkip = true);
    void PlayCutscene(int Chapter, int Race, bool isFinishWithLoadScreen, bool canSkip, std::function<void()> onResult,
        bool noStopCoroutine = false);
    bool IsPlayingEventScene() const { return !InitializeEventSceneCoroutine.Done(); }
    Event<> OnEndEventScene;
    /// Whether a drama, an event scene, a cutscene or a movie is playing.
    static bool IsPlayingSpecialScene();
    static void ClearSpecialSceneFlag();

    /// Saves a screenshot, and tells the player in the chat where it is.
    void CallScreenShot();
    /// Takes a screenshot if its shortcut key is down.
    void CallScreenShotFromShortcutKey();

    // For developers: places without servers.
    void StartOfflineInitializeArea();
    void OnOfflineInitializeBattle();
    void OnOfflineAreaBlockChange(std::uint32_t blockId);
    void OnOfflineBattleBlockChange(std::uint32_t blockId);
    void OnOffLineInitializeColosseum();
    void OnOfflineColosseumBlockChange(std::uint32_t blockId);

    // Creating and changing avatars.

    /// For a new player, when the login server requests an avatar.
    void SettingAvatarScene();
    /// For an additional avatar, or to change the look of an existing one.
    void SettingAvatarCustomScene(AvatarSelectMode mode);
    void OnRecvTutorialStart(const tutorial_start& message);
    /// Returns to the area.
    void FinishAvatarScene();
    /// Ends the avatar scene without returning to the area.
    void FinalizeAvatarScene();
    static int GetCreatedAvatorCount();

private:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDisable() override { RemoveReceiverInAvatarSelect(); }
    void OnDestroy() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;

    Routine FieldInitialization();
    Routine EventInitialization();
    RoutineOf<bool> LoadUIRoot();
    void MakeRoots();
    void FieldFinalization();
    void EventFinalization();
    template <class T, class... A> void MakeManager(A&&... arguments);

    void SetupReceiverCommon();
    void RemoveReceiverCommon();
    void OnRecvPlaySe(const play_se& message);
    void OnRecvPlayBgm(const play_bgm& message);
    void OnRecvPlayEventscene(const A2C_play_eventscene& message);

    void SetupReceiverInBlock();
    void SetupReceiverOfAreas();
    template <class M> void OnRecvAreaInitialize(const M& message);
    Routine InitializeArea(area_data_struct areadata, field_self_playerinformation_struct self,
        std::vector<field_another_playerinformation_struct> another, gametime_struct gamecalender);
    /// Returns whether the area or block differs from the player's last one.
    bool BeginAreaEntry(std::uint32_t areaCode, const area_position_struct& place);
    Routine ScreenFadeInFromAreaInitialize(bool isFromEvent);
    void FinalizeArea();
    void OnRecvBlockChange(const A2C_block_change& message);
    Routine AreaBlockChange(block_data_struct blockData, field_self_playerinformation_struct self,
        std::vector<field_another_playerinformation_struct> another);
    Routine ScreenFadeInFromAreaBlockMove(bool isFromEvent);
    void OnScreenFadeOut(bool isForBattle);

    Routine WarpProduction(std::uint32_t warpPointId);
    void EndWarpProduction();
    void WarpProductionCancel();
    void OnReceiveWarpResult();
    void ResponceFailOrder(std::uint32_t questCode, std::uint32_t count);
    Routine OnFailOrderDialogCoroutine();
    void OnNotifyAreaLimitTime(std::uint64_t limit_time);
    Routine AutoMoveDelayRequest(float delaySecond, std::optional<std::uint32_t> autoQuestId, Vec3 targetPoint,
        bool notify, std::uint64_t targetNpcCode);
    Routine InitializeEventScene(
        std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen, bool canSkip);

    void SetupReceiverOfBattles();
    Routine InitializeBattle(
        battle_initialize_base_struct base, std::optional<battle_join_info_struct> join, bool isRaid);
    void FinalizeBattle();
    void InitializePlayerBattleCamera();
    Routine DisplayBattleBlockMembers();
    // Yondel battles.
    void SetupReceiverOfYondelBattles();
    void StartYondelBattle(YondelBattleEntry entry);
    Routine InitializeYondelBattle(YondelBattleEntry entry);
    void LeaveBrokenYondelBattle();
    void RequestSendJoinReady();
    void StartYondelBattleRound(std::int64_t timeLeft);
    void BeginWatching();
    void ShowYondelBattle();
    /// With false, the field's models stop listening to the servers, as they must during a yondel battle.
    void FollowField(bool follow);
    /// Passes the player's data to the models that missed the message with which the player returned.
    static void TellModelsOfPlayer(const field_self_playerinformation_struct& self);

    Routine OfflineInitializeArea();
    Routine OfflineInitializeBattle(battle_initialize_object_struct objects);
    Routine OfflineBattleBlockChange(std::optional<std::uint32_t> colosseumBlock);

    void SetupReceiverInAvatarSelect();
    void RemoveReceiverInAvatarSelect();
    void StartAvatarScene(AvatarSelectMode mode);
    Routine InitializeAvatarSetupBlock(AvatarSelectMode mode);
    void OnAvatarSetupCompleted(bool isFirstCreate, CharacterAvatar& avatar);
    Routine AvatarSetupCompleteRoutine(bool isFirstCreate, Ref<CharacterAvatar> avatar);
    Routine AvatarUpdateCompleteRoutine(Ref<CharacterAvatar> avatar);
    template <class M> RoutineOf<bool> AskForUpdate(std::function<void()> ask, bool mayHaveForbiddenWord);
    Routine FinishAvatarSceneRoutine();
    void ReturnTitleScene(std::string_view reason);
    void OnRecvRequestSettingAvatar(const L2C_request_setting_avatar& message);
    void OnRecvCreateAvatar(const A2C_response_create_avatar& message);
    void OnRecvRecreateAvatar(const A2C_response_recreate_avatar& message);

    Field<Template<SceneObject>> EffectRootObjectPrefab{"EffectRootObjectPrefab"};
    InternalStateType internalState = InternalStateType::SceneInitializing, destination = internalState;
    bool isInitialized = false;
    Ref<SceneObject> uiRootObject, bulletRoot;
    Ref<Component> placeRoutines, cutsceneRoutines; // their routines end when the player is moved elsewhere
    Running entry, InitializeEventSceneCoroutine, autoMoveDelayRequestCoroutine, ScreenFadeInCoroutine,
        ScreenFadeOutCoroutine;
    bool followsField = true;
    std::vector<std::shared_ptr<void>> managers;
    std::shared_ptr<AvatarSetupBlockManager> avatarSetup;
    Running initializeAvatarSetup, avatarCompletion;

    std::optional<AreaBlockVisitHistory> areaBlockVisitHistory;
    Running warpProductionRoutine, warpCancel;
    bool isWarpInProgress = false; // true until the server has replied, which may be after the jump
    double nextWarpTime = 0;
    /// A quest that the player couldn't accept, kept until they have been told.
    struct FailOrder {
        Row<QuestData> data;
        std::uint32_t count;
    };
    std::optional<FailOrder> failOrder;
};

} // namespace yondel
