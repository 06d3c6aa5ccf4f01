#pragma once
#include <cstdint>

namespace yondel {

/// The characters that the player has met.
class CharacterLibraryModel {
public:
    /// In any rarity.
    static bool HasAnyOpenedRarity(std::uint64_t characterCode);
};

} // namespace yondel
