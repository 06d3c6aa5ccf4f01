#include "modes/war/ui_war_field_effect_list_window.h"

#include "engine/log.h"

namespace yondel {

void UIWarFieldEffectListWindow::Setup() { NOT_BUILT_YET(); }

} // namespace yondel
