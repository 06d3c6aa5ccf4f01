/*
 * Puts an offer's own texts and callbacks into the common purchase dialog, with yes and no as its
 * buttons, and compares the price with the player's stones in a separate step that asking does not
 * include.
 */
#include "modes/shared/stone_offer.h"

#include "items/spending/stones.h"
#include "masterdata/helpers/string_table_helper.h"
#include "shop/common_purchase_dialog.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

namespace yondel {

void StoneOffer::Ask() const
{
    WindowManager::CreateAndOpen<&CommonPurchaseDialog::SetUp>(CommonPurchaseDialog::Question{.title = title,
        .description = description,
        .buyText = TextOf("DIC_CMN_YES"),
        .cancelText = TextOf("DIC_CMN_NO"),
        .onBuy = onBuy,
        .onCancel = onCancel});
}

bool StoneOffer::CheckStones() const { return EnsureStones(price); }

} // namespace yondel
