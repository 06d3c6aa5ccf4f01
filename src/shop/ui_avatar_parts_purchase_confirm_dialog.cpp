#include "shop/ui_avatar_parts_purchase_confirm_dialog.h"

#include "engine/log.h"

namespace yondel {

void UIAvatarPartsPurchaseConfirmDialog::SetUp(
    const ShopTabLineUpItemData&, const std::optional<IconData>&, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
