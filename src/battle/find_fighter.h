#pragma once
#include <cstdint>

namespace yondel {

class BattleObjectData;

/// The fighter with this id, in the colosseum or in the field's battle.
BattleObjectData* FindFighter(std::uint32_t objectId);

} // namespace yondel
