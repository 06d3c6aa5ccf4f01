/*
 * Shows how much the player has of some currencies and explains on a tap where a currency comes
 * from. UICurrencyDisplay refills its entries when it appears and again when the inventory reports
 * a change. UICurrencyData turns the production figures of the installed facilities into lines for
 * a balloon, which LinesOf builds in the same shape for crystals, gold and mana. The buy buttons
 * lead to the purchase window.
 */
#include "menus/widgets/currency_views.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/game_menu/ui_game_menu_yondel_info.h"
#include "shop/ui_purchase_window.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/ui_installed_expantion_balloon.h"
#include "yondel/yondel_mana.h"

namespace yondel {
namespace {

using Balloon = UIInstalledExpantionBalloon;
using Currency = ItemInventoryModel::CurrencyType;

// Builds two sections: the total per hour followed by the pumps, then a title and the capacity
// followed by the tanks. The caller picks the text for the total, since mana is recovered and not
// collected.
std::vector<Balloon::ContentsLine> LinesOf(const YondelFacilityInstallModel::Production& production,
    std::string_view perHourKey, std::string_view tankKey, std::uint32_t capacity)
{
    std::vector<Balloon::ContentsLine> lines;
    const auto add = [&](Balloon::LineType type, std::string left, std::uint64_t value) {
        lines.push_back({type, std::move(left), std::to_string(value)});
    };
    add(Balloon::LineType::TotalLabel, TextOf(perHourKey), production.collectionPerHour);
    // effectValue is gained once per effectTime seconds: 7 per 1000 gives 7 * 3600 / 1000 = 25 an
    // hour, rounded down. The multiplication is done in 64 bits so that a large value doesn't
    // overflow, and a time of 0 gives 0 instead of a division by zero.
    for (const auto& pump : production.diggings)
        add(Balloon::LineType::ItemLabel, Format("Lv{0}", pump->level),
            pump->effectTime == 0 ? 0 : std::uint64_t{pump->effectValue} * 3600 / pump->effectTime);
    lines.push_back({Balloon::LineType::Title, TextOf(tankKey)});
    add(Balloon::LineType::TotalLabel, TextOf("DIC_YONDEL_MENU_MAX_TANK_VALUE"), capacity);
    for (const auto& tank : production.warehouses)
        add(Balloon::LineType::ItemLabel, Format("Lv{0}", tank->level), tank->effectValue);
    return lines;
}

} // namespace

UICurrencyDisplay::CurrencyDisplayObject::CurrencyDisplayObject() = default;
UICurrencyDisplay::UICurrencyDisplay() = default;

void UICurrencyDisplay::OnAppear()
{
    // The event only tells of later changes, so the first amounts are drawn directly.
    Hear<&UICurrencyDisplay::Redraw>(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo);
    Redraw();
}

void UICurrencyDisplay::Redraw()
{
    for (const CurrencyDisplayObject& entry : objectList) {
        const Currency currency{int{entry.currencyType}};
        UIUtility::SetLabelText(entry.countLabel, std::to_string(ItemInventoryModel::Get().GetCurrecyCount(currency)));
        UIUtility::SetActive(entry.plusButton, currency == Currency::Stone || currency == Currency::Gold);
        // An entry whose currency has no item code keeps the icon it has.
        const std::uint64_t code = ItemInventoryModel::GetCurrencyCode(currency);
        if (entry.icon && code != 0) entry.icon->Setup(ItemTableHelper::GetItemData(code));
    }
}

void UICurrencyDisplay::OnClickBuyStone()
{
    UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone, true, {}, false);
}
void UICurrencyDisplay::OnClickBuyGold()
{
    UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Gold, true, {}, false);
}

UICurrencyData::UICurrencyData() = default;

void UICurrencyData::OnClickFrame()
{
    // Made on the first tap and reused, so later taps only replace its contents.
    if (!expantionBalloon)
        expantionBalloon = UIUtility::InstantiateGetComponent(balloonWidjet, installedExpantionBalloonBase);
    const auto show = [this](std::string_view title, const std::vector<Balloon::ContentsLine>& lines) {
        expantionBalloon->SetUp(TextOf(title), lines, balloonGroupId);
    };
    constexpr std::string_view collected = "DIC_YONDEL_MENU_COLLECTION_VALUE_PER_HOUR";
    const auto& facilities = YondelFacilityInstallModel::Get();
    // May be null; the capacity then counts as 0.
    const YondelMana* mana = UIGameMenuYondelInfo::Mana();
    switch (type) {
    case Crystal:
        return show("DIC_CMN_CRYSTAL_PUMP",
            LinesOf(facilities.Crystal(), collected, "DIC_CMN_CRYSTAL_TANK", ItemInventoryModel::CrystalLimit()));
    case Gold:
        return show("DIC_CMN_GOLD_PUMP",
            LinesOf(facilities.Gold(), collected, "DIC_CMN_GOLD_TANK", ItemInventoryModel::GoldLimit()));
    case Mana:
        return show("DIC_CMN_MANA_PUMP", LinesOf(facilities.Mana(), "DIC_YONDEL_MENU_MANA_RECOVERY_VALUE_PER_HOUR",
                                             "DIC_CMN_MANA_TANK", mana ? mana->Max() : 0));
    // Stone ends up here, having no case of its own: the balloon gets an empty title and no lines.
    default:
        expantionBalloon->SetUp("", {}, balloonGroupId);
    }
}

void UIStoneCount::DisplayUpdate(bool)
{
    UIUtility::SetLabelText(stackItemCountLabel, std::to_string(ItemInventoryModel::Get().GetStoneCount()));
}
void UIStoneCount::OnClickAddStone()
{
    UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Stone, true, [] {}, false);
}

} // namespace yondel
