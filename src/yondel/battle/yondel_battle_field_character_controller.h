#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Moves a yondel in a yondel battle.
class YondelBattleFieldCharacterController : public YondelBehaviour {
public:
    bool IsDead() const;
    bool IsMoving() const;
    /// It floats, or is being carried along.
    bool IsFlowing() const;
    bool IsGroundActionLevel() const;
};

} // namespace yondel
