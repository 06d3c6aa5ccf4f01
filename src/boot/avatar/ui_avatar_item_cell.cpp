/*
 * Fills a cell with one look's data, icon and toggle state, and passes toggle changes on to its
 * listeners; SetUp leaves the lock icon alone, so the owner must set it separately.
 */
#include "boot/avatar/ui_avatar_item_cell.h"

#include "core/ui_utility.h"

namespace yondel {

void UIAvatarItemCell::OnCreate()
{
    if (toggle) toggle->onChange.Add<&UIAvatarItemCell::OnItemSelected>(*this);
}

void UIAvatarItemCell::SetUp(const AvatarItemData& item, int toggleGroup, bool isOn)
{
    itemData = item;
    if (itemIcon && item.icon) itemIcon->Set(*item.icon);
    if (!toggle) return;
    toggle->group = toggleGroup;
    toggle->SetValue(isOn, false);
}

void UIAvatarItemCell::SetLocked(bool isLocked) { UIUtility::SetActive(lockedIcon, isLocked); }

} // namespace yondel
