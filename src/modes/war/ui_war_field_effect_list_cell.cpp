#include "modes/war/ui_war_field_effect_list_cell.h"

#include "engine/log.h"

namespace yondel {

void UIWarFieldEffectListCell::SetupEffect(const WarFieldEffectInfo&) { NOT_BUILT_YET(); }

} // namespace yondel
