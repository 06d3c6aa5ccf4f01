#pragma once
#include "core/names.h"
#include "core/yondel_behaviour.h"

#include "engine/event.h"
#include "engine/object_template.h"
#include "engine/routine.h"

#include <functional>
#include <optional>
#include <string>

namespace yondel {

class UISceneLoading;

/// Changes the game's scenes behind a fade and the loading screen. The field uses both for its own changes, too.
class YondelSceneManager : public YondelBehaviour, public MonoInstance<YondelSceneManager> {
public:
    enum class GameSceneType { Begin, Title, Field, Battle, Menu, Colosseum };
    enum class DisplayChange { NotChange, Vertical, Horizontal, AutoRotation };
    enum RequestStep {
        Step_None,
        Step_FirstFadeOut,
        Step_FirstWaitFadeOut,
        Step_MakeLoading,
        Step_FirstFadeIn,
        Step_FirstWaitFadeIn,
        Step_ChangingSceneProcess,
        Step_WaitSceneChang,
        Step_WaitLoading,
        Step_SecondFadeOut,
        Step_SecondWaitFadeOut,
        Step_EndLoading,
        Step_SecondFadeIn,
        Step_SecondWaitFadeIn
    };

    YondelSceneManager();

    // If there is no manager, the static functions do nothing and report that no change is under way.

    /// Replaces a change that is under way.
    static void RequestScene(
        const std::string& LoadLabel, GameSceneType sceneType, DisplayChange disp = DisplayChange::NotChange);
    /// Every new scene must call this when it is ready: until then the loading screen stays.
    static void RequestLoadFinish();
    static bool IsSceneChangeFinished() { return !GetInstance() || !GetInstance()->IsSceneBeingChanged(); }
    static std::optional<GameSceneType> GetNowSceneType();

    /// Whether the manager is ready: earlier requests for a scene are lost.
    bool IsInitialized() const { return isInitialized; }
    bool IsSceneBeingChanged() const { return requestStep != Step_None; }
    RequestStep LoadingStep() const { return requestStep; }

    // Functions of the loading screen.
    bool IsLoading() const;
    void PlayLoading(std::optional<GameSceneType> now = {});
    void StopLoading();
    void RequestEndLoadImmediately() { StopLoading(); }
    void SetLoadingProgress(float rate, bool isImmediate = false);
    /// These routines show or hide the loading screen behind a fade.
    Routine FadeAndPlayLoading(std::optional<GameSceneType> now = {}, bool isProgressZeroStart = false);
    Routine FadeAndStopLoading();
    Event<> OnPlayLoading, OnFinishFadeAndStopLoading;
    /// Passes the name of the new scene, which has just replaced the old one.
    Event<std::string> OnBeginLoad;

    static void ChangeDisplay(DisplayChange disp);

private:
    void OnCreate() override { SetInstance(*this); }
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override { RemoveInstance(*this); }
    void SetSceneType(GameSceneType type);
    Routine ChangingSceneProcess();

    Field<Template<UISceneLoading>> loadingPrefab{"loadingPrefab"};
    Ref<UISceneLoading> loading;
    std::string nextSceneReq;
    DisplayChange dispChangeReq = DisplayChange::NotChange;
    bool isLoadFinish = false;
    RequestStep requestStep = Step_None;
    GameSceneType PrevGameScene = GameSceneType::Begin, NowGameScene = GameSceneType::Begin;
    bool isInitialized = false;
    Running changingScene;
    double waitingSince = 0; // when the new scene began to load
};

} // namespace yondel
