/*
 * Keeps the player's choice of material kinds to sell and sells matching battle winnings in one
 * go. Items are first reserved with their counts; executing the reservation filters them by the
 * settings and by open quests, checks the total price, and then sends the sell requests. The
 * chosen kinds form a sorted list without duplicates, which both the toggle and the lookup search
 * by bisection. Changes stay in memory until Save writes them to the player's preferences.
 */
#include "items/auto_sell/auto_sell_model.h"

#include "core/settings/config_data.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/field_menu/ui_field_menu.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "protocol/items.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/message_windows.h"

#include "engine/text.h"

namespace yondel {
namespace {

ObjectConfigData<AutoSellSettings, YondelPlayerPrefs> stored{"AutoSellSettingsSaveKey"};

} // namespace

bool AutoSellInfo::IsEqual(const StackItem& item) const
{
    // Three of the categories share material category 3 and differ just by section code.
    const auto isOther = [&](std::uint32_t section) {
        return item.materialCategory == 3 && item.sectionCode == section;
    };
    // Compares by value even if the two types differ in signedness, so a negative Rarity cannot
    // match a large unsigned number.
    if (std::cmp_not_equal(item.rarity, Rarity)) return false;
    switch (Category) {
    case AutoSellCategory::FieldMaterial:
        return item.materialCategory == 1;
    case AutoSellCategory::BeastMaterial:
        return item.materialCategory == 2;
    case AutoSellCategory::Yondel:
        return isOther(7);
    case AutoSellCategory::Raid:
        return isOther(34);
    case AutoSellCategory::Blueprint:
        return isOther(84);
    }
    return false;
}

void AutoSellSettings::AfterReading()
{
    // Stored data may come in any order, but lower_bound and binary_search need it sorted by
    // Category, then Rarity. Sorting also brings equal entries together, which unique depends on.
    std::ranges::sort(SellMaterialFlags);
    const auto repeated = std::ranges::unique(SellMaterialFlags);
    SellMaterialFlags.erase(repeated.begin(), repeated.end());
}

bool AutoSellSettings::SatisfyConditions(const StackItem& item) const
{
    return std::ranges::any_of(SellMaterialFlags, [&](const AutoSellInfo& info) { return info.IsEqual(item); });
}

AutoSellModel::AutoSellModel() : Settings(stored.Value()) {}

void AutoSellModel::Save() const { stored.Set(Settings); }

void AutoSellModel::InvertAutoSellFlag(AutoSellInfo info)
{
    auto& flags = Settings.SellMaterialFlags;
    // Finds the entry or the place where it belongs, so inserting there keeps the order.
    const auto place = std::ranges::lower_bound(flags, info);
    if (place != flags.end() && *place == info)
        flags.erase(place);
    else
        flags.insert(place, info);
}

bool AutoSellModel::GetAutoSellFlag(AutoSellInfo info) const
{
    return std::ranges::binary_search(Settings.SellMaterialFlags, info);
}

void AutoSellModel::ReserveAutoSellItem(const StackItem& item, std::uint32_t count)
{
    reserveSellItems.push_back({item.id, count});
}

void AutoSellModel::ExecuteReservedAutoSellItem()
{
    // Empties the reservation before any check, so items that are not sold now are dropped rather
    // than tried again on the next call.
    std::vector<SellItemData> sold = std::exchange(reserveSellItems, {});
    if (!NetworkManager::ExistSender()) return;
    const auto wanted = QuestModel::Get().GetRequestItemCodeInOrderedQuests();
    std::erase_if(sold, [&](const SellItemData& entry) {
        const StackItem& item = OrEmpty(ItemTableHelper::GetStackItem(entry.code));
        return !item.sellable || !Settings.SatisfyConditions(item) ||
               std::ranges::find(wanted, entry.code) != wanted.end();
    });
    if (sold.empty()) return;

    std::uint64_t price = 0;
    // Widening the count first makes the product 64-bit. A negative sale price counts as 0.
    for (const auto& [code, count] : sold)
        price += std::uint64_t{count} *
                 static_cast<std::uint32_t>(std::max(0, ItemTableHelper::GetStackItem(code)->salePrice));
    // The limit is checked against the whole sum, before the first request goes out, so a batch is
    // never sold in part.
    if (!ItemInventoryModel::Get().IsSellable(price)) {
        UIFieldMenu::CreateFailureAutoSellNotification();
        return;
    }
    for (const auto& [code, count] : sold)
        Sender().Send(C2A_request_sellitem{.state = enum_request_sell_state::autosell, .stacklitems = {{code, count}}});
    if (!Settings.IsShowAutoSellInfo) return;
    UIWarningMessageWindow::OpenWarningMessageWindow(
        sold.size() > 1 ? TextOf("DIC_CMN_AUTO_SELL_MULTIPLE_SUCCESS_MESSAGE", price)
                        : TextOf("DIC_CMN_AUTO_SELL_SUCCESS_MESSAGE",
                              ItemTableHelper::GetStackItem(sold.front().code)->name, price),
        UIWarningMessageWindow::Type::Notice);
}

} // namespace yondel
