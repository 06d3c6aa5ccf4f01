/*
 * Declares the two cells of the package purchase window. The item cell keeps the offer it was set
 * up with and derives codes, price and limit from it on demand, while the count lives in its
 * picker. The window reads these values to order the steps, add up the prices and build the
 * request.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "protocol/structs.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"

#include "engine/event.h"

namespace yondel {

class CountPicker;
class UICostView;

/// An offer in a package purchase. The player chooses the count.
class UIPackagePurchaseItemCell : public YondelBehaviour {
public:
    /// The count starts at 1. Removes all listeners.
    void Setup(const ShopTabLineUpItemInfo& info);
    // Setup clears this, so a listener has to be added after each Setup.
    Event<> OnCurrentCountChanged;
    void SetCurrentCount(std::uint32_t newCount);
    /// While inactive, the count is 0.
    void SetSliderActive(bool isActive);

    // This and the accessors below read the offer given to Setup. Those that go through Data need
    // a row there, so they can't be used before it.
    const ShopTabLineUpItemInfo& Info() const { return shopInfo; }
    std::uint32_t ShopItemCode() const { return shopInfo.Code(); }
    std::uint32_t StepShopItemCode() const { return shopInfo.Data->stepShopCode; }
    std::uint64_t CostItemCode() const { return shopInfo.Data->priceCode; }
    std::uint32_t CurrentCount() const;
    // Widened before multiplying: a price of 50,000,000 times 100 is 5,000,000,000, which doesn't
    // fit in 32 bits.
    std::uint64_t Cost() const { return std::uint64_t{shopInfo.Data->priceCount} * CurrentCount(); }
    // An offer without a limit of its own may be taken up to 100 times; with 3 remaining, the
    // limit is 3.
    std::uint32_t MaxItemCount() const { return shopInfo.Remaining().value_or(defaultPurchaseLimit); }
    // Also true for an offer with 0 remaining, since 0 >= 0. A step that is sold out therefore
    // doesn't block the next one.
    bool IsAtPurchaseLimit() const { return CurrentCount() >= MaxItemCount(); }
    bool IsPurchasable() const { return CurrentCount() != 0; }
    shopbuylineupitem_struct ToBuyItemStruct() const { return {ShopItemCode(), CurrentCount(), 0}; }

    void OnClickDetailButton();
    void OnClickOutfitButton();

private:
    static constexpr std::uint32_t defaultPurchaseLimit = 100;

    Field<Ref<UIItemDataIcon>> itemDataIcon{"itemDataIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemDescriptionLabel{"itemDescriptionLabel"},
        itemCountLabel{"itemCountLabel"}, costLabel{"costLabel"};
    Field<Ref<UIIcon>> costIcon{"costIcon"};
    Field<Ref<SceneObject>> itemCountRoot{"itemCountRoot"}, detailButton{"detailButton"}, outfitButton{"outfitButton"},
        inactiveShade{"inactiveShade"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
    Handlers<&UIPackagePurchaseItemCell::OnClickDetailButton, &UIPackagePurchaseItemCell::OnClickOutfitButton> handlers;

    ShopTabLineUpItemInfo shopInfo;
};

/// The total price of a package in one currency, and how much of it the player has.
class UIPackagePurchaseCurrencyCell : public YondelBehaviour {
public:
    void Setup(std::uint64_t itemCode, std::uint64_t cost);
    bool IsPurchasable() const;

private:
    Field<Ref<UICostView>> costView{"costView"};
};

} // namespace yondel
