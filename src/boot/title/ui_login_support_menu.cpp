/*
 * Carries out the entries of the title's support menu. Those that need a world ask HasWorld first;
 * if it says no, it has already closed the menu and turned to the choice of a world, and the
 * player has to tap the entry again afterwards. Clearing the cache, the terms, the graphics
 * settings and quitting work without a world.
 */
#include "boot/title/ui_login_support_menu.h"

#include "account_kit/link_system.h"
#include "boot/account/account_model.h"
#include "boot/account/transfer_windows.h"
#include "boot/common_dialog_template.h"
#include "boot/download/asset_download_model.h"
#include "boot/game_main_object.h"
#include "boot/title/login_window.h"
#include "boot/title/ui_term_of_service_window.h"
#include "core/platform/platform_configs.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/ui_graphics_setup_window.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/device_clock.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace yondel {

void UILoginSupportMenu::Open()
{
    WindowBase::Open();
    termOfServiceClickCount = 0;
}

/// News, mail form and content belong to a world. A player who hasn't chosen one yet is asked to.
bool UILoginSupportMenu::HasWorld()
{
    // Without a login window above the menu there is nowhere to send the player for a choice, so
    // the entry goes ahead.
    auto* title = object.Above<LoginWindow>();
    if (!title || GameMainObject::SelectedWorld()) return true;
    Close();
    title->OnClickSelectWorld();
    return false;
}

void UILoginSupportMenu::OnClickNews()
{
    if (HasWorld()) StartRoutine(AccountModel::OpenInformation());
}
void UILoginSupportMenu::OnClickServiceCenter()
{
    if (HasWorld()) CommonDialogManager::Open_OfficialMailForm();
}
void UILoginSupportMenu::OnClickCacheClear() { CommonDialogTemplate::OpenCacheClearDialog(true); }

/// Customer support asks players to tap this 11 times, which switches crash reports on or off.
void UILoginSupportMenu::OnClickTermOfService()
{
    // The count is raised before it is compared: taps 1 to 10 only open the terms, and the 11th
    // also switches the reports. The count then returns to 0, so switching back takes another 11
    // taps.
    if (++termOfServiceClickCount > 10) {
        termOfServiceClickCount = 0;
        // The new state is stored as the result of a draw, so LoginWindow's rules for draws apply
        // to it.
        LoginWindow::SetCrashReportLottery(DeviceNow(), !LoginWindow::IsCrashReportUser(DeviceNow()));
    }
    WindowManager::PerformedToCreateAndWindow<UITermOfServiceWindow>(
        [](UITermOfServiceWindow& window) { window.Request(UITermOfServiceWindow::DisplayCategory::TermOfService); },
        WindowIndex::TermOfServiceWindow);
}

void UILoginSupportMenu::OnClickDownload()
{
    if (HasWorld()) StartRoutine(Download());
}
Routine UILoginSupportMenu::Download()
{
    co_await AssetDownloadModel::Get().DownloadAssetProcess(AssetDownloadModel::PlayMode::ManualSelected);
}

void UILoginSupportMenu::OnClickInheritanceMenu()
{
    // This kind of application opens a web page and needs a world for it; the others open the menu
    // as a window, with or without one.
    if (PlatformConfigs::IsFellarySiteApplication()) {
        if (!HasWorld()) return;
        const auto pages = ZumbrelLink::LinkSystem::Config().LinkExportUrls;
        // The second address is the one used, so with fewer than two the tap has no effect.
        if (pages.size() > 1) Platform::Current().device->OpenUrl(pages[1]);
        return;
    }
    WindowManager::CreateAndOpen<UIInheritanceMenu>(
        [](UIInheritanceMenu& menu) { menu.SetUp(false); }, WindowIndex::Login);
}

void UILoginSupportMenu::OnClickGraphicSetting()
{
    WindowManager::CreateAndOpen<&UIGraphicsSetupWindow::OpenCancelButton>(true);
}

void UILoginSupportMenu::OnClickApplicationQuit()
{
    CommonDialogManager::Open_OkCancel(
        TextOf("DIC_CMN_QUIT_APPLICATION"), [] { Platform::Current().Quit(); }, {}, true);
}

} // namespace yondel
