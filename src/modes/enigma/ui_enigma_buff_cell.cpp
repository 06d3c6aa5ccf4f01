/*
 * Setup leaves the passive code unread and runs NOT_BUILT_YET.
 */
#include "modes/enigma/ui_enigma_buff_cell.h"

#include "engine/log.h"

namespace yondel {

void UIEnigmaBuffCell::Setup(std::uint32_t) { NOT_BUILT_YET(); }

} // namespace yondel
