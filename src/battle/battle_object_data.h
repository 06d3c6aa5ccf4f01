#pragma once
#include "core/common.h"

namespace yondel {

/// A character as the battle knows it.
class BattleObjectData : public Tracked {
public:
    virtual ~BattleObjectData() = default;
    virtual bool IsPlayer() const { return false; }
};

class PlayerBattleData : public BattleObjectData {
public:
    bool IsPlayer() const override { return true; }
};

} // namespace yondel
