#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;

/// A card's cost with a surcharge, and no more than a player can have of elixir.
std::uint32_t RaisedColosseumCost(const CharacterData& character, std::uint32_t surcharge);
/// CalculateAverageCost, for the characters in a deck's slots, of which some may be empty. Each costs one more for
/// every other of his kind.
std::uint32_t AverageColosseumCost(const std::vector<Shared<CharacterInventoryInfo>>& deck);

} // namespace yondel
