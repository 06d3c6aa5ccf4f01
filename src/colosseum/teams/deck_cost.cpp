/*
 * Works out what the cards of a deck cost when similar cards make each other dearer.
 * IsSameCharacter defines similarity, CountSame turns it into a surcharge, RaisedColosseumCost
 * adds and caps it, and the averages are built on top of that.
 */
#include "colosseum/teams/deck_cost.h"

#include "characters/character_inventory_info.h"
#include "colosseum/teams/colosseum_formation.h"
#include "core/settings/game_settings_helper.h"

namespace yondel {

namespace {

using Character = Shared<CharacterInventoryInfo>;

std::uint32_t CountSame(const Character& chara, const std::vector<Character>& deck, bool isUseSerial)
{
    return static_cast<std::uint32_t>(
        std::ranges::count_if(deck, [&](const auto& other) { return IsSameCharacter(chara, other, isUseSerial); }));
}

} // namespace

bool IsSameCharacter(const Character& chara1, const Character& chara2, bool isUseSerial)
{
    if (!chara1 || !chara2 || !chara1->Data() || !chara2->Data()) return false;
    // Without this a card found in its own deck would count itself and pay a surcharge for being
    // there.
    if (isUseSerial && chara1->Serial == chara2->Serial) return false;
    return chara1->BaseCharacterCode() == chara2->BaseCharacterCode() ||
           (chara1->Data()->isLegendCharacter && chara2->Data()->isLegendCharacter);
}

std::uint32_t GetNumSameCharacter(const Character& chara, const ColosseumFormationTeam& team, bool isUseSerial)
{
    return CountSame(chara, team.Characters(), isUseSerial);
}

std::uint32_t GetNumSameCharacter(
    const Character& chara, const std::vector<Row<ColosseumCharacterReplaceData>>& team, bool isUseSerial)
{
    std::vector<Character> deck;
    // Only the code is filled in, so these temporary cards all keep the default serial, and
    // `isUseSerial` leaves one out only if `chara` has that same serial.
    for (const auto& row : team) deck.emplace_back(Character::Make())->ItemCode = row->characterCode;
    return CountSame(chara, deck, isUseSerial);
}

std::uint32_t RaisedColosseumCost(const CharacterData& character, std::uint32_t surcharge)
{
    static constinit GameSettingCache<std::uint32_t> elixirMax{"COLOSSEUM_ELIXIR_MAX", "0"};
    return std::min(character.colosseumCost + surcharge, elixirMax.Value());
}

std::uint32_t AverageColosseumCost(const std::vector<Character>& deck)
{
    std::uint32_t sum = 0, count = 0;
    for (const auto& character : deck) {
        // Empty slots and unknown cards count neither in the sum nor in the divisor.
        if (!character || !character->Data()) continue;
        sum += RaisedColosseumCost(*character->Data(), CountSame(character, deck, true));
        ++count;
    }
    // Rounds down: costs 10, 10 and 13, the first two being the same character, become 11, 11 and
    // 13 if the cap allows, and 35 / 3 gives 11.
    return count == 0 ? 0 : sum / count;
}

std::uint32_t CalculateAverageCost(std::uint32_t deckNumber, const ColosseumFormation& formation)
{
    const auto* team = formation.Team(static_cast<int>(deckNumber - 1));
    return team ? AverageColosseumCost(team->Characters()) : 0;
}

} // namespace yondel
