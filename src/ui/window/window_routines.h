#pragma once
#include "ui/window/window_manager.h"

#include "engine/routine.h"

#include <memory>

namespace yondel {

/// The window of this index, which is made when there is none; none when it can't be.
///     const auto window = co_await MakeWindow<UIMailWindow>(WindowIndex::MailMainWindow);
template <class T> RoutineOf<Ref<T>> MakeWindow(WindowIndex index)
{
    const auto window = std::make_shared<Ref<T>>();
    WindowManager::PerformedToCreateAndWindow<T>([window](T& made) { *window = &made; }, index);
    co_await Until([window, index] { return *window || !WindowManager::IsActiveWindow(index); });
    co_return *window;
}

/// Until the player has closed it, or it is gone.
inline Routine WaitForClose(Ref<WindowBase> window)
{
    co_await Until([window] { return !window || !window->IsOpen(); });
}

} // namespace yondel
