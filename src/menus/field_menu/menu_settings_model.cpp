/*
 * Stores the latest menu from the server and lets controls hide the entries it marks as unusable.
 * A control subscribes when it appears and applies the stored menu at once.
 */
#include "menus/field_menu/menu_settings_model.h"

#include "core/ui_utility.h"
#include "protocol/field.h"

#include <ranges>

namespace yondel {

void MenuSettingsModel::Listen() { Hear<&MenuSettingsModel::OnRecvUpdateMenu>(); }

void MenuSettingsModel::OnRecvUpdateMenu(const A2C_update_menu& message)
{
    MenuStruct = message.menu;
    // Set before Refresh, so that listeners already find HasMenu() true.
    hasMenu = true;
    Refresh();
}

void UIMenuItemSettingsControl::OnAppear()
{
    Hear<&UIMenuItemSettingsControl::OnUpdateMenu>(MenuSettingsModel::Get().OnUpdateMenu);
    OnUpdateMenu(MenuSettingsModel::Get());
}

void UIMenuItemSettingsControl::OnUpdateMenu(const MenuSettingsModel& model)
{
    for (const ItemCategoryInfo& entry : ItemList) {
        // An entry that the server doesn't list counts as available. If a category is listed
        // twice, the last state wins.
        std::uint32_t state = enum_menuitem_state::available;
        for (const menu_item_struct& item : model.MenuStruct.items)
            if (item.category == entry.Category) state = item.state;
        // Other states leave the object as it was.
        if (state == enum_menuitem_state::available || state == enum_menuitem_state::unusable)
            UIUtility::SetActive(entry.ItemRoot, state == enum_menuitem_state::available);
    }
}

} // namespace yondel
