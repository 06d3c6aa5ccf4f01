#pragma once
namespace yondel {

/// Registers the cells, panels and windows of characters for layouts and the window manager.
void RegisterCharacterWindows();

} // namespace yondel
