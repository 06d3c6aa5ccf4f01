/*
 * Gathers the registration of all item components behind one call. Groups with a register function
 * of their own come first, followed by the windows and components that are registered here
 * directly. Windows are registered together with a window index, while parts that live inside
 * other templates are registered by type alone.
 */
#include "items/register.h"

#include "characters/stats/ability_info.h"
#include "items/anima_accessories/register.h"
#include "items/auto_sell/ui_auto_sell_setting_window.h"
#include "items/boosts/ui_boost_item_indicator.h"
#include "items/boosts/ui_show_using_item_window.h"
#include "items/equipment/register.h"
#include "items/filters/register.h"
#include "items/icons/register.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/register.h"
#include "items/libraries/register.h"
#include "items/notices/field_notices.h"
#include "items/notices/ui_unlock_message_window.h"
#include "items/skills/register.h"
#include "items/smithing/register.h"
#include "items/spending/register.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "ui/widgets.h"

#include "engine/component.h"

namespace yondel {

void RegisterItemComponents()
{
    RegisterItemIcons();
    RegisterSpendingWindows();
    RegisterFilterWindows();
    RegisterInventoryWindows();
    RegisterEquipmentWindows();
    RegisterSkillWindows();
    RegisterLibraryWindows();
    RegisterSmithingWindows();
    RegisterAnimaAndAccessoryWindows();
    // The cell type is registered in the same call as its window, so it needs no line of its own
    // below. The same goes for the row of the auto-sell window.
    RegisterFor<UIShowUsingItemWindow, UIShowUsingItemCell>(WindowIndex::ShowUsingItemWindow);
    RegisterFor<UIAutoSellSettingWindow, UIAutoSellSettingRow>(WindowIndex::AutoSellSettingWindow);
    // The ability views are declared among the character stats, but this call registers them.
    RegisterComponent<UIAbilityBasicInfo>();
    RegisterComponent<UIAbilityDiffInfo>();
    RegisterComponent<UIAbilityDetailedInfo>();
    RegisterComponent<UIBoostItemIndicator>();
    // The field notices have no window index because they are children of the field menu and are
    // not opened as windows.
    RegisterComponent<UIFieldItemRequestNotification>();
    RegisterComponent<UIFieldLibraryNotification>();
    RegisterComponent<UIFieldMaterialNotification>();
    RegisterComponent<UIFieldMaterialNewPopNotification>();
    RegisterComponent<UIFieldMaterialInfo>();
    RegisterFor<UIUnlockMessageWindow>(WindowIndex::UnlockMessageWindow);
}

} // namespace yondel
