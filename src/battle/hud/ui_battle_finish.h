#pragma once
#include "core/common.h"

namespace yondel {

/// The end of a battle.
class UIBattleFinish {
public:
    enum class FinishState { Escape = 2, EnigmaEscape };
    static void Show(FinishState state);
};

} // namespace yondel
