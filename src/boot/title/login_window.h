#pragma once
#include "boot/title/ui_login_support_menu.h"
#include "boot/title/ui_world_list.h"

#include "engine/date_time.h"
#include "engine/ui/ui_label.h"

namespace yondel {

class UIDebugLoginParts;

/// The title screen: shows the chosen world and the support menu; a tap on the background logs the player in. When it
/// opens, and before each login or choice of a world, it asks the gate server whether this version may still play, and
/// for the list of worlds.
class LoginWindow final : public WindowBase {
public:
    void Open() override;
    void ReOpen() override { Open(); }
    void OnClickBackGround();
    void OnClickSelectWorld();
    void OnClickSupportMenu() { OpenWnd(supportMenu); }
    /// For developers: logs in with another account.
    void OnClickDebugLogin();
    void OnBackButtonEvent();
    /// Whether the window is waiting for the gate server or for the world's content.
    bool IsPreparingWorld() const { return isChecking || !selecting.Done(); }
    bool IsWorldReady() const { return isWorldReady; }

    // Only a random share of the devices reports crashes. A chosen device stays chosen until the end of the month; the
    // others take part in a new draw when the game starts and when another world is selected.
    static bool IsCrashReportUser(DateTime time);
    static void SetCrashReportLottery(DateTime time, bool result);
    static bool IsEnableCrashReport(const WorldConnection::WorldConnectionInfo& world);

private:
    using World = WorldConnection::WorldConnectionInfo;
    void OnStart() override;
    void OnAppear() override;
    void OnPause(bool paused) override;
    void CheckGateMetadata(std::function<void()> OnComplete);
    void OnChecked();
    void EnterWorld();
    void OnSelectionWorld(const World& world);
    Routine SelectWorld(World world);
    /// Loads the world's new content, and logs in.
    Routine FollowWorld(World world);
    Routine InitializeKit(World world);
    void CrashReportInitialize();
    void OnLoginStart() { CloseWnd(loginMenu); }
    void OnLoginCancel() { OpenWnd(loginMenu); }
    void OfferTransfer();
    void ShowMaintenance(bool isMaintenance);
    void TellMaintenance();
    /// Lets the loading screen close as soon as the title's picture is loaded.
    void RequestOpenSceneLoading();
    void LoadTitleImage(std::function<void()> OnComplete);

    Field<Ref<UILabel>> versionLabel{"versionLabel"}, selectWorldLabel{"selectWorldLabel"};
    Field<Ref<WindowBase>> loginMenu{"loginMenu"};
    Field<Ref<UIWorldList>> worldList{"worldList"};
    Field<Ref<UILoginSupportMenu>> supportMenu{"supportMenu"};
    Field<Ref<SceneObject>> selectWorldObject{"selectWorldObject"}; // visible if there is more than one world
    Field<std::vector<Ref<SceneObject>>> maintenanceHideObjects{"maintenanceHideObjects"};
    Field<Ref<SceneObject>> imageRoot{"imageRoot"};
    Field<Ref<SceneObject>> debugLoginButton{"debugLoginButton"};
    Ref<UIDebugLoginParts> debugLogin;
    Handlers<&LoginWindow::OnClickBackGround, &LoginWindow::OnClickSelectWorld, &LoginWindow::OnClickSupportMenu,
        &LoginWindow::OnClickDebugLogin>
        handlers;
    BackKey<&LoginWindow::OnBackButtonEvent> backKey;
    std::string loadedSeasonName;
    Running selecting;
    bool isChecking = false;
    bool isWorldReady = false; // the chosen world's content is loaded
    bool isTooOld = false;     // the player was sent to the store
};

} // namespace yondel
