#pragma once
#include "core/common.h"
#include "masterdata/records.h"
#include "protocol/forward.h"

#include "engine/scene_object.h"

namespace yondel {

/// A shop that takes the points of one mode of play.
struct PointShop {
    enum class ShopKind { GuildShop, RaidShop, HeroShop, TowerShop, ColosseumShop, DuelShop, DungeonShop, War, Enigma };
    ShopKind kind;
    std::uint32_t shopCode;
    std::uint64_t priceCode; // of its points

    /// In the order of their kinds.
    static std::vector<PointShop> Selling(const StackItem& item);
};

/// Buying one item from such a shop without going there, for a window that shows the item.
class PointShopPurchase {
public:
    /// As long as `owner` lasts, which this outlives. A notice that there is no room comes up in `place`.
    void Follow(const Tracked& owner, SceneObject& place, std::function<void(std::uint64_t itemCode)> onBought);
    /// Asks the shop for its offers, and then the player how many.
    void BuyItem(std::uint64_t itemCode, std::uint32_t shopCode, std::uint64_t priceCode);

private:
    void ShowPurchaseConfirmDialog(const shop_struct& lineup);

    std::uint64_t buyItemCode = 0, buyPriceCode = 0;
    std::uint32_t buyShopCode = 0;
    std::function<void(const A2C_response_open_shop&)> takeLineUp;
    std::function<void(const shopbuylineupitem_result_struct&)> takeResult;
};

} // namespace yondel
