#pragma once
#include "boot/title/ui_login_support_menu.h"
#include "boot/title/ui_world_list.h"

#include "engine/date_time.h"
#include "engine/ui/ui_label.h"

namespace yondel {

class UIDebugLoginParts;

/// The title as the player sees it: which world he is about to enter, the support's menu, and the way in by a tap on
/// the background. Each time that he does something, the gate is asked whether this version may still play and which
/// worlds there are.
class LoginWindow final : public WindowBase {
public:
    void Open() override;
    void ReOpen() override { Open(); }
    void OnClickBackGround();
    void OnClickSelectWorld();
    void OnClickSupportMenu() { OpenWnd(supportMenu); }
    /// For developers: the way in with another account.
    void OnClickDebugLogin();
    void OnBackButtonEvent();
    /// The gate is being asked, or the world's content looked up.
    bool IsPreparingWorld() const { return isChecking || !selecting.Done(); }
    bool IsWorldReady() const { return isWorldReady; }

    // Crashes are reported by a share of the devices, drawn anew each month.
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
    Routine InitializeKit(World world);
    void CrashReportInitialize();
    void OnLoginStart() { CloseWnd(loginMenu); }
    void OnLoginCancel() { OpenWnd(loginMenu); }
    void OfferTransfer();
    void ShowMaintenance(bool isMaintenance);
    void TellMaintenance();
    /// The title can be seen as soon as its picture is there.
    void RequestOpenSceneLoading();
    void LoadTitleImage(std::function<void()> OnComplete);

    Field<Ref<UILabel>> versionLabel{"versionLabel"}, selectWorldLabel{"selectWorldLabel"};
    Field<Ref<WindowBase>> loginMenu{"loginMenu"};
    Field<Ref<UIWorldList>> worldList{"worldList"};
    Field<Ref<UILoginSupportMenu>> supportMenu{"supportMenu"};
    Field<Ref<SceneObject>> selectWorldObject{"selectWorldObject"}; // seen when there is a choice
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
    bool isWorldReady = false; // its content is there
    bool isTooOld = false;     // the player has gone to the store
};

} // namespace yondel
