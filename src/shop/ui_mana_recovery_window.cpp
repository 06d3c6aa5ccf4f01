/*
 * Hands Initialization to NOT_BUILT_YET and does nothing else here.
 */
#include "shop/ui_mana_recovery_window.h"

#include "engine/log.h"

namespace yondel {

void UIManaRecoveryWindow::Initialization() { NOT_BUILT_YET(); }

} // namespace yondel
