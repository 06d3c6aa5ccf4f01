/*
 * SetUp leaves the enigma code unread and runs NOT_BUILT_YET.
 */
#include "modes/enigma/ui_enigma_enemy_information_window.h"

#include "engine/log.h"

namespace yondel {

void UIEnigmaEnemyInformationWindow::SetUp(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
