/*
 * Shows the character count against the capacity, which is the sum of the character and monster
 * limits. It refreshes on appearing and at each character inventory update.
 */
#include "yondel/parts/windows/ui_yondel_capacity.h"

#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIYondelCapacity::OnAppear()
{
    Hear<&UIYondelCapacity::Refresh>(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo);
    Refresh();
}

void UIYondelCapacity::Refresh()
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const std::size_t count = inventory.CharacterCount(),
                      capacity = inventory.CharacterLimit + inventory.MonsterLimit();
    UIUtility::SetLabelText(countLabel, std::to_string(count));
    UIUtility::SetLabelText(capacityLabel, std::to_string(capacity));
    // Avoids dividing by zero when there is no capacity. The casts keep the fraction: 30 of 120
    // gives 0.25, where integer division would give 0.
    UIUtility::SetProgressBarValue(gauge, capacity == 0 ? 0 : static_cast<float>(count) / static_cast<float>(capacity));
}

} // namespace yondel
