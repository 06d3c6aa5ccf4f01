/*
 * Takes the game from its start to the avatar's setup or the field by operating the title's
 * widgets. The chosen mode starts one routine through Run, which first sets the servers and wakes
 * the main object. The routine then goes to the title, opens the debug login, makes its choice
 * there and answers the windows that follow. Progress is found by looking at the scene at
 * intervals, not by events. InjectDefaultNamer can replace the default name and memo, which has an
 * effect only if it happens before they are entered.
 */
#include "tools/debug/automation/new_account_automation.h"

#include "boot/account/small_account_windows.h"
#include "boot/avatar/ui_avatar_setup.h"
#include "boot/download/download_windows.h"
#include "boot/title/login_window.h"
#include "boot/title/to_title_scene.h"
#include "boot/title/ui_term_of_service_window.h"
#include "boot/yondel_scene_manager.h"
#include "core/player_prefs.h"
#include "menus/ui_graphics_setup_window.h"
#include "menus/web_windows.h"
#include "tools/debug/automation/screen_steps.h"
#include "tools/debug/login/ui_debug_login_parts.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/enum_names.h"
#include "engine/platform/platform.h"
#include "engine/ui/ui_button.h"

namespace yondel {

using namespace ScreenSteps;

namespace {

using Test = _CreateNewAccountTest;
using Mode = Test::AutoNextScene;
constexpr EnumName<Mode> modeNames[] = {{Mode::None, "None"}, {Mode::NewAccount, "NewAccount"},
    {Mode::Continue, "Continue"}, {Mode::DebugLogin, "DebugLogin"}};

/// Opens the debug login on the title screen as soon as the title is ready.
RoutineOf<Ref<UIDebugLoginParts>> DebugLoginPage()
{
    while (Scene::Current().All<UIDebugLoginParts>().empty()) {
        const auto titles = Scene::Current().All<LoginWindow>();
        // The press is repeated at each look until the page exists, but not while a change of
        // scene is still running.
        if (!titles.empty() && YondelSceneManager::IsSceneChangeFinished()) titles.front()->OnClickDebugLogin();
        co_await Seconds(lookInterval);
    }
    co_return co_await FindObjectOfTypeAsync<UIDebugLoginParts>();
}

Routine PushOnLoginPage(std::string caption)
{
    const Ref<UIDebugLoginParts> page = co_await DebugLoginPage();
    co_await PushLabel(&page->transform, std::move(caption));
}

// A window that is playing its closing animation counts as closed, so that GoThroughLogin doesn't
// press it a second time.
template <class T> T* OpenWindow()
{
    T* window = WindowManager::GetWindow<T>();
    return window && window->IsOpen() && !window->isDuringCloseAnimation() ? window : nullptr;
}

// Looks once, without waiting, and only at the first dialog. Nothing happens if there is no dialog
// or no button of this name. The first match ends the search.
void PressNow(std::string_view buttonName)
{
    const auto dialogs = Scene::Current().All<CommonDialog>();
    if (dialogs.empty()) return;
    for (UIButton* button : dialogs.front()->object.Below<UIButton>())
        if (button->object.name == buttonName) return button->OnClick();
}

/// Answers the login's windows in any order, since not every device and server shows all of them.
Routine GoThroughLogin(std::function<bool()> isThrough)
{
    // There is no limit of time. If the login gains another window that needs an answer, it needs
    // a line here, or the loop goes on looking without getting further.
    while (!isThrough()) {
        if (auto* terms = OpenWindow<UITermOfServiceWindow>()) terms->OnClickAccept();
        if (auto* recommendation = OpenWindow<UIStandaloneRecommendationWindow>()) recommendation->OnClickDownload();
        if (auto* graphics = OpenWindow<UIGraphicsSetupWindow>()) graphics->OnClickConfirm();
        if (auto* notices = OpenWindow<UIWebViewWindow>()) notices->object.Send("OnClickClose");
        if (auto* download = OpenWindow<UIFirstAssetDownloadConfirmWindow>()) download->OnClickDownloadEveryTime();
        if (CommonDialogManager::IsCommonDialogOpened()) PressNow("NO"); // declines the benchmark
        co_await Seconds(lookInterval);
    }
}

// The end of the login for an account that already has an avatar; a new account stops earlier, at
// the avatar's setup.
bool IsInField() { return YondelSceneManager::GetNowSceneType() == YondelSceneManager::GameSceneType::Field; }

} // namespace

bool ReadName(std::string_view name, Mode& mode) { return FindName(modeNames, name, mode); }

// The number is drawn before the mode starts a routine, because NewAccount uses it twice: with 42,
// the defaults give the memo aaaa42 and the name ああああ42.
void Test::OnCreate()
{
    randomNumber = static_cast<std::uint32_t>(Platform::Current().random.Range(1, 1000));
    switch (autoMode) {
    case Mode::None:
        break;
    case Mode::NewAccount:
        return OnClickNewAccount();
    case Mode::Continue:
        return OnClickContinue();
    case Mode::DebugLogin:
        return OnClickDebugLogin();
    }
}
// The routines run on this object while they change to the title scene, so it has to outlast the
// scene it started in.
void Test::OnStart() { object.GetScene().Keep(object); }

void Test::ChangeScene(AccessPointType point) { Run(point, NewAccount()); }
void Test::ChangeContinueScene(AccessPointType point) { Run(point, Continue()); }
void Test::ChangeDebugLoginScene(AccessPointType point) { Run(point, DebugLogin()); }

// Does nothing without a main object. The servers are set before the object becomes active, so
// that whatever runs on activation finds them already chosen. The steps start last.
void Test::Run(AccessPointType point, Routine steps)
{
    if (!gameMainObject) return;
    gameMainObject->UpdateAccessPoint(point);
    gameMainObject->object.SetActive(true);
    StartRoutine(std::move(steps));
}

Routine Test::NewAccount()
{
    co_await ToTitleScene();
    co_await PushOnLoginPage("CreateDebugAccount");
    co_await EnterText(DefaultId + std::to_string(randomNumber));
    const Ref<UIDebugLoginParts> page = co_await FindObjectOfTypeAsync<UIDebugLoginParts>();
    page->OnClickCreateDebugAccountComplete();
    // If the device has an account, a dialog asks whether to replace it.
    if (CommonDialogManager::IsCommonDialogOpened()) PressNow("OK");
    // A new account has no avatar yet, so the login ends at the setup window, where NameChange
    // takes over.
    co_await GoThroughLogin([] { return OpenWindow<UIAvatarSetup>() != nullptr; });
    co_await NameChange();
}

Routine Test::NameChange()
{
    const Ref<UIAvatarSetup> window = co_await FindObjectOfTypeAsync<UIAvatarSetup>();
    co_await EnterText(DefaultName + std::to_string(randomNumber));
    window->OnClickOK();
    // The automation of a new account ends by removing its own object, so no step that needs the
    // object may follow, here or after the call in NewAccount.
    object.GetScene().Destroy(&object);
}

Routine Test::Continue()
{
    co_await ToTitleScene();
    co_await PushOnLoginPage("Continue");
    co_await GoThroughLogin(IsInField);
}

/// Lists the debug accounts whose memo is DefaultId; the developer chooses one.
Routine Test::DebugLogin()
{
    co_await ToTitleScene();
    co_await PushOnLoginPage("DebugLogin");
    co_await EnterText(DefaultId);
    // This button is found by the name of its object, whereas PushOnLoginPage goes by the caption.
    co_await PushButton<UIDebugLoginParts>("Btn_Start");
    co_await GoThroughLogin(IsInField);
}

// Loads first, since SetDefaultName copies the loaded fields. Without an automation to fill, both
// steps are left out.
void InjectDefaultNamer::OnCreate()
{
    if (!_createNewAccountTest) return;
    LoadValue();
    SetDefaultName();
}
// Each field is its own fallback, so a key that has not been stored leaves the field as it is.
void InjectDefaultNamer::LoadValue()
{
    defaultName = MyPlayerPrefs::GetString(nameKey, defaultName);
    defaultId = MyPlayerPrefs::GetString(idKey, defaultId);
}
void InjectDefaultNamer::SetDefaultName()
{
    _createNewAccountTest->DefaultName = defaultName;
    _createNewAccountTest->DefaultId = defaultId;
}
// Writes the same keys that LoadValue reads. It doesn't touch the automation; SetDefaultName does
// that.
void InjectDefaultNamer::SaveValue() const
{
    MyPlayerPrefs::SetString(nameKey, defaultName);
    MyPlayerPrefs::SetString(idKey, defaultId);
}

} // namespace yondel
