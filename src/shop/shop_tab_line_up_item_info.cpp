#include "shop/shop_tab_line_up_item_info.h"

#include "engine/log.h"

namespace yondel {

bool ShopTabLineUpItemInfo::CanBoughtItem() const { NOT_BUILT_YET({}); }

} // namespace yondel
