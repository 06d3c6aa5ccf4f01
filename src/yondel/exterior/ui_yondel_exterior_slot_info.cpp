#include "yondel/exterior/ui_yondel_exterior_slot_info.h"

#include "engine/log.h"

namespace yondel {

void UIYondelExteriorSlotInfo::SetUp(const YondelExteriorSlotInfo&, Action, Action, Action) { NOT_BUILT_YET(); }

} // namespace yondel
