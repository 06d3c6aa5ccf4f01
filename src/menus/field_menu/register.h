#pragma once
namespace yondel {

/// The field menu, the game menu, the options and the photos, with their small windows and widgets.
void RegisterFieldMenus();

} // namespace yondel
