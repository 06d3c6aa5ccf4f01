#pragma once
#include "ui/window/window_manager.h"

#include "engine/log.h"
#include "engine/routine.h"

#include <memory>

namespace yondel {

/// The window, which is made when there is none but not opened; none when it can't be made, or is closed before that.
///     const auto window = co_await MakeWindow<UIMailWindow>();
template <class T> RoutineOf<Ref<T>> MakeWindow(std::optional<WindowIndex> index = WindowManager::IndexToOpen<T>())
{
    if (!index) co_return nullptr;
    const auto window = std::make_shared<Ref<T>>();
    auto asking = std::make_shared<char>();
    WindowManager::PerformedToCreateAndWindow<T>([window, asking](T& made) { *window = &made; }, index);
    const std::weak_ptr<char> asked = std::exchange(asking, {}); // as long as somebody may tell
    co_await Until([window, asked] { return *window || asked.expired(); });
    co_return *window;
}

/// Until the player has closed it, or it is gone.
inline Routine WaitForClose(Ref<WindowBase> window)
{
    co_await Until([window] { return !window || !window->IsOpen(); });
}

/// Opens the window and ends when it has closed. A window that can't be made, opened or set up keeps nobody waiting: it
/// is logged, and the answer is false.
///     co_await ShowUntilClosed<UILoginBonusWindow>([=](UILoginBonusWindow& window) { window.SetUp(bonus); });
template <class T> RoutineOf<bool> ShowUntilClosed(
    std::function<void(T&)> setUp = {}, std::optional<WindowIndex> index = WindowManager::IndexToOpen<T>())
{
    const Ref<T> window = co_await MakeWindow<T>(index);
    if (!window) co_return false;
    const bool isShown = Guard(TypeName<T>(), [&] {
        WindowManager::Open(*index);
        if (setUp) setUp(*window);
    });
    if (!isShown) Guard(TypeName<T>(), [&] { WindowBase::CloseWnd(window); });
    if (isShown) co_await WaitForClose(window);
    co_return isShown;
}

} // namespace yondel
