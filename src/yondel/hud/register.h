#pragma once

namespace yondel {

/// Registers the HUD of yondel battles for templates.
void RegisterYondelBattleHud();

} // namespace yondel
