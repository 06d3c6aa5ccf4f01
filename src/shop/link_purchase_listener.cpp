/*
 * Defines the component's start hook, which consists of one macro call.
 */
#include "shop/link_purchase_listener.h"

#include "engine/log.h"

namespace yondel {

void LinkPurchaseListener::OnStart() { NOT_BUILT_YET(); }

} // namespace yondel
