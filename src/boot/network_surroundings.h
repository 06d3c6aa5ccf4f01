#pragma once

namespace yondel {
struct NetworkSurroundings;

/// The string table, the dialogs and the chosen server, for the game's network manager.
NetworkSurroundings GameSurroundings();

} // namespace yondel
