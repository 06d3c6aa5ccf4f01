#pragma once

namespace yondel {
struct NetworkSurroundings;

/// Gives the network manager access to the string table, the dialogs and the chosen server.
NetworkSurroundings GameSurroundings();

} // namespace yondel
