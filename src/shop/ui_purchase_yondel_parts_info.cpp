#include "shop/ui_purchase_yondel_parts_info.h"

#include "engine/log.h"

namespace yondel {

namespace {
void Show() { NOT_BUILT_YET(); }
} // namespace

Routine UIPurchaseYondelPartsInfo::Present(WindowIndex, std::uint64_t) { co_return Show(); }

} // namespace yondel
