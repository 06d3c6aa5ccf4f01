#pragma once

namespace yondel {

void RegisterYondelBattleLobby();

} // namespace yondel
