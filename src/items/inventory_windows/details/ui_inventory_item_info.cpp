#include "items/inventory_windows/details/ui_inventory_item_info.h"

#include "engine/log.h"

namespace yondel {

void UIInventoryItemInfo::SetUp(const Shared<StackItemInventoryInfo>&, bool, std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
