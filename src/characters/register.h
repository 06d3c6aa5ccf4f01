#pragma once
namespace yondel {

/// Makes the cells, panels and windows of characters known to layouts and the window manager.
void RegisterCharacterWindows();

} // namespace yondel
