#pragma once
#include "core/common.h"

namespace yondel {

/// Advice after a lost battle.
class UIInformationFromBattleDefeat {
public:
    static void Show();
};

} // namespace yondel
