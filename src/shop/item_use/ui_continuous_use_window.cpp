/*
 * Lets the player pick how many of a stacked item to use and leaves the answer in public fields.
 * Setup limits the count by the stock and the opener's limit, and UpdateRemainingValue may lower
 * it further. Each change of the maximum goes through ShowCount, whose picker callback keeps
 * UseCount current.
 */
#include "shop/item_use/ui_continuous_use_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

void UIContinuousUseWindow::Setup(
    const Shared<StackItemInventoryInfo>& info, std::uint32_t useCountLimit, std::int32_t remainingValue)
{
    Confirmed = false;
    UseCount = 0;
    const auto item = info ? ItemTableHelper::GetStackItem(info->ItemCode) : nullptr;
    if (!item) return Close();
    TotalCount = info->Count;
    MaxCount = std::min(TotalCount, useCountLimit);
    ShowCount();
    if (remainingValue > 0) UpdateRemainingValue(info, remainingValue);
    itemName->SetText(std::string(item->name));
    description->SetText(std::string(item->description));
    itemCount->SetText(std::to_string(TotalCount));
    icon->Show(item);
}

void UIContinuousUseWindow::UpdateRemainingValue(
    const Shared<StackItemInventoryInfo>& info, std::int32_t remainingValue)
{
    const std::uint64_t each = info->Data()->effectParam;
    if (each == 0) return;
    // Division rounded up: with 100 remaining and 30 for each item, 99 / 30 + 1 gives 4.
    const std::uint64_t needed = remainingValue > 0 ? static_cast<std::uint64_t>(remainingValue - 1) / each + 1 : 0;
    // The maximum only falls here; a larger remainder doesn't raise it again.
    if (needed >= MaxCount) return;
    MaxCount = static_cast<std::uint32_t>(needed);
    ShowCount();
}

void UIContinuousUseWindow::ShowCount()
{
    countPicker->Setup({.most = MaxCount}, std::min(UseCount, MaxCount), [this] {
        UseCount = countPicker->Count();
        UIUtility::EnableButton(useButton, UseCount > 0);
    });
}

void UIContinuousUseWindow::OnClickUseButton()
{
    // Keeps a press during the closing animation from turning a cancel into a confirmation.
    if (isDuringCloseAnimation()) return;
    Confirmed = true;
    Close();
}

} // namespace yondel
