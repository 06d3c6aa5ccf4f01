#include "shop/ui_purchase_confirm_dialog.h"

#include "engine/log.h"

namespace yondel {

void UIPurchaseConfirmDialog::SetUp(
    const ShopTabLineUpItemData&, std::uint32_t, std::optional<ItemInventoryModel::CurrencyType>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
