/*
 * Fills the detail view for a cover, a body or a facility of the yondel. Each Initialize looks up
 * the item's data, how many the player has and whether it is in use already, then passes them to
 * the shared Show. Show also keeps the item, which a later click on the build button hands to the
 * game menu together with the open inventory window.
 */
#include "menus/game_menu/yondel_detail_windows.h"

#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "ui/widgets.h"
#include "ui/window/if_open.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {
namespace {

constexpr std::uint64_t defaultCoverCode = 23'000'100'101;

// Null while there is no own player, so callers test the result before they read a field.
const field_self_yondel_information_struct* OwnYondel()
{
    auto* self = OwnPlayer();
    return self ? &self->YondelInfo : nullptr;
}

} // namespace

YondelItemDetailWindow::YondelItemDetailWindow() = default;

void YondelItemDetailWindow::Show(
    const Shared<ItemInventoryInfo>& info, const IYondelItemData& data, std::uint32_t count, bool isBuilt)
{
    itemInfo = info;
    if (icon) icon->Setup(data, false);
    UIUtility::SetLabelText(itemNameLabel, std::string(data.Name));
    UIUtility::SetLabelText(descriptionLabel, std::string(data.Description));
    UIUtility::SetLabelText(possessionCountLabel, std::to_string(count));
    UIUtility::EnableButton(buildButton, !isBuilt);
    SetTextKey(
        buildButtonLabel, isBuilt ? "DIC_INVENTORY_CELL_BUTTON_BUILD_ALREADY" : "DIC_INVENTORY_CELL_BUTTON_BUILD");
}

void YondelItemDetailWindow::OnClickBuildItem()
{
    // A click does nothing before Show has kept an item or while the inventory window isn't open,
    // because the menu is opened with both.
    const Ref<WindowBase> inventory = IfOpen(WindowIndex::AdvancedInventoryWindow);
    if (!itemInfo || !inventory) return;
    UIGameMenu::Show([item = itemInfo, inventory](UIGameMenu& menu) {
        if (item->ItemCodeToken() == enum_item_code_token::yondel_facilities) menu.OpenInterior();
        menu.OpenWithItemInventory(item, inventory);
    });
}

void UIYondelCoverDetailWindow::Initialize(const Shared<ItemInventoryInfo>& info)
{
    if (!OwnYondel()) return;
    // A main_cover_code of 0 means the default cover: item 23000100101 then counts as built, and
    // other covers don't.
    const std::uint64_t worn = OwnYondel()->main_cover_code;
    Show(
        info, ItemTableHelper::GetItemData(info->ItemCode), 1, info->ItemCode == (worn != 0 ? worn : defaultCoverCode));
}

void UIYondelBodyDetailWindow::Initialize(const Shared<ItemInventoryInfo>& info)
{
    const auto body = ItemInventoryModel::Get().FindYondelBody(info->Serial);
    if (!OwnYondel() || !body) return;
    // The count is by item code, but "built" goes by serial, so of two bodies with the same code
    // only the worn one has its button disabled.
    Show(info, body->Data(), ItemInventoryModel::Get().GetPossessionCount(body->ItemCode),
        info->Serial == OwnYondel()->main_body_serial);
}

void UIYondelFacilityDetailWindow::Initialize(const Shared<ItemInventoryInfo>& info)
{
    // Matched by serial too: a second copy of an installed facility can still be built.
    const auto installed = YondelFacilityInstallModel::Get().GetInstalledFacilityList();
    Show(info, DatabaseAsset::GetInstance().GetYondelFacilityData(info->ItemCode),
        ItemInventoryModel::Get().GetPossessionCount(info->ItemCode),
        std::ranges::count(installed, info->Serial, &yondel_facility_struct::serial) > 0);
}

} // namespace yondel
