#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Closes a window in which the player edits something. If there are changes, asks first whether to save them.
void CloseAfterSaveQuestion(
    WindowBase& window, bool isChanged, std::function<void()> save, std::function<void()> discard = {});

} // namespace yondel
