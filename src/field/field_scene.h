#pragma once
#include "core/yondel_behaviour.h"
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
enum class AvatarSelectMode;

/// The one scene in which the player plays, from the login to the return to the title: areas, battles, the colosseum
/// and yondel battles are its states. It owns the managers and drives them.
class FieldScene : public YondelBehaviour, public MonoInstance<FieldScene> {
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

    /// Changes that are under way give way to a new one.
    void StopInitializeCoroutine();
    Running InitializeBattleCoroutine, InitializeColosseumCoroutine, InitializeAreaCoroutine, AreaBlockChangeCoroutine,
        InitializeEventSceneCoroutine, autoMoveDelayRequestCoroutine, ScreenFadeInCoroutine, ScreenFadeOutCoroutine,
        InitializeYondelBattleCoroutine;

    // Event scenes.
    void PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen = true,
        bool noStopCoroutine = false, bool canSkip = true);
    static void ClearSpecialSceneFlag();

    // Making an avatar.

    /// For a new player: the login server has asked for it.
    void SettingAvatarScene();
    /// For a further avatar, or to give one another look.
    void SettingAvatarCustomScene(AvatarSelectMode mode);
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
    void OnRecvTutorialStart(const tutorial_start& message);
    void OnRecvPlaySe(const play_se& message);
    void OnRecvPlayBgm(const play_bgm& message);
    void OnRecvPlayEventscene(const A2C_play_eventscene& message);

    // Areas.
    void SetupReceiverInBlock();
    void RemoveReceiverInBlock();
    Routine FinalizeArea();

    // Without servers.
    void StartOfflineInitializeArea();
    void OnOfflineInitializeBattle();
    void OnOffLineInitializeColosseum();

    void SetupReceiverInAvatarSelect();
    void RemoveReceiverInAvatarSelect();
    void StartAvatarScene(AvatarSelectMode mode);
    Routine InitializeAvatarSetupBlock();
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
    InternalStateType internalState = InternalStateType::SceneInitializing;
    bool isInitialized = false;
    Ref<SceneObject> uiRootObject, bulletRoot;
    std::vector<std::shared_ptr<void>> managers;
    std::shared_ptr<AvatarSetupBlockManager> avatarSetup;
    Running initializeAvatarSetup, avatarCompletion;
};

} // namespace yondel
