#pragma once
#include "core/yondel_behaviour.h"
#include "field/scene/dummy_records.h"
#include "field/scene/whereabouts.h"
#include "protocol/session_forward.h"
#include "protocol/structs_forward.h"

#include "engine/object_template.h"
#include "engine/routine.h"

namespace yondel {

class PlaceEntry;
enum class AvatarSelectMode;

/// The scene in which the player is from the login to the return to the title. It owns and updates the managers, and
/// has the steps by which the player enters another place: an area, a battle, a duel or a yondel battle. Each kind of
/// place has a `PlaceEntry` for the rest (`scene/place_entry.h`).
class FieldScene : public YondelBehaviour, public MonoInstance<FieldScene>, public DummyRecords, public Whereabouts {
public:
    /// True in an area, or while entering one; false in battles and without a field.
    static bool IsInArea() { return GetInstance() && GetInstance()->IsAreaScene(); }
    static bool IsInColosseum() { return GetInstance() && GetInstance()->IsColosseumScene(); }
    /// True in a battle, or while entering one.
    static bool IsInBattle() { return GetInstance() && GetInstance()->IsBattleScene(); }

    bool IsInitialized() const { return isInitialized; }
    /// Fired in each frame before the managers are updated, once the scene is ready.
    Event<> UpdateAction;
    static void PausePlayerInput(bool pause);
    void OnRecvTutorialStart(const tutorial_start& message);
    /// With false, the field's models stop listening to the servers, as they must during a yondel battle.
    void FollowField(bool follow);
    bool FollowsField() const { return followsField; }
    /// Gives the player's data to the models that missed them because they weren't listening.
    static void TellModelsOfPlayer(const field_self_playerinformation_struct& self);

    // The steps of each change of place, in their order.
    /// Stops event scenes, routines and waits of the old place, because the player is being moved elsewhere.
    void GiveWayToMove();
    /// Does the same as GiveWayToMove, for a place that isn't an area. Also cancels an automatic walk that was to
    /// follow a warp.
    void GiveWayToBattle();
    /// Runs the routine that enters another place, whose state is `to`. Event scenes wait until it has ended.
    Running StartEntry(InternalStateType to, Routine routine);
    /// Ends the current area or battle, with its characters and windows.
    Routine LeavePlace();
    /// Fired behind the loading screen whenever the player leaves an area, a battle or another place. Whatever was made
    /// for the place, and isn't closed with its windows, must end now. Not fired for a change of block.
    Event<> OnLeavePlace;
    /// Closes the loading screen, and completes the entry into an area or a block.
    Routine ScreenFadeIn(bool isFromEvent);
    void OnScreenFadeIn();
    /// Completes the entry after an event scene that has replaced the area's notices: the player can walk now.
    void FinishEntry();
    /// Returns to the title, because something essential couldn't be loaded.
    static void OnLoadError(const std::string& message);

    bool IsEntering() const { return !entry.Done(); }
    bool IsFadingIn() const { return !ScreenFadeInCoroutine.Done(); }
    /// The state of the player's current place, or of the one that they are entering.
    InternalStateType Destination() const { return IsEntering() ? destination : InternalState(); }
    /// Runs a routine that is stopped when the player is moved elsewhere, or by StopInitializeCoroutine.
    Running StartInPlace(Routine routine) { return placeRoutines->StartRoutine(std::move(routine)); }
    void StopInitializeCoroutine() { placeRoutines->StopRoutines(); }

    // Requests that the PlaceEntry for the place handles.
    /// Warps with the jump of the player's yondel, if they have one. Another request within a second is ignored.
    void RequestWarp(std::uint32_t warpPointId);
    bool IsWarpInProgress() const;
    void OnRecvBattleInitialize(const battle_initialize_base_struct& base,
        const battle_self_playerinformation_struct& self, std::optional<battle_join_info_struct> join);
    /// Asks the server to bring the player back to the area.
    void RequestLeaveBattle();
    /// `onResult` isn't called if another change of place ends the scene.
    void PlayEventScene(std::uint64_t eventCode, std::function<void()> onResult, bool isFinishWithLoadScreen = true,
        bool noStopCoroutine = false, bool canSkip = true);
    /// Replays a scene that the player has seen before.
    void PlayMemoriesEventScene(std::uint64_t eventCode, std::function<void()> onResult,
        bool isFinishWithLoadScreen = true, bool noStopCoroutine = false, bool canSkip = true);
    void PlayCutscene(int Chapter, int Race, bool isFinishWithLoadScreen, bool canSkip, std::function<void()> onResult,
        bool noStopCoroutine = false);
    bool IsPlayingEventScene() const;
    /// Whether a drama, an event scene, a cutscene or a movie is playing.
    static bool IsPlayingSpecialScene();
    /// Opens the avatar editor, for an additional avatar or to change the look of an existing one.
    void SettingAvatarCustomScene(AvatarSelectMode mode);
    /// Returns from the avatar editor to the area.
    void FinishAvatarScene();
    /// Ends the avatar scene without returning to the area.
    void FinalizeAvatarScene();

    // For developers: places without servers.
    void StartOfflineInitializeArea();
    void OnOfflineInitializeBattle();
    void OnOfflineAreaBlockChange(std::uint32_t blockId);
    void OnOfflineBattleBlockChange(std::uint32_t blockId);
    void OnOffLineInitializeColosseum();
    void OnOfflineColosseumBlockChange(std::uint32_t blockId);

private:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDestroy() override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;

    Routine FieldInitialization();
    Routine EventInitialization();
    RoutineOf<bool> LoadUIRoot();
    template <class T, class... A> void MakeManager(A&&... arguments);
    void SetupReceiverCommon();
    template <class T> T& EntryOf() const;

    Field<Template<SceneObject>> EffectRootObjectPrefab{"EffectRootObjectPrefab"};
    bool isInitialized = false, followsField = true;
    std::vector<std::shared_ptr<void>> managers;
    std::vector<std::shared_ptr<PlaceEntry>> entries;
    Ref<Component> placeRoutines;
    InternalStateType destination{};
    Running entry, ScreenFadeInCoroutine, ScreenFadeOutCoroutine;
};

} // namespace yondel
