/*
 * Sells one avatar look: SetUp keeps the item code and the success callback and fills the widgets,
 * and a click on the buy button sends the order to the ShopModel. The answer brings a notice,
 * whether the purchase worked or not, and on success the callback. SetUp has to come before the
 * click, since the order reads what it stored.
 */
#include "shop/ui_avatar_parts_purchase_confirm_dialog.h"

#include "core/settings/game_settings_helper.h"
#include "menus/widgets/ui_purchase_confirm_buttons.h"
#include "shop/shop_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UIAvatarPartsPurchaseConfirmDialog::OnAppear()
{
    Hear<&UIAvatarPartsPurchaseConfirmDialog::OnClickPurchase>(purchaseConfirmButton->OnSelectedBuyItem);
    Hear<&FieldWindow::OnClickClose>(purchaseConfirmButton->OnSelectedCancel);
}

void UIAvatarPartsPurchaseConfirmDialog::SetUp(const ShopTabLineUpItemData& lineUpItem,
    const std::optional<IconData>& subIcon, std::function<void()> onPurchaseSucceeded)
{
    shopItemCode = lineUpItem.shopItemCode;
    OnPurchaseSucceeded = std::move(onPurchaseSucceeded);
    purchaseConfirmButton->Setup(lineUpItem.priceCode, lineUpItem.priceCount, {});
    itemNameLabel->SetText(std::string(lineUpItem.name));
    itemIcon->Set(OrEmpty(lineUpItem.icon));
    UIUtility::SetActive(anotherItemIcon, subIcon.has_value());
    anotherItemIcon->Set(subIcon);
}

void UIAvatarPartsPurchaseConfirmDialog::OnClickPurchase()
{
    // Copies the callback, so that success is reported even if the dialog is gone by then; Close
    // needs the dialog and is therefore guarded.
    ShopModel::Get().BuyItem(GameSettingsHelper::AvatarItemShopCode, shopItemCode, 1,
        [onSuccess = OnPurchaseSucceeded, close = WhileAlive(WhileOpen(), [this] { Close(); })](const auto& answer) {
            const bool isBought = answer.result == enum_result_state::success;
            Tell(isBought ? "DIC_AVATAR_SETUP_AVATAR_ITEM_UNLOCKED" : "DIC_AVATAR_SETUP_AVATAR_ITEM_UNLOCK_FAILED",
                Reading{close});
            if (isBought) SafeInvoke(onSuccess);
        });
}

} // namespace yondel
