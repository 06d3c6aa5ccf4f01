#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/items_forward.h"
#include "protocol/structs_forward.h"

#include "engine/scene_object.h"

namespace yondel {

/// A shop that takes the points of one game mode.
struct PointShop {
    enum class ShopKind { GuildShop, RaidShop, HeroShop, TowerShop, ColosseumShop, DuelShop, DungeonShop, War, Enigma };
    ShopKind kind;
    std::uint32_t shopCode;
    std::uint64_t priceCode; // item code of the shop's points

    /// The shops that sell the item, in the order of ShopKind.
    static std::vector<PointShop> Selling(const StackItem& item);
};

/// Buys an item from a point shop without opening the shop, for windows that show the item.
class PointShopPurchase {
public:
    /// Handles replies while `owner` lives; this object must live longer. `place` shows a notice if there was no room
    /// for the item.
    void Follow(const Tracked& owner, SceneObject& place, std::function<void(std::uint64_t itemCode)> onBought);
    /// Requests the shop's offers, then asks the player how many to buy.
    void BuyItem(std::uint64_t itemCode, std::uint32_t shopCode, std::uint64_t priceCode);

private:
    void ShowPurchaseConfirmDialog(const shop_struct& lineup);

    std::uint64_t buyItemCode = 0, buyPriceCode = 0;
    std::uint32_t buyShopCode = 0;
    std::function<void(const A2C_response_open_shop&)> takeLineUp;
    std::function<void(const shopbuylineupitem_result_struct&)> takeResult;
};

} // namespace yondel
