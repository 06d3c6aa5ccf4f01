/*
 * Takes a picture of the screen without certain objects and then opens the dialog that shares it.
 * Both routines go through Take, call `onTaken`, and wait until their dialog has closed. The
 * site's routine skips the picture when the account isn't linked.
 */
#include "characters/panels/screenshot_sharing.h"

#include "boot/account/account_model.h"
#include "boot/account/transfer_windows.h"
#include "ui/window/window_routines.h"

#include "engine/graphics/drawing.h"
#include "engine/scene.h"

namespace yondel {
namespace {

// The list is taken by value, so the routine owns it across the wait and can show the same objects
// again.
RoutineOf<std::shared_ptr<Texture>> Take(ScreenshotSharing::Hidden hidden)
{
    UIUtility::SetActiveObjects(hidden, false);
    // Hiding shows up only in a frame drawn afterwards, so the capture has to wait for the end of
    // one.
    co_await FrameEnd();
    UIUtility::SetActiveObjects(hidden, true);
    co_return std::make_shared<Texture>(Scene::Current().Service<Drawing>().Capture());
}

} // namespace

Routine ScreenshotSharing::ToSns(Hidden hidden, UISnsConfirmDialog::SnsType type, std::string title,
    std::string description, std::function<void()> onTaken)
{
    const auto picture = co_await Take(hidden);
    SafeInvoke(onTaken);
    co_await ShowUntilClosed<UISnsConfirmDialog>(
        [&](UISnsConfirmDialog& dialog) { dialog.SetUp(type, picture, title, description); });
}

bool ScreenshotSharing::IsFellaryLinked() { return AccountModel::Get().IsFellarySiteConnected; }

Routine ScreenshotSharing::ToFellary(Hidden hidden, std::function<void()> onTaken)
{
    // A null picture doubles as the sign that the account isn't linked and selects the window
    // below. `onTaken` runs in either case, so callers can rely on it to restore their state.
    const auto picture = IsFellaryLinked() ? co_await Take(hidden) : nullptr;
    SafeInvoke(onTaken);
    if (picture)
        co_await ShowUntilClosed<UISnsFellaryDialog>([&](UISnsFellaryDialog& dialog) { dialog.SetUp(picture); });
    else
        co_await ShowUntilClosed<UIInheritAnnouncementWindow>();
}

} // namespace yondel
