#pragma once
#include "protocol/forward.h"
#include "resources/window_index.h"

namespace yondel {

/// The teams of a player for the colosseum or for duels.
class UIUserInformationTeamWindow {
public:
    /// It leads back to the window from which it was opened.
    static void Show(
        const protocol::target_field_player_information_struct& player, bool isColosseum, WindowIndex from);
};

} // namespace yondel
