#pragma once
#include "resources/window_index.h"

#include <optional>

namespace yondel {

/// Any guild, as the server tells of it.
class UIGuildDetailWindow {
public:
    /// Opened from another window it leads back there.
    static void Show(std::uint32_t guildId, std::optional<WindowIndex> from = {});
};

} // namespace yondel
