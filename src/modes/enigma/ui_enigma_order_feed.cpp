/*
 * The three setters for target, order and badge leave their arguments unread and run
 * NOT_BUILT_YET.
 */
#include "modes/enigma/ui_enigma_order_feed.h"

#include "engine/log.h"

namespace yondel {

void UIEnigmaOrderFeed::SetTargetInfo(UIFieldTargetInfo*) { NOT_BUILT_YET(); }
void UIEnigmaOrderFeed::Setup(const enigma_order_struct&) { NOT_BUILT_YET(); }
void UIEnigmaOrderFeed::SetBadge(bool) { NOT_BUILT_YET(); }

} // namespace yondel
