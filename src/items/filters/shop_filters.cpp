/*
 * Adds to the premium shop panel a button that switches OtherFilter between 0 and 1, beside the
 * shared mask buttons.
 */
#include "items/filters/shop_filters.h"

#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

namespace yondel {

void UIPremiumShopFilter::OnClickOtherButton()
{
    edited.OtherFilter = edited.OtherFilter == 0 ? 1 : 0;
    Refresh();
}

void UIPremiumShopFilter::Refresh()
{
    FilterPanel::Refresh();
    GreyButton(otherButton, edited.OtherFilter != 0);
}

} // namespace yondel
