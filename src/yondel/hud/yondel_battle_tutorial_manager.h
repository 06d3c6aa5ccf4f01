#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Leads a new player through the first battle: driving, then taking an area.
class YondelBattleTutorialManager final : public YondelBehaviour {
public:
    /// The one of this battle, made when there is none.
    static YondelBattleTutorialManager& GetInstance();
    static void UnInitializeManager();
    void Initialize();
};

} // namespace yondel
