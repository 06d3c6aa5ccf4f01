/*
 * Averages the cost of a deck in which cards of the same kind make each other dearer. For each
 * card the others of its kind are counted, and that count is added to its cost up to the elixir
 * limit.
 */
#include "colosseum/menus/deck_cost.h"

#include "characters/character_inventory_info.h"
#include "core/settings/game_settings_helper.h"

namespace yondel {
namespace {

/// All legends are of one kind.
bool IsOtherOfKind(const CharacterInventoryInfo& one, const CharacterInventoryInfo& other)
{
    // The same serial means the card itself, which must not raise its own cost.
    if (!one.Data() || !other.Data() || one.Serial == other.Serial) return false;
    return one.BaseCharacterCode() == other.BaseCharacterCode() ||
           (one.Data()->isLegendCharacter && other.Data()->isLegendCharacter);
}

} // namespace

std::uint32_t RaisedColosseumCost(const CharacterData& character, std::uint32_t surcharge)
{
    static constinit GameSettingCache<std::uint32_t> elixirMax{"COLOSSEUM_ELIXIR_MAX", "0"};
    return std::min(character.colosseumCost + surcharge, elixirMax.Value());
}

std::uint32_t AverageColosseumCost(const std::vector<Shared<CharacterInventoryInfo>>& deck)
{
    std::uint32_t sum = 0, count = 0;
    for (const auto& character : deck) {
        if (!character || !character->Data()) continue;
        const auto others =
            std::ranges::count_if(deck, [&](const auto& other) { return other && IsOtherOfKind(*character, *other); });
        sum += RaisedColosseumCost(*character->Data(), static_cast<std::uint32_t>(others));
        ++count;
    }
    // Empty slots don't count, and the division rounds down. Two copies of a card that costs 3 and
    // another card of 5 give (4 + 4 + 5) / 3 = 4, if the limit is at least 5.
    return count == 0 ? 0 : sum / count;
}

} // namespace yondel
