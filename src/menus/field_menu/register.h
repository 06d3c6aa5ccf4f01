#pragma once
namespace yondel {

/// Registers the field menu, the game menu, the options and the photos, with their small windows and widgets.
void RegisterFieldMenus();

} // namespace yondel
