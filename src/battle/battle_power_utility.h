#pragma once
#include <cstdint>

namespace yondel {

class CharacterInventoryInfo;

/// How strong somebody is, as one number.
struct BattlePowerUtility {
    static std::uint32_t GetCharacterBattlePower(const CharacterInventoryInfo& character);
};

} // namespace yondel
