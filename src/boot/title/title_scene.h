#pragma once
#include "boot/android_back_event_listener.h"

#include "engine/date_time.h"
#include "engine/object_template.h"
#include "engine/routine.h"

namespace yondel {

/// Where play begins, and where it returns to when a connection is lost or the player leaves. It clears what earlier
/// play has left and lets the login window do the rest.
class TitleScene final : public YondelBehaviour, public MonoInstance<TitleScene> {
public:
    enum BgmVariation { Default = 0, TitleOnly = 0, Title2Only = 1, RealTime = 2 };
    /// The one way to the title, also from the title itself.
    static void RequestSceneMove();
    /// The login window is ready to be seen.
    void RequestOpenSceneLoading() { isWaitLoadingOpen = false; }
    void GoToLogin();
    /// For the player's date and setting; what is to sound once moves the setting on.
    static int GetTitleBgmID(DateTime now);
    /// It is seen.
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

/// Puts the title's background where its template has it.
class TitleBackGround final : public YondelBehaviour {
    void OnCreate() override;
    Field<Template<SceneObject>> backGroundPrefab{"backGroundPrefab"};
};

/// On the title the back key leaves the game, when no window has a use for it.
class TitleAndroidBackEventListener final : public UIAndroidBackEventListener {
public:
    bool OnBackButtonAction() override;
};

} // namespace yondel
