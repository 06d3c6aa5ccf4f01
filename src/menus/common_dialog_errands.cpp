/*
 * Leads the player on to another feature: the purchase of stones, a mail form opened by URL, or
 * the inventory or shop for a facility. The three functions don't depend on one another and share
 * no state here. Where a caller needs to know which way things went, it passes actions; the mail
 * form reports nothing back.
 */
#include "boot/account/account_model.h"
#include "boot/show_inventory.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "shop/ui_purchase_window.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/common_dialog_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/enum_names.h"
#include "engine/platform/device.h"
#include "engine/platform/http.h"
#include "engine/platform/platform.h"
#include "engine/text.h"

// The common dialogs that lead to other features.
namespace yondel {

void CommonDialogManager::Open_StoneCharge(const std::string& text, ResultAction yes_action, ResultAction no_action,
    bool isDisplayCommonLayer, bool isFromLottery, bool useScroll)
{
    // The action follows directly on the call that opens the purchase window. It therefore means
    // that the player agreed to charge, not that stones were bought.
    const auto charge = [yes_action = std::move(yes_action), isFromLottery] {
        UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone, true, {}, isFromLottery);
        SafeInvoke(yes_action);
    };
    // An empty text selects the standard message about missing stones.
    Open_YesNo(text.empty() ? StringTableHelper::Get("DIC_CMN_STONE_NOT_ENOUGH_CHARGE") : text, charge,
        std::move(no_action), isDisplayCommonLayer, {}, {}, useScroll);
}

void CommonDialogManager::Open_OfficialMailForm()
{
    // These names become part of the URL, so changing one changes what the form receives.
    constexpr EnumName<Network> networks[] = {
        {Network::None, "None"}, {Network::Mobile, "Mobile"}, {Network::Local, "Local"}};
    constexpr EnumName<SystemKind> systems[] = {{SystemKind::Android, "Android"}, {SystemKind::Ios, "iOS"},
        {SystemKind::Windows, "Windows"}, {SystemKind::MacOs, "MacOS"}, {SystemKind::Linux, "Linux"}};
    Device& device = *Platform::Current().device;
    // The arguments must keep the order of the placeholders in the address. The two texts from the
    // device can contain spaces or characters such as "&" that would break the URL, so they are
    // encoded; the table names are plain letters.
    device.OpenUrl(Format(std::string(GameSettingsHelper::OfficialMailForm), UrlEncoded(AccountModel::DeviceModel()),
        NameOf(networks, device.Connection()), NameOf(systems, device.System()),
        UrlEncoded(AccountModel::DeviceSystem())));
}

// Tests the cases in a fixed order and stops at the first that fits: installed, in the inventory,
// locked by level, or available in the shop. One of the four actions is chosen for each call. It
// is invoked right after the call that opens the window or dialog, so it doesn't tell that the
// player has finished there.
void CommonDialogManager::CheckInstalledYondelFacility(std::uint64_t facilityID, ResultAction onInstalled,
    ResultAction onHasInventory, ResultAction onReleasable, ResultAction onCantRelease)
{
    // An absent value counts as not installed, and the checks go on.
    if (YondelFacilityInstallModel::Get().EquipmentLimitBreak().value_or(false)) return SafeInvoke(onInstalled);

    if (ItemInventoryModel::Get().FindOtherItem(facilityID)) {
        // Updates which facilities the inventory shows as installed.
        const auto update = [](UIInventoryWindowBase&) {
            ItemInventoryModel::Get().UpdateAllYondelEquipmentStatuses();
        };
        ShowInventory({.category = UIInventoryWindowBase::InventoryWindowCategory::Yondel,
            .type = UIInventoryWindowBase::InventoryTabType::YondelFacility,
            .onPreSetup =
                [update](UIInventoryWindowBase& window) {
                    // The statuses are updated once before the window is set up and again at each
                    // change of mode. Removing the window's earlier handlers first keeps them from
                    // piling up if this runs for the same window again.
                    update(window);
                    window.OnChangedInventoryMode.RemoveAll(window);
                    window.OnChangedInventoryMode.Add(window, update);
                },
            .showItemCode = facilityID});
        return SafeInvoke(onHasInventory);
    }

    const YondelFacilityData& facility = OrEmpty(YondelFacilityTableHelper::GetItem(facilityID));
    auto* self = OwnPlayer();
    // Without an own player the level counts as 0, so a facility with an unlock level of 1 or more
    // is refused. The unlock level itself is enough: level 10 passes a requirement of 10, level 9
    // doesn't.
    const std::uint64_t level = self ? OrEmpty(self->YondelLevelData()).level : 0;
    if (level < facility.evolitionUnlockYondelLevel) {
        Open_Ok(Format(StringTableHelper::Get("DIC_CMN_NOT_RELEASED_FACILITY"), facility.evolitionUnlockYondelLevel,
            facility.name));
        return SafeInvoke(onCantRelease);
    }
    constexpr std::uint32_t facilities = 90; // the shop's category
    UIShopWindow::OpenShopWindow(GameSettingsHelper::YondelCoreShopCode, facilities, {}, {}, true, facilityID);
    SafeInvoke(onReleasable);
}

} // namespace yondel
