#pragma once
#include "ui/window/window_manager.h"

namespace yondel {

/// Returns the window if it is open: if (auto* card = IfOpen<UIEventBonusWindow>()) card->Close();
inline WindowBase* IfOpen(WindowIndex index)
{
    WindowBase* window = WindowManager::GetWindow(index);
    return window && window->IsOpen() ? window : nullptr;
}
template <class T, class... Index> T* IfOpen(Index... index)
{
    T* window = WindowManager::GetWindow<T>(index...);
    return window && window->IsOpen() ? window : nullptr;
}

} // namespace yondel
