#pragma once
#include "ui/window/window_manager.h"

#include "engine/log.h"
#include "engine/routine.h"

#include <memory>

namespace yondel {

/// Returns the window, which is made if necessary but not opened. Null if it can't be made or is closed before that.
///     const auto window = co_await MakeWindow<UIBattleMain>();
template <class T> RoutineOf<Ref<T>> MakeWindow(std::optional<WindowIndex> index = WindowManager::IndexToOpen<T>())
{
    if (!index) co_return nullptr;
    const auto window = std::make_shared<Ref<T>>();
    auto asking = std::make_shared<char>();
    WindowManager::PerformedToCreateAndWindow<T>([window, asking](T& made) { *window = &made; }, index);
    const std::weak_ptr<char> asked = std::exchange(asking, {}); // expires when nothing can call the callback any more
    co_await Until([window, asked] { return *window || asked.expired(); });
    co_return *window;
}

/// Waits until the window is closed or destroyed.
inline Routine WaitForClose(Ref<WindowBase> window)
{
    co_await Until([window] { return !window || !window->IsOpen(); });
}

/// Opens the window and waits until it has closed. Returns false at once if the window can't be made, opened or set up;
/// errors are logged.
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
