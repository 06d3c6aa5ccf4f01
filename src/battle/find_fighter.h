#pragma once
#include <cstdint>

namespace yondel {

class BattleObjectData;

/// The fighter with this id in the current battle, of the colosseum or of the party.
BattleObjectData* FindFighter(std::uint32_t objectId);

} // namespace yondel
