/*
 * Show ignores the item codes it is given and does nothing beyond NOT_BUILT_YET.
 */
#include "items/smithing/ui_equip_smithing_complete_window.h"

#include "engine/log.h"

namespace yondel {

void UIEquipSmithingCompleteWindow::Show(const std::vector<std::uint64_t>&) { NOT_BUILT_YET(); }

} // namespace yondel
