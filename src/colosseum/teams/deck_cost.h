#pragma once
#include "core/common.h"
#include "core/shared.h"
#include "masterdata/records.h"

namespace yondel {

class CharacterInventoryInfo;
struct ColosseumFormation;
struct ColosseumFormationTeam;

/// Of one base character; all legends are of one kind. With `isUseSerial` nobody is his own kind.
bool IsSameCharacter(
    const Shared<CharacterInventoryInfo>& chara1, const Shared<CharacterInventoryInfo>& chara2, bool isUseSerial);
std::uint32_t GetNumSameCharacter(
    const Shared<CharacterInventoryInfo>& chara, const ColosseumFormationTeam& team, bool isUseSerial);
/// In the team of a computer's player.
std::uint32_t GetNumSameCharacter(const Shared<CharacterInventoryInfo>& chara,
    const std::vector<Row<ColosseumCharacterReplaceData>>& team, bool isUseSerial);

/// A card's cost with a surcharge, and no more than a player can have of elixir.
std::uint32_t RaisedColosseumCost(const CharacterData& character, std::uint32_t surcharge);
/// For the characters in a deck's slots, of which some may be empty. Each costs one more for every other of his kind.
std::uint32_t AverageColosseumCost(const std::vector<Shared<CharacterInventoryInfo>>& deck);
/// Decks count from 1; 0 for one that is missing.
std::uint32_t CalculateAverageCost(std::uint32_t deckNumber, const ColosseumFormation& formation);

} // namespace yondel
