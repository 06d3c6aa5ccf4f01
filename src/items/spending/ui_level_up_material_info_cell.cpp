/*
 * Ties one inventory stack to a count picker. SetUp copies the owned amount, and the picker's
 * callback passes the chosen count on with the item's data. A limit set through SetLimitCount
 * stays in force when SetUp runs again for another item.
 */
#include "items/spending/ui_level_up_material_info_cell.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/spending/count_picker.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

void UILevelUpMaterialInfoCell::SetUp(
    const Shared<StackItemInventoryInfo>& item, bool isMaxLevel, std::uint32_t defaultCount)
{
    object.SetActive(true);
    itemInfo = item;
    maxCount = item->Count;
    itemIcon->Show(item->Data());
    materialName->SetText(std::string(item->Data()->name));
    allCountLabel->SetText(std::to_string(maxCount));
    UpdateIsNoMoreChooseStatus(isMaxLevel);
    countPicker->Setup({.most = LimitCount(), .sliderEnd = maxCount}, defaultCount,
        [this] { SafeInvoke(onUpdateMaterialCount, *itemInfo->Data(), CurrCount()); });
}

std::uint32_t UILevelUpMaterialInfoCell::CurrCount() const { return countPicker->Count(); }
void UILevelUpMaterialInfoCell::ResetCount() { countPicker->SetCount(0); }
void UILevelUpMaterialInfoCell::UpdateIsNoMoreChooseStatus(bool noMore) { countPicker->mayRise = !noMore; }
std::uint32_t UILevelUpMaterialInfoCell::LimitCount() const
{
    // With 10 owned, a limit of 4 gives 4, while a limit of 20 or none gives 10.
    return std::min(limitCount.value_or(maxCount), maxCount);
}

void UILevelUpMaterialInfoCell::SetLimitCount(std::optional<std::uint32_t> limit)
{
    limitCount = limit;
    countPicker->SetMost(LimitCount());
}

} // namespace yondel
