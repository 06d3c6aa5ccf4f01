#pragma once

namespace yondel {

/// Makes the screen of yondel battles known to templates.
void RegisterYondelBattleHud();

} // namespace yondel
