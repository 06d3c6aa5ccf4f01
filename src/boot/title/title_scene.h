#pragma once
#include "boot/android_back_event_listener.h"

#include "engine/date_time.h"
#include "engine/object_template.h"
#include "engine/routine.h"

namespace yondel {

/// The title, where the game begins and where it returns to when the connection is lost or the player leaves. The scene
/// clears the state of the last session; the login window does the rest.
class TitleScene final : public YondelBehaviour, public MonoInstance<TitleScene> {
public:
    enum BgmVariation { Default = 0, TitleOnly = 0, Title2Only = 1, RealTime = 2 };
    /// All returns to the title must use this function, even on the title itself.
    static void RequestSceneMove();
    /// Lets the loading screen close: the login window is ready.
    void RequestOpenSceneLoading() { isWaitLoadingOpen = false; }
    void GoToLogin();
    /// The music for this date and the player's setting. If the setting applies only once, the call resets it.
    static int GetTitleBgmID(DateTime now);
    /// Whether the loading screen has closed.
    bool IsInitialized() const { return isInitialized; }

private:
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
    void OnDestroy() override;
    Routine Initialize();
    void OnDisconnectedActionServer(std::string_view reason);
    void MakeRoot(const Template<SceneObject>& from);

    Field<Template<SceneObject>> effectRootPrefab{"effectRootPrefab"}, backGroundUIRootPrefab{"backGroundUIRootPrefab"},
        mainUIRootPrefab{"mainUIRootPrefab"};
    bool isWaitLoadingOpen = true;
    bool isInitialized = false;
};

/// Creates the title's background from its template.
class TitleBackGround final : public YondelBehaviour {
    void OnCreate() override;
    Field<Template<SceneObject>> backGroundPrefab{"backGroundPrefab"};
};

/// On the title the back key asks whether to quit the game if no window takes the key.
class TitleAndroidBackEventListener final : public UIAndroidBackEventListener {
public:
    bool OnBackButtonAction() override;
};

} // namespace yondel
