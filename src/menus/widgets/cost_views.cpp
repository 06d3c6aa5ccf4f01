/*
 * Writes costs and possessions into labels and colours a cost that the player can't pay.
 * UICostView keeps both numbers and compares them anew when one is set, so they may arrive in
 * either order. CostGoldView compares nothing and is told by its caller whether gold is lacking.
 */
#include "menus/widgets/cost_views.h"

#include "ui/widgets.h"

namespace yondel {

UICostView::UICostView() = default;

void UICostView::SetCostIcon(const IconData& iconData)
{
    if (costIcon) costIcon->Set(iconData);
}

void UICostView::SetPossessionIcon(const IconData& iconData)
{
    if (possessionIcon) possessionIcon->Set(iconData);
}

void UICostView::SetCostNum(std::int64_t number)
{
    UIUtility::SetLabelText(costLabel, std::to_string(CostNum = number));
    UpdateLabelColor();
}

void UICostView::SetPossessionNum(std::int64_t number)
{
    UIUtility::SetLabelText(possessionLabel, std::to_string(PossessionNum = number));
    UpdateLabelColor();
}

void UICostView::UpdateLabelColor()
{
    // An exact match is enough: 300 of 300 keeps the default colour, 299 of 300 doesn't.
    UIUtility::SetLabelColor(costLabel, PossessionNum < CostNum ? lackLabelColor : defaultLabelColor);
}

UICostIcon::UICostIcon() = default;
void UICostIcon::SetCost(std::uint32_t cost) { UIUtility::SetLabelText(costLabel, std::to_string(cost)); }

CostGoldView::CostGoldView() = default;
void CostGoldView::SetCostLabelText(std::uint64_t cost) { UIUtility::SetLabelText(label, std::to_string(cost)); }
void CostGoldView::UpdateLabelColor(bool isLack)
{
    UIUtility::SetLabelColor(label, isLack ? lackOfGoldLabelColor : defaultLabelColor);
}

} // namespace yondel
