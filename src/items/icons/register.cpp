/*
 * Registers the components of item icons, count lists and their windows with the engine. Those of
 * the icon and the two windows are tied to the resource they belong to.
 */
#include "items/icons/register.h"

#include "items/icons/ui_honor_icon.h"
#include "items/icons/ui_item_count_list.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_item_data_icon_settings.h"
#include "items/icons/ui_item_select_window.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/widgets.h"

#include "engine/component.h"
#include "engine/physics/physics.h"

namespace yondel {

void RegisterItemIcons()
{
    RegisterFor<UIItemDataIconSettings, UIItemDataIcon, UIHonorIcon>(ResourceID::ItemDataIcon);
    RegisterFor<UISimpleGetItemWindow, UISimpleGetItemCell>(WindowIndex::SimpleGetItemWindow);
    RegisterFor<UIItemSelectWindow, UIItemSelectCell>(WindowIndex::ItemSelectWindow);
    // The count list and its cell are registered without a resource of their own.
    RegisterComponent<UIItemCountList>();
    RegisterComponent<UIItemCountListCell>();
}

} // namespace yondel
