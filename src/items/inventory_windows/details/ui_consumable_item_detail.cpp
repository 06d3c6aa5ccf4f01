#include "items/inventory_windows/details/ui_consumable_item_detail.h"

#include "engine/log.h"

namespace yondel {

void UIConsumableItemDetail::SetItem(const Shared<StackItemInventoryInfo>&) { NOT_BUILT_YET(); }
void UIConsumableItemDetail::OpenWindow(const WindowBase&) { NOT_BUILT_YET(); }

} // namespace yondel
