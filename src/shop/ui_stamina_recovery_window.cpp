/*
 * Defines the Setup of the window without using the character passed in.
 */
#include "shop/ui_stamina_recovery_window.h"

#include "engine/log.h"

namespace yondel {

void UIStaminaRecoveryWindow::Setup(const Shared<CharacterInventoryInfo>&) { NOT_BUILT_YET(); }

} // namespace yondel
