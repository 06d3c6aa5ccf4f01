#include "shop/common_purchase_dialog.h"

#include "engine/log.h"

namespace yondel {

void CommonPurchaseDialog::SetUp(const Question&) { NOT_BUILT_YET(); }

} // namespace yondel
