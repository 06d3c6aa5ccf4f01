#pragma once
#include "core/common.h"

namespace yondel {

/// Asks whether the player joins a battle, watches it, or goes on his way.
class UIBattleJoinWindow {
public:
    static void Show(bool isEnterable, bool isVisitable);
};

} // namespace yondel
