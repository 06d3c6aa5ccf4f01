#include "items/spending/point_shops.h"

#include "core/settings/game_settings_helper.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "protocol/enums.h"
#include "protocol/structs.h"
#include "shop/shop_models.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

struct ShopRules {
    std::uint64_t StackItem::* price;
    GameSetting<std::uint32_t> code;
    enum_pointitem_type::type points;
};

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
    awaitsOffers = false;
    ShopModel::Get().OnResponcedOpen.Add(owner, [this](const shop_struct& lineup) {
        if (std::exchange(awaitsOffers, false)) ShowPurchaseConfirmDialog(lineup);
    });
    ShopModel::Get().OnResponcedBuyItem.Add(owner,
        [this, &place, onBought](std::uint32_t result, std::uint32_t shopItemCode, std::uint32_t count, std::uint32_t) {
            if (result == enum_result_state::error_inventory_limit_over)
                return UIOverflowPopup::CreateOverflowPopup(place, UIOverflowPopup::Type::ITEM_BUY);
            const auto offer = ShopTabLineUpItemTableHelper::GetByShopItemCode(shopItemCode);
            if (result != enum_result_state::success || !offer) return;
            Tell("DIC_SHOP_BUY_ITEM_MESSAGE", offer->name, count);
            SafeInvoke(onBought, buyItemCode);
        });
}

void PointShopPurchase::BuyItem(std::uint64_t itemCode, std::uint32_t shopCode, std::uint64_t priceCode)
{
    buyItemCode = itemCode;
    buyShopCode = shopCode;
    buyPriceCode = priceCode;
    awaitsOffers = true;
    ShopModel::OpenShop(shopCode);
}

void PointShopPurchase::ShowPurchaseConfirmDialog(const shop_struct& lineup)
{
    bool isOffered = false;
    for (const shoplineup_struct& tab : lineup.tabs) {
        for (const shopitem_struct& item : tab.items) {
            const auto offer = ShopTabLineUpItemTableHelper::GetPointShopData(item.shopitemcode, buyPriceCode);
            if (!offer || offer->itemCode != buyItemCode) continue;
            isOffered = true;
            if (!ShopTabLineUpItemInfo{offer, item.buy_count}.CanBoughtItem()) continue;
            return WindowManager::CreateAndOpen<UIPurchaseConfirmDialog>([offer, shop = buyShopCode](auto& dialog) {
                dialog.SetUp(*offer, 0, {});
                dialog.OnConfirm = [=](std::uint32_t count) {
                    ShopModel::Get().BuyItem(shop, offer->shopItemCode, count);
                };
            });
        }
    }
    if (isOffered) Tell("DIC_SHOP_BUY_ITEM_LIMIT_LABEL");
}

} // namespace yondel
