#pragma once
namespace yondel {

/// Makes the colosseum's menus and its deck editor known to templates and to the window manager.
void RegisterColosseumMenus();

} // namespace yondel
