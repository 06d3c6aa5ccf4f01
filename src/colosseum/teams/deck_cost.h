#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;
struct ColosseumFormation;
struct ColosseumFormationTeam;

/// Whether both characters are forms of the same base character, or both are legends. With `isUseSerial` a character
/// never matches themselves.
bool IsSameCharacter(
    const Shared<CharacterInventoryInfo>& chara1, const Shared<CharacterInventoryInfo>& chara2, bool isUseSerial);
std::uint32_t GetNumSameCharacter(
    const Shared<CharacterInventoryInfo>& chara, const ColosseumFormationTeam& team, bool isUseSerial);
/// Counts the cards of the same character in the team of a computer-controlled opponent.
std::uint32_t GetNumSameCharacter(const Shared<CharacterInventoryInfo>& chara,
    const std::vector<Row<ColosseumCharacterReplaceData>>& team, bool isUseSerial);

/// A card's cost plus the surcharge, at most the elixir that a player can have.
std::uint32_t RaisedColosseumCost(const CharacterData& character, std::uint32_t surcharge);
/// The average cost of a deck's cards; slots may be empty. Each card costs one more for every other card of the same
/// character.
std::uint32_t AverageColosseumCost(const std::vector<Shared<CharacterInventoryInfo>>& deck);
/// Deck numbers start at 1. Returns 0 if there is no such deck.
std::uint32_t CalculateAverageCost(std::uint32_t deckNumber, const ColosseumFormation& formation);

} // namespace yondel
