/*
 * Declares the dialog that stands between an offer and its purchase. A caller uses Ask, or opens
 * the dialog itself, calls SetUp and then sets confirmCallback. The handlers work on the offer
 * that SetUp stored, so none of them may run before it.
 */
#pragma once
#include "items/inventory/item_inventory_model.h"
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"
#include "ui/window/with_sounds.h"

namespace yondel {

class CountPicker;
class UIPurchaseConfirmButtons;

/// Asks how many of an offer to buy. Offers for real money are bought by the dialog itself.
class UIPurchaseConfirmDialog : public WithSounds<FieldWindow> {
public:
    using OnConfirm = std::function<void(std::uint32_t count)>;
    static void Ask(const ShopTabLineUpItemInfo& offer, OnConfirm onConfirm);

    /// Removes `confirmCallback`, so set it afterwards.
    void SetUp(const ShopTabLineUpItemData& offer, std::uint32_t buyCount,
        std::optional<ItemInventoryModel::CurrencyType> currencyType);
    // Receives the picked count. OnClickConfirm clears it on use, so it has to be set again for
    // another order.
    OnConfirm confirmCallback;
    UIButton* GetConfirmButton() const;

    void OnClickConfirm();
    // Buys without confirmCallback and without a count; the product code of the offer is all that
    // the store gets.
    void OnClickProductConfirm();
    void OnClickCancel() { Close(); }
    void OnClickDetail();
    void OnClickDressRoomButton();
    void OnClickMaxCount();
    void Close() override;

private:
    void OnAppear() override;

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemCountLabel{"itemCountLabel"},
        itemDescriptionLabel{"itemDescriptionLabel"}, labelPrice{"labelPrice"};
    Field<Ref<UIPurchaseConfirmButtons>> purchaseConfirmButtons{"purchaseConfirmButtons"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
    Field<Ref<SceneObject>> objProductBtns{"objProductBtns"}, objItemCount{"objItemCount"},
        packItemDetailButton{"packItemDetailButton"}, costumeDressRoomButton{"costumeDressRoomButton"},
        maxCountButton{"maxCountButton"};
    // Highest count for an offer that has no remaining number; one that has it uses that number
    // instead, even if it is larger.
    Field<std::uint32_t> limitlessCount{"limitlessCount", 99};
    using Dialog = UIPurchaseConfirmDialog;
    // OnClickConfirm isn't listed, because OnAppear connects it to the event of
    // purchaseConfirmButtons.
    Handlers<&Dialog::OnClickProductConfirm, &Dialog::OnClickCancel, &Dialog::OnClickDetail,
        &Dialog::OnClickDressRoomButton, &Dialog::OnClickMaxCount>
        handlers;

    Row<ShopTabLineUpItemData> shopData;
    bool awaitsRecount = false; // a purchase in the store is under way
};

} // namespace yondel
