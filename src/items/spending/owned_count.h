#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// Colour of an amount that is too small, or of one that has reached its limit.
constexpr Color lackColor{1, 0, 0};

/// Shows how many the player has, in red if they need more.
void ShowOwnedCount(const Ref<UILabel>& label, std::uint32_t owned, std::uint32_t required, const Color& enoughColor);

/// Marks a cell that leads the player to an item they lack.
void ShowSpecialBadge(const Ref<UINotificationBadgeController>& controller, bool isShown);

} // namespace yondel
