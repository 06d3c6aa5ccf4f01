/*
 * Shows an owned count in a colour that tells whether it is enough, and sets up the badge of a
 * cell.
 */
#include "items/spending/owned_count.h"

#include "core/ui_utility.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"

namespace yondel {

void ShowOwnedCount(const Ref<UILabel>& label, std::uint32_t owned, std::uint32_t required, const Color& enoughColor)
{
    UIUtility::SetLabelText(label, std::to_string(owned));
    // Owning exactly the required count is enough.
    UIUtility::SetLabelColor(label, owned < required ? lackColor : enoughColor);
}

void ShowSpecialBadge(const Ref<UINotificationBadgeController>& controller, bool isShown)
{
    if (!controller) return;
    controller->SetVisible(isShown);
    // There may be no badge even if there is a controller; then only the visibility is set.
    if (auto* badge = controller->Badge()) badge->SetType(UINotificationBadge::BadgeType::Special);
}

} // namespace yondel
