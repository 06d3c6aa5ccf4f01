/*
 * Waits for the game's global setup and then starts up to two routines side by side. One moves the
 * game to the title on the developers' servers; the other waits for the login window and logs in.
 * They share no variable: the second simply reacts to the window, whoever opened it.
 */
#include "tools/debug/automation/world_area_test_set.h"

#include "boot/account/account_model.h"
#include "boot/game_main_object.h"
#include "boot/title/to_title_scene.h"
#include "boot/yondel_scene_manager.h"
#include "core/ui_utility.h"
#include "tools/debug/automation/screen_steps.h"
#include "tools/debug/test_scenes/offline_scenes.h"
#include "ui/window/window_manager.h"

namespace yondel {

void _WorldAreaTestSet::OnCreate() { object.GetScene().Keep(object); }

Routine _WorldAreaTestSet::Begin()
{
    co_await Until([] { return GameMainObject::GetInstance() && GameMainObject::IsGlobalSetupFinished(); });
    const SceneObject* found = object.GetScene().Find("DebugBlockTestSet");
    const Ref<_BlockTestSet> blocks = found ? found->Get<_BlockTestSet>() : nullptr;
    // A scene without a block test set has nothing to wait for, so a null reference ends the wait
    // at once.
    co_await Until([blocks] { return !blocks || blocks->IsInitialized; });
    co_await NextFrame();
    OnStartFinish();
}

void _WorldAreaTestSet::OnStartFinish()
{
    if (playAndAutoInhouse) StartRoutine(GoToInhouse());
    if (autoContinue) StartRoutine(AutoContinue());
}

Routine _WorldAreaTestSet::GoToInhouse()
{
    const Ref<GameMainObject> application = GameMainObject::GetInstance();
    if (!application) co_return;
    // A main object below a parent is detached first and kept one frame later.
    if (Transform* parent = application->transform.Parent()) {
        UIUtility::DetachChildren(*parent);
        co_await NextFrame();
        application->object.GetScene().Keep(application->object);
    }
    // Both settings are made before the title scene is entered.
    application->UpdateAccessPoint(GameMainObject::AccessPointType::Develop);
    application->OfflineInit.reset();
    co_await ToTitleScene();
}

Routine _WorldAreaTestSet::AutoContinue()
{
    // The window manager may not exist yet, so it is checked before it is asked for a window.
    co_await Until([] {
        WindowBase* title = WindowManager::GetInstance() ? WindowManager::GetWindow(WindowIndex::Login) : nullptr;
        return title && title->IsOpen();
    });
    // The window can be open while the scene is still changing, so the login waits for both.
    co_await Until([] { return YondelSceneManager::IsSceneChangeFinished(); });
    AccountModel::Get().Login();
    WindowManager::Close(WindowIndex::Login);
}

} // namespace yondel
