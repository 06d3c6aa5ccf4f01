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

/// The one scene in which the player plays, from the login to the return to the title: areas, battles, the colosseum
/// and yondel battles are its states. It owns the managers and drives them.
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
    /// In an area, or entering one: neither in a battle nor elsewhere. False without a field.
    static bool IsInArea() { return GetInstance() && GetInstance()->IsAreaScene(); }
    static bool IsInColosseum() { return GetInstance() && GetInstance()->IsColosseumScene(); }
    /// In a battle, or entering one.
    static bool IsInBattle() { return GetInstance() && GetInstance()->IsBattleScene(); }

    /// The area, battle or colosseum that the player was in before.
    InternalStateType BackUpInternalState = InternalStateType::SceneInitializing;
    bool IsBackupInternalStateBattle() const;
    bool IsBackupInternalStateTitle() const { return BackUpInternalState == InternalStateType::SceneInitializing; }

    // Where the player is, by the user information, which outlives the scene.
    static Row<WorldAreaData> GetCurrentAreaData();
    static Row<BlockData> GetCurrentBlockData();
    static Row<MapRegionData> GetCurrentRegionData();

    bool IsInitialized() const { return isInitialized; }
    SceneObject* uiRoot() const { return uiRootObject.Get(); }
    /// Holds all that flies.
    SceneObject* GetBulletRoot() const { return bulletRoot.Get(); }
    /// First in every frame, once the scene is ready.
    Event<> UpdateAction;
    static void PausePlayerInput(bool pause);
    static void SendTutorialEnd(std::uint32_t tutorialCode);
    /// Something that the field can't do without couldn't be loaded: back to the title.
    static void OnLoadError(const std::string& message);

    // Ways into another place. All of them begin with one of the first two, and leave the old place with LeavePlace.
    /// The player is taken elsewhere: what he was doing, looking at or waiting for is over.
    void GiveWayToMove();
    /// The same when that is no area: a walk that was to follow the yondel's jump is over, too.
    void GiveWayToBattle();
    /// The field with its people and windows goes, or the battle: whatever he was in.
    Routine LeavePlace();
    /// The player leaves an area, a battle or whatever he was in, by whatever way, behind the loading screen. What was
    /// made for that place and doesn't go with its windows ends now. A change of block is none.
    Event<> OnLeavePlace;
    /// The routine ends when the player is taken elsewhere, or when StopInitializeCoroutine lets something else begin.
    Running StartInPlace(Routine routine) { return placeRoutines->StartRoutine(std::move(routine)); }
    /// The same for the way into another place, which the state names. Event scenes wait until that is there.
    Running StartEntry(InternalStateType to, Routine routine)
    {
        destination = to;
        return entry = StartInPlace(std::move(routine));
    }
    bool IsEntering() const { return !entry.Done(); }
    /// Where the player is, or is being taken.
    InternalStateType Destination() const { return IsEntering() ? destination : internalState; }
    void StopInitializeCoroutine() { placeRoutines->StopRoutines(); }

    // Areas.
    /// The after-area notices are being shown.
    bool IsOnLoginProcess = false;
    /// They are over: others may open dialogs of their own.
    bool HasCompletedPerformanceOfAfterAreaInitialization = false;
    /// Lifts the loading screen, and finishes the entry of an area or a block.
    Routine ScreenFadeIn(bool isFromEvent);
    void OnScreenFadeIn();
    /// After a scene that has ended the notices of an area: the player can walk now.
    void FinishEntry();

    /// With the yondel's jump, if the player has one. A second request within a second is ignored.
    void RequestWarp(std::uint32_t warpPointId);
    bool IsWarpInProgress() const { return isWarpInProgress; }
    static void RequestAreaMoveWithCost(std::uint32_t worldAreaCode, std::vector<stack_item_struct> itemDatas);

    // Some areas may be stayed in until a time of the server.
    bool HasLimitTime = false;
    std::uint64_t LimitTime = 0;
    /// Whether there is a limit or not.
    bool IsOverLimitTime() const;
    Event<std::uint64_t, std::uint64_t> UpdateLimitTime; // the limit, and now
    Event<> OnReceiveTimeoutMessage;
    /// The player has read that his time is up.
    static void ResponseLeaveAreaLimitedTime();

    /// The walk goes on after a stop-over, when no window is in the way: that of a quest through OnQuestAutoMoveStart.
    void StartAutoMoveDelayRequest(float delaySecond, std::optional<std::uint32_t> autoQuestId, Vec3 targetPoint,
        bool notify, std::uint64_t targetNpcCode);
    void StopAutoMoveDelayRequest();
    Event<std::uint32_t> OnQuestAutoMoveStart;

    // Battles.
    void OnRecvBattleInitialize(const battle_initialize_base_struct& base,
        const battle_self_playerinformation_struct& self, std::optional<battle_join_info_struct> join,
        std::optional<std::uint64_t> raidCode = {});
    /// Asks the server for the area again.
    void RequestLeaveBattle();

    // Event scenes and cutscenes. The billions of an event code tell which of the two it names.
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
    /// `onResult` is not called for a scene that has to give way to another change.
    void PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen = true,
        bool noStopCoroutine = false, bool canSkip = true);
    /// One that the player looks at once more.
    void PlayMemoriesEventScene(std::uint64_t eventCode, std::function<void()> onResult,
        bool isFinishWithLoadScreen = true, bool noStopCoroutine = false, bool canSkip = true);
    void PlayCutscene(int Chapter, int Race, bool isFinishWithLoadScreen, bool canSkip, std::function<void()> onResult,
        bool noStopCoroutine = false);
    bool IsPlayingEventScene() const { return !InitializeEventSceneCoroutine.Done(); }
    Event<> OnEndEventScene;
    /// A drama, an event scene, a cutscene or a movie.
    static bool IsPlayingSpecialScene();
    static void ClearSpecialSceneFlag();

    /// Saves what the player sees, and tells him where in the chat.
    void CallScreenShot();
    /// If its key is down.
    void CallScreenShotFromShortcutKey();

    // Without servers.
    void StartOfflineInitializeArea();
    void OnOfflineInitializeBattle();
    void OnOfflineAreaBlockChange(std::uint32_t blockId);
    void OnOfflineBattleBlockChange(std::uint32_t blockId);
    void OnOffLineInitializeColosseum();
    void OnOfflineColosseumBlockChange(std::uint32_t blockId);

    // Making an avatar.

    /// For a new player: the login server has asked for it.
    void SettingAvatarScene();
    /// For a further avatar, or to give one another look.
    void SettingAvatarCustomScene(AvatarSelectMode mode);
    void OnRecvTutorialStart(const tutorial_start& message);
    /// Back to the area.
    void FinishAvatarScene();
    /// For whoever leads on to something else.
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
    /// Whether that is another place than the player was in.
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
    // Battles of yondels.
    void SetupReceiverOfYondelBattles();
    void StartYondelBattle(YondelBattleEntry entry);
    Routine InitializeYondelBattle(YondelBattleEntry entry);
    void LeaveBrokenYondelBattle();
    void RequestSendJoinReady();
    void StartYondelBattleRound(std::int64_t timeLeft);
    void BeginWatching();
    void ShowYondelBattle();
    /// The models of the field stand still while yondels fight.
    void FollowField(bool follow);
    /// To those of its models that would have learnt of him from the message which brings him back.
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
    Ref<Component> placeRoutines, cutsceneRoutines; // end when the player is taken elsewhere
    Running entry, InitializeEventSceneCoroutine, autoMoveDelayRequestCoroutine, ScreenFadeInCoroutine,
        ScreenFadeOutCoroutine;
    bool followsField = true;
    std::vector<std::shared_ptr<void>> managers;
    std::shared_ptr<AvatarSetupBlockManager> avatarSetup;
    Running initializeAvatarSetup, avatarCompletion;

    std::optional<AreaBlockVisitHistory> areaBlockVisitHistory;
    Running warpProductionRoutine, warpCancel;
    bool isWarpInProgress = false; // also after the jump, until the server has answered
    double nextWarpTime = 0;
    /// A quest that the player could not take, until he has been told.
    struct FailOrder {
        Row<QuestData> data;
        std::uint32_t count;
    };
    std::optional<FailOrder> failOrder;
};

} // namespace yondel
