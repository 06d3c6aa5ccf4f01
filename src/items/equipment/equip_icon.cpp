/*
 * Fills an icon with an item or leaves it empty, and keeps the callbacks that later taps and long
 * presses run with the icon itself as argument.
 */
#include "items/equipment/equip_icon.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"

namespace yondel {

void EquipIcon::SetupEquipIcon(Row<ItemData> item, Action onTapped, Action onLongPressed, bool selected)
{
    equipItem = item;
    onIconTapped = std::move(onTapped);
    onIconLongPressed = std::move(onLongPressed);
    equipIcon->object.SetActive(true);
    // A rarity of 5 gives the sprite name "item05".
    equipIcon->SetSpriteName("item0" + std::to_string(item->rarity));
    SetSelected(selected);
}

void EquipIcon::SetupEmptyIcon(Action onTapped)
{
    equipIcon->object.SetActive(false);
    onIconTapped = std::move(onTapped);
}

void EquipIcon::SetSelected(bool selected)
{
    isSelected = selected;
    UIUtility::SetActive(iconOverlay, selected);
}

} // namespace yondel
