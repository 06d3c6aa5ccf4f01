#include "shop/common_purchase_dialog.h"

#include "engine/log.h"

namespace yondel {

void CommonPurchaseDialog::SetUp(const Question&) { NOT_BUILT_YET(); }
void CommonPurchaseDialog::UpdateDescription(const std::string&) { NOT_BUILT_YET(); }
void CommonPurchaseDialog::SetIsEnableOkButton(bool) { NOT_BUILT_YET(); }

} // namespace yondel
