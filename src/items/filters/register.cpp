/*
 * Makes the filter window, its panels and their button groups known under one window index, and
 * the sort buttons as components without an index.
 */
#include "items/filters/register.h"

#include "items/filters/filter_panels.h"
#include "items/filters/mask_group.h"
#include "items/filters/shop_filters.h"
#include "items/filters/sort_buttons.h"
#include "items/filters/ui_inventory_filter_base.h"
#include "items/filters/ui_inventory_filter_window.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/widgets.h"

#include "engine/component.h"

namespace yondel {

void RegisterFilterWindows()
{
    // The five specific mask types are listed beside their base MaskGroup because the panels refer
    // to each of them by its own type.
    RegisterFor<UIInventoryFilterWindow, UIMaterialFilter, UIInventoryFilterIcon, UIEquipmentFilter, UIAnimaFilter,
        UIYondelPartsFilter, UIEquipmentShopFilter, UIPremiumShopFilter, MaskGroup, AttributeMask, RoleMask, RaceMask,
        RarityMask, EquipTypeMask>(WindowIndex::InventoryFilterWindow);
    RegisterComponent<UIInventorySortButton>();
    RegisterComponent<CharacterSortButton>();
    RegisterComponent<UIAccessorySortButton>();
}

} // namespace yondel
