#pragma once
#include "core/common.h"
#include "ui/forward.h"

#include "engine/color.h"

namespace yondel {

/// Of an amount that doesn't suffice, or for which there is no room.
constexpr Color lackColor{1, 0, 0};

/// Writes how many the player has, in red when he needs more.
void ShowOwnedCount(const Ref<UILabel>& label, std::uint32_t owned, std::uint32_t required, const Color& enoughColor);

/// The mark on what leads the player to something that he lacks.
void ShowSpecialBadge(const Ref<UINotificationBadgeController>& controller, bool isShown);

} // namespace yondel
