/*
 * Setup leaves the list of members unread and runs NOT_BUILT_YET.
 */
#include "modes/enigma/ui_enigma_field_detail_window.h"

#include "engine/log.h"

namespace yondel {

void UIEnigmaFieldDetailWindow::Setup(const std::vector<enigma_ally_information_struct>&) { NOT_BUILT_YET(); }

} // namespace yondel
