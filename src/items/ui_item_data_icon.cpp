/*
 * Defines both setup methods of the icon with NOT_BUILT_YET alone, ignoring their arguments.
 */
#include "items/ui_item_data_icon.h"

#include "engine/log.h"

namespace yondel {

void UIItemDataIcon::Setup(const IYondelItemData&, bool) { NOT_BUILT_YET(); }

void UIItemDataIcon::SetupWithLevel(const IYondelItemData&, std::uint32_t, bool) { NOT_BUILT_YET(); }

} // namespace yondel
