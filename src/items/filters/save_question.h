#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Closes a window in which the player has edited something. After a change he is asked first whether to keep it.
void CloseAfterSaveQuestion(
    WindowBase& window, bool isChanged, std::function<void()> save, std::function<void()> discard = {});

} // namespace yondel
