/*
 * Finds the point shops that sell an item and buys it there without opening the shop's window.
 * Follow must run first, because it creates the two reply handlers that the later steps pass on.
 * BuyItem remembers what is wanted and requests the shop's offers; the first handler looks for a
 * matching offer and asks for the count, and the dialog's answer sends the purchase. The second
 * handler then reports the result and calls `onBought`.
 */
#include "items/spending/point_shops.h"

#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "protocol/structs.h"
#include "shop/purchase_outcome.h"
#include "shop/shop_model.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "ui/dialog/notices.h"

namespace yondel {
namespace {

// Ties a shop to the field of an item that is nonzero if the shop sells it, to the setting with
// the shop's code and to the points it takes.
struct ShopRules {
    std::uint64_t StackItem::* price;
    GameSetting<std::uint32_t> code;
    enum_pointitem_type::type points;
};

// The order must be that of ShopKind, because Selling turns the position in this table into the
// kind.
constexpr ShopRules shops[] = {
    {&StackItem::shopGuild, GameSettingsHelper::GuildShopCode, enum_pointitem_type::guildpoint},
    {&StackItem::shopRaid, GameSettingsHelper::RaidShopCode, enum_pointitem_type::raid},
    {&StackItem::shopHero, GameSettingsHelper::HeroShopCode, enum_pointitem_type::trial},
    {&StackItem::shopTower, GameSettingsHelper::TowerShopCode, enum_pointitem_type::tower},
    {&StackItem::shopColosseum, GameSettingsHelper::ColosseumShopCode, enum_pointitem_type::honor},
    {&StackItem::shopDuel, GameSettingsHelper::DuelShopCode, enum_pointitem_type::duel},
    {&StackItem::shopDungeon, GameSettingsHelper::DungeonShopCode, enum_pointitem_type::dungeon},
    {&StackItem::shopWar, GameSettingsHelper::WarShopCode, enum_pointitem_type::war},
    {&StackItem::shopEnigma, GameSettingsHelper::EnigmaShopCode, enum_pointitem_type::enigma},
};

} // namespace

std::vector<PointShop> PointShop::Selling(const StackItem& item)
{
    std::vector<PointShop> selling;
    for (const ShopRules& shop : shops)
        if (item.*shop.price != 0)
            selling.push_back(
                {static_cast<ShopKind>(&shop - shops), shop.code, ItemInventoryModel::GetCurrencyCode(shop.points)});
    return selling;
}

void PointShopPurchase::Follow(const Tracked& owner, SceneObject& place, std::function<void(std::uint64_t)> onBought)
{
    // Opens no dialog if the shop couldn't be opened.
    takeLineUp = WhileAlive(owner, [this](const A2C_response_open_shop& reply) {
        if (reply.result == enum_result_state::success) ShowPurchaseConfirmDialog(reply.lineup);
    });
    // `place` is captured by reference, so it has to live as long as replies can reach the owner.
    takeResult = WhileAlive(owner, [&place, onBought](const ShopModel::Result& result) {
        const auto offer = BoughtOffer(result, place);
        if (!offer) return;
        TellPurchase(*offer, result.shopitem.count);
        SafeInvoke(onBought, offer->itemCode);
    });
}

void PointShopPurchase::BuyItem(std::uint64_t itemCode, std::uint32_t shopCode, std::uint64_t priceCode)
{
    // The handler of the reply reads these fields, so a second call before the reply arrives
    // replaces what is looked for.
    buyItemCode = itemCode;
    buyShopCode = shopCode;
    buyPriceCode = priceCode;
    ShopModel::Get().RequestOpenShop(shopCode, takeLineUp);
}

void PointShopPurchase::ShowPurchaseConfirmDialog(const shop_struct& lineup)
{
    bool isOffered = false;
    for (const shoplineup_struct& tab : lineup.tabs) {
        for (const shopitem_struct& item : tab.items) {
            const auto offer = ShopTabLineUpItemTableHelper::GetPointShopData(item.shopitemcode, buyPriceCode);
            // Skips entries without data for this kind of points as well as other items.
            if (!offer || offer->itemCode != buyItemCode) continue;
            isOffered = true;
            const ShopTabLineUpItemInfo info{offer, item.buy_count};
            // Goes on searching after an offer that can't be bought any more, since a later entry
            // may sell the same item.
            if (!info.CanBoughtItem()) continue;
            // The shop code and the handler are copied into the answer, so a later BuyItem doesn't
            // change what the open dialog buys.
            return UIPurchaseConfirmDialog::Ask(
                info, [info, shop = buyShopCode, answer = takeResult](
                          std::uint32_t count) { ShopModel::Get().BuyItem(shop, info.Code(), count, answer); });
        }
    }
    // Reached only if no matching offer could be bought. If the shop doesn't list the item at all,
    // nothing is shown.
    if (isOffered) Tell("DIC_SHOP_BUY_ITEM_LIMIT_LABEL");
}

} // namespace yondel
