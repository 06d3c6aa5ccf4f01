#pragma once
namespace yondel {

/// Makes the screens of the colosseum's battles and replays known to templates and to the window manager.
void RegisterColosseumBattle();

} // namespace yondel
