#include "shop/ui_purchase_window.h"

#include "engine/log.h"

namespace yondel {

void UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType, bool, std::function<void()>, bool) { NOT_BUILT_YET(); }

} // namespace yondel
